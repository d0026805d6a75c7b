/*
 * Checks the rules for moving heroes between troops, and that a refused request leaves them where
 * they were. Muster opens two troops and places the heroes, a request goes over the connection,
 * and Places shows troop and place of each hero in turn, 00 for none. The line-up before each
 * request is "11 12 21 00 00 00".
 */
namespace Marrowgate.Server.Tests;

/// <summary>Heroes 1 and 2 stand in troop 1, hero 3 in troop 2; 3 and 4 are twins of 1. Hero 5 studies, 6 is a special card.</summary>
public class FormationTests : ServerTests
{
    string Places => string.Join(' ', Player().Heroes.Select(hero => $"{hero.TroopsNum}{hero.FightPOSNum}"));

    void Muster() => server.Game.Do(_ => (Player().TroopCount, Player().Heroes) = (2,
    [
        new() { HeroId = 1, HeroNum = 7, TroopsNum = 1, FightPOSNum = 1 }, new() { HeroId = 2, HeroNum = 8, TroopsNum = 1, FightPOSNum = 2 },
        new() { HeroId = 3, HeroNum = 7, TroopsNum = 2, FightPOSNum = 1 }, new() { HeroId = 4, HeroNum = 7 },
        new() { HeroId = 5, HeroNum = 9, IsStudy = 1 }, new() { HeroId = 6, HeroNum = 81 },
    ]));

    /// <summary>
    /// HeroChangePos takes hero, place, troop: 2, 3, 2 makes hero 2 a 23. Twins may swap or replace
    /// each other, since no troop then holds both.
    /// </summary>
    [Theory]
    [InlineData("HeroChangePos", new[] { 2, 3, 2 }, "11 23 21 00 00 00")]
    [InlineData("HeroExchangePOS", new[] { 1, 3 }, "21 12 11 00 00 00")]
    [InlineData("ReplaceHero", new[] { 1, 4 }, "00 12 21 11 00 00")]
    public void The_heroes_are_pushed_before_the_reply(string request, int[] numbers, string places)
    {
        using var game = Play();
        Muster();
        game.Send("CSLogic_" + request, [0ul, .. numbers.Cast<object>()]);
        game.Hear("SCLogic_UpdateHeroDate");
        game.Hear($"SCLogic_{request}Back");
        Assert.Equal(places, Places);
    }

    /// <summary>
    /// TroopsAddHero takes hero, troop, place, unlike HeroChangePos. Swapping 2 and 3 would bring
    /// hero 3 into troop 1 beside his twin, hero 1; putting 4 in place of 2 would do the same.
    /// Troop 3 is not open, as TroopCount is 2.
    /// </summary>
    [Theory]
    [InlineData("TroopsAddHero", new[] { 4, 1, 3 }, "{同一队伍不能有相同的英雄}")]
    [InlineData("TroopsAddHero", new[] { 2, 2, 2 }, "{该英雄已在编队中}")]
    [InlineData("TroopsAddHero", new[] { 5, 1, 3 }, "{英雄正处于学习状态中}")]
    [InlineData("TroopsAddHero", new[] { 6, 1, 3 }, "{特殊卡牌无法上阵}")]
    [InlineData("TroopsRemoveHero", new[] { 4 }, "{该英雄不在编队中}")]
    [InlineData("ReplaceHero", new[] { 1, 3 }, "{该英雄已在编队中}")]
    [InlineData("ReplaceHero", new[] { 2, 4 }, "{同一队伍不能有相同的英雄}")]
    [InlineData("HeroChangePos", new[] { 2, 1, 3 }, "{该位置尚未开放}")]
    [InlineData("HeroChangePos", new[] { 2, 1, 2 }, "{该位置已有英雄}")]
    [InlineData("HeroChangePos", new[] { 4, 3, 1 }, "{该英雄不在编队中}")]
    [InlineData("HeroExchangePOS", new[] { 2, 3 }, "{同一队伍不能有相同的英雄}")]
    [InlineData("HeroExchangePOS", new[] { 1, 99 }, "{没有这名英雄}")]
    public void A_refusal_says_why_and_changes_nothing(string request, int[] numbers, string reason)
    {
        using var game = Play();
        Muster();
        game.Send("CSLogic_" + request, [0ul, .. numbers.Cast<object>()]);
        Assert.Equal((reason, "11 12 21 00 00 00"), (game.HearTip(), Places));
    }
}
