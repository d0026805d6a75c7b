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
}
