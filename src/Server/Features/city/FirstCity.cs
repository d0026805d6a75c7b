using static Marrowgate.Server.Ornament;

namespace Marrowgate.Server;

/// <summary>
/// What a new lord finds inside the walls: the hall in the middle of its square, all that a hall of level 3 would allow, and
/// a town with avenues around it. Streets run along 16, 32 and 48 in both directions. Places are the lower corners of plots.
/// </summary>
static class FirstCity
{
    const int Farm = 4, LumberYard = 5, Quarry = 6, IronMine = 7, Warehouse = 8, House = 10, Academy = 11, Infantry = 13, Archers = 14, Hospital = 17, Tavern = 18;

    public static readonly (int Type, int X, int Y)[] Buildings =
    [
        (Server.Buildings.Hall, 36, 29), (Server.Buildings.Gate, 1, 1), (Server.Buildings.Watchtower, 1, 1),
        (Farm, 23, 9), (Farm, 29, 9), (LumberYard, 15, 18), (LumberYard, 15, 24), (Quarry, 15, 36), (Quarry, 15, 42), (IronMine, 24, 50),
        (Warehouse, 46, 24), (House, 21, 18), (House, 27, 18), (Academy, 24, 41), (Hospital, 29, 42), (Infantry, 47, 41), (Archers, 46, 36), (Tavern, 23, 24),
    ];

    public static readonly (Ornament Type, int X, int Y)[] Decorations =
    [
        .. Avenues(), .. Groves(),
        // the square, and the market before it
        (NoticeBoard, 40, 25), (StoneLion, 28, 27), (StoneLion, 35, 27), (Peonies, 27, 33), (Peonies, 39, 33),
        (TeaStall, 40, 22), (ClothStall, 43, 21), (FruitStall, 40, 19), (Cart, 43, 18), (Well, 37, 20), (Courtyard, 47, 18),
        // around tavern, academy and barracks
        (Courtyard, 24, 18), (Courtyard, 29, 21), (Courtyard, 21, 21), (Plum, 25, 21), (Peach, 26, 24), (Peach, 27, 16),
        (Cypress, 20, 39), (Cypress, 26, 39), (Scholar, 20, 36), (Maple, 24, 36), (Osmanthus, 31, 40),
        (Flag, 41, 46), (Flag, 41, 43), (Pine, 40, 45), (Pine, 36, 44), (Maple, 38, 41),
        // the garden behind the gate
        (LotusPond, 41, 9), (Pavilion, 45, 10), (Rockery, 40, 5), (Willow, 37, 10), (Willow, 42, 7), (Peach, 44, 14), (Peach, 47, 13), (Bamboo, 47, 8),
        // houses on the far side
        (Courtyard, 54, 38), (Courtyard, 58, 39), (Courtyard, 55, 42), (Courtyard, 54, 25), (Courtyard, 58, 24), (Courtyard, 54, 20),
        (Courtyard, 39, 52), (Courtyard, 43, 51), (Courtyard, 41, 56), (Well, 57, 21), (Plum, 60, 42), (Peach, 56, 46), (Peach, 45, 55),
    ];

    /// <summary>Trees on both sides of the two main streets.</summary>
    static IEnumerable<(Ornament, int, int)> Avenues()
    {
        foreach (var at in new[] { 4, 8, 12, 18, 22, 42, 46, 51, 55, 59 })
        {
            yield return (Ginkgo, 31, at);
            yield return (Ginkgo, 36, at);
            yield return (Osmanthus, at + 1, 29);
            yield return (Osmanthus, at + 1, 34);
        }
    }

    /// <summary>The corners of the city are still wild.</summary>
    static IEnumerable<(Ornament, int, int)> Groves() =>
        from grove in new[] { (Pine, 5, 4), (Bamboo, 9, 10), (Pine, 55, 55), (Scholar, 57, 3), (Maple, 52, 9), (Cypress, 4, 55), (Pine, 9, 51) }
        from tree in new[] { (0, 0), (3, 1), (1, 3), (5, 4), (6, 1) }
        select (grove.Item1, grove.Item2 + tree.Item1, grove.Item3 + tree.Item2);
}
