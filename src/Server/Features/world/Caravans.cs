/*
 * Moves players' caravans between cities by the clock, with no ticking. An order stores a journey
 * with its start time, places and speed; where the caravan is and when it reaches a place are
 * worked out from these. Settling a player then goes through the places whose time has come, takes
 * tolls at those on the way and ends the journey at the last. A caravan's City is its goal from
 * the moment of the order, so what needs the old one must run before it is overwritten. The rest
 * tells the client about routes, news and the caravans of union fellows.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<Caravan> Caravans { get; set; } = [];
    /// <summary>
    /// The number comes from the client's request, so null for an unknown one is an ordinary result
    /// that callers must handle.
    /// </summary>
    public Caravan? CaravanOf(int number) => Caravans.Find(caravan => caravan.Number == number);
}

public sealed partial class Game { public Caravans Caravans => The<Caravans>(); }

/// <summary>Caravans on the roads, and the tolls that they pay. What they buy and sell is for <see cref="Markets"/>.</summary>
public sealed class Caravans(Game game) : Feature(game)
{
    public const string NoSuchCaravan = "{没有这支商队}";
    const int TradingPost = (int)BuildTypeEnum.YiZhan, EventsKept = 30, InventedOnTheRoad = 6, TollForAPoint = 10;
    /// <summary>World units a second: about three minutes from a town to its great city.</summary>
    const float Speed = 750;

    public override void Register(Requests on)
    {
        on.On("CSLogic_WorldMove", (player, request) => Order(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_GetUnionTradeTeamInfo", (player, _) => SendFellows(player));
    }

    /// <summary>
    /// The cast drops the fraction: a load of 1001 with a factor of 1.5 gives 1501.
    /// </summary>
    public int CapacityOf(Player player) =>
        (int)(Game.Effects.Best(player, TradingPost, BuildingEffect.CaravanLoad) * Game.Bonuses.Factor(player, BuildingEffect.CaravanLoad));

    /// <summary>Those that the trading post allows and the player lacks start in the city nearest to home.</summary>
    public void Muster(Player player)
    {
        var nearest = Game.Markets.Cities.MinBy(city => MapSizeInfo.World.WorldDistance(city.Pos, player.Home));
        // Numbers run on from the count, so they stay unique only as long as caravans aren't
        // removed from the list. If the allowance falls, the surplus stays. Without cities,
        // nearest is null and nobody gets a caravan.
        while (nearest is not null && player.Caravans.Count < Game.Effects.Best(player, TradingPost, BuildingEffect.Caravans))
            player.Caravans.Add(new() { Number = player.Caravans.Count + 1, City = nearest.LandFaceId });
    }

    /// <summary>
    /// The new note goes on top and 29 older ones are kept, so the list never grows beyond 30.
    /// </summary>
    public void Note(Caravan caravan, int place, DateTime at, string what) =>
        caravan.Events = [$"{at.AsShown()}  [{Place(place).LandFaceName}]\n{what}", .. caravan.Events.Take(EventsKept - 1)];

    // ---- on the road ----

    WorldMapLandFace Place(int id) => Game.Tables.LandFace(id)!;

    /// <summary>The places passed, with both ends.</summary>
    public List<int> Way(int from, int to) => [.. new TradeWays(Game.Tables.landFaces).Between(Place(from), Place(to)).Select(place => place.LandFaceId)];

    List<Vector2Int> Cells(Vector2Int from, IEnumerable<int> places) => [from, .. places.Select(place => Place(place).Pos)];

    /// <summary>From its start until it has reached so many of its places.</summary>
    long SecondsFor(Journey journey, int places) => (long)(TradeWays.LengthOf(Cells(journey.From, journey.Places.Take(places))) / journey.Speed);
    /// <summary>
    /// Counted from the journey's start, not from the place before, in whole seconds. With 0 places
    /// it is the start itself.
    /// </summary>
    DateTime TimeAt(Journey journey, int places) => journey.Since.AddSeconds(SecondsFor(journey, places));

    /// <summary>Its lord needn't have been settled since it arrived.</summary>
    bool IsOnTheRoad(Caravan caravan) => caravan.Journey is { } journey && TimeAt(journey, journey.Places.Count) > Game.Clock.Now;

    public void Order(Player player, int number, int city)
    {
        var caravan = player.CaravanOf(number);
        // The missing caravan is tested first because the later arms read it. A null fault means
        // that the order may go ahead.
        var fault = caravan is null ? NoSuchCaravan
            : !Game.Markets.Cities.Any(known => known.LandFaceId == city) ? WorldMap.NoSuchPlace
            : caravan.City != city ? null
            : caravan.Journey is null ? "{商队已在这座城市}" : "{商队正在前往这座城市}";
        if (Refuses(player, fault))
            return;
        // The bonus is fixed into the journey when the order is given; a later change doesn't
        // alter a caravan under way.
        var speed = Speed * (float)Game.Bonuses.Factor(player, BuildingEffect.CaravanSpeed);
        // This must come before City is overwritten: SetOut starts from the city where it rests,
        // and Turn draws the old route with City as its end.
        caravan!.Journey = caravan.Journey is null ? SetOut(caravan.City, city, speed) : Turn(caravan, city, speed);
        (caravan.City, caravan.HasNews) = (city, false);
        Send(player, caravan);
    }

    /// <summary>
    /// The way includes its start, which is cut off and kept as Behind. Places therefore begins
    /// with the next place to reach.
    /// </summary>
    Journey SetOut(int from, int to, float speed) => new() { From = Place(from).Pos, Behind = from, Places = Way(from, to)[1..], Since = Game.Clock.Now, Speed = speed };

    /// <summary>It keeps to its road: on to the next place or back to the last, whichever makes the shorter way.</summary>
    Journey Turn(Caravan caravan, int city, float speed)
    {
        var old = caravan.Journey!;
        var here = MapSizeInfo.World.GetIndex(RouteOf(caravan).After((Game.Clock.Now - old.Since).TotalSeconds).MapPos);
        // With Behind 5, Places [7, 9] and Passed 1, the caravan is between 7 and 9. The index for
        // ahead stays in range because Reach drops the journey at its last place.
        var (behind, ahead) = (old.Passed == 0 ? old.Behind : old.Places[old.Passed - 1], old.Places[old.Passed]);
        // Still at the place behind, it sets out afresh. Otherwise that place could head the new
        // way at no distance, be reached a second time and take its toll again.
        if (here == Place(behind).Pos && behind != city)
            return SetOut(behind, city, speed);
        // Both ways are measured from the present cell, so the rest of the current stretch counts
        // too. On a tie it goes on ahead.
        var way = new[] { Way(ahead, city), Way(behind, city) }.MinBy(places => TradeWays.LengthOf(Cells(here, places)))!;
        // Nothing is cut off here, since the caravan still has to reach the way's first place.
        // Behind becomes the other end of the stretch: turning back to 7 between 7 and 9 makes it
        // 9.
        return new() { From = here, Behind = way[0] == ahead ? behind : ahead, Places = way, Since = Game.Clock.Now, Speed = speed };
    }

    public override void Settle(Player player)
    {
        foreach (var caravan in player.Caravans)
        {
            caravan.Journey?.Since = Game.Clock.EndOf(caravan.Journey.Since, 0);
            // One call can catch up on several places. Those due 60 and 150 seconds after the
            // start, settled at 120, give one arrival and leave the second. Each is handled with
            // its own time, so notes show when it happened, not when the player was settled. Reach
            // ends the loop by clearing the journey.
            while (caravan.Journey is { } journey && TimeAt(journey, journey.Passed + 1) is var at && at <= Game.Clock.Now)
                Reach(player, caravan, journey.Places[journey.Passed++], at);
        }
    }

    void Reach(Player player, Caravan caravan, int place, DateTime at)
    {
        // Passed has already moved on, so there is something new to keep even where no toll is
        // due.
        player.Changed = true;
        if (place != caravan.City)
        {
            PayToll(player, caravan, place, at);
            return;
        }
        (caravan.Journey, caravan.HasNews) = (null, true);
        Note(caravan, place, at, "{商队已抵达}");
        Send(player, caravan);
        SendRedPoint(player);
    }

    /// <summary>Who can't pay it all pays what they have. A union keeps no gold, so the holder gets points for it.</summary>
    void PayToll(Player player, Caravan caravan, int place, DateTime at)
    {
        var pass = Game.Realm.At(place);
        var toll = Math.Min(pass.Toll, player.Gold);
        // For a player without a union the right side is null, which equals no holder, so they
        // pay.
        if (toll < 1 || pass.Holder == Game.Unions.Of(player)?.Id)
            return;
        Game.Treasury.PayGold(player, toll);
        pass.TollsTaken += toll;
        // Whole division: a toll of 57 gives 5 points, and one below 10 gives none.
        Game.Unions.Find(pass.Holder)?.Points += toll / TollForAPoint;
        Note(caravan, place, at, $"{{缴纳关税}}, {{金币}} -{toll:N0}");
        Send(player, caravan);
    }

    // ---- messages ----

    TradeRoute RouteOf(Caravan caravan)
    {
        static long Seconds(DateTime time) => time.Ticks / TimeSpan.TicksPerSecond;
        var (city, now) = (Place(caravan.City).Pos, Seconds(Game.Clock.Now));
        // A resting caravan is sent as a route of one node that starts and ends in its city.
        if (caravan.Journey is not { } journey)
            return new() { tradeNum = caravan.Number, startTime = now, nowTime = now, startPos = city, endPos = city, v2NodesList = [city] };
        return new()
        {
            tradeNum = caravan.Number, state = TradeRoute.Travels, moveSpeed = journey.Speed, startPos = journey.From, endPos = city,
            startTime = Seconds(journey.Since), neadTime = SecondsFor(journey, journey.Places.Count), nowTime = now, v2NodesList = Cells(journey.From, journey.Places),
        };
    }

    public void Send(Player player, Caravan caravan)
    {
        var message = player.Message("SCLogic_UpdateTradeTeam");
        message.AddInt(Game.Markets.SoldToday(player));
        RouteOf(caravan).Write(message);
        message.AddProps(caravan.Goods);
        message.AddList(caravan.Events, message.AddString);
        player.Send(message);
    }

    /// <summary>The dot on the button of the world.</summary>
    public static void SendRedPoint(Player player)
    {
        if (player.Caravans.Exists(caravan => caravan.HasNews))
            player.Send("SCLogic_TradeTeamRedPoint", 1);
    }

    /// <summary>Their part of the world information: the caravans, then the cities in which one has arrived since the last look.</summary>
    public void AddTo(ProtocolBytes message, Player player)
    {
        // Caravans that a better trading post allows are added here, before the list is written.
        Muster(player);
        message.AddList(player.Caravans, caravan =>
        {
            RouteOf(caravan).Write(message);
            message.AddProps(caravan.Goods);
            message.AddInts((int)Game.Tables.WeightOf(caravan.Goods), CapacityOf(player));
            message.AddList(caravan.Events, message.AddString);
        });
        // Two arrivals in one city give its id once. The news stays until the caravan's next
        // order.
        message.AddIds([.. player.Caravans.Where(caravan => caravan.HasNews).Select(caravan => caravan.City).Distinct()]);
    }

    void SendFellows(Player player)
    {
        List<Player> fellows = Game.Unions.Of(player) is { } union ? [.. Game.Unions.LordsOf(union).Where(lord => lord != player)] : [];
        // Gathered before writing, because the count goes ahead of the entries. A played fellow
        // with nothing on the road is still listed, with an empty list.
        List<(string Name, List<Caravan> OnTheRoad)> traders =
        [
            .. fellows.Where(lord => !lord.IsInvented).Select(lord => (lord.Name, lord.Caravans.FindAll(IsOnTheRoad))),
            .. fellows.Where(lord => lord.IsInvented).Take(InventedOnTheRoad).Select(lord => (lord.Name, Invented(lord))),
        ];
        var message = player.Message("SCLogic_UnionTradeTeamInfo");
        message.AddInt(traders.Count);
        foreach (var (name, caravans) in traders)
        {
            message.AddString(name);
            message.AddList(caravans, caravan => RouteOf(caravan).Write(message));
        }
        player.Send(message);
    }

    /// <summary>An invented lord's caravan goes to and fro between two cities for ever, so the clock says where it is.</summary>
    List<Caravan> Invented(Player lord)
    {
        var cities = Game.Markets.Cities.Select(city => city.LandFaceId).ToList();
        if (cities.Count < 2)
            return [];
        var first = (int)(lord.Id * 7 % (ulong)cities.Count);
        // The partner is half the list further on, round the end: of 7 cities, index 5 goes with
        // (5 + 3) % 7 = 1. With two cities or more the ends always differ.
        var (from, to) = (cities[first], cities[(first + cities.Count / 2) % cities.Count]);
        var there = SetOut(from, to, Speed);
        // The id shifts each lord's timetable. At 1000 seconds and 180 a trip, 5 trips are done
        // and 100 seconds of the next are gone; 5 is odd, so the caravan is on its way back.
        var (trips, gone) = Math.DivRem(Game.Clock.Now.Ticks / TimeSpan.TicksPerSecond + (long)lord.Id * 97, SecondsFor(there, there.Places.Count));
        var journey = trips % 2 == 0 ? there : SetOut(to, from, Speed);
        // SetOut has just set the start to now, so this moves it back to when the present trip
        // began.
        journey.Since -= TimeSpan.FromSeconds(gone);
        return [new() { Number = 1, City = journey.Places[^1], Journey = journey }];
    }
}
