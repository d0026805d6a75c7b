using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One side as it goes into a fight. Its heroes are only read.</summary>
/// <param name="Attack">What sciences and buffs multiply its blows by.</param>
/// <param name="Defence">What they divide its losses by.</param>
public sealed record FightTroop(IReadOnlyList<Hero> Heroes, double Attack = 1, double Defence = 1)
{
    /// <summary>Walls lower its losses, and the enemy's damage value and siege engines count against them.</summary>
    public bool IsBehindWalls { get; init; }

    public int Soldiers => Heroes.Sum(hero => hero.SoldierCount);

    public static FightTroop Of(Game game, Player player, int troop) => Of(game, player, player.Heroes.Where(hero => hero.TroopsNum == troop));

    public static FightTroop Of(Game game, Player player, IEnumerable<Hero> heroes) =>
        new([.. heroes], game.Bonuses.Factor(player, BuildingEffect.Attack), game.Bonuses.Factor(player, BuildingEffect.Defence));

    /// <param name="soldiers">What is left at each place after earlier fights; without it the ranks are full.</param>
    public static FightTroop Of(Tables tables, BTAIInfo row, IReadOnlyList<int>? soldiers = null) =>
        new([.. row.bTAiHeroInfos.Where(hero => hero.heroNum != 0).Select(hero => HeroOf(tables, row, hero, soldiers?[hero.Pos - 1] ?? row.soldNum))]);

    static Hero HeroOf(Tables tables, BTAIInfo row, BTAiHeroInfo listed, int soldiers)
    {
        var hero = new Hero
        {
            HeroNum = listed.heroNum, HeroLv = row.heroLv, FightPOSNum = listed.Pos,
            SoldierT = listed.soldType, SoldierLv = row.soldLv, SoldierCount = soldiers,
            HeroSkillList = listed.skillKeys.ConvertAll(key => new HeroSkill { Lock = 1, ST = key.skillType, SNum = key.skillNum, SLv = row.skillLv }),
            HeroEquipList = tables.aiEquipInfoDic.GetValueOrDefault(listed.equipNum)?.equipIds.FindAll(id => id != 0) ?? [],
        };
        Server.Heroes.Reckon(tables, hero);
        return hero;
    }
}
