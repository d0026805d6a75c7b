/*
 * Times a panel from the order to open it until Renderer.Finish returns, seven times over, and
 * reports the first opening apart from the fastest. Opening is generic, so ChatBench times its own
 * panel with it.
 */
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>From the order to open the bag to its first picture, with 300 things on the page that shows.</summary>
static class BagBench
{
    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(BagScenes.ShutBag);
        var times = Enumerable.Range(0, 7).Select(_ => Opening<PackPanel>(screen)).ToList();
        Report.Line("opening a bag of 300 things for the first time", times[0].TotalMilliseconds, "ms");
        Report.Line("opening it again", times.Min().TotalMilliseconds, "ms");
    }

    public static TimeSpan Opening<T>(Offscreen screen) where T : PanelBase<T>, new()
    {
        // A panel left open by the round before is closed, and a frame passes, before the clock
        // starts.
        PanelBase<T>.instance?.ClosePanel();
        screen.Stage.Advance();
        return Timing.Time(() =>
        {
            PanelMgr.instance.OpenPanel<T>();
            screen.Stage.Advance();
            screen.Renderer.Draw(screen.Stage);
            screen.Renderer.Finish();
        });
    }
}
