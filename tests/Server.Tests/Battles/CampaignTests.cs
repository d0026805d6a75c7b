/*
 * Follows a place from the pledges of the unions to the siege that comes of them and to its new
 * holder. Tests set holders and pledges directly in the realm or send a client's request, then
 * move the clock; 300 seconds after the pledges the siege stands and the pledges are gone. Further
 * tests cover sieges that invented lords start without any request from the player.
 */
namespace Marrowgate.Server.Tests;

public sealed class CampaignTests : SiegeRun
{
    /// <summary>
    /// Markers for the test data, negative so that they match no union. The id of the player's
    /// union is known only at run time and cannot stand in an attribute.
    /// </summary>
    const int Own = -1, Anybody = -2;

    void Minutes(int count)
    {
        // Time goes in steps of 60 seconds, so the game gets its turn after each minute instead of
        // once after a long jump.
        for (var minute = 0; minute < count; minute++)
            Pass(60);
    }

    /// <summary>The unions 1 to 5 are the invented ones. Pledges are pairs of union and points.</summary>
    [Theory]
    [InlineData(Realm.Nobody, new[] { Own, 100 }, Own, Anybody)]
    [InlineData(2, new[] { Own, 100 }, Own, 2)]
    [InlineData(Realm.Nobody, new[] { 1, 50, Own, 100, 3, 200 }, 3, Own)]
    [InlineData(2, new[] { Own, 100, 3, 100, 2, 900 }, Own, 2)]
    public void After_five_minutes_the_highest_bidder_meets_the_holder_or_the_second(int holder, int[] pledges, int attacker, int defender)
    {
        int Id(int union) => union == Own ? own : union;
        server.Game.Do(all =>
        {
            // In the third case 3 bids 200 and attacks, and with no holder the second bid, 100
            // from the own union, makes the defender. In the fourth the holder's 900 does not
            // count as an attack, and of two equal bids of 100 the earlier one wins.
            all.Realm.SetHolder(Town, holder);
            foreach (var pledge in pledges.Chunk(2))
                all.Realm.AddPledge(Town, Id(pledge[0]), pledge[1]);
        });
        var points = server.Game.Unions.Find(own)!.Points;
        // Checks the limit from both sides: no siege at 299 seconds, one at 300.
        Pass(299);
        Assert.Null(server.Game.Realm.SiegeAt(Town));
        Pass(1);
        Assert.Contains(News(), message => message.GetName() == "SCLogic_UnionRedTipInfo" && message.GetEndInt() == (int)UnionTip.Territory);
        Assert.Equal(Id(attacker), Map().Siege.Attacker);
        // For Anybody the range is 1 to 5, the invented unions; otherwise both ends are the same
        // id and the check is an exact one.
        Assert.InRange(Map().Siege.Defender, defender == Anybody ? 1 : Id(defender), defender == Anybody ? 5 : Id(defender));
        Assert.Empty(server.Game.Realm.At(Town).Pledges);
        Assert.Equal(points, server.Game.Unions.Find(own)!.Points);     // who fights has paid
    }

    [Fact]
    public void A_union_that_is_outbid_gets_its_points_back()
    {
        server.Game.Do(all =>
        {
            all.Realm.SetHolder(Town, 2);
            all.Unions.Find(own)!.Points = 500;
            all.Realm.AddPledge(Town, 3, 900);
        });
        // Pledging takes the points at once: 500 less 400 leaves 100. Union 3 has bid 900, so the
        // 400 come back when the siege begins.
        game.Send("CSLogic_AddCityFightIntegral", 0ul, Town, 400ul);
        game.Hear("SCLogic_CFJoinInfosBack");
        Assert.Equal(100, server.Game.Unions.Find(own)!.Points);
        Minutes(5);
        Assert.Equal((3, 500), (Map().Siege.Attacker, server.Game.Unions.Find(own)!.Points));
    }

    [Fact]
    public void The_territory_lists_a_siege_while_it_runs_and_the_place_once_it_is_won()
    {
        int[] Territory()
        {
            game.Send("CSLogic_UnionMinorInfo", 0ul);
            return Ints(game.HearLogic("SCLogic_UnionMinorInfo"), 3);
        }
        Begin();
        // The last number is 1 while the siege runs and 0 once the place is held.
        Assert.Equal([1, Town, 1], Territory());
        Enter(game, Town, 1);
        Conquer();
        Minutes(10);
        Assert.Equal([1, Town, 0], Territory());
    }

    [Fact]
    public void Invented_officers_sign_an_ordinary_member_up()
    {
        server.Game.Do(all =>
        {
            // The player must be out of the own union before the other can admit him, and there he
            // is an ordinary member who pledges nothing himself.
            all.Unions.Dissolve(all.Unions.Find(own)!);
            all.Unions.Admit(all.Unions.Find(enemy)!, Player());
        });
        Minutes(17);
        Assert.Equal(enemy, Map().Siege.Attacker);
        Enter(game, Town, 1);
    }

    [Fact]
    public void Now_and_then_a_place_of_the_players_union_is_attacked()
    {
        server.Game.Do(all => all.Realm.SetHolder(Gorge, own));
        Minutes(20);
        // Twenty minutes bring no attack; the jump of a day makes one due.
        Assert.Empty(server.Game.World.Sieges);
        Pass(TimeSpan.FromDays(1).TotalSeconds);
        var warning = game.Hear("SCBroad_SystemBroad");
        // The first number of the broadcast is skipped to reach its text.
        warning.GetInt();
        Assert.EndsWith("{即将遭到进攻}", warning.GetString());
        Minutes(5);
        Assert.Equal(own, Map(Gorge).Siege.Defender);
        Minutes(15);
        // Nobody took part in the fight, and the place stays with its defender.
        Assert.Equal(own, Holder(Gorge));
    }
}
