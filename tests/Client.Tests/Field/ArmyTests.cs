/*
 * Drives one troop's figure on the field map with pushed messages and checks where it stands,
 * which clip it plays, and its lines, flag and clock. Most tests begin with March, which sends the
 * figure along a fixed way of two legs, and then let time pass or push a further message. The
 * troop's record, its figure and the map's lines are separate things that have to agree after each
 * step. Clips are named by direction and action, so 4_2 is a march in direction 4 and 4_1 is
 * standing in that direction.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What a figure does with messages that our own server seldom or never sends.</summary>
public sealed class ArmyTests : MarchRun
{
    const float Speed = 10;
    /// <summary>
    /// Two legs of 100 each, the first in direction 2, the second in direction 4. At Speed 10 the
    /// whole way takes 20 seconds and the corner is reached after 10.
    /// </summary>
    static readonly Vector2 Start = new(300, 0), Corner = Start + FieldV2Dirtion.GetDirV2(2) * 100, End = Corner + FieldV2Dirtion.GetDirV2(4) * 100;

    public ArmyTests() => isOneSided = true;

    static void March(long elapsed)
    {
        Troop.TroopsState = TroopState.Marching;
        // The way follows as a number of legs, each with direction, start and end. The state is
        // set first, as the message itself carries none.
        Push("TroopsCreateMove", First, Start, Start, End, elapsed, Speed, 2, 2, Start, Corner, 4, Corner, End);
    }

    /// <summary>
    /// The last three rows reach the same place by different clocks: 15 seconds gone before the
    /// message, 8 gone and 7.1 watched, or 2 gone, 1.1 watched and 12 in a pause. About 150 of 200
    /// are walked, so the second leg is half done, one line is left and the clock shows 5 seconds.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "2_2", 2, "00:00:20")]
    [InlineData(15, 0, 0, "4_2", 1, "00:00:05")]
    [InlineData(8, 7.1f, 0, "4_2", 1, "00:00:05")]
    [InlineData(2, 1.1f, 12, "4_2", 1, "00:00:05")]
    public void It_is_where_the_time_has_brought_it(long elapsed, float watched, float slept, string clip, int lines, string left)
    {
        March(elapsed);
        Play(watched);
        // A frame of no length after a pause: the time slept has to count for the march as well.
        stage.Update(0, pause: slept);

        float walked = (elapsed + watched + slept) * Speed;
        // Start is right for the first leg only because the one row that stays on it has walked
        // nothing. The tolerance of 1.1 is about a tenth of a second at this speed.
        AssertNear(walked < 100 ? Start : Vector2.Lerp(Corner, End, walked / 100 - 1), Army.NowPos, 1.1f);
        AssertNear(Army.NowPos, Troop.Post);
        AssertNear(Army.NowPos, Lines[0].startPos);
        Assert.Equal((clip, lines, left, true), (Clip, Lines.Count, Army.TimeTickText.Content, Army.TimeTickText.Node.Visible));
        Assert.Equal(End, Flag!.Position);
    }

    [Fact]
    public void A_troop_whose_time_is_over_stands_at_the_end_of_its_way()
    {
        // Five seconds more than the way takes, so the figure must stop at End and not run past
        // it.
        March(25);
        Assert.Equal(End, Army.NowPos);
        Play(0.2f);
        Assert.Equal((End, "4_1", true, false), (Army.NowPos, Clip, Army.ReadyOver, Army.TimeTickBack.Active));
        Assert.Empty(Lines);
        Assert.Null(Flag);
    }

    [Fact]
    public void A_correction_turns_it_back_and_mends_way_and_time()
    {
        March(15);
        // One second at the new speed of 50 is 50 walked, half of the first leg, though the figure
        // was already on the second. The 150 that remain take 3 seconds, and the line of the first
        // leg has to come back.
        Push("TroopsMoveSynce", First, 1L, 50f);
        stage.Advance(0.01f);
        AssertNear((Start + Corner) / 2, Army.NowPos, 1);
        Assert.Equal(("2_2", 2, "00:00:03"), (Clip, Lines.Count, Army.TimeTickText.Content));
    }

    [Fact]
    public void It_walks_on_from_where_it_is_put_and_can_be_taken_off_the_map()
    {
        March(0);
        Army.SynceMove((Corner + End) / 2, 1, TroopState.Fleeing);
        Play(1);
        // Put halfway along the second leg, it walks 10 more in one second: 0.5 + 10 / 100 = 0.6.
        AssertNear(Vector2.Lerp(Corner, End, 0.6f), Army.NowPos, 1.1f);
        Assert.Equal(("4_2", TroopState.Fleeing), (Clip, Troop.TroopsState));
        Assert.Single(Lines);

        Army.Hidden();
        Assert.Equal((false, null, 0), (Army.Node.Active, Flag, Lines.Count));
        // Hidden has taken away the flag and the lines too; this call brings back the figure.
        Map.SetTroopShowHiddenOverMove(First);
        Assert.True(Army.Node.Active);
    }

    [Fact]
    public void A_way_brings_a_troop_onto_the_map_that_has_no_figure()
    {
        Player.Instance.TroopsList.Add(new Troops { TroopsNum = 9, TroopsState = TroopState.Marching });
        // Troop 8 is not in the player's list and must get no figure. Troop 9 is told of twice and
        // must still get only one.
        foreach (int number in new[] { 8, 9, 9 })
            Push("TroopsCreateMove", number, Start, Start, End, 5L, Speed, 2, 2, Start, Corner, 4, Corner, End);
        Play(1);
        Assert.Null(Map.ArmyOf(8));
        var army = Assert.Single(Map.armyItems, army => army.troops.TroopsNum == 9);
        AssertNear(Vector2.Lerp(Start, Corner, 0.6f), army.NowPos, 1.1f);
        Assert.True(army.ArmyObj!.Visible && army.TimeTickBack.Visible);
    }

    [Fact]
    public void Its_orders_are_given_by_a_point_of_the_screen()
    {
        Map.RequestTroopMove(First, new(14, 4));
        RoundTrip();
        Map.FocusTroops(First);
        Play(0.5f);
        // A tap on the figure itself is no order; only the two order buttons answer here.
        Assert.False(Map.CheckClickArmy(Army.Node.ToScreen(default)));
        Assert.True(Map.CheckClickArmy(Army.StayRect.ToScreen(default)));
        RoundTrip();
        Assert.Equal(TroopState.Standing, Troop.TroopsState);
        Assert.True(Map.CheckClickArmy(Army.BackWayRect.ToScreen(default)));
        RoundTrip();
        Assert.Equal(FieldBuildMapMgr.instance.MainCity!.GetRightCenterRealPos(), Flag!.Position);
    }

    [Theory]
    [InlineData("MasterHeadImg")]
    [InlineData("UserNameText")]
    [InlineData("SoilderCountProgress")]
    public void A_tap_on_its_badge_picks_it(string part)
    {
        March(0);
        stage.Advance();
        stage.Press(Army.ArmyUI.Need($"TroopInfo/{part}").ToScreen(default));
        stage.Release();
        Play(0.2f);
        Assert.Equal(First, Map.FocusTroopNum);
    }

    [Fact]
    public void Badge_time_and_orders_keep_their_size_from_afar()
    {
        March(0);
        Node[] parts = [Army.UserNameText.Node, Army.TimeTickBack, Army.StayRect];
        int[] WidthsAt(float zoom)
        {
            Map.MapScroll.Node.Need<MapZoom>("").JumpTo(zoom);
            // Measures between two corners of each part on the screen, so the map's zoom and any
            // scaling against it are both included. Rounding hides small float differences.
            return [.. parts.Select(part => (int)MathF.Round(Vector2.Distance(part.ToScreen(part.Box.Min), part.ToScreen(part.Box.Max))))];
        }
        Assert.Equal(WidthsAt(1), WidthsAt(0.4f));
    }

    [Theory]
    [InlineData(TroopState.Stationed, false)]
    [InlineData(TroopState.Home, false)]
    [InlineData(TroopState.Fighting, true)]
    public void A_troop_that_is_late_hurries_to_its_place(int state, bool isShown)
    {
        // Off the way on purpose, so that the last assertion can tell End from the place named in
        // the message.
        var inside = End + new Vector2(-50, 40);
        March(0);
        Map.FocusTroops(First);
        Push("CloseMove", First, state, inside, 1);
        Play(0.5f);
        // At half a second it is still under way, and by 1.2 seconds it has arrived, where the
        // march would have taken 20.
        Assert.True(Army is { ReadyOver: false, Node.Active: true });
        Play(0.7f);
        Assert.Equal((true, isShown, isShown ? End : inside), (Army.ReadyOver, Army.Node.Active, Troop.Post));
        // A picked troop holds the map's scrolling. When it vanishes from the map, the scrolling
        // has to be given back.
        Assert.Equal(!isShown, Map.MapScroll.Enabled);
    }

    [Theory]
    [InlineData("CloseMove")]
    [InlineData("CheckTroops")]
    public void A_troop_that_is_stopped_is_ready_for_a_fight(string message)
    {
        March(5);
        Push(message, First, TroopState.Standing, Army.NowPos, 0);
        // Read after the message, so the test shows that the figure no longer walks on during the
        // second that follows.
        var there = Army.NowPos;
        Play(1);
        Assert.Equal((there, "2_1", true, FieldArmyMgr.Stand), (Army.NowPos, Clip, Army.ReadyOver, Army.MoveState));
        Assert.Empty(Lines);
        Assert.Null(Flag);
    }

    [Fact]
    public void A_troop_that_is_stopped_on_its_way_is_known_to_stand_where_it_is_seen()
    {
        March(5);
        var there = Army.NowPos;
        // The message names End, but the figure stays where it was seen, and the troop's record
        // must follow the figure and not the message.
        Push("CloseMove", First, TroopState.Standing, End, 0);
        Assert.Equal((there, there), (Army.NowPos, Troop.Post));
    }

    [Fact]
    public void The_view_goes_once_to_a_troop_on_its_way()
    {
        March(0);
        Map.FocusTroops(First);
        foreach (var seen in new[] { true, false })
        {
            // Put back before each message, so that a position other than zero proves a move by
            // this message. The first one moves the view, the second must not.
            Map.Content.Position = default;
            Push("MoveTroopsInfoBack", 1, First, Start, Start, Speed, 0L, 1, 2, Start, Corner);
            Play(1);
            Assert.Equal(seen, Map.Content.Position != default);
        }
    }

    [Theory]
    [InlineData(8)]
    [InlineData(9)]
    public void A_troop_on_another_map_is_never_seen_here(int state)
    {
        Troop.TroopsState = state;
        Map.ReSetTroopShowHidden();
        Map.FocusTroops(First);
        Map.UpdateTroopsData(First);
        Assert.Equal((false, true), (Army.Node.Active, Map.MapScroll.Enabled));

        // Troop 8 has the state under test and gets no figure at all. Troop 9 is at home and gets
        // one that is hidden.
        Player.Instance.TroopsList.AddRange(new Troops { TroopsNum = 8, TroopsState = state }, new Troops { TroopsNum = 9, TroopsState = TroopState.Home });
        Map.ReLoadTroopsObj();
        Assert.Null(Map.ArmyOf(8));
        Assert.False(Map.ArmyOf(9)!.Node.Active);
    }

    [Theory]
    [InlineData(1, TroopState.Standing, true)]
    [InlineData(-1, TroopState.Fleeing, true)]
    [InlineData(3, TroopState.Stalemate, false)]
    public void It_plays_its_part_in_a_fight(int result, int state, bool isShown)
    {
        March(25);
        Play(0.2f);
        Army.IsFighting = true;
        Map.FocusTroops(First);
        // A fighting troop can not be picked, so the call just before has no effect.
        Assert.Equal(NewFieldBuildPanel.NoTroop, Map.FocusTroopNum);

        Army.PlayFightAnimation(3);
        Army.PlayFightWordAction(3, new(RoundNum: 1, CureCount: 20, DmgCount: 300, NowSoilderCount: 1200, NowMinorInJuries: 80));
        Assert.Equal("3_3", Clip);
        Assert.Equal(["-300", "+20"], Map.ArtwordTrans.GetAll<ArtWord>().Select(word => word.text));
        Assert.Matches("(?s)1,200.*:.?80", Army.SoilderCountText.Content);
        Play(1.5f);
        Assert.Empty(Map.ArtwordTrans.Children);

        Army.EndFightAction(result);
        // The figure arrived facing direction 4 but was turned to 3 for the fight, and it stays
        // turned that way when it stands again.
        Assert.Equal((state, isShown, false, "3_1"), (Troop.TroopsState, Army.Node.Active, Army.IsFighting, Clip));
    }

    [Fact]
    public void Volleys_and_kills_are_played_and_go()
    {
        var layer = Map.ArtwordTrans;
        Node[] effects = [.. Enumerable.Range(1, 4).Select(dir => FieldArmyMgr.Instance.GetJianObj(layer, dir, 1)), FieldArmyMgr.Instance.GetKillAction(layer, End)];
        // Seen after 0.3 seconds and gone by 1.3, without anyone removing them.
        Play(0.3f);
        Assert.All(effects, effect => Assert.True(effect.Visible));
        Play(1);
        Assert.Empty(layer.Children);
    }

    [Fact]
    public void A_formation_can_be_filled_soldier_by_soldier()
    {
        var formation = Skins.Create("NewFieldBuild/SimpleArmy", Map.ArtwordTrans)!;
        Map.Run(FieldArmyMgr.Instance.CreateDragn(formation, 4, FieldArmyMgr.March, "soldier_3_T2"));
        Play(0.3f);
        Assert.Equal("4_2", formation.GetAll<Figure>().Single().Clip);
        // The same call without a troop gives nothing unless simple mode is on.
        Assert.Null(FieldArmyMgr.Instance.GetOneArmy(null, formation, 5, FieldArmyMgr.Stand, 1, Speed, IsSimpleMode: false));
        Assert.NotNull(FieldArmyMgr.Instance.GetOneArmy(null, formation, 5, FieldArmyMgr.Stand, 1, Speed, IsSimpleMode: true));
    }

    /// <summary>
    /// Even a vector of no length gets a direction, which is 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 0, 2)]
    [InlineData(-9, 1, 3)]
    [InlineData(1, 9, 4)]
    public void The_nearest_direction(float x, float y, int dir) => Assert.Equal(dir, FieldV2Dirtion.GetNearDirInt(new(x, y)));

    [Fact]
    public void Rounds_add_up()
    {
        FightRoundInfo first = new(3, 10, 50, 400, 20), last = new(5, 0, 30, 420, 10);
        // Cures are 10 + 0 and damage is 50 + 30 in both results. The sum has the first round's
        // 400 and 20, while the whole fight ends with the last round's 420 and 10 and has round
        // number 1.
        Assert.Equal(new(5, 10, 80, 400, 20), first + last);
        Assert.Equal(new(1, 10, 80, 420, 10), new FightActionInfo { roundInfos = [first, last] }.GetAllInfo());
    }

    [Fact]
    public void A_grid_of_one_cell_is_its_diamond()
    {
        var (grid, cell) = (Map.PlaneCellDraw, new Vector2Int(2, -1));
        (grid.Size, grid.CenterAbsPos) = (new(1, 1), cell);
        var corners = grid.Lines().SelectMany(line => new[] { line.Start, line.End }).Select(corner => corner - MapGrid.CentreOf(cell));
        // Neighbouring lines share their corners, hence Distinct. The diamond is 113 wide and 83
        // high around the cell's centre.
        Assert.Equal([new(-56.5f, 0), new(0, -41.5f), new(0, 41.5f), new Vector2(56.5f, 0)], corners.Distinct().OrderBy(c => (c.X, c.Y)));
        var pixels = grid.ToTexture2D(new(400, 400));
        var edge = grid.TransToImgPos(MapGrid.GetRealPos(cell) + MapGrid.CellRightVector / 2, new(400, 400));
        // The first pixel lies in the middle of an edge. Going back by 28 and 20, about half of
        // 56.5 and 41.5, leads to the empty inside.
        Assert.Equal((grid.ShowColor, Colour.Clear), (pixels[edge.X, edge.Y], pixels[edge.X - 28, edge.Y - 20]));
    }
}
