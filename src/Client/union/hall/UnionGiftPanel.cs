/*
 * Lists a member's gifts under two tabs, from which they can be claimed or deleted, singly or
 * together. OnShowing wires the page and asks for the list; OnList rebuilds all rows, and
 * OnClaimed and OnDeleted then apply the server's later answers. giftDatas holds the gifts and
 * giftsDic their rows, both by GiftId, so a gift must leave both through Remove. One countdown
 * serves all rows and drops unclaimed gifts that run out. Each change ends in ShowCounts, which
 * also tells UnionMainPanel how many are unclaimed.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The gifts of a member, normal and rare ones, until they expire.</summary>
public sealed class UnionGiftPanel : PanelBase<UnionGiftPanel>, ICloseUnionPanel
{
    const int HelpText = 23;

    sealed record Tab(int Type, string Button, string Content, string Empty, string Box);

    static readonly Tab Normal = new(GiftData.Normal, "NormalBtn", "GiftContent0", "NoNormal", "TaskPanel/off5");
    static readonly Tab Rare = new(GiftData.Rare, "RareBtn", "GiftContent1", "NoRare", "VIPPanel/Gold_off");
    static readonly Tab[] Tabs = [Normal, Rare];

    readonly Dictionary<int, GiftData> giftDatas = [];
    readonly Dictionary<int, Node> giftsDic = [];
    int ShowType = GiftData.Normal;
    /// <summary>
    /// Set by the first list. Later lists leave the player on the tab that is open.
    /// </summary>
    bool isTold;
    Node page = null!;

    Node ContentOf(Tab tab) => page.Need($"GiftList/Mask/{tab.Content}");

    public override void OnShowing()
    {
        page = skin.Need("BackImg");
        page.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        page.Need<Button>("BackBtn").Clicked += ClosePanel;
        foreach (var tab in Tabs)
            page.Need<Button>(tab.Button).Clicked += () => TurnTo(tab);
        // ShowType is read when the button is pressed, so the request concerns the tab that is
        // open then.
        page.Need<Button>("DelAllBtn").Clicked += () => GameMgr.Ask("CSLogic_UnionGiftDelete", ShowType);
        page.Need<Button>("GetAllBtn").Clicked += () =>
        {
            if (giftsDic.Count > 0)
                GameMgr.Ask("CSLogic_UnionGiftReceiveALL", ShowType);
        };
        // The listeners stand before the request goes out, so that its answer finds them.
        Listen("SCLogic_GetUnionGiftPanelInfo", OnList);
        Listen("SCLogic_UnionGiftReceive", OnClaimed);
        Listen("SCLogic_UnionGiftDelete", OnDeleted);
        GameMgr.Ask("CSLogic_GetUnionGiftPanelInfo");
    }

    public override void OnClosing() => GameMgr.Ask("CSLogic_UnionGiftPanelClose");
    public void CloseUnionPanel() => ClosePanel();

    // ---- the lists ----

    void OnList(ProtocolBytes message)
    {
        // The keys are copied first because Remove changes the dictionary that is being walked.
        giftDatas.Keys.ToList().ForEach(Remove);
        foreach (var gift in message.GetList(40, GiftData.Read))
            giftDatas[gift.GiftId] = gift;
        // Rows are sorted by state and, within a state, by time left: a gift with 60 left stands
        // above one with 300.
        foreach (var tab in Tabs)
            foreach (var gift in giftDatas.Values.Where(gift => gift.GiftType == tab.Type).OrderBy(gift => (gift.GiftState, gift.GiftTickTime)))
                AddRow(tab, gift);
        bool Has(Tab tab) => giftDatas.Values.Any(gift => gift.GiftType == tab.Type);
        // The rare tab opens first only when there are rare gifts and no normal ones; with
        // neither, the normal tab opens.
        if (!isTold)
            TurnTo(Has(Rare) && !Has(Normal) ? Rare : Normal);
        isTold = true;
        Run(CountDown(), nameof(CountDown));
        // This must precede ShowCounts. SetGifts lights the hall's dot for a set bit as well, so
        // with no unclaimed gifts the old bit would still light it.
        UnionMainPanel.instance?.SeeGifts();
        ShowCounts();
    }

    void TurnTo(Tab chosen)
    {
        ShowType = chosen.Type;
        foreach (var tab in Tabs)
        {
            page.Need<Button>(tab.Button).Interactable = tab != chosen;
            page.Need($"{tab.Button}/FoucsImg").Active = page.Need(tab.Empty).Active = ContentOf(tab).Active = tab == chosen;
        }
        var list = page.Need<Scroll>("GiftList");
        list.Content = ContentOf(chosen);
        list.Offset = Vector2.Zero;
    }

    void AddRow(Tab tab, GiftData gift)
    {
        // Both tabs copy the one template, which lies in the content of the normal tab; the copy
        // goes into the gift's own tab.
        var row = giftsDic[gift.GiftId] = ContentOf(Normal).Need("Gift").Copy(ContentOf(tab));
        (row.Name, row.Active) = ($"{gift.GiftId}", true);
        row.Need<Text>("TitleText").Content = gift.GiftContent;
        row.Need<Image>("Box").Sprite = tab.Box;
        row.Need<Button>("GetBtn").Clicked += () => GameMgr.Ask("CSLogic_UnionGiftReceive", gift.GiftId);
        if (gift.GiftState != GiftData.Unclaimed)
            ShowClaimed(row, gift);
    }

    static void ShowClaimed(Node row, GiftData gift)
    {
        row.Need("HavingImg").Active = true;
        row.Need("GetBtn").Active = row.Need("Box").Active = false;
        row.Need<Text>("TickTimeText").Content = "{已领取}";
        // Emptied before it is filled, so that a second call for the same row does not show the
        // prop twice.
        row.Need("Prop").DestroyRows();
        GameMgr.Instance.InitPropObj(row.Need("Prop"), gift.toProp(), ShowCount: true);
    }

    void Remove(int id)
    {
        giftDatas.Remove(id);
        // A gift whose type belongs to no tab has data but no row, hence the check.
        if (giftsDic.Remove(id, out var row))
            row.Destroy();
    }

    /// <summary>One for all rows. It runs as long as the gift that lasts longest.</summary>
    IEnumerator<Wait> CountDown()
    {
        // The appended 0 keeps Max from throwing on an empty list.
        long longest = giftDatas.Values.Select(gift => gift.GiftTickTime).Append(0).Max();
        return Countdown.ToZero(longest, left => ShowTimes(longest - left));
    }

    /// <summary>
    /// Times are not lowered in the gifts; they are compared with the time since the list came.
    /// With gifts of 100 and 40, at 60 left passed is 40: the first shows 60, and the second, no
    /// longer above 40, is removed.
    /// </summary>
    void ShowTimes(long passed)
    {
        // Copied, since Remove takes gifts out of giftDatas during the loop.
        foreach (var gift in giftDatas.Values.Where(gift => gift.GiftState == GiftData.Unclaimed).ToList())
        {
            if (gift.GiftTickTime > passed)
            {
                giftsDic.GetValueOrDefault(gift.GiftId)?.Need<Text>("TickTimeText").Content = "{剩余时间}:" + Function.Instance.GetTimeTick(gift.GiftTickTime - passed);
                continue;
            }
            Remove(gift.GiftId);
            ShowCounts();
        }
    }

    /// <summary>The dots on the tabs, and the one in the hall.</summary>
    void ShowCounts()
    {
        var unclaimed = giftDatas.Values.Where(gift => gift.GiftState == GiftData.Unclaimed).ToList();
        foreach (var tab in Tabs)
            page.Need($"{tab.Button}/RedTip").Active = unclaimed.Exists(gift => gift.GiftType == tab.Type);
        UnionMainPanel.instance?.SetGifts(unclaimed.Count);
    }

    // ---- the answers ----

    void OnClaimed(ProtocolBytes message)
    {
        foreach (var (id, state, item, count) in message.GetList(16, () => (message.GetInt(), message.GetInt(), message.GetInt(), message.GetInt())))
        {
            // The answer may name a gift that has meanwhile run out and been removed.
            if (!giftDatas.TryGetValue(id, out var gift))
                continue;
            (gift.GiftState, gift.GetPropId, gift.GetPropCount) = (state, item, count);
            // The data takes on whatever state was sent, but only a claimed gift that has a row
            // changes its look.
            if (state != GiftData.Claimed || !giftsDic.TryGetValue(id, out var row))
                continue;
            ShowClaimed(row, gift);
            // Moves the row to the end of its list, behind those still to be claimed.
            row.Index = row.Parent!.Children.Count - 1;
        }
        ShowCounts();
    }

    void OnDeleted(ProtocolBytes message)
    {
        // Ids that are not in the list do no harm, as Remove ignores them.
        message.GetIds().ForEach(Remove);
        ShowCounts();
    }
}
