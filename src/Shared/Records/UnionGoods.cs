namespace Marrowgate.Shared;

/// <summary>One line of the union's shop: how many it holds of an item, and what one costs.</summary>
public sealed class ShowPropMsg
{
    public int propId, propCount, propPrice;

    public Prop ToProp() => new(propId, propCount);

    public static ShowPropMsg Read(ProtocolBytes message) => new() { propId = message.GetInt(), propCount = message.GetInt(), propPrice = message.GetInt() };
    public void Write(ProtocolBytes message) => message.AddInts(propId, propCount, propPrice);
}

/// <summary>A box that a member of a union has been sent.</summary>
public sealed class GiftData
{
    public const int Rare = 1, Normal = 2;
    public const int Unclaimed = 0, Claimed = 1;

    public int GiftId, GiftType;
    public string GiftIcon = "", GiftBoxName = "", GiftContent = "";
    /// <summary>Seconds until it expires.</summary>
    public long GiftTickTime;
    public int GiftState, GetPropId, GetPropCount;

    public Prop toProp() => new(GetPropId, GetPropCount);

    public static GiftData Read(ProtocolBytes message) => new()
    {
        GiftId = message.GetInt(), GiftType = message.GetInt(), GiftIcon = message.GetString(), GiftBoxName = message.GetString(),
        GiftContent = message.GetString(), GiftTickTime = message.GetLong(), GiftState = message.GetInt(), GetPropId = message.GetInt(),
        GetPropCount = message.GetInt(),
    };

    public void Write(ProtocolBytes message)
    {
        message.AddInts(GiftId, GiftType);
        message.AddString(GiftIcon);
        message.AddString(GiftBoxName);
        message.AddString(GiftContent);
        message.AddLong(GiftTickTime);
        message.AddInts(GiftState, GetPropId, GetPropCount);
    }
}
