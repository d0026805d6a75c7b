namespace Marrowgate.Server;

/// <summary>
/// Where the requests of all connections wait for the game, one of each at most. Those that have come meanwhile share the next turn
/// and its commit, so whoever asks without end costs the others little; and nobody holds a thread while they wait.
/// </summary>
public sealed class RequestQueue(Action<Action> takeTurn, bool keepsPace)
{
    readonly Lock gate = new();
    List<Request> waiting = [];
    bool isServing;

    sealed record Request(Action Answer, TaskCompletionSource Done);

    /// <summary>Ends when the request has been answered.</summary>
    public async Task Wait(Pace pace, Action answer)
    {
        if (keepsPace)
            await Task.Delay(pace.Next());
        var request = new Request(answer, new(TaskCreationOptions.RunContinuationsAsynchronously));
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
            var requests = TakeAll();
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

    List<Request> TakeAll()
    {
        lock (gate)
        {
            var all = waiting;
            waiting = [];
            return all;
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
