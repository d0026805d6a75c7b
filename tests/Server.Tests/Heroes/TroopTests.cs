/*
 * Follows three exchanges between client and server from start to end: filling a troop, paying
 * after a question, and coming in from a second connection. Each test sends requests as a client,
 * waits for the reply that shows they were handled, and then looks at the player in the server.
 */
namespace Marrowgate.Server.Tests;

public class TroopTests : ServerTests
{
    Hero HeroOf(int id) => Player().Heroes.Single(hero => hero.HeroId == id);

    [Fact]
    public void Heroes_take_places_and_soldiers_and_give_them_back()
    {
        using var game = Play();
        server.Game.Do(_ => Player().Heroes.AddRange([new() { HeroId = 1 }, new() { HeroId = 2 }]));
        game.Send("CSLogic_TroopsAddHero", 0ul, 1, 1, 1);
        Assert.Equal(0, game.HearLogic("SCLogic_TroopsAddHeroBack").GetInt());
        // In turn: the place is taken, troop 2 is not open yet, there is no place 4, hero 1
        // already stands somewhere, and there is no hero 9.
        foreach (var (hero, troop, place) in new[] { (2, 1, 1), (2, 2, 1), (2, 1, 4), (1, 1, 2), (9, 1, 2) })
        {
            game.Send("CSLogic_TroopsAddHero", 0ul, hero, troop, place);
            Assert.Equal(-1, game.HearLogic("SCLogic_TroopsAddHeroBack").GetInt());
        }

        game.Send("CSLogic_HeroAddSoldier", 0ul, 1, 1, 1, 1, 200);
        Assert.Equal(1, game.HearLogic("SCLogic_HeroAddSoldierBack").GetInt());
        Assert.Equal((200, 800), (HeroOf(1).SoldierCount, Army.Count(Player(), 1, 1, SoldierState.Ready)));
        // Hero 2 takes the place but not the soldiers: the 200 go back to the 800 in store.
        game.Send("CSLogic_ReplaceHero", 0ul, 1, 2);
        game.Hear("SCLogic_ReplaceHeroBack");
        Assert.Equal((0, 0, 1, 1, 1000), (HeroOf(1).TroopsNum, HeroOf(1).SoldierCount, HeroOf(2).TroopsNum, HeroOf(2).FightPOSNum, Army.Count(Player(), 1, 1, SoldierState.Ready)));

        // The second troop comes with the hall's level, and it is the tick that notices and tells
        // the client.
        server.Game.Do(_ => Player().Buildings[0].Level = 5);
        server.Game.Tick();
        Assert.Equal(2, game.HearLogic("SCLogic_GetNewTroops").GetInt());
    }

    [Fact]
    public void Much_is_spent_only_after_a_yes()
    {
        tables.buildneedDic["1_2"].NeedTime = 64_800;       // 1,300 rubies
        using var game = Play();
        server.Game.Do(_ => Player().Rubine = 1_500);
        // Asks for the speed-up and returns the number of the question, which a yes or no must
        // name.
        int Asked()
        {
            game.Send("CSLogic_SpeedUpBuild", 0ul, Player().Buildings[0].Id);
            var question = game.HearLogic("SCLogic_BehaviorAffirm");
            Assert.Contains("1,300", question.GetString());
            return question.GetInt();
        }
        var first = Asked();
        game.Send("CSLogic_BehaviorCancel", 0ul, first, 0);
        // A yes to a cancelled question must buy nothing. It is sent before the second request on
        // the same connection, so it has been dealt with when the second question arrives.
        game.Send("CSLogic_BehaviorAffirm", 0ul, first, 0);
        var second = Asked();
        Assert.Equal((1, 1_500), (Player().HallLevel, Player().Rubine));
        game.Send("CSLogic_BehaviorAffirm", 0ul, second, 0);
        // The yes goes out twice; one payment of 1,300 leaves 200 of the 1,500.
        game.Send("CSLogic_BehaviorAffirm", 0ul, second, 0);
        game.Hear("SCLogic_UpdateBuild");
        Assert.Equal((2, 200), (Player().HallLevel, Player().Rubine));
    }

    [Fact]
    public void Who_comes_in_again_elsewhere_is_told_to_leave_the_first_place()
    {
        var (account, ticket) = LogIn();
        using var first = ToGame();
        first.Send("CSCreatRoleInfo", (short)1, account, "Ada", (byte)2, "", ticket, "");
        first.Hear("SCLogic_OpenMainPanel");
        using var second = ToGame();
        second.Send("CSRoleLogin", (short)1, account, Player().Id, "", ticket);
        second.Hear("SCLogic_OpenMainPanel");
        var question = first.HearLogic("SCLogic_BehaviorAffirm");
        // The words come before the number and have to be read first.
        question.GetString();
        Assert.Equal(10000, question.GetInt());
        Assert.True(first.IsClosedByServer);
    }
}
