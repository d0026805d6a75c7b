namespace Marrowgate.Client;

/// <summary>An enemy's troops and spoils, as the server last told them.</summary>
public sealed class AiInfo
{
    public readonly List<AiTroopInfo> AiTroopInfos = [];
    public readonly List<Prop> DropProps = [];
    public int MaxSoilderCount;
    public string NoticeStr = "";
    /// <summary>The stamina that an attack costs.</summary>
    public int Vit;

    /// <summary>Where no troops are left, nothing follows them.</summary>
    public static AiInfo Read(ProtocolBytes message)
    {
        var info = new AiInfo { MaxSoilderCount = message.GetInt(), NoticeStr = message.GetString() };
        info.AiTroopInfos.AddRange(message.GetList(AiTroopInfo.Bytes, AiTroopInfo.Read));
        if (info.AiTroopInfos.Count == 0)
            return info;
        info.DropProps.AddRange(message.GetProps());
        info.Vit = message.GetInt();
        return info;
    }

    public void ShowCost(Text text) => (text.Node.Active, text.Content) = (Vit >= 1, "{消耗体力} x" + Vit);

    /// <summary>A troop whose commander has no soldiers is beaten, whatever the others have left.</summary>
    public int SoilderCount => AiTroopInfos.Where(troop => troop.aiInfos[0].SoilderCount > 0).Sum(troop => troop.aiInfos.Sum(hero => hero.SoilderCount));
}
