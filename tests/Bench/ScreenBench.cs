/*
 * Opens the gallery's screens in a process of its own, first to time them and then to weigh the
 * memory they leave. Time plays each scene, reopens the panels it has not met before, and hands
 * the scenes that brought any to Weigh. Weigh goes through those scenes twice, the second time
 * with many reopenings, and compares the memory held in the same city after each pass. Both share
 * one ScreenTour, which also collects the first openings while scenes play.
 */
using System.Diagnostics;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>Every screen of the gallery: how long it takes to open, and what all of them leave in memory.</summary>
static class ScreenBench
{
    public const string Child = "open-every-screen";
    const int Named = 5, Tries = 2, Rounds = 10;

    static GalleryScene City => GalleryScene.All.Single(scene => scene.Name == "hud-rich");

    public static void Run() => OwnProcess.Run(Child);

    public static int RunChild()
    {
        Allocator.ReturnLargeBlocks();
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(City);
        var tour = new ScreenTour(screen);
        var scenes = Time(tour);
        // Only the weighing runs at this size; the times above are taken at the stage's least
        // size.
        screen.ScreenSize = new(1920, 1080);
        Weigh(tour, scenes);
        return 0;
    }

    /// <summary>A screen opens again in the first scene that has it. Returns those scenes; the rich lord's come first.</summary>
    static List<GalleryScene> Time(ScreenTour tour)
    {
        var (scenes, again, seen) = (new List<GalleryScene>(), new List<Opening>(), new HashSet<string>());
        foreach (var scene in GalleryScene.All.OrderByDescending(scene => scene.IsRich))
        {
            var panels = Unseen(tour.Play(scene), seen);
            if (panels.Count > 0)
                scenes.Add(scene);
            // Each panel is reopened twice and the faster try kept, so one disturbance does not
            // decide its figure.
            again.AddRange(panels.Select(panel => Enumerable.Range(0, Tries).Select(_ => tour.TimeReopening(panel)).MinBy(each => each.Time)));
        }
        Tell("for the first time", tour.FirstTimes);
        Tell("again", again);
        return scenes;
    }

    /// <summary>The uppermost first: it may need those beneath it as they are.</summary>
    static List<Opened> Unseen(List<Opened> panels, HashSet<string> seen) => [.. panels.Where(each => each.Panel.Alive && seen.Add(each.Name)).Reverse()];

    static void Tell(string when, List<Opening> openings)
    {
        // Sorted from slow to fast, so the middle index gives the median, and the first ones are
        // those to name. Of four openings it takes the third slowest. The list must not be empty.
        var slowest = openings.OrderByDescending(each => each.Time).ToList();
        Report.Line($"opening a screen {when}, median of {slowest.Count}", slowest[slowest.Count / 2].Time.TotalMilliseconds, "ms");
        foreach (var (name, time, work) in slowest.Take(Named))
            Report.Line($"opening {name} {when}", time.TotalMilliseconds, $"ms ({work.TotalMilliseconds:0} of work in the main thread)");
    }

    /// <summary>Both figures are taken in the rich lord's city.</summary>
    static void Weigh(ScreenTour tour, List<GalleryScene> scenes)
    {
        foreach (var scene in scenes)
        {
            tour.Play(scene);
            tour.DrawWhole();
        }
        double once = InCity(tour, "after every screen has been open");

        var seen = new HashSet<string>();
        // SelectMany is lazy: a scene is played only when the panels of the one before are done,
        // so each panel is reopened in its own scene. Collecting them all first would break that.
        foreach (var panel in scenes.SelectMany(scene => Unseen(tour.Play(scene), seen)))
            for (int round = 0; round < Rounds; round++)
                tour.Reopen(panel);
        double later = InCity(tour, $"after {Rounds} more openings of each");
        // 200 MB at first and 210 MB later give 5 %.
        Report.Line("the second above the first", (later / once - 1) * 100, "%");
        Report.Line("memory on the way, at most", Process.GetCurrentProcess().PeakWorkingSet64 / 1e6, "MB");
    }

    static double InCity(ScreenTour tour, string when)
    {
        tour.Play(City);
        tour.DrawWhole();
        tour.Rest();
        // Read before the line below, whose GetTotalMemory(true) forces a collection that could
        // change it.
        double held = Environment.WorkingSet / 1e6;
        Report.Line($"memory at 1920 x 1080 {when}", held, $"MB (pictures {Pages.Bytes / 1e6:0}, living objects {GC.GetTotalMemory(true) / 1e6:0})");
        return held;
    }
}
