using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The small map, on which an expedition's stage or a lord is fought. This file holds how it opens, fills and closes.</summary>
public sealed partial class PFightPanel : RoundsMap
{
    /// <summary>Both sides are seen at first, with the badges above them.</summary>
    const float FirstZoom = 0.8f;
    static readonly Vector2 FirstView = new(-40, -110);

    public static PFightPanel? instance => Opened<PFightPanel>();

    /// <summary>The stage, or the lord's city.</summary>
    public int PMapNum { get; private set; } = 1;
    SmallMapKind pMapType;

    protected override GlobalMaskType MaskType => GlobalMaskType.PFChooseTroop;
    public override int AIType => EnemyKind.Wastes;
    protected override string LeaveQuestion => "{smallmap.leave}";

    protected override BattleMapParts Parts { get; } = new(
        Ground: "MapScroll/Mask/Content", Troops: "UseTeamListTran", Chat: "ChatTran", Mail: "MailBtn",
        Title: "FightTimeBgImg/FightNameText", Time: "FightTimeBgImg/FightTimeText", Leave: "FightTimeBgImg/CloseBtn");

    public override void Init(params object[] args)
    {
        base.Init(args);
        (PMapNum, pMapType) = ((int)args[0], (SmallMapKind)(int)args[1]);
    }

    public override void OnShowing()
    {
        base.OnShowing();
        MapScroll.Node.Need<MapZoom>("").JumpTo(FirstZoom);
        Content.Position = FirstView;
        ShowTitle();
        InitEditor();
        Listen("SCLogic_PFAllInfoBack", OnReciveAllMapInfo);
        Listen("SCLogic_PFResultBack", _ => Close());
        ListenToTroops();
        ListenToFights();
        GameMgr.Ask("CSLogic_PFAllMapInfo", PMapNum);
    }

    void ShowTitle()
    {
        if (pMapType == SmallMapKind.Stage)
            FightNameText.Content = $"{{关卡}}-{PMapNum}";
        else if (pMapType == SmallMapKind.Lord && Data.Instance.Tables.LandFace(PMapNum) is { } city)
            FightNameText.Content = city.LandFaceName;
    }

    void OnReciveAllMapInfo(ProtocolBytes proto)
    {
        var snapshot = SmallMapSnapshot.Read(proto);
        foreach (var data in snapshot.Troops)
        {
            data.relation = data.asc == (int)CityFightAscription.System ? CityFightTroopsBaseData.Enemy : CityFightTroopsBaseData.Own;
            var troop = AddTroop(data);
            troop.unionName = troop.IsSelf ? LordView.Union(Player.Instance.UnionName) : "{系统守军}";
        }
        ShowRemainTime(snapshot.SecondsLeft);
        SnapshotShown();
    }

    /// <summary>The city comes back, unless the screen that has led here is still there.</summary>
    public override void OnClosed()
    {
        ExpeditionPanel.instance?.AskAnew();
        if (CityPanel.instance is null && WorldSpacePanel.Instance is null && ExpeditionPanel.instance is null && ChallengeFLPanel.instance is null)
            MainPanel.instance?.ComeBackToCity();
    }
}
