using System.Numerics;
using Marrowgate.Engine;
using Xunit.Abstractions;

namespace Marrowgate.Client.Tests;

/// <summary>
/// A player who taps whatever can be tapped, drags, types and waits. They find their targets in the object tree, so a new screen
/// needs no line here. MARROWGATE_RESTLESS=20x5000 asks for a long run: so many seeds, so many steps each; 1x5000x7 begins with seed 7.
/// Every other seed plays a rich lord, half of either kind have a bad line, which is slower and breaks now and then, and half of all
/// play on a server with other habits.
/// </summary>
public sealed partial class RestlessTests(ITestOutputHelper notes) : CityRun
{
    const int StepsBetweenGoingHome = 60, StepsTold = 40, StepsPerLostConnection = 150, MostTapsToLeave = 150;
    /// <summary>Seconds for which a ring or a mask may stay after all answers have come. The ring of a payment waits longer for one that never comes.</summary>
    int Patience => habits.Taken.HasFlag(Habit.Forgets) ? 32 : 10;

    static readonly int[] Length = [.. (Environment.GetEnvironmentVariable("MARROWGATE_RESTLESS") ?? "2x600").Split('x').Select(int.Parse)];
    static readonly string[] Typed = ["", "0", "1", "7", "999999999", "-5", "Ada", "云州", "{升级}", "<color=#f00>", new('W', 300)];
    static readonly int[] Pauses = [1, 2, 5, 30, 600, 4 * 3600, 26 * 3600];
    static readonly string[] Home = [nameof(MainPanel), nameof(CityPanel), nameof(NewFieldBuildPanel), nameof(SystemBroadCS)];
    /// <summary>What the client logs when a socket breaks under it.</summary>
    static readonly string[] BrokenLine = ["ReceiveCbgame异常消息", "SendCb发送消息异常"];
    static readonly string[] WaysOut = ["Close", "Back", "Return", "NoBtn", "Cancel"];

