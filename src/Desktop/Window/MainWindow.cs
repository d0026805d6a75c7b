using System.Diagnostics;
using System.Runtime.InteropServices;
using Marrowgate.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vector2 = System.Numerics.Vector2;

namespace Marrowgate.Desktop;

/// <summary>The window: runs the scene 60 times a second and shows it when something in it has changed.</summary>
sealed class MainWindow : Game, IHost
{
    /// <summary>What is longer is a pause, as when a laptop sleeps: nothing moves by it, but countdowns must know of it.</summary>
    const double LongestFrame = 0.3, ShortestFrame = 1 / 60.0;
    public const string Name = "Marrowgate";
    /// <summary>In a smaller window the smallest letters can't be read.</summary>
    const int LeastWidth = 960, LeastHeight = 540;

    readonly GraphicsDeviceManager graphics;
    readonly Action load;
    Task prepared = Task.CompletedTask;
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly PosixSignalRegistration[] signals;
    Stage stage = null!;
    PlayerInput input = null!;
    Renderer renderer = null!;
    readonly Speaker speaker;
    WindowIcon icon = null!;
    double lastFrame, nextFrame;
    DateTime lastTime = DateTime.UtcNow;
    bool minimised, hasShown, hasFitted, hasLeastSize;
    /// <summary>So many frames are shown though nothing changed: a window system may lose those right after a change of the window.</summary>
    int shows;
    const int ShowsAfterChange = 3;

