namespace Marrowgate.Client;

/// <summary>The library.</summary>
public sealed class LibraryPanel : PanelBase<LibraryPanel>;
