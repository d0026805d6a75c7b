/*
 * Gives each test a stage and a source of skins that looks in the skins dictionary first and then
 * in the game's own files. Skins.Source and the caches behind Forget are static, so the
 * constructor sets them up and Dispose puts them back for the tests that follow. Make enters XML
 * under "Panel/" and builds it at once.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Marrowgate.Engine.Tests;

/// <summary>A scene in which skins are built from the fragments and styles of the game.</summary>
public abstract class SkinRun : IDisposable
{
    protected readonly Stage stage = new(new TestHost());
    protected readonly Dictionary<string, string> skins = [];

    protected SkinRun()
    {
        Skins.Forget();
        Skins.Source = path => skins.GetValueOrDefault(path) ?? Read(path);
    }

    public void Dispose()
    {
        Skins.Source = Skins.FromBundles;
        Skins.Forget();
        Resources.Forget();
        GC.SuppressFinalize(this);
    }

    protected static string? Read(string path) => Files.TryGetValue(path, out string? file) ? File.ReadAllText(file) : null;

    protected static readonly Dictionary<string, string> Files = FilesByPath();

    /// <summary>
    /// Call it without an argument: the compiler fills in the path of this source file, from which
    /// the content folder is found.
    /// </summary>
    static Dictionary<string, string> FilesByPath([CallerFilePath] string here = "")
    {
        string content = Path.Combine(Path.GetDirectoryName(here)!, "../../content/skins");
        return Directory.GetFiles(content, "*.xml", SearchOption.AllDirectories).ToDictionary(file => Skins.PathOf(Path.GetRelativePath(content, file)));
    }

    protected Node Make(string xml, string name = "Test")
    {
        skins["Panel/" + name] = xml;
        return Skins.Create("Panel/" + name, stage.Root)!;
    }

    protected static Vector2 MiddleOf(Node node) => node.ToScreen((node.Box.Min + node.Box.Max) / 2);

    protected void Click(Vector2 at)
    {
        stage.Press(at);
        stage.Release();
        stage.Advance();
    }
}
