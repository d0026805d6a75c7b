/*
 * Plays a whole siege as one lord: arm two troops, found a union, donate, bid for a free place,
 * storm it and see who holds it. SignUp does everything up to the open battlefield and sets place,
 * which Marker, Pane, Siege and Holder read, so it must run first. EnterBy then leads through the
 * join panel onto the map, and Storm sends the troops to the centre. Play moves the clock between
 * these acts. The two tests differ in the strength of the army and hence in the outcome.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>A lord who plays alone founds a union and besieges a free place, from the first donation to the last mail.</summary>
public sealed class SiegeStoryTests : UnionRun
{
    const int FreeTown = 8, FreePass = 32, StrongHall = 20, WeakHall = 1;
    /// <summary>
    /// The name looks like a format placeholder and a markup tag, so the screens pass only if they
    /// show it as plain text.
    /// </summary>
    const string UnionName = "{联盟}<b>", Block = "CityFightJoin/CityFightTMInfo/TMInfo/";

    int place;

    static WorldSpacePanel World => WorldSpacePanel.Instance!;
    static CityFightPanel Map => CityFightPanel.instance!;
    Node Marker => World.itemDefines.Find(item => item.landFace.LandFaceId == place)!.tf;
    Node Pane => place == FreePass ? World.CheckPointPL.Need("UnionInfo") : World.CityInfoPL.Need("CityFightPage");
    Siege Siege => server.Game.Sieges.At(place)!.Siege;
    int Holder => server.Game.Realm.HolderOf(place);
    int Soldiers => lord.Heroes.Sum(hero => hero.SoldierCount);

    /// <summary>Two troops like the opponents that are the match of that level of the hall.</summary>
    void Arm(int hall)
    {
        server.Game.Do(game =>
        {
            game.Treasury.Gain(lord, new Server.Cost(50_000, 50_000, 50_000, 50_000));
            (lord.TroopCount, lord.Heroes) = (2, []);
            foreach (int troop in new[] { 1, 2 })
            {
                // The opponents' data serve as the lord's army: troop 1 takes entry 2 of that hall
                // level, troop 2 takes entry 3.
                foreach (var hero in FightTroop.Of(Made, Made.btAiInfosDic[new(troop + 1, hall, 1)]).Heroes)
                {
                    (hero.HeroId, hero.TroopsNum) = (lord.Heroes.Count + 1, troop);
                    // Ids run on across both troops, because the count is read before the hero is
                    // added: after three heroes in troop 1, troop 2 begins with 4.
                    lord.Heroes.Add(hero);
                }
            }
        });
        Restart();
    }

    void Touch(Node node)
    {
        Press(node);
        Wait(1.5f);
    }

    void Leave()
    {
        Tap(Map.skin.Need("UI/Top/CloseBtn"));
        Answer(yes: true);
        RoundTrip();
        Wait(1.5f);
    }

    /// <summary>In steps, so that the client hears the news in their time.</summary>
    void Play(int seconds)
    {
        // 12 seconds run as 5, 5 and 2; zero or less runs no step, only the last round trip.
        for (; seconds > 0; seconds -= 5)
        {
            Pass(Math.Min(5, seconds));
            RoundTrip();
        }
        RoundTrip();
    }

    void FoundAndDonate()
    {
        OpenUnion();
        Tap(Front.Need("BackImg/Right/CreateUnionBtn"));
        Write(Front.Need("BackImg/Right/Head/UnionNameInput"), UnionName);
        Press(Front.Need("BackImg/Right/NoticeMsg/CreateUnionBtn"));
        PressInHall("UnionWarehouseBtn");
        var iron = Front.Need("BgImg/Content/SourceItemList/Mask/SourceContent/UnionIron");
        Press(iron.Need("Send/SendBtn"));
        Press(iron.Need("Send/MutilBtn/Btn"));
        GameMgr.Instance.CloseAllUnionPanel();
    }

    void Visit()
    {
        Panels.OpenPanel<WorldSpacePanel>();
        RoundTrip();
        Wait(0.5f);
        World.LookAt(Marker.Position);
        Touch(Marker);
        // A pass shows its pane at once; a town needs a press to reach its siege page, unless that
        // page is already open.
        if (place != FreePass && !Pane.Active)
            Touch(World.CityInfoPL.Need("Head/CityFightBtn"));
    }

    /// <summary>The lord waits before the open pane until it shows who has bid most.</summary>
    void SignUp(int at, int hall)
    {
        place = at;
        // Arm restarts the session, so it comes before everything that opens a window.
        Arm(hall);
        FoundAndDonate();
        Visit();
        Touch(Pane.Need(Block + "JoinUnionBtn"));
        Touch(World.CityFightJoinPL.Need("CanJoin/CFAddBtn"));
        Touch(World.CityFightJoinPL.Need("CanJoin/CFInputBtn"));
        // Runs five seconds beyond the sign-up time with the pane left open, so the bid must
        // appear there through the server's news alone.
        Play((int)Realm.SignUpTime.TotalSeconds + 5);
        Assert.Equal("1,000", Shown(World.CityFightJoinPL, "CanNotJoin/MyUnionJoinInfo/CFUnionAddIntergral"));
        Touch(World.CityFightJoinPL.Need("CFBackBtn"));
        Assert.Equal("进入战场", Shown(Pane, Block + "JoinUnionBtn/Text"));
        Assert.NotNull(Marker.Find("CityFightIcon"));
    }

    void EnterBy(Node button)
    {
        Touch(button);
        Assert.Equal("联盟: " + UnionName, Read(CityFightJoinPanel.instance!.skin, "Left/UnionContent/MyUnion/UnionNameItem/NameItemText"));
        Touch(CityFightJoinPanel.instance.skin.Need("Right/RBottom/JoinBtn"));
        Assert.Equal((2, null), (Map.myTroops.Count, FBLoadPanel.instance));
    }

    void EnterByTerritory()
    {
        OpenUnion();
        Assert.True(Hall.Need("MainUnionFunsPL/Viewport/List/UnionManorBtn/RedTip").Active);
        PressInHall("UnionManorBtn");
        var siege = ActiveIn(Front.Need("BgImg/CityList/Mask/Content")).Single().Need("CanJoin");
        Touch(siege.Need("JoinReward/JoinHead/JoinRewardDeatilBtn"));
        AssertHeaded(CityFightRewardPanel.instance!.skin, ("WinReward", "获胜方"), ("DefaildReward", "战败方"));
        CityFightRewardPanel.instance.Close();
        Wait(0.5f);
        EnterBy(siege.Need("JoinBtn"));
        Assert.Empty(OpenScreens);
    }

    static void AssertHeaded(Node screen, params (string Column, string Words)[] columns)
    {
        // The first row speaks for the columns; left edges are compared on the screen and may
        // differ by 10. Single also fails if a caption is found twice.
        var row = ActiveIn(screen.Need("BgImg/RewardList/Mask/Content"))[0];
        foreach (var (column, words) in columns)
        {
            var (list, caption) = (row.Need(column), screen.GetAll<Text>().Single(text => text.Content == words));
            Assert.Equal(list.ToScreen(list.Box.Min).X, caption.Node.ToScreen(caption.Box.Min).X, tolerance: 10f);
        }
    }

    void Storm()
    {
        Panels.OpenPanel<CityFightDoorPanel>("", Map.CenterBuild.build.Doors[0]);
        Wait(0.5f);
        // The gate's button puts the map into the state of choosing troops, and in that state a
        // press on a portrait sends the troop.
        Touch(CityFightDoorPanel.instance!.skin.Need("BgImg/Left/ToCityBtn"));
        Map.headInfos.ForEach(row => Press(row.HeadObj.Need("HeadImg")));
    }

    void TakeCentre()
    {
        Storm();
        while (Map.occupyData.state != SiegeOccupation.Occupied)
            Play(5);
        Assert.Equal(UnionName, Read(Map.BottomDoor!, "TroopInfo/UnionName"));
    }

    /// <summary>
    /// The cast drops part of a second, and the five added seconds carry the clock past the end.
    /// </summary>
    void PlayToEnd() => Play((int)server.Game.Clock.SecondsTo(Siege.End) + 5);

    [Theory]
    [InlineData(FreeTown), InlineData(FreePass)]
    public void The_centre_is_taken_and_the_open_world_map_shows_the_new_holder(int at)
    {
        SignUp(at, StrongHall);
        EnterBy(Pane.Need(Block + "JoinUnionBtn"));
        TakeCentre();
        Leave();
        EnterByTerritory();
        Storm();
        // Stops 30 seconds short, so that the lord is back on the world map with the pane open
        // when the siege ends; the pane must then change without being opened again.
        Play((int)server.Game.Clock.SecondsTo(Siege.End) - 30);
        Leave();

        Visit();
        PlayToEnd();
        Assert.Equal(Mine.Id, Holder);
        Assert.True(Pane.Active);
        Assert.Equal("所属联盟: " + UnionName, Read(Pane, Block + "UnionInfo/UnionOccuText"));
        Assert.Null(Marker.Find("CityFightIcon"));
        Assert.Single(lord.Mails, mail => mail.Text.Contains("mail.siege.won"));
        OpenUnion();
        Assert.Equal("领土: 1", Shown(Hall, "UnionMsgs/UnionMasterMsgs/UnionManorText"));
    }

    [Fact]
    public void After_the_servers_end_the_siege_goes_on_and_a_weak_lord_loses_it()
    {
        SignUp(FreeTown, WeakHall);
        EnterBy(Pane.Need(Block + "JoinUnionBtn"));
        // The restart falls in the middle of the siege: the client comes back outside the map,
        // while the siege goes on and can be entered again through the territory list.
        Restart();
        Assert.Null(CityFightPanel.instance);

        // Counted after the restart, so the comparison covers only what is lost from here to the
        // end of the siege.
        int soldiers = Soldiers;
        EnterByTerritory();
        Storm();
        PlayToEnd();
        Assert.Null(CityFightPanel.instance);
        Assert.NotNull(CityPanel.instance);
        Assert.NotEqual(Mine.Id, Holder);
        Assert.True(FightRetPanel.instance!.skin.Need("fail").Active);
        Assert.Equal([false, true], ActiveIn(FightRetPanel.instance.skin.Need("StarList")).Select(row => row.Need("Img").Active));
        Assert.True(Soldiers < soldiers);
        Assert.All(Player.Instance.TroopsList, troop => Assert.Equal(1, troop.TroopsState));
        Assert.Single(lord.Mails, mail => mail.Text.Contains("mail.siege.lost"));
    }
}
