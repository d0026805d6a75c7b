namespace Marrowgate.Shared;

/// <summary>One bonus of a VIP level.</summary>
public sealed class VIPBuff
{
    public string Name = "";
    /// <summary>The value as it is shown.</summary>
    public string Num = "";
    public int Id;
}

/// <summary>An offer of the recharge shop, found by <see cref="gift_type"/>, <see cref="type"/> and <see cref="Id"/>.</summary>
public sealed class PayInfo
{
    public int gift_type;
    public int type;
    public int Id;
    public string Name = "";
    public int Price;
    public int Limit;
    public int refresh_type;
    public int value;
    /// <summary>Prop id to count, in the order of the table.</summary>
    public Dictionary<int, int> PropDic = [];
}
