/*
 * Builds a small landscape of solids and ground, then paints it through a lens as the login map.
 * Places are mostly written as spots on the picture; Spot turns them into points on the ground, so
 * that buildings match the borders in Lands. Soils colours the ground, then one method for each
 * land sets its landmarks and notes the room they need in _taken. Plants comes after them, reading
 * both the soil and _taken to find free places. Only then is the ground laid into the world and
 * the whole rendered.
 */
using Marrowgate.Art.City;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Login;

/// <summary>The map on which a new lord chooses a birthplace: each land shows what it is known for.</summary>
public sealed class LandMap
{
    const float Zoom = 0.47f, Reach = 72;
    static readonly Vector3 Sea = Mix(Water, IndigoDark, 0.22f), Shallows = Mix(Water, JadeLight, 0.22f), Sand = Mix(Parchment, EarthLight, 0.35f), River = Mix(Water, Earth, 0.1f);
    static readonly Vector3 Meadow = Mix(Mix(Grass, GrassLight, 0.6f), Earth, 0.12f), Woods = Mix(Grass, JadeDark, 0.3f), Garden = Mix(GrassLight, ParchmentLight, 0.22f),
        Wheat = Mix(Mix(Brass, GrassLight, 0.35f), Earth, 0.18f), Hills = Mix(Mix(Grass, GrassLight, 0.3f), EarthLight, 0.4f), Desert = Mix(Mix(EarthLight, Parchment, 0.45f), VermilionLight, 0.1f);

    /// <summary>
    /// Used to place things, in the picture's own units; Paint makes a second lens for the canvas's
    /// real scale.
    /// </summary>
    readonly Lens _lens = Lens.Grid(Still.CellWidth, Still.CellHeight, Zoom, Lands.Width / 2f, Lands.Height / 2f);
    readonly Solid _world = new();
    readonly GroundMap _ground = new(-Reach, -Reach, Reach, Reach, Sea);
    /// <summary>
    /// Circles in world units, not picture units. Whatever is set down adds one, if later things
    /// must keep away from it.
    /// </summary>
    readonly List<(Vector2 At, float Radius)> _taken = [];

    /// <summary>
    /// Each painting needs a new LandMap, because _world, _ground and _taken fill up as it is
    /// painted.
    /// </summary>
    public static Sprite Picture => new("LoginPanel/map", Lands.Width, Lands.Height, 0, 0, 0, (canvas, _) => new LandMap().Paint(canvas));

    void Paint(SKCanvas canvas)
    {
        // Soils must come first, since the lake and the tea fields are painted over it. Plants
        // must follow the lands, or trees would take the landmarks' places.
        Soils();
        Gradey();
        Contrio();
        Corim();
        Kreggi();
        Wizdo();
        Peleaf();
        Plants();
        _ground.Lay(_world);
        // The canvas scale tells how many pixels a unit gets. At 1.5 the zoom becomes 0.705, and
        // the lens's offsets grow alike, so everything stays at its spot with finer detail.
        var fine = canvas.TotalMatrix.ScaleX;
        Landscape.Paint(canvas, _world, Lens.Grid(Still.CellWidth, Still.CellHeight, Zoom * fine, _lens.X * fine, _lens.Y * fine), Landscape.Soft(1));
    }

    // ---- the ground ----

    Vector2 Spot(Vector2 screen)
    {
        // A spot on the picture fits a whole line of points in depth; the ground's depth at that
        // height picks the one on the ground.
        var point = _lens.Back(screen.X, screen.Y, _lens.GroundDepth(screen.Y));
        return new(point.X, point.Y);
    }

    /// <summary>
    /// The border is flattened to x, y, x, y, the form that Polygon takes.
    /// </summary>
    SKPath Area(Vector2[] border) => Brush.Polygon([.. border.Select(Spot).SelectMany(p => new[] { p.X, p.Y })]);
    SKPath Way(Vector2[] line) => GroundMap.Straight([.. line.Select(Spot)]);

