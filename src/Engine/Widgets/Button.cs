namespace Marrowgate.Engine;

/// <summary>
/// Not interactable: takes the tap and does nothing. Switched off (Enabled): the tap reaches what lies behind it.
/// </summary>
public class Button : Component, IClick, IHover, IPress, IRelease
{
    bool interactable = true;

    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            Changes.Picture();
        }
    }

    public event Action? Clicked;
    public void Clear() => Clicked = null;
    /// <summary>Instead of all other listeners.</summary>
    public void Only(Action action) => Clicked = action;

    public bool Hovered { get; private set; }
    public bool Down { get; private set; }

    public void OnClick(Pointer p)
    {
        if (interactable) Clicked?.Invoke();
    }

    public void OnEnter(Pointer p) => Show(true, Down);
    public void OnLeave(Pointer p) => Show(false, Down);
    public void OnPress(Pointer p) => Show(Hovered, true);
    public void OnRelease(Pointer p) => Show(Hovered, false);
    protected internal override void Hidden() => Show(false, false);

    void Show(bool hovered, bool down)
    {
        if (hovered == Hovered && down == Down) return;
        (Hovered, Down) = (hovered, down);
        Changes.Picture();
    }
}
