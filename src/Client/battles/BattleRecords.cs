namespace Marrowgate.Client;

/// <summary>A hero shown in detail, as they stood in a battle.</summary>
public sealed class BTHeroInfo
{
    public int HeroNum, AttackCount, DefenseCount, DamgeCount, SpeedCount;
    public int AddAttackCount, AddDefenseCount, AddDamgeCount, AddSpeedCount;
    public List<BTSkillInfo> bTSkillInfos = [];
    public List<int> equipIds = [];
}

public sealed class BTSkillInfo
{
    public int skillType, skillNum, skillLv, skillLock;

    public BTSkillKey key => new(skillType, skillNum);
}

/// <summary>One condition for a star.</summary>
public sealed class StarLvDes
{
    public int StarState;
    public string Des = "";
}
