using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// The one rule for all fights. Strategies and lasting passive skills act first. Then, round after round, each hero takes
/// a turn, the fastest first: tactics, an ordinary attack, pursuit. A troop without healthy soldiers has lost.
/// </summary>
public sealed class Fight
{
    public const int MostRounds = 8;
    /// <summary>The share of their soldiers that equal troops lose in a round. At this pace it takes about half as many again to win in time.</summary>
    const double EvenLoss = 0.125;
    /// <summary>By this share a blow may be weaker or stronger.</summary>
    const double Spread = 0.1;
    const double DrainedShare = 0.5;

    readonly Random luck;
    readonly List<Squad> attackers, defenders;
    readonly FightLines lines = new();
    double pace;

    /// <summary>Changes nothing, and the same seed gives the same fight. <see cref="Losses"/> books what it has cost.</summary>
    public static FightOutcome Between(Tables tables, FightTroop attacker, FightTroop defender, int seed, int rounds = MostRounds) =>
        new Fight(tables, attacker, defender, seed).Play(rounds);

    /// <summary>How many times as strong as the attacker all these are who meet him one after another.</summary>
    public static double StrengthOf(Tables tables, IEnumerable<FightTroop> defenders, FightTroop against) =>
        Math.Sqrt(defenders.Sum(defender => new Fight(tables, against, defender, seed: 0).PowerOfDefenders()));

    Fight(Tables tables, FightTroop attacker, FightTroop defender, int seed)
    {
        List<Squad> SquadsOf(FightTroop troop, bool attacks) =>
            [.. troop.Heroes.OrderBy(hero => hero.FightPOSNum).Select(hero => new Squad(tables, troop, hero, attacks))];
        (luck, attackers, defenders) = (new(seed), SquadsOf(attacker, true), SquadsOf(defender, false));
    }

    bool BothStand => attackers.Exists(squad => squad.Stands) && defenders.Exists(squad => squad.Stands);

    List<Squad> Standing(bool attacks) => (attacks ? attackers : defenders).FindAll(squad => squad.Stands);

    FightOutcome Play(int rounds)
    {
        if (BothStand)
            Prepare();
        List<FightRoundInfo> ofAttackers = [], ofDefenders = [];
        do
        {
            lines.Round(ofAttackers.Count + 1);
            FastestFirst().ForEach(TakeTurn);
            ofAttackers.Add(RoundOf(attackers, ofAttackers));
            ofDefenders.Add(RoundOf(defenders, ofDefenders));
        }
        while (BothStand && ofAttackers.Count < rounds);

        var result = BothStand ? FightResult.Undecided : Standing(attacks: true).Count > 0 ? FightResult.AttackerWon : FightResult.DefenderWon;
        lines.End(result);
        return new(result, new(attackers.ConvertAll(squad => squad.Report()), ofAttackers), new(defenders.ConvertAll(squad => squad.Report()), ofDefenders), lines.All);
    }

    static FightRoundInfo RoundOf(List<Squad> side, List<FightRoundInfo> earlier) => new()
    {
        RoundNum = earlier.Count + 1,
        CureCount = side.Sum(squad => squad.Recovered) - earlier.Sum(round => round.CureCount),
        DmgCount = side.Sum(squad => squad.Fallen) - earlier.Sum(round => round.DmgCount),
        NowSoilderCount = side.Sum(squad => squad.Left),
        NowMinorInJuries = side.Sum(squad => squad.AllScratched),
    };

    List<Squad> FastestFirst() =>
        [.. attackers.Concat(defenders).Where(squad => squad.Stands).OrderByDescending(squad => squad.Speed).ThenBy(_ => luck.Next())];

    // ---- before the first round ----

    void Prepare()
    {
        lines.Start();
        foreach (var squad in FastestFirst())
            Try(squad, skill => skill.Kind == SkillKind.Strategy
                || (skill.Kind == SkillKind.Passive && skill.Does.Effect is not (SkillEffect.Heal or SkillEffect.Counter)));

        // Only how the troops compare decides, so veterans' fights last as long as recruits', and archers' as long as shield-bearers'.
        pace = EvenLoss / Math.Sqrt(Edge(Standing(attacks: true), Standing(attacks: false)) * Edge(Standing(attacks: false), Standing(attacks: true)));
    }

    /// <summary>In shares of the attackers'. Numbers count twice: who has more soldiers does more harm, and bears more.</summary>
    double PowerOfDefenders()
    {
        var (own, enemies) = (Standing(attacks: true), Standing(attacks: false));
        return Power(enemies, own) / Power(own, enemies);

        static double Power(List<Squad> side, List<Squad> others) => Math.Pow(side.Sum(squad => squad.Left), 2) * Edge(side, others);
    }

