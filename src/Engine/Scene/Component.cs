namespace Marrowgate.Engine;

/// <summary>
/// What an object can do. The hooks come in this order: Created inside Add, Started once before the first Step, then
/// Step every frame and FixedStep 50 times a second while object and component are on. An error in a hook is logged and
/// harms nobody else.
/// </summary>
public abstract class Component : Mortal
{
    /// <summary>What the pointer's way through the scene asks of every component, found once.</summary>
    [Flags] internal enum Kinds : byte { Graphic = 1, Pointing = 2, Control = 4, Mask = 8 }

    internal readonly Kinds Kind;
    bool enabled = true;

    protected Component()
    {
        if (this is Graphic)
            Kind |= Kinds.Graphic;
        if (this is IPointing)
            Kind |= Kinds.Pointing;
        if (this is Control)
            Kind |= Kinds.Control;
        if (this is Mask)
            Kind |= Kinds.Mask;
    }

    public Node Node { get; internal set; } = null!;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            bool ran = Running;
            enabled = value;
            if (Node is null)
                return;
            if (this is IArranger)
                Node.ArrangementChanged();
            Changes.Order();
            if (ran)
                Guard(static c => c.Hidden());
        }
    }

    protected virtual void Created() { }
    protected virtual void Started() { }
    protected virtual void Step() { }
    protected virtual void FixedStep() { }
    /// <summary>It was switched off, or it or an object above it was hidden.</summary>
    protected virtual void Hidden() { }
    protected virtual void Destroyed() { }
    /// <summary>This one was copied from a template: make anew what the two must not share.</summary>
    protected virtual void Copied() { }

    // ---- routines and delays; they end with this component, not when it is hidden ----

    /// <summary>Runs up to the first wait inside this call. A name replaces the routine of that name.</summary>
    public Routine Run(IEnumerator<Wait> steps, string? name = null)
    {
        hadRoutines = true;
        return Stage.Current.Routines.Start(this, steps, name);
    }

    public void After(float seconds, Action action) => Run(Delayed(seconds, action));

    static IEnumerator<Wait> Delayed(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    public void StopRoutines() { if (hadRoutines) Stage.Current.Routines.Stop(this); }
    public void StopRoutine(string name) { if (hadRoutines) Stage.Current.Routines.Stop(this, name); }

    /// <summary>Removes this component alone.</summary>
    public void Remove()
    {
        if (!Alive || ending)
            return;
        Node.Detach(this);
        End();
        Changes.Order();
    }

    // ---- called by the scene ----

    bool started, ending, hadRoutines;

    internal bool Running => Alive && enabled && Node is { Visible: true };

    internal void Wake()
    {
        Stage.Current.Join(this);
        Guard(static c => c.Created());
    }

    /// <summary>Whether it has started; it waits while it can't be seen.</summary>
    internal bool Start()
    {
        if (!started && Running)
        {
            started = true;
            Guard(static c => c.Started());
        }
        return started;
    }

    internal void RunStep() { if (Running) Guard(static c => c.Step()); }
    internal void RunFixedStep() { if (Running) Guard(static c => c.FixedStep()); }
    internal void TellHidden() { if (enabled) Guard(static c => c.Hidden()); }

    internal void End()
    {
        if (ending)
            return;
        ending = true;
        if (enabled && Node.Visible)
            Guard(static c => c.Hidden());
        Guard(static c => c.Destroyed());
        StopRoutines();
        Alive = false;
    }

    void Guard(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception error)
        {
            Log.Error($"{GetType().Name} on {Node.Name}", error);
        }
    }

    // ---- copies ----

    internal Component Blank(Node owner)
    {
        var copy = (Component)MemberwiseClone();
        copy.Node = owner;
        copy.started = copy.hadRoutines = false;
        return copy;
    }

    internal void TakeValues(Dictionary<object, object> copies)
    {
        CopiedFields.Mend(this, copies);
        Copied();
    }
}
