/*
 * Turns outlines into shaded, inked shapes on one canvas. Nearly everything solid ends in Form,
 * which casts a shadow, fills, runs the caller's pattern, adds shade and rim light, and inks the
 * edge last. The side of the sun is shared, changeable state: On flips it while it draws mirrored,
 * and the gradients, shadows and glints read it at the moment of drawing. Helpers that move the
 * canvas save and restore it around the action they are given.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>
/// Gives outlines light, shade and ink. Portraits are drawn looking to the right and mirrored as a whole,
/// so the easel is told on which side its sun stands: -1 left, 1 right.
/// </summary>
sealed class Easel(SKCanvas canvas, int sun)
{
    public Brush Brush { get; } = new(canvas);
    public int Sun => sun;

    /// <summary>
    /// Green is cut more than red and blue, so shade leans to violet instead of turning grey.
    /// </summary>
    public static Vector3 ShadeOf(Vector3 colour) => colour * new Vector3(0.68f, 0.6f, 0.68f);
    public static Vector3 LightOf(Vector3 colour) => Mix(colour * 1.22f, Snow, 0.16f);
    public static Vector3 InkOf(Vector3 colour) => Mix(colour * new Vector3(0.5f, 0.36f, 0.38f), Ink, 0.6f);

    public static SKPath Ball(float x, float y, float radius) => Shapes.Disc(x, y, radius);

    /// <summary>Half an outline and its mirror image as one.</summary>
    public static SKPath Paired(string half) => Shapes.Svg(half).Op(Shapes.Svg(half).Mirrored(-1, 1, 0, 0), SKPathOp.Union);

    /// <summary>A solid thing in three tones, which throws a little shadow on what it covers.</summary>
    public void Form(SKPath path, Vector3 colour, Action? pattern = null)
    {
        // The shadow must come before the fill, which hides the part of it that lies under the
        // shape itself.
        Cast(path);
        var box = path.TightBounds;
        canvas.Fill(path, Sunward(box, Mix(colour, LightOf(colour), 0.5f), colour, Mix(colour, ShadeOf(colour), 0.45f)));
        Brush.Inside(path, () =>
        {
            pattern?.Invoke();
            // A sixth or so of the shorter side: a 40 by 60 box gives 6.8. The clamp keeps thin
            // rods at 1.5 and stops broad shapes at 17.
            var depth = Math.Clamp(Math.Min(box.Width, box.Height) * 0.17f, 1.5f, 17);
            // Tinting outside a copy moved towards the sun and up leaves a dark crescent on the
            // far and lower edge. The next line moves the copy the other way for a thin bright
            // rim.
            Beyond(path.Moved(sun * depth, -depth * 0.6f), ShadeOf(colour) * 0.6f, 0.4f);
            Beyond(path.Moved(-sun * 2, 2.2f), LightOf(LightOf(colour)), 0.5f);
        });
        // Drawn after the clipped part, so the line keeps its full width on both sides of the
        // edge.
        Brush.Outline(path, 1.4f, InkOf(colour));
    }

    public void Form(string outline, Vector3 colour, Action? pattern = null) => Form(Shapes.Svg(outline), colour, pattern);

    /// <summary>
    /// The bands of light and dark are Form's pattern, so they replace its plain fill but still get
    /// its shade, rim and ink on top.
    /// </summary>
    public void Metal(SKPath path, Vector3 colour) => Form(path, colour, () => canvas.Fill(path,
        Sunward(path.TightBounds, colour, Mix(colour, Snow, 0.8f), colour * 1.05f, colour * 0.74f, colour, colour * 0.8f)));

    public void Metal(string outline, Vector3 colour) => Metal(Shapes.Svg(outline), colour);

    /// <summary>A line with a body: pole, strap, hem.</summary>
    public void Rod(string line, float width, Vector3 colour) => Form(Shapes.Svg(line).Stroked(width), colour);

    public void Gem(float x, float y, float radius, Vector3 colour)
    {
        Form(Ball(x, y, radius), colour);
        // The glint sits on the sunny side: for radius 10 it is 3 across and 3.5 up from the
        // middle, 2.8 in radius.
        Brush.Fill(Ball(x + sun * radius * 0.3f, y - radius * 0.35f, radius * 0.28f), Snow, 0.9f);
    }

    public void Line(string line, float width, Vector3 colour, float alpha = 1) => Brush.Outline(Shapes.Svg(line), width, colour, alpha);

    public void Flat(string outline, Vector3 colour, float alpha = 1) => Brush.Fill(Shapes.Svg(outline), colour, alpha);

    public void Glow(float x, float y, float radius, Vector3 colour, float alpha)
    {
        // The three stops are evenly spaced, so the light has fallen to 35 percent of alpha at
        // half the radius and to nothing at the rim.
        using var light = SKShader.CreateRadialGradient(new(x, y), radius, [colour.Sk(alpha), colour.Sk(alpha * 0.35f), colour.Sk(0)], SKShaderTileMode.Clamp);
        canvas.Fill(Ball(x, y, radius), light);
    }

    public void Leaf(float x, float y, float degrees, float size, Vector3 colour) => At(x, y, degrees, size, () =>
        Form("M0,0 Q-11,-12 0,-28 Q11,-12 0,0Z", colour, () => Line("M0,0 V-22", 0.9f, InkOf(colour), 0.6f)));

    public void Flower(float x, float y, float radius, Vector3 colour)
    {
        // Five petals 72 degrees apart. Adding x to the angle turns flowers in different places
        // differently, without any random state.
        var petals = Enumerable.Range(0, 5).Select(i => Brush.Oval(x, y - radius * 0.56f, radius * 0.42f, radius * 0.5f).Turned(i * 72 + x, x, y));
        Form(petals.Aggregate(Ball(x, y, radius / 2), (all, petal) => all.Op(petal, SKPathOp.Union)), colour);
        Brush.Fill(Ball(x, y, radius * 0.42f), Vermilion, 0.4f);
        Brush.Fill(Ball(x, y, radius * 0.22f), Gold);
    }

    /// <summary>A shaggy strip along a line.</summary>
    public void Fur(SKPath line, float width, Vector3 colour)
    {
        using var measure = new SKPathMeasure(line);
        var (pelt, tufts) = (line.Stroked(width * 0.8f), new List<SKPath>());
        for (var i = 0; i * 4 < measure.Length; i++)
        {
            measure.GetPositionAndTangent(i * 4, out var at, out var along);
            // The sign alternates with i, so tufts go to one side of the line and then the other,
            // one every 4 units.
            var reach = (i % 2 * 2 - 1) * width * (0.52f + 0.2f * Chance.At(i, 3));
            // The tangent turned by a right angle gives the way out; the extra terms lean the tips
            // away from x = 0 and let them hang by 2.
            var (x, y) = (at.X - along.Y * reach + at.X * 0.07f, at.Y + along.X * reach + 2);
            tufts.Add(Brush.Stroke(width * 0.5f, width * 0.42f, 0.3f, at.X, at.Y, (at.X + x) / 2 - 1, (at.Y + y) / 2 - 1, x, y));
        }
        // A failed union yields null; the pelt gathered so far is then kept, and only that tuft is
        // missing from it.
        Form(tufts.Aggregate(pelt, (all, tuft) => all.Op(tuft, SKPathOp.Union) ?? all), colour, () =>
        {
            foreach (var tuft in tufts.Where((_, i) => i % 3 == 0))
                Brush.Fill(tuft.Mirrored(0.3f, 0.7f, tuft.Bounds.MidX, tuft.Bounds.MidY), ShadeOf(colour), 0.55f);
        });
    }

    public void At(float x, float y, float degrees, float scale, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws what lies on the right side on the side named, -1 or 1.</summary>
    public void On(int side, Action draw)
    {
        canvas.Save();
        canvas.Scale(side, 1);
        // Mirroring would carry the light to the wrong side, so the sun is flipped too: a sun at
        // -1 becomes 1 inside and lands on the left again. Multiplying by side once more restores
        // it, which needs side to be -1 or 1.
        sun *= side;
        draw();
        sun *= side;
        canvas.Restore();
    }

    /// <summary>Tints all that lies outside of an outline.</summary>
    public void Beyond(SKPath path, Vector3 colour, float alpha)
    {
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Difference, true);
        // This fills the whole remaining clip, so call it inside a clipped shape unless the entire
        // canvas is to be tinted.
        canvas.DrawColor(colour.Sk(alpha), SKBlendMode.SrcOver);
        canvas.Restore();
    }

    /// <summary>Darkens only what is painted already, so that no shadow hangs in the air.</summary>
    public void Cast(SKPath path, float drop = 3.5f)
    {
        using var paint = Surface.Paint(Mix(VermilionDark, Ink, 0.6f).Sk(0.3f));
        paint.BlendMode = SKBlendMode.SrcATop;
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.9f);
        canvas.DrawPath(path.Moved(-sun * drop * 0.45f, drop), paint);
    }

    SKShader Sunward(SKRect box, params Vector3[] tones) => SKShader.CreateLinearGradient(
        new(box.MidX + sun * box.Width * 0.45f, box.Top + box.Height * 0.15f), new(box.MidX - sun * box.Width * 0.45f, box.Bottom - box.Height * 0.15f),
        [.. tones.Select(tone => tone.Sk())], SKShaderTileMode.Clamp);
}
