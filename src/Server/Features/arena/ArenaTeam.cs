using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A lord's troops as they step into the arena. The heroes are copies, which one duel uses up.</summary>
/// <param name="Towers">What the blows of a team that defends are multiplied by.</param>
/// <param name="Wall">What its losses are divided by.</param>
public sealed record ArenaTeam(List<FightTroop> Troops, double Towers, double Wall)
{
    /// <summary>Enough to fight it out. A troop that hasn't won by then has failed in its challenge.</summary>
    const int Rounds = 30;
    const double WallForAPercent = 10_000, TowersForAPercent = 200, MostPercent = 20;
    /// <summary>Invented lords field the lineups that train in the library: the kinds up to this one.</summary>
    const int LastLineupKind = 3;

    /// <summary>With full ranks, also after the duel.</summary>
    public int Rating { get; } = (int)Troops.SelectMany(troop => troop.Heroes).Sum(Fame.PowerOf);

    public static bool IsFielded(Player lord) => lord.IsInvented || ArenaTroops.Of(lord).Exists(hero => hero.TroopsNum != 0);

    public static ArenaTeam Of(Game game, Player lord)
    {
        double Factor(int building, BuildingEffect effect, double forAPercent)
        {
            var strength = lord.IsInvented ? game.Effects.Of(new() { Type = building, Level = lord.HallLevel }, effect) : game.Effects.Sum(lord, effect);
            return 1 + Math.Min(MostPercent, Math.Floor(strength / forAPercent)) / 100;
        }
        return new(lord.IsInvented ? Invented(game.Tables, lord) : Played(game, lord),
            Factor(Buildings.Watchtower, BuildingEffect.TowerAttack, TowersForAPercent), Factor(Buildings.Gate, BuildingEffect.WallStrength, WallForAPercent));
    }

    static List<FightTroop> Played(Game game, Player lord)
    {
        var placed = ArenaTroops.Of(lord).FindAll(hero => hero.TroopsNum != 0);
        foreach (var copy in placed)
        {
            var hero = lord.Heroes.Find(hero => hero.HeroId == copy.HeroId)!;
            (copy.AD, copy.DEF, copy.DMG, copy.SP) = (hero.AD, hero.DEF, hero.DMG, hero.SP);
            (copy.HeroSkillList, copy.HeroEquipList) = (hero.HeroSkillList, hero.HeroEquipList);
            ArenaChange.Arm(copy, copy.SoldierT == 0 ? ArenaTroops.Infantry : copy.SoldierT);
        }
        return [.. placed.GroupBy(hero => hero.TroopsNum).OrderBy(troop => troop.Key).Select(troop => FightTroop.Of(game, lord, troop))];
    }

    /// <summary>Always the same for a lord, and no hero twice.</summary>
    static List<FightTroop> Invented(Tables tables, Player lord)
    {
        var lineups = tables.btAiInfosDic.Values.Where(row => row.aiKey.type <= LastLineupKind && row.aiKey.diffcult == lord.HallLevel).ToArray();
        new Random((int)lord.Id).Shuffle(lineups);
        HashSet<int> taken = [];
        var troops = lineups.Select(row => FightTroop.Of(tables, row)).Where(troop => troop.Heroes.All(hero => taken.Add(hero.HeroNum)))
            .Take(Limits.Troops(lord.HallLevel)).ToList();
        foreach (var hero in troops.SelectMany(troop => troop.Heroes))
            ArenaChange.Arm(hero, hero.SoldierT);
        return troops;
    }

    /// <summary>Troop after troop: the winner of a bout stays with the soldiers it has left. Who wins the last one has won.</summary>
    public List<FightOutcome> Against(Tables tables, ArenaTeam defence, int seed)
    {
        Queue<FightTroop> attackers = new(Troops);
        Queue<FightTroop> defenders = new(defence.Troops.Select(troop => troop with { Attack = troop.Attack * defence.Towers, Defence = troop.Defence * defence.Wall }));
        List<FightOutcome> bouts = [];
        while (attackers.TryPeek(out var attacker) && defenders.TryPeek(out var defender))
        {
            var bout = Fight.Between(tables, attacker, defender, seed + bouts.Count, Rounds);
            bouts.Add(bout);
            Thin(attacker, bout.Attacker);
            Thin(defender, bout.Defender);
            (bout.Result == FightResult.AttackerWon ? defenders : attackers).Dequeue();
        }
        return bouts;
    }

    static void Thin(FightTroop troop, FightSide side)
    {
        foreach (var hero in troop.Heroes)
            hero.SoldierCount = side.Fighters.Find(fighter => fighter.Place == hero.FightPOSNum)!.Left;
    }
}
