/*
 * Plays attacks through the client's map while a real server decides them, and compares what both
 * sides hold afterwards. A test picks an enemy with EnemyFor, which weakens it until the wanted
 * result no longer depends on luck, then lets Attack march there and stop at the first blow.
 * WatchToTheEnd runs the scene until the client has no fight left to show, and only then are
 * spoils, troop state and markers checked. The order matters, because the tests tell apart what
 * holds during the scene and what holds after it. The field reported counts the client's messages
 * that a fight has been shown.
 */
using System.Numerics;
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Attacks as a player sees them, from the order to what follows, with the real server.</summary>
public sealed class FightStoryTests : MarchRun
{
    /// <summary>
    /// Raised by the handler from the constructor, once for a request of that name and by nothing
    /// for others.
    /// </summary>
    int reported;

    /// <summary>
    /// The base constructor has already opened the field by now, so requests made while it opened
    /// are not counted.
    /// </summary>
    public FightStoryTests() => server.Game.Do(game => game.Requests.Heard += name => reported += name == "CSLogic_FightActionOver" ? 1 : 0);

    /// <summary>
    /// Throws unless exactly one marker is on the map, so reading it is a check in itself.
    /// </summary>
    static Node Marker => Map.FightEqual.Children.Single();

    /// <summary>One against whose first troop ours ends like that.</summary>
    Enemy EnemyFor(FightResult result, bool roams)
    {
        // The cheap conditions stand before WearDown because it changes the enemy it tries. One
        // that is tried and rejected stays weakened, down to the last twentieth. If none fits,
        // null is returned in spite of the return type and the test breaks at its first use.
        Enemy? found = null;
        server.Game.Do(game => found = lord.Enemies.Find(enemy => enemy.IsHere && enemy.Roams == roams && WearDown(game, enemy, First, result)));
        return found!;
    }

    /// <summary>As far as it takes for a troop to end like that, whatever its luck.</summary>
    bool WearDown(Game game, Enemy enemy, int troop, FightResult result) => Enumerable.Range(0, 20).Any(worn =>
    {
        // Any stops at the first degree of wear that gives the result, so the enemy is left in
        // just that condition for the real attack.
        var row = game.Enemies.Standing(enemy)[0];
        // Starts at full strength and takes off a twentieth a round: with 1000 at full strength,
        // round 0 passes 1000, round 5 passes 750 and round 19 passes 50.
        Enemies.Weaken(enemy, row.aiKey.id, Enemies.FullStrength(row) * (20 - worn) / 20, game.Clock.Now);
        var (ours, theirs) = (FightTroop.Of(game, lord, troop), FightTroop.Of(game.Tables, row, enemy.SoldiersOf(row)));
        // The result has to be the same for all thirty seeds, 0 to 29, as the test does not choose
        // the seed of the real fight.
        return Enumerable.Range(0, 30).All(seed => Fight.Between(game.Tables, ours, theirs, seed).Result == result);
    });

    /// <summary>Up to the first blow.</summary>
    void Attack(Enemy enemy)
    {
        // The order goes straight to the map, without a drag. The troop is selected only after it
        // has set out, so that the last check can show that the start of the fight drops the
        // selection.
        Map.RequestTroopMove(First, enemy.Cell);
        RoundTrip();
        InsistOnMarching();
        Map.FocusTroops(First);
        Assert.Equal(First, Map.FocusTroopNum);
        PassToNextFight();
        Assert.Equal(NewFieldBuildPanel.NoTroop, Map.FocusTroopNum);
    }

    /// <summary>Against much stronger enemies nobody marches unasked.</summary>
    void InsistOnMarching()
    {
        // No question on the screen means that the march was accepted at once. Otherwise the yes
        // sends a further request, which needs a round trip of its own.
        if (TipssPanel.instance is null)
            return;
        Answer(true);
        RoundTrip();
    }

    /// <summary>To the end of what a troop is doing.</summary>
    void PassOuting(int troop)
    {
        // The troop must be out, or there is no End to read. The cast drops a fraction of a
        // second, so 12.7 becomes 12, and Play and Skip get the same whole number.
        int seconds = 0;
        server.Game.Do(game => seconds = (int)game.Clock.SecondsTo(lord.OutingOf(troop)!.End));
        Play(seconds);
        Skip(TimeSpan.FromSeconds(seconds));
    }

