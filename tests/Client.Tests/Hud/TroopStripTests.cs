/*
 * Tests the strip of troop heads on the main screen, both for leading the view to a troop and for
 * choosing who marches to a cell. The constructor adds a fourth troop to the client's lists; tests
 * then change troops and masters there, call UpdateTroopsShow or SetChoosingTroops, and read the
 * heads by the parts they show. Whether a march really began is read from the server's outings
 * through BoundFor.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class TroopStripTests : HudRun
{
    static readonly Vector2Int Target = new(6, 2);

    public TroopStripTests() : base(rich: true)
    {
        isOneSided = true;
        Troops.Add(new() { TroopsNum = 4, TroopsState = 1 });
        // Takes a hero who is in no troop and makes him master of the fourth, as a troop without a
        // master gets no head. With no free hero the next line fails.
        var master = Player.Instance.HeroList.Find(hero => hero.TroopsNum == 0)!;
        (master.TroopsNum, master.FightPOSNum, master.SoldierCount) = (4, 1, 100);
        Hud.UpdateTroopsShow();
    }

    /// <summary>
    /// Sorted by troop, so the order of sending doesn't matter to the comparison.
    /// </summary>
    IEnumerable<int> BoundFor(Vector2Int cell) => lord.Outings.Where(outing => outing.Target == cell).Select(outing => outing.Troop).Order();
    static List<Troops> Troops => Player.Instance.TroopsList;
    static Node Heads => Hud.skin.Need("UseTeamListTran/UseTeamList/UseTeamContent");
    static Hero MasterOf(int troop) => Player.Instance.HeroList.Find(hero => hero.TroopsNum == troop && hero.FightPOSNum == 1)!;
    /// <summary>
    /// A head counts when the part exists and is really visible; a missing part is the same as a
    /// hidden one.
    /// </summary>
    static string[] HeadsWith(string part) => [.. Heads.Children.Where(head => head.Find(part) is { Visible: true }).Select(head => head.Name)];
    void TapHead(int troop) => Tap(Heads.Need($"{troop}/HeadImg"));

    [Fact]
    public void A_head_leads_to_its_troop_and_a_second_tap_lets_it_go()
    {
        // Without a master troop 2 loses its head but still counts, hence 3/4. The reversed list
        // shows that heads go by number and not by their place in the list.
        MasterOf(2).TroopsNum = 0;
        Troops.Reverse();
        Hud.UpdateTroopsShow();
        Assert.Equal(["1", "3", "4"], HeadsWith("HeadImg"));
        Assert.EndsWith(" 3/4", Shown(Hud.skin, "UseTeamListTran/UseTeamInfo"));

        TapHead(3);
        Assert.Null(CityPanel.instance);
        Hud.ShowFightState(1, 3);
        // Redrawing the strip must not wipe out the fight mark, which is still there after 3
        // seconds and gone after 4.2.
        Hud.UpdateTroopsShow();
        Assert.Equal(["3"], HeadsWith("LightHeadImg"));
        TapHead(3);
        Assert.Empty(HeadsWith("LightHeadImg"));
        Assert.False(NewFieldBuildPanel.instance!.isMoveCamera);

        Wait(3);
        Assert.Equal(["3"], HeadsWith("FightState"));
        Wait(1.2f);
        Assert.Empty(HeadsWith("FightState"));
    }

    [Fact]
    public void Those_that_may_go_are_sent_one_after_the_other_and_the_rest_say_why_not()
    {
        Hud.GoToField();
        // Troop 1 gets state 6, troop 2 state 4, and 3 and 4 state 1. With the fourth master's
        // soldiers at 0, just 2 and 3 may go.
        Troops.ForEach(troop => troop.TroopsState = troop.TroopsNum switch { 2 => 4, 3 or 4 => 1, _ => 6 });
        MasterOf(4).SoldierCount = 0;
        Hud.SetChoosingTroops(Target);
        // A second choice while the first is open is ignored: both marches below are bound for
        // Target.
        Hud.SetChoosingTroops(new(1, 1));
        stage.Advance();
        Assert.Contains("正在逃离", Shown(Heads, "1/Notice/NoticeText"));
        Assert.Contains("统帅兵力不足", Shown(Heads, "4/Notice/NoticeText"));
        Assert.Equal(["2"], HeadsWith("NoticeTrans(Clone)"));
        Assert.Empty(HeadsWith("AddSoliderBtn"));

        TapHead(2);
        Hud.UpdateTroopsShow();     // the server tells of the march at once
        Assert.Equal(["3"], HeadsWith("NoticeTrans(Clone)"));
        TapHead(3);
        RoundTrip();
        Assert.Equal([2, 3], BoundFor(Target));
        // With 2 and 3 sent, nobody who may go is left, so the choice ends by itself and the mask
        // goes.
        Assert.False(Hud.UIMask.Active);
        Assert.Empty(HeadsWith("Notice"));
        if (!habits.Taken.HasFlag(Habit.TellsStateToo))       // else his soldiers are back
            Assert.Contains("4", HeadsWith("AddSoliderBtn"));
    }

    [Fact]
    public void A_resource_point_takes_one_troop()
    {
        Hud.GoToField();
        var wood = FieldBuildMapMgr.instance.fbItems.First(item => item.FBType == FieldBuildItem.Wood);
        Hud.SetChoosingTroops(wood.AbsPos);
        TapHead(1);
        // One march ends the choice here although other troops could still go, unlike on a plain
        // cell.
        Assert.False(Hud.ChoosingTroops);

        // Puts troop 1 on the point in the client's list, so that the second choice finds it
        // taken.
        Troops[0].Post = wood.GetRightCenterRealPos();
        Hud.SetChoosingTroops(wood.AbsPos);
        Assert.Contains("资源点已饱和", Shown(Heads, "2/Notice/NoticeText"));
        TapHead(2);     // it lies below the mask
        RoundTrip();
        Assert.False(Hud.ChoosingTroops);
        // The point is chosen by its AbsPos, but the march is recorded for its right centre cell.
        Assert.Equal([1], BoundFor(wood.GetRightCenterAbsPos()));
    }
}
