using System.Numerics;
using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Client.Tests;

/// <summary>A new lord in their city, with the real server, tables and skins.</summary>
public abstract class CityRun : ScreenRun
{
    protected readonly Server.Player lord;

    protected CityRun()
    {
        server.Dispose();
        server = new LocalServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 }, Made, Path.Combine(folder, "city"), Assets, _ => { });
        Ip_address.Setup = server.Setup;
        Data.Instance = new Data { Tables = Made };
        var managers = Stage.Find("Managers")!;
        managers.Add<MusicMgr>();
        managers.Add<GameMgr>();
        managers.Add<Pump>();

        Server.Player? player = null;
        server.Game.Do(game =>
        {
            var own = game.Accounts.Add("ada", "");
            own.NewTicket();
            player = game.Roles.Add(own.Id, "Ada", 1);
            Player.Instance = new() { AccountsID = own.Id, PassWord = own.Ticket, UserId = player.Id, ZoneId = 1 };
        });
        lord = player!;
        stage.Advance();
        NetMgr.srvConn.msgDist.AddListener("SCLogic_OpenMainPanel", _ =>
        {
            LoadPanel.instance?.ClosePanel();
            Panels.OpenPanel<CityPanel>();
        });
        NetMgr.srvConn.Connection_fun += LoginPanel.SendRoleLogin;
        NetMgr.srvConn.Connect(server.Setup.IpAddress, server.Setup.GamePort, 1);
        Until(() => CityPanel.instance is { IsDrawn: true });
    }

    sealed class Pump : Component
    {
        protected override void Step() => NetMgr.Update();
    }

    protected static CityPanel City => CityPanel.instance!;
    protected static Node Objects => City.Di.Need("BulidObj");
    protected static Build Building(BuildTypeEnum type) => Player.Instance.BuildList.Find(b => b.BulidType == type)!;
    protected static Node ObjectOf(BuildTypeEnum type) => Objects.Need($"{Building(type).BulidId}");

    /// <summary>Taps what stands in the city, on its picture.</summary>
    protected void TapObject(Node obj) => Tap(obj.Need("Img"));

    /// <summary>Drags an object by so many cells. Returns where it was when it was let go.</summary>
    protected Vector2 Drag(Node obj, int x, int y)
    {
        var from = obj.Need("Img").ToScreen(new(0, obj.Need("Img").Height / 2));
        var way = MeshInfo.Instance.Way(new(x, y)) * City.Di.Scale * stage.PixelsPerUnit;
        stage.Press(from);
        stage.Move(from + way / 2);
        stage.Move(from + way);
        stage.Advance();
        var there = obj.Position;
        stage.Release();
        stage.Advance();
        return there;
    }

    /// <summary>How many cells it is to the nearest place where an object fits.</summary>
    protected static (int X, int Y) WayToRoom(Node obj)
    {
        var plot = obj.Need<Drag_Map>("").mapBulid;
        var (x, y) = (plot.Cell.X, plot.Cell.Y);
        var rooms = from dx in Enumerable.Range(-20, 41) from dy in Enumerable.Range(-20, 41)
                    let there = new MapBulid(plot, new Vector2Int(x + dx, y + dy))
                    where MeshInfo.Instance.BulidIsCanDown(there)
                    orderby dx * dx + dy * dy
                    select (dx, dy);
        return rooms.First();
    }

    /// <summary>Lets both clocks run.</summary>
    protected void Pass(int seconds)
    {
        server.Game.Skip(TimeSpan.FromSeconds(seconds));
        for (int i = 0; i < seconds * 4; i++)
            stage.Advance(0.25f);
    }
}
