/*
 * Builds a tiny checkout in a temporary folder and runs the packer over it, to check what is
 * painted again and what the written bundles say. The constructor lays out sources, tables and
 * skins; a test then changes a file and calls Pack, which runs a new Packer and tells which
 * bundles were painted. Bundles and cache stay in the folder between the runs of one test, so each
 * expected list rests on the runs before it.
 */
using Marrowgate.Art.Build;
using Marrowgate.Art.Kit;
using Marrowgate.Art.Packing;
using Marrowgate.Engine;
using SkiaSharp;
using Bundle = Marrowgate.Art.Packing.Bundle;

namespace Marrowgate.Art.Tests;

/// <summary>Packs two small bundles from a checkout that exists only for this.</summary>
public sealed class PackerTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("art").FullName;
    readonly List<string> _said = [];

    public PackerTests()
    {
        Write("src/Engine/Resources/BundleIndex.cs", "");
        Write("src/Art/Packing/Pages.cs", "");
        Write("src/Art/Kit/Palette.cs", "red");
        // This using line is what ties the birds to the feathers: a change in Feather.cs must
        // repaint them through it.
        Write("src/Art/Birds/Crow.cs", "using Marrowgate.Art.Feathers;");
        Write("src/Art/Feathers/Feather.cs", "black");
        Write("src/Art/Fish/Carp.cs", "Rows(\"content/tables/ponds.txt\")");
        Write("content/tables/ponds.txt", "1");
        Write("content/skins/CityPanel.xml", "<Window/>");
        Write("content/skins/CityPanel/Build.xml", "<Node/>");
        Write("content/files/CityFight/Data/Map_1.txt", "1");
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void OnlyWhatChangedIsPaintedAgain()
    {
        Assert.Equal(["birds", "fish"], Pack());
        Assert.Empty(Pack());

        Write("content/skins/CityPanel.xml", "<Panel/>");
        Assert.Empty(Pack());

        Write("src/Art/Feathers/Feather.cs", "grey");
        Assert.Equal(["birds"], Pack());

        Write("content/tables/ponds.txt", "2");
        Assert.Equal(["fish"], Pack());

        // The cache is left in place, and from it the bundles must come back complete without any
        // painting.
        Directory.Delete(Path.Combine(_folder, "bundles"), recursive: true);
        Assert.Empty(Pack());
        Assert.Contains("Birds/crow", BundleFile.ReadIndex(Bundled("birds")).Pictures);
    }

    [Fact]
    public void ATableThatIsNamedInPiecesStopsTheBuild()
    {
        // The braces stay in the path as it is written in the source, and no table has such a
        // name.
        Write("src/Art/Fish/Carp.cs", "Rows($\"content/tables/{name}.txt\")");
        Assert.Throws<FileNotFoundException>(Pack);
    }

    [Fact]
    public void HandMadePicturesWinAndKeepTheSizeOnTheScreen()
    {
        Draw("content/pictures/Birds/raven.png", 40, 40, SKColors.Blue);
        Draw("content/pictures/New/thing.png", 7, 5, SKColors.Blue);

        Pack();

        var birds = BundleFile.ReadIndex(Bundled("birds"));
        // W counts pixels, Width is the size on the screen. The raven is an alias of the crow,
        // which is 10 wide and painted with 15 pixels; the drawn raven brings 40 pixels but stays
        // 10 wide.
        Assert.Equal((40, 10f), (birds.Pictures["Birds/raven"].W, birds.Pictures["Birds/raven"].Width));
        Assert.Equal(15, birds.Pictures["Birds/crow"].W);
        // No bundle paints this name, so there is no size to keep, and its 7 pixels make it 7
        // wide.
        Assert.Equal(7, BundleFile.ReadIndex(Bundled("handmade")).Pictures["New/thing"].Width);
        Assert.Equal("handmade", Manifest().Places["new/thing"]);

        File.Delete(Path.Combine(_folder, "content/pictures/Birds/raven.png"));
        // Taking the drawing away must bring the painted raven back without painting it anew.
        Assert.Empty(Pack());
        Assert.Equal(15, BundleFile.ReadIndex(Bundled("birds")).Pictures["Birds/raven"].W);
    }

    [Fact]
    public void TextsLieUnderThePathsOfTheGame()
    {
        Pack();
        var places = Manifest().Places;
        // Keys are in lower case and have no extension. A skin that lies directly in the skins
        // folder gets panel/ in front; one in a subfolder keeps its path.
        Assert.Equal(("skins", "skins", "files"), (places["panel/citypanel"], places["citypanel/build"], places["cityfight/data/map_1"]));
        Assert.Equal(File.ReadLines(Bundled("AB.txt")).Select(line => line.Split('|')[0]).Order(), File.ReadLines(Bundled("Size.txt")).Select(line => line.Split('|')[0]).Order());
        Assert.Contains("birds", File.ReadLines(Bundled("builtin.txt")));
        Assert.DoesNotContain("fish", File.ReadLines(Bundled("builtin.txt")));
    }

    static readonly Bundle[] Bundles =
    [
        new("birds", "Birds") { BuiltIn = true, Pictures = () => [Square("Birds/crow")], Aliases = () => [("Birds/raven", "Birds/crow")] },
        new("fish", "Fish") { Pictures = () => [Square("Fish/carp")] },
    ];

    static Sprite Square(string name) => new(name, 10, 10, 0, 0, 0, (canvas, _) => canvas.Clear(SKColors.Red));

    /// <summary>Gives the names of the bundles that had to be painted.</summary>
    List<string> Pack()
    {
        _said.Clear();
        new Packer(_folder, Path.Combine(_folder, "bundles"), new Cache(Path.Combine(_folder, "cache")), Bundles, line => { lock (_said) _said.Add(line); }).Run();
        // A bundle counts as painted when its name occurs anywhere in a reported line. The result
        // follows the order of Bundles, whichever was painted first.
        return [.. Bundles.Select(bundle => bundle.Name).Where(name => _said.Any(line => line.Contains(name)))];
    }

    string Bundled(string name) => Path.Combine(_folder, "bundles", name);

    AssetManifest Manifest()
    {
        using var zip = System.IO.Compression.ZipFile.OpenRead(Bundled(AssetManifest.BundleName));
        using var stream = zip.GetEntry(AssetManifest.EntryName)!.Open();
        return AssetManifest.Read(stream);
    }

    void Write(string path, string text)
    {
        var file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    void Draw(string path, int width, int height, SKColor color)
    {
        using var picture = new SKBitmap(width, height);
        picture.Erase(color);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        // Writing an empty text first makes the folder, which WriteAllBytes would not do.
        Write(path, "");
        File.WriteAllBytes(Path.Combine(_folder, path), png.ToArray());
    }
}
