namespace Marrowgate.Client;

/// <summary>A picture that fills its parent whatever the window's shape, without being stretched: what is too much is cut. Its children grow with it.</summary>
public sealed class CoverPicture : Component
{
    (System.Numerics.Vector2 Room, string? Sprite) fitted;

    protected override void Started() => Fit();
    protected override void Step() => Fit();

    void Fit()
    {
        var (room, image) = (Node.Parent!.Size, Node.Need<Image>(""));
        if (fitted == (room, image.Sprite))
            return;
        fitted = (room, image.Sprite);
        var picture = image.NaturalSize;
        if (picture.X > 0 && picture.Y > 0)
            (Node.Size, Node.Scale) = (picture, new(Math.Max(room.X / picture.X, room.Y / picture.Y)));
    }
}
