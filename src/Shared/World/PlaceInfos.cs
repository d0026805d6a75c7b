namespace Marrowgate.Shared;

/// <summary>What there is to win at a city or pass, in short.</summary>
public sealed class CityFightRewardData
{
    /// <summary>For taking a place that no union holds.</summary>
    public List<Prop> firstOccu = [];
    /// <summary>The kinds of things that those get who take part.</summary>
    public List<int> join = [];
    /// <summary>What the holder gets each day.</summary>
    public List<Prop> sources = [];
}

/// <summary>What a tap on a city or pass tells.</summary>
public abstract class WorldMapPlaceInfo
{
    public string unionName = "";
    /// <summary>Seconds that its siege still lasts; 0 when there is none.</summary>
    public long RemainTime;
    public CityFightRewardData rewardData = new();
    /// <summary>Not 0 when the player may enter the siege.</summary>
    public int isCanFight;

    public abstract int Place { get; }
    /// <summary>The id of the union; 0 for none.</summary>
    public abstract int Holder { get; }

    /// <summary>Null for a kind of place that has no pane.</summary>
    public static WorldMapPlaceInfo? Read(ProtocolBytes message)
    {
        var (place, name, union, kind, holder) = (message.GetInt(), message.GetString(), message.GetString(), message.GetInt(), message.GetInt());
        WorldMapPlaceInfo? info = (LandFaceType)kind switch
        {
            LandFaceType.CheckPoint => new WorldMapCheckPointInfo { CheckNum = place, CheckName = name, UnionId = holder },
            >= LandFaceType.MainCity and <= LandFaceType.City => new WorldMapCityInfo { CityNum = place, CityName = name, CityType = kind, unionId = holder },
            _ => null,
        };
        if (info is null)
            return null;
        info.ReadOwn(message);
        (info.unionName, info.RemainTime) = (union, message.GetLong());
        info.rewardData = new() { firstOccu = message.GetProps(), join = message.GetIds(), sources = message.GetProps() };
        info.isCanFight = message.GetInt();
        return info;
    }

    public void Write(ProtocolBytes message)
    {
        message.AddInt(Place);
        message.AddString(Heading.Name);
        message.AddString(unionName);
        message.AddInts(Heading.Kind, Holder);
        WriteOwn(message);
        message.AddLong(RemainTime);
        message.AddProps(rewardData.firstOccu);
        message.AddIds(rewardData.join);
        message.AddProps(rewardData.sources);
        message.AddInt(isCanFight);
    }

    protected abstract (string Name, int Kind) Heading { get; }
    protected abstract void ReadOwn(ProtocolBytes message);
    protected abstract void WriteOwn(ProtocolBytes message);
}

public sealed class WorldMapCityInfo : WorldMapPlaceInfo
{
    public int unionId, CityNum;
    public string CityName = "";
    /// <summary>A <see cref="LandFaceType"/>.</summary>
    public int CityType;
    /// <summary>Its special goods.</summary>
    public int SPPropId;
    /// <summary>Its news.</summary>
    public string Msg = "";
    public List<int> SellProps = [];

    public bool Trades => CityType != (int)LandFaceType.MainCity;
    public override int Place => CityNum;
    public override int Holder => unionId;
    protected override (string, int) Heading => (CityName, CityType);

    protected override void ReadOwn(ProtocolBytes message)
    {
        if (Trades)
            (Msg, SPPropId, SellProps) = (message.GetString(), message.GetInt(), message.GetIds());
    }

    protected override void WriteOwn(ProtocolBytes message)
    {
        if (!Trades)
            return;
        message.AddString(Msg);
        message.AddInt(SPPropId);
        message.AddIds(SellProps);
    }
}

public sealed class WorldMapCheckPointInfo : WorldMapPlaceInfo
{
    public const int CheckType = (int)LandFaceType.CheckPoint;

    public int CheckNum, UnionId, flagNum, mapColor;
    public string CheckName = "";
    /// <summary>The toll for one passage, and all that has been taken in.</summary>
    public int taxValue, allTax;
    /// <summary>Not 0 when the player may set the toll.</summary>
    public int CanSetTaxe;

    public override int Place => CheckNum;
    public override int Holder => UnionId;
    protected override (string, int) Heading => (CheckName, CheckType);

    protected override void ReadOwn(ProtocolBytes message)
    {
        if (UnionId != 0)
            (flagNum, mapColor) = (message.GetInt(), message.GetInt());
        (taxValue, allTax, CanSetTaxe) = (message.GetInt(), message.GetInt(), message.GetInt());
    }

    protected override void WriteOwn(ProtocolBytes message)
    {
        if (UnionId != 0)
            message.AddInts(flagNum, mapColor);
        message.AddInts(taxValue, allTax, CanSetTaxe);
    }
}
