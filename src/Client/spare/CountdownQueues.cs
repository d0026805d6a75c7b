namespace Marrowgate.Client;

/// <summary>What the one-second queues need of an item.</summary>
public interface ITimeTickBase
{
    bool TickIsOver();
    Action? UpdateCallBack { get; }
    Action? CompliteCallBack { get; }
    int TimeTickId { get; }
}

/// <summary>
/// A countdown in whole seconds. Its owner sets the time, adds what shows it and what ends it, and hands it to
/// <see cref="GameMgr.AddOneTimeTick"/>. Setting the time to 0 ends it early.
/// </summary>
public sealed class CutTimeTick : ITimeTickBase
{
    public delegate bool OverCheck();

    public CutTimeTick(int timeTickId)
    {
        TimeTickId = timeTickId;
        UpdateCallBack = Tick;
    }

    public long TimeVal;
    public int TimeTickId { get; set; }
    public Action? UpdateCallBack { get; set; }
    public Action? CompliteCallBack { get; set; }
    /// <summary>Ends it while time remains, mostly because what showed it is gone.</summary>
    public OverCheck? OnOverCheck;

    public void Tick() => TimeVal = Math.Max(0, TimeVal - 1);
    public bool TickIsOver() => TimeVal <= 0 || (OnOverCheck?.Invoke() ?? false);

    public void AddUpdateCallBack(Action? cb) => UpdateCallBack += cb;
    public void AddCompliteCallBack(Action? cb) => CompliteCallBack += cb;
    public void AddOneOverCheckCall(OverCheck? over) => OnOverCheck += over;
}

public sealed partial class GameMgr
{
    const int maxTickQueueItemsCount = 10;

    readonly List<List<ITimeTickBase>> timeTicks = [];
    int TimeTickId;

    public int GetTimeTickId() => ++TimeTickId;

    /// <summary>Into the first queue with room. One that opens a queue is stepped at once.</summary>
    public void AddOneTimeTick(ITimeTickBase timeTick)
    {
        if (timeTicks.Find(q => q.Count < maxTickQueueItemsCount) is { } queue)
        {
            queue.Add(timeTick);
            return;
        }
        queue = [timeTick];
        timeTicks.Add(queue);
        Run(RunQueue(queue));
    }

    IEnumerator<Wait> RunQueue(List<ITimeTickBase> queue)
    {
        for (double pass = Clock.Now; queue.Count > 0;)
        {
            var over = queue.ToArray().Where(item => !Step(item)).ToList();
            foreach (var item in over)
            {
                Guard(item.CompliteCallBack);
                queue.Remove(item);
            }
            pass += 1;      // and not a second from now: each wait ends a little late, which in a day makes minutes
            if (pass > Clock.Now)       // after the machine has slept, all passes that are due come at once
                yield return Wait.Seconds((float)(pass - Clock.Now));
        }
        timeTicks.Remove(queue);
    }

    /// <summary>Whether the item goes on. A fault of its own ends it, and only it.</summary>
    static bool Step(ITimeTickBase item)
    {
        bool over = true;
        return Guard(() => over = item.TickIsOver()) && !over && Guard(item.UpdateCallBack);
    }

    static bool Guard(Action? step) => Log.Guard("A countdown", step);
}
