namespace Marrowgate.Server;

/// <summary>
/// What a new lord finds inside the walls: the hall in the middle of its square, all that a hall of level 3 would allow, and
/// a town with avenues around it. Streets run along 16, 32 and 48 in both directions. Places are the lower corners of plots.
/// </summary>
static class FirstCity
{
    const int Farm = 4, LumberYard = 5, Quarry = 6, IronMine = 7, Warehouse = 8, House = 10, Academy = 11, Infantry = 13, Archers = 14, Hospital = 17, Tavern = 18;
    const int NoticeBoard = 104, Pavilion = 201, StoneLion = 301, Lantern = 303, Flag = 304, Pond = 501, Well = 504, Rockery = 505,
        TeaStall = 601, ClothStall = 602, FruitStall = 603, Courtyard = 604, Cart = 605,
        Pine = 701, Willow = 702, Peach = 703, Plum = 704, Ginkgo = 705, Maple = 706, Bamboo = 707, Scholar = 708, Cypress = 709, Osmanthus = 710,
        Peonies = 801, Flowers = 802;

    public static readonly (int Type, int X, int Y)[] Buildings =
    [
        (Server.Buildings.Hall, 36, 29), (Server.Buildings.Gate, 1, 1), (Server.Buildings.Watchtower, 1, 1),
        (Farm, 23, 9), (Farm, 29, 9), (LumberYard, 15, 18), (LumberYard, 15, 24), (Quarry, 15, 36), (Quarry, 15, 42), (IronMine, 24, 50),
        (Warehouse, 46, 24), (House, 21, 18), (House, 27, 18), (Academy, 24, 41), (Hospital, 29, 42), (Infantry, 47, 41), (Archers, 46, 36), (Tavern, 23, 24),
    ];

    public static readonly (int Type, int X, int Y)[] Decorations =
    [
        .. Avenues(),
        (NoticeBoard, 39, 27), (StoneLion, 28, 27), (StoneLion, 35, 27),
        (TeaStall, 40, 22), (ClothStall, 43, 21), (FruitStall, 40, 19), (Cart, 43, 18), (Well, 37, 20), (Courtyard, 47, 18),
        (Courtyard, 24, 18), (Courtyard, 29, 21), (Courtyard, 21, 21),
        (Pond, 41, 9), (Pavilion, 45, 10), (Rockery, 40, 5), (Willow, 37, 10), (Willow, 42, 7), (Peach, 44, 14), (Peach, 47, 13), (Bamboo, 47, 8),
        (Plum, 25, 21), (Peach, 26, 24), (Peach, 27, 16),
        (Cypress, 20, 39), (Cypress, 26, 39), (Scholar, 20, 36), (Maple, 24, 36), (Osmanthus, 31, 40),
        (Flag, 41, 46), (Flag, 41, 43), (Pine, 40, 45), (Pine, 36, 44), (Maple, 38, 41),
    ];

    /// <summary>Trees on both sides of the two main streets, with lanterns between them near the square.</summary>
    static IEnumerable<(int, int, int)> Avenues()
    {
        foreach (var at in new[] { 4, 8, 12, 18, 22, 42, 46, 51, 55, 59 })
        {
            yield return (Ginkgo, 31, at);
            yield return (Ginkgo, 36, at);
            yield return (Osmanthus, at + 1, 29);
            yield return (Osmanthus, at + 1, 34);
        }
    }
}
