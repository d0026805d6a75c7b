using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The field around the city. This file holds its parts, and how it opens and closes.</summary>
public sealed partial class NewFieldBuildPanel : PanelBase<NewFieldBuildPanel>
{
    public const int NoTroop = -1;

    // ---- the map and its layers, from back to front ----

    public Scroll MapScroll = null!;
    /// <summary>What scrolls and zooms. Map positions count from its middle.</summary>
    public Node Content = null!;
    public Node MapImg = null!;
    public LongPressCS MapPress = null!;
    public FieldItemDraw FieldItemDrawImg = null!, LookWayDraw = null!;
    public NewPlaneCellDraw PlaneCellDraw = null!;
    public Node MapItems = null!, MoveTrans = null!, MoveWays = null!, WayEndEffect = null!, FieldArmyMoves = null!, FightEqual = null!;
    public Node ArtwordTrans = null!, UI = null!, GoBtns = null!;
    /// <summary>Its children mark where other controls cover the map.</summary>
    public Node ClickCheck = null!;
    public Node CanEndFlag = null!, CanNotEndFlag = null!;
    Node PanelTrans = null!, MyTrans = null!;

    // ---- templates ----

    public Node SourceItem = null!, BarBarinItem = null!, RewardItem = null!, TowerItem = null!, MainCity = null!, RebelItem = null!, FieldArmyMove = null!;
    /// <summary>Skins of their own.</summary>
    public const string RedEndWayEffect = "NewFieldBuild/RedEffect", GreenEndWayEffect = "NewFieldBuild/GreenEffect", FightEqualEffect = "NewFieldBuild/FightEqualEffect";

    // ---- what stands on it ----

    public readonly List<FieldBuildForComponent> fieldsComp = [];
    public readonly List<FieldArmyItem> armyItems = [];
    public readonly List<RebelFieldItemCompt> rebelsComps = [];
    public readonly List<SuperRebel> superRebels = [];
    public readonly List<ActiveRebel> activeRebels = [];
    /// <summary>The map shows the master of the rebels as soon as it has heard of him.</summary>
    public bool isNeedToSuperRebels;

    // ---- fights ----

    /// <summary>Who waits at which cell.</summary>
    public readonly Dictionary<Vector2Int, List<FightBattleInfo>> fightBattleInfos = [];
    /// <summary>By fight id: all that play or wait, in the order they came, and those that play.</summary>
    public readonly OrderedDictionary<ulong, FightMsg> fightMsgsDic = [];
    public readonly Dictionary<ulong, FightingInfo> nowFightingInfoDis = [];
    int _FightCount;

    public int FightCount
    {
        get => _FightCount;
        set
        {
            _FightCount = Math.Max(0, value);
            MusicMgr.Instance.FightSound(_FightCount > 0);
        }
    }

    // ---- focus and drag ----

    public int FocusTroopNum = NoTroop, OpenFocusTroopNum = NoTroop;
    public FieldBuildForComponent? focusBuild;
    /// <summary>The view glides to the troop that is to get the focus next, and to no other.</summary>
    public bool isMoveCamera;
    public bool isDrag;
    /// <summary>The cell that a dragged troop points at.</summary>
    public Vector2Int LookEndV2 { get; private set; }
    /// <summary>The way that is drawn ahead.</summary>
    public readonly List<DrawLineByImg> tempLine = [];

    /// <summary>Another panel than the main screen stands over the map.</summary>
    public bool isLocked => PanelTrans.Children.Count - MyTrans.Index > 2;

    public override void OnShowing()
    {
        FindParts();
        ApplyZoom();
        BindPointer();
        LoadFieldBuildGameObj();
        Run(LookWayItor());
        Run(ArmySlibCheck());
        Run(FightEqualTimeTickItorAll());
        InitProtocolListen();
        RequestAllFieldItemInfos();

        var stage = Stage.Current;
        stage.Paused += OnPaused;
        UntilClosed(() => stage.Paused -= OnPaused);
    }

    void FindParts()
    {
        (MyTrans, PanelTrans) = (skin, skin.Parent!);
        ClickCheck = skin.Need("ClickCheck");
        MapScroll = skin.Need<Scroll>("MapScroll");
        Content = skin.Need("MapScroll/Mask/Content");
        MapImg = Content.Need("MapImg");
        FieldItemDrawImg = Content.Need<FieldItemDraw>("FieldItemDrawImg");
        PlaneCellDraw = Content.Need<NewPlaneCellDraw>("PlaneCellDraw");
        LookWayDraw = Content.Need<FieldItemDraw>("LookWayDraw");
        LookWayDraw.showColor = new(77, 204, 102, 128);
        ArtwordTrans = Content.Need("ArtwordTrans");
        UI = Content.Need("UI");
        GoBtns = UI.Need("GoBtns");

        MapItems = Content.Need("MapItems");
        (SourceItem, BarBarinItem, RewardItem) = (MapItems.Need("SourceItem"), MapItems.Need("BarBarinItem"), MapItems.Need("RewardItem"));
        (TowerItem, MainCity, RebelItem) = (MapItems.Need("TowerItem"), MapItems.Need("MainCity"), MapItems.Need("RebelItem"));

        MoveTrans = Content.Need("MoveTrans");
        (MoveWays, WayEndEffect, FightEqual) = (MoveTrans.Need("MoveWays"), MoveTrans.Need("WayEndEffect"), MoveTrans.Need("FightEqual"));
        (CanEndFlag, CanNotEndFlag) = (MoveWays.Need("CanEndFlag"), MoveWays.Need("CanNotEndFlag"));
        FieldArmyMoves = MoveTrans.Need("FieldArmyMoves");
        FieldArmyMove = FieldArmyMoves.Need("FieldArmyMove");
    }

