/*
 * Shows the store's things by page and buys the chosen one in the chosen number. The reply to
 * StoreReplies.Ask is to reach ShowStore, which refills the list and discards old rows; ShowPage
 * then builds a page's rows when it is first turned to. OnClickPropObj moves the selection and
 * fills the detail pane, both for a click and for the automatic choice after a page turn.
 * SelectPropId outlives a refill, so the same thing can be chosen again, whereas SelectPropObj
 * belongs to the rows and must be dropped with them.
 */
namespace Marrowgate.Client;

/// <summary>The prop store of the city: three pages of things, the chosen one, and how many of it to buy.</summary>
public sealed class ShopPanel : StorePanel<ShopPanel>
{
    /// <summary>Numbered like the types of their things.</summary>
    enum Page { Res = 1, Speed, Other }

    readonly List<PropInfo> ShopPropList = [];
    /// <summary>
    /// Pages whose rows exist for the current list; ShowStore empties it so that they are built
    /// anew.
    /// </summary>
    readonly HashSet<Page> built = [];
    Page shown = Page.Res;
    Node? SelectPropObj;
    int SelectPropId, BuyCost, BuyPropCount = 1;

    Node Content(Page page) => skin.Need($"{page}PropList/Mask/Content");

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        foreach (var page in Enum.GetValues<Page>())
            skin.Need<Button>($"Pages/{page}Button").Clicked += () => ShowPage(page);
        skin.Need<Button>("Detail/PlusBtn").Clicked += OnPlusBtn;
        skin.Need<Button>("Detail/SubBtn").Clicked += OnSubBtn;
        // While typing, only the cost follows. The number is written back once typing has
        // finished, else correcting the field would fight with the typist.
        skin.Need<Input>("Detail/BuyNumText").Changed += typed => ShowCost(CountIn(typed));
        skin.Need<Input>("Detail/BuyNumText").Finished += CountValueChanged;
        // Bound once for the whole pane: OnBuyPropBtn looks up the chosen thing and number at the
        // moment of the click.
        SetPrice(skin.Need("Detail"), 0, OnBuyPropBtn);
        WatchRubies();
        Listen("SCLogic_BuyStorePropBack", _ => UpdatePropCount());
        Watch("Prop_Event", _ => UpdatePropCount());
        // Registered before asking, so that closing the panel ends its interest in the reply.
        UntilClosed(() => StoreReplies.Leave(StoreKind.Props));
        StoreReplies.Ask(StoreKind.Props);
        MusicMgr.Instance.PlayOneShot("openpack", 1);
    }

    /// <summary>The prices go into the records of the items, so that all screens show them from now on.</summary>
    internal void ShowStore(ProtocolBytes proto)
    {
        ShopPropList.Clear();
        foreach (var (id, price) in proto.GetList(8, p => (p.GetInt(), p.GetInt())))
        {
            // An id without a record can't be shown and is passed over.
            if (Function.Instance.GetPropInfo(id) is not { } info)
                continue;
            info.price = price;
            ShopPropList.Add(info);
        }
        // Dropped before its row is destroyed, else the next selection would try to unmark a row
        // that is gone.
        SelectPropObj = null;
        foreach (var page in built)
            Content(page).DestroyRows();
        built.Clear();
        ShowPage(shown, chosen: Function.Instance.GetPropInfo(SelectPropId));
    }

    /// <param name="chosen">What was chosen when the store was last told.</param>
    void ShowPage(Page turnedTo, PropInfo? chosen = null)
    {
        shown = turnedTo;
        foreach (var page in Enum.GetValues<Page>())
        {
            var tab = skin.Need<Button>($"Pages/{page}Button");
            tab.Interactable = page != shown;
            tab.Node.Need("Select").Active = skin.Need($"{page}PropList").Active = page == shown;
        }
        var goods = ShopPropList.FindAll(info => info.type == (int)shown);
        // Add returns true only the first time, so turning back to a page doesn't double its rows.
        if (built.Add(shown))
            goods.ForEach(info => InstProp(info, shown));
        // With nothing to choose on this page, the detail pane is left as it was.
        if (ListPane.StillChosen(goods, chosen, info => info.id) is not { } next)
            return;
        // The number goes back to 1 only when a refill replaced the chosen thing by another. On a
        // plain page turn chosen is null, and the number stays.
        if (chosen is not null && chosen.id != next.id)
            SetCount(1);
        OnClickPropObj(Content(shown).Need($"{next.id}"), next);
    }

    /// <summary>
    /// A row is later found by the thing's id as its name, when ShowPage chooses it.
    /// </summary>
    void InstProp(PropInfo info, Page page)
    {
        var item = GameMgr.Instance.InitPropObj(Content(page), new(info.id, 0), false);
        item.Need<Button>("").Clicked += () => OnClickPropObj(item, info);
        AddBtnSizeEffct(item);
    }

    void OnClickPropObj(Node item, PropInfo info)
    {
        // The old mark goes first, so that choosing the same row again leaves it marked.
        SelectPropObj?.Need("Select").Active = false;
        item.Need("Select").Active = true;
        (SelectPropObj, SelectPropId, BuyCost) = (item, info.id, info.price);
        var detail = skin.Need("Detail");
        detail.Active = true;
        detail.Need<Button>("BuyBtn").ActsOn = info.id;
        detail.Need("PropPos").DestroyRows();
        ShowWare(detail, new(info.id, 0), showCount: false);
        detail.Need<Text>("Des").Content = info.des;
        // Taken from the field and not from BuyPropCount, so that the new price meets the number
        // that is on view.
        ShowCost(CountIn(skin.Need<Input>("Detail/BuyNumText").Content));
        UpdatePropCount();
    }

    /// <summary>Of the chosen thing, which need not be the one whose purchase is answered.</summary>
    void UpdatePropCount() => skin.Need<Text>("Detail/CountText").Content = $"{{拥有数量}}：{Player.Instance.CountOf(SelectPropId)}";

    /// <summary>
    /// Stops at the limit, and a larger number that was typed stays as it is. Going down is held at
    /// 1 by SetCount.
    /// </summary>
    void OnPlusBtn() => SetCount(BuyPropCount < StoreRules.MostAtOnce ? BuyPropCount + 1 : BuyPropCount);
    void OnSubBtn() => SetCount(BuyPropCount - 1);

    void CountValueChanged(string str) => SetCount(CountIn(str));
    /// <summary>
    /// Empty text, letters and numbers too large for an int count as 1, and so do "0" and "-3";
    /// "12" gives 12.
    /// </summary>
    static int CountIn(string typed) => int.TryParse(typed, out int count) ? Math.Max(1, count) : 1;

    /// <summary>
    /// The number, the field and the cost are set together here, so they agree after each step or
    /// finished entry.
    /// </summary>
    void SetCount(int count)
    {
        BuyPropCount = Math.Max(1, count);
        skin.Need<Input>("Detail/BuyNumText").Content = $"{BuyPropCount}";
        ShowCost(BuyPropCount);
    }

    /// <summary>Also of an amount that is still being typed: a click on the button buys that.</summary>
    void ShowCost(int count)
    {
        // Multiplied as long, because a typed number isn't capped: 2,000,000 pieces at 5,000 are
        // 10,000,000,000, more than an int holds.
        skin.Need<Text>("Detail/BuyBtn/Price/Cost").Content = $"{(long)count * BuyCost:N0}";
        skin.Need("Detail/TooMany").Active = count > StoreRules.MostAtOnce;
    }

    void OnBuyPropBtn()
    {
        // Above the limit nothing is sent; the TooMany mark already says why.
        if (BuyPropCount <= StoreRules.MostAtOnce)
            GameMgr.Ask("CSLogic_BuyStoreProp", SelectPropId, BuyPropCount);
    }
}
