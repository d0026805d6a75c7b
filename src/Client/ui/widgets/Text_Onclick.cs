namespace Marrowgate.Client;

/// <summary>Makes a text clickable.</summary>
public sealed class Text_Onclick : Component, IClick
{
    public Action? onClick;
    public void OnClick(Pointer p) => onClick?.Invoke();
}
