/*
 * Exercises the buildings that work on their own: barracks, academy, hospital and the hall where
 * heroes are drawn. The constructor fills in two soldier levels, a science that opens the second,
 * and one hero for each number of stars from three to five. PlayWith logs in and adds the
 * buildings a test needs, and Soldiers counts the first soldier type by level and state. Several
 * tests send requests that must fail before one that succeeds, so that the first reply heard
 * proves that the earlier ones did nothing.
 */
namespace Marrowgate.Server.Tests;

public class FacilityTests : ServerTests
{
    const int Archery = 2031;

    public FacilityTests()
    {
        tables.SoldierInfoDic["1_1"] = new() { type = 1, level = 1, Recruit_food = 10, Recruit_Time = 2, Cure_food = 1, Cure_Time = 1 };
        // Level 2 names the science that opens it, so soldiers can't be raised before Archery is
        // known.
        tables.SoldierInfoDic["1_2"] = new() { type = 1, level = 2, Recruit_food = 15, Recruit_Time = 3, Recruit_ScienceNum = Archery };
        tables.ScienceInfoList.Add(new() { Num = Archery, Lv = 1, NeedBuildLv = 1, NeedWood = 100, NeedTime = 30 });
        tables.HeroInfoDic[1] = new() { HeroNum = 1, rare = 3 };
        tables.HeroInfoDic[2] = new() { HeroNum = 2, rare = 4 };
        tables.HeroInfoDic[3] = new() { HeroNum = 3, rare = 5 };
    }

    TestClient PlayWith(params int[] buildings)
    {
        var game = Play();
        // The Id comes from the type, 13 giving 2013, so passing the same type twice would give
        // two buildings one Id.
        server.Game.Do(_ => Player().Buildings.AddRange(buildings.Select(type => new Building { Id = 2000 + type, Type = type, Level = 1 })));
        return game;
    }

    int Soldiers(int level, SoldierState state) => Army.Count(Player(), 1, level, state);

    [Fact]
    public void Soldiers_are_trained_and_then_raised_when_science_allows()
    {
        using var game = PlayWith(13, 11);
        game.Send("CSLogic_RecruitSoldier", 0ul, 1, 1, 101);    // more than the barracks takes
        game.Send("CSLogic_UpLvSoldier", 0ul, 1, 1, 10);        // the next level isn't open
        game.Send("CSLogic_RecruitSoldier", 0ul, 1, 1, 100);
        // 100 soldiers at 2 seconds each make 200. Had the request for 101 been taken, 202 would
        // be heard here first.
        Assert.Equal(200, game.HearLogic("SCLogic_RecruitSoldier").GetInt());
        Assert.Equal((4000, 100), (Player().Food, Soldiers(1, SoldierState.Training)));
        game.Send("CSLogic_RecruitSoldier", 0ul, 1, 1, 1);      // busy

        game.Send("CSLogic_StudyScience", 0ul, Archery);
        game.Hear("SCLogic_GetNewScience");
        // 201 seconds cover both the 200 of training and the 30 of the science. The 100 recruits
        // then join the 1000 soldiers the player starts with.
        server.Game.Skip(TimeSpan.FromSeconds(201));
        game.Hear("SCLogic_UpdateScience");
        Assert.Equal((1100, 0), (Soldiers(1, SoldierState.Ready), Soldiers(1, SoldierState.Training)));

        game.Send("CSLogic_UpLvSoldier", 0ul, 1, 1, 50);
        // Raising takes the difference between the levels, 3 - 2 = 1 second for each soldier,
        // hence 50 seconds for 50.
        Assert.Equal(50, game.HearLogic("SCLogic_UpLvSoldier").GetInt());
        server.Game.Skip(TimeSpan.FromSeconds(51));
        Assert.Equal((1050, 50, 0), (Soldiers(1, SoldierState.Ready), Soldiers(2, SoldierState.Ready), Soldiers(1, SoldierState.Upgrading)));
    }

    [Theory]
    [InlineData(2, 0)]      // the academy is too low
    [InlineData(1, 1)]      // archery comes first
    public void No_science_is_studied_before_its_prerequisites(int academy, int archery)
    {
        const int later = Archery + 1;
        // Each row fails on one condition alone: the first asks for an academy of level 2 where
        // level 1 stands, the second for Archery at level 1, which nobody has studied.
        tables.ScienceInfoList.Add(new() { Num = later, Lv = 1, NeedBuildLv = academy, NeedScienceList = [new(Archery, archery)], NeedTime = 30 });
        using var game = PlayWith(11);
        game.Send("CSLogic_StudyScience", 0ul, later);
        game.Send("CSLogic_SpeedStudyCompleteOfRubine", 0ul, later);
        game.Send("CSLogic_StudyScience", 0ul, Archery);
        // The first science to be heard of is Archery, so neither studying the later one nor
        // buying it with rubies got past its conditions.
        Assert.Equal(Archery, game.HearLogic("SCLogic_GetNewScience").GetInt());
    }

    [Fact]
    public void The_wounded_are_healed_once()
    {
        using var game = PlayWith(17);
        server.Game.Do(world => world.Army.Add(Player(), 1, 1, SoldierState.Wounded, 20));
        // The same soldiers are listed twice. Each entry of 15 fits the 20 wounded, but together
        // they ask for 30, so entries must be added up before they are checked.
        game.Send("CSLogic_CureSoldier", 0ul, 2, 1, 1, 15, 1, 1, 15);
        game.Send("CSLogic_CureSoldier", 0ul, 1, 1, 1, 15);
        Assert.Equal(15, game.HearLogic("SCLogic_CureSoldierBack").GetLong());
        game.Send("CSLogic_CureNow", 0ul, 1, 1, 1, 5);          // busy
        game.Send("CSLogic_CureingCompletBack", 0ul);
        game.Hear("SCLogic_CureSoldierIsOk");
        Assert.Equal((1015, 5), (Soldiers(1, SoldierState.Ready), Soldiers(1, SoldierState.Wounded)));
    }

    /// <summary>Always the last of the chances, which is the worst.</summary>
    sealed class BadLuck : Random
    {
        public override int Next(int maxValue) => maxValue - 1;
    }

    [Fact]
    public void Without_any_luck_each_tenth_draw_has_four_stars_and_the_fiftieth_five()
    {
        using var game = PlayWith(18);
        server.Game.Luck = new BadLuck();
        // Sixty scrolls pay for sixty draws, and the raised limit on heroes keeps a full roster
        // from ending the run early.
        server.Game.Do(_ => (Player().Props, Player().MaxHeroes) = ([new(Scrolls.Prop, 60)], 100));
        var stars = "";
        for (var draw = 0; draw < 60; draw++)
        {
            game.Send("CSLogic_GetHeroCard", 0ul, 0, 1, draw % 2 == 0 ? 1 : 3);      // both pools for scrolls count together
            var reply = game.HearLogic("SCLogic_GetHeroCardBack");
            Assert.Equal((0, 1), (reply.GetInt(), reply.GetInt()));
            stars += tables.HeroInfoDic[reply.GetInt()].rare;
        }
        // Each digit closes a group of ten that starts with nine threes. The fifth group ends in
        // 5, so draw 50 has five stars in place of four, and the sixth shows that the count goes
        // on to a 4 at draw 60.
        Assert.Equal(string.Concat("444454".Select(tenth => "333333333" + tenth)), stars);
    }
}
