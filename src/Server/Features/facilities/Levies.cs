/*
 * Pays out tax gold, either after an officer's timed trip or at once for rubies. The state isn't
 * stored but worked out by StateOf from LevyEnd, TaxIsReady and the day's count, and Act chooses
 * by that state and the action asked for. Settle starts a new day's counts and turns a finished
 * wait into tax that is ready. A request is answered with the full state by Send, whatever Act
 * made of it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The day for which the levies are counted.</summary>
    public DateTime LevyDay { get; set; }
    public int Levies { get; set; }
    public int ForcedLevies { get; set; }
    /// <summary>When the officer is back with the tax; null while he isn't out.</summary>
    public DateTime? LevyEnd { get; set; }
    public bool TaxIsReady { get; set; }
}

public sealed partial class Game { public Levies Levies => The<Levies>(); }

/// <summary>Gold from the houses: some levies a day that take their time, and a forced one that takes rubies.</summary>
public sealed class Levies(Game game) : Feature(game)
{
    const int ADay = 3, ForcedADay = 1, Seconds = 600, ForcePrice = 50;

    /// <summary>The client can't reckon what it costs to hurry: it is told again whenever that changes.</summary>
    readonly Dictionary<ulong, int> toldPrices = [];

    public override void Register(Requests on) => on.On("CSLogic_Taxation", (player, request) =>
    {
        Act(player, (LevyAction)request.GetInt());
        Send(player);
    });

    /// <summary>
    /// Without it the first Settle would take the default date for a past day.
    /// </summary>
    public override void Create(Player player) => player.LevyDay = Game.Clock.Today;

    public override void Settle(Player player)
    {
        // Only the counts start anew. An officer who is out at midnight stays out, and tax that is
        // ready stays ready.
        if (player.LevyDay < Game.Clock.Today)
        {
            (player.LevyDay, player.Levies, player.ForcedLevies) = (Game.Clock.Today, 0, 0);
            Send(player);
        }
        if (player.LevyEnd is not { } end)
            return;
        player.LevyEnd = Game.Clock.EndOf(end, Seconds);
        if (end > Game.Clock.Now)
        {
            // Settle stays silent while the price is the one last told, and for players without a
            // session. A player who was never told counts as told 0.
            if (player.Session != null && toldPrices.GetValueOrDefault(player.Id) != HurryPrice(player))
                Send(player);
            return;
        }
        (player.LevyEnd, player.TaxIsReady) = (null, true);
        Send(player);
    }

    /// <summary>
    /// The order of the cases matters: during the third levy Levies is already 3, yet the state is
    /// Waiting, then Ready, and NoneLeft only after the tax is collected.
    /// </summary>
    public static LevyState StateOf(Player player) => player switch
    {
        { TaxIsReady: true } => LevyState.Ready,
        { LevyEnd: not null } => LevyState.Waiting,
        { Levies: < ADay } => LevyState.Possible,
        _ => LevyState.NoneLeft,
    };

    /// <summary>
    /// Reckoned when it is paid, not when the officer leaves, so buildings and bonuses gained
    /// meanwhile count.
    /// </summary>
    int Tax(Player player) => (int)Math.Round(Game.Effects.Sum(player, BuildingEffect.Tax) * Game.Bonuses.Factor(player, BuildingEffect.Tax));

    int HurryPrice(Player player) => RubinePrices.Time(Game.Clock.SecondsTo(player.LevyEnd));

    /// <summary>A tap that comes twice, or just after the wait has ended, does nothing: the new state answers it.</summary>
    void Act(Player player, LevyAction action)
    {
        switch (action, StateOf(player))
        {
            case (LevyAction.Start, LevyState.NoneLeft):
            // The condition belongs to Force alone; Start with none left gets the tip in any case.
            case (LevyAction.Force, _) when player.ForcedLevies >= ForcedADay:
                player.Tip("{今日次数已用完}");
                break;
            case (LevyAction.Start, LevyState.Possible):
                // Counted at the start, so a levy begun before midnight uses up the old day's
                // count even if it is collected on the new day.
                player.Levies++;
                player.LevyEnd = Game.Clock.Now.AddSeconds(Seconds);
                player.Tip("{税官已出发，回来后即可领取税金}");
                break;
            // The payment is made inside the condition, after action and state have matched. If it
            // fails, no case applies and nothing changes.
            case (LevyAction.Hurry, LevyState.Waiting) when Game.Treasury.PayRubine(player, HurryPrice(player)):
                (player.LevyEnd, player.TaxIsReady) = (null, true);
                break;
            case (LevyAction.Collect, LevyState.Ready):
                player.TaxIsReady = false;
                PayOut(player);
                break;
            // Possible in any state, and it leaves a running levy untouched.
            case (LevyAction.Force, _) when Game.Treasury.PayRubine(player, ForcePrice):
                player.ForcedLevies++;
                PayOut(player);
                break;
        }
    }

    void PayOut(Player player)
    {
        Game.Treasury.Gain(player, PropIds.Gold, Tax(player));
        player.Tip($"{{金币}} +{Tax(player):N0}");
        Game.Tasks.Did(player, "levy");
    }

    public void Send(Player player)
    {
        toldPrices[player.Id] = HurryPrice(player);
        var message = player.Message("SCLogic_Taxation");
        new Taxation(Tax(player), StateOf(player), player.ForcedLevies < ForcedADay, Game.Clock.SecondsTo(player.LevyEnd),
            ADay - player.Levies, ADay, ForcedADay - player.ForcedLevies, ForcedADay, HurryPrice(player), ForcePrice).Write(message);
        player.Send(message);
    }
}
