/*
 * Drives building work over a test connection: upgrading the hall, placing new buildings, and the
 * refusals for prerequisites, busy builders and lacking food. Each test logs in with Play, sends
 * client requests and compares the replies with the player's state on the server. State reads one
 * update message into a tuple, and Begins turns an upgrade, speed-up or placement into a yes or
 * no. The game clock moves on through Skip, so no test waits out a building time.
 */
namespace Marrowgate.Server.Tests;

public class BuildingTests : ServerTests
{
    [Fact]
    public void An_upgrade_costs_takes_its_time_and_is_settled_once()
    {
        using var game = Play();
        var hall = Player().Buildings[0];
        game.Send("CSLogic_UpBuild", 0ul, hall.Id);
        Assert.Equal((hall.Id, 1, 60L), State(game));
        Assert.Equal(4900, Player().Food);

        // Early: the client has stopped its bar, and only a new state starts it again.
        server.Game.Skip(TimeSpan.FromSeconds(58));
        game.Send("CSLogic_BuildIsOk", 0ul, hall.Id);
        // Of the 60 seconds 58 are skipped, so 2 are left, or 1 if a second runs out on the way.
        Assert.InRange(State(game).Left, 1, 2);

        server.Game.Skip(TimeSpan.FromSeconds(3));
        for (var i = 0; i < 4; i++)
            game.Send("CSLogic_BuildIsOk", 0ul, hall.Id);
        // Four requests bring five states, so one comes unasked when the work ends. All five show
        // level 2: repeating the request doesn't raise the hall again.
        for (var i = 0; i < 5; i++)
            Assert.Equal((hall.Id, 2, 0L), State(game));
    }

    static (int Id, int Level, long Left) State(TestClient game)
    {
        var state = game.HearLogic("SCLogic_UpdateBuild");
        return (state.GetInt(), state.GetInt(), state.GetLong());
    }

    [Theory]
    [InlineData(20, 10, 10, 1, 0)]      // there may be only one
    [InlineData(20, 2, 10, 0, 1)]       // over the edge
    [InlineData(20, 36, 30, 0, 1)]      // on the city hall
    [InlineData(21, 10, 10, 0, 0)]      // not unlocked
    public void Where_a_building_may_stand(int type, int x, int y, int built, int builtElsewhere)
    {
        using var game = Play();
        game.Send("CSLogic_CreateNewBuild", 0ul, type, x, y);
        Assert.Equal(built, game.HearLogic("SCLogic_CreateNewBuildBack").GetInt());
        // The second request tells why the first one failed: a bad place leaves type 20 free to
        // stand at 50, 50, while a locked type fails there too. In the first row it's the second
        // request that fails, as the one allowed is already built.
        game.Send("CSLogic_CreateNewBuild", 0ul, type, 50, 50);
        Assert.Equal(builtElsewhere, game.HearLogic("SCLogic_CreateNewBuildBack").GetInt());
    }

    [Theory]
    [InlineData("CSLogic_UpBuild")]
    [InlineData("CSLogic_SpeedUpBuild")]
    [InlineData("CSLogic_CreateNewBuild")]
    public void No_work_begins_before_its_prerequisite_stands(string request)
    {
        // Both rows need a gate of level 2, the hall's next level as well as the new building, so
        // raising the gate frees whichever request the row sends.
        tables.buildneedDic["1_2"].NeedBuildList = tables.buildneedDic["20_1"].NeedBuildList = [new(Buildings.Gate, 2)];
        using var game = Play();
        Assert.False(Begins(game, request), $"{request} has skipped a prerequisite");
        server.Game.Do(_ => Player().Buildings.Find(building => building.Type == Buildings.Gate)!.Level = 2);
        Assert.True(Begins(game, request));
    }

    [Theory]
    [InlineData("CSLogic_UpBuild")]
    [InlineData("CSLogic_CreateNewBuild")]
    public void A_third_work_waits_for_a_free_builder(string request)
    {
        using var game = Play();
        // The range takes the buildings at 1 and 2 and leaves the hall at 0 idle, so only the lack
        // of a builder can stop it. Their work ends after 9 seconds, and the skip of 10 passes
        // that.
        server.Game.Do(world => Player().Buildings[1..3].ForEach(building => (building.UpgradeEnd, building.UpgradeSeconds) = (world.Clock.Now.AddSeconds(9), 9)));
        Assert.False(Begins(game, request), $"{request} has skipped the queue");
        server.Game.Skip(TimeSpan.FromSeconds(10));
        Assert.True(Begins(game, request));
    }

    /// <summary>Asks for the hall's next level or for a new building, and tells whether anything has come of it.</summary>
    bool Begins(TestClient game, string request)
    {
        var hall = Player().Buildings[0];
        var before = (hall.Level, hall.UpgradeEnd, Player().Buildings.Count);
        game.Send(request, request == "CSLogic_CreateNewBuild" ? [0ul, 20, 10, 10] : [0ul, hall.Id]);
        // A refusal may bring no reply to wait for. This second request always gets one, and
        // hearing it means the first has been dealt with, so the comparison below doesn't come too
        // soon.
        game.Send("CSLogic_GetAllBuildUpTime", 0ul);
        game.Hear("SCLogic_GetAllBuildUpTimeBack");
        return before != (hall.Level, hall.UpgradeEnd, Player().Buildings.Count);
    }

    [Fact]
    public void Who_lacks_resources_is_shown_what_is_missing()
    {
        using var game = Play();
        server.Game.Do(_ => Player().Food = 99);
        game.Send("CSLogic_UpBuild", 0ul, Player().Buildings[0].Id);
        var need = game.HearLogic("SCLogic_NeedAddRes");
        // The first number is the whole price of 100, not the 1 food that is lacking.
        Assert.Equal((100, 0, 0, 0, 2, Player().Buildings[0].Id), (need.GetInt(), need.GetInt(), need.GetInt(), need.GetInt(), need.GetInt(), need.GetInt()));
        Assert.Equal(99, Player().Food);
    }
}
