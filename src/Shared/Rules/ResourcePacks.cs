namespace Marrowgate.Shared;

/// <summary>Props that hold food (1), wood (2), stone (3) or iron (4): a run of sizes for each, the smallest first.</summary>
public static class ResourcePacks
{
    public const int Resources = 4, Sizes = 7, First = 1019, Last = First + Resources * Sizes - 1;

    public static int Smallest(int resource) => First + (resource - 1) * Sizes;
    public static int ResourceIn(int pack) => 1 + (pack - First) / Sizes;
}
