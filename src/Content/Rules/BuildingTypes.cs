/*
 * Names the numbers by which Buildings and BuildingEffects tell building types apart.
 */
namespace Marrowgate.Content.Rules;

/// <summary>The types of content/tables/buildings.txt.</summary>
static class BuildingTypes
{
    /// <summary>
    /// Each must equal the first cell of its row, which Buildings.Write passes on.
    /// </summary>
    public const int
        Hall = 1, Gate = 2, Tower = 3, Farm = 4, LumberCamp = 5, Quarry = 6, IronMine = 7, Warehouse = 8,
        UnionCentre = 9, Dwelling = 10, Academy = 11, Depot = 12, Barracks = 13, ArcheryRange = 14, Stable = 15, SiegeWorkshop = 16,
        Hospital = 17, Tavern = 18, ScoutPost = 19, Shop = 20, PostStation = 21, Smithy = 22, Library = 23;
}
