namespace Marrowgate.Shared;

/// <summary>What a draw in the tavern is paid with, and what that costs in rubies.</summary>
public static class Scrolls
{
    public const int Prop = 1411, Price = 400, MostAtOnce = 50;
}
