using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public CityGround Ground => The<CityGround>(); }

/// <summary>Where in the city something may stand.</summary>
public sealed class CityGround(Game game) : Feature(game)
{
    /// <param name="moving">What stands there now and is about to leave: the building, or the type and cell of a decoration.</param>
    public bool Fits(Player player, int type, Vector2Int place, object? moving = null) => PlanOf(player, moving).Fits(type, place);

    /// <summary>For many questions about one city.</summary>
    public GroundPlan PlanOf(Player player, object? moving = null)
    {
        var plan = new GroundPlan(Game.Tables);
        foreach (var building in player.Buildings.Where(building => building != moving))
            plan.Take(building.Type, building.Place);
        foreach (var kind in player.Decorations)
            foreach (var cell in kind.POSList.Where(cell => moving is null || !moving.Equals((kind.DecType, cell))))
                plan.Take(kind.DecType, cell);
        return plan;
    }
}
