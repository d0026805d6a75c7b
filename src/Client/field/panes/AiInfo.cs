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
