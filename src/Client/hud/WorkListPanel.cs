namespace Marrowgate.Client;

/// <summary>All works that are under way, and who is idle.</summary>
public sealed class WorkListPanel : PanelBase<WorkListPanel>;
