namespace Marrowgate.Client;

/// <summary>A picture that fills its parent whatever the window's shape, without being stretched: what is too much is cut. Its children grow with it.</summary>
public sealed class CoverPicture : Component
{
    protected override void Started() => Fit();
    protected override void Step() => Fit();

    void Fit()
    {
        var room = Node.Parent!.Size;
        var picture = Node.Need<Image>("").NaturalSize;
        if (picture.X > 0 && picture.Y > 0)
            (Node.Size, Node.Scale) = (picture, new(Math.Max(room.X / picture.X, room.Y / picture.Y)));
    }
}
