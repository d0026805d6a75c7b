using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Thin, half clear lines, such as the grid on the ground.</summary>
public sealed class LineImage_ : Mesh
{
    public readonly record struct Line(Vector2 started, Vector2 ended);

    static readonly Colour Ink = new(255, 255, 255, 51);

    float m_width = 0.5f;
    List<Line>? m_lines;

    /// <summary>Half the thickness.</summary>
    public float width { get => m_width; set { m_width = value; Changed(); } }
    public List<Line>? lines { get => m_lines; set { m_lines = value; Changed(); } }

    protected override void Build(List<Vertex> vertices, List<int> triangles)
    {
        foreach (var (from, to) in m_lines ?? [])
        {
            if (from == to)
                continue;
            var way = Vector2.Normalize(to - from);
            var side = new Vector2(way.Y, -way.X) * m_width;
            int first = vertices.Count;
            vertices.AddRange([new(from - side, Ink), new(to - side, Ink), new(to + side, Ink), new(from + side, Ink)]);
            triangles.AddRange([first, first + 1, first + 2, first + 2, first + 3, first]);
        }
    }
}
