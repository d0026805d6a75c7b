/*
 * Plays attacks on the map's enemies from order to aftermath, with a real client on a server whose
 * clock the tests move. The constructor fills the tables, restarts, logs in and opens the map; a
 * test then calls Arm, which gives the lord two troops, and March, which orders one out and passes
 * the time until it arrives. HearFight decodes the fight that follows, and Watch also reports it
 * as shown, which is when the result takes effect. Messages are consumed as they are heard, so the
 * order of the Hear calls matters as much as that of the orders.
 */
namespace Marrowgate.Server.Tests;

public sealed class EnemyTests : FieldServerTests
{
    /// <summary>
    /// Results as the fight message carries them, seen from one side: a victory for one is a defeat
    /// for the other with the sign turned, while a draw is 3 for both.
    /// </summary>
    const int Won = 1, Lost = -1, Undecided = 3;
    /// <summary>Soldiers for each hero. The enemies' heroes lead a hundred.</summary>
    const int Strong = 1000, Even = 100, Weak = 50;

    sealed record Shown(ulong Id, Vector2Int Cell, int Troop, int Result, int Rounds, int Left, int EnemyLeft);

    /// <summary>Two troops of heroes who are just like the enemies'. The first fortress and the first leader have two troops.</summary>
    public EnemyTests()
    {
        tables.SoldierInfoDic["1_1"] = new() { type = 1, level = 1, movement_speed = 80, attack = 10, defense = 10, health = 10 };
        // Only 11 and 12 have a key that ends in 2, and that gives them their second troop. Each
        // troop has three heroes with 100 soldiers, 300 in all; the hero numbers for id 11 are
        // 111, 112 and 113.
        foreach (var key in new BTAIKey[] { new(11, 1, 1), new(11, 1, 2), new(12, 1, 1), new(12, 1, 2), new(13, 1, 1), new(13, 2, 1), new(16, 5, 1), new(16, 1, 1) })
        {
            tables.btAiInfosDic[key] = new()
            {
                aiKey = key, soldLv = 1, soldNum = Even, heroLv = 1, name = "{流寇}",
                bTAiHeroInfos = [.. Enumerable.Range(1, 3).Select(place => new BTAiHeroInfo { heroNum = 10 * key.id + place, Pos = place, soldType = 1 })],
            };
        }
        Restart(TimeSpan.Zero);
        game = Play();
        Change(lord => (lord.Buildings[0].Level, lord.TroopCount) = (5, 2));
        OpenMap();
    }

    Enemy Rebel => First(EnemyKind.Rebel);
    /// <summary>
    /// Looks the enemy up anew on each call, so after a restart it comes from the present game and
    /// not from the one that has ended. Throws if the lord has no enemy of that kind.
    /// </summary>
    Enemy First(int kind) => Player().Enemies.First(enemy => enemy.Kind == kind);
    int State(int troop) => Troops.StateOf(Player(), troop);

    void Arm(int soldiers) => Change(lord => lord.Heroes = TwoTroops(soldiers));

    /// <summary>
    /// Needed before a march can be followed: a client whose map is closed isn't sent the messages
    /// SCLogic_TroopsCreateMove and SCLogic_CloseMove.
    /// </summary>
    void OpenMap()
    {
        game.Send("CSLogic_RequestFieldItemsInfo", 0ul);
        game.Hear("SCLogic_SourcesInfoBack");
    }

    /// <summary>The names of all that has come until the server has answered what was asked so far.</summary>
    List<string> News()
    {
        game.Send("CSLogic_GetNPN", 0ul);
        return game.HearUntil("SCLogic_GetNPNBack");
    }

    /// <summary>
    /// Leaves the troop at its goal with the fight begun but not yet heard. If the attack is
    /// hopeless, the server asks first, and the troop must still be at home until the client
    /// agrees. The hundredth of a second on top keeps rounding from stopping the clock just short
    /// of the arrival.
    /// </summary>
    void March(int troop, Enemy enemy, bool isHopeless = false)
    {
        Order(troop, enemy.Cell);
        if (isHopeless)
            Assert.Contains("两倍", game.Agree(before: () => Assert.Equal(TroopState.Home, State(troop))));
        game.Hear("SCLogic_TroopsCreateMove");
        Pass((Player().OutingOf(troop)!.End!.Value - server.Game.Clock.Now).TotalSeconds + 0.01);
    }

