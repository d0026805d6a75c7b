using System.Collections.Concurrent;

namespace Marrowgate.Client.Tests;

/// <param name="Means">By the picture that stands for it.</param>
/// <param name="Left">What the lord still has of it.</param>
sealed record Cost(string Means, long Amount, long Left);

/// <summary>What each request takes from its lord: resources, things of the bag, and time.</summary>
sealed class Spending
{
    public const string Time = "clock";

    /// <summary>The smallest pack of a resource has a picture that stands for it, too.</summary>
    public static readonly (string Means, int Pack, Func<Server.Player, long> Stock)[] Resources =
    [
        ("food", 1019, lord => lord.Food), ("wood", 1026, lord => lord.Wood), ("stone", 1033, lord => lord.Stone), ("iron", 1040, lord => lord.Iron),
        ("coin", 1410, lord => lord.Gold), ("ruby", 1010, lord => lord.Rubine),
    ];

    public readonly ConcurrentQueue<Cost> Costs = [];

    public void Watch(Server.Game game)
    {
        Dictionary<string, long> purse = [];
        Server.Union? union = null;
        Habits.Wrap(game, game.Requests.Names, before: (session, _) =>
        {
            union = session.Player is { } lord ? game.Unions.Of(lord) : null;
            purse = PurseOf(session.Player, union);
            return true;
        },
        after: session =>
        {
            var (had, has) = (purse, PurseOf(session.Player, union));
            foreach (var (means, count) in had)
                if (has.GetValueOrDefault(means) is var left && left < count)
                    Costs.Enqueue(new(means, count - left, left));
            purse = has;        // a request that had to be agreed to is answered within that answer
        });
    }

    static Dictionary<string, long> PurseOf(Server.Player? lord, Server.Union? union)
    {
        if (lord is null)
            return [];
        var purse = Resources.ToDictionary(resource => resource.Means, resource => resource.Stock(lord));
        purse[Time] = -lord.Buildings.Sum(building => building.UpgradeEnd is null ? 0 : building.UpgradeSeconds)
            - lord.Works.Sum(work => work.Seconds) - lord.ScoutTrips.Sum(trip => trip.Seconds) - (lord.Transport?.Seconds ?? 0);
        (purse["skill experience"], purse["friendship"], purse["contribution"]) = (lord.SkillExperience, lord.FriendshipPoints, lord.UnionCredit);
        purse["points of the union"] = union?.Points ?? 0;
        foreach (var prop in lord.Props)
            purse[$"m_{prop.PropId}"] = prop.PropCount;
        return purse;
    }
}
