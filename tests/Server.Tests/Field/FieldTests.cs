/*
 * Follows troops over the map: marching, gathering at a resource point, being stopped or called
 * back, and orders that are refused. The constructor fills the tables, restarts, sets up the
 * lord's troops and opens the map. HearMarch then returns the seconds a march still needs, and the
 * tests hand them to Pass to bring the troop to its goal, where HearEnd checks state and place.
 * The expected amounts follow from the rates set in the constructor, so a change there changes the
 * numbers in the tests.
 */
using System.Numerics;

namespace Marrowgate.Server.Tests;

public sealed class FieldTests : FieldServerTests
{
    const int Stop = 0, Finish = 1;
    static readonly SourceFieldBuildItem Farm = ResourcePoints.All.First();
    static readonly Vector2Int Meadow = new(8, -1);

    /// <summary>Two troops. The first makes 40 units a second and carries 600; the city's farms make 3,600 in an hour.</summary>
    public FieldTests()
    {
        // Troop 1 has 100 soldiers of kind 3 and 100 of kind 1, so it carries 100 * 2 + 100 * 4 =
        // 600. It marches at 40, half the speed of 80 of its slower kind. The 3,600 an hour below
        // make one unit of food a second.
        tables.SoldierInfoDic["1_1"] = new() { type = 1, level = 1, movement_speed = 80, load = 4 };
        tables.SoldierInfoDic["3_1"] = new() { type = 3, level = 1, movement_speed = 130, load = 2 };
        tables.BuildInfoDic.Add(new() { Type = 1, Lv = 5, effect = $"{(int)BuildingEffect.Food}_3600" });
        Restart(TimeSpan.Zero);
        game = Play();
        Change(lord =>
        {
            (lord.Buildings[0].Level, lord.TroopCount, lord.Food) = (5, 2, 0);
            lord.Heroes = [Leading(1, 1, 1, kind: 3), Leading(2, 1, 2, kind: 1), Leading(3, 2, 1, kind: 1), new() { HeroId = 4, HeroNum = 14 }];
        });
        game.Send("CSLogic_RequestFieldItemsInfo", 0ul);
        game.Hear("SCLogic_SourcesInfoBack");
    }

    static Hero Leading(int id, int troop, int place, int kind) =>
        new() { HeroId = id, HeroNum = 10 + id, TroopsNum = troop, FightPOSNum = place, SoldierT = kind, SoldierLv = 1, SoldierCount = 100 };

    (int, Vector2) HearState(int troop)
    {
        // Messages about other troops, or that don't begin with this troop's number and a 1, are
        // passed over by calling the method again. The place comes before the state in the message
        // and must be read first.
        var update = game.HearLogic("SCLogic_UpdateTroops");
        if (Ints(update, 2) is not [var number, 1] || number != troop)
            return HearState(troop);
        var place = update.GetPoint();
        return (update.GetInt(), place);
    }

    /// <summary>The state, then the way. Returns the seconds that are left of it.</summary>
    double HearMarch(int troop, Vector2 to)
    {
        Assert.Equal(TroopState.Marching, HearState(troop).Item1);
        var march = game.HearLogic("SCLogic_TroopsCreateMove");
        Assert.Equal(troop, Ints(march, 7)[0]);
        var (elapsed, speed, way) = (march.GetLong(), march.GetFloat(), ArmyMoveBaseWayInfo.ReadWay(march));
        Assert.Equal((40, to), (speed, way[^1].EndPos));
        // Length by speed is the time for the whole way, less what has already passed: 200 units
        // at 40 with 1 second gone leave 4, plus a hundredth so that the arrival isn't missed by
        // rounding.
        return way.Sum(stretch => stretch.WayLen) / speed - elapsed + 0.01;
    }

    void HearEnd(int troop, int state, Vector2 place, int flag)
    {
        Assert.Equal((state, place), HearState(troop));
        var end = game.HearLogic("SCLogic_CloseMove");
        Assert.Equal((troop, state, place, flag), (end.GetInt(), end.GetInt(), end.GetPoint(), end.GetInt()));
    }

    /// <summary>Stock, full stock, carried, load, seconds, level, master.</summary>
    long[] LookAtFarm()
    {
        game.Send("CSLogic_RequestFieldBuildInfo", 0ul, Farm.AbsPos.X, Farm.AbsPos.Y);
        var info = game.HearLogic("SCLogic_ResourcePointInfo");
        // The first two of the six numbers are dropped; the spread keeps the order of the message,
        // because its elements are evaluated from left to right.
        return [.. Ints(info, 6)[2..], info.GetLong(), .. Ints(info, 2)];
    }

    void StartGathering()
    {
        Order(1, Farm.AbsPos);
        // The order names the farm's own cell, but the march ends at the middle of its right side.
        Pass(HearMarch(1, Farm.GetRightCenterRealPos()));
        Assert.Equal([Farm.Num, 1, 1, 1, 1], Ints(game.HearLogic("SCLogic_OneSourcesInfoBack"), 5));
        HearEnd(1, TroopState.Stationed, Farm.GetRightCenterRealPos(), Finish);
    }

