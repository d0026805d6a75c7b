/*
 * Builds the replies for the world map, for single places, for fellow members and for the union's
 * territory, and lets a union set the toll of its passes. Holders, pledges and tolls are read from
 * Realm, which also tells of running sieges; rewards come from PlaceRewards and goods from
 * Markets. Requests about one place go through WithPlace. ShowSiegeChange sends the views again
 * unasked when a siege begins or ends. The messages are written field by field, so the order of
 * the Add calls is part of the format.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public WorldMap WorldMap => The<WorldMap>(); }

/// <summary>Answers what the world map and the union's territory ask about places and lords, and sets tolls.</summary>
public sealed class WorldMap(Game game) : Feature(game)
{
    public const string NoSuchPlace = "{没有这个地方}";
    const int TollStep = 100;

    Realm Realm => Game.Realm;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetWorldInfo", (player, _) => Open(player));
        on.On("CSLogic_GetUnionMebWorldInfo", (player, _) => SendMembers(player));
        on.On("CSLogic_GetSysCityInfo", (player, request) => WithPlace(player, request, SendPlace));
        on.On("CSLogic_CityFightRewardInfo", (player, request) => WithPlace(player, request, SendRewards));
        Game.Unions.On("CSLogic_SetTaxValue", UnionRights.SetToll, SetToll);
        Game.Unions.On("CSLogic_UnionMinorInfo", UnionRights.Anybody, (player, union, _) => SendTerritory(player, union));
    }

    /// <summary>
    /// The place is the first number in the request. Ruins aren't among the places in Realm and are
    /// answered like an unknown number.
    /// </summary>
    void WithPlace(Player player, ProtocolBytes request, Action<Player, WorldMapLandFace> answer)
    {
        if (Realm.Find(request.GetInt()) is { } place)
            answer(player, place);
        else
            player.Tip(NoSuchPlace);
    }

    void Open(Player player)
    {
        // Goes out before the caravans' news marks are cleared below.
        SendWorld(player);
        player.Send("SCLogic_TaxValueInfo", Realm.LeastToll, Realm.MostToll);
        player.Caravans.ForEach(caravan => caravan.HasNews = false);
    }

    /// <summary>A siege between these unions has begun or ended. Nobody tells us whose world map or territory is open.</summary>
    public void ShowSiegeChange(List<Union> sides)
    {
        // Players without a session are passed over. The map goes to all others, the territory
        // just to members of the unions concerned.
        foreach (var player in Game.Players.Values.Where(player => player.Session is not null))
        {
            SendWorld(player);
            if (Game.Unions.Of(player) is { } union && sides.Contains(union))
                SendTerritory(player, union);
        }
    }

    void SendWorld(Player player)
    {
        var message = player.Message("SCLogic_GetWorldInfoBack");
        message.AddCell(player.Home);
        message.AddInt(Game.Unions.Of(player)?.Sign ?? 0);
        Game.Caravans.AddTo(message, player);
        message.AddIds([.. Realm.Places.Select(place => place.LandFaceId).Where(place => Realm.SiegeAt(place) is not null)]);
        player.Send(message);
    }

    /// <summary>
    /// The player is left out of the list. Without a union an empty list is sent. Transports calls
    /// this after a wagon sets out or is recalled, because the amounts booked for the receivers
    /// have changed.
    /// </summary>
    public void SendMembers(Player player)
    {
        List<Player> members = Game.Unions.Of(player) is { } union ? [.. Game.Unions.LordsOf(union).Where(lord => lord != player)] : [];
        var message = player.Message("SCLogic_UnionMebWorldInfo");
        message.AddList(members, lord =>
        {
            message.AddULong(lord.Id);
            message.AddInt(lord.HallSkin);
            message.AddString(lord.Name);
            lord.AddHead(message);
            message.AddInt(lord.Region);
            message.AddCell(Game.Homesteads.CellOf(lord));
            // What the lord accepts in a day, then what has been booked for them today.
            message.AddInts(Transports.AcceptedBy(lord), Game.Transports.SentTo(lord.Id));
        });
        player.Send(message);
    }

    void SendPlace(Player player, WorldMapLandFace place)
    {
        var (holder, own, siege) = (Game.Unions.Find(Realm.HolderOf(place.LandFaceId)), Game.Unions.Of(player), Realm.SiegeAt(place.LandFaceId));
        // Cities and passes have different replies; the fields set after this are common to both.
        WorldMapPlaceInfo info = place.IsCity ? City(place, holder) : Pass(place, holder, player);
        info.unionName = holder?.Name ?? Game.Unions.None;
        info.rewardData = new() { firstOccu = [.. PlaceRewards.FirstCapture(place)], join = [.. PlaceRewards.ForTakingPart(place)], sources = [.. PlaceRewards.DailyYield(place)] };
        // Without a siege both fields keep their defaults. A player may fight if their own union
        // is one of the sides.
        if (siege is not null)
            (info.RemainTime, info.isCanFight) = (SecondsLeft(siege), own is not null && siege.Troops.ContainsKey(own.Id) ? 1 : 0);
        player.Send("SCLogic_GetSysCityInfoBack", info.Write);
    }

    /// <summary>0 would say that there is no siege.</summary>
    long SecondsLeft(RunningSiege siege) => Math.Max(1, Game.Clock.SecondsTo(siege.End));

    WorldMapCityInfo City(WorldMapLandFace place, Union? holder)
    {
        var city = new WorldMapCityInfo { CityNum = place.LandFaceId, CityName = place.LandFaceName, CityType = (int)place.faceType, unionId = holder?.Id ?? Realm.Nobody };
        // A city that doesn't trade keeps its goods and news unset.
        if (city.Trades)
            Game.Markets.Describe(place, city);
        return city;
    }

    /// <summary>
    /// CanSetTaxe compares the player's rank in the holding union with the right SetToll. Without a
    /// holder the rank is null, the comparison is false and the result 0.
    /// </summary>
    WorldMapCheckPointInfo Pass(WorldMapLandFace place, Union? holder, Player player) => new()
    {
        CheckNum = place.LandFaceId, CheckName = place.LandFaceName, UnionId = holder?.Id ?? Realm.Nobody, flagNum = holder?.Sign ?? 0, mapColor = holder?.MapColor ?? 0,
        taxValue = Realm.At(place.LandFaceId).Toll, allTax = Realm.At(place.LandFaceId).TollsTaken, CanSetTaxe = holder?.RankOf(player) >= UnionRights.SetToll ? 1 : 0,
    };

    static void SendRewards(Player player, WorldMapLandFace place)
    {
        var (message, tiers) = (player.Message("SCLogic_CityFightRewardInfo"), PlaceRewards.Tiers(place));
        // The number of tiers goes first so that the reader knows how many groups of title,
        // winnings and consolation follow.
        message.AddInts(PlaceRewards.LeastScore, tiers.Length);
        foreach (var tier in tiers)
        {
            message.AddString(tier.Title);
            message.AddProps(tier.Won);
            message.AddProps(tier.Lost);
        }
        player.Send(message);
    }

    void SetToll(Player player, Union union, ProtocolBytes request)
    {
        var (place, toll) = (request.GetInt(), request.GetInt());
        // Each test relies on the one before: first a pass, then held by this union, then a toll
        // from 100 to 2,000 in steps of 100. So 300 passes, while 250 leaves a remainder of 50 and
        // is refused.
        var fault = Realm.Find(place)?.faceType != LandFaceType.CheckPoint ? NoSuchPlace
            : Realm.HolderOf(place) != union.Id ? "{只能设置本联盟关卡的税收}"
            : toll is < Realm.LeastToll or > Realm.MostToll || toll % TollStep != 0 ? "{税收额不在可设置的范围内}"
            : null;
        if (Refuses(player, fault))
            return;
        // Changes the toll alone; what the pass has taken so far stays.
        Realm.At(place).Toll = toll;
        player.Send("SCLogic_SetTaxValue", 1, place, toll);
        player.Tip("{税收已设置}");
    }

    /// <summary>First the places where the union fights, its own or not, then the others that it holds.</summary>
    void SendTerritory(Player player, Union union)
    {
        // The siege is null here unless this union takes part, so a place of its own where others
        // fight would count as quiet. False sorts before true, which puts the fights first, and
        // the order within each group is kept. The list is built at once because its count is sent
        // ahead of the rows.
        var rows = (
            from place in Realm.Places
            let siege = Realm.SiegeAt(place.LandFaceId) is { } running && running.Troops.ContainsKey(union.Id) ? running : null
            where siege is not null || Realm.HolderOf(place.LandFaceId) == union.Id
            orderby siege is null
            select (place, siege)).ToList();
        var message = player.Message("SCLogic_UnionMinorInfo");
        message.AddInt(rows.Count);
        foreach (var (place, siege) in rows)
        {
            // The second number tells the reader what follows: 0 the daily yield, 1 the siege.
            message.AddInts(place.LandFaceId, siege is null ? 0 : 1);
            if (siege is null)
                message.AddProps(PlaceRewards.DailyYield(place));
            else
                AddSiege(message, place, siege, union);
        }
        player.Send(message);
    }

    void AddSiege(ProtocolBytes message, WorldMapLandFace place, RunningSiege siege, Union union)
    {
        // Takes the first side that isn't this union. If there is none, the default pair has key 0
        // and value 0, and the name falls back to None when no union is found.
        var enemy = siege.Troops.FirstOrDefault(side => side.Key != union.Id);
        message.AddString(Game.Unions.Find(enemy.Key)?.Name ?? Game.Unions.None);
        // The enemy's troops first, then our own. The lookup needs the union to be a side of the
        // siege, which SendTerritory has made sure of.
        message.AddInts(enemy.Value, siege.Troops[union.Id]);
        message.AddLong(SecondsLeft(siege));
        message.AddIds(PlaceRewards.ForTakingPart(place));
    }
}