    void Soils()
    {
        // Deep water is calm, else its ripples draw more attention than the land.
        _ground.Fill(Brush.Oval(0, 0, 3 * Reach, 3 * Reach), Sea, Soil.Dust);
        using var island = Area(Lands.Island);
        // Three bands along one coast, from wide to narrow, so each leaves only the margin of the
        // last in sight. Their inland halves vanish under the lands filled below.
        _ground.Line(island, 15, Shallows, Soil.Dust, 2.4f, 0.5f);
        _ground.Line(island, 7, Shallows, Soil.Water, 0.8f, 0.8f);
        _ground.Line(island, 2.2f, Sand, Soil.Dust);
        // In the order of Lands.Borders. The last, Desert, gets Dust instead of Grass, which is
        // why Plants accepts both soils.
        Vector3[] colours = [Meadow, Woods, Garden, Wheat, Hills, Desert];
        for (var i = 0; i < Lands.Count; i++)
        {
            using var land = Area(Lands.Borders[i]);
            _ground.Fill(land, colours[i], i == 5 ? Soil.Dust : Soil.Grass);
        }
        // All banks are drawn before any water. In a single loop, the bank of a later river would
        // cut across an earlier one where they fork.
        foreach (var course in Lands.Rivers)
        {
            using var bank = Way(course);
            _ground.Line(bank, 2.6f, Mix(Sand, Meadow, 0.35f), Soil.Dust);
        }
        foreach (var course in Lands.Rivers)
        {
            using var river = Way([.. course, Mouth(course)]);
            _ground.Line(river, 1.7f, River, Soil.Water);
        }
    }

    /// <summary>A little way out into the sea; the one between two others ends in them.</summary>
    static Vector2 Mouth(Vector2[] course)
    {
        // The forks lie about 131 and 139 from the middle and the coast much farther, so 160 tells
        // them apart. A river that ends at the coast goes on for 16 units, in the direction of its
        // last five steps; it needs at least six points.
        var middle = new Vector2(Lands.Width, Lands.Height) / 2;
        var end = course[^1];
        return Vector2.Distance(end, middle) < 160 ? end : end + 16 * Vector2.Normalize(end - course[^6]);
    }

    // ---- what stands on it, by spots on the picture ----

    void Put(int structure, int grade, float x, float y, float size = 1)
    {
        // The spot is the middle of the building, while the solid is moved by its corner, hence
        // the half. A structure of size 4 at 1.5 has a half of 3 and takes a circle of 3.75.
        var (at, half) = (Spot(new(x, y)), Buildings.All[structure].Size * size / 2);
        _world.Add(Buildings.All[structure].Solid(grade), Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(at.X - half, at.Y - half, 0));
        _taken.Add((at, half * 1.25f));
    }

    void Mountain(float x, float y, float radius, float height, Vector3 foot, int seed)
    {
        var at = Spot(new(x, y));
        _world.Hill(at.X, at.Y, radius, height, foot, seed);
        // Less than the full radius, so plants may climb the foot of the mountain.
        _taken.Add((at, radius * 0.85f));
    }

    /// <summary>
    /// Unlike Put and Mountain, this takes world coordinates. The circle of 0.7 times the size
    /// nearly reaches the corners of the square.
    /// </summary>
    void Field(float x, float y, float size, Vector3 crop)
    {
        var plot = new Plot(x - size / 2, y - size / 2, x + size / 2, y + size / 2);
        _ground.Rect(plot, Mix(Earth, crop, 0.3f), Soil.Dust, 0, 1, 0.5f);
        _ground.Rect(plot.In(0.3f), crop, Soil.Furrows, 0, 1, 0.4f);
        _taken.Add((new(x, y), size * 0.7f));
    }

    /// <summary>Meadows, a lake, hunters and their horses.</summary>
    void Gradey()
    {
        var lake = Spot(new(196, 190));
        // Nine points, 0.7 radians apart, go almost exactly once around. Both coordinates use the
        // same Chance value, so each point moves straight in or out; at a value of 1 the radius is
        // 6, within the 6.5 taken below.
        using var shore = Brush.Shape([.. Enumerable.Range(0, 9).SelectMany(i => new[] { lake.X + MathF.Cos(i * 0.7f) * (3.6f + 2.4f * Chance.At(i, 7)), lake.Y + MathF.Sin(i * 0.7f) * (3.6f + 2.4f * Chance.At(i, 7)) })]);
        _ground.Line(shore, 1, Sand, Soil.Dust);
        _ground.Fill(shore, River, Soil.Water);
        _taken.Add((lake, 6.5f));
        Put(19, 2, 118, 176, 1.25f);
        Put(10, 1, 158, 118, 1.2f);
        Put(10, 2, 210, 112, 1.2f);
        Put(15, 2, 130, 250, 1.1f);
        foreach (var (x, y, turn) in new[] { (82f, 226f, 0.4f), (96, 236, 1.9f), (232, 248, 2.6f), (218, 256, 0.2f), (70, 214, 3) })
        {
            var at = Spot(new(x, y));
            _world.Horse(at.X, at.Y, Mix(Wood, Parchment, Chance.At((int)x)), turn, 1.5f);
        }
    }

