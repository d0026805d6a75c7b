/*
 * Runs the window around the two lists: tabs, the three pages, the marked row and the bottom
 * buttons. A click on a row goes through ShowPage, which sets PageType and NowSelectUser; the
 * bottom buttons read these to pick their request. Sending a request changes no record or row
 * here: methods such as UpdateOneMail, UpdateMails and DeleteMailBack bring rows and marks in line
 * afterwards. Both row containers need a RowAim before a row is moved or removed, so OnShowing
 * adds them before it fills the battle tab.
 */
namespace Marrowgate.Client;

/// <summary>Mails and reports: two lists, and one of three pages beside them. The records are the player's; pushes tell of their changes.</summary>
public sealed partial class MailPanel : PanelBase<MailPanel>
{
    public const int SystemPage = 1, BattlePage = 2, GatherPage = 4;

    /// <summary>The page that is shown, and that the buttons below act on.</summary>
    public int PageType { get; private set; }
    /// <summary>The id of the open mail or report.</summary>
    public ulong NowSelectUser { get; private set; }

    /// <summary>
    /// The marked row, which may have been destroyed since; ShowPage checks Alive before touching
    /// it.
    /// </summary>
    Node? ChooseMail;

    static Player Me => Player.Instance;
    /// <summary>
    /// Counts read mails too while they hold unclaimed items.
    /// </summary>
    public static bool HasNewMail => Me.MyMailList.Exists(NeedsAttention);
    public static bool HasNewReports => Me.BattleLogList.Exists(report => report.isHaveRead == 0) || HasNewGatherReports;

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("TopBar/SysBtn").Clicked += OnSysBtn;
        skin.Need<Button>("TopBar/BattleBtn").Clicked += OnBattleBtn;
        skin.Need<Button>("TopBar/CollectBtn").Clicked += OnCollectBtn;
        skin.Need<Button>("BottomBar/ReadAllBtn").Clicked += ReadAllHandle;
        skin.Need<Button>("BottomBar/DeleteReadBtn").Clicked += DeleteReadHandle;
        skin.Need<Button>("BottomBar/DeleteBtn").Clicked += DeleteOneHandle;
        foreach (var button in skin.Need("BottomBar").Children)
            AddBtnSizeEffct(button);
        // The id is read at the click, so it is that of the mail open then.
        ClaimBtn.Clicked += () => GetOneMailProp(NowSelectUser);
        BindReports();
        // PutAt and RemoveRows rely on this component being there, so a new list of rows needs one
        // as well.
        SystemRows.Add<RowAim>();
        ReportRows.Add<RowAim>();

        UpdateMailRedTip();
        OnBattleBtn();
        Listen("SCLogic_DeleteGatherInfo", DeleteGatherInfoBack);
        Listen("SCLogic_ReadGatherInfo", ReadGatherInfoBack);
    }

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
        // The id is 0 on the gathering page and when no mail is left.
        foreach (var button in (Button[])[ClaimBtn, skin.Need<Button>("BottomBar/DeleteBtn"), skin.Need<Button>("BottomBar/DeleteReadBtn")])
            button.ActsOn = (long)id;
        SysPanel.Active = page == SystemPage;
        BattlePanel.Active = page == BattlePage;
        GatherPanel.Active = page == GatherPage;
        // The old mark goes before the new one is set; opening the same row twice thus leaves it
        // marked.
        if (ChooseMail is { Alive: true })
            Mark(ChooseMail, false);
        ChooseMail = row;
        if (row is not null)
            Mark(row, true);
    }

    static void Mark(Node button, bool chosen)
    {
        // The chosen row or tab can't be clicked again until another takes its place.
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

    static void PutAt(int place, Node row)
    {
        // Called while the rows still stand in their old places; RemoveRows keeps the same order.
        row.Parent!.Get<RowAim>()!.RowsMove();
        row.Index = place;
    }

    /// <summary>Of those that are still there.</summary>
    static void KeepRows(Dictionary<ulong, Node> rows, IEnumerable<ulong> ids) => RemoveRows(rows, rows.Keys.Except(ids).ToList());

    /// <summary>
    /// Ids without a row are passed over, so the caller may name entries for which no row was made.
    /// </summary>
    static void RemoveRows(Dictionary<ulong, Node> rows, IEnumerable<ulong> ids)
    {
        foreach (ulong id in ids)
            if (rows.Remove(id, out var row))
            {
                row.Parent!.Get<RowAim>()!.RowsMove();
                row.Destroy();
            }
    }

    /// <summary>
    /// Keeps the first two parts: A B C with a dash between gives A-B, and a text without spaces
    /// stays as it is.
    /// </summary>
    static string DateAndTime(string time, char between) => string.Join(between, time.Split(' ').Take(2));

    // ---- the buttons below ----

    void ReadAllHandle()
    {
        // Mails are read and claimed in one go. On the battle tab both kinds of report are
        // covered, whichever of the two pages is open.
        if (PageType == SystemPage)
        {
            ReadAllMail();
            GetAllMailProp();
            return;
        }
        ReadAllFightGrand();
        ReadGatehrInfo();
    }

    void DeleteReadHandle()
    {
        if (PageType == SystemPage)
        {
            DelAllMail();
            return;
        }
        DelAllFightGrand();
        DeleteGatherinfo();
    }

    void DeleteOneHandle()
    {
        // Gathering reports go all together, as they have no ids. A battle goes by its id. A mail
        // must be both read and claimed, or else the click does nothing.
        if (PageType == GatherPage)
            DeleteGatherinfo();
        else if (PageType == BattlePage)
            DeleteReadFightGrand(NowSelectUser);
        else if (MailOf(NowSelectUser) is { MailState: 1, MailGetState: 1 })
            DelOneMail(NowSelectUser);
    }

    // ---- requests ----

    static void OnCollectBtn() => GameMgr.Ask("CSLogic_CollectMail", 1);
    static void ReadAllMail() => GameMgr.Ask("CSLogic_ReadAllMail");
    static void GetAllMailProp() => GameMgr.Ask("CSLogic_GetAllMailProp");
    static void DelAllMail() => GameMgr.Ask("CSLogic_DelAllMail");
    static void ReadAllFightGrand() => GameMgr.Ask("CSLogic_ReadAllFightGrand");
    static void DelAllFightGrand() => GameMgr.Ask("CSLogic_DeleteReadAllFightGrand");
    static void ReadGatehrInfo() => GameMgr.Ask("CSLogic_ReadGatherInfo");
    static void DeleteGatherinfo() => GameMgr.Ask("CSLogic_DeleteGatherInfo");
    static void ReadOneMail(ulong mailId) => GameMgr.AskAbout("CSLogic_ReadOneMail", mailId);
    static void GetOneMailProp(ulong mailId) => GameMgr.AskAbout("CSLogic_GetOneMailProp", mailId);
    static void DelOneMail(ulong mailId) => GameMgr.AskAbout("CSLogic_DelOneMail", mailId);
    static void ReadFightGrand(ulong LogId) => GameMgr.AskAbout("CSLogic_ReadFightGrand", LogId);
    static void DeleteReadFightGrand(ulong LogId) => GameMgr.AskAbout("CSLogic_DeleteReadFightGrand", LogId);
}
