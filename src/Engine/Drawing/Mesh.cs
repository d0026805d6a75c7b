using System.Numerics;

namespace Marrowgate.Engine;

public readonly record struct Vertex(Vector2 Position, Colour Colour, Vector2 Texture = default);

/// <summary>A graphic with its own triangles: line strips, filled cells, grids. Texture coordinates are shares of the picture and may repeat.</summary>
public abstract class Mesh : Graphic
{
    string? sprite;

    /// <summary>None: plain colour.</summary>
    public string? Sprite { get => sprite; set => Set(ref sprite, value); }

    protected internal abstract void Build(List<Vertex> vertices, List<int> triangles);
    public void Changed() => LookChanged();
}
