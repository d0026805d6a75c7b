using Marrowgate.Shared;

namespace Marrowgate.Server;

// The computer's troops that hold a post.
public abstract partial class BattleMap
{
    /// <summary>It attacks whoever comes within so many cells of its post, and goes back when nobody is there.</summary>
    protected void Guard(BattleTroop guard, int reach)
    {
        if (IsEngaged(guard) || guard.Quarry is { } quarry && IsIntruder(quarry))
            return;
        if (troops.Where(IsIntruder).MinBy(troop => MapGrid.Steps(troop.Cell, guard.Cell)) is { } intruder && Chase(guard, intruder))
            return;
        if (guard.Quarry is not null || !guard.IsHome && guard.Goal != guard.Home)
            Send(guard, guard.Home);

        bool IsIntruder(BattleTroop troop) => CanBeAttacked(troop, guard) && IsNearPost(guard, reach, troop);
    }

    protected static bool IsNearPost(BattleTroop guard, int reach, BattleTroop troop) =>
        Math.Abs(troop.Cell.X - guard.Home.X) <= reach && Math.Abs(troop.Cell.Y - guard.Home.Y) <= reach;
}
