/*
 * Asks for the union's ranking and fills one row for each member in the answer. A member's
 * position in the message is their place, which TierOf turns into the number of a reward tier; the
 * rewards of that tier are then added to the row.
 */
namespace Marrowgate.Client;

/// <summary>Who did the most for the union, and what each place wins. It opens on top of a page, and has no page buttons.</summary>
public sealed class UnionMebRankPanel : UnionPanelBase<UnionMebRankPanel>
{
    Node template = null!;

    protected override void InitComponent(Node skinTrans)
    {
        template = skinTrans.Need("BackImg/Created/CreatedContent/UnionRankContent/MebList/Mask/MebListContent/MebItem");
        skinTrans.Need<Button>("BackImg/BackBtn").Clicked += OnClickBackBtn;
    }

    protected override void AddEventListener()
    {
        Listen("SCLogic_GetUnionRankBack", OnRanking);
        GameMgr.Ask("CSLogic_GetUnionRank");
    }

    /// <summary>
    /// The arms are tried from the left: places 2 and 3 give tier 2, 4 to 10 give 3, 11 to 30 give
    /// 4, and 31 gives null, which means no reward.
    /// </summary>
    static int? TierOf(int place) => place switch { 1 => 1, <= 3 => 2, <= 10 => 3, <= 30 => 4, _ => null };

    void OnRanking(ProtocolBytes message)
    {
        // The tiers precede the members in the message, so these two reads can't change places.
        var tiers = message.GetList(8, p => (Number: p.GetInt(), Rewards: p.GetProps()));
        var members = message.GetList(16, p => (Id: p.GetULong(), Name: p.GetString(), Value: p.GetInt()));
        ListPane.Refill(template, members.Index(), (row, entry) =>
        {
            int place = entry.Index + 1;
            ShowPlace(row, place);
            row.Need("Own").Active = entry.Item.Id == Player.Instance.UserId;
            row.Need<Text>("NameText").Content = Text.Literal(entry.Item.Name);
            row.Need<Text>("ValText").Content = $"{entry.Item.Value:N0}";
            // Where no tier matches, Find returns a default tuple whose Rewards is null, and the
            // loop runs over an empty list instead.
            foreach (var reward in tiers.Find(tier => tier.Number == TierOf(place)).Rewards ?? [])
                GameMgr.Instance.InitPropObj(row.Need("PropList/Viewport/Content"), reward, ShowCount: true);
        });
    }

    /// <summary>The first places wear their number on a medal.</summary>
    static void ShowPlace(Node row, int place)
    {
        row.Need<Text>("RankVal").Content = $"{place}";
        row.Need<Image>("Medal").Sprite = place <= LordView.Medals ? $"Prop/place.{place}" : null;
        // Places beyond the medals have no sprite, so the image is switched off as well.
        row.Need("Medal").Active = place <= LordView.Medals;
    }
}
