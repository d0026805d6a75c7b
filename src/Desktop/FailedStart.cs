using System.Net.Sockets;
using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Desktop;

/// <summary>
/// Says why the game can't start, in the player's language. The box is drawn by the game itself: the one that SDL brings
/// lacks the letters of four of our languages on many systems.
/// </summary>
sealed class FailedStart
{
    const int SecondsToRead = 8;

    readonly string reason, detail;

    /// <summary>What the player or the machine can be the cause of. Anything else is a fault of ours and keeps its stack trace.</summary>
    public static bool Explains(Exception error) =>
        error is IOException or UnauthorizedAccessException or SocketException or TableException or FormatException;

    public FailedStart(Exception error, string culture)
    {
        Root.instance = new Root();
        Root.instance.ChooseLanguage(culture);
        reason = ReadWords() ? Words(ReasonOf(error)) : "Files of the game are damaged or missing. Please install it again.";
        detail = error.Message;
    }

    static string ReasonOf(Exception error) => error switch
    {
        StoreException { Reason: StoreFault.InUse } => "{游戏已在运行，请回到已打开的窗口或先将其关闭}",
        StoreException { Reason: StoreFault.Damaged, Copy: not null } => "{save.restore}",
        StoreException { Reason: StoreFault.Damaged } => "{存档已损坏，游戏未对其做任何改动}",
        StoreException => "{无法读写存档文件夹，请检查权限和磁盘空间}",
        SetupException => "{设置文件有误，请修正或删除该文件}",
        _ when error.GetBaseException() is SocketException { SocketErrorCode: SocketError.AddressAlreadyInUse } =>
            "{端口已被其他程序占用，请关闭该程序或在设置文件中改用其他端口}",
        _ when error is FormatException || error.GetBaseException() is SocketException => "{无法使用该地址或端口，端口最大为65535}",
        _ => "{游戏所需的文件无法读取}",
    };

    static bool ReadWords()
    {
        try
        {
            Data.Instance.Tables = Tables.ReadFolder(Path.Combine(Folders.Program, "Xml"));
            return true;
        }
        catch (Exception error) when (Explains(error))
        {
            return false;
        }
    }

    static string Words(string key) => Function.Instance.GetTramsWorld(key);

    public void Print() => Console.Error.WriteLine($"Marrowgate: {reason}\n{detail}");

    /// <summary>In place of the game's scene.</summary>
    public void Show(Node scene)
    {
        Skins.AddComponents(typeof(GameScene).Assembly);
        if (Skins.Create("FailedStart", scene) is not { } screen)
        {
            Stage.Current.Host.Quit();      // without its own files it can't even say so
            return;
        }
        screen.Need<Text>("Box/Reason").Content = reason;
        screen.Need<Text>("Box/Detail").Content = detail;
        screen.Need<Button>("Box/QuitBtn").Clicked += Stage.Current.Host.Quit;
        PanelBase.TranslateLanguage(screen);
    }

    /// <summary>The same, but the program ends by itself.</summary>
    public void ShowBriefly(Node scene)
    {
        Show(scene);
        scene.Add<Quitter>();
    }

    sealed class Quitter : Component
    {
        protected override void Started() => Run(QuitSoon());

        static IEnumerator<Wait> QuitSoon()
        {
            yield return Wait.Seconds(SecondsToRead);
            Stage.Current.Host.Quit();
        }
    }
}
