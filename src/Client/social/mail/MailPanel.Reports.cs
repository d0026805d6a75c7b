/*
 * Fills the battle tab with a fixed row for gathering and a row per battle, and draws the page
 * that belongs to the open one. The player's lists hold the records, and battlogObjsDic maps a
 * battle's grandId to its row, so that single rows can be added, marked or removed. A battle opens
 * only if it has a row. Opening an unread report asks the server to mark it as read; the click
 * itself changes no record.
 */
namespace Marrowgate.Client;

// The reports: one row for all that was gathered, then one for each battle.
public sealed partial class MailPanel
{
    const int ReportHelp = 11, FromMail = 0;
    static readonly Colour MyArmyColor = new(90, 62, 43), FriendArmyColor = new(47, 130, 200), EnemyArmyColor = new(176, 52, 57);

    readonly Dictionary<ulong, Node> battlogObjsDic = [];
    BattleView? selectBattleLog;

    Node ReportRows => skin.Need("MailListTrans/BattleMailList/Mask/Content");
    Node GatherObj => ReportRows.Need("GatherObj");
    Node BattlePanel => skin.Need("PanelList/M_BattleMailPanel");
    Node GatherPanel => skin.Need("PanelList/M_GatherMailPanel");
    Node GatherRows => GatherPanel.Need("List/Content");

    static bool HasNewGatherReports => Me.PlayerGatherInfoList.Exists(report => report.state == 0);

    void BindReports()
    {
        GatherObj.Need<Button>("").Clicked += GatherMailOnClick;
        BattlePanel.Need<Button>("ShareBtn").Clicked += () => PanelMgr.instance.OpenPanel<SharePanel>("", SharePanel.Battle, NowSelectUser);
        BattlePanel.Need<Button>("ReplayBtn").Clicked += () => selectBattleLog?.Replay();
        BattlePanel.Need<Button>("Player2/HelpBtn").Clicked += Opens<CurrencyIntroducePanel>(ReportHelp);
    }

    public void OnBattleBtn()
    {
        ShowTab(system: false);
        UpdateBattleMailList();
    }

    void UpdateBattleMailList()
    {
        SortGatherReports();
        // Higher ids come first, and the rows are appended in this order: 5, 9 and 7 are listed as
        // 9, 7, 5. Reports that already have a row are passed over.
        Me.BattleLogList.Sort((a, b) => b.grandId.CompareTo(a.grandId));
        Me.BattleLogList.ForEach(report => AddBattleLog(report, false));
        GatherMailOnClick();
    }

    // ---- battles ----

    public void AddBattleLog(Battlelog? battlelog, bool First)
    {
        if (battlelog is null || battlogObjsDic.ContainsKey(battlelog.grandId))
            return;
        var outcome = new BattleView(battlelog, Me.UserId, FromMail).Outcome;
        string title = outcome switch
        {
            BattleOutcome.Won => "{我方胜利}",
            BattleOutcome.Lost => "{我方战败}",
            BattleOutcome.Drawn => "{陷入僵持}",
            _ => "{战报}",
        };
        // The click looks the report up anew by its id, since the whole list may have been
        // replaced by then. If it is gone, Find gives null and BatMailOnClick does nothing.
        var row = battlogObjsDic[battlelog.grandId] = AddRow(ReportRows, $"{battlelog.grandId}_{battlelog.isAtk}", title,
            battlelog.isAtk == 1 ? "MailPanel/atk" : "MailPanel/def", battlelog.fightTime,
            () => BatMailOnClick(Me.BattleLogList.Find(report => report.grandId == battlelog.grandId)));
        row.Need("Lost").Active = outcome == BattleOutcome.Lost;
        UpdateOneMail(battlelog);
        // Right below the gathering row, which stays on top.
        if (First)
            PutAt(GatherObj.Index + 1, row);
    }

    public void UpdateOneMail(Battlelog battlelog) => battlogObjsDic.GetValueOrDefault(battlelog.grandId)?.Need("RedTip").Active = battlelog.isHaveRead == 0;

    /// <summary>The whole list has come anew.</summary>
    public void UpdateBattleLogs()
    {
        KeepRows(battlogObjsDic, Me.BattleLogList.Select(report => report.grandId));
        // Lowest id first, because each new row is put above the last: 7 and then 9 leaves 9 above
        // 7.
        foreach (var report in Me.BattleLogList.OrderBy(report => report.grandId))
            AddBattleLog(report, true);
        // AddBattleLog skips reports that have a row, so their marks are brought up to date here.
        Me.BattleLogList.ForEach(UpdateOneMail);
        OpenOtherIfGone();
    }

