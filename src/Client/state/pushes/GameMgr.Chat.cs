/*
 * Receives public lines, private letters, contacts, broadcasts and notices, stores them in the
 * shared chat and data records, and then tells the open screens. A new line or letter first goes
 * to AnswerIfOwn, which matches the player's own words with the drafts, and only then is the block
 * list asked. Public lines go into one list, while letters are filed by File under the other
 * party's id. AddContact sees to it that a contact has a history to file into, and MeetWriter
 * makes a contact of an unknown writer before the letter is filed.
 */
namespace Marrowgate.Client;

// Public chat, letters, contacts, broadcasts and notices. Who is on the player's block list isn't heard.
public sealed partial class GameMgr
{
    Push[] ChatPushes =>
    [
        new("SCBroad_WorldChat", OnWorldChat),
        new("SCPart_PublicChat", OnPublicChat),
        new("SCLogic_ChatRecordBack", OnChatRecordBack),
        new("SCLogic_ChatContactPerson", ChatContactPersonBack),
        new("SCLogic_NewChatPerson", NewChatPersonBack),
        new("SCLogic_UpdateLinkInfo", UpdateLinkInfoBack),
        new("SCLogic_OldPrivateLetter", OldPrivateLetterBack),
        new("SCLogic_NewPrivateLetter", NewPrivateLetterBack),
        new("SCBroad_SystemBroad", OnSystemBroad),
        new("SCBroad_GameNotice", OnGameNotice),
        new("SCBroad_CancelGameNotice", OnCancelGameNotice),
    ];

    const int MostPublicLines = 200;

    static ChatManange Chat => ChatManange.Instance;
    static bool IsBlocked(ulong id) => Function.Holds(Data.Instance.ShieldList, id);

    // ---- public lines ----

    static Chat_World ReadLine(ProtocolBytes p) => new()
    {
        SpeakId = p.GetULong(), SpeakName = p.GetString(), Head_Img = p.GetInt(), Head_Box = p.GetInt(), Content = p.GetString(),
        ContentType = p.GetInt(), UnionName = p.GetString(),
    };

    void OnWorldChat(ProtocolBytes proto) => ReceiveLine(proto);

    void OnPublicChat(ProtocolBytes proto) => ReceiveLine(proto);

    static void ReceiveLine(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        var line = ReadLine(proto);
        // ReadLine leaves the type out because its place differs between messages. It must be set
        // before Own is called, which copies it into the draft's key.
        line.Type = type;
        AnswerIfOwn(line.SpeakId, Own(line));
        if (IsBlocked(line.SpeakId))
            return;
        Chat.Chat_Worlds.Add(line);
        if (Chat.Chat_Worlds.Count >= MostPublicLines)
            Chat.Chat_Worlds.RemoveAt(0);
        TellStrips(line);
        Tell<ChatPanel>(chat => chat.InstantiateChatObj(line));
    }

    /// <summary>
    /// Null for other people's lines, and for the player's own when they hold something other than
    /// words. A public line has no receiver, hence the 0.
    /// </summary>
    static OwnLine? Own(Chat_World line) =>
        line.SpeakId == Me.UserId && line.ContentType == ChatContent.Words ? new(line.Type, 0, line.Content) : null;

    static OwnLine? Own(ChatInfo letter) =>
        letter.SpeakId == Me.UserId && letter.ChatType == ChatContent.Words ? new(ChatChannel.Private, letter.RecvId, letter.Content) : null;

    /// <summary>What the player says or shares comes back as everybody's does.</summary>
    static void AnswerIfOwn(ulong speaker, OwnLine? words)
    {
        // Something shared has no words: it still counts as an answer to the player, but no draft
        // hears of it.
        if (speaker != Me.UserId)
            return;
        Stage.Current.Answered();
        if (words is { } line)
            Chat.Drafts.Hear(line);
        Tell<ChatPanel>(chat => chat.ShowDraft());
    }

    /// <summary>
    /// OfType passes over the nulls that Own returns for other speakers and shared things. Unlike a
    /// live line, history doesn't count as an answer on the stage.
    /// </summary>
    static void HearHistory(IEnumerable<OwnLine?> lines)
    {
        Chat.Drafts.HearHistory(lines.OfType<OwnLine>());
        Tell<ChatPanel>(chat => chat.ShowDraft());
    }