    void ComeHome()
    {
        Pass(HearMarch(1, MapGrid.CentreOf(Field.Home)));
        HearEnd(1, TroopState.Home, MapGrid.CentreOf(Field.Home), Finish);
    }

    [Fact]
    public void A_troop_gathers_until_it_is_full_or_the_point_is_empty_which_fills_up_again()
    {
        StartGathering();
        // At one unit a second, 100 seconds take the stock from 900 to 800 and leave 500 of the
        // load of 600 to fill.
        Pass(100);
        Assert.Equal([800, 900, 100, 600, 500, 1, 11], LookAtFarm());
        Pass(500);
        // What is gathered counts for the lord only once the troop is home.
        Assert.Equal(0, Player().Food);
        ComeHome();
        Assert.Equal(1, game.HearLogic("SCLogic_GetGatherInfoBack").GetInt());
        Assert.Equal((600, 1), (Player().Food, Player().Deeds["gather"]));
        Assert.Equal([300, 900, 0, 0, 0, 1, 0], LookAtFarm());

        StartGathering();
        // This time the point gives out first: 300 were left, half of what the troop can carry,
        // and it goes home with those.
        Pass(300);
        ComeHome();
        Assert.Equal(900, Player().Food);
        Assert.Contains("回城了", game.HearTip());
        Order(1, Farm.AbsPos);
        Assert.Contains("采空", game.HearTip());
        Pass(600);
        Assert.Equal(900, LookAtFarm()[0]);
    }

    [Fact]
    public void A_troop_that_is_stopped_and_called_back_keeps_what_it_has()
    {
        StartGathering();
        Pass(50);
        Change(lord => lord.Buildings.Add(new() { Id = 99, Type = 1, Level = 5 }));     // twice as fast from now on
        // Lets the server take in the new farm before time goes on, so that the 50 units so far
        // are counted at the old rate and the next 25 seconds at two a second.
        Pass(0);
        Pass(25);
        Order(1, Meadow);
        HearMarch(1, MapGrid.CentreOf(Meadow));
        game.Send("CSLogic_RequestTroopStayThere", 0ul, 1);
        // No time has passed since the troop set out, so it is stopped on the cell beside the farm
        // where its way begins.
        var door = Farm.GetRightCenterAbsPos() with { X = Farm.AbsPos.X + 1 };
        HearEnd(1, TroopState.Standing, MapGrid.CentreOf(door), Stop);

        Pass(60);
        Order(1, Farm.AbsPos);
        Pass(HearMarch(1, Farm.GetRightCenterRealPos()) + 10);
        // 50 + 25 * 2 = 100 from before the stop and 10 * 2 = 20 since make 120. The stock is 900
        // - 120 = 780, and the 480 still to carry take 240 seconds at two a second.
        Assert.Equal([780, 900, 120, 600, 240, 1, 11], LookAtFarm());
        game.Send("CSLogic_LetCollectTroopsBack", 0ul, Farm.FBType, Farm.Num);
        ComeHome();
        Assert.Equal((120, 120), (Player().Food, Assert.Single(Player().Harvests).Goods.Single().PropCount));
    }

    [Fact]
    public void A_march_goes_on_while_the_server_is_down()
    {
        Order(1, Farm.AbsPos);
        var seconds = HearMarch(1, Farm.GetRightCenterRealPos());
        var (lord, start) = (Player(), server.Game.Clock.Now);
        Restart(TimeSpan.FromSeconds(5));
        game = Return(lord.AccountId, lord.Id);
        Assert.Equal(TroopState.Marching, Ints(game.HearLogic("SCLogic_TroopsDateBack"), 5)[4]);
        game.Send("CSLogic_RequestFieldItemsInfo", 0ul);
        var marches = game.HearLogic("SCLogic_MoveTroopsInfoBack");
        Assert.Equal([1, 1], Ints(marches, 6)[..2]);
        Assert.Equal((40, 5, Farm.GetRightCenterRealPos()), (marches.GetFloat(), marches.GetLong(), ArmyMoveBaseWayInfo.ReadWay(marches)[^1].EndPos));

        Restart(TimeSpan.FromDays(2));
        game = Return(lord.AccountId, lord.Id);
        Assert.Equal(TroopState.Home, Ints(game.HearLogic("SCLogic_TroopsDateBack"), 5)[4]);
        Assert.Equal(600, Player().Food);
        // The harvest bears the time at which it would have come in with the server running, that
        // is the way there, 600 seconds of gathering and the way back, and not the time of the
        // login two days later.
        Assert.Equal(2 * seconds + 600, (Assert.Single(Player().Harvests).At - start).TotalSeconds, 0.1);
        Assert.Equal(900, LookAtFarm()[0]);
    }

