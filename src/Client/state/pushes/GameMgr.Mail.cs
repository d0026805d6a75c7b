/*
 * Keeps the player's mails, gathering reports and battle reports in step with the server. Handlers
 * read a message, change the matching list on Me, tell MailPanel, and then call ShowMailTips, so
 * the red marks are refreshed after the data has changed. Mails are matched by MailId and battle
 * reports by grandId, while gathering reports are rebuilt each time. ReadBattlelog also decodes
 * reports that other players share.
 */
namespace Marrowgate.Client;

// Mails, reports of gathering and of battles.
public sealed partial class GameMgr
{
    Push[] MailPushes =>
    [
        new("SCLogic_MailDateBack", OnMailDateBack),
        new("SCLogic_GetNewMail", OnGetNewMail, Whole: true),
        new("SCLogic_UpdateMailInfo", OnUpdateMailInfo),
        new("SCLogic_DeleteMail", OnDeleteMail),
        new("SCLogic_GetGatherInfoBack", GetGatherMailBack),
        new("SCLogic_FightGrandInfo", OnFightGrandInfo),
        new("SCLogic_NewFightGrand", OnNewFightGrandInfo),
        new("SCLogic_ReadFightGrand", OnReadFightGrand),
        new("SCLogic_DeleteReadFightGrand", OnDeleteReadFightGrand),
    ];

    // ---- mails ----

    static Mail ReadMail(ProtocolBytes p) => new()
    {
        MailId = p.GetULong(), ReceiverUserId = p.GetULong(), MailTheme = p.GetString(), MailContent = p.GetString(),
        MailState = p.GetInt(), MailGetState = p.GetInt(), MailSendTime = p.GetString(), MailPropList = p.GetProps(),
    };

    void OnMailDateBack(ProtocolBytes proto)
    {
        // The 40 is a mail with empty texts and no props: two ids of 8, two states of 4, and 4
        // each for three strings and the prop list.
        Refill(Me.MyMailList, proto, 40, (p, find) =>
        {
            var told = ReadMail(p);
            // A mail already known keeps its object and text; only its two states are taken from
            // the push.
            if (find(mail => mail.MailId == told.MailId) is not { } known)
                return told;
            (known.MailState, known.MailGetState) = (told.MailState, told.MailGetState);
            return known;
        });
        Tell<MailPanel>(panel => panel.UpdateMails());
        ShowMailTips();
    }

    void OnGetNewMail(ProtocolBytes proto)
    {
        // Registered as Whole, so a leading string has to be skipped before the receiver.
        proto.GetString();
        ulong receiver = proto.GetULong();      // here it stands before the mail's own number
        // ReadMail cannot be used, since it expects the mail's number before the receiver. The
        // initializers run in the order written, which is the wire order from here on.
        var mail = new Mail
        {
            ReceiverUserId = receiver, MailId = proto.GetULong(), MailTheme = proto.GetString(), MailContent = proto.GetString(),
            MailState = proto.GetInt(), MailGetState = proto.GetInt(), MailSendTime = proto.GetString(), MailPropList = proto.GetProps(),
        };
        Me.MyMailList.Add(mail);
        Tell<MailPanel>(panel => panel.AddSysMail(mail, true));
        ShowMailTips();
        MusicMgr.Instance.PlayOneShot("mailtip", 1);
    }

    void OnUpdateMailInfo(ProtocolBytes proto)
    {
        for (int n = proto.GetCount(16); n > 0; n--)
        {
            // The three values are read before the lookup, so that skipping an unknown mail leaves
            // the reader at the next entry.
            ulong id = proto.GetULong();
            int state = proto.GetInt();
            int taken = proto.GetInt();
            if (Me.MyMailList.Find(m => m.MailId == id) is not { } mail)
                continue;
            (mail.MailState, mail.MailGetState) = (state, taken);
            Tell<MailPanel>(panel => panel.UpdateOneMail(mail));
        }
        ShowMailTips();
    }

    void OnDeleteMail(ProtocolBytes proto)
    {
        // The panel is handed these ids as sent, including any that matched no mail in the list.
        var ids = proto.GetList(8, p => p.GetULong());
        Me.MyMailList.RemoveAll(mail => ids.Contains(mail.MailId));
        Tell<MailPanel>(panel => panel.DeleteMailBack(ids));
        ShowMailTips();
    }

    /// <summary>
    /// Refreshes the marks inside the mail screen and on the main screen together; call it after
    /// changing a list, not before.
    /// </summary>
    public static void ShowMailTips()
    {
        Tell<MailPanel>(panel => panel.UpdateMailRedTip());
        Tell<MainPanel>(main => main.MailRedTips());
    }

    // ---- gathering ----

