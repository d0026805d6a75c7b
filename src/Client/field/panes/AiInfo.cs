namespace Marrowgate.Client;

/// <summary>An enemy's troops and spoils, as the server last told them.</summary>
public sealed class AiInfo
{
    public readonly List<AiTroopInfo> AiTroopInfos = [];
    public readonly List<Prop> DropProps = [];
    public int MaxSoilderCount;
    public string NoticeStr = "";

    /// <summary>A troop whose commander has no soldiers is beaten, whatever the others have left.</summary>
    public int SoilderCount => AiTroopInfos.Where(troop => troop.aiInfos[0].SoilderCount > 0).Sum(troop => troop.aiInfos.Sum(hero => hero.SoilderCount));
}

public sealed class AiTroopInfo
{
    public const int Fighting = 1, Bytes = 80;

    public readonly AiHeroInfo[] aiInfos = new AiHeroInfo[3];
    public int TroopNum, TroopState;
    /// <summary>Its row in the table of opponents.</summary>
    public int AIInfoType, Diffcult, AIId;

    public static AiTroopInfo Read(ProtocolBytes proto)
    {
        var troop = new AiTroopInfo { AIInfoType = proto.GetInt(), Diffcult = proto.GetInt(), AIId = proto.GetInt() };
        for (int slot = 0; slot < troop.aiInfos.Length; slot++)
            troop.aiInfos[slot] = new(proto.GetInt(), proto.GetInt(), proto.GetInt(), proto.GetInt(), proto.GetInt());
        troop.TroopNum = proto.GetInt();
        troop.TroopState = proto.GetInt();
        return troop;
    }
}

/// <param name="HeroNum">0 for an empty slot.</param>
public readonly record struct AiHeroInfo(int HeroNum, int HeroLv, int SoilderCount, int SoilderType, int SoilderLv);
