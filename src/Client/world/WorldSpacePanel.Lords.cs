using System.Numerics;

namespace Marrowgate.Client;

// The markers of the player's city and of those of the union.
public sealed partial class WorldSpacePanel
{
    /// <summary>One for each city; the player's own is the last.</summary>
    public readonly List<WorldMapPlayerInfo> playerInfos = [];
    /// <summary>Null until the server has told where it is.</summary>
    public WorldMapPlayerInfo? MyInfo;
    /// <summary>The fellow members under the choose box.</summary>
    public List<WorldMapPlayerInfo> choosedPlayers = [];
    Node MapItems = null!;
    bool membersAreKnown;
    /// <summary>Where the view stood at first: elsewhere, the player looks around already.</summary>
    Vector2 firstView;

    /// <summary>The cell of the player's city, kept so that the map opens there before the server has answered.</summary>
    static string HomeSetting => $"home{Me.UserId}";

    static void RequestFriendCityInfo() => GameMgr.Ask("CSLogic_GetUnionMebWorldInfo");

    void OnReciveUnionMebWorldInfo(ProtocolBytes protocol)
    {
        var members = protocol.GetList(44, () => WorldMapPlayerInfo.Read(protocol));
        playerInfos.ForEach(lord => lord.tf?.Destroy());
        playerInfos.Clear();
        playerInfos.AddRange(members.Where(member => member.p.Index != default && member.userId != Me.UserId).DistinctBy(member => member.userId));
        if (MyInfo is not null)
            playerInfos.Add(MyInfo);
        membersAreKnown = true;
        UpdatePlayers();
        OpenAskedTransport();
    }

    /// <summary>Who opens the map for the first time begins over the great city of his region: all its lords live around it.</summary>
    void LookHome()
    {
        var home = Function.Instance.ReadLocalIntList(HomeSetting) is [var x, var y] ? new PointData(new((int)x, (int)y), Me.Regional).MapPos
            : Data.Instance.landFaces.Find(place => place.RegionId == Me.Regional && place.faceType == LandFaceType.LargeCity)?.MapPos;
        LookAt(home ?? default);
        firstView = MapContent.Position;
    }

    /// <summary>In the middle of the view, where nothing covers it: to go there would only make the map jump.</summary>
    bool IsSeen(Vector2 mapPos) => IsWithin(mapPos * MapContent.Scale, -MapContent.Position, MapScroll.View.Size * 0.6f);

    void SetMyCity(Vector2Int cell)
    {
        Settings.Set(HomeSetting, $"{cell.X}_{cell.Y}");
        var home = new PointData(cell, Me.Regional);
        if (MyInfo is null)
        {
            playerInfos.Add(MyInfo = new() { p = home, PlayerName = Me.PlayerName, RegionId = Me.Regional, MainCityFacade = Me.MainCityFacade, userId = Me.UserId });
            if (Vector2.Distance(MapContent.Position, firstView) < 1 && !IsSeen(home.MapPos))
                LookAt(home.MapPos);
        }
        MyInfo.p = home;
        UpdatePlayers();
    }

    /// <summary>It needs both the members and the player's own city, whichever comes last.</summary>
    void OpenAskedTransport()
    {
        if (OpenTransUserId == 0 || !membersAreKnown || MyInfo is null)
            return;
        var member = playerInfos.Find(lord => lord.userId == OpenTransUserId);
        OpenTransUserId = 0;
        if (member is null)
            return;
        LookAt(member.p.MapPos);
        OpenFriendInfoPL(member, false);
    }

    void UpdatePlayers()
    {
        playerInfos.ForEach(UpdateOnePlayer);
        RankNames(null);
    }

    /// <summary>Where names crowd, that of the lord whose pane is open comes first, then the player's own. These two never hide.</summary>
    void RankNames(WorldMapPlayerInfo? chosen)
    {
        foreach (var lord in playerInfos)
            if (lord.tf?.Need<MapLabel>("PlayerName") is { } name)
                (name.Rank, name.Hides) = lord == chosen ? (3, false) : lord == MyInfo ? (2, false) : (1, true);
    }

    void UpdateOnePlayer(WorldMapPlayerInfo playerInfo)
    {
        playerInfo.tf?.Destroy();
        playerInfo.tf = null;
        if (!isFriendCityToggle)
            return;
        var (marker, isOwn) = (MapItems.Need("PlayerItem").Row(), playerInfo.userId == Me.UserId);
        marker.Position = playerInfo.p.MapPos;
        marker.Need<Image>("").Sprite = isOwn ? "WorldSpace/1-1" : "WorldSpace/1-2";
        var name = marker.Need<Text>("PlayerName");
        name.Content = Text.Literal(playerInfo.PlayerName);
        (name.Colour, name.Outline) = isOwn ? (new Colour(60, 255, 110), new Colour(0, 84, 15, 128)) : (new Colour(60, 199, 255), new Colour(0, 33, 96, 128));
        Bind(marker, "", () => SetChooseBox(marker.Position, true, true));
        playerInfo.tf = marker;
    }
}
