namespace Marrowgate.Shared;

/// <summary>What a draw in the tavern is paid with, and what that costs in rubies.</summary>
public static class Scrolls
{
    /// <summary>What one pool takes instead of a scroll.</summary>
    public const int GoldForDraw = 1000;
    public const int Prop = 1411, Price = 400, MostAtOnce = 50;
}
