namespace Marrowgate.Shared;

/// <summary>An event with missions, and perhaps a shop and a ranking.</summary>
public sealed class ActivityInfo
{
    public int id;
    /// <summary>0 routine, 1 festival, 2 opening days of a server.</summary>
    public int type;
    public int shopId;
    public int rankID;
    public string icon = "";
    public string name = "";
    public string openTime = "";
    public string endTime = "";
    public string des = "";
    /// <summary>Missions of a routine activity.</summary>
    public List<MissionInfo> naMission = [];
    /// <summary>Missions of the other activities, in groups.</summary>
    public List<FAType> faMission = [];

    public IEnumerable<MissionInfo> Missions => naMission.Concat(faMission.SelectMany(group => group.missions));
    public MissionInfo? MissionOf(int mission) => Missions.FirstOrDefault(other => other.id == mission);
}

/// <summary>A group of missions within one day of an activity.</summary>
public sealed class FAType
{
    public int dayNum;
    public int type;
    public string Name = "";
    public List<MissionInfo> missions = [];
}

public sealed class MissionInfo
{
    public int id;
    public string name = "";
    public int state = 2;
    public int finish;
    public int conditionType;
    public int conditionNum;
    public int conditionCount;
    public List<Prop> rewards = [];
}

/// <summary>An exchange offer of an activity's shop.</summary>
public sealed class ActivityStore
{
    public int id;
    public string name = "";
    public Prop exProp = new();
    public List<Prop> needProp = [];
    /// <summary>How often it can be had in a round: the server's business.</summary>
    public int Limit;

    /// <summary>How often one who owns so many of each item can pay for it.</summary>
    public int Affordable(Func<int, int> owned) => needProp.Select(price => owned(price.PropId) / Math.Max(1, price.PropCount)).DefaultIfEmpty(int.MaxValue).Min();
}

/// <summary>Rewards for some places of a ranking.</summary>
public sealed class ActivityRank
{
    /// <summary>So many places are listed and paid.</summary>
    public const int Places = 100;

    public static string? TierOf(int place) => place switch
    {
        < 1 or > Places => null,
        <= 3 => $"{place}",
        <= 10 => "4-10",
        <= 50 => "11-50",
        _ => "51-100",
    };

    public int id;
    /// <summary>The places as they are shown.</summary>
    public string rankNum = "";
    public List<Prop> props = [];
}
