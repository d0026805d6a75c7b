namespace Marrowgate.Client;

// The field: whom its words are for, faces, and sending.
public sealed partial class ChatPanel
{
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
            CreatPrivateLetter(latest.Reader, latest.Name);
        else if (latest.Channel == Draft.ToAll)
            CreatUnionLetter();
        else
            ChangeBtn(latest.Channel);
    }

    /// <summary>A line of the strip was clicked: what is written now belongs to its channel, or to the lord of its letter. Its name tells which.</summary>
    public void AnswerLine(string? name)
    {
        if (Data.Instance.linkmanList.Find(contact => name == "@" + contact.name) is { } writer)
            CreatPrivateLetter(writer.id, writer.name);
        else if (int.TryParse(name, out int channel) && channel != ChatChannel.System)
            ChangeBtn(channel);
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
        draft.Sent.Add(text);
        if (draft.Channel == ChatChannel.Private)
        {
            SendLetter(draft.Reader, text);
            TakeBackIfRefused(text, "SCLogic_NewPrivateLetter");
        }
        else if (draft.Channel == Draft.ToAll)
        {
            GameMgr.Ask("CSLogic_SendUnionMail", text);
            NetMgr.srvConn.msgDist.Await("SCLogic_ErrorTip", _ => ChatManange.Instance.Drafts.Answered());
            ChangeBtn(ChatChannel.Union);       // else every further line would be a letter to all
        }
        else
        {
            SendLine(text);
            TakeBackIfRefused(text, NowSelectPage == ChatChannel.World ? "SCBroad_WorldChat" : "SCPart_PublicChat");
        }
        foreach (var list in skin.GetAll<ChatList>().Where(list => list.Node.Active))
            list.ShowNewest();
    }

    /// <summary>
    /// A tip may be about anything else: only when the words still don't come back are they refused. They wait where they were written,
    /// unless the player has written on.
    /// </summary>
    void TakeBackIfRefused(string text, string echo)
    {
        const float longestEcho = 1;
        var sent = draft;
        IfRefused(echo, () => After(longestEcho, () =>
        {
            if (!sent.Sent.Remove(text) || sent.Words != "")
                return;
            sent.Words = text;
            if (ReferenceEquals(sent, draft))
                inputField.Content = text;
        }));
    }

    static string? Objection(string text) =>
        text.Length > Longest ? "{聊天消息不能超过120个字符}"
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
