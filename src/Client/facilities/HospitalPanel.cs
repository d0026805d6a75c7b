namespace Marrowgate.Client;

/// <summary>Heals wounded soldiers.</summary>
public sealed class HospitalPanel : PanelBase<HospitalPanel>;
