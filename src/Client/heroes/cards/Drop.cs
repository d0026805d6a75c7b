namespace Marrowgate.Client;

/// <summary>A target for whatever is dropped on it.</summary>
public sealed class Drop : Component, IDrop
{
    public event Action? onClick;

    public void OnDrop(Pointer p)
    {
        if (p.Dragged != null)
            onClick?.Invoke();
    }
}
