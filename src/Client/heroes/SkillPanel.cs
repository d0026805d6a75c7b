namespace Marrowgate.Client;

/// <summary>The player's books of skill.</summary>
public sealed class SkillPanel : PanelBase<SkillPanel>;