    /// <summary>
    /// Reads the message strictly in its order: the fight's id, three numbers with the cell in the
    /// last two, then the attacker's side and the enemy's. A side ends with five numbers for each
    /// round, and the last but one of the final round is what is left of its soldiers: after 3
    /// rounds, number 14 of 15. Both sides must agree on the rounds and have opposite results, or
    /// both a draw.
    /// </summary>
    Shown HearFight()
    {
        var message = game.HearLogic("SCLogic_FightRoundDate");
        var (id, head) = (message.GetULong(), Ints(message, 3));
        (ulong Lord, int Troop, int Result, int Rounds, int Left) Side()
        {
            var (lord, troop, _, numbers) = (message.GetULong(), message.GetInt(), message.GetString(), Ints(message, 6));
            return (lord, troop, numbers[4], numbers[5], Ints(message, 5 * numbers[5])[^2]);
        }
        var (own, other) = (Side(), Side());
        Assert.Equal((Player().Id, 0ul, own.Rounds, own.Result == Undecided ? Undecided : -own.Result), (own.Lord, other.Lord, other.Rounds, other.Result));
        return new(id, new(head[1], head[2]), own.Troop, own.Result, own.Rounds, own.Left, other.Left);
    }

    /// <summary>
    /// The report at the end makes the server book the result. A test that wants to see the state
    /// before that calls HearFight and sends the report itself.
    /// </summary>
    Shown Watch(int result)
    {
        var fight = HearFight();
        Assert.Equal(result, fight.Result);
        game.Send("CSLogic_FightActionOver", 0ul, fight.Id);
        return fight;
    }

    (int Troop, long Seconds) HearQueue()
    {
        // A troop that begins to wait is announced with 60 seconds, and one that leaves the queue
        // with 0.
        var entry = game.HearLogic("SCLogic_OneFightBattleInfoBack");
        return (entry.GetInt(), entry.GetLong());
    }

    /// <summary>The enemy's pane: full strength, and of each troop its row's id, its soldiers and its state.</summary>
    (int Most, List<(int Id, int Soldiers, int State)> Troops) LookAt(Enemy enemy)
    {
        game.Send("CSLogic_GetAiTroopsInfo", 0ul, enemy.Kind, enemy.Cell.X, enemy.Cell.Y);
        var info = game.HearLogic("SCLogic_AiInfoBack");
        var (most, _, count) = (info.GetInt(), info.GetString(), info.GetInt());
        // Of the 20 numbers for a troop, 5, 10 and 15 are its three heroes' soldiers, counted from
        // 0. ToList is needed here: Select reads nothing until it is run through, and the stamina
        // below comes after the troops in the same message.
        var troops = Enumerable.Range(0, count).Select(_ => Ints(info, 20)).Select(troop => (troop[2], troop[5] + troop[10] + troop[15], troop[19])).ToList();
        if (count > 0)
            Assert.Equal(enemy.Stamina, Ints(info, 2 * info.GetInt() + 1)[^1]);
        return (most, troops);
    }

    [Fact]
    public void Nothing_follows_from_a_victory_until_it_has_been_shown()
    {
        Arm(Strong);
        Assert.Equal(Enemies.AtTheGate, Rebel.Number);
        March(1, Rebel);
        var end = game.HearLogic("SCLogic_CloseMove");
        Assert.Equal((1, TroopState.Fighting, MapGrid.CentreOf(Rebel.Cell), 1), (end.GetInt(), end.GetInt(), end.GetPoint(), end.GetInt()));
        var fight = HearFight();
        // The price of 5 stamina is paid by now, though the victory itself is still withheld: the
        // pane goes on showing 300 soldiers, and there is no battle report.
        Assert.Equal((Rebel.Cell, Won, 95), (fight.Cell, fight.Result, Player().Stamina));
        Assert.Equal([(1, 300, 1)], LookAt(Rebel).Troops);
        Assert.Empty(Player().Battles);

        game.Send("CSLogic_FightActionOver", 0ul, fight.Id);
        // The same report again must change nothing, so one battle and one deed are expected
        // below.
        game.Send("CSLogic_FightActionOver", 0ul, fight.Id);
        Assert.Equal(1, Ints(game.HearLogic("SCLogic_OneRebelsInfoBack"), 10)[^1]);
        Assert.Contains("SCLogic_GetNewProp", News());
        Assert.Equal((TroopState.Standing, 1, 1), (State(1), Player().Battles.Count, Player().Deeds["defeat"]));
        Assert.Equal(fight.Left, Player().HeroesOf(1).Sum(hero => hero.SoldierCount));
        Assert.All(Player().HeroesOf(1), hero => Assert.Equal(2, hero.HeroLv));
        Assert.Empty(LookAt(Rebel).Troops);

        // The next band comes to where the troop stands.
        Pass(60);
        Assert.Equal(0, Ints(game.HearLogic("SCLogic_OneRebelsInfoBack"), 10)[^1]);
        Order(1, Rebel.Cell);
        Watch(Won);
    }

