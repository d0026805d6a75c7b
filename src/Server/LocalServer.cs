using System.Net;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// Everything that a client connects to, in this process: the login service, the game service, and tables, bundles and
/// notices over HTTP.
/// </summary>
public sealed partial class LocalServer : IDisposable
{
    readonly Store store;
    readonly Service login;
    readonly Service game;
    readonly WebService web;
    readonly Timer? timer;

    /// <param name="setup">Ports that are 0 become free ones.</param>
    /// <param name="folder">Where accounts and players are kept.</param>
    /// <param name="assets">Where the build has put bundles and tables.</param>
    /// <param name="clock">Tests bring their own clock and luck, so that the world is the same at any hour.</param>
    public LocalServer(Setup setup, Tables tables, string folder, string assets, Action<string> log, ServerClock? clock = null, Random? luck = null)
    {
        DES.GetInstance().InitEncryptKey = setup.InitEncryptKey;
        var address = setup.ListensAt();
        store = new Store(folder);
        var opening = Task.Run(() => new WebService(new(address, setup.WebPort), assets, folder));      // it is slow to start, and needs nothing of the game
        try
        {
            Game = new Game(setup, tables, store, log, clock ?? new(), luck ?? Random.Shared);
            // Who plays alone is in nobody's way, and no time passes for a clock that stands.
            var queue = new RequestQueue(Game.Turn, keepsPace: !setup.IsInside && !Game.Clock.IsStopped);
            login = new Service(new(address, setup.Port), setup.LoginHandshakeKey, Game.ReceiveLogin, Game.Outbox, queue, log);
            game = new Service(new(address, setup.GamePort), setup.GameHandshakeKey, Game.Receive, Game.Outbox, queue, log);
            game.Closed += Game.Left;
            web = opening.GetAwaiter().GetResult();
        }
        catch
        {
            login?.Stop();
            game?.Stop();
            Task.WaitAny(opening);
            if (opening.IsCompletedSuccessfully)
                opening.Result.Dispose();
            store.Dispose();
            throw;
        }
        Game.Setup = setup with { Port = login.Port, GamePort = game.Port, WebPort = web.Port };
        if (!Game.Clock.IsStopped)      // its seconds pass only when they are skipped
            timer = new Timer(_ => EverySecond(), null, 1000, 1000);
    }

    public Game Game { get; }

    /// <summary>What a client needs to find this server.</summary>
    public Setup Setup => Game.Setup;

    /// <summary>One line for each service.</summary>
    public IEnumerable<string> Services =>
    [
        $"login {Setup.IpAddress}:{Setup.Port}",
        $"game {Setup.IpAddress}:{Setup.GamePort}",
        $"download {Setup.DownloadUrl("")}",
        $"notice {Setup.NoticeUrl("")}",
    ];

    void EverySecond()
    {
        try
        {
            Game.Tick();
        }
        catch (Exception error)
        {
            Game.Log($"the server's clock: {error}");
        }
    }

    public void Dispose()
    {
        timer?.Dispose();
        login.Stop();
        game.Stop();
        web.Dispose();
        Game.Close();
        store.Dispose();
    }
}
