/*
 * Writes a bundle index into memory and reads it back, to see that a picture and a clip survive
 * the way.
 */
namespace Marrowgate.Engine.Tests;

public class BundleIndexTests
{
    [Fact]
    public void What_is_written_is_read_back()
    {
        var index = new BundleIndex { Pages = { "page0.png" }, Pictures = { ["a/b"] = new(0, 1, 2, 30, 40, 20, 26, 2, 6, 8) } };
        index.Figures["box"] = new(0, 1, new() { ["1"] = new(12, true, [0, 1, 1], [[0, 0, 4, 4, -2, -2], [4, 0, 4, 4, -2, -2]]) });
        var file = new MemoryStream();
        index.Write(file);
        file.Position = 0;
        var read = BundleIndex.Read(file);
        Assert.Equal(index.Pictures["a/b"], read.Pictures["a/b"]);
        // Three frames at 12 a second last 3 / 12 = 0.25 seconds.
        Assert.Equal(0.25f, read.Figures["box"].Clips["1"].Length);
    }
}
