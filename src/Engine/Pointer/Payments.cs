namespace Marrowgate.Engine;

/// <summary>
/// Who sees nothing happen buys the same again, though the first payment is only stuck on its way. So until the server is heard of, no further
/// click pays for anything, whatever it buys, and the player is told why.
/// </summary>
public sealed class Payments
{
    bool isNew, isStopped;

    /// <summary>One is stuck on its way: who talks with the server says so. It ends with the next answer.</summary>
    public bool AreStuck { get; set; }

    /// <summary>True once, when a click has paid for something.</summary>
    public bool TakeNew() => Take(ref isNew);

    /// <summary>True once, when a click didn't count because one is stuck.</summary>
    public bool TakeStopped() => Take(ref isStopped);

    internal void Add(Likeness face) => isNew |= face.Costs;
    internal bool MustWait(Likeness face) => AreStuck && face.Pays;
    internal void Stop() => isStopped = true;

    static bool Take(ref bool flag)
    {
        (bool was, flag) = (flag, false);
        return was;
    }
}

public sealed partial class Stage
{
    public Payments Payments { get; private set; } = new();
}
