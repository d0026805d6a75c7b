namespace Marrowgate.Engine;

public class Button : Control, IClick
{
    public event Action? Clicked;
    /// <summary>Instead of all other listeners.</summary>
    public void Only(Action action) => Clicked = action;
    public void Clear() => Clicked = null;

    public void OnClick(Pointer p)
    {
        if (Interactable)
            Clicked?.Invoke();
    }
}
