namespace Marrowgate.Client;

/// <summary>The one scene of the game, content/skins/builtin/Game.xml.</summary>
public static class GameScene
{
    /// <summary>One from each of the large pages that the title shows.</summary>
    static readonly string[] TitlePictures = ["title/dusk", "window", "title/lantern"];

    /// <summary>What can be done for the title before there is a window.</summary>
    public static void Prepare(string culture)
    {
        Pages.ReadAhead(Resources.Pictures(TitlePictures), Pages.InFullSize);
        Pages.StartReadingAhead();
        Skins.AddComponents(typeof(GameScene).Assembly);
        Skins.Prepare("Game");
        Skins.Prepare(nameof(LoginPanel));
        Faces.Language = Languages.ScriptOf(Languages.Chosen(culture));
        Faces.Prepare();
    }

    public static void Load()
    {
        Skins.AddComponents(typeof(GameScene).Assembly);
        Stage.Current.Load("Game");
    }
}
