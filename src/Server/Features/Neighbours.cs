/*
 * Keeps three invented lords among the game's players and answers requests about other lords'
 * cities, profiles and praise. The lords are added while the requests are being registered, each
 * only if its name is missing. Each handler finds its lord through Other and sends nothing when
 * there is none. Praise is kept with the lord who is praised, and SendCity reads it to say whether
 * the asking player has given theirs.
 */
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
    /// <summary>
    /// The name is what a lord is recognised by at the next start, so a changed name brings in
    /// another lord.
    /// </summary>
    static readonly (string Name, byte Region, int Level)[] Lords = [("Isolde Fen", 2, 4), ("Barnaby Holt", 4, 8), ("老榆", 5, 13)];

    public override void Register(Requests on)
    {
        // This is the overload without a player, run once here, and not the one that Feature has
        // called every second.
        Settle();
        on.On("CSLogic_GetOtherAllBuildInfo", SendCity);
        on.On("CSLogic_GetOtherPersonalInfo", SendProfile);
        on.On("CSLogic_AddActive", Praise);
    }

    void Settle()
    {
        foreach (var (name, region, level) in Lords)
        {
            if (Game.Players.Values.Any(player => player.Name == name))
                continue;
            var lord = Game.AddPlayer(Nobody, name, region);
            Game.Buildings.Grow(lord, level);
        }
    }

    /// <summary>
    /// Reads the id out of the request, so it may be called once per request, before anything that
    /// follows the id. An unknown id gives null.
    /// </summary>
    Player? Other(ProtocolBytes request) => Game.Players.GetValueOrDefault(request.GetULong());

    void SendCity(Player player, ProtocolBytes request)
    {
        if (Other(request) is not { } other)
            return;
        var message = player.Message("SCLogic_GetOtherAllBuildInfo");
        message.AddULong(other.Id);
        message.AddString(other.Name);
        // The second number is 1 while this player can still praise the city and 0 once they have.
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
        message.AddLong(0);
        message.AddLong(0);
        message.AddLong(0);
        message.AddInt(0);
        message.AddString("");
        message.AddString(LoginRequests.AreaName);
        message.AddInts(other.HeadPicture, other.HeadFrame);
        player.Send(message);
    }

    void Praise(Player player, ProtocolBytes request)
    {
        // The order matters: Add comes last, so it runs only for a lord who exists and isn't the
        // player. It returns false for a second praise, which then changes and sends nothing.
        if (Other(request) is not { } other || other == player || !other.PraisedBy.Add(player.Id))
            return;
        // The set belongs to the praised lord, so the mark goes on them and not on the sender.
        other.Changed = true;
        var message = player.Message("SCLogic_UpdateActiveCount");
        message.AddULong(other.Id);
        message.AddInt(other.PraisedBy.Count);
        player.Send(message);
    }
}
