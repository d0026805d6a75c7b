/*
 * Plays whole sieges of a town and a pass through the messages a client sends and receives. Begin
 * starts the siege, Enter brings troops in and returns the map as the client sees it, March and
 * Conquer move them, and Pass lets the server act. Pushes are read field by field from a cursor,
 * so unused fields must be read too, in their order. Results are checked in the pushes and in the
 * server's own state: holder, troops, merits, mails and logs.
 */
using System.Numerics;
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Server.Tests;

public sealed class SiegeTests : SiegeRun
{
    /// <summary>
    /// The parts of a tuple are evaluated from left to right, which is the order of the fields in
    /// the push. Reordering them would read the wrong bytes.
    /// </summary>
    static (TroopsMoveKey Troop, int State, Vector2 Place) PlaceIn(ProtocolBytes push) => (TroopsMoveKey.Read(push), push.GetInt(), push.GetPoint());

    static BattleMarch MarchIn(List<ProtocolBytes> news)
    {
        // Takes the newest push, as an order can follow an older march. Key and number before the
        // state are read just to get past them, and a way follows only where the state is
        // marching.
        var push = Bodies(news, "SCPart_CityFightTroopsMoveInfo").Last();
        TroopsMoveKey.Read(push);
        push.GetFloat();
        Assert.Equal(TroopState.Marching, push.GetInt());
        return BattleMarch.Read(push);
    }

    [Fact]
    public void A_lord_takes_the_gate_holds_the_centre_and_gets_the_town_in_the_end()
    {
        Begin();
        var map = Enter(game, Town, 1, 2);
        Assert.Equal((own, enemy, 300, 300), (map.First.unionId, map.Second.unionId, map.BottomCapacity, map.UpCapacity));
        // As the client sees it: two garrisons, hostile with relation -1, at the two gates, then
        // the two troops of the lord with relation 0 in their fortress.
        Assert.Equal(
            [(3, -1, LowerGate), (3, -1, UpperGate), (1, 0, Fortress), (1, 0, Fortress)],
            map.Troops.Select(troop => (troop.asc, troop.relation, MapGrid.CellAt(troop.serverPos))));
        Assert.Equal(new(SiegeMap.GarrisonKind, 1, 1), map.Troops[0].aiKey);
        Assert.Equal(["SCPart_CityFightOccuInfo", "SCPart_CFAllDefendTroop", "SCLogic_GetNPNBack"], News().Select(message => message.GetName()));

        // The order names the centre, but the way ends at the lower gate, where a garrison stands
        // in between.
        Assert.Equal(MapGrid.CentreOf(LowerGate), MarchIn(March(1, Centre)).Ways[^1].EndPos);
        Pass(32);
        var spot = Assert.Single(Bodies(News(), "SCPart_CFFightBattelInfo"));
        // Four numbers come before the meeting in this push; in the fight's push below there are
        // two, the second being the id of the fight.
        Ints(spot, 4);
        var meeting = SiegeMeeting.Read(spot);
        Assert.Equal(new(Troop(1).Key, new(4, 0), new(0, 1), LowerGate), meeting);

        Pass(5);
        var shown = Assert.Single(Bodies(News(), "SCPart_CFFightInfo"));
        var fight = Ints(shown, 2)[1];
        Assert.Equal(meeting, SiegeMeeting.Read(shown));
        // The garrison has lost, but it is counted until the client reports that it has shown the
        // fight.
        Assert.Equal(2, Garrisons());
        game.Send("CSLogic_CFFightOver", 0ul, Town, fight);
        var aftermath = News();
        // The winner is first told to be outside, then inside the gate it has taken.
        Assert.Equal([TroopState.Afield, TroopState.Sheltered], Bodies(aftermath, "SCPart_CityFightTroopsPosState").Select(push => PlaceIn(push).State));
        Assert.Equal(new(0, 1), TroopsMoveKey.Read(Assert.Single(Bodies(aftermath, "SCPart_CFRemoveTroops"))));

        // Three seconds are for the move into the gate, the rest is the time the centre must be
        // held.
        Pass(3 + SiegeMap.SecondsToOccupy);
        var holding = News();
        Assert.Equal((Troop(1).Key, TroopState.Sheltered, MapGrid.CentreOf(LowerGate)), PlaceIn(Assert.Single(Bodies(holding, "SCPart_CityFightCloseMove"))));
        Assert.Single(Bodies(holding, "SCPart_CFDefendTroop"));
        Assert.Equal(
            [(own, SiegeOccupation.Running), (own, SiegeOccupation.Occupied)],
            Bodies(holding, "SCPart_CityFightOccuInfo").Select(SiegeOccupation.Read).Select(told => (told.UnionId, told.State)));
        // Occupying does not change the holder yet; the place changes hands when the siege ends.
        Assert.Equal(Realm.Nobody, Holder());
        Assert.True(Map().Siege.Merits[0].Defence > 0);

        Pass(Sieges.Duration.TotalSeconds);
        game.Hear("SCLogic_CloseCFPanel");
        Assert.Equal((own, TroopState.Home), (Holder(), Troops.StateOf(Player(), 1)));
        // The upper bound, one short of 3 * Strong, demands that the fight has cost soldiers.
        Assert.InRange(Player().HeroesOf(1).Sum(hero => hero.SoldierCount), 2 * Strong, 3 * Strong - 1);
        var place = tables.landFaces[0];
        // Nobody held the town before, so the gift of the first capture is added to the best
        // reward of the winners.
        Assert.Equal(
            PlaceRewards.Tiers(place)[0].Won.Concat(PlaceRewards.FirstCapture(place)).Sum(prop => prop.PropCount), Player().Mails[^1].Gift.Sum(prop => prop.PropCount));
    }

