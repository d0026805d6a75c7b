using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// The whole scene and its frames. A host draws it and passes on mouse and keys; a test drives one without a window.
/// A frame: fixed steps, pointer and keys, first-frame hooks, steps, routines, layout, drawing, end-of-frame routines.
/// </summary>
public sealed partial class Stage
{
    public static readonly Vector2 LeastSize = new(1280, 720);

    Steppers steppers = new();
    readonly PriorityQueue<Action, double> later = new();
    double fixedTime;

    public Stage(IHost host)
    {
        Current = this;
        Host = host;
        Root = new Node("Scene");
        FitScreen();
    }

    /// <summary>There is one scene at a time; everything in it finds the rest through this.</summary>
    public static Stage Current { get; private set; } = null!;

    public IHost Host { get; }
    public Node Root { get; private set; }
    internal Routines Routines { get; private set; } = new();

    /// <summary>By path from the scene's root, hidden ones too.</summary>
    public static Node? Find(string path) => Current.Root.Find(path);

    /// <summary>The first component of a type in the whole scene.</summary>
    public static T? FindFirst<T>() where T : class => Current.Root.GetAll<T>().FirstOrDefault();

    /// <summary>Destroys everything and builds the scene anew from a skin. Anyone inside the old scene ends with it.</summary>
    public void Load(string scene) => Load(Skins.Template($"Panel/{scene}")?.CopyAsleep() ?? new Node(scene));

    /// <summary>The same with a scene that is made by code, as for tests and single screens.</summary>
    public void Load(Action<Node> build)
    {
        Load(new Node("Scene"));
        build(Root);
    }

    void Load(Node root)
    {
        Root.Destroy();
        steppers = new();
        later.Clear();
        Routines = new();
        LetGo();
        Root = root;
        FitScreen();
        Root.Wake();
    }

    // ---- size ----

    /// <summary>Pixels for one unit of the canvas.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The scene is 1280 x 720 units at least and grows in one direction when the window has another shape.</summary>
    void FitScreen()
    {
        var screen = Vector2.Max(Host.ScreenSize, Vector2.One);
        PixelsPerUnit = MathF.Min(screen.X / LeastSize.X, screen.Y / LeastSize.Y);
        Root.Size = screen / PixelsPerUnit;
    }

    public Vector2 RootToScreen(Vector2 point) => (point + Root.Size / 2) * PixelsPerUnit;
    public Vector2 ScreenToRoot(Vector2 screen) => screen / PixelsPerUnit - Root.Size / 2;

    // ---- frames ----

    /// <summary>Everything up to drawing. Pause: seconds before this frame in which there were none; only the clock goes on by them.</summary>
    public void Update(float seconds, double pause = 0)
    {
        (Clock.Frame, Clock.Passed) = (seconds, seconds + (float)pause);
        Clock.Now += seconds + pause;
        Clock.Frames++;
        FitScreen();

        for (fixedTime += seconds; fixedTime >= Clock.Fixed; fixedTime -= Clock.Fixed)
            steppers.FixedStep();
        while (later.TryPeek(out var action, out double time) && time <= Clock.Now)
        {
            later.Dequeue();
            action();
        }
        HandleInput();
        steppers.StartNewcomers();
        steppers.Step();
        Routines.Continue(Wait.Frame);
        OfferTexts();
    }

    /// <summary>After the frame has been drawn.</summary>
    public void EndFrame() => Routines.Continue(Wait.EndOfFrame);

    /// <summary>The window was minimised (true) or is back. The scene goes on meanwhile; only drawing stops.</summary>
    public event Action<bool>? Paused;
    public void Pause(bool paused) => Paused?.Invoke(paused);

    /// <summary>A whole frame without drawing, for tests.</summary>
    public void Advance(float seconds = 1 / 60f)
    {
        Update(seconds);
        EndFrame();
    }

    internal void Later(float seconds, Action action) => later.Enqueue(action, Clock.Now + seconds);
    internal void Join(Component component) => steppers.Join(component);
}
