using System.Numerics;
using Marrowgate.Engine;
using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Client.Tests;

/// <summary>A client without a window, and a server for it, in folders of their own.</summary>
public abstract class ClientRun : IHost, IDisposable
{
    protected readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;
    protected readonly List<string> errors = [];
    protected readonly Stage stage;
    protected LocalServer server;
    protected bool hasQuit;

    protected ClientRun()
    {
        Log.Written += Listen;
        stage = new Stage(this);
        server = StartServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 });
        NetMgr.srvConn = new Connection();
        Data.Instance = new Data();
        Player.Instance = new Player();
        Ip_address.Setup = server.Setup;
        Web.Pause = TimeSpan.FromMilliseconds(20);
    }

    protected LocalServer StartServer(Setup setup) => new(setup, new Tables(), Path.Combine(folder, "server"), Path.Combine(folder, "assets"), _ => { });

    public virtual void Dispose()
    {
        NetMgr.srvConn.AppClose();
        stage.Load(_ => { });
        server.Dispose();
        Log.Written -= Listen;
        Directory.Delete(folder, true);
    }

    void Listen(Log.Level level, string text)
    {
        if (level == Log.Level.Error) lock (errors) errors.Add(text);
    }

    /// <summary>Plays frames until something has happened.</summary>
    protected void Until(Func<bool> happened)
    {
        for (var end = DateTime.UtcNow.AddSeconds(10); !happened();)
        {
            Assert.True(DateTime.UtcNow < end, "It did not happen.");
            stage.Advance();
            Thread.Sleep(1);
        }
    }

    // ---- the host ----

    public Vector2 ScreenSize => new(1280, 720);
    public string Language => "en-GB";
    public string DataFolder => folder;
    public string ProgramFolder => folder;
    public string Clipboard { get; set; } = "";
    public void Quit() => hasQuit = true;
    public byte[] ScreenshotJpeg() => [];
}
