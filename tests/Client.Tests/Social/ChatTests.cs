using Marrowgate.Engine;
using Channel = Marrowgate.Server.Channel;

namespace Marrowgate.Client.Tests;

public sealed class ChatTests() : CityRun(rich: true)
{
    static ChatPanel Chat => ChatPanel.instance!;
    static Node Profile => OtherPersonalInfoPanel.instance!.skin;
    static List<Node> Strip => [.. MainPanel.instance!.chatParent.Children.Where(line => line.Active)];
    static List<Node> Lines(string list) => [.. Chat.skin.Need($"Lists/{list}/Mask/Content").Children];
    static string Words(Node line) => string.Concat(Shown(line, "Bubble/Text").Select(Text.Shown));

    /// <summary>To whom the words in the field will go, as the player sees it.</summary>
    static string Reader => Shown(Chat.skin, "Reader/Name");

    Server.Player Isolde => server.Game.InventedLords.All[0];
    Server.Player Barnaby => server.Game.InventedLords.All[1];

    void OpenChat() => Press(MainPanel.instance!.skin.Need("ChatTran/ChatBtn"));
    void OpenContact(Server.Player contact) => Press(Chat.skin.Need($"Contacts/List/Mask/Content/{contact.Id}"));

    void Say(string text)
    {
        Chat.inputField.Content = text;
        Press(Chat.skin.Need("SendBtn"));
    }

    void Follow(Node text)
    {
        var (min, max) = Assert.Single(text.Need<MixText>("").Links).Boxes[0];
        TapAt(text.ToScreen((min + max) / 2));
        RoundTrip();
    }

    [Fact]
    public void What_waited_at_entry_is_on_the_strip_which_keeps_the_nine_newest_lines()
    {
        Assert.NotEmpty(Strip);
        Assert.True(MainPanel.instance!.chatRedTip.Active);
        OnServer(game => Enumerable.Range(1, 12).ToList().ForEach(number => game.Chat.Say(Isolde, Channel.World, $"line {number}")));
        Assert.Equal(Enumerable.Range(4, 9).Select(number => $"line {number}"), Strip.Select(line => Shown(line).Split(": ")[^1]));
    }

    [Fact]
    public void A_click_on_a_line_of_the_strip_answers_it_though_others_push_it_away()
    {
        foreach (bool isLetter in new[] { true, false, true })
        {
            Speak(isLetter ? Isolde : Barnaby, isLetter);
            Wait(1);
            Press(Strip.Last());
            Assert.Equal(isLetter, Reader.Contains($"@{Isolde.Name}"));
            Panels.CloseOtherPanel();
        }

        foreach (var (isThere, isPressed) in new[] { (false, false), (true, false), (true, true) })
        {
            stage.Advance();
            var line = MiddleOf(Strip.Last());
            stage.Move(isThere ? line : default);
            Wait(1);
            if (isPressed)
                stage.Press(line);
            Speak(Barnaby, isLetter: true);
            if (!isPressed)
                stage.Press(line);
            stage.Release();
            stage.Advance();
            Assert.Contains($"@{Isolde.Name}", Reader);
            Panels.CloseOtherPanel();
            Speak(Isolde, isLetter: true);
        }
    }

    void Speak(Server.Player speaker, bool isLetter) => OnServer(game =>
    {
        if (isLetter)
            game.Letters.Send(speaker, lord, "Peace?");
        else
            game.Chat.Say(speaker, Channel.World, "Good morning");
    });

    [Fact]
    public void A_letter_moves_no_contact_from_under_the_pointer()
    {
        OpenChat();
        var rows = Chat.skin.Need("Contacts/List/Mask/Content").Children.Where(row => row.Active).ToList();
        var (first, last) = (rows[0], rows[^1]);
        stage.Move(MiddleOf(first));
        stage.Advance(1);
        OnServer(game => game.Letters.Send(game.InventedLords.Find(ulong.Parse(last.Name))!, lord, "War!"));
        Click(MiddleOf(first));
        Assert.Contains(Shown(first, "Name"), Reader);
        stage.Move(default);
        stage.Advance();
        stage.Advance();
        Assert.True(last.Index < first.Index);
    }

