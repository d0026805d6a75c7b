/*
 * Turns two answers of the login server into the data behind the server page. OnRecentServerBack
 * takes the credentials and last server, then asks for the full account; OnCrecentServerBack reads
 * that into Data.Instance and opens the page. AllServerList is the shared index: ordinary and
 * season servers are both entered there by AreaId, and choosing a server looks it up there.
 */
namespace Marrowgate.Client;

// What the login server tells about the account: its last server, then all roles and servers.
public sealed partial class LoginPanel
{
    void OnRecentServerBack(ProtocolBytes proto)
    {
        // Credentials and server follow only after a 1. The account is asked for either way.
        if (proto.GetInt() == 1)
        {
            ReadCredentials(proto);
            Player.Instance.LastServer = ReadServer(proto);
        }
        var request = new ProtocolBytes("CSGetAccountInfo");
        request.AddULong(Player.Instance.AccountsID);
        NetMgr.srvConn.Send(request);
    }

    void OnCrecentServerBack(ProtocolBytes proto)
    {
        ReadCredentials(proto);
        var data = Data.Instance;
        // Must come before the server lists are read, since ReadSeason and Known fill this index
        // while reading.
        data.AllServerList.Clear();
        data.RoleList = proto.GetList(28, ReadRole);
        data.Server_S1_List = proto.GetList(22, p => Known(ReadServer(p)));
        data.Server_S2_List = proto.GetList(22, ReadSeason);
        data.Server_S3_List = proto.GetList(22, ReadSeason);
        InitServerInfoPage();
        // Tab 1 shows the roles; an account without any starts on tab 2, the servers.
        SelectServerPage_BtnOnClick(data.RoleList.Count > 0 ? 1 : 2);
    }

    /// <summary>What the game servers want to see; it isn't the player's real password.</summary>
    static void ReadCredentials(ProtocolBytes proto)
    {
        var me = Player.Instance;
        me.Account = proto.GetString();
        me.PassWord = proto.GetString();
        me.ChannelUid = proto.GetString();
    }

    /// <summary>
    /// Enters the server in the index and returns its id, which is all that Server_S1_List keeps. A
    /// repeated id replaces the earlier entry.
    /// </summary>
    static short Known(ServerInfo server)
    {
        Data.Instance.AllServerList[server.AreaId] = server;
        return server.AreaId;
    }

    /// <summary>
    /// The initializer runs in written order, so the order of these members is the order of the
    /// message. Moving one would misread those after it; the same holds for ReadServer and
    /// ReadSeason.
    /// </summary>
    static RoleInfo ReadRole(ProtocolBytes proto) => new()
    {
        RoleId = proto.GetULong(), Name = proto.GetString(), HeadImg = proto.GetInt(), HeadImgBox = proto.GetInt(),
        AreaId = proto.GetShort(), IsLastLogin = proto.GetInt(), OldAreadId = proto.GetShort(),
    };

    static ServerInfo ReadServer(ProtocolBytes proto) => new()
    {
        AreaId = proto.GetShort(), Name = proto.GetString(), IP = proto.GetString(), Port = proto.GetInt(),
        State = (ServetState)proto.GetInt(), IsNewServer = proto.GetInt(),
    };

    static MatchQuarterServerInfo ReadSeason(ProtocolBytes proto)
    {
        var season = new MatchQuarterServerInfo
        {
            AreaId = proto.GetShort(), Name = proto.GetString(), serverIp = proto.GetString(), port = proto.GetInt(), state = proto.GetInt(),
            ServerIdList = proto.GetList(8, p => new SeasonPlayer { id = p.GetInt(), name = p.GetString() }),
        };
        Known(new() { AreaId = season.AreaId, Name = season.Name, IP = season.serverIp, Port = season.port, State = (ServetState)season.state });
        return season;
    }
}
