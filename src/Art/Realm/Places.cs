/*
 * Builds a town and a mountain pass as solids with more detail than their counterparts in
 * Miniatures. Each method fills a new Solid, ground first, then walls and buildings at fixed
 * spots, and leaves the painting to its caller. The first number given to Sites.Put picks the
 * building, as named in Miniatures: 2 is a gate, 3 a tower, 10 a dwelling and 21 a market; the
 * second is its grade.
 */
using Marrowgate.Art.City;
using Marrowgate.Art.Field;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Realm;

/// <summary>Places of the world as their panes show them, from near by, each with its middle on (0, 0).</summary>
public static class Places
{
    /// <summary>A market town behind a low wall.</summary>
    public static Solid Town()
    {
        const float r = 5.4f;
        var (s, wall) = (new Solid(), Buildings.WallLooks[0]);
        // The paving reaches 0.2 past the square of the wall, to 5.6.
        s.Box(-r - 0.2f, -r - 0.2f, 0, r + 0.2f, r + 0.2f, 0.06f, Stuffs.Paving(Mix(Parchment, EarthLight, 0.5f)));
        Ring(s, r, 1.1f, wall);
        foreach (var (x, y) in new[] { (-r, -r), (r, -r), (-r, r), (r, r) })
            Sites.Put(s, 3, 1, x * 0.96f, y * 0.96f, 0.9f);
        Sites.Put(s, 2, 1, 0, -r + 0.2f, 0.95f);
        Sites.Put(s, 21, 2, 0.3f, 0.5f, 0.95f);
        // The houses stand around the market at (0.3, 0.5); nothing here tests for overlap, so
        // check the neighbours when moving one.
        foreach (var (x, y, grade) in new[] { (-3.4f, -3, 1), (3.3f, -3, 2), (-3.5f, 0.6f, 2), (3.7f, 0.6f, 1), (-2.9f, 3.7f, 1), (0.3f, 3.9f, 2), (3.5f, 3.7f, 1) })
            Sites.Put(s, 10, grade, x, y, 0.85f);
        return s;
    }

    /// <summary>A gate that closes the way between two mountains.</summary>
    public static Solid Pass()
    {
        const float r = 9;
        var (s, wall, grass) = (new Solid(), Buildings.WallLooks[0], Mix(Grass, GrassLight, 0.4f));
        s.Cylinder(0, 0, -0.5f, -0.02f, r, r, Stuffs.Rock(Mix(Earth, Parchment, 0.3f)), new Stuff((p, _) => GroundMap.Grassland(grass, p)), 48);
        // The road starts at the height of the ground and rises 0.04 above it, so the two surfaces
        // do not coincide.
        s.Box(-0.9f, -r + 0.7f, -0.02f, 0.9f, r - 0.7f, 0.02f, Stuffs.Paving(Mix(Parchment, EarthLight, 0.5f)));
        s.Hill(-5.2f, 1.2f, 3.6f, 3.6f, grass, 12);
        s.Hill(-6, -1.2f, 2.8f, 2.2f, grass, 8);
        s.Hill(5.7f, 1, 3.2f, 3, grass, 15);
        s.Hill(5.2f, 3.2f, 2.8f, 2.1f, grass, 9);
        Buildings.Rampart(s, new(-5, 0, 5, 0.9f), 2, wall);
        s.At(-2.6f, -2.2f, 0, () => s.Within(Matrix4x4.CreateScale(1.3f), () => Buildings.Gate(s, 3, wall)));
        foreach (var side in new[] { -1, 1 })
            Sites.Put(s, 3, 2, side * 3.6f, 0.2f, 0.8f);
        foreach (var (x, y, size) in new[] { (-4.2f, -4.8f, 1), (-2.9f, -6.2f, 0.8f), (-5.7f, -4.6f, 0.8f), (3, -5.9f, 0.9f), (4.6f, -5.1f, 1.1f), (6.4f, -3.7f, 0.8f), (-2.6f, 6.6f, 1), (-4.4f, 5.8f, 0.9f), (3.4f, 5.9f, 1.1f), (5, 5, 0.9f) })
            s.Pine(x, y, size, (int)(x * 7));
        // The last number for each pine came from its x, cut to a whole number: -4.2 gives -29.
        // All ten differ.
        return s;
    }

    static void Ring(Solid s, float r, float height, Buildings.WallLook look)
    {
        foreach (var side in new Plot(-r, -r, r, r).Sides(0.6f))
            Buildings.Rampart(s, side, height, look);
    }
}