    [Fact]
    public void A_newcomers_victory_always_leaves_wounded_for_the_hospital()
    {
        Change(lord => lord.TutorialChapter = 5);
        Arm(Strong);
        March(1, Rebel);
        for (int fight = 0; fight < 30; fight++)
        {
            var shown = HearFight();
            // Has to be read before the report is sent, while the outing still holds the fight.
            Assert.Contains(Player().OutingOf(1)!.Attack!.Fight!.Outcome.Attacker.Fighters, fighter => fighter.Wounded > 0);
            game.Send("CSLogic_FightActionOver", 0ul, shown.Id);
            News();
            Pass(60);
            Arm(Strong);
            // An attack on rebels costs 5, so 100 would last for twenty of the thirty fights.
            Change(lord => lord.Stamina = 100);
            Order(1, Rebel.Cell);
        }
    }

    [Fact]
    public void A_leader_is_beaten_troop_by_troop_for_one_price_and_returns()
    {
        Arm(Strong);
        var leader = First(EnemyKind.Leader);
        // Exactly the price of one attack. The leader's two troops are fought one after the other
        // without a new order, and the stamina ends at 0, so the second fight is free.
        Change(lord => lord.Stamina = leader.Stamina);
        March(1, leader);
        Assert.Equal(leader.Cell with { Y = leader.Cell.Y - 1 }, Player().OutingOf(1)!.Target);
        Watch(Won);
        Watch(Won);
        Assert.Equal([leader.Number, 21, 1, 600, 0, 3600], Ints(game.HearLogic("SCLogic_OneBossInfoBack"), 6));
        Assert.Equal((0, 2), (Player().Stamina, Player().Battles.Count));
        Order(2, leader.Cell);
        Assert.Contains("不在这里", game.HearTip());

        Pass(3600);
        News();
        game.Send("CSLogic_BossFlushOkSure", 0ul, leader.Number);
        Assert.Equal([leader.Number, 21, 1, 600, 600, 0], Ints(game.HearLogic("SCLogic_OneBossInfoBack"), 6));
    }

    [Fact]
    public void A_beaten_leader_brings_every_ally_one_rare_gift()
    {
        Play("Bo").Dispose();
        server.Game.Do(all => all.Unions.Admit(all.Unions.Found(Player(), "Oak"), Player("Bo")));
        Arm(Strong);
        March(1, First(EnemyKind.Leader));
        Watch(Won);
        Watch(Won);
        News();
        // Reads the gifts from a restarted server, which shows that they were stored, also for Bo,
        // who was offline when the leader fell.
        Restart(TimeSpan.Zero);
        Assert.All([Player(), Player("Bo")], lord => Assert.Equal(GiftData.Rare, Assert.Single(lord.UnionGifts).Kind));
    }

