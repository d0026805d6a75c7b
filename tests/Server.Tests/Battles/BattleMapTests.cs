/*
 * Plays fights on a bare battle map and checks what a client would be told, in order. Plain turns
 * the map's notifications into short strings in Told. A test first calls Open, which arms the
 * player and builds the map inside the game, and then After, which does a deed, lets time pass,
 * runs the map up to the clock and returns the notes. Meetings end either when WasShown reports
 * the last fight or when enough time has passed.
 */
namespace Marrowgate.Server.Tests;

/// <summary>The battle as the maps have it that play fights round by round.</summary>
public sealed class BattleMapTests : SiegeRun
{
    /// <summary>Open ground with one monster, which notes what a client would be told.</summary>
    sealed class Plain : BattleMap
    {
        public Plain(Game game, Player player) : base(game)
        {
            // The monster is troop 9, hence "removal 9" in the expected notes. It stands at (4,
            // 0), while both troops of the player start at (0, 0).
            Monster = Add(BattleTroop.Of(game.Tables, game.Tables.btAiInfosDic.Values.First(), 9, CityFightAscription.System, new(4, 0)));
            Add(BattleTroop.Of(player, 1, CityFightAscription.PlayerBottom, default));
            Add(BattleTroop.Of(player, 2, CityFightAscription.PlayerBottom, default));
            Watch(player);
            Run(game.Clock.Now);
        }

        public BattleTroop Monster { get; }
        public List<string> Told { get; } = [];
        public int LastFight { get; private set; }

        public override void LeadBack(Player player) { }
        public void Roam(Vector2Int cell) => Send(Monster, cell);

        protected override List<IFiledItem> FindWay(Vector2Int from, Vector2Int to, CityFightAscription side) => WaySearch.FindWayA(from, to, []);
        protected override void Act() { }
        /// <summary>
        /// Marches, stops, states and soldier counts leave no note, so the expected lists hold just
        /// chases, removals, spots and fights.
        /// </summary>
        protected override void SendMarch(BattleTroop troop) { }
        protected override void SendStop(BattleTroop troop) { }
        protected override void SendState(BattleTroop troop) { }
        protected override void SendSoldiers(BattleTroop troop) { }
        protected override void SendChase(BattleTroop troop, BattleTroop quarry, bool begins) => Told.Add(begins ? "chase" : "chase over");
        protected override void SendRemoval(BattleTroop troop) => Told.Add($"removal {troop.Key.TroopNum}");
        protected override void SendSpot(Meeting meeting) => Told.Add($"spot {meeting.Attacker.Key.TroopNum}");
        protected override void SendSpotOver(Meeting meeting) => Told.Add($"spot over {meeting.Attacker.Key.TroopNum}");

        protected override void SendFight(Meeting meeting, FightOutcome fight)
        {
            // Kept so that a test can hand the id to WasShown, as a client would after playing the
            // fight.
            LastFight = meeting.Id;
            Told.Add($"fight {meeting.Attacker.Key.TroopNum}");
        }
    }

    Plain map = null!;

    void Open(int soldiers)
    {
        // Arming comes first because the map's constructor builds its troops from the player.
        Arm(soldiers);
        server.Game.Do(all => map = new(all, Player()));
    }

    /// <summary>What is told from this deed on, until so many seconds have passed.</summary>
    List<string> After(Action<Player> deed, double seconds = 0)
    {
        // Told is emptied and returned as the same list, so a result has to be checked before the
        // next call clears it.
        map.Told.Clear();
        Change(deed);
        Pass(seconds);
        server.Game.Do(all => map.Run(all.Clock.Now));
        return map.Told;
    }

    void Attack(Player lord, params int[] troops) => Array.ForEach(troops, troop => map.OrderMarch(lord, troop, map.Monster.Cell));

