/*
 * Plays sieges through pointer input and the test server and checks where troops march, fight and
 * stand. All tests but the one for ToMoveWays begin with Enter, which sets up the siege on the
 * server and opens the map. They then drag a troop, order it directly or place it on the client's
 * map for a fixed scene, and often let time run until the state icon tells the outcome. The static
 * shortcuts look up the open panel at each use, so they can be read only after Enter.
 */
using System.Numerics;
using Marrowgate.Engine;
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Client.Tests;

/// <summary>A lord leads his troops over a siege's map, with the real server.</summary>
public sealed class SiegeMarchTests() : HudRun(rich: true)
{
    const int SmallCity = 3, CheckPoint = 32;

    static CityFightPanel Map => CityFightPanel.instance!;
    static CityFightTroops First => Map.MyTroop(1)!;
    static Node Head => Map.headInfos[0].HeadObj;
    /// <summary>
    /// Reads the first portrait row, which belongs to troop 1. The tests expect StateIcon/5 at
    /// home, /1 on the march and /6 once the troop is in the gate.
    /// </summary>
    static string? Icon => Head.Need<Image>("StateBackImg/StateImg").Sprite;

    void Enter(int place, CityFightAscription side = PlayerBottom)
    {
        Pass(1);
        server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home
        // The siege has to exist before the panel opens, because RoundTrip then brings the panel
        // the server's answer about this place.
        SampleGame.Besiege(server, lord, place, side);
        Panels.OpenPanel<CityFightPanel>("", place);
        RoundTrip();
        Wait(1);
    }

    void Pick()
    {
        Tap(Head.Need("HeadImg"));
        Wait(1);
    }

    /// <summary>So near that the badges of a crowd leave its buildings free.</summary>
    static void ZoomIn() => Map.MapScroll.Node.Need<MapZoom>("").JumpTo(1);

    /// <summary>Returns the corners of the way that was drawn ahead.</summary>
    List<Vector2> DragTo(Vector2Int cell)
    {
        stage.Press(First.Node.ToScreen(default));
        // The pointer goes beside the middle of the screen first, so that the later move to the
        // exact middle is a real movement and the way is drawn for the shifted map.
        stage.Move(stage.RootToScreen(default) + new Vector2(40));
        stage.Advance();
        // The map is moved under the pointer, so a cell outside the view can be reached too. With
        // both scales at 1, a cell centred at (300, -100) needs the content at (-300, 100) to lie
        // in the middle.
        Map.Content.Position = -MapGrid.CentreOf(cell) * Map.MapToScale * Map.MapScale;
        stage.Move(stage.RootToScreen(default));
        Wait(0.1f);
        // Taken before the release, while the drawn way still stands; the first test compares it
        // with the way the troop is then given.
        var ahead = Map.tempWays.ConvertAll(line => line.endPos);
        stage.Release();
        stage.Advance();
        RoundTrip();
        return ahead;
    }

    [Theory]
    [InlineData(SmallCity), InlineData(CheckPoint)]
    public void A_troop_fights_its_way_into_the_centre_and_is_called_home(int place)
    {
        Enter(place);
        Assert.Equal((false, "StateIcon/5"), (First.Node.Active, Icon));
        Pick();
        Assert.True(First.Node.Active);
        var ahead = DragTo(new(0, -3));     // clear of the guards before a pass
        Assert.NotEmpty(ahead);
        Assert.Equal(ahead, First.ways.Select(way => way.EndPos));
        Assert.Equal("StateIcon/1", Icon);

        PlayUntil(() => Icon == "StateIcon/6");
        Assert.False(First.Node.Active);
        Assert.Empty(Map.doorBottomTroops);
        Assert.False(Map.allMoveFlags.ContainsKey(First.moveKey));
        // Waited for and not asserted, so the test does not depend on the defender list being
        // filled at the same moment as the icon changes.
        PlayUntil(() => Map.GetDefends(Map.CenterBuild.build.GetDoor(Map.MyAsc)).Contains(First));

        Pick();
        Assert.True(First.Node.Active);
        Tap(First.BtnsObj!.Need("BackWayBtn"));
        PlayUntil(() => Icon == "StateIcon/5");
        Assert.False(First.Node.Active);
        Tap(Head.Need("AddSoliderBtn"));
        Assert.NotNull(ConscriptPanel.instance);
    }

    /// <summary>
    /// No camera call stands between Pick and the drag, so the icon turns to StateIcon/6 only if
    /// picking alone leaves the side's own gate within the pointer's reach.
    /// </summary>
    [Theory]
    [InlineData(PlayerBottom), InlineData(PlayerUp)]
    public void Who_does_at_once_what_the_tip_says_finds_the_gate_in_view(CityFightAscription side)
    {
        Enter(SmallCity, side);
        Pick();
        stage.Press(First.Node.ToScreen(new(0, 20)));
        stage.Move(ScreenSize / 2);
        stage.Move((side == PlayerBottom ? Map.BottomDoor! : Map.UpDoor!).ToScreen(default));
        stage.Advance();
        stage.Release();
        RoundTrip();
        PlayUntil(() => Icon == "StateIcon/6");
    }