    void OnChatRecordBack(ProtocolBytes proto)
    {
        // An entry with empty texts takes 36 bytes: 8 for the id, 16 for four ints and 4 for each
        // of three texts. A field added to the entry changes this number too.
        var lines = proto.GetList(36, p =>
        {
            var line = ReadLine(p);
            line.Type = p.GetInt();     // here it comes last
            return line;
        });
        HearHistory(lines.Select(Own));
        Chat.Chat_Worlds.AddRange(lines.Where(line => !IsBlocked(line.SpeakId)));
    }

    /// <summary>
    /// Guarded because callers go on afterwards: a strip that fails must not keep a line from the
    /// chat panel or a letter from its sound and red marks.
    /// </summary>
    static void TellStrips(Chat_World line) => Log.Guard("A chat strip", () => Chat.OnReciveChat(line));

    // ---- contacts ----

    static List<Linkman> Contacts => Data.Instance.linkmanList;
    static Linkman ReadLinkman(ProtocolBytes p) => new() { id = p.GetULong(), name = p.GetString(), IsRead = p.GetInt() };

    void ChatContactPersonBack(ProtocolBytes proto)
    {
        // Contacts that are known keep their record, as AddContact adds only new ids. The chat
        // panel isn't told here, unlike for a single new person.
        foreach (var contact in proto.GetList(16, ReadLinkman))
        {
            if (IsBlocked(contact.id))
                continue;
            AddContact(contact);
        }
    }

    void NewChatPersonBack(ProtocolBytes proto)
    {
        var contact = ReadLinkman(proto);
        // A person who is a contact already is dropped here, so the chat panel isn't given the
        // same one twice.
        if (IsBlocked(contact.id) || Contacts.Exists(c => c.id == contact.id))
            return;
        AddContact(contact);
        Tell<ChatPanel>(chat => chat.InitChatPrivate(contact));
    }

    /// <summary>Letters may have come before their writer was a contact: they stay.</summary>
    static void AddContact(Linkman contact)
    {
        if (!Contacts.Exists(c => c.id == contact.id))
            Contacts.Add(contact);
        // TryAdd leaves an existing history untouched and only gives an empty one to a contact
        // without letters.
        Chat.Chat_Private_Dic.TryAdd(contact.id, []);
    }

    void UpdateLinkInfoBack(ProtocolBytes proto)
    {
        ulong id = proto.GetULong();
        string name = proto.GetString();
        int picture = proto.GetInt();
        int frame = proto.GetInt();
        if (Contacts.Find(c => c.id == id) is { } contact)
            contact.name = name;
        // The history holds both sides, so the player's own letters are skipped and keep their
        // picture. Without a history the loop runs over an empty list.
        foreach (var letter in Chat.Chat_Private_Dic.GetValueOrDefault(id, []))
            if (letter.SpeakId != Me.UserId)
                (letter.Head_Img, letter.Head_Box) = (picture, frame);
    }

    // ---- letters ----

    static ChatInfo ReadLetter(ProtocolBytes p) => new()
    {
        SpeakId = p.GetULong(), RecvId = p.GetULong(), Head_Img = p.GetInt(), Head_Box = p.GetInt(), UnionName = p.GetString(),
        SpeakName = p.GetString(), Content = p.GetString(), Time = p.GetString(), IsRead = p.GetInt(), ChatType = p.GetInt(),
    };

    /// <summary>Letters are filed under the other party.</summary>
    static ulong Party(ChatInfo letter) => letter.SpeakId == Me.UserId ? letter.RecvId : letter.SpeakId;

    /// <summary>
    /// Used for old and new letters alike. The first letter of a party creates its history, and the
    /// panel is told after the letter is in it.
    /// </summary>
    static void File(ChatInfo letter)
    {
        if (!Chat.Chat_Private_Dic.TryGetValue(Party(letter), out var history))
            Chat.Chat_Private_Dic[Party(letter)] = history = [];
        history.Add(letter);
        Tell<ChatPanel>(chat => chat.InitChatPrivate(letter));
    }

