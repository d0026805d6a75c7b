namespace Marrowgate.Shared;

/// <summary>The rubies on the hospital's button are those that are taken only while both sides reckon the time alike.</summary>
public static class Cures
{
    const int LeastSeconds = 5;

    /// <summary>In single precision: 100 seconds at 0.8 are 80, not 81.</summary>
    public static int Seconds(int soldiers, int byTable, float factor) =>
        Math.Max(soldiers > 0 ? LeastSeconds : 0, (int)MathF.Ceiling(byTable * factor));
}
