/*
 * Builds gallery scenes for the login panel: its title pages and its server lists. Page opens the
 * panel afresh and then runs the scene's action, which shows pages or taps buttons by their path
 * in the skin. For the lists, ShowLists writes an account answer in the form of a server message
 * and dispatches it to the client's handlers, so no login server is needed.
 */
namespace Marrowgate.Gallery;

/// <summary>The pages of the title screen, as the login server's answers open them.</summary>
sealed class LoginScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        Page("title", () => Skin.Need("MainPage").Active = true),
        Page("title-international", () => { Open("MainPage"); Tap("MainPage/LoginBtn"); }, international: true),
        Page("title-start", () => LoginPanel.instance!.XMLInfoDes("{正在下载资源文件}:12/20", 0.6f)),
        Page("title-login", () => Open("AccountLoginPage")),
        Page("title-guest", () => { Open("AccountLoginPage"); Open("AccountLoginPage/GuestHint"); }),
        Page("title-register", () => Open("AccountRegisterPage")),
        Page("title-find", () => Open("FindAccountPage")),
        Page("title-password", () => Open("ResetPWDPage")),
        Page("title-identity", () => Open("AuthenticationPage")),
        Page("title-agreement", () => Tap("BottomPage/tip")),
        Page("servers-first", () => ShowLists(roles: 0)),
        Page("servers-roles", () => ShowLists(roles: 3)),
        Page("servers-list", () => { ShowLists(roles: 3); Tap("SelectServerPage/BtnList/SJ_1_Btn"); }),
        Page("servers-season", () => { ShowLists(roles: 3); Tap("SelectServerPage/BtnList/SJ_2_Btn"); Tap("SelectServerPage/SJ_2_Page/SJList/Mask/Content/ServerInfo_S2_S3_Pref(Clone)/Line"); }),
        Page("birthplace", () => { ShowLists(roles: 0); Tap("SelectServerPage/SJ_1_Page/ServerList/Mask/Content/ServerInfo_S1_Pref(Clone)/AddRoleBtn"); }),
    ];

    /// <summary>
    /// International is set on each call, also to false, so a scene does not inherit it from the
    /// one before. It is set before the panel opens.
    /// </summary>
    static GalleryScene Page(string name, Action show, bool international = false) => Screen(name, () =>
    {
        Root.instance.International = international;
        PanelMgr.instance.OpenPanel_Res<LoginPanel>();
        show();
    });

    static Node Skin => LoginPanel.instance!.skin;
    static void Open(string page) => Skin.Need(page).Active = true;
    static void Tap(string button) => Press(Skin, button);

    /// <summary>
    /// The values have no names in the message, so their order and types must match what the
    /// handler of SCGetAccountInfo reads. A count precedes the roles, the servers, the seasons and
    /// a season's list of names.
    /// </summary>
    static void ShowLists(int roles)
    {
        var lists = new ProtocolBytes("SCGetAccountInfo");
        for (int i = 0; i < 3; i++)
            lists.AddString("");
        lists.AddInt(roles);
        // At most three roles, since the array of names below has three entries.
        for (int i = 0; i < roles; i++)
        {
            lists.AddULong(100_001 + (ulong)i);
            lists.AddString(new[] { "云州城主", "Ada of Corim", "柳三娘" }[i]);
            lists.AddInt(i * 7 + 2);
            lists.AddInt(6000 + i);
            // The first two roles point to areas 1 and 2. Area 9 is not among the five servers
            // written below, which run from 1 to 5.
            lists.AddShort((short)(i == 2 ? 9 : i + 1));     // the last one's server is gone
            lists.AddInt(i == 0 ? 1 : 0);
            lists.AddShort((short)(i + 1));
        }
        string[] names = ["青石渡", "黑石关", "雁北城", "Marrowgate", "南津"];
        lists.AddInt(names.Length);
        // Areas and states both run from 1 to 5, so the five servers show five different states.
        for (int i = 0; i < names.Length; i++)
            AddServer(lists, i + 1, names[i], state: i + 1);
        lists.AddInt(2);
        for (int season = 0; season < 2; season++)
        {
            // The seasons are areas 101 and 102, named S7 and S8. Being above 99, they get no
            // closing number from AddServer; the count of their names follows directly.
            AddServer(lists, 101 + season, $"S{season + 7}", state: 1);
            lists.AddInt(3);
            for (int i = 0; i < 3; i++)
            {
                lists.AddInt(i + 1);
                lists.AddString(names[i]);
            }
        }
        lists.AddInt(0);
        NetMgr.srvConn.msgDist.DispatchMsgEvent(lists);
    }

    /// <summary>
    /// Writes the part that ordinary servers and seasons share, in the order in which it is read.
    /// </summary>
    static void AddServer(ProtocolBytes lists, int area, string name, int state)
    {
        lists.AddShort((short)area);
        lists.AddString(name);
        lists.AddString("127.0.0.1");
        lists.AddInt(1);
        lists.AddInt(state);
        // Ordinary servers end with one more number. Writing it for a season too would shift
        // whatever is read after it.
        if (area < 100)
            lists.AddInt(0);
    }
}
