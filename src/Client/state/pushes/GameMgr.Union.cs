/*
 * Collects the news of the union as bits in RedTipType, shows the red dot on the main screen while
 * any bit is set, and closes the union's screens when the server says so. Messages with flags only
 * add bits. The science bit alone follows a list: TakeSciences sets or clears it with each
 * message.
 */
namespace Marrowgate.Client;

// Red dots of the union, and the end of its screens.
public sealed partial class GameMgr
{
    Push[] UnionPushes =>
    [
        new("SCLogic_UnionRedTipInfo", OnReciveUnionRedTip),
        new("SCPart_UnionRedTipInfo", OnReciveUnionRedTipPart),
        new("SCLogic_UnionSienceLvListBack", OnReciveUnionSienceList),
        new("SCPart_UnionSienceLvListBack", OnRecivePartUnionSienceList),
        new("SCLogic_CloseAllUnionPanel", OnReciveCloseAllUnionPanel),
        new("SCPart_UnionIsDissolved", OnReciveUnionIsDissolved),
    ];

    // One bit for each page with news; the pages take away what they have shown.
    public const int UNION_MEB_TIP = 1, UNION_EXAMINE_TIP = 2, UNION_FIGHTMSG_TIP = 4, UNION_SENCIE_TP = 8;
    public const int UNION_GIFT_TP = 16, UNION_DONATE_TP = 32, UNION_MIONR_TP = 64;

    /// <summary>
    /// Nothing watches this field: whoever changes it must call UpdateUnionRedTip afterwards, or
    /// the dot stays as it was.
    /// </summary>
    public int RedTipType;
    /// <summary>Sciences of the union that can be raised now.</summary>
    public readonly List<int> NeedUpLvUnionSiences = [];

    public void UpdateUnionRedTip() => Tell<MainPanel>(main => main.ShowUnionRedTip(RedTipType != 0));

    void OnReciveUnionRedTip(ProtocolBytes proto) => AddRedTips(proto.GetInt());

    void OnReciveUnionRedTipPart(ProtocolBytes proto) => AddRedTips(proto.GetInt());

    /// <summary>
    /// Bits that are set already stay: 5 and an incoming 4 give 5, 5 and an incoming 2 give 7.
    /// </summary>
    void AddRedTips(int flags)
    {
        RedTipType |= flags;
        UpdateUnionRedTip();
    }

    void OnReciveUnionSienceList(ProtocolBytes proto) => TakeSciences(proto);

    void OnRecivePartUnionSienceList(ProtocolBytes proto)
    {
        TakeSciences(proto);
        Tell<UnionSiencePanel>(sciences => sciences.UpdateRedTip());
    }

    /// <summary>
    /// Each message replaces the whole list, while the list object stays the same for those who
    /// hold it. An empty one takes only the science bit away: 13 becomes 5.
    /// </summary>
    void TakeSciences(ProtocolBytes proto)
    {
        NeedUpLvUnionSiences.Clear();
        NeedUpLvUnionSiences.AddRange(proto.GetIds());
        if (NeedUpLvUnionSiences.Count > 0)
            RedTipType |= UNION_SENCIE_TP;
        else
            RedTipType &= ~UNION_SENCIE_TP;
        UpdateUnionRedTip();
    }

    void OnReciveCloseAllUnionPanel(ProtocolBytes proto) => CloseAllUnionPanel();
    void OnReciveUnionIsDissolved(ProtocolBytes proto) => CloseAllUnionPanel();

    public void CloseAllUnionPanel()
    {
        CloseUnion<ChooseUnionSignPanel>();
        CloseUnion<CreateUnionPanel>();
        CloseUnion<JoinUnionPanel>();
        CloseUnion<OtherUnionListPanel>();
        CloseUnion<UnionDonatePanel>();
        CloseUnion<UnionExamineMebPanel>();
        CloseUnion<UnionGiftPanel>();
        CloseUnion<UnionInvitationPanel>();
        CloseUnion<UnionJurisdictionPanel>();
        CloseUnion<UnionLogsPanel>();
        CloseUnion<UnionMainPanel>();
        CloseUnion<UnionMebLvSetPanel>();
        CloseUnion<UnionMebPanel>();
        CloseUnion<UnionMebRankPanel>();
        CloseUnion<UnionShopPanel>();
        CloseUnion<UnionSiencePanel>();
        CloseUnion<UnionWarehousePanel>();
        // This panel is closed through Close and not through a CloseUnionPanel of its own.
        Close<UnionMinorPanel>();
    }

    /// <summary>
    /// The constraint makes the compiler refuse a panel that has no CloseUnionPanel; how it closes
    /// is left to the panel.
    /// </summary>
    static void CloseUnion<T>() where T : PanelBase<T>, ICloseUnionPanel => Tell<T>(panel => panel.CloseUnionPanel());
}
