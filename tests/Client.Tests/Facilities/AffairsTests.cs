/*
 * Plays the affairs panel through a simulated client and compares what it shows with what the
 * server holds. A story opens the panel with Open, taps with Press and moves time on with Skip;
 * both helpers end in a round trip, so the answer has arrived before the next assertion reads the
 * skin. The helpers that read the skin need an open panel, while HudDot reads the HUD and still
 * works after closing.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Harvest, taxes, and the pages that list soldiers, bonuses and charms.</summary>
public sealed class AffairsTests : HudRun
{
    const string Collect = "ResourcePage/Info/OneKeyGetBtn", Levy = "ResourcePage/Levy/Levy", Forced = "ResourcePage/Levy/Levy_Q";
    const int Drill = 1509, Fury = 1501, Rage = 1502;

    static Node Skin => AffairsPanel.instance!.skin;
    static bool HudDot => Hud.AffairsBtn.Need("RedTip").Active;
    static string Waiting(string resource) => Shown(Skin, $"ResourcePage/Info/Prop_{resource}/Val_DJ");
    static bool IsUsable(string block) => Skin.Need<Button>($"{block}/LevyBtn").Interactable;

    void Open()
    {
        Panels.OpenPanel<AffairsPanel>();
        RoundTrip();
    }

    /// <summary>
    /// The pause sets this press apart from the one before: the levy button ignores a second click
    /// that follows too closely, and some stories press it twice in a row.
    /// </summary>
    void Press(string path)
    {
        Wait(0.6f);
        Tap(Skin.Need(path));
        RoundTrip();
    }

    [Fact]
    public void The_harvest_waits_up_to_what_the_buildings_hold_and_what_the_stores_cannot_take_goes_on_waiting()
    {
        Open();
        Assert.Equal("2,000 / 32,000", Waiting("Wood"));
        Press(Collect);
        Assert.Equal((7_000, 1_200, "0 / 32,000"), (Player.Instance.WoodCount, Player.Instance.IronCount, Waiting("Wood")));

        Skip(TimeSpan.FromHours(20));
        Restart();
        Open();
        Assert.Equal((7_000, $"{Function.RedIf(true, "32,000")} / 32,000"), (lord.Wood, Waiting("Wood")));
        long store = (long)server.Game.Effects.Sum(lord, BuildingEffect.Store);
        // Resource 1 is food. With 107,000 the store is already overfull, so the whole food
        // harvest goes on waiting, while wood is filled up to the store: a store of 20,000 would
        // take 13,000 and leave 19,000.
        server.Game.Do(game => game.Treasury.Gain(lord, 1, 100_000));
        Press(Collect);
        Assert.Equal((store, $"{32_000 - (store - 7_000):N0} / 32,000"), (lord.Wood, Waiting("Wood")));
        Assert.Equal((107_000, $"{Function.RedIf(true, "32,000")} / 32,000"), (lord.Food, Waiting("Food")));
        Assert.Contains(Tips, tip => tip.Contains("仓库已满"));
    }

    [Fact]
    public void Three_levies_and_a_forced_one_are_offered_each_day()
    {
        // Starts a minute into a new day, so that the waits of ten minutes cannot cross midnight
        // and bring fresh levies.
        Skip(server.Game.Clock.SecondsLeftToday + 60);
        var (gold, rubies) = (lord.Gold, lord.Rubine);
        Open();
        for (int levy = 0; levy < 3; levy++)
        {
            Press($"{Levy}/LevyBtn");
            Assert.Equal(("00:10:00", $"普通征收\n({2 - levy} / 3)"), (Shown(Skin, $"{Levy}/Time/Text"), Shown(Skin, $"{Levy}/Info1")));
            GameMgr.Ask("CSLogic_Taxation", (int)LevyAction.Collect);       // too early
            RoundTrip();
            // The first levy is finished at once for rubies, the others run out. Either way the
            // tax is ready but not yet paid, hence 200 * levy: 400 gold in the last round, from
            // the two before.
            if (levy == 0)
                Press($"{Levy}/LevyBtn");
            else
                Skip(TimeSpan.FromMinutes(10));
            Assert.Equal((gold + 200 * levy, false), (lord.Gold, Skin.Need($"{Levy}/Time").Active));
            Press($"{Levy}/LevyBtn");
        }
        Press($"{Forced}/LevyBtn");
        foreach (var action in Enum.GetValues<LevyAction>())
            GameMgr.Ask("CSLogic_Taxation", (int)action);
        RoundTrip();
        Skip(TimeSpan.FromMinutes(10));
        Assert.Equal((gold + 800, rubies - 30 - 50, false, false), (Player.Instance.Gold, lord.Rubine, IsUsable(Levy), IsUsable(Forced)));

        Skip(TimeSpan.FromHours(24));
        Assert.True(IsUsable(Levy) && IsUsable(Forced) && Skin.Need($"{Forced}/LevyBtn/Val").Active && !Skin.Need($"{Levy}/IsLevy").Active);
    }

    [Fact]
    public void The_dot_of_the_HUD_is_lit_while_something_waits()
    {
        RoundTrip();
        game.HoldsReplies = true;
        Panels.OpenPanel<AffairsPanel>();
        AffairsPanel.instance!.ClosePanel();
        Open();
        Assert.True(HudDot);

        Press($"{Levy}/LevyBtn");
        Skip(0);
        Assert.False(HudDot);
        // 2,000 at the start and 90 minutes at 4,000 an hour make 8,000 of 32,000. The harvest
        // shows no mark of its own yet, so the dot comes from the tax.
        Skip(TimeSpan.FromMinutes(90));       // the tax is ready, the buildings are a quarter full
        Assert.Equal((true, false), (HudDot, Skin.Need($"{Collect}/Tips").Active));
        // The first press collects, the second starts the next levy. After that the dot can come
        // back only through the harvest, which passes its quarter within the next minute.
        Press($"{Levy}/LevyBtn");
        Press($"{Levy}/LevyBtn");
        Skip(TimeSpan.FromMinutes(1));
        Press("CloseBtn");
        Assert.True(HudDot);
    }

    [Fact]
    public void A_levy_that_waits_without_a_time_is_not_asked_about_again()
    {
        int asked = 0;
        // Stands in for the server's answer: three seconds left at first, then none. The end of
        // the countdown brings the second question; if zero counted as another countdown that has
        // ended, the client would keep asking.
        habits.Answer("CSLogic_GetAffairsInfo", (player, _) =>
        {
            asked++;
            var levy = player.Message("SCLogic_Taxation");
            new Taxation(200, LevyState.Waiting, CanForce: false, Seconds: asked == 1 ? 3 : 0, 1, 3, 1, 3, 10, 50).Write(levy);
            player.Send(levy);
        });
        Open();
        Wait(10);
        Assert.Equal(2, asked);
    }

    [Fact]
    public void The_dot_stays_for_a_harvest_that_ripens_while_a_levy_has_lit_it()
    {
        Open();
        // The levy on offer has already lit the dot when the harvest ripens. Starting the levy
        // removes that reason, so the harvest must keep alight a dot it did not switch on.
        Skip(TimeSpan.FromMinutes(91));
        Press($"{Levy}/LevyBtn");
        Press("CloseBtn");
        Assert.True(HudDot);
    }

    [Fact]
    public void The_rich_lord_has_room_for_the_whole_harvest()
    {
        EnterAs("Bea", rich: true);
        Open();
        Press(Collect);
        Assert.All(["Wood", "Food", "Stone", "Iron"], resource => Assert.StartsWith("0 /", Waiting(resource)));
    }

    [Fact]
    public void A_tier_shows_the_sum_of_its_records()
    {
        int ready = Server.Army.Count(lord, 1, 1, Server.SoldierState.Ready);
        // Wounded and ready soldiers are separate records of one tier. The wounded alone reach the
        // limit of 10,000, so the total is past it and coloured.
        OnServer(game => game.Army.Add(lord, 1, 1, Server.SoldierState.Wounded, 10_000));
        Open();
        Assert.Equal($"x{ready + 10_000:N0}", Shown(Skin, "SoldierPage/List/Mask/Content/SoldierT1/Soldier1/CountText/Text"));
        Assert.EndsWith("</color> / 10,000", Shown(Skin, "SoldierPage/MaxSoldier/MaxText"));
    }

    [Fact]
    public void Charms_count_as_bonuses_are_renewed_and_run_out()
    {
        server.Game.Do(game =>
        {
            Array.ForEach([Drill, Fury, Rage], charm => game.Charms.Start(lord, charm, 1));
            lord.Props.Add(new(Drill, 1));
        });
        Restart();
        Open();
        Press("BtnList/BuffBtn");
        Press($"BuffPage/List/Mask/Content/{Drill}/AddBtn");
        Assert.EndsWith("16:00:00", Shown(Skin, $"BuffPage/List/Mask/Content/{Drill}/TimeText"));
        var military = Assert.Single(Skin.Need("TechnologyPage/List/Mask/Content").Children, row => row.Active);
        Assert.Equal(("2", "+50.00%"), (military.Name, Shown(military, "Title/Val")));
        Assert.Equal(["+30.00%", "+20.00%"], military.Need("List").Children.Where(line => line.Active).Select(line => Shown(line, "Val")));

        Push("GetBuffInfo", 1, Fury, 2L, 60L);
        Wait(2.5f);
        Press("BuffPage/UseBuffBtn");
        Assert.Equal((false, true), (AffairsPanel.instance is not null, PackPanel.instance!.skin.Need("OtherPropList").Active));
    }

    [Fact]
    public void Each_bonus_has_its_words_and_output_stores_and_taxes_grow_by_theirs()
    {
        isOneSided = true;
        // Takes the number of a science's records as its highest level, which relies on one record
        // for each level.
        server.Game.Do(_ => lord.Sciences = [.. Made.ScienceInfoList.GroupBy(info => info.Num).Select(levels => new Science { Num = levels.Key, Lv = levels.Count() })]);
        var bonuses = server.Game.Bonuses;
        Assert.All(bonuses.All(lord), bonus => Assert.Contains(Server.Bonuses.Listed[bonus.Kind].Group, Made.BuffStatisticsDic.Keys));
        // Demands a factor above 1, because without a bonus the comparison would pass even if the
        // panel ignored bonuses.
        double Grown(double plain, params BuildingEffect[] kinds)
        {
            Assert.True(bonuses.Factor(lord, kinds) > 1);
            return Math.Round(plain * bonuses.Factor(lord, kinds));
        }

        Skip(TimeSpan.FromHours(8));
        Open();
        Assert.StartsWith($"{Grown(4_000, BuildingEffect.Wood, BuildingEffect.Production):N0} /", Shown(Skin, "ResourcePage/Info/Prop_Wood/Val_CL"));
        Assert.EndsWith($"\n{Grown(200, BuildingEffect.Tax):N0}", Shown(Skin, $"{Levy}/Info2"));
        double store = Grown(server.Game.Effects.Sum(lord, BuildingEffect.Store), BuildingEffect.Store);
        // Leaves room for 1,000, less than eight hours bring, so the harvest has to stop exactly
        // at the enlarged store.
        server.Game.Do(_ => lord.Wood = (long)store - 1_000);
        Press(Collect);
        Assert.Equal(store, lord.Wood);
    }
}
