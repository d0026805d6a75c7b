namespace Marrowgate.Client;

/// <summary>The one scene of the game: the canvas with its layers, and the first object, which does the rest.</summary>
public static class GameScene
{
    public static void Load() => Stage.Current.Load(Build);

    static void Build(Node scene)
    {
        var canvas = new Node("Canvas", scene) { Size = scene.Size };
        foreach (var layer in Enum.GetNames<PanelLayer>()) new Node(layer, canvas) { Size = canvas.Size };
        new Node("Root", scene).Add<Root>();
    }
}
