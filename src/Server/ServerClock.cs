namespace Marrowgate.Server;

/// <summary>The server's time: the machine's, plus what a test has skipped.</summary>
public sealed class ServerClock
{
    TimeSpan skipped;
    DateTime? stopped;

    public DateTime Now => (stopped ?? DateTime.UtcNow) + skipped;
    /// <summary>When the day of the daily tasks began, and the Monday of its week.</summary>
    public DateTime Today => Now.Date;
    public DateTime Monday => Today.AddDays(-(((int)Today.DayOfWeek + 6) % 7));
    /// <summary>
    /// Stored by a clock that was ahead and has been set right since. Tomorrow is none: a small correction about midnight would else bring
    /// a day's things twice.
    /// </summary>
    public bool IsAhead(DateTime day) => day >= Today.AddDays(2);
    public DateTime Tomorrow => Today.AddDays(1);
    /// <summary>The day that has ended since this one was kept, if any. What it brings is due once: today is kept in its place.</summary>
    public DateTime? EndedDay(DateTime kept, Action<DateTime> keep) => Ended(kept, Today, Tomorrow, keep);
    /// <summary>Likewise for the Monday of a week.</summary>
    public DateTime? EndedWeek(DateTime kept, Action<DateTime> keep) => Ended(kept, Monday, Monday.AddDays(7), keep);
    /// <summary>Never 0.</summary>
    public long SecondsLeftToday => Math.Max(1, SecondsTo(Tomorrow));
    public bool IsStopped => stopped != null;
    public void Skip(TimeSpan time) => skipped += time;

    static DateTime? Ended(DateTime kept, DateTime current, DateTime next, Action<DateTime> keep)
    {
        if (kept > next)        // a clock that was ahead may have paid for the current one already
            keep(next);
        if (kept >= current)
            return null;
        keep(current);
        return kept;
    }

    /// <summary>Only what is skipped passes, so that a test sees the same on a slow machine. Without a time: far from the turn of day and week.</summary>
    public static ServerClock Stopped(DateTime? at = null) => new() { stopped = at ?? new DateTime(2026, 12, 2, 8, 0, 0, DateTimeKind.Utc) };

    /// <summary>When something ends that takes so long in all. After the machine's clock was set back it would else last for that much longer.</summary>
    public DateTime EndOf(DateTime end, int seconds) => end > Now.AddSeconds(seconds) ? Now.AddSeconds(seconds) : end;

    /// <summary>Also what is further off than it ever can be: the machine's clock was set back meanwhile.</summary>
    public bool IsDue(DateTime at, TimeSpan longest) => at <= Now || at > Now + longest;

    /// <summary>Whole seconds until then, rounded up: who asks again after so many finds it done. 0 when it is past.</summary>
    public long SecondsTo(DateTime? end) => end is { } time ? Math.Max(0, (long)Math.Ceiling((time - Now).TotalSeconds)) : 0;
}
