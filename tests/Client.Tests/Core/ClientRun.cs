using System.Diagnostics;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.CompilerServices;
using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Client.Tests;

/// <summary>A client without a window, in a folder of its own.</summary>
public abstract class ClientRun : IHost, IDisposable
{
    /// <summary>What the build has made for players, and its tables.</summary>
    protected static readonly string Assets = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../assets"));
    protected static Tables Made => made.Value;
    protected static readonly Setup AnyPorts = new() { Port = 0, GamePort = 0, WebPort = 0 };
    static readonly Lazy<Tables> made = new(() => Tables.ReadFolder(Path.Combine(Assets, "Xml")));

    protected readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;
    protected readonly Stage stage;
    /// <summary>Who needs one starts it.</summary>
    protected LocalServer server = null!;
    protected bool hasQuit;
    private protected static ShownPrices prices = new();

    protected ClientRun()
    {
        Stage.Current?.Load(_ => { });      // a test that fails in its constructor is never disposed, and would take all later ones with it
        stage = new Stage(this);
        prices = new ShownPrices();
        Connection.Patience = 30;
        NetMgr.srvConn = new Connection();
        Data.Instance = new Data();
        Player.Instance = new Player();
        ChatManange.Instance = new ChatManange();
        Ip_address.Setup = new Setup();
        Function.Luck = new Random(1);
        Web.Pause = TimeSpan.FromMilliseconds(20);

        Settings.Open(folder);
        Skins.Forget();
        Resources.Forget();
        OpenBundles();
    }

    /// <summary>Those that come with the program, without pictures.</summary>
    protected virtual void OpenBundles()
    {
        string file = Path.Combine(folder, "builtin");
        MakeBundle(file, BuiltInSkins());
        Resources.AddBuiltIn(file);
    }

    static Dictionary<string, string> BuiltInSkins()
    {
        var content = Path.Combine(AppContext.BaseDirectory, "../../../../content/skins");
        return Directory.GetFiles(content, "*.xml", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(content, file))
            .Where(file => file.StartsWith("builtin") || file.Contains("fragments"))
            .ToDictionary(Skins.PathOf, file => File.ReadAllText(Path.Combine(content, file)));
    }

