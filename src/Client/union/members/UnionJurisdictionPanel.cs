/*
 * Shows each titled rank with its motto and its rights. Rights are stored once, with the lowest
 * rank that holds them, and MebLvMsg.JurList derives a rank's list from that table. OnShowing
 * fills one row per entry of mebLvMsgs through ShowRank. The tables are fixed text and grant
 * nothing.
 */
namespace Marrowgate.Client;

/// <summary>A right, and the lowest rank that holds it.</summary>
public sealed record JurisdictionMsg(string msg, int lowestLV);

/// <summary>A rank with a title, its motto, and the rights that it holds.</summary>
public sealed record MebLvMsg(int MebLv, string BBWord)
{
    public string Name => UnionRanks.NameOf(MebLv);
    /// <summary>
    /// Rights add up with rank: one that reaches the thresholds Officer and HighOfficer but not
    /// Master gets 6 + 6 = 12, and with Master's four it is 16. They keep the table's order, the
    /// highest threshold first.
    /// </summary>
    public List<string> JurList => [.. UnionJurisdictionPanel.jurisdictionMsg.Where(right => right.lowestLV <= MebLv).Select(right => right.msg)];
}

/// <summary>Tells who may do what in a union. The server decides.</summary>
public sealed class UnionJurisdictionPanel : PanelBase<UnionJurisdictionPanel>, ICloseUnionPanel
{
    public static readonly JurisdictionMsg[] jurisdictionMsg = CreateJurisditionMsgs();
    static readonly MebLvMsg[] mebLvMsgs = CreateMebLvMsgs();

    /// <summary>
    /// To move a right to another rank, move its text to that rank's line; the lists of all ranks
    /// follow.
    /// </summary>
    static JurisdictionMsg[] CreateJurisditionMsgs() =>
    [
        .. From(UnionRanks.Master, "-{解散/转让联盟}", "-{修改联盟旗帜}", "-{修改联盟公告}", "-{任命管理员}"),
        .. From(UnionRanks.HighOfficer, "-{领土战报名}", "-{调整关卡税收}", "-{移除成员}", "-{显示成员离线时间}", "-{发送群体邮件}", "-{修改加入条件}"),
        .. From(UnionRanks.Officer, "-{设置推荐科技}", "-{联盟科技升级}", "-{联盟商店补货}", "-{调整成员等级}", "-{联盟申请审批}", "-{邀请加入联盟}"),
    ];

    /// <summary>
    /// The rows appear in this order. A rank left out here gets no row, even if it holds rights.
    /// </summary>
    static MebLvMsg[] CreateMebLvMsgs() =>
    [
        new(9, "{凝聚每一个光点,指引着他们绽放最耀眼的光芒}"),
        new(8, "{每次决策都是一场博弈,未来的辉煌我们共同建立}"),
        new(7, "{秒针的每一次跳动,都是万物价值的记录}"),
        new(6, "{永远不要妄图知道魔术师的手牌是否镶着钻}"),
        new(5, "{被神指定的少女,吟诵着凯旋的诗歌}"),
        new(4, "{披荆斩棘的勇士终将带领着联盟走向胜利}"),
    ];

    /// <summary>
    /// Pairs each text with the same lowest rank.
    /// </summary>
    static IEnumerable<JurisdictionMsg> From(int rank, params string[] rights) => rights.Select(right => new JurisdictionMsg(right, rank));

    public void CloseUnionPanel() => Close();

    public override void OnShowing()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        CreatItems();
    }

    void CreatItems() => ListPane.Refill(skin.Need("BackImg/Ranks/List/Mask/Content/Rank"), mebLvMsgs, ShowRank);

    static void ShowRank(Node row, MebLvMsg rank)
    {
        row.Need<Image>("Head/Icon").Sprite = $"UnionPanel/UnionMeb/{rank.MebLv}";
        row.Need<Text>("Head/Name").Content = rank.Name;
        row.Need<Text>("Head/Motto").Content = rank.BBWord;
        var template = row.Need("Rights/Right");
        // Adds one line per right, so a row grows with its rank.
        foreach (string right in rank.JurList)
            template.Row().Need<Text>("").Content = right;
    }
}
