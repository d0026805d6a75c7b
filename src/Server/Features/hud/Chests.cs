using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What lies in the chests: a pack of some resource and a speed-up, both the larger the nobler the chest.</summary>
public static class Chests
{
    public const int First = 1551, Last = 1556;

    /// <summary>For each chest, the size of its pack and the least of the two speed-ups that it may hold, as places in their runs.</summary>
    static readonly (int Pack, int SpeedUp)[] contents = [(0, 0), (1, 1), (2, 3), (3, 4), (4, 5), (5, 7)];

    public static List<Prop> Open(int chest, int count, Random luck)
    {
        var (pack, speedUp) = contents[chest - First];
        var found = Enumerable.Range(0, count).SelectMany(_ => new[]
        {
            ResourcePacks.Smallest(1 + luck.Next(ResourcePacks.Resources)) + pack, SpeedUps.ForAll + speedUp + luck.Next(2),
        });
        return [.. found.CountBy(id => id).OrderBy(same => same.Key).Select(same => new Prop(same.Key, same.Value))];
    }
}
