using System.Numerics;
using static Marrowgate.Shared.TroopState;

namespace Marrowgate.Client;

/// <summary>A time that the server tells for a troop.</summary>
public sealed record TroopTimeInfo(int TroopNum, long TroopTime);

// The heads of the player's troops: what each is doing, which one is in focus, how its fight has ended.
public sealed partial class MainPanel
{
    const int NoTroop = -1;

    public readonly List<TroopTimeInfo> tinfos = [];
    /// <summary>The heads by troop number. A troop without a master hero has none.</summary>
    readonly Dictionary<int, Node> TroopsObjsDic = [];

    /// <summary>Heads stay while their troop does: the server's news don't put out a light or a badge, or spoil a tap.</summary>
    public void UpdateTroopsShow()
    {
        var troops = Player.Instance.TroopsList;
        troops.Sort((a, b) => a.TroopsNum.CompareTo(b.TroopsNum));
        var led = troops.FindAll(troop => troop.GetMasterHeroId() > 0);
        foreach (int gone in TroopsObjsDic.Keys.Except(led.Select(troop => troop.TroopsNum)).ToList())
        {
            TroopsObjsDic[gone].Destroy();
            TroopsObjsDic.Remove(gone);
            CanMoveToTroops.Remove(gone);
        }
        foreach (var troop in led)
        {
            var head = TroopsObjsDic.GetValueOrDefault(troop.TroopsNum) ?? AddHead(troop.TroopsNum);
            head.Index = int.MaxValue;
            head.Need<Image>("HeadImg").Sprite = Function.Instance.GetArmyHeadImgPath(troop.GetMasterHeroNum(), 1, 1, 1);
            head.Need<Image>("StateBackImg/StateImg").Sprite = $"StateIcon/{GetTroopStateIndex(troop)}";
            ShowMaxSoliderBtn(troop, head);
        }
        UseTeamListTran.Need<Text>("UseTeamInfo").Content = "{派遣队列} " + $"{led.Count}/{troops.Count}";
        ShowMoveState();
    }

    Node AddHead(int number)
    {
        var head = UseTeamListTran.Need("UseTeamList/UseTeamContent/UseTeamItem").Row($"{number}");
        head.Need<LongPressCS>("HeadImg").onClick = () =>
        {
            if (ChoosingTroops)
                SendTroop(number);
            else
                ShowOnField(number);
        };
        head.Need<Button>("AddSoliderBtn").Clicked += () =>
        {
            PanelMgr.instance.OpenPanel<ConscriptPanel>("", number);
            ConscriptPanel.instance?.MaxBtnOnClick();
        };
        return TroopsObjsDic[number] = head;
    }

    /// <summary>The pictures are: 1 march, 2 gather, 3 stalemate, 4 fight, 5 rest.</summary>
    public static int GetTroopStateIndex(Troops? tp) => tp?.TroopsState switch
    {
        Marching or Fleeing => 1,
        Stationed => 2,
        Stalemate => 3,
        Home => 5,
        _ => 4,
    };

    void ShowMaxSoliderBtn(Troops tp, Node head) =>
        head.Need("AddSoliderBtn").Active = tp.TroopsState == Home && tp.GetSoilderCount() < tp.GetMaxTroopSoilderCount() && !UIMask.Active;

    static Troops? TroopOf(int number) => Player.Instance.TroopOf(number);

    void OnUpdateTimeTick(ProtocolBytes proto)
    {
        tinfos.Clear();
        tinfos.AddRange(proto.GetList(12, entry => new TroopTimeInfo(entry.GetInt(), entry.GetLong())));
    }

    // ---- focus and lights ----

    public int FocusTroop { get; private set; } = NoTroop;

    public void FocusTroops(int TroopNum)
    {
        FocusTroop = TroopNum;
        UpdateTroopLight(TroopNum);
    }

    /// <summary>A second tap takes the focus away, and leaves the map where it is.</summary>
    void ShowOnField(int number)
    {
        int focus = number == FocusTroop ? NoTroop : number;
        if (GoToField() is not { } field)
            return;
        field.CloseInfoPanel();
        field.ResetTouchArgs();
        field.FocusTroops(focus);
        FocusTroops(focus);
        if (focus != NoTroop)
            field.TryShowTroopCollectSourceInfo(TroopOf(number));
    }

    /// <summary>A cell is held on the map: the idle troops light up.</summary>
    public void TryMoveTroops(Vector2Int targetPos) =>
        UpdateTroopLight([.. Player.Instance.TroopsList.Where(troop => troop.TroopsState == Home).Select(troop => troop.TroopsNum)]);

    public void CloseChoossIngTroop() => UpdateTroopLight();

    public void UpdateTroopLight(params int[] lit)
    {
        foreach (var (number, head) in TroopsObjsDic)
            head.Need("LightHeadImg").Active = lit.Contains(number);
    }

    // ---- the end of a fight ----

    const float BadgePop = 0.4f, BadgeStay = 3;
    static readonly Vector2 BadgeSmall = new(0.1f);
    readonly Dictionary<int, Routine?> badges = [];

    public void ShowFightState(int FightState, int TroopNum)
    {
        if (!TroopsObjsDic.TryGetValue(TroopNum, out var head))
            return;
        var badge = head.Need("FightState");
        var text = badge.Need<Text>("Text");
        text.Content = FightState switch
        {
            1 => "<color=#FFE474FF>{我方胜利}</color>",
            -1 => "<color=#FFFFFFFF>{我方战败}</color>",
            3 => "<color=#FFFFFFFF>{陷入僵持}</color>",
            _ => text.Content,
        };
        (badge.Scale, badge.Active) = (BadgeSmall, true);

        var shrink = ActionMgr.ScaleTo(badge, BadgeSmall, BadgePop);
        shrink.WaitTime = BadgeStay;
        var pop = ActionMgr.Sequence(ActionMgr.ScaleTo(badge, Vector2.One, BadgePop), shrink);
        pop.OnEndCall = () => badge.Active = false;
        badges.GetValueOrDefault(TroopNum)?.Stop();     // the one before would hide this one early
        badges[TroopNum] = ActionMgr.instance.RunAction(pop);
    }
}
