using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>Paints a bust in head units: the eyes lie on y = 0, the face is 100 wide, the chin is near y = 64.</summary>
public sealed partial class Portrait
{
    readonly Brush b;
    readonly Hero h;
    readonly Vector3 skin, skinLight, skinShade, line, hair, hairLight;

    Portrait(Brush brush, Hero hero)
    {
        (b, h) = (brush, hero);
        skin = hero.Skin;
        skinLight = Mix(skin, Snow, 0.42f);
        skinShade = Mix(skin, VermilionDark, 0.38f) * 0.86f;
        line = Mix(skinShade, Ink, 0.62f);
        hair = hero.Hair;
        hairLight = Mix(hair, hero.Age == 2 ? Snow : IndigoLight, hero.Age == 2 ? 0.6f : 0.3f);
    }

    /// <summary>The bust with its eyes at (x, y); scale 1 makes the face 100 pixels wide.</summary>
    public static void Bust(SKCanvas canvas, Hero hero, float x, float y, float scale)
    {
        using var shadow = SKImageFilter.CreateDropShadow(4 * scale, 4 * scale, 7 * scale, 7 * scale, Ink.Sk(0.75f));
        using var layer = new SKPaint { ImageFilter = shadow };
        canvas.SaveLayer(layer);
        canvas.Translate(x, y);
        canvas.Scale(scale);
        new Portrait(new Brush(canvas), hero).Paint();
        canvas.Restore();
    }

    void Paint()
    {
        Tilted(() => { HairBehind(); GearBehind(); });
        b.Canvas.Translate(0, -13);
        Neck();
        Dress();
        b.Canvas.Translate(0, 13);
        Tilted(() =>
        {
            Ears();
            Head();
            Eyes();
            Brows();
            Nose();
            Mouth();
            if (h.Age > 0)
                Years();
            Marks();
            Beard();
            HairFront();
            Gear();
        });
    }

    void Tilted(Action draw)
    {
        b.Canvas.Save();
        b.Canvas.RotateDegrees(h.Tilt, 0, 62);
        draw();
        b.Canvas.Restore();
    }

    void Marks()
    {
        if (h.Mark == 1)
        {
            b.Fill(Stroke(0.5f, 2.4f, 0.5f, T(-22), 12, T(-27), 22, T(-29), 33), Mix(skinShade, VermilionDark, 0.5f), 0.85f);
            b.Fill(Stroke(0.3f, 1, 0.3f, T(-23), 12, T(-28), 22, T(-30), 33), skinLight, 0.8f);
        }
        if (h.Mark != 2)
            return;
        b.Fill(Stroke(3, 3, 3, -50, -26, T(-24), -12, T(20), 10, 48, 24), Ink);
        using var patch = Shape(T(-36), -9, T(-24), -13, T(-12), -7, T(-13), 5, T(-24), 11, T(-35), 5);
        b.Piece(patch, Lacquer, 1.4f);
    }
}
