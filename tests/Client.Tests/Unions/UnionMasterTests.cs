/*
 * Walks through what the master of a union can do: turn pages, change notice, sign, join condition
 * and ranks, remove, accept and invite lords, and read rankings, logs and cities. The constructor
 * opens the hall, so a test starts there. Some tests go by taps and compare the client with Mine,
 * the server's union. Others use Push to hand the client a server message with chosen fields,
 * which sets up a state directly. CardOf and SetRank find a member's card and change its rank, and
 * need the member page to be open.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The master of a union of fifty.</summary>
public sealed class UnionMasterTests : UnionRun
{
    public UnionMasterTests() : base(rich: true) => OpenUnion();

    /// <summary>
    /// Cards are named by the lord's id and lie under their rank's group; ranks 4, 6, 7 and 8 share
    /// group 4. Somebody must hold the rank, or there is no card to look for.
    /// </summary>
    Node CardOf(int rank, int group = 4) => Groups.Need($"Item{group}/ItemContent/{Mine.Holder(rank)!.Lord}");

    /// <summary>
    /// The card opens the menu, the menu the choice of ranks, and only SureBtn sends the choice.
    /// Rank 9 asks a further question, which the caller has to answer with Agree.
    /// </summary>
    void SetRank(Node card, int rank)
    {
        Tap(card);
        Tap(Menus.Need("UnionHighLvFuns/FunBtns/LvUpDwonBtn"));
        Tap(Front.Need($"BackImg/Choices/Lv{rank}"));
        Press(Front.Need("BackImg/SureBtn"));
    }

    [Fact]
    public void The_hall_counts_the_places_that_the_union_holds() =>
        Assert.EndsWith(": 3", Read(Hall, "UnionMsgs/UnionMasterMsgs/UnionManorText"));

    [Fact]
    public void Further_rich_lords_lead_unions_too_when_the_invented_lords_have_run_out()
    {
        var others = Enumerable.Range(1, 4).Select(number => SampleGame.NewLord(server, $"Rich {number}", rich: true)).ToList();
        server.Game.Skip(TimeSpan.FromHours(2));
        Assert.All(others, other => Assert.Equal(UnionRanks.Master, server.Game.Unions.Of(other)!.RankOf(other)));
        Assert.Distinct(server.Game.Unions.All.SelectMany(union => union.Members, (_, member) => member.Lord));
    }

    [Fact]
    public void Every_page_is_reached_from_every_other()
    {
        (string Button, string Panel)[] pages =
        [
            ("MainUnionFun", "UnionMainPanel"), ("UnionMebListFun", "UnionMebPanel"), ("UnionExamineFun", "UnionExamineMebPanel"),
            ("UnionOtherList", "OtherUnionListPanel"), ("UnionInvitationFun", "UnionInvitationPanel"),
        ];
        foreach (var from in pages)
            foreach (var to in pages)
            {
                TurnTo(from.Button);
                TurnTo(to.Button);
                Assert.Equal(to.Panel, OpenScreens[^1]);
                // The invitation page lies over the page it was opened from; the others take its
                // place. Turning from invitations to invitations therefore still gives two
                // screens, not three.
                Assert.Equal(to.Panel == "UnionInvitationPanel" ? 2 : 1, OpenScreens.Count);
                Assert.Equal([to.Button], Front.Need("BackImg/Created/RightFun").Children.Where(page => page.Find("CheckBackImg")?.Active == true).Select(page => page.Name));
            }

        // The hall is found below two pages, too.
        TurnTo("MainUnionFun");
        PressInHall("UnionExamineFun");
        TurnTo("UnionInvitationFun");
        TurnTo("MainUnionFun");
        Assert.Equal(["UnionMainPanel"], OpenScreens);
    }

    [Fact]
    public void The_notice_stays_in_its_editor_until_the_server_has_it()
    {
        // With the default notice in place the editor has to open empty, since Write clears
        // nothing and the result is At dawn alone.
        Push("NewUnionNoticeBack", UnionRules.DefaultNotice);
        var (edit, field) = (Hall.Need("UnionPublicMsgs/ChangePublicMsgBtn"), Hall.Need("UnionPublicMsgs/UnionPublicMsgsInput"));
        Tap(edit);
        Write(field, " At dawn ");
        // A reply with the union's data arrives while the master types, and it must not overwrite
        // the field.
        UnionMainPanel.instance!.RequestUnionInfo();
        RoundTrip();
        // The second tap on edit sends the notice. With the reply held back, the field has to stay
        // open until RoundTrip delivers it.
        game.HoldsReplies = true;
        Tap(edit);
        Assert.True(field.Active);

        RoundTrip();
        Assert.False(field.Active);
        Assert.Equal(("At dawn", "At dawn"), (Mine.Notice, Shown(Hall, "UnionPublicMsgs/Msgs/Mask/UnionPublicMsgsText")));
    }

    [Fact]
    public void A_notice_as_long_as_one_may_be_is_opened_again_whole()
    {
        const int lines = 10, longest = 200;
        // Each line has 20 characters with its break, so ten make 200. The last break gives way to
        // an exclamation mark, as blank ends are trimmed, and the text keeps its full length.
        string rules = string.Concat(Enumerable.Repeat("On time, every day.\n", lines))[..(longest - 1)] + "!";
        var (edit, field) = (Hall.Need("UnionPublicMsgs/ChangePublicMsgBtn"), Hall.Need<Input>("UnionPublicMsgs/UnionPublicMsgsInput"));
        Tap(edit);
        stage.Press(Key.SelectAll);
        Write(field.Node, rules);
        Press(edit);
        Assert.Equal(rules, Mine.Notice);

        Tap(edit);
        Wait(0.5f);
        Assert.Equal(rules, field.Content);
        Assert.True(field.Focused && field.Caret.Min.Y > field.Node.ToScreen(field.Node.Box.Min).Y);
    }

    [Fact]
    public void Join_condition_and_sign_are_changed()
    {
        bool before = Mine.NeedsApplication;
        var condition = Hall.Need("UnionMsgs/UnionMasterMsgs/UnionJoinQuest");
        Tap(condition.Need("UnionJoinSetMsgContent/UnionJoinSetBtn"));
        Tap(condition.Need("UnionJoinSetPL/UnionJoinSetLeftBtn"));
        Press(condition.Need("UnionJoinSetPL/UnionJoinSureBtn"));
        Assert.Equal((!before, false), (Mine.NeedsApplication, condition.Need("UnionJoinSetPL").Active));

        Tap(Hall.Need("UnionMsgs/UnionOperators/UnionSignChangeBtn"));
        Tap(Front.Need("BackImg/Right/UnionSignList/Mask/UnionSignContent/24"));
        Press(Front.Need("BackImg/Left/ChangeBtn"));
        Assert.Equal(24, Mine.Sign);
        Assert.Equal("UnionPanel/UnionSignIcon/Body/24", Hall.Need<Image>("UnionMsgs/UnionSignShow/UnionSignBodyImg").Sprite);
    }

    [Fact]
    public void Ranks_are_changed_and_cards_follow()
    {
        TurnTo("UnionMebListFun");
        // The ids are taken before each change, because Holder gives another lord, or none,
        // afterwards.
        ulong demoted = Mine.Holder(8)!.Lord;
        SetRank(CardOf(8), 3);
        Assert.Equal(["UnionMebPanel"], OpenScreens);
        Assert.Equal("4/5", Shown(Groups, "Item4Btn/ItemHead/MebCountText"));
        Assert.True(Groups.Need($"Item3/ItemContent/{demoted}").Visible);

        ulong swapped = Mine.Holder(4)!.Lord;
        // Rank 4 is taken, so the two lords swap: its former holder must now show the sign of rank
        // 7.
        SetRank(CardOf(7), 4);
        Assert.Equal("UnionPanel/UnionMeb/_7", Groups.Need<Image>($"Item4/ItemContent/{swapped}/UnionLvImg").Sprite);

        ulong heir = Mine.Holder(6)!.Lord;
        SetRank(CardOf(6), 9);
        Agree();
        Assert.Equal([$"{heir}"], ActiveIn(Groups.Need("Item5/ItemContent")).Select(card => card.Name));
        // Compares the whole list with the server, which also covers the new rank of the former
        // master. Both sides are sorted, as their order may differ.
        Assert.Equal(Mine.Members.Select(member => (member.Lord, member.Rank)).Order(), UnionMebPanel.instance!.unionMebDatas.Select(member => (member.userId, member.unionLv)).Order());
    }

    [Fact]
    public void The_menu_keeps_beside_its_card_and_removes_the_member()
    {
        TurnTo("UnionMebListFun");
        var (card, menu) = (ActiveIn(Groups.Need("Item4/ItemContent"))[2], Menus.Need("UnionHighLvFuns"));
        Tap(card);
        // Scrolls while the menu is open. The offset is checked first, because a list that stood
        // still would prove nothing about the menu keeping up.
        stage.Wheel(-1);
        Wait(1);
        Assert.NotEqual(0, Members.Need<Scroll>("UnionMebList").Offset.Y);
        Assert.Equal(card.ToScreen(default).Y, menu.ToScreen(default).Y, 1f);
        Assert.True(menu.RootBounds().Max.X <= card.RootBounds().Min.X);

        Tap(Front.Need("BackImg/Created/RightFun/Rule"));
        Assert.False(menu.Active);

        Tap(card);
        Press(menu.Need("FunBtns/RemoveBtn"));
        Assert.StartsWith(Text.Literal(server.Game.Lords.Find(ulong.Parse(card.Name))!.Name), Question);
        Agree();
        Assert.Null(Mine.Member(ulong.Parse(card.Name)));
        Assert.Equal((4, false), (ActiveIn(Groups.Need("Item4/ItemContent")).Count, menu.Active));
    }

    [Fact]
    public void Requests_are_accepted_and_refused_and_the_hall_beneath_counts_along()
    {
        int members = Mine.Members.Count;
        PressInHall("UnionExamineFun");
        var list = Page.Need("Requests/List/Mask/Content");
        var first = ActiveIn(list)[0];
        Tap(first.Need("AcceptBtn"));
        // The list has moved up, so this click hits the next request. It must not count, or two
        // lords would join and members + 1 would fail.
        Click(MiddleOf(ActiveIn(list)[0].Need("AcceptBtn")));      // the second half of a double click
        for (int left = ActiveIn(list).Count; left > 0; left--)
            Press(ActiveIn(list)[0].Need("RefuseBtn"));

        Assert.NotNull(Mine.Member(ulong.Parse(first.Name)));
        Assert.Equal((members + 1, 0), (Mine.Members.Count, Mine.Applications.Count));
        Assert.Contains($"{members + 1}/", Shown(Hall, "UnionMsgs/UnionMasterMsgs/UnionMebCountText"));
        Assert.True(Page.Need("Requests/Answered/Empty").Visible);
    }

    [Fact]
    public void After_the_last_invitation_nobody_is_chosen()
    {
        PressInHall("UnionInvitationFun");
        var list = Page.Need("Lords/List/Mask/Content");
        var second = ActiveIn(list)[1];
        Tap(second);
        Press(Page.Need("Right/InvitationBtn"));
        Assert.Equal([ulong.Parse(second.Name)], Mine.Invitations.Select(call => call.Lord));

        // Nobody is tapped in this loop: after an invitation the choice has to pass on to another
        // lord by itself, until the list is empty and the right side hides.
        for (int left = ActiveIn(list).Count; left > 0; left--)
        {
            Wait(0.6f);
            Press(Page.Need("Right/InvitationBtn"));
        }
        Assert.Empty(ActiveIn(list));
        Assert.False(Page.Need("Right").Active);
    }

    [Fact]
    public void Another_union_leads_to_its_members_and_the_own_one_to_the_hall()
    {
        // Looked up at each call, since Page follows the front screen, and another one lies there
        // in between.
        Node RowOf(Server.Union union) => Page.Need($"OtherUnionListContent/Center/UnionList/Mask/UnionListContent/{union.Id}");
        var other = server.Game.Unions.All[0];
        TurnTo("UnionOtherList");
        Tap(RowOf(other));
        Press(Page.Need("OtherUnionListContent/Right/LookUnionMasterMsgBtn"));
        Press(Front.Need("BackImg/RightContent/Btns/MebsBtn"));
        Assert.Equal(["OtherUnionListPanel", "OtherUnionMebPanel"], OpenScreens);
        Assert.Equal(other.Members.Count + 1, Page.GetAll<Text>().Count(text => text.Node.Name == "PlayerNameText"));      // and the template
        Tap(Front.Need("BackImg/BackBtn"));

        Tap(RowOf(Mine));
        // The master of this union is the player, so a letter would go to himself.
        Tap(Page.Need("OtherUnionListContent/Right/EmailBtn"));
        AssertTold("{不能发送私信给自己}");
        Press(Page.Need("OtherUnionListContent/Right/LookUnionMasterMsgBtn"));
        Assert.Equal(["UnionMainPanel"], OpenScreens);
    }

    [Fact]
    public void A_further_reply_replaces_ranking_and_log()
    {
        PressInHall("UnionRankFun");
        var places = Page.Need("UnionRankContent/MebList/Mask/MebListContent");
        Assert.Equal(Mine.Members.Count, ActiveIn(places).Count);
        Assert.Equal(30, ActiveIn(places).TakeWhile(row => row.Need("PropList/Viewport/Content").Children.Count > 0).Count());
        // Tier 2 alone is known.
        Push("GetUnionRankBack", 1, 2, 1, 1600, 5, 4, 1L, "A", 12345, 2L, "B", 3, 3L, "C", 2, 4L, "D", 1);
        // The thirty filled rows of the first reply must be gone: four lords are left, and only
        // the second and third have a prize.
        Assert.Equal([0, 1, 1, 0], ActiveIn(places).Select(row => row.Need("PropList/Viewport/Content").Children.Count));
        Tap(Front.Need("BackImg/BackBtn"));

        PressInHall("UnionLogBtn");
        Push("UnionLogsMsgBack", 3, "A", "B", "C");
        Assert.Equal([("C", false), ("B", true), ("A", false)],
            ActiveIn(Front.Need("BackImg/Logs/List/Mask/Content")).Select(row => (Shown(row, "Text"), row.Need<Image>("").Drawn)));
    }

    [Fact]
    public void A_besieged_city_counts_down_to_zero_and_another_shows_its_yield()
    {
        PressInHall("UnionManorBtn");
        Push("UnionMinorInfo", 2, 1, 1, "Foe", 14, 9, 3L, 2, 1600, 1603, 2, 0, 1, 4, 1500);
        var cities = ActiveIn(Front.Need("BgImg/CityList/Mask/Content"));
        Assert.False(Front.Need("BgImg/NoCityInfo").Active);
        Assert.EndsWith("00:00:02", Shown(cities[0], "CanJoin/JoinTime/JoinTimeTickText"));
        Assert.StartsWith("0/", Shown(cities[1], "CanNotJoin/SourceInfo/SourceContent/FoodSourceItem/SourceText"));
        Assert.StartsWith("1,500/", Shown(cities[1], "CanNotJoin/SourceInfo/SourceContent/IronSourceItem/SourceText"));
        // Five seconds outlast the two that are left, and the display must stop at zero instead of
        // counting on to -3.
        Wait(5);
        Assert.EndsWith("00:00:00", Shown(cities[0], "CanJoin/JoinTime/JoinTimeTickText"));

        Push("UnionMinorInfo", 0);
        Assert.True(Front.Need("BgImg/NoCityInfo").Active);
    }

    [Theory]
    [InlineData(0, 0, GameMgr.UNION_MEB_TIP | GameMgr.UNION_FIGHTMSG_TIP, false, "")]
    [InlineData(3, 0, GameMgr.UNION_MEB_TIP, true, "UnionScienceBtn UnionWarehouseBtn")]
    [InlineData(3, 0, GameMgr.UNION_EXAMINE_TIP, false, "UnionScienceBtn UnionWarehouseBtn")]      // all applications are decided
    [InlineData(0, 2, GameMgr.UNION_GIFT_TP, true, "UnionGiftBtn")]
    [InlineData(0, 0, GameMgr.UNION_SENCIE_TP | GameMgr.UNION_MIONR_TP, true, "UnionManorBtn UnionScienceBtn")]
    public void Red_tips_show_what_is_pending(int donations, int gifts, int bits, bool hudIsLit, string lit)
    {
        Push("UnionRedTipInfo", bits);
        GameMgr.Instance.RedTipType = bits;
        // The counts light buttons without any bit: 3 donations light science and warehouse, 2
        // gifts the gift button. In turn, the examine bit goes out here because the message
        // reports no open applications.
        Push("GetUnionInfoBack", 1, 1, 1, "Oath", 5L, "Ada", 0, "1/60", 0, "", 9, donations, gifts, 0, 0);
        var buttons = Hall.Need("MainUnionFunsPL/Viewport/List").Children.Where(button => button.Find("RedTip")?.Active == true);
        Assert.Equal((hudIsLit, lit), (Hud.UnionBtn.Need("RedTip").Active, string.Join(' ', buttons.Select(button => button.Name).Order())));
    }

    [Theory]
    [InlineData(GameMgr.UNION_EXAMINE_TIP, "UnionWarehouseBtn")]
    [InlineData(GameMgr.UNION_GIFT_TP, "UnionGiftBtn")]
    public void What_comes_while_the_hall_is_open_keeps_its_dot(int news, string visited)
    {
        isOneSided = true;
        Push("GetUnionInfoBack", 1, 1, 1, "Oath", 5L, "Ada", 0, "1/60", 0, "", 9, 0, 0, 0, 0);
        PressInHall(visited);
        GameMgr.Instance.RedTipType = 0;
        Push("GetUnionGiftPanelInfo", 0);
        // The news comes after the page was asked for but before its reply, which must not wipe
        // the dot.
        Push("UnionRedTipInfo", news);
        Push(visited == "UnionGiftBtn" ? "UnionGiftDelete" : "UnionSourcesMsgBack", [0, .. new int[20]]);
        Assert.True(Hud.UnionBtn.Need("RedTip").Active);
        Push("GetUnionGiftPanelInfo", 0);       // all that have come are gone
        // An empty gift list puts out the gift dot, while a dot for applications is not touched.
        Assert.Equal(news != GameMgr.UNION_GIFT_TP, Hud.UnionBtn.Need("RedTip").Active);
    }
}
