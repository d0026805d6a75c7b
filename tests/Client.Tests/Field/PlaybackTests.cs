/*
 * Plays fights on the map without the server's part: Fight hands two made-up sides to
 * Map.DoOneFight, Watch steps the stage frame by frame and collects the numbers that float up, and
 * Reported counts the end-of-fight requests the server has heard. The constructor subscribes to
 * those requests before a test starts a fight, or reports would be missed. The lists fill up over
 * one test, and xUnit makes a new instance for each case, so none sees another's entries. Queue
 * pushes troops that wait at a cell, whose marker and pane the last tests follow.
 */
using Marrowgate.Engine;
using static Marrowgate.Shared.FightActionInfo;

namespace Marrowgate.Client.Tests;

/// <summary>Fights and queues that the test makes up, in orders and numbers that our own server doesn't send.</summary>
public sealed class PlaybackTests : MarchRun
{
    const int Second = 2;

    readonly List<string> asked = [];
    readonly List<string> numbers = [];
    readonly HashSet<Node> seen = [];

    public PlaybackTests()
    {
        isOneSided = true;
        server.Game.Do(game => game.Requests.Heard += asked.Add);
    }

    static FieldBuildForComponent Site(int kind) => Map.fieldsComp.Find(build => build.buildItem.FBType == kind)!;
    static Vector2Int Fort => Site(FieldBuildItem.Fortress).buildItem.AbsPos;
    static Vector2Int Lair => Site(FieldBuildItem.Leader).buildItem.AbsPos;
    static string MarkerTime => Shown(Map.FightEqual.Children.Single(), "TimeTickBackImg/TimeTickText");

    /// <summary>
    /// The round trip comes first so that reports still on their way are counted. The count runs
    /// from the start of the test, not from the last call.
    /// </summary>
    int Reported()
    {
        RoundTrip();
        return asked.Count(name => name == "CSLogic_FightActionOver");
    }

    /// <summary>In round n the player loses n soldiers and the enemy 10 n.</summary>
    static void Fight(ulong id, Vector2Int cell, int rounds = 3, int result = Won, int troop = First, int theirRounds = 3, bool isOurs = true)
    {
        // One builder serves both sides, with blow scaling the loss. With blow 10, round 3 has a
        // loss of 30 and leaves 870 of the 900.
        FightActionInfo Side(int count, int blow) => new()
        {
            FightGandId = id, MaxSoilderCount = 900, roundInfos = [.. Enumerable.Range(1, count).Select(n => new FightRoundInfo(n, 0, n * blow, 900 - n * blow, n))],
        };
        var ours = Side(rounds, 1);
        (ours.UserId, ours.TroopsNun, ours.FightResult) = (isOurs ? Player.Instance.UserId : 0, troop, result);
        Map.DoOneFight(Side(theirRounds, 10), ours, cell);
    }

    /// <summary>Lets time pass and notes the numbers that float up.</summary>
    void Watch(float seconds)
    {
        // Twenty frames make a second. Rounding keeps a product such as 0.15 * 20 from losing a
        // frame to float error.
        for (int frame = 0; frame < MathF.Round(seconds * 20); frame++)
        {
            stage.Advance(0.05f);
            // Add returns false for a node that is already held, so a word that floats for many
            // frames is noted once, in the order of appearance.
            numbers.AddRange(Map.ArtwordTrans.Children.Where(seen.Add).Select(word => word.Need<ArtWord>("").text));
        }
    }

    static void Queue(int troop, long seconds, Vector2Int cell) => Push("OneFightBattleInfoBack", troop, seconds, cell.X, cell.Y);

    /// <summary>
    /// The side with fewer rounds sets the length: 3 against 5 show three pairs, 2 against 1 show
    /// one. A round takes 0.8 seconds, so after 3 * 0.8 = 2.4 the fight still runs, and three more
    /// frames must end it. Without rounds nothing floats, yet the fight begins, ends and is
    /// reported.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 2.4f, "-10 -1 -20 -2 -30 -3")]
    [InlineData(2, 1, 0.8f, "-10 -1")]
    [InlineData(0, 0, 0, "")]
    public void Both_strike_in_turn_and_the_fight_is_reported_at_its_end(int rounds, int theirRounds, float seconds, string shown)
    {
        Fight(1, Fort, rounds, theirRounds: theirRounds);
        // The same id is handed over again, and the single report below proves that the repeat is
        // not played as a second fight.
        Fight(1, Fort, rounds, theirRounds: theirRounds);
        Watch(seconds);
        Assert.True(Army.IsFighting && Army.Node.Active && Map.PosIsPlayingFighting(Fort));
        Watch(0.15f);
        Assert.Equal((shown, false, TroopState.Standing, 0, 1), (string.Join(' ', numbers), Army.IsFighting, Troop.TroopsState, Map.GetFightPosCount(Fort), Reported()));
    }

