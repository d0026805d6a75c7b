using System.Numerics;

namespace Marrowgate.Client;

// Troops gather at a gate or around an enemy, and badges in a heap can't be read.
public abstract partial class BattleMap
{
    /// <summary>What a badge needs for itself, with the number above it, in its own units.</summary>
    static readonly Vector2 BadgeRoom = new(140, 58);

    protected bool IsPicked(CityFightTroops troop) => troop.TroopNum == FocusTroopNum && troop.IsSelf;

    /// <summary>Of badges that cover one another only one is seen.</summary>
    IEnumerator<Wait> ThinOutBadges()
    {
        List<Vector2> taken = [];
        while (true)
        {
            yield return Wait.Seconds(0.1f);
            taken.Clear();
            var seen = allTroops.Values.Where(troop => troop.Node.Active && troop.Badge is not null);
            foreach (var troop in seen.OrderByDescending(ClaimToBadge))
            {
                var badge = troop.Badge!;
                var corner = badge.Box.Min;     // its origin stays with the troop when it glides aside for a fight
                var place = badge.ToScreen(corner);
                var room = Vector2.Abs(badge.ToScreen(corner + BadgeRoom) - place);
                troop.IsCrowdedOut = taken.Exists(other => Vector2.LessThanAll(Vector2.Abs(other - place), room));
                if (!troop.IsCrowdedOut)
                    taken.Add(place);
            }
        }
    }

    /// <summary>The picked troop comes first, then those whose losses are being counted down, the player's, and the one in front.</summary>
    (bool, bool, bool, int) ClaimToBadge(CityFightTroops troop) =>
        (IsPicked(troop), troop.TroopState == TroopState.Fighting, troop.IsSelf, troop.Node.Index);
}
