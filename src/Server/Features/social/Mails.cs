/*
 * Keeps a player's mails from the court and answers the requests to read, open and delete them.
 * Write stores a mail and gives it its id; Send does the same and also tells the client, while
 * Create only stores. Settle sends congratulations until PraisedLevel has caught up with the city
 * hall. Requests for one mail and for all of them share the same methods, which take a list. A
 * mail goes from unread and full to read and empty, and only then can Delete remove it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A mail of the king's court, perhaps with something in it.</summary>
public sealed class CourtMail
{
    public ulong Id { get; init; }
    public string Theme { get; init; } = "";
    public string Text { get; init; } = "";
    public DateTime SentAt { get; init; }
    /// <summary>
    /// Stays filled after the gift has been taken, so IsEmpty alone tells whether there is still
    /// something to collect.
    /// </summary>
    public List<Prop> Gift { get; init; } = [];
    public bool IsRead { get; set; }
    /// <summary>Nothing is left in it.</summary>
    public bool IsEmpty { get; set; }
}

public sealed partial class Player
{
    public List<CourtMail> Mails { get; set; } = [];
    /// <summary>
    /// The id given last. Write raises it before use and deleting doesn't lower it, so a new mail
    /// never takes the id of a deleted one.
    /// </summary>
    public ulong LastMail { get; set; }
    /// <summary>The court has congratulated up to this level of the city hall.</summary>
    public int PraisedLevel { get; set; } = 1;
}

public sealed partial class Game { public Mails Mails => The<Mails>(); }

/// <summary>Mails from the court: a welcome, and a gift for each new level of the city hall.</summary>
public sealed class Mails(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_ReadOneMail", (player, request) => Read(player, Find(player, request)));
        on.On("CSLogic_ReadAllMail", (player, _) => Read(player, player.Mails));
        on.On("CSLogic_GetOneMailProp", (player, request) => Open(player, Find(player, request)));
        on.On("CSLogic_GetAllMailProp", (player, _) => Open(player, player.Mails));
        on.On("CSLogic_CollectMail", (player, _) =>
        {
            // TrueForAll also holds for an empty list, so a player without mails is refused just
            // like one who has emptied them all. A null reason lets the request through.
            if (!Refuses(player, player.Mails.TrueForAll(mail => mail.IsEmpty) ? "{没有可领取的奖励}" : null))
                Open(player, player.Mails);
        });
        on.On("CSLogic_DelOneMail", (player, request) => Delete(player, Find(player, request)));
        on.On("CSLogic_DelAllMail", (player, _) => Delete(player, player.Mails));
    }

    /// <summary>
    /// An unknown id gives an empty list, not an error: nothing is changed, and the client gets an
    /// answer without entries.
    /// </summary>
    static List<CourtMail> Find(Player player, ProtocolBytes request)
    {
        var id = request.GetULong();
        return player.Mails.FindAll(mail => mail.Id == id);
    }

    /// <summary>
    /// Uses Write and not Send, so no message goes out for the welcome; the client gets it with the
    /// whole list from Enter.
    /// </summary>
    public override void Create(Player player) => Write(player, "{欢迎，城主}", "{mail.welcome}", [new(SpeedUps.ForAll + 1, 5), new(1019, 2)]);

    public override void Settle(Player player)
    {
        // Praise raises PraisedLevel by one each time, which ends the loop. A hall that went from
        // level 1 to 4 since the last call brings three mails, for 2, 3 and 4. Level 1 brings
        // none, since PraisedLevel starts there.
        while (player.PraisedLevel < player.HallLevel)
            Praise(player);
    }

    /// <summary>
    /// The order of the arguments matters: the theme raises PraisedLevel before the gift reads it.
    /// Going from 1 to 2, the theme names level 2 and the gift holds 2 pieces.
    /// </summary>
    public void Praise(Player player) =>
        Send(player, $"{{市政厅}} {{等级}}{++player.PraisedLevel}", "{mail.level}", [new(SpeedUps.ForBuilding + 1, player.PraisedLevel)]);

    // ---- writing ----

    CourtMail Write(Player player, string theme, string text, List<Prop> gift)
    {
        // A mail without a gift counts as empty from the start, so it can be deleted once it has
        // been read.
        var mail = new CourtMail { Id = ++player.LastMail, Theme = theme, Text = text, SentAt = Game.Clock.Now, Gift = gift, IsEmpty = gift.Count == 0 };
        player.Mails.Add(mail);
        player.Changed = true;
        return mail;
    }

    public void Send(Player player, string theme, string text, List<Prop> gift)
    {
        // The mail must be written first, since the message needs the id that Write gives it.
        var mail = Write(player, theme, text, gift);
        var message = player.Message("SCLogic_GetNewMail");
        message.AddULong(mail.Id);
        AddContent(message, mail);
        player.Send(message);
    }

    // ---- what the player does with them ----

    static void Read(Player player, List<CourtMail> mails)
    {
        mails.ForEach(mail => mail.IsRead = true);
        SendStates(player, mails);
    }

    void Open(Player player, List<CourtMail> mails)
    {
        // Filtering first keeps a gift from being paid twice: mails emptied earlier drop out here.
        // The list is finished before the flags change, so marking the mails doesn't take them out
        // of it again.
        var full = mails.FindAll(mail => !mail.IsEmpty);
        // Opening also counts as reading, so an opened mail can be deleted without a separate
        // request to read it.
        full.ForEach(mail => mail.IsRead = mail.IsEmpty = true);
        Game.Props.Give(player, Prop.Summed(full.SelectMany(mail => mail.Gift)));
        SendStates(player, full);
    }

    /// <summary>Only those that have been read and emptied.</summary>
    static void Delete(Player player, List<CourtMail> mails)
    {
        // Mails that are unread or still hold a gift are passed over without a refusal. The answer
        // names only those that were really removed, so the client keeps the rest.
        var done = mails.FindAll(mail => mail.IsRead && mail.IsEmpty);
        player.Mails.RemoveAll(done.Contains);
        var message = player.Message("SCLogic_DeleteMail");
        message.AddList(done, mail => message.AddULong(mail.Id));
        player.Send(message);
    }

    // ---- messages ----

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_MailDateBack");
        list.AddList(player.Mails, mail =>
        {
            list.AddULong(mail.Id);
            list.AddULong(player.Id);
            AddContent(list, mail);
        });
        player.Send(list);
    }

    /// <summary>
    /// The order of these fields is the order in the message, for the full list as well as for a
    /// new mail. The callers write the id themselves, because Enter puts the player's id after it
    /// and Send doesn't.
    /// </summary>
    static void AddContent(ProtocolBytes message, CourtMail mail)
    {
        message.AddString(mail.Theme);
        message.AddString(mail.Text);
        message.AddInts(mail.IsRead ? 1 : 0, mail.IsEmpty ? 1 : 0);
        message.AddString(mail.SentAt.AsShown());
        message.AddProps(mail.Gift);
    }

    /// <summary>
    /// Sends only ids and flags, for mails whose content the client has already been sent.
    /// </summary>
    static void SendStates(Player player, List<CourtMail> mails)
    {
        var message = player.Message("SCLogic_UpdateMailInfo");
        message.AddList(mails, mail =>
        {
            message.AddULong(mail.Id);
            message.AddInts(mail.IsRead ? 1 : 0, mail.IsEmpty ? 1 : 0);
        });
        player.Send(message);
    }
}
