namespace Marrowgate.Shared;

/// <summary>A computer opponent of the battle modes.</summary>
public sealed class BTAIInfo
{
    public BTAIKey aiKey;
    public List<BTAiHeroInfo> bTAiHeroInfos = [];
    public string recommend = "";
    public string name = "";
    public int soldLv;
    public int soldNum;
    public int heroLv;
    public int skillLv;
}

public readonly record struct BTAIKey(int type, int diffcult, int id);

public sealed class BTAiHeroInfo
{
    public int heroNum;
    public List<BTSkillKey> skillKeys = [];
    /// <summary>The set of equipment the hero wears.</summary>
    public int equipNum;
    /// <summary>1 to 3.</summary>
    public int Pos;
    public int soldType;
}

public readonly record struct BTSkillKey(int skillType, int skillNum)
{
    /// <summary>As the table of skills has it.</summary>
    public override string ToString() => $"{skillType}_{skillNum}";
}

/// <summary>A set of equipment worn by computer opponents.</summary>
public sealed class AIEquipInfo
{
    public int aiEquipNum;
    public List<int> equipIds = [];
}
