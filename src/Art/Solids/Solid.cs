/*
 * Gathers triangles with colour, normals and pattern coordinates into one list that a painter can
 * walk. Box goes through Board, and Lathe, Cylinder, Ball and Bar go through Sheet, and both ways
 * end in Triangle, which moves corners and normals by the current placement before storing them.
 * Within changes that placement only while its callback runs, so shapes must be added inside the
 * callback to be moved. Add copies the faces of a finished solid and uses only the matrix it is
 * given.
 */
namespace Marrowgate.Art.Solids;

public delegate Vector3 Colouring(Vector3 spot, Vector2 uv);

/// <summary>What a surface is made of: its colour at a spot, how much it glows, how much it shines.</summary>
public sealed record Stuff(Colouring Colour, float Glow = 0, float Shine = 0, bool Casts = true)
{
    /// <summary>
    /// Lets a plain colour stand wherever a Stuff is asked for; the same colour comes back for
    /// every spot, without glow or shine.
    /// </summary>
    public static implicit operator Stuff(Vector3 flat) => new((_, _) => flat);
}

public struct Face
{
    public Vector3 A, B, C, Na, Nb, Nc;
    public Vector2 Ua, Ub, Uc;
    public Stuff Stuff;
}

/// <summary>A heap of faces in cell units: x to the lower right, y to the upper right, z up.</summary>
public sealed class Solid
{
    public readonly List<Face> Faces = [];
    /// <summary>
    /// Placement of the innermost running Within; Triangle reads it, so faces already stored do not
    /// move when it changes.
    /// </summary>
    Matrix4x4 place = Matrix4x4.Identity;

    public static Solid Of(Action<Solid> build)
    {
        var solid = new Solid();
        build(solid);
        return solid;
    }

    public void Within(Matrix4x4 move, Action build)
    {
        // System.Numerics multiplies row vectors, so move * place applies the inner move first and
        // the outer placement after it. Inside a quarter turn about z, At(1, 0, 0) takes the
        // origin to (1, 0, 0) and then to (0, 1, 0). The old value is put back so that siblings do
        // not inherit the move.
        var before = place;
        place = move * place;
        build();
        place = before;
    }

    public void At(float x, float y, float z, Action build) => Within(Matrix4x4.CreateTranslation(x, y, z), build);

    /// <summary>
    /// The faces of the other solid carry their own placements already, so only move is applied
    /// here and an enclosing Within has no effect. Pattern coordinates and Stuff are kept as they
    /// were.
    /// </summary>
    public void Add(Solid other, Matrix4x4 move)
    {
        foreach (var f in other.Faces)
            Faces.Add(f with
            {
                A = Vector3.Transform(f.A, move),
                B = Vector3.Transform(f.B, move),
                C = Vector3.Transform(f.C, move),
                Na = Turn(f.Na, move),
                Nb = Turn(f.Nb, move),
                Nc = Turn(f.Nc, move),
            });
    }

