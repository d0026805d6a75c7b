/*
 * Checks the rules that Function and FieldBuildMapMgr work out without any screen or server: troop
 * counts, building permits, loads, hero order, the block list, copies and grid positions. The
 * rules read shared singletons, so the constructor puts a new Data and Player in place and opens
 * Settings on a new temporary folder before each test. A test then fills those singletons by hand,
 * calls the rule and compares the result. Dispose saves the settings while their folder is still
 * there, and then deletes it.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class RuleTests : IDisposable
{
    /// <summary>
    /// Fetched before the constructor's body replaces Data and Player, so these tests rely on
    /// Function looking both up at each call.
    /// </summary>
    readonly Function function = Function.Instance;
    readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;

    public RuleTests()
    {
        Data.Instance = new Data();
        Player.Instance = new Player();
        Settings.Open(folder);
    }

    public void Dispose()
    {
        Settings.Save();
        Directory.Delete(folder, true);
    }

    static void CityHall(int level) => Player.Instance.BuildList.Add(new() { BulidType = BuildTypeEnum.ShiZhengTing, BulidLv = level });

    /// <summary>
    /// The rows stand at the edges: 4 and 5, 10 and 11, 16 and 17, 21 and 22. At 22 the fifth troop
    /// is open, and the second number is 5 again instead of a higher level.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 5)]
    [InlineData(4, 1, 5)]
    [InlineData(5, 2, 11)]
    [InlineData(10, 2, 11)]
    [InlineData(16, 3, 17)]
    [InlineData(21, 4, 22)]
    [InlineData(22, 5, 5)]
    public void The_city_hall_opens_troops(int level, int troops, int next)
    {
        // Level 0 leaves the list without a city hall, which must give the same result as a low
        // one.
        if (level > 0)
            CityHall(level);
        Assert.Equal((troops, next), (function.MaxTroopCount(), function.TroopAddNestLv()));
    }

    [Fact]
    public void Another_building_is_allowed_by_the_last_entry_that_there_is()
    {
        Data.Instance.BuildUnLockInfo[1] = "4_1";
        Data.Instance.BuildUnLockInfo[2] = "4_1+5_1+4_2";
        Assert.False(function.HasNewBuildNeed());
        // Level 9 has no entry of its own, so the one for 2 counts. Three buildings use it up
        // although its numbers add up to four: a kind that is named twice isn't summed.
        CityHall(9);
        Player.Instance.BuildList.Add(new() { BulidType = BuildTypeEnum.NongChang });
        Player.Instance.BuildList.Add(new() { BulidType = BuildTypeEnum.FaMuChang });
        Assert.True(function.HasNewBuildNeed());
        Player.Instance.BuildList.Add(new() { BulidType = BuildTypeEnum.NongChang });
        Assert.False(function.HasNewBuildNeed());
    }

    [Fact]
    public void A_troop_carries_what_its_soldiers_can_and_sciences_add()
    {
        Data.Instance.SoldierInfoDic["1_2"] = new SoldierInfo { load = 10 };
        Data.Instance.ScienceInfoList.Add(new ScienceInfo { Num = 1071, Lv = 3, FunValue = 0.25f });
        Player.Instance.ScienceList.Add(new Science { Num = 1071, Lv = 3 });
        Player.Instance.HeroList =
        [
            new() { TroopsNum = 1, SoldierT = 1, SoldierLv = 2, SoldierCount = 100 }, new() { TroopsNum = 1, SoldierT = 0, SoldierCount = 100 },
            new() { TroopsNum = 1, SoldierT = 1, SoldierLv = 9, SoldierCount = 100 }, new() { TroopsNum = 2, SoldierT = 1, SoldierLv = 2, SoldierCount = 100 },
        ];
        // Only the first hero counts: 100 soldiers × 10 × 1.25 = 1250. The others have no soldier
        // type, a level without an entry "1_9", or another troop.
        Assert.Equal(1250, function.GetTroopBearLoad(1));
    }

    [Fact]
    public void Heroes_stand_by_their_places_then_by_worth()
    {
        foreach (var (hero, rare) in new[] { (1, 3), (2, 5), (3, 3), (4, 3) })
            Data.Instance.HeroInfoDic[hero] = new HeroInfo { HeroNum = hero, rare = rare };
        Player.Instance.HeroList =
        [
            new() { HeroNum = 3 }, new() { HeroNum = 1 }, new() { HeroNum = 4, HeroLv = 9 }, new() { HeroNum = 2 },
            new() { HeroNum = 1, TroopsNum = 2, FightPOSNum = 1 }, new() { HeroNum = 3, TroopsNum = 1, FightPOSNum = 2 }, new() { HeroNum = 4, TroopsNum = 1, FightPOSNum = 1 },
        ];
        function.SortHeroList();
        // Troop 1 comes first by position (4, 3), then troop 2 (1). Those without a troop follow:
        // 2 for its rarity, 4 for its level, and 1 before 3 by number.
        Assert.Equal([4, 3, 1, 2, 4, 1, 3], Player.Instance.HeroList.Select(h => h.HeroNum));
    }

    [Fact]
    public void Blocked_players_are_kept_whole_and_old_halves_still_count()
    {
        // The lower 32 bits of these are 5 and 7. The old entry 7 therefore already covers the
        // second, which isn't added.
        const ulong player = 0x1_0000_0005, other = 0x2_0000_0007;
        Settings.Set("ShieldList", "7_x_-1");
        function.AddLocalIntList("ShieldList", player);
        function.AddLocalIntList("ShieldList", player);
        function.AddLocalIntList("ShieldList", other);
        Assert.Equal("7_x_-1_4294967301", Settings.Get("ShieldList", ""));

        var blocked = function.ReadLocalIntList("ShieldList");
        // The "x" is skipped, and -1 is read as an unsigned half. A whole entry matches only the
        // whole number, so 5 isn't held.
        Assert.Equal([7, uint.MaxValue, player], blocked);
        Assert.True(Function.Holds(blocked, other));
        Assert.False(Function.Holds(blocked, 5));

        // Removing the second takes the old 7 away, and the last takes -1. With only "x" left, the
        // key itself goes.
        foreach (ulong id in new[] { other, player, uint.MaxValue })
            function.RemoveLocalIntList("ShieldList", id);
        Assert.False(Settings.Has("ShieldList"));
    }

    [Fact]
    public void A_copy_shares_nothing()
    {
        var heroes = new List<Hero> { new() { HeroNum = 3, HeroSkillList = [new() { SLv = 2 }] } };
        var copy = function.DeepCopy(heroes)!;
        copy[0].HeroSkillList[0].SLv = 9;
        Assert.Equal((3, 2), (copy[0].HeroNum, heroes[0].HeroSkillList[0].SLv));
    }

    [Fact]
    public void Grid_points_and_back()
    {
        var point = new Vector2(120, -40);
        var cell = FieldBuildMapMgr.GetAbsPos(point);
        Assert.Equal(0, Vector2.Distance(point, FieldBuildMapMgr.GetRealPos(cell)), 3);
        // (2, 4) is twice (1, 2), so the two axes span no grid (1 × 4 - 2 × 2 = 0), and the result
        // is zero instead of a division by it.
        Assert.Equal(Vector2.Zero, function.GetAbsPos(new(1, 2), new(2, 4), point));
    }
}
