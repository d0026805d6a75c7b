/*
 * Checks what a player does to the city's ground and stock: laying out and packing up decorations,
 * moving a building, and using props and speed-ups. The constructor adds a fence and a food prop
 * to the tables that the tests share with the server. CSLogic_LayoutBuild serves both kinds of
 * move; its first number is 1 for decorations and 0 for buildings, and its reply repeats that
 * number before 1 for done or -1 for refused. The replies are heard in the order in which the
 * server sends them.
 */
namespace Marrowgate.Server.Tests;

public class CityTests : ServerTests
{
    const int Fence = 401;

    public CityTests()
    {
        tables.bulidDic[Fence] = new() { BT = Fence, type = 5, x = 1, y = 1 };
        tables.DecBuildNeedDic[Fence] = new() { DecType = Fence, NeedWood = 10, NeedGem = 1 };
        tables.PropInfoDic[1019] = new() { id = 1019, price = 5, valuedes = "1,500" };
    }

    [Fact]
    public void A_decoration_goes_from_stock_to_the_ground_and_back()
    {
        using var game = Play();
        game.Send("CSLogic_BuyDecBuild", 0ul, Fence);
        Assert.Equal([Fence, 1, 0], Ints(game.HearLogic("SCLogic_GetNewDecBuild"), 3));

        // After the kind and type come the old cell and the new one. An old cell of 0, 0 means
        // that the piece comes from stock.
        game.Send("CSLogic_LayoutBuild", 0ul, 1, Fence, 0, 0, 5, 5);
        Assert.Equal([Fence, 1, 5, 5], Ints(game.HearLogic("SCLogic_UpdateDecBuild"), 4));
        Assert.Equal([1, 1], Ints(game.HearLogic("SCLogic_LayoutBuildBack"), 2));

        // The one piece stands, so there is none left in stock; nor may it go where the city hall is.
        game.Send("CSLogic_LayoutBuild", 0ul, 1, Fence, 0, 0, 6, 6);
        Assert.Equal([1, -1], Ints(game.HearLogic("SCLogic_LayoutBuildBack"), 2));
        game.Send("CSLogic_LayoutBuild", 0ul, 1, Fence, 5, 5, 36, 30);
        Assert.Equal([1, -1], Ints(game.HearLogic("SCLogic_LayoutBuildBack"), 2));

        game.Send("CSLogic_AKeyPackUpDecBuild", 0ul, Fence);
        // A single piece is packed up without a question; two or more are asked about first, as
        // the garden test shows.
        Assert.Equal([Fence, 0], Ints(game.HearLogic("SCLogic_UpdateDecBuild"), 2));
    }

    [Fact]
    public void Nothing_goes_from_stock_to_stock_and_the_notice_board_never_goes_there()
    {
        const int board = (int)BuildTypeEnum.GongGaoPai;
        using var game = Play();
        var cells = Player().Decorations.Find(kind => kind.DecType == board)!.POSList;
        game.Send("CSLogic_BuyDecBuild", 0ul, Fence);
        game.HearLogic("SCLogic_GetNewDecBuild");
        // The target 0, 0 stands for stock. The fence starts there as well, so it would go from
        // stock to stock, while the board starts from the cell where it stands.
        foreach (var (type, from) in new[] { (Fence, default), (board, cells[0]) })
        {
            game.Send("CSLogic_LayoutBuild", 0ul, 1, type, from.X, from.Y, 0, 0);
            Assert.Equal([1, -1], Ints(game.HearLogic("SCLogic_LayoutBuildBack"), 2));
        }
        game.Send("CSLogic_AKeyPackUpDecBuild", 0ul, board);
        // Packing up everything of its type leaves the board standing too: the reply still counts
        // one place.
        Assert.Equal([board, 1], Ints(game.HearLogic("SCLogic_UpdateDecBuild"), 2));
    }

