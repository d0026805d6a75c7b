/*
 * Fills the three list pages of the arena panel from the server's replies. Each page's handler
 * shows it and refills its rows from the template Line. Log and ranking rows fold: the Active flag
 * of TroopInfo holds that state, and Resize sets it together with the height. These rows are named
 * by id, by which a refill keeps them unfolded and a team that arrives later finds its row.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

// The pages of rewards, of the log and of the ranking.
public sealed partial class JJCPanel
{
    const string Rows = "List/Mask/Content/";
    const float RowWidth = 745, Folded = 120, WithReports = 230, WithTeam = 250;
    /// <summary>A line of a team holds two troops. Each further one makes the row higher.</summary>
    const int PlacesInLine = 6, TeamLine = 122;

    void OnRewards(ProtocolBytes message)
    {
        Show(AwardPage);
        // The heading comes before the list in the message, so it has to be read first.
        AwardPage.Need<Text>("HeadTitle/Award").Content = message.GetString();
        var tiers = message.GetList(8, p => (Ranks: p.GetString(), Goods: p.GetProps()));
        ListPane.Refill(AwardPage.Need(Rows + "Line"), tiers, (row, tier) =>
        {
            row.Need<Text>("Rank").Content = tier.Ranks;
            ShowGoods(row, tier.Goods);
        });
    }

    static void ShowRow(Node row, ulong id, Face face, string union, int rating, string value)
    {
        // OnLog and OnRanking compare this name with the unfolded ones after the call, and OnTeam
        // later finds the row by it.
        row.Name = $"{id}";
        ShowLord(row, face, rating);
        row.Need<Text>("UnionName").Content = LordView.Union(union, none: "");
        row.Need<Text>("ValueText").Content = value;
    }

    /// <summary>Of the page that is open; one that opens has all rows folded.</summary>
    static HashSet<string> UnfoldedIn(Node page) =>
        page.Active ? [.. page.Need(Rows + "Line").Parent!.Children.Where(row => row.Active && row.Need("TroopInfo").Active).Select(row => row.Name)] : [];

    static void Resize(Node row, float height)
    {
        // A height of exactly Folded counts as closed; any greater one shows the details.
        row.Need("TroopInfo").Active = height > Folded;
        row.Size = new(RowWidth, height);
    }

    // ---- the log ----

    void OnLog(ProtocolBytes message)
    {
        // Taken before Show and Refill: Show makes the page active, and a page just opened would
        // then no longer count as closed.
        var unfolded = UnfoldedIn(LogPage);
        Show(LogPage);
        TopTran.Need("LogBtn/RedTip").Active = false;
        var fights = message.GetList(40, p => (Id: p.GetULong(), Time: p.GetString(), Face: Face.Read(p), Union: p.GetString(),
            Rating: p.GetInt(), Value: p.GetString(), Reports: p.GetList(8, report => report.GetULong())));
        ListPane.Refill(LogPage.Need(Rows + "Line"), fights, (row, fight) =>
        {
            ShowRow(row, fight.Id, fight.Face, fight.Union, fight.Rating, fight.Value);
            row.Need<Text>("TimeText").Content = fight.Time;
            row.Need<Button>("FindReportBtn").Clicked += () => Resize(row, row.Need("TroopInfo").Active ? Folded : WithReports);
            var template = row.Need("TroopInfo/Scroll View/Viewport/Content/Report");
            foreach (var (at, id) in fight.Reports.Index())
            {
                var report = template.Row();
                report.Need<Text>("Text").Content = $"{at + 1}";
                report.Need<Button>("").Clicked += () => GameMgr.AskAbout("CSLogic_FindJJCFightReport", id);
            }
            if (unfolded.Contains(row.Name))
                Resize(row, WithReports);
        });
    }

    // ---- the ranking ----

    void OnRanking(ProtocolBytes message)
    {
        var unfolded = UnfoldedIn(RankPage);
        Show(RankPage);
        var lords = message.GetList(36, p => (Id: p.GetULong(), Rank: p.GetInt(), Face: Face.Read(p), Union: p.GetString(), Rating: p.GetInt(), Score: p.GetInt()));
        ListPane.Refill(RankPage.Need(Rows + "Line"), lords, (row, lord) =>
        {
            ShowRow(row, lord.Id, lord.Face, lord.Union, lord.Rating, $"{lord.Score:N0}");
            LordView.ShowPlace(row, lord.Rank);
            row.Need("Own").Active = lord.Id == Player.Instance.UserId;
            row.Need<Button>("FindTroopBtn").Clicked += () => ToggleTeam(row, lord.Id);
            // Relies on OnTeam having stored the team before the row could unfold. The stored team
            // is shown again without asking the server.
            if (unfolded.Contains(row.Name))
                ShowTeam(row, teams[lord.Id]);
        });
    }

    /// <summary>
    /// Heroes under POS1 show that the team was filled in before, so the row just unfolds.
    /// Otherwise it stays folded until OnTeam gets the reply.
    /// </summary>
    static void ToggleTeam(Node row, ulong lord)
    {
        if (row.Need("TroopInfo").Active)
            Resize(row, Folded);
        else if (row.Need("TroopInfo/POS1").Children.Count > 0)
            Unfold(row);
        else
        {
            AwaitReply("SCLogic_FindJJCTroopInfoBack", row.Need<Button>("FindTroopBtn"));
            GameMgr.AskAbout("CSLogic_FindJJCTroopInfo", lord);
        }
    }

    /// <summary>
    /// Up to 6 active places give a height of 250, 7 to 12 give 372. ShowTeam must set the places'
    /// Active flags before this counts them.
    /// </summary>
    static void Unfold(Node row) => Resize(row, WithTeam + TeamLine * ((row.Need("TroopInfo").Children.Count(place => place.Active) - 1) / PlacesInLine));

    /// <summary>Those that have been looked at.</summary>
    readonly Dictionary<ulong, List<Hero?>> teams = [];

    void OnTeam(ProtocolBytes message)
    {
        ulong lord = message.GetULong();
        // Stored even if the row is gone, as when a newer ranking no longer lists the lord.
        var team = teams[lord] = message.GetList(4, Hero.ReadRival);
        if (RankPage.Find($"{Rows}{lord}") is { } row)
            ShowTeam(row, team);
    }

    static void ShowTeam(Node row, List<Hero?> team)
    {
        foreach (var (at, place) in row.Need("TroopInfo").Children.Index())
        {
            // Clears heroes from an earlier showing, which would otherwise stand beside the new
            // ones.
            place.DestroyRows();
            place.Active = at < Math.Max(team.Count, TroopEffects.Places);
            // Null both for an empty place and past the team's end; either way the place stays
            // blank.
            if (team.ElementAtOrDefault(at) is { } hero)
                CloneObj.Instance.CloneHero(place, hero);
        }
        Unfold(row);
    }
}
