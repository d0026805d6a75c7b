namespace Marrowgate.Shared;

/// <summary>The numbers that stand before the values in <see cref="BuildInfoDes.effect"/>, and the kinds of a player's bonuses.</summary>
public enum BuildingEffect
{
    /// <summary>Soldiers that the player may have in all.</summary>
    SoldierLimit = 1,
    Troops = 2,

    // Made in an hour, and how much of it a building holds until it is collected.
    Food = 11,
    Wood = 12,
    Stone = 13,
    Iron = 14,
    Held = 15,

    /// <summary>What the stores hold of food, of wood and of stone. Stores of several buildings add up.</summary>
    Store = 21,
    IronStore = 22,

    WallStrength = 31,
    TowerAttack = 32,

    /// <summary>How often allies can help with one piece of work, and the seconds that each help saves.</summary>
    Helps = 41,
    HelpSeconds = 42,
    /// <summary>Gold of one levy.</summary>
    Tax = 43,
    /// <summary>Percent.</summary>
    ResearchSpeed = 44,

    // The four of the transport station, in this order.
    TransportLoad = 51,
    TransportsADay = 52,
    TransportTax = 53,
    TransportSpeed = 54,

    TrainingBatch = 61,
    /// <summary>Percent.</summary>
    TrainingSpeed = 62,
    HospitalBeds = 63,
    /// <summary>Hours between two recruits for free.</summary>
    FreeRecruitHours = 64,
    /// <summary>Percent.</summary>
    ScoutSpeed = 65,
    Scouts = 66,
    GoodsADay = 67,

    Caravans = 71,
    CaravanLoad = 72,

    SmithyBatch = 81,
    SmithyGroups = 82,
    StudySlots = 106,
    StudyExperience = 107,

    // No building does these: they come as bonuses alone, in percent.
    /// <summary>Of all four resources.</summary>
    Production = 201,
    BuildingSpeed = 202,
    HealingSpeed = 203,
    MarchSpeed = 204,
    Load = 205,
    GatherSpeed = 206,
    Attack = 207,
    Defence = 208,
    CaravanSpeed = 209,
    SellingPrice = 210,
}
