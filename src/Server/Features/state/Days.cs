namespace Marrowgate.Server;

/// <summary>
/// What can be had once a day is kept with the day on which it was last had. After a clock that was ahead has been set right, all of that would
/// stay away until that day is over: so the days that are kept are set right, too, before other features look at them.
/// </summary>
public sealed class Days(Game game) : Feature(game)
{
    /// <summary>In one.</summary>
    public const int Seconds = 24 * 3600;

    DateTime Yesterday => Game.Clock.Today.AddDays(-1);

    /// <summary>
    /// Tomorrow's counts for today, so that it neither begins anew at once nor is missing tomorrow. Of a day further ahead nobody knows when it was:
    /// it becomes yesterday.
    /// </summary>
    DateTime Passed(DateTime day) =>
        Game.Clock.IsAhead(day) ? Yesterday
        : day >= Game.Clock.Tomorrow ? Game.Clock.Today
        : day;

    DateTime? Passed(DateTime? day) => day is { } known ? Passed(known) : null;

    /// <summary>A screen that shows a day to come is told of today at once.</summary>
    DateTime? Shown(DateTime? day) => day >= Game.Clock.Tomorrow ? Yesterday : day;

    public override void SettleWorld() => Game.World.TransportedOn = Passed(Game.World.TransportedOn);

    public override void Settle(Player player)
    {
        player.FirstDay = Passed(player.FirstDay);
        player.TaskDay = Passed(player.TaskDay);
        player.EventRebelDay = Passed(player.EventRebelDay);
        player.LevyDay = Passed(player.LevyDay);
        player.TicketsFilledOn = Passed(player.TicketsFilledOn);
        player.SweptOn = Passed(player.SweptOn);
        player.CoinShop?.Day = Passed(player.CoinShop.Day);
        player.SoldOn = Passed(player.SoldOn);
        player.TransportsSentOn = Passed(player.TransportsSentOn);
        player.DonationDay = Passed(player.DonationDay);
        player.SignedInOn = Passed(player.SignedInOn);
        player.VipBoxDay = Passed(player.VipBoxDay);
        player.FreeBoxDay = Passed(player.FreeBoxDay);
        foreach (var count in (DayCount[])[player.Praised, player.ArenaChallenges, player.VipStoreBought, player.FriendStoreBought])
            count.Day = Passed(count.Day);
        foreach (var (offer, bought) in player.Purchases.Where(entry => entry.Value.Last >= Game.Clock.Tomorrow).ToList())
            player.Purchases[offer] = bought with { Last = Passed(bought.Last) };
        foreach (var card in player.MonthCards.Where(card => Game.Clock.IsAhead(card.PaidUpTo)))       // tomorrow is paid, and isn't paid again
            card.PaidUpTo = Yesterday;
        player.Pass?.Missions.RemoveAll(mission => Game.Clock.IsAhead(mission.Since));
        player.Pass?.Missions.ForEach(mission => mission.Since = Passed(mission.Since));
        player.EventScores.RemoveAll(score => Game.Clock.IsAhead(score.Start));

        // What an open screen shows of the day.
        player.ArenaShownOn = Shown(player.ArenaShownOn);
        player.EventShownOn = Shown(player.EventShownOn);
        player.VipPageDay = Shown(player.VipPageDay);
        player.FriendStoreDay = Shown(player.FriendStoreDay);
        player.ShopDay = Shown(player.ShopDay);
    }
}
