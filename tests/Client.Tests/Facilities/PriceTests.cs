using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>No button takes another price than it shows, however long the player has looked at it.</summary>
public sealed class PriceTests() : HudRun(rich: true)
{
    /// <summary>Looks at a price for a while, in which it falls, and pays it.</summary>
    void WaitAndPay(Node screen, string button, string price, int seconds)
    {
        string first = Shown(screen, price);
        Pass(seconds);
        RoundTrip();
        var (shown, rubies) = (Shown(screen, price), lord.Rubine);
        Assert.NotEqual(first, shown);
        Press(screen, button);
        Assert.Equal(shown, $"{rubies - lord.Rubine:N0}");
    }

    [Fact]
    public void Finishing_an_upgrade_a_research_and_a_levy()
    {
        server.Game.Do(_ => (lord.Rubine, lord.TaxIsReady, lord.LevyEnd, lord.Levies) = (9000, false, null, 0));
        var building = Player.Instance.BuildList.Find(building => building.UpReMainTime > 600)!;
        WaitAndPay(Open<CityUpLvPanel>(building), "AtOnceUpLvBtn", "AtOnceUpLvBtn/Val", 500);
        var science = Player.Instance.ScienceList.Find(science => science.UpReMainTime > 600)!;
        WaitAndPay(Open<TechInfoPanel>(science.Num), "SpeedResearchBtn", "SpeedResearchBtn/Cost", 2500);
        TechInfoPanel.instance!.Close();

        const string levy = "ResourcePage/Levy/Levy/LevyBtn";
        var affairs = Open<AffairsPanel>();
        Press(affairs, levy);
        WaitAndPay(affairs, levy, levy + "/Cost/Val", 400);
    }

    /// <summary>The server's clock is a little ahead and has ended the work, while the screen still offers its last second.</summary>
    [Theory]
    [InlineData(nameof(CityUpLvPanel), "AtOnceUpLvBtn")]
    [InlineData(nameof(TechInfoPanel), "SpeedResearchBtn")]
    public void Finishing_in_the_last_second_does_not_buy_the_next_level(string screen, string button)
    {
        EnterAs("Newt", rich: false);
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 4);
            lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.NongChang)!.Level = 2;
            lord.Rubine = 9000;
        });
        Restart();
        const int seed = 1011;
        var farm = Building(BuildTypeEnum.NongChang);
        Ask("CSLogic_UpBuild", farm.BulidId);
        Ask("CSLogic_StudyScience", seed);
        var (skin, seconds) = screen == nameof(CityUpLvPanel)
            ? (Open<CityUpLvPanel>(farm), farm.UpReMainTime)
            : (Open<TechInfoPanel>(seed), Player.Instance.ScienceList.Single().UpReMainTime);
        Pass((int)seconds - 1);
        RoundTrip();
        game.HoldsReplies = true;
        server.Game.Skip(TimeSpan.FromSeconds(2));
        Click(MiddleOf(skin.Need(button)));
        RoundTrip();
        Assert.Equal(9000, lord.Rubine);
    }

    [Fact]
    public void Buying_an_upgrade_that_would_take_a_part_of_a_second_more()
    {
        const int building = 1031;
        EnterAs("Newt", rich: false);
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 5);
            lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.JiuGuan)!.Level = 4;
            (lord.Sciences, lord.Rubine) = ([new() { Num = building, Lv = 6 }], 9000);
        });
        Restart();
        var screen = Open<CityUpLvPanel>(Building(BuildTypeEnum.JiuGuan));
        Assert.Equal("00:05:00", Shown(screen, "UpLvBtn/Time_Val"));
        string shown = Shown(screen, "AtOnceUpLvBtn/Val");
        Press(screen, "AtOnceUpLvBtn");
        Assert.Equal(shown, $"{9000 - lord.Rubine:N0}");
    }

    [Fact]
    public void Buying_the_amount_that_is_being_typed()
    {
        var store = Open<ShopPanel>();
        Tap(store.Need("Detail/BuyNumText"));
        stage.Press(Key.SelectAll);
        stage.Type("12");
        stage.Advance();
        var (shown, rubies) = (Shown(store, "Detail/BuyBtn/Price/Cost"), lord.Rubine);
        Press(store, "Detail/BuyBtn");
        Assert.Equal(shown, $"{rubies - lord.Rubine:N0}");
    }
}
