namespace Marrowgate.Server;

/// <summary>
/// Where the requests of all connections wait for the game, one of each at most. They are let in as they have come, so whoever
/// asks without end still waits behind everybody else; and they hold no thread meanwhile.
/// </summary>
public sealed class Queue(bool keepsPace)
{
    readonly SemaphoreSlim free = new(1);

    public async Task Wait(Pace pace, Action answer)
    {
        if (keepsPace && pace.Next() is var pause && pause > TimeSpan.Zero)
            await Task.Delay(pause);
        await free.WaitAsync();
        try
        {
            answer();
        }
        finally
        {
            free.Release();
        }
    }
}

/// <summary>How fast one connection may ask. Who has just come, or was quiet, may ask much at once; a quick player never notices.</summary>
public sealed class Pace
{
    const int ASecond = 30, AtOnce = 240;

    double left = AtOnce;
    long since = Environment.TickCount64;

    /// <summary>Counts a request, and says how long it has to wait.</summary>
    public TimeSpan Next()
    {
        var now = Environment.TickCount64;
        left = Math.Min(AtOnce, left + (now - since) * ASecond / 1000.0) - 1;
        since = now;
        return TimeSpan.FromSeconds(Math.Max(0, -left / ASecond));
    }
}
