using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>When a skill acts: the values of <see cref="SkillInfo.Type"/>.</summary>
enum SkillKind { Strategy = 1, Tactics, Passive, Pursuit }

sealed record FightSkill(SkillKind Kind, string Name, SkillAction Does);

/// <summary>What a skill has laid on a squad, for so many of that squad's turns.</summary>
sealed class Condition(Squad source, FightSkill skill)
{
    public Squad Source { get; } = source;
    public FightSkill Skill { get; } = skill;
    public int Turns { get; set; } = skill.Does.Rounds > 0 ? skill.Does.Rounds : int.MaxValue;
    /// <summary>The soldiers that a fire costs in each of them.</summary>
    public double Blow { get; init; }
}

/// <summary>A hero and his soldiers while a fight lasts.</summary>
sealed class Squad
{
    /// <summary>What soldiers are worth without their hero, in points of his values.</summary>
    const double Unled = 50;
    /// <summary>What walls divide losses by. Troops without engines just make up for it with their ruin.</summary>
    const double Walls = 1.4;
    /// <summary>Of those who fall, this share is only lightly wounded.</summary>
    const double LightShare = 0.6;
    /// <summary>However many skills add up, this share of a value or of a loss stays.</summary>
    const double Least = 0.3;

    readonly Hero hero;
    readonly FightTroop troop;
    readonly SoldierInfo soldier;
    readonly HeroValues values;
    int fallen, recovered;

    public Squad(Tables tables, FightTroop troop, Hero hero, bool attacks)
    {
        (this.hero, this.troop, Attacks) = (hero, troop, attacks);
        Name = tables.HeroInfoDic.GetValueOrDefault(hero.HeroNum)?.name ?? "";
        soldier = tables.SoldierInfoDic.GetValueOrDefault($"{hero.SoldierT}_{hero.SoldierLv}") ?? new() { health = 1 };
        values = Together(hero, TroopEffects.Of(tables, troop.Heroes));
        Skills =
        [
            .. from slot in hero.HeroSkillList
               let info = tables.SkillInfoDic.GetValueOrDefault($"{slot.ST}_{slot.SNum}")
               let level = info?.LvInfo.Find(level => level.lv == slot.SLv)
               where level != null
               select new FightSkill((SkillKind)info.Type, info.Name, level.Does),
        ];
    }

    static HeroValues Together(Hero hero, TroopEffects effects)
    {
        var gains = new[] { effects.Soldier, effects.Race, effects.Fetter }.SelectMany(row => row?.Gains ?? []).ToLookup(gain => gain.Value, gain => gain.Percent);
        int Raised(int value, int number) => (int)Math.Round(value * (1 + gains[number].Sum() / 100.0));
        return new(Raised(hero.AD, 1), Raised(hero.DEF, 2), Raised(hero.DMG, 3), Raised(hero.SP, 4));
    }

    public bool Attacks { get; }
    public string Name { get; }
    public List<FightSkill> Skills { get; }
    public List<Condition> Conditions { get; } = [];

    public int Killed { get; set; }
    public int KilledBySkills { get; set; }
    public int Healed { get; set; }
    public int SkillsUsed { get; set; }

    // ---- soldiers ----

    public int Fallen => fallen;
    public int Recovered => recovered;
    public int Left => hero.SoldierCount - fallen + recovered;
    public bool Stands => Left > 0;
    /// <summary>The lightly wounded of this fight, whom healing can bring back.</summary>
    public int Scratched => (int)(fallen * LightShare) - recovered;
    public int AllScratched => hero.MinorWoundCount + Scratched;

    /// <summary>Returns how many really fall.</summary>
    public int Lose(double soldiers)
    {
        var count = (int)Math.Min(Left, Math.Ceiling(soldiers));
        fallen += count;
        return count;
    }

    /// <summary>Returns how many really come back.</summary>
    public int Recover(double soldiers)
    {
        var count = (int)Math.Min(Scratched, Math.Ceiling(soldiers));
        recovered += count;
        return count;
    }

    // ---- strength ----

    public bool Has(SkillEffect effect) => Conditions.Exists(condition => condition.Skill.Does.Effect == effect);

    int Percent(SkillEffect effect) => Conditions.Where(condition => condition.Skill.Does.Effect == effect).Sum(condition => condition.Skill.Does.Strength);

    static double Factor(int percent) => Math.Max(Least, 1 + percent / 100.0);

    public double Speed => values.Speed * Factor(Percent(SkillEffect.Speed));
    double Attack => values.Attack * Factor(Percent(SkillEffect.Attack) - Percent(SkillEffect.Weaken));
    double Defence => values.Defence * Factor(Percent(SkillEffect.Defence) - Percent(SkillEffect.Sunder));
    double Ruin => values.Damage * Factor(Percent(SkillEffect.Ruin));

    /// <summary>What it takes to fell one of its soldiers.</summary>
    double Toughness => (soldier.health + soldier.defense) * (Unled + Defence) * troop.Defence
        * (troop.IsBehindWalls ? Walls : 1) / Factor(-Percent(SkillEffect.Guard));

    /// <summary>The weight of one soldier's ordinary attack on that squad.</summary>
    public double EdgeOver(Squad target)
    {
        var siege = target.troop.IsBehindWalls && target.Attacks != Attacks ? soldier.ruin * (Unled + Ruin) : 0;
        return (soldier.attack * (Unled + Attack) + siege) * troop.Attack / target.Toughness;
    }

    /// <summary>How many ordinary attacks its turn is worth on average.</summary>
    public double BlowsInATurn => 1 + Skills.Select(skill => skill.Does)
        .Where(does => does.Effect is SkillEffect.Strike or SkillEffect.Burn or SkillEffect.Drain or SkillEffect.Counter)
        .Sum(does => does.Chance / 100.0 * does.Strength / 100.0 * Math.Max(1, does.Units) * Math.Max(1, does.Rounds));

    public Fighter Report() => new(
        hero.FightPOSNum, hero.HeroNum, hero.HeroLv, hero.AdvLv, hero.SoldierCount, hero.SoldierT, hero.SoldierLv, Experience: 0,
        Killed, Healed, Scratched, Wounded: fallen - recovered - Scratched, Dead: 0, Left)
    {
        KilledBySkills = KilledBySkills,
        SkillsUsed = SkillsUsed,
        Values = values,
        Skills = hero.HeroSkillList.ConvertAll(slot => new HeroSkill { Lock = slot.Lock, ST = slot.ST, SNum = slot.SNum, SLv = slot.SLv }),
        Equipment = [.. hero.HeroEquipList],
    };
}
