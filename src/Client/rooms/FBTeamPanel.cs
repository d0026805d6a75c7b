namespace Marrowgate.Client;

/// <summary>The rooms that teams meet in.</summary>
public sealed class FBTeamPanel : PanelBase<FBTeamPanel>;
