using System.Diagnostics;
using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Gallery;
using Microsoft.Xna.Framework;

namespace Marrowgate.Bench;

/// <summary>
/// The most memory that a process of its own ever holds, with the server inside, while a rich lord zooms through the city in a
/// window of 1920 x 1080. It should stay below 900 MB.
/// </summary>
static class MemoryBench
{
    public const string Child = "zoom-through-the-city";
    const int Steps = 12;
    /// <summary>The farthest zoom at which the land is still held in full size.</summary>
    const float Fullest = 0.95f;

    public static void Run() => OwnProcess.Run(Child);

    public static int RunChild()
    {
        var scene = GalleryScene.All.Single(scene => scene.Name == "hud-rich");
        Allocator.ReturnLargeBlocks();
        using var window = new MainWindow(() =>
        {
            Stage.Current.Load(scene.Build);
            Stage.Current.Root.Add<Tour>().Scene = scene;
        });
        var graphics = (GraphicsDeviceManager)window.Services.GetService<IGraphicsDeviceManager>();
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (1920, 1080);
        graphics.ApplyChanges();
        window.Run();
        return 0;
    }

    sealed class Tour : Component
    {
        public GalleryScene Scene = null!;

        protected override void Started() => Run(Go());

        IEnumerator<Wait> Go()
        {
            while (!Scene.IsReady())
                yield return Wait.Frame;
            yield return Wait.Seconds(2);
            CityPanel.instance!.Di.Position += new System.Numerics.Vector2(0, 150);     // off the middle, more tiles are on the screen
            var zoom = MainPanel.instance!.SizeSlider;
            double slowest = 0;
            foreach (float goal in new[] { zoom.Most, zoom.Least, Fullest, zoom.Least, zoom.Most, Fullest })
            {
                float from = zoom.Value;
                for (int step = 1; step <= Steps; step++)
                {
                    zoom.Value = float.Lerp(from, goal, (float)step / Steps);
                    yield return Wait.Seconds(0.2f);
                }
                var watch = Stopwatch.StartNew();
                while (Pages.Busy)
                    yield return Wait.Frame;
                slowest = Math.Max(slowest, watch.Elapsed.TotalSeconds);
                yield return Wait.Seconds(2);
            }
            var size = Stage.Current.Host.ScreenSize;
            Report.Line($"memory of the city at {size.X} x {size.Y}, at rest in its fullest zoom", Environment.WorkingSet / 1e6, "MB");
            Report.Line($"memory of the city at {size.X} x {size.Y}, at most while zooming", Process.GetCurrentProcess().PeakWorkingSet64 / 1e6, "MB");
            Report.Line("from the end of a zoom until all is sharp, at most", slowest, "s");
            Stage.Current.Load(_ => Stage.Current.Host.Quit());        // the lord leaves before the server does
        }
    }
}
