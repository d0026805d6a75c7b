/*
 * Plays the windows that top up resources and stamina against a running server. A test sets the
 * lord's stock on the server, opens a panel or lets the server's own check open one, then presses
 * rows by prop number and compares the screen with the lord's stock. Packs and Showing read the
 * window as it is at that moment, while Gain changes the stock. The expected figures lean on what
 * the city starts with, such as 500 rubies, so a change there shifts them.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Filling up resources and stamina on the spot.</summary>
public sealed class TopUpTests : CityRun
{
    const int WoodPack = 1026, Bun = 1412, Wine = 1414;

    /// <summary>
    /// Looked up afresh at each use, because the window closes once the needs are met; reading it
    /// after that fails on the missing instance.
    /// </summary>
    static Node Packs => UseResPanel.instance!.skin.Need("PropList/Viewport/Content");
    /// <summary>
    /// Names of the direct children that are switched on, in the order of the list, so a comparison
    /// checks order as well as presence.
    /// </summary>
    static IEnumerable<string> Showing(Node list) => list.Children.Where(child => child.Active).Select(child => child.Name);

    void Gain(int kind, int count)
    {
        OnServer(game => game.Treasury.Gain(lord, kind, count));
    }

    [Fact]
    public void An_upgrade_that_lacks_wood_is_filled_up_started_and_sped_up()
    {
        var hall = Building(BuildTypeEnum.ShiZhengTing);
        int need = Function.Instance.GetBuildNeed(1, 2)!.NeedWood;
        // Leaves the lord one wood short of the upgrade: with a need of 500 and 200 in store it
        // gains 299. The tip must therefore show 1, and a single pack is enough.
        Gain(2, need - 1 - (int)lord.Wood);
        Panels.OpenPanel<CityUpLvPanel>("", hall);
        RoundTrip();
        Press(CityUpLvPanel.instance!.skin.Need("UpLvBtn"));

        var tip = UseResTipPanel.instance!.skin;
        Assert.Equal(["ResIcon2"], Showing(tip.Need("ResList")));
        Assert.Equal("1", Shown(tip, "ResList/ResIcon2/Text"));
        Tap(tip.Need("YesBtn"));
        Press(Packs.Need($"{WoodPack}/UseBtn"));
        Assert.Null(UseResPanel.instance);
        // The pack fills the store but starts nothing, so the upgrade has to be pressed a second
        // time.
        Press(CityUpLvPanel.instance!.skin.Need("UpLvBtn"));

        Panels.OpenPanel<AddSpeedPanel>("", 4, hall);
        var speedUps = AddSpeedPanel.instance!.skin.Need("List/Viewport/Content");
        // The rows may come some frames after the window opens, hence the wait for the one that is
        // pressed.
        Until(() => speedUps.Find("1215") is not null);
        Press(speedUps.Need("1215/UseBtn"));
        Assert.Equal(2, hall.BulidLv);
        Assert.Null(AddSpeedPanel.instance);
    }

    [Theory]
    [InlineData(Asking.Build, 4, nameof(CityBuildPanel))]
    [InlineData(Asking.Hospital, 0, nameof(HospitalPanel))]
    public void The_last_pack_leads_back_to_the_screen_that_asked(Asking asking, int id, string screen)
    {
        // Asks the server's own check for one wood more than there is. The failed check opens the
        // tip on the client and carries who asked and for what, which decides the screen to return
        // to.
        OnServer(game => game.Treasury.Has(lord, new(0, lord.Wood + 1, 0), asking, id));
        Tap(UseResTipPanel.instance!.skin.Need("YesBtn"));
        Press(Packs.Need($"{WoodPack}/UseBtn"));
        Assert.True(Panels.IsOpen(screen));
    }

    [Fact]
    public void Whoever_lacked_wood_for_a_path_is_back_among_the_paths()
    {
        const int paths = 6;
        Panels.OpenPanel<CityBuildPanel>("", paths);
        var menu = CityBuildPanel.instance;
        OnServer(game => game.Treasury.Has(lord, new(0, lord.Wood + 1, 0), Asking.Build, 0));
        Tap(UseResTipPanel.instance!.skin.Need("YesBtn"));
        Press(Packs.Need($"{WoodPack}/UseBtn"));
        // Compares with the panel object taken before, so a menu that was closed and opened anew
        // would fail although it looks the same.
        Assert.Equal((null, menu), (UseResPanel.instance, CityBuildPanel.instance));
    }

    /// <summary>
    /// The figures fit packs of 1 000 with five in store. Of 3 500 missing, 2 500 are left after
    /// the first pack, so three more are offered; 3 000 leaves exactly two; 9 000 would take eight
    /// but four remain; 1 900 leaves a need for one, which gets no offer for many.
    /// </summary>
    [Theory]
    [InlineData(3_500, "x3")]
    [InlineData(3_000, "x2")]
    [InlineData(9_000, "x4")]       // no more are left
    [InlineData(1_900, null)]
    [InlineData(1_900, null, Habit.ReversesValues)]
    public void After_one_pack_the_row_offers_as_many_as_are_still_needed(int missing, string? offer, Habit habit = Habit.None)
    {
        habits.Add(habit);
        Panels.OpenPanel<UseResPanel>("", 0, (int)lord.Wood + missing, 0, 0, 0, 0);
        var row = Packs.Need($"{WoodPack}");
        Assert.False(row.Need("UserTen").Active);
        Press(row.Need("UseBtn"));
        Assert.Equal(offer, row.Need("UserTen").Active ? Shown(row, "UserTen/NumberBtn/Text") : null);
        if (offer is null)
            return;
        Press(row.Need("UserTen/NumberBtn"));
        // Five packs cover 5 000, so the window closes for the smaller needs and stays for 9 000.
        Assert.Equal(missing < 5_000, UseResPanel.instance is null);
    }

    [Fact]
    public void Pages_go_as_their_needs_are_met_by_a_purchase_or_by_a_reward()
    {
        Panels.OpenPanel<UseResPanel>("", 6_000, 6_000, 5_001, 0, 2, 999);
        var tabs = UseResPanel.instance!.skin.Need("BtnList");
        // Measured before the purchase: the tab that is done keeps a mark in its place, so the
        // wood tab must not move under the pointer.
        var wood = MiddleOf(tabs.Need("WoodBtn"));
        Press(Packs.Need("1020/BuyAndUseBtn"));
        Assert.Equal(["FoodDone", "WoodBtn", "StoneBtn"], Showing(tabs));
        Assert.Equal(wood, MiddleOf(tabs.Need("WoodBtn")));
        Assert.Equal(($"{WoodPack}", 475), (Showing(Packs).First(), lord.Rubine));

        // Meets the need for wood on the server without a pack. The single unit of kind 3 that
        // follows then meets the last need, and the window has to close.
        server.Game.Do(_ => lord.Wood = 6_000);
        Gain(3, 1);
        Assert.Null(UseResPanel.instance);
        Assert.Null(CityUpLvPanel.instance);                // there is no such building
    }

    /// <summary>
    /// After the first tap the same spot may hold a button that buys, either in the row whose last
    /// pack is gone or on the next page. Eight taps 0.65 seconds apart last over five seconds and
    /// still buy nothing, so a tap in the run must prolong the pause; a further quiet second ends
    /// it.
    /// </summary>
    [Theory]
    [InlineData(9_000, 0.3f)]       // the last pack of food has gone
    [InlineData(9_000, 0.65f)]
    [InlineData(1, 0.3f)]           // the page of wood has come
    public void A_run_of_taps_that_uses_packs_buys_none(int foodMissing, float pause)
    {
        const float late = 0.4f;
        OnServer(game =>
        {
            lord.Props = [new(1019, 1)];
            game.Props.Enter(lord);
        });
        Panels.OpenPanel<UseResPanel>("", (int)lord.Food + foodMissing, (int)lord.Wood + 9_000, 0, 0, 0, 0);
        var spot = MiddleOf(Packs.Need("1019/UseBtn"));
        TapAt(spot);
        // Holds the answer to the first tap back for 0.4 seconds, so the button changes well after
        // the finger has left it.
        game.HoldsReplies = true;
        Wait(late);
        game.HoldsReplies = false;
        RoundTrip();
        for (int tap = 0; tap < 8; tap++)
        {
            Click(spot);
            Wait(pause);
        }
        Assert.Equal((0, 500), (lord.CountOf(1019), lord.Rubine));

        Wait(1);
        Click(spot);
        RoundTrip();
        Assert.True(lord.Rubine < 500);
    }

    [Fact]
    public void A_click_on_its_way_to_the_next_pack_hits_nothing_that_has_come_there_instead()
    {
        OnServer(game =>
        {
            lord.Props = [new(1019, 1), new(1020, 1)];
            game.Props.Enter(lord);
        });
        var smallest = Function.Instance.GetPropInfo(1019)!;
        int price = smallest.price;
        // With no price and no pack left there is nothing to use or buy, so the row for 1019
        // vanishes. The price is put back straight after the press, since the table entry is
        // shared with later reads.
        smallest.price = 0;     // as where it isn't for sale
        Panels.OpenPanel<UseResPanel>("", (int)lord.Food + 10_500, (int)lord.Wood + 900_000, 0, 0, 0, 0);
        var next = MiddleOf(Packs.Need("1020/UseBtn"));
        Press(Packs.Need("1019/UseBtn"));
        smallest.price = price;
        Assert.Null(Packs.Find("1019"));
        // The gap has to stay: if the rows moved up, a click already aimed at 1020 would land on
        // its successor.
        Assert.Equal(next, MiddleOf(Packs.Need("1020/UseBtn")));

        Press(Packs.Need("1020/UseBtn"));
        // Both food packs together cover the 10 500, so this row belongs to the wood page that has
        // just come. A click at once costs nothing; after a second the same button takes 110 of
        // the 500 rubies.
        var purchase = Packs.Need($"{WoodPack + 2}/BuyAndUseBtn");
        Click(MiddleOf(purchase));
        RoundTrip();
        Assert.Equal(500, lord.Rubine);
        Wait(1);
        Press(purchase);
        Assert.Equal(390, lord.Rubine);
    }

    [Fact]
    public void Stamina_comes_from_what_is_owned_first_and_then_from_rubies()
    {
        OnServer(game =>
        {
            (lord.Props, lord.Stamina) = ([new(Wine, 11)], 0);
            game.Props.Enter(lord);
        });
        Panels.OpenPanel<VitPropUsingPanel>();
        var skin = VitPropUsingPanel.instance!.skin;
        var rows = skin.Need("List/Viewport/Content");
        // The owned prop leads, the others follow by number.
        Assert.Equal(["1414", "1412", "1413", "1415"], Showing(rows));

        // Uses many of the eleven at once, and the offer goes because too few are left. The next
        // press uses up the last, which turns the row into one that buys.
        Press(rows.Need($"{Wine}/MuiltUse/Button"));
        Assert.False(rows.Need($"{Wine}/MuiltUse").Active);
        Press(rows.Need($"{Wine}/UseBtn"));
        Assert.True(rows.Need($"{Wine}/BuyBtn").Active);
        Pass(1);
        Press(rows.Need($"{Bun}/BuyBtn"));
        // Stamina may rise above the 100 shown as its bound. The bun accounts for the 40 rubies
        // spent.
        Assert.Equal(("560/100", 460), (Shown(skin, "Flag/VitText"), lord.Rubine));
    }
}
