/*
 * Plays expeditions into ruins through the client's TeamFightPanel and compares what the screen
 * shows with the state of the server. Explore starts a dungeon on the server, opens the panel with
 * its number and lets the first snapshot arrive; from there tests give orders by tap, drag or
 * request, and PlayUntil carries both sides on until a condition holds. Map, First, Monster and
 * Dungeon look their object up at the moment of use, so they follow a new panel or snapshot, and
 * are of no use once the dungeon is over. The playback tests at the end instead hand made-up
 * fights straight to the panel with Fight.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A lord leads his troops through a ruin, with the real server.</summary>
public sealed class DungeonTests : HudRun, ISpeaker
{
    static readonly TeamMapKey Easiest = new(44, 1), Hardest = new(46, 3);

    static TeamFightPanel Map => TeamFightPanel.instance!;
    static CityFightTroops First => Map.MyTroop(1)!;
    /// <summary>
    /// A monster's key has 0 where a lord's troop has the lord's id, so the number alone tells
    /// monsters apart.
    /// </summary>
    static CityFightTroops Monster(int number) => Map.TroopOf(new(0, number))!;
    /// <summary>
    /// Found through the lord's membership, so it is null as soon as he has left or the dungeon has
    /// ended. Tests that need the ruin's data afterwards must fetch it before.
    /// </summary>
    Server.DungeonMap Dungeon => server.Game.Dungeons.Of(lord)!;

    public DungeonTests() : base(rich: true)
    {
        Pass(1);
        server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home
        RoundTrip();
    }

    public override void Dispose()
    {
        // The speaker is static and outlives the test; without this, later tests would go on
        // sending their sounds to this object.
        Audio.Speaker = null;
        base.Dispose();
    }

    /// <summary>The sound that goes on and on.</summary>
    string? loop;

    /// <summary>
    /// Keeps just the latest loop. A null path means that the loop has stopped, which is what the
    /// test of the noise looks for.
    /// </summary>
    void ISpeaker.PlayLoop(string? path, float volume) => loop = path;
    void ISpeaker.PlayOnce(string path, float volume) { }
    void ISpeaker.PlayVoice(string? path, float volume) { }
    void ISpeaker.PlayMusic(string? path, bool loop, float volume) { }
    void ISpeaker.SetMusicVolume(float volume) { }
    void ISpeaker.SetLevel(string group, float decibels) { }

    /// <summary>
    /// The client learns of the dungeon by opening the panel, as the server side is started without
    /// it. The round trip and the second after it let the troops reach the map before the test
    /// touches them.
    /// </summary>
    void Explore(TeamMapKey key, params int[] troops)
    {
        Panels.OpenPanel<TeamFightPanel>("", SampleGame.Explore(server, lord, key, troops));
        RoundTrip();
        Wait(1);
    }

    /// <summary>
    /// Builds the dungeon by hand because it needs two members: the lord with troops 1 to 3 and the
    /// friend with troop 1. The 7 given to the server and to the panel must be the same number. The
    /// friend has no client, so his orders are given directly on the server.
    /// </summary>
    Server.Player ExploreWithFriend()
    {
        var friend = SampleGame.NewLord(server, "Bea", rich: true);
        server.Game.Skip(TimeSpan.FromDays(1));
        server.Game.Do(world => world.Dungeons.Begin(new(7, world.Rooms.Ruins[Easiest], "", "")
        {
            Members = { new(lord, default) { Troops = [1, 2, 3] }, new(friend, default) { Troops = [1] } },
        }));
        Panels.OpenPanel<TeamFightPanel>("", 7);
        return friend;
    }

    /// <summary>
    /// Meant to be called again and again by PlayUntil: just the standing troops get a target, so a
    /// march or fight under way is not disturbed, and a troop that has won is sent on to the next
    /// monster. With no enemy left, no order is given.
    /// </summary>
    void AttackNearest()
    {
        foreach (var troop in Map.myTroops.Where(troop => troop.TroopState == TroopState.Standing))
            if (Map.allTroops.Values.Where(other => other.IsEnemy).MinBy(other => Vector2.Distance(other.Pos, troop.Pos)) is { } nearest)
                Map.RequestTrack(troop.TroopNum, nearest.moveKey);
    }

    [Fact]
    public void A_troop_is_dragged_out_of_the_camp_onto_a_monster_and_the_fight_is_played_before_anybody_goes()
    {
        Explore(Easiest, 1);
        // In the camp the troop's node is hidden; the tap on its head must bring it out before it
        // can be dragged.
        Assert.False(First.Node.Active);
        Tap(Map.headInfos[0].HeadObj.Need("HeadImg"));
        Wait(1);
        var monster = Monster(1);
        stage.Press(First.Node.ToScreen(default));
        // The pointer first goes to a place near the middle of the stage, with a frame in between,
        // so that the drag is under way before it reaches the monster.
        stage.Move(stage.RootToScreen(default) + new Vector2(40));
        stage.Advance();
        stage.Move(monster.Node.ToScreen(default));
        Wait(0.1f);
        // The way is drawn while the finger is still down; the order itself goes out on release.
        Assert.NotEmpty(Map.tempWays);
        stage.Release();
        stage.Advance();
        RoundTrip();
        Assert.Equal((TroopState.Marching, monster), (First.TroopState, First.TracketTarget));

        PlayUntil(() => Map.playIngFightInfosDic.Count > 0);
        var fight = Map.playIngFightInfosDic.Values.Single();
        // Either side may have struck first, so the monster's rounds are taken from the list that
        // belongs to its key.
        var rounds = fight.Attacker == monster.moveKey ? fight.AttackerInfos : fight.OtherInfos;
        var shown = new List<int>();
        // Samples the count shown every 0.05 seconds until no fight is left. A round that was
        // skipped would be missing from the samples, which the check after the loop finds. The
        // limit of 1000 samples, 50 seconds of play, keeps a stuck fight from hanging the test.
        while (Map.fightInfosDic.Count > 0)
        {
            Assert.True(shown.Count < 1000, "The fight never ends");
            Wait(0.05f);
            shown.Add(monster.GetSoilderCount());
        }
        Assert.Empty(rounds.Select(round => round.NowSoilderCount).Except(shown));
        // The server has already worked the fight out, yet the score must not give the end away
        // while it is being shown.
        Assert.Equal(0, Map.scoresDic[lord.Id].score);

        RoundTrip();        // no time passes for the server: it goes on because the fight has been shown
        Assert.True(Map.scoresDic[lord.Id].score > 0);
    }

    [Theory]
    [InlineData(0, 100, true)]
    [InlineData(70, 110, false)]        // the ground behind its wall
    public void All_that_is_seen_of_the_camp_leads_home(float x, float y, bool leadsHome)
    {
        Explore(Easiest, 1);
        // Puts the troop five cells beside the camp, so that the way back to it is a real one and
        // the camp is in view together with the troop.
        Map.PlaceTroop(First, MapGrid.CentreOf(Map.PlayerHomePos) + 5 * MapGrid.CellRightVector, TroopState.Standing);
        Map.CameraMoveToPos(MapGrid.CentreOf(Map.PlayerHomePos) * Map.MapToScale);
        Wait(1);
        stage.Press(First.Node.ToScreen(new(0, 20)));
        stage.Move(First.Node.ToScreen(new(0, 60)));
        stage.Move(Map.MapImg.Need("HomeBuild").ToScreen(new(x, y)));
        Wait(0.1f);
        // The last piece of the drawn way tells where a release would send the troop. Over the
        // visible camp it must end in the home cell, even if the pointer is over another cell.
        Assert.Equal(leadsHome, MapGrid.CellAt(Map.tempWays[^1].endPos) == Map.PlayerHomePos);
    }

    [Fact]
    public void A_victory_shows_stars_and_treasure_over_the_city()
    {
        Explore(Easiest, 1, 2, 3);
        var chest = Dungeon.Ruin.Treasure[0];
        // Counted before the fight, as the lord may own some of these already; at the end both the
        // server's and the client's count must have grown by the chest's number.
        int before = lord.CountOf(chest.PropId);
        PlayUntil(() => TeamFightPanel.instance is null, AttackNearest);

        var result = FightRetPanel.instance!;
        Assert.Equal([1, 1, 1], result.StarLvDesList.Select(star => star.StarState));
        Assert.Same(City.skin.Parent, result.skin.Parent);
        Assert.True(result.skin.Index > City.skin.Index);
        Assert.Equal((before + chest.PropCount, before + chest.PropCount), (lord.CountOf(chest.PropId), Player.Instance.CountOf(chest.PropId)));
        Assert.Null(lord.InBattle(1));
    }

    [Fact]
    public void A_report_that_is_being_read_at_the_end_stays_in_front_of_the_city()
    {
        Explore(Easiest, 1);
        Tap(Map.MailBtn!);
        // Lets the whole time of the dungeon run out while the mail is open.
        Skip(TimeSpan.FromSeconds(Dungeon.Seconds));
        // The order of the children is the order of drawing, so the report and the result must
        // come after the city and the Hud.
        Assert.Equal([City.skin, Hud.skin, MailPanel.instance!.skin, FightRetPanel.instance!.skin], Layer(PanelLayer.Panel).Children);
    }

    [Fact]
    public void A_member_who_is_away_at_the_end_finds_the_treasure_in_the_mail()
    {
        var friend = ExploreWithFriend();
        var treasure = Dungeon.Ruin.Treasure;
        // Keeps the friend's troop busy on the server while nobody is connected for him.
        server.Game.Do(_ => Dungeon.OrderChase(friend, 1, new(0, 1)));
        PlayUntil(() => TeamFightPanel.instance is null, AttackNearest);
        Assert.Null(friend.InBattle(1));

        // From here on the client plays the friend: Reconnect signs in whoever is the lord now.
        lord = friend;
        Reconnect();
        Assert.Null(TeamFightPanel.instance);
        // Taken after the return and before the mail is collected, so the treasure must come from
        // the mail and not from the end of the fight.
        int before = lord.CountOf(treasure[0].PropId);
        GameMgr.Ask("CSLogic_CollectMail", 1);
        RoundTrip();
        Assert.Equal(before + treasure[0].PropCount, lord.CountOf(treasure[0].PropId));
    }

    [Fact]
    public void A_lord_whose_troop_is_beaten_looks_on_until_the_team_has_failed()
    {
        // With 100 soldiers to a hero, the troop is certain to lose in the hardest ruin.
        server.Game.Do(_ => lord.HeroesOf(1).ToList().ForEach(hero => hero.SoldierCount = 100));
        Explore(Hardest, 1);
        PlayUntil(() => Map.myTroops.Count == 0, AttackNearest);
        Assert.Empty(Map.headInfos);
        // Without orders, since no troop is left to take them; the panel has to stay open until
        // the server ends the dungeon.
        PlayUntil(() => TeamFightPanel.instance is null);
        Assert.Equal(-1, FightRetPanel.instance!.FightRet);
    }

    [Fact]
    public void A_monster_chases_who_comes_near_and_goes_back_to_its_post()
    {
        Explore(Easiest, 1);
        // The post has to be noted before the monster moves, to compare with the place it returns
        // to.
        var (monster, post) = (Monster(1), Monster(1).Pos);
        Map.RequestMoveTo(1, monster.StdAbsPos with { Y = monster.StdAbsPos.Y - 4 });
        PlayUntil(() => monster.TroopState == TroopState.Marching);
        // Monsters march without a flag on the map, unlike what a lord sends out himself.
        Assert.DoesNotContain(monster.moveKey, Map.allMoveFlags.Keys);
        Map.RequestBackToHome(1);
        // Waits for both: the monster stands again and the troop has vanished into the camp.
        PlayUntil(() => monster.TroopState == TroopState.Standing && !First.Node.Active);
        Assert.Equal((post, ArmyMoveBaseWayInfo.LeftBottom), (monster.Pos, monster.NowDir));
    }

    /// <summary>
    /// Goes the way a player does, by the close button and the question that follows. The round
    /// trip lets the server carry out the withdrawal before the test looks.
    /// </summary>
    void Leave(bool isSure)
    {
        Tap(Map.skin.Need("EndTimeTickBgImg/CloseBtn"));
        Answer(yes: isSure);
        RoundTrip();
    }

    [Fact]
    public void The_question_whether_to_leave_goes_when_the_time_is_up()
    {
        Explore(Easiest, 1);
        Tap(Map.skin.Need("EndTimeTickBgImg/CloseBtn"));
        Assert.NotNull(TipssPanel.instance);
        server.Game.Skip(TimeSpan.FromHours(1));
        Until(() => FightRetPanel.instance is not null);
        Assert.Null(TipssPanel.instance);
    }

    [Fact]
    public void Who_leaves_in_the_middle_of_a_fight_is_home_without_a_result()
    {
        Explore(Easiest, 1);
        PlayUntil(() => Map.playIngFightInfosDic.Count > 0, AttackNearest);
        Leave(isSure: false);
        // A refusal must have changed nothing on the server.
        Assert.NotNull(server.Game.Dungeons.Of(lord));
        Leave(isSure: true);
        Assert.Equal((null, null, null), (TeamFightPanel.instance, FightRetPanel.instance, server.Game.Dungeons.Of(lord)));
        Assert.NotNull(CityPanel.instance);
        Assert.Null(lord.InBattle(1));
    }

    [Fact]
    public void A_member_who_leaves_takes_his_fight_and_his_row_with_him()
    {
        var friend = ExploreWithFriend();
        server.Game.Do(_ => Dungeon.OrderChase(friend, 1, new(0, 1)));
        PlayUntil(() => Map.playIngFightInfosDic.Count > 0);

        OnServer(_ => Dungeon.Withdraw(friend));
        // Gives the client time to drop the fight it was in the middle of showing.
        Wait(3);
        Assert.Empty(Map.fightInfosDic);
        Assert.Equal([lord.Id], Map.scoresDic.Keys);
        // After the friend is gone, the client's troops must match the server's in order, key and
        // number of soldiers, so soldiers lost in the broken fight are counted too.
        Assert.Equal(Dungeon.Troops.Select(troop => (troop.Key, troop.Soldiers)), Map.allTroops.Values.Select(troop => (troop.moveKey, troop.GetSoilderCount())));
        // Looks for figures left on the map without a troop: removing a troop from the dictionary
        // alone would not be enough.
        Assert.Equal(Map.allTroops.Count, Map.TroopSlib.Children.Count(child => child.Get<CityFightTroops>() is not null));
    }

    [Fact]
    public void A_lost_connection_leads_back_and_a_restart_leads_home()
    {
        Explore(Easiest, 1);
        PlayUntil(() => Map.playIngFightInfosDic.Count > 0, AttackNearest);
        Reconnect();
        // The panel comes back before its troops do, so its being open is not enough; the snapshot
        // must have arrived.
        PlayUntil(() => TeamFightPanel.instance is { AwaitsSnapshot: false });
        RoundTrip();
        Assert.Equal(Dungeon.Troops.Select(troop => troop.Key).ToHashSet(), Map.allTroops.Keys.ToHashSet());

        Restart();
        Wait(1);
        Assert.Equal((null, null), (TeamFightPanel.instance, lord.InBattle(1)));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_battle_that_is_told_before_the_troops_is_shown_unless_it_is_over(bool isOver)
    {
        isOneSided = true;
        // Holds back the answer with the troops, so that the battle is told while the map still
        // knows neither side.
        game.HoldsReplies = true;
        Panels.OpenPanel<TeamFightPanel>("", SampleGame.Explore(server, lord, Easiest, [1]));
        stage.Advance();
        Tell("TFFightBattleInfo", message =>
        {
            message.AddInt(9);
            message.AddLong(60);
            new TroopsMoveKey(lord.Id, 1).Write(message);
            new TroopsMoveKey(0, 1).Write(message);
            message.AddInts(3, -10, 3, -9);
        });
        // The same number 9 ties the end to the battle. Told before the troops, it must cancel the
        // waiting battle, or the map would show one that is long over.
        if (isOver)
            Tell("TFFightBattleOver", message => message.AddInt(9));
        RoundTrip();
        Wait(1);
        Assert.Equal(isOver ? [] : [(First, Monster(1))], Map.fightBattlePosS.SelectMany(spot => spot.battleMsgs).Select(battle => (battle.AttackTroops, battle.OtherTroops)));

        // Hands the message straight to the client's dispatcher, past the server, which knows
        // nothing of this battle. The fields must be written in the order in which the client
        // reads them.
        void Tell(string name, Action<ProtocolBytes> write)
        {
            var message = BattleFields.Part("SCPart_" + name, [lord.Id]);
            write(message);
            NetMgr.srvConn.msgDist.DispatchMsgEvent(message);
        }
    }

    [Fact]
    public void An_enemys_pane_shows_the_monster_and_lets_troops_be_chosen_against_it()
    {
        Explore(Easiest, 1);
        Panels.OpenPanel<NewFieldAiInfoPanel>("", Monster(2));
        RoundTrip();
        Wait(1);
        Tap(NewFieldAiInfoPanel.instance!.AttackBtn.Node);
        // The pane must close and leave the choice to the heads on the map, not to the choosing of
        // troops in the Hud.
        Assert.Equal((null, false), (NewFieldAiInfoPanel.instance, Hud.ChoosingTroops));
        Tap(Map.headInfos[0].HeadObj.Need("HeadImg"));
        RoundTrip();
        Assert.Equal(Monster(2), First.TracketTarget);
    }

    [Fact]
    public void A_second_snapshot_disturbs_neither_the_players_hand_nor_a_fight()
    {
        Explore(Easiest, 1, 2);
        PlayUntil(() => Map.playIngFightInfosDic.Count > 0, AttackNearest);
        // Two troops were sent out and play stops at the first fight, so one is still free to be
        // chosen as the focus.
        var (fight, idle) = (Map.playIngFightInfosDic.Keys.First(), Map.myTroops.First(troop => !Map.IsInFight(troop.moveKey)));
        Map.SetFocusTroops(idle.TroopNum);
        Map.RequestTFAllInfo();
        RoundTrip();
        Assert.Equal((true, idle.TroopNum), (Map.playIngFightInfosDic.ContainsKey(fight), Map.FocusTroopNum));
        // The rows of heads must still match the troops one to one; a snapshot that added rows
        // without clearing would show them twice.
        Assert.Equal(Map.myTroops, Map.headInfos.Select(row => row.troops));
    }

    [Fact]
    public void A_troop_that_is_moved_into_place_for_a_fight_stands_there_and_faces_as_it_is_told()
    {
        Explore(Easiest, 1);
        var (monster, place) = (Monster(1), Monster(1).Pos + new Vector2(40, 20));
        var message = BattleFields.Part("SCPart_TFFightSmooth", [lord.Id]);
        monster.moveKey.Write(message);
        message.AddPoint(place);
        message.AddInt(ArmyMoveBaseWayInfo.LeftUp);
        OnServer(_ => lord.Send(message));
        Wait(2);
        Assert.Equal((place, TroopState.Standing, ArmyMoveBaseWayInfo.LeftUp), (monster.Pos, monster.TroopState, monster.NowDir));
    }

    // ---- playback ----

    static void Fight(int id, TroopsMoveKey attacker, TroopsMoveKey other)
    {
        List<FightRoundInfo> rounds = [.. Enumerable.Range(1, 5).Select(round => new FightRoundInfo(round, 0, 10, 100 * id - 10 * round, 0))];
        Map.AddOneFightData(new() { FightId = id, FightResult = 3, Attacker = attacker, Other = other, AttackerInfos = rounds, OtherInfos = rounds });
    }

    [Theory]
    [InlineData("nothing", 280, TroopState.Fighting)]
    [InlineData("an old fight spot", 280, TroopState.Fighting)]
    [InlineData("it attacks another", 280, TroopState.Fighting)]
    [InlineData("it is attacked", 390, TroopState.Fighting)]      // the first round of the next fight
    [InlineData("it marches", 250, TroopState.Marching)]
    [InlineData("a fight spot", 250, TroopState.Stalemate)]
    [InlineData("its enemy goes", 250, TroopState.Standing)]
    public void A_fight_that_is_cut_short_shows_its_end_at_once(string what, int soldiers, int state)
    {
        Explore(Easiest, 1);
        habits.Silence("SCLogic_TFAllInfoBack");        // the server knows nothing of these fights
        var (troop, enemy, third) = (Monster(1), Monster(2), Monster(3));
        if (what == "an old fight spot")
        {
            // This battle lasts one second and is over before the fight starts, so it must have no
            // effect on it.
            Map.AddFightBattle(new() { FightId = 8, TickTime = 1, Attacker = troop.moveKey, Other = enemy.moveKey });
            Wait(1.1f);
        }
        Fight(3, troop.moveKey, enemy.moveKey);
        Wait(1.6f);
        if (what == "it attacks another")
            Fight(4, troop.moveKey, third.moveKey);
        else if (what == "it is attacked")
            Fight(4, third.moveKey, troop.moveKey);
        else if (what == "it marches")
            Map.UpdateMove(troop, new(0, troop.Pos, MapGrid.GetMoveWays(Map.mapData!.FindWay(troop.StdAbsPos, Map.PlayerHomePos))));
        else if (what == "a fight spot")
            Map.AddFightBattle(new() { FightId = 9, TickTime = 5, Attacker = third.moveKey, Other = troop.moveKey });
        else if (what == "its enemy goes")
            Map.RemoveTroops(enemy);
        // Two seconds after the start, round two of fight 3 is on show with 280. What cuts the
        // fight short must jump to its last number, 250, or, if the troop is attacked, on to the
        // 390 of fight 4. A second fight that the troop itself begins has to wait its turn.
        Wait(0.4f);
        // In a stalemate the fight spot stands for the troop, so its own figure is hidden.
        Assert.Equal((soldiers, state, state != TroopState.Stalemate), (troop.GetSoilderCount(), troop.TroopState, troop.Node.Active));
    }

    [Theory]
    [InlineData("it is played out")]
    [InlineData("its enemy goes")]
    [InlineData("the lord leaves")]
    [InlineData("the client starts anew")]
    public void The_noise_of_a_fight_ends_with_it(string what)
    {
        Explore(Easiest, 1);
        Audio.Speaker = this;
        Fight(3, Monster(1).moveKey, Monster(2).moveKey);
        Wait(1);
        Assert.NotNull(loop);
        if (what == "it is played out")
            Wait(4);
        else if (what == "its enemy goes")
            Map.RemoveTroops(Monster(2));
        else if (what == "the lord leaves")
            Leave(isSure: true);
        else
            Reconnect();
        RoundTrip();
        Assert.Null(loop);
    }

    [Fact]
    public void A_fight_whose_troop_has_gone_holds_up_no_other()
    {
        Explore(Easiest, 1);
        Fight(3, Monster(1).moveKey, new(0, 99));
        Fight(4, Monster(1).moveKey, Monster(2).moveKey);
        // Fight 3 can't be played because troop 99 does not exist. It must be dropped and not
        // block fight 4, which shares a troop with it.
        Assert.Equal([4], Map.playIngFightInfosDic.Keys);
    }
}
