/*
 * Keeps one row per lord in `playerSumsDic`, by user id, and shows the rows by rank. `ShowScores`
 * takes both the full list of the snapshot and the single scores that follow, creates the rows
 * that are missing, updates the others and then sorts. `RemoveScore` takes a lord out again. The
 * title button slides the whole list out of view and back.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A lord's row in the score list of a siege.</summary>
public sealed class CityFightPlayerSum
{
    public Node SumTrans = null!;
    public long KillUnionIntergral, DefendIntergral;

    /// <summary>What ranks the lords: standing guard doesn't.</summary>
    public long AllIntergral => KillUnionIntergral;

    public void Init(ulong userid, string roleName, int headNum, int headFrameNum, Node SumTr)
    {
        SumTrans = SumTr;
        ScoreRow.ShowLord(SumTr, userid, headNum, headFrameNum);
        SumTr.Need<Text>("PlayerNameText").Content = "{玩家}: " + Text.Literal(roleName);
    }

    public void UpdateInfo(long kill, long defend)
    {
        (KillUnionIntergral, DefendIntergral) = (kill, defend);
        SumTrans.Need<Text>("PlayerKillScroeText").Content = "{击杀积分}:" + $"{kill:N0}";
        SumTrans.Need<Text>("PlayerDefendScroeText").Content = "{驻守积分}:" + $"{defend:N0}";
    }

    public void UpdateRank(int Rumk) => ScoreRow.ShowRank(SumTrans, Rumk);
}

// The list of who leads, which folds away behind its title.
public sealed partial class CityFightPanel
{
    const float FoldTime = 0.4f;
    /// <summary>
    /// Only the height differs: folding moves the list by 349, from -226 to 123.
    /// </summary>
    static readonly Vector2 Unfolded = new(172, -226), Folded = new(172, 123);

    public readonly Dictionary<ulong, CityFightPlayerSum> playerSumsDic = [];
    Node ScoreList = null!, ScoreContent = null!;
    Button TitleBtn = null!;
    bool isOpenEd = true;

    void BindScores()
    {
        ScoreList = skin.Need("UI/LeftTop/ScoreList");
        ScoreContent = ScoreList.Need("Mask/ScoreContent");
        TitleBtn = skin.Need<Button>("UI/LeftTop/TitleBtn");
        TitleBtn.Clicked += ShowScoreListAction;
    }

    void ShowScores(List<SiegeScore> scores)
    {
        foreach (var score in scores)
        {
            // A name, head and frame are set only when the row is created; later news of the same
            // lord changes just his points.
            if (!playerSumsDic.TryGetValue(score.UserId, out var row))
            {
                row = playerSumsDic[score.UserId] = new();
                row.Init(score.UserId, score.Name, score.Head, score.Frame, GetOneSumObj());
            }
            row.UpdateInfo(score.Kills, score.Defence);
        }
        SortSumInfo();
    }

    Node GetOneSumObj() => ScoreContent.Need("Item").Row();

    void RemoveScore(ulong user)
    {
        // A lord who leaves before he has a score has no row, and then there is nothing to sort
        // either.
        if (!playerSumsDic.Remove(user, out var row))
            return;
        row.SumTrans.Destroy();
        SortSumInfo();
    }

    /// <summary>Lords with the same score keep their order, so that the list doesn't flicker.</summary>
    void SortSumInfo()
    {
        foreach (var (at, row) in playerSumsDic.Values.OrderByDescending(row => row.AllIntergral).Index())
        {
            // Ranks are places, not shared: with 50, 80 and 50 points in the order of the
            // dictionary, the rows get 2, 1 and 3.
            row.UpdateRank(at + 1);
            // Each row in turn is sent to the end of its siblings. As the loop runs from best to
            // worst, they end up in the order of rank.
            row.SumTrans.Index = int.MaxValue;
        }
    }

    void ShowScoreListAction()
    {
        // The button stays off until the move has ended. `isOpenEd` changes only then, so a click
        // in between would start a second move to the same place.
        TitleBtn.Interactable = false;
        Run(MoveAction(ScoreList, isOpenEd ? Folded : Unfolded, FoldTime, () =>
        {
            (TitleBtn.Interactable, isOpenEd) = (true, !isOpenEd);
            // Reads `isOpenEd` after the line above has flipped it, so the arrow shows the new
            // state: -1 when open, 1 when folded.
            TitleBtn.Node.Need("Arrow").Scale = new(1, isOpenEd ? -1 : 1);
        }, Function.Instance.Fade));
    }
}
