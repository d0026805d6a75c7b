namespace Marrowgate.Shared;

/// <summary>Seconds that the server has told, and when it told them: whoever asks gets what is left of them now. Only more than 0 goes on.</summary>
public readonly struct TimeLeft(long told)
{
    /// <summary>The time in seconds by which they run down. The client sets its own; the server keeps ends instead.</summary>
    public static Func<double> Clock { get; set; } = () => 0;

    readonly double end = Clock() + told;

    /// <summary>Rounded up. Only the server ends a work, so the last second stays until it has said so.</summary>
    public long Seconds => told <= 0 ? 0 : Math.Max(1, (long)Math.Ceiling(end - Clock() - 0.001));
}