    public void InitProtocolListen()
    {
        Listen("SCLogic_RequestAllBossId", OnReciveAllBossId);
        Listen("SCLogic_RequestAllSourceLv", OnReiciveAllSourceLv);
        Listen("SCLogic_TroopsCreateMove", OnReciveTroopsCreateMove);
        Listen("SCLogic_CloseMove", OnCloseMove);
        Listen("SCLogic_TroopsMoveSynce", OnReciveTroopsMoveSynce);
        Listen("SCLogic_RebelsInfoBack", OnReciveRebelsInfo);
        Listen("SCLogic_SourcesInfoBack", OnReciveSourcesInfoBack);
        Listen("SCLogic_OneSourcesInfoBack", OnReciveOneSourceInfoBack);
        Listen("SCLogic_BarbarinsInfoBack", OnReciveBarbarinsInfosBack);
        Listen("SCLogic_OneBarbarinInfoBack", OnReciveOneBarbarinsInfoBack);
        Listen("SCLogic_BossInfoBack", OnReciveBossInfoBack);
        Listen("SCLogic_OneBossInfoBack", OnReciveOneBossInfoBack);
        Listen("SCLogic_FightBattleInfoBack", OnReciveFightBattleInfoBack);
        Listen("SCLogic_MoveTroopsInfoBack", OnReciveMoveTroopsInfoBack);
        Listen("SCLogic_OneRebelsInfoBack", OnReciveOneRebelInfoBack);
        Listen("SCLogic_OneFightBattleInfoBack", OnReciveOneFightBattleInfoBack);
        Listen("SCLogic_PosFightBattleInfoBack", OnRecivePosFightBattleInfoBack);
        Listen("SCLogic_CheckTroops", OnReciveTroopsNeedResetHidden);
        Listen("SCLogic_OneRebelLeaderInfoBack", OnReciveSuperRebelInfo);
        Listen("SCLogic_ActivitiesBlameBack", OnReciveActiveRebelInfo);
    }

    public void RequestAllFieldItemInfos() => GameMgr.Ask("CSLogic_RequestFieldItemsInfo");

    public override void OnClosing()
    {
        CameraMoveAction?.Stop();
        CloseInfoPanel();
        MainPanel.instance?.FocusTroops(NoTroop);
        foreach (var fight in fightMsgsDic.Values)
            FightActionOver(fight.Self.FightGandId);
        fightMsgsDic.Clear();
        nowFightingInfoDis.Clear();
        FightCount = 0;
        GameMgr.Ask("CSLogic_CloseFieldPanel");
    }

    public void CloseInfoPanel()
    {
        NewSourceInfoPanel.instance?.ClosePanel();
        FightEqualPanel.instance?.ClosePanel();
        NewFieldAiInfoPanel.instance?.ClosePanel();
    }

    // ---- what is drawn in front ----

    Node? liftedButtons;

    IEnumerator<Wait> ArmySlibCheck()
    {
        var beat = Wait.Every(0.1f);
        while (true)
        {
            yield return beat;
            Function.Instance.SortSblibe(FieldArmyMoves);
            if (ArmyOf(FocusTroopNum) is { } army)
                LiftButtons(army);
        }
    }

    /// <summary>The buttons of a troop stand above the map, but never above a window or the main screen's controls.</summary>
    void LiftButtons(FieldArmyItem army)
    {
        var lifted = isLocked || ArmyBtnsIsActive(army) ? null : army.Btns;
        if (ReferenceEquals(lifted, liftedButtons))
            return;
        liftedButtons?.Lower();
        liftedButtons = lifted;
        lifted?.Raise(1);
    }

    /// <summary>Whether other controls cover its buttons.</summary>
    public bool ArmyBtnsIsActive(FieldArmyItem? army)
    {
        for (int i = 0; army is not null && i < ClickCheck.Children.Count; i++)
            if (army.BtnsRect.Overlaps(ClickCheck.Children[i]))
                return true;
        return false;
    }

    // ---- look-ups ----

    /// <summary>The figure of a troop.</summary>
    public FieldArmyItem? ArmyOf(int troopNum)
    {
        foreach (var army in armyItems)
            if (army.troops.TroopsNum == troopNum)
                return army;
        return null;
    }

    /// <summary>The map object that covers a cell, shown or not.</summary>
    public FieldBuildForComponent? BuildAt(Vector2Int cell) => fieldsComp.Find(build => build.buildItem.IsInIt(cell));

    /// <summary>The cell in which a map position lies.</summary>
    public Vector2Int GetStdAbsPos(Vector2 pos) => MapGrid.CellAt(pos);
}
