namespace Marrowgate.Client;

/// <summary>Tells when the pointer is done with its object: it was released, or has left. For what shouldn't follow each step of a slider.</summary>
public sealed class LetGo : Component, IHover, IRelease
{
    public event Action? Happened;

    public void OnEnter(Pointer p) { }
    public void OnLeave(Pointer p) => Happened?.Invoke();
    public void OnRelease(Pointer p) => Happened?.Invoke();
}
