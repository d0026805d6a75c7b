namespace Marrowgate.Server;

/// <summary>What a player owns travels as 32-bit numbers: at the highest it stops.</summary>
public static class Counts
{
    public static int Plus(this int owned, int more) => (int)Math.Min(int.MaxValue, (long)owned + more);
}
