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
            AddLine(vertices, triangles, from, to, m_width, Ink);
    }
}
