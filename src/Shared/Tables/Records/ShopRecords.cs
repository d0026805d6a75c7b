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

    public OfferKey Key => new(gift_type, type, Id);
    public int Rubies => PropDic.GetValueOrDefault(PropIds.Rubies);
    public List<Prop> Contents => [.. PropDic.Select(item => new Prop(item.Key, item.Value))];
    public List<Prop> BesideRubies => Contents.FindAll(prop => prop.PropId != PropIds.Rubies);
}

/// <summary>The three numbers that name an offer, in messages and in the names of rows.</summary>
public readonly record struct OfferKey(int GiftType, int Type, int Id)
{
    public static OfferKey Read(ProtocolBytes message) => new(message.GetInt(), message.GetInt(), message.GetInt());

    public void Write(ProtocolBytes message) => message.AddInts(GiftType, Type, Id);

    public override string ToString() => $"{GiftType}_{Type}_{Id}";
}
