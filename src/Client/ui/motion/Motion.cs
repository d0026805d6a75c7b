namespace Marrowgate.Client;

/// <summary>For routines that move something.</summary>
public static class Motion
{
    /// <summary>Shows in each frame which share of the time has passed: first 0, last 1.</summary>
    public static IEnumerator<Wait> Over(float seconds, Action<float> show)
    {
        for (double start = Clock.Now; Clock.Now - start < seconds;)
        {
            show((float)(Clock.Now - start) / seconds);
            yield return Wait.Frame;
        }
        show(1);
    }

    /// <summary>Starts fast and comes to rest.</summary>
    public static float Out(float share) => 1 - MathF.Pow(1 - share, 3);
}
