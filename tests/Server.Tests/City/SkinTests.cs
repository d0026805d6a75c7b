/*
 * Checks city skins: what the worn ones add, which requests are refused, and what an old save
 * turns into. A player wears one skin on the hall and one on the wall, and their effects are
 * summed. The constructor adds three skins and a farm to the tables and then starts the server
 * anew, so rows for building effects must be in place before that start.
 */
namespace Marrowgate.Server.Tests;

public class SkinTests : ServerTests
{
    const int Hall = 2, Wall = 11, Unworn = 3, Farm = 4;

    public SkinTests()
    {
        // The two lists belong together by position: 0.25 goes to building speed and 0.1 to
        // production.
        foreach (var id in new[] { Hall, Wall, Unworn })
            tables.CitySkinDic[id] = new() { id = id, price = 100, list_BuffId = [(int)BuildingEffect.BuildingSpeed, (int)BuildingEffect.Production], list_BuffVal = [0.25f, 0.1f] };
        tables.BuildInfoDic.Add(new() { Type = Farm, Lv = 1, effect = "11_600+15_9000+21_50000" });
        server.Dispose();
        server = Start();       // it reads what buildings do when it starts
    }

    [Fact]
    public void The_two_worn_skins_add_up_in_building_time_and_production()
    {
        using var game = Play();
        // Unworn is put on first and then replaced by Hall, so a bonus that stayed behind would
        // spoil the sums below.
        foreach (var id in new[] { Unworn, Hall, Wall })
        {
            game.Send("CSLogic_BuyCitySkin", 0ul, id);
            game.Send("CSLogic_ChangeCitySkin", 0ul, id);
        }
        var hall = Player().Buildings[0];
        game.Send("CSLogic_UpBuild", 0ul, hall.Id);
        game.Send("CSLogic_BuildUpTime", 0ul, hall.Id);
        var reply = game.HearLogic("SCLogic_BuildUpTimeBack");
        // Two skins give 0.25 + 0.25 = 0.5, which cuts the 60 seconds to 30.
        Assert.Equal((hall.Id, 30L, 30, 0.5f), (reply.GetInt(), reply.GetLong(), reply.GetInt(), reply.GetFloat()));

        var food = Player().Produce[BuildingEffect.Food];
        server.Game.Skip(TimeSpan.FromHours(1));
        // A farm makes 600 an hour, and two skins raise that by 0.1 each: 600 * 1.2 = 720.
        Assert.Equal(2 * 720, Player().Produce[BuildingEffect.Food] - food, 3);        // two farms
    }

    [Theory]
    [InlineData("CSLogic_ChangeCitySkin", Hall)]        // not bought
    [InlineData("CSLogic_ChangeCitySkin", 0)]
    [InlineData("CSLogic_BuyCitySkin", 99)]
    [InlineData("CSLogic_BuyCitySkin", Unworn)]         // a second time
    public void What_can_not_be_is_refused_with_a_tip(string request, int id)
    {
        using var game = Play();
        game.Send("CSLogic_BuyCitySkin", 0ul, Unworn);
        game.Send(request, 0ul, id);
        game.Hear("SCLogic_ErrorTip");
        // Only the first purchase has cost its 100 of the 500 rubies, and the hall still wears its
        // plain skin.
        Assert.Equal((400, CitySkinInfo.PlainHall), (Player().Rubine, Player().HallSkin));
    }

    [Fact]
    public void Who_was_saved_without_skins_wears_the_plain_ones()
    {
        var saved = System.Text.Json.JsonSerializer.Deserialize<Player>("""{"HallSkin":0,"WallSkin":0}""")!;
        Assert.Equal((1, 10), (saved.HallSkin, saved.WallSkin));
    }
}