    /// <summary>
    /// TransformNormal leaves out the translation, and normalizing takes back any length that
    /// scaling added.
    /// </summary>
    static Vector3 Turn(Vector3 n, Matrix4x4 m) => Vector3.Normalize(Vector3.TransformNormal(n, m));

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 na, Vector3 nb, Vector3 nc, Vector2 ua, Vector2 ub, Vector2 uc, Stuff stuff) =>
        Faces.Add(new Face
        {
            A = Vector3.Transform(a, place), B = Vector3.Transform(b, place), C = Vector3.Transform(c, place),
            Na = Turn(na, place), Nb = Turn(nb, place), Nc = Turn(nc, place),
            Ua = ua, Ub = ub, Uc = uc, Stuff = stuff,
        });

    /// <summary>A flat four-cornered board; uv runs 0..width along ab and 0..height along ad.</summary>
    public void Board(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Stuff stuff, bool unitUv = false)
    {
        // The corners run counter-clockwise as seen from outside: with ab along x and ad along z
        // the normal is -y, out of a front wall.
        var n = Vector3.Cross(b - a, d - a);
        // When a falls on b or d, the cross product at a vanishes, so the corner at b gives the
        // normal. This lets a board taper to a triangle.
        if (n.LengthSquared() < 1e-12f)
            n = Vector3.Cross(c - b, d - b);
        n = Vector3.Normalize(n);
        float w = unitUv ? 1 : (b - a).Length(), h = unitUv ? 1 : (d - a).Length();
        Triangle(a, b, c, n, n, n, new(0, 0), new(w, 0), new(w, h), stuff);
        Triangle(a, c, d, n, n, n, new(0, 0), new(w, h), new(0, h), stuff);
    }

    /// <summary>
    /// The tip takes u = w / 2, which fits a gable whose top stands over the middle. For a base 2
    /// wide and a rise of 1.5 the coordinates are (0, 0), (2, 0) and (1, 1.5).
    /// </summary>
    public void Gable(Vector3 a, Vector3 b, Vector3 top, Stuff stuff)
    {
        var n = Vector3.Normalize(Vector3.Cross(b - a, top - a));
        float w = (b - a).Length();
        Triangle(a, b, top, n, n, n, new(0, 0), new(w, 0), new(w / 2, top.Z - a.Z), stuff);
    }

    /// <summary>
    /// Four sides and a lid, with no underside. The lower bound must come first on each axis, or
    /// the normals turn inward.
    /// </summary>
    public void Box(float x0, float y0, float z0, float x1, float y1, float z1, Stuff side, Stuff? top = null)
    {
        Vector3 P(float x, float y, float z) => new(x, y, z);
        Board(P(x0, y0, z0), P(x1, y0, z0), P(x1, y0, z1), P(x0, y0, z1), side);
        Board(P(x1, y0, z0), P(x1, y1, z0), P(x1, y1, z1), P(x1, y0, z1), side);
        Board(P(x1, y1, z0), P(x0, y1, z0), P(x0, y1, z1), P(x1, y1, z1), side);
        Board(P(x0, y1, z0), P(x0, y0, z0), P(x0, y0, z1), P(x0, y1, z1), side);
        Board(P(x0, y0, z1), P(x1, y0, z1), P(x1, y1, z1), P(x0, y1, z1), top ?? side);
    }

    /// <summary>A curved sheet: point(s, t) for s and t from 0 to 1.</summary>
    public void Sheet(Func<float, float, Vector3> point, int across, int up, Stuff stuff, Func<float, float, Vector2>? uv = null)
    {
        uv ??= (s, t) => new(s, t);
        var p = new Vector3[across + 1, up + 1];
        var n = new Vector3[across + 1, up + 1];
        for (int i = 0; i <= across; i++)
            for (int j = 0; j <= up; j++)
            {
                // Slopes are measured across a small step to both sides, cut off at 0 and 1, so
                // point is never asked for a value outside its range.
                float s = (float)i / across, t = (float)j / up, e = 0.004f;
                p[i, j] = point(s, t);
                var ds = point(MathF.Min(s + e, 1), t) - point(MathF.Max(s - e, 0), t);
                var dt = point(s, MathF.Min(t + e, 1)) - point(s, MathF.Max(t - e, 0));
                // At a pole a whole row shrinks to one point and has no direction across. The
                // slope is then taken 0.03 further in: t = 1 looks at 0.97, and t = 0 at 0.03.
                if (ds.LengthSquared() < 1e-10f)
                    ds = point(MathF.Min(s + e, 1), MathF.Abs(t - 0.03f)) - point(MathF.Max(s - e, 0), MathF.Abs(t - 0.03f));
                var c = Vector3.Cross(ds, dt);
                n[i, j] = c.LengthSquared() < 1e-14f ? Vector3.UnitZ : Vector3.Normalize(c);
            }
        for (int i = 0; i < across; i++)
            for (int j = 0; j < up; j++)
            {
                // The last column gets s = 1 and not 0 again, so a pattern does not run backwards
                // over the seam of a closed body.
                Vector2 U(int a, int b) => uv((float)a / across, (float)b / up);
                Triangle(p[i, j], p[i + 1, j], p[i + 1, j + 1], n[i, j], n[i + 1, j], n[i + 1, j + 1], U(i, j), U(i + 1, j), U(i + 1, j + 1), stuff);
                Triangle(p[i, j], p[i + 1, j + 1], p[i, j + 1], n[i, j], n[i + 1, j + 1], n[i, j + 1], U(i, j), U(i + 1, j + 1), U(i, j + 1), stuff);
            }
    }

    /// <summary>A body turned on the lathe: radius(t) and height(t) for t from 0 to 1.</summary>
    public void Lathe(float x, float y, Func<float, float> radius, Func<float, float> height, int sides, int steps, Stuff stuff) =>
        Sheet((s, t) =>
        {
            float a = s * MathF.Tau, r = radius(t);
            return new(x + r * MathF.Cos(a), y + r * MathF.Sin(a), height(t));
        }, sides, steps, stuff, (s, t) => new(s, t));

    public void Cylinder(float x, float y, float z0, float z1, float r0, float r1, Stuff side, Stuff? top = null, int sides = 12)
    {
        Lathe(x, y, t => r0 + (r1 - r0) * t, t => z0 + (z1 - z0) * t, sides, 1, side);
        // The lid is a lathe of constant height whose radius shrinks from r1 to 0; the lower end
        // stays open.
        Lathe(x, y, t => r1 * (1 - t), _ => z1, sides, 1, top ?? side);
    }

    public void Ball(Vector3 c, Vector3 r, Stuff stuff, int sides = 12, float bumps = 0, int seed = 0) =>
        Sheet((s, t) =>
        {
            float a = s * MathF.Tau, b = (t - 0.5f) * MathF.PI;
            var d = new Vector3(MathF.Cos(a) * MathF.Cos(b), MathF.Sin(a) * MathF.Cos(b), MathF.Sin(b));
            // Bumps are looked up by direction and not by angle, so both edges of the seam get the
            // same bump. With bumps 0.1, a cloud value of 0.75 gives 1 + 0.1 * 0.5 = 1.05 times
            // the radius.
            float bump = bumps == 0 ? 1 : 1 + bumps * (Chance.Cloud(d.X * 2 + 9 + d.Z * 1.7f, d.Y * 2 + 9 - d.Z, seed) * 2 - 1);
            return c + d * r * bump;
        }, sides, Math.Max(4, sides * 2 / 3), stuff);

    /// <summary>A round bar that follows a path.</summary>
    public void Bar(Func<float, Vector3> path, float r0, float r1, int steps, Stuff stuff, int sides = 6) =>
        Sheet((s, t) =>
        {
            var along = Vector3.Normalize(path(MathF.Min(t + 0.01f, 1)) - path(MathF.Max(t - 0.01f, 0)));
            // A nearly upright bar would be almost parallel to UnitZ and leave no usable cross
            // product, so UnitX takes its place.
            var side = Vector3.Cross(along, MathF.Abs(along.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ);
            side = Vector3.Normalize(side);
            var rise = Vector3.Cross(side, along);
            float r = r0 + (r1 - r0) * t, a = s * MathF.Tau;
            return path(t) + (side * MathF.Cos(a) + rise * MathF.Sin(a)) * r;
        }, sides, steps, stuff);

    public void Bar(Vector3 a, Vector3 b, float r, Stuff stuff, int sides = 6) => Bar(t => Vector3.Lerp(a, b, t), r, r, 1, stuff, sides);
}
