namespace Marrowgate.Client;

/// <summary>The one scene of the game, content/skins/builtin/Game.xml.</summary>
public static class GameScene
{
    public static void Load()
    {
        Skins.AddComponents(typeof(GameScene).Assembly);
        Stage.Current.Load("Game");
    }
}
