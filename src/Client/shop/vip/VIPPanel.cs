/*
 * Runs the daily sign-in and one page per VIP level. Opening wires the buttons and handlers and
 * asks for the sign-in state; OnSignInfo stores that and, through InitPanel, turns to the player's
 * own level. TurnTo is the way to a page: it sets ViewVipLV, switches the box and gift buttons off
 * and asks for that level's data, and OnLevelData then shows what can be taken or bought. Box,
 * gift and contents are drawn from ViewVipLV and gift, which these steps keep up to date.
 */
namespace Marrowgate.Client;

/// <summary>The VIP levels, which the texts call prestige: the daily sign-in, and a page for each level with its bonuses, box and gift.</summary>
public sealed class VIPPanel : OfferPanel<VIPPanel>
{
    const string GoldBox_on = "VIPPanel/Gold_on", GoldBox_off = "VIPPanel/Gold_off";
    const int FreeBox = 1, Gift = 2;

    /// <summary>
    /// A count that includes level 0: TurnTo lets the pages run from 0 to MaxVip - 1.
    /// </summary>
    public static int MaxVip => Data.Instance.Tables.MaxVip;

    /// <summary>The player's, when their page was last opened.</summary>
    int? ownLevel;
    /// <summary>
    /// ViewVipLV is the level of the page shown, which may differ from the player's. isSign is 0
    /// while the sign-in can still be asked for and 1 once it is done.
    /// </summary>
    int ViewVipLV, LoginDays, TodayPoint, TomorrowPoint, isSign, BoxOpenType;
    /// <summary>That of the last level that the server has told of.</summary>
    PayInfo? gift;
    /// <summary>Whether the server has said that the box of the player's own level is taken. Other pages don't tell.</summary>
    bool ownBoxIsTaken;
    Button SignBtn = null!, FreeGetBtn = null!, BuyBtn = null!;
    Node BoxInfo = null!, RewardInfo = null!;

    static Player Me => Player.Instance;

    public override void OnShowing()
    {
        (BoxInfo, RewardInfo) = (skin.Need("BoxInfo"), skin.Need("RewardInfo"));
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("ShopBtn").Clicked += Opens<VIPShopPanel>();
        skin.Need<Button>("Bar/AddBtn").Clicked += Opens<VIPPropUsingPanel>();
        skin.Need<Button>("LastBtn").Clicked += OnLastVipLevelBtn;
        skin.Need<Button>("NextBtn").Clicked += OnNextVipLevelBtn;
        skin.Need<Button>("Free/BoxBtn").Clicked += () => OnBoxBtn(FreeBox);
        skin.Need<Button>("Gift/BoxBtn").Clicked += () => OnBoxBtn(Gift);
        skin.Need<Button>("BoxInfoCloseBtn").Clicked += () => ShowBoxInfo(false);
        skin.Need<Button>("RewardInfo").Clicked += () => RewardInfo.Active = false;
        SignBtn = skin.Need<Button>("Sign/SignBtn");
        SignBtn.Clicked += OnRewardBoxBtn;
        AddBtnSizeEffct(SignBtn);
        FreeGetBtn = skin.Need<Button>("Free/GetBtn");
        FreeGetBtn.Clicked += OnFreeGetBtn;
        AddBtnSizeEffct(FreeGetBtn);
        BuyBtn = skin.Need<Button>("Gift/BuyBtn");
        BuyBtn.Clicked += () => Pay(gift!.Key);
        AddBtnSizeEffct(BuyBtn);
        Listen("SCLogic_ContinuousSign", OnSignInfo);
        Listen("SCLogic_SignSuccess", OnSigned);
        Listen("SCLogic_GetVipDataInfo", OnLevelData);
        Listen("SCLogic_ReceiveVipDataInfo", OnBoxClaimed);
        Listen("SCLogic_BuyVipGiftBack", OnGiftBought);
        GameMgr.Ask("CSLogic_GetContinuousSignInfo");
    }

    public override void OnClosing()
    {
        // Both rewards must be gone: a sign-in still open, or an own box not known to be taken,
        // keeps the tip.
        if (isSign == 1 && ownBoxIsTaken)
            MainPanel.instance?.VipBtn.Need("RedTip").Active = false;
    }

    // ---- signing in ----

