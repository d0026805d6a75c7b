/*
 * Runs the shop in two views, buying and restocking, each a View with its own lines, points and
 * order to send. The server's answer fills both, and ShowView then rebuilds the shelf and settles
 * which line is chosen. Choose and Renew update the details, SetAmount the quantity, and
 * OnClickBuyBtn hands both to the order of the view shown. Answers to either order end in
 * SetStock, which keeps the stock equal in both views. propObjs holds the widgets of the view on
 * screen only.
 */
namespace Marrowgate.Client;

/// <summary>The union's shop: members buy with their own points, officers restock with the union's.</summary>
public sealed class UnionShopPanel : PanelBase<UnionShopPanel>, ICloseUnionPanel
{
    const int HelpText = 24;

    /// <summary>Buying or restocking: each has its own lines, and its own points to pay with.</summary>
    sealed class View(string tab, string label, string icon, Action<int, int> order)
    {
        public readonly string Tab = tab, Label = label, Icon = "UnionPanel/UnionShopPanel/" + icon;
        public readonly Action<int, int> Order = order;
        public List<ShowPropMsg> Lines = [];
        public long Points;

        /// <summary>
        /// Null when the view has no line for the item, for instance after it sold out in the shop.
        /// </summary>
        public ShowPropMsg? LineOf(int item) => Lines.Find(line => line.propId == item);
    }

    readonly View buying = new("ShopBtn", "{购买}", "LightDollerIcon", RequestBuyUnionProp);
    readonly View restocking = new("AddItemBtn", "{补货}", "LightUnionDollerIcon", RequestAddUnionProp);
    readonly Dictionary<int, Node> propObjs = [];
    View shown = null!;
    ShowPropMsg? chosen;
    /// <summary>
    /// The amount lies between 0 and UnionRules.MostInOnePurchase. It becomes 0 only by typing, and
    /// then nothing can be ordered.
    /// </summary>
    int amount = 1, MyUnionMebLv = UnionRanks.Lowest;
    Node page = null!, detail = null!, controls = null!;
    Input BuyCountInput = null!;

    bool isOpenShop => shown == buying;

    public override void OnShowing()
    {
        // Must be set before an answer or a click can reach the methods that read shown.
        shown = buying;
        page = skin.Need("BackImg");
        detail = page.Need("Detail");
        controls = detail.Need("BuyItemCmd");
        BuyCountInput = controls.Need<Input>("BuyCountInput");
        page.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        page.Need<Button>("BackBtn").Clicked += ClosePanel;
        page.Need<Button>(buying.Tab).Clicked += OnClickShopBtn;
        page.Need<Button>(restocking.Tab).Clicked += OnClickAddItemBtn;
        controls.Need<Button>("CutBtn").Clicked += OnClickCutBtn;
        controls.Need<Button>("AddBtn").Clicked += OnCliclAddBtn;
        controls.Need<Button>("BuyBtn").Clicked += OnClickBuyBtn;
        BuyCountInput.Changed += OnCountInputValueChange;
        Listen("SCLogic_GetUnionStoreInfoBack", OnReciveUnionShopInfo);
        Listen("SCLogic_AddUnionStorePropBack", OnAddUnionStorePropBack);
        Listen("SCLogic_UnionStoreBuyPropBack", OnReciveBuyPropBack);
        RequestUnionShop();
    }

    public void CloseUnionPanel() => ClosePanel();

    static void RequestUnionShop() => GameMgr.Ask("CSLogic_GetUnionStoreInfo");

    void OnReciveUnionShopInfo(ProtocolBytes msg)
    {
        // The reads follow the message: the member's points, the union's points, the rank, then
        // the lines for buying and those for restocking. The tuple below keeps that order because
        // its parts are evaluated from left to right.
        buying.Points = msg.GetLong();
        restocking.Points = msg.GetLong();
        MyUnionMebLv = msg.GetInt();
        (buying.Lines, restocking.Lines) = (msg.GetList(12, ShowPropMsg.Read), msg.GetList(12, ShowPropMsg.Read));
        // A rank below UnionRights.Restock loses the tab and is put back into the buying view.
        bool mayRestock = page.Need(restocking.Tab).Active = MyUnionMebLv >= UnionRights.Restock;
        // Passing the old choice lets a fresh answer keep the selection and the amount.
        ShowView(mayRestock ? shown : buying, chosen);
    }

