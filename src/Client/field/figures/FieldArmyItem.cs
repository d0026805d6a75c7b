/*
 * Plays one of the player's troops as a figure on the map, with soldiers, a badge and two buttons
 * for orders. Created looks up the parts of the badge; after it, one of the two Init methods must
 * supply the troop's record, for a troop that stands or one already under way. New ways, halts and
 * the end of a fight go through UpdateUI, which redraws the badge from that record. A click on a
 * button only sends a request and drops the focus; it doesn't change the troop's state.
 */
using System.Numerics;
using static Marrowgate.Client.FieldArmyMgr;

namespace Marrowgate.Client;

/// <summary>One of the player's troops on the field map. This file holds its soldiers, its badge and its two orders.</summary>
public sealed partial class FieldArmyItem : Marcher, IBround, IFocus, IFightAction
{
    public Troops troops = null!;
    /// <summary>The soldiers.</summary>
    public Node? ArmyObj;
    /// <summary>
    /// Together they name the soldiers' clip, "1_1" at first. SetDirAndState writes neither, so
    /// callers assign them; EndFightAction returns to this clip after the strikes.
    /// </summary>
    public int NowDir = 1, MoveState = Stand;

    public Node ArmyUI = null!, FocusImg = null!, ClickBound = null!, FightUI = null!, TimeTickBack = null!;
    public Node Btns = null!, StayRect = null!, BackWayRect = null!;
    public Button StayBtn = null!, BackWayBtn = null!;
    public Text UserNameText = null!, SoilderCountText = null!, TimeTickText = null!;
    public Image MasterHeadImg = null!;
    Node TroopInfo = null!;

    public Node BtnsRect => Btns;
    public Vector2 NowPos => Node.Position;

    protected override void Created()
    {
        // Must come first, since the timer, the counts and both buttons are looked up inside it.
        ArmyUI = FieldV2Dirtion.CreateArmyUI(Node, 0);
        (FightUI, ClickBound, FocusImg) = (Node.Need("FightUI"), Node.Need("ClickBound"), Node.Need("FocusImg"));
        TimeTickBack = ArmyUI.Need("TimeTickBack");
        TimeTickText = TimeTickBack.Need<Text>("TimeTickText");

        TroopInfo = ArmyUI.Need("TroopInfo");
        MasterHeadImg = TroopInfo.Need<Image>("MasterHeadImg");
        (UserNameText, SoilderCountText) = (TroopInfo.Need<Text>("UserNameText"), TroopInfo.Need<Text>("SoilderCountText"));

        Btns = ArmyUI.Need("Btns");
        (StayBtn, BackWayBtn) = (Btns.Need<Button>("StayBtn"), Btns.Need<Button>("BackWayBtn"));
        (StayRect, BackWayRect) = (StayBtn.Node, BackWayBtn.Node);
        StayBtn.Clicked += OnClickStayBtn;
        BackWayBtn.Clicked += OnClickBackWayBtn;
        SetFocus(false);
    }

    /// <summary>A troop that stands.</summary>
    public void Init(Troops tp, Node wayDrawTrans)
    {
        (troops, WayDrawTrans) = (tp, wayDrawTrans);
        SetDirAndState(NowDir, Stand);
        UpdateUI();
        SetFocus(false);
    }

    /// <summary>A troop that has been on its way for so many seconds.</summary>
    public void Init(Troops tp, Node wayDrawTrans, List<ArmyMoveBaseWayInfo> wayInfos, float speed, float HaveingMoveTime)
    {
        (troops, WayDrawTrans, MoveSpeed) = (tp, wayDrawTrans, speed);
        SetFocus(false);
        // Needs MoveSpeed set: seconds times speed is the distance already walked, so 12 seconds
        // at speed 10 start it 120 along its way.
        UpdateMove(wayInfos, HaveingMoveTime);
    }

    protected override void Destroyed()
    {
        // For the server it has arrived, but the figure can't finish its way any more, so the
        // record takes the end position.
        if (isReadyClose)
            troops.Post = endPos;
        // The numbers hang in the panel's layer, not under this node, and wouldn't go with it.
        artWords.Clear();
    }

    // ---- soldiers ----

    public void SetDirAndState(int dir, int moveState) => FormUp(dir, moveState, AsStored);
    public void UpdateTroopDragon(int state) => SetDirAndState(NowDir, state);

    /// <summary>Its soldiers have changed.</summary>
    public void UpdateTroops() => UpdateTroopDragon(ways.Count == 0 ? Stand : March);

    public void PlayAction(int Dir, int StateType, int times)
    {
        // In the same direction the present soldiers just change their clip, and times is ignored;
        // another direction needs another formation.
        if (Dir == NowDir)
            FieldArmyMgr.Instance.PlayNativeAction(ArmyObj, Dir, StateType, StateType == Stand ? AsStored : 1);
        else
            FormUp(Dir, StateType, times);
    }

    /// <summary>
    /// The old soldiers are destroyed, so the result must replace them even when it is null because
    /// the formation couldn't be loaded.
    /// </summary>
    void FormUp(int dir, int state, int times) => ArmyObj = FormAnew(ArmyObj, troops, Node, dir, state, times, MoveSpeed);

    // ---- badge ----

    public void UpdateUI()
    {
        ShowTimeLeft();
        UserNameText.Content = Text.Literal(Player.Instance.PlayerName);
        MasterHeadImg.Sprite = Function.SmallHead(troops.GetMasterHeroNum());
        ShowSoldiers(troops.GetSoilderCount(), troops.GetMinorWoundCount());
        AllowOrders();
    }

    /// <summary>
    /// Fights pass the counts of a round instead of the record's, so the badge follows each round
    /// as it plays.
    /// </summary>
    void ShowSoldiers(int healthy, int wounded) => FieldArmyMgr.ShowSoldiers(ArmyUI, healthy, wounded, troops.GetMaxTroopSoilderCount());

    // ---- focus and orders ----

    public bool IsInBround(Vector2 ScreenPos) => ClickBound.Contains(ScreenPos) || IsOnBadge(ScreenPos);
    public bool IsOnBadge(Vector2 ScreenPos) => ArmyUI.Need<ArmySide>("").Label.IsSeenAt(ScreenPos);
    public void SetFocus(bool isFocus)
    {
        Btns.Active = FocusImg.Active = isFocus;
        AllowOrders();
    }

    /// <summary>Only a march can be halted, and who is at home or flees there can't be called back.</summary>
    void AllowOrders()
    {
        // Created gets here through SetFocus before Init has set the troop: the state is then null
        // and both buttons are off. IsFighting outranks the recorded state and also turns both
        // off.
        int? state = IsFighting ? TroopState.Fighting : troops?.TroopsState;
        StayBtn.Interactable = state == TroopState.Marching;
        BackWayBtn.Interactable = state is TroopState.Marching or TroopState.Standing or TroopState.Stationed or TroopState.Stalemate;
    }

    public void OnClickStayBtn() => Order(StayBtn, "CSLogic_RequestTroopStayThere");
    public void OnClickBackWayBtn() => Order(BackWayBtn, "CSLogic_RequestTroopMoveBack");

    void Order(Button button, string request)
    {
        if (button.Interactable)
            GameMgr.Ask(request, troops.TroopsNum);
        SetFocus(false);
        // A tap on a button doesn't reach the map, which would go on dragging this troop.
        if (NewFieldBuildPanel.instance is { } field && field.FocusTroopNum == troops.TroopsNum)
            field.FocusTroops(NewFieldBuildPanel.NoTroop);
    }
}
