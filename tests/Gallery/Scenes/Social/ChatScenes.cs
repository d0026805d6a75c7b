/*
 * Gallery scenes of chat, letters, sharing, the broadcast strip and other lords' profiles. Content
 * mostly comes from the local server: Talk and the letters go through Server.Game.Do and reach the
 * client as messages, while the windows are opened on the client. Neighbour is a lord of the
 * server, and Troop holds heroes of the client's player; the two sides each have their own Player
 * type. OpenConversation and LongConversation are public for use outside these scenes.
 */
using Marrowgate.Server;

namespace Marrowgate.Gallery;

/// <summary>Chat, sharing, the broadcast and the profiles of others.</summary>
sealed class ChatScenes : Scenes
{
    /// <summary>
    /// Names of nodes whose text may be cut in the picture without counting as a mistake.
    /// </summary>
    static readonly string[] Typed = ["Name"];

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("chat-world", () =>
        {
            Talk();
            ChatPanel.Opened()!.ChangeBtn(ChatChannel.World);
        }, rich: true) with { MayBeCut = Typed },
        InGame("chat-empty", () =>
        {
            ChatPanel.Opened()!.ChangeBtn(ChatChannel.Team);
            // Shown by switching the node on, without a press of its button.
            ChatPanel.instance!.skin.Need("FacePackage").Active = true;
        }),
        InGame("chat-letters", () =>
        {
            // The conversation is opened before the letter is sent, so the letter arrives in an
            // open window.
            OpenConversation();
            Server.Game.Do(game => game.Letters.Send(Lord, Neighbour, "Hail! 【1】 <b>{领主}</b> (12,34)"));
        }, rich: true),
        InGame("chat-letter-to-stranger", () =>
        {
            // The stranger is looked up on the server, but only the id and name are passed to the
            // client.
            var stranger = Server.Game.InventedLords.Find(1003)!;
            ChatPanel.Opened()!.CreatPrivateLetter(stranger.Id, stranger.Name);
            ChatPanel.instance!.inputField.Content = "Hail! Will you trade iron for stone with us this week?";
        }) with { MayBeCut = Typed },
        InGame("chat-letter-to-all", () => ChatPanel.Opened()!.CreatUnionLetter(), rich: true),
        InGame("chat-strip-broadcast", () =>
        {
            Talk();
            Server.Game.Do(game => game.Chat.Announce(Lord, "{招募到} " + game.Tables.HeroInfoDic.Values.First().name));
        }, 4, rich: true),
        InGame("chat-broadcast-over-window", () =>
        {
            // The window is opened first, so the announcement has to show above it.
            Show<MailPanel>();
            Server.Game.Do(game => game.Chat.Announce(Lord, "{招募到} " + game.Tables.HeroInfoDic.Values.First().name));
        }, 4, rich: true),
        InGame("chat-troop", () => Show<ShareTroopsPanel>(Troop, false), rich: true),
        InGame("chat-share", () =>
        {
            // The troop panel stays beneath the share panel, and it gets at most two heroes.
            Show<ShareTroopsPanel>(Troop.Take(2).ToList(), true);
            Show<SharePanel>(SharePanel.Troop, 1);
            SharePanel.instance!.skin.Need("ContactPage").Active = true;
        }, rich: true),
        InGame("chat-profile", () => GameMgr.Instance.GetOtherPlayerInfo(Neighbour.Id)),
        InGame("chat-profile-report", () =>
        {
            // The profile is made up here and handed to the panel, so no request to the server is
            // needed for it.
            Show<OtherPersonalInfoPanel>(new OtherPlayerInfo { OtherName = "Bo", OtherId = 100_002, TroopPower = 12_345_678, HeadIconNum = 3, HeadFrameNum = 6000 });
            OtherPersonalInfoPanel.instance!.skin.Need("ReportPage").Active = true;
        }),
    ];

    static Server.Player Neighbour => Server.Game.InventedLords.All[0];
    /// <summary>
    /// FindAll makes a new list on each read, so a panel that changes it leaves HeroList alone.
    /// </summary>
    static List<Hero> Troop => Client.Player.Instance.HeroList.FindAll(hero => hero.TroopsNum == 1);

    static void Talk() => Server.Game.Do(game =>
    {
        // Four kinds of line go to the same channel: a shared troop, small talk, a typed line with
        // face marks, and an invitation.
        game.Sharing.ShareTroop(Lord, 1, (int)Channel.World);
        game.SmallTalk.SpeakTo(Lord, Channel.World);
        game.Chat.Say(Lord, Channel.World, "GG 【2】【5】");
        // Doubled braces give single ones in the result, so the text keeps {房间号} as a key instead
        // of a value filled in here.
        game.Chat.Invite(Neighbour, Channel.World, 7, $"{game.Tables.LandFace(RoomRules.FirstRuin)!.LandFaceName} {{房间号}} 7");
    });

    public static void OpenConversation()
    {
        var chat = ChatPanel.Opened()!;
        // The contact's row is found by its node name, which is the neighbour's id, so the row
        // must exist once the chat is open.
        chat.ChatPrivateOnClick(chat.skin.Need($"Contacts/List/Mask/Content/{Neighbour.Id}"), Neighbour.Id);
    }

    /// <summary>So many letters from a neighbour have come, and the chat is shut.</summary>
    public static GalleryScene LongConversation(int letters) => InGame("long-conversation", () => Server.Game.Do(game =>
    {
        // The leading number makes each letter distinct, and the mark runs through 1 to 32: letter
        // 31 has 32, and letter 32 begins again at 1.
        for (int i = 0; i < letters; i++)
            game.Letters.Send(Neighbour, Lord, $"{i} {game.Replies.AnswerOf(Neighbour, Lord)} 【{i % 32 + 1}】");
    }));
}
