using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The diamond of a plot: shows it, and on the object itself says where a building can be tapped.</summary>
public sealed class PlotShape : Mesh
{
    const float Rim = 2;

    Vector2 left, right, top;
    float wall;

    /// <summary>With a height, from the lower corner to the top, it is a block that stands on the plot.</summary>
    public void Fit(MeshInfo ground, MapBulid plot, float height = 0)
    {
        (left, right) = (ground.Way(new(-plot.x, 0)), ground.Way(new(0, plot.y)));
        top = left + right;
        wall = MathF.Max(0, height - top.Y);
        Changed();
    }

    protected override void Build(List<Vertex> vertices, List<int> triangles)
    {
        var ink = Colour.White.WithAlpha(0.45f);
        vertices.AddRange([new(Vector2.Zero, ink), new(left, ink), new(top, ink), new(right, ink)]);
        triangles.AddRange([0, 1, 2, 0, 2, 3]);
        Vector2[] corners = [Vector2.Zero, left, top, right];
        var middle = top / 2;
        int first = vertices.Count;
        foreach (var corner in corners)
            vertices.AddRange([new(corner, Colour.White), new(corner + Vector2.Normalize(middle - corner) * Rim * 1.4f, Colour.White)]);
        for (int i = 0; i < 4; i++)
        {
            int a = first + i * 2, b = first + (i + 1) % 4 * 2;
            triangles.AddRange([a, b, a + 1, a + 1, b, b + 1]);
        }
    }

    /// <summary>The outline of the block.</summary>
    public override bool Covers(Vector2 screen)
    {
        var point = Node.ToLocal(screen);
        if (point.X <= left.X || point.X >= right.X)
            return false;
        float low = point.X < 0 ? left.Y * point.X / left.X : right.Y * point.X / right.X;
        float high = point.X < top.X ? float.Lerp(left.Y, top.Y, (point.X - left.X) / (top.X - left.X)) : float.Lerp(top.Y, right.Y, (point.X - top.X) / (right.X - top.X));
        return point.Y >= low && point.Y <= high + wall;
    }
}
