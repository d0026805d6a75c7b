using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What a resource point lacks since troops have gathered there.</summary>
public sealed class Drain
{
    public int Kind { get; init; }
    public int Number { get; init; }
    public int Taken { get; set; }
    /// <summary>When it is full again, unless a troop comes before.</summary>
    public DateTime FullAt { get; set; }
}

public sealed partial class Player
{
    public List<Drain> Drains { get; set; } = [];
}

public sealed partial class Game { public ResourcePoints ResourcePoints => The<ResourcePoints>(); }

/// <summary>Farms, woods, quarries and mines of the field, and gathering there. A point's kind is also the id of what it yields.</summary>
public sealed class ResourcePoints(Game game) : Feature(game)
{
    const int Shown = 1, SecondsInHour = 3600, RefillMinutesForLevel = 10;
    /// <summary>Iron is as much rarer here as in the city.</summary>
    const int IronShare = 5;
    /// <summary>For a city that makes next to none of something.</summary>
    const double LeastInHour = 360;

    /// <summary>By level. A new city's troop empties the first in under a quarter of an hour; the others last for hours when their time has come.</summary>
    static readonly int[] Stocks = [900, 6_000, 18_000, 45_000, 90_000, 160_000, 280_000, 480_000, 800_000];

    public static IEnumerable<SourceFieldBuildItem> All => Field.Layout.fbItems.OfType<SourceFieldBuildItem>();
    public static SourceFieldBuildItem? At(Vector2Int cell) => All.FirstOrDefault(point => point.IsInIt(cell));

    public override void Register(Requests on)
    {
        on.On("CSLogic_RequestFieldBuildInfo", (player, request) => Describe(player, request.GetCell()));
        on.On("CSLogic_LetCollectTroopsBack", CallBack);
    }

    /// <summary>Comes after the marches, which have caught up with the time by then.</summary>
    public override void Settle(Player player)
    {
        var now = Game.Clock.Now;
        player.Drains.ForEach(drain => drain.FullAt = Game.Clock.EndOf(drain.FullAt, 60 * RefillMinutesForLevel * Stocks.Length));
        if (player.Drains.Exists(drain => drain.FullAt <= now))
            foreach (var point in All)
                if (GathererAt(player, point) is null && Refill(player, point, now))
                    SendOne(player, point);
        foreach (var outing in player.Outings.Where(outing => outing.State == TroopState.Stationed))
        {
            // A charm or a better farm counts from now on, also for those who are at work.
            if (At(outing.Target) is { } point && SpeedAt(player, point) is var speed && speed != outing.Speed)
                (outing.Gathered, outing.Since, outing.Speed, player.Changed) = (outing.GatheredAt(now), now, speed, true);
        }
    }

    // ---- stock ----

    static int FullStock(SourceFieldBuildItem point) => Stocks[Field.LevelOf(point) - 1] / (point.FBType == FieldBuildItem.Mine ? IronShare : 1);
    static Drain? DrainOf(Player player, SourceFieldBuildItem point) => player.Drains.Find(drain => (drain.Kind, drain.Number) == (point.FBType, point.Num));

    /// <summary>Without what a troop is gathering just now.</summary>
    static int Stock(Player player, SourceFieldBuildItem point) => Math.Max(0, FullStock(point) - (DrainOf(player, point)?.Taken ?? 0));

    static bool Refill(Player player, SourceFieldBuildItem point, DateTime time) =>
        DrainOf(player, point) is { } drain && drain.FullAt <= time && player.Drains.Remove(drain);

    // ---- gathering ----

    static Outing? GathererAt(Player player, SourceFieldBuildItem point) =>
        player.Outings.Find(outing => outing.State == TroopState.Stationed && point.IsInIt(outing.Target));

    double SpeedAt(Player player, SourceFieldBuildItem point) =>
        Math.Max(LeastInHour, Game.Produce.PerHour(player, point.FBType)) * Game.Bonuses.Factor(player, BuildingEffect.GatherSpeed) / SecondsInHour;

