namespace Marrowgate.Client;

/// <summary>Where soldiers are trained.</summary>
public sealed class TrainPanel : PanelBase<TrainPanel>
{
    /// <summary>The player comes back from filling up resources: the upgrade that waited for them is shown again.</summary>
    public bool AddResBack;
}
