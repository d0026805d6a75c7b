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
        var (stage, grip, frame) = (screen.Stage, new Vector2(420, 400), 0);
        var step = WayOfTheMap(map()!) * PixelsAFrame;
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

    /// <summary>Where the map can be moved: along the side on which most of it is out of sight, and towards its middle.</summary>
    static Vector2 WayOfTheMap(Node map)
    {
        var (min, max) = (map.ToScreen(map.Box.Min), map.ToScreen(map.Box.Max));
        var (hidden, toMiddle) = (Vector2.Abs(max - min) - Stage.LeastSize, (Stage.LeastSize - min - max) / 2);
        return hidden.X >= hidden.Y ? new(toMiddle.X < 0 ? -1 : 1, 0) : new(0, toMiddle.Y < 0 ? -1 : 1);
    }
}
