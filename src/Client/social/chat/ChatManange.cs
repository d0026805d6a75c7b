using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Keeps what was said, and draws the latest of it on the screens that show a strip.</summary>
public sealed class ChatManange : SingleFile<ChatManange>
{
    /// <summary>A strip holds so many children, of which one is the template.</summary>
    const int StripChildren = 10;
    const float LinkHeight = 20, SmallestLetters = 10;
    /// <summary>No higher than a row of letters: the strip has room for just two.</summary>
    const int FaceSize = 19;
    const string Green = "#3BFF68FF", UnionBlue = "#3BDBFFFF", Violet = "#F065FFFF";

    /// <summary>Public lines, the oldest first.</summary>
    public readonly List<Chat_World> Chat_Worlds = [];
    /// <summary>Letters by the other party.</summary>
    public readonly Dictionary<ulong, List<ChatInfo>> Chat_Private_Dic = [];

    /// <summary>By server and lord: nobody sees what another has written on this machine.</summary>
    internal Dictionary<(short, ulong), Drafts> DraftsOfLords { get; init; } = [];

    internal Drafts Drafts
    {
        get
        {
            var lord = (Player.Instance.LastServer.AreaId, Player.Instance.UserId);
            if (!DraftsOfLords.TryGetValue(lord, out var drafts))
                DraftsOfLords[lord] = drafts = new();
            return drafts;
        }
    }

    readonly List<IChatPanel> chatPanels = [];

    public void RegistChatPanel(IChatPanel? chatPanel)
    {
        if (chatPanel is null || chatPanels.Contains(chatPanel))
            return;
        chatPanels.Add(chatPanel);
        ShowAllChat(chatPanel);
        chatPanel.chatRedTip.Active = Data.Instance.linkmanList.Exists(contact => contact.IsRead == 1) || MainPanel.instance is { chatRedTip.Active: true };
    }

    public void RemoveChatPanel(IChatPanel chatPanel) => chatPanels.Remove(chatPanel);

    public void OnReciveChat(Chat_World? chat)
    {
        if (chat is not null)
            chatPanels.ForEach(strip => ShowChat(chat, strip));
    }

    public void ShowChatRedTip() => chatPanels.ForEach(strip => strip.chatRedTip.Active = true);

    public void ShowAllChat(IChatPanel? chatPanel)
    {
        if (chatPanel is null)
            return;
        foreach (var chat in Chat_Worlds.TakeLast(StripChildren))
            ShowChat(chat, chatPanel);
    }

    public void ShowChat(Chat_World chat, IChatPanel chatPanel)
    {
        var link = ChatLink.IsOne(chat.ContentType) ? ChatLink.Read(chat.ContentType, chat.Content) : null;
        if (link is null && ChatLink.IsOne(chat.ContentType))
            return;
        chatPanel.chatParent.Get<RowAim>()?.RowsMove();
        var line = chatPanel.chatClone.Copy(chatPanel.chatParent);
        line.Add<StripLine>().Chat = chat;
        line.Active = true;
        if (link is not null)
            ShowLink(line, chat, link);
        else if (chat.ContentType == ChatContent.Words)
            ShowWords(line, chat);

        ShareStrip(line, chatPanel.chatParent);
        if (chatPanel.chatParent.Children.Count > StripChildren)
            chatPanel.chatParent.Children[1].Destroy();
        if (chatPanel.chatParent.GetInParents<Scroll>() is not { } strip)
            return;
        strip.At = new(0, 1);
        strip.Offset -= new Vector2(0, MathF.Max(0, line.Height - strip.View.Height));      // a long one begins with who says it
    }

    /// <summary>After a longer line, whose tail would show above it, one has the strip to itself until the next one comes.</summary>
    static void ShareStrip(Node line, Node lines)
    {
        line.Need<StripLine>("").Height = line.Height;
        if (lines.Children is not [.., { Active: true } before, _])
            return;
        before.Height = before.Need<StripLine>("").Height;
        if (before.Height > 1.5f * line.Height)
            line.Height = Math.Max(line.Height, lines.Parent!.Height);
    }

    public void SetChatInterval(string str, Node go, int type) => go.Height = LinkHeight;

    void ShowLink(Node line, Chat_World chat, ChatLink link)
    {
        var text = line.Need<MixText>("");
        (link with { Caption = Coloured(Green, link.Caption) }).ShowIn(text, $"{Tags(chat)}{Speaker(chat)}{link.Words} ");
        (text.Wrap, text.Fit) = (false, (SmallestLetters, text.FontSize));      // the link stands last, and must stay in view
        SetChatInterval(text.Content, line, chat.ContentType);
    }

    static void ShowWords(Node line, Chat_World chat)
    {
        var text = line.Need<MixText>("");
        text.Content = Tags(chat) + (chat.Type == ChatChannel.System
            ? Coloured(Green, Colon + chat.Content)
            : Speaker(chat) + Function.Instance.ReplaceImg(Text.Literal(chat.Content), FaceSize));
        Function.Instance.TranslateText(text);
        line.Height = text.NaturalSize.Y;
    }

    static string Tags(Chat_World chat) => ChannelTag(chat.Type) + UnionTag(chat.UnionName, UnionBlue);

    public static string ChannelTag(int channel) => channel switch
    {
        ChatChannel.Union => Coloured(UnionBlue, "[{联盟}]"),
        ChatChannel.Area => Coloured("#FF9A3EFF", "[{地区}]"),
        ChatChannel.System => Coloured("#FF3E3EFF", "[{系统}]"),
        ChatChannel.Private => OfLetters("[{私信}]"),
        ChatChannel.Team => Coloured(Violet, TeamTag),
        _ => Coloured(Green, "[{世界}]"),
    };

    /// <summary>In the colour that letters have.</summary>
    public static string OfLetters(string words) => Coloured(Violet, words);

    /// <summary>Only Simplified Chinese has one word for a team and an army; the others take that of the channel's button.</summary>
    static string TeamTag => Root.instance?.LanguageNum > Languages.Simplified ? "[{副本小队}]" : "[{队伍}]";

    /// <summary>With a gap in every language, as many a talk is English; the wide colon has its own.</summary>
    const string Colon = ": ";

    /// <summary>Nothing for a speaker without a union.</summary>
    public static string UnionTag(string union, string colour) => LordView.IsUnion(union) ? Coloured(colour, LordView.UnionInBrackets(union)) : "";

    static string Speaker(Chat_World chat)
    {
        string name = Text.Literal(chat.SpeakName);
        if (chat.Type != ChatChannel.Private)
            return Function.Gap + name + Colon;
        return Function.Gap + (chat.SpeakId == Player.Instance.UserId ? "{我}@" + name : name + "@{我}") + Colon;
    }

    static string Coloured(string colour, string words) => $"<color={colour}>{words}</color>";
}
