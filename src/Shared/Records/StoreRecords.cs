namespace Marrowgate.Shared;

/// <summary>The two stores that are asked for, and answered, under one name.</summary>
public enum StoreKind { Props = 1, Vip = 2 }

/// <summary>Of a VIP level's free box, and of its gift.</summary>
public enum VipBoxState { Open = 0, Taken = 1, Locked = 2 }

public static class StoreRules
{
    public const int MostAtOnce = 999;
    public const int FirstVipProp = 1001, LastVipProp = 1009;
    /// <summary>The state of the merchant's next refresh that costs nothing.</summary>
    public const int FreeRefresh = 1;
}

/// <summary>An offer of the friendship shop. Its count is how many can still be bought.</summary>
public sealed class FriendProp : Prop
{
    public int buyPrice = 1, MaxBuyCount = 99;

    public void Write(ProtocolBytes message) => message.AddInts(PropId, PropCount, MaxBuyCount, buyPrice);

    public static FriendProp Read(ProtocolBytes message) =>
        new() { PropId = message.GetInt(), PropCount = message.GetInt(), MaxBuyCount = message.GetInt(), buyPrice = message.GetInt() };
}

/// <summary>An offer of the travelling merchant.</summary>
public sealed class StageInfo
{
    /// <summary>Resources, speed-ups, others.</summary>
    public const int Groups = 3;

    public int Id, PropId, PropNum, BuyPrice, IsBuy;
    /// <summary>The item that stands for the currency.</summary>
    public int Type_;
    /// <summary>What its badge says.</summary>
    public string val = "";
    /// <summary>Its group, which travels once for all that are in it.</summary>
    public int type_Prop;

    public void Write(ProtocolBytes message)
    {
        message.AddInts(Id, PropId, PropNum, Type_, BuyPrice);
        message.AddString(val);
        message.AddInt(IsBuy);
    }

    public static StageInfo Read(ProtocolBytes message, int group) => new()
    {
        Id = message.GetInt(), PropId = message.GetInt(), PropNum = message.GetInt(), Type_ = message.GetInt(), BuyPrice = message.GetInt(),
        val = message.GetString(), IsBuy = message.GetInt(), type_Prop = group,
    };
}
