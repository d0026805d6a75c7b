using System.Numerics;
using static Marrowgate.Client.FieldArmyMgr;
using State = Marrowgate.Shared.TroopState;

namespace Marrowgate.Client;

/// <summary>A troop on a battle map. This file holds who it is, its soldiers, its badge and its buttons.</summary>
public sealed partial class CityFightTroops : Marcher, ITroops, IFocus, IAIInfo
{
    /// <summary>A state that takes orders; our server doesn't use it.</summary>
    const int Ready = 12;
    /// <summary>How far its badge may stand above its place, and beside it, and the air that it wants.</summary>
    const float MostRise = 900, LeastRise = 100, Sidestep = 1, BadgeAir = 4;

    public BattleMap Map = null!;
    public TroopsMoveKey moveKey;
    public BTAIKey aiKey;
    public CityFightAscription Ascription = CityFightAscription.System;
    public int relationShip, TroopState = State.Home;
    public string PlayerName = "", unionName = "";
    public readonly List<HeroDataBase> heroDatas = [];
    /// <summary>There from the first <see cref="UpdateSoilderInf"/> on.</summary>
    public CityFightSoilderInfo soilderInfo = null!;
    /// <summary>It stands inside a building for good: no soldiers, badge or buttons are made.</summary>
    public bool isNoNeedArmyObj;
    /// <summary>It has left the map and fades.</summary>
    public bool TryDestroy;

    /// <summary>One soldier stands for all.</summary>
    public bool IsSimpleMode { get; set; }
    /// <summary>The soldiers.</summary>
    public Node? armyObj { get; private set; }
    public Node? BtnsObj { get; private set; }
    public ArmySide? Side => ArmyUI?.Get<ArmySide>();
    Node? ArmyUI;
    MapLabel? label;
    readonly FightWords artWords = new();

    public int TroopNum => moveKey.TroopNum;
    public bool IsSelf => moveKey.UserId == Player.Instance.UserId;
    public bool IsEnemy => relationShip == CityFightTroopsBaseData.Enemy;
    public bool IsCanMove => TroopState is State.Marching or State.Standing or Ready or State.Afield or State.Sheltered;
    bool IsBeaten => TroopState == State.Fleeing || soilderInfo.SoilderCount == 0;
    public Vector2Int StdAbsPos => MapGrid.CellAt(Pos);

    /// <summary>Exactly as it was set: the object's own position is rounded on its way through the layout.</summary>
    public Vector2 Pos
    {
        get;
        set
        {
            Node.Position = field = value;
            BtnsObj?.Position = value;
        }
    }

    public int AIType => Map.AIType;
    public Vector2Int AIPos => StdAbsPos;
    public int AiNum => TroopNum;

    public int GetMasterHeroNum() => soilderInfo.MasterHeroNum;
    public int GetSoilderCount() => soilderInfo.SoilderCount;
    public int GetMinorWoundCount() => soilderInfo.MinorWoundCount;
    public int GetMaxTroopSoilderCount() => soilderInfo.MaxTroopSoilderCount;
    public int GetMasterSoilderType() => soilderInfo.MasterSoilderType;
    public int GetMasterSoilderLv() => soilderInfo.MasterSoilderLv;
    public int GetTroopState() => TroopState;

    /// <summary>Healthy and wounded soldiers of some troops, and how many they have room for.</summary>
    public static (int Healthy, int Wounded, int Most) Sum(IReadOnlyCollection<CityFightTroops> troops) =>
        (troops.Sum(troop => troop.GetSoilderCount()), troops.Sum(troop => troop.GetMinorWoundCount()), troops.Sum(troop => troop.GetMaxTroopSoilderCount()));

    protected override void Destroyed()
    {
        BtnsObj?.Destroy();
        DropLines();
        artWords.Clear();
    }

    // ---- soldiers and badge ----

    public void UpdateSoilderInf(CityFightSoilderInfo? info)
    {
        if (info is null)
            return;
        bool isFirst = soilderInfo is null;
        if (isFirst)
            LoadUI();
        soilderInfo ??= new();
        if (soilderInfo.UpdateInfo(info) || isFirst)
        {
            ReLoadArmyObj();
            UpdateHeadImage();
        }
        UpdateUIInfo();
    }

    void LoadUI()
    {
        if (isNoNeedArmyObj)
            return;
        ArmyUI = FieldV2Dirtion.CreateArmyUI(Node, relationShip);
        ArmyUI.Need("Btns").Destroy();      // ours lie in a layer above all troops
        TimeTickText = ArmyUI.Need<Text>("TimeTickBack/TimeTickText");
        label = Side!.Label;
        (label.Hides, label.Air) = (true, BadgeAir);
    }

