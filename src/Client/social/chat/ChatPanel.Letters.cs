namespace Marrowgate.Client;

// Contacts, the open conversation, and letters that other screens begin.
public sealed partial class ChatPanel
{
    /// <summary>Whose conversation is open; 0 for none.</summary>
    public ulong SelectChatPrivateId;

    /// <summary>The open conversation has shown new letters, and the server may not know yet that they are read.</summary>
    bool hasReadMore;
    /// <summary>Until then it may take the newest of them for one that is still on its way.</summary>
    double newsUntil;

    Node Clone_ChatPrive => Contacts.Need("Clone_ChatPrive");
    Node Contacts => skin.Need("Contacts/List/Mask/Content");

    static List<ChatInfo> LettersOf(ulong contact) => ChatManange.Instance.Chat_Private_Dic.GetValueOrDefault(contact, []);

    // ---- contacts ----

    public void InitChatPrivateList() => Data.Instance.linkmanList.ForEach(InitChatPrivate);

    /// <summary>They may be new because of the letter that the player has just sent: then their conversation is open already.</summary>
    public void InitChatPrivate(Linkman linkman)
    {
        var row = Clone_ChatPrive.Row($"{linkman.id}");
        row.Need<Text>("Name").Content = linkman.name;
        row.Need<Button>("").Clicked += () => ChatPrivateOnClick(row, linkman.id);
        if (linkman.id == SelectChatPrivateId)
        {
            ContactList.MoveRows(() => PutFirst(row));
            row.Need<Button>("").Interactable = false;
            ReadOnceSeen(linkman.id);
        }
        else if (HasNews(linkman.id))
            ShowNews(row);
    }

    static Linkman? Known(ulong contact) => Data.Instance.linkmanList.Find(known => known.id == contact);

    static bool HasNews(ulong contact) => Known(contact) is { IsRead: 1 } || LettersOf(contact).Exists(letter => letter.IsRead == 1);

    Scroll ContactList => skin.Need<Scroll>("Contacts/List");

    void PutFirst(Node row) => (row.Index, ContactList.At) = (0, default);

    void ShowNews(Node row)
    {
        row.Need("RedTip").Active = true;
        ContactList.MoveRows(() => row.Index = 0);
    }

    void ChooseContact(ulong id)
    {
        if (id != SelectChatPrivateId)
        {
            TellWhatWasRead();
            hasReadMore = false;
        }
        SelectChatPrivateId = id;
        foreach (var row in Contacts.Children)
            row.Need<Button>("").Interactable = row.Name != $"{id}";
    }

    void ReadNews()
    {
        const double secondsOnTheWay = 1;
        (hasReadMore, newsUntil) = (true, Clock.Now + secondsOnTheWay);
    }

    /// <summary>The request for letters marks them as read. It goes out again when one answers or leaves, for those that came later or only just before.</summary>
    void TellWhatWasRead()
    {
        if (!hasReadMore || !NetMgr.srvConn.isConn)
            return;
        MarkRead(SelectChatPrivateId);
        hasReadMore = Clock.Now < newsUntil;
    }

    /// <summary>Nobody need answer this, so the button that was clicked for it needn't wait.</summary>
    static void MarkRead(ulong contact)
    {
        GameMgr.AskAbout("CSLogic_GetPrivateChatInfo", contact);
        Stage.Current.Answered();
    }

    // ---- the conversation ----

    public void ChatPrivateOnClick(Node NewObj, ulong id) => ShowConversation(id, NewObj.Need<Text>("Name").Content);

    void ShowConversation(ulong id, string name)
    {
        ChooseContact(id);
        ChangePage(PrivateView);
        WriteTo(ChatChannel.Private, id, name);
        SL_Content.Clear();
        LettersOf(id).ForEach(ShowLetter);
        ReadOnceSeen(id);
    }

    /// <summary>The chat opens where it was left. Who turns to somebody else at once hasn't seen what stood there.</summary>
    void ReadOnceSeen(ulong contact) => After(0, () =>
    {
        if (contact != SelectChatPrivateId)
            return;
        if (HasNews(contact))
            ReadNews();
        LettersOf(contact).ForEach(letter => letter.IsRead = 0);
        if (Contacts.Find($"{contact}") is not { } row)
            return;
        row.Need("RedTip").Active = false;
        Known(contact)?.IsRead = 0;
        MarkRead(contact);
    });

    public void InitChatPrivate(ChatInfo chatInfo)
    {
        ulong party = chatInfo.SpeakId == Player.Instance.UserId ? chatInfo.RecvId : chatInfo.SpeakId;
        if (party == SelectChatPrivateId)
        {
            if (chatInfo.IsRead == 1)
                ReadNews();
            chatInfo.IsRead = 0;
            ShowLetter(chatInfo);
            return;
        }
        if (chatInfo.IsRead == 1 && Contacts.Find($"{party}") is { } row)
            ShowNews(row);
    }

    void ShowLetter(ChatInfo letter) =>
        SL_Content.Add(content => DrawLine(content, AsLine(letter), $"{letter.SpeakId}", letter.ChatType + "B"));

    static Chat_World AsLine(ChatInfo letter) => new()
    {
        Type = ChatChannel.Private, SpeakId = letter.SpeakId, SpeakName = letter.SpeakName, UnionName = letter.UnionName,
        Head_Img = letter.Head_Img, Head_Box = letter.Head_Box, Content = letter.Content, ContentType = letter.ChatType,
    };

    void SendLetter(ulong to, string text)
    {
        TellWhatWasRead();      // whoever answers may then quit
        var request = GameMgr.Request("CSLogic_SendMail");
        request.AddULong(to);
        request.AddString(text);
        NetMgr.srvConn.Send(request);
    }

    // ---- letters begun elsewhere ----

    public void CreatPrivateLetter(ulong Id, string Name, int Time = 0)
    {
        OpenLetters(Id, Name);
        draft.MayBeLong = true;
    }

    /// <summary>A stranger has no row among the contacts until the first letter has gone.</summary>
    void OpenLetters(ulong Id, string Name)
    {
        if (Contacts.Find($"{Id}") is not { } row)
        {
            ShowConversation(Id, Name);
            return;
        }
        PutFirst(row);
        ChatPrivateOnClick(row, Id);
    }

    /// <summary>It is written beside the union's talk.</summary>
    public void CreatUnionLetter()
    {
        ChangeBtn(ChatChannel.Union);
        WriteTo(Draft.ToAll, UnionNumber, "");
    }
}
