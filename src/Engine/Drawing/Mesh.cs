/*
 * Turns triangles that a subclass lists into brush calls. Paint empties two shared lists, has
 * Build fill them, then picks the sheet: the glyph atlas for plain colour, a pattern sheet when
 * texture coordinates leave 0 to 1, otherwise the picture's own page. PaintTriangles maps each
 * corner onto that sheet and multiplies its colour by the graphic's.
 */
using System.Numerics;

namespace Marrowgate.Engine;

public readonly record struct Vertex(Vector2 Position, Colour Colour, Vector2 Texture = default);

/// <summary>A graphic with its own triangles: line strips, filled cells, grids. Texture coordinates are shares of the picture and may repeat.</summary>
public abstract class Mesh : Graphic
{
    string? sprite;

    /// <summary>None: plain colour.</summary>
    public string? Sprite { get => sprite; set => Set(ref sprite, value); }

    /// <summary>
    /// Both lists arrive empty and are reused by the next mesh painted, so don't keep them. Indices
    /// count from 0.
    /// </summary>
    protected internal abstract void Build(List<Vertex> vertices, List<int> triangles);
    /// <summary>
    /// Call it when data that Build reads changes without going through Set; otherwise the old
    /// picture stays.
    /// </summary>
    public void Changed() => LookChanged();

    /// <summary>The corners go round it.</summary>
    protected static void AddQuad(List<Vertex> vertices, List<int> triangles, Vertex a, Vertex b, Vertex c, Vertex d)
    {
        // Taken before adding, so quads can follow one another: after four vertices the indices
        // are 4, 5, 6 and 6, 7, 4.
        int first = vertices.Count;
        vertices.AddRange(a, b, c, d);
        triangles.AddRange(first, first + 1, first + 2, first + 2, first + 3, first);
    }

    /// <summary>A plain line; width is half its thickness.</summary>
    protected static void AddLine(List<Vertex> vertices, List<int> triangles, Vector2 from, Vector2 to, float width, Colour colour)
    {
        // Normalizing a zero vector would give NaN corners.
        if (from == to)
            return;
        var way = Vector2.Normalize(to - from);
        // At right angles to the line: from (0, 0) to (10, 0) with width 1 it is (0, -1), so the
        // quad spans y -1 to 1.
        var side = new Vector2(way.Y, -way.X) * width;
        AddQuad(vertices, triangles, new(from - side, colour), new(to - side, colour), new(to + side, colour), new(from + side, colour));
    }

    static readonly List<Vertex> Vertices = [];
    static readonly List<int> Triangles = [];

    internal override void Paint(Brush brush)
    {
        Vertices.Clear();
        Triangles.Clear();
        Build(Vertices, Triangles);
        if (Triangles.Count == 0)
            return;
        if (sprite is null)
        {
            // Zero width and height put every corner on the same texel, whatever its texture
            // coordinates.
            PaintTriangles(brush, new(brush.Atlas), new(GlyphAtlas.White.U, GlyphAtlas.White.V, 0, 0));
            return;
        }
        if (Resources.Picture(sprite) is not { } picture)
            return;
        // One vertex outside is enough to switch the whole mesh.
        bool repeats = Vertices.Exists(v => v.Texture.X is < 0 or > 1 || v.Texture.Y is < 0 or > 1);
        var sheet = repeats ? Pages.Pattern(picture) : Pages.Of(picture.Bundle, picture.Entry.Page);
        if (!brush.Has(sheet))
            return;
        var e = picture.Entry;
        // A picture at X 256, 128 wide, on a 1024 sheet gives 0.25 and 0.125; U 0.5 lands at
        // 0.3125.
        PaintTriangles(brush, new(sheet), repeats ? new(0, 0, 1, 1) :
            new((float)e.X / sheet.Width, (float)e.Y / sheet.Height, (float)e.W / sheet.Width, (float)e.H / sheet.Height));
    }

    /// <summary>Place: left, top, width and height of the picture on its sheet.</summary>
    void PaintTriangles(Brush brush, Ink ink, Vector4 place)
    {
        Corner At(int index)
        {
            var v = Vertices[index];
            return new(v.Position.X, v.Position.Y, brush.Shade(v.Colour * Colour), place.X + v.Texture.X * place.Z, place.Y + v.Texture.Y * place.W);
        }
        // One or two leftover indices are ignored.
        for (int i = 0; i + 2 < Triangles.Count; i += 3)
            brush.Triangle(ink, At(Triangles[i]), At(Triangles[i + 1]), At(Triangles[i + 2]));
    }
}
