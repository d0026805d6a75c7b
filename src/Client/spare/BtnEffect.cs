namespace Marrowgate.Client;

/// <summary>Darkens an image while the pointer is over it.</summary>
public sealed class BtnEffect : Component, IHover
{
    static readonly Colour Dark = new(77, 77, 77);

    public void OnEnter(Pointer p) => Node.Need<Image>("").Colour = Dark;
    public void OnLeave(Pointer p) => Node.Need<Image>("").Colour = Colour.White;
}
