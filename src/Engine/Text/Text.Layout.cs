using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Measuring, and the places of its characters. Positions are units of the object, y up.</summary>
public partial class Text
{
    Markup? markup;
    TextLayout? layout;
    (Vector2 Room, int Faces) layoutFor;

    /// <summary>As wide as its longest line without wrapping, and as high as it is when wrapped at the object's width.</summary>
    public override Vector2 NaturalSize => new(Measure(new(float.PositiveInfinity)).X, Measure(Room).Y);

    /// <summary>The room that it takes inside a rectangle.</summary>
    public Vector2 Measure(Vector2 room) => TextLayout.Make(Read().Letters, Shape(room) with { Fit = null }).Size;

    /// <summary>The number of lines that are shown.</summary>
    public int Lines => content.Length == 0 ? 0 : Layout.Lines.Length;

    /// <summary>What keeps it from being read whole, in words; null when nothing does. The gallery asks every text.</summary>
    public string? Flaw => Layout.FlawIn(Shape(Room));

    internal override (Vector2 Min, Vector2 Max) Painted
    {
        get
        {
            var size = Layout.Size;
            var corner = LineStart(Layout.Lines[0] with { Width = size.X });
            return (corner - new Vector2(0, size.Y), corner + new Vector2(size.X, 0));
        }
    }

    /// <summary>The size of the rectangle that it stands in.</summary>
    Vector2 Room => Box.Max - Box.Min;

    private protected virtual bool Rich => false;

    private protected Markup Read() => markup ??= new(content, fontSize, bold, plain, Rich);

    TextShape Shape(Vector2 room) => new(fontSize, wrap && room.X < float.PositiveInfinity, room, fit, paragraphGap, Typeset: !plain);

    private protected TextLayout Layout
    {
        get
        {
            var key = (wrap || fit is not null ? Room : default, Faces.Revision);
            if (layout is not null && layoutFor == key)
                return layout;
            layoutFor = key;
            return layout = TextLayout.Make(Read().Letters, Shape(Room));
        }
    }

    /// <summary>Where a line starts: x at its left end, y at its top.</summary>
    private protected Vector2 LineStart(TextLine line)
    {
        var (min, max) = Box;
        float x = align switch { Align.Left => min.X, Align.Centre => (min.X + max.X - line.Width) / 2, _ => max.X - line.Width };
        float height = Layout.Size.Y;
        float y = verticalAlign switch { VerticalAlign.Top => max.Y, VerticalAlign.Middle => (min.Y + max.Y + height) / 2, _ => min.Y + height };
        return new(x, y - line.Top);
    }

    // ---- for someone who types ----

    /// <summary>The upper end and the height of the gap before the character at an index of the content.</summary>
    public (Vector2 Top, float Height) CaretAt(int index)
    {
        var line = Layout.Lines[LineOf(index)];
        float x = line.Width;
        for (int i = line.First; i < line.End; i++)
            if (Layout.Glyphs[i].Source >= index)
            {
                x = Layout.Glyphs[i].X;
                break;
            }
        return (LineStart(line) + new Vector2(x, 0), line.Height);
    }

    int LineOf(int index)
    {
        int at = Layout.Lines.Length - 1;
        while (at > 0 && (Layout.Lines[at].First == Layout.Glyphs.Length ? index < content.Length : Layout.Glyphs[Layout.Lines[at].First].Source > index))
            at--;
        return at;
    }

    /// <summary>The index in the content of the gap that is nearest to a point.</summary>
    public int IndexAt(Vector2 local)
    {
        var lines = Layout.Lines;
        int at = 0;
        while (at + 1 < lines.Length && LineStart(lines[at + 1]).Y >= local.Y)
            at++;
        float x = local.X - LineStart(lines[at]).X;
        for (int i = lines[at].First; i < lines[at].End; i++)
            if (x < Layout.Glyphs[i].X + Layout.Glyphs[i].Width / 2)
                return Layout.Glyphs[i].Source;
        return lines[at].End < Layout.Glyphs.Length ? Layout.Glyphs[lines[at].End - 1].Source : content.Length;
    }
}