    /// <summary>The history may come again, with letters that are known.</summary>
    void OldPrivateLetterBack(ProtocolBytes proto)
    {
        // Taken before anything is filed, and used up as letters are matched: if a key is known
        // once and comes twice, the first removes it and the second is filed. So equal letters
        // aren't merged, yet a repeated history adds nothing.
        var known = Chat.Chat_Private_Dic.Values.SelectMany(letters => letters.Select(KeyOf)).ToList();
        var history = proto.GetList(48, ReadLetter);
        HearHistory(history.Select(Own));
        foreach (var letter in history)
            if (!known.Remove(KeyOf(letter)))
                File(letter);

        // Pictures are left out because UpdateLinkInfoBack rewrites them in stored letters, which
        // would then no longer match.
        static (ulong, ulong, string, string) KeyOf(ChatInfo letter) => (letter.SpeakId, letter.RecvId, letter.Time, letter.Content);
    }

    void NewPrivateLetterBack(ProtocolBytes proto)
    {
        var letter = ReadLetter(proto);
        AnswerIfOwn(letter.SpeakId, Own(letter));
        if (IsBlocked(letter.SpeakId))
            return;
        bool own = letter.SpeakId == Me.UserId;
        // Only another person's letter can bring a new contact; one that the player writes to a
        // stranger is filed without making one.
        if (!own && !Contacts.Exists(c => c.id == letter.SpeakId))
            MeetWriter(letter);
        File(letter);

        // Without a contact there is no strip, which happens when the player has written to
        // someone who isn't one.
        if (Contacts.Find(c => c.id == Party(letter)) is { } contact)
            TellStrips(new()
            {
                Type = ChatChannel.Private, SpeakId = letter.SpeakId, SpeakName = contact.name, Head_Img = letter.Head_Img, Head_Box = letter.Head_Box,
                Content = letter.Content, ContentType = letter.ChatType, Contact = contact.id,
            });
        if (!own)
            MusicMgr.Instance.PlayOneShot("playermailtip", 1);
        // A value of 1 is what lights the red marks; with any other the letter is filed and shown
        // without them.
        if (letter.IsRead != 1)
            return;
        Tell<MainPanel>(main => main.chatRedTip.Active = true);
        Chat.ShowChatRedTip();
    }

    /// <summary>Someone who has never written before, or was blocked then, becomes a contact, and the chat hears of them before their letter.</summary>
    static void MeetWriter(ChatInfo letter)
    {
        // Fills in the pictures and the time from the letter, which a contact read by ReadLinkman
        // doesn't carry.
        var contact = new Linkman
        {
            id = letter.SpeakId, name = letter.SpeakName, head_img = letter.Head_Img, head_box = letter.Head_Box, time = letter.Time, IsRead = letter.IsRead,
        };
        AddContact(contact);
        Tell<ChatPanel>(chat => chat.InitChatPrivate(contact));
    }

    // ---- broadcasts and notices ----

    void OnSystemBroad(ProtocolBytes proto)
    {
        // The text goes into the list first, since the panel is opened without being handed it.
        Data.Instance.SystemBroadList.Add(proto.GetString());
        PanelMgr.instance.OpenPanel<SystemBroadCS>("SystemBroadCS");
    }

    void OnGameNotice(ProtocolBytes proto)
    {
        // Both texts stand before the number in the message, while Set takes the number first.
        // Reading them inside the call would mix up the order.
        string title = proto.GetString(), content = proto.GetString();
        MyNotice.Set(proto.GetInt(), title, content);
        if (MyNotice.NeedHightLight)
            Tell<CityPanel>(city => city.IsNeedHighlight());
    }

    void OnCancelGameNotice(ProtocolBytes proto)
    {
        (MyNotice.Title, MyNotice.Content, MyNotice.NeedHightLight) = ("", "", false);
        // The notice is emptied before the city removes its button, so nothing of it is left if
        // the city is closed and opens later.
        Tell<CityPanel>(city => city.DestryNoticeBtn());
    }
}
