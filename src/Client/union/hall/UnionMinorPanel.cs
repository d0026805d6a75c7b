/*
 * Reads the union's cities from a server message and lists each with either its siege or its daily
 * yields. UnionMinorPanel asks when it is shown; OnReciveUnionMinorInfo turns the answer into
 * UnionMinorDefInfo objects and has ShowCity fill one row for each. The state of a city decides
 * both which fields Read fills and which half of the row is visible.
 */
namespace Marrowgate.Client;

/// <summary>One city of the union: either a siege of it can be joined, or it yields.</summary>
public sealed class UnionMinorDefInfo
{
    /// <summary>
    /// The one state with siege data. Any other value is treated as a city that yields.
    /// </summary>
    public const int Besieged = 1;

    public int CityNum, state;
    public string EnmyUnionName = "";
    public int EnmyTroopsCount, MyTroopsCount;
    public List<int> joinRewards = [];
    /// <summary>For each day.</summary>
    public List<Prop> sourceRewards = [];
    /// <summary>Seconds until nobody can sign up any more.</summary>
    public long RemainTime;

    /// <summary>
    /// The layout depends on the state: a city not besieged ends after its props. Reading on would
    /// consume the data of the next city. Fields of the other kind keep their defaults, an empty
    /// list, an empty name or 0.
    /// </summary>
    public static UnionMinorDefInfo Read(ProtocolBytes message)
    {
        var city = new UnionMinorDefInfo { CityNum = message.GetInt(), state = message.GetInt() };
        if (city.state != Besieged)
        {
            city.sourceRewards = message.GetProps();
            return city;
        }
        city.EnmyUnionName = message.GetString();
        city.EnmyTroopsCount = message.GetInt();
        city.MyTroopsCount = message.GetInt();
        city.RemainTime = message.GetLong();
        city.joinRewards = message.GetIds();
        return city;
    }
}

/// <summary>The cities of the union.</summary>
public sealed class UnionMinorPanel : PanelBase<UnionMinorPanel>
{
    /// <summary>
    /// Pairs each resource with its node in the row. A prop in sourceRewards that is not listed
    /// here is not shown.
    /// </summary>
    static readonly (int PropId, string Item)[] Yields =
        [(PropIds.Food, "FoodSourceItem"), (PropIds.Wood, "WoodSourceItem"), (PropIds.Stone, "StoneSourceItem"), (PropIds.Iron, "IronSourceItem")];

    public override void OnShowing()
    {
        skin.Need<Button>("BgImg/BackBtn").Clicked += ClosePanel;
        Listen("SCLogic_UnionMinorInfo", OnReciveUnionMinorInfo);
        UntilClosed(() => WorldSpacePanel.Instance?.FollowTerritory());
        RequestUnionMinorInfo();
    }

    static void RequestUnionMinorInfo() => GameMgr.Ask("CSLogic_UnionMinorInfo");

    void OnReciveUnionMinorInfo(ProtocolBytes message)
    {
        // Each answer replaces the whole list, and the hint NoCityInfo appears only when it is
        // empty.
        var unionMinors = message.GetList(12, UnionMinorDefInfo.Read);
        ListPane.Refill(skin.Need("BgImg/CityList/Mask/Content/CityItem"), unionMinors, ShowCity);
        skin.Need("BgImg/NoCityInfo").Active = unionMinors.Count == 0;
    }

    static void ShowCity(Node row, UnionMinorDefInfo city)
    {
        // When no land face has this number, the heading keeps the text that it has.
        if (Data.Instance.landFaces.Find(face => face.LandFaceId == city.CityNum) is { } land)
            row.Need<Text>("Head/Text").Content = land.LandFaceName;
        bool besieged = city.state == UnionMinorDefInfo.Besieged;
        (row.Need("CanJoin").Active, row.Need("CanNotJoin").Active) = (besieged, !besieged);
        if (besieged)
            ShowSiege(row.Need("CanJoin"), city);
        else
            ShowYields(row.Need("CanNotJoin/SourceInfo/SourceContent"), city);
    }

    static void ShowYields(Node yields, UnionMinorDefInfo city)
    {
        // A resource that the city does not yield is shown as 0 and not left out, so no text from
        // the template remains.
        foreach (var (id, item) in Yields)
            yields.Need<Text>($"{item}/SourceText").Content = $"{city.sourceRewards.Find(prop => prop.PropId == id)?.PropCount ?? 0:N0}/{{天}}";
    }

    static void ShowSiege(Node siege, UnionMinorDefInfo city)
    {
        siege.Need<Text>("UnionInfo/EnmyUnionName/EnmyUnionNameText").Content = "{敌方联盟}: " + LordView.Union(city.EnmyUnionName);
        siege.Need<Text>("UnionInfo/EnmyUnionTroop/EnmyUnionTroopText").Content = $"{{敌方队伍}}: {city.EnmyTroopsCount} {{队}}";
        siege.Need<Text>("UnionInfo/MyUnionTroop/MyUnionTroopText").Content = $"{{我方队伍}}: {city.MyTroopsCount} {{队}}";
        // The message gives only ids for these rewards. The 1 just completes the prop, and the
        // count stays hidden.
        foreach (int id in city.joinRewards)
            GameMgr.Instance.InitPropObj(siege.Need("JoinReward/JoinPropList/Mask/PropContent"), new(id, 1), ShowCount: false);
        siege.Need<Button>("JoinReward/JoinHead/JoinRewardDeatilBtn").Clicked += Opens<CityFightRewardPanel>(city.CityNum);
        siege.Need<Button>("JoinBtn").Clicked += Opens<CityFightJoinPanel>(city.CityNum);
        var time = siege.Need<Text>("JoinTime/JoinTimeTickText");
        // Run on the text itself, so each besieged city counts down on its own. A RemainTime of 0
        // or less is raised to 1, and the text shows left - 1, which is then 0.
        time.Run(CountDown(time, city.RemainTime));
    }

    /// <summary>It shows the whole seconds that are left, and stays at zero: the server judges who is late.</summary>
    static IEnumerator<Wait> CountDown(Text time, long seconds) =>
        Countdown.From(Math.Max(1, seconds), left => time.Content = "{倒计时}: " + Function.Instance.GetTimeTick(left - 1));
}