    /// <summary>The thickest forest, around one clearing full of flowers.</summary>
    void Contrio()
    {
        Mountain(372, 92, 7, 4.2f, Woods, 4);
        Mountain(500, 104, 8, 5, Woods, 5);
        Put(201, 1, 430, 196, 1.5f);
        foreach (var (flowers, x, y) in new[] { (804, 402f, 214f), (801, 460f, 214f), (807, 430f, 234f), (806, 398f, 190f), (802, 462f, 190f) })
            Put(flowers, 1, x, y, 1.2f);
    }

    /// <summary>Stages, towers and blossom.</summary>
    void Corim()
    {
        Put(109, 1, 700, 176, 1.35f);
        Put(203, 1, 630, 130, 1.4f);
        Put(204, 1, 660, 246, 1.3f);
        Put(202, 1, 764, 232, 1.2f);
        foreach (var (x, y) in new[] { (640f, 190f), (616, 176), (752, 130), (776, 150), (724, 240), (604, 230), (690, 100), (730, 104), (784, 196) })
            Put(703, 1, x, y, 1.3f);
        foreach (var (x, y, glaze) in new[] { (664f, 214f, IndigoLight), (676, 220, Snow), (688, 226, JadeLight) })
        {
            var at = Spot(new(x, y));
            _world.Jar(at.X, at.Y, 0.6f, glaze);
        }
    }

    /// <summary>Workshops, and cloth of every colour drying between them.</summary>
    void Kreggi()
    {
        foreach (var (structure, grade, x, y) in new[] { (604, 1, 108f, 372f), (10, 2, 172f, 356f), (10, 3, 226f, 372f), (22, 2, 92f, 444f), (602, 1, 152f, 416f), (602, 1, 196f, 424f), (8, 2, 236f, 470f), (10, 2, 140f, 488f), (10, 1, 188f, 516f) })
            Put(structure, grade, x, y, 1.2f);
        Vector3[] dyes = [Vermilion, Indigo, Gold, Jade, Snow, VermilionLight, IndigoLight];
        // Two slanting rows: ten cloths from 112, 452 to 211, 515, and eight from 186, 390 to 263,
        // 439.
        for (var i = 0; i < 18; i++)
            Cloth(i < 10 ? new(112 + i * 11, 452 + i * 7) : new(186 + (i - 10) * 11, 390 + (i - 10) * 7), dyes[i % 7]);
    }

    /// <summary>It hangs between two poles and looks to the lower left.</summary>
    void Cloth(Vector2 screen, Vector3 dye)
    {
        var at = Spot(screen);
        foreach (var side in new[] { 0, 1.6f })
            _world.Bar(new(at.X + side, at.Y, 0), new(at.X + side, at.Y, 3.2f), 0.09f, Stuffs.Timber(Wood), 5);
        // u runs between the poles and t downwards: at t = 1 the hem hangs 0.4 above the ground.
        // The sine makes the cloth billow.
        _world.Sheet((u, t) => new(at.X + 0.1f + u * 1.4f, at.Y + 0.2f * MathF.Sin(t * 5), 3.1f - t * 2.7f), 3, 6, Stuffs.Cloth(dye, dye * 0.85f));
        _taken.Add((at, 1.8f));
    }

    /// <summary>Halls of learning over terraces of tea.</summary>
    void Wizdo()
    {
        Put(23, 3, 392, 392, 1.4f);
        Put(11, 2, 488, 380, 1.15f);
        Put(601, 1, 352, 452, 1.3f);
        foreach (var (x, y) in new[] { (436f, 420f), (448, 428), (424, 412) })
            Put(306, 1, x, y, 1.4f);
        var terrace = Spot(new(430, 492));
        // The two conditions cut the square grid to a long slanting patch: 2, 1 stays, while 2, 2
        // and 3, 0 fall out. Steps of 4.9 with fields of 4.5 leave paths of 0.4.
        for (var i = -3; i <= 3; i++)
            for (var j = -3; j <= 3; j++)
                if (Math.Abs(i - j) < 3 && Math.Abs(i + j) < 4)
                    Field(terrace.X + i * 4.9f, terrace.Y + j * 4.9f, 4.5f, Mix(JadeDark, Grass, 0.35f + 0.5f * Chance.At(i, j)));
    }

