using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// A text with pictures and links in it: &lt;quad name=smile size=23 width=1 /&gt; leaves room for a picture and draws it,
/// &lt;a href=12_40&gt;..&lt;/a&gt; can be clicked.
/// </summary>
public class RichText : Text, IClick
{
    private protected override bool Rich => true;

    /// <summary>A link was clicked: its target.</summary>
    public event Action<string>? LinkClicked;

    /// <summary>The path of an inline picture; none leaves its room empty.</summary>
    protected virtual string? SpriteOf(string name) => name;

    /// <summary>The links in order, each with one box for every line that it stands in. Boxes are in units of the object.</summary>
    public IReadOnlyList<(string Target, List<(Vector2 Min, Vector2 Max)> Boxes)> Links
    {
        get
        {
            var links = Read().Links.ConvertAll(target => (target, new List<(Vector2 Min, Vector2 Max)>()));
            foreach (var line in Layout.Lines)
                for (int i = line.First; i < line.End; i++)
                {
                    int link = Layout.Glyphs[i].Link;
                    if (link < 0)
                        continue;
                    int end = i;
                    while (end < line.End && Layout.Glyphs[end].Link == link)
                        end++;
                    links[link].Item2.Add(BoxOf(line, i, end - 1));
                    i = end - 1;
                }
            return links;
        }
    }

    /// <summary>The inline pictures that there was room for, with their names and boxes.</summary>
    public IEnumerable<(string Name, Vector2 Min, Vector2 Max)> Pictures
    {
        get
        {
            foreach (var line in Layout.Lines)
                for (int i = line.First; i < line.End; i++)
                {
                    var glyph = Layout.Glyphs[i];
                    if (glyph.Picture < 0)
                        continue;
                    var (min, max) = BoxOf(line, i, i);
                    var (middle, half) = ((min + max) / 2, new Vector2(glyph.Size / 2));
                    yield return (Read().Pictures[glyph.Picture], middle - half, middle + half);
                }
        }
    }

    (Vector2 Min, Vector2 Max) BoxOf(TextLine line, int first, int last)
    {
        var start = LineStart(line);
        var (from, to) = (Layout.Glyphs[first], Layout.Glyphs[last]);
        return (new(start.X + from.X, start.Y - line.Height), new(start.X + to.X + to.Width, start.Y));
    }

    /// <summary>The target of the link under a point of the screen.</summary>
    internal string? LinkAt(Vector2 screen)
    {
        foreach (var line in Layout.Lines)
            for (int i = line.First; i < line.End; i++)
                if (Layout.Glyphs[i].Link is >= 0 and var link && Node.Contains(screen, BoxOf(line, i, i)))
                    return Read().Links[link];
        return null;
    }

    public void OnClick(Pointer p)
    {
        if (LinkAt(p.PressedAt) is { } target)
            LinkClicked?.Invoke(target);
        else
            Node.GetInParents<Relay>()?.OnClick(p);
    }

    internal override void Paint(Brush brush)
    {
        base.Paint(brush);
        foreach (var (name, min, max) in Pictures)
        {
            if (SpriteOf(name) is not { } sprite || Resources.Picture(sprite) is not { } picture)
                continue;
            if (brush.Page(picture.Bundle, picture.Entry.Page, Pieces.PixelsPerUnit(picture.Entry, (min, max))) is not { } sheet)
                continue;
            var piece = new Pieces(picture.Entry, sheet, (min, max), new(0, 0, 1, 1)).Whole;
            brush.Rectangle(new(sheet), piece.Min, piece.Max, piece.Texture, brush.Shade(Colour.White.WithAlpha(Colour.A / 255f)));
        }
    }
}
