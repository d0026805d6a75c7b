/*
 * Shows the ranking of an event over the panel, once the rank button set up in ReSetStatus has
 * asked for it. GetActivityRankBack fills the list and then the player's own line, both through
 * ShowPlace, and opens the panel last.
 */
namespace Marrowgate.Client;

// An event's ranking, with what each place will get.
public sealed partial class OAPanel
{
    Node rankPanel => skin.Need("RankPanel");
    Node rankObj => rankPanel.Need("Places/List/Mask/Content/rankObj");
    Node rankPlayer => rankPanel.Need("Own");

    void GetActivityRankBack(ProtocolBytes proto)
    {
        int ranking = proto.GetInt();
        ListPane.Refill(rankObj, proto.GetList(9, p => (Place: p.GetInt(), Name: p.GetString(), Score: p.GetInt())), (row, entry) =>
        {
            row.Name = entry.Name;
            ShowPlace(row, ranking, entry, "{排名}\n" + entry.Place);
        });
        int place = proto.GetInt();
        int score = proto.GetInt();
        // A place beyond the ranked ones stands for not being ranked.
        bool unranked = place > ActivityRank.Places;
        rankPlayer.Need("Notice").Active = unranked;
        ShowPlace(rankPlayer, ranking, (place, Player.Instance.PlayerName, score), "{我的排名}\n" + (unranked ? "{未上榜}" : place));
        // Only a newly opened ranking starts at the top; an answer that comes while it is open
        // leaves the scroll alone.
        if (!rankPanel.Active)
            rankPanel.Need<Scroll>("Places/List").Offset = default;
        rankPanel.Active = true;
    }

    static void ShowPlace(Node row, int ranking, (int Place, string Name, int Score) entry, string words)
    {
        // The first places show a medal with the number on it, the others the words given by the
        // caller.
        bool honoured = entry.Place is >= 1 and <= LordView.Medals;
        row.Need("Honour").Active = honoured;
        if (honoured)
            row.Need<Image>("Honour").Sprite = $"OAPanel/{entry.Place}";
        row.Need<Text>("Honour/Text").Content = honoured ? $"{entry.Place}" : "";
        row.Need<Text>("Rank").Content = honoured ? "" : words;
        row.Need<Text>("Name").Content = entry.Name;
        row.Need<Text>("Score").Content = $"{entry.Score:N0}";
        ShowGoods(row.Need("Goods/Content"), Tables.RankRewards(ranking, entry.Place));
    }
}
