/*
 * Models the front of the city: the wall along x, the gate in its middle, and the bridge that
 * leads from it towards negative y with riders and spearmen on it. The constructor calls Wall,
 * Gate, Bridge and Procession, which add their surfaces to Solid, while lights go to Lamps. Arch
 * makes the pierced walls of both gate and bridge, and Deck gives the bridge's height to what
 * stands on it. Flag stands apart and returns a cloth of its own for one moment.
 */
using Marrowgate.Art.City;
using Marrowgate.Art.Letters;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Title;

// The wall, its open gate, and the bridge on which a lord comes home.
sealed partial class Capital
{
    /// <summary>
    /// The opening is a half circle of radius 1.55 on a shoulder at 2.2, so its crown lies at 3.75.
    /// The name board, which starts at 4.08, needs that to stay below it.
    /// </summary>
    const float WallHeight = 3.7f, GateHeight = 5.2f, GateHalf = 5.6f, GateFront = -2.2f, GateBack = 4, Opening = 1.55f, Shoulder = 2.2f;
    const float BridgeStart = -3.6f, Span = 4.6f, BridgeHalf = 1.9f;
    const int Spans = 5;

    /// <summary>
    /// Stone, Brick and Walls must keep this order, since each is made from the one before when the
    /// static fields are set.
    /// </summary>
    static readonly Vector3 Stone = Mix(Parchment, Hex(0x8A8880), 0.6f);
    static readonly Stuff Brick = Weathered(Stuffs.Blocks(Stone, 0.8f, 0.36f));
    static readonly Buildings.WallLook Walls = Buildings.WallLooks[0] with { Brick = Brick };
    static readonly Look Lacquered = Look.Of(3, Mix(JadeDark, Indigo, 0.45f), Vermilion);

    /// <summary>
    /// Wall plants a pole and a finial for each of these points but hangs no cloth; Flag takes the
    /// top to hang from.
    /// </summary>
    public static readonly Vector3[] FlagTops = [new(-10.4f, 0.4f, 11.2f), new(7.6f, 0.4f, 9.4f)];

    /// <summary>Rain has left streaks, and the foot is damp.</summary>
    static Stuff Weathered(Stuff stuff) => new((spot, uv) => stuff.Colour(spot, uv)
        * (0.72f + 0.36f * Chance.Cloud((spot.X + spot.Y) * 0.9f + 400, spot.Z * 0.3f + 9))
        * Mix(new(0.6f, 0.72f, 0.6f), Vector3.One, (spot.Z + 0.8f) / 2.4f));

    void Wall()
    {
        // Pieces are 8 long. The left side runs on to x = -173.6, while the right ends after five
        // pieces, at 45.6, once x has passed 40.
        for (var x = GateHalf; x < 170; x += 8)
        {
            Buildings.Rampart(Solid, new(-x - 8, 0, -x, 2), WallHeight, Walls);
            Solid.Box(-x - 8, BridgeStart, -1.2f, -x, 1, 0, Brick, Grass);
            Solid.LanternPost(-x - 5, 0.1f, WallHeight + 0.9f);
            if (x > 40)
                continue;
            Buildings.Rampart(Solid, new(x, 0, x + 8, 2), WallHeight, Walls);
            Solid.Box(x, BridgeStart, -1.2f, x + 8, 1, 0, Brick, Grass);
            Solid.LanternPost(x + 0.6f, BridgeStart + 0.3f, 1.3f);
        }
        foreach (var x in new[] { -92, -58, -30, 17.5f, 29 })
            Bastion(x);
        foreach (var top in FlagTops)
        {
            Solid.Bar(top with { Z = WallHeight }, top, 0.06f, Stuffs.Timber(Wood));
            Solid.Finial(top.X, top.Y, top.Z, Look.Of(3, Brass, Brass), 0.7f);
        }
        foreach (var x in new[] { -13, -10.5f, -7, 6.6f, 9, 10.6f, 18, 21 })
            Put(new(x, 0.6f), WallHeight, 1.3f, () => Spearman(Indigo));
    }

    void Bastion(float x)
    {
        const float height = WallHeight + 0.8f;
        Drape(x, -1.35f, height - 0.2f, 0.95f, 2.6f);
        Lamps.Add(new(new(x, -3, 1.8f), 0.9f));
        Buildings.Rampart(Solid, new(x - 1.9f, -1.2f, x + 1.9f, 2.6f), height, Walls);
        Put(new(x, 0.7f), height, 0.95f, () => Solid.Pagoda(new(-1.4f, -1.4f, 1.4f, 1.4f), 0, 2, Lacquered, 1.5f, 0.36f));
        foreach (var side in new[] { -1.75f, 1.75f })
            Solid.Lantern(x + side, -1.1f, height + 1.1f, 0.17f);
    }

