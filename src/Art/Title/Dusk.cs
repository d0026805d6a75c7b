/*
 * Renders the title screen's evening city, its waving flags and a drifting lantern. Look casts
 * four rays for each pixel through an Evening and averages them into premultiplied colours, which
 * Pixels tones and packs into a bitmap. The painting adds ink lines, glow and darker edges to this
 * path, while a flag's frame holds nothing but cloth on a clear ground, placed by the same view.
 * The lantern needs no rays and is drawn from plain shapes.
 */
using System.Runtime.InteropServices;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Title;

/// <summary>The title painting, and what moves on it.</summary>
public static class Dusk
{
    /// <summary>Looks for one pixel, each way.</summary>
    const int Fineness = 2;
    const float Scale = Sharp.Screen;

    public static Sprite Picture => new("title/dusk", Eye.Width, Eye.Height, 0, 0, 0, (canvas, box) =>
    {
        var capital = new Capital();
        // The rays are cast at the canvas's own scale, so that the result needs no enlarging when
        // it is drawn.
        var (colours, width) = Look(new Evening(capital.Solid, capital.Lamps), box, canvas.TotalMatrix.ScaleX, alone: false);
        using var picture = Pixels(colours, width, Toned);
        // What stays under the threshold turns opaque black, which the Screen blend below leaves
        // without effect.
        using var bright = Pixels(colours, width, colour => new(Vector3.Max(Vector3.Zero, colour.AsVector3() - new Vector3(0.85f, 0.7f, 0.6f)), 1));
        canvas.DrawBitmap(picture, box, SKSamplingOptions.Default);
        foreach (var (reach, strength) in new[] { (2.5f, 0.55f), (11, 0.8f), (44, 0.8f) })
        {
            using var glow = new SKPaint { BlendMode = SKBlendMode.Screen, ImageFilter = SKImageFilter.CreateBlur(reach, reach), Color = Snow.Sk(strength) };
            canvas.DrawBitmap(bright, box, SKSamplingOptions.Default, glow);
        }
        CalmEdges(canvas, box);
    });

    /// <summary>The cloth of the great flags, whose poles are in the painting. Their anchor is its middle.</summary>
    public static IEnumerable<Figure> Flags => Capital.FlagTops.Select((top, i) => new Figure($"title/flag{i + 1}") { Scale = Scale }.Endless("1", 20, 32, t =>
    {
        // Rounded to even units: 641.3 becomes 642, and less 8 gives 634. It depends on the pole's
        // top and not on t, so all frames of a flag share one corner.
        var corner = Vector2.Round(Eye.Towards(top - Eye.Place) / 2) * 2 - new Vector2(8, 16);
        var (colours, width) = Look(new Evening(Capital.Flag(top, t), [new(top + new Vector3(2, -1.8f, -1), 2)]), SKRect.Create(corner.X, corner.Y, 88, 72), Scale, alone: true);
        return new(Pixels(colours, width, Toned), (new Vector2(Eye.Width, Eye.Height) / 2 - corner) * Scale);
    }));

    /// <summary>A paper lantern that the wind carries away.</summary>
    public static Sprite Lantern => new("title/lantern", 14, 18, 0, 0, 14, (canvas, box) =>
    {
        using var halo = SKShader.CreateRadialGradient(new(box.MidX, box.MidY + 2), 20, [Hex(0xFFA040).Sk(0.5f), Hex(0xFF7030).Sk(0.12f), Hex(0xFF7030).Sk(0)], SKShaderTileMode.Clamp);
        canvas.Fill(Shapes.Disc(box.MidX, box.MidY + 2, 20), halo);
        canvas.Fill(Shapes.Svg("M3.5,17 Q0,8 0.8,4 Q2,0 7,0 Q12,0 13.2,4 Q14,8 10.5,17 Q7,18.5 3.5,17 Z").Moved(box.Left, box.Top), Surface.Down(box, Hex(0xE8683A).Sk(), Hex(0xFFE9A0).Sk()));
    });

