/*
 * Models what stands on the field map: cities and single buildings put together from the solids in
 * Buildings, and the camp, the fortress and the chest made here from simple shapes. Put is the way
 * in for ready buildings, and FieldGround uses it for its villages too. The front of a model lies
 * toward negative y, where gates, tent flaps and the chest's lock are. The public builders return
 * a new solid on each call, while the private helpers add to the one they are given.
 */
using Marrowgate.Art.City;
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Field;

/// <summary>What stands on the field map, each with its middle on (0, 0).</summary>
public static class Sites
{
    /// <summary>
    /// Puts the middle of a building on (x, y) and adds it to the given solid. The type has to be a
    /// key of Buildings.All.
    /// </summary>
    public static void Put(Solid s, int type, int grade, float x, float y, float size = 1)
    {
        // A building's plot starts at its own origin, so it is moved back by half its scaled size:
        // size 3 at scale 1.2 gives 1.8.
        var half = Buildings.All[type].Size * size / 2;
        // The scale has to come first; the other way round it would stretch the offset as well.
        s.Add(Buildings.All[type].Solid(grade), Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x - half, y - half, 0));
    }

    /// <summary>A walled city in small; the hall shows which look its lord has chosen.</summary>
    public static Solid City(int hall)
    {
        const float r = 8.2f;
        var (s, wall) = (new Solid(), Buildings.WallLooks[0]);
        var plot = new Plot(-r, -r, r, r);
        // The water reaches 1.4 beyond the wall line and the paving on top of it only 0.2, which
        // leaves a moat 1.2 wide in view.
        s.Box(-r - 1.4f, -r - 1.4f, 0, r + 1.4f, r + 1.4f, 0.05f, Stuffs.Water(Water));
        s.Box(-r - 0.2f, -r - 0.2f, 0.05f, r + 0.2f, r + 0.2f, 0.12f, Stuffs.Paving(Mix(Parchment, EarthLight, 0.4f)));
        foreach (var side in plot.Sides(0.9f))
            Buildings.Rampart(s, side, 1.7f, wall);
        foreach (var x in new[] { -r, r })
            foreach (var y in new[] { -r, r })
                Put(s, 3, 2, x * 0.95f, y * 0.95f, 1.2f);
        // The gate sits in the middle of the front wall. It and the corner towers are larger than
        // life, the buildings within smaller, so that a whole city fits between the walls.
        Put(s, 2, 3, 0, -r + 0.2f, 1.15f);
        Put(s, hall, 3, 0.4f, 0.6f, 0.86f);
        Put(s, 23, 2, -5.2f, 5, 0.72f);
        Put(s, 13, 2, 5.3f, 4.9f, 0.6f);
        Put(s, 18, 3, -5.1f, -0.2f, 0.66f);
        foreach (var (x, y, grade) in new[] { (-5.4f, -4.8f, 1), (-2.6f, -5.6f, 2), (2.9f, -5.4f, 1), (5.6f, -4.9f, 2), (5.7f, 0.2f, 3), (0.2f, 6.2f, 1), (-5.6f, -2.6f, 3) })
            Put(s, 10, grade, x, y, 0.85f);
        return s;
    }

    public static Solid Single(int type, int grade, float size = 1) => Solid.Of(s => Put(s, type, grade, 0, 0, size));

    /// <summary>Tents in a ring of stakes.</summary>
    public static Solid Camp()
    {
        var s = new Solid();
        s.Cylinder(0, 0, 0, 0.05f, 4.5f, 4.4f, Mix(EarthLight, Wood, 0.2f), Mix(EarthLight, Parchment, 0.2f), 30);
        for (var i = 0; i < 46; i++)
        {
            // Leaves out five stakes around 274 degrees, which is the front, for an entrance about
            // 3.3 units wide.
            if (i is >= 33 and < 38)
                continue;
            float a = i / 46f * MathF.Tau, h = 1 + 0.35f * Chance.At(i, 3), x = 4.1f * MathF.Cos(a), y = 4.1f * MathF.Sin(a);
            s.Cylinder(x, y, 0, h, 0.17f, 0.15f, Stuffs.Timber(WoodLight * 0.9f), null, 6);
            // The point begins with the 0.15 radius in which the stake ends, so no step shows
            // between them.
            s.Lathe(x, y, t => 0.15f * (1 - t), t => h + 0.35f * t, 6, 1, Stuffs.Timber(Parchment * 0.85f));
        }
        Tent(s, -1.4f, 1.7f, 1.35f, Mix(VermilionDark, Earth, 0.35f));
        Tent(s, 1.9f, 1.2f, 1.1f, Mix(Earth, Parchment, 0.3f));
        Tent(s, -2.1f, -1.3f, 0.95f, Mix(Earth, Wood, 0.3f));
        Fire(s, 0.2f, -0.9f);
        s.Flag(0.6f, 2.9f, 0, 4.2f, Lacquer * 1.4f, 1.7f);
        s.Crate(1.9f, -1.4f, 0.7f);
        s.Barrel(1.6f, -2.2f, 0.3f);
        return s;
    }

    /// <summary>
    /// All measures but the pole's thickness and the flap's top corners follow from r, the radius
    /// on the ground; the cloth ends at 1.35 r.
    /// </summary>
    static void Tent(Solid s, float x, float y, float r, Vector3 c)
    {
        // Of the nine panels, numbers 0, 3 and 6 are darker. At the seam the count reaches 9,
        // which is dark as well and so matches panel 0.
        s.Lathe(x, y, t => r * (1 - t * 0.94f), t => r * 1.35f * t, 9, 3, new Stuff((_, uv) => (int)(uv.X * 9) % 3 == 0 ? c * 0.8f : c));
        // The pole starts inside the cloth, at 1.1 r, so that no gap opens at the tip.
        s.Bar(new(x, y, r * 1.1f), new(x, y, r * 1.7f), 0.05f, Stuffs.Timber(Wood), 5);
        s.Board(new(x - 0.3f * r, y - r * 0.97f, 0), new(x + 0.14f * r, y - r, 0), new(x + 0.02f, y - r * 0.45f, r * 0.75f), new(x - 0.06f, y - r * 0.45f, r * 0.75f), Ink);
    }

    public static void Fire(Solid s, float x, float y)
    {
        // A step of 1.26 is close to a fifth of a full turn, so the five logs spread evenly and
        // lean together at a height of 0.4.
        for (var i = 0; i < 5; i++)
            s.Bar(new(x + 0.4f * MathF.Cos(i * 1.26f), y + 0.4f * MathF.Sin(i * 1.26f), 0), new(x, y, 0.4f), 0.08f, Stuffs.Timber(Wood), 5);
        // The flame's radius swells from 0.18 to about 0.2 a quarter of the way up and then closes
        // to a point.
        s.Lathe(x, y, t => 0.3f * (1 - t) * (0.6f + t * 1.2f), t => 0.2f + 0.9f * t, 7, 5, Stuffs.Light(Hex(0xF0A040)));
    }

    /// <summary>The barbarians' great fort: palisades, look-outs, round tents and a gate of tusks.</summary>
    public static Solid Fortress()
    {
        const float r = 5.4f;
        var s = new Solid();
        var plot = new Plot(-r, -r, r, r);
        s.Box(-r - 0.3f, -r - 0.3f, 0, r + 0.3f, r + 0.3f, 0.05f, Mix(EarthLight, Wood, 0.15f));
        foreach (var side in plot.Sides(0.5f))
            Palisade(s, side);
        foreach (var x in new[] { -r, r })
            foreach (var y in new[] { -r, r })
                Lookout(s, x * 0.95f, y * 0.95f);
        // The gate block stands across the front palisade, 0.3 before its line and 0.8 behind it,
        // and at 2.6 rises above the wall's 1.7. The opening is a dark panel on its front, so the
        // palisade behind needs no gap.
        var gate = new Plot(-1.3f, -r - 0.3f, 1.3f, -r + 0.8f);
        s.Box(gate.X0, gate.Y0, 0, gate.X1, gate.Y1, 2.6f, Stuffs.Planks(Wood));
        s.OnWall(gate, Wall.Front, 1.3f, 0, 1.5f, 1.8f, Ink, 0.04f);
        // The two tusks mirror each other through k, curving outward and up from 2.5 to 3.6 as
        // they thin.
        foreach (var k in new[] { -1, 1 })
            s.Bar(t => new(k * (0.4f + t), gate.Y0 - 0.1f, 2.5f + 1.1f * t * t), 0.2f, 0.04f, 6, Stuffs.Timber(ParchmentLight), 7);
        s.Ball(new(0, gate.Y0 - 0.1f, 2.6f), new(0.42f, 0.3f, 0.42f), Stuffs.Timber(ParchmentLight), 9);
        foreach (var (x, y, size) in new[] { (0.3f, 1.3f, 2.3f), (-3.1f, 2.6f, 1.3f), (3.2f, 2.9f, 1.35f), (-3.1f, -1.6f, 1.2f), (3.3f, -1.3f, 1.25f) })
            Yurt(s, x, y, size);
        Fire(s, 0.1f, -2.7f);
        s.Flag(0.3f, 1.3f, 3, 3.2f, Mix(IndigoDark, Ink, 0.2f), 2.2f);
        return s;
    }

    static void Palisade(Solid s, Plot p)
    {
        s.Box(p.X0, p.Y0, 0, p.X1, p.Y1, 1.7f, Stuffs.Planks(WoodLight * 0.82f));
        var alongX = p.Width > p.Depth;
        // Rounded down, then spread evenly: a side of 5 units gets 8 stakes, 0.625 apart, the
        // first one half a step from the end. A side shorter than 0.6 gets none.
        var stakes = (int)((alongX ? p.Width : p.Depth) / 0.6f);
        for (var i = 0; i < stakes; i++)
        {
            float t = (i + 0.5f) / stakes, x = alongX ? p.X0 + p.Width * t : p.Cx, y = alongX ? p.Cy : p.Y0 + p.Depth * t;
            s.Lathe(x, y, u => 0.26f * (1 - u), u => 1.7f + 0.6f * u, 5, 1, Stuffs.Timber(Mix(WoodLight, Parchment, 0.35f)));
        }
    }

    static void Yurt(Solid s, float x, float y, float r)
    {
        // The wall ends at 0.75 r, while the roof starts at 0.72 r and 1.08 r wide, so the eaves
        // overlap the wall and hide its upper edge.
        s.Sheet((u, t) => new(x + r * MathF.Cos(u * MathF.Tau), y + r * MathF.Sin(u * MathF.Tau), r * 0.75f * t), 20, 1, new Stuff((_, uv) => uv.Y > 0.78f ? VermilionDark : Mix(Parchment, Earth, 0.25f)));
        // The angle stops at 1.5, just short of a quarter turn, so the dome ends in a small ring
        // of about 0.08 r instead of a point.
        s.Lathe(x, y, t => r * 1.08f * MathF.Cos(t * 1.5f), t => r * (0.72f + 0.62f * MathF.Sin(t * 1.5f)), 20, 6, new Stuff((_, uv) => uv.Y > 0.8f ? Wood : (int)(uv.X * 16) % 4 == 0 ? Mix(Parchment, Wood, 0.45f) : Mix(Parchment, Earth, 0.4f)));
        s.OnWall(new(x - r, y - r * 0.98f, x + r, y + r), Wall.Front, r, 0, r * 0.5f, r * 0.62f, VermilionDark * 0.8f, 0.04f);
    }

    static void Lookout(Solid s, float x, float y)
    {
        foreach (var i in new[] { -1, 1 })
            foreach (var j in new[] { -1, 1 })
            {
                // The legs lean inward and run up to 3.2, through the platform between 2.4 and
                // 3.1. The posts for the roof start at 3, so both joints are hidden within or
                // close to the planks.
                s.Bar(new(x + i * 0.65f, y + j * 0.65f, 0), new(x + i * 0.5f, y + j * 0.5f, 3.2f), 0.11f, Stuffs.Timber(Wood), 5);
                s.Bar(new(x + i * 0.6f, y + j * 0.6f, 3), new(x + i * 0.6f, y + j * 0.6f, 3.95f), 0.07f, Stuffs.Timber(Wood), 5);
            }
        s.Box(x - 0.8f, y - 0.8f, 2.4f, x + 0.8f, y + 0.8f, 3.1f, Stuffs.Planks(WoodLight));
        s.RoundRoof(x, y, 1.15f, 3.8f, 0.95f, Look.Of(1, Brass, Vermilion), Stuffs.Thatch(Mix(Earth, WoodLight, 0.4f)));
    }

    /// <summary>The monster leader's hoard.</summary>
    public static Solid Chest()
    {
        const float w = 1.7f, d = 1.15f, h = 0.95f;
        var s = new Solid();
        // The bands are measured in units along the 3.4 wide front, with the middle one at 1.7.
        // The lid below measures from 0 to 1, where 0.06 matches the 0.2 used here; change both
        // together or the bands no longer meet.
        var wood = new Stuff((_, uv) => uv.X is < 0.2f or > 3.2f || MathF.Abs(uv.X - 1.7f) < 0.12f || uv.Y < 0.13f ? BrassLight : VermilionDark * 1.05f, 0, 0.3f);
        s.Box(-w, -d, 0, w, d, h, wood);
        // Half an ellipse over the box: t leads from the front edge over the top, 0.85 higher, to
        // the back edge.
        s.Sheet((u, t) => new(-w + 2 * w * u, -d * MathF.Cos(t * MathF.PI), h + 0.85f * MathF.Sin(t * MathF.PI)), 1, 12, new Stuff((_, uv) => uv.X is < 0.06f or > 0.94f || MathF.Abs(uv.X - 0.5f) < 0.05f ? BrassLight : Vermilion, 0, 0.4f));
        // Closes the lid's end at x = w: t grows from the middle of the base line out to the
        // curve.
        s.Sheet((u, t) => new(w, -d * MathF.Cos(u * MathF.PI) * t, h + 0.85f * MathF.Sin(u * MathF.PI) * t), 12, 2, VermilionDark);
        s.Box(-0.3f, -d - 0.12f, h - 0.35f, 0.3f, -d, h + 0.25f, Stuffs.Metal(Gold));
        for (var i = 0; i < 16; i++)
            s.Cylinder(-2.2f + 4.4f * Chance.At(i, 4), -2 + 0.8f * Chance.At(i, 5), 0, 0.12f, 0.2f, 0.2f, Stuffs.Metal(Gold), null, 8);
        return s;
    }
}
