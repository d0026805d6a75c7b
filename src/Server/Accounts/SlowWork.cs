namespace Marrowgate.Server;

/// <summary>
/// Lets slow work begin, one piece after another, so that it takes one core at most. Each address gets its turn, however much waits
/// at another; within one address the lightest piece goes first.
/// </summary>
public sealed class SlowWork
{
    /// <summary>Before a piece of this weight its address has to rest.</summary>
    public const int Heavy = 100;
    /// <summary>At one address. Of more than these the heaviest is sent away.</summary>
    const int MostWaiting = 16;
    const int Rest = 1000, Forgotten = 60_000;

    readonly Lock gate = new();
    readonly List<Piece> waiting = [];
    readonly Dictionary<string, long> servedAt = [];
    bool isBusy;

    sealed record Piece(string Address, int Weight, TaskCompletionSource<bool> MayBegin);

    static long Now => Environment.TickCount64;

    /// <summary>Ends when the work may begin; <see cref="End"/> has to follow. False: too much waits there already.</summary>
    public Task<bool> Begin(string address, int weight)
    {
        lock (gate)
        {
            var piece = new Piece(address, weight, new(TaskCreationOptions.RunContinuationsAsynchronously));
            waiting.Add(piece);
            var there = waiting.FindAll(other => other.Address == address);
            if (there.Count > MostWaiting)
                Answer(there.AsEnumerable().Reverse().MaxBy(other => other.Weight)!, mayBegin: false);
            Next();
            return piece.MayBegin.Task;
        }
    }

    public void End(string address)
    {
        lock (gate)
        {
            foreach (var (other, _) in servedAt.Where(entry => entry.Value + Forgotten < Now))
                servedAt.Remove(other);
            servedAt[address] = Now;
            isBusy = false;
            Next();
        }
    }

    /// <summary>The address that was served longest ago comes first.</summary>
    void Next()
    {
        if (isBusy || waiting.Count == 0)
            return;
        var next = waiting.MinBy(piece => (ReadyAt(piece), piece.Weight))!;
        if (ReadyAt(next) - Now is var pause and > 0)
        {
            _ = Task.Delay((int)pause).ContinueWith(_ => { lock (gate) Next(); }, TaskScheduler.Default);
            return;
        }
        isBusy = true;
        Answer(next, mayBegin: true);
    }

    long ReadyAt(Piece piece) => servedAt.GetValueOrDefault(piece.Address) + (piece.Weight >= Heavy ? Rest : 0);

    void Answer(Piece piece, bool mayBegin)
    {
        waiting.Remove(piece);
        piece.MayBegin.SetResult(mayBegin);
    }
}
