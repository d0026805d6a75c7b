using System.Diagnostics;
using System.Reflection;
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>From the order to open a screen until its first frame is drawn: by the clock, and what the main thread worked of that.</summary>
readonly record struct Opening(string Screen, TimeSpan Time, TimeSpan Work);

sealed record Opened(PanelBase Panel, object[] Args)
{
    public string Name => Panel.GetType().Name;
}

/// <summary>Plays the gallery's scenes, and times the screens that open in them.</summary>
sealed class ScreenTour
{
    static readonly MethodInfo OpenPanel = typeof(PanelMgr).GetMethod(nameof(PanelMgr.OpenPanel), 1, [typeof(string), typeof(object[])])!;

    readonly Offscreen screen;
    readonly HashSet<Type> seen = [];
    /// <summary>The panels of the scene that is playing, and those that have opened in this frame for the first time.</summary>
    readonly List<Opened> opened = [];
    readonly List<string> newcomers = [];
    readonly Stopwatch watch = new();
    TimeSpan workedBefore;

    public ScreenTour(Offscreen screen)
    {
        this.screen = screen;
        PanelMgr.Opening += Note;
    }

    public List<Opening> FirstTimes { get; } = [];

    /// <summary>These come behind the loading screen, not at a tap.</summary>
    static bool ComesWithLogin(PanelBase panel) => panel is MainPanel or CityPanel or LoginPanel or LoadPanel;

    void Note(PanelBase panel, object[] args)
    {
        if (ComesWithLogin(panel))
            return;
        opened.Add(new(panel, args));
        if (!seen.Add(panel.GetType()))
            return;
        if (newcomers.Count == 0)
            Start();
        newcomers.Add(panel.GetType().Name);
    }

    /// <summary>Returns the panels that have opened in it, with their arguments.</summary>
    public List<Opened> Play(GalleryScene scene)
    {
        opened.Clear();
        screen.Stage.Load(scene.Build);
        for (var waited = Stopwatch.StartNew(); !scene.IsReady() && waited.Elapsed.TotalSeconds < 30; Thread.Sleep(1))
            Frame(scene);
        for (float time = 0; time <= scene.Seconds; time += 1 / 60f)
            Frame(scene);
        return [.. opened];
    }

    /// <summary>What else the scene does for the first time in that frame counts, too: so the figure names it.</summary>
    void Frame(GalleryScene scene)
    {
        screen.Stage.Advance();
        if (newcomers.Count == 0)
            return;
        FirstTimes.Add(Stop($"{string.Join(" with ", newcomers)} in {scene.Name}"));
        newcomers.Clear();
    }

    /// <summary>Closes a panel, opens it as it was opened before, and lets it arrive.</summary>
    public void Reopen(Opened one)
    {
        Close(one);
        Open(one);
        Arrive();
    }

    public Opening TimeReopening(Opened one)
    {
        Close(one);
        Start();
        Open(one);
        var opening = Stop(one.Name);
        Arrive();
        return opening;
    }

    void Close(Opened one)
    {
        PanelMgr.instance.ClosePanel(one.Name);
        screen.Stage.Advance();
    }

    void Open(Opened one)
    {
        OpenPanel.MakeGenericMethod(one.Panel.GetType()).Invoke(PanelMgr.instance, [one.Panel.skinPath, one.Args]);
        screen.Stage.Advance();
    }

    void Arrive()
    {
        if (Stage.FindFirst<Tests.SampleGame>() is { } game)
            for (var (isBack, waited) = (game.StartRoundTrip(), Stopwatch.StartNew()); !isBack() && waited.Elapsed.TotalSeconds < 1; Thread.Sleep(1))
                screen.Stage.Advance();
        screen.Stage.Advance(0.3f);
        DrawWhole();
    }

    /// <summary>Long enough for the pictures of closed screens to go.</summary>
    public void Rest()
    {
        screen.Stage.Advance(30);
        DrawWhole();
    }

    void Start()
    {
        DrawWhole();        // what lies beneath was there before the tap
        workedBefore = Timing.Worked;
        watch.Restart();
    }

    Opening Stop(string name)
    {
        screen.Renderer.Draw(screen.Stage);
        screen.Renderer.Finish();
        return new(name, watch.Elapsed, Timing.Worked - workedBefore);
    }

    public void DrawWhole()
    {
        screen.Renderer.DrawWhole(screen.Stage);
        screen.Renderer.ReleaseFreed();
        screen.Renderer.Finish();
    }
}
