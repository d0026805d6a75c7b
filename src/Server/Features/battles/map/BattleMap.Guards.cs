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

        bool IsIntruder(BattleTroop troop) =>
            CanBeAttacked(troop, guard) && Math.Max(Math.Abs(troop.Cell.X - guard.Home.X), Math.Abs(troop.Cell.Y - guard.Home.Y)) <= reach;
    }

    /// <summary>Fills the enemy's pane. Without a troop, for one that has gone, the pane closes.</summary>
    public static void DescribeGuard(Player player, BattleMap? map, int number)
    {
        var guard = map?.Find(new(0, number));
        var message = player.Message("SCLogic_AiInfoBack");
        message.AddInt(guard?.Summary().MaxTroopSoilderCount ?? 0);
        message.AddString(guard is null ? "" : "{靠近时会主动出击}");
        message.AddInt(guard is null ? 0 : 1);
        if (guard is { Row.aiKey: var key })
        {
            message.AddInts(key.type, key.diffcult, key.id);
            guard.Heroes.ForEach(hero => message.AddInts(hero.HeroNum, hero.HeroLv, hero.SoldierCount, hero.SoldierT, hero.SoldierLv));
            message.AddInts(number, map!.IsEngaged(guard) ? 1 : 0);
            message.AddInts(0, 0);      // it drops nothing, and costs no stamina
        }
        player.Send(message);
    }
}