    /// <summary>
    /// Leaves the scene in the middle: the fight has begun and its first floating word is up, but
    /// it is not over. The callers rely on this to act between the blow and the result.
    /// </summary>
    void PassToNextFight()
    {
        PassOuting(First);
        Assert.True(Army.IsFighting && Army.Node.Active);
        var fight = Map.fightMsgsDic.Values.Single();
        // Waits for at most 200 frames of 0.02 seconds, which is 4 seconds, in steps small enough
        // to stop close to the moment the first word appears.
        for (int frame = 0; frame < 200 && Map.ArtwordTrans.Children.Count == 0; frame++)
            stage.Advance(0.02f);
        // TryEndFight is asked only if no end has been tried yet, and must refuse. The text is
        // what a failing test prints.
        Assert.False(fight.isTryEnded || Map.TryEndFight(fight), "It is shown as one blow");
    }

    /// <summary>
    /// Gives up after 100 steps of half a second, about 50 seconds, without failing by itself; the
    /// checks that follow in the tests notice a fight that never ended. The round trip in each step
    /// lets reports and answers pass while the scene runs.
    /// </summary>
    void WatchToTheEnd()
    {
        for (int step = 0; step < 100 && Map.fightMsgsDic.Count > 0; step++)
        {
            Play(0.5f);
            RoundTrip();
        }
        RoundTrip();        // the fight may have ended while the last answer was awaited
    }

    /// <summary>
    /// Needs exactly one marker, and leaves FightEqualPanel open for the callers, who use its
    /// instance at once. The camera gets a second to arrive before the tap, and the pane half a
    /// second after the answer.
    /// </summary>
    void OpenQueue()
    {
        Map.CameraMoveToPos(Marker.Position with { Y = Marker.Position.Y + 280 }, true);      // at the map's left edge it must come out below the tasks
        Play(1);
        Tap(Marker.Need("MaskBtn"));
        RoundTrip();
        Play(0.5f);
    }

    /// <summary>
    /// Checks the same facts on both sides of WatchToTheEnd: after the blow the enemy still stands
    /// and nothing is reported, and afterwards it is gone and the spoils are in the bag.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_enemy_falls_only_when_the_fight_has_been_shown(bool roams)
    {
        var enemy = EnemyFor(FightResult.AttackerWon, roams);
        // Worked out before the attack, while the enemy's troops can still be asked for. Only
        // goods with an id from FirstInBag upwards qualify, because the test counts them with
        // CountOf.
        var book = Spoils.Of(Made, enemy, server.Game.Enemies.TroopsOf(enemy)).Select(drop => drop.Goods).First(goods => goods.PropId >= PropIds.FirstInBag);
        int owned = Me.CountOf(book.PropId);
        Attack(enemy);
        Assert.Equal((true, 0), (enemy.IsHere, reported));
        WatchToTheEnd();
        Assert.Equal(owned + book.PropCount, Me.CountOf(book.PropId));
        // The number of reports must equal the number of the lord's last fight, so a report left
        // out or sent twice fails here.
        Assert.Equal((false, (int)lord.LastFightId, TroopState.Standing, false), (enemy.IsHere, reported, Troop.TroopsState, Army.IsFighting));
        Assert.Null(Map.TryGetOneAiInfo(enemy.Cell));
        Assert.Single(Hud.skin.GetAll<Text>(), text => text.Node.Visible && text.Node.Parent!.Name == "FightState");
    }

    /// <summary>Nothing comes with what it belongs to: neither the enemies with the map, nor the fight with the march, nor the spoils with the victory.</summary>
    [Fact]
    public void A_fight_that_is_told_slowly_ends_like_any_other()
    {
        var enemy = EnemyFor(FightResult.AttackerWon, roams: false);
        // The map is closed and opened again so that its own loading also goes through the slow
        // connection, not just the march and the fight.
        Map.ClosePanel();
        game.Flow = Habits.FlowOf(Habit.Trickles);
        OpenField();
        Map.RequestTroopMove(First, enemy.Cell);
        RoundTrip();
        InsistOnMarching();
        // Goes without the checks of PassToNextFight, which expect the fight to be on the screen
        // as soon as the march ends.
        PassOuting(First);
        WatchToTheEnd();
        Assert.Equal((false, (int)lord.LastFightId, TroopState.Standing, false), (enemy.IsHere, reported, Troop.TroopsState, Army.IsFighting));
        Assert.Null(Map.TryGetOneAiInfo(enemy.Cell));
    }

