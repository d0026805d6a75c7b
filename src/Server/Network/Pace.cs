namespace Marrowgate.Server;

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
