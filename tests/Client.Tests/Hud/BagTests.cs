/*
 * Checks the bag from both ends: what PackPanel shows and sends, and what the server takes from
 * and adds to the lord. OpenWith sets the contents and opens the panel, Give adds goods later, and
 * Press and TypeCount work the part where an amount is chosen and used. New goods also appear in
 * GetPropPanel, one batch at a time and after any hero cards. Other tests send requests without
 * the screen, to see that a refusal takes nothing.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class BagTests : CityRun
{
    const int RubyPack = 1010, FoodPack = 1019, WoodPack = 1026, Purse = 1410, Chest = 1553, Voucher = 1561;

    static Node Bag => PackPanel.instance!.skin;
    static Node Chosen => Bag.Need("PropUseInfo");
    static Node Cells(string page) => Bag.Need($"{page}PropList/Mask/Content");
    static string Count => Chosen.Need<Input>("CountImg/InputField").Content;
    static IEnumerable<string> Goods => GetPropPanel.instance!.skin.Need("Tran/PropList/Mask/Content").Children.Select(cell => cell.Name);

    /// <summary>
    /// Replaces the whole bag instead of adding to it. Enter has to follow the new list, and the
    /// panel opens after both.
    /// </summary>
    void OpenWith(params Prop[] things)
    {
        OnServer(game =>
        {
            lord.Props = [.. things];
            game.Props.Enter(lord);
        });
        Panels.OpenPanel<PackPanel>();
        RoundTrip();
    }

    void Give(params Prop[] things)
    {
        OnServer(game => game.Props.Give(lord, things));
    }

    /// <summary>
    /// Taps the buttons one straight after the other and lets the answers in once at the end, so no
    /// answer comes between them.
    /// </summary>
    void Press(params string[] buttons)
    {
        foreach (string button in buttons)
            Tap(Chosen.Need(button));
        RoundTrip();
    }

    void TypeCount(string text)
    {
        Tap(Chosen.Need("CountImg/InputField"));
        // Selects the old count first, so that the typed text replaces it instead of being added
        // to it.
        stage.Press(Key.SelectAll);
        stage.Type(text);
    }

    [Fact]
    public void Things_are_counted_and_used_until_the_next_one_is_chosen()
    {
        OpenWith(new(WoodPack, 2), new(FoodPack, 3));
        long food = lord.Food;
        // The food pack is chosen although the wood was listed first. Three taps stop at 3, the
        // number owned; RecBtn then makes it 2, which brings 2 x 1,000 food and leaves one pack.
        Press("AddBtn", "AddBtn", "AddBtn");
        Assert.Equal("3", Count);
        Press("RecBtn", "UseBtn");
        Assert.Equal((food + 2_000, "1", "1"), (Player.Instance.FoodCount, Count, Shown(Cells("Res"), $"{FoodPack}/Count")));

        // Comes out as more than the one pack left, so the use is refused and the pack stays.
        TypeCount("5x0");
        Press("UseBtn");
        Assert.Equal(["已使用: 粮食 1,000 x2", "道具不足"], Tips);
        Assert.Equal(1, lord.CountOf(FoodPack));

        Press("MaxBtn", "UseBtn");
        // With the last food pack its cell is gone and the wood is chosen by itself, so the next
        // Press uses the wood without a tap on it.
        Assert.True(Assert.Single(Cells("Res").Children).Need("Select").Active);
        Press("MaxBtn", "UseBtn");
        Assert.Empty(lord.Props);
        Assert.EndsWith(":0", Shown(Chosen, "Owned"));
    }

    [Fact]
    public void Each_pack_of_the_first_page_counts_as_one_for_the_quests()
    {
        OpenWith(new(RubyPack, 2), new(FoodPack, 2), new(Purse, 2), new(Voucher, 2), new(Chest, 2));
        foreach (int id in (int[])[RubyPack, FoodPack, Purse, Chest])
            Ask("CSLogic_UseProp", id, 2);
        Ask("CSLogic_SelectProp", Voucher, 2);
        Ask("CSLogic_AffirmSelectProp", 1);
        // Ten things are used, two of each of five kinds, and eight of them count: the chests lie
        // on the page Other. The voucher counts too, though it takes two requests, one to use it
        // and one to choose.
        Assert.Equal(8, lord.Deeds["fill"]);
    }

    [Fact]
    public void What_arrives_has_one_cell_and_is_shown_batch_after_batch()
    {
        OpenWith();
        Assert.False(Chosen.Need<Button>("UseBtn").Interactable);

        PackPanel.instance!.OnOtherBtn();
        // Three gifts make three batches, and a tap on the title leads from one to the next. The
        // chests of the first two share a cell, 1 + 2 = 3.
        Give(new(Chest, 1), new(2, 500));
        Give(new(Chest, 2), new(1200, 1));
        Give([new(Purse, 1)]);
        foreach (string[] batch in new string[][] { [$"{Chest}", "2"], [$"{Chest}", "1200"], [$"{Purse}"] })
        {
            Assert.Equal(batch, Goods);
            Tap(GetPropPanel.instance!.skin.Need("Tran/BgImg/TitleImg"));
        }
        Assert.Null(GetPropPanel.instance);
        Assert.Equal("3", Shown(Assert.Single(Cells("Other").Children), "Count"));

        Tap(Bag.Need("Pages/SpeedBtn"));
        Assert.Single(Cells("Speed").Children);
        // The page was changed without choosing a thing on it, so there is nothing to use yet.
        Assert.False(Chosen.Need<Button>("UseBtn").Interactable);
    }

    [Fact]
    public void A_screen_that_fails_to_show_the_first_of_some_goods_loses_none_of_them()
    {
        Provokes(nameof(PackPanel));
        OpenWith(new(FoodPack, 1), new(WoodPack, 1));
        // Without this node the food cell cannot show its new count, which provokes the one
        // expected error. The wood comes after it in the same message and must still arrive: 1 + 2
        // = 3.
        Cells("Res").Need($"{FoodPack}/Count").Destroy();
        Give(new(FoodPack, 1), new(WoodPack, 2));
        Assert.Single(errors);
        Assert.Equal((2, 3, "3"), (Me.CountOf(FoodPack), Me.CountOf(WoodPack), Shown(Cells("Res"), $"{WoodPack}/Count")));
    }

    [Fact]
    public void Goods_that_come_with_heroes_are_shown_after_their_cards()
    {
        const int card = 2060;
        Give(new(card, 1), new(Purse, 1));
        Give(new(card, 1), new(Chest, 1));
        // Both hands of cards come before any goods, even though the first purse arrived before
        // the second card. The goods then follow in their own order, with a frame after each
        // closing for the next to open.
        for (int hand = 0; hand < 2; hand++)
        {
            Assert.Null(GetPropPanel.instance);
            GetHeroPanel.instance!.ClosePanel();
        }
        stage.Advance();
        Assert.Equal([$"{Purse}"], Goods);
        GetPropPanel.instance!.ClosePanel();
        stage.Advance();
        Assert.Equal([$"{Chest}"], Goods);
    }

    [Fact]
    public void A_tap_on_goods_tells_how_many_the_player_owns_in_all()
    {
        Give([new(1200, 1_000)]);
        Tap(GetPropPanel.instance!.skin.Need("Tran/PropList/Mask/Content/1200"));
        // The count is what the player has in all, 20 from before and the 1,000 just given, not
        // the size of the gift.
        Assert.Equal("拥有数量:1,020", Shown(PropInfoPanel.instance!.skin, "BG/CountText"));
        Tap(PropInfoPanel.instance.skin.Need("BG/Des"));
        Assert.Null(PropInfoPanel.instance);
        Tap(GetPropPanel.instance.skin.Need("Tran/BgImg/TitleImg"));
        Assert.Null(GetPropPanel.instance);
    }

    [Fact]
    public void Vouchers_are_used_up_by_the_choice_and_only_once()
    {
        OpenWith([new(Voucher, 5)]);
        var choice = Bag.Need("SelectPanel");
        // Six are more than the five owned, so the choice does not even open.
        TypeCount("6");
        Press("UseBtn");
        Assert.False(choice.Active);

        Press("AddBtn", "UseBtn");
        // Nothing has been chosen yet, so the panel stays open and no voucher is spent.
        Tap(choice.Need("YesBtn"));
        Assert.True(choice.Active);
        Assert.Equal(5, lord.CountOf(Voucher));

        long wood = lord.Wood;
        Tap(choice.Need("SelectPropList/Mask/Content/1"));
        // The later choice replaces the earlier one. Two vouchers are used, 5 - 2 = 3, and bring 2
        // x 10,000 wood and nothing of the first choice.
        Tap(choice.Need("SelectPropList/Mask/Content/2"));
        Tap(choice.Need("YesBtn"));
        // The choice has been settled, so this and the next two requests may neither take another
        // voucher nor give anything.
        GameMgr.Ask("CSLogic_AffirmSelectProp", 2);
        GameMgr.UseProp(Voucher, 1);
        GameMgr.Ask("CSLogic_AffirmSelectProp", 6);         // rubies are not on offer
        RoundTrip();
        Assert.Equal((3, wood + 20_000, 500), (lord.CountOf(Voucher), lord.Wood, lord.Rubine));
    }

    [Fact]
    public void Every_usable_thing_does_what_its_text_says()
    {
        isOneSided = true;
        foreach (var info in Made.PropInfoDic.Values.Where(info => info.use_type != 0 && info.id != Voucher))
        {
            // Each thing is tested alone, with no charms left from the one before, so the charm
            // found afterwards must be its own.
            server.Game.Do(_ => (lord.Props, lord.Charms, lord.VipLevel) = ([new(info.id, 1)], [], 14));
            long before = StockNamedIn(info.des);
            GameMgr.UseProp(info.id, 1);
            RoundTrip();

            Assert.Equal(0, lord.CountOf(info.id));
            // The text decides what to check. A percentage must match the charm's bonus and its
            // hours, an amount must be added in full to the stock that the text names, and
            // anything else must leave two things known to the table in the bag.
            if (info.valuedes.EndsWith('%'))
                server.Game.Do(game => Assert.EndsWith($": {game.Features.OfType<Server.Charms>().Single().BonusesOf(lord).Single().Percent}%, {lord.Charms[0].Seconds / 3600}{{小时}}", info.des));
            else if (info.Amount > 0)
                Assert.Equal((info.id, before + info.Amount), (info.id, StockNamedIn(info.des)));
            else
                Assert.Equal(2, lord.Props.Count(found => Made.PropInfoDic.ContainsKey(found.PropId)));
        }
    }

    /// <summary>
    /// The first word found in the text wins. If none is found the stock is 0 both before and
    /// after, so the check of the amount fails instead of passing unnoticed.
    /// </summary>
    long StockNamedIn(string text) => new (string Word, long Stock)[]
    {
        ("粮食", lord.Food), ("木材", lord.Wood), ("石料", lord.Stone), ("铁矿", lord.Iron), ("金币", lord.Gold), ("红宝石", lord.Rubine),
        ("声望", lord.VipExperience), ("体力", lord.Stamina), ("技能经验", lord.SkillExperience),
    }.FirstOrDefault(kind => text.Contains(kind.Word)).Stock;

    [Theory]
    [InlineData(FoodPack, 0)]
    [InlineData(FoodPack, -1)]
    [InlineData(1025, 999)]     // more food than a message can carry
    [InlineData(1200, 1)]
    [InlineData(Voucher, -1)]
    public void What_is_refused_costs_nothing_and_says_why(int id, int count)
    {
        // With 999 owned, a shortage cannot be the reason for the refusal.
        OpenWith([new(id, 999)]);
        long food = lord.Food;
        GameMgr.UseProp(id, count);
        RoundTrip();
        Assert.Single(Tips);
        Assert.Equal((999, food), (lord.CountOf(id), lord.Food));
    }

    [Fact]
    public void A_second_charm_lasts_longer_also_over_a_restart_and_then_ends()
    {
        const int drill = 1509;
        OpenWith([new(drill, 2)]);
        GameMgr.UseProp(drill, 1);
        GameMgr.UseProp(drill, 1);
        RoundTrip();
        Restart();

        // The second charm adds time and not strength: still 20 percent after fifteen hours, and
        // nothing after sixteen.
        server.Game.Skip(TimeSpan.FromHours(15));
        Assert.Equal(20, server.Game.Bonuses.Percent(lord, BuildingEffect.TrainingSpeed));
        server.Game.Skip(TimeSpan.FromHours(1));
        Assert.Equal(0, server.Game.Bonuses.Percent(lord, BuildingEffect.TrainingSpeed));
    }
}
