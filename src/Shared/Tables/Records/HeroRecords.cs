namespace Marrowgate.Shared;

public sealed class HeroInfo
{
    public int HeroNum;
    public string name = "";
    /// <summary>Race: 1 human, 2 orc, 3 elf, 4 special.</summary>
    public int type;
    public int rare;
    public int state;
    /// <summary>Growth per level of attack, defence, damage and speed.</summary>
    public float[] grow = new float[4];
    public int AttakeCount;
    public int DefendCount;
    public int DestroyCount;
    public int SpeedCount;
    public int CanGetSkillType0, CanGetSkillNum0;
    public int CanGetSkillType1, CanGetSkillNum1;
    public int CanGetSkillType2, CanGetSkillNum2;
    public string icon = "";

    /// <summary>Whether this hero can join a player. The special ones, 81 to 83, and those from 1000 on never do.</summary>
    public bool CanBeOwned => HeroNum is < 81 or > 83 and < 1000;

    /// <summary>Whether it is one of the two skills that he can leave as a book.</summary>
    public bool Brings(SkillInfo skill) =>
        (skill.Type, skill.Id) == (CanGetSkillType1, CanGetSkillNum1) || (skill.Type, skill.Id) == (CanGetSkillType2, CanGetSkillNum2);
}

/// <summary>A hero's story and voice lines.</summary>
public sealed class HeroDes
{
    public int HeroNum;
    public string name = "";
    /// <summary>Line of the first voice clip; "0" when the hero has no voice.</summary>
    public string call = "";
    public string click1 = "";
    public string click2 = "";
    public string click3 = "";
    /// <summary>Folder of the voice clips; "0" when the hero has no voice.</summary>
    public string file_name = "";
    public string des = "";
}

/// <summary>A bonus for heroes that fight together.</summary>
public sealed class TroopsEffectInfo
{
    public int Type;
    public string Name = "";
    public List<int> ConditionList = [];
    public int Number;
    /// <summary>What it does in numbers, see <see cref="Gains"/>.</summary>
    public string Addtion_des = "";
    public string Des = "";

    /// <summary>By how many percent it raises values of the troop's heroes: 1 attack, 2 defence, 3 damage, 4 speed.</summary>
    public IEnumerable<(int Value, int Percent)> Gains =>
        Addtion_des.Split('+').Select(gain => ListCell.Pair(gain)).Select(gain => (Lenient.Int(gain.Item1), Lenient.Int(gain.Item2)));
}

/// <summary>A recommended troop of three heroes.</summary>
public sealed class TrooopsRecommendInfo
{
    public int Id;
    public List<TrooopsRecommendHero> HeroList = [];
    public string Des = "";
}

public sealed class TrooopsRecommendHero
{
    public int HeroNumber;
    public int Skill1_Type, Skill1_Num;
    public int Skill2_Type, Skill2_Num;
    public int Skill3_Type, Skill3_Num;
}
