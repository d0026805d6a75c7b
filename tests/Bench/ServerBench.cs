/*
 * Starts a server in a temporary folder, logs a rich lord in and times their request to change the
 * city's skin, first in quiet and then while sixteen threads send wrong logins. Between the two,
 * MeasureParts times the single steps inside the game, and at the end MeasureTurn times the
 * server's turn without a socket. Enter, OtherSkin and LogIn build the messages, and Line.Ask
 * sends one and returns the named answer. The folder is deleted only after the server has been
 * disposed.
 */
using System.Security.Cryptography;
using Marrowgate.Desktop;
using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>A request that changes the rich lord, there and back with its commit: at most 5 ms, whatever others try at the login.</summary>
public static class ServerBench
{
    internal const string RightPassword = "open-sesame";
    const int Requests = 1000, Guessers = 16;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("marrowgate-bench").FullName;
        using (var server = LocalServer.Inside(Folders.Program, folder, _ => { }))
        {
            using var lord = Enter(server, "Bench");
            Measure("request of the rich lord", lord);
            server.Game.Do(MeasureParts);
            using var stop = new CancellationTokenSource();
            var guessers = Enumerable.Range(0, Guessers).Select(_ => new Thread(() => Guess(server.Setup, stop.Token))).ToList();
            guessers.ForEach(guesser => guesser.Start());
            Measure("request of the rich lord among wrong logins", lord);
            stop.Cancel();
            // The guessers must have ended before the last measurement, or they would still load
            // the machine, and before the server is disposed. Each finishes the login it is in and
            // then sees the token.
            guessers.ForEach(guesser => guesser.Join());
            MeasureTurn(server.Game);
        }
        Directory.Delete(folder, true);
    }

    /// <summary>A rich lord who has two skins for their city.</summary>
    internal static Line Enter(LocalServer server, string name, string from = "127.0.0.1")
    {
        var login = new ProtocolBytes("CSRoleLogin");
        // The message is filled in here because the ids and the ticket come into being here; the
        // ticket must be renewed before it is added. It is sent only after this work is done.
        server.Game.Do(game =>
        {
            var account = game.Accounts.Add(name, RightPassword);
            account.NewTicket();
            var player = game.Roles.Add(account.Id, name, 1);
            RichPlayer.Fill(game, player);
            player.OwnedSkins = [1, 2];
            login.AddShort(1);
            login.AddULong(account.Id);
            login.AddULong(player.Id);
            login.AddString("");
            login.AddString(account.Ticket);
            login.AddString("");
        });
        var line = new Line(server.Setup.GamePort, server.Setup.GameHandshakeKey, from);
        // The answer to the login brings the key for this connection, so it must be set before the
        // next request.
        line.Key = line.Ask(login, "SCRoleKey").GetString();
        line.Ask(new("CSLogic_GetUserInfo"), "SCLogic_OpenMainPanel");
        return line;
    }

    static void Measure(string name, Line lord)
    {
        var times = Enumerable.Range(0, Requests).Select(number =>
        {
            // Built before the clock starts, so that only the way there and back is timed.
            var request = OtherSkin(number);
            return Timing.Time(() => lord.Ask(request, "SCLogic_ChangeCitySkin")).TotalMilliseconds;
        }).Order().ToList();
        // Of 1000 sorted times these are the ones at index 500 and 950.
        Report.Line($"{name}, median", times[Requests / 2], "ms");
        Report.Line($"{name}, 95 of 100", times[Requests * 95 / 100], "ms");
    }

    internal static ProtocolBytes OtherSkin(int number)
    {
        var request = new ProtocolBytes("CSLogic_ChangeCitySkin");
        request.AddULong(0);
        // Gives 1, 2, 1, 2 and so on, the two skins Enter grants. Asking for the same one twice
        // running would change nothing.
        request.AddInt(number % 2 + 1);
        return request;
    }

    /// <summary>Without the socket, so that no thread waits for a core on a busy machine. Nobody reads the answers: it comes last.</summary>
    static void MeasureTurn(Game game)
    {
        // The number lives on between calls, so that each turn asks for the other skin than the
        // one before.
        var (session, number) = (game.Players.Values.First(player => !player.IsInvented).Session!, 0);
        Median("the server's turn for that request", () => game.Receive(session, OtherSkin(number++)));
    }

    /// <summary>Where a request's time goes, and what each start pays for the invented lords.</summary>
    static void MeasureParts(Game game)
    {
        byte[] Json<T>(T document) => SaveFormat.Write(document, "", 0, 0, "").Json;
        var lord = game.Players.Values.First(player => !player.IsInvented);
        Report.Line("the saved world", Json(game.World).Length / 1024.0, "KB");
        Report.Line("the saved rich lord", Json(lord).Length / 1024.0, "KB");
        Median("comparing the world with its row", () => SHA256.HashData(Json(game.World)));
        Median("comparing the rich lord with their row", () => SHA256.HashData(Json(lord)));
        // A store of its own, so the figure holds the write of one row and nothing else of the
        // game's.
        using var store = new Store(Path.Combine(game.Folder, "bare"));
        Median("writing the rich lord's row", () =>
        {
            // Makes the row differ from the last one written in each round.
            lord.Gold++;
            store.Commit([SaveFormat.Write(lord, Player.Kind, lord.Id, 0, "")]);
        });
        Median("settling the world", game.SettleWorld);
        Median("settling the rich lord", () => game.Settle(lord));
        Median("inventing the lords", () => _ = new InventedLords(game).All);
    }

    /// <summary>
    /// The work runs 1000 times, so whatever it changes adds up: the lord's gold grows by 1000
    /// above.
    /// </summary>
    static void Median(string name, Action work) =>
        Report.Line(name, Enumerable.Range(0, Requests).Select(_ => Timing.Time(work).TotalMilliseconds).Order().ElementAt(Requests / 2), "ms");

    static void Guess(Setup setup, CancellationToken stop)
    {
        // Each guesser has its own connection and tries the measured lord's account, one login
        // after the other.
        using var line = new Line(setup.Port, setup.LoginHandshakeKey);
        while (!stop.IsCancellationRequested)
            LogIn(line, "Bench", "a guess");
    }

    /// <summary>Whether it was the right password.</summary>
    internal static bool LogIn(Line line, string account, string password)
    {
        var request = new ProtocolBytes("CSLogin");
        request.AddString(account);
        request.AddString(password);
        request.AddByte(0);
        // The answer's first number is 0 for a login that succeeded.
        return line.Ask(request, "SCLogin").GetInt() == 0;
    }
}
