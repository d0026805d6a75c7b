/*
 * Builds the rows of channel talk and of the open conversation, and later adds translations to
 * them. InstantiateChatObj picks the list for a public line, while letters reach DrawLine through
 * ShowLetter. DrawLine copies a template, fills in the speaker and then the words or the link,
 * whose measured text sets the bubble and row through SizeBubble. Another player's words also get
 * a row name of their own, which goes out with the translation request and lets TranslateText find
 * the row again. OnShowing must have filled the channels first.
 */
namespace Marrowgate.Client;

// A line: head, name and a bubble as large as its words, and their translation.
public sealed partial class ChatPanel
{
    const float WidestBubble = 380, BubbleSides = 38, BubbleEnds = 26, LinkSides = 16, LowBubble = 56;
    const float LineWidth = 550, LowLine = 90, NameHeight = 30;

    /// <summary>Goes on from one opening to the next, so that a late translation finds no other line.</summary>
    static int lastLineId;

    public void InstantiateChatObj(Chat_World chat)
    {
        if (chat.Type == ChatChannel.System)
            return;
        // Array.Find gives a default tuple for a type that has no entry, so List is null and the
        // line lands in QY_Content.
        var list = Array.Find(channels, channel => channel.Page == chat.Type).List ?? QY_Content;
        list.Add(content => DrawLine(content, chat, $"{chat.Type}", chat.Type + "A"));
    }

    /// <summary>
    /// Gives null, before any template is copied, for content that is neither a link nor plain
    /// words.
    /// </summary>
    Node? DrawLine(Node content, Chat_World chat, string name, string idHead)
    {
        var link = ChatLink.IsOne(chat.ContentType) ? ChatLink.Read(chat.ContentType, chat.Content) : null;
        if (link is null && chat.ContentType != ChatContent.Words)
            return null;
        bool own = chat.SpeakId == Player.Instance.UserId;
        var line = skin.Need(own ? "Clone_MySelf" : "Clone_Other").Copy(content);
        (line.Name, line.Active) = (name, true);
        ShowSpeaker(line, chat, own);
        if (link is not null)
            ShowLink(line, chat.Type == ChatChannel.Private ? link : link with { Channel = chat.Type });
        else
            ShowWords(line, chat.Content);
        if (link is null && !own)
            OfferTranslation(line, RandomNameID(idHead), chat.Content);
        return line;
    }

    static void ShowSpeaker(Node line, Chat_World chat, bool own)
    {
        line.Need<Text>("Name").Content = ChatManange.UnionTag(chat.UnionName, "#009FE3FF") + Text.Literal(chat.SpeakName);
        line.Need<Image>("Head/Img").Sprite = $"Hero/HeadImg_Min/{chat.Head_Img}";
        var frame = Function.Instance.GetPropInfo(chat.Head_Box);
        line.Need("Head/HeadBox").Active = frame is not null;
        if (frame is not null)
            line.Need<Image>("Head/HeadBox").Sprite = "Prop/" + frame.icon;
        if (!own)
            line.Need<Button>("Head").Clicked += () => GameMgr.Instance.GetOtherPlayerInfo(chat.SpeakId);
    }

    static MixText WordsOf(Node line) => line.Need<MixText>("Bubble/Text");

    static void ShowWords(Node line, string typed)
    {
        WordsOf(line).Content = Function.Instance.ReplaceImg(Text.Literal(typed));
        FitWords(line);
    }

    static void FitWords(Node line)
    {
        var text = WordsOf(line);
        // Text 100.2 wide gives 101 + 38 = 139. Text 500 wide is held at 380, so it wraps at 342
        // and the bubble grows in height instead.
        float width = MathF.Min(WidestBubble, MathF.Ceiling(text.NaturalSize.X) + BubbleSides);
        SizeBubble(line, width, BubbleSides, text.Measure(new(width - BubbleSides, float.PositiveInfinity)).Y + BubbleEnds);
    }

    static void ShowLink(Node line, ChatLink link)
    {
        var text = WordsOf(line);
        link.ShowIn(text, link.Words + "\n");
        text.Align = Align.Centre;
        // Must come before the measuring, since the width and height below are taken from the text
        // as it then stands.
        Function.Instance.TranslateText(text);
        float width = Math.Clamp(MathF.Ceiling(text.NaturalSize.X) + LinkSides, PrederredWidth(link.Kind), WidestBubble);
        SizeBubble(line, width, LinkSides, MathF.Max(LowBubble, text.Measure(new(width - LinkSides, float.PositiveInfinity)).Y));
    }

    /// <summary>
    /// The least width of a link's bubble, 0 for any other language or without a Root. Keep it
    /// within WidestBubble: Math.Clamp throws when its minimum exceeds its maximum.
    /// </summary>
    static float PrederredWidth(int type) => (Root.instance?.LanguageNum, type == ChatContent.Troop) switch
    {
        (Languages.Simplified or Languages.Traditional, _) => 125,
        (Languages.English, var troop) => troop ? 150 : 180,
        (Languages.Japanese, var troop) => troop ? 175 : 195,
        (Languages.Korean, var troop) => troop ? 165 : 245,
        _ => 0,
    };

    static void SizeBubble(Node line, float width, float sides, float height)
    {
        // A bubble 100 high makes a row of 130; one of 56 or less gets 90.
        line.Size = new(LineWidth, height > LowBubble ? height + NameHeight : LowLine);
        line.Need("Bubble").Size = new(width, height);
        line.Need("Bubble/Text").Size = new(width - sides, height);
    }

    // ---- translation ----

    static string RandomNameID(string head) => $"{head}{Function.Instance.GetTimeStamp(DateTime.Now)}{++lastLineId:000}";

    static void OfferTranslation(Node line, string id, string typed)
    {
        // Replaces the name DrawLine gave, which all lines of a channel or speaker share.
        line.Name = id;
        var button = line.Need<Button>("Bubble/TranslateBtn");
        button.Node.Active = true;
        button.Clicked += () =>
        {
            AwaitReply("SCLogic_Translation", button);
            ThirdPartyMgr.Instance.GoogleTranslate(id, typed);
            Stage.Current.Focus = instance?.inputField;
        };
    }

    public void TranslateText(string id, string text)
    {
        // The answer brings only the id, so each list is searched. If the row is gone, nothing
        // happens.
        foreach (var list in channels.Select(channel => channel.List).Append(SL_Content))
            if (list.Content.Children.FirstOrDefault(line => line.Name == id) is { } line && line.Find("Bubble/TranslateBtn") is { Active: true } button)
                list.Follow(() =>
                {
                    // The hidden button also marks the row as done: a later answer with this id
                    // fails the Active test.
                    button.Active = false;
                    WordsOf(line).Content += "\n\n" + Function.Instance.ReplaceImg(Text.Literal(text));
                    FitWords(line);
                });
    }
}
