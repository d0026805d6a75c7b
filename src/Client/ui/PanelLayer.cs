namespace Marrowgate.Client;

/// <summary>The layers of the canvas, from back to front; each is the object of that name.</summary>
public enum PanelLayer { Panel, Tips, Tip }
