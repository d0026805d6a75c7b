namespace Marrowgate.Art.Kit;

/// <summary>
/// How many pixels are painted for one unit: as many as a window of 1920 x 1080 shows when a map is zoomed in all the way. A new map
/// gets a line here, for its land, for what stands on it and for its figures. The game makes the smaller sizes itself.
/// </summary>
public static class Sharp
{
    /// <summary>What is never zoomed.</summary>
    public const float Screen = 1.5f;
    public const float City = Screen * 1.6f;
    /// <summary>The field, and all other maps on which armies march.</summary>
    public const float Field = Screen * 1.2f;
}
