/*
 * Scrolls a list of 10 rows and one of 300 through equal views and reports the time of a frame for
 * each, and their ratio.
 */
using System.Numerics;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>Scrolling a long list beside a short one in the same view: rows that can't be seen cost nothing.</summary>
static class ListBench
{
    const int Frames = 60;

    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        var (few, many) = Timing.Best(Scrolling(screen, 10), Scrolling(screen, 300));
        Report.Line("scrolling a list of 10 rows", few.TotalMilliseconds / Frames, "ms a frame");
        Report.Line("scrolling a list of 300 rows", many.TotalMilliseconds / Frames, "ms a frame");
        Report.Line("list of 300 rows against one of 10", many / few, "times");
    }

    /// <summary>
    /// Builds the list at once but returns the scrolling as an action, so building isn't timed.
    /// </summary>
    static Action Scrolling(Offscreen screen, int rows)
    {
        var place = new Node($"{rows} rows", screen.Stage.Root) { Size = new(240, 340), Active = false };
        var scroll = SampleScreen.AddList(place, rows);
        return () =>
        {
            // Shows this list alone, as both hang from the same root.
            foreach (var node in screen.Stage.Root.Children)
                node.Active = node == place;
            for (int i = 0; i < Frames; i++)
            {
                // Goes from 0 up to 30 and back down to 1 in the 60 frames, so neighbouring frames
                // differ by one step.
                scroll.Offset = new(0, i % 60 < 30 ? i % 60 : 60 - i % 60);
                screen.Stage.Advance();
                screen.Renderer.Draw(screen.Stage);
            }
            screen.Renderer.Finish();
        };
    }
}
