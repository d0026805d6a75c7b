/*
 * Uses up spare heroes, either to advance another hero or to turn them into skill experience. Both
 * requests pass their ids to SpareCards.Check, which yields the cards or null, and spend the cards
 * only after the last check has passed. Advance then has the hero's values reckoned anew, while
 * Convert hands the sum to Lord.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Spare cards advance a hero, or become skill experience.</summary>
public sealed class HeroGrowth(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_HeroAdvance", Advance);
        on.On("CSLogic_ResolveHero", Convert);
    }

    void Advance(Player player, ProtocolBytes request)
    {
        var (id, ids) = (request.GetInt(), request.GetIds());
        if (Heroes.AtHome(player, id) is not { } hero)
            return;
        // A hero's rarity is also his highest advance: one of rarity 4 can advance from 3 to 4,
        // but no further.
        if (Growth.IsSpecial(hero.HeroNum) || hero.AdvLv >= Game.SpareCards.InfoOf(hero).rare)
        {
            player.Tip(Growth.IsSpecial(hero.HeroNum) ? "{特殊卡牌无法进阶}" : "{已达最大进阶等级}");
            return;
        }
        // The step depends on the present advance, so it is read before AdvLv goes up. It serves
        // as both bounds, so the number of cards must match exactly.
        var needed = Growth.AdvanceStep(hero.AdvLv).Cards;
        if (Game.SpareCards.Check(player, ids, needed, needed, (card, _) => Growth.Advances(card, hero)) is not { } cards)
            return;

        Game.SpareCards.Spend(player, cards);
        hero.AdvLv++;
        // An advance brings free points, which only Reckon works out, so it must run before the
        // state is sent.
        Game.Heroes.Reckon(hero);
        Heroes.SendState(player, hero);
        Game.Tasks.Did(player, "advance");
        player.Send("SCLogic_HeroAdvanceBack", hero.HeroId);
    }

    void Convert(Player player, ProtocolBytes request)
    {
        var (isDoubled, ids) = (request.GetFlag(), request.GetIds());
        if (Game.SpareCards.Check(player, ids, 1, Growth.MostConverted) is not { } cards || Game.SpareCards.AreNeededForTask(player, cards))
            return;
        // Payment is the last check, so a request refused for its cards costs no rubies. The price
        // goes by the number of cards, not by their worth.
        if (isDoubled && !Game.Treasury.PayRubine(player, cards.Count * Growth.RubiesToDouble))
            return;

        Game.SpareCards.Spend(player, cards);
        var experience = cards.Sum(card => Growth.HeroCard(card.HeroNum, Game.SpareCards.InfoOf(card).rare));
        Game.Lord.GainSkillExperience(player, isDoubled ? experience * 2 : experience);
        Game.Tasks.Did(player, "convert", cards.Count);
        player.Send("SCLogic_ResolveHeroBack");
    }
}
