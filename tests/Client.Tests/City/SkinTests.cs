/*
 * Buys and wears city skins through the skin panel and checks the pictures of hall and wall, the
 * rubies and the marks in the list. OpenSkins comes first, then Choose picks a hall, and Press
 * taps a button and waits for the server's answer. Two tests break that order on purpose: in one
 * the choice changes before the answer, in the other the panel isn't open at all.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class SkinTests : CityRun
{
    const int GoldenHall = 2, JadeHall = 3, LacquerWall = 11;

    static Node Right => CitySkinPanel.instance!.skin.Need("Right");
    static string? HallPicture => ObjectOf(BuildTypeEnum.ShiZhengTing).Need<Image>("Img").Sprite;

    void OpenSkins()
    {
        City.OpenPanel(BuildTypeEnum.ShiZhengTing);
        RoundTrip();
    }

    void Choose(int hall) => Tap(Right.Need($"CityList/Mask/Content/{hall}"));

    void Press(string button)
    {
        Tap(Right.Need(button));
        RoundTrip();
    }

    [Fact]
    public void A_newcomer_buys_a_skin_wears_it_after_a_restart_and_gets_back_to_the_plain_hall()
    {
        OpenSkins();
        Assert.False(Right.Need<Button>("UseBtn").Interactable);
        // The newcomer starts with 500 rubies: the golden hall at 1500 is out of reach, the jade
        // one at 400 leaves the 100 seen below.
        Choose(GoldenHall);
        Press("BuyBtn");
        Assert.Contains("红宝石不足", Tips);
        Choose(JadeHall);
        Press("BuyBtn");
        Press("UseBtn");
        Assert.Equal(("City/1003_1", "100"), (HallPicture, Shown(Right.Parent!, "Rubies/Text")));

        Restart();
        Assert.Equal("City/1003_1", HallPicture);
        OpenSkins();
        Choose(CitySkinInfo.PlainHall);
        Press("UseBtn");
        Assert.Equal("City/1_1", HallPicture);
    }

    [Fact]
    public void A_dear_skin_is_bought_only_after_a_yes()
    {
        server.Game.Do(game => game.Treasury.Gain(lord, PropIds.Rubies, 1000));
        OpenSkins();
        Choose(GoldenHall);
        Press("BuyBtn");
        // While the question is open nothing is paid or owned; the yes then spends the whole 1500.
        Assert.Equal((1500, 0), (lord.Rubine, lord.OwnedSkins.Count));
        Answer(yes: true);
        RoundTrip();
        Assert.Equal((0, true), (lord.Rubine, Right.Need("UseBtn").Active));
    }

    [Fact]
    public void A_late_answer_does_not_pass_for_the_skin_that_is_chosen_by_then()
    {
        OpenSkins();
        Choose(JadeHall);
        game.HoldsReplies = true;
        // A bare Tap, because Press would wait for the answer before the choice could change.
        Tap(Right.Need("BuyBtn"));
        Choose(GoldenHall);
        RoundTrip();
        Assert.True(Right.Need("BuyBtn").Active);
        Assert.True(Right.Need($"CityList/Mask/Content/{JadeHall}/Owned").Active);
    }

    [Fact]
    public void The_city_changes_also_when_the_panel_is_closed_before_the_answer()
    {
        server.Game.Do(_ => lord.OwnedSkins = [JadeHall, LacquerWall]);
        GameMgr.Ask("CSLogic_ChangeCitySkin", JadeHall);
        // Hall and wall are worn side by side, so the second change must not undo the first.
        GameMgr.Ask("CSLogic_ChangeCitySkin", LacquerWall);
        RoundTrip();
        Assert.Equal("City/1003_1", HallPicture);
        Assert.Equal("CityPanel/CityWall/Skin1/2", City.Di.Need<Image>("CityObj2/lan1").Sprite);
    }
}