    public void ReLoadArmyObj()
    {
        if (!isNoNeedArmyObj)
            armyObj = FormAnew(armyObj, this, Node, NowDir, MoveState, AsStored, MoveSpeed, IsSimpleMode);
    }

    public void UpdateHeadImage()
    {
        ArmyUI?.Need<Image>("TroopInfo/MasterHeadImg").Sprite = Function.SmallHead(GetMasterHeroNum());
        ArmyUI?.Need<Text>("TroopInfo/UserNameText").Content = PlayerName;
    }

    public void UpdateUIInfo()
    {
        if (ArmyUI is not null)
            ShowSoldiers(ArmyUI, GetSoilderCount(), GetMinorWoundCount(), GetMaxTroopSoilderCount());
    }

    /// <summary>Null for a troop that has none.</summary>
    public Node? Badge => ArmyUI?.Need("TroopInfo");

    /// <summary>Its badge and its time give way to another troop's.</summary>
    public bool IsCrowdedOut => label?.IsCrowdedOut == true;

    /// <summary>
    /// In a crowd the troop that was picked or tapped comes first, then those whose losses are being counted down, then the player's.
    /// These may go farther for a free place. Others who have been beaten come last.
    /// </summary>
    protected override void Step()
    {
        int rank = Map.IsPicked(this) || BtnsObj is not null ? 3 : TroopState == State.Fighting ? 2 : IsSelf ? 1 : IsBeaten ? -1 : 0;
        if (label is not null)
            (label.Rank, label.Rise, label.Sidestep) = rank > 0 ? (rank, MostRise, Sidestep) : (rank, LeastRise, 0);
        if (IsSelf && BtnsObj is { } buttons)
            AllowOrders(buttons);
    }

    // ---- focus and buttons ----

    public void SetFocus(bool isFocus) => Node.Need("FocusImg").Active = isFocus && !isNoNeedArmyObj;

    public bool IsClick(Vector2 screen) => Badge is not null && (Node.Need("ClickBound").Contains(screen) || IsOnBadge(screen));
    /// <summary>The ring that marks it while it has the focus.</summary>
    public bool IsInRing(Vector2 screen) => Node.Need("FocusImg").Contains(screen);
    public bool IsOnBadge(Vector2 screen) => label?.IsSeenAt(screen) == true;

    /// <summary>The player's own can be stopped and called home, an enemy attacked; others have none.</summary>
    public void ShowButtons(bool shown)
    {
        if (!shown)
        {
            BtnsObj?.Destroy();
            BtnsObj = null;
        }
        else if (IsSelf && Map.CanRecall)
            BtnsObj ??= MakeButtons("Btns", () => Map.RequestCloseMove(TroopNum), () => Map.RequestBackHome(TroopNum));
        else if (IsEnemy)
            BtnsObj ??= MakeButtons("EnemyBtns", null, () => Map.ChooseTroops(BattleMap.ChooseAttack, moveKey, default));
    }

    /// <summary>As on the field: only a march can be halted, and nobody is called home from there.</summary>
    void AllowOrders(Node buttons)
    {
        bool marches = ways.Count > 0;
        buttons.Need<Button>("StayBtn").Interactable = marches;
        buttons.Need<Button>("BackWayBtn").Interactable = marches || !Map.IsAtHome(this);
    }

    Node MakeButtons(string template, Action? stay, Action go)
    {
        var buttons = Map.ArmyBtnUI.Need(template).Row($"Btns_{TroopNum}");
        buttons.Position = Pos;
        buttons.Need<Button>("StayBtn").Clicked += () => Press(stay);
        buttons.Need<Button>("BackWayBtn").Clicked += () => Press(go);
        return buttons;

        void Press(Action? order)
        {
            ShowButtons(false);
            Map.SetFocusTroops(BattleMap.NoTroop);
            order?.Invoke();
        }
    }

    // ---- its part in a fight that is played ----

    public void ReadyFightAction(int Dir)
    {
        if (TryDestroy)
            return;
        (TroopState, Node.Active) = (State.Fighting, true);
        SetDirAndState(Dir, March);
    }

    public void PlayFightAnimation() => FieldArmyMgr.Instance.PlayNativeAction(armyObj, NowDir, Strike, 1);

    public void PlayFightWordAction(FightRoundInfo info, Node parent)
    {
        if (TryDestroy)
            return;
        artWords.Show(Node.Need("FightUI"), parent, NowDir, info);
        (soilderInfo.SoilderCount, soilderInfo.MinorWoundCount) = (info.NowSoilderCount, info.NowMinorInJuries);
        UpdateUIInfo();
    }

    /// <summary>Its next step has the soldiers stand or march again.</summary>
    public void EndFightAction(int FightResult)
    {
        if (!TryDestroy)
            (MoveState, TroopState) = (Strike, State.Standing);
    }
}
