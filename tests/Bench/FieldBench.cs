/*
 * Compares frames of the field map with bare calls in two scenes: five armies, at rest, redrawn
 * whole and with a troop dragged, then rebels and fights. The checks throw when a scene isn't in
 * the state that its figure is named after.
 */
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>The field map from afar with five armies on the march, while one of them is dragged, and with rebels and fights.</summary>
static class FieldBench
{
    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(GalleryScene.All.Single(scene => scene.Name == "field-five-armies"));
        var (stage, map) = (screen.Stage, NewFieldBuildPanel.instance!);
        Compare("frame of the field with five armies", () => { });
        Compare("frame of the field with everything drawn anew", screen.Renderer.Forget);

        int frame = 0;
        var from = map.armyItems[^1].Node.ToScreen(default);
        // Moves the pointer from x -295 to 295 in steps of 5, then jumps back to -300 at the 120th
        // call.
        void Drag() => stage.Move(stage.RootToScreen(new(-300 + ++frame % 120 * 5, 150)));
        stage.Press(from);
        // The drag needs some frames to begin before it can be checked and timed.
        for (int i = 0; i < 10; i++)
        {
            Drag();
            stage.Advance();
            screen.Renderer.Draw(stage);
        }
        if (map.tempLine.Count == 0)
            throw new InvalidOperationException("no troop is being dragged");
        Compare("frame of the field while a troop is dragged", Drag);
        stage.Release();

        screen.Draw(GalleryScene.All.Single(scene => scene.Name == "field-twenty-rebels-three-fights"));
        if (NewFieldBuildPanel.instance is not { rebelsComps.Count: 20, nowFightingInfoDis.Count: 3 })
            throw new InvalidOperationException("there aren't twenty rebels and three fights");
        Compare("frame of the field with twenty rebels and three fights", () => { });

        // The bare calls are read anew for each comparison, from the picture as it then stands.
        void Compare(string name, Action change) => FrameBench.Compare(screen, FrameBench.BareCalls.ForAll(screen), name, change);
    }
}