    [Fact]
    public void A_beaten_troop_flees_and_what_it_has_cost_the_enemy_stays_lost_for_an_hour()
    {
        Arm(Weak);
        // Without this building no wounded soldier finds a bed, and the message about the losses
        // has to say so and end with the number of dead.
        Change(lord => lord.Buildings.RemoveAll(building => building.Type == (int)BuildTypeEnum.YiYuan));
        var fortress = First(EnemyKind.Fortress);
        March(1, fortress, isHopeless: true);
        var fight = Watch(Lost);
        var losses = game.HearTip();
        Order(1, new(8, -1));
        Assert.Contains("败退", game.HearTip());
        var beaten = Player().Battles[^1].Attacker.Fighters;
        Assert.Matches($"没有空床位.*: {beaten.Sum(fighter => fighter.Dead):N0}$", losses);
        Assert.DoesNotContain(beaten, fighter => fighter.Experience > 0);
        Assert.Equal(TroopState.Fleeing, State(1));
        Assert.InRange(fight.EnemyLeft, 1, 299);

        // Together with the 10 seconds below this is exactly the hour. Ten seconds before its end
        // the first troop still lacks what it lost; the second has not fought and shows its full
        // 300.
        Pass(3590);
        Assert.Equal([(1, fight.EnemyLeft, 0), (2, 300, 0)], LookAt(fortress).Troops);
        Assert.Equal(TroopState.Home, State(1));
        Pass(10);
        Assert.Equal([(1, 300, 0), (2, 300, 0)], LookAt(fortress).Troops);
    }

    [Fact]
    public void After_a_draw_troops_wait_in_the_queue_which_they_leave_before_they_fight_or_go_home()
    {
        Arm(Even);
        var leader = First(EnemyKind.Leader);
        March(1, leader);
        var first = Watch(Undecided);
        Assert.Equal((1, 60), HearQueue());

        game.Send("CSLogic_RequestFightEqualInfos", 0ul, 0, leader.Cell.X, leader.Cell.Y);
        var list = game.HearLogic("SCLogic_ResponseFightEqualInfo");
        // Each entry takes its parts from the message as it is made, in the order in which they
        // were written, so this sequence can be run through only once.
        var entries = Enumerable.Range(0, list.GetInt()).Select(_ => (Number: list.GetInt(), Name: list.GetString(), Numbers: Ints(list, 7), Seconds: list.GetLong()));
        Assert.Equal([(1, first.EnemyLeft, 0, 0), (1, first.Left, 1, 60), (2, 300, 0, 0)], entries.Select(entry => (entry.Number, entry.Numbers[4], entry.Numbers[6], entry.Seconds)).ToList());

        Pass(60);
        Assert.Equal((1, 0), HearQueue());
        Watch(Undecided);
        Assert.Equal((1, 60), HearQueue());
        game.Send("CSLogic_FightEvacuation", 0ul, 1);
        Assert.Equal((1, 0), HearQueue());
        game.Hear("SCLogic_TroopsCreateMove");
        // The leader's price of 20 was taken once, though the troop fought twice.
        Assert.Equal((TroopState.Marching, 80), (State(1), Player().Stamina));
    }

    [Fact]
    public void A_second_troop_that_wins_frees_the_one_that_waits()
    {
        Arm(Even);
        March(1, Rebel);
        Watch(Undecided);
        HearQueue();
        March(2, Rebel);
        Watch(Won);
        Assert.Equal((1, 0), HearQueue());
        // Twice the waiting time of the queue: if the first troop were still in it, it would fight
        // again and the state or the deeds would differ.
        Pass(120);
        Assert.Equal((TroopState.Standing, TroopState.Standing, 1), (State(1), State(2), Player().Deeds["defeat_rebel"]));
    }

    [Fact]
    public void Troops_that_arrive_together_fight_one_after_the_other()
    {
        Arm(Weak);
        // The clock stands still between the two orders, so both troops arrive together; the one
        // ordered first also fights first.
        Order(2, Rebel.Cell);
        game.Hear("SCLogic_TroopsCreateMove");
        March(1, Rebel);
        var first = HearFight();
        Assert.DoesNotContain("SCLogic_FightRoundDate", News());
        // A fight that is never reported as shown is closed by the server after a time that grows
        // with its rounds. For 10 rounds this waits 13 seconds.
        Pass(first.Rounds * 0.8 + 5);      // nobody says that it was shown
        var second = HearFight();
        Assert.Equal((2, 1), (first.Troop, second.Troop));
        Assert.True(second.EnemyLeft < first.EnemyLeft);
    }

