/*
 * Taps the main screen or changes the player's data beneath it, then reads back the texts, buttons
 * and panels that result. Tests that write to Me or to a building set isOneSided first, and some
 * must then call the panel's own refresh before they look. Journeys and flying icons take time, so
 * those tests let frames pass, through Until or stage.Advance, before they check the outcome. The
 * icons are found two levels below SourceAction in the tip layer.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The main screen over a real city, as a player meets it.</summary>
public sealed class MainPanelTests : CityRun
{
    static MainPanel Main => MainPanel.instance!;
    static Node Part(string path) => Main.skin.Need(path);
    static void HallAt(int level) => Building(BuildTypeEnum.ShiZhengTing).BulidLv = level;

    /// <summary>
    /// The rest is cut off, not rounded: 12,345,678 holds 1,234 full ten thousands and does not
    /// become 1,235. 999,999 is still written out.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(999_999, "999,999")]
    [InlineData(1_000_000, "100{万}")]
    [InlineData(12_345_678, "1,234{万}")]
    public void Large_stores_are_counted_in_ten_thousands_but_rubies_one_by_one(int count, string shown)
    {
        isOneSided = true;
        (Me.FoodCount, Me.Gold, Me.Rubine) = (count, count, count);
        Main.UpdateResourceDate();
        Assert.Equal(shown, Shown(Part("ResourceTran"), "FoodIcon/FoodText"));
        Assert.Equal(shown, Shown(Part("ResourceTran"), "GoldIcon/GoldText"));
        Assert.Equal($"{count:N0}", Shown(Part("ResourceTran"), "RubineIcon/RubineText"));
    }

    [Fact]
    public void Works_count_only_where_there_is_a_place_for_them()
    {
        isOneSided = true;
        // Refreshes the line and cuts its label off by length, which leaves the works under way, a
        // slash and the places for them.
        string Works()
        {
            Main.ShowBuildListCout();
            return Shown(Main.BuildListInfo, "Text")["{工作队列}: ".Length..];
        }
        // At 0 these fields can count as works, but no building is there to hold them yet, so the
        // line stays at 0.
        Me.BuildList.Clear();
        (Me.HasIdlePatrol, Me.HasIdleMake, Me.HasIdlePos) = (0, 0, 0);
        Assert.Equal("0 / 2", Works());

        Me.BuildList.Add(new() { BulidType = BuildTypeEnum.TieJiangPu, BulidLv = 0, UpReMainTime = 60 });      // being built
        Assert.Equal("1 / 2", Works());
        (Me.BuildList[0].BulidLv, Me.BuildList[0].UpReMainTime) = (1, 0);
        // The finished smithy adds the third place. Its builder is free again, yet the 1 stays,
        // because HasIdleMake is still 0 and now has a place to count in.
        Assert.Equal("1 / 3", Works());
        Me.HasIdleMake = 1;
        Assert.Equal("0 / 3", Works());

        Me.BuildList.Add(new() { BulidType = BuildTypeEnum.BaChang, BulidLv = 0, UpReMainTime = 60 });
        Assert.Equal("1 / 3", Works());
        Me.BuildList[1].BulidLv = 1;
        Assert.Equal("2 / 4", Works());      // a builder, and the barracks itself
        Me.BuildList[1].UpReMainTime = 0;
        Me.StoreSoldierList.Add(new() { SoldierT = 2, SoldierState = 5 });
        Me.BuildList.Add(new() { BulidType = BuildTypeEnum.XueYuan, BulidLv = 1 });
        Me.ScienceList.Add(new() { UpReMainTime = 1 });
        // The barracks are no longer being upgraded, so the two works are the soldiers in state 5
        // and the science with time left. The academy brings the fifth place.
        Assert.Equal("2 / 5", Works());
    }

    [Fact]
    public void From_the_city_to_the_field_and_back()
    {
        isOneSided = true;
        HallAt(4);
        Tap(Part("CityBtn"));
        Assert.Null(CityPanel.instance);
        Assert.NotNull(NewFieldBuildPanel.instance);
        Assert.Equal("城市", Shown(Part("CityBtn"), "Text"));
        Assert.False(Main.BulidBtn.Active || Main.LayoutBtn.Node.Active || Main.VipBtn.Active || Part("ResourceTran/CitySizeTran").Active);
        float zoom = Main.SizeSlider.Value = 0.8f;
        // Out in the field the slider must leave the size remembered for the city alone.
        Assert.False(Settings.Has("citySize"));

        Tap(Part("CityBtn"));
        Assert.Null(NewFieldBuildPanel.instance);
        // The button is locked while the city comes up, so a second tap can not start another
        // journey meanwhile.
        Assert.False(Main.CityBtn.Interactable);
        Until(() => Main.CityBtn.Interactable);
        Assert.Equal("野外", Shown(Part("CityBtn"), "Text"));
        Assert.True(Main.VipBtn.Active);
        // The city was opened after the main screen, which must still end up as the last child of
        // their layer.
        Assert.Same(Main.skin, Layer(PanelLayer.Panel).Children[^1]);

        Main.SizeSlider.Value = zoom + 0.2f;
        Assert.Equal(new Vector2(zoom + 0.2f), City.Di.Scale);
        Assert.Equal(zoom + 0.2f, Settings.Get("citySize", 0f));
    }

    [Fact]
    public void Who_fights_in_a_team_stays_where_they_are()
    {
        game.HoldsReplies = true;
        Panels.OpenPanel<TeamFightPanel>("", 7);
        Main.OnClickCityFieldBtn();
        Assert.NotNull(TeamFightPanel.instance);
        Assert.Null(CityPanel.instance);
        // A journey locks this button until it is over; a refused one must leave it free.
        Assert.True(Main.CityBtn.Interactable);
    }

    [Fact]
    public void Layout_mode_clears_the_view_and_gives_back_what_has_opened()
    {
        isOneSided = true;
        HallAt(4);
        // HallAt only writes the level, so the panel has to look at the buildings again before its
        // layout button is tapped.
        Main.BulidChange();
        Tap(Main.LayoutBtn.Node);
        Assert.True(City.IsOpenLayout);
        Assert.False(Part("BtnTran").Active || Part("CityBtn").Active || Main.VipBtn.Active || Main.BuildListInfo.Active);
        Tap(Main.LayoutBtn.Node);
        Assert.False(City.IsOpenLayout);
        Assert.True(Part("BtnTran").Active && Part("CityBtn").Active && Main.VipBtn.Active && Main.BuildListInfo.Active);
        // Leaving layout mode must not simply switch everything on: at hall level 4 this button
        // stays hidden.
        Assert.False(Main.WorldBtn.Active);
    }

    [Fact]
    public void Buttons_answer_and_what_lies_behind_the_plates_does_not()
    {
        Tap(Part("BtnTran/BtnGroup/PackBtn"));
        Tap(PackPanel.instance!.skin.Need("CloseBtn"));
        Part("MailBtn/RedTip").Active = true;
        Tap(Part("MailBtn"));
        Assert.False(Part("MailBtn/RedTip").Active);

        var plate = Part("ChatTran");
        // The handler sits on the map behind the plate, so a tap that falls through fails the
        // test.
        City.Di.Need<Button>("").Clicked += () => Assert.Fail("The map took it");
        Tap(plate);
    }

    // ---- gains ----

    static List<Node> Icons => [.. Layer(PanelLayer.Tip).Need("SourceAction").Children.SelectMany(start => start.Children)];

    /// <summary>
    /// The kind matters as well as the amount: 120 of kind 14 give 12 icons, 100 of kind 13 only 5,
    /// and kind 3 flies none.
    /// </summary>
    [Theory]
    [InlineData(4, 3_000, 5)]
    [InlineData(4, 60_000, 6)]
    [InlineData(7, 10_000_000, 24)]
    [InlineData(13, 100, 5)]
    [InlineData(14, 120, 12)]
    [InlineData(3, 1_000, 0)]
    public void The_more_is_gained_the_more_icons_fly(int kind, int amount, int icons)
    {
        Main.PlayResAnimation((PlayerValue)kind, amount);
        Assert.Equal(icons, Icons.Count);
    }

    [Fact]
    public void Gains_fly_one_after_the_other_into_their_counters()
    {
        var (wood, iron) = (Part("ResourceTran/WoodIcon/WoodIconHead"), Part("ResourceTran/IronIcon/IronIconHead"));
        // Wood and iron give 5 icons each and gold 5 more, which makes 15; the row of zeros adds
        // nothing.
        Main.PlayResAnimation([0, 1, 0, 1]);
        Main.PlayResAnimation(PlayerValue.Gold, 1);
        Main.PlayResAnimation([0, 0, 0, 0]);
        Assert.Equal(15, Icons.Count);
        stage.Advance();
        stage.Advance();
        // Wood and iron fly together while the 5 of gold still wait their turn.
        Assert.Equal(10, Icons.Count(icon => icon.Active));

        bool woodPulsed = false, ironPulsed = false;
        // Stops once only gold's 5 are left. The pulses are gathered on the way, since a counter
        // may have shrunk back by the end.
        for (int frame = 0; frame < 120 && Icons.Count > 5; frame++)
        {
            stage.Advance();
            woodPulsed |= wood.Scale.X > 1;
            ironPulsed |= iron.Scale.X > 1;
        }
        Assert.True(woodPulsed && ironPulsed);
        Assert.Equal(10u, Main.actionCount);
        for (int frame = 0; frame < 120; frame++)
            stage.Advance();
        Assert.Equal(15u, Main.actionCount);
        Assert.Empty(Icons);
        Assert.Equal(Vector2.One, iron.Scale);
    }
}
