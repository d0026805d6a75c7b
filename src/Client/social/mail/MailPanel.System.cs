/*
 * Lists the system mails, opens one beside the list and shows its items with the claim button.
 * Me.MyMailList holds the records and mailObjsDic the row for each id. OnSysBtn makes the first
 * full set of rows, and UpdateMails, AddSysMail and DeleteMailBack then follow changes to the
 * records. When the open mail loses its row, the uppermost remaining one is opened, or a blank
 * page if there is none.
 */
namespace Marrowgate.Client;

// The mails of the system, and what comes with them.
public sealed partial class MailPanel
{
    readonly Dictionary<ulong, Node> mailObjsDic = [];
    bool isMailInti;

    Node SystemRows => skin.Need("MailListTrans/SysMailList/Mask/Content");
    Node SysPanel => skin.Need("PanelList/M_SysMailPanel");
    Button ClaimBtn => SysPanel.Need<Button>("GetBtn");

    /// <summary>
    /// The &amp;&amp; binds before the ||: unread is enough by itself, while a read mail counts
    /// just when it has unclaimed items.
    /// </summary>
    static bool NeedsAttention(Mail mail) => mail.MailState == 0 || mail.MailGetState == 0 && mail.MailPropList.Count > 0;

    static Mail? MailOf(ulong id) => Me.MyMailList.Find(mail => mail.MailId == id);

    public void OnSysBtn()
    {
        ShowTab(system: true);
        UpdateSysMailList();
    }

    void UpdateSysMailList()
    {
        // The ids are swapped between the sides, which sorts by state upwards but by id downwards:
        // unread 4 and 7 and read 9 come out as 7, 4, 9.
        Me.MyMailList.Sort((a, b) => (a.MailState, b.MailId).CompareTo((b.MailState, a.MailId)));
        Me.MyMailList.ForEach(mail => AddSysMail(mail, false));
        isMailInti = true;
        OpenFirstMail();
    }

    public void AddSysMail(Mail? mail, bool isFirst)
    {
        if (mail is null || mailObjsDic.ContainsKey(mail.MailId))
            return;
        var row = mailObjsDic[mail.MailId] = AddRow(SystemRows, $"{mail.MailId}", mail.MailTheme,
            "MailPanel/message", DateAndTime(mail.MailSendTime, ' '), () => SysMailOnClick(MailOf(mail.MailId)));
        row.Need("RedTip").Active = NeedsAttention(mail);
        if (isFirst)
            PutAt(0, row);
    }

    /// <summary>The whole list has come anew. Before the tab is first shown there are no rows to keep right.</summary>
    public void UpdateMails()
    {
        KeepRows(mailObjsDic, Me.MyMailList.Select(mail => mail.MailId));
        // Ids are taken in ascending order, as each new row goes to the top and the highest must
        // end there.
        if (isMailInti)
            foreach (var mail in Me.MyMailList.OrderBy(mail => mail.MailId))
                AddSysMail(mail, true);
        Me.MyMailList.ForEach(UpdateOneMail);
        if (PageType == SystemPage && !mailObjsDic.ContainsKey(NowSelectUser))
            OpenFirstMail();
    }

    public void UpdateOneMail(Mail mail)
    {
        mailObjsDic.GetValueOrDefault(mail.MailId)?.Need("RedTip").Active = NeedsAttention(mail);
        // The open mail's claim button follows too, for instance after its items were claimed.
        if (PageType == SystemPage && NowSelectUser == mail.MailId)
            ShowClaim(mail);
    }

    public void DeleteMailBack(List<ulong> NeedDelMailIdList)
    {
        RemoveRows(mailObjsDic, NeedDelMailIdList);
        if (PageType == SystemPage && NeedDelMailIdList.Contains(NowSelectUser))
            OpenFirstMail();
    }

    /// <summary>The uppermost: meanwhile the server may have sent its list again, in another order.</summary>
    void OpenFirstMail()
    {
        if (mailObjsDic.Count > 0)
            SysMailOnClick(MailOf(mailObjsDic.MinBy(entry => entry.Value.Index).Key));
        else
            SysMailReturnZero();
    }

    void SysMailReturnZero()
    {
        ShowPage(SystemPage, row: null);
        // An empty mail hides the line, the items and the claim button.
        ShowMail(new());
    }

    void SysMailOnClick(Mail? mail)
    {
        if (mail is null || !mailObjsDic.TryGetValue(mail.MailId, out var row))
            return;
        ShowPage(SystemPage, row, mail.MailId);
        if (mail.MailState == 0)
            ReadOneMail(mail.MailId);
        ShowMail(mail);
    }

    void ShowMail(Mail mail)
    {
        SysPanel.Need<Text>("Title").Content = mail.MailTheme;
        SysPanel.Need("Line").Active = mail.MailTheme != "";
        var body = SysPanel.Need<Text>("Body/Mask/Text");
        body.Content = mail.MailContent;
        // The same text node serves every mail, so it would otherwise keep the scroll offset of
        // the one read before.
        body.Node.Anchored = body.Node.Anchored with { Y = 0 };

        SysPanel.Need("PropList").Active = ClaimBtn.Node.Active = mail.MailPropList.Count > 0;
        var items = SysPanel.Need("PropList/List/Content");
        // The items of the mail shown before must go first, or they would pile up.
        items.DestroyRows();
        mail.MailPropList.ForEach(prop => GameMgr.Instance.InitPropObj(items, prop, true));
        ShowClaim(mail);
    }

    void ShowClaim(Mail mail)
    {
        ClaimBtn.Interactable = mail.MailGetState != 1;
        ClaimBtn.Node.Need<Text>("Text").Content = ClaimBtn.Interactable ? "{领取}" : Function.Greyed("{已领取}");
    }
}
