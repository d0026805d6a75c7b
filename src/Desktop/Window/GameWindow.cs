/*
 * Runs one scene in a resizable window on MonoGame's game loop. LoadContent registers the built-in
 * bundles, then makes the painter and the stage and loads the scene; until then both fields are
 * null. After that each Update hands the queued SDL events to the stage before advancing it, and
 * each Draw paints the stage and ends its frame. The stage gets this object as its host.
 */
using System.Numerics;
using Marrowgate.Desktop.Drawing;
using Marrowgate.Engine;
using Microsoft.Xna.Framework;

namespace Marrowgate.Desktop.Window;

sealed class GameWindow : Game, IHost
{
    readonly Action<Node> scene;
    readonly GraphicsDeviceManager graphics;
    Stage stage = null!;
    SimplePainter painter = null!;

    public GameWindow(Action<Node> scene)
    {
        this.scene = scene;
        graphics = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720 };
        Window.AllowUserResizing = true;
        Window.Title = "Marrowgate";
        IsMouseVisible = true;
    }

    protected override void LoadContent()
    {
        SdlEvents.Start();
        foreach (var name in File.ReadLines(Path.Combine(ProgramFolder, "bundles", "builtin.txt")))
            Resources.AddBuiltIn(Path.Combine(ProgramFolder, "bundles", name));
        // Not in the constructor: the painter and ScreenSize need the graphics device, which
        // exists by now.
        painter = new(GraphicsDevice);
        stage = new Stage(this);
        stage.Load(scene);
    }

    protected override void Update(GameTime time)
    {
        while (SdlEvents.Queue.TryDequeue(out var e)) Pass(e);
        stage.Update((float)time.ElapsedGameTime.TotalSeconds);
    }

    void Pass(SdlEvent e)
    {
        // SDL counts y from the top, the stage from the bottom: in a window 720 high, 100 becomes
        // 620. The wheel's Y is a turn, not a place, and is passed on as it came.
        var at = new System.Numerics.Vector2(e.X, ScreenSize.Y - e.Y);
        switch (e.Kind)
        {
            case SdlEventKind.MouseMove: stage.Move(at); break;
            case SdlEventKind.MouseDown when e.Detail == 1: stage.Press(at); break;
            case SdlEventKind.MouseUp when e.Detail == 1: stage.Release(); break;
            case SdlEventKind.Wheel: stage.Wheel(e.Y); break;
            case SdlEventKind.Text: stage.Type(e.Text!); break;
            // Details of keys are SDL key codes: 27 is Escape, 13 Return, 8 Backspace. Keys
            // without a case are dropped.
            case SdlEventKind.KeyDown when e.Detail == 27: stage.Press(Key.Back); break;
            case SdlEventKind.KeyDown when e.Detail == 13: stage.Press(Key.Enter); break;
            case SdlEventKind.KeyDown when e.Detail == 8: stage.Press(Key.Backspace); break;
        }
    }

    protected override void Draw(GameTime time)
    {
        painter.Draw(stage);
        stage.EndFrame();
    }

    public System.Numerics.Vector2 ScreenSize => new(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
    public string Language => System.Globalization.CultureInfo.CurrentUICulture.Name;
    /// <summary>
    /// Create makes the system's folder where it is missing, but not the one named here within it.
    /// </summary>
    public string DataFolder { get; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "marrowgate");
    public string ProgramFolder { get; } = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "assets"));
    public void Quit() => Exit();
    public byte[] ScreenshotJpeg() => [];
    public string Clipboard { get; set; } = "";
}
