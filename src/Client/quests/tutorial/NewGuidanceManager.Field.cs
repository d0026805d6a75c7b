/*
 * Runs as routines that GuidanceFun steps through for chapters 2, 5 and 7, waiting in Until for
 * the player or the server. The static lookups find troop, rebel and buttons anew at each call, so
 * a node that is rebuilt or gone is noticed in the next frame. When a wait loses what it needs,
 * the chapter is stopped and started again from its top, so the methods test the game's state
 * first and pass over what is done. The lock on the field's clicks holds until LetMapsGo, after
 * the chapter.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The chapters in the field: a first look, the attack, and the way home.
public sealed partial class NewGuidanceManager
{
    /// <summary>
    /// Wishes measured from the middle of the window, which PlaceGuide may shift; a Z of 0 leaves
    /// the figure unturned.
    /// </summary>
    static readonly Vector3 ByTheCityBtn = new(614, -124, 0), OverTheField = new(614, 170, 0);

    static NewFieldBuildPanel? Field => NewFieldBuildPanel.instance;
    static Troops? FirstTroop => Me.TroopsList.FirstOrDefault();
    static bool IsInField() => Field is not null;
    static Node? CityBtn() => Hud("CityBtn");
    static Node? Rebel() => Field?.GetNearMainCityRebel()?.Node;
    static Node? Army() => In(Field, "MapScroll/Mask/Content/MoveTrans/FieldArmyMoves/army_0");

    /// <summary>
    /// The map asks for its rebels when it opens. The view glides to the one at the gate, and is held. There may be none: when the server has
    /// answered a later question, and still says nothing of them, the player goes on without.
    /// </summary>
    IEnumerator<Wait> FindTheRebel()
    {
        Take(null);
        // Out of reach until the callback sets it, so a silent server keeps the player waiting
        // here. After the answer, 3 seconds (Patience) are left for a rebel to appear.
        double latest = double.MaxValue;
        NetMgr.srvConn.msgDist.WhenCaughtUp(() => latest = Clock.Now + Patience);
        yield return Until(() => Rebel() is not null || IsInField() && Clock.Now > latest, needs: IsInField);
        if (Rebel() is { } rebel)
            Field!.CameraMoveToPos(rebel.Position, isTask: false);
    }

    IEnumerator<Wait> LookAtTheField()
    {
        if (!IsInField())
        {
            MusicMgr.Instance.PlayOneShot("startfight", 1);
            // Returns as soon as the line is heard and the button has become the target; the tap
            // itself is awaited by the next step.
            yield return Wait.For(StartGuidanceIE(CityBtn, 8, ByTheCityBtn, lit: null, maySkip: false));
            yield return Until(IsInField);
        }
        yield return Wait.For(FindTheRebel());
        Field?.IsNewGuidLockClick = true;
        if (Rebel() is not null)
        {
            MusicMgr.Instance.PlayOneShot("startfight", 1);
            yield return Speak(9, OverTheField, AddHighLight(Rebel));
        }
        yield return Point(CityBtn, 10, ByTheCityBtn, until: IsInCity);
    }

    // ---- the attack ----

    static bool IsIdle => FirstTroop?.TroopsState is TroopState.Home or TroopState.Standing;
    static bool HasSpoils() => GetPropPanel.instance is not null;

    /// <summary>The program may have been ended on the march, or after the fight.</summary>
    IEnumerator<Wait> AttackTheRebel()
    {
        // No troop ends the chapter, and so does one with 0 soldiers that is Home; one with 0 that
        // is Marching goes on. Ending here counts as done: GuidanceFun saves the next number.
        if (FirstTroop is not { } troop || troop.GetMasterSoilderCount() < 1 && IsIdle)
            yield break;
        yield return Wait.For(TakeTheSpoils());
        yield return Point(CityBtn, 27, ByTheCityBtn, until: () => IsInField() || HasSpoils());
        if (IsIdle && !HasUnreadReport && !HasSpoils())
            yield return Wait.For(SendTheTroop());
        // Tested afresh after SendTheTroop: when that found no rebel, the troop is still idle and
        // there is no fight to watch.
        if (!HasUnreadReport && !HasSpoils() && !IsIdle)
            yield return Wait.For(WatchTheFight());
        yield return Wait.For(TakeTheSpoils());
    }

    IEnumerator<Wait> SendTheTroop()
    {
        MainPanel.instance?.OverChoosingTroops();
        yield return Wait.For(FindTheRebel());
        if (Rebel() is null)
            yield break;
        StartGuidance(new Aim(() => [Rebel()], HasBox: true) { Tapped = () => Field?.GetNearMainCityRebel()?.OnClickIt() }, 28, OverTheField);
        yield return Until(() => NewFieldAiInfoPanel.instance is not null, needs: () => Rebel() is not null);
        Field?.IsNewGuidLockClick = true;
        yield return Point(() => NewFieldAiInfoPanel.instance?.AttackBtn.Node, 29, new(-100, -220, 0), until: () => NewFieldAiInfoPanel.instance is null);
        yield return Point(
            () => Hud($"UseTeamListTran/UseTeamList/UseTeamContent/{FirstTroop?.TroopsNum}/HeadImg"), 30, new(579, 208, 1),
            until: () => MainPanel.instance is not { ChoosingTroops: true });
        Take(null);
        // Needs that are never met turn this into a time limit: after 3 seconds and one more
        // answer from the server, the chapter restarts.
        yield return Until(() => !IsIdle || HasUnreadReport, needs: () => false);        // the server may refuse
    }

    IEnumerator<Wait> WatchTheFight()
    {
        const float untilSpoils = 1;
        Field?.IsNewGuidLockClick = true;
        StartGuidance(Watch(() => [Army(), Rebel()]), 31, OverTheField);
        yield return Until(() => HasSpoils() || HasUnreadReport, needs: () => IsInField() && !IsIdle);
        // An unread report can end the wait above before the popup opens, and TakeTheSpoils would
        // then pass it over.
        for (double end = Clock.Now + untilSpoils; !HasSpoils() && Clock.Now < end;)
            yield return Wait.Frame;
    }

    /// <summary>One popup may open the next.</summary>
    IEnumerator<Wait> TakeTheSpoils()
    {
        if (!HasSpoils())
            yield break;
        StartGuidance(new Aim(() => [GetPropPanel.instance?.skin]) { Seen = () => [In(GetPropPanel.instance, "Tran/BgImg")] }, 32, OverTheField);
        MusicMgr.Instance.PlayOneShot("mailtip", 1);
        yield return Until(() => !HasSpoils());
    }

    // ---- the way home ----

    IEnumerator<Wait> HealTheWounded()
    {
        if (!Me.StoreSoldierList.Exists(soldiers => soldiers.IsWounded()) || Me.BuildOf(BuildTypeEnum.YiYuan) is not { } hospital || FirstTroop is null)
            yield break;
        if (Army() is { Visible: true })
            yield return Wait.For(MarchHome());
        yield return Wait.For(Heal(hospital));
    }

    static bool IsHomeward() => FirstTroop?.TroopsState is TroopState.Marching or TroopState.Home;

    IEnumerator<Wait> MarchHome()
    {
        Field!.CameraMoveToPos(Army()!.Position, isTask: false);
        StartGuidance(new Aim(() => [Army()], HasBox: true) { Tapped = () => Field?.FocusTroops(FirstTroop!.TroopsNum) }, 37, new(563, 193, 0));
        yield return Until(() => WithoutRebel(Army()?.Find("FocusImg") is { Active: true }), needs: () => Army() is { Visible: true });
        yield return Point(
            () => Army()?.Find("ArmyUI/Btns/BackWayBtn"), 38, OverTheField,
            until: () => WithoutRebel(Army()?.Find("ArmyUI/Btns") is not { Visible: true } || IsHomeward()));
        Field?.IsNewGuidLockClick = true;
        Take(Watch(() => [Army()]));
        yield return Wait.Seconds(0.5f);
        // The buttons may have closed without an order: a troop still Standing after the half
        // second is sent home from here.
        if (!IsHomeward())
            GameMgr.Ask("CSLogic_RequestTroopMoveBack", FirstTroop!.TroopsNum);
        yield return Until(IsHomeward, needs: () => false);
        yield return Speak(39, OverTheField, Watch(() => [Army()]));
        yield return Until(() => Army() is not { Visible: true } || FirstTroop!.TroopsState == TroopState.Home, needs: IsHomeward);      // a late tap may have stopped it
    }

    /// <summary>The next band may turn up just where the troop stands.</summary>
    static bool WithoutRebel(bool isDone)
    {
        // Until asks its condition in every frame, so a rebel that appears during the wait is
        // hidden too.
        Rebel()?.Active = false;
        return isDone;
    }
}
