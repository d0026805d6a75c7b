namespace Marrowgate.Client;

/// <summary>The ribbon with the broadcasts.</summary>
public sealed class SystemBroadCS : PanelBase<SystemBroadCS>;
