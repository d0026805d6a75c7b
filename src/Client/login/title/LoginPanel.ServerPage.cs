/*
 * Builds the page where the player picks a role or a server, from the lists in Data.Instance.
 * InitServerInfoPage refills it whenever account data arrives, so it must run after those lists
 * and AllServerList are complete. Roles become cards, servers become entries with the heads of the
 * lords who live there, and each season becomes a group that folds. Clicks on cards and heads end
 * in RoleOnClick, and the button on a server without roles opens the birthplace page. Four tabs
 * switch between the parts.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The server page: the account's roles, the servers, and those of the seasons.
public sealed partial class LoginPanel
{
    /// <summary>Tabs 1 to 4: a button and the page that it shows.</summary>
    static readonly (string Button, string Page)[] ServerTabs =
        [("BtnList/RoleBtn", "HaveRolePage"), ("BtnList/SJ_1_Btn", "SJ_1_Page"), ("BtnList/SJ_2_Btn", "SJ_2_Page"), ("BtnList/SJ_3_Btn", "SJ_3_Page")];

    const float SeasonLine = 70, ServerLine = 83;

    void BindServerPage()
    {
        Bind(SelectServerPage, "ClosetBtn", () => LeaveFor(MainPage));
        for (int i = 0; i < ServerTabs.Length; i++)
        {
            // Copied for each turn, or each tab's handler would see the final value of i.
            int PageVal = i + 1;
            Bind(SelectServerPage, ServerTabs[i].Button, () => SelectServerPage_BtnOnClick(PageVal));
        }
    }

    void SelectServerPage_BtnOnClick(int PageVal)
    {
        // Tabs count from 1 and the array from 0: PageVal 2 shows SJ_1_Page with its button's Img
        // and hides the other three.
        for (int i = 0; i < ServerTabs.Length; i++)
            SelectServerPage.Need(ServerTabs[i].Page).Active = SelectServerPage.Need(ServerTabs[i].Button + "/Img").Active = i + 1 == PageVal;
    }

    void InitServerInfoPage()
    {
        GoTo(SelectServerPage);
        ShowRoles();
        ShowServers();
        ShowSeasons("BtnList/SJ_2_Btn", "SJ_2_Page", Data.Instance.Server_S2_List);
        ShowSeasons("BtnList/SJ_3_Btn", "SJ_3_Page", Data.Instance.Server_S3_List);
    }

    /// <summary>
    /// Clears the rows of an earlier fill, so that a second answer from the server doesn't list
    /// everything twice.
    /// </summary>
    Node Emptied(string path)
    {
        var list = SelectServerPage.Need(path);
        list.DestroyRows();
        return list;
    }

    // ---- roles ----

    void ShowRoles()
    {
        Node all = Emptied("HaveRolePage/AllRoleInfo/Mask/Content"), last = Emptied("HaveRolePage/LastRoleInfo");
        foreach (var role in Data.Instance.RoleList)
        {
            AddCard(role, all);
            // The role last played gets a second card; the one among all roles stays.
            if (role.IsLastLogin == 1)
                AddCard(role, last);
        }
    }

    void AddCard(RoleInfo role, Node parent)
    {
        // Null when the role's server isn't in the index. The card then shows its lock and no
        // server name, and can't be clicked.
        var server = Data.Instance.AllServerList.GetValueOrDefault(role.AreaId);
        var card = Skins.Create("PrefadsFile/RolePref", parent)!;
        card.Need<Text>("ServerName").Content = Text.Literal(role.Name);
        card.Need<Text>("RoleID").Content = $"{{编号}}:{role.RoleId}";
        card.Need<Text>("UserName").Content = $"{{服务器}}:{server?.Name}";
        card.Need<Image>("HeadImg/Img").Sprite = $"Hero/HeadImg_Min/{role.HeadImg}";
        card.Need<Image>("HeadBoxImg").Sprite = $"Prop/m_{role.HeadImgBox}";
        card.Need("Lock").Active = server is null;
        card.Need("Enter").Active = server is not null;
        EnterOnClick(card, role);
    }

    void EnterOnClick(Node button, RoleInfo role)
    {
        var click = button.Need<Button>("");
        // Choose reads AllServerList by this id and would throw if it were missing, so the button
        // works only when the id is there.
        click.Interactable = Data.Instance.AllServerList.ContainsKey(role.AreaId);
        click.Clicked += () => RoleOnClick(role, click);
        AddBtnSizeEffct(click);
    }

    // ---- servers ----

    /// <summary>The newest stands on top.</summary>
    void ShowServers()
    {
        var list = Emptied("SJ_1_Page/ServerList/Mask/Content");
        foreach (short id in Data.Instance.Server_S1_List)
        {
            var server = Data.Instance.AllServerList[id];
            var roles = Data.Instance.RoleList.FindAll(role => role.AreaId == id);
            var entry = AddServer(list, server.Name, roles);
            // Each entry moves to the front, so ids 1, 2, 3 show as 3, 2, 1. The last id, which
            // gets the New mark, ends on top.
            entry.Index = 0;
            entry.Need<Image>("State").Sprite = GetServetState(server.State);
            entry.Need("New").Active = id == Data.Instance.Server_S1_List[^1];
            // A role can be created only where the account has none yet.
            entry.Need("AddRoleBtn").Active = roles.Count == 0;
            Bind(entry, "AddRoleBtn", () => OpenCreateRolePage(id));
        }
    }

    /// <summary>
    /// Shared by servers and seasons, so it fills only the name and heads. ShowServers adds state
    /// and buttons afterwards, and Narrow fits the season entries.
    /// </summary>
    Node AddServer(Node list, string name, List<RoleInfo> roles)
    {
        var entry = Skins.Create("PrefadsFile/ServerInfo_S1_Pref", list)!;
        entry.Need<Text>("Name").Content = name;
        entry.Need("RoleList").Active = roles.Count > 0;
        foreach (var role in roles)
        {
            var head = entry.Need("RoleList/Mask/Content/RoleBtn").Row();
            head.Need<Image>("HeadImg/Img").Sprite = $"Hero/HeadImg_Min/{role.HeadImg}";
            EnterOnClick(head, role);
        }
        return entry;
    }

    /// <summary>
    /// The state is cast from a number in the message, so a value without a name can arrive; it
    /// gets an empty sprite path.
    /// </summary>
    static string GetServetState(ServetState state) => state switch
    {
        ServetState.ZHENGCHANG => "LoginPanel/2",
        ServetState.FANMANG => "LoginPanel/3",
        ServetState.BAOMAN => "LoginPanel/4",
        ServetState.WEIKAIQI or ServetState.WEIHUI => "LoginPanel/1",
        _ => "",
    };

    // ---- seasons ----

    void ShowSeasons(string button, string page, List<MatchQuarterServerInfo> seasons)
    {
        // Only a season in the list switches the tab button on. The rows are emptied in either
        // case.
        if (seasons.Count > 0)
            SelectServerPage.Need(button).Active = true;
        var list = Emptied(page + "/SJList/Mask/Content");
        foreach (var season in seasons)
        {
            var group = Skins.Create("PrefadsFile/ServerInfo_S2_S3_Pref", list)!;
            group.Need<Text>("Line/Name").Content = season.Name;
            // Lords are matched by OldAreadId, which puts them under their home server, but a
            // click still enters the server in AreaId.
            foreach (var home in season.ServerIdList)
                Narrow(AddServer(group.Need("ServerList"), home.name, Data.Instance.RoleList.FindAll(role => role.OldAreadId == home.id)));
            Bind(group, "Line", () => OpeServetListOnClick(group));
        }
    }

    /// <summary>Two stand in a row and have no state: the name takes the room that the lords leave.</summary>
    static void Narrow(Node entry)
    {
        const float edge = 14, head = 62;
        var roles = entry.Need("RoleList");
        // One child isn't counted as a head. With three children the width is at most 62 * 2 =
        // 124, and the name's second offset becomes 14 + 124 = 138, or just 14 when no lords show.
        roles.Width = Math.Min(roles.Width, head * (roles.Need("Mask/Content").Children.Count - 1));
        entry.Need("Name").Stretch(Vector2.Zero, Vector2.One, new(edge, 0), new(edge + (roles.Active ? roles.Width : 0), 0));
    }

    /// <summary>Folds a season's home servers away, or shows them, two in a row. The list follows.</summary>
    static void OpeServetListOnClick(Node Obj)
    {
        var servers = Obj.Need("ServerList");
        bool opens = !servers.Active;
        servers.Active = Obj.Need("Line/DownBtn").Active = opens;
        Obj.Need("Line/UpBtn").Active = !opens;
        // Adding 1 before the division rounds an odd count up: five servers make three rows, 70 +
        // 3 * 83 = 319. Folded, or with no servers, only the 70 of the season's line remains.
        Obj.Height = SeasonLine + (opens ? (servers.Children.Count + 1) / 2 * ServerLine : 0);
    }
}
