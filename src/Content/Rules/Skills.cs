/*
 * Writes ten SkillInfo rows for each row of the skills table, one for each level. AddLevel looks
 * up the effect, grows chance and strength with the level, and puts the same numbers into the
 * sentence for the player and into the cells at the end. The arrays of phrases are indexed by the
 * cells of the row, so their order is part of the table's format.
 */
using Marrowgate.Content.Sources;
using Marrowgate.Shared;

namespace Marrowgate.Content.Rules;

/// <summary>The words of a skill are made from its numbers, so both say the same.</summary>
public static class Skills
{
    const int Levels = 10;
    /// <summary>How many heroes may learn one book.</summary>
    const int Uses = 3;
    const int AnySoldiers = 0;

    static readonly string[] Moments = ["{战斗开始时}", "{普通攻击前}", "{每一回合}", "{普通攻击后}"];
    static readonly string[] Friends = ["{本队}", "{我军一队}", "{我军两队}", "{我军全体}"];
    /// <summary>
    /// Place 0 is empty because an effect on enemies needs one to three units, while 0 among
    /// friends means the hero's own troop.
    /// </summary>
    static readonly string[] Enemies = ["", "{敌军一队}", "{敌军两队}", "{敌军全体}"];
    static readonly string[] Lengths = ["", ", {持续一回合}", ", {持续两回合}"];

    /// <summary>The strength stands in place of the #.</summary>
    static readonly Dictionary<SkillEffect, (string Caption, string[] Side, string Words)> Effects = new()
    {
        [SkillEffect.Attack] = ("{增益}", Friends, "{攻击} +#%"),
        [SkillEffect.Defence] = ("{防护}", Friends, "{防御} +#%"),
        [SkillEffect.Ruin] = ("{增益}", Friends, "{破坏} +#%"),
        [SkillEffect.Speed] = ("{增益}", Friends, "{速度} +#%"),
        [SkillEffect.Guard] = ("{防护}", Friends, "{所受损失} -#%"),
        [SkillEffect.Heal] = ("{治疗}", Friends, "{治疗轻伤，威力} #%"),
        [SkillEffect.Counter] = ("{伤害}", Friends, "{受击时反击，威力} #%"),
        [SkillEffect.Strike] = ("{伤害}", Enemies, "{受到打击，威力} #%"),
        [SkillEffect.Burn] = ("{伤害}", Enemies, "{每回合燃烧，威力} #%"),
        [SkillEffect.Drain] = ("{伤害}", Enemies, "{受到打击，其损失的一半治疗本队，威力} #%"),
        [SkillEffect.Weaken] = ("{削弱}", Enemies, "{攻击} -#%"),
        [SkillEffect.Sunder] = ("{削弱}", Enemies, "{防御} -#%"),
        [SkillEffect.Stun] = ("{控制}", Enemies, "{无法行动}"),
    };

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("skills"))
            for (var level = 1; level <= Levels; level++)
                AddLevel(book, row, level);
    }

    static void AddLevel(TableBook book, SourceRow row, int level)
    {
        // TryParse also accepts digits, so the lookup is what turns away a value without words.
        if (!Enum.TryParse(row[4], ignoreCase: true, out SkillEffect effect) || !Effects.TryGetValue(effect, out var shown))
            throw row.Error($"there is no effect \"{row[4]}\"");
        var (units, rounds, chance, strength) = (row.Int(5), row.Int(6), Between(row.Ints(7), level), Between(row.Ints(8), level));
        // Moments count from 1 in the table, units and rounds from 0. A stun has no # in its
        // words, so its strength shows only in the last cell.
        var words = $"{Moments[row.Int(0) - 1]}, {shown.Side[units]}: {shown.Words.Replace("#", $"{strength}")}{Lengths[rounds]}";
        book.Add("SkillInfo", row[0], row[1], row[2], level, shown.Caption, AnySoldiers, $"{chance}%", row[3], Uses, words,
            (int)effect, units, rounds, chance, strength);
    }

    /// <summary>
    /// Multiplies before dividing, or whole numbers would give the first end up to level 9. From 20
    /// to 40, level 4 gives 20 + 60 / 9 = 26, and level 10 exactly 40.
    /// </summary>
    static int Between(int[] ends, int level) => ends[0] + (ends[1] - ends[0]) * (level - 1) / (Levels - 1);
}
