using System.Numerics;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>Every screen of the gallery: how long it takes to open, and what all of them leave in memory.</summary>
static class ScreenBench
{
    public const string TimeChild = "time-every-screen", MemoryChild = "weigh-every-screen";
    const int Named = 5, Tries = 2, Rounds = 10;

    public static void Run() => OwnProcess.Run(TimeChild);
    public static void RunRounds() => OwnProcess.Run(MemoryChild);

    /// <summary>Each screen is opened again in every scene that ends with it; the slowest scene counts.</summary>
    public static int Time()
    {
        Allocator.ReturnLargeBlocks();
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        var tour = new ScreenTour(screen);
        var again = new List<Opening>();
        foreach (var scene in Scenes)
            if (tour.Play(scene).LastOrDefault(each => each.Panel.Alive) is ({ } panel, var args))
                again.Add(Enumerable.Range(0, Tries).Select(_ => tour.Reopen(panel, args)).MinBy(each => each.Time));
        Tell("for the first time", tour.FirstTimes);
        Tell("again", again);
        return 0;
    }

    /// <summary>As in the game, the city stands before any other screen opens.</summary>
    static IEnumerable<GalleryScene> Scenes => GalleryScene.All.OrderBy(scene => scene.Name != "hud-rich");

    static void Tell(string when, List<Opening> openings)
    {
        var slowest = openings.OrderByDescending(each => each.Time).DistinctBy(each => each.Screen).ToList();
        Report.Line($"opening a screen {when}, median of {slowest.Count}", slowest[slowest.Count / 2].Time.TotalMilliseconds, "ms");
        foreach (var (name, time, work) in slowest.Take(Named))
            Report.Line($"opening {name} {when}", time.TotalMilliseconds, $"ms ({work.TotalMilliseconds:0} of work in the main thread)");
        foreach (var o in openings.OrderByDescending(each => each.Work).DistinctBy(each => each.Screen).Take(25)) Console.WriteLine($"DBG {when} {o.Screen} {o.Work.TotalMilliseconds:0} {o.Time.TotalMilliseconds:0}");
    }

    /// <summary>Both figures are taken in the rich lord's city. Each scene has a lord of its own, who stays on the server inside.</summary>
    public static int Weigh()
    {
        Allocator.ReturnLargeBlocks();
        using var screen = new Offscreen(new Vector2(1920, 1080), Path.GetTempPath());
        var tour = new ScreenTour(screen);
        var seen = new HashSet<Type>();
        var needed = Scenes.Where(scene => tour.Play(scene).Count(each => seen.Add(each.Panel.GetType())) > 0).ToList();
        double once = InCity(tour, $"after each of {seen.Count} screens has been open");

        seen.Clear();
        foreach (var scene in needed)
            foreach (var (panel, args) in Enumerable.Reverse(tour.Play(scene)).Where(each => seen.Add(each.Panel.GetType())))
                for (int round = 0; round < Rounds; round++)
                    tour.Reopen(panel, args);
        Report.Line($"memory after {Rounds} more openings of each, above that", (InCity(tour, $"after {Rounds} more openings of each") / once - 1) * 100, "%");
        Report.Line("memory on the way, at most", System.Diagnostics.Process.GetCurrentProcess().PeakWorkingSet64 / 1e6, "MB");
        return 0;
    }

    static double InCity(ScreenTour tour, string when)
    {
        tour.Play(Scenes.First());
        double held = Environment.WorkingSet / 1e6;
        Report.Line($"memory at 1920 x 1080 {when}", held, $"MB (pictures {Pages.Bytes / 1e6:0}, living objects {GC.GetTotalMemory(true) / 1e6:0})");
        Console.WriteLine($"DBG committed {GC.GetGCMemoryInfo().TotalCommittedBytes/1e6}");
        return held;
    }
}
