namespace Marrowgate.Engine;

/// <summary>
/// What can be used. Not interactable: it takes the tap and does nothing. Switched off (Enabled): the tap reaches what
/// lies behind it.
/// </summary>
public abstract class Control : Component, IHover, IPress, IRelease
{
    bool interactable = true;

    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            ShowState();
        }
    }

    public bool Hovered { get; private set; }
    public bool Down { get; private set; }
    /// <summary>Shown as pressed though nobody presses it: for the sheet of widgets.</summary>
    internal bool LooksDown { get; set => field = Down = value; }

    /// <summary>How it shows its state; a backdrop may have none.</summary>
    public ControlLook? Look { get; set; }

    /// <summary>The end of its picture's name.</summary>
    internal virtual string State => !Interactable ? "disabled" : Down ? "pressed" : "normal";

    public void OnEnter(Pointer p) => Change(true, Down);
    public void OnLeave(Pointer p) => Change(false, Down);
    public virtual void OnPress(Pointer p) => Change(Hovered, true);
    public virtual void OnRelease(Pointer p) => Change(Hovered, false);
    protected override void Hidden() => Change(false, false);
    /// <summary>The pointer holds the one that was copied, such as a card that is being dragged.</summary>
    protected override void Copied() => (Hovered, Down) = (false, LooksDown);

    protected override void Created()
    {
        // Also a text or a picture that was only made a button answers the pointer.
        if (Look == null && !Node.IsBackdrop)
            Look = Node.Add<ControlLook>();
        ShowState();
    }

    void Change(bool hovered, bool down)
    {
        if (hovered == Hovered && down == Down)
            return;
        (Hovered, Down) = (hovered, down);
        ShowState();
    }

    protected void ShowState()
    {
        if (Look != null)
            Look!.Show(this);
    }
}
