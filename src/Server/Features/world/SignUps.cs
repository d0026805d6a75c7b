/*
 * Shows the bids for a place and takes new ones. A pledge is checked by Fault, taken from the
 * union's points and booked in Realm, which also starts the clock at the first one. Pledging needs
 * the union right SignUp, while looking is open to any player.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Unions bid for the next siege of a place with their points.</summary>
public sealed class SignUps(Game game) : Feature(game)
{
    Realm Realm => Game.Realm;

    public override void Register(Requests on)
    {
        on.On("CSLogic_CFJoinInfo", (player, request) => SendState(player, request.GetInt()));
        Game.Unions.On("CSLogic_AddCityFightIntegral", UnionRights.SignUp, Pledge);
    }

    /// <summary>
    /// SignUpEnd is null before the first pledge, and a comparison with null is false, so the
    /// negated form leaves such a place open. Turned into "end &gt; now" it would be closed.
    /// </summary>
    bool IsOpen(int place) => Realm.SiegeAt(place) is null && !(Realm.SignUpEnd(place) <= Game.Clock.Now);

    void Pledge(Player player, Union union, ProtocolBytes request)
    {
        var (place, points) = (request.GetInt(), request.GetLong());
        // An unknown place gets no refusal here, since SendState below reports it.
        if (Realm.Find(place) is not null && !Refuses(player, Fault(union, place, points)))
        {
            union.Points -= points;
            Realm.AddPledge(place, union.Id, points);
        }
        SendState(player, place);
    }

    string? Fault(Union union, int place, long points) =>
        !IsOpen(place) ? "{报名已结束}"
        : Realm.HolderOf(place) == union.Id ? "{这里已属于本联盟}"
        : points <= 0 ? "{请先选择要投入的积分}"
        : points > union.Points ? "{联盟积分不足}"
        : null;

    /// <summary>What the others have pledged stays secret until the sign-up is closed.</summary>
    void SendState(Player player, int place)
    {
        if (Refuses(player, Realm.Find(place) is null ? WorldMap.NoSuchPlace : null))
            return;
        var (own, open) = (Game.Unions.Of(player), IsOpen(place));
        // While open, a player sees the points of their own union and 0 for the others; without a
        // union, 0 for all.
        var bids =
            from pledge in open ? Realm.At(place).Pledges : Realm.At(place).ClosedPledges
            let union = Game.Unions.Find(pledge.Union)
            where union is not null
            select new UnionJoinData(union.Id, union.MapColor, union.Sign, union.Name, open && union != own ? 0 : pledge.Points);
        var state = new CityFightJoinInfo(place, open ? 1 : 0, Game.Clock.SecondsTo(Realm.SignUpEnd(place)), [.. bids], own?.Points ?? 0);
        player.Send("SCLogic_CFJoinInfosBack", state.Write);
    }
}
