/*
 * Checks that a hasty click does not spend rubies or things the player did not mean to spend. The
 * danger is that the answer to one click, or the end of a work, changes what the same button
 * offers before the next click lands. The stories therefore fix the pause between clicks, bring
 * the answer in between with AnswerAtOnce, and finish with a later click that must work, so that a
 * button which is simply dead cannot pass.
 */
namespace Marrowgate.Client.Tests;

/// <summary>The server answers between the two clicks, and the button then sells something else.</summary>
public sealed class DoubleClickTests : HudRun
{
    const int Infantry = 1, Seed = 1011;

    [Theory]
    [InlineData(nameof(AffairsPanel), "ResourcePage/Levy/Levy/LevyBtn")]
    [InlineData(nameof(TrainPanel), "RightPanel/BtnList/NowCompletBtn")]
    [InlineData(nameof(TechInfoPanel), "SpeedResearchBtn")]
    [InlineData(nameof(HospitalPanel), "RightPanel/HealNowBtn")]
    public void A_double_click_spends_no_more_rubies_than_one(string screen, string path)
    {
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 4);
            game.Army.Add(lord, Infantry, 1, Server.SoldierState.Wounded, 5000);
        });
        Restart();
        var button = (screen switch
        {
            nameof(AffairsPanel) => Opened<AffairsPanel>(),
            nameof(TrainPanel) => Opened<TrainPanel>(Infantry),
            nameof(HospitalPanel) => Opened<HospitalPanel>(),
            _ => Opened<TechInfoPanel>(Seed),
        }).skin.Need(path);
        // Clicks the place where the button stands and takes in the answer before returning, so
        // the next click meets whatever the button has come to offer.
        int RubiesAfterClick(float pause)
        {
            Wait(pause);
            Click(MiddleOf(button));
            AnswerAtOnce();
            return lord.Rubine;
        }

        int left = RubiesAfterClick(1);
        Assert.Equal(left, RubiesAfterClick(0.1f));
        bool sellsMore = screen != nameof(HospitalPanel);       // there nobody is chosen any more
        Assert.Equal(sellsMore, RubiesAfterClick(1) < left);
    }

    [Theory]
    [InlineData(nameof(TrainPanel), "RightPanel/BtnList/NowCompletBtn")]
    [InlineData(nameof(TechInfoPanel), "SpeedResearchBtn")]
    [InlineData(nameof(CityUpLvPanel), "AtOnceUpLvBtn")]
    public void A_click_just_after_a_work_has_ended_does_not_buy_the_next(string screen, string path)
    {
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 4);
            // Level 2 marks this farm, which is how the client's copy of it is found below.
            lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.NongChang)!.Level = 2;
        });
        Restart();
        GameMgr.Ask("CSLogic_RecruitSoldier", Infantry, 1, 10);
        GameMgr.Ask("CSLogic_StudyScience", Seed);
        var farm = Player.Instance.BuildList.Find(building => building.BulidLv == 2)!;
        GameMgr.Ask("CSLogic_UpBuild", farm.BulidId);
        RoundTrip();
        var button = (screen switch
        {
            nameof(TrainPanel) => Opened<TrainPanel>(Infantry),
            nameof(TechInfoPanel) => Opened<TechInfoPanel>(Seed),
            _ => Opened<CityUpLvPanel>(farm),
        }).skin.Need(path);
        Wait(1);
        // Three works were asked for, but an upgrade of a building is not counted among the lord's
        // works, so the farm's remaining time is checked separately.
        Assert.Equal((2, true), (lord.Works.Count, farm.UpReMainTime > 0));
        int rubies = lord.Rubine;

        if (screen == nameof(TechInfoPanel))
            Push("GetTechInfo2", 1f, Seed, 0L, 60);      // a server may say so before the new level
        server.Game.Skip(TimeSpan.FromHours(1));
        AnswerAtOnce();
        // The work ended by itself, without a click, and 1.2 seconds later the button must still
        // hold back; after two more it has to sell again.
        Wait(1.2f);
        Click(MiddleOf(button));
        RoundTrip();
        Assert.Equal(rubies, lord.Rubine);

        Wait(2);
        Tap(button);
        RoundTrip();
        Assert.True(lord.Rubine < rubies);
    }

    [Theory]
    [InlineData(0.1f, 0), InlineData(0.6f, 0), InlineData(0.6f, 0.4f)]
    public void A_double_click_on_the_last_of_a_stack_leaves_the_next_thing_alone(float pause, float late)
    {
        const int used = 1501, next = 1502;
        OnServer(game =>
        {
            lord.Props = [new(used, 1), new(next, 1)];
            game.Props.Enter(lord);
        });
        var bag = Open<PackPanel>();
        PackPanel.instance!.OnOtherBtn();
        Wait(1);
        Tap(bag.Need($"OtherPropList/Mask/Content/{used}"));
        var use = bag.Need("PropUseInfo/UseBtn");
        Tap(use);
        // Delays the answer by the given time, which is then taken off the pause. With 0.6 and 0.4
        // the second click comes just 0.2 seconds after the next thing has taken the place of the
        // used one.
        game.HoldsReplies = true;
        Wait(late);
        game.HoldsReplies = false;
        AnswerAtOnce();
        Wait(pause - late);
        Click(MiddleOf(use));
        AnswerAtOnce();
        Assert.Equal((0, 1), (lord.CountOf(used), lord.CountOf(next)));

        Wait(1);
        Click(MiddleOf(use));
        AnswerAtOnce();
        Assert.Equal(0, lord.CountOf(next));
    }

    void AnswerAtOnce() => AtOnce(game.StartRoundTrip());

    /// <summary>
    /// Returns the common base class, so that the arms of a switch over different panels share one
    /// type.
    /// </summary>
    PanelBase Opened<T>(params object[] args) where T : PanelBase<T>, new()
    {
        Open<T>(args);
        return PanelBase<T>.instance!;
    }
}
