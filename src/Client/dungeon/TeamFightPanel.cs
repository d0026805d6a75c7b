using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The map of a team dungeon. This file holds how it opens, fills and closes.</summary>
public sealed partial class TeamFightPanel : RoundsMap
{
    /// <summary>The camp and the first monsters are seen together.</summary>
    const float OpeningZoom = 0.75f;

    public static TeamFightPanel? instance => Opened<TeamFightPanel>();

    public int TeamId { get; set; }
    public TeamMapKey mapKey;
    /// <summary>Null when there is no such layout: then nothing stands in the way.</summary>
    public TeamFightMapData? mapData;
    /// <summary>The camp in which the players' troops start.</summary>
    public Vector2Int PlayerHomePos = new(3, -15);

    protected override GlobalMaskType MaskType => GlobalMaskType.TFChooseTroop;
    public override int AIType => EnemyKind.Ruins;

    protected override BattleMapParts Parts { get; } = new(
        Ground: "MapScroll/Mask/MapContent", Troops: "UseTeamListTran", Chat: "ChatTran", Mail: "MailBtn",
        Title: "EndTimeTickBgImg/FightNameText", Time: "EndTimeTickBgImg/EndTimeTickText", Leave: "EndTimeTickBgImg/CloseBtn");

    public override void Init(params object[] args)
    {
        base.Init(args);
        TeamId = (int)args[0];
    }

    public override void OnShowing()
    {
        base.OnShowing();
        MapScroll.Node.Need<MapZoom>("").JumpTo(OpeningZoom);
        Listen("SCLogic_TFAllInfoBack", OnReciveAllMapInfo);
        Listen("SCLogic_FBFightEnd", OnReciveQuitFight);
        ListenToTroops();
        ListenToFights();
        BindScores();
        RequestTFAllInfo();
    }

    public void RequestTFAllInfo() => GameMgr.Ask("CSLogic_GetTFAllInfo", TeamId);

    void OnReciveAllMapInfo(ProtocolBytes proto)
    {
        var snapshot = DungeonSnapshot.Read(proto);
        bool knewOwn = myTroops.Count > 0;
        foreach (var gone in allTroops.Keys.Except(snapshot.Troops.Select(troop => troop.Data.moveKey)).ToList())
            RemoveTroops(allTroops[gone]);
        mapKey = snapshot.Key;
        LoadMapData();
        ShowRemainTime(snapshot.SecondsLeft);
        snapshot.Troops.ForEach(AddTroop);
        if (AwaitsSnapshot || !knewOwn && myTroops.Count > 0)
            CameraMoveToPos(OpeningView() * MapToScale);
        SnapshotShown();
    }

    /// <summary>From the player's troops some way towards the nearest monster, which would else stand under the title.</summary>
    Vector2 OpeningView()
    {
        const float share = 0.6f, farthest = 450;
        var own = myTroops.FirstOrDefault()?.Pos ?? MapGrid.CentreOf(PlayerHomePos);
        var way = aiTroopsList.Select(troop => troop.Pos - own).DefaultIfEmpty().MinBy(way => way.Length());
        return own + way * MathF.Min(share, farthest / way.Length());
    }

    Image Camp => MapImg.Need("HomeBuild").GetAll<Image>().Single();

    void LoadMapData()
    {
        mapData = Data.Instance.teamMapDatasDic.GetValueOrDefault(mapKey);
        PlayerHomePos = mapData?.PlayerCreatePos ?? PlayerHomePos;
        MapImg.Need<Image>("").Sprite = $"TeamFightPanel/yj_{mapKey.mapNum}";
        var camp = MapImg.Need("HomeBuild");
        (camp.Position, camp.Active) = (MapGrid.GetRealPos(PlayerHomePos) * MapToScale, true);
        Camp.ReadShape();

        var place = Data.Instance.Tables.LandFace(mapKey.mapNum);
        FightNameText.Content = (place?.faceType == LandFaceType.Ruins ? place.LandFaceName : "{遗迹}")
            + " · " + RoomRules.NameOf(mapKey.diffcult);
    }

    protected override string LeaveQuestion => "{ruin.leave}";

    /// <summary>The dungeon is over for the player, whether he has asked to leave or not.</summary>
    void OnReciveQuitFight(ProtocolBytes _)
    {
        Close();
        MainPanel.instance?.ComeBackToCity();
    }
}
