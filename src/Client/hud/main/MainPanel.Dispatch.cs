using static Marrowgate.Shared.TroopState;

namespace Marrowgate.Client;

// A cell of the field has been picked: a mask covers everything but the troops that may go there, and why the others may not.
public sealed partial class MainPanel
{
    const int AboveMask = 10;

    public bool ChoosingTroops { get; private set; }
    /// <summary>The player is to pick a cell; any tap on the field map ends that.</summary>
    public bool IsChooseIngFieldState;
    public Vector2Int ReadyMoveToPos { get; private set; }
    readonly List<int> CanMoveToTroops = [];
    ChooseTroopsDir choosDir = null!;

    public void SetChoosingTroops(Vector2Int endV2)
    {
        if (ChoosingTroops)
            return;
        if (TroopsObjsDic.Count == 0)
        {
            GameMgr.Instance.XFTip("{还没有队伍，请先在编队里任命统帅}");
            return;
        }
        (ChoosingTroops, ReadyMoveToPos) = (true, endV2);
        ShowUIMask(true);
        CreateCanMoveToTroops();
        ShowMoveState();
    }

    public void OverChoosingTroops()
    {
        if (!ChoosingTroops)
            return;
        ChoosingTroops = false;
        ShowUIMask(false);
        CanMoveToTroops.Clear();
        ShowMoveState();
    }

    void ShowUIMask(bool shown)
    {
        UIMask.Active = shown;
        UseTeamListTran.Need("UseTeamInfo").Active = !shown;        // what the heads say stands there
        foreach (var (number, head) in TroopsObjsDic)
        {
            ShowNotice(head, null);
            if (TroopOf(number) is { } troop)
                ShowMaxSoliderBtn(troop, head);
        }
    }

    // ---- who may go ----

    void CreateCanMoveToTroops()
    {
        var troops = Player.Instance.TroopsList;
        bool isTaken = ResourcePointAt(ReadyMoveToPos) is { } point && troops.Exists(troop => point.IsInIt(MapGrid.CellAt(troop.Post)));
        foreach (var troop in troops)
        {
            if (!TroopsObjsDic.TryGetValue(troop.TroopsNum, out var head))
                continue;
            string? hindrance = isTaken ? "{资源点已饱和}" : HindranceOf(troop);
            ShowNotice(head, hindrance);
            if (hindrance is null && troop.TroopsState is >= Home and <= Standing)
                CanMoveToTroops.Add(troop.TroopsNum);
        }
    }

    static string? HindranceOf(Troops troop) => troop switch
    {
        _ when troop.GetMasterHeroId() < 1 => "{没有统帅}",
        _ when troop.GetMasterSoilderCount() < 1 => "{统帅兵力不足}",
        { TroopsState: Stalemate } => "{陷入僵持}",
        { TroopsState: Fleeing } => "{正在逃离}",
        { TroopsState: Fighting } => "{战斗中}",
        _ => null,
    };

    static SourceFieldBuildItem? ResourcePointAt(Vector2Int cell) => FieldBuildMapMgr.instance.GetItemsByAround(cell) as SourceFieldBuildItem;

    static void ShowNotice(Node head, string? words)
    {
        var notice = head.Need("Notice");
        notice.Active = words is not null;
        notice.Need<Text>("NoticeText").Content = words ?? "";
        SetHighLight(notice, notice.Active);
    }

    /// <summary>Those that may still go stand above the mask, and the hint points at the first.</summary>
    void ShowMoveState()
    {
        foreach (var (number, head) in TroopsObjsDic)
            SetHighLight(head, CanMoveToTroops.Contains(number));
        choosDir.StopNowDirShow();
        if (CanMoveToTroops.Count > 0 && !NewGuidanceManager.Running)       // the guide's arrow stands there
            Run(choosDir.ShowDir(TroopsObjsDic[CanMoveToTroops.Min()]));
    }

    static void SetHighLight(Node part, bool lifted)
    {
        if (lifted)
            part.Raise(AboveMask);
        else
            part.Lower();
    }

    // ---- sending ----

    /// <summary>A resource point takes one troop; any other cell takes them until none is left.</summary>
    void SendTroop(int number)
    {
        if (CanMoveToTroops.Remove(number))
            RequestTroopMove(number, ReadyMoveToPos);
        if (CanMoveToTroops.Count == 0 || ResourcePointAt(ReadyMoveToPos) is not null)
            OverChoosingTroops();
        else
            ShowMoveState();
    }

    public void RequestTroopMove(int troopNum, Vector2Int targetPos)
    {
        if (TroopOf(troopNum) is not { } troop)
            return;
        if (troop.TroopsState == Home && troop.GetMasterSoilderCount() < 1)
            GameMgr.Instance.XFTip("{没有足够的士兵可派遣}");
        else if (NewFieldBuildPanel.instance is { } field && !field.TroopsIsInFightingAction(troopNum))
            GameMgr.Ask("CSLogic_RequestTroopsMove", troopNum, targetPos.X, targetPos.Y);
    }
}
