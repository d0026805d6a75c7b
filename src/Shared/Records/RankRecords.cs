namespace Marrowgate.Shared;

public enum RankKind { UnionProsperity = 1, Prosperity, Culture, Population }

/// <summary>A lord or a union in a ranking.</summary>
public sealed class RankInfo
{
    /// <summary>A lord's head frame; 0 is the plain one.</summary>
    public int BoxNum;
    /// <summary>A lord's head, or a union's sign.</summary>
    public int ImgNum;
    /// <summary>0 without a place.</summary>
    public int rankLv;
    public long BoomValue, CultureValue, Populace;
    public string Name = "";
    /// <summary>A lord's union, or a union's leader.</summary>
    public string MasterName = "";
    public int isSelf;
    public ulong otherId;
    public int UnionId;

    public static RankInfo Read(ProtocolBytes p) => new()
    {
        BoxNum = p.GetInt(), ImgNum = p.GetInt(), rankLv = p.GetInt(), BoomValue = p.GetLong(), CultureValue = p.GetLong(), Populace = p.GetLong(),
        Name = p.GetString(), MasterName = p.GetString(), isSelf = p.GetInt(), otherId = p.GetULong(), UnionId = p.GetInt(),
    };

    public void Write(ProtocolBytes message)
    {
        message.AddInts(BoxNum, ImgNum, rankLv);
        message.AddLong(BoomValue);
        message.AddLong(CultureValue);
        message.AddLong(Populace);
        message.AddString(Name);
        message.AddString(MasterName);
        message.AddInt(isSelf);
        message.AddULong(otherId);
        message.AddInt(UnionId);
    }
}

/// <summary>A lord in the ranking of likes.</summary>
public sealed class PlayerActiveRankInfo
{
    public ulong otherId;
    public string PlayerName = "";
    public int unionId;
    public string unionName = "";
    /// <summary>The likes received.</summary>
    public int acriveCount;
    /// <summary>What the place wins; 0 for nothing.</summary>
    public int propId;
    /// <summary>0 without a place.</summary>
    public int rankNum;
    public int headNum, headFrameNum;

    public static PlayerActiveRankInfo Read(ProtocolBytes p) => new()
    {
        otherId = p.GetULong(), PlayerName = p.GetString(), unionId = p.GetInt(), unionName = p.GetString(),
        acriveCount = p.GetInt(), propId = p.GetInt(), rankNum = p.GetInt(), headNum = p.GetInt(), headFrameNum = p.GetInt(),
    };

    public void Write(ProtocolBytes message)
    {
        message.AddULong(otherId);
        message.AddString(PlayerName);
        message.AddInt(unionId);
        message.AddString(unionName);
        message.AddInts(acriveCount, propId, rankNum, headNum, headFrameNum);
    }
}
