namespace Marrowgate.Client;

/// <summary>The one scene of the game: the canvas with its layers, and the first object, which does the rest.</summary>
public static class GameScene
{
    public static void Load()
    {
        Skins.AddComponents(typeof(GameScene).Assembly);
        Stage.Current.Load(Build);
    }

    static void Build(Node scene)
    {
        var canvas = Skins.Create("Canvas", scene)!;
        canvas.Name = "Canvas";
        canvas.Add<ActionMgr>();
        canvas.Add<OnClickMgr>();
        new Node("Root", scene).Add<Root>();
    }
}
