/*
 * Builds a small solid for each kind of place and wraps it in a sprite that paints it when asked.
 * Of picks the builder and the zoom, SizeOf the box, and Centred aims the lens so that the solid's
 * origin falls on the middle of the box. Walled and Town start from the paved, walled square that
 * Yard makes, with the gate on the side of negative y. RealmGround also reads SizeOf, so a new
 * size changes the ground around a place as well.
 */
using Marrowgate.Art.City;
using Marrowgate.Art.Field;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Realm;

/// <summary>The places of the world, a thumb wide: a few large buildings stand for a whole city.</summary>
public static class Miniatures
{
    /// <summary>
    /// Numbers by which Sites.Put picks a building. Places writes the same numbers out.
    /// </summary>
    const int Hall = 1, Gate = 2, Tower = 3, Dwelling = 10, Market = 21;

    /// <summary>
    /// The number of the kind becomes part of the name, Capital giving WorldSpace/place.1, so
    /// renumbering PlaceKind renames the sprites.
    /// </summary>
    public static string NameOf(PlaceKind kind) => $"WorldSpace/place.{(int)kind}";

    /// <summary>The box around the middle of a place's cell that shows it, and takes taps.</summary>
    public static Vector2 SizeOf(PlaceKind kind) => kind switch
    {
        PlaceKind.Capital => new(168, 124),
        PlaceKind.City => new(128, 96),
        PlaceKind.Town => new(88, 68),
        _ => new(72, 60),
    };

    /// <summary>
    /// Radius times zoom follows the widths in SizeOf: 9.5 * 0.32 = 3.04, 8 * 0.285 = 2.28 and 5.2
    /// * 0.3 = 1.56 stand to each other nearly as 168, 128 and 88. Change them together.
    /// </summary>
    public static Sprite Of(PlaceKind kind) => kind switch
    {
        PlaceKind.Capital => Picture(kind, () => Walled(9.5f, 3, Vermilion), 0.32f),
        PlaceKind.City => Picture(kind, () => Walled(8, 2, Indigo), 0.285f),
        PlaceKind.Town => Picture(kind, Town, 0.3f),
        PlaceKind.Pass => Picture(kind, Pass, 0.42f),
        _ => Picture(kind, Ruins, 0.5f),
    };

    static Sprite Picture(PlaceKind kind, Func<Solid> build, float zoom) => Centred(NameOf(kind), build, zoom, SizeOf(kind), 30);

    /// <summary>With the solid's origin in its middle; roofs and shadow may reach into the bleed.</summary>
    public static Sprite Centred(string name, Func<Solid> build, float zoom, Vector2 size, float bleed = 0) => new(name, size.X, size.Y, 0, 0, bleed, (canvas, body) =>
    {
        // The lens counts in device pixels, so the zoom, the middle and the ink are multiplied by
        // the canvas scale; at scale 2 a line is 0.9 pixels wide.
        var pixel = canvas.TotalMatrix.ScaleX;
        var lens = Lens.Grid(Still.CellWidth, Still.CellHeight, zoom * pixel, body.MidX * pixel, body.MidY * pixel);
        Landscape.Paint(canvas, build(), lens, () => new() { Fineness = 2, InkWidth = 0.45f * pixel, InkStrength = 0.65f });
    })
    { Scale = Sharp.Field };

    static Solid Walled(float r, int grade, Vector3 cloth)
    {
        var s = Yard(r, 2);
        foreach (var (x, y) in Corners)
        {
            Sites.Put(s, Tower, 2, x * r * 0.95f, y * r * 0.95f, 1.45f);
            Sites.Put(s, Dwelling, grade, x * r * 0.6f, y * r * 0.6f, 1.15f);
        }
        Sites.Put(s, Gate, 3, 0, -r, 1.4f);
        // The hall grows with the yard: 9.5 / 7.8 = 1.22 for the capital, 8 / 7.8 = 1.03 for a
        // city.
        Sites.Put(s, Hall, grade, 0, 0.8f, r / 7.8f);
        s.Flag(r, 0, 2, 4, cloth, 2);
        return s;
    }

    static Solid Town()
    {
        const float r = 5.2f;
        var s = Yard(r, 1.2f);
        Sites.Put(s, Market, 2, -1.2f, 1.6f, 1.25f);
        Sites.Put(s, Tower, 1, r - 0.4f, r - 0.4f, 1.3f);
        Sites.Put(s, Gate, 1, 0, -r + 0.2f, 1.2f);
        foreach (var (x, y, grade) in new[] { (-3f, -2.6f, 1), (3, -2.4f, 2), (3, 1, 1) })
            Sites.Put(s, Dwelling, grade, x, y, 1.2f);
        return s;
    }

    static Solid Yard(float r, float height)
    {
        var (s, all) = (new Solid(), new Plot(-r, -r, r, r));
        s.Box(-r, -r, 0, r, r, 0.06f, Stuffs.Paving(Mix(Parchment, EarthLight, 0.4f)));
        foreach (var side in all.Sides(0.9f))
            Buildings.Rampart(s, side, height, Buildings.WallLooks[0]);
        return s;
    }

    static Solid Pass()
    {
        var s = new Solid();
        Buildings.Rampart(s, new(-4.6f, -0.5f, 4.6f, 0.5f), 1.8f, Buildings.WallLooks[0]);
        Sites.Put(s, Gate, 3, 0, 0, 1.35f);
        // The boulders at -4.9 and 4.9 sit over the ends of the wall at -4.6 and 4.6.
        foreach (var side in new[] { -1, 1 })
            s.Boulder(side * 4.9f, 0, 1.3f, null, side + 3, 1.5f);
        return s;
    }

    static Solid Ruins()
    {
        const int pillars = 9;
        var (s, stone) = (new Solid(), Stuffs.Rock(Mix(Parchment, Snow, 0.35f)));
        s.Cylinder(0, 0, 0, 0.25f, 3.2f, 3.1f, Stuffs.Paving(Mix(Parchment, Earth, 0.45f)), null, 20);
        for (var i = 0; i < pillars; i++)
        {
            // Nine pillars stand 40 degrees apart on a circle of 2.5, within the base. They start
            // at 0.25, its top, and end at different heights, like broken ones.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / pillars);
            s.Cylinder(2.5f * cos, 2.5f * sin, 0.25f, 0.9f + 2 * Chance.At(i, 9), 0.34f, 0.3f, stone, null, 7);
        }
        s.Box(-1.2f, 0.5f, 0.25f, -0.7f, 1, 3.4f, stone);
        s.Box(0.7f, 0.5f, 0.25f, 1.2f, 1, 3.4f, stone);
        // The beam starts at 3.4, where the two posts end.
        s.Box(-1.6f, 0.4f, 3.4f, 1.6f, 1.1f, 3.9f, stone);
        s.Boulder(0.3f, -0.8f, 0.7f);
        s.Bush(-2.9f, -1.4f, 0.7f);
        s.Bush(3, 1.2f, 0.6f);
        return s;
    }

    static readonly (int X, int Y)[] Corners = [(-1, -1), (1, -1), (-1, 1), (1, 1)];
}
