/*
 * Tests the second-by-second countdowns of GameMgr on a stage whose time the tests advance by
 * hand. Count adds a tick that writes each second and its end into told, so the order of the
 * entries shows which queue ran and when. Countdown.From and Countdown.EachSecond are tested
 * beside these queues.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class CountdownTests : ClientRun
{
    readonly GameMgr game;
    readonly List<string> told = [];

    public CountdownTests() => game = new Node("Game", stage.Root).Add<GameMgr>();

    CutTimeTick Count(string name, long seconds)
    {
        var tick = new CutTimeTick(game.GetTimeTickId()) { TimeVal = seconds };
        tick.AddUpdateCallBack(() => told.Add($"{name} {tick.TimeVal}"));
        tick.AddCompliteCallBack(() => told.Add($"{name} over"));
        game.AddOneTimeTick(tick);
        return tick;
    }

    [Fact]
    public void The_first_of_a_queue_counts_at_once_the_others_with_its_rhythm()
    {
        Count("a", 2);
        // The first tick of an empty queue loses a second on being added. The second tick, b,
        // waits for the next beat.
        Assert.Equal(["a 1"], told);
        var b = Count("b", 9);
        stage.Advance(1);
        b.TimeVal = 0;
        stage.Advance(1);
        stage.Advance(1);
        Assert.Equal(["a 1", "a 0", "b 8", "a over", "b over"], told);
        Count("c", 0);
        Assert.Equal("c over", told[^1]);
    }

    /// <summary>
    /// A queue holds ten ticks. Number 10 starts another and therefore counts at once, like number
    /// 0.
    /// </summary>
    [Fact]
    public void The_eleventh_opens_a_queue_of_its_own()
    {
        for (int i = 0; i < 11; i++)
            Count($"{i}", 5);
        Assert.Equal(["0 4", "10 4"], told);
    }

    [Fact]
    public void What_passed_while_the_machine_slept_counts()
    {
        long left = 0, counted = 0;
        game.Run(Countdown.From(7200, seconds => left = seconds));
        game.Run(Countdown.EachSecond(passed => counted += passed));
        var queued = Count("a", 7200);
        stage.Update(0.3f, pause: 3600);
        Assert.InRange(left, 3599, 3600);
        Assert.Equal(3600, counted);
        Assert.InRange(queued.TimeVal, 3598, 3600);
        Assert.Equal(0.3f, Clock.Frame);
    }

    [Fact]
    public void Seconds_are_not_lost_between_frames()
    {
        var tick = Count("a", 100);
        for (int frame = 0; frame < 30; frame++)
            stage.Advance(0.7f);
        // One second goes at the start and 30 times 0.7 is 21, so 100 becomes 78. Rounding may
        // hold the last beat back, which leaves 79.
        Assert.InRange(tick.TimeVal, 78, 79);
    }

    [Fact]
    public void A_fault_ends_only_its_own_countdown()
    {
        Provokes("no widget", "no text");
        var checks = Count("a", 5);
        checks.AddOneOverCheckCall(() => throw new InvalidOperationException("no widget"));
        Count("b", 5).AddUpdateCallBack(() => throw new InvalidOperationException("no text"));
        // Adds a tick while the queue is being worked through; it counts from the next beat on.
        // The limit on told stops it from adding without end.
        Count("c", 5).AddUpdateCallBack(() => { if (told.Count < 9) Count("d", 5); });
        told.Clear();
        stage.Advance(1);
        Assert.Equal(["b 4", "c 4", "a over", "b over"], told);
        Assert.Equal(2, errors.Count);
        stage.Advance(1);
        Assert.Contains("d 4", told);
    }
}
