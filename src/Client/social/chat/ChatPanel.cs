namespace Marrowgate.Client;

/// <summary>The four channels and the conversations. This part: choosing a channel.</summary>
public sealed partial class ChatPanel : PanelBase<ChatPanel>
{
    const int ChannelView = 1, PrivateView = 2;
    const string LastChannel = "LastSendPD";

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
        inputField.Changed += typed => draft.Words = typed;
        skin.Need<Button>("SendBtn").Clicked += OnSendClick;
        skin.Need<Button>("FaceBtn").Clicked += () => (FacePackage.Active, Stage.Current.Focus) = (!FacePackage.Active, inputField);
        FoldsElsewhere(FacePackage, skin.Need("FaceBtn"));
        skin.Need<Button>("CloseBtn").Clicked += SlideAway;

        var latest = ChatManange.Instance.Drafts.Latest;
        int last = Settings.Get(LastChannel, 0);
        ChangeBtn(last != 0 ? last : Player.Instance.UnionId != 0 ? ChatChannel.Union : ChatChannel.World);
        ChatManange.Instance.Chat_Worlds.ForEach(InstantiateChatObj);
        InitEmoji();
        Contacts.Add<RowAim>();
        InitChatPrivateList();
        if (latest is { HasWords: true } or { Channel: ChatChannel.Private })      // an answer to a letter would else go to a channel
            GoOnWith(latest);
    }

    public override void OnClosing() => TellWhatWasRead();

    /// <summary>The game behind it takes taps at once.</summary>
    void SlideAway()
    {
        skin.Need<Button>("CloseBtn").Interactable = false;
        skin.Components.OfType<Shade>().First().TakesPointer = false;
        skin.Need<Drawer>("").IsClose = true;
        ChooseContact(0);       // a letter that comes now isn't seen any more
        After(Drawer.Seconds, OtherClose);
    }

    public void OtherClose() => Close();

    /// <summary>It is open, and not sliding away.</summary>
    public static bool IsInUse => instance?.skin.Need<Drawer>("").IsClose == false;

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
        foreach (var (page, _, list) in channels)
            list.Node.Active = !IsSendPrivateLetter && page == NowSelectPage;
        SL_Content.Node.Active = IsSendPrivateLetter;
        if (IsSendPrivateLetter)
            return;
        ChooseContact(0);
        WriteTo(NowSelectPage, NowSelectPage == ChatChannel.Union ? UnionNumber : 0, "");
    }
}
