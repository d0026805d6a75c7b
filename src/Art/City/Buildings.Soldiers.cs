/*
 * Models the military buildings, each on a yard or plinth with a large emblem that tells it from
 * the others: a sword, a bow, a horse on the ridge, a catapult, a smoking chimney. The argument g
 * is the building's grade. It selects the Look, scales the emblem or chimney, and adds props or an
 * upper hall at the higher grades. Main volumes are laid out as a Plot, from which walls, pillars
 * and roofs take their edges, so moving the Plot moves them together. Yard props have coordinates
 * of their own and must be moved by hand.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

public static partial class Buildings
{
    static void Barracks(Solid s, int g)
    {
        var look = Look.Of(g, RedRoof, Vermilion);
        s.Yard(new(0.1f, 0.1f, 5.9f, 5.9f), Mix(EarthLight, Parchment, 0.3f));
        var hall = new Plot(0.8f, 3.5f, 5.2f, 5.2f);
        s.Plinth(hall.In(-0.5f), 0.2f);
        s.Hall(hall, 0.2f, 1.75f, 1.6f, look, 5, 2);
        // The upper hall lies inside the plan of the lower one and starts at 2.6, so that it rises
        // out of the lower roof.
        if (g == 3)
            s.Hall(new(2.2f, 3.9f, 3.8f, 4.8f), 2.6f, 1.4f, 1, look, 2, 1, Roof.Hip, false);
        foreach (var (x, y) in new[] { (1.3f, 1.3f), (2.4f, 1.0f), (3.5f, 1.3f) })
            s.Dummy(x, y);
        // System.Numerics applies the left matrix first, so the sword turns about its own foot and
        // is then moved to its place. In the other order the turn would also swing the position
        // around the yard's origin.
        s.Within(ToViewer * Matrix4x4.CreateTranslation(0.85f, 1.0f, 0), () => GreatSword(s, 0.9f + 0.08f * g));
        for (int i = 0; i < 4; i++)
            s.Bar(new(0.45f, 2 + i * 0.28f, 0), new(0.6f, 2 + i * 0.28f, 1.7f), 0.04f, i % 2 == 0 ? Stuffs.Metal(Snow) : Stuffs.Timber(Wood), 4);
        s.Fence(new(0.2f, 0.2f), new(2.3f, 0.2f));
        s.Fence(new(3.7f, 0.2f), new(5.8f, 0.2f));
        s.Fence(new(5.8f, 0.2f), new(5.8f, 3));
        // The two banners flank the opening that the front fences leave between x = 2.3 and 3.7.
        s.Banner(2.2f, 0.25f, 2 + 0.4f * g, look.Cloth);
        s.Banner(3.75f, 0.25f, 2 + 0.4f * g, look.Cloth);
    }

    /// <summary>A giant's sword set in stone: the infantry's mark.</summary>
    static void GreatSword(Solid s, float size) => s.Within(Matrix4x4.CreateScale(size), () =>
    {
        var steel = Stuffs.Metal(Mix(Snow, IndigoLight, 0.28f));
        var gilt = Stuffs.Metal(Mix(Brass, BrassLight, 0.4f));
        s.Cylinder(0, 0, 0, 0.5f, 0.5f, 0.4f, Stuffs.Stone, null, 10);
        s.Bar(new(0, 0, 0.5f), new(0, 0, 1.25f), 0.1f, Stuffs.Timber(VermilionDark), 7);
        s.Ball(new(0, 0, 0.62f), new(0.17f), gilt, 8);
        // The guard curves toward the blade: the squared term lifts both ends to 1.58 while the
        // middle stays at 1.28.
        s.Bar(t => new(1.1f * (t - 0.5f), 0, 1.28f + 0.3f * MathF.Pow(2 * t - 1, 2)), 0.1f, 0.1f, 8, gilt, 6);
        // Each half of the blade runs from the middle ridge at u = 0, which stands 0.09 forward,
        // to the edge at u = 1. Up to t = 0.8 it is 0.25 wide, then it narrows to the tip, so
        // 0.125 is left at t = 0.9. One half is pale and the other grey, so the ridge stays
        // visible.
        foreach (int side in new[] { -1, 1 })
            s.Sheet((u, t) => new(side * 0.25f * u * (t < 0.8f ? 1 : (1 - t) / 0.2f), -0.09f * (1 - u), 1.3f + 2.7f * t), 1, 10, new Stuff((_, _) => side < 0 ? Snow : Mix(Hex(0x9AA0A6), IndigoLight, 0.3f), 0, 0.4f));
    });

    static void ArcheryRange(Solid s, int g)
    {
        var look = Look.Of(g, GreenRoof, Jade);
        s.Yard(new(0.1f, 0.1f, 4.9f, 4.9f), Mix(Grass, EarthLight, 0.35f));
        var shed = new Plot(0.5f, 3.5f, 4.5f, 4.5f);
        // Only the back gets a wall; pillars carry the rest of the roof, so the shed stays open at
        // the front.
        s.Box(shed.X0, shed.Y1 - 0.1f, 0, shed.X1, shed.Y1, 1.3f, Stuffs.Planks(look.Timber));
        s.Pillars(shed, 0, 1.3f, 1.3f, look.Timber, 0.09f);
        s.HipRoof(shed.In(-0.4f), 1.2f, 1.2f, look);
        // The targets step 1.2 to the right and 0.3 forward, from (1.9, 2.2) to (4.3, 1.6), and so
        // stand in a slanting row.
        for (int i = 0; i < 3; i++)
            s.Target(1.9f + i * 1.2f, 2.2f - i * 0.3f, 0.56f + 0.03f * g);
        s.Within(ToViewer * Matrix4x4.CreateTranslation(0.8f, 0.9f, 0), () => Bow(s, 0, 0, 3.0f + 0.25f * g));
        s.Fence(new(0.2f, 0.2f), new(0.2f, 3));
        s.Fence(new(0.2f, 0.2f), new(3.6f, 0.2f));
        if (g > 1)
            s.Banner(4.6f, 0.5f, 2.4f, look.Cloth);
        if (g > 2)
            s.Hall(new(3.4f, 3.4f, 4.5f, 4.4f), 1.8f, 1.4f, 1, look, 1, 1, Roof.Hip, false);
    }

    /// <summary>A man-high bow with its arrow: the archers' mark.</summary>
    static void Bow(Solid s, float x, float y, float height)
    {
        float middle = 0.15f + height / 2;
        // The sine bows the stave out to x - 0.85 at half height. The eighth power bends the tips
        // back to x + 0.22 and hardly touches the rest: at t = 0.1 it adds less than 0.04.
        s.Bar(t => new(x - 0.85f * MathF.Sin(t * MathF.PI) + 0.22f * MathF.Pow(MathF.Abs(2 * t - 1), 8), y, 0.15f + height * t), 0.11f, 0.11f, 20, Stuffs.Metal(Mix(Brass, Vermilion, 0.35f)), 6);
        s.Bar(new(x + 0.15f, y, 0.25f), new(x + 0.15f, y, 0.05f + height), 0.03f, ParchmentLight, 4);
        // The arrow lies at half the stave's height and points toward negative x, the side to
        // which the stave bulges.
        s.Bar(new(x - 1.3f, y, middle), new(x + 0.3f, y, middle), 0.045f, Stuffs.Timber(WoodLight), 4);
        s.Ball(new(x - 1.4f, y, middle), new(0.22f, 0.06f, 0.13f), Stuffs.Metal(Snow), 6);
        s.Ball(new(x + 0.3f, y, middle), new(0.16f, 0.05f, 0.1f), VermilionLight, 6);
    }

    static void Stable(Solid s, int g)
    {
        var look = Look.Of(g, BrownRoof, Brass);
        s.Yard(new(0.1f, 0.1f, 4.9f, 4.9f), EarthLight);
        var barn = new Plot(0.5f, 3.1f, 4.5f, 4.5f);
        // The wall starts 0.6 behind the plot's front edge, which leaves a porch between it and
        // the front pillars.
        s.Box(barn.X0, barn.Y0 + 0.6f, 0, barn.X1, barn.Y1, 1.35f, Stuffs.Planks(WoodLight));
        // The doors need a plot with the same 0.6 setback, or they would hang in the air along the
        // pillar line. Their centres, 0.5 to 3.5, divide the barn's width of 4 into equal bays.
        for (int i = 0; i < 4; i++)
            s.OnWall(barn with { Y0 = barn.Y0 + 0.6f }, Wall.Front, 0.5f + i, 0, 0.74f, 1.05f, Lacquer, 0.03f);
        s.Pillars(barn, 0, 1.35f, 1, look.Timber, 0.09f);
        s.GableRoof(barn.In(-0.1f, -0.45f), 1.25f, 1.5f, look, true, 0.3f, 0.1f, g == 1 ? Stuffs.Straw : null);
        s.Horse(1.4f, 1.5f, Mix(Wood, VermilionDark, 0.35f), 0.3f, 1.15f);
        if (g > 1)
            s.Horse(3.1f, 1.1f, ParchmentLight, 2.7f, 1.15f);
        if (g > 2)
            s.Horse(3.4f, 2.3f, Lacquer * 1.5f, 0.1f, 1.15f);
        // The mark sits on the ridge: y = 3.8 is the middle of the barn, and 2.75 is the roof's
        // base of 1.25 plus its rise of 1.5. Changing the barn or roof means changing these too.
        // The horse's colour and size follow g.
        s.At(1.3f, 3.8f, 2.75f, () => { s.Box(-0.5f, -0.25f, 0, 0.5f, 0.25f, 0.22f, look.Ridge); s.At(0, 0, 0.2f, () => s.Horse(0, 0, g == 1 ? Wood : g == 2 ? Mix(Brass, Earth, 0.3f) : BrassLight, MathF.PI, 1.25f + 0.1f * g)); });
        s.Haystack(4.3f, 2.3f, 0.45f);
        s.Haystack(0.7f, 2.5f, 0.36f);
        s.FenceAround(new(0.2f, 0.2f, 4.8f, 2.9f), 0.5f);
        if (g > 1)
            s.Banner(4.75f, 4.7f, 2.8f, look.Cloth);
    }

    static void SiegeWorkshop(Solid s, int g)
    {
        var look = Look.Of(g, GreyRoof, VermilionDark);
        s.Yard(new(0.1f, 0.1f, 5.9f, 5.9f), EarthLight * 0.95f);
        var shed = new Plot(0.7f, 3.5f, 4.6f, 5.3f);
        s.Box(shed.X0, shed.Y1 - 0.1f, 0, shed.X1, shed.Y1, 1.7f, Stuffs.Planks(Wood));
        s.Pillars(shed, 0, 1.75f, 1.3f, look.Timber, 0.12f);
        s.GableRoof(shed.In(-0.1f, -0.4f), 1.65f, 1.5f, look);
        s.Crate(1.2f, 3.9f, 0.6f);
        s.Barrel(2.2f, 4.0f);
        // Scaling comes first, so (2.5, 1.8) stays the true position. In the reverse order a scale
        // of 1.82 at g = 1 would carry the catapult to x = 4.55.
        s.Within(Matrix4x4.CreateScale(1.7f + 0.12f * g) * Matrix4x4.CreateTranslation(2.5f, 1.8f, 0), () => Catapult(s));
        s.LogPile(3.9f, 1.9f, 1.6f, 2, 0.17f);
        // Column i % 2 and row i / 2 place the four stones in a square.
        for (int i = 0; i < 4; i++)
            s.Ball(new(4.8f + (i % 2) * 0.42f, 0.7f + (i / 2) * 0.42f, 0.2f), new(0.22f), Stuffs.Rock(Mix(Earth, Snow, 0.4f)), 8);
        if (g > 1)
            s.Banner(5.5f, 3.2f, 2.8f, look.Cloth);
        if (g > 2)
        {
            s.Wheel(5.2f, 5.1f, 0.55f, 0.55f);
            s.Chimney(4.9f, 4.6f, 0, 2.4f, 0.32f);
        }
    }

    /// <summary>
    /// The engine is centred on its own origin with the wheels on z = 0, so callers scale and place
    /// it with a matrix.
    /// </summary>
    public static void Catapult(Solid s)
    {
        var wood = Stuffs.Timber(WoodLight);
        var dark = Stuffs.Timber(Wood);
        foreach (float y in new[] { -0.38f, 0.38f })
        {
            s.Bar(new(-1, y, 0.35f), new(1, y, 0.35f), 0.09f, wood, 5);
            s.Bar(new(-0.35f, y, 0.35f), new(0.15f, y, 1.3f), 0.08f, dark, 5);
            s.Bar(new(0.65f, y, 0.35f), new(0.15f, y, 1.3f), 0.08f, dark, 5);
            foreach (float x in new[] { -0.7f, 0.7f })
                s.Wheel(x, y * 1.35f, 0.3f, 0.3f);
        }
        s.Bar(new(0.15f, -0.45f, 1.3f), new(0.15f, 0.45f, 1.3f), 0.08f, Stuffs.Metal(Brass), 6);
        // The arm passes x = 0.15 at a height of about 1.47, just over the axle at 1.3, so it
        // seems to rest there. The stone block encloses its low end, and the shot lies at the high
        // end.
        s.Bar(new(0.7f, 0, 0.75f), new(-0.75f, 0, 2.65f), 0.075f, wood, 6);
        s.Box(0.55f, -0.22f, 0.45f, 0.98f, 0.22f, 0.85f, Stuffs.Stone);
        s.Ball(new(-0.8f, 0, 2.75f), new(0.22f), Stuffs.Rock(Mix(Earth, Snow, 0.4f)), 8);
    }

    static void Smithy(Solid s, int g)
    {
        var look = Look.Of(g, GreyRoof * 0.9f, VermilionDark);
        s.Plinth(new(0.2f, 0.2f, 3.8f, 3.8f), 0.18f);
        s.At(0, 0, 0.18f, () =>
        {
            var shop = new Plot(0.6f, 1.5f, 2.9f, 3.4f);
            s.Box(shop.X0, shop.Y0, 0, shop.X1, shop.Y1, 1.25f, Stuffs.Blocks(Mix(Earth, Parchment, 0.35f)));
            // The forge glow blends from orange to dark red as uv.Y grows.
            s.OnWall(shop, Wall.Front, 1.15f, 0, 1.25f, 0.95f, new Stuff((_, uv) => Mix(Hex(0xF0A040), VermilionDark, uv.Y * 1.2f), 0.75f), 0.03f);
            s.Frame(shop, 0, 1.25f, look.Posts, 1.15f);
            s.GableRoof(shop.In(-0.1f, -0.4f), 1.15f, 1.2f, look);
            s.Chimney(3.25f, 2.6f, 0, 2.7f + 0.35f * g, 0.38f);
            // The smoke starts at the chimney's top, so its position and height must match the
            // call above.
            s.Smoke(3.25f, 2.6f, 2.7f + 0.35f * g);
            s.Cylinder(1.3f, 0.7f, 0, 0.35f, 0.24f, 0.2f, WoodLight);
            s.Box(1.0f, 0.58f, 0.35f, 1.65f, 0.84f, 0.55f, Stuffs.Metal(Mix(IndigoDark, Snow, 0.35f)));
            s.Barrel(2.5f, 0.8f);
            if (g > 1)
            {
                s.Crate(3.0f, 0.7f, 0.5f);
                for (int i = 0; i < 3; i++)
                    s.Bar(new(0.4f, 1.2f + i * 0.1f, 0), new(0.5f, 1.5f + i * 0.2f, 1.1f), 0.035f, Stuffs.Metal(Snow), 4);
            }
            if (g > 2)
                s.Banner(0.4f, 0.4f, 2.2f, look.Cloth);
        });
    }
}