    [Fact]
    public void A_pass_is_taken_from_the_garrisons_on_both_sides_of_its_one_gate()
    {
        // Unlike in the town, Conquer alone leaves no garrison here, since both stand at the same
        // gate.
        Begin(Gorge);
        Enter(game, Gorge, 1);
        Conquer(Gorge);
        Assert.Equal(0, Garrisons(Gorge));
    }

    [Theory]
    [InlineData(12, -6)]
    [InlineData(18, -6)]
    [InlineData(16, 2)]
    public void A_new_order_goes_on_from_the_very_point_where_the_troop_is(int x, int y)
    {
        Begin();
        Enter(game, Town, 1);
        March(1, Centre);
        // 4.5 seconds into the march the troop is on its way, and the new way must start there,
        // within 0.1, and not at a cell it has passed or not yet reached.
        Pass(4.5);
        var before = Troop(1).Place;
        var march = MarchIn(March(1, new(x, y)));
        Assert.InRange(Vector2.Distance(before, march.Ways[0].StartPos), 0, 0.1);
        // Arrival is checked to a tenth of a second. A way of 12 at a speed of 2 would take 6
        // seconds: still marching at 5.9, there at 6.1.
        Pass(march.Ways.Sum(way => way.WayLen) / Troop(1).Speed - 0.1);
        Assert.True(Troop(1).IsMarching);
        Pass(0.2);
        Assert.Equal([new(x, y)], Troop(1).Way);
    }

    [Fact]
    public void Who_marches_through_the_city_meets_the_far_garrison_and_never_stops_between_the_gates()
    {
        Begin();
        Enter(game, Town, 1);
        Conquer();
        March(1, new(-10, 0));
        Pass(3);
        // The troop is between the gates, where a halt is not granted. Reading the news afterwards
        // makes sure the request was handled before time goes on.
        game.Send("CSLogic_CFCloseMove", 0ul, Town, 1);
        News();
        Pass(30);
        Assert.Equal((UpperGate, 0), (Troop(1).Cell, Garrisons()));
    }

    /// <summary>
    /// The cells lie off the ground or have no way to them. int.MinValue has no positive
    /// counterpart, so it also tests that arithmetic on coordinates does not overflow. Troop 2 was
    /// not brought along, whatever its goal.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 20, "{没有通往那里的路}")]
    [InlineData(1, 30, 30, "{没有通往那里的路}")]
    [InlineData(1, int.MinValue, 0, "{没有通往那里的路}")]
    [InlineData(1, -21, 6, "{没有通往那里的路}")]
    [InlineData(2, 10, 0, "{这支队伍不在战场上}")]
    public void An_order_that_cannot_be_obeyed_gets_a_tip(int troop, int x, int y, string tip)
    {
        Begin();
        Enter(game, Town, 1);
        game.Send("CSLogic_CFRequestTroopsMove", 0ul, troop, Town, x, y);
        Assert.Equal(tip, game.HearTip());
        Assert.False(Troop(1).IsMarching);
    }