    [Fact]
    public void The_loser_goes_only_when_the_fight_has_been_shown_to_the_lord_who_is_in_it()
    {
        using var bea = Play("Bea");
        Open(Strong);
        // Troop 1 gets the fight; troop 2 arrives while it is on and waits at a spot.
        Assert.Equal(["fight 1", "spot 2"], After(lord => Attack(lord, 1, 2), 4));
        // Bea has no troop in the meeting, so her word ends nothing.
        Assert.Empty(After(_ => map.WasShown(Player("Bea"), map.LastFight)));
        Assert.Equal(["spot over 2", "removal 9"], After(lord => map.WasShown(lord, map.LastFight)));
        // Reporting the same fight twice has no further effect, even after five seconds.
        Assert.Empty(After(lord => map.WasShown(lord, map.LastFight), 5));
        Assert.Equal((map.Monster.Cell, 1), (Troop(2).Cell, Player().Battles.Count));
    }

    [Fact]
    public void Without_a_word_from_the_client_a_draw_ends_after_its_rounds_and_goes_on_from_a_spot()
    {
        Open(100);
        // With 100 soldiers a hero neither side wins. The spot appears between 10 and 13 seconds,
        // and the next fight begins by 21.
        Assert.Equal(["fight 1"], After(lord => Attack(lord, 1), 10));
        Assert.Equal(["spot 1"], After(_ => { }, 3));
        Assert.Equal(["spot over 1", "fight 1"], After(_ => { }, 8));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void One_report_tells_of_all_fights_of_a_meeting_however_it_ends(bool isRestarted)
    {
        // The same timing as in the draw above, which puts two fights into one meeting before it
        // is ended.
        Open(100);
        After(lord => Attack(lord, 1), 10);
        After(_ => { }, 3);
        After(_ => { }, 8);
        After(lord => map.WasShown(lord, map.LastFight));
        // Even after the second fight was shown no report exists, since the meeting is still open.
        Assert.Empty(Player().Battles);
        if (isRestarted)
            Restart(TimeSpan.Zero);
        else
            Change(map.Withdraw);
        ComeBack();
        game.Hear("SCLogic_OpenMainPanel");

        var report = Assert.Single(Player().Battles);
        // The line-up text occurs once per fight, so two of them in one report prove that both
        // fights are in it.
        Assert.Equal(2, report.Lines.Count(line => line.Contains("{两军列阵}")));
        foreach (var (side, enemy) in new[] { (report.Attacker, report.Defender), (report.Defender, report.Attacker) })
        {
            // The figures span the whole meeting: the 100 soldiers a hero began with are all found
            // again among left, scratched, wounded and dead.
            Assert.All(side.Fighters, hero => Assert.Equal((100, 100), (hero.Soldiers, hero.Left + hero.Scratched + hero.Wounded + hero.Dead)));
            // Healed soldiers are added because they fell once and yet are among those left. With
            // 100 soldiers, 70 left and 10 healed, the enemy has killed 40.
            Assert.Equal(side.Fighters.Sum(hero => hero.Killed), enemy.Fighters.Sum(hero => hero.Soldiers - hero.Left + hero.Healed));
        }
        Assert.Equal(Player().HeroesOf(1).Select(hero => hero.SoldierCount), report.Attacker.Fighters.Select(hero => hero.Left + hero.Scratched));      // who are well again at home
    }

    [Fact]
    public void A_beaten_troop_is_back_in_the_city()
    {
        Open(Weak);
        Assert.Equal(["fight 1", "removal 1"], After(lord => Attack(lord, 1), 20));
        // Troop 2 got no order and is still in the battle, so losing one troop does not send the
        // other home.
        Assert.Equal([TroopState.Home, TroopState.InBattle], [Troops.StateOf(Player(), 1), Troops.StateOf(Player(), 2)]);
    }

    [Fact]
    public void A_chase_follows_its_quarry_and_ends_with_it()
    {
        Open(Strong);
        var told = After(lord =>
        {
            // The monster is sent away right after the chase is ordered, so troop 1 has to catch a
            // moving target. Nobody calls WasShown; the fight ends by time within the 40 seconds.
            map.OrderChase(lord, 1, map.Monster.Key);
            map.Roam(new(4, 9));
        }, 40);
        Assert.Equal(["chase", "fight 1", "removal 9", "chase over"], told);
    }
}
