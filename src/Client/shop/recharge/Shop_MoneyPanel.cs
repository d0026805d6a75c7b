/*
 * Wires the recharge shop together and switches between its eight pages. Init takes the page to
 * open on; OnShowing binds the buttons, shows that page, registers a handler for each server
 * message and then asks for the shop's data, which comes back through those handlers. BtnChangeBtn
 * is the way into a page, both on opening and on a tab click. Page numbers run from 1, while the
 * table of pages is indexed from 0.
 */
namespace Marrowgate.Client;

/// <summary>The recharge shop: its tabs and its opening. Each page has a file, and changes only when the server says so.</summary>
public sealed partial class Shop_MoneyPanel : OfferPanel<Shop_MoneyPanel>
{
    /// <summary>
    /// Also indexes into Pages, less one: Pass is 8 and finds the eighth entry. A page that is
    /// added or moved must change in both places.
    /// </summary>
    const int RubyPacks = 1, Fund = 2, FirstCharge = 3, MonthCards = 4, DailyGifts = 5, TotalCharge = 6, GiftPacks = 7, Pass = 8;

    /// <summary>In the order of their numbers.</summary>
    static readonly (string Tab, string Page)[] Pages =
    [
        ("SJSCBtn", "SJSCPage"), ("CZJJBtn", "CZJJPage"), ("SCLBBtn", "SCLBPage"), ("CardBtn", "CardPage"),
        ("DayGift", "DayGiftPage"), ("ActiveBtn", "ActivePage"), ("GiftBtn", "GiftPage"), ("CZDMXBtn", "CZDMXPage"),
    ];

    /// <summary>Rubies fly to it while the shop is open.</summary>
    public Node? RubineIcon;
    /// <summary>The page that the shop was opened on.</summary>
    int PageVal;

    Node TabOf(int page) => skin.Need($"Tabs/{Pages[page - 1].Tab}");
    Node PageOf(int page) => skin.Need(Pages[page - 1].Page);
    Node DotOf(int page) => TabOf(page).Need("RedTip");

    /// <summary>
    /// The first argument must be a page number as an int; the cast throws on another type.
    /// </summary>
    public override void Init(params object[] args)
    {
        base.Init(args);
        PageVal = (int)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        RubineIcon = skin.Need("Rubies/RubineIcon");
        UpdateMyRubine();
        foreach (int page in Enumerable.Range(1, Pages.Length))
            TabOf(page).Need<Button>("").Clicked += () => BtnChangeBtn(page);
        AddPageBaseEvent();
        BindPass();
        BtnChangeBtn(PageVal);

        Listen("SCLogic_GetFirstchargeInfo", OnFirstChargeInfo);
        Listen("SCLogic_RecvFirstChargeReward", OnFirstChargeClaimed);
        Listen("SCLogic_RubineInfo", OnRubyPacks);
        Listen("SCLogic_GrowthFund", OnFund);
        Listen("SCLogic_GrowthBuyBack", OnFundBought);
        Listen("SCLogic_RecvGrowthFund", OnFundStates);
        Listen("SCLogic_CardInfoBack", OnMonthCards);
        Listen("SCLogic_DayGiftBack", OnDailyGifts);
        Listen("SCLogic_GetLCActiveAwardBack", OnTierClaimed);
        Listen("SCLogic_GiftInfoBack", OnGiftPacks);
        Listen("SCLogic_RedTipInfoBack", OnDots);
        Listen("SCLogic_AdventuresCityLordBtn", OnPassTab);
        Listen("SCLogic_GetFeatInfo", OnPass);
        Listen("SCLogic_FeatRecvReward", OnRewardsClaimed);
        Listen("SCLogic_FeatBuyExp", OnExperience);
        Listen("SCLogic_FeatUpGrade", OnUpgradeOffer);
        Listen("SCLogic_AdventuresUpGrade", OnUpgraded);
        Listen("SCLogic_FeatRecvTask", OnMissionClaimed);
        // Asked only after the handlers are registered, so that the answers find them.
        ShopMoneyInfo();
    }

    /// <summary>
    /// Passes dots that weren't looked at on to the main panel's button. It only lights that dot
    /// and doesn't put it out; without a main panel nothing happens.
    /// </summary>
    public override void OnClosing()
    {
        if (DotOf(GiftPacks).Active || DotOf(DailyGifts).Active || DotOf(Fund).Active)
            MainPanel.instance?.ActiveBtn.Need("RedTip").Active = true;
    }

    static void ShopMoneyInfo() => GameMgr.Ask("CSLogic_ShopMoneyInfo");

    public void UpdateMyRubine() => skin.Need<Text>("Rubies/Text").Content = $"{Player.Instance.Rubine:N0}";

    /// <summary>
    /// One comparison drives both the page and its tab's mark, so exactly one pair is on for a
    /// number from 1 to 8.
    /// </summary>
    public void BtnChangeBtn(int val)
    {
        for (int page = 1; page <= Pages.Length; page++)
            PageOf(page).Active = TabOf(page).Need("Select").Active = page == val;
        // Looking at a page puts its dot out. These are the four pages whose dots OnDots sets.
        if (val is Fund or DailyGifts or GiftPacks or Pass)
            DotOf(val).Active = false;
        if (val == FirstCharge)
            Speak();
        if (val != Pass)
            return;
        // Each turn to the pass starts on its rewards, whichever view was left. Its data is asked
        // for here, on the first visit, and not when the shop opens.
        ChangeCZDMXPage(RewardView);
        AdventuresCityLordInfo();
    }

    void OnDots(ProtocolBytes proto)
    {
        // The order of the pages here is the order of the flags in the message, not that of the
        // tabs.
        foreach (int page in (int[])[GiftPacks, DailyGifts, Fund, Pass])
            DotOf(page).Active = proto.GetInt() == 1;
    }

    /// <summary>
    /// Hides or shows only the tab; a pass page that is already open stays.
    /// </summary>
    void OnPassTab(ProtocolBytes proto) => TabOf(Pass).Active = proto.GetInt() == 1;
}