    /// <summary>
    /// In turn: a place without a siege of the union, no troops, the same troop twice, one that is
    /// already out, and one without a commander. Troop 2 would be fit in the last two, yet it must
    /// stay home because its companion is not.
    /// </summary>
    [Theory]
    [InlineData(Gorge, new[] { 2 }, "{这里没有你的联盟参加的争夺战}")]
    [InlineData(Town, new int[0], "{请选择出战的队伍}")]
    [InlineData(Town, new[] { 2, 2 }, "{请选择出战的队伍}")]
    [InlineData(Town, new[] { 2, 1 }, "{队伍不在城内无法出战}")]
    [InlineData(Town, new[] { 2, 3 }, "{没有统帅}")]
    public void An_entry_is_refused_whole(int place, int[] troops, string tip)
    {
        Begin();
        Enter(game, Town, 1);
        game.Send("CSLogic_JoinCityFight", [0ul, place, troops.Length, .. troops.Cast<object>()]);
        Assert.Equal(tip, game.HearTip());
        Assert.Equal(TroopState.Home, Troops.StateOf(Player(), 2));
    }

    [Fact]
    public void A_beaten_troop_marches_home_and_only_there_takes_new_soldiers()
    {
        Arm(Weak);
        // These 500 wait in the city to fill the troop up later, so a refusal cannot come from a
        // lack of soldiers.
        Change(lord => lord.Soldiers = [new() { SoldierT = 1, SoldierLv = 1, SoldierState = (int)SoldierState.Ready, SoldierCount = 500 }]);
        Begin();
        Enter(game, Town, 1);
        March(1, Centre);
        Pass(45);
        // After the defeat the troop gets a march to the fortress without an order from the lord.
        Assert.Equal(MapGrid.CentreOf(Fortress), MarchIn(News()).Ways[^1].EndPos);
        game.Send("CSLogic_CFRequestTroopsMove", 0ul, 1, Town, Meadow.X, Meadow.Y);
        Assert.Equal("{队伍正在撤回}", game.HearTip());
        game.Send("CSLogic_HeroAddSoldier", 0ul, 1, 1, 1, 1, 500);
        Assert.Equal("{队伍在城外，回城后才能调整}", game.HearTip());

        Pass(35);
        var recovered = Troop(1).Soldiers;
        // Some of the wounded are well again on arrival, but fewer than set out.
        Assert.InRange(recovered, 1, 3 * Weak - 1);
        game.Send("CSLogic_HeroAddSoldier", 0ul, 1, 1, 1, 1, 500);
        var soldiers = Bodies(News(), "SCPart_CityFightSoilderInfo")[^1];
        TroopsMoveKey.Read(soldiers);
        // The same request that was refused on the way is granted in the fortress, and all 500 are
        // added.
        Assert.Equal(recovered + 500, CityFightSoilderInfo.Read(soldiers).SoilderCount);

        // In the fortress soldiers may be added, but heroes may not be taken out, and the troop
        // cannot be sent to the field: it still belongs to the siege.
        game.Send("CSLogic_TroopsRemoveHero", 0ul, 2);
        Assert.Equal("{队伍在城外，回城后才能调整}", game.HearTip());
        Order(1, Field.Home with { X = Field.Home.X + 3 });
        Assert.Equal("{你的队伍正在另一处战场}", game.HearTip());
    }

    [Fact]
    public void A_draw_goes_on_at_its_spot_until_the_troop_is_called_home()
    {
        Arm(Even);
        Begin();
        Enter(game, Town, 1);
        March(1, Centre);
        Pass(38);
        var spots = Bodies(News(), "SCPart_CFFightBattelInfo").ConvertAll(push => push.GetInt());
        // Demands exactly two pushes with one id: after a draw the meeting goes on instead of a
        // new one starting.
        Assert.Equal([spots[0], spots[0]], spots);

        // After a new login the client is led back to the battle and told of the spot again, with
        // the same id.
        ComeBack();
        Assert.Equal(Town, game.HearLogic("SCLogic_GoAheadInCityFight").GetInt());
        Assert.Equal(TroopState.Stalemate, Look(game).Troops[^1].troopState);
        Assert.Equal(spots[0], Assert.Single(Bodies(News(), "SCPart_CFFightBattelInfo")).GetInt());

        game.Send("CSLogic_CFTroopsBackHome", 0ul, Town, 1);
        Assert.Equal(spots[0], Assert.Single(Bodies(News(), "SCPart_CFFightBattelOver")).GetInt());
        var left = Troop(1).Soldiers;
        Pass(10);
        // Ten seconds later the count is the same and the troop is marching, so calling it home
        // has ended the fighting.
        Assert.Equal((left, true), (Troop(1).Soldiers, Troop(1).IsMarching));
    }

