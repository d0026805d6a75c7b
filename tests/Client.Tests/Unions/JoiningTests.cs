/*
 * Leads a lord into a union by joining, applying, founding or accepting an invitation, and out of
 * it by leaving or by its dissolution. The tests tap through the screens of the client and then
 * compare the open screens and tips with the union that the server holds. Join is the short way in
 * for tests that need a membership first. Where something must come from the server unasked,
 * OnServer changes the game there and the client has to follow.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A lord who has no union yet.</summary>
public sealed class JoiningTests : UnionRun
{
    void Choose(Server.Union union) => Tap(Front.Need($"BackImg/Left/UnionList/Mask/UnionListContent/{union.Id}"));

    /// <summary>
    /// A union without applications lets the lord in at once, so no answer of a master is needed.
    /// </summary>
    void Join()
    {
        OpenUnion();
        Choose(server.Game.Unions.All.First(union => !union.NeedsApplication));
        Press(Front.Need("BackImg/Right/RequestJoinBtn"));
    }

    [Fact]
    public void A_lord_joins_an_open_union_may_change_nothing_there_and_leaves_again()
    {
        Join();
        Assert.Equal(["UnionMainPanel"], OpenScreens);
        Assert.Equal(Mine.Name, Read(Hall, "UnionMsgs/UnionTitleMsgs/UnionNameText"));
        Assert.False(Hall.Need("UnionMsgs/UnionOperators/UnionSignChangeBtn").Active);
        Assert.False(Hall.Need("UnionMsgs/UnionMasterMsgs/UnionJoinQuest/UnionJoinSetMsgContent/UnionJoinSetBtn").Active);
        // Unlike the two hidden buttons, this one can be tapped at a low rank, but it gives a tip
        // and the editor stays shut.
        Tap(Hall.Need("UnionPublicMsgs/ChangePublicMsgBtn"));
        AssertTold("{权限不足}");
        Assert.False(Hall.Need("UnionPublicMsgs/UnionPublicMsgsInput").Active);

        TurnTo("UnionMebListFun");
        Tap(ActiveIn(Groups.Need("Item4/ItemContent"))[0]);
        Assert.Equal((true, false), (Menus.Need("UnionLowLvFuns").Active, Menus.Need("UnionHighLvFuns").Active));
        Assert.DoesNotContain(Groups.GetAll<Text>(), text => text.Node is { Name: "DmgCountOrOffLineText", Active: true });
        Tap(Menus.Need("UnionLowLvFuns/FunBtns/HelpBtn"));
        AssertTold("{请先建造一个运输站}");

        TurnTo("MainUnionFun");
        PressInHall("QuitUnionBtn");
        Agree();
        Assert.Empty(OpenScreens);
        Assert.Equal(0, Player.Instance.UnionId);
    }

    [Fact]
    public void An_application_waits_for_the_master_and_then_opens_the_hall()
    {
        OpenUnion();
        var strict = server.Game.Unions.All.First(union => union.NeedsApplication);
        Choose(strict);
        Assert.Equal(strict.Notice, Read(Front, "BackImg/Right/UnionPublicMsg/UnionPublicMsgList/Mask/UnionPublicMsgText"));
        Press(Front.Need("BackImg/Right/JoinBtn"));
        Assert.Equal(["JoinUnionPanel"], OpenScreens);

        // The lord does nothing more: time passes on the server until the application is accepted,
        // and the client learns of it.
        Pass(70);
        RoundTrip();
        Assert.Equal(["UnionMainPanel"], OpenScreens);
        Assert.Equal(strict.Id, Player.Instance.UnionId);
    }

    [Fact]
    public void A_letter_to_the_master_begins_in_the_chat()
    {
        OpenUnion();
        // The name is read first, since the press closes the screen that shows it.
        string master = Shown(Front, "BackImg/Right/UnionMasterNameText");
        Press(Front.Need("BackImg/Right/EmailBtn"));
        Assert.Empty(OpenScreens);
        Assert.Contains($"@{master}", Shown(ChatPanel.instance!.skin, "Reader/Name"));
    }

    [Fact]
    public void A_union_is_founded_with_what_was_typed_and_chosen()
    {
        // A key and tags in these texts show that typed words are neither translated nor taken as
        // markup; the spaces typed round the name are cut off.
        const string name = "{联盟}<b>", notice = "<color=#FF0000>{盟主}</color>";
        OpenUnion();
        Tap(Front.Need("BackImg/Right/CreateUnionBtn"));
        var form = Front.Need("BackImg/Right");
        Write(form.Need("Head/UnionNameInput"), $" {name} ");
        Write(form.Need("PublicMsg/PublicUnionMsgInput"), notice);
        Tap(form.Need("JoinUnionCondition/RightBtn"));
        Tap(Front.Need("BackImg/Left/ChooseUnionSignBtn"));
        Tap(Front.Need("BackImg/Right/UnionSignList/Mask/UnionSignContent/7"));
        Tap(Front.Need("BackImg/Left/SureBtn"));
        Press(form.Need("NoticeMsg/CreateUnionBtn"));

        Assert.Equal(["UnionMainPanel"], OpenScreens);
        Assert.Empty(Tips);
        Assert.Equal((name, notice, 7, true), (Mine.Name, Mine.Notice, Mine.Sign, Mine.NeedsApplication));
        Assert.Equal(name, Read(Hall, "UnionMsgs/UnionTitleMsgs/UnionNameText"));
        Assert.Equal(notice, Read(Hall, "UnionPublicMsgs/Msgs/Mask/UnionPublicMsgsText"));

        TurnTo("UnionMebListFun");
        Assert.Equal("0/5", Shown(Groups, "Item4Btn/ItemHead/MebCountText"));
        // The founder is alone, so only the group Item5 shows; the heads, whose names end in Btn,
        // are left out.
        Assert.Equal(["Item5"], ActiveIn(Groups).Select(group => group.Name).Where(group => !group.EndsWith("Btn")));
    }

    [Fact]
    public void An_invitation_that_is_accepted_over_the_form_and_its_signs_leads_into_the_hall()
    {
        OpenUnion();
        Tap(Front.Need("BackImg/Right/CreateUnionBtn"));
        Tap(Front.Need("BackImg/Left/ChooseUnionSignBtn"));
        OnServer(game =>
        {
            game.Unions.All[0].Invitations.Add(new(lord.Id, game.Clock.Now) { Inviter = game.Unions.All[0].Master.Lord });
            game.UnionEntry.Greet(lord);
        });
        // The question comes while both the form and its sign list are open, and a yes has to
        // close these as well.
        Agree();
        Assert.Equal(["UnionMainPanel"], OpenScreens);
    }

    [Theory]
    [InlineData("Oath", true)]
    [InlineData("O", false)]
    public void Who_closes_the_form_before_the_answer_is_told_whether_the_union_was_founded(string name, bool isFounded)
    {
        Panels.OpenPanel<CreateUnionPanel>();
        Write(Front.Need("BackImg/Right/Head/UnionNameInput"), name);
        // The answer is held back before the form is sent, so BackBtn closes it first and
        // RoundTrip then brings a reply without a form. O has one letter, fewer than the two which
        // the tip demands.
        game.HoldsReplies = true;
        Tap(Front.Need("BackImg/Right/NoticeMsg/CreateUnionBtn"));
        Tap(Front.Need("BackImg/BackBtn"));
        RoundTrip();
        Assert.Equal([isFounded ? "联盟已创建" : "联盟名字须为2到12个字符"], Tips);
        Assert.Empty(OpenScreens);
    }

    [Theory]
    [InlineData("Oath１", "", "{联盟名字包含敏感字符}")]
    [InlineData("Oath", "１", "{联盟公告包含敏感字符}")]
    public void Words_that_are_not_allowed_found_nothing(string name, string notice, string tip)
    {
        Panels.OpenPanel<CreateUnionPanel>();
        Write(Front.Need("BackImg/Right/Head/UnionNameInput"), name);
        Write(Front.Need("BackImg/Right/PublicMsg/PublicUnionMsgInput"), notice);
        Press(Front.Need("BackImg/Right/NoticeMsg/CreateUnionBtn"));
        AssertTold(tip);
        Assert.Null(Mine);
        // The focus goes to the field at fault, so the player can mend it at once.
        Assert.True(Front.Need<Input>(notice == "" ? "BackImg/Right/Head/UnionNameInput" : "BackImg/Right/PublicMsg/PublicUnionMsgInput").Focused);
    }

    [Fact]
    public void A_dissolved_union_takes_all_its_screens_and_red_dots_along()
    {
        Join();
        PressInHall("UnionInvitationFun");
        TurnTo("UnionRankFun");
        Assert.Equal(3, OpenScreens.Count);
        // Lights a dot first, as a RedTipType of 0 would otherwise prove nothing at the end.
        server.Game.Do(game => game.Unions.Light(Mine, Server.UnionTip.Members));
        OnServer(game => game.Unions.Dissolve(Mine));
        Assert.Empty(OpenScreens);
        Assert.Equal(0, GameMgr.Instance.RedTipType);
    }
}
