using Marrowgate.Art.City;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Title;

/// <summary>
/// The city of the title: what the player's may become, built of the same houses. The wall runs along x with the gate at 0; the
/// town climbs a hill behind it. The upper left of the picture stays free for the game's name, the right third for the login.
/// </summary>
sealed partial class Capital
{
    static readonly Vector3 Blossom = Mix(VermilionLight, Snow, 0.55f);
    static readonly Vector2 Palace = Eye.Spot(728, 112);

    readonly List<(Vector2 Place, float Room)> _taken = [];

    public Solid Solid { get; } = new();
    /// <summary>Light that has no lantern.</summary>
    public List<Lamp> Lamps { get; } = [];

    public Capital()
    {
        Wall();
        Gate();
        Bridge();
        Procession();
        Hill();
        Landmarks();
        Town();
        Moat();
    }

    void Put(Vector2 at, float z, float size, Action build, float turn = 0) =>
        Solid.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(at.X, at.Y, z), build);

    // ---------- behind the wall ----------
    static float Rise(Vector2 at) => 9.5f * MathF.Exp(-Vector2.DistanceSquared(at, Palace) / 1100) + Math.Clamp((at.Y - 6) * 0.07f, 0, 2.2f);

    void Hill() => Solid.Sheet((u, t) =>
    {
        var at = new Vector2(-190 + 270 * u, 1 + 110 * t);
        return new(at, Rise(at));
    }, 90, 36, Grass * 0.6f);

    /// <summary>A building on a terrace that reaches down into the slope.</summary>
    void Build(int type, int grade, Vector2 at, float size, float terrace = 0.2f)
    {
        var (structure, z) = (Buildings.All[type], Rise(at) + terrace);
        var half = structure.Size * size / 2;
        Solid.Box(at.X - half, at.Y - half, 0, at.X + half, at.Y + half, z, Brick);
        Put(at - new Vector2(half), z, size, () => structure.Build(Solid, grade));
        _taken.Add((at, half * 1.1f));
    }

    void Landmarks()
    {
        Build(1, 3, Palace, 2.05f, 2.6f);
        Build(23, 3, Eye.Spot(612, 118), 1.35f, 0.8f);
        Build(9, 3, Eye.Spot(870, 104), 1.5f, 1);
        Build(18, 3, Eye.Spot(680, 80), 1.1f);
        Build(11, 3, Eye.Spot(1040, 92), 1.5f, 1);
        Build(23, 3, Eye.Spot(1245, 84), 1.5f, 1);
        var pagoda = Eye.Spot(70, 124);
        Put(pagoda, Rise(pagoda), 1.35f, () => Solid.Pagoda(new(-2.2f, -2.2f, 2.2f, 2.2f), 0, 7, Look.Of(3, IndigoDark, Vermilion), 1.3f, 0.22f));
        _taken.Add((pagoda, 3));
    }

    void Town()
    {
        Vector3[] roofs = [Mix(Indigo, Earth, 0.25f), Mix(Indigo, IndigoLight, 0.3f), Mix(IndigoDark, JadeDark, 0.4f), Mix(JadeDark, Earth, 0.2f), Mix(IndigoDark, Earth, 0.4f)];
        for (var i = 0; i < 3600; i++)
        {
            var at = Eye.Spot(-40 + 1360 * Chance.At(i, 1), 42 + 95 * Chance.At(i, 2));
            var (tree, z) = (i % 4 == 0, Rise(at));
            var room = tree ? 1.1f : 1.8f;
            if (at.Y is < 8 or > 100 || _taken.Exists(other => Vector2.Distance(other.Place, at) < other.Room + room))
                continue;
            _taken.Add((at, room));
            if (tree)
                Put(at, z, 1, () => Solid.Tree(0, 0, 1.7f + 0.7f * Chance.At(i, 3), i, i % 12 == 0 ? Blossom : null));
            else
                Put(at, z + 0.3f, 0.92f, () => House(Look.Of(2, roofs[i % roofs.Length], Vermilion) with { Trim = Earth }, Chance.At(i, 4) < 0.4f));
        }
    }

    void House(Look look, bool tall)
    {
        var plot = new Plot(-1.5f, -1.1f, 1.5f, 1.1f);
        Solid.Box(plot.X0, plot.Y0, -2, plot.X1, plot.Y1, 0, Brick);
        if (tall)
            Solid.Pagoda(plot, 0, 2, look, 1.35f, 0.2f);
        else
            Solid.Hall(plot, 0, 1.6f, 1.2f, look, 3, 2, Roof.Hip);
        Solid.Lantern(plot.X1 + 0.3f, plot.Y0 - 0.4f, 1.1f);
    }

    // ---------- before it ----------
    void Moat()
    {
        Boat(Eye.Spot(660, 34), 0.5f);
        Boat(Eye.Spot(905, 36), 3.3f);
        for (var i = 0; i < 26; i++)
            Put(Eye.Spot(400 + 640 * Chance.At(i, 41), 27 + 12 * Chance.At(i, 42)), Evening.WaterLevel, 1, () =>
            {
                Solid.Cylinder(0, 0, 0, 0.06f, 0.12f, 0.2f, VermilionLight, null, 7);
                Solid.Lantern(0, 0, 0.13f, 0.09f);
            });
        foreach (var (x, type, size) in new[] { (-24f, 702, 2f), (-13.5f, 703, 1.7f), (9.2f, 703, 1.7f), (19.5f, 702, 1.8f), (24, 703, 1.6f), (-38, 703, 2), (-52, 702, 2.2f) })
            Put(new(x - size, -2 - size), 0, size, () => Buildings.All[type].Build(Solid, 1));
        NearBank();
    }

    void Boat(Vector2 at, float turn) => Put(at, Evening.WaterLevel - 0.12f, 1.25f, () =>
    {
        Solid.Boat();
        Solid.LanternPost(-1.15f, 0, 1.1f);
    }, turn);

    /// <summary>Rocks and a tree in flower close the lower right corner.</summary>
    void NearBank()
    {
        for (var i = 0; i < 22; i++)
        {
            var at = Eye.Spot(1010 + 300 * Chance.At(i, 51), 22.5f + 3.5f * Chance.At(i, 52));
            Solid.Boulder(at.X, at.Y, 0.5f + 0.6f * Chance.At(i, 53), Mix(Earth, IndigoDark, 0.5f), i, 0.8f, Evening.WaterLevel);
        }
        Put(Eye.Spot(1225, 25), -0.6f, 1, () =>
        {
            Solid.Bar(t => new(-0.9f * t * t, 0, 3 * t), 0.24f, 0.1f, 8, Wood);
            for (var i = 0; i < 60; i++)
            {
                var tip = new Vector3(-3.2f + 4.6f * Chance.At(i, 61), 2 * Chance.At(i, 62) - 1, 2.3f + 1.9f * Chance.At(i, 63));
                Solid.Bar(t => Vector3.Lerp(new(-0.2f, 0, 1.5f), tip, t) + Vector3.UnitZ * (0.3f * MathF.Sin(t * 3)), 0.04f, 0.012f, 6, Wood);
                Solid.Leaves(tip, new(0.17f + 0.2f * Chance.At(i, 64)), Mix(Blossom, VermilionLight, 0.5f), Mix(Blossom, Snow, 0.4f), i, 0.055f);
            }
        });
        Put(Eye.Spot(1075, 23.5f), -0.5f, 1.1f, () => Buildings.All[302].Build(Solid, 1));
    }
}
