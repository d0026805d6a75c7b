/*
 * Pins the ruby prices of waiting time and resources at chosen amounts; one second decides between
 * 39 and 40 rubies at 780.
 */
namespace Marrowgate.Shared.Tests;

public class RubinePricesTests
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(59, 3)]
    [InlineData(779, 39)]
    [InlineData(780, 40)]
    [InlineData(3_601, 123)]
    [InlineData(10_800, 300)]
    [InlineData(28_800, 600)]
    [InlineData(54_000, 1_000)]
    [InlineData(86_400, 1_500)]
    [InlineData(259_200, 4_400)]
    [InlineData(604_800, 10_000)]
    [InlineData(2_591_999, 40_000)]
    public void Time_is_bought_in_packs(long seconds, int price) => Assert.Equal(price, RubinePrices.Time(seconds));

    [Fact]
    public void Each_resource_has_its_own_packs()
    {
        // A single unit of food already costs 25, and equal amounts of wood, stone and iron cost
        // differently, so mixed-up methods would show.
        Assert.Equal((25, 110, 110), (RubinePrices.Food(1), RubinePrices.Food(40_000), RubinePrices.Wood(45_000)));
        Assert.Equal((2_300, 2_420, 10_125), (RubinePrices.Wood(1_400_000), RubinePrices.Stone(1_400_000), RubinePrices.Iron(1_400_000)));
    }
}
