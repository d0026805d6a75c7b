/*
 * Draws flower beds. Each kind of flower hands Bed a rim colour and a callback; Bed builds the box
 * and its soil, then calls back nine times with a position and an index. The callback puts one
 * plant together, often from the shared parts: Full for round blooms, Blades for leaves, Star for
 * open heads. The index picks colours and seeds, so neighbours differ.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Flower beds: each flower has its own height and head.</summary>
public static partial class Buildings
{
    /// <summary>
    /// In Bed's grid i % 3 is the column, so the paler blooms 0, 3 and 6 form one line at x = 0.54.
    /// </summary>
    static void Peonies(Solid s, int g) => Bed(s, Vermilion, (x, y, i) => Full(s, x, y, 0.34f, 0.2f, i % 3 == 0 ? Mix(VermilionLight, Snow, 0.35f) : VermilionLight));

    /// <summary>
    /// On a grid three wide, i % 2 gives a chequered pattern: plain gold at the corners and centre
    /// (0, 2, 4, 6, 8), pale between.
    /// </summary>
    static void Chrysanthemums(Solid s, int g) => Bed(s, Brass, (x, y, i) => Full(s, x, y, 0.4f, 0.16f, i % 2 == 0 ? Gold : Mix(Gold, Snow, 0.6f)));

    static void Orchids(Solid s, int g) => Bed(s, Jade, (x, y, i) =>
    {
        Blades(s, x, y, 0.42f, i);
        foreach (var k in new[] { 0, 1, 2 })
            s.Ball(new(x + 0.1f * k - 0.08f, y - 0.05f, 0.42f + 0.07f * k), new(0.065f), Mix(Rarity[3], Snow, 0.45f), 6);
    });

    static void Azaleas(Solid s, int g) => Bed(s, Vermilion, (x, y, i) => s.Bush(x, y, 0.3f, Mix(Rarity[3], VermilionLight, 0.65f), i));

    static void WhitePeonies(Solid s, int g) => Bed(s, Jade, (x, y, i) => Full(s, x, y, 0.36f, 0.19f, i % 3 == 1 ? Mix(Snow, VermilionLight, 0.25f) : Snow));

    static void Roses(Solid s, int g) => Bed(s, Wood, (x, y, i) =>
    {
        s.Bush(x, y, 0.24f, VermilionLight, i);
        s.Ball(new(x, y - 0.08f, 0.36f), new(0.1f), Vermilion, 7);
    });

    static void Daffodils(Solid s, int g) => Bed(s, IndigoLight, (x, y, i) => { Blades(s, x, y, 0.32f, i); Star(s, x, y, 0.42f, Snow, Gold); });

    static void Irises(Solid s, int g) => Bed(s, Indigo, (x, y, i) => { Blades(s, x, y, 0.5f, i); Star(s, x, y, 0.6f, Mix(IndigoLight, Rarity[3], 0.4f), Gold); });

    static void Sunflowers(Solid s, int g) => Bed(s, Brass, (x, y, i) =>
    {
        // Stem, leaf and head are all placed by h, so the leaf stays at half height however tall
        // the flower grows.
        var h = 0.75f + 0.25f * Chance.At(i, 7);
        s.Bar(new(x, y, 0.1f), new(x, y, h), 0.035f, Stuffs.Timber(Grass), 5);
        s.Ball(new(x + 0.1f, y, h * 0.5f), new(0.13f, 0.07f, 0.04f), GrassLight, 6);
        // The head is a disc in its own x-z plane, turned to the viewer first and then moved to
        // the stem's top. Its centre lies 0.05 further out than its rim, which makes it bulge. The
        // brightness wave belongs to the petal branch alone; the dark heart stays even.
        s.Within(ToViewer * Matrix4x4.CreateTranslation(x, y, h), () => s.Sheet((u, t) => new(0.23f * t * MathF.Cos(u * MathF.Tau), -0.05f - 0.05f * (1 - t), 0.23f * t * MathF.Sin(u * MathF.Tau)), 16, 4, new Stuff((_, uv) => uv.Y < 0.42f ? Mix(Wood, Lacquer, 0.3f) : Mix(Rarity[4], Gold, 0.35f) * (1.4f - 0.2f * MathF.Cos(uv.X * MathF.Tau * 12)))));
    });

    /// <summary>Rows for the healers: every row another plant.</summary>
    static void Herbs(Solid s, int g)
    {
        Vector3[] plants = [JadeLight, GrassLight, Mix(Rarity[3], Snow, 0.4f)];
        // i / 3 is the row, 0 to 2, so plants needs three colours. Plants 3 to 5, the middle row,
        // get blades as well.
        Bed(s, Jade, (x, y, i) => { s.Bush(x, y, 0.2f, plants[i / 3], i); if (i / 3 == 1) Blades(s, x, y, 0.4f, i); });
    }

    /// <summary>A raised bed with nine plants.</summary>
    static void Bed(Solid s, Vector3 rim, Action<float, float, int> plant)
    {
        s.Box(0.18f, 0.18f, 0, 1.82f, 1.82f, 0.18f, Stuffs.Blocks(Mix(Parchment, rim, 0.3f), 0.4f, 0.18f), Mix(Parchment, rim, 0.2f));
        s.Box(0.3f, 0.3f, 0.18f, 1.7f, 1.7f, 0.2f, Wood);
        // Index 0 lands at (0.54, 1.46), 4 at (1, 1) and 8 at (1.46, 0.54). The frame starts at
        // 0.14, below the soil's top at 0.2, so that stems are rooted and do not float.
        s.At(0, 0, 0.14f, () => { for (var i = 0; i < 9; i++) plant(0.54f + i % 3 * 0.46f, 1.46f - i / 3 * 0.46f, i); });
    }

    static void Full(Solid s, float x, float y, float height, float r, Vector3 colour)
    {
        // The cast to int cuts towards zero, which would make the cell around zero twice as wide;
        // adding 900 keeps the numbers positive.
        s.Ball(new(x, y, height * 0.42f), new(0.2f, 0.2f, 0.16f), new Stuff((p, _) => Mix(Grass * 0.85f, GrassLight, Chance.At((int)(p.X * 12 + 900), (int)(p.Y * 12 + 900)))), 8, 0.25f);
        s.Ball(new(x, y, height), new(r, r, r * 0.75f), new Stuff((_, uv) => colour * ((int)(uv.X * 10 + uv.Y * 5) % 2 == 0 ? 1 : 0.86f)), 10, 0.1f);
    }

    static void Blades(Solid s, float x, float y, float height, int seed)
    {
        for (var k = 0; k < 6; k++)
        {
            // Six steps of 1.05 radians come to about a full turn, and the seed turns the whole
            // tuft. Below, t * t bends the blade outwards while its height grows evenly.
            float a = k * 1.05f + seed;
            s.Bar(t => new(x + 0.17f * t * t * MathF.Cos(a), y + 0.17f * t * t * MathF.Sin(a), height * t), 0.03f, 0.012f, 4, Mix(Grass, GrassLight, k / 6f), 4);
        }
    }

    static void Star(Solid s, float x, float y, float z, Vector3 petals, Vector3 heart)
    {
        // 1.257 is a fifth of a full turn in radians; another number of petals needs another
        // angle.
        for (var k = 0; k < 5; k++)
            s.Ball(new(x + 0.09f * MathF.Cos(k * 1.257f), y + 0.09f * MathF.Sin(k * 1.257f), z), new(0.07f, 0.07f, 0.045f), petals, 6);
        s.Ball(new(x, y, z + 0.05f), new(0.05f), heart, 6);
    }
}