    [Fact]
    public void A_troop_that_is_dropped_on_a_gates_plate_attacks_that_gate()
    {
        Enter(SmallCity);
        Pick();
        // Halfway between troop and gate, so that one drag can span both on the screen: x 10 and x
        // 4 give 7.
        Map.CameraMoveToPos((First.Pos + Map.BottomDoor!.Position) / 2 * Map.MapToScale);
        Wait(1);
        stage.Press(First.Node.ToScreen(new(0, 20)));
        stage.Move(ScreenSize / 2);
        stage.Move(MiddleOf(Map.BottomDoor.Need("TroopInfo")));
        stage.Advance();
        stage.Release();
        RoundTrip();
        PlayUntil(() => Icon == "StateIcon/6");
    }

    /// <summary>
    /// The points are in the coordinates of the pass's own node, so zoom and camera do not shift
    /// them. The roof (85, 157) and the ground behind it (40, 165) differ by 45 across and only 8
    /// up, yet must give opposite answers.
    /// </summary>
    [Theory]
    [InlineData("roof", 85, 157, true)]
    [InlineData("middle of the door", 105, 77, true)]
    [InlineData("tower beside it", 170, 175, true)]
    [InlineData("ground behind its roof", 40, 165, false)]
    [InlineData("ground before its door", 150, 40, false)]
    public void A_troop_goes_into_a_pass_that_is_seen_under_the_pointer(string part, float x, float y, bool goesIn)
    {
        Enter(CheckPoint);
        ZoomIn();
        Map.PlaceTroop(First, MapGrid.CentreOf(new(12, -2)), TroopState.Afield);
        Map.PlaceTroop(Map.MyTroop(2)!, MapGrid.CentreOf(new(1, -1)), TroopState.Afield);      // stands before the door, its badge before the roof
        Pick();
        Map.CameraMoveToPos((First.Pos + MapGrid.CentreOf(default)) / 2 * Map.MapToScale);
        Wait(1);
        stage.Press(First.Node.ToScreen(new(0, 20)));
        stage.Move(ScreenSize / 2);
        stage.Move(Map.CenterBuild.ObjTrans.ToScreen(new(x, y)));
        Wait(0.1f);
        // The button is still down, so this judges the drawn way alone: its last end point is
        // turned into a cell, and that cell must lie inside or outside the building.
        Assert.True(goesIn == Map.CenterBuild.build.IsInIt(MapGrid.CellAt(Map.tempWays[^1].endPos)), part);
    }

    [Theory]
    [InlineData("swords"), InlineData("button")]
    public void Help_for_a_fight_at_a_gate_goes_in_when_it_is_won(string way)
    {
        Enter(SmallCity);
        var second = Map.headInfos[1].HeadObj;
        var gate = Map.CenterBuild.build.GetDoor(Map.MyAsc)!.DoorPos;
        Map.RequestMoveTo(1, gate);
        PlayUntil(() => Map.fightBattlePosS.Exists(spot => spot.ContainsTroops(First.moveKey)));
        Map.CameraMoveToPos(MapGrid.CentreOf(gate) * Map.MapToScale);
        Wait(1);
        var swords = Map.fightBattlePosS.Find(spot => spot.ContainsTroops(First.moveKey))!.FightBattleTrans.Need("MaskBtn");
        if (way == "button")
        {
            Tap(swords);
            Tap(CityFightEqualPanel.instance!.skin.Need("BgImg/AddTroopNumBtn"));
            Tap(second.Need("HeadImg"));
        }
        else
        {
            var helper = Map.MyTroop(2)!;
            Map.PlaceTroop(helper, MapGrid.CentreOf(gate with { X = gate.X + 6 }), TroopState.Afield);
            Map.SetFocusTroops(2);
            Wait(0.1f);
            stage.Press(helper.Node.ToScreen(new(0, 20)));
            stage.Move(ScreenSize / 2);
            stage.Move(MiddleOf(swords));
            stage.Release();
            stage.Advance();
        }
        // Icon reads the first row only, so the helper's own row is read here.
        PlayUntil(() => second.Need<Image>("StateBackImg/StateImg").Sprite == "StateIcon/6");
    }

