/*
 * Models the city's civic buildings, each by adding shapes to the solid it is given. The number g
 * is the grade: it picks the look, raises heights and adds storeys or ornaments, with cases
 * written for 1 to 3. Most methods lay a base first and then draw inside At, where height 0 is the
 * top of that base. Lion, Sphere, Drum and Gourd are parts for a single building and are placed in
 * the coordinates of their caller.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

public static partial class Buildings
{
    /// <summary>
    /// Only the first grade has a red roof. The overload below takes any look, so the same hall can
    /// be built in other colours.
    /// </summary>
    static void CityHall(Solid s, int g) => CityHall(s, g, Look.Of(g, g == 1 ? RedRoof : GoldRoof, Vermilion));

    static void CityHall(Solid s, int g, Look look)
    {
        // Gives 0.6, 0.85 and 1.1 for the three grades. Both stairs and the At below use the same
        // value, so the steps end level with the floor.
        float terrace = 0.35f + 0.25f * g;
        s.Plinth(new(0.2f, 0.2f, 7.8f, 7.8f), terrace);
        s.Stairs(Wall.Front, 4, 0.2f, 2.2f, terrace);
        s.Stairs(Wall.Side, 7.8f, 4, 1.6f, terrace);
        s.At(0, 0, terrace, () =>
        {
            if (g > 1)
                s.Plinth(new(1, 1.2f, 7, 7), 0.4f);
            // From the second grade on the hall stands on another plinth, and z lifts everything
            // that belongs to it by that plinth's 0.4.
            float z = g > 1 ? 0.4f : 0;
            var hall = new Plot(1.7f, 2, 6.3f, 6.2f);
            s.Facade(hall, z, 2.1f, look, 5, 4);
            s.Pillars(hall.In(-0.42f), z, 2.05f, 1.35f, g == 1 ? Wood : Vermilion, 0.11f);
            if (g == 1)
            {
                s.GrandRoof(hall.In(-0.7f), z + 2.05f, 2.2f, look);
            }
            else
            {
                // Each upper storey starts a little below the upper edge of the skirt around it,
                // 2.6 against 2.85 and 4.5 against 4.7, so that no gap shows between roof and
                // wall. Keep that overlap when a height changes.
                var upper = hall.In(0.8f, 0.7f);
                s.Skirt(hall.In(-0.7f), z + 2.05f, upper, z + 2.85f, look, 0.42f);
                if (g == 2)
                    s.Hall(upper, z + 2.6f, 1.5f, 1.9f, look, 3, 3, Roof.Grand, false, 0.55f);
                else
                {
                    var top = upper.In(0.62f, 0.5f);
                    s.Facade(upper, z + 2.6f, 1.5f, look, 3, 3, false);
                    s.Skirt(upper.In(-0.5f), z + 4.05f, top, z + 4.7f, look, 0.4f);
                    s.Hall(top, z + 4.5f, 1.3f, 1.6f, look, 2, 2, Roof.Grand, false, 0.5f);
                }
            }
            foreach (float x in new[] { 0.55f, 7.2f })
                s.Banner(x, 0.55f, 2.6f + 0.3f * g, look.Cloth);
            s.Banner(7.3f, 7, 2.6f + 0.3f * g, look.Cloth);
            if (g == 3)
                foreach (float x in new[] { 2.4f, 5.6f })
                    Lion(s, x, 0.6f);
            foreach (float x in new[] { 1.6f, 6.4f })
                s.LanternPost(x, 0.6f, 1.1f);
        });
    }

    /// <summary>
    /// The parts overlap to look like one piece: the body reaches down to 0.24, into the block that
    /// ends at 0.3, and the head down to 0.6, into the body that ends at 0.76.
    /// </summary>
    static void Lion(Solid s, float x, float y)
    {
        s.Box(x - 0.25f, y - 0.25f, 0, x + 0.25f, y + 0.25f, 0.3f, ParchmentLight);
        s.Ball(new(x, y + 0.05f, 0.5f), new(0.2f, 0.24f, 0.26f), Stuffs.Metal(Brass), 8);
        s.Ball(new(x, y - 0.08f, 0.78f), new(0.18f), Stuffs.Metal(BrassLight), 8);
    }

    static void Academy(Solid s, int g)
    {
        var look = Look.Of(g, BlueRoof, Indigo);
        s.Plinth(new(0.2f, 0.2f, 5.8f, 5.8f), 0.35f);
        s.Stairs(Wall.Front, 3.8f, 0.2f, 1.3f, 0.35f);
        s.At(0, 0, 0.35f, () =>
        {
            s.Hall(new(2.3f, 0.9f, 5.3f, 3.6f), 0, 1.75f, 1.6f, look, 3, 3);
            // The tower's height is 3.15, 3.6 or 4.05, and its windows, rails and sphere are all
            // placed from it.
            float h = 2.7f + 0.45f * g;
            var tower = new Plot(0.5f, 3.5f, 2.3f, 5.3f);
            s.Box(tower.X0, tower.Y0, 0, tower.X1, tower.Y1, h, Stuffs.Blocks(Mix(Parchment, Earth, 0.4f)), Stuffs.Paving(Parchment));
            s.Windows(tower, Wall.Front, h * 0.5f, 0.6f, 2, look, 0.42f);
            s.Windows(tower, Wall.Side, h * 0.5f, 0.6f, 2, look, 0.42f);
            s.Rail(tower, h * 0.3f, 0.12f, look.Posts, 0.06f);
            s.Rail(tower, h - 0.12f, 0.3f, look.Posts, 0.16f);
            // At the first grade the radius is 1.1, so the sphere's foot runs from h - 0.02 to h +
            // 0.15 and joins the tower's top. A larger radius lowers the foot, so the 1.2 and the
            // radius belong together.
            Sphere(s, tower.Cx, tower.Cy, h + 1.2f, 1.0f + 0.1f * g);
            if (g > 1)
                s.Banner(0.5f, 0.6f, 2.2f, look.Cloth);
            if (g > 2)
            {
                s.Person(1.2f, 1.2f, Indigo);
                s.Person(1.5f, 1.9f, ParchmentLight);
                s.LanternPost(0.6f, 2.6f, 1);
                s.Banner(5.5f, 4.2f, 2.4f, look.Cloth);
            }
        });
    }

    /// <summary>The star-gazer's sphere of rings: the academy's mark.</summary>
    static void Sphere(Solid s, float x, float y, float z, float r)
    {
        var brass = Stuffs.Metal(Mix(Brass, BrassLight, 0.5f));
        // Each ring is a flat circle that is tilted, then turned, then moved into place; moved any
        // earlier, it would swing around the origin. A tilt of 1.57 is a quarter turn, so two
        // rings stand upright and nearly at right angles, and the third leans by 0.4.
        foreach (var (tilt, turn) in new[] { (1.57f, 0.3f), (1.57f, 1.9f), (0.4f, 0f) })
            s.Within(Matrix4x4.CreateRotationX(tilt) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, z), () =>
                s.Bar(t => new(r * MathF.Cos(t * MathF.Tau), r * MathF.Sin(t * MathF.Tau), 0), 0.065f, 0.065f, 24, brass, 5));
        s.Ball(new(x, y, z), new(0.24f), Stuffs.Metal(Gold), 10);
        // The foot ends 0.05 above the lowest point of a ring, so the two touch.
        s.Cylinder(x, y, z - r - 0.12f, z - r + 0.05f, 0.3f, 0.12f, brass);
    }

    static void Library(Solid s, int g)
    {
        var look = Look.Of(g, Mix(GreenRoof, BlueRoof, 0.25f), Jade);
        s.Plinth(new(0.3f, 0.3f, 4.7f, 4.7f), 0.4f);
        s.Stairs(Wall.Front, 2.5f, 0.3f, 1.2f, 0.4f);
        // There is no At here, so the pagoda and the door add the plinth's 0.4 themselves.
        var body = new Plot(1.05f, 1.05f, 3.95f, 3.95f);
        s.Pagoda(body, 0.4f, 1 + g, look, 1.1f, 0.3f);
        // Half the body's width is 1.45, which from its edge at 1.05 comes to 2.5, the middle of
        // the stairs.
        s.Door(body, Wall.Front, body.Width / 2, 0.4f, 0.6f, 0.85f, look);
        foreach (float x in new[] { 0.7f, 4.3f })
            s.LanternPost(x, 0.7f, 1.2f);
    }

    static void UnionCentre(Solid s, int g)
    {
        var look = Look.Of(g, BlueRoof, Vermilion);
        s.Cylinder(3, 3, 0, 0.3f, 2.85f, 2.8f, Stuffs.Stone, Stuffs.Paving(Parchment), 36);
        s.Cylinder(3, 3, 0.3f, 0.55f, 2.3f, 2.25f, Stuffs.Stone, Stuffs.Paving(ParchmentLight), 36);
        s.Stairs(Wall.Front, 3, 0.45f, 1.5f, 0.5f);
        float z = 0.55f;
        Drum(s, 1.45f, z, 1.5f, look);
        // 0.5236 is a twelfth of a full turn. The pillars thus stand in front of the timbers
        // between the drum's twelve bays.
        for (int i = 0; i < 12; i++)
            s.Cylinder(3 + 1.85f * MathF.Cos(i * 0.5236f), 3 + 1.85f * MathF.Sin(i * 0.5236f), z, z + 1.45f, 0.1f, 0.1f, look.Posts, null, 7);
        // Here z is the height that a tier's roof is measured from, 1.4 above it. It rises by 1.55
        // to place the next drum and falls back by 0.55, so by 1 for each tier. With g = 2 the
        // first roof is at 1.95, the drum reaches from 2.05 to 2.95, and the last roof sits right
        // on it at 2.95. After the last tier z is the tip of the roof, 4.45, where the finial
        // goes.
        for (int tier = 0; tier < g; tier++)
        {
            float r = 2.25f - 0.55f * tier;
            bool last = tier == g - 1;
            s.RoundRoof(3, 3, r, z + 1.4f, last ? 1.5f : 0.85f, look, null, last ? 0.04f : r - 0.75f);
            z += last ? 1.4f + 1.5f : 1.55f;
            // The drum is 0.03 wider than the roof's inner radius of r - 0.75, which closes the
            // ring between them.
            if (!last)
                Drum(s, r - 0.72f, z - 0.05f, 0.9f, look);
            z -= last ? 0 : 0.55f;
        }
        s.Finial(3, 3, z, look, 1.2f);
        Vector3[] cloths = [Vermilion, Jade, Brass, Indigo];
        // The last number is an index into the cloths above, so it must stay within 0 to 3.
        foreach (var (x, y, c) in new[] { (0.75f, 1.0f, 0), (4.7f, 0.55f, 1), (5.5f, 2.6f, 2), (5.3f, 4.6f, 3) })
            s.Banner(x, y, 2.3f, cloths[c], 0.2f);
    }

    /// <summary>
    /// The centre is fixed at 3, 3, that of the union centre's round base.
    /// </summary>
    static void Drum(Solid s, float r, float z, float height, Look look) =>
        s.Sheet((u, t) => new(3 + r * MathF.Cos(u * MathF.Tau), 3 + r * MathF.Sin(u * MathF.Tau), z + height * t), 36, 1, new Stuff((_, uv) =>
        {
            // The fraction tells where in its bay a point lies: 0.3 of the way round is 3.6 bays,
            // so 0.6 into the fourth. The tests below run in order: timber at the bay's edges and
            // along the top wins, then the darker band below, then the bright window, and plaster
            // takes the rest.
            float bay = uv.X * 12 - MathF.Floor(uv.X * 12);
            return bay is < 0.12f or > 0.88f || uv.Y > 0.86f ? look.Timber : uv.Y < 0.26f ? look.Timber * 0.85f : bay is > 0.3f and < 0.7f && uv.Y < 0.75f ? Mix(BrassLight, Parchment, 0.4f) : look.Plaster;
        }));

    static void Hospital(Solid s, int g)
    {
        var look = Look.Of(g, GreenRoof, Jade);
        s.Plinth(new(0.2f, 0.2f, 4.8f, 4.8f), 0.25f);
        s.At(0, 0, 0.25f, () =>
        {
            var back = new Plot(0.8f, 2.9f, 4.2f, 4.3f);
            // The wing ends at Y 2.9, where the back hall begins, and both end at X 4.2, so
            // together they form an L.
            var wing = new Plot(3, 0.9f, 4.2f, 2.9f);
            s.Hall(back, 0, 1.6f, 1.2f, look, 4, 1, Roof.Hip);
            s.Hall(wing, 0, 1.2f, 0.85f, look, 1, 2, Roof.GableAlongY, false, 0.3f);
            for (int i = 0; i < 3; i++)
                s.Bush(0.7f + i * 0.62f, 1.0f, 0.24f, i == 1 ? Snow : VermilionLight, i);
            // Gourd's stone foot is 0.45 high, so the gourd itself starts at 2.8, the sum of the
            // back hall's 1.6 and 1.2. If the hall's heights change, 2.35 must follow.
            s.At(back.Cx - 0.2f, back.Cy, 2.35f, () => Gourd(s, 0, 0, 0.62f + 0.08f * g));
            foreach (float x in new[] { 0.7f, 1.7f })
                s.Post(x, 2.0f, 0, 0.9f, 0.04f, look.Posts);
            for (int i = 0; i < 2; i++)
                s.Box(0.6f, 1.9f, 0.4f + i * 0.4f, 1.8f, 2.15f, 0.46f + i * 0.4f, Mix(Brass, Parchment, 0.5f), Mix(Grass, GrassLight, 0.6f));
            if (g > 1)
            {
                s.Jar(2.5f, 0.75f, 0.2f, Jade);
                s.Jar(2.5f, 1.25f, 0.2f, ParchmentLight);
            }
            if (g > 2)
                s.Banner(0.4f, 0.4f, 2.3f, Jade);
        });
    }

    /// <summary>A healer's gourd on the ridge: the hospital's mark.</summary>
    static void Gourd(Solid s, float x, float y, float size)
    {
        s.Cylinder(x, y, 0, 0.45f, 0.4f, 0.34f, Stuffs.Stone);
        // The radius swells twice, to 0.62 and then 0.4 of the size, and ends in a thin stem. The
        // red band covers the waist at 0.55 where the bulges meet. A size of 0.7 makes the gourd
        // 1.61 tall.
        s.Lathe(x, y, t => size * (t < 0.55f ? 0.62f * MathF.Sin(0.25f + t / 0.55f * 2.45f) : t < 0.9f ? 0.4f * MathF.Sin(0.5f + (t - 0.55f) / 0.35f * 2.3f) : 0.08f), t => 0.45f + size * 2.3f * t, 14, 18,
            new Stuff((_, uv) => uv.Y is > 0.5f and < 0.6f ? Vermilion : Mix(Brass, BrassLight, 0.6f), 0, 0.7f));
    }

    static void Tavern(Solid s, int g)
    {
        var look = Look.Of(g, RedRoof, Vermilion);
        s.Plinth(new(0.3f, 0.3f, 4.7f, 4.7f), 0.2f);
        s.At(0, 0, 0.2f, () =>
        {
            var low = new Plot(1, 1.6f, 4.1f, 4.2f);
            s.Facade(low, 0, 1.55f, look, 3, 2);
            s.Skirt(low.In(-0.45f), 1.5f, low.In(0.2f), 1.85f, look, 0.25f);
            var high = low.In(0.25f);
            s.FenceRail(high.In(-0.3f), 1.8f, 0.36f, look);
            s.Hall(high, 1.75f, 1.45f, 1.4f + 0.15f * g, look, 3, 2, Roof.Grand, false);
            // Spreads the lanterns evenly from 0.7 to 4.4, both ends included: three at the first
            // grade, at 0.7, 2.55 and 4.4.
            for (int i = 0; i < 2 + g; i++)
                s.Lantern(0.7f + i * 3.7f / (1 + g), 1.05f, 1.25f, 0.17f);
            // The same along the side, from 1.4 to 4.3. It divides by g, so g must be at least 1.
            for (int i = 0; i < 1 + g; i++)
                s.Lantern(4.65f, 1.4f + i * 2.9f / g, 1.25f, 0.17f);
            s.Jar(0.75f, 0.8f, 0.34f, Mix(WoodLight, Vermilion, 0.3f));
            s.Jar(1.45f, 0.62f, 0.26f, Mix(WoodLight, Brass, 0.3f));
            if (g > 1)
                s.Jar(4.2f, 0.75f, 0.34f, Jade);
            // The pole carries a slanting arm 0.15 below its tip, whose middle is on the pole.
            s.Bar(new(0.45f, 1.7f, 0), new(0.45f, 1.7f, 4.1f + 0.3f * g), 0.07f, Stuffs.Timber(Wood), 6);
            s.Bar(new(0.1f, 1.35f, 3.95f + 0.3f * g), new(0.8f, 2.05f, 3.95f + 0.3f * g), 0.05f, Stuffs.Timber(Wood), 5);
            // These hang in a column under one end of the arm, 0.62 apart. At the first grade they
            // are at 3.9, 3.28 and 2.66; the pole grows by 0.3 a grade to make room for one more.
            for (int i = 0; i < 2 + g; i++)
                s.Lantern(0.2f, 1.45f, 3.6f + 0.3f * g - i * 0.62f, 0.2f);
            s.Banner(3.3f, 0.6f, 2.5f + 0.3f * g, Mix(Brass, BrassLight, 0.3f), 0, 0.7f);
        });
    }

    static void FenceRail(this Solid s, Plot p, float z, float height, Look look)
    {
        // Starts 0.07 lower because the rail is that thick, so its top is exactly at the fence's
        // height.
        s.Rail(p, z + height - 0.07f, 0.07f, look.Ridge, 0.04f);
        s.Frame(p, z, height, look.Ridge, 0.42f, 0.035f);
    }

    static void PostStation(Solid s, int g)
    {
        var look = Look.Of(g, GreyRoof, Indigo);
        s.Yard(new(0.1f, 0.1f, 3.9f, 3.9f), EarthLight);
        var house = new Plot(0.7f, 2.1f, 3.3f, 3.4f);
        s.Hall(house, 0, 1.5f, 1.0f, look, 3, 1, Roof.GableAlongX);
        var gate = Stuffs.Timber(g == 1 ? WoodLight : Vermilion);
        foreach (float x in new[] { 0.6f, 2.3f })
            s.Bar(new(x, 0.5f, 0), new(x, 0.5f, 2.0f), 0.1f, gate, 7);
        // The cubed distance from the middle keeps the beam nearly flat and lifts only its ends:
        // 2.05 in the middle, 2.08 a quarter of the way along, 2.3 at the tips.
        s.Bar(t => new(0.2f + 2.5f * t, 0.5f, 2.05f + 0.25f * MathF.Pow(MathF.Abs(2 * t - 1), 3)), 0.13f, 0.13f, 10, look.Tiles, 6);
        s.Bar(new(0.45f, 0.5f, 1.65f), new(2.45f, 0.5f, 1.65f), 0.07f, gate, 5);
        // No wall stands here: the plot only lends its front, at Y 0.5 in the plane of the gate,
        // and 1.45 is halfway between the posts.
        s.OnWall(new(0, 0.5f, 3, 1), Wall.Front, 1.45f, 1.5f, 0.55f, 0.42f, Indigo, 0.1f);
        s.Horse(3.2f, 1.0f, Mix(WoodLight, Vermilion, 0.2f), 2.6f, 0.95f);
        s.Flag(3.5f, 3.6f, 0, 2.6f + 0.5f * g, look.Cloth, 1.1f);
        if (g > 1)
        {
            s.Crate(0.4f, 1.1f);
            s.Crate(0.9f, 1.3f, 0.4f);
        }
        if (g > 2)
            s.LanternPost(2.7f, 0.4f, 1.3f);
    }
}