    [Theory]
    [InlineData(Won), InlineData(Lost)]
    public void On_a_new_way_that_cuts_a_fight_short_the_troop_can_be_halted_and_called_back(int result)
    {
        // The enemy's 3 rounds limit this fight to 2.4 seconds, so the marching order after 1
        // second falls in the middle of it.
        Fight(1, Fort, rounds: 6, result);
        Watch(1);
        Push("UpdateTroops", First, 1, 0f, 0f, TroopState.Marching);
        var (from, to) = (MapGrid.CentreOf(new(-3, 0)), MapGrid.CentreOf(new(-3, 10)));
        Push("TroopsCreateMove", First, 0f, 0f, 0f, 0f, 0f, 0f, 0L, 30f, 1, 4, from.X, from.Y, to.X, to.Y);
        Watch(2);
        Map.FocusTroops(First);
        Assert.Equal((TroopState.Marching, true, true), (Troop.TroopsState, Army.StayBtn.Interactable, Army.BackWayBtn.Interactable));
    }

    /// <summary>
    /// Within a round the enemy's number floats first. After 0.2 seconds nothing has been shown, so
    /// the sums 10+20+30 and 1+2+3 come as one blow each. After 1.2 the enemy's 20 is out, which
    /// leaves 30 for him and 2+3 for the player. After 2.2 only the last 3 is left, so the end
    /// looks like an ordinary one.
    /// </summary>
    [Theory]
    [InlineData(0.2f, "-60 -6")]
    [InlineData(1.2f, "-10 -1 -20 -30 -5")]
    [InlineData(2.2f, "-10 -1 -20 -2 -30 -3")]
    public void A_second_fight_at_the_cell_makes_the_rest_one_blow(float after, string shown)
    {
        Fight(1, Fort, result: Lost);
        Watch(after);
        Fight(2, Fort, troop: Second);
        // Stops as soon as the first fight is over, before the second one can add its numbers. The
        // 200 frames are a limit of 10 seconds, in case the fight doesn't end.
        for (int frame = 0; frame < 200 && Army.IsFighting; frame++)
            Watch(0.05f);
        Assert.Equal((shown, TroopState.Fleeing), (string.Join(' ', numbers), Troop.TroopsState));
        Assert.Equal([2ul], Map.nowFightingInfoDis.Keys);
        Watch(2.6f);
        Assert.Equal((0, 2), (Map.GetFightPosCount(Fort), Reported()));
    }

    [Fact]
    public void Those_that_wait_are_played_in_the_order_they_came()
    {
        // This fight has no rounds and is over by the time 3 arrives. Together with the removal of
        // 3 it tests the order: in a plain Dictionary, 5 would take the slot that 3 left and be
        // enumerated before 4.
        Fight(1, Lair, rounds: 0, troop: Second);
        Fight(2, Fort);
        Watch(0.15f);
        Fight(3, Fort);
        Fight(4, Fort);
        Map.RemoveOneFightMsg(3);
        Fight(5, Fort);
        // Pausing ends the running fight 2, so the next one in line must start.
        Stage.Current.Pause(true);
        Assert.Equal([4ul], Map.nowFightingInfoDis.Keys);
    }

    [Fact]
    public void A_troop_that_never_arrives_does_not_block_the_cell()
    {
        // The troop counts as still on its way, so the fight has to wait for it. The wait ends
        // between 2.9 and 3.2 seconds, and then all rounds come as one blow.
        Army.AlreadyOver = false;
        Fight(1, Fort);
        Watch(2.9f);
        Assert.Empty(numbers);
        Watch(0.3f);
        Assert.Equal(("-60 -6", 1), (string.Join(' ', numbers), Reported()));
    }

    /// <summary>
    /// Each fight has one thing amiss: a foreign user, troop 99, a wood site, a cell without an
    /// enemy. None may stay in the queue, and all four must be reported, without a single frame
    /// being played.
    /// </summary>
    [Fact]
    public void What_cannot_be_shown_is_reported_at_once()
    {
        Fight(1, Fort, isOurs: false);
        Fight(2, Fort, troop: 99);
        Fight(3, Site(FieldBuildItem.Wood).buildItem.AbsPos);
        Fight(4, new(-5, -5));
        Assert.Equal((0, false, 4), (Map.fightMsgsDic.Count, Army.IsFighting, Reported()));
    }

    [Fact]
    public void Where_a_leader_stands_beside_an_enemy_of_an_event_the_leader_is_fought()
    {
        var cell = new Vector2Int(-5, -5);
        // Both pieces of news carry the same id and cell, so neither can tell the two enemies
        // apart. The check is therefore by reference.
        foreach (string news in new[] { "ActivitiesBlameBack", "OneRebelLeaderInfoBack" })
            Push(news, 9001, 7, 1, cell.X, cell.Y, 1, 500, 1, 1, 0, "{叛军}");
        Fight(1, cell);
        Assert.Same(Assert.Single(Map.superRebels), Map.fightMsgsDic[1].ifB);
    }

