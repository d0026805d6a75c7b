/*
 * Shows the union's head data and opens its other screens from the hall. The base class calls
 * InitComponent, CheckRedTips and AddEventListener in that order; the last sends the request, and
 * OnUnionInfo stores the answer and redraws the page. Until then knowsRank is false, which hides
 * the buttons that depend on rank and makes OpenWithRank wait. Dots come from two sources, the
 * counts in the fields and the bits in RedTipType, and ReSetRedTips brings them together. Other
 * screens report new counts through SetDonations and SetGifts.
 */
namespace Marrowgate.Client;

/// <summary>The hall of the union: who we are, and the ways to everything else.</summary>
public sealed partial class UnionMainPanel : UnionPanelBase<UnionMainPanel>
{
    const int HelpText = 10;

    /// <summary>Donations left and gifts not yet claimed. The screens that use them up keep them right.</summary>
    public int donateCount, girftCount;

    int flagNum, mapColor, joinCodition, applyListCount, canapplyMaster;
    /// <summary>
    /// Starts at the lowest rank so that checks refuse rather than allow until the server has
    /// answered.
    /// </summary>
    int myUnionLv = UnionRanks.Lowest;
    bool knowsRank;
    string unionNotice = "";
    Node facts = null!, functions = null!;

    bool IsMaster => myUnionLv == UnionRanks.Master;

    protected override void InitComponent(Node skinTrans)
    {
        // The base must run first, as it assigns RightFun and CreatedContent, which the next lines
        // use.
        base.InitComponent(skinTrans);
        ChangeFocusCreatedFunBtn(MainUnionFunBtn.Node);
        var content = CreatedContent.Need("MainUnionContent");
        facts = content.Need("UnionMsgs");
        functions = content.Need("MainUnionFunsPL/Viewport/List");
        board = content.Need("UnionPublicMsgs");
        noticeInput = board.Need<Input>("UnionPublicMsgsInput");
        condition = facts.Need("UnionMasterMsgs/UnionJoinQuest");
        // Before the first answer this hides the three buttons; UpdateMainPanelShow calls it again
        // once the rank is known.
        ShowRights();
    }

    /// <summary>What these do depends on the rank.</summary>
    void ShowRights() =>
        functions.Need("QuitUnionBtn").Active = board.Need("ChangePublicMsgBtn").Active = board.Need("AllUserEmailBtn").Active = knowsRank;