    void OnSignInfo(ProtocolBytes proto)
    {
        // The reads follow the order of the message, and the seconds to the reset come last,
        // inside the call to Run. The player's points must be stored before InitPanel, which draws
        // the bar from them.
        Me.VIPExp = proto.GetInt();
        Me.VIPUpExp = proto.GetInt();
        LoginDays = proto.GetInt();
        TodayPoint = proto.GetInt();
        TomorrowPoint = proto.GetInt();
        isSign = proto.GetInt();
        skin.Need<Text>("Sign/Today").Content = "{今日} {声望点数}：" + TodayPoint;
        skin.Need<Text>("Sign/Days").Content = "{连续签到天数}：" + LoginDays;
        Run(Countdown.ToZero(proto.GetInt(), ShowTimeToReset), nameof(ShowTimeToReset));
        ShowSigned(isSign == 1);
        InitPanel();
    }

    void ShowTimeToReset(long LeftUpdateTime)
    {
        string time = Function.Instance.RetTime_Val(LeftUpdateTime);
        FreeGetBtn.Node.Need<Text>("Time").Content = time;
        SignBtn.Node.Need<Text>("Time").Content = Function.Greyed(time);
    }

    void ShowSigned(bool signed)
    {
        skin.Need<Image>("Sign/Box").Sprite = signed ? GoldBox_on : GoldBox_off;
        SignBtn.Interactable = SignBtn.Node.Need("Text").Active = !signed;
        SignBtn.Node.Need("Time").Active = signed;
    }

    void OnRewardBoxBtn()
    {
        if (isSign == 0)
            GameMgr.Ask("CSLogic_ContinuousSign");
        RewardInfo.Need<Text>("Today/Val").Content = $"{TodayPoint}";
        // The window opens at once, without waiting for OnSigned, so today's sign-in is added
        // here: after 4 days in a row it shows 5.
        RewardInfo.Need<Text>("Days/Val").Content = $"{LoginDays + 1}";
        RewardInfo.Need<Text>("Tomorrow/Val").Content = $"{TomorrowPoint}";
        RewardInfo.Active = true;
    }

    void OnSigned(ProtocolBytes proto)
    {
        isSign = proto.GetInt();
        if (isSign is 0 or 1)
            ShowSigned(isSign == 1);
        MusicMgr.Instance.PlayOneShot("getprop", 1);
    }

    // ---- the page of a level ----

    /// <summary>Shows the player's own level.</summary>
    public void InitPanel()
    {
        ShowBar();
        ownLevel = Me.VIPLv;
        TurnTo(Me.VIPLv);
    }

    void ShowBar() => VipBar.Show(skin.Need("Bar"), Function.ConverToW);

    /// <summary>A server may tell the points with each answer about a page: only another level is a reason to ask again.</summary>
    public void UpdateVipValue()
    {
        // ownLevel is null until InitPanel has run and so equals no level, which makes an early
        // call open the page too.
        if (ownLevel == Me.VIPLv)
            ShowBar();
        else
            InitPanel();
    }

    void OnLastVipLevelBtn() => TurnTo(ViewVipLV - 1);
    void OnNextVipLevelBtn() => TurnTo(ViewVipLV + 1);

    /// <summary>One can look one level ahead.</summary>
    void TurnTo(int level)
    {
        ViewVipLV = level;
        skin.Need<Text>("PageTitle").Content = "{城主声望} {增益}-{等级}" + level;
        skin.Need("LastBtn").Active = level > 0;
        // With the player at level 3, page 3 still leads on to 4, but there 4 <= 3 fails and the
        // button goes. The other limit ends at the last level: with MaxVip 10, that is page 9.
        skin.Need("NextBtn").Active = level < MaxVip - 1 && level <= Me.VIPLv;
        // Off until OnLevelData tells of this page, as gift may still be that of the page before.
        FreeGetBtn.Interactable = BuyBtn.Interactable = false;
        ShowBoxInfo(false);
        GetVipDataInfo();
        InitVIPBuffList(level);
    }

    static List<VIPBuff> BuffsOf(int level) => Data.Instance.VipBuffDic.GetValueOrDefault(level, []);

