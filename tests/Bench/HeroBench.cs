using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>Opening the hero panel with a large collection, up to the picture on the screen.</summary>
static class HeroBench
{
    const int Heroes = 200;

    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        // From the city, as a player comes: in an empty process, the first opening would pay for compiling all drawing.
        screen.Draw(GalleryScene.All.Single(scene => scene.Name == "city"));
        var kinds = Function.Instance.GetAllHeroInfo();
        Player.Instance.HeroList = [.. Enumerable.Range(1, Heroes).Select(id => new Shared.Hero { HeroId = id, HeroNum = kinds[id % kinds.Count].HeroNum })];

        void Draw()
        {
            screen.Stage.Advance();
            screen.Renderer.Draw(screen.Stage);
            screen.Renderer.Finish();
        }
        void Open()
        {
            HeroPanel.instance?.Close();
            PanelMgr.instance.OpenPanel<HeroPanel>();
            Draw();
        }
        Report.Line($"opening {Heroes} heroes for the first time", Timing.Time(Open).TotalMilliseconds, "ms");
        var (opening, frame) = Timing.Best(Open, Draw);
        Report.Line($"opening {Heroes} heroes", opening.TotalMilliseconds, "ms");
        Report.Line("of which drawing one frame", frame.TotalMilliseconds, "ms");
    }
}