    /// <summary>
    /// Each kind of enemy is paired with another way back: the button for all troops, or the one in
    /// the troop's own row.
    /// </summary>
    [Theory]
    [InlineData(true, "BgImg/Btns/BackAllArmyBtn")]
    [InlineData(false, "BgImg/Content/TroopList/Mask/TroopCountent/TroopItem(Clone)/Operator/BackArmyBtn")]
    public void After_a_draw_the_troop_waits_behind_a_marker_and_can_be_called_back(bool roams, string button)
    {
        var enemy = EnemyFor(FightResult.Undecided, roams);
        Attack(enemy);
        WatchToTheEnd();
        Assert.Equal((TroopState.Stalemate, false, 1), (Troop.TroopsState, Army.Node.Active, reported));

        // Remembered because the reopened map has to build the marker anew, and it must come out
        // within 100 units of the old place with the full minute still on its clock.
        var place = Marker.Position;
        Map.ClosePanel();
        OpenField();
        Assert.Equal(("00:01:00", false), (Shown(Marker, "TimeTickBackImg/TimeTickText"), Army.Node.Active));
        AssertNear(place, Marker.Position, 100);

        OpenQueue();
        // Looking at the enemy closes the queue, which is why it has to be opened a second time
        // before the troop can be called back.
        Tap(FightEqualPanel.instance!.DetailBtn.Node);
        RoundTrip();
        Assert.True(NewFieldAiInfoPanel.instance?.data is not null && FightEqualPanel.instance is null);
        NewFieldAiInfoPanel.instance.Close();
        OpenQueue();
        Tap(FightEqualPanel.instance!.skin.Need(button));
        RoundTrip();
        Assert.Equal((true, false, 0), (Army.Node.Active, Army.AlreadyOver, Map.FightEqual.Children.Count));
        Assert.NotNull(Map.TryGetOneAiInfo(enemy.Cell));
    }

    /// <summary>
    /// A draw leaves the troop on an outing whose end is the next fight, so PassToNextFight works
    /// here just as it does after a march.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void When_the_marker_has_run_out_they_fight_again(bool roams)
    {
        Attack(EnemyFor(FightResult.Undecided, roams));
        WatchToTheEnd();
        PassToNextFight();
        Assert.Empty(Map.FightEqual.Children);
    }

    /// <summary>
    /// The scene is cut off after the first blow, yet the fight must be reported exactly once and
    /// the victory must count when the map is opened again.
    /// </summary>
    [Fact]
    public void A_map_that_is_closed_in_the_middle_of_a_fight_loses_nothing()
    {
        var enemy = EnemyFor(FightResult.AttackerWon, roams: true);
        Attack(enemy);
        Map.ClosePanel();
        RoundTrip();
        Play(8);
        OpenField();
        Assert.Equal((1, false, TroopState.Standing), (reported, enemy.IsHere, Troop.TroopsState));
        Assert.True(Army.Node.Active && !Army.IsFighting && !Map.PosIsFighReadytting(enemy.Cell));
    }

    [Fact]
    public void A_troop_that_gives_up_after_many_draws_leaves_no_marker()
    {
        var enemy = EnemyFor(FightResult.Undecided, roams: true);
        Attack(enemy);
        // Set between the blow and the result, so that this draw is the one that ends the attack:
        // the troop marches off instead of waiting in a stalemate.
        server.Game.Do(_ => lord.OutingOf(First)!.Attack!.Fights = 100);
        WatchToTheEnd();
        Assert.Equal((TroopState.Marching, true, false), (Troop.TroopsState, Army.Node.Active, Map.PosIsFightBattle(enemy.Cell)));
    }

    /// <summary>
    /// The beds are compared while the troop is still fleeing, so the wounded must take them when
    /// the fight ends and not on arrival.
    /// </summary>
    [Fact]
    public void A_beaten_troop_flees_home_and_its_wounded_are_in_the_hospital()
    {
        int beds = Hospital.FreeBeds(lord);
        Attack(lord.Enemies.FindLast(enemy => enemy.Kind == EnemyKind.Fortress)!);
        WatchToTheEnd();
        Assert.Equal((TroopState.Fleeing, true, false, 1), (Troop.TroopsState, Army.Node.Active, Army.AlreadyOver, reported));
        Assert.True(Hospital.FreeBeds(lord) < beds);
        PassOuting(First);
        Play(2);
        Assert.Equal((TroopState.Home, false), (Troop.TroopsState, Army.Node.Active));
    }

