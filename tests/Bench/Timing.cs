using System.Diagnostics;

namespace Marrowgate.Bench;

/// <summary>Times two things in turns and keeps the best of each, so that whatever else the machine does counts least.</summary>
static class Timing
{
    const int Turns = 7;

    public static (TimeSpan First, TimeSpan Second) Best(Action first, Action second)
    {
        first();
        second();
        var (least, leastSecond) = (TimeSpan.MaxValue, TimeSpan.MaxValue);
        for (int i = 0; i < Turns; i++)
        {
            least = Min(least, Time(first));
            leastSecond = Min(leastSecond, Time(second));
        }
        return (least, leastSecond);
    }

    public static TimeSpan Time(Action action)
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed;
    }

    static TimeSpan Min(TimeSpan a, TimeSpan b) => a < b ? a : b;
}
