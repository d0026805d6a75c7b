/*
 * Asks for the ranking once on opening and fills the list and the player's own line from the
 * answer. GetRankingList takes the line marked as own out of the list, and Show draws both kinds
 * of line, with the medal and the rank text decided by the caller.
 */
namespace Marrowgate.Client;

/// <summary>Who has come farthest on the expedition's road. The player's own line stands below the list.</summary>
public sealed class ExpeditionRankingPanel : PanelBase<ExpeditionRankingPanel>
{
    /// <summary>
    /// The last rank shown as a number in the player's own line: 1000 stays "1000", and 1001
    /// becomes "1,000+".
    /// </summary>
    const int LastCounted = 1000;

    public override void OnShowing()
    {
        skin.Need<Button>("BG/CloseBtn").Clicked += Close;
        Listen("SCLogic_GetRankingList", GetRankingList);
        RequestPlayerRank();
    }

    static void RequestPlayerRank() => GameMgr.Ask("CSLogic_GetERankList");

    void GetRankingList(ProtocolBytes message)
    {
        var lines = message.GetList(StageRank.SmallestBytes, StageRank.Read);
        // Without an own line in the answer, this part of the skin is left as it is.
        if (lines.FindLast(line => line.IsOwn) is { } own)
            Show(skin.Need("BG/SelfInfo"), own, own.Rank <= LordView.Medals, own.Rank > LastCounted ? "1,000+" : $"{own.Rank}");
        // Index comes before Where, so places are counted in the full list and an own line left
        // out still takes one up.
        ListPane.Refill(skin.Need("BG/Scroll View/Viewport/Content/Item"), lines.Index().Where(entry => !entry.Item.IsOwn), (row, entry) =>
        {
            var (place, line) = entry;
            Show(row, line, place < LordView.Medals, $"{line.Rank}");
            // A row with the player's own id gets no handler, so a click there asks for nobody's
            // details.
            if (line.UserId != Player.Instance.UserId)
                row.Need<Button>("HeadImg/HeadBox").Clicked += () => GameMgr.Instance.GetOtherPlayerInfo(line.UserId);
        });
    }

    static void Show(Node row, StageRank line, bool hasMedal, string rank)
    {
        (row.Need("Honor").Active, row.Need("Plate").Active) = (hasMedal, !hasMedal);
        row.Need<Image>("Honor").Sprite = hasMedal ? $"RankImg/{line.Rank}" : null;
        row.Need<Text>("RankText").Content = hasMedal ? rank : $"<color=#5a3e2b>{rank}</color>";
        row.Need<Text>("RankText").Shadow = hasMedal ? Colour.Black : null;       // it would smear the brown on the plate
        row.Need<Image>("HeadImg").Sprite = LordView.Face(line.Head);
        row.Need<Image>("HeadImg/HeadBox").Sprite = LordView.Frame(line.Frame);
        row.Need<Text>("LevelNum").Content = $"{line.Stages}";
        row.Need<Text>("UnionName").Content = LordView.UnionInBrackets(line.Union);
        row.Need<Text>("PlayerName").Content = Text.Literal(line.Name);
    }
}
