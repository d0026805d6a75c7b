/*
 * Builds servers on the table folder, which is read once, at first use, and then shared by each
 * server of the process. A test that changes a table therefore changes it for later ones too.
 */
namespace Marrowgate.Server.Tests;

/// <summary>A server with the tables that players get.</summary>
public static class RealWorld
{
    static readonly Lazy<Tables> tables = new(() =>
        Tables.ReadFolder(Path.Combine(AppContext.BaseDirectory, "../../../assets/Xml")));

    public static LocalServer Serve(string folder, Action<string> log, DateTime? at = null)
    {
        var server = new LocalServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 }, tables.Value, folder, folder, log, ServerClock.Stopped(at), new Random(1));
        server.Game.Note = _ => { };
        return server;
    }

    public static Player RichLord(Game game, string name)
    {
        // The account count goes into the name, so lords added one after another get different
        // account names.
        var lord = game.Roles.Add(game.Accounts.Add($"lord{game.Accounts.All.Count}", "").Id, name, 1);
        RichPlayer.Fill(game, lord);
        return lord;
    }
}