    [Theory]
    [InlineData(Strong, 0)]
    [InlineData(Strong, 48)]
    [InlineData(Even, 48)]
    [InlineData(Weak, 48)]
    public void A_fight_outlasts_the_server_and_is_booked_once(int soldiers, int hoursAway)
    {
        Arm(soldiers);
        March(1, Rebel);
        // Taken before the restart, because the fight has not been reported and the lord is needed
        // to log in again.
        var (fight, lord) = (HearFight(), Player());
        Restart(TimeSpan.FromHours(hoursAway));
        game = Return(lord.AccountId, lord.Id);
        Assert.DoesNotContain("SCLogic_FightRoundDate", game.HearUntil("SCLogic_OpenMainPanel"));
        Pass(12);

        var reports = Player().Battles;
        Assert.Equal(fight.Left, reports[0].Attacker.Fighters.Sum(fighter => fighter.Left));
        Assert.Single(reports, report => report.Result != (int)FightResult.Undecided);
        Assert.Equal(reports[^1].Result == Won ? TroopState.Standing : TroopState.Home, State(1));
        // No soldier may vanish or be counted twice: for Strong, the 3,000 who set out must equal
        // those still with the heroes, the lightly wounded, and the wounded and dead of all
        // reports, including those of draws.
        Assert.Equal(3 * soldiers, Player().HeroesOf(1).Sum(hero => hero.SoldierCount + hero.MinorWoundCount)
            + reports.SelectMany(report => report.Attacker.Fighters).Sum(fighter => fighter.Wounded + fighter.Dead));
    }

    [Fact]
    public void An_attack_needs_stamina_that_no_other_is_promised_and_cannot_be_left_in_the_middle()
    {
        Arm(Strong);
        Change(lord => lord.Stamina = 9);
        Order(1, First(EnemyKind.Fortress).Cell);
        Assert.Contains("体力不足", game.HearTip());
        Order(1, Rebel.Cell);
        // The first order has promised 5 of the 9 stamina, so only 4 are free for this one.
        // Stopping troop 1 below releases the promise; troop 2 can then attack, and 4 remain.
        Order(2, Rebel.Cell);
        Assert.Contains("体力不足", game.HearTip());

        game.Send("CSLogic_RequestTroopStayThere", 0ul, 1);
        game.Hear("SCLogic_CloseMove");
        March(2, Rebel);
        game.Send("CSLogic_RequestTroopMoveBack", 0ul, 2);
        Assert.Contains("正在交战", game.HearTip());
        game.Send("CSLogic_FightEvacuation", 0ul, 2);
        Assert.Contains("正在交战", game.HearTip());
        game.Send("CSLogic_FightEvacuationAll", 0ul, 999, 999);
        Assert.Contains("没有等待", game.HearTip());
        Assert.Equal((4, TroopState.Standing, TroopState.Fighting), (Player().Stamina, State(1), State(2)));
    }

    [Fact]
    public void Rebels_come_and_go_but_none_leaves_while_a_troop_is_on_its_way()
    {
        Arm(Strong);
        var other = Player().Enemies.First(enemy => enemy is { Kind: EnemyKind.Rebel, Level: 2 });
        // Stops one second before the rebels are due to change. The 2 seconds after the order
        // cross that moment, and they stay because a troop is coming; as soon as it turns back
        // they are gone.
        Pass((other.ChangesAt!.Value - server.Game.Clock.Now).TotalSeconds - 1);
        Order(1, other.Cell);
        game.Hear("SCLogic_TroopsCreateMove");
        Pass(2);
        Assert.NotEmpty(LookAt(other).Troops);
        game.Send("CSLogic_RequestTroopMoveBack", 0ul, 1);
        Assert.Empty(LookAt(other).Troops);

        Pass(5 * 3600);
        Assert.Equal([0, 1], Ints(game.HearLogic("SCLogic_RebelMasterInfo"), 2));
        game.Send("CSLogic_RequestFieldItemsInfo", 0ul);
        Assert.Equal([2, Enemies.AtTheGate], Ints(game.HearLogic("SCLogic_RebelsInfoBack"), 2));
        Assert.Equal(0, Ints(game.HearLogic("SCLogic_OneRebelLeaderInfoBack"), 10)[^1]);
        game.Send("CSLogic_RequestRedTip", 0ul);
        Assert.Equal([1, 1], Ints(game.HearLogic("SCLogic_RebelMasterInfo"), 2));
        Pass(3600);
        Assert.Equal(0, Ints(game.HearLogic("SCLogic_RebelMasterInfo"), 2)[1]);
    }
}
