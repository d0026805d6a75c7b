/*
 * Creates a new lord on a server inside this program and logs the client in as that lord over a
 * real connection. Enter makes the account and role, then connects; the server's message to open
 * the main panel brings up the city, and Begin runs the scene's action once that is drawn. IsReady
 * is static, so it speaks for the latest Enter only.
 */
using Marrowgate.Server;

namespace Marrowgate.Gallery;

/// <summary>A lord who has just entered the game, on a real server in this program. Scenes begin when the city stands.</summary>
sealed class SampleGame : Component
{
    static readonly Lazy<LocalServer> Server = new(() =>
        LocalServer.Inside(Folders.Program, Directory.CreateTempSubdirectory("marrowgate-sample").FullName, Console.Error.WriteLine));

    public static bool IsReady { get; private set; }

    public void Enter(Action open, bool rich)
    {
        IsReady = false;
        Server.Value.Game.Do(game =>
        {
            // The number of accounts so far serves as the name, so lords entered one after another
            // get different ones.
            var own = game.Accounts.Add($"{game.Accounts.All.Count}", "");
            own.NewTicket();
            var player = game.Roles.Add(own.Id, $"{own.Id}", 1);
            if (rich)
                RichPlayer.Fill(game, player);
            Client.Player.Instance = new() { AccountsID = own.Id, PassWord = own.Ticket, UserId = player.Id, ZoneId = 1 };
        });

        Ip_address.Setup = Server.Value.Setup;
        var connection = NetMgr.srvConn = new Connection();
        // Both handlers are attached before Connect, so that neither the login nor the server's
        // answer to it can be missed.
        connection.msgDist.AddListener("SCLogic_OpenMainPanel", _ =>
        {
            LoadPanel.instance?.ClosePanel();
            PanelMgr.instance.OpenPanel<MainPanel>();
            PanelMgr.instance.OpenPanel<CityPanel>();
            Run(Begin(open));
        });
        connection.Connection_fun += LoginPanel.SendRoleLogin;
        connection.Connect(Ip_address.Setup.IpAddress, Ip_address.Setup.GamePort, 1);
    }

    static IEnumerator<Wait> Begin(Action open)
    {
        while (CityPanel.instance is not { IsDrawn: true })
            yield return Wait.Frame;
        open();
        yield return Wait.For(Task.Delay(150));     // for what the server answers
        IsReady = true;
    }

    protected override void Step() => NetMgr.Update();
    protected override void Destroyed() => NetMgr.srvConn.AppClose();
}
