/*
 * Checks how soldiers move between the city's store and the heroes, and that the arena keeps a
 * line-up apart from the field's. Each test plays a new lord, puts the three heroes in place with
 * Muster, sends one request and compares the state as text. Led shows type and number for each
 * hero, Stored the ready soldiers of types 1 to 3, and Arena troop, place and soldier type. A new
 * city has 1,000 of each of these types.
 */
namespace Marrowgate.Server.Tests;

/// <summary>Heroes 1 and 2 stand in troop 1 and can lead 2,500 each; hero 1 has 2,000 archers, hero 3 stands nowhere.</summary>
public class ConscriptionTests : ServerTests
{
    string Led => string.Join(' ', Player().Heroes.Select(hero => $"{hero.SoldierT}x{hero.SoldierCount}"));
    string Stored => string.Join(' ', Enumerable.Range(1, 3).Select(type => Army.Count(Player(), type, 1, SoldierState.Ready)));
    string Arena => string.Join(' ', ArenaTroops.Of(Player()).Select(hero => $"{hero.TroopsNum}{hero.FightPOSNum}{hero.SoldierT}"));

    void Muster() => server.Game.Do(_ => Player().Heroes =
    [
        new() { HeroId = 1, HeroNum = 7, HeroLv = 1, TroopsNum = 1, FightPOSNum = 1, SoldierT = 2, SoldierLv = 1, SoldierCount = 2000 },
        new() { HeroId = 2, HeroNum = 8, HeroLv = 1, TroopsNum = 1, FightPOSNum = 2 }, new() { HeroId = 3, HeroNum = 7, HeroLv = 1 },
    ]);

    /// <summary>
    /// Drafts come in fours: hero, type, level, number. In the first case hero 1 rises from 2,000
    /// to 2,500 and hero 2 gets 500, which empties the 1,000 of type 2. In the second, hero 1
    /// changes type: his 2,000 go back to make 3,000, and 700 of type 3 leave 300.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2, 1, 500, 2, 2, 1, 500 }, "2x2500 2x500 0x0", "1000 0 1000")]
    [InlineData(new[] { 1, 3, 1, 700 }, "3x700 0x0 0x0", "1000 3000 300")]
    public void Store_and_heroes_are_pushed_before_the_reply(int[] drafts, string led, string stored)
    {
        using var game = Play();
        Muster();
        game.Send("CSLogic_HeroAddSoldier", [0ul, drafts.Length / 4, .. drafts.Cast<object>()]);
        game.Hear("SCLogic_CostStoreSoldier");
        game.Hear("SCLogic_UpdateHeroDate");
        Assert.Equal(drafts.Length / 4, game.HearLogic("SCLogic_HeroAddSoldierBack").GetInt());
        Assert.Equal((led, stored), (Led, Stored));
    }

    /// <summary>
    /// One bad draft refuses the whole request, even behind a good one, as with hero 9. The limits
    /// are missed by one: 2,000 + 501 is over 2,500, and 600 + 401 is over the 1,000 in store. With
    /// int.MaxValue the sum would overflow an int, and must still be refused.
    /// </summary>
    [Theory]
    [InlineData(new[] { 2, 1, 1, -5 }, "{征兵数量不能为零}")]
    [InlineData(new[] { 2, 1, 1, 5, 9, 1, 1, 5 }, "{没有这名英雄}")]
    [InlineData(new[] { 3, 1, 1, 5 }, "{该英雄不在编队中}")]
    [InlineData(new[] { 1, 2, 1, 400, 1, 2, 1, 400 }, "{每位英雄只能带一种士兵}")]
    [InlineData(new[] { 1, 2, 1, 501 }, "{英雄带不了这么多士兵}")]
    [InlineData(new[] { 1, 2, 1, int.MaxValue }, "{英雄带不了这么多士兵}")]
    [InlineData(new[] { 1, 1, 1, 600, 2, 1, 1, 401 }, "{城中没有这么多士兵}")]
    [InlineData(new[] { 2, 7, 1, 1 }, "{城中没有这么多士兵}")]
    public void A_refusal_says_why_and_gives_nobody_anything(int[] drafts, string reason)
    {
        using var game = Play();
        Muster();
        game.Send("CSLogic_HeroAddSoldier", [0ul, drafts.Length / 4, .. drafts.Cast<object>()]);
        Assert.Equal(reason, game.HearTip());
        Assert.Equal(-1, game.HearLogic("SCLogic_HeroAddSoldierBack").GetInt());
        Assert.Equal(("2x2000 0x0 0x0", "1000 1000 1000"), (Led, Stored));
    }

    /// <summary>The numbers of a reply, in the order in which clients read them.</summary>
    [Theory]
    [InlineData("HeroChangePos", new[] { 2, 3, 1 }, 3, "112 130 000")]
    [InlineData("HeroExchangePOS", new[] { 1, 2 }, 4, "122 110 000")]
    [InlineData("ReplaceHero", new[] { 1, 3 }, 2, "000 120 110")]
    [InlineData("ConfigSoldier", new[] { 1, 4 }, 5, "114 120 000")]
    public void The_arena_starts_as_the_field_and_leaves_it_alone(string request, int[] numbers, int kind, string arena)
    {
        using var game = Play();
        Muster();
        // The line-up starts as "112 120 000". Moving hero 2 to place 3 of troop 1 turns 120 into
        // 130; hero 3 in place of hero 1 gets 110, and hero 1 drops to 000, soldier type included.
        game.Send($"CSLogic_{request}_JJC", [0ul, .. numbers.Cast<object>()]);
        var reply = game.HearLogic("SCLogic_TroopsConfigBack");
        Assert.Equal(kind, reply.GetInt());
        Assert.All(numbers, number => Assert.Equal(number, reply.GetInt()));
        Assert.Equal((arena, "2x2000 0x0 0x0"), (Arena, Led));
        // The places in the field stay as Muster set them.
        Assert.Equal([1, 2, 0], Player().Heroes.Select(hero => hero.FightPOSNum));
    }

    /// <summary>
    /// Hero 3 has the same HeroNum as hero 1, so they can't share troop 1. Soldier type 5 is
    /// refused, while 4 is accepted above.
    /// </summary>
    [Theory]
    [InlineData("TroopsAddHero", new[] { 3, 1, 3 }, "{同一队伍不能有相同的英雄}")]
    [InlineData("TroopsAddHero", new[] { 3, 2, 1 }, "{该位置尚未开放}")]
    [InlineData("HeroChangePos", new[] { 1, 2, 1 }, "{该位置已有英雄}")]
    [InlineData("HeroExchangePOS", new[] { 1, 9 }, "{没有这名英雄}")]
    [InlineData("ConfigSoldier", new[] { 3, 1 }, "{该英雄不在编队中}")]
    [InlineData("ConfigSoldier", new[] { 1, 5 }, "{没有这种士兵}")]
    public void The_arena_refuses_with_a_tip(string request, int[] numbers, string reason)
    {
        using var game = Play();
        Muster();
        game.Send($"CSLogic_{request}_JJC", [0ul, .. numbers.Cast<object>()]);
        Assert.Equal((reason, "112 120 000"), (game.HearTip(), Arena));
    }
}
