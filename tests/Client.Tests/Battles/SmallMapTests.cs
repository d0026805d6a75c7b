/*
 * Plays battles on the small map from the client's panel against a real server and compares what
 * both sides hold afterwards. The constructor brings a rich lord's troops home. Challenge then has
 * the server start a fight and waits until the client can show it. Map, First and Guard read the
 * open PFightPanel, so they need that panel to be there. Attack is the step given to PlayUntil,
 * which runs both clocks second by second, while AssertAllHome checks at the end that client and
 * server have both let go of the fight.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A lord fights on the small map, with the real server.</summary>
public sealed class SmallMapTests : HudRun
{
    /// <summary>
    /// Number is the map in every challenge here, and the client gives it back as PMapNum. Weak and
    /// Strong are fortress numbers.
    /// </summary>
    const int Number = 3, Weak = 1, Strong = 9;

    static PFightPanel Map => PFightPanel.instance!;
    static CityFightTroops First => Map.MyTroop(1)!;
    /// <summary>
    /// Guards are looked up under 0 with their own number. The ! is for the compiler alone: once a
    /// guard has gone this gives null, and the first test relies on that.
    /// </summary>
    static CityFightTroops Guard(int number) => Map.TroopOf(new(0, number))!;
    static IEnumerable<int> Stars => FightRetPanel.instance!.StarLvDesList.Select(star => star.StarState);

    public SmallMapTests() : base(rich: true)
    {
        Pass(1);
        server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home
        // The skip moved only the server's clock, by a day. The client has to take in what came of
        // it before a test begins.
        RoundTrip();
    }

    void Challenge(SmallMapKind kind, int fortress, params int[] troops)
    {
        SampleGame.Challenge(server, lord, kind, Number, fortress, troops);
        RoundTrip();
        // A second for the client's frames only. The server's clock stands, so none of the fight's
        // time is used up.
        Wait(1);
    }

    /// <summary>
    /// Sends each idle troop that is in no fight after the first enemy in the list, and does
    /// nothing once no enemy is left. Called every second it gives a troop its next target after a
    /// fight, without ordering a marching one again.
    /// </summary>
    static void Attack()
    {
        foreach (var troop in Map.myTroops.Where(troop => troop.TroopState is TroopState.Standing or TroopState.Afield))
            if (Map.allTroops.Values.FirstOrDefault(other => other.IsEnemy) is { } enemy && Map.GetFightInfo(troop.moveKey) is null)
                Map.RequestTrack(troop.TroopNum, enemy.moveKey);
    }

    void AssertAllHome()
    {
        Assert.Null(PFightPanel.instance);
        Assert.Null(server.Game.SmallMaps.Of(lord));
        // Null means that no reason is found against bringing troops 2 and 3 to another battle.
        Assert.Null(Server.BattleMap.WhyNotBring(lord, [2, 3]));
    }

    [Fact]
    public void A_troop_is_dragged_onto_a_guard_and_the_fight_is_played_before_the_guard_goes()
    {
        Challenge(SmallMapKind.Stage, Weak, 1);
        var guard = Guard(1);
        stage.Press(First.Node.ToScreen(default));
        stage.Move(stage.RootToScreen(default));
        stage.Move(guard.Node.ToScreen(default));
        Wait(0.1f);
        // Taken while the pointer is still down. After the release the server's ways have to end
        // at the same points as this preview.
        var ahead = Map.tempWays.ConvertAll(line => line.endPos);
        stage.Release();
        stage.Advance();
        RoundTrip();
        Assert.Equal(ahead, First.ways.Select(way => way.EndPos));
        Assert.Equal((TroopState.Marching, guard), (First.TroopState, First.TracketTarget));

        PlayUntil(() => Map.playIngFightInfosDic.Count > 0);
        // From here only the client's frames run. The beaten guard therefore still stands, with no
        // soldiers, until the server hears that the fight was shown.
        Until(() => Map.fightInfosDic.Count == 0);
        Assert.False(First.IsCrowdedOut || guard.IsCrowdedOut);
        Assert.Equal(0, guard.GetSoilderCount());
        RoundTrip();        // no time passes for the server: it goes on because the fight has been shown
        Assert.Null(Guard(1));
        Assert.True(First.IsCanMove);
    }

    /// <summary>
    /// Both cases win. With 130 seconds wasted before the first attack the third star is lost and
    /// the stars are 1, 1, 0; without them they are 1, 1, 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1), InlineData(130, 0)]
    public void A_victory_closes_the_map_and_shows_stars_and_reward(int dawdled, int thirdStar)
    {
        Challenge(SmallMapKind.Stage, Weak, 1, 2, 3);
        // Counted before any fighting, so that the two reports of this battle are told from older
        // ones.
        int reports = Player.Instance.BattleLogList.Count;
        Pass(dawdled);
        PlayUntil(() => PFightPanel.instance is null, Attack);
        Assert.Equal([1, 1, thirdStar], Stars);
        Assert.Equal(1000, FightRetPanel.instance!.PropList.Single().PropCount);
        Assert.Equal(reports + 2, Player.Instance.BattleLogList.Count);
        Assert.NotNull(CityPanel.instance);
        AssertAllHome();
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_loses_his_last_troop_or_lets_the_time_run_out_is_defeated(bool attacks)
    {
        // The soldiers are cut on the server alone, so the comparison of both sides that ends a
        // story has to be left out.
        isOneSided = true;
        server.Game.Do(_ => lord.HeroesOf(1).ToList().ForEach(hero => hero.SoldierCount = 100));
        Challenge(SmallMapKind.Lord, Strong, 1);
        // Without an attack all but two seconds of the allowed time go by at once, and PlayUntil
        // has only the end to wait for. With one, the 100 soldiers per hero are beaten long before
        // PlayUntil gives up.
        Pass(attacks ? 0 : Server.SmallMap.Seconds - 2);
        PlayUntil(() => PFightPanel.instance is null, attacks ? Attack : null);
        Assert.Equal(-1, FightRetPanel.instance!.FightRet);
        Assert.Equal([0, 0, 0], Stars);
        AssertAllHome();
    }

    [Fact]
    public void Leaving_in_mid_fight_brings_every_troop_home_without_a_result()
    {
        Challenge(SmallMapKind.Lord, Strong, 1, 2, 3);
        PlayUntil(() => Map.playIngFightInfosDic.Count > 0, Attack);
        Tap(Map.skin.Need("FightTimeBgImg/CloseBtn"));
        Answer(yes: true);
        RoundTrip();
        Assert.Null(FightRetPanel.instance);
        AssertAllHome();
    }

    [Fact]
    public void A_lords_fight_goes_on_without_the_client_and_a_stage_is_given_up()
    {
        Challenge(SmallMapKind.Stage, Weak, 1);
        Reconnect();
        Wait(1);
        AssertAllHome();

        Challenge(SmallMapKind.Lord, Weak, 1);
        Map.RequestMoveTo(1, new(8, -2));
        RoundTrip();
        Pass(3);
        Reconnect();
        // The new client opens the panel by itself, but First can be read only when the snapshot
        // has brought the troops.
        Until(() => PFightPanel.instance is { AwaitsSnapshot: false });
        RoundTrip();
        // The last way still ends at the cell that was ordered before the client went.
        Assert.Equal((Number, MapGrid.CentreOf(new(8, -2))), (Map.PMapNum, First.ways[^1].EndPos));
    }

    [Theory]
    [InlineData(SmallMapKind.Lord, 2), InlineData(SmallMapKind.Stage, 0)]
    public void While_the_player_is_away_only_a_lords_fight_is_fought_out(SmallMapKind kind, int reports)
    {
        Challenge(kind, Weak, 1, 2);
        // Turns the number of new reports into the total to expect after the restart.
        reports += Player.Instance.BattleLogList.Count;
        Map.RequestTrack(1, Guard(1).moveKey);
        Map.RequestTrack(2, Guard(2).moveKey);
        RoundTrip();
        server.Game.Do(_ => Server.Roles.Leave(lord.Session!));
        server.Game.Skip(TimeSpan.FromMinutes(1));
        // This holds for both kinds, because a stage is given up and a lord's fight is over within
        // the minute. Only the number of reports tells them apart.
        Assert.Null(server.Game.SmallMaps.Of(lord));
        Restart();
        Assert.Equal(reports, Player.Instance.BattleLogList.Count);
    }

    [Fact]
    public void A_second_snapshot_leaves_troops_and_fight_spots_alone()
    {
        Challenge(SmallMapKind.Lord, Strong, 1, 2, 3);
        PlayUntil(() => Map.fightBattlePosS.Count > 0, Attack);
        var before = (Map.allTroops.Count, Map.headInfos.Count);
        GameMgr.Ask("CSLogic_PFAllMapInfo", Number);
        RoundTrip();
        Wait(0.1f);
        // Counts the nodes on the map and not the entries of allTroops, since a troop made twice
        // would still have one entry under its key.
        Assert.Equal(before, (Map.TroopSlib.Children.Count(troop => troop.Get<CityFightTroops>() is { TryDestroy: false }), Map.headInfos.Count));
        var battles = Map.fightBattlePosS.SelectMany(spot => spot.battleMsgs).ToList();
        // Assert.All passes on an empty list, so the next checks need at least one battle to mean
        // anything.
        Assert.NotEmpty(battles);
        // A battle has to point to the troop object the map holds, and that object stays hidden
        // while its fight spot stands for it.
        Assert.All(battles, battle => Assert.Equal((Map.TroopOf(battle.Attacker), false), (battle.AttackTroops, battle.AttackTroops!.Node.Active)));
        Assert.All(battles, battle => Assert.Equal(1, MapGrid.Steps(battle.AttackPos, battle.OtherPos)));
    }

    [Fact]
    public void A_troop_that_is_pushed_beside_a_guard_hurries_there_and_takes_the_room_for_its_badge()
    {
        Challenge(SmallMapKind.Stage, Weak, 1);
        var place = Guard(1).Pos + new System.Numerics.Vector2(-40, 10);
        Push("FightExpeditionRoundDate", (long)lord.Id, 1, 2, 3, 4, 5, 0L, 1, 2, 3, 4, 5);
        Push("PFFightSmooth", (long)lord.Id, 1, place, ArmyMoveBaseWayInfo.RightUp);
        Wait(6);
        Assert.Equal((place, TroopState.Standing, ArmyMoveBaseWayInfo.RightUp), (First.Pos, First.TroopState, First.NowDir));
        // Two troops this close have room for one badge. The lord's own troop gets it and the
        // guard gives way.
        Assert.Equal((false, true), (First.IsCrowdedOut, Guard(1).IsCrowdedOut));
    }

    [Fact]
    public void A_guards_pane_shows_its_soldiers_and_leads_to_the_attack()
    {
        Challenge(SmallMapKind.Stage, Weak, 1);
        Panels.OpenPanel<NewFieldAiInfoPanel>("", Guard(2));
        RoundTrip();
        Wait(1);
        Assert.Equal(Guard(2).GetSoilderCount(), NewFieldAiInfoPanel.instance!.data!.MaxSoilderCount);
        Tap(NewFieldAiInfoPanel.instance.AttackBtn.Node);
        Wait(1);
        // The attack button only makes the map wait for a choice of troop. Tapping the first head
        // makes that choice and sends the order.
        Tap(Map.headInfos[0].HeadObj.Need("HeadImg"));
        RoundTrip();
        Assert.Equal((false, Guard(2)), (Map.IsChoosTroopState, First.TracketTarget));
    }

    [Fact]
    public void A_map_whose_fight_is_over_closes_and_a_second_start_is_refused()
    {
        // The server has no fight for this lord yet, so its answer has to close the panel again.
        Panels.OpenPanel<PFightPanel>("", Number, (int)SmallMapKind.Lord);
        RoundTrip();
        Assert.Null(PFightPanel.instance);

        Challenge(SmallMapKind.Stage, Weak, 1);
        Challenge(SmallMapKind.Lord, Strong, 2);
        Assert.Equal(SmallMapKind.Stage, server.Game.SmallMaps.Of(lord)!.Kind);
        Assert.Null(lord.InBattle(2));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_editor_makes_changes_removes_and_saves_items_but_only_for_developers(bool isDeveloper)
    {
        Settings.Set(CityFightPanel.EditorSetting, isDeveloper);
        Challenge(SmallMapKind.Stage, Weak, 1);
        System.Numerics.Vector2 At(int x, int y) => Map.TroopSlib.ToScreen(MapGrid.CentreOf(new(x, y)));
        // Control makes an item: 3 is pressed without it and stays empty, 4, 5 and 6 get one, and
        // the second press on 6 adds none. Of the right clicks below only the one with Control
        // removes, so 5 goes and 4 and 6 are left.
        foreach (var (x, held) in new[] { (3, Held.None), (4, Held.Control), (5, Held.Control), (6, Held.Control), (6, Held.Control) })
        {
            stage.Press(At(x, 0), held: held);
            stage.Release();
            stage.Advance();
        }
        stage.PressRight(At(4, 0));
        stage.PressRight(At(5, 0), Held.Control);
        stage.Advance();
        Assert.Equal(isDeveloper ? [4, 6] : [], Map.mapItems.Select(item => item.AbsPos.X));
        if (!isDeveloper)
            return;

        // These go to the item at 6. "x" and the three sizes are not taken: its saved line differs
        // from the other one only by 7, -7 and 2.
        foreach (var (field, text) in new[] { ("Type", "x"), ("AiType", "7"), ("Pos", "(-7, 2)"), ("Size", "2 3 4") })
        {
            Tap(Map.skin.Need($"MapEditor/Editor/{field}InputField"));
            stage.Press(Key.SelectAll);
            stage.Type(text);
            stage.Advance();
        }
        Tap(Map.skin.Need("MapEditor/SaveBtn"));
        // Compared byte for byte, so a byte order mark or a line break at the end would fail.
        Assert.Equal("0_1_0_4_0_1_1_\n0_1_7_-7_2_1_1_"u8.ToArray(), File.ReadAllBytes(Path.Combine(LoadRes.GetStreamingAssetsPath(), "PFMap.txt")));
    }
}
