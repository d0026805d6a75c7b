/*
 * Lists the pictures of one bundle: the road, a glowing ring and five round badges. The list is a
 * function, so no picture is made before it is called. Badge paints the disc common to the signs
 * and then calls the sign's own painter on the same box.
 */
using Marrowgate.Art.Interface;
using Marrowgate.Art.Packing;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Trials;

/// <summary>The expedition's road, and the signs of the lords' map, whose land is the world map's.</summary>
public static class TrialPictures
{
    const float Size = 40;

    public static readonly Bundle Bundle = new("trials", nameof(Trials))
    {
        Pictures = () =>
        [
            Road.Picture,
            new("ExpeditionPanel/halo", 150, 150, 0, 0, 0, Halo),
            Badge("Lock", Lacquer, (canvas, box) => Icons.Draw(canvas, "lock", box.MidX, box.MidY, 26)),
            Badge("UnLock", Jade, OpenLock),
            Badge("Kill", Porcelain, (canvas, box) => Icons.Draw(canvas, "check", box.MidX, box.MidY, 26)),
            Badge("0", Indigo, (canvas, box) => Icons.Draw(canvas, "shield", box.MidX, box.MidY, 26)),
            Badge("1", Lacquer, (canvas, box) => Icons.Draw(canvas, "warning", box.MidX, box.MidY - 1, 24)),
        ],
    };

    static Sprite Badge(string name, Material field, Action<SKCanvas, SKRect> sign) => new($"ChallengeFLPanel/{name}", Size, Size, 0, 0, 4, (canvas, box) =>
    {
        var disc = Shapes.Disc(box.MidX, box.MidY, 19);
        canvas.Shadow(disc);
        canvas.Solid(disc, Brass);
        // Radius 16 on 19 leaves a brass rim 3 wide.
        canvas.Solid(Shapes.Disc(box.MidX, box.MidY, 16), field);
        sign(canvas, box);
    });

    static void OpenLock(SKCanvas canvas, SKRect box)
    {
        // The shackle comes first so that the body covers its left foot, which reaches y 20 while
        // the body begins at 19. The right foot stops at 17, clear of the body, so the lock looks
        // open.
        canvas.Solid(Shapes.Svg("M19,20 V14 A6,6 0 0 1 31,14 V17 H28 V14 A3,3 0 0 0 22,14 V20 Z").Moved(box.Left, box.Top), Porcelain, 0.8f, 1);
        canvas.Solid(Shapes.Svg("M10,19 H26 V30 H10 Z").Moved(box.Left, box.Top), Brass, 0.8f, 1);
    }

    /// <summary>A ring, since it lies over the shield that it marks.</summary>
    static void Halo(SKCanvas canvas, SKRect box)
    {
        // With a radius of 75 the light begins at 46, reaches Snow near 56 and fades out at 75.
        // Clamp carries the clear last colour into the corners, so filling the whole box paints
        // just a ring.
        using var light = SKShader.CreateRadialGradient(new(box.MidX, box.MidY), box.Width / 2,
            [BrassLight.WithAlpha(0), Snow, BrassLight.WithAlpha(220), BrassLight.WithAlpha(0)], [0.62f, 0.74f, 0.8f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        canvas.DrawRect(box, paint);
    }
}
