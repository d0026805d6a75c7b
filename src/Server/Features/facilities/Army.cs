/*
 * Keeps the stock of soldiers in the city as counts by type, level and state. Add and Take are the
 * two ways in which this class changes it, and both tell the client at once; moving soldiers to
 * another state is a Take followed by an Add. Enter sends the whole stock, then the time left for
 * each work that concerns soldiers.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// The numbers are stored in StoreSoldier.SoldierState and sent to the client, so new states belong
/// at the end.
/// </summary>
public enum SoldierState { Ready = 1, Training, Wounded, Healing, Upgrading }

public sealed partial class Player
{
    /// <summary>One entry for each type, level and state.</summary>
    public List<StoreSoldier> Soldiers { get; set; } = [];
}

public sealed partial class Game { public Army Army => The<Army>(); }

/// <summary>The soldiers in the city. Barracks and hospital move them from one state to the next.</summary>
public sealed class Army(Game game) : Feature(game)
{
    const int FirstTypes = 3, FirstSoldiers = 1000;

    /// <summary>Infantry, archers and cavalry: a kind for each of the first heroes.</summary>
    public override void Create(Player player)
    {
        // Gives types 1 to 3 a thousand ready soldiers each, at level 1.
        for (var type = 1; type <= FirstTypes; type++)
            Add(player, type, 1, SoldierState.Ready, FirstSoldiers);
    }

    public override void Enter(Player player)
    {
        // The number of entries comes first, then four numbers for each: two entries make nine
        // numbers.
        player.Send("SCLogic_StoreSoldierDateBack", [player.Soldiers.Count, .. player.Soldiers.SelectMany(soldiers =>
            new[] { soldiers.SoldierT, soldiers.SoldierLv, soldiers.SoldierState, soldiers.SoldierCount })]);
        foreach (var work in player.Works.Where(work => work.Place != CityWork.Academy))
            SendTime(player, work);
    }

    public SoldierInfo? InfoOf(int type, int level) => Game.Tables.SoldierInfoDic.GetValueOrDefault($"{type}_{level}");

    /// <summary>
    /// Add looks here before it creates an entry, which keeps one for each type, level and state.
    /// </summary>
    static StoreSoldier? Find(Player player, int type, int level, SoldierState state) =>
        player.Soldiers.Find(soldiers => soldiers.SoldierT == type && soldiers.SoldierLv == level && soldiers.SoldierState == (int)state);

    /// <summary>
    /// Evaluated lazily over the live list: copy it with ToList before calling Take or Add in a
    /// loop.
    /// </summary>
    public static IEnumerable<StoreSoldier> In(Player player, SoldierState state) => player.Soldiers.Where(soldiers => soldiers.SoldierState == (int)state);

    public static int Count(Player player, int type, int level, SoldierState state) => Find(player, type, level, state)?.SoldierCount ?? 0;

    public void Add(Player player, int type, int level, SoldierState state, int count)
    {
        if (Find(player, type, level, state) is { } known)
            known.SoldierCount += count;
        else
            player.Soldiers.Add(new StoreSoldier { SoldierT = type, SoldierLv = level, SoldierState = (int)state, SoldierCount = count });
        player.Send("SCLogic_GetStoreSoldier", 1, type, level, (int)state, count);
    }

    /// <summary>
    /// The entry must exist, so callers check the stock first or take what they have just read. An
    /// entry that is used up leaves the list.
    /// </summary>
    public void Take(Player player, int type, int level, SoldierState state, int count)
    {
        var known = Find(player, type, level, state)!;
        known.SoldierCount -= count;
        if (known.SoldierCount <= 0)
            player.Soldiers.Remove(known);
        player.Send("SCLogic_CostStoreSoldier", 1, type, level, (int)state, count);
    }

    /// <summary>Tells how long those take that a barracks or the hospital is busy with.</summary>
    public void SendTime(Player player, CityWork work)
    {
        // The hospital's work covers all who are healing. For a barracks, the place of the work is
        // also the soldier type.
        var busy = work.Place == CityWork.Hospital
            ? In(player, SoldierState.Healing).ToList()
            : [.. In(player, SoldierState.Training).Concat(In(player, SoldierState.Upgrading)).Where(soldiers => soldiers.SoldierT == work.Place)];
        var message = player.Message("SCLogic_UpdateStoreSoldier");
        message.AddList(busy, soldiers =>
        {
            message.AddInts(soldiers.SoldierT, soldiers.SoldierLv, soldiers.SoldierState);
            message.AddLong(Game.CityWorks.SecondsLeft(work));
        });
        player.Send(message);
    }
}
