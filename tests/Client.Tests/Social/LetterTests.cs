/*
 * Tests conversations where timing decides: letters, replies and clicks cross each other, and the
 * words in the field must still go to the reader whom the player sees. OnServer or server.Game.Do
 * makes something happen on the server, game.HoldsReplies keeps back what the client would hear,
 * and habits.Answer or Silence changes or suppresses what the server says. Results are read from
 * the panels, from the client's singletons and from lord.Letters on the server's side.
 */
using Marrowgate.Engine;
using Channel = Marrowgate.Server.Channel;

namespace Marrowgate.Client.Tests;

/// <summary>Contacts and conversations, and whom the words in the field are for.</summary>
public sealed class LetterTests : ChatRun
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_letter_moves_no_contact_from_under_the_pointer_nor_from_where_it_is_going(bool isThere)
    {
        OpenChat();
        var rows = Chat.skin.Need("Contacts/List/Mask/Content").Children.Where(row => row.Active).ToList();
        var (first, last) = (rows[0], rows[^1]);
        var aimed = MiddleOf(first);
        stage.Move(isThere ? aimed : default);
        stage.Advance(1);
        OnServer(game => game.Letters.Send(game.InventedLords.Find(ulong.Parse(last.Name))!, lord, "War!"));
        // A contact with a new letter moves to the front, but not while the pointer rests on a
        // row. With the pointer elsewhere the writer's row has just moved up, and still a click at
        // the old place must choose the contact who stood there a moment ago.
        Assert.Equal(isThere, first.Index < last.Index);
        Click(aimed);
        Assert.Contains(Shown(first, "Name"), Reader);
        stage.Move(default);
        stage.Advance();
        stage.Advance();
        Assert.True(last.Index < first.Index);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lord_who_was_blocked_at_entry_is_a_contact_again_with_the_next_letter(bool isOwn)
    {
        // Taking Isolde off the client's list stands for her having been blocked at entry. A
        // letter in either direction must put her back.
        Data.Instance.linkmanList.RemoveAll(contact => contact.id == Isolde.Id);
        OnServer(game => game.Letters.Send(isOwn ? lord : Isolde, isOwn ? Isolde : lord, "Peace?"));
        OpenChat();
        OpenContact(Isolde);
        Assert.Equal("Peace?", Words(Lines("SL_Content")[^1]));
    }

    [Fact]
    public void A_contact_is_known_by_a_new_name_at_once()
    {
        OnServer(game =>
        {
            Isolde.Name = "Isolde Moor";
            game.Letters.ShowAnew(Isolde);
        });
        Assert.Contains(Data.Instance.linkmanList, contact => contact.name == "Isolde Moor");
    }

    [Fact]
    public void A_letter_from_a_profile_opens_its_conversation_and_the_answer_is_translated()
    {
        var stranger = server.Game.InventedLords.Find(1001)!;
        GameMgr.Instance.GetOtherPlayerInfo(stranger.Id);
        RoundTrip();
        Assert.Equal(Function.Instance.GetTramsWorld(Function.Instance.SelectName(stranger.Region)), Shown(Profile, "Area/Val"));
        Press(Profile.Need("SendMailBtn"));
        Say("Hail");
        Skip(10);
        Assert.Single(Lines("SL_Content"));
        Skip(TimeSpan.FromMinutes(30));
        var (sent, answer) = (Lines("SL_Content")[0], Lines("SL_Content")[1]);
        Assert.Equal((stranger.Id, "Hail"), (Chat.SelectChatPrivateId, Words(sent)));

        string english = Words(answer);
        // The translation goes below the original after an empty line, and the field has the
        // focus, so the player can go on writing. It is no letter of its own: after the restart
        // there are still two.
        Press(answer.Need("Bubble/TranslateBtn"));
        Assert.True(Chat.inputField.Focused);
        Assert.Equal($"{english}\n\n{Made.LanguageDic.Values.First(row => row.English_Text == english).Simplified_Text}", Words(answer));
        Restart();
        Assert.Equal(2, ChatManange.Instance.Chat_Private_Dic[stranger.Id].Count);
    }

    [Fact]
    public void A_conversation_asks_for_its_letters_once_though_the_answer_holds_unread_ones()
    {
        int asked = 0;
        // Answers a request for the conversation with one more unread letter. A client that asked
        // again because of unread letters would go round without end, so `asked` must stop at 1.
        habits.Answer("CSLogic_GetPrivateChatInfo", (_, _) => server.Game.Letters.Send(Isolde, lord, $"{++asked}"));
        OnServer(game => game.Letters.Send(Isolde, lord, "Peace?"));
        OpenChat();
        OpenContact(Isolde);
        OnServer(game => game.Letters.Send(Barnaby, lord, "War!"));
        bool HasDot(Server.Player contact) => Chat.skin.Need($"Contacts/List/Mask/Content/{contact.Id}/RedTip").Active;
        Assert.Equal((1, false, true), (asked, HasDot(Isolde), HasDot(Barnaby)));
    }

    [Fact]
    public void What_was_read_in_an_open_conversation_stays_read_and_a_history_that_comes_again_is_shown_once()
    {
        lord.Letters.Add(new() { From = Barnaby.Id, To = lord.Id, At = server.Game.Clock.Now.AddDays(1) });       // the machine's clock was set back
        OpenChat();
        OpenContact(Isolde);
        OnServer(game => game.Letters.Send(Isolde, lord, "Peace?"));
        Say("Never!");
        Skip(1);
        int letters = Lines("SL_Content").Count;
        // Enter brings the history a second time, and the lines on show must not double.
        if (!habits.Taken.HasFlag(Habit.OldLettersAnew))        // else they are new ones
            OnServer(game => game.Letters.Enter(lord));
        Assert.Equal(letters, Lines("SL_Content").Count);
        OnServer(game => game.Letters.Send(Barnaby, lord, "War!"));
        Wait(1);        // until a click is for the row that has moved there; the server's clock stands still
        OpenContact(Barnaby);
        Skip(1);
        Press(Chat.skin.Need("CloseBtn"));
        // The chat's end and a round trip come before the restart, so that word of what was read
        // can reach the server. IsRead is 1 for a contact with something new, despite its name, so
        // neither of the two may carry it afterwards.
        Until(() => ChatPanel.instance is null);
        RoundTrip();
        Restart();
        Assert.DoesNotContain(Data.Instance.linkmanList, contact => contact.IsRead == 1 && (contact.id == Isolde.Id || contact.id == Barnaby.Id));
    }

    [Fact]
    public void A_letter_is_new_until_it_has_been_seen()
    {
        OpenChat();
        OpenContact(Isolde);
        Tap(Chat.skin.Need("CloseBtn"));
        OnServer(game => game.Letters.Send(Isolde, lord, "Help!"));     // the chat is sliding away
        Until(() => ChatPanel.instance is null);
        Skip(1);        // a fresh letter wouldn't count as read yet, whatever the client says
        ChatPanel.Opened()!.CreatPrivateLetter(Barnaby.Id, Barnaby.Name);
        RoundTrip();
        Assert.Equal((false, true), (lord.Letters[^1].IsRead, Chat.skin.Need($"Contacts/List/Mask/Content/{Isolde.Id}/RedTip").Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_letter_that_crosses_an_answer_or_comes_as_one_leaves_stays_new(bool answers)
    {
        OpenChat();
        OpenContact(Isolde);
        OnServer(game => game.Letters.Send(Isolde, lord, "Peace?"));
        Skip(1);
        // From here on replies are held back, so "Or war?" lies with the server, unseen, when the
        // player answers or turns to Barnaby. Neither step may mark it as read along with
        // "Peace?".
        game.HoldsReplies = true;
        server.Game.Do(game => game.Letters.Send(Isolde, lord, "Or war?"));
        if (answers)
            Say("Peace!");
        else
            OpenContact(Barnaby);
        Assert.Equal([true, false], lord.Letters.FindAll(letter => letter.From == Isolde.Id).TakeLast(2).Select(letter => letter.IsRead));
    }

    /// <summary>
    /// The first try is refused, so the 500 letters return to the field; the second handler
    /// delivers them. With that the stranger has a conversation, where the same length is refused
    /// and stays in the field, while a letter to the union may have it.
    /// </summary>
    [Fact]
    public void A_letter_begun_in_a_profile_may_be_long_and_stays_so_when_it_comes_back()
    {
        string letter = new('a', 500);
        var stranger = server.Game.InventedLords.Find(1001)!;
        OpenChat();
        Chat.CreatPrivateLetter(stranger.Id, stranger.Name);
        habits.Answer("CSLogic_SendMail", (player, _) => player.Tip("{找不到收信人}"));
        Say(letter);
        habits.Answer("CSLogic_SendMail", (player, _) => server.Game.Letters.Send(player, stranger, letter));
        Panels.CloseOtherPanel();
        OpenChat();
        Assert.Equal(letter, Chat.inputField.Content);
        Press(Chat.skin.Need("SendBtn"));
        Assert.Equal(letter, Words(Lines("SL_Content")[^1]));

        Say(letter);
        Assert.Equal((letter, 1), (Chat.inputField.Content, Lines("SL_Content").Count));       // now it is talk
        Chat.CreatUnionLetter();
        Say(letter);
        Assert.Equal("", Chat.inputField.Content);
    }

    [Fact]
    public void Words_for_one_lord_reach_nobody_else_however_fast_they_are_written()
    {
        var stranger = server.Game.InventedLords.Find(1001)!;
        OpenChat();
        Press(Chat.skin.Need("WorldBtn"));
        Write("Good morning");
        Chat.CreatPrivateLetter(stranger.Id, stranger.Name);
        Write("Hi");
        game.HoldsReplies = true;
        var send = Chat.skin.Need("SendBtn");
        Tap(send);
        // A second click while the reply to "Hi" is still held back. The field is empty by then,
        // and the two letters found at the end show that this click sent nothing.
        Click(MiddleOf(send));
        // The stranger turns into a contact in the middle of a word: the "C" typed before must
        // still stand in the field when the rest follows.
        Write("C");
        RoundTrip();        // the stranger becomes a contact
        Write("an you help me?");
        Assert.Equal("Can you help me?", Chat.inputField.Content);
        foreach (var key in new[] { Key.SelectAll, Key.Delete, Key.Home })
            Chat.inputField.OnKey(key, false);
        Write("Meet me at dawn");
        Assert.Contains($"@{stranger.Name}", Reader);
        Click(MiddleOf(send));
        Press(Chat.skin.Need("WorldBtn"));
        Assert.Equal("Good morning", Chat.inputField.Content);
        Assert.Equal(["Hi", "Meet me at dawn"], lord.Letters.FindAll(letter => letter.To == stranger.Id).Select(letter => letter.Text));
        Assert.DoesNotContain(ChatManange.Instance.Chat_Worlds, line => line.SpeakId == lord.Id);
    }

    void Write(string words)
    {
        stage.Type(words);
        stage.Advance();
    }

    [Fact]
    public void A_late_answer_leaves_the_chosen_contact_open_and_after_a_letter_to_all_one_speaks_to_the_union()
    {
        OnServer(game => game.Unions.Admit(game.Unions.Of(lord) ?? game.Unions.Found(lord, "Elm"), game.Lords.All.First(other => game.Unions.Of(other) is null && other.IsInvented)));
        OpenChat();
        Chat.CreatPrivateLetter(Isolde.Id, Isolde.Name);
        game.HoldsReplies = true;
        Write("for Isolde");
        Tap(Chat.skin.Need("SendBtn"));
        // The reply to Isolde's letter is still due when Barnaby is chosen, and it must not lead
        // the player back to her.
        OpenContact(Barnaby);
        Say("for Barnaby");
        Assert.Equal([(Isolde.Id, "for Isolde"), (Barnaby.Id, "for Barnaby")], lord.Letters.TakeLast(2).Select(letter => (letter.To, letter.Text)));

        Chat.CreatUnionLetter();
        Say("for all");
        Say("Did you get it?");
        Assert.Equal("Did you get it?", Words(Lines("LM_Content")[^1]));
    }

    [Fact]
    public void Words_under_way_outlast_a_letter_a_closed_chat_and_news_of_a_contact_but_not_the_union_that_they_are_for()
    {
        OpenChat();
        Press(Chat.skin.Need("WorldBtn"));
        Write("Wait, ");
        Chat.CreatPrivateLetter(Isolde.Id, Isolde.Name);
        Press(Chat.skin.Need("SendBtn"));       // empty, so it isn't sent
        Panels.CloseOtherPanel();
        OpenChat();
        Assert.Contains($"@{Isolde.Name}", Reader);
        Chat.CreatPrivateLetter(12, "Nobody");
        Say("Are you there?");
        Assert.Equal("Are you there?", Chat.inputField.Content);       // refused

        Press(Chat.skin.Need("WorldBtn"));
        // Goes on after the "Wait, " that was left in this channel. Both parts must come back as
        // one text, though a letter comes in and the chat is closed in between.
        Write("I still need to");
        OnServer(game => game.Letters.Send(Isolde, lord, "Hi"));
        Panels.CloseOtherPanel();
        OpenChat();
        Assert.Equal(("Wait, I still need to", false), (Chat.inputField.Content, Chat.IsSendPrivateLetter));
        Press(Chat.skin.Need("SendBtn"));
        Panels.CloseOtherPanel();
        OpenChat();
        Assert.Equal("", Chat.inputField.Content);

        Press(Chat.skin.Need("AllianceBtn"));
        Write("Let us betray Iron Oath");
        // The number changes in the client alone, and OnOtherUnion makes the chat take note of it.
        // The last line of the test puts it back, so that client and server agree again.
        Player.Instance.UnionId++;
        Chat.OnOtherUnion();
        Assert.Equal("", Chat.inputField.Content);
        Player.Instance.UnionId--;
    }

    [Fact]
    public void Only_refused_words_come_back_whatever_else_is_said_meanwhile()
    {
        OpenChat();
        Press(Chat.skin.Need("WorldBtn"));
        game.HoldsReplies = true;
        server.Game.Do(_ => lord.Tip("{道具不足}"));
        for (int time = 0; time < 2; time++)        // the tip raises a doubt of the first, which has been heard when the second goes out
        {
            Write("Hi");
            stage.Press(Key.Enter);
            stage.Advance();
            game.AwaitServer();
            // Lets in what was held back one message at a time. The field must stay empty although
            // a tip that answers none of these words comes among them.
            SampleGame.LetOneCome();
            SampleGame.LetOneCome();
            Assert.Equal("", Chat.inputField.Content);
        }
        RoundTrip();
        Assert.Equal("", Chat.inputField.Content);

        // Isolde's public line comes before the refusal and must not be taken for the player's own
        // words being heard.
        habits.Answer("CSLogic_PublicChat", (player, _) =>
        {
            server.Game.Chat.Say(Isolde, Channel.World, "Good morning");
            player.Tip("{不能在这个频道发言}");
        });
        foreach (string refused in new[] { "Who sells iron?", "Anybody?" })
        {
            Say(refused);
            Assert.Equal(refused, Chat.inputField.Content);
        }
        game.HoldsReplies = true;
        Tap(Chat.skin.Need("SendBtn"));
        // New words are begun before the refusal arrives, so "Anybody?" must not overwrite them.
        // It waits until the field has been emptied and the channel is chosen again, and it
        // vanishes once the server does say it after all.
        Write("Well, ");
        RoundTrip();
        Assert.Equal("Well, ", Chat.inputField.Content);
        OpenContact(Isolde);
        Press(Chat.skin.Need("WorldBtn"));
        Chat.inputField.Content = "";
        OpenContact(Isolde);
        Press(Chat.skin.Need("WorldBtn"));
        Assert.Equal("Anybody?", Chat.inputField.Content);
        OnServer(game => game.Chat.Say(lord, Channel.World, "Anybody?"));       // it was only late
        Assert.Equal("", Chat.inputField.Content);
    }

    [Fact]
    public void Lost_words_wait_until_the_player_writes_to_the_same_readers_again()
    {
        OpenChat();
        Press(Chat.skin.Need("WorldBtn"));
        // Without this broadcast the player's words seem unheard, and LoseSent gives them up. They
        // were meant for the World channel, so a letter to Isolde must bring up neither them nor
        // the warning.
        habits.Silence("SCBroad_WorldChat");
        Say("Who sells iron?");
        ChatManange.Instance.Drafts.LoseSent();
        Panels.CloseOtherPanel();
        ChatPanel.Opened()!.CreatPrivateLetter(Isolde.Id, Isolde.Name);
        Pass(1);
        Assert.Equal(("", 0), (Chat.inputField.Content, Warnings()));
        Press(Chat.skin.Need("WorldBtn"));
        Assert.Equal(("Who sells iron?", 1), (Chat.inputField.Content, Warnings()));

        int Warnings() => Tips.Count(tip => tip.Contains("可能没有送达"));
    }

    [Fact]
    public void A_long_conversation_opens_at_its_end_and_stays_where_the_player_reads()
    {
        OnServer(game => Enumerable.Range(1, 2000).ToList().ForEach(number => game.Letters.Send(Isolde, lord, $"{number}")));
        OpenChat();
        OpenContact(Isolde);
        var scroll = Chat.skin.Need<Scroll>("Lists/SL_Content");
        int drawn = Lines("SL_Content").Count;
        Assert.Equal(("2000", 1), (Words(Lines("SL_Content")[^1]), MathF.Round(scroll.At.Y, 2)));
        Assert.InRange(drawn, 6, 50);

        // At the top older lines are added above, and a new letter comes in below. The line that
        // is being read must keep its place on the screen through both, within 1.
        scroll.At = default;
        var read = Lines("SL_Content")[0];
        float place = read.ToScreen(default).Y;
        OnServer(game => game.Letters.Send(Isolde, lord, "2001"));
        Assert.Equal(place, read.ToScreen(default).Y, 1f);
        // If 20 lines were drawn at first, the numbers run from 1961 to 2001: two lots of 20 old
        // letters and the new one.
        Assert.Equal(Enumerable.Range(2001 - 2 * drawn, 2 * drawn + 1).Select(number => $"{number}"), Lines("SL_Content").Select(Words));
    }
}
