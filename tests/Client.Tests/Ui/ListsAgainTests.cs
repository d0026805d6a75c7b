/*
 * Checks that a list which arrives a second time leaves the player's choice, scroll position and
 * typed text as they were. A test opens a screen, chooses something and gives AssertStays a
 * function that reads the screen. AssertStays reads it, repeats the request and reads it again.
 * The constructor lets the server note the requests it hears in heard, which shows whether the
 * client asked for anything more. Other steps shrink the data and check where the choice falls
 * back to.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The player has chosen something in a list, and then the server tells the same list again.</summary>
public sealed class ListsAgainTests : UnionRun
{
    readonly List<string> heard = [];

    public ListsAgainTests() : base(rich: true) => server.Game.Do(game => game.Requests.Heard += heard.Add);

    /// <summary>What is on show stays so, and nobody has to be asked for it.</summary>
    void AssertStays(Func<object> shown, string request, params int[] numbers)
    {
        // The function is called afresh before and after, and its results are compared by value,
        // so strings and tuples of them will do, while a node would say nothing about what it
        // shows.
        var before = shown();
        // Cleared after the screen was opened and used, so that the requests of those steps don't
        // count.
        heard.Clear();
        Ask(request, numbers);
        Assert.Equal(before, shown());
        // The repeated request has to be the one name left. A name heard twice counts once, and
        // the two that are taken out may come at any moment.
        Assert.Equal([request], heard.Distinct().Except([SampleGame.Echo, "HeatBeat"]));
    }

    [Fact]
    public void An_invitation_goes_to_the_lord_who_was_chosen_and_an_application_to_that_union()
    {
        OpenUnion();
        PressInHall("UnionInvitationFun");
        var lords = Page.Need("Lords/List/Mask/Content");
        Tap(ActiveIn(lords)[2]);
        AssertStays(() => Shown(Page, "Right/Name"), "CSLogic_GetAbleInviteObj");
        Press(Page.Need("Right/InvitationBtn"));
        // Once the chosen lord has been invited, the choice falls back to the first row.
        Assert.Equal(Shown(ActiveIn(lords)[0], "Name"), Shown(Page, "Right/Name"));

        EnterAs("Newt", rich: false);
        OpenUnion();
        Tap(ActiveIn(Front.Need("BackImg/Left/UnionList/Mask/UnionListContent"))[2]);
        var list = Front.Need<Scroll>("BackImg/Left/UnionList");
        // The scroll position is moved away from its start, so that a list which jumps back would
        // be noticed.
        list.At = Vector2.One;
        AssertStays(() => (Shown(Front, "BackImg/Right/UnionMasterNameText"), list.At.Y), "CSLogic_GetAbleApplyUnionList");
    }

    [Fact]
    public void The_unions_shop_keeps_thing_and_amount_as_far_as_there_is_stock()
    {
        var page = Open<UnionShopPanel>().Need("BackImg");
        var amount = page.Need<Input>("Detail/BuyItemCmd/BuyCountInput");
        var chosen = ActiveIn(page.Need("ItemList/Mask/Content"))[1];
        int item = int.Parse(chosen.Name);
        Tap(chosen);
        for (int more = 0; more < 4; more++)
            Tap(page.Need("Detail/BuyItemCmd/AddBtn"));
        AssertStays(() => (amount.Content, Shown(page, "Detail/ItemTypeText"), Shown(page, "Detail/BuyItemCmd/BuyBtn/CostDollerCountText")), "CSLogic_GetUnionStoreInfo");

        // With 3 left, the thing stays and the amount is cut down to 3. With none left, the choice
        // goes to the first row and the amount to 1. The first row's number is read here, before
        // the stock changes; it stays valid because the chosen thing was the second row.
        foreach (var (stock, expected) in new[] { (3, ("3", item)), (0, ("1", int.Parse(ActiveIn(page.Need("ItemList/Mask/Content"))[0].Name))) })
        {
            server.Game.Do(_ => Mine.Shop[item] = stock);
            if (stock == 0)
                server.Game.Do(_ => Mine.Shop.Remove(item));
            Ask("CSLogic_GetUnionStoreInfo");
            Assert.Equal(expected, (amount.Content, int.Parse(ActiveIn(page.Need("Detail/Item"))[0].Name)));
        }
    }

    [Fact]
    public void The_stores_of_the_city_keep_page_thing_and_what_is_being_typed()
    {
        var store = Open<ShopPanel>();
        Press(store.Need("Pages/SpeedButton"));
        Tap(ActiveIn(store.Need("SpeedPropList/Mask/Content"))[3]);
        var amount = store.Need("Detail/BuyNumText");
        Tap(amount);
        stage.Type("2");
        stage.Advance();
        AssertStays(() => (amount.Need<Input>("").Content, Shown(store, "Detail/Title"), Shown(store, "Detail/BuyBtn/Price/Cost")), "CSLogic_GetStoreInfo", 1);
    }

    [Fact]
    public void The_events_keep_the_store_that_was_opened()
    {
        var events = Open<OAPanel>();
        // The last entry, since a screen that falls back to its first one would otherwise pass.
        Press(ActiveIn(events.Need("Left/List/Mask/Content"))[^1]);
        AssertStays(() => (Shown(events, "Head/Title"), ActiveIn(events.Need("Body/Right/List/Mask/Content")).Count), "CSLogic_GetOAInfo");
    }

    [Fact]
    public void Mails_and_reports_that_are_gone_leave_no_rows_and_the_open_one_stays_open()
    {
        var mails = Open<MailPanel>();
        List<Node> Rows(string list) => ActiveIn(mails.Need($"MailListTrans/{list}/Mask/Content"));
        Press(mails.Need("TopBar/SysBtn"));
        Press(Rows("SysMailList")[1]);
        ulong open = MailPanel.instance!.NowSelectUser;
        OnServer(game =>
        {
            lord.Mails.RemoveAll(mail => mail.Id == lord.Mails[^1].Id);
            game.Mails.Enter(lord);
        });
        // The mail that went was the last in the lord's list, not the open one, so the selection
        // has to survive while the rows shrink by one.
        Assert.Equal((open, lord.Mails.Count), (MailPanel.instance.NowSelectUser, Rows("SysMailList").Count));
        OnServer(game =>
        {
            lord.Mails.Clear();
            lord.Battles.RemoveRange(1, lord.Battles.Count - 1);
            game.Mails.Enter(lord);
            game.Reports.Enter(lord);
        });
        // With no mail left the selection is 0. The battle list is expected to have one row more
        // than the single battle that was kept.
        Assert.Equal((0ul, 0, 1 + 1), (MailPanel.instance.NowSelectUser, Rows("SysMailList").Count, Rows("BattleMailList").Count));
    }
}