    // ---- the two views ----

    void OnClickShopBtn() => TurnTo(buying);
    void OnClickAddItemBtn() => TurnTo(restocking);

    /// <summary>
    /// Without an earlier choice ShowView ends in Choose, so a change of tab starts again with an
    /// amount of 1.
    /// </summary>
    void TurnTo(View view) => ShowView(view, null);

    /// <param name="before">What was chosen in it when it was last told.</param>
    void ShowView(View view, ShowPropMsg? before)
    {
        // Comes first, since isOpenShop compares this field and the lines below depend on it.
        shown = view;
        page.Need($"{buying.Tab}/Select").Active = isOpenShop;
        page.Need($"{restocking.Tab}/Select").Active = !isOpenShop;
        // A view without lines hides the controls and shows CanNotAdd in their place.
        controls.Active = view.Lines.Count > 0;
        detail.Need("CanNotAdd").Active = !controls.Active;
        controls.Need<Text>("BuyBtn/Label").Content = view.Label;
        page.Need<Image>("Doller/Icon").Sprite = controls.Need<Image>("BuyBtn/Icon").Sprite = view.Icon;
        page.Need<Text>("Doller/Name").Content = isOpenShop ? "{贡献}" : "{联盟积分}";
        page.Need("Doller").Active = true;

        var shelf = page.Need("ItemList/Mask/Content");
        shelf.DestroyRows();
        // The widgets were just destroyed, so their entries must go too, or SetStock would find a
        // widget that no longer exists.
        propObjs.Clear();
        foreach (var line in view.Lines)
        {
            var widget = propObjs[line.propId] = GameMgr.Instance.InitPropObj(shelf, line.ToProp(), ShowCount: isOpenShop);
            AddBtnSizeEffct(widget);
            widget.Need<Button>("").Clicked += () =>
            {
                ListPane.Mark(widget, "Select");
                Choose(line);
            };
        }
        // The result may be null or another line than before, so both cases are handled below.
        var next = ListPane.StillChosen(view.Lines, before, line => line.propId);
        if (next is not null)
            ListPane.Mark(propObjs[next.propId], "Select");
        // The same item keeps the typed amount through Renew. Another item, none, or no earlier
        // choice goes through Choose, which resets the amount to 1.
        if (next is not null && next.propId == before?.propId)
            Renew(next);
        else
            Choose(next);
    }

    /// <summary>The chosen thing has another stock or price. An amount that is just being typed stays as it is.</summary>
    void Renew(ShowPropMsg line)
    {
        chosen = line;
        // Only buying is limited by the stock: an amount of 5 with 3 in stock becomes 3, and with
        // 0 in stock becomes 1. A typed 0 is not raised.
        if (isOpenShop && amount > Math.Max(1, line.propCount))
            SetAmount(Math.Max(1, line.propCount));
        // Needed even after SetAmount was skipped, because the price may have changed while the
        // amount did not.
        ShowCost();
        ShowNumbers();
    }

    void Choose(ShowPropMsg? line)
    {
        // A null line empties the details: no item, no texts and no cost. The button then acts on
        // 0.
        chosen = line;
        controls.Need<Button>("BuyBtn").ActsOn = line?.propId ?? 0;
        // Null as well when the item has no prop info; name and description are then blank,
        // although the line stays chosen.
        var info = line is null ? null : Function.Instance.GetPropInfo(line.propId);
        detail.Need("Item").DestroyRows();
        if (info is not null)
            GameMgr.Instance.InitPropObj(detail.Need("Item"), line!.ToProp(), ShowCount: false);
        detail.Need<Text>("ItemTypeText").Content = info?.name ?? "";
        detail.Need<Text>("Description/Mask/Text").Content = info?.des ?? "";
        SetAmount(1);
        ShowNumbers();
    }

    void ShowNumbers()
    {
        page.Need<Text>("Doller/UnionUserDollerCountText").Content = Function.ConverToW(shown.Points);
        // Judged by the lines of the view shown, so it can differ from one tab to the other.
        page.Need("NeedsRestocking").Active = shown.Lines.Count == 0;
        controls.Need<Text>("HavingCountText").Content = chosen is null ? "" : $"{{库存数}}:{chosen.propCount}";
    }

