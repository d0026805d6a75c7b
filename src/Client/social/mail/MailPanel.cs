namespace Marrowgate.Client;

/// <summary>Mails and reports: two lists, and one of three pages beside them. The records are the player's; pushes tell of their changes.</summary>
public sealed partial class MailPanel : PanelBase<MailPanel>
{
    public const int SystemPage = 1, BattlePage = 2, GatherPage = 4;

    /// <summary>The page that is shown, and that the buttons below act on.</summary>
    public int PageType { get; private set; }
    /// <summary>The id of the open mail or report.</summary>
    public ulong NowSelectUser { get; private set; }

    Node? ChooseMail;

    static Player Me => Player.Instance;
    public static bool HasNewMail => Me.MyMailList.Exists(NeedsAttention);
    public static bool HasNewReports => Me.BattleLogList.Exists(report => report.isHaveRead == 0) || HasNewGatherReports;

    public override void OnShowing()
    {
        Bind("CloseBtn", Close);
        Bind("TopBar/SysBtn", OnSysBtn);
        Bind("TopBar/BattleBtn", OnBattleBtn);
        Bind("TopBar/CollectBtn", () => GameMgr.Ask("CSLogic_CollectMail", 1));
        Bind("BottomBar/ReadAllBtn", ReadAllHandle);
        Bind("BottomBar/DeleteReadBtn", DeleteReadHandle);
        Bind("BottomBar/DeleteBtn", NotTwice(DeleteOneHandle));
        foreach (var button in skin.Need("BottomBar").Children)
            AddBtnSizeEffct(button);
        ClaimBtn.Clicked += () => GameMgr.AskAbout("CSLogic_GetOneMailProp", NowSelectUser);
        BindReports();

        UpdateMailRedTip();
        OnBattleBtn();
        Listen("SCLogic_DeleteGatherInfo", DeleteGatherInfoBack);
        Listen("SCLogic_ReadGatherInfo", ReadGatherInfoBack);
    }

    void Bind(string path, Action click) => skin.Need<Button>(path).Clicked += click;

    public void UpdateMailRedTip()
    {
        skin.Need("TopBar/SysBtn/RedTip").Active = HasNewMail;
        skin.Need("TopBar/BattleBtn/RedTip").Active = HasNewReports;
        GatherObj.Need("RedTip").Active = HasNewGatherReports;
    }

    // ---- tabs, pages and rows ----

    void ShowTab(bool system)
    {
        Mark(skin.Need("TopBar/SysBtn"), system);
        Mark(skin.Need("TopBar/BattleBtn"), !system);
        skin.Need("MailListTrans/SysMailList").Active = system;
        skin.Need("MailListTrans/BattleMailList").Active = !system;
        skin.Need("MailListTrans/NoMail").Active = system;
    }

    /// <summary>Page, marked row and id change together, so that "delete" always means what is seen.</summary>
    void ShowPage(int page, Node? row, ulong id = 0)
    {
        (PageType, NowSelectUser) = (page, id);
        SysPanel.Active = page == SystemPage;
        BattlePanel.Active = page == BattlePage;
        GatherPanel.Active = page == GatherPage;
        if (ChooseMail is { Alive: true })
            Mark(ChooseMail, false);
        ChooseMail = row;
        if (row is not null)
            Mark(row, true);
    }

    static void Mark(Node button, bool chosen)
    {
        button.Need<Button>("").Interactable = !chosen;
        button.Need("Select").Active = chosen;
    }

    Node AddRow(Node list, string name, string title, string icon, string time, Action open)
    {
        var row = skin.Need("MailObj").Copy(list);
        (row.Name, row.Active) = (name, true);
        row.Need<Text>("Title").Content = title;
        row.Need<Image>("Icon").Sprite = icon;
        row.Need<Text>("Time").Content = time;
        row.Need<Button>("").Clicked += open;
        return row;
    }

    static void RemoveRows(Dictionary<ulong, Node> rows, IEnumerable<ulong> ids)
    {
        foreach (ulong id in ids)
            if (rows.Remove(id, out var row))
                row.Destroy();
    }

    static string DateAndTime(string time, char between) => string.Join(between, time.Split(' ').Take(2));

    // ---- the buttons below ----

    void ReadAllHandle()
    {
        GameMgr.Ask(PageType == SystemPage ? "CSLogic_ReadAllMail" : "CSLogic_ReadAllFightGrand");
        GameMgr.Ask(PageType == SystemPage ? "CSLogic_GetAllMailProp" : "CSLogic_ReadGatherInfo");
    }

    void DeleteReadHandle()
    {
        if (PageType == SystemPage)
        {
            GameMgr.Ask("CSLogic_DelAllMail");
            return;
        }
        GameMgr.Ask("CSLogic_DeleteReadAllFightGrand");
        GameMgr.Ask("CSLogic_DeleteGatherInfo");
    }

    void DeleteOneHandle()
    {
        if (PageType == GatherPage)
            GameMgr.Ask("CSLogic_DeleteGatherInfo");
        else if (PageType == BattlePage)
            GameMgr.AskAbout("CSLogic_DeleteReadFightGrand", NowSelectUser);
        else if (MailOf(NowSelectUser) is { MailState: 1, MailGetState: 1 })
            GameMgr.AskAbout("CSLogic_DelOneMail", NowSelectUser);
    }
}
