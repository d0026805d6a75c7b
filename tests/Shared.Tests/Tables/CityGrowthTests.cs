namespace Marrowgate.Shared.Tests;

public class CityGrowthTests
{
    /// <summary>
    /// Plays a city with two builders who take what is cheapest and always raise the city hall when they may. Nothing may
    /// cost more than the stores hold, and nobody may have to wait for resources much longer than for the builders.
    /// </summary>
    [Fact]
    public void A_city_can_pay_its_way_to_level_20()
    {
        var city = new GrowingCity(MadeTables.All);
        while (city.Hall < 20)
            city.Step();

        Assert.InRange(city.IdleHours, 0, city.Hours * 0.3);
        Assert.InRange(city.DoneWithin(hours: 1), 30, 80);
    }
}