    void Gate()
    {
        Solid.Box(-GateHalf, BridgeStart, -1.2f, GateHalf, 12, 0, Brick, Stuffs.Paving(Stone));
        // The pierced wall ends at 4.9, and the rampart of 0.3 on top fills up to GateHeight,
        // where the tower stands.
        Arch(x => new(x, GateFront, 0), Vector3.UnitY * (GateBack - GateFront), GateHalf, Opening, 0, Shoulder, _ => GateHeight - 0.3f);
        // Arch makes the front and the opening, not the flanks; this slab, 0.01 thick, closes the
        // right one.
        Solid.Box(GateHalf - 0.01f, GateFront, 0, GateHalf, GateBack, GateHeight, Brick);
        Solid.At(0, 0, GateHeight - 0.3f, () => Buildings.Rampart(Solid, new(-GateHalf - 0.15f, GateFront - 0.15f, GateHalf + 0.15f, GateBack), 0.3f, Walls));
        Put(new(0, 1), GateHeight, 1.32f, GateTower);

        // The street behind is so full of light that nothing else is seen of it.
        Solid.Box(-Opening, 0.6f, 0, Opening, 0.7f, 4, new Stuff((spot, _) => Mix(new(1.7f, 1.05f, 0.55f), new(1, 0.36f, 0.12f), spot.Z / 3.4f), 1));
        Lamps.AddRange([new(new(0, -3.2f, 1.6f), 2.5f), new(new(0, -6, 1.8f), 1.5f), new(new(2.5f, -10, 3), 1.2f), new(new(2.5f, -15, 3), 1.2f), new(new(2.5f, -19, 3), 1)]);
        foreach (var side in new[] { -1, 1 })
        {
            Solid.Lantern(side * 2.45f, GateFront - 0.55f, 3.1f, 0.4f);
            Solid.Bar(new(side * 2.45f, GateFront - 0.55f, 3.4f), new(side * 2.45f, GateFront, 4.1f), 0.04f, Wood);
            Drape(side * 4.1f, GateFront - 0.2f, GateHeight - 0.3f, 1.15f, 3.1f);
            Put(new(side * 2.9f, -2.9f), 0, 1.35f, () => Spearman(Indigo), -MathF.PI / 2);
        }
        NameBoard();
    }

    void NameBoard()
    {
        // There are fine lettering units to one unit of the board. Lettering counts y downwards
        // and the board upwards, hence height - uv.Y below: the point (1.1, 0.4) is looked up at
        // (110, 40). Width and height must be const to stand in the patterns.
        const float width = 2.2f, height = 0.8f, fine = 100;
        // Written alike wherever these characters are read.
        var name = Lettering.Outline("洛城", Lettering.Sans, 54, width / 2 * fine, 60, 14);
        Solid.Box(-width / 2, GateFront - 0.25f, 4.08f, width / 2, GateFront, 4.08f + height, new Stuff((_, uv) =>
            uv.X is < 0.07f or > width - 0.07f || uv.Y is < 0.06f or > height - 0.06f || name.Contains(uv.X * fine, (height - uv.Y) * fine) ? BrassLight * 1.3f : IndigoDark));
    }

    void Drape(float x, float y, float top, float width, float length) =>
        Solid.Sheet((u, t) => new(x + (u - 0.5f) * width, y + 0.06f * MathF.Sin(u * 9) * t, top - t * (length + 0.8f * MathF.Abs(u - 0.5f))), 8, 8, Colours(length / width));

    void GateTower()
    {
        var look = Lacquered;
        Plot low = new(-3.1f, -1.3f, 3.1f, 1.3f), high = low.In(0.7f, 0.25f);
        // Each stage starts a little below the end of the last, so that no gap shows: walls to
        // 1.9, skirt from 1.8 to 2.65, upper walls from 2.4 to 4, roof from 3.9.
        Solid.Facade(low, 0, 1.9f, look, 7, 3);
        Solid.Pillars(low.In(-0.45f), 0, 1.9f, 1.02f, Vermilion, 0.09f);
        Solid.Skirt(low.In(-0.95f), 1.8f, high, 2.65f, look, 0.5f);
        Solid.Facade(high, 2.4f, 1.6f, look, 5, 2, false);
        Solid.GrandRoof(high.In(-0.85f), 3.9f, 1.7f, look, 0.55f);
        for (var i = 0; i < 6; i++)
            Solid.Lantern(-3.05f + i * 1.22f, low.Y0 - 0.8f, 1.35f, 0.15f);
        foreach (var x in new[] { high.X0 - 0.7f, high.X1 + 0.7f })
            Solid.Lantern(x, high.Y0 - 0.7f, 3.75f, 0.15f);
    }

