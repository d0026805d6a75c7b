/*
 * Sends resources by wagon from one union member to another. Start checks the load, books it
 * against the receiver's daily limit and takes it from the sender. SettleWorld delivers wagons
 * that have arrived, by mail and less tax, and turns them round; Recall turns one round early with
 * its goods still aboard. Settle then clears the wagon once it is home and gives back what it
 * still carries. Both legs live in the same Transport object, whose route and times TurnHome
 * overwrites.
 */
using System.Numerics;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// From, To, Since and Seconds describe the current leg, not the whole trip. Receiver stays the
/// same on the way home.
/// </summary>
public sealed class Transport
{
    /// <summary>The lord for whom it set out.</summary>
    public ulong Receiver { get; init; }
    public bool Returns { get; set; }
    public Vector2Int From { get; set; }
    public Vector2Int To { get; set; }
    public DateTime Since { get; set; }
    public int Seconds { get; set; }
    /// <summary>
    /// Emptied on delivery. What is left in it when the wagon gets home goes back to the sender.
    /// </summary>
    public List<Prop> Goods { get; set; } = [];
}

public sealed partial class Player
{
    /// <summary>Null while the wagon is at home.</summary>
    public Transport? Transport { get; set; }
    /// <summary>How many have set out on that day.</summary>
    public int TransportsSent { get; set; }
    public DateTime TransportsSentOn { get; set; }
}

public sealed partial class World
{
    /// <summary>How much was sent to each lord on that day, by their ids.</summary>
    public Dictionary<ulong, int> Transported { get; set; } = [];
    public DateTime TransportedOn { get; set; }
}

public sealed partial class Game { public Transports Transports => The<Transports>(); }

/// <summary>Resources for a fellow member. Each lord has one wagon, which must be home before it goes again.</summary>
public sealed class Transports(Game game) : Feature(game)
{
    const int Depot = (int)BuildTypeEnum.ShangZhan, AcceptedForEachLevel = 20_000;

    public override void Register(Requests on)
    {
        // Recalling doesn't go through the union's requests as starting does, so it asks for no
        // membership.
        on.On("CSLogic_GetTradingPostInfo", (player, _) => Send(player, player.Transport));
        on.On("CSLogic_QuitTransport", (player, _) => Recall(player));
        Game.Unions.On("CSLogic_StartTransport", UnionRights.Anybody, Start);
    }

    /// <summary>In one day, from all members together.</summary>
    public static int AcceptedBy(Player lord) => lord.HallLevel * AcceptedForEachLevel;
    /// <summary>
    /// Totals of an earlier day count as 0 until Book replaces them.
    /// </summary>
    public int SentTo(ulong lord) => Game.World.TransportedOn == Game.Clock.Today ? Game.World.Transported.GetValueOrDefault(lord) : 0;

    int SentToday(Player player) => player.TransportsSentOn == Game.Clock.Today ? player.TransportsSent : 0;
    double OfDepot(Player player, BuildingEffect effect) => Game.Effects.Best(player, Depot, effect);
    static DateTime EndOf(Transport wagon) => wagon.Since.AddSeconds(wagon.Seconds);

    /// <summary>
    /// A recall passes a negative amount.
    /// </summary>
    void Book(ulong receiver, int amount)
    {
        var world = Game.World;
        // The old day's totals must go before the new amount is added, for the new date would make
        // them all count as today's.
        if (world.TransportedOn != Game.Clock.Today)
            (world.Transported, world.TransportedOn) = ([], Game.Clock.Today);
        world.Transported[receiver] = SentTo(receiver) + amount;
    }

    void Start(Player player, Union union, ProtocolBytes request)
    {
        // The int in the middle is read and dropped, because the goods come after it.
        var (id, _, goods) = (request.GetULong(), request.GetInt(), request.GetProps());
        var receiver = id != player.Id && union.Member(id) is not null ? Game.Lords.Find(id) : null;
        if (Refuses(player, receiver is null ? "{只能运输给本联盟的其他成员}" : Fault(player, receiver, goods)))
            return;
        var goal = Game.Homesteads.CellOf(receiver!);
        // At least one second, since Recall and InfoOf divide by Seconds.
        var seconds = Math.Max(1, TransportInfo.SecondsBetween(Game.Tables, player.Home, goal));
        player.Transport = new() { Receiver = id, From = player.Home, To = goal, Since = Game.Clock.Now, Seconds = seconds, Goods = goods };
        (player.TransportsSent, player.TransportsSentOn) = (SentToday(player) + 1, Game.Clock.Today);
        // Fault has held the total to what the receiver still accepts, so this sum fits an int.
        Book(id, goods.Sum(line => line.PropCount));
        Game.Treasury.Take(player, Cost.Of(goods));
        Send(player, player.Transport);
        Game.WorldMap.SendMembers(player);
    }