    [Fact]
    public void A_closed_map_hears_only_of_the_troops()
    {
        game.Send("CSLogic_CloseFieldPanel", 0ul);
        Order(1, Farm.AbsPos);
        game.Hear("SCLogic_UpdateTroops");
        Pass(3600);
        var heard = game.HearUntil("SCLogic_GetGatherInfoBack");
        Assert.Contains("SCLogic_UpdateTroops", heard);
        Assert.Empty(heard.Intersect(["SCLogic_TroopsCreateMove", "SCLogic_CloseMove", "SCLogic_OneSourcesInfoBack"]));
    }

    [Fact]
    public void Orders_that_cannot_be_followed_are_refused()
    {
        Vector2Int Any(int kind) => Field.Layout.fbItems.First(item => item.FBType == kind).AbsPos;
        // Troop 1 is now on its way to the farm, which is enough for the first case below, where
        // troop 2 is told that the point is full.
        Order(1, Farm.AbsPos);
        foreach (var (troop, cell, words) in new[]
        {
            (2, Farm.GetRightCenterAbsPos(), "饱和"), (2, Any(FieldBuildItem.Obstacle), "没有通往"), (2, new(int.MaxValue, int.MinValue), "没有通往"),
            (2, new(60, 0), "没有通往"), (2, Any(FieldBuildItem.Fortress), "不在这里"), (0, Meadow, "没有统帅"), (3, Meadow, "没有统帅"),
        })
        {
            Order(troop, cell);
            Assert.Contains(words, game.HearTip());
        }
        // Index 2 is the hero with id 3, the only one in troop 2, so the troop has no soldiers
        // left.
        Change(lord => lord.Heroes[2].SoldierCount = 0);
        Order(2, Meadow);
        Assert.Contains("士兵数不足", game.HearTip());
        Assert.Equal(1, Assert.Single(Player().Outings).Troop);
    }

    /// <summary>
    /// Hero 1 is in troop 1, which is out, while heroes 3 and 4 are not. The cases that begin with
    /// 3 or 4 show that nobody can be brought into such a troop from outside either.
    /// </summary>
    [Theory]
    [InlineData("CSLogic_TroopsAddHero", 4, 1, 3)]
    [InlineData("CSLogic_TroopsRemoveHero", 1)]
    [InlineData("CSLogic_ReplaceHero", 1, 4)]
    [InlineData("CSLogic_HeroChangePos", 1, 2, 2)]
    [InlineData("CSLogic_HeroChangePos", 3, 3, 1)]
    [InlineData("CSLogic_HeroExchangePOS", 3, 1)]
    [InlineData("CSLogic_HeroAddSoldier", 1, 2, 1, 1, 10)]
    [InlineData("CSLogic_HeroEquip", 1, 1, 2001)]
    [InlineData("CSLogic_HeroAddPoint", 1, 1, 0, 0, 0)]
    [InlineData("CSLogic_HeroResetPoint", 1)]
    [InlineData("CSLogic_HeroAdvance", 1, 1, 4)]
    [InlineData("CSLogic_UseHeroExpProp", 1, 1431, 1)]
    [InlineData("CSLogic_UseStoreSkill", 1, 1, 1, 1)]
    [InlineData("CSLogic_UpHeroSkill", 1, 0)]
    public void A_troop_that_is_out_stays_as_it_is(string request, params int[] numbers)
    {
        Order(1, Meadow);
        game.Send(request, [0ul, .. numbers.Cast<object>()]);
        Assert.Contains("队伍在城外", game.HearTip());
    }

    [Fact]
    public void Every_site_has_a_way_and_the_client_finds_the_same()
    {
        foreach (var point in ResourcePoints.All)
        {
            var way = Field.WayTo(Field.Home, point.AbsPos);
            // The last cell of a way is the site itself, so the client's search is run to the cell
            // before it and must give the same cells in the same order.
            Assert.Equal(way[..^1], Field.Layout.FindWayA(Field.Home, way[^2]).Select(cell => cell.AbsPos));
            Assert.All(way[1..^1], cell => Assert.False(Field.Layout.IsInFieldBuild(cell)));
            Assert.Equal(Field.Home, Field.WayTo(way[^1], Field.Home)[^1]);
        }
        foreach (var tower in Field.Layout.fbItems.OfType<FieldTower>())
            Assert.Equal(tower.AbsPos with { X = tower.AbsPos.X + 1 }, Field.WayTo(Field.Home, tower.AbsPos)[^1]);
        var behindMountains = Field.WayTo(Field.Home, new(-40, 5));
        Assert.All(behindMountains, cell => Assert.True(FieldLayout.PointIsInMap(MapGrid.GetRealPos(cell))));
        var enemies = Field.Layout.fbItems.Where(item => item.AIType != 0);
        // Enemies are approached from the cell one below their own in Y, so a way must lead there.
        Assert.All(enemies, enemy => Assert.NotEmpty(Field.WayTo(Field.Home, enemy.AbsPos with { Y = enemy.AbsPos.Y - 1 })));
    }
}
