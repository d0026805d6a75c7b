namespace Marrowgate.Client;

// The field: whom its words are for, faces, and sending.
public sealed partial class ChatPanel
{
    /// <summary>Of what is said in talk. A letter may fill the field.</summary>
    const int Longest = 120;
    const string Forbidden = "{聊天消息包含敏感字符}";
    const float ReaderSides = 24, WidestReader = 180;

    /// <summary>What is in the field.</summary>
    Draft draft = new(ChatChannel.World, 0);

    static ulong UnionNumber => (ulong)Player.Instance.UnionId;

    /// <summary>Only the player turns the field to others. Each have words of their own, which come with them.</summary>
    void WriteTo(int channel, ulong reader, string name)
    {
        draft = ChatManange.Instance.Drafts.Take(channel, reader, name);
        inputField.Content = draft.Words;
        After(0, OfferReturned);       // who opens the chat to write to somebody goes on at once
        foreach (var (page, button, _) in channels)
            button.Interactable = page != channel;
        ShowReader();
        Stage.Current.Focus = inputField;
    }

    void ShowReader()
    {
        var reader = skin.Need("Reader");
        var name = reader.Need<Text>("Name");
        name.Content = draft.Channel switch
        {
            ChatChannel.Private => ChatManange.OfLetters("@" + Text.Literal(draft.Name)),
            Draft.ToAll => ChatManange.OfLetters("@{全体盟友}"),
            _ => ChatManange.ChannelTag(draft.Channel),
        };
        Function.Instance.TranslateText(name);
        float room = reader.Width + inputField.Node.Width;
        reader.Width = MathF.Min(WidestReader, MathF.Ceiling(name.NaturalSize.X) + ReaderSides);
        inputField.Node.Width = room - reader.Width;
    }

    void GoOnWith(Draft latest)
    {
        if (latest.Channel == ChatChannel.Private)
            OpenLetters(latest.Reader, latest.Name);
        else if (latest.Channel == Draft.ToAll)
            CreatUnionLetter();
        else
            ChangeBtn(latest.Channel);
    }

    /// <summary>
    /// For a click on a line of a strip. A letter is opened. Any other line leads to its channel, but only when neither words nor a new letter
    /// wait where the chat has been left.
    /// </summary>
    public void AnswerLine(Chat_World line)
    {
        if (line.Type == ChatChannel.Private)
            OpenLetters(line.Contact, line.SpeakName);
        else if (!draft.HasWords && !HasNews(SelectChatPrivateId) && Array.Exists(channels, channel => channel.Page == line.Type))
            ChangeBtn(line.Type);
    }

    /// <summary>Anew, since the old union's is gone.</summary>
    public void ShowUnionTalk()
    {
        LM_Content.Clear();
        ChatManange.Instance.Chat_Worlds.FindAll(line => line.Type == ChatChannel.Union).ForEach(InstantiateChatObj);
    }

    /// <summary>What was meant for the old union isn't for the new one.</summary>
    public void OnOtherUnion()
    {
        if (draft.Channel is ChatChannel.Union or Draft.ToAll && draft.Reader != UnionNumber)
            ChangeBtn(ChatChannel.Union);
    }

    void InitEmoji()
    {
        var template = FacePackage.Need("Faces/Face");
        foreach (string key in Data.Instance.EmojiDic.Keys)
        {
            var face = template.Row(key);
            face.Need<Image>("").Sprite = "Emoji/" + key;
            face.Need<Button>("").Clicked += () =>
            {
                inputField.Content += $"【{key}】";
                FacePackage.Active = false;
                Stage.Current.Focus = inputField;
            };
        }
    }

    public void OnSendClick()
    {
        string text = inputField.Content;
        if (Objection(text) is { } objection)
            GameMgr.Instance.XFTip(objection);
        else
            Send(text);
        Stage.Current.Focus = inputField;
    }

    void Send(string text)
    {
        inputField.Content = "";
        var (sent, line) = (draft, draft.Send(text));
        if (sent.Channel == Draft.ToAll)
        {
            GameMgr.Ask("CSLogic_SendUnionMail", text);
            NetMgr.srvConn.msgDist.WhenCaughtUp(() => sent.Sent.Remove(line), asks: false);      // the writer gets no copy
            ChangeBtn(ChatChannel.Union);       // else every further line would be a letter to all
        }
        else
        {
            if (sent.Channel == ChatChannel.Private)
                SendLetter(sent.Reader, text);
            else
                SendLine(text);
            NetMgr.srvConn.msgDist.AwaitRefusal(() => sent.Sent.Contains(line), () =>
            {
                sent.Refuse(line);
                instance?.ShowDraft();
            });
        }
        foreach (var list in skin.GetAll<ChatList>().Where(list => list.Node.Active))
            list.ShowNewest();
    }

    /// <summary>A line that waits comes into the empty field when its channel is opened, and never while one writes. The player looks, and decides.</summary>
    void OfferReturned()
    {
        var line = draft.TakeReturned();
        ShowDraft();
        if (line is { IsDoubtful: true })
            GameMgr.Instance.XFTip("{这条消息可能没有送达}");
    }

    /// <summary>A line has been refused, or has arrived after all.</summary>
    public void ShowDraft()
    {
        if (inputField.Content != draft.Words)
            inputField.Content = draft.Words;
    }

    string? Objection(string text) =>
        !draft.MayBeLong && text.Length > Longest ? "{聊天消息不能超过120个字符}"
        : Function.Instance.IsLimit(text) ? Forbidden
        : string.IsNullOrWhiteSpace(text) ? "{不能发送空消息}" : null;

    void SendLine(string text)
    {
        var request = GameMgr.Request("CSLogic_PublicChat");
        request.AddInt(NowSelectPage);
        request.AddString(text);
        NetMgr.srvConn.Send(request);
        Settings.Set(LastChannel, NowSelectPage);
    }
}
