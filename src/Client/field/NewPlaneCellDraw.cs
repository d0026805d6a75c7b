namespace Marrowgate.Client;

/// <summary>The lines of a map's grid.</summary>
public sealed class NewPlaneCellDraw : Component;
