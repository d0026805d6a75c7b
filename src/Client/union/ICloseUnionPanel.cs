namespace Marrowgate.Client;

/// <summary>A screen of the union, which closes when the player leaves the union or is called away.</summary>
public interface ICloseUnionPanel { void CloseUnionPanel(); }
