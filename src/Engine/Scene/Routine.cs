namespace Marrowgate.Engine;

/// <summary>What a routine yields: yield return Wait.Seconds(1);</summary>
public abstract class Wait
{
    public static readonly Wait Frame = new OneFrame();
    /// <summary>After this frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new OneFrame();

    public static Wait Seconds(float seconds) => new Until(Clock.Now + seconds);
    /// <summary>For a loop that never ends: made once, it lasts so long each time it is yielded, and leaves no garbage.</summary>
    public static Wait Every(float seconds) => new Beat(seconds);
    /// <summary>Steps that are a part of the routine: they run in its place, and it goes on at once when they end.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new Part(steps);
    /// <summary>For downloads and the like; read result or failure from the task.</summary>
    public static Wait For(Task task) => new Condition(() => task.IsCompleted);

    internal virtual bool Over => true;
    internal virtual void Begin() { }

    sealed class OneFrame : Wait;
    class Until(double time) : Wait
    {
        protected double end = time;
        internal override bool Over => Clock.Now >= end - 1e-6;
    }
    sealed class Beat(float seconds) : Until(0) { internal override void Begin() => end = Clock.Now + seconds; }
    internal sealed class Part(IEnumerator<Wait> steps) : Wait { public IEnumerator<Wait> Steps => steps; }
    sealed class Condition(Func<bool> met) : Wait { internal override bool Over => met(); }
}

/// <summary>A method that goes on over many frames.</summary>
public sealed class Routine
{
    /// <summary>Its own, and the parts that it is in; the innermost on top.</summary>
    readonly Stack<IEnumerator<Wait>> steps = new();
    internal readonly Component Owner;
    internal readonly string? Name;
    Wait wait = Wait.Frame;
    long startedWaiting;

    internal Routine(Component owner, IEnumerator<Wait> steps, string? name)
    {
        (Owner, Name) = (owner, name);
        this.steps.Push(steps);
        Running = owner.Alive;
    }

    public bool Running { get; private set; }
    public void Stop() => Running = false;

    /// <summary>Goes on to the next wait, if this one is over and belongs to this moment of the frame.</summary>
    internal void Continue(Wait moment)
    {
        if (!Running || Moment != moment)
            return;
        if (moment == Wait.Frame && startedWaiting == Clock.Frames)
            return;
        if (wait.Over)
            Advance();
    }

    Wait Moment => wait == Wait.EndOfFrame ? wait : Wait.Frame;

    internal void Advance()
    {
        if (!Running)
            return;
        try
        {
            wait = Next() ?? Wait.Frame;
            wait.Begin();
            Running &= steps.Count > 0 && Owner.Alive;
            startedWaiting = Clock.Frames;
        }
        catch (Exception error)
        {
            Running = false;
            Log.Error($"A routine of {Owner.GetType().Name}", error);
        }
    }

    Wait? Next()
    {
        while (steps.TryPeek(out var current))
        {
            if (!current.MoveNext())
                steps.Pop();
            else if (current.Current is Wait.Part part)
                steps.Push(part.Steps);
            else
                return current.Current;
        }
        return null;
    }
}

/// <summary>All routines of a scene, in the order in which they were started.</summary>
sealed class Routines
{
    readonly List<Routine> all = [];

    public Routine Start(Component owner, IEnumerator<Wait> steps, string? name)
    {
        if (name is not null)
            Stop(owner, name);
        var routine = new Routine(owner, steps, name);
        all.Add(routine);           // first, since it may stop all of its owner's
        routine.Advance();
        return routine;
    }

    public void Continue(Wait moment)
    {
        int count = all.Count;
        for (int i = 0; i < count; i++)
            all[i].Continue(moment);
        if (moment == Wait.Frame)
            all.RemoveAll(r => !r.Running);
    }

    public void Stop(Component owner, string? name = null)
    {
        foreach (var routine in all)
            if (ReferenceEquals(routine.Owner, owner) && (name is null || routine.Name == name))
                routine.Stop();
    }
}
