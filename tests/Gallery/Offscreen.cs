using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vector2 = System.Numerics.Vector2;

namespace Marrowgate.Gallery;

/// <summary>Draws scenes into pictures, without a window. All calls must come from the thread that made it.</summary>
public sealed class Offscreen : Game, IHost
{
    const float Frame = 1 / 60f;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    public Offscreen(Vector2 size, string dataFolder)
    {
        (ScreenSize, DataFolder) = (size, dataFolder);
        Sdl.SetHint("SDL_VIDEODRIVER", "offscreen");
        Sdl.SetHint("SDL_NO_SIGNAL_HANDLERS", "1");     // nobody here would hear that it is asked to end
        _ = new GraphicsDeviceManager(this) { GraphicsProfile = GraphicsProfile.HiDef };
        RunOneFrame();
        Renderer = new(GraphicsDevice);
        Stage = new Stage(this);
    }

    public Stage Stage { get; }
    internal Renderer Renderer { get; }

    /// <summary>Builds a scene, lets it run for a while and draws it.</summary>
    public void Draw(GalleryScene scene)
    {
        Play(scene);
        Renderer.DrawWhole(Stage);
        Renderer.ReleaseFreed();
    }

    /// <summary>
    /// The same without drawing. Time stands still while the server is asked. Else, on a busy machine, whatever goes by itself
    /// would be gone before it is looked at.
    /// </summary>
    public void Play(GalleryScene scene)
    {
        Stage.Load(scene.Build);
        for (var end = DateTime.UtcNow + Patience; !scene.IsReady() && DateTime.UtcNow < end; Thread.Sleep(1))
            Stage.Advance(Scenes.Game is { AwaitsEcho: true } ? 0 : Frame);
        if (!scene.IsReady())
            Log.Error("The scene never got ready");
        for (float time = 0; time <= scene.Seconds; time += Frame)
            Stage.Advance();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            Stage?.Load(_ => { });      // the last lord leaves before the server does
        Renderer?.Dispose();
        base.Dispose(disposing);
    }

    public Vector2 ScreenSize { get; set; }
    public string Language => "en-GB";
    public string DataFolder { get; }
    public string ProgramFolder => Folders.Program;
    public string Clipboard { get; set; } = "";
    public void Quit() { }
    public byte[] ScreenshotJpeg() => Renderer.Jpeg();
}
