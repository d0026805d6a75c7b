/*
 * Builds the whole city into one Solid and a list of lamps, both filled by the constructor. Put
 * sets an action's shapes at a place, height, size and turn, and Rise gives the height of the
 * hill, for the ground and the buildings alike. Circles of used ground are kept in _taken:
 * Landmarks enters its own first, and Town then sets houses and trees where room is left, so
 * Landmarks must run before Town.
 */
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
    /// <summary>
    /// Also the middle of the hill, as Rise falls off around it: moving the palace moves the
    /// hilltop too.
    /// </summary>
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

    /// <summary>
    /// Scale, turn, then move: in another order the place itself would be scaled or swung about the
    /// origin.
    /// </summary>
    void Put(Vector2 at, float z, float size, Action build, float turn = 0) =>
        Solid.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(at.X, at.Y, z), build);

    // ---------- behind the wall ----------
    static float Rise(Vector2 at) => 9.5f * MathF.Exp(-Vector2.DistanceSquared(at, Palace) / 1100) + Math.Clamp((at.Y - 6) * 0.07f, 0, 2.2f);

    /// <summary>
    /// Rise is a dome of 9.5 about Palace plus a slope of 0.07 for each unit beyond y = 6, which
    /// stops growing at 2.2, near y = 37.
    /// </summary>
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
        // The structure is built from its corner, so it is set back by half its size to have its
        // middle at the given place, over the box.
        Put(at - new Vector2(half), z, size, () => structure.Build(Solid, grade));
        _taken.Add((at, half * 1.1f));
    }

    void Landmarks()
    {
        Build(1, 3, Palace, 2.05f, 2.6f);
        foreach (var side in new[] { -1, 1 })
            Wing(Palace + new Vector2(side * 10.5f - 1, -1));
        Build(9, 3, Eye.Spot(870, 104), 1.5f, 1);
        Build(11, 3, Eye.Spot(1040, 92), 1.5f, 1);
        Build(23, 3, Eye.Spot(1245, 84), 1.5f, 1);
        var pagoda = Eye.Spot(70, 124);
        Put(pagoda, Rise(pagoda), 1.35f, () => Solid.Pagoda(new(-2.2f, -2.2f, 2.2f, 2.2f), 0, 7, Look.Of(3, IndigoDark, Vermilion), 1.3f, 0.22f));
        _taken.Add((pagoda, 3));
    }

    void Wing(Vector2 at)
    {
        // The height is taken at the palace, not at the wing's own ground, so both wings stand
        // level, 0.4 below the palace floor. The box reaches 9 units down, after scaling, to meet
        // the slope.
        Put(at, Rise(Palace) + 2.2f, 1.5f, () =>
        {
            Solid.Box(-2.4f, -2, -6, 2.4f, 2, 0, Brick);
            Solid.Hall(new(-1.9f, -1.3f, 1.9f, 1.3f), 0, 1.8f, 1.4f, Look.Of(3, Mix(Brass, Earth, 0.12f), Vermilion), 5, 3);
        });
        _taken.Add((at, 3.6f));
    }

    void Town()
    {
        Vector3[] roofs = [Mix(Indigo, Earth, 0.25f), Mix(Indigo, IndigoLight, 0.3f), Mix(IndigoDark, JadeDark, 0.4f), Mix(JadeDark, Earth, 0.2f), Mix(IndigoDark, Earth, 0.4f)];
        for (var i = 0; i < 3600; i++)
        {
            var at = Eye.Spot(-40 + 1360 * Chance.At(i, 1), 42 + 95 * Chance.At(i, 2));
            var (tree, z) = (i % 8 == 0, Rise(at));
            var room = tree ? 1.1f : 1.8f;
            // A try is dropped when its circle would overlap a taken one: two houses keep 3.6
            // apart, a house and a tree 2.9. Ground nearer than y = 8 is left to the wall and
            // gate.
            if (at.Y is < 8 or > 100 || _taken.Exists(other => Vector2.Distance(other.Place, at) < other.Room + room))
                continue;
            _taken.Add((at, room));
            if (tree)
                Put(at, z, 1, () => Solid.Tree(0, 0, 1.4f + 0.7f * Chance.At(i, 3), i, i % 24 == 0 ? Blossom : null));
            else
                Put(at, z + 0.3f, 0.92f, () => House(Look.Of(2, roofs[i % roofs.Length], Vermilion) with { Trim = Earth }, Chance.At(i, 4) < 0.4f));
        }
    }

    void House(Look look, bool tall)
    {
        var plot = new Plot(-1.5f, -1.1f, 1.5f, 1.1f);
        // The footing goes 2 units below the floor, so that the house does not hang in the air on
        // the downhill side.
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
        foreach (var (x, size) in new[] { (-24f, 2f), (-52, 2.2f), (21, 1.6f) })
            Put(new(x - size, -2 - size), 0, size, () => Buildings.All[702].Build(Solid, 1));
        // The last argument is the seed; the places give 12, 36, 59 and 63, so no two trees fork
        // alike.
        foreach (var x in new[] { -38, -13.5f, 9.2f, 13.2f })
            Bough(new(x, -2.2f, 0), Vector3.Normalize(new(0.15f, -0.1f, 1)), 1.3f + 0.2f * Chance.At((int)x), 4, (int)(x + 50));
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
        Bough(new(Eye.Spot(1262, 24), -0.6f), Vector3.Normalize(new(-0.4f, 0, 1)), 1.45f, 5, 3);
        Put(Eye.Spot(1075, 23.5f), -0.5f, 1.1f, () => Buildings.All[302].Build(Solid, 1));
        Lamps.Add(new(new(Eye.Spot(1130, 22.5f), 0.9f), 1.2f));
    }

    /// <summary>A bough in flower that forks so many times. Seen from this near, the city's round crowns won't do.</summary>
    void Bough(Vector3 from, Vector3 way, float length, int forks, int seed)
    {
        Vector3 Stray(int number) => new Vector3(Chance.At(seed, number, 1), Chance.At(seed, number, 2), Chance.At(seed, number, 3)) * 2 - Vector3.One;
        // The sine is 0 at both ends, so the bough bends in between and still ends at from + way *
        // length, where its first branch starts.
        Vector3 At(float t) => from + (way * t + Stray(0) * (0.12f * MathF.Sin(t * MathF.PI))) * length;
        // Thickness goes with the square of the length: a branch 0.74 as long is about 0.55 as
        // thick.
        Solid.Bar(At, 0.1f * length * length, 0.06f * length * length, 4, Wood, 5);
        // Blossom sits on the last three levels, those with 2, 1 or 0 forks left.
        for (var i = 0; i < (forks < 3 ? 16 : 0); i++)
            Solid.Ball(At(Chance.At(seed, i)) + Stray(i + 9) * 0.17f, new(0.03f + 0.035f * Chance.At(i, seed)), Mix(Mix(Blossom, VermilionLight, 0.4f), Snow, Chance.At(seed, i, 7) * 0.8f) * 1.25f, 4);
        // Branches start at 1, 0.9 and 0.8 of the bough, and the recursion ends when forks reaches
        // 0. Each level triples the number, so 5 forks make 364 boughs in all and one more would
        // make 1093. The new seed differs for each branch, which keeps them from growing alike.
        for (var i = 1; i <= (forks > 0 ? 3 : 0); i++)
            Bough(At(1.1f - 0.1f * i), Vector3.Normalize(way * new Vector3(1, 1, 0.75f) + Stray(i) * new Vector3(0.95f, 0.8f, 0.45f)), length * 0.74f, forks - 1, seed * 3 + i);
    }
}
