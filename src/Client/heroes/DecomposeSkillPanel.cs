namespace Marrowgate.Client;

/// <summary>A hero leaves, and a book of skill stays.</summary>
public sealed class DecomposeSkillPanel : PanelBase<DecomposeSkillPanel>;