    void InitVIPBuffList(int VipLv)
    {
        var list = skin.Need("Buffs/Content");
        list.DestroyRows();
        foreach (var buff in BuffsOf(VipLv))
        {
            // Buffs are matched by Id, not by value: at level 3 with Ids 1 and 2, a page 4 with 1,
            // 2 and 5 marks 5 alone, even if the others grow. Pages at or below the player's level
            // mark none.
            bool isNew = Me.VIPLv < VipLv && !BuffsOf(Me.VIPLv).Exists(own => own.Id == buff.Id);
            var row = list.Need("Buff").Row($"{buff.Id}", isNew ? 0 : int.MaxValue);
            row.Need<Text>("Title").Content = buff.Name;
            row.Need<Text>("Val").Content = buff.Num;
            row.Need("New").Active = isNew;
        }
    }

    // ---- its box and its gift ----

    void GetVipDataInfo() => GameMgr.Ask("CSLogic_GetVipDataInfo", ViewVipLV);
    static void OnFreeGetBtn() => GameMgr.Ask("CSLogic_ReceiveVipDataInfo");

    /// <summary>
    /// Both states stand before the offer in the message, so they are read first. Without an offer
    /// the box is shown all the same, while the gift's button stays as TurnTo left it.
    /// </summary>
    void OnLevelData(ProtocolBytes proto)
    {
        var box = (VipBoxState)proto.GetInt();
        var sale = (VipBoxState)proto.GetInt();
        ShowFreeBox(box);
        if (Offer(OfferKey.Read(proto)) is not { } offer)
            return;
        gift = offer;
        ShowGift(sale);
        ShowContents();
    }

    void OnBoxClaimed(ProtocolBytes proto)
    {
        int level = proto.GetInt();
        var state = (VipBoxState)proto.GetInt();
        // The player may have turned the page since asking, and then the state doesn't belong to
        // the button on screen.
        if (level == ViewVipLV)
            ShowFreeBox(state);
    }

    void ShowFreeBox(VipBoxState state)
    {
        if (!Enum.IsDefined(state))
            return;
        if (ViewVipLV == Me.VIPLv)
            ownBoxIsTaken = state == VipBoxState.Taken;
        var button = FreeGetBtn.Node;
        // Each state has its own label: the word when open, the time to the reset when taken, the
        // level needed when locked.
        FreeGetBtn.Interactable = button.Need("Text").Active = state == VipBoxState.Open;
        button.Need("Time").Active = state == VipBoxState.Taken;
        button.Need("Note").Active = state == VipBoxState.Locked;
        button.Need<Text>("Note").Content = VipBar.Level(ViewVipLV);
    }

    void OnGiftBought(ProtocolBytes proto)
    {
        proto.GetInt();
        if (OfferKey.Read(proto) == gift?.Key)
            ShowGift(VipBoxState.Taken);
    }

    /// <summary>
    /// Needs gift to be set, for the price. Unless the state is Open, word and price are both
    /// greyed.
    /// </summary>
    void ShowGift(VipBoxState state)
    {
        if (!Enum.IsDefined(state))
            return;
        BuyBtn.Interactable = state == VipBoxState.Open;
        BuyBtn.Node.Need<Text>("Text").Content = Words(state == VipBoxState.Taken ? "{已售罄}" : "{购买}");
        BuyBtn.Node.Need<Text>("Price").Content = Words("{￥" + gift!.Price + "}");

        string Words(string words) => state == VipBoxState.Open ? words : Function.Greyed(words);
    }

    /// <summary>Shows what is in a box, above it.</summary>
    public void OnBoxBtn(int type)
    {
        ShowBoxInfo(!BoxInfo.Active);
        BoxInfo.Position = BoxInfo.Position with { X = skin.Need(type == FreeBox ? "Free" : "Gift").Position.X };
        BoxOpenType = type;
        ShowContents();
    }

    /// <summary>
    /// Runs on a press and again when a page's data arrives, so a window opened before the answer
    /// still gets the contents of the right gift.
    /// </summary>
    void ShowContents()
    {
        if (BoxOpenType == FreeBox)
            InitVIPFreeRewardList();
        else
            InitVIPGrandRewardList();
    }

    void InitVIPFreeRewardList() => ShowGoods(BoxInfo.Need("Goods/Content"), Data.Instance.VipFreeRewardDic.GetValueOrDefault(ViewVipLV, []));
    void InitVIPGrandRewardList() => ShowGoods(BoxInfo.Need("Goods/Content"), gift?.Contents ?? []);

    void ShowBoxInfo(bool shown) => BoxInfo.Active = skin.Need("BoxInfoCloseBtn").Active = shown;
}
