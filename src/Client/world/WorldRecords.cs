namespace Marrowgate.Client;

/// <summary>A place of the world, and the object that shows it.</summary>
public sealed record MapItemDefine(WorldMapLandFace landFace, Node tf);

/// <summary>The city of the player or of a fellow member.</summary>
public sealed class WorldMapPlayerInfo
{
    /// <summary>Its marker; null while it isn't drawn.</summary>
    public Node? tf;
    public required PointData p;
    public int HeadNum, HeadBorder, RegionId, MainCityFacade;
    public ulong userId;
    public string PlayerName = "";
    /// <summary>How much this lord accepts of transports, and how much of that has been sent.</summary>
    public int AcceptCount, TransedCount;

    public static WorldMapPlayerInfo Read(ProtocolBytes message)
    {
        ulong id = message.GetULong();
        int facade = message.GetInt();
        string name = message.GetString();
        int head = message.GetInt();
        int border = message.GetInt();
        int region = message.GetInt();
        return new()
        {
            userId = id, MainCityFacade = facade, PlayerName = name, HeadNum = head, HeadBorder = border, RegionId = region,
            p = new(message.GetCell(), region), AcceptCount = message.GetInt(), TransedCount = message.GetInt(),
        };
    }
}

/// <summary>A time that runs out in a text, between these words.</summary>
public sealed record TimeTickBase(Text text, long timeVal, string StartStr = "{剩余时间}: ", string endStr = "")
{
    public Action<long>? TickCallBack { get; init; }
    public Action<long>? TickOverCallBack { get; init; }
}