    /// <summary>A point belongs to a troop from the moment that it sets out for it.</summary>
    public string? WhyNotGather(Player player, int troop, SourceFieldBuildItem point)
    {
        if (player.Outings.Exists(other => other.Troop != troop && point.IsInIt(other.Target)))
            return "{资源点已饱和}";
        if (Stock(player, point) == 0)
            return "{这里已经采空，过一会儿才会恢复}";
        return Game.Troops.Carried(player, troop) >= Game.Troops.LoadOf(player, troop) ? "{队伍已经满载，请先回城}" : null;
    }

    /// <summary>A troop has arrived at a point.</summary>
    public void Begin(Player player, Outing outing, SourceFieldBuildItem point, DateTime time)
    {
        Refill(player, point, time);
        (outing.State, outing.Since, outing.Speed, outing.Gathered) = (TroopState.Stationed, time, SpeedAt(player, point), 0);
        outing.Share = Math.Clamp(Game.Troops.LoadOf(player, outing.Troop) - outing.Carried, 0, Stock(player, point));
        SendOne(player, point);
    }

    /// <summary>A troop packs up what it has gathered, if it does gather.</summary>
    public static void Leave(Player player, Outing outing, DateTime time)
    {
        if (outing.State != TroopState.Stationed || At(outing.Target) is not { } point)
            return;
        var count = (int)outing.GatheredAt(time);
        outing.State = TroopState.Standing;
        if (count > 0)
        {
            Take(player, point, count, time);
            var before = outing.Goods.Find(goods => goods.PropId == point.FBType)?.PropCount ?? 0;
            outing.Goods = [.. outing.Goods.Where(goods => goods.PropId != point.FBType), new(point.FBType, before + count)];
            Troops.SendGoods(player, outing.Troop);
        }
        SendOne(player, point);
    }

    static void Take(Player player, SourceFieldBuildItem point, int count, DateTime time)
    {
        if (DrainOf(player, point) is not { } drain)
            player.Drains.Add(drain = new() { Kind = point.FBType, Number = point.Num });
        drain.Taken += count;
        drain.FullAt = time.AddMinutes(RefillMinutesForLevel * Field.LevelOf(point));
    }

    void CallBack(Player player, ProtocolBytes request)
    {
        var named = (request.GetInt(), request.GetInt());
        if (All.FirstOrDefault(point => (point.FBType, point.Num) == named) is { } point && GathererAt(player, point) is { } outing)
            Game.Marches.SendHome(player, outing, Game.Clock.Now);
        else
            player.Tip("{这里没有正在采集的队伍}");
    }

    // ---- messages ----

    static int[] Entry(Player player, SourceFieldBuildItem point) =>
        [point.Num, point.FBType, Shown, Field.LevelOf(point), GathererAt(player, point) is null ? 0 : 1];

    public static void SendAll(Player player) => player.Send("SCLogic_SourcesInfoBack", [All.Count(), .. All.SelectMany(point => Entry(player, point))]);

    static void SendOne(Player player, SourceFieldBuildItem point)
    {
        var message = player.Message("SCLogic_OneSourcesInfoBack");
        message.AddInts(Entry(player, point));
        player.SendToField(message);
    }

    void Describe(Player player, Vector2Int cell)
    {
        if (At(cell) is not { } point)
        {
            player.Tip("{这里没有资源点}");
            return;
        }
        var outing = GathererAt(player, point);
        var troop = outing?.Troop ?? 0;
        var message = player.Message("SCLogic_ResourcePointInfo");
        message.AddInts(point.FBType, point.Num, Stock(player, point) - (int)(outing?.GatheredAt(Game.Clock.Now) ?? 0), FullStock(point));
        message.AddInts(outing is null ? [0, 0] : [Game.Troops.Carried(player, troop), Game.Troops.LoadOf(player, troop)]);
        message.AddLong(Game.Clock.SecondsTo(outing?.End));
        message.AddInts(Field.LevelOf(point), outing is null ? 0 : player.MasterOf(troop)?.HeroNum ?? 0);
        player.Send(message);
    }
}
