using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public InventedLords InventedLords => The<InventedLords>(); }

/// <summary>
/// The company of one who plays alone. Each is a <see cref="Player"/> with id, name, head, region, level of the hall and fame, the same
/// at every start. Apart from the three <see cref="Neighbours"/> they aren't stored: what they own or have done belongs into the world.
/// </summary>
public sealed class InventedLords(Game game) : Feature(game)
{
    /// <summary>Their account.</summary>
    public const ulong Nobody = 0;
    /// <summary>This lord gave up the game a while ago.</summary>
    public const ulong Absentee = FirstId + 40;
    /// <summary>Far below the ids of players. Saves hold these ids, so lords are only ever added at the end.</summary>
    const ulong FirstId = 1001;
    const int Count = 200, Heads = 36, Regions = 6, LowestLevel = 4, HighestLevel = 22;

    static readonly Func<IEnumerable<Piece>>[] Tastes = [Gardens.Water, Gardens.Garrison, Gardens.Fair];

    List<Player> Unstored => field ??= [.. Enumerable.Range(0, Count).Select(Invent)];

    /// <summary>The neighbours first, then the others by id.</summary>
    public IReadOnlyList<Player> All => field ??= [.. Game.Players.Values.Where(lord => lord.IsInvented).OrderBy(lord => lord.Id), .. Unstored];

    public Player? Find(ulong id) =>
        id is >= FirstId and < FirstId + Count ? Unstored[(int)(id - FirstId)] : Game.Players.Peek(id) is { IsInvented: true } neighbour ? neighbour : null;

    Player Invent(int number)
    {
        var lord = new Player
        {
            Id = FirstId + (ulong)number, AccountId = Nobody, Name = LordNames.Of(number, Game.Speech.Language), Region = (byte)(number * 5 / 3 % Regions + 1),
            HeadPicture = (short)(number * 11 % Heads + 1),
        };
        lord.Buildings.Add(new() { Type = Buildings.Hall, Level = LowestLevel + number * 7 % (HighestLevel - LowestLevel + 1) });
        GiveFame(lord);
        return lord;
    }

    /// <summary>The player has chosen another language.</summary>
    public void TakeNames()
    {
        foreach (var (number, lord) in Unstored.Index())
            lord.Name = LordNames.Of(number, Game.Speech.Language);
    }

    /// <summary>About what a player has at that level of the hall.</summary>
    public static void GiveFame(Player lord)
    {
        var (level, whim) = (lord.HallLevel, (long)(lord.Id * 37 % 41));
        lord.Prosperity = level * (12 + level * 3 / 2) * (80 + whim) / 10 * 10;
        lord.Power = level * level * level * (40 + whim) + whim * 53;
        lord.Culture = level * level * (70 - whim) + 400;
    }

    /// <summary>They come and go by the hour, and come for a battle: about a third is online.</summary>
    public TimeSpan AwayFor(Player lord)
    {
        const int Round = 18, Online = 6;
        if (lord.Id == Absentee)
            return TimeSpan.FromDays(9);
        var hours = (TimeSpan.FromTicks(Game.Clock.Now.Ticks).TotalHours + lord.Id * 7.3) % Round;
        var away = TimeSpan.FromHours(Math.Max(0, hours - Online));
        return Game.Clock.Now - lord.LastSeen is var sinceBattle && sinceBattle < away ? sinceBattle : away;
    }

    /// <summary>The lord with buildings and a garden, made anew for each visitor.</summary>
    public Player WithCity(Player lord)
    {
        if (Game.Players.ContainsKey(lord.Id))
            return lord;
        var city = new Player { Id = lord.Id, Name = lord.Name };
        Game.Buildings.Create(city);
        Game.Decorations.Create(city);
        Game.Decorations.Lay(city, Tastes[lord.Id % (ulong)Tastes.Length]());
        Game.Buildings.Grow(city, lord.HallLevel);
        return city;
    }
}
