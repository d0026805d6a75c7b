/*
 * Checks that the client's records stay equal to the server's. The first two stories send lists
 * again and look at what becomes of the records the client already has: each must be filled anew
 * in its own place. The last compares both ends after the login and again once an upgrade has
 * begun.
 */
namespace Marrowgate.Client.Tests;

/// <summary>Every story ends with this comparison; here both ends are also compared on the way.</summary>
public sealed class MirrorTests() : HudRun(rich: true)
{
    [Fact]
    public void Lists_that_come_again_keep_the_records_that_open_screens_hold()
    {
        // A function, so the second call reads the lists afresh; ten lists, hence ten requests
        // below.
        object[] Known() =>
        [
            .. Me.HeroList, .. Me.TroopsList, .. Me.ScienceList, .. Me.PropList, .. Me.BuildList, .. Me.DecBuildList, .. Me.StoreSkillList, .. Me.StoreSoldierList,
            .. Me.MyMailList, .. Me.BattleLogList,
        ];
        var before = Known();
        habits.Add(Habit.Repeats);
        foreach (var _ in Enumerable.Range(0, 10))      // with each request one list
            GameMgr.Ask("CSLogic_GetAffairsInfo");
        RoundTrip();
        // Compared by reference and without order: a new record with equal values would fail.
        Assert.Equal(before.ToHashSet(ReferenceEqualityComparer.Instance), Known().ToHashSet(ReferenceEqualityComparer.Instance));
        AssertAlike();
    }

    [Fact]
    public void Two_stacks_of_one_thing_keep_their_counts_when_the_list_comes_again()
    {
        isOneSided = true;
        foreach (var _ in Enumerable.Range(0, 2))
        {
            // Both stacks have the id 1019, so a search by id alone would find the first one
            // twice.
            Push("PropDateBack", 2, 1019, 5, 1019, 7);
            Push("StoreSoldierDateBack", 2, 1, 1, 1, 30, 1, 1, 1, 40);
            Push("StoreSkillDateBack", 2, 1, 2, 3, 4, 5, 1, 2, 6, 7, 8);
        }
        Assert.Equal([5, 7], Me.PropList.Select(stack => stack.PropCount));
        Assert.Equal([30, 40], Me.StoreSoldierList.Select(soldiers => soldiers.SoldierCount));
        Assert.Equal([4, 7], Me.StoreSkillList.Select(book => book.UseCount));
    }

    [Fact]
    public void After_the_login_and_after_an_upgrade_both_ends_know_the_same()
    {
        AssertAlike();
        server.Game.Skip(TimeSpan.FromHours(2));      // the rich lord's builders are busy
        Until(() => Me.BuildList.TrueForAll(building => building.UpReMainTime == 0));

        var hall = Building(BuildTypeEnum.ShiZhengTing);
        GameMgr.Ask("CSLogic_UpBuild", hall.BulidId);
        Until(() => hall.UpReMainTime > 0);
        AssertAlike();
        Assert.InRange(hall.UpReMainTime, hall.AllTime - 30, hall.AllTime);

        // Read before the clock jumps, since the level may rise at once.
        int level = hall.BulidLv;
        server.Game.Skip(TimeSpan.FromSeconds(hall.AllTime));
        Until(() => hall.BulidLv > level);
    }
}
