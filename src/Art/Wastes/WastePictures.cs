using Marrowgate.Art.Battles;
using Marrowgate.Art.Field;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Wastes;

/// <summary>
/// The ground of the small map: a road from the player's camp at the lower left to the garrison's fort at the upper right. Nothing
/// blocks a way there, so woods, water and mountains keep to the rim. A cell of the map is two by two of the painter's.
/// </summary>
public static class WastePictures
{
    const int Size = 1600, Seed = 41;

    public static readonly Bundle Bundle = new("battles/smallmap", nameof(Wastes))
    {
        Pictures = () => [BattleGround.Picture("PFightPanel/ground", Size, Climate.Autumn, Seed, Lay, gridEvery: 2)],
    };

    static void Lay(BattleGround ground)
    {
        Vector2 camp = new(-8.5f, -14), fort = new(-2, 24);
        ground.Spare(new(-9, -10, 8, 15));       // where the two sides line up
        ground.Clearing(Plot.Around(camp, 2.2f));
        ground.Clearing(Plot.Around(fort, 2.8f));
        ground.Road(new(1, -34), new(1.5f, -26), new(1.5f, -18), new(-1.5f, -10), new(-2, -3), new(0.5f, 4), new(0.5f, 12), new(-2, 18), fort);
        ground.Road(new(-2, -3), new(4, -2.5f), new(11, 0.5f), new(19, 0), new(26, 2), new(36, 1));
        ground.Stand(Enlarged(Sites.Camp(), 1.7f), camp);
        ground.Stand(Enlarged(Sites.Fortress(), 1.5f), fort);

        foreach (var at in new Vector2[] { new(-25, 3), new(-19, 14), new(-11, 23), new(9, 21), new(-19, -9), new(10, -24) })
            ground.Mountains(Plot.Around(at, 3.2f));
        foreach (var at in new Vector2[] { new(-21, -3), new(-5, -22), new(15, 13), new(-22, 9), new(22, -10), new(5, -28), new(-15, 19) })
            ground.Wood(Plot.Around(at, 2.4f));
        ground.Lake(Plot.Around(new(20, 6.5f), 3.2f));
        ground.Lake(Plot.Around(new(16, -17), 2.6f));
        Acres(ground, new(10, -7));
        Acres(ground, new(-14, 3));
    }

    static void Acres(BattleGround ground, Vector2 first)
    {
        for (var i = 0; i < 5; i++)
            ground.Acre(Plot.Around(first + 2.2f * new Vector2(i % 3, i / 3), 1), i + i / 3);
    }

    static Stamp Enlarged(Solid solid, float size) => new(s => s.Add(solid, Matrix4x4.CreateScale(size)));
}
