/*
 * Builds the pieces of the city wall, a toothed rampart, a gate and a watchtower, by adding boxes,
 * panels and roofs to a Solid that the caller hands in. Colours and surfaces come from a WallLook,
 * so one set of shapes serves each entry of WallLooks. The two-argument Gate and WatchTower fit
 * Structure's Build and pass on the first look. Gate stands its hall on a short Rampart, and
 * WallSample sets all three side by side.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>The city wall: a lord may choose how it looks.</summary>
public static partial class Buildings
{
    /// <summary>What a wall is made of.</summary>
    public sealed record WallLook(Stuff Brick, Vector3 Tooth, Vector3 Roof, Vector3 Cloth);

    /// <summary>
    /// Must stay above WallLooks: static fields are set in textual order, and the first look reads
    /// this colour while it is being built.
    /// </summary>
    static readonly Vector3 GreyBrick = Mix(Parchment, Hex(0x8A8880), 0.6f);

    /// <summary>In the order of the game's numbers.</summary>
    public static readonly WallLook[] WallLooks =
    [
        new(Stuffs.Blocks(GreyBrick, 0.8f, 0.36f), Mix(Parchment, Hex(0x9A988F), 0.45f), Mix(Mix(Vermilion, VermilionDark, 0.5f), Earth, 0.1f), Vermilion),
        new(Lacquered, Mix(Brass, Parchment, 0.45f), Mix(Brass, Earth, 0.12f), Jade),
    ];

    /// <summary>Red plaster over a foot of stone.</summary>
    static Stuff Lacquered => new((_, uv) => uv.Y < 0.5f
        ? GreyBrick * (uv.Y % 0.25f < 0.04f || (uv.X + (uv.Y < 0.25f ? 0.35f : 0)) % 0.7f < 0.05f ? 0.78f : 0.98f)
        : uv.Y < 0.6f ? Mix(Brass, Parchment, 0.3f) : Mix(Vermilion, VermilionDark, 0.35f) * (0.94f + 0.1f * Chance.Cloud(uv.X * 2, uv.Y * 2)));

    public static void Rampart(Solid s, Plot p, float height, WallLook look)
    {
        s.Box(p.X0, p.Y0, 0, p.X1, p.Y1, height, look.Brick, Stuffs.Paving(Mix(Parchment, Earth, 0.25f)));
        var alongX = p.Width >= p.Depth;
        var (length, depth) = alongX ? (p.Width, p.Depth) : (p.Depth, p.Width);
        var teeth = Math.Max(1, (int)(length / 0.75f));
        for (var i = 0; i < teeth; i++)
            foreach (var edge in new[] { 0, depth - 0.2f })
            {
                // Each tooth fills the middle 60 percent of its share. A wall 8 long gets (int)(8
                // / 0.75) = 10 teeth with 0.8 apiece: the first runs from 0.16 to 0.64, the next
                // starts at 0.96.
                float from = length * (i + 0.2f) / teeth, to = length * (i + 0.8f) / teeth;
                if (alongX)
                    s.Box(p.X0 + from, p.Y0 + edge, height, p.X0 + to, p.Y0 + edge + 0.2f, height + 0.34f, look.Tooth);
                else
                    s.Box(p.X0 + edge, p.Y0 + from, height, p.X0 + edge + 0.2f, p.Y0 + to, height + 0.34f, look.Tooth);
            }
    }

    static void Gate(Solid s, int g) => Gate(s, g, WallLooks[0]);

    public static void Gate(Solid s, int g, WallLook wall)
    {
        var look = Look.Of(g, wall.Roof, wall.Cloth);
        float h = 1.9f + 0.2f * g;
        var block = new Plot(0.2f, 1, 3.8f, 3);
        Rampart(s, block, h, wall);
        // 1.8 is half the block's width of 3.6. The panel is 1.5 wide and Arch centres itself on
        // 0.75, so change those two together.
        s.OnWall(block, Wall.Front, 1.8f, 0, 1.5f, 1.5f, Arch, 0.04f);
        s.OnWall(block, Wall.Side, 1, 0, 1.5f, 1.5f, GreyBrick * 0.96f, 0.01f);
        s.At(0, 0, h, () => s.Hall(new(0.8f, 1.35f, 3.2f, 2.65f), 0, 1.3f, 1.4f, look, 3, 1, Roof.Grand, false));
        s.Banner(0.35f, 0.85f, 2.3f, look.Cloth);
        s.Banner(3.2f, 0.85f, 2.3f, look.Cloth);
    }

    static Stuff Arch => new((_, uv) =>
    {
        // Distance is measured sideways up to 0.85 and from the arch's centre above it; both agree
        // at 0.85, so the outline has no step. At (0.1, 0.5) it is 0.65, in the pale ring.
        float x = uv.X - 0.75f, arch = uv.Y > 0.85f ? new Vector2(x, uv.Y - 0.85f).Length() : MathF.Abs(x);
        return arch > 0.72f ? GreyBrick : arch > 0.6f ? ParchmentLight : MathF.Abs(x) < 0.03f ? Ink : uv.X * 5 % 1 < 0.25f && uv.Y * 5 % 1 < 0.25f ? Brass : VermilionDark;
    });

    static void WatchTower(Solid s, int g) => WatchTower(s, g, WallLooks[0]);

    public static void WatchTower(Solid s, int g, WallLook wall)
    {
        var look = Look.Of(g, wall.Roof, wall.Cloth);
        float h = 2.2f + 0.4f * g;
        var b = new Plot(0.3f, 0.3f, 1.7f, 1.7f);
        s.Box(b.X0, b.Y0, 0, b.X1, b.Y1, h, wall.Brick);
        s.Windows(b, Wall.Front, h * 0.5f, 0.45f, 1, look, 0.3f);
        s.Windows(b, Wall.Side, h * 0.5f, 0.45f, 1, look, 0.3f);
        s.Box(b.X0 - 0.18f, b.Y0 - 0.18f, h, b.X1 + 0.18f, b.Y1 + 0.18f, h + 0.14f, look.Posts);
        s.Pillars(b.In(-0.05f), h + 0.1f, 0.95f, 1.5f, look.Timber, 0.08f);
        s.Rail(b.In(-0.1f), h + 0.12f, 0.34f, look.Posts, 0.05f);
        s.HipRoof(b.In(-0.5f), h + 1, 1.1f, look);
    }

    /// <summary>Gate, tower and a piece of wall, for the list of looks.</summary>
    static Action<Solid, int> WallSample(int look) => (s, _) =>
    {
        // The look is fetched by index only when the sample is built, because All may be filled
        // before WallLooks: the order of static fields across a partial class's files is not
        // fixed.
        Rampart(s, new(0, 1.6f, 8, 2.7f), 1.7f, WallLooks[look]);
        s.At(1.6f, -0.1f, 0, () => s.Within(Matrix4x4.CreateScale(1.1f), () => Gate(s, 3, WallLooks[look])));
        s.At(6.2f, 1.0f, 0, () => s.Within(Matrix4x4.CreateScale(1.15f, 1.15f, 1), () => WatchTower(s, 3, WallLooks[look])));
    };
}
