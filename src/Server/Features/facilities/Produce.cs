using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>What lies in farms, lumber yards, quarries and mines, as it was at <see cref="ProducedAt"/>.</summary>
    public Dictionary<BuildingEffect, double> Produce { get; set; } = [];
    public DateTime ProducedAt { get; set; }
}

public sealed partial class Game { public Produce Produce => The<Produce>(); }

/// <summary>The city's harvest. It waits in the buildings, up to what they hold, until the lord collects it.</summary>
public sealed class Produce(Game game) : Feature(game)
{
    /// <summary>Item: the id that stands for it in rewards.</summary>
    sealed record Resource(BuildingEffect Output, int Item, BuildingEffect Store, Func<Player, long> Stock);

    /// <summary>In the order of the messages, which count them from 1.</summary>
    static readonly Resource[] Resources =
    [
        new(BuildingEffect.Wood, PropIds.Wood, BuildingEffect.Store, player => player.Wood),
        new(BuildingEffect.Food, PropIds.Food, BuildingEffect.Store, player => player.Food),
        new(BuildingEffect.Stone, PropIds.Stone, BuildingEffect.Store, player => player.Stone),
        new(BuildingEffect.Iron, PropIds.Iron, BuildingEffect.IronStore, player => player.Iron),
    ];

    /// <summary>A new lord finds something to collect.</summary>
    const int MinutesAtFirst = 30;

    public override void Register(Requests on) => on.On("CSLogic_GetAffairsRes", (player, _) => Collect(player));

    public override void Create(Player player)
    {
        if (player.ProducedAt == default)
            player.ProducedAt = Game.Clock.Now.AddMinutes(-MinutesAtFirst);
    }

    /// <summary>By whole minutes, so that the lord isn't saved every second.</summary>
    public override void Settle(Player player)
    {
        var minutes = (long)(Game.Clock.Now - player.ProducedAt).TotalMinutes;
        if (minutes == 0)
            return;
        player.ProducedAt = player.ProducedAt.AddMinutes(minutes);
        player.Changed = true;
        foreach (var resource in Resources)
        {
            var before = player.Produce.GetValueOrDefault(resource.Output);
            var made = PerHour(player, resource) * minutes / 60;
            player.Produce[resource.Output] = Math.Max(before, Math.Min(before + made, Held(player, resource)));
        }
    }

    /// <summary>What the city makes of a resource, given the id that stands for it in rewards.</summary>
    public double PerHour(Player player, int item) => PerHour(player, Resources.Single(resource => resource.Item == item));

    double PerHour(Player player, Resource resource) =>
        Game.Effects.Sum(player, resource.Output) * Game.Bonuses.Factor(player, BuildingEffect.Production, resource.Output);

    int Held(Player player, Resource resource) => (int)player.Buildings
        .Where(building => Game.Effects.Of(building, resource.Output) > 0).Sum(building => Game.Effects.Of(building, BuildingEffect.Held));

    /// <summary>Sixty sixtieths may add up to a hair less than one.</summary>
    static int Waiting(Player player, Resource resource) => (int)(player.Produce.GetValueOrDefault(resource.Output) + 1e-6);

    long Store(Player player, Resource resource) =>
        (long)Math.Round(Game.Effects.Sum(player, resource.Store) * Game.Bonuses.Factor(player, BuildingEffect.Store));

    /// <summary>What the stores can take of it. Gifts may have filled them beyond the brim.</summary>
    int Fitting(Player player, Resource resource) => (int)Math.Clamp(Store(player, resource) - resource.Stock(player), 0, Waiting(player, resource));

    public bool IsWorthCollecting(Player player) =>
        Resources.Any(resource => Limits.IsWorthCollecting(Waiting(player, resource), Held(player, resource)) && Fitting(player, resource) > 0);

    void Collect(Player player)
    {
        var waited = Resources.Any(resource => Waiting(player, resource) > 0);
        var gains = Resources.ToDictionary(resource => resource.Item, resource => Fitting(player, resource));
        foreach (var resource in Resources)
            player.Produce[resource.Output] = Math.Max(0, player.Produce.GetValueOrDefault(resource.Output) - gains[resource.Item]);
        Game.Treasury.Gain(player, new Cost(gains[PropIds.Food], gains[PropIds.Wood], gains[PropIds.Stone], gains[PropIds.Iron]));

        var reply = player.Message("SCLogic_GetAffairsRes");
        reply.AddInt(Resources.Length);
        foreach (var (at, resource) in Resources.Index())
            reply.AddInts(at + 1, Waiting(player, resource));
        Treasury.AddResources(player, reply);
        player.Send(reply);

        if (!waited)
        {
            player.Tip("{还没有可以收取的资源}");
            return;
        }
        if (Resources.Any(resource => Waiting(player, resource) > 0))
            player.Tip("{仓库已满，其余的留在原处}");
        Game.Tasks.Did(player, "collect");
    }

    public void Send(Player player)
    {
        var message = player.Message("SCLogic_GetAffairsResourceInfo");
        foreach (var resource in Resources)
        {
            message.AddInts((int)Math.Round(PerHour(player, resource)), Waiting(player, resource), Held(player, resource));
            message.AddLong(resource.Stock(player));
            message.AddInt((int)Math.Min(int.MaxValue, Store(player, resource)));
        }
        player.Send(message);
    }
}
