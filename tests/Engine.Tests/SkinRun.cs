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

    protected static string? Read(string path) => ReadBeside(path);

    static string? ReadBeside(string path, [CallerFilePath] string here = "")
    {
        string file = Path.Combine(Path.GetDirectoryName(here)!, "../../content/skins", path.Replace("Panel/", "") + ".xml");
        return File.Exists(file) ? File.ReadAllText(file) : null;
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