    [Fact]
    public void Two_lords_share_the_battle_and_the_later_one_takes_the_centre_through_the_other_gate()
    {
        using var bea = Play("Bea");
        // Bea's own union takes the place of the invented enemy. This must happen before Begin,
        // which sets up the two sides.
        enemy = Found("Bea");
        Arm(5 * Strong, "Bea");
        Begin();
        Enter(game, Town, 1);
        Conquer();
        // For Bea the garrison that is left and Ada's troop are both hostile; her own troop comes
        // last.
        Assert.Equal([-1, -1, 0], Enter(bea, Town, 1).Troops.Select(troop => troop.relation));
        Assert.Equal(-1, Assert.Single(CityFightTroopsBaseData.ReadList(game.HearLogic("SCLogic_CFListTroopsInfo"))).relation);

        // Her troop 1 is to follow Ada's troop 1, which holds the lower gate, so she comes through
        // the city.
        bea.Send("CSLogic_CFTrakOther", 0ul, Town, 1, Player().Id, 1);
        News(bea);
        Pass(70 + SiegeMap.SecondsToOccupy);
        var last = Bodies(News(), "SCPart_CFFightBattelInfo")[^1];
        Ints(last, 4);
        // The mirror image of the first fight: the attacker stands at (-4, 0) before the upper
        // gate.
        Assert.Equal(new(Troop(1, "Bea").Key, new(-4, 0), Troop(1).Key, UpperGate), SiegeMeeting.Read(last));

        // Bea has five times the soldiers and so wins; what remains is to hold the centre until
        // the end.
        March(1, Centre, client: bea);
        Pass(Sieges.Duration.TotalSeconds);
        Assert.Equal(enemy, Holder());
        Assert.Equal(PlaceRewards.Tiers(tables.landFaces[0])[0].Lost.Select(prop => prop.PropCount), Player().Mails[^1].Gift.Select(prop => prop.PropCount));
    }

    [Fact]
    public void Who_leaves_has_their_troops_back_and_keeps_their_points()
    {
        Begin();
        Enter(game, Town, 1);
        March(1, Centre);
        Pass(37);
        Assert.Equal(TroopState.Fighting, Map().StateOf(Troop(1)));
        // She leaves in the middle of a fight. The troop can be changed at once, and its kills are
        // still there when she enters again.
        game.Send("CSLogic_QuitCityFight", 0ul, Town);
        game.Hear("SCLogic_CloseCFPanel");
        Assert.Null(Player().WhyNotChange(1));
        Assert.InRange(Assert.Single(Enter(game, Town, 1).Scores).Kills, 300, 400);
    }

    [Fact]
    public void Who_comes_over_from_the_enemy_begins_anew()
    {
        Begin();
        // The merits were earned for the enemy union, so entering for the own one starts both
        // scores at 0.
        Map().Siege.Merits = [new() { Lord = Player().Id, Union = enemy, Kills = 200, Defence = 900 }];
        var score = Assert.Single(Enter(game, Town, 1).Scores);
        Assert.Equal((0, 0), (score.Kills, score.Defence));
    }

    [Fact]
    public void After_a_restart_troops_are_home_with_their_losses_and_the_siege_goes_on_from_its_garrisons()
    {
        Begin();
        Enter(game, Town, 1);
        March(1, Centre);
        Pass(50);
        // Taken before the restart, since the troop on the map is gone afterwards. Lightly wounded
        // soldiers are well again at home, hence the sum below.
        var summary = Troop(1).Summary();
        Assert.Equal(1, Garrisons());

        Restart(TimeSpan.FromSeconds(10));
        ComeBack();
        Assert.DoesNotContain("SCLogic_GoAheadInCityFight", game.HearUntil("SCLogic_OpenMainPanel"));
        var map = Enter(game, Town, 1);
        // 50 seconds played and 10 away make 60 off the duration. The felled garrison is back, so
        // there are two again.
        Assert.Equal((2, (long)Sieges.Duration.TotalSeconds - 60), (Garrisons(), map.SecondsLeft));
        Assert.Equal(summary.SoilderCount + summary.MinorWoundCount, Troop(1).Soldiers);

        Conquer();
        // The siege runs out during the hour away. What was conquered before the restart still
        // counts when it is settled.
        Restart(TimeSpan.FromHours(1));
        Pass(1);
        Assert.Equal(own, Holder());
    }

