using static Marrowgate.Server.Ornament;

namespace Marrowgate.Server;

/// <summary>Decorations by their types in the table.</summary>
enum Ornament
{
    Monument = 103, NoticeBoard, AncestralHall = 108, OperaHouse = 109,
    Pavilion = 201, WaterPavilion, BellPavilion, Arch,
    StoneLion = 301, StoneLantern, Lanterns, Flag, WaterJar, Stele,
    Slabs = 401, Bricks, Gravel, Boardwalk, Lawn, BambooFence, Palisade, LowWall, Hedge,
    LotusPond = 501, KoiPond, Spring, Well, Rockery,
    TeaStall = 601, ClothStall, FruitStall, Courtyard, Cart,
    Pine = 701, Willow, Peach, Plum, Ginkgo, Maple, Bamboo, Scholar, Cypress, Osmanthus,
    Peonies = 801, Chrysanthemums, Orchids, Azaleas, WhitePeonies, Roses, Daffodils, Irises, Sunflowers, Herbs,
}

/// <summary>A decoration, and the cell of its plot with the lowest x and y.</summary>
readonly record struct Piece(Ornament Type, int X, int Y);

/// <summary>How the neighbours have laid out their cities. Streets run along 16, 32 and 48 in both directions.</summary>
static class Gardens
{
    /// <summary>Ponds, boardwalks and willows.</summary>
    public static IEnumerable<Piece> Water() =>
    [
        .. Beds(35, 18, 3, 1, 4, LotusPond, WaterPavilion), .. Park(50, 18, WaterPavilion, Boardwalk, Bamboo, Daffodils, StoneLantern),
        .. Park(50, 35, KoiPond, Gravel, Willow, Orchids, StoneLantern), .. Park(35, 50, LotusPond, Gravel, Willow, Irises, WaterJar),
        .. Park(35, 3, KoiPond, Boardwalk, Willow, Daffodils, WaterJar),
        .. Beds(2, 18, 2, 7, 4, LotusPond, Willow, Spring), .. Beds(3, 3, 4, 4, 3, Bamboo, Willow, Bamboo), .. Beds(51, 51, 4, 4, 3, Bamboo),
        .. Beds(51, 3, 3, 3, 4, Willow, Rockery, Bamboo, Pavilion), .. Beds(3, 51, 4, 4, 3, Willow, Bamboo, Bamboo),
        .. Avenues(Willow, StoneLantern),
    ];

    /// <summary>Parade grounds, and trees that stand in ranks.</summary>
    public static IEnumerable<Piece> Garrison() =>
    [
        .. Park(35, 3, Arch, Slabs, Cypress, Chrysanthemums, Flag), .. Park(50, 18, Monument, Slabs, Pine, StoneLion, Flag),
        .. Park(50, 35, BellPavilion, Bricks, Maple, Chrysanthemums, Flag), .. Park(35, 50, Spring, Bricks, Pine, WhitePeonies, Stele),
        new(AncestralHall, 36, 18),
        .. Beds(3, 3, 4, 4, 3, Pine), .. Beds(51, 51, 4, 4, 3, Pine), .. Beds(51, 3, 4, 4, 3, Maple, Pine), .. Beds(3, 51, 4, 4, 3, Maple, Pine),
        .. Beds(3, 18, 2, 10, 3, Cypress),
        .. Avenues(Cypress, StoneLantern),
    ];

    /// <summary>A fair among orchards in bloom.</summary>
    public static IEnumerable<Piece> Fair() =>
    [
        new(OperaHouse, 35, 18), .. Beds(42, 17, 2, 2, 3, TeaStall, FruitStall, ClothStall),
        .. Beds(35, 3, 4, 4, 3, ClothStall, TeaStall, FruitStall, Cart, Peach),
        .. Park(50, 18, Pavilion, Bricks, Peach, Peonies, Lanterns), .. Park(50, 35, KoiPond, Bricks, Plum, Roses, Lanterns),
        .. Beds(35, 51, 6, 5, 2, Sunflowers, Azaleas, Herbs),
        .. Beds(3, 3, 4, 4, 3, Peach), .. Beds(51, 51, 4, 4, 3, Plum, Peach), .. Beds(51, 3, 4, 4, 3, Peach, Plum, Peach), .. Beds(3, 51, 4, 4, 3, Ginkgo),
        .. Beds(2, 18, 2, 7, 4, Courtyard, Peach, Courtyard),
        .. Avenues(Peach, Lanterns),
    ];

    /// <summary>Twelve cells square: a walk around what stands in the middle, four ways out between beds, trees in the corners.</summary>
    static IEnumerable<Piece> Park(int x, int y, Ornament middle, Ornament path, Ornament tree, Ornament bed, Ornament lamp)
    {
        string[] plan =
        [
            "T. B.##B. T.",
            ".. ..##.. ..",
            "  Lhh##hhL  ",
            "B.h######hB.",
            "..h#M...#h..",
            "####....####",
            "####....####",
            "B.h#....#hB.",
            "..h######h..",
            "  Lhh##hhL  ",
            "T. B.##B. T.",
            ".. ..##.. ..",
        ];
        var signs = new Dictionary<char, Ornament> { ['M'] = middle, ['#'] = path, ['T'] = tree, ['B'] = bed, ['L'] = lamp, ['h'] = Hedge };
        return from row in plan.Index()
               from sign in row.Item.Index()
               where signs.ContainsKey(sign.Item)
               select new Piece(signs[sign.Item], x + sign.Index, y + row.Index);
    }

    /// <summary>Rows in which the types take turns.</summary>
    static IEnumerable<Piece> Beds(int x, int y, int across, int rows, int pitch, params Ornament[] types) =>
        Enumerable.Range(0, across * rows).Select(at => new Piece(types[at % types.Length], x + at % across * pitch, y + at / across * pitch));

    /// <summary>Both sides of the two main streets.</summary>
    static IEnumerable<Piece> Avenues(Ornament tree, Ornament lamp) =>
        from at in new[] { 3, 8, 13, 19, 24, 39, 44, 51, 56, 61 }
        from piece in new Piece[] { new(tree, 29, at), new(tree, at, 29), new(tree, at, 34), new(lamp, 34, at) }
        select piece;
}
