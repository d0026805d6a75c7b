/*
 * Covers the painted world map with mountains and trees, set down from a few pictures baked once.
 * Paint runs RaiseMountains first, because PlantWoods reads the peaks it records to keep trees off
 * the slopes. Both add to one list, which is drawn only when it is complete. The lists are not
 * emptied afterwards, so each painting takes a new instance, as RealmPictures.Land does.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Realm;

/// <summary>Woods and mountains of the world. A few of each are painted once and then set down many times: a solid for each would take minutes.</summary>
public sealed class RealmGrowth(RealmGround ground)
{
    sealed record Stamp(SKImage Picture, Vector2 Size);

    /// <summary>For each region: how much of it is wood, how much of that fir, how much is in bloom or in autumn, and how much is mountain.</summary>
    static readonly (float Woods, float Firs, float Coloured, float Mountains)[] Regions =
        [(0.46f, 0.7f, 0, 0.42f), (0.58f, 0.3f, 0.25f, 0.26f), (0.42f, 0.3f, 0.5f, 0.3f), (0.36f, 0.2f, 0.15f, 0.2f), (0.44f, 0.4f, 0.15f, 0.36f), (0.26f, 0.6f, 0.3f, 0.62f)];

    readonly List<(Vector2 At, Stamp Stamp, float Scale)> placed = [];
    readonly List<(Vector2 At, float Radius)> peaks = [];

    public void Paint(SKCanvas canvas)
    {
        RaiseMountains();
        PlantWoods();
        var smooth = new SKSamplingOptions(SKCubicResampler.CatmullRom);
        // A smaller y is drawn first, so what stands lower on the map covers what is behind it.
        // The sort is stable: at an equal y a mountain, placed earlier, stays under a tree.
        foreach (var (at, stamp, scale) in placed.OrderBy(thing => thing.At.Y))
        {
            var size = stamp.Size * scale;
            canvas.DrawImage(stamp.Picture, SKRect.Create(at.X - size.X / 2, at.Y - size.Y / 2, size.X, size.Y), smooth);
        }
    }

    static Stamp[] Stamps(int count, float zoom, Vector2 size, Action<Solid, int> build) => [.. Enumerable.Range(0, count).Select(seed =>
    {
        using var picture = Miniatures.Centred("", () => Solid.Of(s => build(s, seed)), zoom, size).Bake();
        return new Stamp(SKImage.FromBitmap(picture), size);
    })];

    void RaiseMountains()
    {
        const float widest = 46;
        Stamp[] Range(Vector3 foot) => Stamps(3, 0.5f, new(150, 130), (s, seed) =>
        {
            s.Hill(0, 0, 4.6f, 6.4f + seed * 0.5f, foot, 11 + seed * 7);
            s.Hill(seed == 1 ? 1.9f : -2.2f, seed == 1 ? 1.2f : -1.6f, 3, 3.6f, foot, 5 + seed);
        });
        var (green, dry) = (Range(RealmGround.Meadow), Range(Mix(RealmGround.Meadow, EarthLight, 0.65f)));
        for (var i = 0; i < 9000; i++)
        {
            // Radii shrink from 46 to about 21 as i grows, so great mountains claim their room
            // first and small ones fill the gaps; at i = 4500 the radius is 33.35.
            var (at, radius) = (Spot(i, 11), widest * (1 - 0.55f * i / 9000));
            var region = RealmGround.RegionAt(at);
            if (Chance.Cloud(at.X / 150, at.Y / 110, 31) > Regions[region].Mountains || !HasRoom(at, radius * 0.8f) || UnderPeak(at, radius * 0.3f))
                continue;
            peaks.Add((at, radius * 0.75f));
            placed.Add((at, (region == 5 ? dry : green)[i % green.Length], radius / widest));
        }
    }

    void PlantWoods()
    {
        const float apart = 6.5f;
        Vector2 size = new(44, 52);
        Stamp[] Trees(Vector3? leaf) => Stamps(3, 0.42f, size, (s, seed) => s.Tree(0, 0, 1, seed * 5, leaf));
        var (firs, green) = (Stamps(3, 0.42f, size, (s, seed) => s.Pine(0, 0, 1, seed * 3)), Trees(null));
        var (blooming, autumn) = (Trees(Mix(VermilionLight, Snow, 0.55f)), Trees(Mix(Brass, Vermilion, 0.28f)));
        HashSet<(int, int)> grown = [];
        for (var i = 0; i < 70_000; i++)
        {
            var at = Spot(i, 21);
            var region = RealmGround.RegionAt(at);
            var (woods, firShare, coloured, _) = Regions[region];
            var thin = 0.7f * Chance.Cloud(at.X / 85, at.Y / 60, 23) + 0.3f * Chance.Cloud(at.X / 28, at.Y / 22, 24);
            var standsAlone = i % 170 == 0;
            // A lone tree is spared only the density test. The cell is claimed last, so a spot
            // refused for another reason doesn't use it up. Cells are 8.125 by 6.5 units: (20, 20)
            // falls in (2, 3).
            if (thin > woods - 0.06f * Chance.At(i, 3) && !standsAlone || !ground.IsFree(at) || UnderPeak(at, 0) || !grown.Add(((int)(at.X / (apart * 1.25f)), (int)(at.Y / apart))))
                continue;
            // Firs are settled first. The test for zero keeps coloured trees out of region 0 even
            // where the noise falls to zero or below.
            var kind = Chance.Cloud(at.X / 70, at.Y / 55, 4) + 0.2f * (Chance.At(i, 7) - 0.5f) < firShare ? firs
                : Chance.Cloud(at.X / 30, at.Y / 24, 6) + 0.3f * (Chance.At(i, 8) - 0.5f) > coloured || coloured == 0 ? green
                : region is 2 or 5 ? autumn : blooming;
            placed.Add((at, kind[i % kind.Length], 0.75f + 0.25f * Chance.At(i, 5)));
        }
    }

    static Vector2 Spot(int i, int seed) => new(PlaceRow.MapWidth * Chance.At(i, seed), PlaceRow.MapHeight * Chance.At(i, seed + 1));

    /// <summary>
    /// Stretching y makes the footprint an ellipse: a peak of radius 34.5 reaches 34.5 units
    /// sideways but only about 25.6 up and down.
    /// </summary>
    bool UnderPeak(Vector2 at, float radius) => peaks.Exists(peak => ((peak.At - at) * new Vector2(1, 1.35f)).Length() < peak.Radius + radius);

    /// <summary>
    /// Tries twelve points on a flattened ring and twelve more at half its radius.
    /// </summary>
    bool HasRoom(Vector2 at, float radius) => Enumerable.Range(0, 24).All(i =>
        ground.IsFree(at + new Vector2(MathF.Cos(i * MathF.Tau / 12), MathF.Sin(i * MathF.Tau / 12) * 0.72f) * (i < 12 ? radius : radius / 2)));
}
