namespace Marrowgate.Engine;

/// <summary>
/// What an object can do. The hooks come in this order: Created inside Add, Started once before the first Step, then
/// Step every frame and FixedStep 50 times a second while object and component are on.
/// </summary>
public abstract class Component : Mortal
{
    bool enabled = true;

    public Node Node { get; internal set; } = null!;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Changes.Order();
            if (!value && Alive) Hidden();
        }
    }

    protected virtual void Created() { }
    protected virtual void Started() { }
    protected virtual void Step() { }
    protected virtual void FixedStep() { }
    /// <summary>It was switched off, or it or an object above it was hidden.</summary>
    protected internal virtual void Hidden() { }
    protected virtual void Destroyed() { }
    /// <summary>This one was copied from a template: make anew what the two must not share.</summary>
    protected virtual void Copied() { }

    // ---- routines and delays; they end with this component, not when it is hidden ----

    /// <summary>Runs up to the first wait inside this call. A name replaces the routine of that name.</summary>
    public Routine Run(IEnumerator<Wait> steps, string? name = null) => Stage.Current.Routines.Start(this, steps, name);

    public void After(float seconds, Action action) => Run(Delayed(seconds, action));

    static IEnumerator<Wait> Delayed(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    public void StopRoutines() => Stage.Current.Routines.Stop(this);
    public void StopRoutine(string name) => Stage.Current.Routines.Stop(this, name);

    /// <summary>Removes this component alone.</summary>
    public void Remove()
    {
        if (!Alive) return;
        Node.Detach(this);
        End();
        Changes.Order();
    }

    // ---- called by the scene ----

    bool started;

    internal void Wake()
    {
        Stage.Current.Join(this);
        Guard(Created);
    }

    internal bool Running => Alive && enabled && Node.Visible;

    internal void Start()
    {
        if (started || !Running) return;
        started = true;
        Guard(Started);
    }

    internal void RunStep() { if (started && Running) Guard(Step); }
    internal void RunFixedStep() { if (started && Running) Guard(FixedStep); }

    internal void End()
    {
        if (!Alive) return;
        if (enabled) Guard(Hidden);
        Guard(Destroyed);
        Stage.Current.Routines.Stop(this);
        Alive = false;
    }

    void Guard(Action hook)
    {
        try { hook(); }
        catch (Exception error) when (hook != Created) { Log.Error($"{GetType().Name} on {Node.Name}", error); }
    }

    // ---- copies ----

    internal Component Blank()
    {
        var copy = (Component)MemberwiseClone();
        copy.started = false;
        copy.Alive = true;
        return copy;
    }

    internal void TakeValues(Component from, Dictionary<object, object> copies)
    {
        CopiedFields.Mend(this, copies);
        Copied();
    }
}
