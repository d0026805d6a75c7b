/*
 * Shows a ranking handed over by the caller, with the player's own place repeated in a separate
 * row. One pass over the entries fills the list and picks the own entry; Fill then draws both
 * kinds of row alike. Entries with a rank below 1 stay out of the list but can still supply the
 * own row.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

/// <summary>Whose cities are liked most, and what that wins.</summary>
public sealed class ActiveRankPanel : PanelBase<ActiveRankPanel>
{
    List<PlayerActiveRankInfo> rankInfos = [];

    public override void Init(params object[] args)
    {
        base.Init(args);
        rankInfos = (List<PlayerActiveRankInfo>)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        var template = skin.Need("RankList/Content/RankObj");
        PlayerActiveRankInfo? own = null;
        bool isListed = false;
        foreach (var entry in rankInfos)
        {
            bool isOwn = entry.otherId == Player.Instance.UserId;
            if (entry.rankNum >= 1)
            {
                // The player is listed once. Places 5 and then 7 show just 5, and the skip also
                // keeps the 5 as own entry.
                if (isOwn && isListed)
                    continue;
                Fill(template.Row(), entry);
                isListed |= isOwn;
            }
            if (isOwn)
                own = entry;
        }
        var me = Player.Instance;
        // Without an entry the row is built from the player's own data.
        Fill(skin.Need("SelfRankObj"), own ?? new() { otherId = me.UserId, PlayerName = me.PlayerName, headNum = me.HeadImgNum, headFrameNum = me.HeadBoxNum });
    }

    static void Fill(Node row, PlayerActiveRankInfo entry)
    {
        LordView.ShowPlaceOnSheet(row, entry.rankNum, none: "--");
        LordView.ShowHead(row.Need("Head"), entry.headNum, entry.headFrameNum);
        LordView.LeadToProfile(row.Need("Head"), entry.otherId);
        row.Need<Text>("Name").Content = Text.Literal(entry.PlayerName);
        row.Need<Text>("Master").Content = LordView.Union(entry.unionName);
        row.Need<Text>("Likes").Content = $"{entry.acriveCount:N0}";
        row.Need("Reward/NoText").Active = entry.propId == 0;
        if (entry.propId != 0)
            GameMgr.Instance.InitPropObj(row.Need("Reward/Prop"), new(entry.propId, 1), ShowCount: false);
    }
}