    readonly List<string> steps = [];
    readonly Dictionary<string, int> timesTried = [];
    readonly SortedSet<string> opened = [];
    Random luck = null!;
    int stepsWithoutReplies, connectionsLost;
    bool hasBadLine, trickles;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(Length is [_, _, var first] ? first : 1, Length[0])];

    [Theory, MemberData(nameof(Seeds))]
    public void Nothing_goes_wrong_and_there_is_always_a_way_back(int seed)
    {
        Begin(seed, rich: seed % 2 == 0);
        for (int step = 1; step <= Length[1]; step++)
        {
            Step(Pauses);
            if (step % StepsBetweenGoingHome == 0)
                GoHome();
        }
        Report(seed, Length[1]);
    }

    void Begin(int seed, bool rich)
    {
        luck = new(seed);
        hasBadLine = seed % 4 >= 2;
        if (seed / 4 % 2 != seed % 2)
        {
            habits.Add(Habit.All);
            Provokes($"{Habits.Unknown}");
        }
        if (rich)
            EnterAs("Rich", rich: true);
    }

    void Step(int[] pauses)
    {
        var (wasEngaged, since) = (IsEngaged, game);
        Act(pauses);
        if (hasBadLine && luck.Next(StepsPerLostConnection) == 0)
            LoseConnection();
        LetAnswersCome();
        AssertStays(wasEngaged, since);
    }

    void Report(int seed, int length)
    {
        var all = typeof(PanelBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PanelBase)) && !type.IsAbstract).Select(type => type.Name);
        notes.WriteLine($"Seed {seed}: {length} steps, {connectionsLost} lost connections");
        notes.WriteLine($"Opened: {string.Join(", ", opened)}");
        notes.WriteLine($"Never opened: {string.Join(", ", all.Except(opened).Except(Home).Order())}");
    }

    /// <summary>With the steps that led there, whatever has failed.</summary>
    public override void Dispose()
    {
        notes.WriteLine($"The last of {steps.Count} steps:\n{string.Join("\n", steps.TakeLast(StepsTold))}");
        base.Dispose();
    }

    // ---- what they do ----

    void Act(int[] pauses)
    {
        var candidates = Target.Candidates(stage.Root);
        int whim = luck.Next(100);
        if (whim < 6 || Any(candidates) is not { } some)
            Rest(pauses[luck.Next(pauses.Length)]);
        else if (whim < (hasBadLine ? 12 : 9))
            DelayReplies();
        else if (whim < 21)
            Drag(PickedThenGround() ?? some, Any(candidates) ?? some);
        else if (whim < 24)
            TurnWheel(some);
        else
        {
            var target = LeastTried(candidates);
            Use(target);
            if (luck.Next(ShareOfDoubleClicks) == 0)
                ClickOnceMore(target);
        }
    }

    Target? Any(List<Node> candidates) => Target.FirstOf(candidates.OrderBy(_ => luck.Next()));

    /// <summary>Curiosity takes them further than chance alone.</summary>
    Target LeastTried(List<Node> candidates)
    {
        var target = Target.FirstOf(candidates.OrderBy(node => timesTried.GetValueOrDefault(Target.KindOf(node)) + 3 * luck.NextDouble()))!;
        string kind = Target.KindOf(target.Node);
        timesTried[kind] = timesTried.GetValueOrDefault(kind) + 1;
        return target;
    }

    void Use(Target target)
    {
        steps.Add($"tap {target.Path}");
        TapAt(target.At);
        Frames(1);
        if (stage.Focus is null || luck.Next(4) == 0)
            return;
        string text = Typed[luck.Next(Typed.Length)];
        steps.Add($"type \"{text[..Math.Min(20, text.Length)]}\"");
        stage.Press(Key.SelectAll);
        stage.Press(Key.Delete);
        stage.Type(text);
        Frames(1);
    }

    void DragFrom(Target from, Target to)
    {
        steps.Add($"drag {from.Path} to {to.Path}");
        prices.See(from.Node);      // a short way is a click
        stage.Press(from.At);
        foreach (float share in new[] { 0.1f, 0.5f, 1 })
        {
            Frames(1);
            stage.Move(Vector2.Lerp(from.At, to.At, share));
        }
        Frames(1);
        stage.Release();
        Frames(1);
    }

    void TurnWheel(Target over)
    {
        int notches = luck.Next(-5, 6);
        steps.Add($"wheel {notches} over {over.Path}");
        stage.Move(over.At);
        stage.Wheel(notches);
        Frames(2);
    }

    void Rest(int seconds)
    {
        steps.Add($"wait {seconds} s");
        server.Game.Skip(TimeSpan.FromSeconds(seconds));
        LetAnswersCome();
        // The first seconds frame by frame, the rest as after the machine has slept.
        int watched = Math.Min(seconds, 5);
        Frames(watched * 10);
        stage.Update(0.1f, pause: seconds - watched);
        stage.EndFrame();
    }

    void DelayReplies()
    {
        stepsWithoutReplies = luck.Next(2, 7);
        trickles = habits.Taken.HasFlag(Habit.Trickles) && luck.Next(2) == 0;
        if (trickles)
            stepsWithoutReplies *= 3;
        steps.Add(trickles ? $"replies come one by one for {stepsWithoutReplies} steps" : $"replies wait for {stepsWithoutReplies} steps");
    }

    /// <summary>The line breaks with the last step's answers still on their way. They are told, can answer, and come back in.</summary>
    void LoseConnection()
    {
        steps.Add("the connection is lost");
        connectionsLost++;
        Provokes(BrokenLine);
        server.Game.Do(_ => lord.Session!.Abort());
        (stepsWithoutReplies, game.HoldsReplies) = (0, false);
        StandStillUntil(() => !NetMgr.srvConn.isConn);
        Until(() => Question?.Contains("请重新登录") == true);
        Frames(20);
        if (Target.FirstOf([TipssPanel.instance!.skin.Need("YesBtn")]) is null)
            Assert.Fail("The question after a lost connection can't be answered");
        Reconnect();
    }

    void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            stage.Advance(0.1f);
    }

    // ---- what must hold ----

    static List<PanelBase> Screens() => [.. Stage.Current.Root.GetAll<PanelBase>().Where(panel => panel.skin != null && !Home.Contains(panel.GetType().Name))];

    void LetAnswersCome()
    {
        if (!game.Alive)
            Restart();      // they have left the game, by the settings for example
        game.HoldsReplies = stepsWithoutReplies-- > 0;
        if (!game.HoldsReplies)
            RoundTrip();
        else if (trickles)
            SampleGame.LetOneCome();
        opened.UnionWith(Screens().Select(panel => panel.GetType().Name));
        if (errors.Exists(line => !line.Contains($"{Habits.Unknown}") && (connectionsLost == 0 || !BrokenLine.Any(line.Contains))))
            Assert.Fail($"{Logged}");
    }

    void GoHome()
    {
        stepsWithoutReplies = 0;
        LetAnswersCome();
        WaitOutCovers();
        for (int left = 30; Screens() is [_, ..] screens; left--)
            if (left == 0 || !LeaveOneOf(screens))
                Assert.Fail($"There is no way back from {string.Join(", ", screens.Select(panel => panel.GetType().Name))}");
        WaitOutCovers();
        if (Target.FirstOf(Target.Candidates(MainPanel.instance!.skin)) is null)
            Assert.Fail("Nothing of the main screen can be reached");
    }

    /// <summary>The global mask waits for a tap, so it gets one.</summary>
    void WaitOutCovers()
    {
        for (int second = 0; Cover() is { } cover; second++)
        {
            if (second == Patience)
                Assert.Fail($"{cover.Name} stays");
            if (Target.FirstOf(Target.Candidates(cover)) is { } mask)
                Use(mask);
            Rest(1);
        }
    }

    static Node? Cover() =>
        new[] { WaitPanel.instance?.skin, Stage.Find("Canvas/Tip/UIMask"), Stage.Find("Canvas/Tip/GlobalMask") }.FirstOrDefault(cover => cover is { Visible: true });

    /// <summary>Tries what looks like a way out first, then everything else; twice, since a screen may have to finish showing something.</summary>
    bool LeaveOneOf(List<PanelBase> screens)
    {
        for (int round = 0; round < 2; round++)
        {
            var tried = new HashSet<Node>();
            for (int tap = 0; tap < MostTapsToLeave && (NextWayOut(tried) ?? OnceMore(tried)) is { } target; tap++)
            {
                tried.Add(target.Node);
                Use(target);
                if (IsInBattle && TipssPanel.instance is { } question && !screens.Contains(question))
                    Answer(yes: true);      // a ruin asks before it lets them go
                LetAnswersCome();
                if (screens.Exists(panel => !panel.Alive))
                    return true;
            }
            Rest(Patience);
        }
        return screens.Exists(panel => !panel.Alive);
    }

    static Target? NextWayOut(HashSet<Node> tried) => Target.FirstOf(Screens().SelectMany(panel => Target.Candidates(panel.skin))
        .Where(node => !tried.Contains(node)).OrderByDescending(node => WaysOut.Any(node.Name.Contains) || IsWholeScreen(node)));

    /// <summary>
    /// All within reach has been tried. But a screen may want the same choice made for several things before it closes: what it covers
    /// meanwhile stays tried, so that the next one gets its turn.
    /// </summary>
    static Target? OnceMore(HashSet<Node> tried)
    {
        tried.RemoveWhere(node => Target.FirstOf([node]) is not null);
        return NextWayOut(tried);
    }

    /// <summary>"Click anywhere to continue".</summary>
    static bool IsWholeScreen(Node node) => Screens().Exists(panel => ReferenceEquals(panel.skin, node));
}
