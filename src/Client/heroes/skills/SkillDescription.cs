namespace Marrowgate.Client;

/// <summary>What the screens say about a skill: four facts, and what it does at each level.</summary>
public static class SkillDescription
{
    /// <param name="facts">Holds "Info1" to "Info4".</param>
    /// <param name="levels">A fragment "SkillLevels".</param>
    /// <param name="skill">Without one, all is empty.</param>
    public static void Show(Node facts, Node levels, SkillInfo? skill, string effectLabel = "{效果类型} : ")
    {
        string[] lines = skill is null ? ["", "", "", ""] :
        [
            "{技能类型} : " + Function.Instance.GetSkillType(skill.Type),
            "{可学习次数} : " + skill.UseNumber,
            "{发动概率} : " + skill.LvInfo.FirstOrDefault()?.Probability,
            effectLabel + skill.Target,
        ];
        foreach (var (at, line) in lines.Index())
            facts.Need<Text>($"Info{at + 1}").Content = line;
        ListPane.Refill(levels.Need("Mask/Content/Level"), skill?.LvInfo ?? [], ShowLevel);
    }

    static void ShowLevel(Node row, SkillLvInfo level)
    {
        row.Name = $"{level.lv}";
        row.Need<Text>("Heading").Content = $"<color=#e6783c>{{等级}}{level.lv} ({{发动概率}} : {level.Probability})</color>";
        row.Need<Text>("Text").Content = level.des;
    }
}
