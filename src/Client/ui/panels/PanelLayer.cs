namespace Marrowgate.Client;

/// <summary>The layers of the canvas; each is the object of that name.</summary>
public enum PanelLayer
{
    /// <summary>Every ordinary screen.</summary>
    Panel,
    /// <summary>Questions and broadcasts.</summary>
    Tips,
    /// <summary>The waiting ring.</summary>
    Tip,
}
