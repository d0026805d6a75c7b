/*
 * Feeds the login panel a hand-made account message and reads the resulting lists from its nodes,
 * without a server. Receive opens the panel, writes the message field by field and dispatches it;
 * each test passes the roles it needs and then looks at or taps the selection page.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The lists of servers and roles, as a large login server sends them.</summary>
public sealed class ServerPageTests : ScreenRun
{
    public ServerPageTests() => Provokes("发起连接异常");      // nobody listens at the addresses of these servers

    Node Page => LoginPanel.instance!.skin.Need("SelectServerPage");
    /// <summary>
    /// In the order of the children, which is the order on the screen from the top.
    /// </summary>
    static IEnumerable<string> Names(Node list) => list.Children.Select(entry => Shown(entry, "Name"));

    /// <summary>Servers 1 to 3, and season 9 with the players of 1 to 3.</summary>
    void Receive(params (short Area, short Home)[] roles)
    {
        // The panel must be open before the message is dispatched, as it is the one to show it.
        // The fields carry no names, so their order and types here have to match what the client
        // reads.
        Panels.OpenPanel_Res<LoginPanel>();
        var lists = new ProtocolBytes("SCGetAccountInfo");
        foreach (var text in new[] { "ada", "ticket", "" })
            lists.AddString(text);
        lists.AddInt(roles.Length);
        foreach (var (area, home) in roles)
        {
            // The area doubles as the role's id, which keeps the roles of different areas apart.
            lists.AddULong((ulong)area);
            lists.AddString($"lord of {area}");
            lists.AddInt(1);
            lists.AddInt(6000);
            lists.AddShort(area);
            lists.AddInt(0);
            lists.AddShort(home);
        }
        lists.AddInt(3);
        for (short area = 1; area <= 3; area++)
        {
            AddServer(lists, area, $"{area}");
            // An ordinary server has no home servers, so its list of them is empty. The season
            // below gives three instead.
            lists.AddInt(0);
        }
        lists.AddInt(1);
        AddServer(lists, 9, "season");
        lists.AddInt(3);
        for (int home = 1; home <= 3; home++)
        {
            lists.AddInt(home);
            lists.AddString($"home {home}");
        }
        lists.AddInt(0);
        NetMgr.srvConn.msgDist.DispatchMsgEvent(lists);
    }

    /// <summary>
    /// Writes the part that servers and seasons share. The caller must add the count of home
    /// servers right after it.
    /// </summary>
    static void AddServer(ProtocolBytes lists, short area, string name)
    {
        lists.AddShort(area);
        lists.AddString(name);
        lists.AddString("127.0.0.1");
        lists.AddInt(1);
        lists.AddInt(1);
    }

    /// <summary>
    /// The servers are sent as 1, 2, 3 and must appear reversed, with the mark "New" on the first
    /// entry alone.
    /// </summary>
    [Fact]
    public void The_newest_server_is_on_top_and_new_lords_can_be_made_where_there_is_none()
    {
        Receive();
        var servers = Page.Need("SJ_1_Page/ServerList/Mask/Content");
        Assert.True(servers.Visible);
        Assert.Equal(["3", "2", "1"], Names(servers));
        Assert.Equal([true, false, false], servers.Children.Select(entry => entry.Need("New").Active));
        Assert.All(servers.Children, entry => Assert.True(entry.Need("AddRoleBtn").Active));
    }

    /// <summary>
    /// Area 7 is neither among the servers 1 to 3 nor the season 9, so its lord has nowhere to go:
    /// the card shows the lock and cannot be pressed.
    /// </summary>
    [Fact]
    public void A_lord_of_a_closed_server_is_locked()
    {
        Receive((2, 2), (7, 7));
        var cards = Page.Need("HaveRolePage/AllRoleInfo/Mask/Content");
        Assert.True(cards.Visible);
        Assert.Equal([(true, false), (false, true)], cards.Children.Select(card => (card.Need<Button>("").Interactable, card.Need("Lock").Active)));
    }

    /// <summary>
    /// After the card of area 2 is tapped, the top entry of the server list, area 3, is tapped too.
    /// A zone that is still 2 shows that this came to nothing.
    /// </summary>
    [Fact]
    public void Nothing_else_can_be_chosen_while_a_lord_enters()
    {
        Receive((2, 2));
        Tap(Page.Need("HaveRolePage/AllRoleInfo/Mask/Content/RolePref(Clone)"));
        Tap(Page.Need("BtnList/SJ_1_Btn"));
        Tap(Page.Need("SJ_1_Page/ServerList/Mask/Content").Children[0].Need("AddRoleBtn"));
        Assert.True(Page.Active);
        Assert.Equal(2, Player.Instance.ZoneId);
    }

    /// <summary>
    /// The lord plays in season 9 and came from server 2, so of the three homes just the middle one
    /// shows a list of roles.
    /// </summary>
    [Fact]
    public void A_season_unfolds_into_home_servers_with_the_lords_who_came_from_there()
    {
        Receive((9, 2));
        Tap(Page.Need("BtnList/SJ_2_Btn"));
        var list = Page.Need("SJ_2_Page/SJList/Mask/Content");
        var season = list.Children[0];
        Assert.Equal(70, list.Height);
        Tap(season.Need("Line"));
        // The unfolded homes add 166 to the folded height of 70, and folding must take away
        // exactly that.
        Assert.Equal(236, list.Height);
        Assert.Equal([false, true, false], season.Need("ServerList").Children.Select(home => home.Need("RoleList").Active));
        Tap(season.Need("Line"));
        Assert.Equal(70, list.Height);
    }
}