    [Fact]
    public void A_garden_is_packed_up_at_once_only_after_a_yes()
    {
        using var game = Play();
        // The pieces are put straight into the player's state, since it takes more than one on the
        // ground to raise the question.
        server.Game.Do(_ => Player().Decorations.Add(new() { DecType = Fence, BuyCount = 2, POSList = [new(5, 5), new(6, 5)] }));
        game.Send("CSLogic_AKeyPackUpDecBuild", 0ul, Fence);
        var question = game.HearLogic("SCLogic_BehaviorAffirm");
        Assert.Contains("x2", question.GetString());
        Assert.Equal(2, Player().Decorations.Find(kind => kind.DecType == Fence)!.POSList.Count);
        // The answer returns the number that follows the text in the question, so the text has to
        // be read first. The 0 after it means yes.
        game.Send("CSLogic_BehaviorAffirm", 0ul, question.GetInt(), 0);
        Assert.Equal([Fence, 0], Ints(game.HearLogic("SCLogic_UpdateDecBuild"), 2));
    }

    [Fact]
    public void A_building_moves_over_its_own_ground()
    {
        using var game = Play();
        var hall = Player().Buildings[0];
        // One step to the right overlaps the ground on which the hall already stands. The move
        // works only if the hall's own cells don't count as taken.
        game.Send("CSLogic_LayoutBuild", 0ul, 0, hall.Id, hall.Place.X + 1, hall.Place.Y);
        Assert.Equal([hall.Id, 37, hall.Place.Y], Ints(game.HearLogic("SCLogic_UpdateBuildPos"), 3));
        Assert.Equal([0, 1], Ints(game.HearLogic("SCLogic_LayoutBuildBack"), 2));
    }

    [Fact]
    public void Using_props_gives_what_their_caption_says()
    {
        using var game = Play();
        var food = Player().Food;
        game.Send("CSLogic_UseProp", 0ul, 1019, 2);
        game.Hear("SCLogic_UpdatePlayerDate");
        Assert.Equal([1, 1019, 2], Ints(game.HearLogic("SCLogic_CostProp"), 3));
        game.Send("CSLogic_UseProp", 0ul, 1019, 4);     // there are 3 left
        game.Send("CSLogic_BuyAndUseResProp", 0ul, 1019);
        game.Hear("SCLogic_UpdatePlayerDate");
        game.Hear("SCLogic_UpdatePlayerDate");
        // The caption "1,500" is read as 1500, with the comma parting thousands. Two props from
        // stock and one bought make 3 * 1500 = 4500 food. The bought one is used at once, so 3
        // stay in stock, and its price of 5 takes the rubies from 500 to 495.
        Assert.Equal((food + 4500, 495, 3), (Player().Food, Player().Rubine, Player().CountOf(1019)));
    }

    [Fact]
    public void A_speed_up_shortens_only_its_own_kind_of_work()
    {
        using var game = Play();
        var hall = Player().Buildings[0];
        game.Send("CSLogic_UpBuild", 0ul, hall.Id);
        game.Hear("SCLogic_UpdateBuild");
        // The player must own the training speed-up; otherwise the refusal below could come from
        // an empty stock rather than from the wrong kind.
        server.Game.Do(_ => Player().Props.Add(new(SpeedUps.ForTraining, 1)));
        game.Send("CSLogic_AddSpeedBuild", 0ul, hall.Id, SpeedUps.ForTraining, 1);
        game.Send("CSLogic_AddSpeedBuild", 0ul, hall.Id, SpeedUps.ForAll, 1);
        Assert.Equal([hall.Id, 2], Ints(game.HearLogic("SCLogic_UpdateBuild"), 2));
        // The training speed-up is still there and only one of the 20 general ones is gone, so it
        // was the general one that finished the hall.
        Assert.Equal((1, 19), (Player().CountOf(SpeedUps.ForTraining), Player().CountOf(SpeedUps.ForAll)));
    }
}
