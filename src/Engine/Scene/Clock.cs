namespace Marrowgate.Engine;

/// <summary>The time of the game, in seconds.</summary>
public static class Clock
{
    /// <summary>Since the start of the program.</summary>
    public static double Now { get; internal set; }
    /// <summary>How long the last frame took.</summary>
    public static float Frame { get; internal set; }
    /// <summary>The same, and the pause before it, such as a sleep of the machine: for what must keep pace with the server.</summary>
    public static float Passed { get; internal set; }
    public static float Fixed => 0.02f;
    /// <summary>How many frames there have been.</summary>
    public static long Frames { get; internal set; }
}