    /// <summary>
    /// The own union is PlayerBottom whether it attacks or holds. A holder keeps the place when
    /// System owns the centre too; it is lost to PlayerUp alone.
    /// </summary>
    [Theory]
    [InlineData(false, PlayerBottom, "{攻下了}")]
    [InlineData(false, PlayerUp, "{未能攻下}")]
    [InlineData(true, PlayerBottom, "{守住了}")]
    [InlineData(true, CityFightAscription.System, "{守住了}")]
    [InlineData(true, PlayerUp, "{失守}")]
    public void A_union_reads_in_its_log_what_the_siege_has_changed(bool holds, CityFightAscription winner, string outcome)
    {
        server.Game.Do(all => all.Realm.SetHolder(Town, holds ? own : Realm.Nobody));
        Begin();
        // The winner is set by hand, as only the wording in the log is of interest here.
        Map().Siege.Owner = winner;
        Pass(Sieges.Duration.TotalSeconds);
        Assert.EndsWith(outcome, server.Game.Unions.Find(own)!.Log[^1]);
    }

    [Fact]
    public void Who_has_felled_the_most_gets_the_best_reward_of_the_side()
    {
        using var bea = Play("Bea");
        server.Game.Do(all => all.Unions.Admit(all.Unions.Find(own)!, Player("Bea")));
        Begin();
        // Ada has 200 kills and 900 points for defence, Bea 300 kills and none. Bea still gets the
        // first tier, so kills decide the rank.
        Map().Siege.Merits = [new() { Lord = Player().Id, Union = own, Kills = 200, Defence = 900 }, new() { Lord = Player("Bea").Id, Union = own, Kills = 300 }];
        Pass(Sieges.Duration.TotalSeconds);
        var tiers = PlaceRewards.Tiers(tables.landFaces[0]);
        Assert.Equal(
            new[] { tiers[1], tiers[0] }.Select(tier => tier.Lost[0].PropCount), new[] { Player(), Player("Bea") }.Select(lord => lord.Mails[^1].Gift[0].PropCount));
        Assert.Contains("{击杀积分}: 200\n{驻守积分}: 900\n", Player().Mails[^1].Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Invented_lords_take_the_place_only_when_a_player_has_entered(bool enters)
    {
        // This row lets invented lords appear in the siege, which they win against a player who
        // does nothing.
        AddRow(new(SiegeMap.LordKind, 1, 1));
        Begin();
        if (enters)
            Enter(game, Town, 1);
        Pass(Sieges.Duration.TotalSeconds);
        Assert.Equal(enters ? enemy : Realm.Nobody, Holder());
        Assert.Null(server.Game.Sieges.At(Town));
    }

    [Fact]
    public void A_union_that_is_dissolved_ends_its_siege()
    {
        Begin();
        Enter(game, Town, 1);
        Conquer();
        server.Game.Do(all => all.Unions.Dissolve(all.Unions.Find(own)!));
        game.Hear("SCLogic_CloseCFPanel");
        // The union had conquered the centre, but it is gone, so the town falls to nobody and the
        // troops go home.
        Assert.Equal((Realm.Nobody, TroopState.Home), (Holder(), Troops.StateOf(Player(), 1)));
        Assert.Null(server.Game.Sieges.At(Town));
        Assert.Equivalent(PlaceRewards.Tiers(tables.landFaces[0])[0].Lost, Player().Mails[^1].Gift, strict: true);      // what they did is paid all the same
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whose_enemy_is_dissolved_has_won_where_anybody_has_fought(bool isEnemys)
    {
        server.Game.Do(all => all.Realm.SetHolder(Town, isEnemys ? enemy : Realm.Nobody));
        Begin();
        Enter(game, Town, 1);
        Map().Siege.Merits = [new() { Lord = Player().Id, Union = own, Kills = 200 }];
        // A second siege against the same enemy in which nobody has fought. It ends with the union
        // too, but brings no victory: the pass stays without a holder.
        Begin(Gorge);
        server.Game.Do(all => all.Unions.Dissolve(all.Unions.Find(enemy)!));
        Assert.Equal((own, Realm.Nobody), (Holder(), Holder(Gorge)));
        var mail = Player().Mails[^1];
        Assert.StartsWith("{mail.siege.won}", mail.Text);
        // Gold belongs to the first capture, so it is missing when the town was taken from the
        // enemy.
        Assert.Equal(!isEnemys, mail.Gift.Exists(prop => prop.PropId == PropIds.Gold));      // of the first capture
        // Two sieges have ended, but one line in the log ends this way.
        Assert.Single(server.Game.Unions.Find(own)!.Log, line => line.EndsWith(Unions.Gone));
    }
}