    [Fact]
    public void A_line_is_checked_sent_shown_as_typed_and_its_channel_remembered()
    {
        OpenChat();
        Press(Chat.skin.Need("AreaBtn"));
        foreach (string refused in new[] { " ", new('a', 121), "１２" })
        {
            Say(refused);
            Assert.Equal(refused, Chat.inputField.Content);
        }
        Say("<b>{世界}</b> (12,34)");
        Assert.Equal("<b>{世界}</b> (12,34)", Words(Assert.Single(Lines("QY_Content"))));
        Press(Chat.skin.Need("CloseBtn"));
        OpenChat();
        Assert.Single(Lines("QY_Content"));
    }

    [Fact]
    public void The_chat_slides_away_and_takes_no_new_letter_with_it()
    {
        OpenChat();
        Press(Chat.skin.Need("CloseBtn"));
        Assert.NotNull(ChatPanel.instance);
        OpenChat();
        Chat.CreatPrivateLetter(Isolde.Id, Isolde.Name);
        Pass(1);
        Assert.Contains($"@{Isolde.Name}", Reader);
        Press(Chat.skin.Need("CloseBtn"));
        Until(() => ChatPanel.instance is null);
    }

    [Fact]
    public void A_chat_that_another_screen_covers_comes_to_the_front_when_it_is_asked_for()
    {
        OpenChat();
        Panels.OpenPanel<MailPanel>();
        ChatPanel.Opened();
        Assert.True(Chat.skin.Index > MailPanel.instance!.skin.Index);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lord_who_was_blocked_at_entry_is_a_contact_again_with_the_next_letter(bool isOwn)
    {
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
    public void A_banner_without_its_animation_scrolls_all_the_same()
    {
        Provokes("龙骨动画报错");
        OnServer(game => game.Chat.Announce("news"));
        var banner = SystemBroadCS.instance!;
        banner.skin.Need("tanchuang").Destroy();
        banner.StartMove();
        Assert.Equal("news", Shown(banner.skin, "Mask/Text"));
    }

    [Theory]
    [InlineData(null, "Alda Ashby", "Iron Oath")]
    [InlineData("zh-TW", "青崖客", "鐵誓盟")]
    [InlineData("ja", "霧島弥七", "鉄の誓い")]
    [InlineData("ko", "달빛나그네", "강철맹세")]
    public void Invented_lords_speak_the_language_of_the_player_inside_whose_program_they_live(string? language, string name, string union)
    {
        server.Game.Setup = server.Game.Setup with { PlayersLanguage = language is null ? null : () => language };
        OnServer(game => game.SmallTalk.SpeakTo(lord, Channel.World));
        string heard = ChatManange.Instance.Chat_Worlds[^1].Content;
        Assert.Contains(Made.LanguageDic.Where(text => text.Key.StartsWith("talk.")), text => heard == language switch
        {
            "zh-TW" => text.Value.Traditional_Text,
            "ja" => text.Value.Japanese_Text,
            "ko" => text.Value.Korean_Text,
            _ => text.Value.English_Text,
        });
        if (!habits.Taken.HasFlag(Habit.OddNames))
            Assert.Equal((name, union), (server.Game.InventedLords.Find(1001)!.Name, server.Game.World.Unions[0].Name));
        Assert.Equal(server.Game.InventedLords.All.Count, server.Game.InventedLords.All.DistinctBy(lord => lord.Name).Count());
    }

    [Fact]
    public void World_chat_goes_on_where_it_stopped_and_says_nothing_twice_in_two_hours()
    {
        static List<string> Heard() => [.. ChatManange.Instance.Chat_Worlds.Where(line => line.SpeakId != Player.Instance.UserId).Select(line => line.Content)];
        OnServer(_ => lord.ShieldsChat = false);
        int before = Heard().Count;
        for (int minute = 0; minute < 240; minute++)
            Skip(30);
        var heard = Heard();
        Assert.InRange(heard.Count - before, 40, 150);
        Assert.Distinct(heard);

        Restart();
        Assert.Equal(heard.TakeLast(5), Heard().TakeLast(5));
        Skip(TimeSpan.FromHours(8));
        Reconnect();
        Assert.Distinct(Heard().TakeLast(15));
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
        OpenChat();
        OpenContact(Isolde);
        OnServer(game => game.Letters.Send(Isolde, lord, "Peace?"));
        int letters = Lines("SL_Content").Count;
        if (!habits.Taken.HasFlag(Habit.OldLettersAnew))        // else they are new ones
            OnServer(game => game.Letters.Enter(lord));
        Assert.Equal(letters, Lines("SL_Content").Count);
        OpenContact(Barnaby);
        OnServer(game => game.Letters.Send(Barnaby, lord, "War!"));
        Press(Chat.skin.Need("CloseBtn"));
        Until(() => ChatPanel.instance is null);
        RoundTrip();
        Restart();
        Assert.DoesNotContain(Data.Instance.linkmanList, contact => contact.IsRead == 1 && (contact.id == Isolde.Id || contact.id == Barnaby.Id));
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
        Click(MiddleOf(send));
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
            SampleGame.LetOneCome();
            SampleGame.LetOneCome();
            Assert.Equal("", Chat.inputField.Content);
        }
        RoundTrip();
        Assert.Equal("", Chat.inputField.Content);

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
    public void The_faces_fold_with_a_press_elsewhere()
    {
        OpenChat();
        var faces = Chat.skin.Need("FacePackage");
        foreach (string button in new[] { "FaceBtn", "FaceBtn", "FaceBtn", "InputField" })
        {
            bool shown = faces.Active;
            Tap(Chat.skin.Need(button));
            Assert.Equal(!shown, faces.Active);
        }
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

        scroll.At = default;
        var read = Lines("SL_Content")[0];
        float place = read.ToScreen(default).Y;
        OnServer(game => game.Letters.Send(Isolde, lord, "2001"));
        Assert.Equal(place, read.ToScreen(default).Y, 1f);
        Assert.Equal(Enumerable.Range(2001 - 2 * drawn, 2 * drawn + 1).Select(number => $"{number}"), Lines("SL_Content").Select(Words));
    }

    [Fact]
    public void A_shared_troop_opens_from_the_strip_and_after_a_restart_from_its_letter_as_it_was()
    {
        var troop = Player.Instance.HeroList.FindAll(hero => hero.TroopsNum == 1);
        Panels.OpenPanel<ShareTroopsPanel>("", troop, true);
        Press(ShareTroopsPanel.instance!.skin.Need("SendBtn"));
        var share = SharePanel.instance!.skin;
        Press(share.Need("Channels/ContactBtn"));
        Press(share.Need($"ContactPage/Recent/List/Mask/Content/{Isolde.Id}"));
        Press(share.Need("ContactPage/SendBtn"));
        Assert.Null(ShareTroopsPanel.instance);
        Follow(Strip[^1]);
        Assert.False(ShareTroopsPanel.instance!.skin.Need("SendBtn").Active);

        OnServer(_ => lord.Heroes.ForEach(hero => hero.HeroLv++));
        Restart();
        OpenChat();
        OpenContact(Isolde);
        Follow(Lines("SL_Content")[^1].Need("Bubble/Text"));
        Assert.Equal(troop.Select(hero => hero.HeroLv), ((List<Hero>)ShareTroopsPanel.instance!.args[0]).Select(hero => hero.HeroLv));
    }

    [Theory]
    [InlineData("WorldBtn", Channel.World)]
    [InlineData("UnionBtn", Channel.Union)]
    public void A_battle_is_shared_in_the_channel_that_is_chosen(string button, Channel channel)
    {
        Panels.OpenPanel<SharePanel>("", SharePanel.Battle, lord.Battles[1].Id);
        Press(SharePanel.instance!.skin.Need($"Channels/{button}"));
        Assert.Equal(channel, lord.Shares[^1].Circle!.Channel);
    }

    [Fact]
    public void A_battle_is_shared_with_an_ally_and_an_invitation_asks_for_its_room()
    {
        OnServer(game => game.Unions.Admit(game.Unions.Of(lord) ?? game.Unions.Found(lord, "Elm"), game.Lords.All.First(other => game.Unions.Of(other) is null && other.IsInvented)));
        Panels.OpenPanel<SharePanel>("", SharePanel.Battle, lord.Battles[1].Id);
        var share = SharePanel.instance!.skin;
        Press(share.Need("Channels/ContactBtn"));
        Press(share.Need($"ContactPage/Recent/List/Mask/Content/{Isolde.Id}"));
        Press(share.Need("ContactPage/UnionBtn"));
        Assert.False(share.Need<Button>("ContactPage/SendBtn").Interactable);      // nobody is chosen here
        var ally = share.Need("ContactPage/Union/List/Mask/Content").Children.First(row => row.Active);
        Press(ally);
        Press(share.Need("ContactPage/SendBtn"));
        Assert.Equal((lord.Battles[1].Id, ally.Name), (lord.Shares[^1].Battle!.Id, $"{lord.Shares[^1].Contact}"));

        var asked = new List<string>();
        server.Game.Requests.Heard += asked.Add;
        OnServer(game => game.Chat.Invite(Isolde, Channel.World, 7, "at (1,2)"));
        Follow(Strip[^1]);
        Assert.Contains("CSLogic_JoinFBTeam", asked);
    }

    [Fact]
    public void From_a_line_a_lord_is_blocked_reported_unblocked_and_visited()
    {
        OpenChat();
        Press(Chat.skin.Need("WorldBtn"));
        OnServer(game => game.Chat.Say(Isolde, Channel.World, "heard"));
        Press(Lines("SJ_Content")[^1].Need("Head"));
        Press(Profile.Need("ShieldBtn"));
        OnServer(game => game.Chat.Say(Isolde, Channel.World, "unheard"));
        OnServer(game => game.Letters.Send(Isolde, lord, "unread"));
        Assert.Equal("heard", Words(Lines("SJ_Content")[^1]));
        Assert.DoesNotContain(ChatManange.Instance.Chat_Private_Dic.Values.SelectMany(letters => letters), letter => letter.Content == "unread");

        var notes = new List<string>();
        server.Game.Note = notes.Add;
        foreach (string control in new[] { "ReportBtn", "ReportPage/YesBtn", "ReportPage/Toggle3", "ReportPage/YesBtn", "ShieldBtn" })
            Press(Profile.Need(control));
        Assert.EndsWith($"{Isolde.Id} for cheating", Assert.Single(notes));
        Assert.False(Settings.Has("ShieldList"));

        Press(Profile.Need("LookBuildBtn"));
        Until(() => OtherPlayerCityPanel.instance is { IsDrawn: true });
        Assert.Null(ChatPanel.instance);
    }

    [Fact]
    public void Broadcasts_scroll_in_turn_and_name_nobody_who_hides()
    {
        OnServer(game =>
        {
            game.Chat.Announce(lord, "won");
            lord.HidesName = true;
            game.Chat.Announce(lord, "lost");
        });
        var seen = new List<string>();
        for (int frame = 0; frame < 2000 && SystemBroadCS.instance is { } banner; frame++, stage.Advance())
            seen.Add(Shown(banner.skin, "Mask/Text"));
        Assert.Equal(["", "Ada won", "一位城主 lost"], seen.Distinct());
        Assert.Null(SystemBroadCS.instance);
    }

    [Fact]
    public void A_broadcast_leaves_the_titles_of_windows_free()
    {
        OnServer(game => game.Chat.Announce("news"));
        var banner = SystemBroadCS.instance!.skin;
        Assert.False(IsLow());
        PanelMgr.instance.OpenPanel<MailPanel>();
        Assert.True(IsLow());
        MailPanel.instance!.Close();
        Assert.False(IsLow());

        bool IsLow()
        {
            stage.Advance();
            stage.Advance();
            return banner.ToScreen(default).Y < 30;
        }
    }
}
