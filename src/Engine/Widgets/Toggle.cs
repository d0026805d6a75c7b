namespace Marrowgate.Engine;

public class Toggle : Component, IClick
{
    bool on, interactable = true;
    ToggleGroup? group;

    /// <summary>A value set from code tells its listeners at once, if it changed.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value) return;
            if (!value && group is { } g && g.Chosen == this && !g.MayBeNone) return;
            if (value) group?.Leave(this);      // "off" is told before "on"
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    public bool Interactable { get => interactable; set { interactable = value; Changes.Picture(); } }

    /// <summary>Shown only while it is on.</summary>
    public Node? Mark { get; set; }
    /// <summary>Shown only while it is off.</summary>
    public Node? OffMark { get; set; }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Members.Remove(this);
            group = value;
            group?.Members.Add(this);
            if (on) group?.Leave(this);
        }
    }

    public event Action<bool>? Changed;
    public void Clear() => Changed = null;

    public void SetSilently(bool value)
    {
        on = value;
        if (Mark is { Alive: true }) Mark.Active = value;
        if (OffMark is { Alive: true }) OffMark.Active = !value;
        Engine.Changes.Picture();
    }

    public void OnClick(Pointer p)
    {
        if (interactable) On = !on;
    }

    internal void TurnOff()
    {
        if (!on) return;
        SetSilently(false);
        Changed?.Invoke(false);
    }

    protected override void Destroyed() => group?.Members.Remove(this);
}

/// <summary>At most one of its toggles is on; it may start with none.</summary>
public sealed class ToggleGroup : Component
{
    internal readonly List<Toggle> Members = [];

    public bool MayBeNone { get; set; }
    public Toggle? Chosen => Members.Find(t => t.On);

    internal void Leave(Toggle next)
    {
        foreach (var toggle in Members.ToArray())
            if (toggle != next) toggle.TurnOff();
    }
}