    // ---- the amount ----

    void OnClickCutBtn() => Step(-1);
    void OnCliclAddBtn() => Step(1);

    void Step(int by)
    {
        // A step that would leave the range is ignored. At 1 the minus does nothing, and from a
        // typed 0 the plus leads to 1.
        if (amount + by is >= 1 and <= UnionRules.MostInOnePurchase)
            SetAmount(amount + by);
    }

    /// <summary>An empty field keeps the amount, and a typed 0 stays in it.</summary>
    void OnCountInputValueChange(string str)
    {
        // Text that is not a number leaves the amount as it was. A number is brought into range,
        // so -5 becomes 0.
        if (int.TryParse(str, out int typed))
            amount = Math.Clamp(typed, 0, UnionRules.MostInOnePurchase);
        // Writes the accepted amount back, so "007" turns into "7" and "abc" into the last amount.
        // Empty text and 0 are left alone, or the player could not clear the field to type anew.
        if (amount > 0 && str != "")
            SetAmount(amount);
    }

    void SetAmount(int count)
    {
        amount = count;
        // This method also runs from the field's own Changed event, so it writes only when the
        // text really differs.
        if (BuyCountInput.Content != $"{count}")
            BuyCountInput.Content = $"{count}";
        ShowCost();
    }

    /// <summary>
    /// The cast makes the multiplication run in long: 100,000 pieces at 50,000 give 5,000,000,000,
    /// which an int cannot hold.
    /// </summary>
    void ShowCost() =>
        controls.Need<Text>("BuyBtn/CostDollerCountText").Content = chosen is null ? "" : $"{(long)amount * chosen.propPrice:N0}";

    // ---- buying and restocking ----

    static void RequestBuyUnionProp(int propId, int _buyCount) => GameMgr.Ask("CSLogic_UnionStoreBuyProp", propId, _buyCount);
    static void RequestAddUnionProp(int propId, int addCount) => GameMgr.Ask("CSLogic_AddUnionStoreProp", propId, addCount);

    void OnClickBuyBtn()
    {
        // Nothing is sent without a chosen item or with a typed 0. Points and stock change only
        // when the answer arrives.
        if (chosen is not null && amount > 0)
            shown.Order(chosen.propId, amount);
    }

    void OnReciveBuyPropBack(ProtocolBytes msg)
    {
        buying.Points = msg.GetLong();
        // The item is read before the stock, as arguments are evaluated from left to right.
        SetStock(msg.GetInt(), msg.GetInt());
    }

    void OnAddUnionStorePropBack(ProtocolBytes msg)
    {
        restocking.Points = msg.GetLong();
        var stocked = ShowPropMsg.Read(msg);
        // An item already on sale takes over the new price; one that was sold out or never sold
        // gets a new line. Its stock is then set by SetStock, in both views.
        if (buying.LineOf(stocked.propId) is { } line)
            line.propPrice = stocked.propPrice;
        else
            buying.Lines.Add(stocked);
        SetStock(stocked.propId, stocked.propCount);
        MusicMgr.Instance.PlayOneShot("getres", 1);
    }

    /// <summary>What is sold out leaves the shelf, but stays chosen.</summary>
    void SetStock(int item, int stock)
    {
        // Either view may lack the item, and then its assignment is skipped. This happens before
        // the removal below, so a chosen line that leaves the list still carries the new stock for
        // ShowNumbers.
        buying.LineOf(item)?.propCount = stock;
        restocking.LineOf(item)?.propCount = stock;
        // Only the buying view drops the item. In the restocking view it remains with a stock of 0
        // and can be ordered again.
        if (stock < 1)
            buying.Lines.RemoveAll(line => line.propId == item);
        // Widgets show a count only in the buying view, so the shelf of the restocking view needs
        // no change.
        if (isOpenShop && propObjs.TryGetValue(item, out var widget))
        {
            widget.Need<Text>("Count").Content = $"{stock:N0}";
            if (stock < 1 && propObjs.Remove(item))
                widget.Destroy();
        }
        // Shows the points that the callers have just stored, together with the stock of the
        // chosen line.
        ShowNumbers();
    }
}
