namespace Marrowgate.Server;

/// <summary>
/// Where the requests of all connections wait for the game, one of each at most. Some of each address share the next turn and its
/// commit, so whoever asks without end, on however many connections, costs the others little; and nobody holds a thread while they wait.
/// </summary>
public sealed class RequestQueue(Action<Action> takeTurn, bool keepsPace)
{
    /// <summary>In one turn. Friends behind one router share an address, and a turn for each of them would take longer.</summary>
    const int MostOfAnAddress = 2;

    readonly Lock gate = new();
    readonly List<Request> waiting = [];
    bool isServing;

    sealed record Request(string Address, Action Answer, TaskCompletionSource Done);

    /// <summary>Ends when the request has been answered.</summary>
    public async Task Wait(string address, Pace pace, Action answer)
    {
        if (keepsPace)
            await Task.Delay(pace.Next());
        var request = new Request(address, answer, new(TaskCreationOptions.RunContinuationsAsynchronously));
        lock (gate)
        {
            waiting.Add(request);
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
                    if (waiting.Count > 0)
                        Serve();
                }
            }
        });
    }

    /// <summary>Those that have waited longest at each address.</summary>
    List<Request> TakeNext()
    {
        lock (gate)
        {
            var taken = waiting.GroupBy(request => request.Address).SelectMany(there => there.Take(MostOfAnAddress)).ToHashSet();
            waiting.RemoveAll(taken.Contains);
            return [.. taken];
        }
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
