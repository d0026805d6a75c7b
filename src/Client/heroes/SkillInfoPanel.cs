namespace Marrowgate.Client;

/// <summary>All about one skill.</summary>
public sealed class SkillInfoPanel : PanelBase<SkillInfoPanel>;