    /// <summary>A bundle of texts by their paths, and of pictures that nobody will draw.</summary>
    protected static void MakeBundle(string file, Dictionary<string, string> texts, params string[] pictures)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var bundle = ZipFile.Open(file, ZipArchiveMode.Create);
        var index = new BundleIndex { Pictures = pictures.ToDictionary(path => path, _ => new PictureEntry(0, 0, 0, 1, 1, 1, 1)) };
        foreach (var (path, text) in texts)
        {
            index.Texts[path] = index.Texts.Count + ".txt";
            using var entry = new StreamWriter(bundle.CreateEntry(index.Texts[path]).Open());
            entry.Write(text);
        }
        using var list = bundle.CreateEntry(BundleIndex.EntryName).Open();
        index.Write(list);
    }

    protected static Player Me => Player.Instance;

    protected static void AddWord(string key, string english, string japanese = "") =>
        Data.Instance.LanguageDic[key] = new Language { Simplified_Text = key, English_Text = english, Japanese_Text = japanese };

    protected static Vector2 MiddleOf(Node node) => node.ToScreen((node.Box.Min + node.Box.Max) / 2);

    protected void TapAt(Vector2 point)
    {
        // Like anybody, they see what they click on, and don't wait for it for ever.
        const double longest = 5;
        stage.Move(point);
        double came = Clock.Now;
        for (stage.Advance(0); !stage.Mouse.Sight.Accepts(stage.Mouse) && Clock.Now < came + longest;)
            Wait(0.1f, framesASecond: 10);
        Click(point);
    }

    /// <summary>Without a look at what lies there.</summary>
    protected void Click(Vector2 point)
    {
        prices.See(HitTest.At(point));
        stage.Press(point);
        stage.Release();
        stage.Advance();
    }

    /// <summary>With the pointer, in a frame of its own.</summary>
    protected void Tap(Node node)
    {
        stage.Advance();
        ButtonWords.Check(node);
        TapAt(MiddleOf(node));
    }

    /// <summary>Lets only the client's clock run.</summary>
    protected void Wait(float seconds, int framesASecond = 20)
    {
        for (int frame = 0; frame < seconds * framesASecond; frame++)
        {
            AwaitAnswers();
            stage.Advance(1f / framesASecond);
        }
    }

    /// <summary>Before each frame of a wait. False where nobody can say when all is answered.</summary>
    protected virtual bool AwaitAnswers() => false;

    /// <summary>The open question's text, and a tap on one of its buttons.</summary>
    protected static string? Question => TipssPanel.instance?.skin.Need<Text>("Content").Content;
    protected static void Answer(bool yes)
    {
        var button = TipssPanel.instance!.skin.Need<Button>(yes ? "YesBtn" : "NoBtn");
        ButtonWords.Check(button.Node);
        prices.See(button.Node);
        button.OnClick(null!);
    }

    /// <summary>A server without a game's tables, which gives out what lies in the folder "assets".</summary>
    protected void ServeFiles(Setup setup)
    {
        Directory.CreateDirectory(Path.Combine(folder, "assets", "bundles"));
        Directory.CreateDirectory(Path.Combine(folder, "assets", "Xml"));
        server = new(setup, new Tables(), Path.Combine(folder, "server"), Path.Combine(folder, "assets"), Log.Warning);
    }

    public virtual void Dispose()
    {
        NetMgr.srvConn.AppClose();
        stage.Load(_ => { });
        server?.Dispose();
        Settings.Save();        // it writes beside the test
        Directory.Delete(folder, true);
    }

    /// <summary>The warnings and errors so far. They fail the test by themselves, unless it says that it <see cref="Provokes"/> them.</summary>
    protected static List<string> errors => Logged.Lines;

    protected static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    /// <summary>Plays frames until something has happened.</summary>
    protected void Until(Func<bool> happened, [CallerArgumentExpression(nameof(happened))] string condition = "")
    {
        var waited = Stopwatch.StartNew();
        for (int frame = 0; !happened(); PlayAFrame(frame++))
            if (waited.Elapsed > LongestWait)
                Assert.Fail($"It did not happen: {condition}\nThe open question: {Question ?? "none"}\n{Logged}");
    }

    /// <summary>A long wait slows to the real pace: else a server that needs two seconds would have used up the client's patience.</summary>
    void PlayAFrame(int ofTheWait)
    {
        const int hurried = 600;
        bool isAnswered = AwaitAnswers();
        stage.Advance();
        if (!isAnswered)
            Thread.Sleep(ofTheWait < hurried ? 1 : 16);
    }

    /// <summary>Plays frames in which the game's time stands still, however slow the machine is.</summary>
    protected void AtOnce(Func<bool> happened, [CallerArgumentExpression(nameof(happened))] string condition = "") => StandStillUntil(() =>
    {
        stage.Advance(0);
        return happened();
    }, condition);

    /// <summary>Waits for another thread. No frame passes meanwhile.</summary>
    protected static void StandStillUntil(Func<bool> happened, [CallerArgumentExpression(nameof(happened))] string condition = "")
    {
        if (!SpinWait.SpinUntil(happened, LongestWait))
            Assert.Fail($"It did not happen: {condition}\n{Logged}");
    }

    // ---- the host ----

    public Vector2 ScreenSize => new(1280, 720);
    public string Language => "en-GB";
    public string DataFolder => folder;
    public virtual string ProgramFolder => folder;
    public string Clipboard { get; set; } = "";
    public void Quit() => hasQuit = true;
    public byte[] ScreenshotJpeg() => [0xFF, 0xD8, 0xFF];
}
