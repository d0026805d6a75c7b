namespace Marrowgate.Client;

// Contacts, the open conversation, and letters that other screens begin.
public sealed partial class ChatPanel
{
    /// <summary>A letter that is being written. It goes where its prefix says; without an addressee, to the whole union.</summary>
    internal sealed record Draft(string Prefix, ulong? To);

    /// <summary>Whose conversation is open; 0 for none.</summary>
    public ulong SelectChatPrivateId;
    /// <summary>
    /// To whom a letter has just gone: their conversation opens when the server tells of it. It may have refused the letter, so nobody is
    /// awaited any more once the player writes on: these words are not for them.
    /// </summary>
    public ulong IsCreateNewChatId;

    /// <summary>Letters have come into the open conversation, and the server doesn't know yet that they are read.</summary>
    bool hasReadMore;

    Draft? pending;
    /// <summary>Words for a channel or a conversation that wait until the letter is done.</summary>
    string setAside = "";

    Node Clone_ChatPrive => Contacts.Need("Clone_ChatPrive");
    Node Contacts => skin.Need("Contacts/List/Mask/Content");

    static List<ChatInfo> LettersOf(ulong contact) => ChatManange.Instance.Chat_Private_Dic.GetValueOrDefault(contact, []);

    // ---- contacts ----

    public void InitChatPrivateList() => Data.Instance.linkmanList.ForEach(InitChatPrivate);

    public void InitChatPrivate(Linkman linkman)
    {
        var row = Clone_ChatPrive.Row($"{linkman.id}");
        row.Need<Text>("Name").Content = linkman.name;
        row.Need<Button>("").Clicked += () => ChatPrivateOnClick(row, linkman.id);
        if (linkman.IsRead == 1 || LettersOf(linkman.id).Exists(letter => letter.IsRead == 1))
            ShowNews(row);
        OpenIfAwaited(row, linkman.id);
    }

    static void ShowNews(Node row) => (row.Need("RedTip").Active, row.Index) = (true, 0);

    void OpenIfAwaited(Node row, ulong contact)
    {
        if (IsCreateNewChatId != contact)
            return;
        row.Index = 0;
        skin.Need<Scroll>("Contacts/List").At = default;
        ChatPrivateOnClick(row, contact);
    }

    void ChooseContact(ulong id)
    {
        if (id != SelectChatPrivateId)
            TellWhatWasRead();
        SelectChatPrivateId = id;
        foreach (var row in Contacts.Children)
            row.Need<Button>("").Interactable = row.Name != $"{id}";
    }

    /// <summary>The request for letters marks them as read. For those that came later it goes out once more, when their conversation is left.</summary>
    void TellWhatWasRead()
    {
        if (hasReadMore && NetMgr.srvConn.isConn)
            GameMgr.AskAbout("CSLogic_GetPrivateChatInfo", SelectChatPrivateId);
        hasReadMore = false;
    }

    // ---- the conversation ----

    public void ChatPrivateOnClick(Node NewObj, ulong id)
    {
        NewObj.Need("RedTip").Active = false;
        Data.Instance.linkmanList.Find(contact => contact.id == id)?.IsRead = 0;
        ChooseContact(id);
        ChangePage(PrivateView);
        SL_Content.Clear();

        GameMgr.AskAbout("CSLogic_GetPrivateChatInfo", id);
        LettersOf(id).ForEach(ShowLetter);
    }

    public void InitChatPrivate(ChatInfo chatInfo)
    {
        ulong party = chatInfo.SpeakId == Player.Instance.UserId ? chatInfo.RecvId : chatInfo.SpeakId;
        if (party == SelectChatPrivateId)
        {
            hasReadMore |= chatInfo.IsRead == 1;
            ShowLetter(chatInfo);
            return;
        }
        if (Contacts.Find($"{party}") is not { } row)
            return;
        OpenIfAwaited(row, party);
        if (chatInfo.IsRead == 1)
            ShowNews(row);
    }

    void ShowLetter(ChatInfo letter)
    {
        letter.IsRead = 0;
        SL_Content.Add(content => DrawLine(content, AsLine(letter), $"{letter.SpeakId}", letter.ChatType + "B"));
    }

    static Chat_World AsLine(ChatInfo letter) => new()
    {
        Type = ChatChannel.Private, SpeakId = letter.SpeakId, SpeakName = letter.SpeakName, UnionName = letter.UnionName,
        Head_Img = letter.Head_Img, Head_Box = letter.Head_Box, Content = letter.Content, ContentType = letter.ChatType,
    };

    static void SendLetter(ulong to, string text)
    {
        var request = GameMgr.Request("CSLogic_SendMail");
        request.AddULong(to);
        request.AddString(text);
        NetMgr.srvConn.Send(request);
    }

    // ---- letters begun elsewhere ----

    public void CreatPrivateLetter(ulong Id, string Name, int Time = 0) => Begin(new($"@{Name}:", Id));

    /// <summary>A field isn't translated, so the prefix is.</summary>
    public void CreatUnionLetter() => Begin(new($"@{Function.Instance.GetTramsWorld("{全体盟友}")}:", null));

    void Begin(Draft letter)
    {
        if (pending is null)
            setAside = inputField.Content;
        pending = letter;
        inputField.Content = letter.Prefix;
        Stage.Current.Focus = inputField;
    }

    /// <summary>Without its prefix the letter ends, and its words go with it: they were not meant for the channel.</summary>
    void GuardPrefix(string typed)
    {
        if (typed != "")
            IsCreateNewChatId = 0;
        if (pending is not null && !typed.StartsWith(pending.Prefix, StringComparison.Ordinal))
            EndLetter();
    }

    void EndLetter()
    {
        (pending, IsCreateNewChatId) = (null, 0);
        inputField.Content = setAside;
    }

    void SendPending(Draft letter)
    {
        string text = inputField.Content.Replace(letter.Prefix, "");
        // An empty one is the server's to judge. One that it would refuse for its length would be lost.
        if (!string.IsNullOrWhiteSpace(text) && Objection(text) is { } objection)
        {
            GameMgr.Instance.XFTip(objection);
            return;
        }
        EndLetter();
        if (letter.To is not { } addressee)
        {
            GameMgr.Ask("CSLogic_SendUnionMail", text);
            return;
        }
        SendLetter(addressee, text);
        if (inputField.Content == "")
            IsCreateNewChatId = addressee;
    }

    // ---- words that were not sent ----

    /// <summary>What was being written when the chat closed, and where it would have gone.</summary>
    internal sealed record Unsent(string Words, Draft? Letter, string SetAside, int Channel, ulong Contact);

    void KeepUnsent()
    {
        if (inputField.Content == pending?.Prefix)
            EndLetter();
        ChatManange.Instance.Unsent = inputField.Content == "" ? null
            : new(inputField.Content, pending, setAside, NowSelectPage, SelectChatPrivateId);
    }

    void TakeUpUnsent()
    {
        if (ChatManange.Instance.Unsent is not { } unsent)
            return;
        ChangeBtn(unsent.Channel);
        if (unsent.Contact != 0 && Contacts.Find($"{unsent.Contact}") is { } row)
            ChatPrivateOnClick(row, unsent.Contact);
        (pending, setAside) = (unsent.Letter, unsent.SetAside);
        inputField.Content = unsent.Words;
    }
}
