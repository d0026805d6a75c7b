using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Who has praised this city, once for each time.</summary>
    public List<ulong> PraisedBy { get; set; } = [];
    /// <summary>Whose cities this lord has praised today.</summary>
    public DayCount Praised { get; set; } = new();
}

public sealed partial class World
{
    /// <summary>Who has praised the cities of the lords that aren't stored.</summary>
    public Dictionary<ulong, List<ulong>> Praises { get; set; } = [];
}

public sealed partial class Game { public Neighbours Neighbours => The<Neighbours>(); }

/// <summary>The three invented lords next to the player, and what players see of each other.</summary>
public sealed class Neighbours(Game game) : Feature(game)
{
    /// <summary>So many of a day's likes for invented lords are returned.</summary>
    const int ReturnedADay = 2;

    /// <summary>Each has a taste of their own.</summary>
    static readonly (byte Region, short Head, int Level, Func<IEnumerable<Piece>> Garden, int Hall, int Wall)[] Lords =
    [
        (2, 12, 4, Gardens.Water, 1, 10),
        (4, 21, 8, Gardens.Garrison, 4, 11),
        (5, 33, 13, Gardens.Fair, 5, 10),
    ];

    static readonly string[] Offences = ["insults", "advertising", "cheating"];

    public override void Register(Requests on)
    {
        MoveIn();
        on.On("CSLogic_GetOtherAllBuildInfo", SendCity);
        on.On("CSLogic_GetOtherPersonalInfo", SendProfile);
        on.On("CSLogic_AddActive", Praise);
        on.On("CSLogic_ReportPlayer", Report);
    }

    void MoveIn()
    {
        foreach (var (at, (region, head, level, garden, hall, wall)) in Lords.Index())
        {
            var lord = Find(at) ?? Game.Roles.Add(InventedLords.Nobody, LordNames.OfNeighbour(at, Game.Speech.Language), region);
            if (!lord.IsInvented || HasPaths(lord))
                continue;
            (lord.HeadPicture, lord.HallSkin, lord.WallSkin, lord.Changed) = (head, hall, wall, true);
            Game.Decorations.Lay(lord, garden());
            Game.Buildings.Grow(lord, level);
        }
    }

    Player? Find(int number) => Game.Players.Values.FirstOrDefault(player => LordNames.IsOfNeighbour(number, player.Name));

    /// <summary>The player has chosen another language.</summary>
    public void TakeNames()
    {
        for (var at = 0; at < Lords.Length; at++)
            if (Find(at) is { IsInvented: true } lord && LordNames.OfNeighbour(at, Game.Speech.Language) is var name && name != lord.Name)
                (lord.Name, lord.Changed) = (name, true);
    }

    public override void StartWorld() => Game.Players.Values.Where(lord => lord.IsInvented).ToList().ForEach(InventedLords.GiveFame);

    /// <summary>Every garden has some, a first city none: so a neighbour who was saved without a garden gets one, too.</summary>
    static bool HasPaths(Player lord) => lord.Decorations.Exists(kind => (Ornament)kind.DecType is >= Ornament.Slabs and <= Ornament.Boardwalk);

    Player? Other(ProtocolBytes request) => Game.Lords.Reach(request.GetULong());

    Player? Known(Player asking, ProtocolBytes request)
    {
        var other = Other(request);
        return Refuses(asking, other is null ? Requests.Senseless : null) ? null : other;
    }

    public IReadOnlyList<ulong> PraisesOf(Player lord) => Game.Players.ContainsKey(lord.Id) ? lord.PraisedBy : Game.World.Praises.GetValueOrDefault(lord.Id, []);

    /// <summary>The grandest of the invented cities had a few admirers before any player came.</summary>
    public int LikesOf(Player lord) => PraisesOf(lord).Count + (Game.Players.ContainsKey(lord.Id) ? 0 : Math.Max(0, lord.HallLevel - 16 + (int)(lord.Id % 5)));

    bool MayPraise(Player lord, Player from) => from.Praised.Of((long)lord.Id, Game.Clock.Today) == 0;

    void AddPraise(Player lord, Player from)
    {
        from.Praised.Add((long)lord.Id, 1, Game.Clock.Today);
        from.FriendshipPoints += Friendship.ForLike;
        if (Game.Players.ContainsKey(lord.Id))
            lord.PraisedBy.Add(from.Id);
        else if (!Game.World.Praises.TryAdd(lord.Id, [from.Id]))
            Game.World.Praises[lord.Id].Add(from.Id);
    }

    void SendCity(Player player, ProtocolBytes request)
    {
        if (Known(player, request) is not { } lord)
            return;
        var other = Game.InventedLords.WithCity(lord);
        var message = player.Message("SCLogic_GetOtherAllBuildInfo");
        message.AddULong(other.Id);
        message.AddString(other.Name);
        message.AddInts(other.HallSkin, MayPraise(lord, player) ? 1 : 0, LikesOf(lord), other.WallSkin);
        message.AddList(other.Buildings, building =>
        {
            message.AddInts(building.Id, building.Type, building.Level);
            message.AddCell(building.Place);
        });
        message.AddList(other.Decorations, kind =>
        {
            message.AddInt(kind.DecType);
            Decorations.AddCells(message, kind);
        });
        player.Send(message);
    }

    void SendProfile(Player player, ProtocolBytes request)
    {
        if (Known(player, request) is not { } other)
            return;
        var message = player.Message("SCLogic_GetOtherPersonalInfoBack");
        message.AddString(other.Name);
        message.AddULong(other.Id);
        Game.Fame.AddTo(message, other);
        Game.Unions.AddTo(message, other.Id);
        message.AddString(Regions.NameOf(other.Region));
        other.AddHead(message);
        player.Send(message);
    }

    /// <summary>Whoever runs the server hears of it.</summary>
    void Report(Player player, ProtocolBytes request)
    {
        var other = Other(request);
        var reasons = Offences.Where(_ => request.GetFlag()).ToList();
        if (Refuses(player, other == null || other == player ? "{无法举报该玩家}" : reasons.Count == 0 ? "{请选择一个举报理由}" : null))
            return;
        Game.Note($"lord {player.Id} reports lord {other!.Id} for {string.Join(", ", reasons)}");
        player.Tip("{举报已提交}");
    }

    void Praise(Player player, ProtocolBytes request)
    {
        if (Known(player, request) is not { } other || other == player || !MayPraise(other, player))
            return;
        AddPraise(other, player);
        var message = player.Message("SCLogic_UpdateActiveCount");
        message.AddULong(other.Id);
        message.AddInt(LikesOf(other));
        player.Send(message);
        Game.Tasks.Did(player, "like");
        ReturnPraise(other, player);
    }

    /// <summary>So that one who plays alone can climb the ranking, too.</summary>
    void ReturnPraise(Player lord, Player to)
    {
        if (!lord.IsInvented || to.Praised.Counts.Keys.Count(id => Game.InventedLords.Find((ulong)id) != null) > ReturnedADay)
            return;
        to.PraisedBy.Add(lord.Id);
        to.Tip($"{lord.Name} {{也为你的城市点了赞}}");
    }
}
