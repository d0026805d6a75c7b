using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>
/// Paints a bust in head units: the eyes lie on y = 0, the face is about 96 wide, the chin is near y = 64, the body ends at 270.
/// Everybody is drawn looking to the right, where the far side of the face lies, and mirrored if need be.
/// </summary>
public sealed partial class Portrait
{
    const int Near = -1, Far = 1;
    static readonly int[] Sides = [Near, Far];
    /// <summary>How far the middle of the face moves at a full turn and at a full nod.</summary>
    const float TurnShift = 20, NodShift = 6;
    const float NeckPivot = 50;

    readonly Easel e;
    readonly Brush b;
    readonly Hero h;
    readonly Physique body;
    readonly float turn;
    readonly Vector3 skinShade, skinLine, metal;

    Portrait(SKCanvas canvas, Hero hero)
    {
        e = new(canvas, -hero.Facing);
        (b, h, body, turn) = (e.Brush, hero, hero.Body, MathF.Abs(hero.Turn));
        skinShade = hero.Skin * new Vector3(0.84f, 0.68f, 0.64f);
        skinLine = Mix(skinShade * new Vector3(0.7f, 0.5f, 0.48f), Ink, 0.4f);
        metal = hero.Stars switch { 5 => Gilt, 4 => Steel, _ => Iron };
    }

    /// <summary>The bust with its eyes at (x, y); at scale 1 a head unit is a pixel.</summary>
    public static void Bust(SKCanvas canvas, Hero hero, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        using var light = new SKPaint { ImageFilter = RimLight(hero.Stars) };
        canvas.SaveLayer(light);
        canvas.Scale(hero.Facing, 1);
        new Portrait(canvas, hero).Paint();
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>For small pictures: nothing in the hands, and the face itself at (x, y) however it is turned.</summary>
    public static void Head(SKCanvas canvas, Hero hero, float x, float y, float scale) =>
        Bust(canvas, hero with { Holds = Thing.None, Also = Thing.None, Tilt = hero.Tilt / 2 }, x - (hero.Turn * 5 + hero.Facing * hero.Tilt * 0.3f) * scale, y, scale);

    /// <summary>Light from behind on the shaded edge, stronger with every star, and an ink line around it all.</summary>
    static SKImageFilter RimLight(int stars)
    {
        var colour = Mix(Rarity[stars - 1], stars == 5 ? Gold : Snow, 0.65f).Sk(0.22f * (stars - 1));
        var lit = SKImageFilter.CreateColorFilter(SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn));
        var rim = SKImageFilter.CreateBlendMode(SKBlendMode.DstOut, lit, SKImageFilter.CreateOffset(-3.6f, 1.6f, SKImageFilter.CreateBlur(0.8f, 0.8f)));
        var figure = SKImageFilter.CreateBlendMode(SKBlendMode.SrcATop, null, rim);
        return SKImageFilter.CreateDropShadow(0.9f, 0, 0.7f, 0.7f, Ink.Sk(), figure);
    }

    void Paint()
    {
        var arms = Arms().ToList();
        Leaning(Cape);
        Tilted(() =>
        {
            HatBehind();
            HairBehind();
            Ear(Far);
        });
        arms.ForEach(UpperArm);
        Leaning(() =>
        {
            Neck();
            Dress();
        });
        Tilted(() =>
        {
            if (h.Marks.HasFlag(Marks.Faceless))
                e.Metal(FaceOutline(), h.Skin);
            else if (h.Marks.HasFlag(Marks.WarMask))
                WarMask();
            else
                Features();
            Ear(Near);
            HatInFront();
            EarsAndHorns();
        });
        arms.ForEach(Hold);
    }

    void Features()
    {
        Face();
        Whiskers();
        Mouth();
        Nose();
        Worn();
        HairInFront();
        Brows();
    }

    void Tilted(Action draw) => Rotated(h.Tilt + h.Acting.Tilt, NeckPivot, draw);

    /// <summary>The shoulders answer the head by leaning the other way.</summary>
    void Leaning(Action draw) => Rotated(-h.Tilt * 0.7f, NeckPivot + 20, draw);

    void Rotated(float degrees, float pivot, Action draw)
    {
        b.Canvas.Save();
        b.Canvas.RotateDegrees(degrees, 0, pivot);
        draw();
        b.Canvas.Restore();
    }

    /// <summary>Where a feature that lies at x in a view from the front comes to lie on the turned face.</summary>
    float OnFace(float x) => x * (1 - 0.13f * turn) + turn * TurnShift * MathF.Sqrt(MathF.Max(0, 1 - x * x / 2000));

    /// <summary>Bends what was drawn from the front around the turned head: its middle moves, its edges stay.</summary>
    SKPath Wrapped(SKPath front)
    {
        using var measure = new SKPathMeasure(front);
        using var bent = new SKPathBuilder();
        do
        {
            var steps = Math.Max(1, (int)(measure.Length * 1.5f));
            for (var i = 0; i <= steps; i++)
            {
                measure.GetPosition(measure.Length * i / steps, out var p);
                var depth = MathF.Max(0, 1 - p.X * p.X / 3000) * Math.Clamp((p.Y + 110) / 60, 0, 1);
                var point = new SKPoint(p.X + depth * turn * TurnShift, p.Y + depth * h.Mood.Nod * NodShift);
                if (i == 0)
                    bent.MoveTo(point);
                else
                    bent.LineTo(point);
            }
            if (measure.IsClosed)
                bent.Close();
        } while (measure.NextContour());
        return bent.Detach();
    }

    SKPath Wrapped(string front) => Wrapped(Shapes.Svg(front));

    /// <summary>Draws around the middle line of the face.</summary>
    void Centred(float y, Action draw) => e.At(turn * TurnShift * Math.Clamp((y + 110) / 60, 0, 1), y + h.Mood.Nod * NodShift, 0, 1, draw);
}