    /// <summary>What one soldier of a side does in a round, on average.</summary>
    static double Edge(List<Squad> side, List<Squad> enemies) =>
        side.Sum(squad => squad.Left * squad.BlowsInATurn * enemies.Average(squad.EdgeOver)) / side.Sum(squad => squad.Left);

    // ---- a turn ----

    void TakeTurn(Squad squad)
    {
        foreach (var fire in squad.Conditions.FindAll(condition => condition.Skill.Does.Effect == SkillEffect.Burn))
            if (CanAct(squad))
                Hit(fire.Source, squad, fire.Skill, fire.Blow);
        if (!CanAct(squad))
            return;

        var borne = squad.Conditions.ToList();
        if (squad.Has(SkillEffect.Stun))
            lines.Stunned(squad);
        else
            Act(squad);
        borne.ForEach(condition => condition.Turns--);
        squad.Conditions.RemoveAll(condition => condition.Turns == 0);
    }

    bool CanAct(Squad squad) => squad.Stands && BothStand;

    void Act(Squad squad)
    {
        Try(squad, skill => skill.Kind == SkillKind.Tactics || skill is { Kind: SkillKind.Passive, Does.Effect: SkillEffect.Heal });
        if (!CanAct(squad))
            return;
        var target = AnyOf(Standing(!squad.Attacks)).First();
        Hit(squad, target, null, Blow(squad, target, 100));
        Try(target, skill => skill.Does.Effect == SkillEffect.Counter, squad);
        Try(squad, skill => skill.Kind == SkillKind.Pursuit, target);
    }

    IEnumerable<Squad> AnyOf(List<Squad> squads) => squads.OrderBy(_ => luck.Next());

    // ---- skills ----

    /// <summary>Each of these skills acts by its chance. Those that aim at enemies begin with the opponent, if there is one.</summary>
    void Try(Squad squad, Func<FightSkill, bool> isDue, Squad? opponent = null)
    {
        foreach (var skill in squad.Skills.Where(isDue))
        {
            if (!CanAct(squad) || luck.Next(100) >= skill.Does.Chance)
                continue;
            var targets = Targets(squad, skill.Does, opponent).Take(Math.Max(1, skill.Does.Units)).ToList();
            if (targets.Count > 0)
                squad.SkillsUsed++;
            targets.ForEach(target => Use(squad, skill, target));
        }
    }

    IEnumerable<Squad> Targets(Squad squad, SkillAction does, Squad? opponent)
    {
        if (does.Effect >= SkillEffect.Counter)
            return AnyOf(Standing(!squad.Attacks)).OrderByDescending(enemy => enemy == opponent);
        var friends = does.Units == 0 ? [squad] : Standing(squad.Attacks);
        return does.Effect == SkillEffect.Heal ? friends.Where(friend => friend.Scratched > 0).OrderByDescending(friend => friend.Scratched) : friends;
    }

    void Use(Squad squad, FightSkill skill, Squad target)
    {
        var blow = Blow(squad, target, skill.Does.Strength);
        switch (skill.Does.Effect)
        {
            case SkillEffect.Strike or SkillEffect.Counter:
                Hit(squad, target, skill, blow);
                break;
            case SkillEffect.Drain:
                Heal(squad, squad, skill, Hit(squad, target, skill, blow) * DrainedShare);
                break;
            case SkillEffect.Heal:
                Heal(squad, target, skill, blow);
                break;
            default:
                // Used again by the same hero, it starts anew and doesn't add up.
                target.Conditions.RemoveAll(condition => condition.Source == squad && condition.Skill == skill);
                target.Conditions.Add(new(squad, skill) { Blow = blow });
                lines.Laid(squad, skill, target);
                break;
        }
    }

    // ---- blows ----

    /// <summary>In soldiers of the target.</summary>
    double Blow(Squad squad, Squad target, int percent) =>
        squad.Left * squad.EdgeOver(target) * pace * percent / 100 * double.Lerp(1 - Spread, 1 + Spread, luck.NextDouble());

    int Hit(Squad squad, Squad target, FightSkill? skill, double blow)
    {
        var lost = target.Lose(blow);
        squad.Killed += lost;
        if (skill != null)
            squad.KilledBySkills += lost;
        lines.Hit(squad, skill, target, lost);
        return lost;
    }

    void Heal(Squad squad, Squad target, FightSkill skill, double soldiers)
    {
        var healed = target.Recover(soldiers);
        squad.Healed += healed;
        if (healed > 0)
            lines.Healed(squad, skill, target, healed);
    }
}
