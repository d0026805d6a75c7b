/*
 * Drives a BattleMap with a simulated pointer and clock and checks marches, orders, fights and the
 * windows that belong to them. The nested Plain supplies what a concrete map must add: it writes
 * orders to Sent as short texts, finds ways without obstacles and lets a fight last one second.
 * The constructor opens it with two troops of the lord and one enemy; the helpers then feed it
 * news as a server would, or press, hold and drag on the stage. State set by a call often shows a
 * frame or more later, so tests advance the stage before they read it.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What all battle maps share, on an open plain that notes its orders instead of sending them.</summary>
public sealed class BattleMapTests : HudRun
{
    const ulong Foe = 0;
    const float Speed = 70;

    sealed class Plain : BattleMap
    {
        public readonly List<string> Sent = [];
        public int Searches;

        protected override GlobalMaskType MaskType => GlobalMaskType.PFChooseTroop;

        /// <summary>
        /// Node paths within the panel that the constructor opens; the bare map borrows the layout
        /// of the city fight.
        /// </summary>
        protected override BattleMapParts Parts { get; } = new(
            "MapScroll/Mask/Content", "UI/RightCenter/UseTeamListTran", "UI/LeftBottom/ChatTran", "UI/LeftBottom/MailBtn",
            "UI/Top/FightNameText", "UI/Top/BgImg/EndTimeTickText", "UI/Top/CloseBtn");

        public override void RequestMoveTo(int troopNum, Vector2Int cell) => Sent.Add($"{troopNum} to {cell.X},{cell.Y}");
        public override void RequestTrack(int troopNum, TroopsMoveKey target) => Sent.Add($"{troopNum} after {target.TroopNum}");
        public override void RequestBackHome(int troopNum) => Sent.Add($"{troopNum} home");
        protected override string LeaveQuestion => "";
        protected override void SendFightId(int fightId) => Sent.Add($"fight {fightId}");

        /// <summary>
        /// The empty list means no obstacles. Counting the calls shows whether a resting pointer
        /// makes the map search again.
        /// </summary>
        protected override List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end)
        {
            Searches++;
            return WaySearch.FindWayA(start, end, []);
        }

        /// <summary>
        /// Stands for the playing of a fight; its one second sets the pace of the test that shows
        /// fights in turn.
        /// </summary>
        protected override IEnumerator<Wait> FightItor(PFFightInfo fight, CityFightTroops attacker, CityFightTroops other)
        {
            yield return Engine.Wait.Seconds(1);
        }
    }

    readonly Plain map;
    readonly CityFightTroops first, second, enemy;

    /// <summary>
    /// Troop 2 is added before troop 1, so heads in the order 1, 2 can't come from the order of
    /// adding.
    /// </summary>
    public BattleMapTests()
    {
        Panels.OpenPanel<Plain>("Panel/CityFightPanel");
        map = BattleMap.Opened<Plain>()!;
        (second, first, enemy) = (Add(lord.Id, 2, new(-4, -4)), Add(lord.Id, 1, new(0, 0)), Add(Foe, 7, new(4, 4)));
        stage.Advance();
    }

    /// <summary>
    /// An empty list of ways makes the troop stand at the centre of its cell. Foe gets other values
    /// for asc and relation than the lord's own troops.
    /// </summary>
    CityFightTroops Add(ulong user, int number, Vector2Int cell) => map.AddTroop(new()
    {
        userid = user, troopNum = number, asc = user == Foe ? 3 : 1, relation = user == Foe ? -1 : 0, troopState = TroopState.Afield, speed = Speed,
        march = new(0, MapGrid.CentreOf(cell), []),
    });

    /// <summary>
    /// The troop has been under way for since seconds when the news arrives. Corners are joined in
    /// pairs: (0,0), (2,0), (2,2) gives two legs, each found by the way search and turned into
    /// moves.
    /// </summary>
    void March(CityFightTroops troop, long since, params Vector2Int[] corners)
    {
        var ways = corners.Zip(corners.Skip(1)).SelectMany(leg => MapGrid.GetMoveWays(WaySearch.FindWayA(leg.First, leg.Second, []))).ToList();
        troop.TroopState = TroopState.Marching;
        map.UpdateMove(troop, new(since, troop.Pos, ways));
    }

    /// <summary>
    /// A battle lies between the cells (1,0) and (2,0); crossed swaps the two sides, so battles
    /// from either direction share one spot. Sending a known id again updates that battle.
    /// </summary>
    void Battle(int id, long seconds, CityFightTroops attacker, TroopsMoveKey other, bool crossed = false) => map.AddFightBattle(new()
    {
        FightId = id, TickTime = seconds, Attacker = attacker.moveKey, Other = other, AttackPos = new(crossed ? 2 : 1, 0), OtherPos = new(crossed ? 1 : 2, 0),
    });

    /// <summary>
    /// Worked out at the time of the call, so it must be asked for again once the view has moved.
    /// </summary>
    Vector2 At(int x, int y) => map.TroopSlib.ToScreen(MapGrid.CentreOf(new(x, y)));
    Node Head(CityFightTroops troop) => map.headInfos.Single(row => row.troops == troop).HeadObj;
    static Node Mask => Stage.Find("Canvas/Tip/GlobalMask")!;

    /// <summary>
    /// Goes by way of the midpoint, so that the map sees a movement and not just a jump, and leaves
    /// the pointer down. The caller has to release it.
    /// </summary>
    void Hold(Vector2 from, Vector2 to)
    {
        stage.Press(from);
        stage.Move((from + to) / 2);
        stage.Move(to);
        Wait(0.1f);
    }

    void Drag(Vector2 from, Vector2 to)
    {
        Hold(from, to);
        stage.Release();
        stage.Advance();
    }

    // ---- marches ----

    [Fact]
    public void A_map_at_rest_takes_memory_only_to_count_its_seconds()
    {
        const int seconds = 3;
        Wait(2);
        // Three seconds are 180 frames. A new text once a second may take memory, and one more
        // frame is allowed for where the seconds fall, hence at most 4. Only this thread's memory
        // is counted.
        int framesThatTook = Enumerable.Range(0, seconds * 60).Count(_ =>
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            stage.Advance();
            return GC.GetAllocatedBytesForCurrentThread() > before;
        });
        Assert.InRange(framesThatTook, 0, seconds + 1);
    }

    [Fact]
    public void A_troop_walks_round_its_corner_and_leaves_nothing_behind()
    {
        March(first, 3, new(0, 0), new(2, 0), new(2, 2));
        // Three seconds at speed 70 are 210 units: past the corner at (2,0) and on the second leg,
        // index 1, in cell (2,1).
        Assert.Equal((1, new Vector2Int(2, 1)), (first.NowWayIndex, first.StdAbsPos));
        Wait(0.1f);
        Assert.Equal("00:00:01", Shown(first.Node, "ArmyUI/TimeTickBack/TimeTickText"));
        Assert.Equal(MapGrid.CentreOf(new(2, 2)), map.allMoveFlags[first.moveKey].Position);

        Wait(1.1f);
        Assert.Equal((MapGrid.CentreOf(new(2, 2)), FieldArmyMgr.Stand), (first.Pos, first.MoveState));
        Assert.False(first.Node.Need("ArmyUI/TimeTickBack").Active);
        Assert.Empty(map.allMoveFlags);
        Assert.Empty(map.WaysSlib.Need("Lines").Children);
    }

    [Fact]
    public void On_a_new_way_it_goes_on_from_where_it_is_seen_with_the_right_time()
    {
        March(first, 0, new(0, 0), new(9, 0));
        // 6.5 seconds at speed 70 are 455 units, beyond the centre of cell 6 where the new way
        // begins. The troop must not jump back there, while the time shown is that of the four
        // cells of the new way.
        Wait(6.5f);
        var seen = first.Pos;
        March(first, 0, new(6, 0), new(8, 0), new(8, 2));
        Assert.InRange(Vector2.Distance(seen, first.Pos), 0, 0.1f);
        Wait(0.1f);
        Assert.Equal("00:00:04", Shown(first.Node, "ArmyUI/TimeTickBack/TimeTickText"));
    }

    [Theory]
    [InlineData(1, 6, 0, "00:00:03")]
    [InlineData(1, 5, 1, "00:00:04")]      // beside its way
    [InlineData(10, 6, 0, "00:00:03")]      // for the client it has arrived
    public void A_marching_troop_goes_on_from_where_the_server_puts_it(int walked, int x, int y, string left)
    {
        March(first, 0, new(0, 0), new(9, 0));
        Wait(walked);
        // The server's place wins over the client's reckoning, even after ten seconds, when the
        // client has the troop at its goal already. The rest of the way is then walked again, and
        // one set down beside its way still ends at (9,0).
        map.PlaceTroop(first, MapGrid.CentreOf(new(x, y)), TroopState.Marching);
        Wait(0.1f);
        Assert.Equal((new Vector2Int(x, y), left), (first.StdAbsPos, Shown(first.Node, "ArmyUI/TimeTickBack/TimeTickText")));
        Wait(4.5f);
        Assert.Equal(MapGrid.CentreOf(new(9, 0)), first.Pos);
    }

    [Theory]
    [InlineData(1, 3, 0)]       // behind the server: it hurries
    [InlineData(1, 1, 2)]       // the end lies beside its way
    [InlineData(5, 3, 0)]       // it has arrived by itself
    [InlineData(5, 2, 0)]       // and has gone too far
    public void A_stop_ends_at_its_place_and_in_its_state(float after, int x, int y)
    {
        // The three cells take more than two seconds, so after 1 second the troop is still walking
        // and after 5 it has arrived.
        March(first, 0, new(0, 0), new(3, 0));
        Wait(after);
        map.StopMove(first, MapGrid.CentreOf(new(x, y)), TroopState.Sheltered);
        Assert.Empty(map.allMoveFlags);
        // At its usual speed a troop one second into the way would need longer than this for the
        // rest, so it has to hurry. The flag is gone at once, before it arrives.
        Wait(0.7f);
        Assert.Equal((MapGrid.CentreOf(new(x, y)), TroopState.Sheltered, true), (first.Pos, first.TroopState, first.ReadyOver));
    }

    // ---- pointer ----

    [Theory]
    [InlineData(5, -2, "1 to 5,-2")]
    [InlineData(4, 4, "1 after 7")]
    [InlineData(-4, -4, "1 to -4,-4")]
    public void A_dragged_troop_shows_its_way_and_is_sent_where_it_is_dropped(int x, int y, string order)
    {
        Hold(At(0, 0), At(x, y));
        Wait(0.5f);
        // The pointer passed a midpoint and then rested for half a second, yet the way was
        // searched just once.
        Assert.Equal((1, MapGrid.CentreOf(new(x, y))), (map.Searches, map.tempWays[^1].endPos));
        stage.Release();
        stage.Advance();
        Assert.Equal([order], map.Sent);
        // A drop ends the drag wholly: no troop is picked, the view has not slid and the map can
        // be panned again.
        Assert.Equal((BattleMap.NoTroop, Vector2.Zero, true), (map.FocusTroopNum, map.Content.Position, map.MapScroll.Enabled));
        Assert.Empty(map.tempWays);
    }

    [Theory]
    [InlineData("another's badge", "1 to -4,-4")]
    [InlineData("crossed swords", "1 to 4,-4")]
    [InlineData("its own badge", null)]
    [InlineData("the screen's controls", null)]
    public void Badges_and_swords_stand_for_their_place_and_controls_for_none(string onto, string? order)
    {
        // Puts crossed swords at (4,-4), the attacker's cell, away from the three troops of the
        // constructor.
        map.AddFightBattle(new() { FightId = 1, TickTime = 60, Attacker = Add(lord.Id, 3, new(0, -5)).moveKey, AttackPos = new(4, -4), OtherPos = new(5, -4) });
        stage.Advance();
        var target = onto switch
        {
            "another's badge" => second.Badge!,
            "crossed swords" => map.fightBattlePosS[0].FightBattleTrans.Need("MaskBtn"),
            "its own badge" => first.Badge!,
            _ => Head(second),
        };
        Hold(At(0, 0), MiddleOf(target));
        // Cuts off the five characters "1 to ", so "1 to 4,-4" is compared with the end cell
        // "4,-4" of the way on show. Without an order there must be no way either.
        Assert.Equal(order?[5..], map.tempWays.Count == 0 ? null : $"{MapGrid.CellAt(map.tempWays[^1].endPos).X},{MapGrid.CellAt(map.tempWays[^1].endPos).Y}");
        stage.Release();
        stage.Advance();
        Assert.Equal(order is null ? [] : [order], map.Sent);
        Assert.Equal((BattleMap.NoTroop, true), (map.FocusTroopNum, map.MapScroll.Enabled));
    }

    [Fact]
    public void Beside_a_picked_troop_but_within_its_ring_a_drag_sends_it_and_a_tap_lets_it_go()
    {
        // A point beside the troop that counts as the troop only while it is picked, as the drag
        // after the tap shows.
        var beside = first.Node.ToScreen(new(72, 0));
        map.SetFocusTroops(1);
        Drag(beside, At(5, -2));
        Assert.Equal(["1 to 5,-2"], map.Sent);

        map.SetFocusTroops(1);
        TapAt(beside);
        Assert.Equal((BattleMap.NoTroop, true, 1), (map.FocusTroopNum, map.MapScroll.Enabled, map.Sent.Count));
        Drag(beside, At(5, -2));
        Assert.Single(map.Sent);

        // The stop far ahead makes the troop hurry, and until it gets there a drag must not send
        // it, even when it is picked.
        March(first, 0, new(0, 0), new(9, 0));
        stage.Advance();
        map.StopMove(first, MapGrid.CentreOf(new(9, 0)), TroopState.Standing);
        map.SetFocusTroops(1);      // by its head: on the map one that hurries can't be picked
        Drag(first.Node.ToScreen(new(72, 0)), At(5, -2));
        Assert.Single(map.Sent);
    }

    [Fact]
    public void At_the_edge_the_view_slides_to_the_end_of_the_map()
    {
        Hold(At(0, 0), stage.RootToScreen(new(-630, 0)));
        Wait(1);
        // The pointer is still held at the edge, but the view stops at 1024 - 640 = 384.
        Assert.Equal(1024 - 640, map.Content.Position.X, 0.5f);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_troop_that_is_taken_from_under_the_pointer_gets_no_order(bool removed)
    {
        Hold(At(0, 0), At(3, -3));
        if (removed)
            map.RemoveTroops(first);
        else
            Battle(1, 9, first, enemy.moveKey);
        // The way must vanish with the news itself, before the button is let go; otherwise the
        // release would still send an order.
        Assert.Empty(map.tempWays);
        stage.Release();
        Wait(3);
        Assert.Empty(map.Sent);
        // A removed troop loses its head too, leaving one; a troop in battle lives on and keeps
        // it, which makes two.
        Assert.Equal((!removed, removed ? 1 : 2), (first.Alive, map.headInfos.Count));
    }

    [Fact]
    public void A_head_shows_its_troop_whose_buttons_work_and_then_the_map_pans_again()
    {
        Assert.Equal([first, second], map.headInfos.Select(row => row.troops));
        // Two heads are tapped in a row, and the view has to end at the second troop. While a
        // troop is picked the map doesn't pan.
        Tap(Head(first).Need("HeadImg"));
        Tap(Head(second).Need("HeadImg"));
        Wait(1);
        Assert.Equal(-second.Pos / 2, map.Content.Position);
        Assert.False(map.MapScroll.Enabled);

        Tap(second.BtnsObj!.Need("BackWayBtn"));
        Assert.Equal(["2 home"], map.Sent);
        Drag(At(-8, 0), At(-8, 0) + new Vector2(0, 60));
        Assert.True(map.Content.Position.Y > -second.Pos.Y / 2 + 20);
    }

    // ---- choosing ----

    void Attack()
    {
        // The tap picks the enemy, whose buttons need a moment to appear. The button that sends an
        // own troop home starts the choice of attackers here, which raises the mask.
        TapAt(At(4, 4));
        Wait(0.3f);
        Tap(enemy.BtnsObj!.Need("BackWayBtn"));
        Assert.True(Mask.Active);
    }

    [Fact]
    public void Troops_are_sent_one_by_one_until_none_is_left()
    {
        Attack();
        Tap(Head(second).Need("HeadImg"));
        Add(lord.Id, 3, new(0, 5));     // news in between don't lower the heads
        Tap(Head(first).Need("HeadImg"));
        Assert.Equal(["2 after 7", "1 after 7"], map.Sent);
        // The choice ends with the two troops that were there when it began; the third, added in
        // between, doesn't keep it open.
        Assert.False(Mask.Active);
    }

    [Theory]
    [InlineData("mask"), InlineData("target gone"), InlineData("closed"), InlineData("busy troop")]
    public void Choosing_ends_without_an_order(string how)
    {
        // A fighting troop can't be sent, so tapping its head ends the choice without an order.
        second.TroopState = TroopState.Fighting;
        GameMgr.Instance.RemoveGlobalMaskEvent(GlobalMaskType.WorldMapPanel);       // as the world map does, which closes later
        Attack();
        // With its target gone the choice is over, and the tap on a free troop's head further down
        // must not send it.
        if (how == "target gone")
            map.RemoveTroops(enemy);
        if (how == "closed")
            map.Close();
        else if (how == "mask")
            TapAt(At(0, -5));
        else
            TapAt(Head(how == "busy troop" ? second : first).ToScreen(default));
        Assert.Equal((false, false), (Mask.Active, map.IsChoosTroopState));
        Assert.Empty(map.Sent);
    }

    // ---- fights ----

    [Fact]
    public void The_badge_of_a_beaten_enemy_gives_way_to_that_of_a_fresh_one()
    {
        var other = Add(Foe, 8, enemy.StdAbsPos);
        Wait(0.5f);
        // These locals hide the fields of the same name: first is the enemy whose badge hangs
        // lower. The losing of its soldiers must then lift it above the other.
        var (first, second) = Height(enemy) < Height(other) ? (enemy, other) : (other, enemy);
        first.UpdateSoilderInf(new() { SoilderCount = 0 });
        Wait(0.5f);
        Assert.True(Height(first) > Height(second));

        // A badge that finds no room counts as infinitely high, so it ranks behind any that is
        // shown.
        static float Height(CityFightTroops troop) => troop.IsCrowdedOut ? float.PositiveInfinity : troop.Badge!.Position.Y;
    }

    [Fact]
    public void The_fights_of_a_troop_are_shown_in_turn_and_each_is_reported_once()
    {
        var other = Add(Foe, 8, new(6, 0));
        // Fight 1 comes twice and may be shown and reported just once, while fight 4 has the same
        // troops under a new id and counts as a fight of its own.
        foreach (var (id, attacker, target) in new[] { (1, first, enemy), (2, second, enemy), (3, second, other), (1, first, enemy), (4, first, enemy) })
            map.AddOneFightData(new() { FightId = id, Attacker = attacker.moveKey, Other = target.moveKey });
        Assert.Equal([1], map.playIngFightInfosDic.Keys);
        // Fight 3 loses its target before its turn and has to be reported all the same, or the
        // queue would stall there.
        map.RemoveTroops(other);
        Wait(1.2f);
        Assert.Equal([2], map.playIngFightInfosDic.Keys);
        Wait(2.2f);
        Assert.Equal(["fight 1", "fight 2", "fight 3", "fight 4"], map.Sent);
    }

    [Fact]
    public void Battles_share_a_spot_until_their_time_is_up_or_the_server_ends_them()
    {
        March(first, 0, new(0, 0), new(9, 0));
        Battle(1, 2, first, enemy.moveKey);
        Battle(2, 1, enemy, second.moveKey, crossed: true);
        // Replaces the one second of battle 2 by four. Without that it would be over at the first
        // check below.
        Battle(2, 4, enemy, second.moveKey, crossed: true);
        var spot = Assert.Single(map.fightBattlePosS);
        Wait(1.2f);
        // After 1.2 seconds battle 1 has 0.8 left and battle 2 has 2.8. The spot shows the longer
        // one, rounded up to 3.
        Assert.Equal((2, "00:00:03"), (spot.battleMsgs.Count, Shown(spot.FightBattleTrans, "TimeTickBackImg/TimeTickText")));
        Assert.Equal((new Vector2Int(1, 0), false, 0), (first.StdAbsPos, first.Node.Active, map.allMoveFlags.Count));

        Wait(1);
        // Battle 1 has run out, so its attacker is seen again; the enemy stays hidden because
        // battle 2 still holds it.
        Assert.Equal((true, false, false), (first.Node.Active, second.Node.Active, enemy.Node.Active));
        Assert.Equal("StateIcon/3", Head(second).Need<Image>("StateBackImg/StateImg").Sprite);
        // Battle 1 has already ended by its own time, and the server's late word of it must do no
        // harm to the spot.
        map.RemoveFightBattle(1);
        map.RemoveFightBattle(2);
        Assert.Empty(map.fightBattlePosS);
    }

    [Fact]
    public void The_panel_of_a_spot_follows_its_battles_and_sends_help_to_our_side()
    {
        Battle(1, 30, enemy, first.moveKey);
        stage.Advance();
        Tap(map.fightBattlePosS[0].FightBattleTrans.Need("MaskBtn"));
        var window = CityFightEqualPanel.instance!.skin.Need("BgImg");
        // Troop 99 isn't on the map, so the second row has no enemy to show. The window is already
        // open and has to add the row by itself.
        Battle(2, 30, first, new(Foe, 99), crossed: true);
        Wait(0.5f);
        var rows = window.Need("TroopList/Mask/Content").Children.Where(row => row.Active).ToList();
        Assert.Equal([true, false], rows.Select(row => row.Need("EnmyTroopInfo").Active));
        Assert.Equal("1,000 / 2,000", Shown(window, "Head/MyTroopProgress/MyTroopNumText"));

        Tap(rows[0].Need("TroopBackBtn"));
        Tap(window.Need("AllBackToHomeBtn"));
        Tap(window.Need("AddTroopNumBtn"));
        Tap(Head(second).Need("HeadImg"));
        // The first order comes from the row. The recall of all sends troop 1 home once, though it
        // fights in both battles. Help goes to (2,0), where the lord's side stands in either
        // battle.
        Assert.Equal(["1 home", "1 home", "2 to 2,0"], map.Sent);
    }

    /// <summary>The list of a spot where the player's first two troops fight one enemy.</summary>
    Node OpenTwoBattles()
    {
        Battle(1, 30, first, enemy.moveKey);
        Battle(2, 30, second, enemy.moveKey);
        stage.Advance();
        Tap(map.fightBattlePosS[0].FightBattleTrans.Need("MaskBtn"));
        Wait(0.5f);
        return CityFightEqualPanel.instance!.skin.Need("BgImg/TroopList/Mask/Content");
    }

    [Fact]
    public void A_battle_that_ends_leaves_its_tap_to_no_other()
    {
        // The point on the screen is kept, not the node: after the battle ends, the row of the
        // other battle may move up to it, and the tap must not recall that troop.
        var recall = MiddleOf(ActiveIn(OpenTwoBattles())[0].Need("TroopBackBtn"));
        map.RemoveFightBattle(1);
        stage.Advance();
        Click(recall);
        Assert.Empty(map.Sent);
    }

    [Fact]
    public void News_of_a_battle_show_in_its_row_and_spoil_no_tap()
    {
        var list = OpenTwoBattles();
        var row = ActiveIn(list)[0];

        // The news arrive between press and release. The tap counts only if the row is updated in
        // place, as a rebuilt one would have lost the press.
        stage.Press(row.Need("TroopBackBtn").ToScreen(default));
        Battle(1, 7, first, enemy.moveKey);
        map.RemoveFightBattle(2);
        stage.Release();
        enemy.UpdateSoilderInf(new() { SoilderCount = 321 });
        // Long enough for the clock to tick, so that the time in the row and that at the spot are
        // compared after a change.
        Wait(1.1f);
        Assert.Equal(["1 home"], map.Sent);
        Assert.Single(list.Children, row => row.Active);
        Assert.EndsWith("321", Shown(row, "EnmyTroopInfo/SoilderInfo/SoilderNumText"));
        Assert.Equal(Shown(map.fightBattlePosS[0].FightBattleTrans, "TimeTickBackImg/TimeTickText"), Shown(row, "FightBattleTickText"));
    }
}
