/*
 * Lets a simulated lord play the real tables on a server whose clock stands still unless the test
 * moves it. Each day has four visits, and between them the clock skips ahead. Afterwards the
 * records of SteadyLord, its halls, finished tasks and bouts, are held against goals. A second
 * phase stops his growth and expects each way of fighting to end in a defeat. The days counted by
 * PlayDay drive both phases.
 */
using Marrowgate.Engine;
using Marrowgate.Server.Tests;
using Xunit.Abstractions;

namespace Marrowgate.Client.Tests;

/// <summary>
/// The game's own tables, played for thirty days. Whoever changes their numbers reads the diary that this writes
/// (--logger "console;verbosity=detailed"); MARROWGATE_MONTH=2 plays with other luck.
/// </summary>
public sealed class MonthTests : ClientRun
{
    const int Days = 30;
    static readonly int[] HoursOfVisits = [8, 13, 18, 21];
    /// <summary>
    /// The first visit lasts longer than the later ones. The longest task also sets how long a way
    /// may take to be won after it opens.
    /// </summary>
    static readonly TimeSpan firstVisit = TimeSpan.FromHours(1), visit = TimeSpan.FromMinutes(20), longestTask = TimeSpan.FromDays(3);

    readonly ITestOutputHelper diary;
    readonly Server.Player me;
    readonly SteadyLord lord;
    readonly DateTime start;
    int day;

    public MonthTests(ITestOutputHelper diary)
    {
        // The seed decides all the luck, so the same number can be played again.
        var luck = new Random(int.Parse(Environment.GetEnvironmentVariable("MARROWGATE_MONTH") ?? "1"));
        server = new(AnyPorts, Made, Path.Combine(folder, "month"), Assets, Log.Warning, Server.ServerClock.Stopped(), luck);
        // Has to exist before the next statement, which hands it to the steady lord.
        me = SampleGame.NewLord(server, "Ada", rich: false);
        (this.diary, lord, start) = (diary, new(server.Game, me), Now);
    }

    DateTime Now => server.Game.Clock.Now;

    [Fact]
    public void A_lord_who_follows_the_tasks_and_never_buys_gets_on_until_they_stop_growing()
    {
        while (day < Days)
            PlayDay();
        diary.WriteLine("halls, after days: " + string.Join(' ', lord.Halls.Select(hall => $"{hall.Key}:{(hall.Value - start).TotalDays:0.0}")));

        NoMainTaskBlocks();
        // Days end at midnight: hall 6 must stand by the end of the calendar day of the start,
        // hall 11 by the end of the seventh.
        Assert.All([(Hall: 6, Day: 1), (Hall: 11, Day: 7), (Hall: 16, Day: Days)], goal => Assert.InRange(Reached(goal.Hall), start, start.Date.AddDays(goal.Day)));
        Assert.All(lord.Ways, IsWonWhenItOpens);
        NoWayIsWonForEver();
    }

    /// <summary>
    /// Takes the first time at which this hall or a higher one was seen. A hall that was not
    /// reached gives the greatest date, which fails any deadline.
    /// </summary>
    DateTime Reached(int hall) => lord.Halls.Where(seen => seen.Key >= hall).Select(seen => seen.Value).DefaultIfEmpty(DateTime.MaxValue).Min();

    void NoMainTaskBlocks()
    {
        // Each task is timed from the end of the one before. The unfinished task is added as if it
        // ended now, so a lord who is stuck shows up too: tasks done after 2 and 5 hours, with 9
        // gone by, give 2, 3 and 4.
        var waits = lord.Thread.Append((Task: Made._PlayerMainTaskList[lord.Thread.Count], At: Now))      // the highest hall lies beyond the month
            .Zip([start, .. lord.Thread.Select(done => done.At)], (done, since) => (done.Task.des, Time: done.At - since)).ToList();
        diary.WriteLine("longest tasks, in hours: " + string.Join(' ', waits.OrderByDescending(wait => wait.Time).Take(5).Select(wait => $"{wait.des} {wait.Time.TotalHours:0}")));
        Assert.DoesNotContain(waits, wait => wait.Time > longestTask);
    }

    /// <summary>One defeat may be bad luck.</summary>
    void IsWonWhenItOpens(Way way) => Assert.Contains(lord.Bouts.Where(bout => bout.Way == way).Take(2),
        bout => bout.IsWon && bout.At < Reached(SteadyLord.Opens[way]) + longestTask);

    /// <summary>The lord goes on in each way until the first defeat.</summary>
    void NoWayIsWonForEver()
    {
        // Bouts of the first phase do not count, so a way needs a fresh defeat to be struck off.
        // The limit of sixty days in all ends the loop when a way goes on being won, and the check
        // below then fails.
        int before = lord.Bouts.Count;
        lord.Grows = false;
        while (lord.Ways.Count > 0 && day < 2 * Days)
        {
            PlayDay();
            lord.Ways.RemoveAll(way => lord.Bouts.Skip(before).Any(bout => bout.Way == way && !bout.IsWon));
        }
        Assert.Empty(lord.Ways);
    }

    /// <summary>
    /// Expects the clock to stand before the first visit of the day; each skip is the distance from
    /// now to the next hour of a visit.
    /// </summary>
    void PlayDay()
    {
        int before = lord.Bouts.Count;
        foreach (int hour in HoursOfVisits)
        {
            server.Game.Skip(start.Date.AddDays(day).AddHours(hour) - Now);
            lord.Visit(Now == start ? firstVisit : visit);
        }
        var commanders = me.Heroes.Where(hero => hero.FightPOSNum == 1).Select(hero => $"L{hero.HeroLv}:{hero.SoldierCount}xT{hero.SoldierLv}");
        var fights = lord.Bouts.Skip(before).GroupBy(bout => bout.Way).OrderBy(way => way.Key)
            .Select(way => $"{way.Key} " + string.Concat(way.Select(bout => $"{bout.Step}{(bout.IsWon ? '+' : '-')}")));
        // Raises the day here, after the visits, so that they count from 0 while the diary counts
        // from 1. Both loops depend on this to end.
        diary.WriteLine($"day {++day}: hall {me.HallLevel}, {lord.Thread.Count} main tasks, the union holds {server.Game.Realm.HeldBy(server.Game.Unions.Of(me)?.Id ?? -1).Count()}; {string.Join(' ', commanders)}; {string.Join(' ', fights)}");
    }
}
