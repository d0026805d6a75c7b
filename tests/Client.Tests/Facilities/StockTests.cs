/*
 * Checks that a price shown in red for want of food loses its colour when food arrives, while the
 * screen stays open. The server's stock is emptied before the screen is opened and filled
 * afterwards.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Prices on screens that are open while goods arrive.</summary>
public sealed class StockTests : FacilityRun
{
    const int FirstScience = 1011;

    [Theory]
    [InlineData(nameof(TrainPanel), "RightPanel/ResAndCount/ResCost/Food/Count")]
    [InlineData(nameof(HospitalPanel), "RightPanel/NeedCure/ResGrid/Food/Count")]
    [InlineData(nameof(TechInfoPanel), "Requirement/RequirementList/Obj(Clone)/Count")]
    public void A_price_is_red_only_until_there_is_enough(string screen, string price)
    {
        server.Game.Do(game =>
        {
            // The hospital asks a price only for wounded soldiers. Taking all the food makes any
            // price in food too high.
            game.Army.Add(lord, 1, 1, SoldierState.Wounded, 10);
            game.Treasury.Take(lord, new(lord.Food, 0, 0));
        });
        var skin = screen switch
        {
            nameof(TrainPanel) => Open<TrainPanel>(1),
            nameof(HospitalPanel) => Open<HospitalPanel>(),
            _ => Open<TechInfoPanel>(FirstScience),
        };
        Assert.Contains("<color", skin.Need<Text>(price).Content);

        OnServer(game => game.Treasury.Gain(lord, new(100_000, 0, 0)));
        Assert.DoesNotContain("<color", skin.Need<Text>(price).Content);
    }
}
