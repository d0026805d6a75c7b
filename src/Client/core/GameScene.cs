namespace Marrowgate.Client;

/// <summary>The one scene of the game, content/skins/builtin/Game.xml.</summary>
public static class GameScene
{
    /// <summary>One from each of the large pages that the title shows.</summary>
    static string[] TitlePictures(int language) => ["title/dusk", $"LogoAndIcon/{language}", "window", "title/lantern"];

    /// <summary>What can be done for the title before there is a window.</summary>
    public static void Prepare(string culture)
    {
        int language = Languages.Chosen(culture);
        Pages.ReadAhead(Resources.Pictures(TitlePictures(language)), pixelsPerUnit: 1);     // as the window is when it opens
        Pages.StartReadingAhead();
        Skins.AddComponents(typeof(GameScene).Assembly);
        Skins.Prepare("Game");
        Skins.Prepare(nameof(LoginPanel));
        Faces.Language = Languages.ScriptOf(language);
        Faces.Prepare();
    }

    public static void Load()
    {
        Skins.AddComponents(typeof(GameScene).Assembly);
        Stage.Current.Load("Game");
    }
}
