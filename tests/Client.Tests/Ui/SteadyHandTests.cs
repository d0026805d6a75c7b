/*
 * Plays impatient clicking against a server whose answers take time, and checks that no click
 * spends, uses or orders what the player didn't mean. A test sets up the lord on the server, lets
 * the client catch up with RoundTrip, Restart or Reconnect, opens a panel and clicks at a fixed
 * pace. What counts is mostly the server's own state afterwards, or the number of requests it
 * heard. ClickOn stays at one point whatever appears there, while Aim looks for its button anew
 * each time. Where a test sets the delay, it does so just before the clicks or steps that it is
 * about.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Players who click on at an even pace without a look, while the answers are still on their way.</summary>
public sealed class SteadyHandTests : DistantRun
{
    /// <summary>
    /// Numbers of props, except for the last, which is a science of the union.
    /// </summary>
    const int FoodPack = 1019, WoodPack = 1026, Buns = 1412, Experience = 1431, Chest = 1553, Science = 5031;

    public SteadyHandTests() : base(rich: true) { }

    /// <summary>
    /// The middle is worked out once, before the first click. If a row moves up or a window opens
    /// there, the later clicks hit that instead, which is what these tests are after.
    /// </summary>
    void ClickOn(Node button, int clicks, float apart) => ClickSteadily(MiddleOf(button), clicks, apart);

    [Theory]
    [InlineData(0.5f, 8)]
    [InlineData(0.9f, 6)]
    public void Rewards_are_claimed_one_after_another(float apart, int clicks)
    {
        Wait(2);
        ClickOn(ActiveIn(TaskRows)[0], clicks, apart);
        Assert.DoesNotContain(ActiveIn(TaskRows), row => row.Need("Tips").Active);
    }

    /// <summary>
    /// Each stack holds three, so at least two clicks come after it is used up. They must neither
    /// go on to the wood, which may be selected next, nor buy more with rubies.
    /// </summary>
    [Theory]
    [InlineData(0.65f, 5)]
    [InlineData(0.9f, 5)]
    [InlineData(0.9f, 8)]
    public void Who_uses_up_a_stack_buys_nothing_and_uses_nothing_else_unseen(float apart, int clicks)
    {
        server.Game.Do(game =>
        {
            (lord.Props, lord.Stamina) = ([new(FoodPack, 3), new(WoodPack, 3), new(Buns, 3)], 0);
            game.Props.Enter(lord);
        });
        // Compared only at the very end, so it covers the clicks in both panels.
        int rubies = lord.Rubine;
        Panels.OpenPanel<PackPanel>();
        RoundTrip();
        ClickOn(PackPanel.instance!.skin.Need("PropUseInfo/UseBtn"), clicks, apart);
        Assert.Equal((0, 3), (lord.CountOf(FoodPack), lord.CountOf(WoodPack)));

        PackPanel.instance.ClosePanel();
        Panels.OpenPanel<VitPropUsingPanel>();
        RoundTrip();
        ClickOn(PropRow.Find(VitPropUsingPanel.instance!.skin.Need("List/Viewport/Content"), Buns)!.Node.Need("UseBtn"), 8, apart);
        Assert.Equal((0, rubies), (lord.CountOf(Buns), lord.Rubine));
    }

    [Theory]
    [InlineData("DonateSourceBtn", 1)]
    [InlineData("DonateRedStoneBtn", 2)]
    public void The_last_donation_to_a_science_starts_no_research(string button, float apart)
    {
        // The stores are filled so that donations don't fail for want of room or goods to give;
        // what matters is the science alone.
        server.Game.Do(game =>
        {
            var union = game.Unions.Of(lord)!;
            (union.Research, union.Points) = (null, 100_000);
            foreach (int resource in Server.UnionDonations.Resources)
                union.Store(resource, 1_000_000);
            // Next is asked about the union's entry, so an empty one has to be there before the
            // points can be worked out from it.
            union.Sciences[Science] = new();
            // Three of the smallest gains are missing. Eight clicks go well past that, and the
            // later ones fall where a button to start the research may have come up.
            union.Sciences[Science] = new() { Points = game.UnionSciences.Next(union, Science)!.NeedPoints - 3 * UnionRules.LeastGain };
        });
        OpenDonations();
        ClickOn(UnionDonatePanel.instance!.skin.Need($"BackImg/Right/Donate/{button}"), 8, apart);
        // Still ready means that the points are full and that none of the surplus clicks has
        // started the research.
        Assert.Contains(Science, server.Game.UnionSciences.Ready(Mine));
    }

    /// <summary>The notice of what was in it is closed by every second click.</summary>
    [Theory]
    [InlineData(0.7f)]
    [InlineData(0.95f)]
    public void Chest_after_chest_is_opened(float apart)
    {
        Have(new Prop(Chest, 30));
        Panels.OpenPanel<PackPanel>();
        RoundTrip();
        PackPanel.instance!.OnOtherBtn();
        ClickOn(PackPanel.instance.skin.Need("PropUseInfo/UseBtn"), 16, apart);
        // With every second click spent on the notice, 16 clicks open at most 8 chests. Fewer than
        // 5 would mean that the panel swallows too many.
        Assert.InRange(30 - lord.CountOf(Chest), 5, 8);
    }

    [Fact]
    public void Material_after_material_is_combined()
    {
        const int combining = 4, ore = 1601, goodOre = 1607;
        Have(new Prop(ore, 99));
        Panels.OpenPanel<SmithyPanel>("", combining);
        RoundTrip();
        var smithy = SmithyPanel.instance!.skin;
        Press(smithy.Need($"RMPage/LCont/Viewport/Content/Ore/SV/V/C/{goodOre}"));
        ClickOn(smithy.Need("RMPage/RShow/RMBtn"), 8, 0.9f);
        // Eight clicks may make no more than four pieces, so a click isn't the same as a piece;
        // fewer than three would mean that the player is held up.
        Assert.InRange(lord.CountOf(goodOre), 3, 4);
    }

    /// <summary>Two books are missing for the first, 24 for the next, and for each one after that some more.</summary>
    [Theory]
    [InlineData(0.7f)]
    [InlineData(0.9f)]
    public void Level_after_level_is_gained(float apart)
    {
        Have(new Prop(Experience, 9000));
        var hero = lord.Heroes[0];
        // Set on the server alone, with Reckon to bring the hero's other values into line. The
        // client learns of it by the Reconnect below, so its own hero is looked up only after
        // that.
        server.Game.Do(game =>
        {
            (hero.HeroLv, hero.CurrentExp) = (20, 18_000);
            game.Heroes.Reckon(hero);
        });
        Reconnect();
        Panels.OpenPanel<HeroExpPanel>("", Me.HeroList.Find(mine => mine.HeroId == hero.HeroId)!);
        RoundTrip();
        var row = PropRow.Find(HeroExpPanel.instance!.skin.Need("List/Viewport/Content"), Experience)!;
        Tap(row.Node.Need("UseBtn"));
        RoundTrip();
        ClickOn(row.ManyButton, 12, apart);
        // Eleven levels from 20: the single book and the twelve clicks together must bring no more
        // and no less.
        Assert.Equal(31, hero.HeroLv);
    }

    /// <summary>A mouse gets there in small steps.</summary>
    [Fact]
    public void The_button_beside_the_one_that_was_clicked_is_heard_at_once()
    {
        Have(new Prop(WoodPack, 50));
        // Asks for 30,000 more wood than the lord has, so that there is a shortage to fill.
        Panels.OpenPanel<UseResPanel>("", 0, (int)lord.Wood + 30_000, 0, 0, 0, 0);
        RoundTrip();
        var row = PropRow.Find(UseResPanel.instance!.skin.Need("PropList/Viewport/Content"), WoodPack)!;
        ClickOn(row.Node.Need("UseBtn"), 1, 0.6f);
        Assert.Equal(49, lord.CountOf(WoodPack));
        // Moves 3 units every 0.02 seconds. From 7 units away it takes two steps, and the last
        // unit is a jump to the exact target; without that jump the position might never equal it
        // and the loop wouldn't end.
        for (var (at, to) = (stage.Mouse.Position, MiddleOf(row.ManyButton)); at != to; Play(0.02f))
            stage.Move(at = Vector2.Distance(at, to) < 3 ? to : at + 3 * Vector2.Normalize(to - at));
        ClickAndPlay(stage.Mouse.Position, 0.7f);
        // One was used before, which left 49. A second single use would leave 48, so less than
        // that proves that the other button was hit.
        Assert.True(lord.CountOf(WoodPack) < 48);
    }

    [Fact]
    public void Who_finishes_a_batch_buys_no_cheaper_one()
    {
        const int infantry = 1;
        server.Game.Do(game => game.Buildings.Grow(lord, 12));
        Restart();
        Panels.OpenPanel<TrainPanel>("", infantry);
        RoundTrip();
        var finish = TrainPanel.instance!.skin.Need("RightPanel/BtnList/NowCompletBtn");
        // The price is read from the button before the first click, as the player sees it. Twelve
        // clicks may take that amount once and nothing else.
        int left = lord.Rubine - int.Parse(finish.Need<Text>("Count").Content);
        ClickOn(finish, 12, 0.6f);
        Assert.Equal(left, lord.Rubine);
    }

    /// <summary>After each level the window asks for the times anew, and what comes back answers no purchase.</summary>
    [Fact]
    public void Clicks_before_a_slow_answer_buy_no_level_at_a_price_that_nobody_saw()
    {
        const int seed = 1011;
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 12);
            (lord.Sciences, lord.Works) = ([new() { Num = seed, Lv = 3 }], []);
        });
        Restart();
        // Longer than the 1.1 seconds between clicks, so each click is followed by another before
        // its answer is there. Four clicks then bring two levels, from 3 to 5.
        delay = 1.2;
        Panels.OpenPanel<TechInfoPanel>("", seed);
        RoundTrip();
        ClickOn(TechInfoPanel.instance!.skin.Need("SpeedResearchBtn"), 4, 1.1f);
        if (!habits.Taken.HasFlag(Habit.Repeats))       // else a list that comes again may pass for the answer
            Assert.Equal(5, lord.Sciences.Single().Lv);
    }

    /// <summary>Twice the server says nothing to a purchase: once the line stalls, and once it has nothing to say.</summary>
    [Theory]
    [InlineData(6, 4, 1)]
    [InlineData(0.2, 3.5f, 2)]
    public void What_may_be_stuck_on_its_way_is_not_bought_again(double late, float apart, int purchases)
    {
        int bought = 0;
        // Only counts, and sends nothing back.
        habits.Answer("CSLogic_BuyStoreProp", (_, _) => bought++);
        Panels.OpenPanel<ShopPanel>();
        RoundTrip();
        delay = late;
        ClickOn(ShopPanel.instance!.skin.Need("Detail/BuyBtn"), 2, apart);
        Assert.Equal(purchases, bought);
    }

    /// <summary>
    /// Counts requests that the server has heard, not clicks. OpenFlowers adds the counter, so a
    /// second call within one test would count each order twice.
    /// </summary>
    int bought;

    /// <summary>Their buttons. What is ordered there is counted.</summary>
    List<Node> OpenFlowers()
    {
        server.Game.Do(game => game.Requests.Heard += name => bought += name == "CSLogic_BuyDecBuild" ? 1 : 0);
        Panels.OpenPanel<CityBuildPanel>("", 9);
        RoundTrip();
        Play(1);        // nobody hits what has only just come
        return ActiveIn(CityBuildPanel.instance!.skin.Need("BulidList/Mask/Content")).ConvertAll(row => row.Need("Need/BuyBtn")).FindAll(button => button.Visible);
    }

    /// <summary>One thing, another, and the first again because nothing happens.</summary>
    [Fact]
    public void While_the_line_stands_still_nothing_more_is_bought_and_the_player_is_told_why()
    {
        var flowers = OpenFlowers();
        // Set only now, so that the panel itself opened without it. It outlasts all the clicks
        // that follow, and the first order stays unanswered.
        delay = 9;
        Aim(flowers[0], 1);
        Assert.Empty(Tips);
        Aim(flowers[1], 1);
        Aim(flowers[0], 1);
        game.AwaitServer();
        // The two clicks that were held back may each leave a tip. Distinct and Single together
        // ask for at least one, and for the same words on all.
        Assert.Equal(("正在等待服务器回应", 1), (Tips.Distinct().Single(), bought));

        bool hasAnswered = false;
        // A question that needs no server must still be answered by its button while the order is
        // waiting.
        TipssPanel.Ask("{是否确认立即退出游戏}", () => hasAnswered = true);
        Play(1);
        Aim(TipssPanel.instance!.skin.Need("YesBtn"), 1);
        Assert.True(hasAnswered);

        delay = 0.2;
        // Gives the late answer time to arrive; after that a click orders again, which makes two.
        Play(9);
        Aim(flowers[1], 1);
        Assert.Equal(2, bought);
    }

    [Fact]
    public void An_answer_that_is_lost_costs_the_next_buyer_one_click()
    {
        int answers = 0;
        habits.Answer(MsgDistribution.Question, (player, _) =>
        {
            // The count goes up after the comparison, so the first question stays without an
            // answer and each later one gets it.
            if (answers++ > 0)
                player.Send("SCLogic_GetAllBuildUpTimeBack", 0);
        });
        foreach (var flower in OpenFlowers().Take(3))
            Aim(flower, 2);
        // The first click orders, the second is lost because that answer never came, and the third
        // orders again.
        Assert.Equal(2, bought);
    }

    [Theory]
    [InlineData(0.3, 0.3f)]
    [InlineData(0.6, 0.4f)]
    public void Who_gives_with_two_buttons_in_turn_never_waits(double late, float apart)
    {
        const int clicks = 10;
        int given = 0;
        server.Game.Do(game =>
        {
            game.Unions.Of(lord)!.Sciences[Science] = new();
            game.Requests.Heard += name => given += name == "CSLogic_DonateUnionScience" ? 1 : 0;
        });
        OpenDonations();
        // Here answers take as long as the pause between clicks, or longer, so a button is often
        // clicked while the other one's answer is still due.
        delay = late;
        Play(1);
        for (int click = 0; click < clicks; click++)
            Aim(UnionDonatePanel.instance!.skin.Need("BackImg/Right/Donate/" + (click % 2 == 0 ? "DonateSourceBtn" : "DonateRedStoneBtn")), apart);
        // The last order has to reach the server before it can be counted.
        RoundTrip();
        Assert.Equal((clicks, 0), (given, Tips.Count()));
    }

    void OpenDonations()
    {
        OpenUnion();
        PressInHall("UnionScienceBtn");
        // The row's number is taken from the science's: 5031 / 10 is 503, and the rest by 100 is
        // 3, so it lies in Row3.
        Press(UnionSiencePanel.instance!.skin.Need($"BackImg/SienceList/Mask/SienceListContent/RowLineContent/Row{Science / 10 % 100}/Sience_{Science}/BtnMask"));
    }

    /// <summary>The pointer goes there and clicks.</summary>
    void Aim(Node button, float apart)
    {
        stage.Move(MiddleOf(button));
        ClickAndPlay(MiddleOf(button), apart);
    }

    /// <summary>The rows of a gate differ in their numbers alone, and the next one moves up.</summary>
    [Theory]
    [InlineData(0.7f), InlineData(0.9f)]
    public void Who_recalls_a_troop_recalls_no_other(float apart)
    {
        const int town = 3;
        const float step = 0.1f;
        SampleGame.Besiege(server, lord, town);
        SampleGame.StormGate(server, lord, town);
        Panels.OpenPanel<CityFightPanel>("", town);
        RoundTrip();
        Panels.OpenPanel<CityFightDoorPanel>("", CityFightPanel.instance!.CenterBuild.build.Doors[0]);
        RoundTrip();
        // The pointer is placed once. Both clicks stay there, so the second falls on whichever row
        // has moved up by then.
        stage.Move(MiddleOf(CityFightDoorPanel.instance!.troopsObjs[0].troopObj.Need("BackHomeBtn")));
        Play(1);
        for (int clicks = 0; clicks < 2; clicks++)
        {
            ClickAndPlay(stage.Mouse.Position, step);
            // Fills the rest of the pause in steps: for 0.7, one step is played by the click and
            // six here. Stopping at half a step keeps rounding from adding another one.
            for (float left = apart - step; left > step / 2; left -= step)
            {
                server.Game.Skip(TimeSpan.FromSeconds(step));      // it sets out as soon as it hears of it
                Play(step);
            }
        }
        Play(0.5f);     // the last order is on its way
        // Single fails both if no troop of the lord marches and if the second click has sent off
        // another one.
        Assert.Single(server.Game.Sieges.At(town)!.Troops, troop => troop.Lord == lord && troop.IsMarching);
    }

    [Fact]
    public void Who_recalls_a_gathering_troop_twice_is_told_nothing()
    {
        const int gatherer = 2;
        delay = 0.5;
        Hud.GoToField();
        RoundTrip();
        Panels.OpenPanel<NewSourceInfoPanel>("", FieldBuildMapMgr.instance.fbItems.Find(item => item.IsInIt(lord.OutingOf(gatherer)!.Target))!);
        RoundTrip();
        ClickOn(NewSourceInfoPanel.instance!.TurnBackBtn.Node, 2, 0.9f);
        // The first click has turned the troop back. The second finds nothing left to recall, and
        // must not bring up a message about it.
        Assert.Equal(TroopState.Marching, lord.OutingOf(gatherer)!.State);
        Assert.Empty(Tips);
    }

    /// <summary>
    /// Replaces the whole bag, so the thing is the only one there and its row is easy to find. The
    /// round trip lets the client hear of it before a panel is opened.
    /// </summary>
    void Have(Prop thing)
    {
        server.Game.Do(game =>
        {
            lord.Props = [thing];
            game.Props.Enter(lord);
        });
        RoundTrip();
    }

    /// <summary>Who tidies up goes on in one place: only a double click never reaches the next one.</summary>
    [Theory]
    [InlineData(0.3f, 1)]
    [InlineData(0.7f, 3)]
    public void Reports_are_deleted_one_after_another(float apart, int deleted)
    {
        int had = lord.Battles.Count;
        Panels.OpenPanel<MailPanel>();
        RoundTrip();
        // Opens the third report in the list, so at least three have to be there.
        Press(ActiveIn(MailPanel.instance!.skin.Need("MailListTrans/BattleMailList/Mask/Content"))[2]);
        ClickOn(MailPanel.instance.skin.Need("BottomBar/DeleteBtn"), 3, apart);
        Assert.Equal(had - deleted, lord.Battles.Count);
    }
}
