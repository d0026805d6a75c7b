/*
 * Drives the chat of a running client from both ends: OnServer makes lords speak, write or
 * announce, and the test then presses what a player would and reads what the panels show. Speak
 * brings one line to the strip; ComeBack closes the chat, lets a public line arrive and presses
 * it. State lives in singletons such as ChatManange.Instance and in the `server`, `stage` and
 * `habits` of the base class, so the order of steps within a test matters.
 */
using Marrowgate.Engine;
using Channel = Marrowgate.Server.Channel;

namespace Marrowgate.Client.Tests;

/// <summary>The channels, the strip, what is shared, and broadcasts.</summary>
public sealed class ChatTests : ChatRun
{
    [Fact]
    public void What_waited_at_entry_is_on_the_strip_which_keeps_the_nine_newest_lines()
    {
        Assert.NotEmpty(Strip);
        Assert.True(MainPanel.instance!.chatRedTip.Active);
        OnServer(game => Enumerable.Range(1, 12).ToList().ForEach(number => game.Chat.Say(Isolde, Channel.World, $"line {number}")));
        // Of the 12 lines, 4 to 12 remain. The part before the last ": " is cut off, since a line
        // names its speaker too.
        Assert.Equal(Enumerable.Range(4, 9).Select(number => $"line {number}"), Strip.Select(line => Shown(line).Split(": ")[^1]));

        OnServer(game => game.Chat.Say(Isolde, Channel.World, new('m', 120)));
        // Whatever of a 120-letter line doesn't fit must stick out at the other end: its Max.Y
        // edge has to meet the view's.
        var view = Strip[0].Parent!.Parent!;
        Assert.Equal(view.RootBounds().Max.Y, Strip[^1].RootBounds().Max.Y, tolerance: 0.5f);      // who says it
        string[] words = [new string('m', 20) + "【5】", "short", "shorter"];
        foreach (var (text, lines) in words.Zip([1, 1, 2]))     // a long one has the strip to itself, and so has the next; then two stand there, uncut
        {
            OnServer(game => game.Chat.Say(Isolde, Channel.World, text));
            Assert.Equal(view.Height, Strip.TakeLast(lines).Sum(line => line.Height), tolerance: 0.5f);
        }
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

        // Three ways in which Barnaby's letter can overtake a click: the pointer is elsewhere,
        // rests on the line, or has its button down already. `line` is the place where Isolde's
        // letter stood before his came, and the answer must go to her though his may stand there
        // by then.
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
            // Puts a letter of Isolde's at the end of the strip again, as the next round aims at
            // it.
            Speak(Isolde, isLetter: true);
        }
    }

    /// <summary>
    /// Tries in turn what may be waiting: unsent words, words given up as lost, nothing, an unread
    /// letter in the conversation that was open, and nothing again. The line that is pressed was
    /// said in the World channel, so "世界" as the reader means that nothing waited.
    /// </summary>
    [Fact]
    public void A_click_on_a_public_line_comes_back_to_what_waits_in_the_chat_and_only_else_leads_to_its_channel()
    {
        const string plan = "Meet at the pass at noon";
        OpenChat();
        Press(Chat.skin.Need("AllianceBtn"));
        stage.Type(plan);
        ComeBack();
        Assert.Equal((true, plan), (Reader.Contains("联盟"), Chat.inputField.Content));

        // This handler does nothing, so the words are neither heard nor refused. LoseSent then
        // gives them up, and they must be back in the field for the union.
        habits.Answer("CSLogic_PublicChat", (_, _) => { });
        Press(Chat.skin.Need("SendBtn"));
        ChatManange.Instance.Drafts.LoseSent();
        ComeBack();
        Assert.Equal((true, plan), (Reader.Contains("联盟"), Chat.inputField.Content));

        Chat.inputField.Content = "";
        ComeBack();
        Assert.Contains("世界", Reader);

        OpenContact(Isolde);
        ComeBack(() => Speak(Isolde, isLetter: true));
        Assert.Contains($"@{Isolde.Name}", Reader);
        ComeBack();
        Assert.Contains("世界", Reader);
    }

    void ComeBack(Action? meanwhile = null)
    {
        stage.Advance();
        Panels.CloseOtherPanel();
        meanwhile?.Invoke();
        Speak(Barnaby, isLetter: false);
        Wait(1);
        Press(Strip.Last());
    }

    void Speak(Server.Player speaker, bool isLetter) => OnServer(game =>
    {
        if (isLetter)
            game.Letters.Send(speaker, lord, "Peace?");
        else
            game.Chat.Say(speaker, Channel.World, "Good morning");
    });

    [Fact]
    public void A_line_is_checked_sent_shown_as_typed_and_its_channel_remembered()
    {
        OpenChat();
        Press(Chat.skin.Need("AreaBtn"));
        // Refused text stays in the field. The list holds a single line after the good text below,
        // so none of these three got through.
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
    public void What_was_said_in_the_old_union_does_not_stand_in_the_new_one()
    {
        OnServer(game => game.Chat.Say(lord, Channel.Union, "Farewell"));
        OpenChat();
        Press(Chat.skin.Need("AllianceBtn"));
        // The nodes are kept, not just their words, so that the comparison after the dissolution
        // can tell a list left alone from one drawn again with the same text.
        var lines = Lines("LM_Content");
        OnServer(game => game.Unions.Dissolve(game.Unions.Of(lord)!));
        Assert.Contains("Farewell", lines.Select(Words));
        Assert.Equal(lines, Lines("LM_Content"));       // not drawn anew: who reads there stays at their line, with its translation

        OnServer(game =>
        {
            game.Unions.Admit(game.Unions.All[0], lord);
            game.Chat.Say(lord, Channel.Union, "Hail");
        });
        Assert.Equal(["Hail"], Lines("LM_Content").Select(Words));
        Press(Chat.skin.Need("CloseBtn"));
        OpenChat();
        Assert.Equal(["Hail"], Lines("LM_Content").Select(Words));
    }

    [Fact]
    public void The_chat_slides_away_and_takes_no_new_letter_with_it()
    {
        OpenChat();
        Press(Chat.skin.Need("CloseBtn"));
        // The instance outlives the press while the chat slides out. Opened again in that time, it
        // must still be there after Pass(1), with the letter to Isolde that was begun meanwhile.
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
        // The mail was opened later and lies over the chat; Opened must raise the chat, which
        // shows in its greater Index.
        ChatPanel.Opened();
        Assert.True(Chat.skin.Index > MailPanel.instance!.skin.Index);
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
        // With null no language is given, and the talk must then be English, the last arm of the
        // switch below.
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
        // 240 skips of 30 come to 7,200, in seconds the two hours of the test's name. Between 40
        // and 150 lines in that time means one every 48 to 180 seconds on average.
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
    public void The_faces_fold_with_a_press_elsewhere()
    {
        OpenChat();
        var faces = Chat.skin.Need("FacePackage");
        // Each press must turn the faces over. Folded at first, they are shown, hidden and shown
        // by three presses on FaceBtn, so the press on InputField finds them open and folds them.
        foreach (string button in new[] { "FaceBtn", "FaceBtn", "FaceBtn", "InputField" })
        {
            bool shown = faces.Active;
            Tap(Chat.skin.Need(button));
            Assert.Equal(!shown, faces.Active);
        }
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

        // The heroes gain a level after the sharing. A panel that looked them up anew would show
        // one level more than `troop`, which was taken before.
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
        // Makes sure that there is an ally to choose: the lord's union, or "Elm" if there is none
        // yet, takes in the first invented lord without a union.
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
        // Heard passes on the names of requests, which is how the test sees that the link asks to
        // join. Follow accepts just one link in a text, so "at (1,2)" must not become a second
        // one.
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
        Assert.Contains(Tips, tip => tip.Contains("已屏蔽"));
        OnServer(game => game.Chat.Say(Isolde, Channel.World, "unheard"));
        OnServer(game => game.Letters.Send(Isolde, lord, "unread"));
        Assert.Equal("heard", Words(Lines("SJ_Content")[^1]));
        Assert.DoesNotContain(ChatManange.Instance.Chat_Private_Dic.Values.SelectMany(letters => letters), letter => letter.Content == "unread");

        var notes = new List<string>();
        server.Game.Note = notes.Add;
        // The first YesBtn comes before a reason is chosen and must report nothing, or Single
        // would find two notes. Toggle3 is the reason that ends up as "cheating". The last press
        // on ShieldBtn lifts the block, so no ShieldList may stay in the settings.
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
            // Changed between two announcements that are made in one go. The first must still
            // carry the name, so the name is settled when the news is announced, not when it is
            // shown.
            lord.HidesName = true;
            game.Chat.Announce(lord, "lost");
        });
        var seen = new List<string>();
        // Notes the text of each frame until the banner is gone. The 2,000 frames are a limit in
        // case it stays, which the last assertion would then report. Distinct reduces the frames
        // to the texts in turn, beginning with the empty one.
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

        // Lets two frames pass before it measures, so that the banner can react to the window. Low
        // means less than 30 in screen coordinates.
        bool IsLow()
        {
            stage.Advance();
            stage.Advance();
            return banner.ToScreen(default).Y < 30;
        }
    }
}
