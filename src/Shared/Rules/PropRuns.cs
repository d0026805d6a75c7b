namespace Marrowgate.Shared;

/// <summary>Runs of props that both the server and screens treat alike.</summary>
public static class PropRuns
{
    /// <summary>What is below it is a resource, and never lies in the bag.</summary>
    public const int FirstInBag = 1000;

    /// <summary>They give stamina back.</summary>
    public const int FirstRefreshment = 1412, LastRefreshment = 1415;

    /// <summary>They give skill experience.</summary>
    public const int FirstSkillScroll = 1416, LastSkillScroll = 1419;
}