    public void DeleteBattleLogBack(List<Battlelog> LogList)
    {
        RemoveRows(battlogObjsDic, LogList.Select(report => report.grandId));
        OpenOtherIfGone();
    }

    void OpenOtherIfGone()
    {
        if (PageType != BattlePage || battlogObjsDic.ContainsKey(NowSelectUser))
            return;
        // The list must already lack the deleted reports: one without a row would be ignored by
        // BatMailOnClick, and the old page would stay.
        if (Me.BattleLogList.MaxBy(report => report.grandId) is { } newest)
            BatMailOnClick(newest);
        else
            GatherMailOnClick();
    }

    public void BatMailOnClick(Battlelog? battlelog)
    {
        if (battlelog is null || !battlogObjsDic.TryGetValue(battlelog.grandId, out var row))
            return;
        ShowPage(BattlePage, row, battlelog.grandId);
        if (battlelog.isHaveRead == 0)
            ReadFightGrand(battlelog.grandId);
        selectBattleLog = new(battlelog, Me.UserId, FromMail);
        selectBattleLog.Draw(BattlePanel, showsEmptyRanks: false);
    }

    // ---- gathering ----

    /// <summary>The whole list has come anew.</summary>
    public void UpdateGatherList()
    {
        SortGatherReports();
        if (PageType == GatherPage)
            GatherMailOnClick();
    }

    void SortGatherReports()
    {
        // The times are compared as text, so this is newest first as long as they are written from
        // the largest unit to the smallest with fixed widths. The first entry then gives the time
        // on the gathering row.
        Me.PlayerGatherInfoList.Sort((a, b) => string.CompareOrdinal(b.Time, a.Time));
        GatherObj.Need<Text>("Time").Content = Me.PlayerGatherInfoList is [var latest, ..] ? latest.Time : "{暂无报告}";
    }

    public void GatherMailOnClick()
    {
        ShowPage(GatherPage, GatherObj);
        GatherRows.DestroyRows();
        Me.PlayerGatherInfoList.ForEach(AddGatherRow);
        // Asked after the rows are drawn from state 0, so that their New marks show.
        if (HasNewGatherReports)
            ReadGatehrInfo();
    }

    void AddGatherRow(GatherInfo report)
    {
        var row = GatherRows.Need("Report").Row();
        row.Need<Text>("Line/Time").Content = DateAndTime(report.Time, ' ');
        row.Need("New").Active = report.state == 0;
        foreach (var prop in report.propList)
        {
            var item = row.Need("Props/Prop").Row();
            item.Need<Image>("Img").Sprite = Function.Instance.GetPropInfo(prop.PropId) is { } info ? "Prop_/32_32/" + info.icon : null;
            item.Need<Text>("Count").Content = $"{prop.PropCount:N0}";
        }
        // Zip ends with the shorter side: three heroes light up three heads, and heroes beyond the
        // last head are left out.
        foreach (var (head, hero) in row.Need("Heroes").Children.Zip(report.heroNumList))
            (head.Active, head.Need<Image>("").Sprite) = (true, $"Hero/ArmyHead_Min/{hero}");

        // An unknown type gives null, and the row keeps the name and title of its template.
        if (WordsOf(report.type, Text.Literal(report.name)) is not var (who, what, colour))
            return;
        var (name, title) = (row.Need<Text>("Line/Name"), row.Need<Text>("Title"));
        (name.Content, title.Content) = (who, what);
        name.Colour = title.Colour = colour;
    }

    /// <summary>
    /// Doubled braces come out single in an interpolated string, so type 2 with the name X gives
    /// [X]{援助的资源}. The caller passes the name through Text.Literal first.
    /// </summary>
    static (string Name, string Title, Colour Colour)? WordsOf(int type, string other) => type switch
    {
        1 => ("{我的部队}", "{采集获得的资源}", MyArmyColor),
        2 => (other, $"[{other}]{{援助的资源}}", FriendArmyColor),
        3 => ("{我的部队}", $"{{掠夺获得的资源}}[{other}]", MyArmyColor),
        4 => (other, $"[{other}]{{掠夺损失的资源}}", EnemyArmyColor),
        5 => (other, "{被退回的援助资源}", FriendArmyColor),
        _ => null,
    };

    /// <summary>The rows that are shown keep their marks: the player has only just seen them.</summary>
    void ReadGatherInfoBack(ProtocolBytes proto)
    {
        Me.PlayerGatherInfoList.ForEach(report => report.state = 1);
        GameMgr.ShowMailTips();
    }

    void DeleteGatherInfoBack(ProtocolBytes proto)
    {
        Me.PlayerGatherInfoList.Clear();
        GatherRows.DestroyRows();
        GameMgr.ShowMailTips();
    }
}
