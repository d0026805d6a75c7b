namespace Marrowgate.Client;

/// <summary>The map of a team dungeon.</summary>
public sealed class TeamFightPanel : PanelBase<TeamFightPanel>;
