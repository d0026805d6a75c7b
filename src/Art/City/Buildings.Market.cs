using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Stalls, a yard, a cart: the small trade of the streets.</summary>
public static partial class Buildings
{
    /// <summary>Roofs: a poor man's house; each grade has other tiles.</summary>
    static void Dwelling(Solid s, int g)
    {
        var look = Look.Of(2, g switch { 1 => BrownRoof, 2 => GreyRoof, _ => Mix(GreyRoof, BrownRoof, 0.5f) }, Indigo) with { Timber = Wood, Plaster = Mix(Parchment, Earth, 0.2f), Trim = Mix(Earth, Wood, 0.35f) };
        var house = new Plot(0.5f, 0.8f, 2.5f, 2.2f);
        s.Hall(house, 0, 1.2f, 0.9f, look, 3, 1, Roof.GableAlongX, true, 0.3f, g == 1 ? Stuffs.Thatch(Mix(EarthLight, WoodLight, 0.25f)) : null);
        if (g == 2)
            s.Barrel(0.35f, 0.4f, 0.16f);
        else
            s.Bush(2.6f, 0.5f, 0.24f, VermilionLight, g);
    }

    static void Courtyard(Solid s, int g)
    {
        s.Yard(new(0.05f, 0.05f, 2.95f, 2.95f), Mix(EarthLight, Parchment, 0.35f));
        s.At(0.25f, 0.62f, 0, () => s.Within(Matrix4x4.CreateScale(0.95f), () => Dwelling(s, 2)));
        s.Fence(new(0.1f, 0.1f), new(1.1f, 0.1f), 0.5f);
        s.Fence(new(1.9f, 0.1f), new(2.9f, 0.1f), 0.5f);
        s.Fence(new(2.9f, 0.1f), new(2.9f, 2.9f), 0.5f);
        s.Jar(0.5f, 0.5f, 0.18f, Mix(WoodLight, Vermilion, 0.3f));
        s.Tree(2.5f, 0.55f, 0.7f, 5, Mix(VermilionLight, Snow, 0.5f));
    }

    /// <summary>A stall on its two cells, with room before it.</summary>
    static void Stand(Solid s, Vector3 cloth, Action goods)
    {
        foreach (var (x, y, h) in new[] { (0.25f, 1.05f, 1.25f), (1.75f, 1.05f, 1.25f), (0.25f, 1.75f, 1.55f), (1.75f, 1.75f, 1.55f) })
            s.Post(x, y, 0, h, 0.05f, Stuffs.Timber(Wood));
        s.Box(0.3f, 0.5f, 0, 1.7f, 1.0f, 0.5f, Stuffs.Planks(WoodLight), Parchment);
        s.At(0, -0.28f, 0, goods);
        s.Board(new(0.08f, 0.9f, 1.2f), new(1.92f, 0.9f, 1.2f), new(1.92f, 1.9f, 1.62f), new(0.08f, 1.9f, 1.62f), new Stuff((_, uv) => (int)(uv.X / 0.31f) % 2 == 0 ? cloth : ParchmentLight));
    }

    static void TeaStall(Solid s, int g)
    {
        Stand(s, Jade, () => { s.Jar(0.6f, 1.0f, 0.16f, Mix(Brass, WoodLight, 0.4f), 0.5f); for (var i = 0; i < 4; i++) s.Cylinder(1.0f + i * 0.17f, 0.95f + i % 2 * 0.14f, 0.5f, 0.6f, 0.05f, 0.07f, Snow, JadeDark, 8); });
        foreach (var (x, y) in new[] { (0.5f, 0.22f), (1.0f, 0.15f), (1.5f, 0.22f) })
            s.Cylinder(x, y, 0, 0.24f, 0.13f, 0.13f, WoodLight, Mix(WoodLight, Parchment, 0.4f), 8);
    }

    static void ClothStall(Solid s, int g)
    {
        Vector3[] cloths = [Vermilion, IndigoLight, Gold, Jade, Mix(VermilionLight, Snow, 0.5f), Indigo];
        Stand(s, Indigo, () => { for (var i = 0; i < 6; i++) s.Bar(new(0.42f + i * 0.23f, 0.85f, 0.57f), new(0.42f + i * 0.23f, 1.2f, 0.57f), 0.09f, cloths[i], 8); });
        for (var i = 0; i < 3; i++)
            s.Sheet((u, t) => new(0.35f + i * 0.5f + 0.4f * u, 1.02f + 0.04f * MathF.Sin(t * 5 + i), 1.15f - 0.6f * t), 2, 5, cloths[i * 2 % 6]);
    }

    static void FruitStall(Solid s, int g)
    {
        Vector3[] fruits = [VermilionLight, Gold, JadeLight, Mix(Gold, VermilionLight, 0.5f)];
        Stand(s, Vermilion, () => { for (var i = 0; i < 24; i++) s.Ball(new(0.42f + i % 8 * 0.165f, 0.88f + i / 8 * 0.13f, 0.55f + i / 8 * 0.05f), new(0.085f), fruits[i % 8 / 2], 7); });
        s.Crate(0.1f, 0.02f, 0.42f);
        for (var i = 0; i < 4; i++)
            s.Ball(new(0.22f + i % 2 * 0.17f, 0.15f + i / 2 * 0.17f, 0.4f), new(0.1f), fruits[2], 7);
        s.Barrel(1.7f, 0.2f, 0.16f);
    }

    static void OxCart(Solid s, int g)
    {
        s.Within(Matrix4x4.CreateScale(1.05f) * Matrix4x4.CreateTranslation(0.05f, 0.6f, 0), () => s.Cart(0, 0, Mix(Brass, BrassLight, 0.5f)));
        s.At(1.55f, 0.98f, 0, () =>
        {
            s.Horse(0, 0, Mix(Wood, Lacquer, 0.35f), 0, 0.8f);
            foreach (var y in new[] { -1, 1 })
                s.Bar(t => new(0.4f + 0.05f * t, y * (0.06f + 0.14f * t), 0.98f + 0.12f * t * t), 0.035f, 0.015f, 4, ParchmentLight, 5);
        });
    }
}
