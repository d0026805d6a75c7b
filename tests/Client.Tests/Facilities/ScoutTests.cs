/*
 * Sends scouts from their station, by its screen or by CSLogic_StartInvestigation, and checks
 * costs, returns, level and box against `lord`. Have sets the building's level first, and the
 * clock is moved to just before or past the end of a trip, which takes 1,800 seconds at a new
 * station. What the client knows is read from Me and from the open InvestigationPanel.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The scouts' trips, the station's level and its box.</summary>
public sealed class ScoutTests : FacilityRun
{
    const string Rows = "List/Mask/Content", Send = "CSLogic_StartInvestigation";

    [Fact]
    public void A_scout_costs_food_is_out_over_a_restart_and_closes_the_screen_when_he_is_back()
    {
        Have(BuildTypeEnum.ChiHouYingDi, 1);
        long food = lord.Food;
        ObjectOf(BuildTypeEnum.ChiHouYingDi).Need<Button>("InvestigationBtn").OnClick(null!);
        RoundTrip();
        Assert.Contains(":30分钟)", Shown(InvestigationPanel.instance!.skin, "Title2/ExploreEffect"));
        Press(InvestigationPanel.instance.skin, $"{Rows}/1/InvestigationBtn");
        Assert.Equal((food - 300, 0), (Me.FoodCount, Me.HasIdlePatrol));
        Assert.Null(ObjectOf(BuildTypeEnum.ChiHouYingDi).Find("InvestigationBtn"));

        // Three seconds are left after the restart, so Pass(5) brings the scout home while the
        // panel is open.
        server.Game.Skip(TimeSpan.FromSeconds(1800 - 3));
        Restart();
        Assert.Equal(0, Me.HasIdlePatrol);
        Assert.EndsWith("00:00:03", Shown(Open<InvestigationPanel>(), $"{Rows}/1/TimeSlider/ValText"));
        Pass(5);
        RoundTrip();
        Assert.Equal((null, 1), (InvestigationPanel.instance, Me.HasIdlePatrol));
        var skin = Open<InvestigationPanel>();
        // One trip brings 10 experience and 25 points towards the box.
        Assert.Equal("10/20", Shown(skin, "ExpSlider/ValText"));
        Assert.EndsWith("(25/100)", Shown(skin, "BoxValText"));
    }

    [Fact]
    public void The_countdown_of_a_replaced_row_closes_nothing()
    {
        Have(BuildTypeEnum.ChiHouYingDi, 1);
        GameMgr.Ask(Send, 1);
        RoundTrip();
        server.Game.Skip(TimeSpan.FromSeconds(1800 - 2));
        Open<InvestigationPanel>();
        // The server passes the end and sends the scout out again, which replaces his row. The old
        // row's countdown, with two seconds left, runs out during Pass(5) and must not close the
        // panel.
        server.Game.Skip(TimeSpan.FromSeconds(2));
        GameMgr.Ask(Send, 1);
        RoundTrip();
        Pass(5);
        Assert.NotNull(InvestigationPanel.instance);
    }

    [Fact]
    public void The_station_rises_no_higher_than_its_building_and_refuses_with_a_reason()
    {
        Refused("{请先建造情报站}", Send, 1);
        Have(BuildTypeEnum.ChiHouYingDi, 10);
        // The building's level holds the station at 10 despite its experience. Once the building
        // reaches 11, that same experience lifts it, which also unlocks the second scout.
        server.Game.Do(_ => (lord.StationLevel, lord.StationExperience) = (10, 110));
        GameMgr.Ask(Send, 1);
        Refused("{这名侦察员还没有回来}", Send, 1);
        Assert.True(lord.ScoutTrips[0].Seconds < 1800, "He is no faster than from a new station");
        Refused("{这名侦察员尚未解锁}", Send, 2);
        Refused("{情报点} {不足}", "CSLogic_GetInvestigationBoxAward");
        Assert.Equal((10, 0), (lord.StationLevel, Me.HasIdlePatrol));

        Have(BuildTypeEnum.ChiHouYingDi, 11);
        Assert.Equal((11, 1), (lord.StationLevel, Me.HasIdlePatrol));
        server.Game.Do(game => game.Treasury.Take(lord, new(lord.Food, 0, 0)));
        Refused("{粮食不足}", Send, 2);
    }

    [Fact]
    public void One_tap_opens_one_box_also_when_a_state_arrives_meanwhile()
    {
        Have(BuildTypeEnum.ChiHouYingDi, 1);
        server.Game.Do(_ => lord.Intel = 3 * Server.Scouts.BoxAt);
        int goods = lord.Props.Sum(prop => prop.PropCount);
        var skin = Open<InvestigationPanel>();
        Tap(skin.Need("BoxAward"));
        // Sending a scout makes the server report a new state while the box is still opening. That
        // must not open a second one, so two boxes' worth remains of three.
        Press(skin, $"{Rows}/1/InvestigationBtn");
        for (int second = 0; second < 4; second++)
        {
            Pass(1);
            RoundTrip();
        }
        Assert.Equal(2 * Server.Scouts.BoxAt, lord.Intel);
        Assert.NotNull(GetPropPanel.instance);
        Assert.True(Me.PropList.Sum(prop => prop.PropCount) > goods && skin.Need<Button>("BoxAward").Interactable);
    }
}
