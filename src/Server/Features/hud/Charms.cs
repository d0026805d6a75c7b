/*
 * Keeps a player's running charms, one record for each prop, and turns them into bonuses. Start
 * adds or lengthens a record and Settle removes those that have ended; both then send the client
 * the list. Running compares with the clock itself, so an ended charm gives no bonus even before
 * Settle has removed it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A charm that works for a player until its end.</summary>
public sealed class RunningCharm
{
    public int Prop { get; init; }
    public DateTime End { get; set; }
    /// <summary>From the last use to the end.</summary>
    public int Seconds { get; set; }
}

public sealed partial class Player
{
    public List<RunningCharm> Charms { get; set; } = [];
}

public sealed partial class Game { public Charms Charms => The<Charms>(); }

/// <summary>Props that give a bonus for some hours. One more of the same lasts longer; different ones add up.</summary>
public sealed class Charms(Game game) : Feature(game)
{
    /// <summary>
    /// A year is 31,536,000 seconds, which fits into the int of RunningCharm.Seconds.
    /// </summary>
    const int Hour = 3600, Longest = 365 * 24 * Hour;

    static readonly Dictionary<int, (Bonus Bonus, int Hours)> kinds = new()
    {
        [1501] = (new(BuildingEffect.Attack, 10), 4),
        [1502] = (new(BuildingEffect.Attack, 20), 4),
        [1503] = (new(BuildingEffect.Defence, 10), 4),
        [1504] = (new(BuildingEffect.Defence, 20), 4),
        [1505] = (new(BuildingEffect.GatherSpeed, 25), 8),
        [1506] = (new(BuildingEffect.GatherSpeed, 50), 24),
        [1507] = (new(BuildingEffect.MarchSpeed, 25), 4),
        [1508] = (new(BuildingEffect.MarchSpeed, 50), 4),
        [1509] = (new(BuildingEffect.TrainingSpeed, 20), 8),
        [1510] = (new(BuildingEffect.TrainingSpeed, 40), 24),
    };

    public static bool IsCharm(int prop) => kinds.ContainsKey(prop);

    /// <summary>In the order in which they were started.</summary>
    public IEnumerable<RunningCharm> Running(Player player) => player.Charms.Where(charm => charm.End > Game.Clock.Now && IsCharm(charm.Prop));

    /// <summary>
    /// The lookup can't miss, because Running skips props that aren't in the table.
    /// </summary>
    public override IEnumerable<Bonus> BonusesOf(Player player) => Running(player).Select(charm => kinds[charm.Prop].Bonus);

    public override void Settle(Player player)
    {
        player.Charms.ForEach(charm => charm.End = Game.Clock.EndOf(charm.End, charm.Seconds));
        // Goes by the ends set just above. When nothing has run out, no message is sent.
        if (player.Charms.RemoveAll(charm => charm.End <= Game.Clock.Now) == 0)
            return;
        player.Changed = true;
        Send(player);
    }

    /// <summary>
    /// The prop must be in the table, or the lookup throws; Props asks IsCharm before it calls
    /// this.
    /// </summary>
    public void Start(Player player, int prop, int count)
    {
        var charm = player.Charms.Find(other => other.Prop == prop);
        if (charm == null)
            player.Charms.Add(charm = new() { Prop = prop });
        // What is left is added to the new hours: with 3600 seconds to go, two of 1501 make 3600 +
        // 4 * 3600 * 2 = 32400. The sum is a long and is capped before the cast, so a large count
        // can't overflow.
        charm.Seconds = (int)Math.Min(Longest, Game.Clock.SecondsTo(charm.End) + (long)kinds[prop].Hours * Hour * count);
        charm.End = Game.Clock.Now.AddSeconds(charm.Seconds);
        player.Tip($"{Game.Tables.PropInfoDic.GetValueOrDefault(prop)?.name}: {{已生效}}");
        Send(player);
    }

    /// <summary>
    /// Sends the whole list, which is empty once the last charm has ended.
    /// </summary>
    public void Send(Player player)
    {
        var message = player.Message("SCLogic_GetBuffInfo");
        message.AddList([.. Running(player)], charm =>
        {
            message.AddInt(charm.Prop);
            message.AddLong(Game.Clock.SecondsTo(charm.End));
            message.AddLong(charm.Seconds);
        });
        player.Send(message);
    }
}
