using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Who has praised this city.</summary>
    public HashSet<ulong> PraisedBy { get; set; } = [];
}

/// <summary>A few invented lords around the player, and what players see of each other.</summary>
public sealed class Neighbours(Game game) : Feature(game)
{
    const ulong Nobody = 0;

    /// <summary>Each has a taste of their own, and answers letters in their own way.</summary>
    static readonly (string Name, byte Region, short Head, int Level, Func<IEnumerable<Piece>> Garden, int Hall, int Wall, string Answer)[] Lords =
    [
        ("Isolde Fen", 2, 12, 4, Gardens.Water, 1, 10, "Good to hear from you! My granary leaks, but the tea is hot. Come by."),
        ("Barnaby Holt", 4, 21, 8, Gardens.Garrison, 4, 11, "Busy with the wall. Send iron, or at least advice."),
        ("老榆", 5, 33, 13, Gardens.Fair, 5, 10, "来信收到。城外风大，早些关门。"),
    ];

    /// <summary>Null for a real player.</summary>
    public static string? AnswerOf(Player player) =>
        player.AccountId == Nobody ? Array.Find(Lords, lord => lord.Name == player.Name).Answer : null;

    public override void Register(Requests on)
    {
        Settle();
        on.On("CSLogic_GetOtherAllBuildInfo", SendCity);
        on.On("CSLogic_GetOtherPersonalInfo", SendProfile);
        on.On("CSLogic_AddActive", Praise);
    }

    void Settle()
    {
        foreach (var (name, region, head, level, garden, hall, wall, _) in Lords)
        {
            var lord = Game.Players.Values.FirstOrDefault(player => player.Name == name) ?? Game.Roles.Add(Nobody, name, region);
            if (lord.AccountId != Nobody || HasPaths(lord))
                continue;
            (lord.HeadPicture, lord.HallSkin, lord.WallSkin, lord.Changed) = (head, hall, wall, true);
            Game.Decorations.Lay(lord, garden());
            Game.Buildings.Grow(lord, level);
        }
    }

    /// <summary>Every garden has some, a first city none: so a neighbour who was saved without a garden gets one, too.</summary>
    static bool HasPaths(Player lord) => lord.Decorations.Exists(kind => (Ornament)kind.DecType is >= Ornament.Slabs and <= Ornament.Boardwalk);

    Player? Other(ProtocolBytes request) => Game.Players.GetValueOrDefault(request.GetULong());

    void SendCity(Player player, ProtocolBytes request)
    {
        if (Other(request) is not { } other)
            return;
        var message = player.Message("SCLogic_GetOtherAllBuildInfo");
        message.AddULong(other.Id);
        message.AddString(other.Name);
        message.AddInts(other.HallSkin, other.PraisedBy.Contains(player.Id) ? 0 : 1, other.PraisedBy.Count, other.WallSkin);
        message.AddInt(other.Buildings.Count);
        foreach (var building in other.Buildings)
            message.AddInts(building.Id, building.Type, building.Level, building.Place.X, building.Place.Y);
        message.AddInt(other.Decorations.Count);
        foreach (var kind in other.Decorations)
        {
            message.AddInt(kind.DecType);
            Decorations.AddCells(message, kind);
        }
        player.Send(message);
    }

    void SendProfile(Player player, ProtocolBytes request)
    {
        if (Other(request) is not { } other)
            return;
        var message = player.Message("SCLogic_GetOtherPersonalInfoBack");
        message.AddString(other.Name);
        message.AddULong(other.Id);
        Game.Fame.AddTo(message, other);
        message.AddInt(0);
        message.AddString("");
        message.AddString(LoginRequests.AreaName);
        message.AddInts(other.HeadPicture, other.HeadFrame);
        player.Send(message);
    }

    void Praise(Player player, ProtocolBytes request)
    {
        if (Other(request) is not { } other || other == player || !other.PraisedBy.Add(player.Id))
            return;
        other.Changed = true;
        var message = player.Message("SCLogic_UpdateActiveCount");
        message.AddULong(other.Id);
        message.AddInt(other.PraisedBy.Count);
        player.Send(message);
        Game.Tasks.Did(player, "like");
    }
}
