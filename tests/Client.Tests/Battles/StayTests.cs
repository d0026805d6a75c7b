/*
 * Checks that a player in a siege, a ruin, a stage or a room is held there until they leave it
 * properly. Enter brings the lord into one of these and waits for its panel, which First then
 * finds. One test presses buttons that lead elsewhere and expects to be told off; the other closes
 * the panel on the client alone and expects a new request to bring the same place back.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Who fights, or waits in a room, stays there until they leave by its own way.</summary>
public sealed class StayTests() : UnionRun(rich: true)
{
    const int Town = 3, Ruin = RoomRules.FirstRuin, Aid = 10, Fortresses = 8;

    /// <summary>
    /// Single throws when none or several of the four panels are there, so each read also checks
    /// that the lord is in just one place.
    /// </summary>
    static Node First => Layer(PanelLayer.Panel).Children.Single(skin => skin.Name is "CityFightPanel(Clone)" or "TeamFightPanel(Clone)" or "PFightPanel(Clone)" or "RoomInfoPanel(Clone)");

    void Enter(string place)
    {
        server.Game.Skip(TimeSpan.FromDays(1));
        switch (place)
        {
            case "siege":
                SampleGame.Besiege(server, lord, Town);
                Panels.OpenPanel<CityFightPanel>("", Town);
                break;
            case "ruin":
                Panels.OpenPanel<TeamFightPanel>("", SampleGame.Explore(server, lord, new(Ruin, 1), [1, 2]));
                break;
            case "stage":
                SampleGame.Challenge(server, lord, SmallMapKind.Stage, 1, 4, 1, 2);
                break;
            case "room":
                Open<WorldSpacePanel>();
                AskForRoom();
                break;
        }
        RoundTrip();
        Wait(1);
    }

    void AskForRoom() => Press(Open<FBTeamPanel>(Ruin), "Right/SpeedJoinBtn");

    [Theory]
    [InlineData("siege")]
    [InlineData("ruin")]
    [InlineData("stage")]
    [InlineData("room")]
    public void No_jump_leads_away(string place)
    {
        Enter(place);
        var here = First;
        foreach (int notice in new[] { Aid, Fortresses })
            Press(Open<FunctionTipPanel>(notice), "FunctionGroup/FunctionObj1/GoBtn");
        Open<UnionMebPanel>();
        Tap(ActiveIn(Groups.Need("Item4/ItemContent"))[0]);
        Press(Menus.GetAll<Button>().Single(button => button.Node is { Name: "HelpBtn", Visible: true }).Node);
        AssertTold(place == "room" ? "{请先离开房间}" : "{请先离开战场}");
        // Compares the node itself, so a panel closed and opened again would fail here.
        Assert.Equal((true, here), (here.Visible, First));
        Assert.Null(NewFieldBuildPanel.instance);
    }

    [Theory]
    [InlineData("siege", "siege")]
    [InlineData("siege", "room")]
    [InlineData("ruin", "room")]
    [InlineData("stage", "room")]
    [InlineData("room", "room")]
    public void Who_has_lost_sight_of_it_and_asks_for_any_comes_back(string place, string asked)
    {
        Enter(place);
        string here = First.Name;
        // The server isn't told, so for it the lord is still in that place.
        Panels.ClosePanel(here.Replace("(Clone)", ""));
        Open<WorldSpacePanel>();
        if (asked == "siege")
            Press(Open<CityFightJoinPanel>(Town), "Right/RBottom/JoinBtn");
        else
            AskForRoom();
        Wait(1);
        // By name this time, because the panel was closed and its node is a new one.
        Assert.Equal((here, true), (First.Name, First.Visible));
    }
}
