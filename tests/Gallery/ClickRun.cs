using System.Collections.Concurrent;
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>
/// Clicks on every kind of button in the scenes, with answers that come late. A double click orders once, and nothing that the first click
/// has only brought there; a slow one orders there nothing that costs something; a calm second click is heard.
/// </summary>
sealed class ClickRun
{
    const float Frame = 0.02f, Quick = 0.12f, Late = 0.25f, Slow = 0.6f, Calm = 1.1f;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>These go out as time passes, whoever clicks.</summary>
    static readonly string[] ByTheClock = ["IsOk", "IsComplete", "Over", "HeatBeat"];

    readonly Offscreen screen;
    readonly ConcurrentQueue<string> orders = [], answers = [];
    readonly HashSet<string> tried = [];
    readonly List<string> faults = [];
    int scenesLoaded;

    Stage Stage => screen.Stage;
    static SampleGame? Game => Scenes.Game;

    ClickRun(Offscreen screen)
    {
        this.screen = screen;
        Scenes.Server.Game.Requests.Heard += name =>
        {
            if (name != SampleGame.Echo && !ReadingRequests.Names.Contains(name) && !Array.Exists(ByTheClock, name.Contains))
                orders.Enqueue(name);
        };
    }

    /// <summary>Returns whether nothing went wrong.</summary>
    public static bool Over(Offscreen screen, IEnumerable<GalleryScene> scenes)
    {
        var run = new ClickRun(screen);
        foreach (var scene in scenes)
            run.Try(scene);
        foreach (string fault in run.faults)
            Console.Error.WriteLine($"Fault in {fault}");
        Console.WriteLine($"{run.tried.Count} kinds of buttons were clicked.");
        return run.faults.Count == 0;
    }

    /// <summary>A scene that has lost a window begins anew, for the buttons that are left.</summary>
    void Try(GalleryScene scene)
    {
        for (int left = int.MaxValue; left > 0;)
        {
            Load(scene);
            if (Game is null)
                return;
            var windows = Windows();
            // What closes windows comes last.
            var buttons = Target.Candidates(Stage.Root).Where(node => !tried.Contains(Target.KindOf(node))).OrderBy(node => node.Get<Button>() is { Free: true }).ToList();
            foreach (var node in buttons)
            {
                if (!node.Alive || tried.Contains(Target.KindOf(node)) || Target.FirstOf([node]) is not { } target)
                    continue;
                tried.Add(Target.KindOf(node));
                Try(target, $"{scene.Name}: {Target.KindOf(node)}");
                Windows().Except(windows).ToList().ForEach(PanelMgr.instance.ClosePanel);
                if (!windows.IsSubsetOf(Windows()))
                    break;
            }
            int untried = buttons.Count(node => !tried.Contains(Target.KindOf(node)));
            left = untried < left ? untried : 0;
        }
    }

    /// <summary>What the clicks before have set doesn't count.</summary>
    void Load(GalleryScene scene)
    {
        int language = Settings.Get("LanguageNum", 1);
        Settings.Open(Directory.CreateDirectory(Path.Combine(screen.DataFolder, $"{++scenesLoaded}")).FullName);
        Settings.Set("LanguageNum", language);
        screen.Play(scene);
    }

    static HashSet<string> Windows() =>
        [.. Stage.Current.Root.GetAll<PanelBase>().Where(panel => panel.skin is { Visible: true }).Select(panel => panel.GetType().Name)];

    void Try(Target target, string name)
    {
        LookAt(target.At);
        Pass(Calm);     // rows that have just moved take no click that can't be taken back
        Game!.HoldsReplies = true;
        var first = Click(target.At, Quick);
        var again = Click(target.At, Late - Quick);
        Game?.HoldsReplies = false;
        Pass(Slow - Late);
        if (Stage.Receiver<Control>(Stage.Mouse.Over)?.Get<Button>() is { Costs: true })
            again.AddRange(Click(target.At, Calm));
        if (again.Count > 0)
            faults.Add($"{name}: a double click ordered {string.Join(", ", again)} after {string.Join(", ", first.DefaultIfEmpty("nothing"))}");
        if (first.Count > 0 && target.Node.Visible && Target.Reaches(target.At, target.Node) && !HearsCalmClicks(target))
            faults.Add($"{name} is still deaf a second after {string.Join(", ", first)}, though {string.Join(", ", answers)} came");
    }

    bool HearsCalmClicks(Target target)
    {
        LookAt(target.At);
        answers.Clear();
        Scenes.Lord.Session!.Told += Hear;
        Game!.HoldsReplies = true;
        Click(target.At, Late);
        Scenes.Lord.Session!.Told -= Hear;
        Game?.HoldsReplies = false;
        Pass(Calm - Late);
        return answers.IsEmpty || !target.Node.Visible || !Target.Reaches(target.At, target.Node) || Stage.Mouse.Sight.Accepts(Stage.Mouse);
    }

    void Hear(ProtocolBytes message)
    {
        if (message.GetString(0) is var name && name != SampleGame.Echo)
            answers.Enqueue(name);
    }

    /// <summary>Returns what has been ordered by the end of the pause after it.</summary>
    List<string> Click(Vector2 at, float pause)
    {
        orders.Clear();
        bool isOff = Stage.Receiver<Control>(Stage.Mouse.Over)?.Get<Control>() is { Interactable: false };
        Stage.Press(at);
        Stage.Release();
        Stage.Advance(Frame);
        Pass(pause - Frame);
        Game?.AwaitServer();
        return isOff ? [] : [.. orders];
    }

    void LookAt(Vector2 at)
    {
        const int mostLooks = 10;
        Stage.Move(at);
        Pass(Quick);
        for (int look = 0; look < mostLooks && !Stage.Mouse.Sight.Accepts(Stage.Mouse); look++)
            Pass(Slow);
    }

    /// <summary>In few frames: one shows what has been answered by then, and the last one is short, as before any click.</summary>
    void Pass(float seconds)
    {
        foreach (float frame in (float[])[Frame, seconds - 2 * Frame, Frame])
        {
            TakeAnswers();
            Stage.Advance(frame);
        }
    }

    /// <summary>All of them, while the game's time stands still: so the run is the same on any machine.</summary>
    void TakeAnswers()
    {
        if (Game is not { HoldsReplies: false } game)
            return;
        for (var isBack = game.StartRoundTrip(); !isBack() && game.Alive;)
        {
            SpinWait.SpinUntil(() => SampleGame.IsEchoWaiting, Patience);
            Stage.Advance(0);
        }
    }
}
