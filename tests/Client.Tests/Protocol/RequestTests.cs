/*
 * Checks the order of request fields from both ends. Adds and Does send a request with Ask and
 * look at the lord or the union on the server: Adds compares the change in a number, Does the
 * value itself. Sends goes the other way and lets the client's own code make the request, then
 * compares its bytes. Steps in a list share the server's state, so an arena step starts from the
 * places the last one left.
 */
using Marrowgate.Server.Tests;

namespace Marrowgate.Client.Tests;

/// <summary>
/// Requests with several fields of one type, in their order, where no story names them one by one: what the server understands,
/// and what the screens of a battle send.
/// </summary>
public sealed class RequestTests : UnionRun
{
    const int Food = 1019, MoreFood = 1020;

    public RequestTests() : base(rich: true) => isOneSided = true;

    /// <summary>
    /// Sums over the rows, so a prop lying in several counts in full and a missing one counts as 0.
    /// </summary>
    int Has(int prop) => lord.Props.Where(one => one.PropId == prop).Sum(one => one.PropCount);

    /// <summary>So much more there is afterwards.</summary>
    Action Adds(string request, int[] fields, Func<long> known, long more) => () =>
    {
        // The value before is taken when the step runs, not when the list is built, so earlier
        // purchases don't count. The change may be negative, as with the rubine spent on a
        // speed-up.
        long before = known();
        Ask("CSLogic_" + request, fields);
        if (known() - before != more)
            Assert.Fail($"{request}: {known()} after {before}; {string.Join('|', Tips)}");
    };

    Action Does(string request, int[] fields, Func<object?> known, object expected) => () =>
    {
        Ask("CSLogic_" + request, fields);
        if (!Equals(known(), expected))
            Assert.Fail($"{request}: {known()} instead of {expected}; {string.Join('|', Tips)}");
    };

    /// <summary>
    /// The numbers within a request differ, so swapped fields show. GetLibraryExp with 3, 4, 20
    /// must add 4 hours, 14400 seconds, for hero 20.
    /// </summary>
    [Fact]
    public void Shops_and_facilities()
    {
        var batch = lord.Soldiers.Find(soldiers => (Server.SoldierState)soldiers.SoldierState == Server.SoldierState.Training)!;
        const int speedUp = SpeedUps.ForTraining + 1;
        AnswerRun.Each(
            Adds("BuyStoreProp", [Food, 3], () => Has(Food), 3),
            Adds("BuyFriendStoreProp", [Food, 2], () => Has(Food), 2),
            Adds("BuyAddSpeedRecruitProp", [batch.SoldierT, speedUp], () => lord.Rubine, -Function.Instance.GetPropInfo(speedUp)!.price),
            Adds("GetLibraryExp", [3, 4, 20], () => lord.Studies.Where(study => study.HeroId == 20).Sum(study => study.Seconds), 4 * 3600));
    }

    [Fact]
    public void Union()
    {
        // Gives the lord the rank and the means for the requests below. The shop starts with 10 of
        // MoreFood, goes to 13 by the order of 3 and to 11 by the purchase of 2.
        OnServer(_ =>
        {
            Mine.Member(lord.Id)!.Rank = UnionRanks.Master;
            (Mine.Points, lord.UnionCredit) = (1_000_000, 1_000_000);
            Mine.Stores.Clear();
            Mine.Shop[MoreFood] = 10;
        });
        AnswerRun.Each(
            Adds("AddUnionStoreProp", [MoreFood, 3], () => Mine.Shop[MoreFood], 3),
            Adds("UnionStoreBuyProp", [MoreFood, 2], () => Has(MoreFood), 2),
            Adds("DonateRes", [2, 3], () => Mine.Stored(2), 3 * UnionRules.DonationOf(2)),
            Does("SetUnionInfo", [UnionSetting.Sign, 5, 2], () => (Mine.Sign, Mine.MapColor), (5, 2)));
    }

    [Fact]
    public void Heroes_and_the_arena()
    {
        var (leader, first, second) = (lord.Heroes[0], lord.Heroes[1], lord.Heroes[2]);
        OnServer(_ =>
        {
            (first.ReMainPoint, first.AddPointAD, first.AddPointDEF, first.AddPointDmg, first.AddPointSp) = (10, 0, 0, 0, 0);
            // Only the leader has a place at first, so the first hero can be added. He gets (2,
            // 1); the move then sends 3, 2, position before troop, and makes it (2, 3), which the
            // second hero takes over.
            lord.ArenaPlaces = [new(leader.HeroId, Troop: 1, Place: 1, SoldierType: 1)];
        });
        // Null for a hero without a place, which is how the replaced one is recognised.
        object? Place(int hero) => lord.ArenaPlaces.Find(place => place.HeroId == hero) is { } place ? (place.Troop, place.Place) : null;
        AnswerRun.Each(
            Does("HeroAddPoint", [first.HeroId, 1, 2, 3, 4], () => (first.AddPointAD, first.AddPointDEF, first.AddPointDmg, first.AddPointSp), (1, 2, 3, 4)),

            Does("TroopsAddHero_JJC", [first.HeroId, 2, 1], () => Place(first.HeroId), (2, 1)),
            Does("HeroChangePos_JJC", [first.HeroId, 3, 2], () => Place(first.HeroId), (2, 3)),
            Does("ReplaceHero_JJC", [first.HeroId, second.HeroId], () => (Place(first.HeroId), Place(second.HeroId)), ((object?)null, (object?)(2, 3))),
            Does("ConfigSoldier_JJC", [second.HeroId, 4], () => lord.ArenaPlaces.Find(place => place.HeroId == second.HeroId)?.SoldierType, 4));
    }

    /// <summary>They name the map first, but the end of a fight names it last.</summary>
    [Fact]
    public void Orders_in_a_battle()
    {
        const int map = 7, troop = 3, fight = 900;
        // Made directly and not opened: the orders are called on it with TeamId as the only thing
        // set.
        var ruin = new TeamFightPanel { TeamId = map };
        var target = new TroopsMoveKey(8, 9);
        AnswerRun.Each(
            Sends("TFTroopsMoveTo", () => ruin.RequestMoveTo(troop, new(4, 5)), map, troop, 4, 5),
            Sends("TFTrack", () => ruin.RequestTrackOther(troop, target), map, troop, 8ul, 9),
            Sends("TFTroopsStayThere", () => ruin.RequestCloseMove(troop), map, troop),
            Sends("TFTroopsBack", () => ruin.RequestBackToHome(troop), map, troop),
            Sends("TFActionOver", () => ruin.RequestOverFightAction(fight), fight, map),
            Sends("GetBattelHeroInfo", () => GameMgr.Instance.RequestBattleHeroInfo(1, 77, 2, 5), 1, 77ul, 2, 5));
    }

    /// <summary>
    /// The expected message begins with the lord's id. Types count as well as values, since 77ul
    /// and 77 are encoded in different lengths.
    /// </summary>
    Action Sends(string request, Action order, params object[] fields) => () =>
    {
        // Stays empty if the request never arrives, and the comparison then fails.
        byte[] sent = [];
        habits.Answer("CSLogic_" + request, (_, message) => sent = message.Encode()!);
        order();
        // The order only sends; the round trip lets the server receive it before the bytes are
        // compared.
        RoundTrip();
        Assert.True(sent.SequenceEqual(TestClient.Message("CSLogic_" + request, [lord.Id, .. fields]).Encode()!), request);
    };
}
