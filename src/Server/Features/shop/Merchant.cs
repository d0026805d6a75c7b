/*
 * Lets a merchant come and go at each player's trading post and sell lots drawn by chance. Settle
 * starts a visit when one is due and tells the client when his presence changes. The stock is
 * drawn only when the player first looks, by way of Send and AddStock, and again on each refresh.
 * The visit object holds his leaving time, the refreshes and the stock, so a new visit resets all
 * three. Here is the test for his presence that the requests go through.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed class MerchantVisit
{
    /// <summary>
    /// Kept after he has gone, as the next visit is reckoned from it.
    /// </summary>
    public DateTime LeavesAt { get; set; }
    public int Refreshes { get; set; }
    /// <summary>Empty until the player looks.</summary>
    public List<StageInfo> Stock { get; set; } = [];
}

public sealed partial class Player
{
    /// <summary>The present one, or the last.</summary>
    public MerchantVisit? MerchantVisit { get; set; }
    /// <summary>No id comes twice, so a late tap can't buy from a stock that the player hasn't seen.</summary>
    public int LastMerchantOffer { get; set; }
    /// <summary>What the client was last told.</summary>
    internal bool? SeesCoach;
}

/// <summary>The travelling merchant, who stays at the trading post for some hours and then is away for some.</summary>
public sealed class Merchant(Game game) : Feature(game)
{
    public static readonly TimeSpan Stay = TimeSpan.FromHours(4), Absence = TimeSpan.FromHours(2);
    const int InGroup = 4, MostRefreshes = 5, RefreshStep = 20;

    /// <summary>For each group: what he may bring, and how many in one lot at most.</summary>
    static readonly (int Prop, int Most)[][] Wares =
    [
        [(1020, 5), (1021, 2), (1027, 5), (1028, 2), (1034, 5), (1035, 2), (1041, 5), (1042, 2)],
        [(1201, 5), (1203, 3), (1205, 2), (1215, 4), (1217, 2), (1225, 4), (1227, 2), (1235, 4), (1237, 2), (1245, 4)],
        [(1002, 2), (1411, 1), (1412, 2), (1416, 5), (1431, 10), (1432, 5), (1501, 1), (1503, 1), (1505, 1), (1507, 1)],
    ];

    /// <summary>How much of each he takes in place of a ruby.</summary>
    static readonly (int Item, int ForRuby)[] Currencies = [(PropIds.Rubies, 1), (PropIds.Gold, 25), (PropIds.Food, 500), (PropIds.Wood, 500)];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetStageInfo", (player, _) => Send(player));
        on.On("CSLogic_StageBuyProp", (player, request) => Buy(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_FlushStageInfo", (player, request) => Refresh(player, request.GetInt()));
    }

    /// <summary>
    /// A missing visit compares as false, so null covers both no visit and one that is over. At
    /// LeavesAt itself he is already gone.
    /// </summary>
    MerchantVisit? Here(Player player) => player.MerchantVisit?.LeavesAt > Game.Clock.Now ? player.MerchantVisit : null;

    public override void Enter(Player player) => SendCoach(player);

    /// <summary>A lord who was away finds him just arrived.</summary>
    public override void Settle(Player player)
    {
        player.MerchantVisit?.LeavesAt = Game.Clock.EndOf(player.MerchantVisit.LeavesAt, (int)Stay.TotalSeconds);
        // If he left at 10:00, the next visit is due from 12:00 on. Without a trading post a due
        // visit waits until there is one.
        var isDue = player.MerchantVisit is not { } last || last.LeavesAt + Absence <= Game.Clock.Now;
        if (isDue && player.LevelOf(BuildTypeEnum.YiZhan) > 0)
            (player.MerchantVisit, player.Changed) = (new() { LeavesAt = Game.Clock.Now + Stay }, true);
        // True when the client was told the opposite of what holds now. A SeesCoach of null equals
        // neither value, so nothing is sent here before SendCoach has run once.
        if (player.SeesCoach == (Here(player) == null))
            SendCoach(player);
    }

    void SendCoach(Player player)
    {
        player.SeesCoach = Here(player) != null;
        player.Send("SCLogic_UpdateStagecoach", player.SeesCoach.Value ? 1 : 0);
    }

    // ---- the stock ----

    /// <summary>The first of a visit is free.</summary>
    static int RefreshPrice(MerchantVisit visit) => visit.Refreshes * RefreshStep;
    static int RefreshState(MerchantVisit visit) => RefreshPrice(visit) == 0 ? StoreRules.FreeRefresh : 0;

    /// <summary>
    /// Shuffling each group and taking the first four means that no entry comes twice in a group.
    /// Groups are numbered from 1 for the client, hence at + 1.
    /// </summary>
    void Restock(Player player, MerchantVisit visit) => visit.Stock =
    [
        .. Wares.SelectMany((wares, at) => wares.OrderBy(_ => Game.Luck.Next()).Take(InGroup).Select(ware => Lot(player, at + 1, ware.Prop, ware.Most))),
    ];

    StageInfo Lot(Player player, int group, int prop, int most)
    {
        // The draw starts at 0, so adding 1 gives a lot of 1 to most pieces.
        var (count, percentOff) = (Game.Luck.Next(most) + 1, Game.Luck.Next(2, 7) * 10);
        // Not food for food.
        var currencies = Array.FindAll(Currencies, currency => group != 1 || currency.Item != ResourcePacks.ResourceIn(prop));
        // Only the first group is filtered, and by one resource at most, so there are always
        // currencies left to draw from.
        var (item, forRuby) = currencies[Game.Luck.Next(currencies.Length)];
        // At a price of 8, 3 pieces for gold at 40 percent off cost 8 * 3 * 25 * 60 / 100 = 360.
        // The division comes last, so whole numbers lose a fraction only once.
        return new()
        {
            Id = ++player.LastMerchantOffer, type_Prop = group, PropId = prop, PropNum = count, Type_ = item, val = $"-{percentOff}%",
            BuyPrice = Game.Tables.PropInfoDic[prop].price * count * forRuby * (100 - percentOff) / 100,
        };
    }

    void Send(Player player)
    {
        var message = player.Message("SCLogic_GetStageInfo");
        var visit = Here(player);
        message.AddLong(Game.Clock.SecondsTo(visit?.LeavesAt));
        if (visit != null)
            AddStock(message, player, visit);
        player.Send(message);
        // Only while he is away after a visit does the client also get the time until he may
        // return.
        if (visit != null || player.MerchantVisit is not { } last)
            return;
        var next = player.Message("SCLogic_UntilTheNextRefresh");
        next.AddLong(Game.Clock.SecondsTo(last.LeavesAt + Absence));
        player.Send(next);
    }

    void AddStock(ProtocolBytes message, Player player, MerchantVisit visit)
    {
        // Drawn once and then kept, so looking again shows the same lots.
        if (visit.Stock.Count == 0)
            Restock(player, visit);
        message.AddInt(RefreshPrice(visit));
        message.AddString($"{{剩余刷新次数}}: {MostRefreshes - visit.Refreshes}/{MostRefreshes}");
        message.AddInts(RefreshState(visit), StageInfo.Groups);
        for (var group = 1; group <= StageInfo.Groups; group++)
        {
            var offers = visit.Stock.FindAll(offer => offer.type_Prop == group);
            message.AddInts(group, offers.Count);
            offers.ForEach(offer => offer.Write(message));
        }
    }

    /// <summary>Who still sees the free button is shown the price, and doesn't pay it.</summary>
    void Refresh(Player player, int seenState)
    {
        // If the state seen is out of date or he has left, nothing is drawn or paid and the page
        // is just sent again.
        if (Here(player) is { } visit && seenState == RefreshState(visit))
        {
            // The five refreshes of a visit cost 0, 20, 40, 60 and 80 rubies. The price must be
            // taken before Refreshes goes up.
            if (Refuses(player, visit.Refreshes < MostRefreshes ? null : "{刷新次数已用完}") || !Game.Treasury.PayRubine(player, RefreshPrice(visit)))
                return;
            visit.Refreshes++;
            Restock(player, visit);
        }
        Send(player);
    }

    // ---- buying ----

    void Buy(Player player, int group, int id)
    {
        var visit = Here(player);
        var offer = visit?.Stock.Find(other => (other.type_Prop, other.Id) == (group, id));
        // Each lot sells once: 1 - IsBuy leaves 1 when unsold, 0 when sold, and null when no lot
        // fits. Pay comes last, so a refused purchase costs nothing.
        if (Refuses(player, visit == null ? "{贸易站的行脚商人已经离开}" : Stores.Refusal(1, 1 - offer?.IsBuy)) || !Pay(player, offer!))
            return;
        offer!.IsBuy = 1;
        Game.Stores.HandOver(player, offer.PropId, offer.PropNum);
        player.Send("SCLogic_StageBuyProp", id);
    }

    bool Pay(Player player, StageInfo offer)
    {
        if (offer.Type_ == PropIds.Gold)
            return Game.Treasury.PayGold(player, offer.BuyPrice);
        if (offer.Type_ == PropIds.Rubies)
            return Game.Treasury.PayRubine(player, offer.BuyPrice);
        // Gold and rubies are dealt with above, so of the four currencies only food and wood get
        // here.
        var cost = offer.Type_ == PropIds.Food ? new Cost(offer.BuyPrice, 0, 0) : new Cost(0, offer.BuyPrice, 0);
        if (Refuses(player, player.Food < cost.Food || player.Wood < cost.Wood ? "{资源不足}" : null))
            return false;
        Game.Treasury.Take(player, cost);
        return true;
    }
}
