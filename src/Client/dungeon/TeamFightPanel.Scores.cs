/*
 * Keeps a row for each member in scoresDic, keyed by user id, and ranks the rows by score.
 * BindScores comes first, since it finds the nodes that the handlers use. The full list replaces
 * the rows, an update changes one score, and a member who quits loses his row; all three end in
 * SortScroe, which writes ranks and scores. Whether the list is folded is remembered only by the
 * title's two icons.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A member's row in the score list of a team dungeon.</summary>
public sealed class TFPlayerScoreInfo
{
    public Node? tf;
    public string PlayerName = "", UnionName = "";
    public ulong userId;
    public int HeadImageNum, HeadImageFrame, score;

    /// <summary>
    /// Writes neither rank nor score: SortScroe must follow, as it does in OnReciveAllScore.
    /// </summary>
    public void Init(Node ScoreContent)
    {
        tf?.Destroy();
        tf = ScoreContent.Need("Item").Row($"{userId}");
        ScoreRow.ShowLord(tf, userId, HeadImageNum, HeadImageFrame);
        tf.Need<Text>("PlayerNameText").Content = "{名称}: " + Text.Literal(PlayerName);
    }

    public void UpateScore(int Rumk)
    {
        if (tf is null)
            return;
        ScoreRow.ShowRank(tf, Rumk);
        tf.Need<Text>("PlayerScroeText").Content = $"{{积分}}: {score:N0}";
    }
}

// The list of who has earned how much, which folds away behind its title.
public sealed partial class TeamFightPanel
{
    const float FoldSpeed = 1000, FoldTime = 0.4f;
    const int MovesAnchored = 1;
    static readonly Vector2 Unfolded = new(155, -230), Folded = new(155, 250);

    public readonly Dictionary<ulong, TFPlayerScoreInfo> scoresDic = [];
    Node ScoreList = null!, ScoreContent = null!, CloseScoreIcon = null!, OpenScoreIcon = null!;
    Button TitleBtn = null!;

    void BindScores()
    {
        (ScoreList, TitleBtn) = (skin.Need("PlayerScore/ScoreList"), skin.Need<Button>("PlayerScore/TitleBtn"));
        (ScoreContent, CloseScoreIcon, OpenScoreIcon) = (ScoreList.Need("Mask/ScoreContent"), TitleBtn.Node.Need("CloseScoreIcon"), TitleBtn.Node.Need("OpenScoreIcon"));
        TitleBtn.Clicked += () => SetShowScoreList(!CloseScoreIcon.Active);
        Listen("SCLogic_AllTeamFbScoreBack", OnReciveAllScore);
        Listen("SCLogic_UpdateTeamFbScore", OnReciveUpdateScore);
    }

    void OnReciveAllScore(ProtocolBytes proto)
    {
        ScoreContent.DestroyRows();
        scoresDic.Clear();
        foreach (var member in proto.GetList(DungeonScore.SmallestBytes, DungeonScore.Read))
        {
            var row = scoresDic[member.UserId] = new()
            {
                userId = member.UserId, PlayerName = member.Name, UnionName = member.UnionName, HeadImageNum = member.Head, HeadImageFrame = member.Frame, score = member.Score,
            };
            row.Init(ScoreContent);
        }
        SortScroe();
    }

    void OnReciveUpdateScore(ProtocolBytes proto)
    {
        ulong user = proto.GetULong();
        int score = proto.GetInt();
        // What is sent is the new total, not a gain: 300 followed by 450 shows 450. A user without
        // a row is passed over.
        scoresDic.GetValueOrDefault(user)?.score = score;
        SortScroe();
    }

    void RemoveScore(ulong user)
    {
        if (scoresDic.Remove(user, out var row))
            row.tf?.Destroy();
        SortScroe();
    }

    void SortScroe()
    {
        // The sort is stable, so equal scores keep the dictionary's order and still get different
        // ranks: 300, 500, 300 become 2, 1, 3.
        foreach (var (at, row) in scoresDic.Values.OrderByDescending(row => row.score).Index())
        {
            row.UpateScore(at + 1);
            // Sent to the end one after another, best first, the rows finish in order of rank.
            row.tf?.Index = int.MaxValue;
        }
    }

    /// <summary>
    /// The icons change only once the move has ended, and the title's click reads them. So a second
    /// click during a fold asks for the same fold again.
    /// </summary>
    void SetShowScoreList(bool isOpen) => Run(
        Function.Instance.UIActionTo(ScoreList, FoldSpeed, isOpen ? Unfolded : Folded, FoldTime, MovesAnchored, _ => SetScoreState(isOpen)), nameof(SetShowScoreList));

    void SetScoreState(bool isOpen) => (CloseScoreIcon.Active, OpenScoreIcon.Active) = (isOpen, !isOpen);
}