    /// <summary>Bare mountains with snow on them and gems in them.</summary>
    void Peleaf()
    {
        Mountain(738, 372, 10, 11, Desert, 7);
        Mountain(662, 362, 7, 6.5f, Desert, 8);
        Mountain(786, 424, 6, 5.5f, Desert, 9);
        Put(7, 2, 650, 446, 1.3f);
        Put(6, 2, 726, 492, 1.15f);
        Put(10, 1, 610, 498, 1.1f);
        Vector3[] gems = [VermilionLight, JadeLight, IndigoLight, Gold, Hex(0xA878E0)];
        // Sixteen tries, not sixteen clusters: a spot too near something taken is skipped. Each
        // cluster then takes its own place, so later ones and the plants keep off.
        for (var i = 0; i < 16; i++)
        {
            var at = Spot(new(608 + 170 * Chance.At(i, 51), 400 + 130 * Chance.At(i, 52)));
            if (!IsFree(at, 0.9f))
                continue;
            if (i % 3 == 0)
                _world.Boulder(at.X, at.Y, 0.9f, Mix(Desert, Earth, 0.4f), i);
            for (var k = 0; k < 3; k++)
                Gem(at.X + k * 0.6f - 0.5f, at.Y + k % 2 * 0.5f, 1.3f + 0.6f * Chance.At(i, k), gems[i % gems.Length]);
            _taken.Add((at, 1.3f));
        }
    }

    /// <summary>
    /// Straight up to 0.7 of the height, then tapering to a point: at t = 0.85 the radius is 0.2.
    /// </summary>
    void Gem(float x, float y, float height, Vector3 colour) =>
        _world.Lathe(x, y, t => 0.4f * (t < 0.7f ? 1 : (1 - t) / 0.3f), t => height * t, 6, 6, new Stuff((_, _) => colour, 0.2f, 0.9f));

    // ---- what grows ----

    bool IsFree(Vector2 at, float around) => _taken.TrueForAll(place => Vector2.Distance(place.At, at) > place.Radius + around);

    void Plants()
    {
        // These are tries; the ground fills up as plants are added to _taken. In land 2 plants
        // stand at least 0.9 apart, elsewhere 1.15, which makes its forest the densest.
        for (var i = 0; i < 9000; i++)
        {
            var screen = new Vector2(20 + 820 * Chance.At(i, 1), 30 + 550 * Chance.At(i, 2));
            // Gives 0 for a spot in no land, which the test below refuses before Grows is asked.
            var land = Enumerable.Range(1, Lands.Count).FirstOrDefault(number => Lands.Holds(number, screen));
            var at = Spot(screen);
            if (land == 0 || !Grows(land, i, at) || _ground.SoilAt(at.X, at.Y) is not (Soil.Grass or Soil.Dust) || !IsFree(at, 0.35f) || IsAtWater(at))
                continue;
            Plant(land, i, at);
            _taken.Add((at, land == 2 ? 0.55f : 0.8f));
        }
    }

    static bool Grows(int land, int i, Vector2 at)
    {
        // The value depends on the place and not on the try, so neighbours tend to agree and trees
        // gather in groves. A higher threshold leaves fewer of them. Land 6 draws by try instead,
        // for scattered single bushes.
        var grove = Chance.Cloud(at.X * 0.12f + 60, at.Y * 0.12f + 60, 23);
        return land switch { 1 => grove > 0.55f, 2 => true, 3 => grove > 0.66f, 4 => grove > 0.84f, 5 => grove > 0.62f, _ => Chance.At(i, 9) > 0.985f };
    }

    /// <summary>
    /// Looks one unit ahead in four directions, so that no plant stands right on a bank.
    /// </summary>
    bool IsAtWater(Vector2 at) => new[] { new Vector2(1, 0), new(-1, 0), new(0, 1), new(0, -1) }.Any(way => _ground.SoilAt(at.X + way.X, at.Y + way.Y) == Soil.Water);

    void Plant(int land, int i, Vector2 at)
    {
        var size = 1 + 0.4f * Chance.At(i, 3);
        // The first case that fits wins. In land 2, try 18 is a flowering bush, 10 a pine and 11 a
        // tree. In land 3, try 9 is a blossoming tree, but 15 is a pine, as the test for pines
        // comes earlier.
        if (land == 2 && i % 9 == 0)
            _world.Bush(at.X, at.Y, 0.5f, i % 2 == 0 ? VermilionLight : Gold, i);
        else if (land == 6)
            _world.Bush(at.X, at.Y, 0.3f, null, i);
        else if (i % (land is 1 or 2 ? 2 : 5) == 0)
            _world.Pine(at.X, at.Y, size * 1.15f, i);
        else
            _world.Tree(at.X, at.Y, size, i, land == 3 && i % 3 == 0 ? Mix(VermilionLight, Snow, 0.5f) : null);
    }
}
