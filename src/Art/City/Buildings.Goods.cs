/*
 * Draws the places where goods are won and stored: farm, lumber camp, quarry, iron mine and
 * warehouse. Each method lays its ground first, then sets buildings, stores and tools on it at
 * fixed coordinates, where z = 0 is the ground unless At lifts the frame. The grade g makes some
 * parts larger or more numerous and adds others from grade 2 or 3 on. WaterWheel, Scarecrow and
 * Ingots are helpers that build one object from a given spot. Many shapes meet by matching
 * numbers, so move such parts together.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

public static partial class Buildings
{
    static void Farm(Solid s, int g)
    {
        var look = Look.Of(g, BrownRoof, Jade);
        Vector3 soil = Mix(WoodLight, Earth, 0.5f);
        s.Yard(new(0.1f, 0.1f, 4.9f, 4.9f), soil);
        for (int row = 0; row < 7; row++)
            for (int i = 0; i < 9; i++)
            {
                float x = 0.45f + i * 0.31f, y = 0.45f + row * 0.6f;
                // Leaves room for the hut and the water wheel, as && binds before ||. The first
                // half drops the column at x = 2.93, the second those at 0.45 and 0.76, both from
                // row 4 (y = 2.85) on. That leaves 54 of 63 plants.
                if (x > 2.7f && y > 2.6f || x < 1 && y > 2.4f)
                    continue;
                // Rows 0 to 3 carry ripe ears and rows 4 to 6 are still green.
                var ear = row % 7 < 4 ? Mix(Brass, BrassLight, 0.55f) : GrassLight;
                s.Lathe(x, y, t => 0.17f * (1 - t * 0.5f), t => 0.42f * t, 6, 2, new Stuff((p, uv) => Mix(Grass, ear, uv.Y * 1.6f)));
                s.Ball(new(x, y, 0.44f), new(0.14f, 0.14f, 0.12f), ear, 6);
            }
        var hut = new Plot(3.1f, 3.1f, 4.6f, 4.5f);
        s.House(hut, 0, 1.0f, look, 0.8f);
        s.Door(hut, Wall.Front, 0.75f, 0, 0.45f, 0.7f, look);
        // Straw covers the hut at grade 1; from grade 2 on null is passed and no covering of its
        // own is named.
        s.GableRoof(hut.In(-0.1f, -0.3f), 0.95f, 1.1f, look, true, 0.25f, 0.08f, g == 1 ? Stuffs.Straw : null);
        Scarecrow(s, 1.7f, 2.1f);
        s.Haystack(3.9f, 2.3f, 0.5f);
        s.Haystack(4.4f, 1.5f, 0.38f);
        WaterWheel(s, 0.2f, 3.7f, 0.95f + 0.12f * g);
        if (g > 2)
        {
            s.Cylinder(3.6f, 0.9f, 0, 1, 0.42f, 0.42f, Stuffs.Planks(WoodLight));
            s.RoundRoof(3.6f, 0.9f, 0.62f, 0.95f, 0.7f, look, Stuffs.Straw);
        }
        s.FenceAround(new(0.15f, 0.15f, 4.85f, 4.85f), 0.4f);
    }

    static void WaterWheel(Solid s, float x, float y, float r)
    {
        // The hub sits at r + 0.1, so the rim clears the ground by 0.1 whatever the radius. The
        // paddles, the axle and the legs below use the same height.
        foreach (float d in new[] { 0, 0.42f })
            s.Wheel(x + d, y, r + 0.1f, r, false);
        for (int i = 0; i < 12; i++)
        {
            float a = i * MathF.Tau / 12;
            // Each paddle runs along x through both rims, which stand at x and x + 0.42, and juts
            // out 0.03 on either side.
            s.Bar(new(x - 0.03f, y + MathF.Cos(a) * r, r + 0.1f + MathF.Sin(a) * r), new(x + 0.45f, y + MathF.Cos(a) * r, r + 0.1f + MathF.Sin(a) * r), 0.07f, Stuffs.Timber(WoodLight * 1.2f), 4);
        }
        s.Bar(new(x - 0.2f, y, r + 0.1f), new(x + 0.7f, y, r + 0.1f), 0.09f, Stuffs.Timber(Wood), 6);
        // Two slanting legs on each side meet at the axle, just inside its ends at x - 0.2 and x +
        // 0.7.
        foreach (float d in new[] { -0.2f, 0.65f })
        {
            s.Bar(new(x + d, y - 0.5f, 0), new(x + d, y, r + 0.1f), 0.06f, Stuffs.Timber(Wood), 5);
            s.Bar(new(x + d, y + 0.5f, 0), new(x + d, y, r + 0.1f), 0.06f, Stuffs.Timber(Wood), 5);
        }
    }

    static void Scarecrow(Solid s, float x, float y)
    {
        s.Post(x, y, 0, 1.3f, 0.05f, Stuffs.Timber(Wood));
        s.Bar(new(x - 0.5f, y, 0.95f), new(x + 0.5f, y, 0.95f), 0.05f, Stuffs.Timber(Wood), 4);
        s.Lathe(x, y, t => 0.3f * (1 - t * 0.6f), t => 0.5f + 0.5f * t, 8, 2, Vermilion);
        s.Ball(new(x, y, 1.2f), new(0.16f), Parchment, 7);
        s.RoundRoof(x, y, 0.36f, 1.25f, 0.25f, Look.Of(1, Brass, Jade), Stuffs.Straw);
    }

    static void LumberCamp(Solid s, int g)
    {
        var look = Look.Of(g, BrownRoof, Jade);
        s.Yard(new(0.1f, 0.1f, 4.9f, 4.9f), Mix(Earth, Grass, 0.45f));
        s.LogPile(0.6f, 0.6f, 2.3f, 2 + g, 0.21f);
        var shed = new Plot(0.7f, 3.3f, 2.8f, 4.4f);
        // The shed has a wall along Y1 alone; the other sides stay open between the pillars.
        s.Box(shed.X0, shed.Y1 - 0.1f, 0, shed.X1, shed.Y1, 1.1f, Stuffs.Planks(WoodLight));
        s.Pillars(shed, 0, 1.1f, 1, Wood, 0.09f);
        s.GableRoof(shed.In(-0.1f, -0.35f), 1.05f, 1, look, true, 0.25f, 0.08f, g == 1 ? Stuffs.Planks(WoodLight) : null);
        s.Pine(4.2f, 4.2f, 1.35f, 1);
        s.Pine(3.3f, 4.5f, 1.1f, 2);
        s.Pine(4.5f, 3.1f, 1.15f, 3);
        s.Tree(3.6f, 3.5f, 0.9f, 4);
        s.Stump(3.7f, 2.2f);
        s.Stump(4.4f, 1.7f, 0.24f);
        s.Stump(4.2f, 0.7f);
        s.Log(new(3.2f, 1.1f, 0.42f), new(4, 1.6f, 0.42f), 0.16f);
        // An axe: the handle rises from the log and its upper end lies inside the flat metal ball
        // that serves as the blade.
        s.Bar(new(3.5f, 1.15f, 0.55f), new(3.75f, 1.0f, 1.2f), 0.04f, Stuffs.Timber(Wood), 4);
        s.Ball(new(3.76f, 1.0f, 1.2f), new(0.2f, 0.06f, 0.13f), Stuffs.Metal(Snow), 6);
        if (g > 2)
            s.Banner(0.3f, 0.3f, 2.3f, look.Cloth);
    }

    static void Quarry(Solid s, int g)
    {
        var stone = Mix(ParchmentLight, Hex(0xA5A39C), 0.6f);
        s.Yard(new(0.1f, 0.1f, 4.9f, 4.9f), Mix(EarthLight, Parchment, 0.4f));
        for (int i = 0; i < 7; i++)
        {
            // The rock face climbs with x: 0.2 for each step, a chance part on top, and 0.15 more
            // for each grade.
            float x = 0.7f + 0.58f * i, h = 0.8f + 0.2f * i + 0.7f * Chance.At(i, 7) + 0.15f * g;
            // i % 3 moves the near edge from 3.7 to 3.35 to 3.0 and back, so the face is broken
            // and not one flat wall.
            s.Box(x - 0.45f, 3.7f - 0.35f * (i % 3), 0, x + 0.35f, 4.8f, h, Stuffs.Blocks(stone * (0.92f + 0.1f * Chance.At(i, 3)), 0.9f, 0.5f), GrassLight * 0.9f);
        }
        for (int i = 0; i < 3 + g; i++)
        {
            float x = 1.2f + i % 3 * 0.75f, y = 0.5f + i / 3 * 0.72f;
            s.Box(x, y, 0, x + 0.6f, y + 0.55f, 0.45f, stone, stone * 1.08f);
            // The upper layer has g blocks over 3 + g lower ones, so each upper block has one
            // beneath it. Grade 1 gives four below and one above.
            if (i < g)
                s.Box(x + 0.12f, y + 0.1f, 0.45f, x + 0.62f, y + 0.55f, 0.85f, stone * 0.96f, stone * 1.08f);
        }
        var wood = Stuffs.Timber(WoodLight);
        // Three legs meet at (1, 2.4, 3.6). The boom below passes close by that point: at x = 1 it
        // is at about y = 2.37, z = 3.55.
        foreach (var (x, y) in new[] { (0.5f, 2.2f), (1.5f, 2.2f), (1, 3.0f) })
            s.Bar(new(x, y, 0), new(1, 2.4f, 3.6f), 0.09f, wood, 5);
        s.Bar(new(2.1f, 3.0f, 3.0f), new(-0.5f, 1.5f, 4.3f), 0.09f, wood, 5);
        // The rope drops from near the boom's end to 2.6, the top of the hanging block. Change the
        // three together, or the block floats.
        s.Bar(new(-0.45f, 1.53f, 4.25f), new(-0.45f, 1.53f, 2.6f), 0.03f, Parchment, 4);
        s.Box(-0.8f, 1.25f, 2.0f, -0.1f, 1.8f, 2.6f, stone, stone * 1.1f);
        if (g > 1)
            s.Cart(3.5f, 0.5f, stone);
        if (g > 2)
            s.Flag(4.3f, 4.4f, 2, 1.8f, Vermilion);
    }

    static void IronMine(Solid s, int g)
    {
        var rock = Mix(Earth, Hex(0x77757A), 0.6f);
        s.Yard(new(0.1f, 0.1f, 4.9f, 4.9f), Mix(Earth, Lacquer, 0.15f));
        s.Boulder(2.6f, 3.6f, 1.55f, rock, 3, 1.45f);
        s.Boulder(1.2f, 3.9f, 1.0f, rock * 0.95f, 4, 1.1f);
        s.Boulder(4.0f, 3.9f, 0.95f, rock * 1.05f, 5, 1.2f);
        s.Boulder(3.9f, 2.7f, 0.6f, rock, 6);
        s.Boulder(1.2f, 2.7f, 0.55f, rock, 8);
        var mouth = new Plot(1.95f, 1.9f, 3.25f, 3.5f);
        s.Box(mouth.X0, mouth.Y0, 0, mouth.X1, mouth.Y1, 1.35f, Stuffs.Timber(Wood), Stuffs.Planks(WoodLight));
        s.OnWall(mouth, Wall.Front, 0.65f, 0, 0.95f, 1.1f, Ink, 0.02f);
        s.Frame(mouth, 0, 1.35f, Stuffs.Timber(WoodLight), 1.3f, 0.13f);
        s.Lantern(2.0f, 1.65f, 1.1f, 0.13f);
        // The rails lead along y into the mouth. The sleepers, the wagon and its ore are centred
        // on x = 2.6, midway between them.
        foreach (float x in new[] { 2.4f, 2.8f })
            s.Bar(new(x, 0.3f, 0.08f), new(x, 1.9f, 0.08f), 0.04f, Stuffs.Metal(Hex(0x77757A)), 4);
        for (int i = 0; i < 5; i++)
            s.Box(2.2f, 0.4f + i * 0.32f, 0.05f, 3.0f, 0.5f + i * 0.32f, 0.09f, Wood);
        s.Box(2.25f, 0.6f, 0.2f, 2.95f, 1.35f, 0.65f, Stuffs.Planks(WoodLight * 0.9f));
        s.Ball(new(2.6f, 0.97f, 0.65f), new(0.32f, 0.34f, 0.25f), Stuffs.Metal(Mix(IndigoDark, IndigoLight, 0.45f)), 7, 0.3f);
        Ingots(s, 0.5f, 0.7f, 1 + g);
        // The four legs of the winding tower lean in. The x offset from 2.6 shrinks to 0.45 of
        // itself, so 1.9 ends at 2.285 and 3.3 at 2.915, under the two wheels.
        foreach (var (x, y) in new[] { (1.9f, 3.2f), (3.3f, 3.2f), (1.9f, 4.4f), (3.3f, 4.4f) })
            s.Bar(new(x, y, 1), new(2.6f + (x - 2.6f) * 0.45f, 3.8f, 3.9f), 0.09f, Stuffs.Timber(WoodLight), 5);
        s.Wheel(2.6f, 3.75f, 4.1f, 0.62f);
        s.Wheel(2.6f, 3.9f, 4.1f, 0.62f);
        if (g > 1)
            s.Cart(3.4f, 0.8f, Mix(IndigoDark, IndigoLight, 0.4f));
        if (g > 2)
            s.Flag(0.5f, 2.2f, 0, 2.2f, Vermilion);
    }

    /// <summary>
    /// Stacks ingots in a triangle: each row has one fewer than the row below and starts 0.17
    /// further on, half the step of 0.34, so an ingot bridges the gap beneath it. Two rows make 3
    /// ingots and four rows make 10; with zero rows nothing is drawn.
    /// </summary>
    static void Ingots(Solid s, float x, float y, int rows)
    {
        for (int row = 0; row < rows; row++)
            for (int i = 0; i < rows - row; i++)
                s.Box(x + row * 0.17f + i * 0.34f, y, row * 0.2f, x + row * 0.17f + i * 0.34f + 0.29f, y + 0.75f, row * 0.2f + 0.19f, Stuffs.Metal(Mix(IndigoLight, Snow, 0.45f)));
    }

    static void Warehouse(Solid s, int g)
    {
        var look = Look.Of(g, BrownRoof, Brass);
        s.Plinth(new(0.2f, 0.2f, 4.8f, 4.8f), 0.2f);
        // The frame is lifted by the plinth's height, so zero inside is the top of the plinth.
        s.At(0, 0, 0.2f, () =>
        {
            (float X, float Y, float R)[] silos = [(1.4f, 3.5f, 1.0f), (3.6f, 3.5f, 1.0f), (3.6f, 1.3f, 0.85f)];
            for (int i = 0; i < silos.Length; i++)
            {
                var (x, y, r) = silos[i];
                // The third silo is 0.4 lower than the others: at grade 1 they measure 1.9, 1.9
                // and 1.5.
                float h = 1.7f + 0.2f * g - (i == 2 ? 0.4f : 0);
                // Timber bands at the foot, the top and just above the middle; between them a
                // cosine ripples the plaster between 0.9 and 1 of its brightness.
                s.Sheet((u, t) => new(x + r * MathF.Cos(u * MathF.Tau), y + r * MathF.Sin(u * MathF.Tau), h * t), 28, 1, new Stuff((_, uv) => uv.Y is < 0.12f or > 0.9f || uv.Y is > 0.5f and < 0.57f ? look.Timber : look.Plaster * (0.95f + 0.05f * MathF.Cos(uv.X * 180))));
                // The roof starts 0.05 below the wall's top, which hides the joint.
                s.RoundRoof(x, y, r + 0.35f, h - 0.05f, 1.15f, look, g == 1 ? Stuffs.Straw : null);
                s.Finial(x, y, h + 1.08f, look, 0.6f);
                // A flat door before a round wall. With r = 1 the wall at x - 0.55 is about 0.84
                // from the centre line and the board 0.99, so the board stays outside the curve.
                s.Board(new(x - 0.55f, y - r * 0.99f, 0), new(x + 0.05f, y - r * 1.04f, 0), new(x + 0.05f, y - r * 1.04f, 0.85f), new(x - 0.55f, y - r * 0.99f, 0.85f), Stuffs.Planks(WoodLight));
            }
            s.Crate(0.5f, 0.6f, 0.6f);
            s.Crate(1.2f, 0.5f, 0.5f);
            s.Crate(0.65f, 0.7f, 0.45f, 0.5f);
            for (int i = 0; i < 2 + g; i++)
                s.Ball(new(0.6f + i * 0.42f, 1.7f - i % 2 * 0.25f, 0.18f), new(0.25f, 0.2f, 0.22f), Parchment * 0.95f, 8, 0.1f);
            if (g > 1)
                s.Barrel(2.2f, 0.6f, 0.25f);
        });
    }
}
