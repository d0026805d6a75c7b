namespace Marrowgate.Engine;

public class Toggle : Control, IClick
{
    bool on;
    ToggleGroup? group;

    /// <summary>A value set from code tells its listeners at once, if it changed.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value || !value && group != null)
                return;
            SetSilently(value);
            if (value && group != null)
                group!.TurnOthersOff(this);     // "off" is told before "on"
            if (on == value)
                Changed?.Invoke(value);
        }
    }

    /// <summary>Shown only while it is on.</summary>
    public Node? Mark
    {
        get;
        set
        {
            field = value;
            if (field != null)
                field!.Active = on;
        }
    }

    /// <summary>At most one toggle of a group is on.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group != null)
                group!.Members.Remove(this);
            group = value;
            Join();
        }
    }

    internal override string State => on ? "on" : "off";

    public event Action<bool>? Changed;

    public void SetSilently(bool value)
    {
        on = value;
        if (Mark != null)
            Mark!.Active = value;
        ShowState();
    }

    public void OnClick(Pointer p)
    {
        if (Interactable)
            On = !on;
    }

    internal void TurnOff()
    {
        if (!on)
            return;
        SetSilently(false);
        Changed?.Invoke(false);
    }

    protected override void Created()
    {
        Join();
        SetSilently(on);
    }

    protected override void Destroyed() => Group = null;

    void Join()
    {
        if (group is null || group.Members.Contains(this))
            return;
        group.Members.Add(this);
        if (on)
            group.TurnOthersOff(this);
    }
}

/// <summary>At most one of its toggles is on. It may start with none; once one is on, only another one turns it off.</summary>
public sealed class ToggleGroup : Component
{
    internal readonly List<Toggle> Members = [];

    public Toggle? Chosen => Members.Find(t => t.On);

    internal void TurnOthersOff(Toggle next)
    {
        foreach (var toggle in Members.ToArray())
            if (!ReferenceEquals(toggle, next))
                toggle.TurnOff();
    }
}