    [Fact]
    public void The_head_of_a_troop_that_fights_neither_holds_the_map_nor_leads_the_view_to_the_next_one()
    {
        Fight(1, Fort);
        Map.CameraMoveToPos(new(500, 0), true);
        stage.Advance();
        Click(MiddleOf(Hud.skin.Need($"UseTeamListTran/UseTeamList/UseTeamContent/{First}/HeadImg")));
        Assert.True(Map.MapScroll.Enabled);
        // Noted after the click and before the change of troop: FocusTroops must change the number
        // but leave the view where it is.
        var view = Map.Content.Position;
        Map.FocusTroops(Second);
        Wait(1);
        Assert.Equal((Second, view), (Map.FocusTroopNum, Map.Content.Position));
    }

    [Fact]
    public void Minimising_ends_a_fight_like_any_other_and_the_troop_stays_for_its_next()
    {
        Fight(1, Fort, result: Undecided);
        Fight(2, Fort);
        Stage.Current.Pause(true);
        Assert.Equal([2ul], Map.nowFightingInfoDis.Keys);
        // With the troop now waiting in a queue at the same cell, its running fight must neither
        // stop nor be hidden.
        Queue(First, 60, Fort);
        Assert.True(Army.IsFighting && Army.Node.Active);
        Stage.Current.Pause(true);
        Watch(3);
        Assert.Equal((false, 0, false), (Army.IsFighting, Map.GetFightPosCount(Fort), Map.PosIsPlayingFighting(Fort)));
        // Closing the map after both fights are over must not report either of them again, hence 2
        // and no more.
        Map.ClosePanel();
        Assert.Equal(2, Reported());
    }

    [Fact]
    public void The_marker_counts_for_one_troop_after_the_other()
    {
        Troop.TroopsState = TroopState.Stalemate;
        // After the cell and the count come pairs of troop and seconds, not sorted by time. First
        // has 3 seconds and is counted as 3 2 1. By then Second has 5 - 3 = 2 left, counted as 2
        // 1. The entry with 0 adds nothing.
        Push("PosFightBattleInfoBack", Fort.X, Fort.Y, 3, Second, 5L, First, 3L, 7, 0L);
        Assert.False(Army.Node.Active);
        List<string> times = [];
        // The queue is checked before the marker is read, because MarkerTime needs exactly one
        // marker and would throw once it has gone.
        for (int frame = 0; frame < 200 && Map.PosIsFightBattle(Fort); frame++, stage.Advance(0.05f))
            if (times.LastOrDefault() != MarkerTime)
                times.Add(MarkerTime);
        Assert.Equal("3 2 1 2 1", string.Join(' ', times.Select(time => time["00:00:0".Length..])));
        Assert.True(Army.Node.Active && Map.FightEqual.Children.Count == 0);
    }

    [Fact]
    public void The_pane_lists_who_waits_and_closes_with_the_queue()
    {
        Queue(First, 40, Fort);
        Queue(Second, 50, Lair);
        // Replies are held back so that the list pushed below is what fills the pane.
        game.HoldsReplies = true;
        Map.CameraMoveToPos(Map.FightEqual.Children[0].Position, true);
        Play(1);
        Tap(Map.FightEqual.Children[0].Need("MaskBtn"));
        var pane = FightEqualPanel.instance!;
        Push("ResponseFightEqualInfo", 3, 1, "Foe", 1, 2, 3, 300, 200, 0, 0, 0L, First, "Ada", 1, 2, 3, 4000, 1500, 500, 1, 2L, 2, "Bo", 1, 0, 0, 10, 5, 0, 2, 9L);
        var rows = pane.TroopCountent.Children.Where(row => row.Active).ToList();
        (float, float, bool, bool) Look(Node row) => (
            row.Need<Image>("TroopInfo/SoilderCountProgress/HealthSoilderCountHandle").Fill, row.Need<Image>("TroopInfo/SoilderCountProgress/LittleDmgSoilderCountHandle").Fill,
            row.Need("TroopInfo/LittleDmgSoilderCountText").Active, row.Need("Operator/BackArmyBtn").Active);
        // The first bar is 1500 / 4000 = 0.375, and the second adds the 500 lightly hurt: 2000 /
        // 4000 = 0.5. Bo has 5 of 10 and nobody hurt, so his bars are equal and the text is
        // hidden.
        Assert.Equal([(0.375f, 0.5f, true, true), (0.5f, 0.5f, false, false)], rows.Select(Look));
        Assert.Equal("200 / 300", Shown(pane.skin, "BgImg/Content/Head/ArmyCount/ArmyCountText"));
        Assert.Equal("00:00:02", Shown(rows[0], "Operator/TimeTickText"));
        Play(2.1f);
        Assert.Equal("00:00:00", Shown(rows[0], "Operator/TimeTickText"));

        // The end of a queue at another cell must leave the pane open. An empty list for its own
        // cell closes it.
        Queue(Second, 0, Lair);
        Assert.NotNull(FightEqualPanel.instance);
        Push("PosFightBattleInfoBack", Fort.X, Fort.Y, 0);
        Assert.Null(FightEqualPanel.instance);
    }
}
