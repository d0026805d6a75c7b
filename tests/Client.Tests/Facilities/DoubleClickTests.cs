namespace Marrowgate.Client.Tests;

/// <summary>The server answers between the two clicks, and the button then sells something else.</summary>
public sealed class DoubleClickTests : HudRun
{
    [Theory]
    [InlineData(nameof(AffairsPanel), "ResourcePage/Levy/Levy/LevyBtn")]
    [InlineData(nameof(TrainPanel), "RightPanel/BtnList/NowCompletBtn")]
    [InlineData(nameof(TechInfoPanel), "SpeedResearchBtn")]
    public void A_double_click_spends_no_more_rubies_than_one(string screen, string path)
    {
        const int infantry = 1, seed = 1011;
        server.Game.Do(game => game.Buildings.Grow(lord, 4));
        Restart();
        var button = (screen switch
        {
            nameof(AffairsPanel) => Open<AffairsPanel>(),
            nameof(TrainPanel) => Open<TrainPanel>(infantry),
            _ => Open<TechInfoPanel>(seed),
        }).skin.Need(path);
        int RubiesAfterClick(float pause)
        {
            Wait(pause);
            Tap(button);
            AnswerAtOnce();
            return lord.Rubine;
        }

        int left = RubiesAfterClick(1);
        Assert.Equal(left, RubiesAfterClick(0.1f));
        Assert.True(RubiesAfterClick(1) < left);
    }

    /// <summary>The game's time stands still meanwhile, however slow the machine is.</summary>
    void AnswerAtOnce()
    {
        var answered = game.StartRoundTrip();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            stage.Advance(0);
            return answered();
        }, TimeSpan.FromSeconds(30)));
    }

    PanelBase Open<T>(params object[] args) where T : PanelBase<T>, new()
    {
        Panels.OpenPanel<T>("", args);
        RoundTrip();
        return PanelBase<T>.instance!;
    }
}
