namespace Marrowgate.Art.Title;

/// <summary>Whoever looks at the title's city, from across the moat. Unlike the maps' lens it has a horizon. Places on the picture are in units.</summary>
static class Eye
{
    public const float Width = 1280, Height = 720, Horizon = 384, Focus = 1150;

    public static readonly Vector3 Place = new(22, -44, 6.6f), Ahead = new(-0.2874f, 0.9578f, 0), Right = new(0.9578f, 0.2874f, 0);

    public static Vector3 Through(float x, float y) => Vector3.Normalize(Ahead * Focus + Right * (x - Width / 2) + Vector3.UnitZ * (Horizon - y));

    /// <summary>The place on the picture that lies in this direction.</summary>
    public static Vector2 Towards(Vector3 way) =>
        new Vector2(Width / 2, Horizon) + new Vector2(Vector3.Dot(way, Right), -way.Z) * Focus / MathF.Max(0.05f, Vector3.Dot(way, Ahead));

    /// <summary>The spot on the ground that is seen so far from the picture's left edge, at a distance.</summary>
    public static Vector2 Spot(float x, float far) => (Place + (Ahead + Right * (x - Width / 2) / Focus) * far).AsVector4().AsVector2();
}
