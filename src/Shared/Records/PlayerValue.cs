namespace Marrowgate.Shared;

/// <summary>Which value of the player's "SCLogic_UpdatePlayerDate" carries.</summary>
public enum PlayerValue
{
    HallSkin = 1,
    WallSkin = 2,
    Unused = 3,
    Food = 4,
    Wood = 5,
    Stone = 6,
    Iron = 7,
    /// <summary>Food, wood, stone and iron at once.</summary>
    Resources = 8,
    IdleScouts = 9,
    /// <summary>Prosperity, power and culture.</summary>
    Fame = 10,
    IdleSmithy = 11,
    IdleLibrary = 12,
    Gold = 13,
    Rubies = 14,
    /// <summary>Points, points for the next level, level, most stamina, most heroes.</summary>
    Vip = 15,
    Stamina = 16,
    SkillExperience = 17,
}
