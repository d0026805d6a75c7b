namespace Marrowgate.Shared;

/// <summary>Rebels as the server tells of them.</summary>
public sealed class RebelInfo
{
    public int rebelId, rebelNum, diffculty;
    public Vector2Int pos;
    public int masterNum, maxSoilderCount, soilderType, soilderLv, fightEqaul;
    public string rebelName = "";

    /// <summary>In the list its last number is a fight value; in the news of one, it tells whether they are gone.</summary>
    public static RebelInfo Read(ProtocolBytes message, out int last)
    {
        var info = new RebelInfo { rebelId = message.GetInt(), rebelNum = message.GetInt(), diffculty = message.GetInt(), pos = message.GetCell() };
        (info.masterNum, info.maxSoilderCount, info.soilderType, info.soilderLv) = (message.GetInt(), message.GetInt(), message.GetInt(), message.GetInt());
        last = message.GetInt();
        info.rebelName = message.GetString();
        return info;
    }

    public void Write(ProtocolBytes message, int last)
    {
        message.AddInts(rebelId, rebelNum, diffculty);
        message.AddCell(pos);
        message.AddInts(masterNum, maxSoilderCount, soilderType, soilderLv, last);
        message.AddString(rebelName);
    }
}

/// <summary>One troop of an enemy, as his pane shows it.</summary>
public sealed class AiTroopInfo
{
    public const int Fighting = 1, Bytes = 80;

    public readonly AiHeroInfo[] aiInfos = new AiHeroInfo[3];
    public int TroopNum, TroopState;
    /// <summary>Its row in the table of opponents.</summary>
    public int AIInfoType, Diffcult, AIId;

    public static AiTroopInfo Read(ProtocolBytes message)
    {
        var troop = new AiTroopInfo { AIInfoType = message.GetInt(), Diffcult = message.GetInt(), AIId = message.GetInt() };
        for (int slot = 0; slot < troop.aiInfos.Length; slot++)
            troop.aiInfos[slot] = new(message.GetInt(), message.GetInt(), message.GetInt(), message.GetInt(), message.GetInt());
        (troop.TroopNum, troop.TroopState) = (message.GetInt(), message.GetInt());
        return troop;
    }

    public void Write(ProtocolBytes message)
    {
        message.AddInts(AIInfoType, Diffcult, AIId);
        foreach (var hero in aiInfos)
            message.AddInts(hero.HeroNum, hero.HeroLv, hero.SoilderCount, hero.SoilderType, hero.SoilderLv);
        message.AddInts(TroopNum, TroopState);
    }
}

/// <param name="HeroNum">0 for an empty slot.</param>
public readonly record struct AiHeroInfo(int HeroNum, int HeroLv, int SoilderCount, int SoilderType, int SoilderLv);

/// <summary>A troop that waits at a cell after an undecided fight, on either side.</summary>
public record struct FightEqualTroopInfo(int TroopNum, string TroopUserName, int TroopHero1Num, int TroopHero2Num, int TroopHero3Num,
    int MaxSoilderCount, int HealthSoilderCount, int LittleDmgSoilderCount, long NowNeadFightEqaulTime, int relation)
{
    public const int Foe = 0, Own = 1, Friend = 2, SmallestBytes = 44;

    public static FightEqualTroopInfo Read(ProtocolBytes message) => new(
        message.GetInt(), message.GetString(), message.GetInt(), message.GetInt(), message.GetInt(),
        message.GetInt(), message.GetInt(), message.GetInt(), relation: message.GetInt(), NowNeadFightEqaulTime: message.GetLong());

    public readonly void Write(ProtocolBytes message)
    {
        message.AddInt(TroopNum);
        message.AddString(TroopUserName);
        message.AddInts(TroopHero1Num, TroopHero2Num, TroopHero3Num, MaxSoilderCount, HealthSoilderCount, LittleDmgSoilderCount, relation);
        message.AddLong(NowNeadFightEqaulTime);
    }
}
