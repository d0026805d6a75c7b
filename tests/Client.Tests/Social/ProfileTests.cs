/*
 * Tests the personal page of a new lord who has no union: name, picture, frame, settings, gift
 * code, stamina, rankings and likes. Tests of the screen call Open and then Press, which waits for
 * the server's answer after each tap; others send the request directly, to pass by the buttons or
 * to have no screen open. The outcome is read from the server's lord, from the client's Player or
 * from the texts shown. The lord starts with 500 rubies, picture 1 and frame 6000, on which
 * several sums rest.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

public sealed class ProfileTests() : HudRun(rich: false)
{
    static Node Skin => PersonalInfoPanel.instance!.skin;
    static Node Heads => HeadSelectPanel.instance!.skin;
    static List<Node> Rows(Node skin, string list) => [.. skin.Need($"{list}/Content").Children.Where(row => row.Active)];

    protected override void Press(Node node)
    {
        Tap(node);
        RoundTrip();
        Wait(0.3f);
    }

    void Press(string path) => Press(Skin.Need(path));
    void Open() => Press(Hud.skin.Need("HeadTran/HeadImg"));

    void Enter(string field, string text, string button)
    {
        Skin.Need<Input>(field).Content = text;
        Press(button);
    }

    [Fact]
    public void Name_head_frame_and_settings_are_found_again_after_a_restart()
    {
        Open();
        Press("InfoPage/ModifyBtn");
        // None of these names is accepted, and the panel stays open after each, so the next can be
        // entered at once. The valid name that follows is stored without the spaces around it.
        foreach (string refused in new[] { "", "12345", "isolde fen", "{升级}" })
            Enter("ChangeNamePanel/Name", refused, "ChangeNamePanel/YesBtn");
        Assert.Equal(("Ada", true), (lord.Name, Skin.Need("ChangeNamePanel").Active));
        Enter("ChangeNamePanel/Name", " Berit ", "ChangeNamePanel/YesBtn");

        Press("InfoPage/ChangeHeadBtn");
        Press(Rows(Heads, "Grid")[^1]);
        Press(Heads.Need("UseBtn"));
        Press(Heads.Need("Tabs/HeadFrameBtn"));
        Press(Rows(Heads, "Grid")[1]);
        Ask("CSLogic_GetHeadImgInfo");      // to hear the list again leaves the choice as it is
        Press(Heads.Need("BuyBtn"));
        Press(Heads.Need("UseBtn"));
        Assert.Equal("Prop/m_6001", Hud.skin.Need<Image>("HeadTran/HeadImg/HeadBox").Sprite);
        Press(Heads.Need("CloseBtn"));

        Press("Rail/SettingBtn");
        Press("SettingPage/SetObj3/Switch");
        (Skin.Need<Slider>("SettingPage/Music").Value, Skin.Need<Slider>("SettingPage/Sounds").Value) = (-5, -2);
        Press("SettingPage/Language/Toggle4");
        // Declining must set the toggle back to the language in use, and setting it back must not
        // raise the question again.
        Answer(yes: false);
        Assert.True(Skin.Need<Toggle>($"SettingPage/Language/Toggle{Root.instance.LanguageNum}").On);
        Assert.Null(TipssPanel.instance);

        Restart();      // with the settings still open, as when the window is closed over them
        Open();
        var me = Player.Instance;
        // The last picture in the grid is the hero with the highest number, and the frame in row 1
        // is 6001. Rubies went from 500 to 300, so everything done here cost 200.
        Assert.Equal(("Berit", lord.Heroes.Max(hero => hero.HeroNum), 6001, 300), (me.PlayerName, me.HeadImgNum, me.HeadBoxNum, lord.Rubine));
        Assert.Equal([false, false, true], Enumerable.Range(1, 3).Select(row => Skin.Need<Toggle>($"SettingPage/SetObj{row}/Switch").On));
        Assert.Equal((-5, -2), (Skin.Need<Slider>("SettingPage/Music").Value, Skin.Need<Slider>("SettingPage/Sounds").Value));
        Assert.Equal(0, Settings.Get("LanguageNum", 0));
    }

    /// <summary>
    /// The requests go past the screen, so the server itself has to refuse them. Frame 6001 can be
    /// bought, but here it is put on without being paid for, and 6000 is the frame already worn.
    /// Each refusal leaves the records untouched and tells the player something.
    /// </summary>
    [Theory]
    [InlineData("CSLogic_ChangeHeadImg", 2001)]
    [InlineData("CSLogic_ChangeHeadBox", 6001)]
    [InlineData("CSLogic_BuyHeadBox", 6000)]
    [InlineData("CSLogic_BuyHeadBox", 6011)]
    [InlineData("CSLogic_BuyHeadBox", 1412)]
    public void What_is_not_owned_or_not_paid_is_refused(string request, int number)
    {
        GameMgr.Ask(request, number);
        RoundTrip();
        Assert.Equal((1, 6000, 500, 0), (lord.HeadPicture, lord.HeadFrame, lord.Rubine, lord.BoughtFrames.Count));
        Assert.NotEmpty(Tips);
    }

    [Fact]
    public void The_gift_code_pays_once()
    {
        Open();
        foreach (string code in new[] { "wrong", Profiles.GiftCode.ToLowerInvariant(), Profiles.GiftCode })
        {
            Enter("InfoPage/Redeem/Code", code, "InfoPage/Redeem/ExchangeBtn");
            GetPropPanel.instance?.Close();
        }
        // 500 and one payment of 200. The code is entered in small letters and then as it is
        // written, and just one of the two may pay.
        Assert.Equal(700, lord.Rubine);
    }

    [Fact]
    public void The_stamina_line_follows_what_is_eaten()
    {
        server.Game.Do(game =>
        {
            Props.Change(lord, 1414, 1);
            // The item is added to the record first and then sent with the bag, since the panel
            // opened below needs a row for it.
            game.Props.Enter(lord);
        });
        Open();
        Press("InfoPage/InfoList/MovePower/VitPlusBtn");
        Press(PropRow.Find(VitPropUsingPanel.instance!.skin.Need("List/Viewport/Content"), 1414)!.Node.Need("UseBtn"));
        // Stamina from an item may rise above the maximum of 100.
        Assert.Equal("150/100", Shown(Skin, "InfoPage/InfoList/MovePower/Value"));
    }

    /// <summary>
    /// The server can refuse with a plain tip or with the reply SCSwitchAccount carrying 1. The
    /// client has to release the buttons in both cases, or the player couldn't try again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_refused_switch_of_accounts_frees_both_buttons(bool byTip)
    {
        habits.Answer("CSLogic_ChangeID", (player, _) =>
        {
            var refusal = new ProtocolBytes("SCSwitchAccount");
            refusal.AddInt(1);
            if (byTip)
                player.Tip("{操作频繁}");
            else
                player.Send(refusal);
        });
        Open();
        Press("Rail/SettingBtn");
        var buttons = new[] { "ChangeLoginBtn", "QuitBtn" }.Select(name => Skin.Need<Button>($"SettingPage/{name}")).ToList();
        Press(buttons[0].Node);
        Assert.All(buttons, button => Assert.True(button.Interactable));
    }

    [Fact]
    public void Rankings_lose_no_row_and_lead_into_a_city()
    {
        Open();
        Press("Rail/RankPageBtn");
        Press("RankPage/UnionBoomValue/RankBtn");
        var list = RankListPanel.instance!.skin;
        // Each union has a row. The lord belongs to none, so their own rank is a dash.
        Assert.Equal((server.Game.Unions.All.Count, "-"), (Rows(list, "RankList").Count, Shown(list, "SelfRankObj/RankText")));
        Press(list.Need("CloseBtn"));

        Press("RankPage/CultureValue/RankBtn");
        // The panel was closed and opened anew, so its skin has to be fetched again.
        list = RankListPanel.instance!.skin;
        // The lord counts too, being equal to themselves: with 120 others at or above their
        // culture the rank is 121. The list ends at 100 rows, but the own rank is still told.
        Assert.Equal($"{server.Game.Lords.All.Count(other => other.Culture >= lord.Culture)}", Shown(list, "SelfRankObj/RankText"));
        Assert.Equal(100, Rows(list, "RankList").Count);
        Press(Rows(list, "RankList")[0].Need("Head"));
        Press(OtherPersonalInfoPanel.instance!.skin.Need("LookBuildBtn"));
        Assert.NotNull(OtherPlayerCityPanel.instance);
        Assert.True(RankListPanel.instance is null && PersonalInfoPanel.instance is null);
    }

    [Fact]
    public void The_most_liked_city_is_listed_once_and_rewarded_each_day()
    {
        // Fifty likes from one absent lord put this city first. Single below fails if it is listed
        // twice.
        server.Game.Do(_ => lord.PraisedBy.AddRange(Enumerable.Repeat(InventedLords.Absentee, 50)));
        Open();
        Press("Rail/RankPageBtn");
        Press("RankPage/ActiveValue/RankBtn");
        var list = ActiveRankPanel.instance!.skin;
        var own = Rows(list, "RankList").Single(row => Shown(row, "Name") == "Ada");
        Assert.Equal(("1", $"{lord.PraisedBy.Count}"), (Shown(own, "RankText"), Shown(own, "Likes")));
        // Four steps of twelve hours make two days and must bring two rewards, not one for each
        // step.
        for (int half = 0; half < 4; half++)
            server.Game.Skip(TimeSpan.FromHours(12));
        Assert.Equal(2, lord.Mails.Count(mail => mail.Text == "{mail.likes}"));
    }

    /// <summary>
    /// Three lords are liked each day and two of them like back, so the count is 2 after the first
    /// day and 12 after the sixth.
    /// </summary>
    [Fact]
    public void Two_likes_a_day_are_returned_so_that_a_lord_alone_wins_the_reward()
    {
        for (int day = 1; day <= 6; day++)
        {
            foreach (var other in server.Game.InventedLords.All.Take(3))
                GameMgr.AskAbout("CSLogic_AddActive", other.Id);
            RoundTrip();
            Assert.Equal(2 * day, lord.PraisedBy.Count);
            server.Game.Skip(TimeSpan.FromDays(1));
        }
        Assert.Contains(lord.Mails, mail => mail.Text == "{mail.likes}");
    }

    [Fact]
    public void In_audit_mode_no_language_can_be_chosen()
    {
        // Set before the page is opened, as the page is checked right after opening.
        Root.instance.IsAudit = true;
        Open();
        Assert.False(Skin.Need("SettingPage/Language").Active);
    }

    [Fact]
    public void A_head_and_a_name_are_taken_over_though_their_screens_are_closed_before_the_answer()
    {
        Ask("CSLogic_ChangeHeadImg", lord.Heroes[0].HeroNum);
        GameMgr.Ask("CSLogic_ChangePlayerName", "Berit");
        RoundTrip();
        Assert.Equal(("Berit", lord.Heroes[0].HeroNum), (Me.PlayerName, Me.HeadImgNum));
    }

    [Fact]
    public void Who_shields_the_chat_hears_no_channel_but_still_gets_letters()
    {
        var isolde = server.Game.InventedLords.All[0];
        Open();
        Press("Rail/SettingBtn");
        Press("SettingPage/SetObj1/Switch");
        // The public line is said before the letter. Once the letter has arrived, the line would
        // have arrived as well if it had been sent to this lord.
        OnServer(game =>
        {
            game.Chat.Say(isolde, Channel.World, "unheard");
            game.Letters.Send(isolde, lord, "read");
        });
        Assert.DoesNotContain(ChatManange.Instance.Chat_Worlds, line => line.Content == "unheard");
        Assert.Equal("read", ChatManange.Instance.Chat_Private_Dic[isolde.Id][^1].Content);
    }

    [Fact]
    public void No_union_invites_who_shields_invitations()
    {
        GameMgr.Ask("CSLogic_ShieldingUnionInvitInfo", 1);
        RoundTrip();
        // EnterAs makes lord another one, so the number of the shielded lord is kept first.
        ulong shielded = lord.Id;
        EnterAs("Rich", rich: true);
        GameMgr.AskAbout("CSLogic_InviteUnion", shielded);
        RoundTrip();
        Assert.DoesNotContain(server.Game.Unions.Of(lord)!.Invitations, call => call.Lord == shielded);
        // The tip may be in the original language or already translated.
        Assert.Contains(Tips, tip => tip.Contains("对方不接受联盟邀请") || tip.Contains("takes no union invitations"));
    }
}
