/*
 * Pays rubies in rows, each tied to a level of the city hall, to those who bought the fund.
 * Whether it was bought is read from the purchases and only the claimed rows are stored on the
 * player, so StateOf can judge a row at any time. Sold and Claim both finish by sending the states
 * of all rows.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<int> FundRowsClaimed { get; set; } = [];
}

public sealed partial class Game { public GrowthFund GrowthFund => The<GrowthFund>(); }

/// <summary>Bought once, it pays rubies as the city hall rises; also for the levels that were reached before.</summary>
public sealed class GrowthFund(Game game) : Feature(game), IShop
{
    const int Claimable = 0, Claimed = 1, NotReached = 2;

    sealed record Row(int Id, int HallLevel, int Rubies);

    /// <summary>
    /// The ids are stored in FundRowsClaimed, so a changed id would make a claimed row claimable
    /// again.
    /// </summary>
    static readonly Row[] Rows =
    [
        new(1, 2, 200), new(2, 4, 300), new(3, 6, 400), new(4, 8, 500), new(5, 10, 600),
        new(6, 12, 800), new(7, 14, 1000), new(8, 17, 1200), new(9, 20, 1500),
    ];

    PayInfo? Fund => Game.Tables.Offer(OfferKinds.Fund, 1, 1);

    public override void Register(Requests on) => on.On("CSLogic_RecvGrowthFund", (player, request) => Claim(player, request.GetInt()));

    /// <summary>
    /// Without the fund in the table nobody counts as a buyer, and unclaimed rows are NotReached.
    /// </summary>
    bool IsBought(Player player) => Fund is { } fund && Game.Purchases.Count(player, fund) > 0;

    /// <summary>
    /// A claim is looked up first, so a claimed row stays Claimed whatever the level or purchase
    /// says.
    /// </summary>
    int StateOf(Player player, Row row) =>
        player.FundRowsClaimed.Contains(row.Id) ? Claimed : player.HallLevel >= row.HallLevel && IsBought(player) ? Claimable : NotReached;

    public bool HasNews(Player player) => IsBought(player) && Rows.Any(row => StateOf(player, row) == Claimable);

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type != OfferKinds.Fund)
            return;
        player.Send("SCLogic_GrowthBuyBack", 1);
        SendStates(player);
    }

    void Claim(Player player, int id)
    {
        var row = Array.Find(Rows, row => row.Id == id);
        // An unknown id is refused as not reached, so row isn't null below.
        if (Refuses(player, (row == null ? NotReached : StateOf(player, row)) switch { Claimed => "{已领取}", NotReached => "{未达成}", _ => null }))
            return;
        player.FundRowsClaimed.Add(id);
        Game.Props.Give(player, [new(PropIds.Rubies, row!.Rubies)]);
        SendStates(player);
    }

    /// <summary>
    /// One flat list: the number of rows, then id and state in turn, as in 9, 1, state, 2, state.
    /// </summary>
    public void SendStates(Player player) =>
        player.Send("SCLogic_RecvGrowthFund", [Rows.Length, .. Rows.SelectMany(row => new[] { row.Id, StateOf(player, row) })]);

    public void SendPage(Player player)
    {
        if (Fund is not { } fund)
            return;
        var message = player.Message("SCLogic_GrowthFund");
        fund.Key.Write(message);
        message.AddInts(fund.Price, IsBought(player) ? 1 : 0);
        message.AddList(Rows, row =>
        {
            message.AddInt(row.Id);
            message.AddString($"{{市政厅}} {{等级}}{row.HallLevel}");
            message.AddString($"{row.Rubies:N0} {{红宝石}}");
            message.AddInt(StateOf(player, row));
        });
        player.Send(message);
    }
}