    [Theory]
    [InlineData("over our gate", PlayerBottom, 0, "gate")]
    [InlineData("in the open before our gate", PlayerBottom, 1, "gate")]
    [InlineData("over the far gate", PlayerUp, 0, "gate")]
    [InlineData("in the open behind the far gate", PlayerUp, 1, "own cell")]
    public void Help_goes_to_the_gate_that_is_fought_for_and_else_to_the_army(string fight, CityFightAscription gateOf, int enemysSteps, string goal)
    {
        isOneSided = true;
        Enter(SmallCity);
        var gate = Map.CenterBuild.build.GetDoor(gateOf)!.DoorPos;
        // Steps lead away from the city: to larger X at the lower gate, to smaller X at the upper.
        // With the upper gate at x 10 and one step for the enemy, the enemy stands at 9, the
        // lord's troop at 8, and help goes to 8. The mirrored scene at the lower gate sends help
        // to the gate.
        Vector2Int Outside(int steps) => gate with { X = gate.X + (gateOf == PlayerBottom ? steps : -steps) };
        var own = Outside(enemysSteps == 0 ? 1 : 2);
        Map.AddFightBattle(new() { FightId = 900, TickTime = 60, Attacker = First.moveKey, AttackPos = own, OtherPos = Outside(enemysSteps) });
        Assert.True(Map.HelpedFrom(Map.fightBattlePosS.Single()) == (goal == "gate" ? gate : own), fight);
    }

    [Theory]
    [InlineData(SmallCity, PlayerBottom), InlineData(SmallCity, PlayerUp), InlineData(CheckPoint, PlayerBottom)]
    public void In_the_view_with_which_a_siege_opens_armies_keep_their_badges_on_the_way_to_the_gate(int place, CityFightAscription side)
    {
        Enter(place, side);
        var gate = Map.CenterBuild.build.GetDoor(side)!.DoorPos;
        Map.myTroops.ForEach(troop => Map.RequestMoveTo(troop.TroopNum, gate));
        // The second delegate checks the badges while the armies are still walking, not just at
        // the end. Hidden troops do not count.
        PlayUntil(() => Icon == "StateIcon/6", () => Assert.DoesNotContain(Map.myTroops, troop => troop.Node.Visible && troop.IsCrowdedOut));
    }

    [Fact]
    public void A_way_of_cells_is_cut_at_its_corners()
    {
        // CellPos holds each cell's index so that the cut can be read off: cells 0 to 2 run in
        // direction 2, cells 2 to 3 in direction 4. The corner cell ends one way and begins the
        // next.
        Vector2Int[] cells = [new(0, 0), new(1, 0), new(2, 0), new(2, 1)];
        var ways = CityFightCell.ToMoveWays([.. cells.Select((cell, at) => new CityFightCell { AbsPos = cell, CellPos = new(at) })]);
        Assert.Equal([(2, 0f, 2f), (4, 2f, 3f)], ways.Select(way => (way.IntDir, way.StartPos.X, way.EndPos.X)));
    }

    [Fact]
    public void In_a_heap_the_picked_troop_keeps_its_badge_in_place_and_the_other_stands_above_it()
    {
        Enter(SmallCity);
        ZoomIn();
        var (behind, front) = (First, Map.MyTroop(2)!);
        Map.PlaceTroop(behind, MapGrid.CentreOf(new(9, 0)), TroopState.Afield);
        Map.PlaceTroop(front, MapGrid.CentreOf(new(10, 0)), TroopState.Afield);
        Wait(0.4f);
        Assert.True(behind.Badge!.Position.Y > front.Badge!.Position.Y);
        Pick();
        Wait(0.6f);
        Assert.True(behind.Badge.Position.Y < front.Badge.Position.Y);
        // Seven cells apart the two no longer crowd each other, so both badges must be at the same
        // height again, to within 1.
        Map.PlaceTroop(front, MapGrid.CentreOf(new(16, 0)), TroopState.Afield);
        Wait(0.6f);
        Assert.Equal(behind.Badge.Position.Y, front.Badge.Position.Y, 1f);
    }

    [Fact]
    public void A_halted_troop_stands_in_the_open_and_leaving_leads_to_the_city()
    {
        Enter(SmallCity);
        Pick();
        Assert.Equal((false, false), (First.BtnsObj!.Need<Button>("StayBtn").Interactable, First.BtnsObj.Need<Button>("BackWayBtn").Interactable));
        DragTo(new(6, -2));
        // The troop must be under way before it is halted; at home the stay button cannot be
        // pressed, as asserted above.
        Pass(5);
        Pick();
        Tap(First.BtnsObj!.Need("StayBtn"));
        PlayUntil(() => First.TroopState == TroopState.Afield);
        Assert.True(First.Node.Active);
        Assert.Empty(First.ways);

        int soldiers = First.armyObj!.GetAll<Figure>().Count();
        Tap(Map.SimpleModelBtn.Node);
        Wait(2);
        Assert.True(First.armyObj!.GetAll<Figure>().Count() > soldiers);
        Assert.False(Map.MyTroop(2)!.Node.Active);

        Tap(Map.skin.Need("UI/Top/CloseBtn"));
        Answer(yes: true);
        // Saying yes does not close the panel by itself; it goes once the server has answered.
        Assert.NotNull(CityFightPanel.instance);
        RoundTrip();
        Assert.Null(CityFightPanel.instance);
        Assert.NotNull(CityPanel.instance);
    }
}
