/*
 * Plays the arena through the client's JJCPanel and compares what it shows with the ladder, log
 * and purse on the server. Tests usually set scores or teams on the server first, then call Open,
 * so that the panel loads the prepared state. Presses go through the overridden Press, which waits
 * in Settle for the server's answer before anything is read. Rewards, countdowns and the daily
 * count are reached by moving the client's or the server's time.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

public sealed class ArenaTests() : HudRun(rich: true)
{
    /// <summary>
    /// Looked up at each use, because Restart is followed by a newly opened panel and a kept node
    /// would belong to the old one.
    /// </summary>
    static Node Skin => JJCPanel.instance!.skin;
    static List<Node> Rows(string page) => [.. Skin.Need($"{page}/List/Mask/Content").Children.Where(row => row.Active)];
    ArenaLadder Ladder => server.Game.ArenaLadder;

    void Settle()
    {
        // The round trip brings the server's answer; the 0.3 seconds after it let the client show
        // it.
        RoundTrip();
        Wait(0.3f);
    }

    void Open()
    {
        Panels.OpenPanel<JJCPanel>("");
        Settle();
    }

    protected override void Press(Node node)
    {
        Tap(node);
        Settle();
    }

    void Press(string path) => Press(Skin.Need(path));

    void Challenge()
    {
        Press("MainPage/Other3/ChallengeBtn");
        // A refused challenge may leave no result panel, hence the null check; an open one is
        // closed before the next press.
        FightRetPanel.instance?.Close();
        Settle();
    }

    [Fact]
    public void A_report_shows_a_lords_name_as_it_was_typed()
    {
        isOneSided = true;
        // Holds both a markup tag and a format placeholder, so a name that is parsed as markup or
        // passed on as a format string would not come out as typed.
        const string typed = "<b>{12}";
        server.Game.Do(_ => lord.Name = typed);
        Open();
        Challenge();
        server.Game.Do(_ => Reports.Show(lord, lord.Battles[^1]));
        Settle();
        Assert.StartsWith(Text.Literal(typed), ShareBattlePanel.instance!.skin.Need<Text>("BattleMailPanel/Player2/PlayerInfo/PlayerName").Content);
    }

    [Fact]
    public void New_rivals_can_be_had_again_after_a_countdown()
    {
        Open();
        var refresh = Skin.Need<Button>("MainPage/TopTran/RefreshBtn");
        string words = Shown(refresh.Node, "Text");
        Press(refresh.Node);
        Assert.StartsWith("5", Shown(refresh.Node, "Text"));
        // With the 0.3 seconds of Settle, 5.5 seconds have passed: the text has reached 0 but the
        // button is still locked. It is freed within the next second, together with its old words.
        Wait(5.2f);
        Assert.Equal(('0', false), (Shown(refresh.Node, "Text")[0], refresh.Interactable));
        Wait(1);
        Assert.Equal((words, true), (Shown(refresh.Node, "Text"), refresh.Interactable));
    }

    [Fact]
    public void A_victory_costs_no_soldiers_and_its_rank_and_report_outlive_a_restart()
    {
        server.Game.Do(game => game.World.ArenaScores[lord.Id] = 1000);
        Open();
        string before = Shown(Skin, "MySelf/RankText");
        // Copies the numbers before the fight, as the heroes themselves are read again afterwards.
        var soldiers = lord.Heroes.ConvertAll(hero => hero.SoldierCount);
        // Pressed directly and not through Challenge, which would close the result panel that the
        // next line reads.
        Press("MainPage/Other3/ChallengeBtn");
        Assert.Equal(1, FightRetPanel.instance!.FightRet);
        Assert.Equal(soldiers, lord.Heroes.Select(hero => hero.SoldierCount));
        Assert.Equal("4/5", Shown(Skin, "MainPage/Count/CountText"));
        string after = Shown(Skin, "MySelf/RankText");
        Assert.NotEqual(before, after);

        Restart();
        Open();
        Assert.Equal(after, Shown(Skin, "MySelf/RankText"));
        Press("MainPage/TopTran/LogBtn");
        // The page lists the newest fight first, while the server's log has it last, as the final
        // line of this test shows.
        var newest = Rows("LogPage")[0];
        Press(newest.Need("FindReportBtn"));
        Press(newest.Need("TroopInfo/Scroll View/Viewport/Content").Children.Last());
        Assert.NotNull(ShareBattlePanel.instance);
        Assert.Equal(lord.Battles[^1].Id, lord.ArenaLog[^1].Bouts[^1].Id);
    }

    [Fact]
    public void Challenges_run_out_are_bought_after_a_question_and_come_back_at_midnight()
    {
        Open();
        // Runs once more than the day allows, so the last press finds the count at zero. The
        // request after the loop goes past the button straight to the server.
        for (int i = 0; i <= Arena.ChallengesADay; i++)
            Challenge();
        GameMgr.AskAbout("CSLogic_ChallengeJJCOther", InventedLords.Absentee);
        Settle();
        Assert.Equal(2 + Arena.ChallengesADay, lord.ArenaLog.Count);

        int rubies = lord.Rubine;
        Press("MainPage/Count/AddCountBtn");
        // Nothing may be paid until the question is answered. The first extra challenge then costs
        // 20 and the second 40, 60 in all.
        Assert.Equal(rubies, lord.Rubine);
        Answer(yes: true);
        Settle();
        Assert.Equal((rubies - 20, "1/5"), (lord.Rubine, Shown(Skin, "MainPage/Count/CountText")));
        Press("MainPage/Count/AddCountBtn");
        Assert.Contains("\n40", Question);
        Answer(yes: true);
        Settle();
        Assert.Equal((rubies - 20 - 40, "2/5"), (lord.Rubine, Shown(Skin, "MainPage/Count/CountText")));

        // Midnight fills the count up to 5 again; the two bought challenges are not added on top.
        server.Game.Skip(TimeSpan.FromDays(1));
        Settle();
        Assert.Equal("5/5", Shown(Skin, "MainPage/Count/CountText"));
    }

    [Fact]
    public void A_lord_who_was_not_offered_is_refused_and_the_buttons_come_back()
    {
        Open();
        var button = Skin.Need<Button>("MainPage/Other1/ChallengeBtn");
        // The request below is sent without a press, so the button is locked by hand; the refusal
        // has to unlock it and leave the count at 5.
        button.Interactable = false;
        GameMgr.AskAbout("CSLogic_ChallengeJJCOther", Ladder.Ranked()[0].Id);
        Settle();
        Assert.Equal((true, "5/5"), (button.Interactable, Shown(Skin, "MainPage/Count/CountText")));
    }

    [Fact]
    public void A_team_without_a_commander_or_soldiers_fights_and_is_shown_once()
    {
        server.Game.Do(game =>
        {
            // One hero at place 2 leaves the other places empty, and soldier type 0 has to be
            // turned into kind 1 when the fight is set up.
            lord.ArenaPlaces = [new(lord.Heroes[0].HeroId, Troop: 2, Place: 2, SoldierType: 0)];
            game.World.ArenaScores[lord.Id] = 5000;
        });
        Open();
        Challenge();
        Assert.Equal(1, lord.ArenaLog[^1].Bouts[0].Attacker.Fighters.Single().SoldierKind);
        Press("MainPage/TopTran/RankBtn");
        var own = Rows("RankPage")[0];
        // Pressing repeatedly, and asking for the ranking again below, must not put a second
        // figure of the same hero at his place.
        for (int i = 0; i < 3; i++)
            Press(own.Need("FindTroopBtn"));
        Assert.Single(own.Need("TroopInfo/POS2").Children);
        Ask("CSLogic_FindJJCRank");
        Assert.Single(Rows("RankPage")[0].Need("TroopInfo/POS2").Children);

        Press("RankPage/BackBtn");
        Press("MainPage/TopTran/SetDefBtn");
        // The arena team is separate from the city's troops: one hero is placed here, while more
        // than one still belongs to a troop in the player's own list.
        Assert.Equal(2, TroopsConfigPanel.instance!.HeroList.Single(hero => hero.TroopsNum != 0).FightPOSNum);
        Assert.True(Player.Instance.HeroList.Count(hero => hero.TroopsNum != 0) > 1);

        Ask("CSLogic_TroopsAddHero_JJC", lord.Heroes[1].HeroId, 2, 1);
        TroopsConfigPanel.instance.Close();
        Settle();
        Assert.EndsWith($":{ArenaTeam.Of(server.Game, lord).Rating:N0}", Shown(Skin, "MySelf/HeroPower"));
    }

    [Fact]
    public void Between_twins_wall_and_towers_favour_the_defender_who_hears_of_it()
    {
        var twin = SampleGame.NewLord(server, "Bea", rich: true);
        Open();
        int held = 0;
        List<int> scores = [];
        server.Game.Do(game => held = Enumerable.Range(0, 40).Count(seed =>
        {
            // Taken before the duel, so scores[i] is what the lord had when duel i began.
            scores.Add(game.ArenaLadder.ScoreOf(lord));
            return !game.Arena.Duel(twin, lord, seed * 100).IsWon;
        }));
        Settle();
        // Equal sides would hold about 20 of 40, so at least 28 shows the advantage of wall and
        // towers.
        Assert.InRange(held, 28, 40);
        Assert.True(Skin.Need("MainPage/TopTran/LogBtn/RedTip").Active);
        Assert.All(lord.ArenaLog, fight => Assert.False(fight.WasChallenger));
        // The log may hold fewer fights than were fought. With 30 entries, scores[^30] is the
        // score before duel 10, the oldest one logged, and the points since then must add up to
        // the change.
        Assert.Equal(server.Game.ArenaLadder.ScoreOf(lord) - scores[^lord.ArenaLog.Count], lord.ArenaLog.Sum(fight => fight.Points));
    }

    [Fact]
    public void An_invented_lord_defends_with_the_wall_and_towers_of_a_player_who_has_built_as_far() => server.Game.Do(game =>
    {
        isOneSided = true;
        var invented = game.InventedLords.All.MaxBy(other => other.HallLevel)!;
        foreach (var building in lord.Buildings.Where(building => building.Type is Buildings.Gate or Buildings.Watchtower))
            building.Level = invented.HallLevel;
        var (theirs, own) = (ArenaTeam.Of(game, invented), ArenaTeam.Of(game, lord));
        // Without this, two teams with no bonus at all would also pass as equal.
        Assert.True(own is { Wall: > 1, Towers: > 1 });
        Assert.Equal((own.Wall, own.Towers), (theirs.Wall, theirs.Towers));
    });

    [Theory]
    [InlineData("每日奖励", "竞技场每日奖励")]
    [InlineData("每周奖励", "竞技场每周奖励")]
    public void The_rewards_of_a_day_and_of_a_week_lie_behind_their_names(string button, string title)
    {
        Open();
        Press("MainPage/TopTran/RankAwardBtn");
        Press(Saying(Skin, button));
        Assert.Equal(title, Shown(Skin, "AwardPage/HeadTitle/Award"));
    }

    [Fact]
    public void Each_day_and_each_week_pays_once_what_was_promised()
    {
        OnServer(game => game.World.ArenaScores[lord.Id] = 5000);       // the first
        Open();
        string rubies = Shown(Skin, $"MySelf/PropList/Viewport/Content/{PropIds.Rubies}/Count");
        // Fourteen half days make seven days, so seven daily mails and one weekly mail are due,
        // although the server is moved on twice within a day. The restart must not pay again.
        for (int half = 0; half < 14; half++)
            server.Game.Skip(TimeSpan.FromHours(12));
        Restart();
        int Mails(RankPrizes prizes) => lord.Mails.Count(mail => mail.Theme.StartsWith(prizes.Title));
        Assert.Equal((7, 1), (Mails(ArenaLadder.Daily), Mails(ArenaLadder.Weekly)));
        var first = lord.Mails.Find(mail => mail.Theme.StartsWith(ArenaLadder.Daily.Title))!;
        // The count promised on the panel, read before any payment, must be that of the first
        // daily mail.
        Assert.Equal(rubies, $"x{first.Gift.Find(prop => prop.PropId == PropIds.Rubies)!.PropCount}");
    }
}
