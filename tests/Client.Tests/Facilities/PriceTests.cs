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