    /// <summary>Premultiplied pixels of a part of the picture. Alone: without sky and water.</summary>
    static (Vector4[] Colours, int Width) Look(Evening evening, SKRect part, float scale, bool alone)
    {
        var (width, height) = ((int)MathF.Round(part.Width * scale), (int)MathF.Round(part.Height * scale));
        var (across, step) = (width * Fineness, 1 / (scale * Fineness));
        var seen = new (Vector3 Colour, float Depth)[across * height * Fineness];
        // Rows may run at once and in any order, since each writes only its own stretch of seen.
        Parallel.For(0, height * Fineness, y =>
        {
            for (var x = 0; x < across; x++)
                seen[y * across + x] = evening.See(part.Left + (x + 0.5f) * step, part.Top + (y + 0.5f) * step, x % Fineness + y % Fineness * Fineness);
        });
        // Four looks add a quarter each. With width 3, look 20 is row 3, column 2, and lands in
        // pixel 4. Alone, a look that meets nothing adds nothing, so one hit in four leaves an
        // alpha of 0.25.
        var colours = new Vector4[width * height];
        for (var at = 0; at < seen.Length; at++)
            if (!alone || seen[at].Depth < Evening.Beyond)
                colours[at / across / Fineness * width + at % across / Fineness] += new Vector4(alone ? seen[at].Colour : Inked(seen, at, across), 1) / (Fineness * Fineness);
        return (colours, width);
    }

    /// <summary>The line that all solids of the game have, where they stand before something else. It fades with distance; light has none.</summary>
    static Vector3 Inked((Vector3 Colour, float Depth)[] seen, int at, int across)
    {
        // The two outermost looks on each side keep their colour, as they lack a neighbour two
        // looks away.
        var (colour, depth) = seen[at];
        if (depth == Evening.Beyond || colour.X > 1.2f || (at + 2) % across < 4 || at < 2 * across || at >= seen.Length - 2 * across)
            return colour;
        // Close to zero on an even slope, where one side gains what the other loses. At depth 50
        // with neighbours at 50 and 52 it is 2, which gives 0.6 of ink; from depth 142.5 on no
        // line is left.
        var gap = MathF.Max(seen[at - 2].Depth + seen[at + 2].Depth, seen[at - 2 * across].Depth + seen[at + 2 * across].Depth) - 2 * depth;
        return Mix(colour, Ink, Math.Clamp(gap / depth * 70 - 0.5f, 0, 1) * Math.Clamp(0.95f - depth / 150, 0, 0.6f));
    }

    /// <summary>What is brighter than white comes near it softly.</summary>
    static Vector4 Toned(Vector4 colour)
    {
        // Up to 0.7 a channel stays as it is; above, it nears 1 without a jump: 1.3 gives 0.96.
        var over = Vector3.Max(Vector3.Zero, colour.AsVector3() - new Vector3(0.7f));
        return new(colour.AsVector3() - over + 0.3f * (Vector3.One - Vector3.Exp(-over / 0.3f)), colour.W);
    }

    static SKBitmap Pixels(Vector4[] colours, int width, Func<Vector4, Vector4> tone)
    {
        var picture = Packing.Pages.Blank(width, colours.Length / width);
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        for (var i = 0; i < colours.Length; i++)
        {
            // The added half makes the casts below round instead of cut, and the clamp keeps each
            // channel within its byte.
            var c = Vector4.Clamp(tone(colours[i]), Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
            pixels[i] = (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | (uint)c.W << 24;
        }
        return picture;
    }

    /// <summary>Leads the eye to the gate, and lets the words at the lower edge be read.</summary>
    static void CalmEdges(SKCanvas canvas, SKRect box)
    {
        var night = Mix(IndigoDark, Ink, 0.6f);
        // Clear up to 405 units from the centre, then darker until 900.
        using var corners = SKShader.CreateRadialGradient(new(500, 370), 900, [night.Sk(0), night.Sk(0), night.Sk(0.6f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(Shapes.Rounded(box, 0), corners);
        canvas.Fill(Shapes.Rounded(box, 0), Surface.Down(Shapes.Box(0, 620, 1, 100), night.Sk(0), night.Sk(0.6f)));
    }
}
