namespace Marrowgate.Client;

/// <summary>Where soldiers are trained.</summary>
public sealed class TrainPanel : PanelBase<TrainPanel>;
