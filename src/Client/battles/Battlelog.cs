namespace Marrowgate.Client;

/// <summary>The report of a battle. A is the attacking side, D the defending one.</summary>
public sealed class Battlelog
{
    /// <summary>1 when the player attacked.</summary>
    public int isAtk;
    public int headImageFrame_A, headImageNum_A, unionId_A;
    public string unionName_A = "", roleName_A = "";
    public int headImageFrame_D, headImageNum_D, unionId_D;
    public string unionName_D = "", roleName_D = "";
    public ulong grandId;
    public int x, y;
    public string fightTime = "";
    public ulong attackUserId, defUserId;
    public int fightEndResult, isHaveRead, StatisticalsA_Count, StatisticalsD_Count;
    public List<Statistical> StatisticalsA = [], StatisticalsD = [];

    /// <summary>What one hero did in it.</summary>
    public sealed class Statistical
    {
        public int Pos, HeroNum, HeroLv, AdvLv, InitSoilders, ST, SLv, EXP, KillNumber, CureCount;
        public int SlightlyInjuredSoldier, SeriouslyInjuredSoldier, DieCount, RemainSoldierCount;
    }
}
