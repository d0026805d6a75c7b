using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>From the order to open the academy to its first picture, with all cells of its trees.</summary>
static class ScienceBench
{
    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(ScienceScenes.Running);
        Report.Line("opening the tree of sciences", Enumerable.Range(0, 7).Min(_ => BagBench.Opening<TechPanel>(screen)).TotalMilliseconds, "ms");
        Report.Line("opening the tree of sciences, its skin unread", Enumerable.Range(0, 7).Min(_ =>
        {
            Skins.Forget();
            return BagBench.Opening<TechPanel>(screen);
        }).TotalMilliseconds, "ms");
    }
}