    void GetGatherMailBack(ProtocolBytes proto)
    {
        // No key is looked up, so each report becomes a new object and those from an earlier push
        // leave the list. The 24 counts two ints, two empty strings and two empty lists at 4 each.
        Refill(Me.PlayerGatherInfoList, proto, 24, (p, _) => new GatherInfo
        {
            state = p.GetInt(), Time = p.GetString(), heroNumList = p.GetIds(), propList = p.GetProps(),
            type = p.GetInt(), name = p.GetString(),
        });
        Tell<MailPanel>(panel => panel.UpdateGatherList());
        ShowMailTips();
    }

    // ---- battles ----

    static Battlelog ReadBattlelog(ProtocolBytes p)
    {
        // Side A is read fully before side D, then the fight's own data, then both statistics
        // lists. Reordering the initializers would misread the message.
        var log = new Battlelog
        {
            headImageFrame_A = p.GetInt(), headImageNum_A = p.GetInt(), unionId_A = p.GetInt(), unionName_A = p.GetString(), roleName_A = p.GetString(),
            headImageFrame_D = p.GetInt(), headImageNum_D = p.GetInt(), unionId_D = p.GetInt(), unionName_D = p.GetString(), roleName_D = p.GetString(),
            grandId = p.GetULong(), x = p.GetInt(), y = p.GetInt(), fightTime = p.GetString(),
            attackUserId = p.GetULong(), defUserId = p.GetULong(), fightEndResult = p.GetInt(), isHaveRead = p.GetInt(),
            StatisticalsA = p.GetList(14 * 4, ReadStatistical), StatisticalsD = p.GetList(14 * 4, ReadStatistical),
        };
        (log.StatisticalsA_Count, log.StatisticalsD_Count) = (log.StatisticalsA.Count, log.StatisticalsD.Count);
        // Derived here, not sent: 1 if this player attacked, otherwise 0, which also covers a
        // shared report in which the player took no part. Me.UserId must be loaded by then.
        log.isAtk = log.attackUserId == Me.UserId ? 1 : 0;
        return log;
    }

    /// <summary>
    /// Fourteen ints, matching the 14 * 4 given by both callers; a field added here changes that
    /// number too.
    /// </summary>
    static Battlelog.Statistical ReadStatistical(ProtocolBytes p) => new()
    {
        Pos = p.GetInt(), HeroNum = p.GetInt(), HeroLv = p.GetInt(), AdvLv = p.GetInt(), InitSoilders = p.GetInt(), ST = p.GetInt(), SLv = p.GetInt(),
        EXP = p.GetInt(), KillNumber = p.GetInt(), CureCount = p.GetInt(), SlightlyInjuredSoldier = p.GetInt(), SeriouslyInjuredSoldier = p.GetInt(),
        DieCount = p.GetInt(), RemainSoldierCount = p.GetInt(),
    };

    void OnFightGrandInfo(ProtocolBytes proto)
    {
        // The 92 adds up as 20 for each side's heading, 20 for id, place and time, 24 for users,
        // result and read mark, and 8 for two empty lists.
        Refill(Me.BattleLogList, proto, 92, (p, find) =>
        {
            var told = ReadBattlelog(p);
            if (find(log => log.grandId == told.grandId) is not { } known)
                return told;
            // Just the read mark is taken over; the rest of a known report stays as first
            // received.
            known.isHaveRead = told.isHaveRead;
            return known;
        });
        Tell<MailPanel>(panel => panel.UpdateBattleLogs());
        ShowMailTips();
    }

    void OnNewFightGrandInfo(ProtocolBytes proto)
    {
        var log = ReadBattlelog(proto);
        Me.BattleLogList.Add(log);
        Tell<MailPanel>(panel => panel.AddBattleLog(log, true));
        ShowMailTips();
        // The sound is held back while the guidance runs, though the report is still listed and
        // marked.
        if (!NewGuidanceManager.Running)
            MusicMgr.Instance.PlayOneShot("mailtip", 1);
    }

    void OnReadFightGrand(ProtocolBytes proto)
    {
        for (int n = proto.GetCount(12); n > 0; n--)
        {
            ulong id = proto.GetULong();
            int read = proto.GetInt();
            // Id and mark are already read, so an unknown report can be skipped without losing the
            // place in the message.
            if (Me.BattleLogList.Find(l => l.grandId == id) is not { } log)
                continue;
            log.isHaveRead = read;
            Tell<MailPanel>(panel => panel.UpdateOneMail(log));
        }
        ShowMailTips();
    }

    void OnDeleteReadFightGrand(ProtocolBytes proto)
    {
        // Collects the reports actually found, because the panel is given objects here and not
        // ids. An id that matches nothing is passed over.
        var removed = new List<Battlelog>();
        foreach (ulong id in proto.GetList(8, p => p.GetULong()))
            if (Me.BattleLogList.Find(l => l.grandId == id) is { } log)
            {
                Me.BattleLogList.Remove(log);
                removed.Add(log);
            }
        Tell<MailPanel>(panel => panel.DeleteBattleLogBack(removed));
        ShowMailTips();
    }
}
