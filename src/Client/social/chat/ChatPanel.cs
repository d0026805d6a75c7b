namespace Marrowgate.Client;

/// <summary>The four channels and the conversations. This part: choosing a channel, and writing.</summary>
public sealed partial class ChatPanel : PanelBase<ChatPanel>
{
    const int Longest = 120, ChannelView = 1, PrivateView = 2;
    const string LastChannel = "LastSendPD", Forbidden = "{聊天消息包含敏感字符}";

    public int NowSelectPage;
    /// <summary>A conversation is shown instead of a channel.</summary>
    public bool IsSendPrivateLetter;
    public Input inputField = null!;

    ChatList SJ_Content = null!, QY_Content = null!, LM_Content = null!, ZD_Content = null!, SL_Content = null!;
    (int Page, Button Button, ChatList List)[] channels = [];

    Node FacePackage => skin.Need("FacePackage");

    public override void OnShowing()
    {
        (SJ_Content, QY_Content, LM_Content) = (List("SJ_Content"), List("QY_Content"), List("LM_Content"));
        (ZD_Content, SL_Content) = (List("ZD_Content"), List("SL_Content"));
        channels =
        [
            Channel(ChatChannel.World, "WorldBtn", SJ_Content), Channel(ChatChannel.Area, "AreaBtn", QY_Content),
            Channel(ChatChannel.Union, "AllianceBtn", LM_Content), Channel(ChatChannel.Team, "GroupBtn", ZD_Content),
        ];
        inputField = skin.Need<Input>("InputField");
        inputField.Changed += GuardPrefix;
        skin.Need<Button>("SendBtn").Clicked += Send;
        skin.Need<Button>("FaceBtn").Clicked += () => FacePackage.Active = !FacePackage.Active;
        FoldsElsewhere(FacePackage, skin.Need("FaceBtn"));
        skin.Need<Button>("CloseBtn").Clicked += SlideAway;

        int last = Settings.Get(LastChannel, 0);
        ChangeBtn(last != 0 ? last : Player.Instance.UnionId != 0 ? ChatChannel.Union : ChatChannel.World);
        ChatManange.Instance.Chat_Worlds.ForEach(InstantiateChatObj);
        InitEmoji();
        InitChatPrivateList();
        TakeUpUnsent();
    }

    public override void OnClosing()
    {
        TellWhatWasRead();
        KeepUnsent();
    }

    /// <summary>The game behind it takes taps at once.</summary>
    void SlideAway()
    {
        skin.Need<Button>("CloseBtn").Interactable = false;
        skin.Components.OfType<Shade>().First().TakesPointer = false;
        skin.Need<Drawer>("").IsClose = true;
        After(Drawer.Seconds, OtherClose);
    }

    public void OtherClose() => Close();

    /// <summary>It is open, and not sliding away.</summary>
    public static bool IsInUse => instance?.skin.Need<Drawer>("").IsClose == false;

    /// <summary>For screens that come unasked: they open behind a chat that is in use.</summary>
    public static void KeepInFront()
    {
        if (IsInUse)
            instance!.skin.Index = int.MaxValue;
    }

    /// <summary>The chat in front of all other screens. One that is sliding away makes room for a new one.</summary>
    public static ChatPanel? Opened()
    {
        if (!IsInUse)
            instance?.Close();
        PanelMgr.instance.OpenPanel<ChatPanel>();
        instance?.skin.Index = int.MaxValue;
        return instance;
    }

    ChatList List(string name) => skin.Need<ChatList>($"Lists/{name}");

    (int, Button, ChatList) Channel(int page, string buttonName, ChatList list)
    {
        var button = skin.Need<Button>(buttonName);
        button.Clicked += () => ChangeBtn(page);
        return (page, button, list);
    }

    public void ChangeBtn(int val)
    {
        NowSelectPage = val;
        ChangePage(ChannelView);
    }

    public void ChangePage(int val)
    {
        IsSendPrivateLetter = val != ChannelView;
        IsCreateNewChatId = 0;      // a late answer must not undo the player's choice
        foreach (var (page, button, list) in channels)
        {
            list.Node.Active = !IsSendPrivateLetter && page == NowSelectPage;
            button.Interactable = !list.Node.Active;
        }
        SL_Content.Node.Active = IsSendPrivateLetter;
        if (!IsSendPrivateLetter)
            ChooseContact(0);
        Stage.Current.Focus = inputField;
    }

    // ---- writing ----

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

    void Send()
    {
        if (pending is null)
            OnSendClick();
        else
            SendPending(pending);
        Stage.Current.Focus = inputField;
    }

    public void OnSendClick()
    {
        string text = inputField.Content;
        if (Objection(text) is { } objection)
        {
            GameMgr.Instance.XFTip(objection);
            return;
        }
        if (IsSendPrivateLetter)
            SendLetter(SelectChatPrivateId, text);
        else
            SendLine(text);
        inputField.Content = "";
        foreach (var list in skin.GetAll<ChatList>().Where(list => list.Node.Active))
            list.ShowNewest();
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
