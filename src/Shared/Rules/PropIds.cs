namespace Marrowgate.Shared;

/// <summary>The rows of the table "PropInfo" that rules and rewards name.</summary>
public static class PropIds
{
    public const int Food = 1, Wood = 2, Stone = 3, Iron = 4, Gold = 5, Rubies = 6;
    /// <summary>What is below it is a resource, and never lies in the bag.</summary>
    public const int FirstInBag = 1000;
    /// <summary>Pays for a draw in the tavern.</summary>
    public const int Summons = Scrolls.Prop;
    /// <summary>They give stamina back.</summary>
    public const int FirstRefreshment = 1412, LastRefreshment = 1415;
    /// <summary>Experience for skills.</summary>
    public const int FirstSkillScroll = 1416, BambooSlips = 1417, BookOfWar = 1418, LastSkillScroll = 1419;
    /// <summary>Experience for heroes.</summary>
    public const int Notes = 1431, Journal = 1432, Casebook = 1433;
    /// <summary>Each grade follows the one below it.</summary>
    public const int ClayChest = 1551, CopperChest = 1552, SilverChest = 1553, GoldChest = 1554, MoonChest = 1556;
    /// <summary>The frame around the head of a lord who has chosen none.</summary>
    public const int PlainFrame = 6000;
}
