/*
 * Follows a request for help from the button on a building to the seconds it takes off the work,
 * and an offer to help taken at the union centre. The constructor first moves the lord to another
 * union, which the requests depend on. The tests then press buttons on the client, let time pass
 * with Skip and compare the server's state with what the city shows. Where bubbles and an open
 * menu meet, messages are fed to the client with Push instead.
 */
using Marrowgate.Engine;
using CityWork = Marrowgate.Server.CityWork;

namespace Marrowgate.Client.Tests;

/// <summary>The rich lord, whose works are all under way, changes to an invented union and gets its help.</summary>
public sealed class HelpTests : HudRun
{
    const string HelpButton = "RequestHelpBtn";
    /// <summary>At the rich lord's union centre.</summary>
    const int MostHelps = 20, Saved = 210;

    public HelpTests() : base(rich: true)
    {
        OnServer(game =>
        {
            // The old union goes first, and All[0] is looked up only after that, so it names
            // another one.
            game.Unions.Dissolve(game.Unions.Of(lord)!);
            game.Unions.Admit(game.Unions.All[0], lord);
        });
    }

    static Node Hospital => ObjectOf(BuildTypeEnum.YiYuan);
    static Node Centre => ObjectOf(BuildTypeEnum.LianMengZhongXin);

    [Fact]
    public void An_upgrade_asks_once_and_is_helped_by_one_after_another_as_often_as_the_centre_allows()
    {
        var farm = Building(BuildTypeEnum.NongChang);
        // The end lies far enough off that 20 helps of 210 seconds, 4200 in all, can't finish the
        // upgrade.
        server.Game.Do(_ => lord.Buildings.Find(building => building.Id == farm.BulidId)!.UpgradeEnd = server.Game.Clock.Now.AddSeconds(7000));
        ObjectOf(BuildTypeEnum.NongChang).Need<Button>(HelpButton).OnClick(null!);
        RoundTrip();
        Skip(10);
        // Two helps have come within the 10 seconds: 7000 - 10 - 420 = 6570.
        Assert.Equal(7000 - 10 - 2 * Saved, Left());
        Assert.Null(ObjectOf(BuildTypeEnum.NongChang).Find(HelpButton));

        // After the restart the farm must still count as asked for, while the other building, for
        // which nobody asked, keeps its button.
        Restart();
        Assert.Null(ObjectOf(BuildTypeEnum.NongChang).Find(HelpButton));
        Assert.NotNull(ObjectOf(BuildTypeEnum.CangKu).Find(HelpButton));
        Skip(990);
        // 10 + 990 seconds have passed and the helps have stopped at 20: 7000 - 1000 - 4200 =
        // 1800.
        Assert.Equal(7000 - 1000 - MostHelps * Saved, Left());
        // The client's own count may be up to 60 seconds below the server's, but not above it.
        Assert.InRange(Building(BuildTypeEnum.NongChang).UpReMainTime, Left() - 60, Left());

        long Left() => server.Game.Clock.SecondsTo(lord.Buildings.Find(building => building.Id == farm.BulidId)!.UpgradeEnd);
    }

    [Fact]
    public void Research_and_cure_may_still_ask_after_a_restart_and_help_can_end_them()
    {
        Restart();
        Hospital.Need<Button>(HelpButton).OnClick(null!);
        Panels.OpenPanel<TechPanel>();
        RoundTrip();
        // The node is fetched before the tap, so that the check afterwards looks at the very same
        // button.
        var button = TechPanel.instance!.skin.GetAll<Button>().Single(button => button.Node.Name == "HelpBtn").Node;
        Tap(button);
        RoundTrip();
        Assert.False(button.Active);

        Skip(100);
        // The helps have used up what was left of the cure, so the work itself is gone. Research
        // has more to go: 10800 - 100 - 4200 = 6500.
        Assert.Null(lord.WorkAt(CityWork.Hospital));
        Assert.Equal(3 * 3600 - 100 - MostHelps * Saved, server.Game.CityWorks.SecondsLeft(lord.WorkAt(CityWork.Academy)));
    }

    [Theory]
    [InlineData(false, HelpButton)]
    [InlineData(false, "Img")]
    [InlineData(true, HelpButton)]
    [InlineData(true, "Img")]
    public void A_hospital_asks_for_what_it_is_busy_with_at_the_tap(bool upgrades, string tapped)
    {
        // A cure is under way in either case. With an upgrade on top of it, the tap must ask for
        // the upgrade and leave the cure unasked; NextAt tells them apart, as it is null until
        // help is requested.
        var hospital = lord.Buildings.Find(building => building.Id == Building(BuildTypeEnum.YiYuan).BulidId)!;
        if (upgrades)
            server.Game.Do(game =>
            {
                (hospital.UpgradeEnd, hospital.UpgradeSeconds, hospital.Help) = (game.Clock.Now.AddSeconds(600), 600, new());
                game.Buildings.SendState(lord, hospital);
            });
        RoundTrip();

        Tap(Hospital.Need(tapped));
        RoundTrip();
        Assert.Equal((upgrades, !upgrades), (hospital.Help?.NextAt != null, lord.WorkAt(CityWork.Hospital)!.Help!.NextAt != null));
        Assert.Null(Hospital.Find(HelpButton));
        // A tap on the picture counts as the request here, so it must not open the building's menu
        // as well.
        Assert.Null(City.Di.Find("MenuBtn"));
    }

    [Fact]
    public void An_offer_to_help_leaves_an_open_menu_alone_and_goes_when_it_is_taken()
    {
        TapObject(ObjectOf(BuildTypeEnum.ShiZhengTing));
        Skip(120);
        Assert.NotNull(City.Di.Find("MenuBtn"));
        int before = lord.FriendshipPoints;
        Centre.Need<Button>("HelpBtn").OnClick(null!);
        Skip(5);
        // One tap answers three requests, and the points are earned for each.
        Assert.Equal(3 * Server.Friendship.ForHelp, lord.FriendshipPoints - before);
        Assert.Null(Centre.Find("HelpBtn"));
    }

    /// <summary>The times of upgrades are told again now and then, and each may ask for help.</summary>
    [Fact]
    public void Bubbles_that_ask_for_help_leave_an_open_menu_alone_and_wait_behind_it()
    {
        isOneSided = true;
        var hall = ObjectOf(BuildTypeEnum.ShiZhengTing);
        TapObject(hall);
        var menu = City.Di.Need("MenuBtn");
        Ask("CSLogic_GetAllBuildUpTime");
        Push("CanHelpCure", 1);
        Assert.Same(menu, City.Di.Find("MenuBtn"));

        var build = Building(BuildTypeEnum.ShiZhengTing);
        var place = menu.Position;
        // With the map shifted by 700, a menu that was placed anew would land somewhere else.
        City.Di.Position += new System.Numerics.Vector2(700, 0);
        Push("UpdateBuild", build.BulidId, build.BulidLv, 600L, 1, 600);
        Assert.NotNull(City.Di.Find("MenuBtn/AddSpeedBtn"));
        Assert.Equal(place, City.Di.Need("MenuBtn").Position);      // it stays with its building, which is out of sight now
        // The bubble exists as soon as the message is in, but stays hidden until the menu closes.
        Assert.False(hall.Need(HelpButton).Active);
        City.CloseMenu();
        Assert.True(hall.Need(HelpButton).Active);
    }

    [Fact]
    public void Who_leaves_the_union_has_nobody_to_ask()
    {
        OnServer(game => game.Unions.Release(game.Unions.Of(lord)!, lord.Id));
        Assert.All(Objects.Children, building => Assert.Null(building.Find(HelpButton)));
    }
}
