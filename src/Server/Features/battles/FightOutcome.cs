using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>By the numbers that a report has for them.</summary>
public enum FightResult { AttackerWon = 1, DefenderWon, Undecided }

/// <summary>A hero in a battle, in the order in which the numbers are sent. Those scratched, wounded, dead and left are all his soldiers.</summary>
public sealed record Fighter(
    int Place, int Hero, int Level, int Advance, int Soldiers, int SoldierKind, int SoldierLevel, int Experience,
    int Killed, int Healed, int Scratched, int Wounded, int Dead, int Left)
{
    /// <summary>The part of <see cref="Killed"/> that skills did.</summary>
    public int KilledBySkills { get; init; }
    public int SkillsUsed { get; init; }
    /// <summary>As the fight began, with points, equipment and what the troop's heroes earn together.</summary>
    public HeroValues Values { get; init; }
    public List<HeroSkill> Skills { get; init; } = [];
    public List<int> Equipment { get; init; } = [];

    /// <summary>As he has fared in both fights. What he lost to others in between is no part of it.</summary>
    public Fighter After(Fighter earlier) => this with
    {
        Soldiers = Soldiers + earlier.Scratched + earlier.Wounded + earlier.Dead,
        Killed = Killed + earlier.Killed,
        Healed = Healed + earlier.Healed,
        Scratched = Scratched + earlier.Scratched,
        Wounded = Wounded + earlier.Wounded,
        Dead = Dead + earlier.Dead,
        KilledBySkills = KilledBySkills + earlier.KilledBySkills,
        SkillsUsed = SkillsUsed + earlier.SkillsUsed,
    };

    public int[] Numbers() => [Place, Hero, Level, Advance, Soldiers, SoldierKind, SoldierLevel, Experience, Killed, Healed, Scratched, Wounded, Dead, Left];
}

/// <summary>How one troop has fared. Its heroes are in the order of their places.</summary>
public sealed record FightSide(List<Fighter> Fighters, List<FightRoundInfo> Rounds)
{
    /// <summary>So long a map takes to show a round.</summary>
    public const double RoundSeconds = 0.8;

    public int Left => Fighters.Sum(fighter => fighter.Left);
}

/// <summary>Both sides have the same number of rounds, at least one.</summary>
public sealed record FightOutcome(FightResult Result, FightSide Attacker, FightSide Defender, List<string> Lines);

/// <summary>One of the conditions by which a battle is judged at its end.</summary>
public readonly record struct Star(bool IsWon, string Condition);
