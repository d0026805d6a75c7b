/*
 * Checks what the server does with places on the world map: their daily yield, their release when
 * a union ends, where new lords settle, and how sieges and holdings are written into a message.
 * Most of it works on the server's game directly, and only the last test listens on the client for
 * the raw reply.
 */
using System.Numerics;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>The server's side of the world, with the real table of places.</summary>
public sealed class RealmTests : WorldRun
{
    [Fact]
    public void Places_yield_for_each_day_that_passes_and_are_free_when_their_union_is_gone()
    {
        Union union = null!;
        List<WorldMapLandFace> held = [];
        server.Game.Do(game => held = [.. game.Realm.HeldBy((union = game.Unions.All[0]).Id)]);
        server.Game.Do(_ => union.LastRound = DateTime.MaxValue.AddYears(-1));      // its members would donate and research meanwhile
        var before = union.Stores.Values.Sum();
        server.Game.Skip(TimeSpan.FromDays(2));
        // No time passes here, so the two days must not be paid a second time.
        server.Game.Skip(TimeSpan.Zero);
        Assert.NotEmpty(held);
        Assert.Equal(2 * held.SelectMany(PlaceRewards.DailyYield).Sum(yield => yield.PropCount), union.Stores.Values.Sum() - before);

        server.Game.Do(game =>
        {
            // The pledge opens a sign-up for place 8, which has to end together with the union
            // that made it.
            game.Realm.AddPledge(8, union.Id, 1000);
            game.Unions.Dissolve(union);
            Assert.All(held, place => Assert.Equal((0, 0), (game.Realm.HolderOf(place.LandFaceId), game.Realm.At(place.LandFaceId).Toll)));
            Assert.Null(game.Realm.SignUpEnd(8));
        });
    }

    [Fact]
    public void A_new_lord_of_any_region_lives_some_minutes_from_a_member_of_a_large_union() => server.Game.Do(game =>
    {
        const float wagonSpeed = 100;
        var union = game.Unions.All[0];
        var homes = game.Unions.LordsOf(union).Select(game.Homesteads.CellOf).ToList();
        // No two members may share a home, otherwise the distances below would mean little.
        Assert.Equal(homes.Distinct(), homes);
        for (byte region = 1; region <= 6; region++)
        {
            var home = MapSizeInfo.World.GetWorldPos(game.Roles.Add(7, $"Lord {region}", region).Home);
            // Distance over speed gives seconds, and a further 60 gives minutes: 2 to 12 minutes
            // are 12,000 to 72,000 units at a speed of 100.
            Assert.InRange(homes.Min(other => Vector2.Distance(home, MapSizeInfo.World.GetWorldPos(other))) / wagonSpeed / 60, 2, 12);
        }
    });

    [Fact]
    public void The_territory_lists_a_siege_before_what_the_union_holds()
    {
        Join(5);
        server.Game.Do(game => game.Realm.SiegeAt = place => place == 31 ? new(game.Clock.Now.AddSeconds(60), new Dictionary<int, int> { [5] = 2, [1] = 7 }) : null);
        ProtocolBytes list = null!;
        NetMgr.srvConn.msgDist.AddListener("SCLogic_UnionMinorInfo", MessageHead.Skipped(reply => list = reply));
        GameMgr.Ask("CSLogic_UnionMinorInfo");
        RoundTrip();
        // Each read moves on through the message, so the order of the calls is the order of the
        // fields. Of the two numbers, 7 was entered under 1 and 2 under 5.
        Assert.Equal((4, 31, 1, server.Game.Unions.Find(1)!.Name, 7, 2, 60L), (list.GetInt(), list.GetInt(), list.GetInt(), list.GetString(), list.GetInt(), list.GetInt(), list.GetLong()));
        Assert.NotEmpty(list.GetIds());
        Assert.Equal((27, 0, 4), (list.GetInt(), list.GetInt(), list.GetProps().Count));
    }
}
