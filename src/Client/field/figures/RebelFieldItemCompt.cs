/*
 * Keeps rebels on the field in step with the server's news and carries them through fights. Arrive
 * and UpdateInfo take over a RebelInfo; Arrive also puts them on their cell and sends them
 * wandering. For a fight, ReadyFightAction makes them step aside, PlayFightWordAction takes over
 * the numbers of each round, and EndFightAction lets them wander again once nobody fights or waits
 * at CreateAbsPos. The walking half of the class shares isFightIng and readyIsOver, which decide
 * how fast and whether they move.
 */
using System.Numerics;
using static Marrowgate.Client.FieldArmyMgr;

namespace Marrowgate.Client;

/// <summary>Rebels who roam around a cell of the field. This file holds their soldiers, their badge and their part in a fight.</summary>
public partial class RebelFieldItemCompt : Component, ITroops, IFightAction, IFocus, IAIInfo
{
    /// <summary>Farther from its soldiers nobody could tell whose badge it is.</summary>
    const float MostRise = 170;

    public int rebelId, RebelNum = 1, Diffculty = 1;
    public string userName = "{无}";
    /// <summary>The cell by which the server knows them, wherever they walk.</summary>
    public Vector2Int CreateAbsPos;
    public int MasterHeroNum = 1, MasterSoilderType = 1, MasterSoilderLv = 1;
    public int MaxTroopSoilderCount = 1, SoilderCount = 1, MinorWoundCount;
    /// <summary>
    /// Raises MoveSpee from 10 to 200. It stays set after a fight for as long as others fight or
    /// wait at the cell.
    /// </summary>
    public bool isFightIng;

    /// <summary>The soldiers.</summary>
    public Node? ArmyObj;
    public Node ArmyUI = null!, FocusImg = null!, TroopInfo = null!, FightUI = null!, ClickBound = null!;
    public Image MasterHeadImg = null!;
    public Text UserNameText = null!;

    /// <summary>
    /// Set once they stand aside, or needn't or can't step aside. It holds the wandering loop still
    /// until Arrive or WanderIfLeftAlone clears it.
    /// </summary>
    bool readyIsOver;
    MapLabel label = null!;
    readonly FightWords artWords = new();

    public virtual int AIType => EnemyKind.Rebel;
    public Vector2Int AIPos => CreateAbsPos;
    public int AiNum => RebelNum;

    /// <summary>Troops wait at their cell after an undecided fight.</summary>
    public bool isFightEqaul => NewFieldBuildPanel.instance?.PosIsFightBattle(CreateAbsPos) == true;
    /// <summary>
    /// Asked of the panel by CreateAbsPos, not counted here, so it is 0 while there is no panel.
    /// </summary>
    public int FightCount => NewFieldBuildPanel.instance?.GetFightPosCount(CreateAbsPos) ?? 0;
    public bool ReadyOver => readyIsOver;
    bool IsLeftAlone => !isFightEqaul && FightCount == 0;

    public int GetMasterHeroNum() => MasterHeroNum;
    public int GetSoilderCount() => SoilderCount;
    public int GetMinorWoundCount() => MinorWoundCount;
    public int GetMaxTroopSoilderCount() => MaxTroopSoilderCount;
    public int GetMasterSoilderType() => MasterSoilderType;
    public int GetMasterSoilderLv() => MasterSoilderLv;
    public int GetTroopState() => TroopState.Marching;

    protected override void Created()
    {
        // The badge must exist before InItUI, which looks up its parts. -1 picks the enemy's
        // badge.
        ArmyUI = FieldV2Dirtion.CreateArmyUI(Node, -1);
        ArmyUI.Need("TimeTickBack").Destroy();
        ArmyUI.Need("Btns").Destroy();
        label = ArmyUI.Need<ArmySide>("").Label;
        (label.Rise, label.Hides) = (MostRise, true);
        InItUI();
    }

    protected override void Destroyed() => artWords.Clear();

    // ---- what the server says ----

    /// <summary>They appear on their cell, at full strength.</summary>
    public void Arrive(RebelInfo info)
    {
        // Must come first: isFightEqaul asks about CreateAbsPos, and Init lays out the free cells
        // around it.
        Take(info);
        (MaxTroopSoilderCount, SoilderCount, MinorWoundCount) = (info.maxSoilderCount, info.maxSoilderCount, 0);
        // Cleared before Init, which forms the soldiers at the speed that isFightIng chooses.
        isFightIng = readyIsOver = false;
        // If troops wait on the cell after an undecided fight, the rebels are set up but hidden
        // and don't walk. ReadyFightAction or EndFightAction shows them again.
        bool isFree = !isFightEqaul;
        Init(isFree);
        Node.Active = isFree;
        if (isFree)
            StartGo();
    }

