namespace Marrowgate.Client;

/// <summary>A straight piece of a way.</summary>
public sealed class DrawLineByImg : Component;
