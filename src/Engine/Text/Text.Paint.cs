/*
 * Paints a laid-out text as textured rectangles cut from the brush's glyph atlas. Paint goes over
 * the lines up to three times, for shadow, outline and the letters themselves, and adds the
 * underline last. PaintLetters picks each letter's colour and hands it to PaintGlyph, which
 * fetches a cell and draws it either pixel for pixel, where OnPixels says, or scaled in units of
 * the object.
 */
using System.Numerics;

namespace Marrowgate.Engine;

public partial class Text
{
    /// <summary>Width of the line around letters, and of the rim that is their shadow, in units.</summary>
    const float OutlineWidth = 1.5f, ShadowWidth = 1.5f, ShadowDrop = 0.5f;
    /// <summary>In pixels; larger ones are stretched, or a few of them would fill the atlas.</summary>
    const float LargestLetter = 160;

    bool underlined;

    /// <summary>As a link under the mouse.</summary>
    internal bool Underlined { get => underlined; set => Set(ref underlined, value); }

    internal override void Paint(Brush brush)
    {
        if (content.Length == 0)
            return;
        if (shadow is { } below)
            PaintLetters(brush, below, ShadowWidth, ShadowDrop);
        if (outline is { } around)
            PaintLetters(brush, around, OutlineWidth, 0);
        PaintLetters(brush, null, 0, 0);
        if (underlined)
            Underline(brush);
    }

    void Underline(Brush brush)
    {
        const float below = 3, thick = 1.5f;
        var (u, v) = GlyphAtlas.White;
        foreach (var line in Layout.Lines)
        {
            // Without glyphs, End - 1 would point before the line's own First.
            if (line.End == line.First)
                continue;
            var start = LineStart(line) - new Vector2(0, line.Baseline + below);
            var last = Layout.Glyphs[line.End - 1];
            brush.Rectangle(new(brush.Atlas), start - new Vector2(0, thick), start + new Vector2(last.X + last.Width, 0), new(u, v, u, v), brush.Shade(Colour.Lit(Shine)));
        }
    }

    void PaintLetters(Brush brush, Colour? all, float stroke, float drop)
    {
        foreach (var line in Layout.Lines)
        {
            var start = LineStart(line) - new Vector2(0, line.Baseline + drop);
            for (int i = line.First; i < line.End; i++)
            {
                ref readonly var glyph = ref Layout.Glyphs[i];
                if (glyph.Face is null)
                    continue;
                // The pass's colour goes first, then the letter's own unless Faded is set, then
                // Faded, then the lit Shine. Only the first two take the alpha of Colour here.
                var own = all ?? (Faded is null ? glyph.Colour : null);
                PaintGlyph(brush, glyph, start, own?.WithAlpha(Colour.A / 255f) ?? Faded ?? Colour.Lit(Shine), stroke);
            }
        }
    }

    /// <summary>Start is the left end of the line on its baseline.</summary>
    static void PaintGlyph(Brush brush, in PlacedGlyph glyph, Vector2 start, Colour colour, float stroke)
    {
        uint shade = brush.Shade(colour);
        if (shade == 0)
            return;
        // Size 40 at a LetterScale of 6 would be 240 pixels; the limit makes scale 160 / 40 = 4,
        // so exact is false and the cell is stretched.
        float scale = MathF.Min(brush.LetterScale, LargestLetter / glyph.Size);
        bool exact = brush.Snaps && scale == brush.LetterScale;
        var (at, shift) = exact ? OnPixels(brush, glyph, start) : (default, 0);
        // The atlas key counts quarters of a pixel: size 20 at scale 1.5 gives 120, a stroke of
        // 1.5 gives 9.
        var (size, around) = ((short)MathF.Round(glyph.Size * scale * 4), (byte)MathF.Round(stroke * scale * 4));
        var cell = brush.Atlas.Find(glyph.Face!, new(glyph.Face!.Number, glyph.Glyph, size, around, (byte)shift, GlyphAtlas.Tone(brush.Tinted(colour))));
        if (cell.Width == 0)
            return;

        var ink = new Ink(brush.Atlas);
        const float edge = GlyphAtlas.Edge;
        var texture = new Vector4(cell.X / edge, cell.Y / edge, (cell.X + cell.Width) / edge, (cell.Y + cell.Height) / edge);
        if (exact)
        {
            var from = at + new Vector2(cell.Left, cell.Top);
            brush.Pixels(ink, from, from + new Vector2(cell.Width, cell.Height), texture, shade);
            return;
        }
        // Top counts downwards but units go up, hence the minus: -12 at scale 4 lies 3 units above
        // the baseline.
        var corner = start + new Vector2(glyph.X + cell.Left / scale, -cell.Top / scale);
        brush.Rectangle(ink, corner - new Vector2(0, cell.Height / scale), corner + new Vector2(cell.Width / scale, 0), texture, shade);
    }

    /// <summary>Lines start on whole pixels, and so do wide characters; Latin letters keep their distances to a quarter of one.</summary>
    static (Vector2 At, int Shift) OnPixels(Brush brush, in PlacedGlyph glyph, Vector2 start)
    {
        var origin = brush.ToPixels(start);
        float x = MathF.Round(origin.X) + glyph.X * brush.Scale, y = MathF.Round(origin.Y);
        if (glyph.Width >= glyph.Size * 0.9f)
            return (new(MathF.Round(x), y), 0);
        // 10.3 becomes 41 quarters: pixel 10, shift 1. 10.9 becomes 44: pixel 11, shift 0. Floor
        // keeps the shift within 0 to 3 for negative x, too.
        float quarters = MathF.Round(x * 4);
        float whole = MathF.Floor(quarters / 4);
        return (new(whole, y), (int)(quarters - whole * 4));
    }
}
