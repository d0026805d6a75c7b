using Marrowgate.Shared;

namespace Marrowgate.Server;

// The computer's troops that hold a post.
public abstract partial class BattleMap
{
    /// <summary>It attacks whoever comes onto a cell that it watches, and goes back to its post when nobody is there.</summary>
    protected void Guard(BattleTroop guard, Func<Vector2Int, bool> watches)
    {
        if (IsEngaged(guard) || guard.Quarry is { } quarry && IsIntruder(quarry))
            return;
        if (troops.Where(IsIntruder).MinBy(troop => MapGrid.Steps(troop.Cell, guard.Cell)) is { } intruder && Chase(guard, intruder))
            return;
        if (guard.Quarry is not null || !guard.IsHome && guard.Goal != guard.Home)
            Send(guard, guard.Home);

        bool IsIntruder(BattleTroop troop) => CanBeAttacked(troop, guard) && watches(troop.Cell);
    }
}
