/*
 * Asks the server about other players and shows what comes back, along with reports and troops
 * shared in chat. AskAbout builds the requests, and replies arrive later as separate pushes
 * through OtherPushes, not as return values. Most replies are decoded into a fresh object and
 * handed to the screen that opens for it, without touching the player's own lists. Two pushes at
 * the end only switch a flag or a red mark.
 */
namespace Marrowgate.Client;

// Looks at other players, and what they share in chat.
public sealed partial class GameMgr
{
    Push[] OtherPushes =>
    [
        new("SCLogic_GetOtherAllBuildInfo", OnReciveOtherPlayerAllBuildInfo),
        new("SCLogic_UpdateActiveCount", OnReciveUpdateActiveCount),
        new("SCLogic_GetOtherPersonalInfoBack", GetOtherPersonalInfoBack),
        new("SCLogic_GetShareTroopsInfo", GetShareTroopsInfoBack),
        new("SCLogic_GetShareBattleInfo", GetShareBattleInfo),
        new("SCLogic_UpdateStagecoach", UpdateStagecoachBack),
        new("SCLogic_FeatRedPoint", FeatRedPointBack),
    ];

    public void RequestOtherPlayerCityInfo(ulong otherPlayerId) => AskAbout("CSLogic_GetOtherAllBuildInfo", otherPlayerId);
    public void RequestAddActive(ulong otherId) => AskAbout("CSLogic_AddActive", otherId);
    public void GetOtherPlayerInfo(ulong OtherId) => AskAbout("CSLogic_GetOtherPersonalInfo", OtherId);

    /// <summary>A request about another player.</summary>
    internal static void AskAbout(string name, ulong other, params ReadOnlySpan<int> numbers)
    {
        // The player's id goes first, then the extra numbers in the order given; the three callers
        // above pass none, so their requests carry the id alone.
        var request = Request(name);
        request.AddULong(other);
        foreach (int number in numbers)
            request.AddInt(number);
        NetMgr.srvConn.Send(request);
    }

    void OnReciveOtherPlayerAllBuildInfo(ProtocolBytes proto)
    {
        // The initializers run in wire order, so they must not be rearranged. A building takes 20
        // bytes: three ints and a cell of 8. A decoration takes at least 8: its type and an empty
        // cell list.
        Open<OtherPlayerCityPanel>(new OtherPlayerBuildsInfo
        {
            OtherPlayerId = proto.GetULong(), otherName = proto.GetString(), MainCityFacade = proto.GetInt(), isCanActive = proto.GetInt() == 1,
            activeCount = proto.GetInt(), CityWallFacade = proto.GetInt(),
            otherBuilds = proto.GetList(20, p => new Build
            {
                BulidId = p.GetInt(), BulidType = (BuildTypeEnum)p.GetInt(), BulidLv = p.GetInt(), Post = ReadCell(p),
            }),
            otherDecBuilds = proto.GetList(8, p => new DecBuild { DecType = p.GetInt(), POSList = p.GetList(8, ReadCell) }),
        });
    }

    void OnReciveUpdateActiveCount(ProtocolBytes proto)
    {
        ulong id = proto.GetULong();
        int count = proto.GetInt();
        // The id goes along with the count so that the screen can tell which player is meant.
        Tell<OtherPlayerCityPanel>(city => city.UpdateActiveCount(id, count));
    }

    void GetOtherPersonalInfoBack(ProtocolBytes proto)
    {
        // Here the name comes before the id, the reverse of the city reply above.
        Open<OtherPersonalInfoPanel>(new OtherPlayerInfo
        {
            OtherName = proto.GetString(), OtherId = proto.GetULong(), BoomValue = proto.GetLong(), TroopPower = proto.GetLong(),
            CultureValue = proto.GetLong(), UnionID = proto.GetInt(), UnionName = proto.GetString(), AreaName = proto.GetString(),
            HeadIconNum = proto.GetInt(), HeadFrameNum = proto.GetInt(),
        });
    }

    void GetShareTroopsInfoBack(ProtocolBytes proto)
    {
        // This leading id is not used, but must be consumed to reach the list.
        proto.GetULong();
        Open<ShareTroopsPanel>(proto.GetList(32, Hero.ReadShared), false);
    }

    void GetShareBattleInfo(ProtocolBytes proto)
    {
        // Place and sharer stand before the report and are read first, although the panel takes
        // them after it.
        int where = proto.GetInt();
        ulong sharer = proto.GetULong();
        Open<ShareBattlePanel>(ReadBattlelog(proto), sharer, where);
    }

    void UpdateStagecoachBack(ProtocolBytes proto)
    {
        // The flag is set before the screen is told, because the call passes no value.
        IsShowStage = proto.GetInt() == 1;
        Tell<CityPanel>(city => city.UpdateStagecoachBack());
    }

    void FeatRedPointBack(ProtocolBytes proto)
    {
        // Only 1 lights the mark; any other number puts it out.
        bool news = proto.GetInt() == 1;
        Tell<MainPanel>(main => main.ActiveBtn.Need("RedTip").Active = news);
    }
}
