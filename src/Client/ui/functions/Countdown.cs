namespace Marrowgate.Client;

/// <summary>
/// Counts seconds down for a routine, and so for as long as the screen or widget lives that runs it. It follows the clock, so
/// that it is right after hours, too. One that has to outlive its screen is run by <see cref="GameMgr"/>.
/// </summary>
public static class Countdown
{
    /// <summary>Shows each whole second that is left, at once and down to 1, and ends when none is.</summary>
    public static IEnumerator<Wait> From(long seconds, Action<long> show) => Until(Clock.Now + seconds, show);

    /// <summary>The same up to a time of the <see cref="Clock"/>, for what several screens count together.</summary>
    public static IEnumerator<Wait> Until(double end, Action<long> show)
    {
        for (long seconds = Left(end); seconds > 0; seconds = Left(end))
        {
            show(seconds);
            yield return Wait.Seconds((float)(end - Clock.Now - (seconds - 1)));
        }
    }

    /// <summary>For what stays on show at its end: it shows the 0, too.</summary>
    public static IEnumerator<Wait> ToZero(long seconds, Action<long> show)
    {
        for (var countdown = From(seconds, show); countdown.MoveNext();)
            yield return countdown.Current;
        show(0);
    }

    /// <summary>In a text, as hours, minutes and seconds, down to zero.</summary>
    public static IEnumerator<Wait> In(Text text, long seconds) => ToZero(seconds, left => text.Content = Function.Instance.GetTimeTick(left));

    /// <summary>
    /// For what counts by itself: tells each second how many have passed, which are more after the machine has slept. It never ends.
    /// </summary>
    public static IEnumerator<Wait> EachSecond(Action<long> tell)
    {
        for (double counted = Clock.Now; ;)
        {
            yield return Wait.Seconds((float)(counted + 1 - Clock.Now));
            long passed = Math.Max(1, (long)(Clock.Now - counted));
            counted += passed;
            tell(passed);
        }
    }

    public static long Left(double end) => Math.Max(0, (long)Math.Ceiling(end - Clock.Now - 0.001));
}
