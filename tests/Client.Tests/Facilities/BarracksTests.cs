/*
 * Follows soldiers through the training panel, from choosing a number to the finished batch, and
 * checks prices, times and counts against the server. Stories choose a tier and an amount on the
 * skin, press a button and wait for the round trip in Press; Learn and OnServer change the lord
 * behind the panel's back to see whether it keeps up. The refusals bypass the panel and send
 * requests directly, so that the server's own checks are reached.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Training soldiers and upgrading them.</summary>
public sealed class BarracksTests : HudRun
{
    /// <summary>
    /// SecondTier and ThirdTier are the sciences that open those tiers, to be passed to Learn;
    /// Ready and the requests take plain tier numbers.
    /// </summary>
    const int Infantry = 1, SecondTier = 2031, ThirdTier = 2061;
    const string Buttons = "RightPanel/BtnList", Costs = "RightPanel/ResAndCount/ResCost", TimeText = "RightPanel/Training/CountSlider/Slider/TimeText";

    static Node Skin => TrainPanel.instance!.skin;
    static Slider Amount => Skin.Need<Slider>("RightPanel/ResAndCount/TrainCountSlider/Slider");
    int Ready(int tier) => Server.Army.Count(lord, Infantry, tier, Server.SoldierState.Ready);

    void Open()
    {
        Panels.OpenPanel<TrainPanel>("", Infantry);
        RoundTrip();
    }

    void Press(string path, Node? skin = null)
    {
        Tap((skin ?? Skin).Need(path));
        RoundTrip();
    }

    void Learn(int science)
    {
        OnServer(game => game.Academy.Finish(lord, new() { Science = science }));
    }

    [Fact]
    public void A_batch_costs_what_was_shown_outlasts_a_restart_and_is_sped_up_and_finished()
    {
        var (before, food) = (Ready(1), lord.Food);
        Open();
        Assert.Equal(("800", "00:01:40", false), (Shown(Skin, $"{Costs}/Food/Count"), Shown(Skin, $"{Buttons}/TrainBtn/Count"), Skin.Need($"{Costs}/Stone").Active));
        // 100 soldiers cost 800 food, so one less costs 792. More then restores the full hundred,
        // on which the sums below rest.
        Press("RightPanel/ResAndCount/TrainCountSlider/Less");
        Assert.Equal("792", Shown(Skin, $"{Costs}/Food/Count"));
        Press("RightPanel/ResAndCount/TrainCountSlider/More");
        Press($"{Buttons}/TrainBtn");
        Assert.Equal((null, food - 800), (TrainPanel.instance, lord.Food));

        Pass(20);
        Restart();
        Open();
        // Training goes on across the restart: 20 and 5 of the 100 seconds are gone, which leaves
        // 1:15 and a bar filled to a quarter.
        Pass(5);
        Assert.EndsWith("00:01:15", Shown(Skin, TimeText));
        Press("RightPanel/SoldierList/T2");
        // The second tier has not been learnt, yet its lock stays hidden while a batch is in
        // training.
        Assert.False(Skin.Need("RightPanel/Lock").Active);

        Press($"{Buttons}/SpeedUpBtn");
        var speedUps = AddSpeedPanel.instance!.skin;
        Assert.Equal(0.25f, speedUps.Need<Image>("Info/Slider/Val").Fill, 0.02f);
        Until(() => speedUps.Find("List/Viewport/Content/1200") is not null);
        Press("List/Viewport/Content/1200/UseBtn", speedUps);
        Press("CloseBtn", speedUps);
        Assert.EndsWith("00:00:15", Shown(Skin, TimeText));

        int price = int.Parse(Shown(Skin, $"{Buttons}/NowCompletBtn/Count")), rubies = lord.Rubine;
        Press($"{Buttons}/NowCompletBtn");
        Assert.Equal((rubies - price, $"{before + 100:N0}"), (lord.Rubine, Shown(Skin, "RightPanel/SoldierList/T1/Count")));
        Assert.True(Skin.Need($"{Buttons}/TrainBtn").Active);
    }

    [Fact]
    public void An_upgrade_that_lacks_food_is_come_back_to_and_ends_at_the_tier_that_was_paid_for()
    {
        int before = Ready(1);
        // Gaining a negative amount empties the food store, so that the upgrade of 100 soldiers at
        // 7 food each cannot be paid.
        server.Game.Do(game => game.Treasury.Gain(lord, 1, -(int)lord.Food));
        Learn(SecondTier);
        Open();
        Assert.False(Skin.Need("LeftPanel/LevelUpBtn").Active);
        Press("RightPanel/SoldierList/T1");
        Press("LeftPanel/LevelUpBtn");
        Assert.Equal(Function.RedIf(true, "700"), Shown(Skin, $"{Costs}/Food/Count"));
        Press($"{Buttons}/TrainBtn");

        Press("YesBtn", UseResTipPanel.instance!.skin);
        Press("PropList/Viewport/Content/1019/UseBtn", UseResPanel.instance!.skin);
        Assert.True(Skin.Need("RightPanel/LevelUp").Active);
        Assert.Equal("700", Shown(Skin, $"{Costs}/Food/Count"));
        Press($"{Buttons}/TrainBtn");

        // The third tier is learnt after the upgrade to the second was paid for. The result must
        // not be worked out anew from the sciences known at the end, or 7 food a head would buy
        // the third tier.
        Learn(ThirdTier);
        Restart();
        Pass(101);
        Assert.Equal((before - 100, 100, 0), (Ready(1), Ready(2), Ready(3)));
    }

    [Fact]
    public void News_while_an_upgrade_is_chosen_keep_the_amount_and_mend_the_price()
    {
        Learn(SecondTier);
        Open();
        Press("RightPanel/SoldierList/T1");
        Press("LeftPanel/LevelUpBtn");
        Amount.Value = 10;
        // News of another kind of soldier must leave the choice alone: 10 soldiers at 7 food stay
        // at 70.
        Push("RecruitSoldierIsComplete", Infantry + 1);
        Assert.Equal("70", Shown(Skin, $"{Costs}/Food/Count"));
        // An upgrade leads to the highest tier learnt, so the same 10 soldiers now go to the third
        // at 13 food each.
        Learn(ThirdTier);
        Assert.Equal("130", Shown(Skin, $"{Costs}/Food/Count"));

        Press("RightPanel/LevelUp/CloseLvUPBtn");
        Assert.Equal((100, true), (Amount.Value, Skin.Need("CloseBtn").Active));
    }

    [Fact]
    public void Whoever_finishes_some_at_once_is_offered_no_more_the_next_time()
    {
        Learn(SecondTier);
        // Leaves 90 soldiers, so that the 10 trained below make exactly 100. Upgrading 70 of them
        // leaves 30, and the slider has to come down from 70 to that.
        OnServer(game => game.Army.Take(lord, Infantry, 1, Server.SoldierState.Ready, Ready(1) - 90));
        Open();
        Press("RightPanel/SoldierList/T1");
        Amount.Value = 10;
        Press($"{Buttons}/NowCompletBtn");
        Assert.Equal((10, "80"), (Amount.Value, Shown(Skin, $"{Costs}/Food/Count")));

        Press("LeftPanel/LevelUpBtn");
        Amount.Value = 70;
        Wait(1);
        Press($"{Buttons}/NowCompletBtn");
        Assert.Equal((70, 30, true), (Ready(2), Amount.Value, Skin.Need("RightPanel/LevelUp").Active));
    }

    [Theory]
    [InlineData("RecruitSoldier", 1, 1, 0, "请先选择士兵数量")]
    [InlineData("RecruitSoldier", 1, 1, 101, "单次训练上限")]
    [InlineData("RecruitSoldier", 1, 3, 10, "请先在学院中研究")]
    [InlineData("RecruitSoldier", 3, 1, 10, "请先建造兵营")]
    [InlineData("RecruitSoldier", 6, 1, 10, "请先建造兵营")]
    [InlineData("RecruitSoldier", 2, 1, 10, "这座兵营正在训练")]
    [InlineData("CompletTrainSoldier", 1, 1, 41, "超过士兵上限")]
    [InlineData("UpLvSoldier", 1, 2, 10, "请先在学院中研究")]
    [InlineData("CompletLvUpSoldier", 1, 1, 51, "储备的士兵不足")]
    public void A_refusal_says_why_and_takes_nothing(string request, int kind, int tier, int count, string why)
    {
        Learn(SecondTier);
        // Keeps the barracks of kind 2 busy for the case that expects to be turned away there.
        GameMgr.Ask("CSLogic_RecruitSoldier", 2, 1, 10);
        RoundTrip();
        server.Game.Do(game =>
        {
            // Comes before the wounded are added, because their number is worked out from the sum
            // of soldiers left. The total then stands at 9,960: 41 more is one too many for
            // 10,000, just as 51 is one too many for the 50 ready.
            game.Army.Take(lord, Infantry, 1, Server.SoldierState.Ready, Ready(1) - 50);
            game.Army.Add(lord, 4, 1, Server.SoldierState.Wounded, 10_000 - 40 - lord.Soldiers.Sum(soldiers => soldiers.SoldierCount));
        });
        var before = (lord.Food, lord.Rubine, lord.Works.Count, Ready(1));
        GameMgr.Ask($"CSLogic_{request}", kind, tier, count);
        RoundTrip();
        Assert.Contains(Tips, tip => tip.Contains(why));
        Assert.Equal(before, (lord.Food, lord.Rubine, lord.Works.Count, Ready(1)));
    }
}