    [Fact]
    public void A_pan_that_begins_on_a_fight_sends_nobody_away()
    {
        var gatherer = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Stationed)!;
        // Takes the fortress nearest to the middle of the map, as the length of a cell's centre is
        // its distance from the origin.
        Attack(lord.Enemies.Where(enemy => enemy.Kind == EnemyKind.Fortress).MinBy(enemy => MapGrid.CentreOf(enemy.Cell).Length())!);
        Map.CameraMoveToPos(Army.NowPos, true);
        Play(0.6f);
        // With another troop selected, a drag could be taken for an order to it. The pointer moves
        // by (-80, 60), which is 100 units, and the gatherer must stay where it is.
        Map.FocusTroops(gatherer.TroopsNum);
        var from = Army.ClickBound.ToScreen(default);
        stage.Press(from);
        stage.Move(from + new Vector2(-80, 60));
        stage.Advance();
        stage.Release();
        RoundTrip();
        Assert.Equal((TroopState.Stationed, NewFieldBuildPanel.NoTroop), (gatherer.TroopsState, Map.FocusTroopNum));
    }

    [Fact]
    public void A_leader_falls_troop_by_troop_and_returns_when_his_time_has_run_out()
    {
        var leader = lord.Enemies.Find(enemy => enemy.Kind == EnemyKind.Leader)!;
        var site = Map.fieldsComp.Find(build => build.buildItem.AbsPos == leader.Cell)!.Node;
        Attack(leader);
        // Steps of 0.1 seconds, five times finer than in WatchToTheEnd, in order to stop after the
        // first report while the next fight is still going on.
        for (int step = 0; step < 100 && reported == 0; step++)
        {
            Play(0.1f);
            RoundTrip();
        }
        RoundTrip();
        Assert.Equal((TroopState.Fighting, true), (Troop.TroopsState, Army.IsFighting));
        WatchToTheEnd();
        Play(2);
        Assert.Equal((2, false), (reported, site.Need("BossBtn").Visible));
        Assert.DoesNotContain("\n", Shown(site, "FightUI/ArmyUI/TroopInfo/SoilderCountText"));      // no wounded are left of him
        GetPropPanel.instance!.Close();

        // After an hour the leader must be back with the full strength of all his troops, not with
        // what the fights left.
        Skip(TimeSpan.FromHours(1));
        Play(2);
        RoundTrip();
        Map.CameraMoveToPos(site.Position, true);
        Play(1);
        Tap(site.Need("BossBtn"));
        RoundTrip();
        Assert.Equal(server.Game.Enemies.TroopsOf(leader).Sum(Enemies.FullStrength), NewFieldAiInfoPanel.instance!.data!.SoilderCount);
    }

    [Fact]
    public void A_second_troop_joins_a_draw_and_one_is_called_back()
    {
        // Troop 2 joins while the first waits behind the marker.
        const int second = 2;
        var enemy = EnemyFor(FightResult.Undecided, roams: false);
        Attack(enemy);
        WatchToTheEnd();
        OpenQueue();
        Assert.Contains($"x{enemy.Stamina}", Shown(FightEqualPanel.instance!.AddArmyBtn.Node, "Words/Vit"));
        Tap(FightEqualPanel.instance!.AddArmyBtn.Node);
        Play(0.5f);
        Tap(Hud.skin.Need($"UseTeamListTran/UseTeamList/UseTeamContent/{second}/HeadImg"));
        Tap(Hud.UIMask);
        RoundTrip();
        InsistOnMarching();
        // The wear is set again for the second troop, whose strength may differ. The step after it
        // moves Since so that the arrival is 5 seconds away: with 40 seconds left, it shifts by 5
        // - 40 = -35 seconds.
        server.Game.Do(game => Assert.True(WearDown(game, enemy, second, FightResult.Undecided)));
        // It arrives before the first fights again.
        server.Game.Do(game => lord.OutingOf(second)!.Since += game.Clock.Now.AddSeconds(5) - lord.OutingOf(second)!.End!.Value);
        PassOuting(second);
        Assert.True(Map.ArmyOf(second)!.IsFighting);
        WatchToTheEnd();
        Assert.Equal(((int)lord.LastFightId, 2), (reported, Map.fightBattleInfos[enemy.Cell].Count));

        OpenQueue();
        // The first row belongs to the first troop, so that one marches off while the second stays
        // in the battle and keeps the marker alive.
        Tap(FightEqualPanel.instance!.TroopCountent.Need("TroopItem(Clone)/Operator/BackArmyBtn"));
        RoundTrip();
        Assert.Equal((TroopState.Marching, second), (Troop.TroopsState, Map.fightBattleInfos[enemy.Cell].Single().TroopNum));
        Assert.True(Marker.Visible && Army.Node.Active);
    }

    [Fact]
    public void A_server_that_ends_in_the_middle_of_a_fight_loses_nothing()
    {
        // The cell is kept and not the enemy, because it can be looked up again after the restart,
        // when an object from before says nothing about the new server.
        var cell = EnemyFor(FightResult.AttackerWon, roams: true).Cell;
        Attack(lord.EnemyAt(cell)!);
        // Battles with a higher id are those recorded after the restart, and there must be exactly
        // one: the interrupted fight is neither lost nor fought twice. Max throws if the lord has
        // no battles yet.
        ulong newest = lord.Battles.Max(battle => battle.Id);
        Restart();
        OpenField();
        Assert.Equal((TroopState.Fighting, true), (Troop.TroopsState, Army.Node.Active));
        PassOuting(First);
        Assert.Equal((TroopState.Standing, true, 1), (Troop.TroopsState, Army.Node.Active, lord.Battles.Count(battle => battle.Id > newest)));
        Assert.Null(Map.TryGetOneAiInfo(cell));
    }
}
