namespace Marrowgate.Client;

/// <summary>Rebels as the server tells of them.</summary>
public sealed class RebelInfo
{
    public int rebelId, rebelNum, diffculty;
    public Vector2Int pos;
    public int masterNum, maxSoilderCount, soilderType, soilderLv, fightEqaul;
    public string rebelName = "";

    /// <summary>In the list its last number is a fight value; in the news of one, it tells whether they are gone.</summary>
    public static RebelInfo Read(ProtocolBytes proto, out int last)
    {
        var info = new RebelInfo { rebelId = proto.GetInt(), rebelNum = proto.GetInt(), diffculty = proto.GetInt(), pos = proto.GetCell() };
        info.masterNum = proto.GetInt();
        info.maxSoilderCount = proto.GetInt();
        info.soilderType = proto.GetInt();
        info.soilderLv = proto.GetInt();
        last = proto.GetInt();
        info.rebelName = proto.GetString();
        return info;
    }
}
