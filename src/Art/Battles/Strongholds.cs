using Marrowgate.Art.City;
using Marrowgate.Art.Field;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Battles;

/// <summary>What is built on a siege map, each with its middle on (0, 0). Gates look along x.</summary>
public static class Strongholds
{
    const float WallHeight = 2.1f;
    const int Hall = 1, GoldenHall = 1002, Dwelling = 10, Barracks = 13, ArcheryRange = 14, Stable = 15, Workshop = 16;

    static readonly Buildings.WallLook Grey = Buildings.WallLooks[0];
    static readonly Buildings.WallLook Blue = Grey with { Roof = Mix(Indigo, IndigoLight, 0.3f), Cloth = IndigoLight };
    /// <summary>Turns what looks toward the lower left to the lower right, and keeps both of its finished sides in view.</summary>
    static readonly Matrix4x4 AlongX = new(0, -1, 0, 0, -1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1);

    /// <summary>A moat, walls with two gates, and a street from one to the other. Rank: 0 a town, 2 the capital.</summary>
    public static void City(Solid s, float half, int rank)
    {
        var (r, look) = (half - 1.2f, Buildings.WallLooks[rank / 2]);
        s.Box(-half, -half, 0, half, half, 0.03f, Stuffs.Stone);
        s.Box(-half + 0.2f, -half + 0.2f, 0, half - 0.2f, half - 0.2f, 0.05f, Stuffs.Water(Water));
        s.Box(-r, -r, 0, r, r, 0.07f, Mix(EarthLight, Parchment, 0.3f));
        s.Box(-half, -1.2f, 0, half, 1.2f, 0.14f, Stuffs.Paving(Mix(Parchment, Snow, 0.15f)));
        Enclose(s, r, WallHeight + 0.2f * rank, look, 1 + rank, 1.35f);
        foreach (var side in new[] { -1, 1 })
            Gate(s, side * (r - 0.7f), 1.45f + 0.1f * rank, 2 + Math.Min(1, rank), look);
        var court = 2.9f + 0.75f * rank;
        s.Box(-court - 0.5f, -court - 0.5f, 0, court + 0.5f, court + 0.5f, 0.15f, Stuffs.Paving(Mix(Parchment, Snow, 0.15f)));
        s.Within(AlongX, () => Sites.Put(s, rank == 2 ? GoldenHall : Hall, 2 + Math.Min(1, rank), 0, 0, court / 4));
        Quarters(s, r - 1.3f, court + 0.4f, rank);
    }

    /// <summary>Houses, here and there a hall or a tree, on both sides of the street.</summary>
    static void Quarters(Solid s, float r, float court, int rank)
    {
        int[] halls = [18, 20, 21, 22, 23, 17, 11];
        var count = (int)(2 * r / 2.65f);
        var lot = 2 * r / count;
        for (var i = 0; i < count * count; i++)
        {
            var (x, y, luck) = (-r + lot * (i % count + 0.5f), -r + lot * (i / count + 0.5f), Chance.At(i, rank, 3));
            if (MathF.Abs(y) < 2.1f || MathF.Max(MathF.Abs(x), MathF.Abs(y)) < court + lot * 0.3f)
                continue;
            var type = luck < 0.3f ? halls[i % halls.Length] : Dwelling;
            if (luck > 0.84f)
                s.Tree(x, y, 1.5f, i, i % 2 == 0 ? Mix(VermilionLight, Snow, 0.55f) : null);
            else
                Sites.Put(s, type, Math.Min(3, 1 + (rank + i % 3 + 1) / 2), x, y, lot * 0.95f / Buildings.All[type].Size);
        }
    }

    /// <summary>A great gate between two towers. It reaches along y.</summary>
    public static void Checkpoint(Solid s, float half)
    {
        Buildings.Rampart(s, new(-1.3f, -half, 1.3f, half), WallHeight + 1, Grey);
        Gate(s, 0, 2.1f, 3, Grey);
        foreach (var side in new[] { -1, 1 })
        {
            Tower(s, 0, side * (half - 1.4f), 1.6f, 3, Grey);
            s.Flag(0.9f, side * 5.6f, WallHeight + 1, 2.6f, Vermilion, 1.5f);
        }
    }

    /// <summary>Where a union's troops gather.</summary>
    public static void Fortress(Solid s, float half)
    {
        var r = half - 0.6f;
        s.Yard(new(-r, -r, r, r), Mix(EarthLight, Parchment, 0.25f));
        s.Box(-2, -1, 0, half, 1, 0.1f, Stuffs.Paving(Mix(Parchment, Earth, 0.1f)));
        Enclose(s, r, 1.5f, Blue, 1, 1.15f);
        Gate(s, r - 0.5f, 1.2f, 2, Blue);
        s.Within(AlongX, () => Sites.Put(s, Barracks, 3, 0, 2.7f, 0.95f));
        Sites.Put(s, Stable, 2, 2.2f, 3.7f, 0.72f);
        Sites.Put(s, ArcheryRange, 2, 2.2f, -3.4f, 0.7f);
        Sites.Put(s, Workshop, 2, -3.2f, -4, 0.6f);
        s.Flag(-4, 4.4f, 0, 5, IndigoLight, 2);
    }

    /// <summary>A stretch of the long wall from (0, 0) toward the higher y, with a tower at its near end.</summary>
    public static void LongWall(Solid s, float length)
    {
        Buildings.Rampart(s, new(-0.9f, 1.3f, 0.9f, length - 1.3f), WallHeight, Grey);
        Buildings.Rampart(s, new(-1.35f, -1.3f, 1.35f, 1.3f), WallHeight + 1, Grey);
        s.Flag(0, 0, WallHeight + 1, 2.2f, Vermilion, 1.3f);
    }

    static void Enclose(Solid s, float r, float height, Buildings.WallLook look, int grade, float towers)
    {
        const float thick = 1.1f;
        foreach (var side in new Plot(-r, -r, r, r).Sides(thick))
            Buildings.Rampart(s, side, height, look);
        foreach (var (x, y) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            Tower(s, x * (r - thick / 2), y * (r - thick / 2), towers, grade, look);
    }

    static void Tower(Solid s, float x, float y, float size, int grade, Buildings.WallLook look) =>
        s.Within(Matrix4x4.CreateTranslation(-1, -1, 0) * Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, y, 0), () => Buildings.WatchTower(s, grade, look));

    static void Gate(Solid s, float x, float size, int grade, Buildings.WallLook look) =>
        s.Within(Matrix4x4.CreateTranslation(-2, -2, 0) * AlongX * Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, 0, 0), () => Buildings.Gate(s, grade, look));
}
