/*
 * Visits neighbours' cities and comes home again, checking that the other city is shown in full
 * and that the own one works afterwards. Visit sends the request and waits until the other panel
 * is drawn; GoHome closes it and waits for the own city. Only one of the two city panels exists at
 * a time, so Visited may be used only between these calls. Further tests cover windows left open,
 * a notice that leads elsewhere, and likes.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class VisitTests : CityRun
{
    const string Like = "Active/ActiveBack/ActiveBtn";

    static Node Visited => OtherPlayerCityPanel.instance!.skin;
    static string? Heart => Visited.Need<Figure>($"{Like}/zanaixin").Clip;

    Server.Player Neighbour(string name) => server.Game.Players.Values.Single(player => player.Name == name);

    void Visit(Server.Player other)
    {
        GameMgr.Instance.RequestOtherPlayerCityInfo(other.Id);
        // The request returns before the city is there, and Visited would fail on a null panel
        // without this wait.
        Until(() => OtherPlayerCityPanel.instance is { IsDrawn: true });
    }

    void GoHome()
    {
        Tap(Visited.Need("CloseBtn"));
        Until(() => CityPanel.instance is { IsDrawn: true });
    }

    /// <summary>
    /// A null skin keeps the one the neighbour already has. Both 0 and the unknown 7 must end in
    /// the plain hall's picture.
    /// </summary>
    [Theory]
    [InlineData("Isolde Fen", 0, "City/1_2", 0)]
    [InlineData("Isolde Fen", 7, "City/1_2", 0)]        // a skin that the table doesn't know
    [InlineData("Barnaby Holt", null, "City/1004_2", 1)]
    [InlineData("Old Elm", null, "City/1005_3", 0)]
    public void A_visit_shows_all_of_the_other_city_and_leaves_the_own_one_as_it_was(string name, int? hallSkin, string hall, int wall)
    {
        var other = Neighbour(name);
        other.HallSkin = hallSkin ?? other.HallSkin;
        int own = Objects.Children.Count;
        Visit(other);
        Assert.Null(CityPanel.instance);
        // The shared MeshInfo is empty during a visit: the plots of neither city are left in it.
        Assert.Empty(MeshInfo.Instance.MapBulidList);

        var objects = Visited.Need("Mask/di/BulidObj");
        // Two of the buildings belong to the wall and get no object here, while a decoration adds
        // one for each of its positions.
        const int inTheWall = 2;
        Assert.Equal(other.Buildings.Count - inTheWall + other.Decorations.Sum(kind => kind.POSList.Count), objects.Children.Count);
        Assert.Equal(hall, objects.Need<Image>($"{other.Buildings[0].Id}/Img").Sprite);
        Assert.Equal($"CityPanel/CityWall/Skin{wall}/2", Visited.Need<Image>("Mask/di/CityObj2/lan1").Sprite);
        TapObject(objects.Need($"{other.Buildings[0].Id}"));
        Assert.Null(Visited.Find("Mask/di/MenuBtn"));

        GoHome();
        Assert.Equal(own, Objects.Children.Count);
        // Equal counts alone wouldn't show that the city can be used again, so the build window is
        // opened too.
        Tap(MainPanel.instance!.BulidBtn);
        Assert.NotNull(CityBuildPanel.instance);
    }

    [Fact]
    public void A_window_that_was_open_before_the_visit_can_be_used_after_it()
    {
        Panels.OpenPanel<CitySkinPanel>();
        Visit(Neighbour("Isolde Fen"));
        GoHome();
        Tap(CitySkinPanel.instance!.skin.Need("CloseBtn"));
        Assert.Null(CitySkinPanel.instance);
    }

    [Fact]
    public void A_notice_that_leads_away_ends_the_visit()
    {
        const int newInTheWilds = 8;
        Visit(Neighbour("Isolde Fen"));
        Panels.OpenPanel<FunctionTipPanel>("", newInTheWilds);
        Press(FunctionTipPanel.instance!.skin, "FunctionGroup/FunctionObj1/GoBtn");
        Assert.Equal((null, null), (OtherPlayerCityPanel.instance, CityPanel.instance));
        Press(MainPanel.instance!.CityBtn.Node);
        Until(() => City.IsDrawn);
        // Another visit and return must work after one that wasn't ended by its own close button.
        Visit(Neighbour("Barnaby Holt"));
        GoHome();
    }

    [Fact]
    public void A_like_counts_once()
    {
        var other = Neighbour("Barnaby Holt");
        Visit(other);
        Tap(Visited.Need(Like));
        // The heart changes to clip 2 at the tap itself, before any round trip, and goes on to 3
        // later.
        Assert.Equal("2", Heart);
        Until(() => Heart == "3");
        GoHome();

        Visit(other);
        Tap(Visited.Need(Like));
        RoundTrip();
        // A count meant for another player's id must be ignored. The second tap must not add to
        // the likes either, so the text still ends in 1.
        OtherPlayerCityPanel.instance!.UpdateActiveCount(other.Id + 1, 99);
        Assert.Equal("3", Heart);
        Assert.EndsWith(">1</color>", Shown(Visited, "Active/ActiveBack/ActiveText"));
    }
}