    /// <summary>
    /// The order matters: counts below 1 and anything but the four resources are refused before the
    /// totals are compared. A receiver with hall level 5 accepts 100,000 a day; with 95,000 booked,
    /// 5,000 more passes and 5,001 doesn't.
    /// </summary>
    string? Fault(Player player, Player receiver, List<Prop> goods)
    {
        var (cost, total) = (Cost.Of(goods), goods.Sum(line => (long)line.PropCount));
        return OfDepot(player, BuildingEffect.TransportLoad) < 1 ? "{请先建造一个运输站}"
            : player.Transport is not null ? "{运输车还没有回城}"
            : SentToday(player) >= OfDepot(player, BuildingEffect.TransportsADay) ? "{今日的运输次数已用完}"
            : goods.Count == 0 || goods.Exists(line => line.PropCount < 1 || line.PropId is < PropIds.Food or > PropIds.Iron) ? "{请先选择数量}"
            : total > OfDepot(player, BuildingEffect.TransportLoad) ? "{运输车装不下这么多}"
            : total > AcceptedBy(receiver) - SentTo(receiver.Id) ? "{对方今日收不下这么多}"
            : cost.Food > player.Food || cost.Wood > player.Wood || cost.Stone > player.Stone || cost.Iron > player.Iron ? "{资源不足}"
            : null;
    }

    void Recall(Player player)
    {
        if (player.Transport is not { Returns: false } wagon)
        {
            player.Tip("{没有可以召回的运输车}");
            return;
        }
        // A load booked on an earlier day is no longer in today's total, and taking it off would
        // push that below zero.
        if (wagon.Since.Date == Game.Clock.Today)
            Book(wagon.Receiver, -wagon.Goods.Sum(line => line.PropCount));
        // The point reached so far: 30 of 120 seconds gives a share of 0.25, a quarter of the
        // straight line from start to goal. The way home starts there.
        var (map, share) = (MapSizeInfo.World, (float)Math.Max(0, (Game.Clock.Now - wagon.Since).TotalSeconds) / wagon.Seconds);
        TurnHome(player, wagon, map.GetIndex(Vector2.Lerp(map.GetMapPos(wagon.From), map.GetMapPos(wagon.To), share)), Game.Clock.Now);
        Game.WorldMap.SendMembers(player);
    }

    void TurnHome(Player player, Transport wagon, Vector2Int from, DateTime at)
    {
        // The depot's speed bonus shortens the way home, not the way out: at 25 percent, 100
        // seconds become 80.
        var seconds = TransportInfo.SecondsBetween(Game.Tables, from, player.Home) / (1 + OfDepot(player, BuildingEffect.TransportSpeed) / 100);
        (wagon.Returns, wagon.From, wagon.To, wagon.Since, wagon.Seconds) = (true, from, player.Home, at, Math.Max(1, (int)seconds));
        Send(player, wagon);
    }

    /// <summary>The receiver doesn't wait until the sender comes back into the game.</summary>
    public override void SettleWorld()
    {
        // Works on a copied list, since delivering calls other features while the loop runs.
        foreach (var sender in Game.Players.Values.Where(lord => lord.Transport is not null).ToList())
        {
            var wagon = sender.Transport!;
            wagon.Since = Game.Clock.EndOf(wagon.Since, 0);
            if (!wagon.Returns && EndOf(wagon) <= Game.Clock.Now)
                Deliver(sender, wagon);
        }
    }

    void Deliver(Player sender, Transport wagon)
    {
        var tax = (float)OfDepot(sender, BuildingEffect.TransportTax);
        List<Prop> arrives = [.. wagon.Goods.Select(line => new Prop(line.PropId, TransportInfo.AfterTax(line.PropCount, tax)))];
        // Must follow the reckoning of what arrives and precede TurnHome, or the sender would be
        // shown the goods and get them back in Settle.
        wagon.Goods = [];
        // The way home starts at the time of arrival, not now, so a late settlement doesn't delay
        // the wagon.
        TurnHome(sender, wagon, wagon.To, EndOf(wagon));
        // An invented lord gets no mail, but the wagon still returns and the task counts.
        if (Game.Lords.Reach(wagon.Receiver) is { IsInvented: false } receiver)
            Game.Mails.Send(receiver, "{盟友送来的资源}", $"{sender.Name.AsTyped()}: {{mail.transport}}", arrives);
        Game.Tasks.Did(sender, "transport");
    }

    public override void Settle(Player player)
    {
        if (player.Transport is not { Returns: true } wagon || EndOf(wagon) > Game.Clock.Now)
            return;
        player.Transport = null;
        if (wagon.Goods.Count > 0)
            Game.Treasury.Gain(player, Cost.Of(wagon.Goods));
        // The client keeps what a list doesn't name, so it is named once more, with its time up.
        Send(player, wagon);
    }

    void Send(Player player, Transport? wagon)
    {
        List<Transport> wagons = wagon is null ? [] : [wagon];
        var message = player.Message("SCLogic_GetTradingPostInfo");
        // A receiver who can't be found is shown as a blank player, so the wagon still appears.
        message.AddList(wagons, known => InfoOf(known, Game.Lords.Find(known.Receiver) ?? new()).Write(message));
        player.Send(message);
    }

    TransportInfo InfoOf(Transport wagon, Player other) => new()
    {
        TranserNum = 1, OtherId = other.Id, OtherName = other.Name, OtherUnionName = Game.Unions.NameOf(other.Id), OtherRegionName = Regions.NameOf(other.Region),
        OtherHeadNum = other.HeadPicture, OtherBorderNum = other.HeadFrame, State = wagon.Returns ? TransportInfo.Returning : TransportInfo.Going,
        StartPos = wagon.From, EndPos = wagon.To, takeProps = wagon.Goods, needTime = wagon.Seconds,
        goedTime = (int)Math.Clamp((Game.Clock.Now - wagon.Since).TotalSeconds, 0, wagon.Seconds), moveSpeed = MapSizeInfo.World.WorldDistance(wagon.From, wagon.To) / wagon.Seconds,
    };
}
