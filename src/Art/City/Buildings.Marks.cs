/*
 * Models small street ornaments in stone, wood and metal by adding shapes to the Solid it is
 * given. Each piece stands on z = 0 and is stacked upward, so the top height of one part is the
 * starting height of the next, and a change low down has to be carried up. Where a piece is easier
 * to lay out around its middle, At moves the origin there for the calls in its lambda. Monument
 * and Stele both use Slab for the inscribed stone, and PaleStone is the common base colour.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Stones, lamps and signs.</summary>
public static partial class Buildings
{
    /// <summary>
    /// Multiplying gives the other shades: 0.72 darkens it for the grooves of the tortoise shell,
    /// 1.08 lightens it for the top of a slab.
    /// </summary>
    static readonly Vector3 PaleStone = Mix(ParchmentLight, Hex(0xA5A39C), 0.55f);

    /// <summary>An inscribed stone on the back of a tortoise.</summary>
    static void Monument(Solid s, int g)
    {
        s.Plinth(new(0.25f, 0.25f, 2.75f, 2.75f), 0.3f);
        s.Plinth(new(0.55f, 0.55f, 2.45f, 2.45f), 0.55f);
        var stone = Stuffs.Rock(PaleStone * 0.95f);
        // The origin moves to the middle of the 0.25 to 2.75 base and up to the upper plinth's top
        // at 0.55, so the tortoise can be laid out symmetrically around zero.
        s.At(1.5f, 1.5f, 0.55f, () =>
        {
            // In C# a remainder keeps the sign of its left side. Without Abs every negative
            // coordinate would be below 0.12 and half the shell would turn dark. The grooves
            // repeat every third of a unit.
            s.Ball(new(0, 0, 0.22f), new(0.72f, 0.8f, 0.34f), new Stuff((p, _) => (MathF.Abs(p.X * 3 % 1) < 0.12f || MathF.Abs(p.Y * 3 % 1) < 0.12f) ? PaleStone * 0.72f : PaleStone * 0.95f), 16);
            s.Bar(t => new(0, -0.65f - 0.35f * t, 0.18f + 0.3f * t), 0.15f, 0.13f, 4, stone, 8);
            s.Ball(new(0, -1.05f, 0.55f), new(0.17f, 0.2f, 0.15f), stone, 10);
            foreach (var (x, y) in new[] { (-0.55f, -0.55f), (0.55f, -0.55f), (-0.55f, 0.55f), (0.55f, 0.55f) })
                s.Ball(new(x, y, 0.08f), new(0.2f, 0.2f, 0.12f), stone, 8);
            Slab(s, -0.48f, 0.48f, 0.42f, 2.1f, 0.16f);
            s.Ball(new(0, 0, 2.55f), new(0.5f, 0.17f, 0.24f), Stuffs.Metal(Mix(Brass, BrassLight, 0.3f)), 12, 0.2f, 4);
        });
    }

    /// <summary>A standing stone with lines of writing on its front.</summary>
    static void Slab(Solid s, float x0, float x1, float z0, float height, float half)
    {
        s.Box(x0, -half, z0, x1, half, z0 + height, PaleStone, PaleStone * 1.08f);
        // The inscription stands 0.02 in front of the box, because on the face itself the two
        // surfaces would coincide. Columns repeat every 0.2 along uv.X and are 0.07 wide; along
        // uv.Y a mark of 0.12 follows a gap of 0.05.
        s.Board(new(x0 + 0.08f, -half - 0.02f, z0 + 0.1f), new(x1 - 0.08f, -half - 0.02f, z0 + 0.1f), new(x1 - 0.08f, -half - 0.02f, z0 + height - 0.12f), new(x0 + 0.08f, -half - 0.02f, z0 + height - 0.12f),
            new Stuff((_, uv) => uv.X % 0.2f is > 0.08f and < 0.15f && uv.Y % 0.17f > 0.05f ? Mix(VermilionDark, Ink, 0.25f) : PaleStone * 1.06f));
    }

    static void NoticeBoard(Solid s, int g)
    {
        // The look is fixed at 2, so this roof does not change with g.
        var look = Look.Of(2, GreyRoof, Vermilion);
        foreach (var x in new[] { 0.28f, 1.72f })
            s.Bar(new(x, 1, 0), new(x, 1, 1.75f), 0.085f, Stuffs.Timber(VermilionDark), 7);
        s.Box(0.28f, 0.94f, 0.55f, 1.72f, 1.06f, 1.5f, Stuffs.Planks(WoodLight));
        (float X, float Z, float Width, float Height, Vector3 Colour)[] papers = [(0.42f, 0.72f, 0.4f, 0.62f, ParchmentLight), (0.9f, 0.95f, 0.34f, 0.42f, Snow), (1.3f, 0.68f, 0.3f, 0.68f, Parchment), (0.92f, 0.62f, 0.3f, 0.26f, VermilionLight)];
        // The papers share the plane y = 0.91, just in front of the planks at 0.94, so their
        // rectangles must not overlap. Ink rows repeat every 0.12, and the test uv.Y > 0.1 drops
        // the one at zero, so the first runs from 0.12 to 0.17.
        foreach (var (x, z, width, height, colour) in papers)
            s.Board(new(x, 0.91f, z), new(x + width, 0.91f, z), new(x + width, 0.91f, z + height), new(x, 0.91f, z + height), new Stuff((_, uv) => uv.X > 0.06f && uv.X < width - 0.06f && uv.Y > 0.1f && uv.Y % 0.12f < 0.05f ? Mix(colour, Ink, 0.6f) : colour));
        s.GableRoof(new(0.15f, 0.82f, 1.85f, 1.18f), 1.68f, 0.32f, look, true, 0.15f, 0.05f);
        s.Post(1.85f, 0.45f, 0, 0.35f, 0.06f, Stuffs.Timber(Wood));
        s.Lantern(0.2f, 0.75f, 1.35f, 0.14f);
    }

    static void StoneLion(Solid s, int g)
    {
        var stone = Stuffs.Rock(PaleStone);
        s.Plinth(new(0.4f, 0.4f, 1.6f, 1.6f), 0.5f);
        s.At(1, 1.05f, 0.5f, () =>
        {
            s.Ball(new(0, 0.2f, 0.4f), new(0.36f, 0.42f, 0.42f), stone, 12);
            s.Ball(new(0, -0.1f, 0.62f), new(0.33f, 0.3f, 0.45f), stone, 12);
            // Nine curls at steps of 0.7 radians end at 5.6, which leaves 0.68 to the full circle,
            // so the ring closes almost evenly. A different count needs a different step.
            for (var i = 0; i < 9; i++)
                s.Ball(new(0.36f * MathF.Cos(i * 0.7f), -0.08f + 0.1f * MathF.Sin(i * 2), 1.12f + 0.36f * MathF.Sin(i * 0.7f)), new(0.14f), PaleStone * 0.86f, 7);
            s.Ball(new(0, -0.18f, 1.12f), new(0.31f, 0.3f, 0.29f), stone, 12);
            s.Ball(new(0, -0.45f, 1.02f), new(0.17f, 0.14f, 0.13f), stone, 8);
            foreach (var x in new[] { -1, 1 })
            {
                s.Bar(new(x * 0.2f, -0.28f, 0.6f), new(x * 0.22f, -0.36f, 0.05f), 0.1f, stone, 7);
                // The eyes are centred on the head's surface: at x = 0.12 and 0.08 above its
                // middle, the front of the head lies at y = -0.44, so about half of each eye
                // shows.
                s.Ball(new(x * 0.12f, -0.44f, 1.2f), new(0.04f), Ink, 5);
            }
            s.Ball(new(0.24f, -0.44f, 0.12f), new(0.15f), Stuffs.Metal(Brass), 8);
        });
    }

    static void StoneLantern(Solid s, int g)
    {
        var stone = Stuffs.Rock(PaleStone * 0.95f);
        s.Cylinder(0.5f, 0.5f, 0, 0.14f, 0.32f, 0.28f, stone, null, 6);
        s.Cylinder(0.5f, 0.5f, 0.14f, 0.72f, 0.11f, 0.11f, stone, null, 8);
        s.Cylinder(0.5f, 0.5f, 0.72f, 0.8f, 0.27f, 0.29f, stone, null, 6);
        s.Box(0.34f, 0.34f, 0.8f, 0.66f, 0.66f, 1.1f, new Stuff((_, uv) => uv.X is > 0.07f and < 0.25f && uv.Y is > 0.05f and < 0.24f ? Hex(0xF0A040) : PaleStone, 0.5f));
        // The roof narrows from the wide plot at 1.08 to the small one at 1.38; it starts 0.02
        // below the top of the lamp box, which hides the joint.
        s.Skirt(new(0.14f, 0.14f, 0.86f, 0.86f), 1.08f, new(0.44f, 0.44f, 0.56f, 0.56f), 1.38f, Look.Of(2, PaleStone * 0.8f, Brass) with { Trim = PaleStone }, 0.12f, 0.5f, false, stone);
        s.Ball(new(0.5f, 0.5f, 1.45f), new(0.09f, 0.09f, 0.12f), stone, 8);
    }

    static void Lanterns(Solid s, int g)
    {
        var wood = Stuffs.Timber(VermilionDark);
        s.Cylinder(0.5f, 0.5f, 0, 0.16f, 0.2f, 0.16f, PaleStone, null, 8);
        s.Bar(new(0.5f, 0.5f, 0), new(0.5f, 0.5f, 2.1f), 0.06f, wood, 6);
        // The crossbar runs along the cell's diagonal. The squared term is 1 at both ends and 0 in
        // the middle, so the tips rise to 2.05 over a centre at 1.95.
        s.Bar(t => new(0.12f + 0.76f * t, 0.12f + 0.76f * t, 1.95f + 0.1f * MathF.Pow(2 * t - 1, 2)), 0.045f, 0.045f, 6, wood, 5);
        s.Lantern(0.14f, 0.14f, 1.62f, 0.2f);
        s.Lantern(0.86f, 0.86f, 1.62f, 0.2f);
        s.Ball(new(0.5f, 0.5f, 2.15f), new(0.08f), Stuffs.Metal(BrassLight), 7);
    }

    static void Flagpole(Solid s, int g)
    {
        s.Cylinder(0.4f, 0.5f, 0, 0.18f, 0.22f, 0.18f, PaleStone, null, 8);
        s.Banner(0.4f, 0.5f, 3, Vermilion, 0, 0.7f);
    }

    static void WaterJar(Solid s, int g)
    {
        s.Lathe(0.5f, 0.5f, t => 0.36f * (0.7f + 0.42f * MathF.Sin(t * 2.5f)), t => 0.62f * t, 16, 10, new Stuff((_, uv) => uv.Y is > 0.45f and < 0.6f ? Mix(Indigo, Snow, 0.45f) : Mix(Indigo, Earth, 0.25f), 0, 0.5f));
        // The water must stay inside the wall. At z = 0.56 the profile above gives t = 0.9 and a
        // radius of about 0.37, which leaves room for 0.34.
        s.Cylinder(0.5f, 0.5f, 0.56f, 0.58f, 0.34f, 0.34f, Water, Stuffs.Water(Water), 16);
        Lotus(s, 0.6f, (0.42f, 0.45f), (0.64f, 0.58f));
    }

    static void Stele(Solid s, int g)
    {
        s.Box(0.14f, 0.28f, 0, 0.86f, 0.72f, 0.22f, PaleStone * 0.85f, PaleStone);
        s.At(0.5f, 0.5f, 0, () => Slab(s, -0.26f, 0.26f, 0.22f, 1.2f, 0.09f));
        s.Ball(new(0.5f, 0.5f, 1.44f), new(0.28f, 0.1f, 0.13f), PaleStone * 0.9f, 10);
    }
}
