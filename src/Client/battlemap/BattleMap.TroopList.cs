using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A row of the list of the player's troops.</summary>
public sealed class MyTroopsHeadInfo(CityFightTroops troops, Node HeadObj)
{
    public readonly CityFightTroops troops = troops;
    public readonly Node HeadObj = HeadObj;
    (int Hero, int State, bool MayRefill)? shown;

    public void Show(int stateIcon, bool mayRefill)
    {
        if (shown == (troops.GetMasterHeroNum(), stateIcon, mayRefill))
            return;
        shown = (troops.GetMasterHeroNum(), stateIcon, mayRefill);
        HeadObj.Need<Image>("HeadImg").Sprite = Function.Instance.GetArmyHeadImgPath(troops.GetMasterHeroNum(), 1, 1, 1);
        HeadObj.Need<Image>("StateBackImg/StateImg").Sprite = $"StateIcon/{stateIcon}";
        HeadObj.Need("AddSoliderBtn").Active = mayRefill;
    }
}

// The heads of the player's troops. A tap shows one on the map; while an order waits for troops, under a mask, it sends it.
public abstract partial class BattleMap
{
    /// <summary>The orders that troops are chosen for.</summary>
    public const int ChooseMarch = 1, ChooseAttack = 2;
    protected const int MarchIcon = 1, StalemateIcon = 3, FightIcon = 4;
    const int AboveMask = 10;

    public readonly List<MyTroopsHeadInfo> headInfos = [];
    /// <summary>Those that may still take the order that waits.</summary>
    public readonly List<MyTroopsHeadInfo> CanMoveTroops = [];
    public bool IsChoosTroopState { get; private set; }
    /// <summary>The player has found out how troops are sent.</summary>
    bool hasOrdered;
    int chooseType;
    TroopsMoveKey chooseTarget;
    Vector2Int choosePos;
    Node UseTeamContent = null!;
    ChooseTroopsDir choosDir = null!;

    void BindTroopList()
    {
        UseTeamContent = skin.Need(Parts.Troops + "/UseTeamList/UseTeamContent");
        choosDir = new(skin.Need(Parts.Troops + "/NoticeTrans"));
    }

    // ---- the rows ----

    /// <summary>Rows stay while their troop does: the server's news don't put out a light, or spoil a tap.</summary>
    public void UpdateMyListUI()
    {
        var rows = myTroops.ConvertAll(troop => headInfos.Find(row => row.troops == troop) ?? AddRow(troop));
        foreach (var gone in headInfos.Except(rows))
        {
            gone.HeadObj.Destroy();
            CanMoveTroops.Remove(gone);
        }
        headInfos.Clear();
        headInfos.AddRange(rows);
        rows.ForEach(row => row.HeadObj.Index = int.MaxValue);
        UpdateStateUI();
        OnUpdateCanMoveTroops();
    }

    MyTroopsHeadInfo AddRow(CityFightTroops troop)
    {
        var row = new MyTroopsHeadInfo(troop, UseTeamContent.Need("UseTeamItem").Row($"{troop.TroopNum}"));
        row.HeadObj.Need<Button>("HeadImg").Clicked += () => OnClickHead(row);
        row.HeadObj.Need<Button>("AddSoliderBtn").Clicked += Opens<ConscriptPanel>(troop.TroopNum);
        return row;
    }

    /// <summary>Runs in every frame: nobody has to say that a troop's state has changed.</summary>
    public void UpdateStateUI()
    {
        foreach (var row in headInfos)
            row.Show(GetStateIndex(row.troops), !IsChoosTroopState && MayRefill(row.troops));
    }

    /// <summary>The number of the picture under "StateIcon/".</summary>
    public virtual int GetStateIndex(CityFightTroops troop) => troop.TroopState switch
    {
        TroopState.Marching or TroopState.Fleeing => MarchIcon,
        TroopState.Stalemate => StalemateIcon,
        _ => FightIcon,
    };

    /// <summary>It makes way for an enemy's buttons: in the map's corner they can't be moved out from under it.</summary>
    void ShowHint() => skin.Need(Parts.Troops + "/Hint").Active = !hasOrdered && headInfos.Count > 0 && tempAttack is null;

    void ShowHeadLights()
    {
        foreach (var row in headInfos)
            row.HeadObj.Need("LightHeadImg").Active = IsChoosTroopState ? CanMoveTroops.Contains(row) : row.troops.TroopNum == FocusTroopNum;
    }

    void OnClickHead(MyTroopsHeadInfo row)
    {
        if (IsChoosTroopState)
            SendChosen(row);
        else if (row.troops.TroopNum == FocusTroopNum)
            SetFocusTroops(NoTroop);
        else
        {
            CameraMoveToPos(ViewOf(row.troops));
            SetFocusTroops(row.troops.TroopNum);
        }
    }

    /// <summary>Where the view goes to show one of the player's troops, in units of <see cref="Content"/>.</summary>
    protected virtual Vector2 ViewOf(CityFightTroops own) => own.Pos * MapToScale;

    // ---- choosing ----

    /// <summary>The player picks the troops that march to a cell, or attack a troop.</summary>
    public void ChooseTroops(int type, TroopsMoveKey target, Vector2Int pos)
    {
        CloseTrackTroopsChoose();
        SetFocusTroops(NoTroop);
        (IsChoosTroopState, chooseType, chooseTarget, choosePos) = (true, type, target, pos);
        CanMoveTroops.AddRange(headInfos.Where(row => row.troops.IsCanMove));
        if (CanMoveTroops.Count == 0)
            GameMgr.Instance.XFTip("{没有可以出动的队伍}");
        // Only now: a screen that closed after this one had opened would have taken the mask's tap with it.
        GameMgr.Instance.RegistGlobalMaskEvent(MaskType, CloseTrackTroopsChoose);
        GameMgr.Instance.SetGlobalMaskShow(true);
        OnUpdateCanMoveTroops();
    }

    void SendChosen(MyTroopsHeadInfo row)
    {
        bool targetHasGone = chooseType == ChooseAttack && TroopOf(chooseTarget) is null;
        if (chooseType != ChooseAttack)
            RequestMoveTo(row.troops.TroopNum, choosePos);
        else if (!targetHasGone)
            RequestTrack(row.troops.TroopNum, chooseTarget);

        CanMoveTroops.Remove(row);
        if (targetHasGone || CanMoveTroops.Count == 0)
            CloseTrackTroopsChoose();
        else
            OnUpdateCanMoveTroops();
    }

    public void CloseTrackTroopsChoose()
    {
        if (!IsChoosTroopState)
            return;
        IsChoosTroopState = false;
        CanMoveTroops.Clear();
        GameMgr.Instance.RemoveGlobalMaskEvent(MaskType);
        GameMgr.Instance.SetGlobalMaskShow(false);
        OnUpdateCanMoveTroops();
    }

    /// <summary>Those that may still go stand lit above the mask, and the hint points at the first.</summary>
    void OnUpdateCanMoveTroops()
    {
        foreach (var row in headInfos)
        {
            if (CanMoveTroops.Contains(row))
                row.HeadObj.Raise(AboveMask);
            else
                row.HeadObj.Lower();
        }
        hasOrdered |= IsChoosTroopState;
        ShowHint();
        skin.Need(Parts.Troops + "/Veil").Active = IsChoosTroopState;
        ShowHeadLights();
        choosDir.StopNowDirShow();
        if (CanMoveTroops is [var first, ..])
            Run(choosDir.ShowDir(first.HeadObj));
    }
}
