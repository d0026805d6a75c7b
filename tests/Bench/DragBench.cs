using System.Numerics;
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>Each of the maps while the pointer drags it to and fro, beside bare calls for the same pictures.</summary>
static class DragBench
{
    const int Swing = 30, PixelsAFrame = 3;

    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        Drag(screen, "city", "hud-rich", () => CityPanel.instance!.Di);
        Drag(screen, "field", "field-five-armies", () => NewFieldBuildPanel.instance!.MapScroll.Content);
        Drag(screen, "world", "world-union", () => WorldSpacePanel.Instance!.MapScroll.Content);
        Drag(screen, "siege", "battle-marches", () => CityFightPanel.instance!.MapScroll.Content);
    }

    static void Drag(Offscreen screen, string name, string scene, Func<Node?> map)
    {
        screen.Draw(GalleryScene.All.Single(each => each.Name == scene));
        var (stage, grip, frame) = (screen.Stage, new Vector2(420, 480), 0);
        var (min, max) = map()!.Box;
        // Towards the map's middle: at its edge it wouldn't follow.
        var step = new Vector2(map()!.ToScreen((min + max) / 2).X > Stage.LeastSize.X / 2 ? -PixelsAFrame : PixelsAFrame, 0);
        void Move() => stage.Move(grip += frame++ / Swing % 2 == 0 ? step : -step);

        var before = map()!.ToScreen(default);
        stage.Press(grip);
        while (frame < Swing / 2)
        {
            Move();
            stage.Advance();
        }
        if (map()!.ToScreen(default) == before)
            throw new InvalidOperationException($"the {name} doesn't follow the pointer");
        FrameBench.Compare(screen, FrameBench.BareCalls.ForAll(screen), $"frame of the dragged {name}", Move);
        stage.Release();
    }
}
