using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>The field map from afar with five armies on the march, and while one of them is dragged.</summary>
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
        void Drag() => stage.Move(stage.RootToScreen(new(-300 + ++frame % 120 * 5, 150)));
        stage.Press(from);
        for (int i = 0; i < 10; i++)
        {
            Drag();
            stage.Advance();
            screen.Renderer.Draw(stage);
        }
        if (map.tempLine.Count == 0)
            throw new InvalidOperationException("no troop is being dragged");
        Compare("frame of the field while a troop is dragged", Drag);

        void Compare(string name, Action change)
        {
            // The list holds only what the last frame has changed, and the bare calls are to draw the whole picture.
            screen.Renderer.Forget();
            screen.Renderer.Draw(stage);
            FrameBench.Compare(screen, new(screen.Renderer), name, change);
        }
    }
}