    /// <summary>load fills the scene, once there is one.</summary>
    public MainWindow(Action load)
    {
        this.load = load;
        var size = Sdl.Enlarged(Stage.LeastSize);
        graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = (int)size.X,
            PreferredBackBufferHeight = (int)size.Y,
            HardwareModeSwitch = false,         // full screen is a window without a frame
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
        };
        speaker = new(new SoundDevice());
        Window.AllowUserResizing = true;
        Window.Title = Name;
        IsMouseVisible = true;
        IsFixedTimeStep = false;            // MonoGame's own keeps a processor busy while it waits
        InactiveSleepTime = TimeSpan.Zero;
        // Ended from outside, by Ctrl+C or with its terminal: the player is saved first.
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Quit))];
    }

    void Quit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        quits = true;
    }

    volatile bool quits;

    /// <summary>Opens the window, loads a scene in it, and returns when it has been closed.</summary>
    /// <param name="prepare">Done by another thread while the window is made. The engine is its alone until it ends.</param>
    /// <param name="save">Done when the player has closed it, or when there can be none, and before a driver may hang.</param>
    public static void Show(Action load, Action? prepare = null, Action? save = null)
    {
        Allocator.ReturnLargeBlocks();
        var prepared = Task.Factory.StartNew(() =>
        {
            Settings.Open(Folders.Data);
            prepare?.Invoke();
        }, TaskCreationOptions.LongRunning);
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");        // the candidates of who types Chinese or Japanese
        Sdl.SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");      // and sentences of more than ten characters that are still being put together
        Sdl.SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");       // else Windows enlarges the picture, and blurs it
        using var window = new MainWindow(load) { prepared = prepared };
        try
        {
            window.Run();
        }
        finally
        {
            Task.WaitAny(prepared);     // where no window can open, it may still read fonts, and would crash the program's end
            Settings.Save();
            save?.Invoke();
        }
    }

    protected override void LoadContent()
    {
        if (Sdl.DrawsNowhere)
            throw new StartException("There is no screen to open a window on");
        Sdl.Listen();
        renderer = new(GraphicsDevice);
        Sdl.StopTyping();
        prepared.GetAwaiter().GetResult();
        stage = new Stage(this);
        input = new(stage, ToggleFullScreen);
        Audio.Speaker = speaker;
        Pages.WaitForAll();
        while (renderer.UploadAhead())      // before the scene, which may have to wait for its server
            continue;
        renderer.PrepareLetters();
        load();
        stage.Update(0);
        renderer.DrawWhole(stage);          // no first picture with holes in it
        shows = ShowsAfterChange;
        icon = new(Window.Handle);
    }

    // ---- frames ----

    protected override void Update(GameTime time)
    {
        if (quits)
            Exit();
        if (!hasShown)
            return;       // the first picture is ready, and Draw follows
        while (Sdl.Events.TryDequeue(out var e))
            if (e.Kind == SdlEventKind.Window)
                WindowChanged(e.Number);
            else
                input.Pass(e);
        input.EndFrame();

        double passed = Passed();
        float seconds = (float)Math.Min(passed, LongestFrame);
        stage.Update(seconds, passed - seconds);
        speaker.Update(seconds);
        input.FollowCaret();
        input.ShowCursor();
        icon.Update();

        if (!minimised && (renderer.Draw(stage) | shows > 0 | renderer.ShowsOwed > 0))
            return;       // Draw follows
        SuppressDraw();
        stage.EndFrame();
        Rest();
    }

    /// <summary>
    /// Seconds since the last frame. On some systems the stopwatch stands still while the machine sleeps; then the time of
    /// day tells. If it was only set forward, countdowns end early and the server says what is left.
    /// </summary>
    double Passed()
    {
        const double corrections = 2;       // smaller leaps are the system keeping its clock right
        double now = watch.Elapsed.TotalSeconds, passed = now - lastFrame;
        var time = DateTime.UtcNow;
        double byDay = (time - lastTime).TotalSeconds;
        (lastFrame, lastTime) = (now, time);
        return byDay > passed + corrections ? byDay : passed;
    }

    protected override void Draw(GameTime time)
    {
        hasShown = true;
        if (shows > 0)
            shows--;
        renderer.Show();
        stage.EndFrame();
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        Rest();
    }

    /// <summary>Sleeps until the next frame is due, unless there are pages to get ready for the next screen.</summary>
    void Rest()
    {
        nextFrame = Math.Max(nextFrame + ShortestFrame, watch.Elapsed.TotalSeconds);
        double busyUntil = watch.Elapsed.TotalSeconds + ShortestFrame / 2;
        while (watch.Elapsed.TotalSeconds < busyUntil && renderer.UploadAhead())
            continue;
        int milliseconds = (int)((nextFrame - watch.Elapsed.TotalSeconds) * 1000);
        if (milliseconds > 0)
            Thread.Sleep(milliseconds);
    }

    void WindowChanged(int what)
    {
        const int exposed = 3, sizeChanged = 6, minimisedNow = 7, restored = 9, leftAlone = 13;
        if (what is exposed or sizeChanged or restored)
            shows = ShowsAfterChange;
        hasLeastSize = hasLeastSize || Sdl.SetLeastSize(Window.Handle, LeastWidth, LeastHeight);
        if (what == exposed && hasLeastSize && !hasFitted)      // before, SDL may not know its size yet
            FitToScreen();
        if (what == leftAlone)
            stage.LookAway();
        if (what is not (minimisedNow or restored) || minimised == (what == minimisedNow))
            return;
        minimised = what == minimisedNow;
        stage.Pause(minimised);
    }

    /// <summary>Title bar and task bar take room that the window would need, or cover its edge. Only a window that is seen has a title bar.</summary>
    void FitToScreen()
    {
        hasFitted = true;
        var bounds = Window.ClientBounds;
        if (Sdl.RoomFor(Window.Handle) is not var (x, y, width, height) || new Rectangle(x, y, width, height).Contains(bounds))
            return;
        graphics.PreferredBackBufferWidth = Math.Clamp(width, LeastWidth, bounds.Width);
        graphics.PreferredBackBufferHeight = Math.Clamp(height, LeastHeight, bounds.Height);
        graphics.ApplyChanges();
        Window.Position = new(
            Math.Max(x, Math.Min(bounds.X, x + width - graphics.PreferredBackBufferWidth)),
            Math.Max(y, Math.Min(bounds.Y, y + height - graphics.PreferredBackBufferHeight)));
    }

    /// <summary>MonoGame comes back from the full screen to the size that it was told last, so it is told what the player has made of the window.</summary>
    void ToggleFullScreen()
    {
        if (!graphics.IsFullScreen)
            (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (Window.ClientBounds.Width, Window.ClientBounds.Height);
        graphics.ToggleFullScreen();
    }

    protected override void Dispose(bool disposing)
    {
        foreach (var signal in signals)
            signal.Dispose();
        using var limit = new LastResort();
        Sdl.Hide(Window.Handle);        // a driver that hangs would keep it on the screen
        renderer?.Dispose();
        speaker.Dispose();
        base.Dispose(disposing);
    }

    // ---- what the scene asks of it ----

    public Vector2 ScreenSize => new(Math.Max(1, Window.ClientBounds.Width), Math.Max(1, Window.ClientBounds.Height));
    public string Language { get; } = Sdl.Language;
    public string DataFolder => Folders.Data;
    public string ProgramFolder => Folders.Program;
    public string Clipboard { get => Sdl.Clipboard; set => Sdl.Clipboard = value; }
    public void Quit() => Exit();
    public byte[] ScreenshotJpeg() => renderer.Jpeg();
}
