/*
 * Builds the log of one fight as marked-up strings, in the order in which Fight calls in: opening,
 * round heading, the blows, cures and conditions of that round, and at last the result. Squads are
 * only read here, so their numbers must be changed before a line is written. The finished list
 * goes into the FightOutcome.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A fight in words. A line says who, with what, on whom and what came of it, an order that reads in all five languages.</summary>
sealed class FightLines
{
    const string AttackersEmblem = "【100001】 ", DefendersEmblem = "【100002】 ";

    public List<string> All { get; } = [];

    public void Start() => All.Add("<b>{两军列阵}</b>");

    public void Round(int number) => All.Add($"<b>{{回合}} {number}</b>");

    public void End(FightResult result) => All.Add(result switch
    {
        FightResult.AttackerWon => "<b>{攻方获胜}</b>",
        FightResult.DefenderWon => "<b>{守方获胜}</b>",
        _ => "<b>{胜负未分}</b>",
    });

    /// <summary>
    /// Called after the loss is booked: 120 lost with 340 left gives "{兵力} -120 (340)", where
    /// doubled braces print as single ones.
    /// </summary>
    public void Hit(Squad squad, FightSkill? skill, Squad target, int lost)
    {
        Add(squad, skill, target, $"{{兵力}} -{lost:N0} ({target.Left:N0})");
        if (!target.Stands)
            All.Add($"{Who(target)} {{全军溃散}}");
    }

    public void Healed(Squad squad, FightSkill skill, Squad target, int healed) => Add(squad, skill, target, $"{{兵力}} +{healed:N0} ({target.Left:N0})");

    public void Stunned(Squad squad) => All.Add($"{Who(squad)} {{本回合无法行动}}");

    /// <summary>
    /// Strength is printed as it is and the text supplies the sign, so a Guard of 20 reads -20%.
    /// Effects without a case of their own get the last text.
    /// </summary>
    public void Laid(Squad squad, FightSkill skill, Squad target) => Add(squad, skill, target, skill.Does switch
    {
        { Effect: SkillEffect.Attack, Strength: var percent } => $"{{攻击}} +{percent}%",
        { Effect: SkillEffect.Defence, Strength: var percent } => $"{{防御}} +{percent}%",
        { Effect: SkillEffect.Ruin, Strength: var percent } => $"{{破坏}} +{percent}%",
        { Effect: SkillEffect.Speed, Strength: var percent } => $"{{速度}} +{percent}%",
        { Effect: SkillEffect.Guard, Strength: var percent } => $"{{所受损失}} -{percent}%",
        { Effect: SkillEffect.Weaken, Strength: var percent } => $"{{攻击}} -{percent}%",
        { Effect: SkillEffect.Sunder, Strength: var percent } => $"{{防御}} -{percent}%",
        { Effect: SkillEffect.Burn } => "{陷入火海}",
        _ => "{陷入眩晕}",
    });

    /// <summary>
    /// Without a skill it was an ordinary attack. A squad acting on itself, as when Drain heals it,
    /// is named once.
    /// </summary>
    void Add(Squad squad, FightSkill? skill, Squad target, string what) =>
        All.Add($"{Who(squad)} · {skill?.Name ?? "{普通攻击}"}{(target == squad ? "" : $" → {Who(target)}")}: {what}");

    static string Who(Squad squad) => (squad.Attacks ? AttackersEmblem : DefendersEmblem) + squad.Name;
}
