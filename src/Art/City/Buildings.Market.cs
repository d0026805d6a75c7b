/*
 * Draws the small things of the streets: a town house, a garden yard, three market stalls and an
 * ox cart. The stalls share Stand, which sets up people, posts, counter and awning and runs a
 * callback for the goods in a shifted frame. What a stall shows in front of its counter is drawn
 * after Stand, in the plot's own frame. The house changes its build with the grade.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Stalls, a yard, a cart: the small trade of the streets.</summary>
public static partial class Buildings
{
    /// <summary>A town house: white walls under blue tiles, and from the second grade on an upper floor.</summary>
    static void Dwelling(Solid s, int g)
    {
        var look = Look.Of(g, Mix(BlueRoof, IndigoLight, 0.4f), Vermilion) with { Plaster = Snow };
        var house = new Plot(0.55f, 0.95f, 2.4f, 2.5f);
        // Grade 1 is a single hall. Grade 2 adds an upper floor under a gable, and grade 3 gives
        // that floor the grand roof.
        if (g == 1)
            s.Hall(house, 0, 1.75f, 1.0f, look, 1, 1, Roof.GableAlongX, true, 0.2f);
        else
        {
            s.Facade(house, 0, 1.4f, look, 1, 1);
            // A ring of eaves between the floors: it rises from 0.3 outside the walls to the foot
            // of the upper floor. It ends at 1.65, above that floor's start at 1.55, so no gap
            // shows.
            s.Skirt(house.In(-0.3f), 1.35f, house.In(0.15f), 1.65f, look, 0.2f);
            s.Hall(house.In(0.15f), 1.55f, 1.15f, 1.1f, look, 2, 1, g == 2 ? Roof.GableAlongX : Roof.Grand, false, 0.25f);
        }
        s.LanternPost(0.5f, 0.45f, 1.1f);
        s.Barrel(2.45f, 0.5f, 0.16f);
    }

    /// <summary>More garden than house, and low and mossy: nobody shall take it for a building.</summary>
    static void Courtyard(Solid s, int g)
    {
        var look = Look.Of(1, Earth, Earth) with { Plaster = Mix(Parchment, Earth, 0.4f), Trim = Mix(Earth, Grass, 0.3f) };
        // Scaled first and then moved, so the offset keeps its full size: the hall of 2 by 1.4
        // becomes 1.24 by 0.87 and starts at (0.35, 1.75). In the other order the offset would
        // shrink too.
        s.Within(Matrix4x4.CreateScale(0.62f) * Matrix4x4.CreateTranslation(0.35f, 1.75f, 0), () =>
            s.Hall(new(0, 0, 2, 1.4f), 0, 1.35f, 0.85f, look, 3, 1, Roof.GableAlongX, true, 0.25f, Stuffs.Thatch(Mix(EarthLight, Grass, 0.3f))));
        for (var row = 0; row < 3; row++)
        {
            var x = 1.6f + row * 0.42f;
            s.Yard(new(x - 0.15f, 0.35f, x + 0.15f, 1.55f), Mix(Earth, Wood, 0.4f));
            for (var i = 0; i < 4; i++)
                s.Bush(x, 0.5f + i * 0.3f, 0.13f, null, row + i);
        }
        for (var i = 0; i < 4; i++)
            s.Cylinder(0.9f + i % 2 * 0.08f, 0.3f + i * 0.36f, 0, 0.03f, 0.14f, 0.13f, Mix(EarthLight, Parchment, 0.4f), null, 7);
        s.Fence(new(1.35f, 0.12f), new(2.85f, 0.12f), 0.34f, EarthLight);
        s.Fence(new(2.85f, 0.12f), new(2.85f, 1.8f), 0.34f, EarthLight);
        s.Bush(0.35f, 0.9f, 0.26f, Snow, 3);
        s.Tree(2.3f, 2.4f, 0.72f, 5);
    }

    /// <summary>A stall on its two cells, with its keeper and two who buy.</summary>
    static void Stand(Solid s, Vector3 cloth, int people, Action goods)
    {
        // The three people take the numbers people, people + 1 and people + 2. The stalls pass 0,
        // 3 and 8, so no number comes twice among them; a new stall should keep a gap of three.
        s.Citizen(1.95f, 0.72f, -1.9f, people);
        s.Citizen(0.72f, 0.1f, 1.2f, people + 1);
        s.Citizen(1.3f, -0.05f, 2, people + 2, people % 2 == 0 ? 1 : 1.35f);
        foreach (var (x, y, h) in new[] { (0.25f, 1.05f, 1.25f), (1.75f, 1.05f, 1.25f), (0.25f, 1.75f, 1.55f), (1.75f, 1.75f, 1.55f) })
            s.Post(x, y, 0, h, 0.05f, Stuffs.Timber(Wood));
        s.Box(0.3f, 0.5f, 0, 1.7f, 1.0f, 0.5f, Stuffs.Planks(WoodLight), Parchment);
        // Goods are moved 0.28 towards the buyers. A callback's y of 0.85 to 1.2 becomes 0.57 to
        // 0.92, on the counter between 0.5 and 1.0; z is not moved, so goods must start at its
        // top, 0.5.
        s.At(0, -0.28f, 0, goods);
        // The awning climbs from 1.2 to 1.62 towards the back, in line with the posts of 1.25 and
        // 1.55. Its stripes change every 0.31.
        s.Board(new(0.08f, 0.9f, 1.2f), new(1.92f, 0.9f, 1.2f), new(1.92f, 1.9f, 1.62f), new(0.08f, 1.9f, 1.62f), new Stuff((_, uv) => (int)(uv.X / 0.31f) % 2 == 0 ? cloth : ParchmentLight));
    }

    static void TeaStall(Solid s, int g)
    {
        Stand(s, Jade, 0, () => { s.Jar(0.6f, 1.0f, 0.16f, Mix(Brass, WoodLight, 0.4f), 0.5f); for (var i = 0; i < 4; i++) s.Cylinder(1.0f + i * 0.17f, 0.95f + i % 2 * 0.14f, 0.5f, 0.6f, 0.05f, 0.07f, Snow, JadeDark, 8); });
        foreach (var (x, y) in new[] { (0.5f, 0.22f), (1.0f, 0.15f), (1.5f, 0.22f) })
            s.Cylinder(x, y, 0, 0.24f, 0.13f, 0.13f, WoodLight, Mix(WoodLight, Parchment, 0.4f), 8);
    }

    static void ClothStall(Solid s, int g)
    {
        Vector3[] cloths = [Vermilion, IndigoLight, Gold, Jade, Mix(VermilionLight, Snow, 0.5f), Indigo];
        // Six rolls of cloth, one for each colour, so the loop's count must not exceed the length
        // of cloths.
        Stand(s, Indigo, 3, () => { for (var i = 0; i < 6; i++) s.Bar(new(0.42f + i * 0.23f, 0.85f, 0.57f), new(0.42f + i * 0.23f, 1.2f, 0.57f), 0.09f, cloths[i], 8); });
        // i * 2 % 6 picks colours 0, 2 and 4 for the hanging cloths. Adding i to the sine's angle
        // shifts the folds, so they do not wave alike.
        for (var i = 0; i < 3; i++)
            s.Sheet((u, t) => new(0.35f + i * 0.5f + 0.4f * u, 1.02f + 0.04f * MathF.Sin(t * 5 + i), 1.15f - 0.6f * t), 2, 5, cloths[i * 2 % 6]);
    }

    static void FruitStall(Solid s, int g)
    {
        Vector3[] fruits = [VermilionLight, Gold, JadeLight, Mix(Gold, VermilionLight, 0.5f)];
        // Three rows of eight, each row further back and 0.05 higher, like a sloping display. i %
        // 8 / 2 gives two columns to each fruit: columns 0 and 1 take the first, 6 and 7 the
        // fourth.
        Stand(s, Vermilion, 8, () => { for (var i = 0; i < 24; i++) s.Ball(new(0.42f + i % 8 * 0.165f, 0.88f + i / 8 * 0.13f, 0.55f + i / 8 * 0.05f), new(0.085f), fruits[i % 8 / 2], 7); });
        s.Crate(0.1f, 0.02f, 0.42f);
        for (var i = 0; i < 4; i++)
            s.Ball(new(0.22f + i % 2 * 0.17f, 0.15f + i / 2 * 0.17f, 0.4f), new(0.1f), fruits[2], 7);
        s.Barrel(1.7f, 0.2f, 0.16f);
    }

    static void OxCart(Solid s, int g)
    {
        s.Within(Matrix4x4.CreateScale(1.05f) * Matrix4x4.CreateTranslation(0.05f, 0.6f, 0), () => s.Cart(0, 0, Mix(Brass, BrassLight, 0.5f)));
        s.Citizen(1.6f, 0.35f, 0, 1);
        s.At(1.55f, 0.98f, 0, () =>
        {
            s.Horse(0, 0, Mix(Wood, Lacquer, 0.35f), 0, 0.8f);
            // The two horns mirror each other through the sign of y. They spread from 0.06 to 0.2
            // off the middle, and t * t bends them upwards towards the tip.
            foreach (var y in new[] { -1, 1 })
                s.Bar(t => new(0.4f + 0.05f * t, y * (0.06f + 0.14f * t), 0.98f + 0.12f * t * t), 0.035f, 0.015f, 4, ParchmentLight, 5);
        });
    }
}
