namespace Marrowgate.Client;

/// <summary>Raises, resets or forgets the skill in a hero's slot.</summary>
public sealed class SkillLvUpPanel : PanelBase<SkillLvUpPanel>;
