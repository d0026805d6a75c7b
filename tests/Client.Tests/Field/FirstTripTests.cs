/*
 * Sends 500 soldiers to the point that the map shows for a task and expects one harvest of 900
 * after 15 minutes, march included.
 */
namespace Marrowgate.Client.Tests;

/// <summary>Layout, stocks, loads and the new city's output must fit together.</summary>
public sealed class FirstTripTests : CityRun
{
    [Fact]
    public void The_point_that_a_task_shows_a_newcomer_is_emptied_in_a_quarter_of_an_hour()
    {
        isOneSided = true;
        server.Game.Do(_ => lord.Heroes = [new() { HeroId = 1, HeroNum = 1, TroopsNum = 1, FightPOSNum = 1, SoldierT = 1, SoldierLv = 1, SoldierCount = 500 }]);
        var map = MainPanel.instance!.GoToField()!;
        map.FocusOnTarget(NewFieldBuildPanel.SourceTargets);
        RoundTrip();
        for (int i = 0; i < 10; i++)
            stage.Advance(0.1f);
        // The point nearest to the middle of the view. The content is shifted in scaled units, so
        // a site at 300 with scale 0.5 and a shift of -150 gives 300 - 300 = 0.
        var shown = map.fieldsComp.MinBy(site => (site.Node.Position + map.Content.Position / map.MapScale.X).Length())!.buildItem;

        GameMgr.Ask("CSLogic_RequestTroopsMove", 1, shown.AbsPos.X, shown.AbsPos.Y);
        RoundTrip();
        Skip(TimeSpan.FromMinutes(15));
        Assert.Equal(900, Assert.Single(lord.Harvests).Goods.Single().PropCount);
    }
}
