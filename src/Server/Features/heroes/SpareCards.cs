using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public SpareCards SpareCards => The<SpareCards>(); }

/// <summary>Heroes who are given away for something: first <see cref="Check"/>, then <see cref="Spend"/>, then the changed records, then the reply.</summary>
public sealed class SpareCards(Game game) : Feature(game)
{
    /// <summary>The heroes with these ids; null, and a tip, unless all are free to go, all fit, and they are neither too few nor too many.</summary>
    public List<Hero>? Check(Player player, IReadOnlyCollection<int> ids, int least, int most, Func<Hero, HeroInfo, bool>? fits = null)
    {
        var cards = ids.Distinct().Select(id => player.HeroOf(id)!);
        var reason = ids.Count > most ? "{素材超出}"
            : ids.Count < least || ids.Distinct().Count() < ids.Count ? "{素材不足}"
            : cards.Select(card => WhyNotFree(card) ?? (fits?.Invoke(card, InfoOf(card)) == false ? "{这张卡不能作为素材}" : null)).FirstOrDefault(why => why != null);
        return Refuses(player, reason) ? null : [.. cards];
    }

    /// <summary>
    /// True, and a tip, when the last card that advances anybody is among these while a task waits for an advance. Without it
    /// the main line would stand still until the tavern brings a twin.
    /// </summary>
    public bool AreNeededForTask(Player player, List<Hero> cards)
    {
        var twins = player.Heroes.FindAll(hero => hero.HeroNum == Growth.AnyTwin);
        var needed = twins.Count > 0 && twins.TrueForAll(cards.Contains) && Game.Tasks.AskFor(player, "advance");
        if (needed)
            player.Tip("{请留下无面客，任务需要用它让一名英雄进阶}");
        return needed;
    }

    public HeroInfo InfoOf(Hero hero) => Game.Tables.HeroInfoDic[hero.HeroNum];

    static string? WhyNotFree(Hero? card) => card switch
    {
        null => "{没有这名英雄}",
        { TroopsNum: not 0 } => "{该英雄已在编队中}",
        { Lock: not 0 } => "{英雄已上锁}",
        { IsStudy: not 0 } => "{英雄正处于学习状态中}",
        { IsJJC: not 0 } => "{该英雄在竞技场阵容中}",
        _ => null,
    };

    /// <summary>They leave for good; what they wore goes back into the bag.</summary>
    public void Spend(Player player, IReadOnlyCollection<Hero> cards)
    {
        player.Heroes.RemoveAll(cards.Contains);
        player.Send("SCLogic_CostHero", [cards.Count, .. cards.Select(card => card.HeroId)]);

        var worn = cards.SelectMany(card => card.HeroEquipList).ToList();
        worn.ForEach(piece => Props.Change(player, piece, 1));
        if (worn.Count > 0)
            Game.Props.Enter(player);
    }
}
