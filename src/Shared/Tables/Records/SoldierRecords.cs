namespace Marrowgate.Shared;

/// <summary>One level of one kind of soldier, with what it costs to train and to heal one.</summary>
public sealed class SoldierInfo
{
    public string name = "";
    /// <summary>1 infantry, 2 archers, 3 cavalry, 4 siege engines.</summary>
    public int type;
    public int level;
    public int attack;
    public int defense;
    public int ruin;
    public int health;
    public int movement_speed;
    public int load;
    public int power;
    public string des = "";
    /// <summary>The science that opens this level; 0 when it is open from the start.</summary>
    public int Recruit_ScienceNum;
    public int Recruit_food, Recruit_wood, Recruit_stone, Recruit_iron, Recruit_Time;
    public int Cure_food, Cure_wood, Cure_stone, Cure_iron, Cure_Time;
}