    /// <summary>During a fight their numbers are left to its rounds.</summary>
    public void UpdateInfo(RebelInfo? info)
    {
        if (info is null)
            return;
        // Kept before Take overwrites it, so that in a fight the soldiers are formed anew just
        // when their type has changed.
        int kind = MasterSoilderType;
        Take(info);
        if (IsLeftAlone)
            Arrive(info);
        else if (kind != MasterSoilderType)
            TurnDir(readyIsOver ? Stand : March, AsStored);
        UpdateUI();
    }

    void Take(RebelInfo info)
    {
        (RebelNum, Diffculty, CreateAbsPos, userName) = (info.rebelNum, info.diffculty, info.pos, info.rebelName);
        (MasterHeroNum, MasterSoilderType, MasterSoilderLv) = (info.masterNum, info.soilderType, info.soilderLv);
    }

    // ---- badge and focus ----

    void InItUI()
    {
        (FocusImg, FightUI, ClickBound) = (Node.Need("FocusImg"), Node.Need("FightUI"), Node.Need("ClickBound"));
        TroopInfo = ArmyUI.Need("TroopInfo");
        (MasterHeadImg, UserNameText) = (TroopInfo.Need<Image>("MasterHeadImg"), TroopInfo.Need<Text>("UserNameText"));
    }

    public void UpdateUI()
    {
        UserNameText.Content = userName;
        MasterHeadImg.Sprite = Function.SmallHead(MasterHeroNum);
        ShowSoldiers(ArmyUI, SoilderCount, MinorWoundCount, MaxTroopSoilderCount);
    }

    public void SetFocus(bool isFocus) => FocusImg.Active = isFocus;
    /// <summary>
    /// Declared new, not override: a call through a reference of type Component doesn't get here.
    /// </summary>
    public new void Hidden() => SetFocus(false);
    public void OnClickIt() => PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", this);

    public bool IsInBround(Vector2 point) => ClickBound.Contains(point) || label.IsSeenAt(point);

    // ---- fights; the server may take them off the map in the middle of one ----

    public void ReadyFightAction(FightActionInfo actionInfo)
    {
        if (!Node.Alive)
            return;
        Node.Active = ArmyUI.Active = true;
        // Read before the flag is set. Those already in a fight don't step aside a second time,
        // and for the others the flag must be up before StepAside, so that they hurry at 200 and
        // not at 10.
        bool isAtPlace = isFightIng;
        isFightIng = true;
        if (isAtPlace || isFightEqaul)
            readyIsOver = true;
        else
            StepAside();
    }

    /// <summary>
    /// They strike the way they face, whatever Dir says: after stepping aside, NextPos is their own
    /// cell, where the attacker stands.
    /// </summary>
    public void PlayFightAnimation(int Dir) => FieldArmyMgr.Instance.PlayNativeAction(ArmyObj, GetNextDir(), Strike, 1);

    public void PlayFightWordAction(int dir, FightRoundInfo info)
    {
        if (!Node.Alive)
            return;
        (SoilderCount, MinorWoundCount) = (info.NowSoilderCount, info.NowMinorInJuries);
        // Without the panel the round's numbers are kept but not shown; EndFightAction brings the
        // badge up to date.
        if (NewFieldBuildPanel.instance?.ArtwordTrans is not { } layer)
            return;
        artWords.Show(FightUI, layer, GetNextDir(), info);
        UpdateUI();
    }

    public void EndFightAction(int FightResult)
    {
        if (!Node.Alive)
            return;
        UpdateUI();
        Node.Active = true;
        // Does nothing while another fight goes on at the cell or troops wait there, so they keep
        // their place beside it.
        WanderIfLeftAlone();
    }
}

/// <summary>The master of the rebels.</summary>
public sealed class SuperRebel : RebelFieldItemCompt
{
    /// <summary>
    /// Walks and fights like the others; the kind it reports is the one difference.
    /// </summary>
    public override int AIType => EnemyKind.RebelMaster;
}

/// <summary>The enemies of an event.</summary>
public sealed class ActiveRebel : RebelFieldItemCompt
{
    public override int AIType => EnemyKind.EventRebel;
}
