using System.Diagnostics;
using System.Runtime.InteropServices;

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

    /// <summary>How long this thread has worked. Other programs change that far less than the time by the clock.</summary>
    public static TimeSpan Worked
    {
        get
        {
            const int threadClock = 3;
            _ = clock_gettime(threadClock, out var time);
            return TimeSpan.FromSeconds(time.Seconds + time.Nanoseconds / 1e9);
        }
    }

    readonly record struct ClockTime(long Seconds, long Nanoseconds);

    [DllImport("libc")] static extern int clock_gettime(int clock, out ClockTime time);

    static TimeSpan Min(TimeSpan a, TimeSpan b) => a < b ? a : b;
}
