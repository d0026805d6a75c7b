namespace Marrowgate.Client;

/// <summary>Sends out the scouts.</summary>
public sealed class InvestigationPanel : PanelBase<InvestigationPanel>;
