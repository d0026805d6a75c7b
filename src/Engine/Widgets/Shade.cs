using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A plain colour: in a part of its object, or over the whole screen, as behind a window.</summary>
public sealed class Shade : Mesh
{
    public bool Everywhere { get; set; }

    public override (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            if (!Everywhere)
                return base.Box;
            var root = Stage.Current.Root;
            var spare = new Vector2(Arrival.Reach);
            var (a, b) = (root.To(Node, root.Box.Min - spare), root.To(Node, root.Box.Max + spare));
            return (Vector2.Min(a, b), Vector2.Max(a, b));
        }
    }

    /// <summary>As the ground of a whole screen it hides the scene behind it, which then isn't drawn.</summary>
    internal override void Paint(Brush brush)
    {
        uint colour = brush.Shade(Colour);
        if (!Everywhere || Sprite is not null || colour >> 24 < 255)
        {
            base.Paint(brush);
            return;
        }
        var (min, max) = Box;
        var (u, v) = GlyphAtlas.White;
        brush.Rectangle(new(brush.Atlas), min, max, new(u, v, u, v), colour);
        brush.Hides(min, max);
    }

    protected internal override void Build(List<Vertex> vertices, List<int> triangles)
    {
        var (min, max) = Box;
        var white = Colour.White;
        AddQuad(vertices, triangles, new(min, white), new(new(min.X, max.Y), white), new(max, white), new(new(max.X, min.Y), white));
    }
}
