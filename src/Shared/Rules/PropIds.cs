namespace Marrowgate.Shared;

/// <summary>The rows of the table "PropInfo" that rules and rewards name.</summary>
public static class PropIds
{
    public const int Food = 1, Wood = 2, Stone = 3, Iron = 4, Gold = 5, Rubies = 6;
    /// <summary>Pays for a draw in the tavern.</summary>
    public const int Summons = Scrolls.Prop;
    /// <summary>Experience for skills.</summary>
    public const int BambooSlips = 1417, BookOfWar = 1418;
    /// <summary>Experience for heroes.</summary>
    public const int Notes = 1431, Journal = 1432, Casebook = 1433;
    /// <summary>Each grade follows the one below it.</summary>
    public const int ClayChest = 1551, CopperChest = 1552, SilverChest = 1553, GoldChest = 1554, MoonChest = 1556;
    /// <summary>The frame around the head of a lord who has chosen none.</summary>
    public const int PlainFrame = 6000;
}