    protected override void AddEventListener()
    {
        base.AddEventListener();
        skin.Need<Button>("BackImg/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        facts.Need<Button>("UnionOperators/RequestUnionMasterBtn").Clicked += ApplyAsMaster;
        BindFunctions();
        BindEditors();
        Listen("SCLogic_GetUnionInfoBack", OnUnionInfo);
        // The content of the message is not read: its arrival alone closes the union panels.
        Listen("SCLogic_QuitUnionBack", _ => GameMgr.Instance.CloseAllUnionPanel());
        // Comes last, when the listeners are in place.
        RequestUnionInfo();
    }

    // ---- who we are ----

    public void RequestUnionInfo() => GameMgr.Ask("CSLogic_GetUnionInfo");

    void OnUnionInfo(ProtocolBytes message)
    {
        // The message is read in the order it was written: the head, then rank, donations, gifts,
        // applications and the right to apply. Moving one of these reads would shift all that
        // follow.
        var union = UnionData.ReadHead(message);
        (flagNum, mapColor, joinCodition, unionNotice) = (union.signNum, union.mapColor, union.unionJoinCondition, union.unionPublicMsg);
        myUnionLv = message.GetInt();
        donateCount = message.GetInt();
        girftCount = message.GetInt();
        applyListCount = message.GetInt();
        canapplyMaster = message.GetInt();
        knowsRank = true;
        // A count of zero removes its bit, and any other leaves it. With 0 donations, 2 gifts and
        // 0 applications, the donation and application bits go and the gift bit stays. It must
        // happen before ReSetRedTips, which still heeds the bits.
        ClearNews((donateCount == 0 ? GameMgr.UNION_DONATE_TP : 0) | (girftCount == 0 ? GameMgr.UNION_GIFT_TP : 0)
            | (applyListCount == 0 ? GameMgr.UNION_EXAMINE_TIP : 0));
        UpdateMainPanelShow(union);
        ReSetRedTips();
    }

    void UpdateMainPanelShow(UnionData union)
    {
        ShowRights();
        ShowNotice();
        ShowSign();
        ShowCondition();
        facts.Need("UnionOperators/UnionSignChangeBtn").Active = IsMaster;
        // Only the value 1 allows an application, and the master never sees the button.
        facts.Need("UnionOperators/RequestUnionMasterBtn").Active = canapplyMaster == 1 && !IsMaster;
        // The label matches what QuitUnionBtn sends: a master dissolves the union, anyone else
        // leaves it.
        functions.Need<Text>("QuitUnionBtn/Text").Content = IsMaster ? "{解散}" : "{退出}";
        facts.Need<Text>("UnionTitleMsgs/UnionNameText").Content = Text.Literal(union.unionName);
        facts.Need<Text>("UnionTitleMsgs/UnionFightNumText").Content = $"{union.unionPower:N0}";
        facts.Need<Text>("UnionMasterMsgs/UnionMasterNameText").Content = Text.Literal(union.unionMaster.roleName);
        facts.Need<Text>("UnionMasterMsgs/UnionManorText").Content = $"{{领土}}: {union.unionManorCount:N0}";
        facts.Need<Text>("UnionMasterMsgs/UnionMebCountText").Content = "{人数}: " + union.unionMebCount;
        Light("UnionExamineFun", applyListCount >= 1);
    }

    void ApplyAsMaster()
    {
        // The same condition as for showing the button, checked again at the press.
        if (canapplyMaster == 1)
            GameMgr.Ask("CSLogic_ApplyAsUnionMaster");
    }

    // ---- the ways out ----

    void BindFunctions()
    {
        Bind("UnionFightEmailBtn", () => ClearNews(GameMgr.UNION_FIGHTMSG_TIP));
        Bind("UnionManorBtn", OpenTerritory, GameMgr.UNION_MIONR_TP);
        // Two bits are cleared here because the science screen answers for both; the donation bit
        // is shared with the warehouse.
        Bind("UnionScienceBtn", OpenWithRank<UnionSiencePanel>, GameMgr.UNION_SENCIE_TP | GameMgr.UNION_DONATE_TP);
        Bind("UnionWarehouseBtn", OpenWithRank<UnionWarehousePanel>, GameMgr.UNION_DONATE_TP);
        Bind("UnionLogBtn", Opens<UnionLogsPanel>());
        Bind("UnionGiftBtn", Opens<UnionGiftPanel>(), GameMgr.UNION_GIFT_TP);
        Bind("UnionShoopBtn", Opens<UnionShopPanel>());
        Bind("UnionRankFun", OnClickUnionRankFunBtn);
        Bind("UnionInvitationFun", OnClickUnionInvitationFunBtn);
        Bind("UnionExamineFun", OpenRequests);
        // IsMaster is evaluated at the press, so the rank that the server told after binding
        // counts.
        Bind("QuitUnionBtn", () => GameMgr.Ask(IsMaster ? "CSLogic_DissolveUnion" : "CSLogic_QuitUnion"));
    }

    /// <param name="news">The red-tip bits that it clears first.</param>
    void Bind(string button, Action action, int news = 0) => functions.Need<Button>(button).Clicked += () =>
    {
        // The bits go before the action, so a panel that it opens no longer finds them set. With 0
        // the call is skipped, and with it a needless UpdateUnionRedTip.
        if (news != 0)
            ClearNews(news);
        action();
    };

    /// <summary>These screens keep the rank that they are opened with, so an early tap waits for it.</summary>
    void OpenWithRank<T>() where T : PanelBase, new()
    {
        Run(WhenKnown(), nameof(OpenWithRank));

        IEnumerator<Wait> WhenKnown()
        {
            // Looks again each frame. The rank is read after the loop, so the panel gets the one
            // the server sent and not the starting value.
            while (!knowsRank)
                yield return Wait.Frame;
            PanelMgr.instance.OpenPanel<T>("", myUnionLv);
        }
    }

    void OpenTerritory()
    {
        PanelMgr.instance.OpenPanel<UnionMinorPanel>();
        // The bit itself was already cleared by Bind, so a later ReSetRedTips keeps the dot dark
        // unless new news arrives.
        Light("UnionManorBtn", false);
    }

    void OpenRequests()
    {
        // Bound without news bits, so this puts out only the dot on the hall's own button.
        // UNION_EXAMINE_TIP stays as it was.
        PanelMgr.instance.OpenPanel<UnionExamineMebPanel>();
        Light("UnionExamineFun", false);
    }

    // ---- red tips ----

    void Light(string button, bool lit) => ShowRedTip(functions.Need(button), lit);

    /// <summary>
    /// Runs before the union info is requested, so it relies on the bits alone. Dots that need
    /// counts follow in ReSetRedTips.
    /// </summary>
    protected override void CheckRedTips()
    {
        Light("UnionFightEmailBtn", HasNews(GameMgr.UNION_FIGHTMSG_TIP));
        Light("UnionScienceBtn", HasNews(GameMgr.UNION_SENCIE_TP));
        Light("UnionManorBtn", HasNews(GameMgr.UNION_MIONR_TP));
    }

    public void SetDonations(int left)
    {
        donateCount = left;
        // The bit goes along with the last donation, since ReSetRedTips counts it among the things
        // still waiting.
        if (left == 0)
            ClearNews(GameMgr.UNION_DONATE_TP);
        ReSetRedTips();
    }

    /// <summary>The list has been told, with all that have come.</summary>
    public void SeeGifts() => ClearNews(GameMgr.UNION_GIFT_TP);

    public void SetGifts(int unclaimed)
    {
        // Leaves the bit alone, unlike SetDonations. A gift that arrives after the list was told
        // can therefore still light the dot with a count of 0.
        girftCount = unclaimed;
        ReSetRedTips();
    }

    /// <summary>Applications and gifts that have come since they were counted have only their bits.</summary>
    public void ReSetRedTips()
    {
        const int waiting = GameMgr.UNION_SENCIE_TP | GameMgr.UNION_MIONR_TP | GameMgr.UNION_EXAMINE_TIP | GameMgr.UNION_GIFT_TP | GameMgr.UNION_DONATE_TP;
        // Passing RedTipType itself clears every bit, also those not in waiting, because x & ~x is
        // 0. One count above zero or one waiting bit is enough to prevent it.
        if (donateCount == 0 && girftCount == 0 && applyListCount == 0 && !HasNews(waiting))
            ClearNews(GameMgr.Instance.RedTipType);
        Light("UnionWarehouseBtn", donateCount != 0);
        // Science has two reasons for a dot, donations left or its own bit; the warehouse above
        // has only the donations.
        Light("UnionScienceBtn", donateCount != 0 || HasNews(GameMgr.UNION_SENCIE_TP));
        Light("UnionGiftBtn", girftCount >= 1 || HasNews(GameMgr.UNION_GIFT_TP));
        Light("UnionManorBtn", HasNews(GameMgr.UNION_MIONR_TP));
        ShowRedTip(UnionExamineFunBtn.Node, HasNews(GameMgr.UNION_EXAMINE_TIP));
    }
}
