namespace Marrowgate.Client;

/// <summary>Opens a hero's last skill slot.</summary>
public sealed class UNLockSkillPanel : PanelBase<UNLockSkillPanel>;
