using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Marrowgate.Server.Tests;

/// <summary>A server of its own for each test, with a small city table.</summary>
public abstract class ServerTests : IDisposable
{
    protected readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;
    /// <summary>What the server logs fails the test, unless that provokes it.</summary>
    protected readonly Faults faults = new();
    protected readonly List<string> notes = [];
    protected readonly Tables tables = new();
    protected LocalServer server;

    protected ServerTests()
    {
        tables.bulidDic[1] = new() { BT = 1, type = 1, x = 4, y = 4 };
        tables.bulidDic[20] = new() { BT = 20, type = 1, x = 3, y = 3 };
        tables.BuildUnLockInfo[1] = "20_1";
        tables.BuildUnLockInfo[2] = "20_1+20_2";
        tables.buildneedDic["1_2"] = new() { BT = 1, BLv = 2, NeedFood = 100, NeedTime = 60 };
        tables.buildneedDic["20_1"] = new() { BT = 20, BLv = 1, NeedWood = 50, NeedTime = 10 };
        server = Start();
    }

    protected LocalServer Start(DateTime? at = null)
    {
        var setup = new Setup { Port = 0, GamePort = 0, WebPort = 0 };
        var started = new LocalServer(setup, tables, folder, Path.Combine(folder, "assets"), faults.Add, ServerClock.Stopped(at), new Random(1));
        started.Game.Note = line => { lock (notes) notes.Add(line); };
        return started;
    }

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, true);
        faults.Check();
    }

    /// <summary>For what the server does on threads of its own, and tells nobody.</summary>
    protected static void Until(Func<bool> happened, [CallerArgumentExpression(nameof(happened))] string condition = "") =>
        Assert.True(SpinWait.SpinUntil(happened, TestClient.LongestWait), $"It did not happen: {condition}");

    /// <summary>The one that was sent to a phone first.</summary>
    protected string Code()
    {
        var line = "";
        Until(() => { lock (notes) return (line = notes.Find(note => note.Contains("the code")) ?? "") != ""; });
        return line[^6..];
    }

    /// <summary>Reads or changes the store behind the server's back. The first value found, if any.</summary>
    protected string? Sql(string statements)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(folder, Store.FileName)};Pooling=False");
        database.Open();
        using var command = new SqliteCommand(statements, database);
        return command.ExecuteScalar()?.ToString();
    }

    /// <summary>A connection that has asked to play a lord whom the server has.</summary>
    protected TestClient Return(ulong account, ulong lord, bool enters = true)
    {
        var ticket = "";
        server.Game.Do(game =>
        {
            game.Accounts.Find(account)!.NewTicket();
            ticket = game.Accounts.Find(account)!.Ticket;
        });
        var client = ToGame();
        client.Enters = enters;
        client.Send("CSRoleLogin", (short)1, account, lord, "", ticket, "");
        return client;
    }

    protected static int[] Ints(ProtocolBytes message, int count) => [.. Enumerable.Range(0, count).Select(_ => message.GetInt())];

    protected TestClient ToLogin() => new(server.Setup.Port, server.Setup.LoginHandshakeKey);
    protected TestClient ToGame() => new(server.Setup.GamePort, server.Setup.GameHandshakeKey);

    /// <summary>Account id and ticket of a new guest.</summary>
    protected (ulong Account, string Ticket) LogIn(string name = "", string password = "")
    {
        using var login = ToLogin();
        if (name == "")
        {
            login.Send("CSAKeyRegister", (byte)3, "");
            var guest = login.Hear("SCAKeyRegister");
            guest.GetByte();
            (name, password) = (guest.GetString(), guest.GetString());
        }
        login.Send("CSLogin", name, password, (byte)3);
        var reply = login.Hear("SCLogin");
        Assert.Equal(0, reply.GetInt());
        var account = reply.GetULong();
        var recent = login.Hear("SCRecentServerBack");
        recent.GetInt();
        Assert.Equal(name, recent.GetString());
        return (account, recent.GetString());
    }

    /// <summary>A new player, just arrived in their city.</summary>
    protected TestClient Play(string name = "Ada")
    {
        var (account, ticket) = LogIn();
        var game = ToGame();
        game.Send("CSCreatRoleInfo", (short)1, account, name, (byte)2, "", ticket, "");
        game.Hear("SCLogic_OpenMainPanel");
        return game;
    }

    protected Player Player(string name = "Ada")
    {
        Player? found = null;
        server.Game.Do(game => found = game.Players.Values.Single(player => player.Name == name));
        return found!;
    }
}
