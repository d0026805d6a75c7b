/*
 * Reads the VIP levels and the offers for sale, and looks offers up by kind, type and id. A VIP
 * row fills two dictionaries under the same level, one with bonuses and one with free rewards.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    /// <summary>How many VIP levels there are.</summary>
    public int MaxVip => VipBuffDic.Count;

    /// <summary>
    /// Gives the first offer that matches all three numbers, or null.
    /// </summary>
    public PayInfo? Offer(int gift_type, int type, int id) => PayList.Find(offer => (offer.gift_type, offer.type, offer.Id) == (gift_type, type, id));
    public PayInfo? Offer(OfferKey key) => Offer(key.GiftType, key.Type, key.Id);
    public List<PayInfo> OffersOf(int kind) => PayList.FindAll(offer => offer.gift_type == kind);

    void ReadVIPBuffAndGiftXml(TableRow row)
    {
        var level = row.StrictInt(0);
        var names = ListCell.Parts(row.Text(1));
        var values = ListCell.Parts(row.Text(2));
        var ids = ListCell.Parts(row.Text(3));
        // Names, values and ids belong together by position, so a shorter list would break the
        // indexing below. Surplus values or ids are ignored.
        if (values.Length < names.Length || ids.Length < names.Length)
            throw new FormatException($"{names.Length} bonuses, but {values.Length} values and {ids.Length} ids");

        Add(VipBuffDic, level, [.. names.Select((name, i) => new VIPBuff { Name = name, Num = values[i], Id = Strict.Int(ids[i]) })]);
        Add(VipFreeRewardDic, level, ListCell.Props(row.Text(5)));
    }

    void ReadPayXml(TableRow row)
    {
        var offer = new PayInfo
        {
            gift_type = row.Int(0),
            type = row.Int(1),
            Id = row.Int(2),
            Name = row.Text(3),
            Price = row.Int(4),
            Limit = row.Int(5),
            refresh_type = row.Int(7),
            value = row.Int(8),
        };
        // "0" means an offer without items. A repeated item keeps its first count and is noted in
        // Repeats: "5_1+5_3" gives 1 of item 5.
        if (row.Text(6) != "0")
            foreach (var (id, count) in ListCell.Pairs(row.Text(6)))
                if (!offer.PropDic.TryAdd(Lenient.Int(id), Lenient.Int(count)))
                    Repeats.Add($"重复propId = {Lenient.Int(id)}");
        PayList.Add(offer);
    }
}
