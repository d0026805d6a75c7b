namespace Marrowgate.Engine;

/// <summary>
/// Counts what has changed, so that drawing does again only what it must: a frame in which <see cref="Seen"/> stands
/// still isn't drawn, and one in which <see cref="Tree"/> stands still isn't sorted.
/// </summary>
public static class Changes
{
    /// <summary>Grows when anything changes that a player could see.</summary>
    public static long Seen { get; private set; }
    /// <summary>Grows when objects come, go, hide, show or change their order.</summary>
    public static long Tree { get; private set; }

    public static void Picture() => Seen++;

    public static void Order()
    {
        Tree++;
        Seen++;
    }
}
