/*
 * Weighs the same siege twice with FrameBench, once with the simple-model button on and once with
 * it off. The scene is loaded anew for each, so the second starts from fresh marches.
 */
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Gallery;

namespace Marrowgate.Bench;

/// <summary>A siege from afar, with all of eighty marching troops in view.</summary>
static class BattleBench
{
    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        Compare("frame of a siege with 80 marching troops", isSimple: true);
        Compare("frame of a siege with 80 marching formations", isSimple: false);

        void Compare(string name, bool isSimple)
        {
            screen.Draw(GalleryScene.All.Single(scene => scene.Name == "battle-eighty-troops"));
            var simple = CityFightPanel.instance!.SimpleModelBtn;
            // The switch is set once; frames then pass until the button is interactable, before
            // anything is timed.
            for (simple.On = isSimple; !simple.Interactable;)
                screen.Stage.Advance();
            FrameBench.Compare(screen, FrameBench.BareCalls.ForAll(screen), name, () => { });
            // Checked after timing, to catch marches that ended meanwhile.
            if (CityFightPanel.instance!.allTroops.Values.Count(troop => troop.ways.Count > 0) < 80)
                throw new InvalidOperationException("there aren't eighty troops on the march");
        }
    }
}
