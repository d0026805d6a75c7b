using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Who may stand where, in the field's troops as in the arena's. Each question is answered by a tip, or by null for yes.</summary>
public sealed class Lineup(List<Hero> heroes, int troops)
{
    public Hero? Find(int id) => heroes.Find(hero => hero.HeroId == id);

    public string? WhyNotJoin(Hero? hero, int troop, int place) => WhyNotFree(hero) ?? WhyNotThere(troop, place) ?? WhyNotWith(hero!, troop);

    /// <summary>
    /// The newcomer takes over the old hero's troop, so the old one is left out of the search for
    /// doubles and may be the same hero on another card.
    /// </summary>
    public string? WhyNotReplace(Hero? old, Hero? hero) => WhyNotPlaced(old) ?? WhyNotFree(hero) ?? WhyNotWith(hero!, old!.TroopsNum, leaving: old);

    /// <summary>
    /// His own present place counts as taken, so a move to where he stands is refused.
    /// </summary>
    public string? WhyNotMove(Hero? hero, int troop, int place) => WhyNotPlaced(hero) ?? WhyNotThere(troop, place) ?? WhyNotWith(hero!, troop);

    /// <summary>
    /// Each is tested against the other's troop as if the other had left. Two cards of hero 7 in
    /// troops 1 and 2 may therefore change places, unless a third stands in the way.
    /// </summary>
    public string? WhyNotExchange(Hero? one, Hero? other) => WhyNotPlaced(one) ?? WhyNotPlaced(other)
        ?? WhyNotWith(one!, other!.TroopsNum, leaving: other) ?? WhyNotWith(other!, one!.TroopsNum, leaving: one);

    public static string? WhyNotPlaced(Hero? hero) => hero is null ? "{没有这名英雄}" : hero.TroopsNum == 0 ? "{该英雄不在编队中}" : null;

    static string? WhyNotFree(Hero? hero) => hero switch
    {
        null => "{没有这名英雄}",
        { TroopsNum: not 0 } => "{该英雄已在编队中}",
        { IsStudy: not 0 } => "{英雄正处于学习状态中}",
        _ when Growth.IsSpecial(hero.HeroNum) => "{特殊卡牌无法上阵}",
        _ => null,
    };

    string? WhyNotThere(int troop, int place)
    {
        // Troops and places both count from 1; a troop number of 0 means that the hero stands
        // nowhere.
        if (troop < 1 || troop > troops || place is < 1 or > TroopEffects.Places)
            return "{该位置尚未开放}";
        return heroes.Exists(hero => hero.TroopsNum == troop && hero.FightPOSNum == place) ? "{该位置已有英雄}" : null;
    }

    /// <summary>Three cards of one hero would pass for each of his fetters.</summary>
    string? WhyNotWith(Hero hero, int troop, Hero? leaving = null) =>
        hero.TroopsNum != troop && heroes.Exists(other => other != leaving && other.TroopsNum == troop && other.HeroNum == hero.HeroNum)
            ? "{同一队伍不能有相同的英雄}" : null;
}
