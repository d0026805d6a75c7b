namespace Marrowgate.Client;

/// <summary>What the rows of the battle maps' score lists have in common.</summary>
static class ScoreRow
{
    const int Medals = 3, PlainFrame = 6000;

    public static void ShowLord(Node row, ulong user, int head, int frame)
    {
        row.Need<Image>("PlayerHead/PlayerHeadImg").Sprite = $"Hero/HeadImg_Min/{head}";
        row.Need<Image>("PlayerHead/PlayerBorderImg").Sprite = $"Prop/m_{(frame == 0 ? PlainFrame : frame)}";
        row.Need("IsMy").Active = user == Player.Instance.UserId;
    }

    public static void ShowRank(Node row, int rank)
    {
        var medal = row.Need<Image>("Rank/RankBgImg");
        medal.Node.Active = rank <= Medals;
        medal.Sprite = rank <= Medals ? $"RankImg/{rank}" : null;
        row.Need<Text>("Rank/RunkText").Content = rank <= Medals ? $"{rank}" : $"No.{rank}";
    }
}
