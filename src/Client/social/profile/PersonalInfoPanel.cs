/*
 * Shows the player's own facts, the leaders of the rankings and the settings as three pages, of
 * which Show displays one at a time. OnShowing finds the nodes, binds the pages and their
 * listeners, and only then asks the server for settings and rankings. The replies fill RankDic and
 * rankInfos, from which the ranking page and the panels opened from it draw. The ranking tab stays
 * hidden until OnRankings receives permission.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

/// <summary>Who the player is, who leads the rankings, and the game's settings.</summary>
public sealed partial class PersonalInfoPanel : PanelBase<PersonalInfoPanel>
{
    /// <summary>
    /// Pairs each ranking with its row in the skin. RankDic gets its keys from here as well, so a
    /// kind added here has its list from the start.
    /// </summary>
    static readonly (RankKind Kind, string Row)[] RankRows =
        [(RankKind.UnionProsperity, "UnionBoomValue"), (RankKind.Prosperity, "BoomValue"), (RankKind.Culture, "CultureValue"), (RankKind.Population, "Populace")];

    /// <summary>The lines of facts; the stamina screen redraws "MovePower" among them.</summary>
    public Node? InfoList;
    /// <summary>
    /// Keyed by the number of the RankKind. Each kind of RankRows starts with an empty list, so
    /// ShowRankPage can index it before any answer has come. RankListPanel reads its entries from
    /// here.
    /// </summary>
    public readonly Dictionary<int, List<RankInfo>> RankDic = RankRows.ToDictionary(row => (int)row.Kind, _ => new List<RankInfo>());
    /// <summary>
    /// One list for the panel's whole life: OnLikes refills it in place, and ActiveRankPanel is
    /// handed this very object.
    /// </summary>
    public readonly List<PlayerActiveRankInfo> rankInfos = [];

    Node InfoPage = null!, RankPage = null!, SettingPage = null!, ChangeNamePanel = null!;
    Button InfoBtn = null!, RankPageBtn = null!, SettingBtn = null!;
    /// <summary>
    /// False until OnRankings reads a 1; ShowRankPage does nothing before that.
    /// </summary>
    bool CanSeeRank;

    public override void OnShowing()
    {
        (InfoPage, RankPage, SettingPage) = (skin.Need("InfoPage"), skin.Need("RankPage"), skin.Need("SettingPage"));
        (InfoList, ChangeNamePanel) = (InfoPage.Need("InfoList"), skin.Need("ChangeNamePanel"));
        skin.Need<Button>("CloseBtn").Clicked += Close;
        InfoBtn = skin.Need<Button>("Rail/InfoBtn");
        InfoBtn.Clicked += ShowPlayerInfoPage;
        RankPageBtn = skin.Need<Button>("Rail/RankPageBtn");
        RankPageBtn.Clicked += ShowRankPage;
        SettingBtn = skin.Need<Button>("Rail/SettingBtn");
        SettingBtn.Clicked += () => Show(SettingPage, "{设置}");
        RankPageBtn.Node.Active = false;
        BindInfoPage();
        BindRankPage();
        BindSettings();
        // Sent after the Bind calls, which register the listeners for the replies.
        GameMgr.Ask("CSLogic_GetPersonalSetInfo");
        GameMgr.Ask("CSLogic_GetRankDicData");
        GameMgr.Ask("CSLogic_ActiveRankInfo");
        ShowPlayerInfoPage();
    }

    /// <summary>
    /// The tab of the shown page is lit and cannot be clicked; the other two are the reverse. The
    /// page is compared by reference, so it must be one of the three nodes found in OnShowing.
    /// </summary>
    void Show(Node shown, string title)
    {
        skin.Need<Text>("Title").Content = title;
        foreach (var (tab, page) in new[] { (InfoBtn, InfoPage), (RankPageBtn, RankPage), (SettingBtn, SettingPage) })
        {
            page.Active = tab.Node.Need("Img").Active = page == shown;
            tab.Interactable = page != shown;
        }
    }

    // ---- the player ----

    Input NameField => ChangeNamePanel.Need<Input>("Name");

    void BindInfoPage()
    {
        skin.Need<Button>("InfoPage/ChangeHeadBtn").Clicked += Opens<HeadSelectPanel>();
        skin.Need<Button>("InfoPage/InfoList/MovePower/VitPlusBtn").Clicked += Opens<VitPropUsingPanel>();
        skin.Need<Button>("InfoPage/Redeem/ExchangeBtn").Clicked += Redeem;
        skin.Need<Button>("InfoPage/ModifyBtn").Clicked += () => ChangeNamePanel.Active = true;
        skin.Need<Button>("ChangeNamePanel/NoBtn").Clicked += HideRenaming;
        skin.Need<Button>("ChangeNamePanel/YesBtn").Clicked += Rename;
    }

    /// <summary>
    /// Redraws from Player.Instance at each call, so coming back to this tab shows the values of
    /// that moment.
    /// </summary>
    public void ShowPlayerInfoPage()
    {
        Show(InfoPage, "{个人信息}");
        var me = Player.Instance;
        LordView.ShowOwnHead(InfoPage.Need("Head"));
        InfoPage.Need<Text>("Name").Content = me.PlayerName;
        void Write(string path, string value) => InfoList!.Need<Text>(path).Content = value;
        Write("Id/Val", $"{me.UserId}");
        Write("Boom/Count", $"{me.BoomValue:N0}");
        Write("Power/Count", $"{me.TroopPower:N0}");
        Write("Culture/Count", $"{me.CultureValue:N0}");
        Write("Union/Val", LordView.Union(me.UnionName));
        Write("Area/Val", Function.Instance.SelectName(me.Regional));
        VitPropUsingPanel.ShowStamina(InfoList!.Need<Image>("MovePower/Fill"), InfoList.Need<Text>("MovePower/Value"));
    }

    /// <summary>Only the client has the list of words that no name may hold.</summary>
    void Rename()
    {
        Stage.Current.Focus = NameField;        // the name may be refused
        // A forbidden name is never sent. Otherwise the renaming box stays open with its text, and
        // ShowNewName closes it.
        if (Function.Instance.IsLimit(NameField.Content))
            GameMgr.Instance.XFTip("{角色名包含敏感字符}");
        else
            GameMgr.Ask("CSLogic_ChangePlayerName", NameField.Content);
    }

    /// <summary>
    /// Takes the name from Player.Instance and not from the input, so the player's record must be
    /// updated before this is called.
    /// </summary>
    public void ShowNewName()
    {
        InfoPage.Need<Text>("Name").Content = Player.Instance.PlayerName;
        HideRenaming();
    }

    void HideRenaming()
    {
        ChangeNamePanel.Active = false;
        NameField.Content = "";
    }

    void Redeem()
    {
        var code = InfoPage.Need<Input>("Redeem/Code");
        // Puts the pointer of typing back in the field, whether the code is missing or has been
        // sent.
        Stage.Current.Focus = code;
        if (code.Content == "")
        {
            GameMgr.Instance.XFTip("{请输入} {兑换码}");
            return;
        }
        GameMgr.Ask("CSLogic_ExchangeCDK", code.Content);
        // Cleared without waiting for the answer, so a refused code has to be typed again.
        code.Content = "";
    }

    // ---- the rankings ----

    void BindRankPage()
    {
        foreach (var (kind, row) in RankRows)
            skin.Need<Button>($"RankPage/{row}/RankBtn").Clicked += Opens<RankListPanel>((int)kind);
        skin.Need<Button>("RankPage/ActiveValue/RankBtn").Clicked += () =>
        {
            // With no entries the click does nothing, and no empty panel opens.
            if (rankInfos.Count > 0)
                PanelMgr.instance.OpenPanel<ActiveRankPanel>("", rankInfos);
        };
        Listen("SCLogic_GetRankDicDataBack", OnRankings);
        Listen("SCLogic_ActiveRankInfoBack", OnLikes);
    }

    void ShowRankPage()
    {
        if (!CanSeeRank)
            return;
        Show(RankPage, "{排行榜}");
        foreach (var (kind, row) in RankRows)
        {
            // An empty ranking is skipped, and its row keeps what it showed.
            if (RankDic[(int)kind] is not [var leader, ..])
                continue;
            RankPage.Need<Text>($"{row}/PlayerName").Content = leader.Name;
            RankListPanel.ShowEmblem(RankPage.Need(row), kind, leader);
        }
    }

    void OnRankings(ProtocolBytes message)
    {
        // Any answer but 1 ends here, with the tab left as it was and the lists untouched.
        CanSeeRank = message.GetInt() == 1;
        if (!CanSeeRank)
            return;
        RankPageBtn.Node.Active = true;
        // Each list received replaces the one under its key; a kind that the message leaves out
        // keeps its former list.
        foreach (var (key, entries) in message.GetList(8, p => (p.GetInt(), p.GetList(60, RankInfo.Read))))
            RankDic[key] = entries;
        // The lists were replaced, not refilled, so an open ranking must fetch its own again.
        RankListPanel.instance?.InitRankList();
    }

    void OnLikes(ProtocolBytes message)
    {
        rankInfos.Clear();
        rankInfos.AddRange(message.GetList(40, PlayerActiveRankInfo.Read));
        // An empty answer still empties the list, but the leader shown before stays.
        if (rankInfos is not [var leader, ..])
            return;
        RankPage.Need<Text>("ActiveValue/PlayerName").Content = leader.PlayerName;
        LordView.ShowHead(RankPage.Need("ActiveValue/Head"), leader.headNum, leader.headFrameNum);
    }
}
