/*
 * Draws houses for money, ancestors and theatre, and a few open structures: pavilions and a
 * memorial arch. The larger houses lay a plinth and then draw inside At, lifted by the plinth's
 * height, so their own heights start at zero. The pavilions share Canopy, which takes a height and
 * an inset and derives posts, roof and finial from them. SteppedWall, Censer and Curtain each
 * build one piece for a larger house.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Houses that earn nothing and make a city worth living in.</summary>
public static partial class Buildings
{
    static void Bank(Solid s, int g)
    {
        var look = Look.Of(3, GreyRoof, Brass) with { Plaster = Mix(Parchment, Hex(0x8F8B80), 0.35f), Timber = Mix(Wood, VermilionDark, 0.5f) };
        s.Plinth(new(0.2f, 0.2f, 4.8f, 4.8f), 0.35f);
        s.Stairs(Wall.Front, 2.5f, 0.2f, 1.5f, 0.35f);
        s.At(0, 0, 0.35f, () =>
        {
            var vault = new Plot(0.9f, 1.5f, 4.1f, 4.2f);
            s.Hall(vault, 0, 1.75f, 1.5f, look, 3, 3);
            s.Rail(vault, 0, 0.5f, Stuffs.Blocks(Mix(Parchment, Hex(0x8F8B80), 0.6f)), 0.12f);
            // At moves the origin over the middle of the vault, and Within then turns the frame to
            // the viewer. In this order the coin turns about its own place and not about the
            // corner of the plot.
            s.At(vault.Cx, vault.Cy, 3.6f, () => s.Within(ToViewer, () => GreatCoin(s, 0.62f)));
            foreach (var x in new[] { 1.5f, 3.5f })
                Lion(s, x, 0.7f);
            s.Crate(4.15f, 0.5f, 0.45f);
            s.LanternPost(0.6f, 0.6f, 1.3f);
        });
    }

    /// <summary>White walls that climb in steps on both ends.</summary>
    static void AncestralHall(Solid s, int g)
    {
        var look = Look.Of(2, GreyRoof * 0.85f, VermilionDark) with { Plaster = Snow, Trim = Mix(GreyRoof, Snow, 0.25f), Timber = Mix(Wood, VermilionDark, 0.6f) };
        s.Plinth(new(0.2f, 0.2f, 4.8f, 4.8f), 0.22f);
        s.At(0, 0, 0.22f, () =>
        {
            var hall = new Plot(0.75f, 2.2f, 4.25f, 4.4f);
            s.Hall(hall, 0, 1.7f, 1.3f, look, 3, 1, Roof.GableAlongX, true, 0.35f);
            // SteppedWall grows 0.22 from x towards higher x. The first wall therefore starts 0.22
            // before X0 and the second right at X1, so both touch the hall from outside.
            foreach (var x in new[] { hall.X0 - 0.22f, hall.X1 })
                SteppedWall(s, x, hall.Y0 - 0.25f, hall.Y1 + 0.15f, look);
            Censer(s, 2.5f, 1.1f);
            s.LanternPost(1.3f, 0.6f, 1.2f);
            s.LanternPost(3.7f, 0.6f, 1.2f);
            foreach (var x in new[] { 0.6f, 4.4f })
                Spire(s, x, 1.35f, 0.75f, 2);
        });
    }

    static void SteppedWall(Solid s, float x, float y0, float y1, Look look)
    {
        var (middle, half) = ((y0 + y1) / 2, (y1 - y0) / 2);
        // Three slabs from the ground up, centred on the same middle: the narrower, the higher.
        // With y from 1.95 to 4.55 the half widths are 1.3, 0.86 and 0.42, and the parts that
        // stick out form the steps.
        foreach (var (share, height) in new[] { (1f, 2.15f), (0.66f, 2.75f), (0.32f, 3.35f) })
        {
            s.Box(x, middle - half * share, 0, x + 0.22f, middle + half * share, height, Stuffs.Plaster(Snow));
            // The coping lies on top of its slab and overhangs it by 0.08 in x and 0.12 in y.
            s.Box(x - 0.08f, middle - half * share - 0.12f, height, x + 0.3f, middle + half * share + 0.12f, height + 0.14f, look.Roof * 0.9f);
        }
    }

    static void Censer(Solid s, float x, float y)
    {
        var bronze = Stuffs.Metal(Mix(Brass, JadeDark, 0.35f));
        // Three legs that lean in: their tops keep 0.8 of the offset. They end at 0.4, within the
        // bowl, which begins at 0.32.
        foreach (var (dx, dy) in new[] { (-0.2f, -0.12f), (0.2f, -0.12f), (0f, 0.22f) })
            s.Bar(new(x + dx, y + dy, 0), new(x + dx * 0.8f, y + dy * 0.8f, 0.4f), 0.06f, bronze, 6);
        // The sine gives the belly: the radius is about 0.22 at the foot, 0.4 at its widest near t
        // = 0.6 and 0.32 at the mouth. The cylinder below covers the mouth with a wider rim and
        // ash.
        s.Lathe(x, y, t => 0.36f * (0.62f + 0.5f * MathF.Sin(t * 2.6f)), t => 0.32f + 0.42f * t, 14, 8, bronze);
        s.Cylinder(x, y, 0.7f, 0.76f, 0.36f, 0.36f, bronze, Mix(Earth, Snow, 0.4f), 14);
        // Three puffs of smoke, each higher, larger and further to the side than the one before.
        for (var i = 0; i < 3; i++)
            s.Ball(new(x + i * 0.1f, y + i * 0.06f, 1.0f + i * 0.3f), new(0.1f + i * 0.04f), new Stuff((_, _) => Mix(Parchment, Snow, 0.5f), 0.02f, 0, false), 8, 0.25f, i);
    }

    static void OperaHouse(Solid s, int g)
    {
        var look = Look.Of(3, Mix(GreenRoof, BlueRoof, 0.4f), Vermilion) with { Timber = VermilionDark };
        s.Plinth(new(0.2f, 0.2f, 5.8f, 5.8f), 0.25f);
        s.At(0, 0, 0.25f, () =>
        {
            var wings = new Plot(0.7f, 4.0f, 5.3f, 5.4f);
            s.Hall(wings, 0, 1.9f, 1.1f, look, 5, 1, Roof.GableAlongX, false, 0.35f);
            var stage = new Plot(1.5f, 1.9f, 4.5f, 4.1f);
            // 0.8 is the height of the stage floor. The curtain, its actors and the pillars start
            // from the same number, so change it in all three calls.
            s.Plinth(stage.In(-0.15f), 0.8f, Mix(Parchment, VermilionDark, 0.25f));
            Curtain(s, stage, 0.8f);
            s.Pillars(stage, 0.8f, 1.7f, 1.5f, Vermilion, 0.12f);
            s.Rail(stage, 2.28f, 0.24f, look.Ridge, 0.1f);
            s.GrandRoof(stage.In(-0.65f), 2.5f, 1.9f, look, 0.7f);
            foreach (var y in new[] { 0.5f, 1.15f })
                for (var i = 0; i < 3; i++)
                    s.Box(1.3f + i * 1.25f, y, 0, 2.2f + i * 1.25f, y + 0.22f, 0.22f, Stuffs.Planks(WoodLight));
            // Five lanterns spread over the stage's width, from 1.55 to 4.51, and hang 0.15 before
            // its edge at y = 1.9.
            for (var i = 0; i < 5; i++)
                s.Lantern(1.55f + i * 0.74f, 1.75f, 2.1f, 0.16f);
            s.Banner(0.6f, 0.6f, 2.8f, Vermilion);
            s.Banner(5.1f, 0.6f, 2.8f, Vermilion);
        });
    }

    /// <summary>A painted backcloth and an actor before it.</summary>
    static void Curtain(Solid s, Plot stage, float z)
    {
        // The pattern below fits a cloth 3 wide and 1.6 high: the ring's centre (1.5, 0.8) is its
        // middle. A stage of another width needs another centre. The ring is tested first, then
        // the top border, then the stripes, so the ring lies over the stripes.
        s.Board(new(stage.X0, stage.Y1 - 0.25f, z), new(stage.X1, stage.Y1 - 0.25f, z), new(stage.X1, stage.Y1 - 0.25f, z + 1.6f), new(stage.X0, stage.Y1 - 0.25f, z + 1.6f),
            new Stuff((_, uv) => new Vector2(uv.X - 1.5f, uv.Y - 0.8f).Length() is var r && r is > 0.34f and < 0.46f ? BrassLight : uv.Y > 1.35f ? BrassLight : (int)(uv.X * 7) % 2 == 0 ? Vermilion : VermilionLight * 0.92f));
        s.Person(stage.Cx - 0.5f, stage.Y0 + 0.7f, Jade, z, 1.5f);
        s.Person(stage.Cx + 0.6f, stage.Y0 + 0.9f, Gold, z, 1.5f);
    }

    // ---------- open pavilions ----------
    static void Pavilion(Solid s, int g)
    {
        Canopy(s, Look.Of(3, GreenRoof, Jade), 1.35f);
        s.Cylinder(1.5f, 1.5f, 0.3f, 0.65f, 0.32f, 0.32f, ParchmentLight);
    }

    /// <summary>Four posts and a pointed roof on a plot of three cells. A high and narrow one shows what stands below.</summary>
    static void Canopy(Solid s, Look look, float height, float inset = 0.15f)
    {
        s.Plinth(new(0.3f, 0.3f, 2.7f, 2.7f), 0.3f);
        s.Stairs(Wall.Front, 1.5f, 0.3f, 0.9f, 0.3f);
        // Posts stand 0.5 inside the eaves. An inset of 0.15 puts them at 0.65 and 2.35, one of
        // 0.5 at 1 and 2.
        s.Pillars(new(inset + 0.5f, inset + 0.5f, 2.5f - inset, 2.5f - inset), 0.3f, height, 1.7f, Vermilion, 0.1f);
        // The roof runs up to a tip 0.08 wide. Its top rises with height and drops by 0.9 of the
        // inset, so a narrow roof does not grow too steep: 1.35 and 0.15 give 2.915, 2.3 and 0.5
        // give 3.55.
        s.Skirt(new(inset, inset, 3 - inset, 3 - inset), 0.25f + height, new(1.46f, 1.46f, 1.54f, 1.54f), 1.7f - inset * 0.9f + height, look, 0.5f, 0.6f);
        // The same sum as for the roof's top but 0.05 less, which sinks the finial into the tip.
        s.Finial(1.5f, 1.5f, 1.65f - inset * 0.9f + height, look, 0.9f);
    }

    static void BellPavilion(Solid s, int g)
    {
        Canopy(s, Look.Of(3, RedRoof, Vermilion), 2.3f, 0.5f);
        s.Bar(new(1.5f, 1.5f, 1.5f), new(1.5f, 1.5f, 2.6f), 0.05f, Stuffs.Timber(Wood), 6);
        // The bell's outline from the lip up: 0.64 at t = 0, as the sixth power flares just the
        // lowest part, then about 0.38 below the shoulder. Past t = 0.9 the other branch starts
        // near 0.21 and closes to zero at the top. The top is at 1.55, so the bar above reaches
        // 0.05 into it.
        s.Lathe(1.5f, 1.5f, t => t > 0.9f ? 0.42f * (1 - t) * 5 : 0.52f - 0.16f * t + 0.12f * MathF.Pow(1 - t, 6), t => 0.5f + 1.05f * t, 18, 14, new Stuff((_, uv) => uv.Y is > 0.3f and < 0.36f or > 0.66f and < 0.72f ? BrassLight * 1.5f : Mix(Brass, BrassLight, 0.3f) * 1.45f, 0, 0.8f));
        s.Bar(new(0.65f, 0.7f, 0.95f), new(1.0f, 1.2f, 0.85f), 0.06f, Stuffs.Timber(WoodLight), 6);
    }

    static void WaterPavilion(Solid s, int g)
    {
        Basin(s, 2, 2, 1.75f, 5);
        // The scale works inside the moved frame, so it shrinks the pavilion but not its offset.
        // The plinth, 0.3 to 2.7 in Canopy, covers about 1.01 to 3.07 in x here.
        s.At(0.75f, 0.95f, 0.05f, () => s.Within(Matrix4x4.CreateScale(0.86f), () => Canopy(s, Look.Of(3, BlueRoof, Indigo), 1.3f)));
        Lotus(s, (0.85f, 1.3f), (1.1f, 0.8f), (3.4f, 2.2f), (3.2f, 2.8f));
        s.Tree(0.8f, 3.4f, 0.95f, 4, Mix(GrassLight, Jade, 0.35f));
    }

    static void MemorialArch(Solid s, int g)
    {
        var look = Look.Of(3, BlueRoof, Vermilion);
        var stone = Stuffs.Blocks(Mix(ParchmentLight, Hex(0xA5A39C), 0.5f), 0.5f, 0.45f);
        // Two low posts outside and two high ones inside. The beams below join them: the lower one
        // crosses all four, the upper one the inner pair. The roofs start 0.05 below the tops of
        // their posts.
        foreach (var (x, height) in new[] { (0.3f, 1.75f), (1.0f, 2.5f), (2.0f, 2.5f), (2.7f, 1.75f) })
        {
            s.Box(x - 0.13f, 1.37f, 0, x + 0.13f, 1.63f, height, stone);
            s.Box(x - 0.2f, 1.2f, 0, x + 0.2f, 1.8f, 0.35f, Mix(Parchment, Hex(0x8F8B80), 0.4f));
        }
        s.Box(0.2f, 1.4f, 1.45f, 2.8f, 1.6f, 1.65f, Stuffs.Timber(Vermilion));
        s.Box(0.9f, 1.4f, 2.2f, 2.1f, 1.6f, 2.4f, Stuffs.Timber(Vermilion));
        // A name board of 0.8 by 0.44 with a border of 0.07 and 0.06. Within it uv.X % 0.24 > 0.1
        // leaves three golden marks, from 0.1, 0.34 and 0.58 on.
        s.OnWall(new(1, 1.38f, 2, 1.62f), Wall.Front, 0.5f, 1.7f, 0.8f, 0.44f, new Stuff((_, uv) => uv.X is < 0.07f or > 0.73f || uv.Y is < 0.06f or > 0.38f ? BrassLight : uv.X % 0.24f > 0.1f && uv.Y is > 0.14f and < 0.3f ? Gold : Indigo), 0.06f);
        s.GableRoof(new(0.85f, 1.1f, 2.15f, 1.9f), 2.45f, 0.55f, look, true, 0.22f, 0.05f);
        // Each side roof is 0.8 wide, so they end at 0.85 and begin at 2.15, where the middle roof
        // begins and ends.
        foreach (var x in new[] { 0.05f, 2.15f })
            s.GableRoof(new(x, 1.15f, x + 0.8f, 1.85f), 1.7f, 0.45f, look, true, 0.1f, 0.05f);
    }
}
