/*
 * Fills the parts that score rows have in common, writing a lord's looks and a rank into named
 * child nodes of a row that the caller has made.
 */
namespace Marrowgate.Client;

/// <summary>What the rows of the battle maps' score lists have in common.</summary>
static class ScoreRow
{
    public static void ShowLord(Node row, ulong user, int head, int frame)
    {
        row.Need<Image>("PlayerHead/PlayerHeadImg").Sprite = LordView.Face(head);
        row.Need<Image>("PlayerHead/PlayerBorderImg").Sprite = LordView.Frame(frame);
        row.Need("IsMy").Active = user == Player.Instance.UserId;
    }

    public static void ShowRank(Node row, int rank)
    {
        var medal = row.Need<Image>("Rank/RankBgImg");
        medal.Node.Active = rank <= LordView.Medals;
        // Past the last medal the sprite is cleared as well as hidden.
        medal.Sprite = rank <= LordView.Medals ? $"RankImg/{rank}" : null;
        row.Need<Text>("Rank/RunkText").Content = rank <= LordView.Medals ? $"{rank}" : $"No.{rank}";
    }
}
