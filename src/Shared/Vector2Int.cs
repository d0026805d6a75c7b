namespace Marrowgate.Shared;

/// <summary>Two whole numbers: a cell of a grid, or a pair such as building type and level.</summary>
public readonly record struct Vector2Int(int X, int Y);
