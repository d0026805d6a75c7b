/*
 * Checks which effects TroopEffects.Of finds for a line-up, and that the text of an effect agrees
 * with its numbers, both against the tables of the build.
 */
namespace Marrowgate.Shared.Tests;

public class TroopEffectsTests
{
    static Tables All => MadeTables.All;

    /// <summary>Each hero as number_soldiers.</summary>
    [Theory]
    [InlineData("", null, null, null)]
    [InlineData("2_1", null, null, null)]
    [InlineData("2_4 11_0", null, "{两名人类}", null)]
    [InlineData("5_3 2_2 6_2", "{两队弓兵}", "{两名兽人}", "{开城元从}")]
    [InlineData("2_1 5_2 8_3", null, null, null)]
    [InlineData("20_3 2_3 11_3", "{三队骑兵}", "{同为人类}", "{北门三老}")]
    public void A_troop_earns_what_most_of_its_places_share(string troop, string? soldier, string? race, string? fetter)
    {
        // "2_4 11_0" becomes hero 2 with soldier 4 and hero 11 with soldier 0. Dropping empty
        // entries lets "" stand for no heroes instead of failing in int.Parse.
        var heroes = troop.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(hero => hero.Split('_'))
            .Select(hero => new Hero { HeroNum = int.Parse(hero[0]), SoldierT = int.Parse(hero[1]) });
        var effects = TroopEffects.Of(All, heroes);
        Assert.Equal((soldier, race, fetter), (effects.Soldier?.Name, effects.Race?.Name, effects.Fetter?.Name));
    }

    [Fact]
    public void The_words_of_an_effect_say_what_its_numbers_do()
    {
        // Gain values count from 1, so value 2 is looked up as "{防御}".
        string[] values = ["{攻击}", "{防御}", "{破坏}", "{速度}"];
        Assert.All(All.TroopsEffectList, row => Assert.All(row.Gains, gain => Assert.Contains($"{values[gain.Value - 1]} +{gain.Percent}%", row.Des)));
    }
}