    /// <summary>A wall with a round opening through it. Along leads from its middle to both ends; the opening is upright from foot to shoulder.</summary>
    void Arch(Func<float, Vector3> along, Vector3 through, float half, float radius, float foot, float shoulder, Func<float, float> top)
    {
        Vector3 At(float off, float z) => along(off) + Vector3.UnitZ * z;
        // Here u runs from one foot of the arc at 0, over the crown at 0.5, to the other foot at
        // 1; wider gives a larger arc about the same middle.
        Vector3 Rim(float u, float wider = 0) => At(-(radius + wider) * MathF.Cos(u * MathF.PI), shoulder + (radius + wider) * MathF.Sin(u * MathF.PI));
        void Piece(float from, float to, Func<float, float> low, int steps)
        {
            Vector3 Point(float u, float t) => At(float.Lerp(from, to, u), float.Lerp(low(float.Lerp(from, to, u)), top(float.Lerp(from, to, u)), t));
            // The texture is measured in lengths, not from 0 to 1, so bricks keep one size and run
            // on from piece to piece.
            Solid.Sheet(Point, steps, 1, Brick, (u, t) => new(float.Lerp(from, to, u) + 40, Point(u, t).Z + 3.6f));
        }
        Piece(-half, -radius, _ => foot, 1);
        Piece(radius, half, _ => foot, 1);
        // The lower edge follows the circle, a radius above the shoulder in the middle and level
        // with it at the sides. Max guards the root there, where rounding could make its argument
        // negative and the result NaN.
        Piece(-radius, radius, off => shoulder + MathF.Sqrt(MathF.Max(0, radius * radius - off * off)), 32);
        Solid.Sheet((u, t) => Rim(u) + through * t, 20, 1, Brick, (u, t) => new(t * through.Length(), u * radius * MathF.PI));
        // A ring of fifteen stones, each with a dark joint over 12 percent of its length. It
        // stands 0.06 before the face, or the wall would hide it.
        Solid.Sheet((u, t) => Rim(u, 0.32f * t - 0.03f) - Vector3.Normalize(through) * 0.06f, 20, 1, new Stuff((_, uv) => Stone * (uv.X * 15 % 1 < 0.12f ? 0.7f : 1.2f)));
        foreach (var off in new[] { -radius, radius })
            Solid.Board(At(off, foot), At(off, foot) + through, At(off, shoulder) + through, At(off, shoulder), Brick);
    }

    /// <summary>
    /// The height is 0 at both ends and 1.25 in the middle, at y = -15.1. The clamp keeps it at 0
    /// beyond the ends, so any y may be asked for.
    /// </summary>
    static float Deck(float y) => 1.25f * MathF.Sin(Math.Clamp((BridgeStart - y) / (Spans * Span), 0, 1) * MathF.PI);

    void Bridge()
    {
        // As a float, posts makes i / posts below a fraction; whole-number division would give 0
        // for every post but the last.
        const float length = Spans * Span, posts = 20;
        for (var i = 0; i < Spans; i++)
        {
            var middle = BridgeStart - (i + 0.5f) * Span;
            // Arches grow with the deck, from a radius of about 0.98 in the end spans to 1.71 in
            // the middle one. It must stay below half a span, 2.3, or no pier is left between
            // them.
            Arch(off => new(BridgeHalf, middle + off, 0), Vector3.UnitX * (-2 * BridgeHalf), Span / 2, 0.65f + 0.85f * Deck(middle), -1.2f, Evening.WaterLevel, off => Deck(middle + off));
            Solid.Lantern(BridgeHalf + 0.4f, middle - Span / 2, Deck(middle - Span / 2) - 0.55f, 0.17f);
            Lamps.Add(new(new(0.6f, middle - 0.3f, -0.6f), 0.7f));
        }
        Vector3 On(float x, float t, float up) => new(x, BridgeStart - t * length, Deck(BridgeStart - t * length) + up);
        Solid.Sheet((u, t) => On((2 * u - 1) * BridgeHalf, t, 0), 1, 24, Stuffs.Paving(Stone));
        foreach (var x in new[] { -BridgeHalf, BridgeHalf })
        {
            Solid.Bar(t => On(x, t, 0), 0.12f, 0.12f, 24, Stone * 1.15f);
            foreach (var up in new[] { 0.28f, 0.52f })
                Solid.Bar(t => On(x, t, up), 0.045f, 0.045f, 24, Stuffs.Timber(Vermilion));
            for (var i = 0; i <= posts; i++)
            {
                var foot = On(x, i / posts, 0);
                Solid.Post(foot.X, foot.Y, foot.Z, 0.66f, 0.06f, Stuffs.Timber(VermilionDark));
                if (i % 4 == 0)
                    Solid.At(foot.X, foot.Y, foot.Z, () => Solid.LanternPost(0, 0, 1.55f));
            }
        }
    }

