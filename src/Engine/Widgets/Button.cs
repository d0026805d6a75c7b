namespace Marrowgate.Engine;

public class Button : Control, IClick
{
    public event Action? Clicked;
    /// <summary>Using it costs nothing: quick clicks may go on from one such button to the next that comes under them.</summary>
    public bool Free { get; init; }
    /// <summary>Instead of all other listeners.</summary>
    public void Only(Action action) => Clicked = action;
    public void Clear() => Clicked = null;

    public void OnClick(Pointer p)
    {
        if (Interactable)
            Clicked?.Invoke();
    }
}
