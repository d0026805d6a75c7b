namespace Marrowgate.Shared;

/// <summary>
/// The cells that something takes on the ground of a city, edges included. It is placed by the cell with the highest x
/// and the lowest y: its lower corner on the screen.
/// </summary>
public readonly record struct Plot(int Left, int Right, int Bottom, int Top)
{
    /// <summary>Cells along each side of the ground.</summary>
    public const int Ground = 65;

    public static Plot At(Vector2Int place, int width, int depth) => new(place.X - width + 1, place.X, place.Y, place.Y + depth - 1);

    /// <summary>Each edge is asked for both bounds: near the ends of the numbers one of them runs over to the other end.</summary>
    public bool OnGround => Left is >= 1 and <= Ground && Right is >= 1 and <= Ground && Bottom is >= 0 and < Ground && Top is >= 0 and < Ground;
    public bool Meets(Plot other) => Left <= other.Right && other.Left <= Right && Bottom <= other.Top && other.Bottom <= Top;
}
