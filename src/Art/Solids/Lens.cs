namespace Marrowgate.Art.Solids;

/// <summary>Looks at the world along one direction; no vanishing point.</summary>
public readonly struct Lens
{
    public readonly Vector3 Right, Up, Toward;
    public readonly float Scale, X, Y;

    public Lens(Vector3 right, Vector3 up, float scale, float x, float y) =>
        (Right, Up, Toward, Scale, X, Y) = (right, up, Vector3.Cross(right, up), scale, x, y);

    /// <summary>The diamond grid: a cell is <paramref name="cellWidth"/> wide and <paramref name="cellHeight"/> high on the screen.</summary>
    public static Lens Grid(float cellWidth, float cellHeight, float zoom, float x, float y)
    {
        float sin = cellHeight / cellWidth, cos = MathF.Sqrt(1 - sin * sin), h = MathF.Sqrt(0.5f);
        return new(new(h, h, 0), new(-h * sin, h * sin, cos), cellWidth * h * zoom, x, y);
    }

    public Vector3 See(Vector3 p) => new(X + Vector3.Dot(p, Right) * Scale, Y - Vector3.Dot(p, Up) * Scale, Vector3.Dot(p, Toward));
    public Vector3 Back(float sx, float sy, float depth) => Right * ((sx - X) / Scale) + Up * ((Y - sy) / Scale) + Toward * depth;
    public float GroundDepth(float sy) => (Y - sy) / Scale * -Up.Z / Toward.Z;
    public Lens Finer(int n) => new(Right, Up, Scale * n, X * n, Y * n);

    /// <summary>What a solid covers on the screen; with a caster, from where the light comes, its shadow too.</summary>
    public SKRect Covers(Solid solid, Vector3? caster = null)
    {
        var lens = this;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        void Take(Vector3 p) => (low, high) = (Vector3.Min(low, lens.See(p)), Vector3.Max(high, lens.See(p)));
        foreach (var face in solid.Faces)
            foreach (var p in (ReadOnlySpan<Vector3>)[face.A, face.B, face.C])
            {
                Take(p);
                if (caster is { } light && face.Stuff.Casts)
                    Take(p - light * (MathF.Max(0, p.Z) / light.Z));
            }
        return new(low.X, low.Y, high.X, high.Y);
    }
}
