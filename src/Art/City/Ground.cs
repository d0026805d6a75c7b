/*
 * Paints the land as a flat map of colours and soils, and gathers bridges, people, houses and
 * trees in a Solid, which Build returns. One Ground instance lives for one Build, and its methods
 * share the painted map, the solid and a grid of taken places. Later paint covers earlier paint,
 * and Weeds and Groves ask the map what soil they stand on, so the order of the steps in Build
 * matters. Villages and Groves also mark and check the grid, so that trees keep clear of houses
 * and of each other.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>
/// The land under the city's 65 x 65 cells and around them, in units of cells. The game may put a building on every cell, so
/// nothing inside the wall is taller than a man; walls are pictures of their own, because they have skins.
/// </summary>
public sealed class Ground
{
    public const int Cells = 65;
    /// <summary>The wall stands on a strip around the cells, the moat beyond it.</summary>
    public const float WallInside = -0.5f, WallOutside = -1.7f;
    const float MoatInside = -3.2f, MoatOutside = -6.9f, Middle = Cells / 2f;

    static readonly Vector3 Meadow = Mix(Mix(Grass, GrassLight, 0.42f), Earth, 0.16f), Road = Mix(Parchment, EarthLight, 0.85f), Plaza = Mix(Parchment, EarthLight, 0.5f), Deep = Mix(Water, Earth, 0.15f) * 0.92f;

    readonly Solid _world = new();
    readonly GroundMap _land = new(-60, -60, 125, 125, Meadow, fine: 32);
    /// <summary>
    /// Two entries per cell over the map's 185 cells from -60 to 125, hence 370; Cell holds the
    /// same offset and scale.
    /// </summary>
    readonly bool[,] _taken = new bool[370, 370];

    public static Solid Build()
    {
        var ground = new Ground();
        // Fields are sown over the whole map, city included, and Moat then paints the city's
        // ground over them. Streets must follow Moat, whose last Rect would cover them; Weeds
        // needs the streets in place to avoid them.
        ground.Fields();
        ground.Moat();
        ground.Streets();
        ground.Weeds();
        ground.People();
        ground.Bridges();
        ground.Villages();
        ground.Groves();
        // The land is laid only once the painting is done, and disposed last, since Weeds and
        // Groves still read soils from it.
        ground._land.Lay(ground._world);
        ground._land.Dispose();
        return ground._world;
    }

    static Plot Ring(float at) => new(at, at, Cells - at, Cells - at);

    // ---------- inside the wall ----------
    void Moat()
    {
        // Filled squares are painted from the largest to the smallest, so each shows only as a
        // band around the next. Water stays visible from 6.9 to 3.2 cells outside the grid, a moat
        // 3.7 wide.
        _land.Rect(Ring(MoatOutside - 0.7f), Mix(EarthLight, Meadow, 0.4f), Soil.Dust, 0, 1, 3);
        _land.Rect(Ring(MoatOutside - 0.3f), Mix(Earth, Parchment, 0.3f), Soil.Paved, 0, 1, 3);
        _land.Rect(Ring(MoatOutside), Deep, Soil.Water, 0, 1, 3);
        _land.Rect(Ring(MoatInside), Mix(Earth, Parchment, 0.3f), Soil.Paved, 0, 1, 1.5f);
        _land.Rect(Ring(MoatInside + 0.4f), Mix(Meadow, EarthLight, 0.35f), Soil.Grass, 0, 1, 1.5f);
        _land.Rect(Ring(WallInside), Mix(Meadow, EarthLight, 0.1f), Soil.Grass);
    }

    void Streets()
    {
        foreach (var at in new[] { 16.5f, 48.5f })
        {
            _land.Street(1.3f, Road, Soil.Dust, new(at, 1), new(at, Cells - 1));
            _land.Street(1.3f, Road, Soil.Dust, new(1, at), new(Cells - 1, at));
        }
        // The first corner is repeated at the end to close the loop.
        _land.Street(1.3f, Road, Soil.Dust, new(1, 1), new(Cells - 1, 1), new(Cells - 1, Cells - 1), new(1, Cells - 1), new(1, 1));
        _land.Street(2.4f, Plaza, Soil.Paved, new(2.2f, Middle), new(Cells - 2.2f, Middle));
        _land.Street(2.6f, Plaza, Soil.Paved, new(Middle, -60), new(Middle, 125));
        Square();
    }

    /// <summary>The paved square in the middle, for the city hall.</summary>
    void Square()
    {
        var edge = Mix(VermilionDark, Parchment, 0.6f);
        var square = new Plot(Middle - 7, Middle - 7, Middle + 7, Middle + 7);
        _land.Rect(square, Plaza * 0.82f, Soil.Paved, 0, 1, 0.6f);
        _land.Rect(square.In(0.3f), Plaza * 1.03f, Soil.Paved, 0, 1, 0.5f);
        _land.Rect(square.In(1.1f), edge, Soil.Paved, 0, 1, 0.3f);
        _land.Rect(square.In(1.35f), Plaza * 1.03f, Soil.Paved, 0, 1, 0.3f);
    }

    /// <summary>Worn spots, tufts and pebbles keep the lots from looking empty before something is built.</summary>
    void Weeds()
    {
        for (var i = 0; i < 130; i++)
        {
            var (x, y, r) = (2 + 61 * Chance.At(i, 31), 2 + 61 * Chance.At(i, 32), 0.8f + 1.6f * Chance.At(i, 33));
            if (_land.SoilAt(x, y) != Soil.Grass)
                continue;
            using var spot = Brush.Oval(x, y, r, r * (0.6f + 0.4f * Chance.At(i, 34)));
            // Spots are painted as grass again, so the tufts below may still grow on them.
            _land.Fill(spot, i % 3 == 0 ? Mix(EarthLight, Meadow, 0.45f) : Mix(GrassLight, Meadow, 0.4f), Soil.Grass, 0.7f, 0.5f);
        }
        for (var i = 0; i < 700; i++)
        {
            var (x, y) = (0.6f + 63.8f * Chance.At(i, 41), 0.6f + 63.8f * Chance.At(i, 42));
            // The cloud value changes slowly over the land, so tufts gather in patches instead of
            // spreading evenly.
            if (_land.SoilAt(x, y) != Soil.Grass || Chance.Cloud(x * 0.3f + 9, y * 0.3f + 9, 4) < 0.4f)
                continue;
            var kind = Chance.At(i, 43);
            // One draw settles both what grows and its colour: 0.15 gives a gold bush, 0.4 one
            // without a colour of its own, 0.6 a boulder, and from 0.62 the spot stays bare.
            if (kind < 0.55f)
                _world.Bush(x, y, 0.13f + 0.12f * Chance.At(i, 44), kind < 0.12f ? Snow : kind < 0.2f ? Gold : kind < 0.26f ? VermilionLight : null, i);
            else if (kind < 0.62f)
                _world.Boulder(x, y, 0.08f + 0.1f * Chance.At(i, 45), null, i);
        }
    }

    /// <summary>They stand at the rim of the square, clear of the hall and of those who walk the streets.</summary>
    void People()
    {
        // An 8 x 8 hall centred on the square would cover 28.5 to 36.5; each group's centre has at
        // least one coordinate outside that range.
        foreach (var (x, y, count) in new[] { (30.2f, 26.6f, 3), (36.4f, 26.3f, 2), (38.4f, 30.4f, 4), (38.5f, 37.2f, 3), (26.6f, 30.4f, 2), (29.6f, 28.1f, 1), (35.4f, 38.6f, 2), (32, 27.6f, 2), (37.4f, 32.2f, 1) })
            _world.Gossips(x, y, count, (int)(x * 3 + y));
    }

    // ---------- outside ----------
    void Fields()
    {
        Vector3[] crops = [Mix(Brass, BrassLight, 0.4f), Mix(GrassLight, BrassLight, 0.25f), Grass, Mix(Earth, Grass, 0.3f), Mix(Brass, GrassLight, 0.5f), Mix(Water, JadeLight, 0.35f)];
        for (var i = -6; i < 13; i++)
            for (var j = -6; j < 13; j++)
            {
                if (Chance.At(i, j, 3) < 0.42f)
                    continue;
                var (x, y) = (i * 9.5f + 2, j * 9.5f + 2);
                // Edges shift by less than 1, so neighbours never touch: in column 0 a field ends
                // before x = 11, and the next begins at 11.5 or later.
                var p = new Plot(x + Chance.At(i, j, 4), y + Chance.At(i, j, 5), x + 8 + Chance.At(i, j, 6), y + 8);
                _land.Rect(p, Mix(Earth, Meadow, 0.35f), Soil.Dust, 0, 1, 0.4f);
                _land.Rect(p.In(0.3f), Mix(crops[(int)(Chance.At(i, j, 7) * crops.Length)], Meadow, 0.5f), Soil.Furrows, 0, 1, 0.3f);
            }
    }

    /// <summary>One before each of the two gates.</summary>
    void Bridges()
    {
        // The deck runs from y = -2.9 to -7.5 and so overlaps both banks of the water, which lies
        // between -3.2 and -6.9. The second bridge mirrors it.
        Bridge(new(Middle, MoatInside + 0.3f), new(Middle, MoatOutside - 0.6f), 2.6f);
        Bridge(new(Middle, Cells - MoatInside - 0.3f), new(Middle, Cells - MoatOutside + 0.6f), 2.6f);
        foreach (var (x, y, turn) in new[] { (12f, -5.0f, 0f), (49, -5.1f, 0), (70.0f, 15, 1.57f), (69.9f, 44, 1.57f), (-5.1f, 40, 1.57f), (20, 70.1f, 0) })
            Boat(x, y, turn);
    }

    void Bridge(Vector2 a, Vector2 b, float width)
    {
        var along = Vector2.Normalize(b - a);
        var side = new Vector2(-along.Y, along.X) * width / 2;
        // A point on the deck: u runs across from 0 to 1, t along from a to b. The sine lifts the
        // middle to 0.51 and leaves both ends at 0.06. The ends must differ, or Normalize has no
        // direction to give.
        Vector3 At(float u, float t, float lift = 0) => new(Vector2.Lerp(a, b, t) + side * (2 * u - 1), 0.06f + 0.45f * MathF.Sin(t * MathF.PI) + lift);
        _world.Sheet((u, t) => At(u, t), 2, 12, Stuffs.Planks(Mix(WoodLight, EarthLight, 0.5f), false), (u, t) => new(u * width, t * (b - a).Length()));
        foreach (var u in new[] { 0, 1 })
        {
            _world.Bar(t => At(u, t, 0.35f), 0.07f, 0.07f, 10, Stuffs.Timber(Vermilion));
            for (var i = 0; i <= 5; i++)
                _world.Bar(At(u, i / 5f), At(u, i / 5f, 0.42f), 0.07f, Stuffs.Timber(VermilionDark), 5);
        }
    }

    void Boat(float x, float y, float turn) =>
        _world.Within(Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, 0), _world.Boat);

    void Villages()
    {
        var house = Buildings.All[604];
        foreach (var (x, y) in new[] { (38, -14), (25, -13), (42, -13), (78, 22), (77, 42), (81, 26), (-15, 22), (-13, 45), (24, 77), (44, 78), (40, 82), (-17, 26) })
        {
            _world.Add(house.Solid(1), Matrix4x4.CreateTranslation(x, y, 0));
            // 3 is the Size of structure 604; change both together, or trees may grow into the
            // houses.
            Take(x, y, x + 3, y + 3);
        }
        for (var at = 9.5f; at < 50; at += 2.4f)
            foreach (var side in new[] { Middle - 2.2f, Middle + 2.2f })
                foreach (var (x, y) in new[] { (side, -at), (side, Cells + at) })
                    if (Free(x, y, 0.3f, false))
                    {
                        _world.Tree(x, y, 1.05f, (int)(at * 7 + side));
                        Take(x - 1, y - 1, x + 1, y + 1);
                    }
        _world.Cart(Middle - 0.4f, -12, Brass);
        for (var i = 0; i < 6; i++)
            _world.Citizen(Middle - 0.8f + i % 3 * 0.7f, -9 - i * 1.9f, i % 2 == 0 ? 1.57f : -1.57f, i);
    }

    void Groves()
    {
        for (var i = 0; i < 15000; i++)
        {
            var (x, y) = (-58 + 181 * Chance.At(i, 21), -58 + 181 * Chance.At(i, 22));
            // The slow cloud forms woods and clearings; the small random part of the threshold
            // frays their edges.
            if (Chance.Cloud(x * 0.11f + 60, y * 0.11f + 60, 12) < 0.56f + 0.12f * Chance.At(i, 5))
                continue;
            // Keeps trees out of the city and off the moat's outer bank, which ends 7.6 cells from
            // the grid.
            if (x is > -9 and < Cells + 9 && y is > -9 and < Cells + 9 || !Free(x, y, 0.5f, true))
                continue;
            if (i % 3 == 0)
                _world.Pine(x, y, 1.25f, i);
            else
                _world.Tree(x, y, 0.9f + 0.5f * Chance.At(i, 3), i);
            // Later trees see this mark. One at x = 100 takes entries 319 and 320, so in the same
            // row a tree at 100.6 is refused and one at 100.9 may stand.
            Take(x - 0.4f, y - 0.4f, x + 0.4f, y + 0.4f);
        }
    }

    // ---------- what is taken ----------
    static int Cell(float v) => Math.Clamp((int)MathF.Round((v + 60) * 2), 0, 369);

    /// <summary>
    /// The end is exclusive, so areas that share an edge do not overlap, and a span whose ends
    /// round to the same entry marks nothing. Cell clamps, so places off the map cannot run out of
    /// the array.
    /// </summary>
    void Take(float x0, float y0, float x1, float y1)
    {
        for (var i = Cell(x0); i < Cell(x1); i++)
            for (var j = Cell(y0); j < Cell(y1); j++)
                _taken[i, j] = true;
    }

    bool Free(float x, float y, float around, bool onGrass)
    {
        for (var i = Cell(x - around); i < Cell(x + around); i++)
            for (var j = Cell(y - around); j < Cell(y + around); j++)
                if (_taken[i, j])
                    return false;
        // Soil is probed at four points around the place, which also keeps trunks off the edges of
        // roads and fields.
        return !onGrass || _land.SoilAt(x - around, y) == Soil.Grass && _land.SoilAt(x + around, y) == Soil.Grass && _land.SoilAt(x, y - around) == Soil.Grass && _land.SoilAt(x, y + around) == Soil.Grass;
    }
}
