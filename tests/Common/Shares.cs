using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Marrowgate.Tests.Shares", "Marrowgate.Client.Tests")]

namespace Marrowgate.Tests;

/// <summary>
/// These tests run one after the other, so ./test starts several processes and gives each a share of the classes:
/// MARROWGATE_SHARE=2/6 is the second of six.
/// </summary>
public sealed class Shares : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> classes)
    {
        var all = classes.OrderBy(one => one.DisplayName, StringComparer.Ordinal);
        return Environment.GetEnvironmentVariable("MARROWGATE_SHARE")?.Split('/') is [var mine, var count]
            ? all.Where((_, index) => index % int.Parse(count) == int.Parse(mine) - 1)
            : all;
    }
}
