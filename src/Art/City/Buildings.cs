using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Something on a square plot of Size x Size cells, from (0, 0); its front looks to the lower left.</summary>
public sealed record Structure(int Size, Action<Solid, int> Build)
{
    public Solid Solid(int grade) => Solids.Solid.Of(s => Build(s, grade));
}

/// <summary>What can stand in a city, by the number that the game's tables give it. Buildings have three grades, decorations one.</summary>
public static partial class Buildings
{
    public const int LastBuilding = 23, Grades = 3;
    /// <summary>The hall has its terrace; gate and tower are parts of the wall.</summary>
    const int FirstKerbed = 4;

    public static readonly Dictionary<int, Structure> All = new()
    {
        [1] = new(8, CityHall), [2] = new(4, Gate), [3] = new(2, WatchTower),
        [4] = new(5, Farm), [5] = new(5, LumberCamp), [6] = new(5, Quarry), [7] = new(5, IronMine), [8] = new(5, Warehouse),
        [9] = new(6, UnionCentre), [10] = new(3, Dwelling), [11] = new(6, Academy), [12] = new(4, TransportDepot),
        [13] = new(6, Barracks), [14] = new(5, ArcheryRange), [15] = new(5, Stable), [16] = new(6, SiegeWorkshop),
        [17] = new(5, Hospital), [18] = new(5, Tavern), [19] = new(4, ScoutPost), [20] = new(4, Shop), [21] = new(4, PostStation),
        [22] = new(4, Smithy), [23] = new(5, Library),

        [103] = new(3, Monument), [104] = new(2, NoticeBoard), [106] = new(5, Bank), [108] = new(5, AncestralHall), [109] = new(6, OperaHouse),
        [201] = new(3, Pavilion), [202] = new(4, WaterPavilion), [203] = new(3, BellPavilion), [204] = new(3, MemorialArch),
        [301] = new(2, StoneLion), [302] = new(1, StoneLantern), [303] = new(1, Lanterns), [304] = new(1, Flagpole), [305] = new(1, WaterJar), [306] = new(1, Stele),
        [401] = new(1, SlabPath), [402] = new(1, BrickPath), [403] = new(1, GravelPath), [404] = new(1, Boardwalk), [405] = new(1, Lawn),
        [406] = new(1, BambooFence), [407] = new(1, Palisade), [408] = new(1, LowWall), [409] = new(1, Hedge),
        [501] = new(4, LotusPond), [502] = new(4, KoiPond), [503] = new(3, Spring), [504] = new(2, Well), [505] = new(3, Rockery),
        [601] = new(2, TeaStall), [602] = new(2, ClothStall), [603] = new(2, FruitStall), [604] = new(3, Courtyard), [605] = new(2, OxCart),
        [701] = new(2, PineTree), [702] = new(2, Willow), [703] = new(2, PeachTree), [704] = new(2, PlumTree), [705] = new(2, Ginkgo),
        [706] = new(2, Maple), [707] = new(2, Bamboo), [708] = new(2, ScholarTree), [709] = new(2, Cypress), [710] = new(2, Osmanthus),
        [801] = new(2, Peonies), [802] = new(2, Chrysanthemums), [803] = new(2, Orchids), [804] = new(2, Azaleas), [805] = new(2, WhitePeonies),
        [806] = new(2, Roses), [807] = new(2, Daffodils), [808] = new(2, Irises), [809] = new(2, Sunflowers), [810] = new(2, Herbs),

        [1002] = new(8, GoldenHall), [1003] = new(8, JadeHall), [1004] = new(8, SnowHall), [1005] = new(8, LanternHall),
        [1010] = new(8, WallSample(0)), [1011] = new(8, WallSample(1)),
    };

    /// <summary>As it stands in the city: what can be upgraded within a kerb of white stone, what only adorns it in the grass.</summary>
    public static Solid OnPlot(int type, int grade)
    {
        var solid = All[type].Solid(grade);
        if (type is >= FirstKerbed and <= LastBuilding)
            Kerb(solid, All[type].Size);
        return solid;
    }

    static void Kerb(Solid s, int size)
    {
        const float kerb = 0.2f, height = 0.16f;
        var stone = Stuffs.Paving(Mix(Snow, Parchment, 0.25f), 0.5f);
        s.Box(0, 0, 0, size, size, 0.02f, Stuffs.Paving(Mix(Parchment, EarthLight, 0.45f), 0.5f));
        foreach (var at in new[] { 0, size - kerb })
        {
            s.Box(at, 0, 0, at + kerb, size, height, stone);
            s.Box(0, at, 0, size, at + kerb, height, stone);
            foreach (var other in new[] { 0, size - kerb })
                s.Post(at + kerb / 2, other + kerb / 2, 0, 0.36f, 0.14f, Snow);
        }
    }

    static readonly Vector3 RedRoof = Mix(Mix(Vermilion, VermilionDark, 0.5f), Earth, 0.1f), BlueRoof = Mix(Mix(Indigo, IndigoLight, 0.35f), Earth, 0.08f), GreenRoof = Mix(Mix(JadeDark, Jade, 0.6f), Earth, 0.12f),
        GoldRoof = Mix(Brass, Earth, 0.12f), GreyRoof = Mix(IndigoDark, Earth, 0.5f), BrownRoof = Mix(WoodLight, Earth, 0.35f);

    /// <summary>Turns a flat emblem so that it faces the viewer squarely.</summary>
    static readonly Matrix4x4 ToViewer = Matrix4x4.CreateRotationZ(MathF.PI / 4);
}
