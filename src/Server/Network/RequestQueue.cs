namespace Marrowgate.Server;

/// <summary>
/// Where the requests of all connections wait for the game, one of each at most, in a line for each address. Some of each line share the
/// next turn and its commit, so whoever asks without end, on however many connections, costs the others little; and nobody holds a thread
/// while they wait.
/// </summary>
public sealed class RequestQueue(Action<Action> takeTurn, bool keepsPace)
{
    /// <summary>In one turn. Friends behind one router share an address, and a turn for each of them would take longer.</summary>
    const int MostOfAnAddress = 2;

    readonly Lock gate = new();
    readonly Dictionary<string, Queue<Request>> lines = [];
    bool isServing;

    sealed record Request(Func<bool> IsMoot, Action Answer, TaskCompletionSource Done);

    /// <summary>Ends when the request has been answered, or dropped.</summary>
    /// <param name="isMoot">Whether nobody needs the answer any more. Asked when its turn has come.</param>
    public async Task Wait(string address, Pace pace, Func<bool> isMoot, Action answer)
    {
        if (keepsPace)
            await Task.Delay(pace.Next());
        var request = new Request(isMoot, answer, new(TaskCreationOptions.RunContinuationsAsynchronously));
        lock (gate)
        {
            if (!lines.TryGetValue(address, out var line))
                lines[address] = line = new();
            line.Enqueue(request);
            if (!isServing)
                Serve();
        }
        await request.Done.Task;
    }

    void Serve()
    {
        isServing = true;
        Task.Run(() =>
        {
            var requests = TakeNext();
            try
            {
                takeTurn(() => requests.ForEach(Answer));
            }
            finally
            {
                requests.ForEach(request => request.Done.TrySetResult());
                lock (gate)
                {
                    isServing = false;
                    if (lines.Count > 0)
                        Serve();
                }
            }
        });
    }

    /// <summary>Those that have waited longest at each address.</summary>
    List<Request> TakeNext()
    {
        var taken = new List<Request>();
        lock (gate)
            foreach (var (address, line) in lines)
            {
                for (int room = MostOfAnAddress; room > 0 && line.TryDequeue(out var next);)
                {
                    if (next.IsMoot())
                    {
                        next.Done.SetResult();
                        continue;
                    }
                    taken.Add(next);
                    room--;
                }
                if (line.Count == 0)
                    lines.Remove(address);
            }
        return taken;
    }

    /// <summary>One that fails ends its own connection, and keeps no other from its answer.</summary>
    static void Answer(Request request)
    {
        try
        {
            request.Answer();
        }
        catch (Exception error)
        {
            request.Done.SetException(error);
        }
    }
}
