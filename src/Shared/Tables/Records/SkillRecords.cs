namespace Marrowgate.Shared;

public sealed class SkillInfo
{
    public int Type;
    public int Id;
    public string Name = "";
    public int Rare;
    /// <summary>Caption of what the skill does.</summary>
    public string Target = "";
    public int Soldier;
    /// <summary>How many heroes may learn it.</summary>
    public int UseNumber;
    public List<SkillLvInfo> LvInfo = [];
}

public sealed class SkillLvInfo
{
    public int lv;
    public string des = "";
    public string Probability = "";
    public SkillAction Does;
}

/// <summary>What a skill does at one level, as numbers. When it does so follows from <see cref="SkillInfo.Type"/>.</summary>
/// <param name="Units">On how many heroes' soldiers; 0 for the hero's own.</param>
/// <param name="Rounds">How long it lasts; 0 for what is done at once or holds for the whole fight.</param>
/// <param name="Chance">Percent.</param>
/// <param name="Strength">Percent of the value that it changes; for blows and healing, of the hero's ordinary attack.</param>
public readonly record struct SkillAction(SkillEffect Effect, int Units, int Rounds, int Chance, int Strength);

public enum SkillEffect
{
    None,

    // On the hero's own side. The first four raise one of a hero's values.
    Attack,
    Defence,
    Ruin,
    Speed,
    /// <summary>Lowers the losses taken.</summary>
    Guard,
    /// <summary>Brings lightly wounded soldiers back.</summary>
    Heal,
    /// <summary>Hits back at whoever attacks.</summary>
    Counter,

    // On the enemy's side.
    Strike,
    /// <summary>A blow in each of its rounds.</summary>
    Burn,
    /// <summary>A blow that heals the hero's own soldiers by half of what the enemy loses.</summary>
    Drain,
    /// <summary>Lowers attack.</summary>
    Weaken,
    /// <summary>Lowers defence.</summary>
    Sunder,
    /// <summary>They lose their turn.</summary>
    Stun,
}