    void Procession()
    {
        // A quarter turn takes a figure's +x to +y, the way from the bridge to the gate.
        const float toGate = MathF.PI / 2;
        foreach (var (x, y, coat) in new[] { (0.2f, -7.2f, Snow), (-0.6f, -9.8f, WoodLight), (0.8f, -10.6f, Wood) })
            Put(new(x, y), Deck(y), 1.05f, () =>
            {
                Solid.Horse(0, 0, coat);
                Solid.Person(0, 0, Vermilion, 0.68f, 1.25f);
            }, toGate);
        for (var i = 0; i < 16; i++)
        {
            // Whole-number division puts two men in a row: 0 and 1 stand at y = -13.2, 2 and 3 at
            // -14.25.
            var at = new Vector2(i % 2 * 1.3f - 0.55f, -13.2f - i / 2 * 1.05f);
            Put(at, Deck(at.Y), 1.2f, () => Spearman(i % 2 == 0 ? Indigo : VermilionDark), toGate);
            if (i % 6 == 0)
                Solid.Banner(at.X, at.Y, 1.7f, VermilionLight * 1.3f, Deck(at.Y) + 1, 0.5f);
        }
        foreach (var x in new[] { -0.9f, -0.3f, 0.8f })
            Solid.Person(x, -1.5f + x, IndigoDark, 0, 1.3f);
    }

    void Spearman(Vector3 coat)
    {
        Solid.Person(0, 0, coat);
        Solid.Lathe(0, 0, t => 0.125f * (1 - t * t), t => 0.66f + 0.18f * t, 8, 3, Stuffs.Metal(Brass));
        Solid.Bar(t => new(0.1f, -0.17f, 1.4f * t), 0.018f, 0.012f, 1, Stuffs.Metal(EarthLight));
    }

    /// <summary>The lord's colours, on a cloth that is so many times as long in v as in u.</summary>
    static Stuff Colours(float longer) => new((_, uv) =>
    {
        // Both distances are counted in widths of the cloth, so the diamond keeps its shape on a
        // long banner.
        var off = new Vector2(uv.X - 0.5f, (uv.Y - 0.42f) * longer);
        // The sum of the two distances is the same all along a diamond: a full one within 0.08,
        // and a ring from 0.2 to 0.29.
        var knot = MathF.Abs(off.X) + MathF.Abs(off.Y) is < 0.08f or > 0.2f and < 0.29f;
        // The inner edge of the hem zigzags between 0.36 and 0.44 from the middle, four teeth to
        // each width of length.
        var hem = MathF.Abs(off.X) > 0.36f + 0.08f * MathF.Abs(uv.Y * longer * 4 % 1 * 2 - 1);
        return knot || hem ? BrassLight : Vermilion * 1.1f;
    });

    /// <summary>A swallow-tailed flag at a moment of its waving, from 0 to 1.</summary>
    public static Solid Flag(Vector3 top, float moment)
    {
        var cloth = new Solid();
        cloth.Sheet((down, along) =>
        {
            // The free end is cut back by a fifth in the middle row and not at all at the edges,
            // which makes the two tails.
            var reach = along * (1 - 0.2f * (1 - MathF.Abs(2 * down - 1)) * along * along);
            // The root makes the wave vanish at the pole, where reach is 0. One whole step of
            // moment is a full turn of the sine, so 0 and 1 give the same cloth and the waving can
            // repeat.
            var wave = MathF.Sin((reach * 1.4f + down * 0.3f - moment) * MathF.Tau) * MathF.Sqrt(reach);
            return top + new Vector3(2.5f * reach, 0.2f * wave - 0.35f * reach, -0.15f - 1.25f * down * (1 - 0.2f * reach) - 0.45f * reach * reach + 0.13f * wave);
        }, 8, 28, Colours(1.9f));
        return cloth;
    }
}
