/*
 * Plays the events and the annals from the player's side: deeds are reported on the server,
 * buttons are pressed in the panels, and badges, rows, red dots and mails are checked. Did makes
 * progress, Visit opens the event panel at a chosen row, and Take claims a reward and closes the
 * window that shows it. Time is skipped in days to end rounds, and requests sent without a button
 * test what the server refuses.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A newcomer at the events and the annals.</summary>
public sealed class EventTests : FacilityRun
{
    const string Left = "Left/List/Mask/Content", Right = "Body/Right/List/Mask/Content";
    const int HarvestBadge = 1581;

    static Node Skin => OAPanel.instance!.skin;
    static bool HudDot => MainPanel.instance!.EventBtn.Need("RedTip").Active;
    /// <summary>
    /// Keeps the order on the screen and leaves out inactive rows, so it can check sorting as well
    /// as presence. Rows are named by their ids.
    /// </summary>
    static string[] RowsOf(string list) => [.. Skin.Need(list).Children.Where(row => row.Active).Select(row => row.Name)];
    static bool IsForPlace(Server.CourtMail mail) => mail.Text.StartsWith("{mail.event.place}");

    /// <summary>
    /// Skip(0) lets no time pass, yet gives the client its turn, so callers can check red dots and
    /// rows straight away.
    /// </summary>
    void Did(string deed, int count)
    {
        server.Game.Do(game => game.Tasks.Did(lord, deed, count));
        Skip(0);
    }

    /// <summary>
    /// Closes a panel that is still open, so that each visit starts from a newly opened one.
    /// </summary>
    void Visit(string row)
    {
        OAPanel.instance?.Close();
        Open<OAPanel>();
        Press(Skin, $"{Left}/{row}");
    }

    /// <summary>
    /// Also proves that something was given: without a reward window the instance is null and the
    /// call throws.
    /// </summary>
    void Take(Node skin, string button)
    {
        Press(skin, button);
        GetPropPanel.instance!.Close();
    }

    [Fact]
    public void Missions_pay_once_what_the_store_takes_as_long_as_it_has_stock()
    {
        RoundTrip();
        Assert.False(HudDot);
        // Enough for missions 1 to 3 but not for 4, so the three that can be claimed must stand
        // above it.
        Did("haul", 200_000);
        Assert.True(HudDot);
        Visit("101");
        Assert.Matches("^重置时间 .*[0-9]", Shown(Skin, "Head/RefreshTime"));
        Assert.Equal(["3", "2", "1", "4"], RowsOf(Right)[..4]);
        foreach (int mission in new[] { 3, 2, 1 })
            Take(Skin, $"{Right}/{mission}/GetBtn");
        // One mission already claimed, one not yet reached and one that doesn't exist: none may
        // add to the 35 badges of the three real claims.
        foreach (int refused in new[] { 3, 4, 99 })
            GameMgr.Ask("CSLogic_GetActivityReward", 101, refused);
        Skip(0);
        Assert.Equal((35, false, true), (Me.CountOf(HarvestBadge), HudDot, Skin.Need($"{Right}/3/Done").Active));

        Press(Skin, $"{Left}/101_1");
        Assert.True(Skin.Need<Button>($"{Right}/1020/GetBtn").Costs);
        // One piece is bought alone and the remaining nine together, which empties the stock of
        // ten. Of the 35 badges 5 are left, so the ten cost 30.
        Take(Skin, $"{Right}/1020/GetBtn");
        Assert.Equal(("X9", true), (Shown(Skin, $"{Right}/1020/ManyBtn/Text"), Skin.Need<Button>($"{Right}/1020/ManyBtn").Costs));
        Take(Skin, $"{Right}/1020/ManyBtn");
        Assert.True(Skin.Need($"{Right}/1020/Done").Active);
        Assert.False(Skin.Need<Button>($"{Right}/1411/GetBtn").Interactable);

        Restart();
        // Each of these has to be refused after the restart, leaving the 5 badges: the sold-out
        // item, a count beyond the means, a negative one, one so large that multiplying it by a
        // price could overflow, and goods asked for under ids that don't sell them.
        foreach (var (id, item, count) in new[] { (101, 1020, 1), (101, 1027, 2), (101, 1027, -1), (101, 1027, int.MaxValue), (101, 1555, 1), (201, 1553, 1) })
            GameMgr.Ask("CSLogic_GetActivityStoreReward", id, item, count);
        RoundTrip();
        Assert.Equal(5, Me.CountOf(HarvestBadge));

        Visit("101_1");
        Assert.True(Skin.Need($"{Right}/1020/Done").Active);
        Skip(TimeSpan.FromDays(5));     // the next round begins before the player's eyes
        Assert.False(Skin.Need($"{Right}/1020/Done").Active);
    }

    [Fact]
    public void The_days_of_the_opening_week_open_in_turn_and_a_festival_with_rebels_follows()
    {
        Did("upgrade", 12);
        Visit("301");
        Press(Skin, "Body/Groups/Days/2");
        // The second day is still locked, so the request must bring no reward window, and the list
        // must stay on the first day's missions.
        GameMgr.Ask("CSLogic_GetActivityReward", 301, 212);
        RoundTrip();
        Assert.Equal(["112", "111", "113"], RowsOf(Right));
        Assert.Null(GetPropPanel.instance);

        // Goes a day on, a day back and on again; the lock must return with the earlier date and
        // open once more.
        foreach (int day in new[] { 1, -1, 1 })       // the clock was ahead
        {
            Skip(TimeSpan.FromDays(day));
            Assert.Equal(day < 0, Skin.Need("Body/Groups/Days/2/Lock").Active);
        }
        Press(Skin, "Body/Groups/Days/2");
        Ask("CSLogic_GetActivityDetail", 301);      // news of the event leave the day as it is
        Take(Skin, $"{Right}/212/GetBtn");
        Assert.Equal((true, false), (Skin.Need("Body/Groups/Days/1/RedTip").Active, Skin.Need("Body/Groups/Days/2/RedTip").Active));

        // With the day gained above this makes seven, the end of the opening week. Mission 112 was
        // done but never claimed, so its reward must arrive in exactly one mail.
        Skip(TimeSpan.FromDays(6));
        Assert.DoesNotContain("301", RowsOf(Left));
        Press(Skin, $"{Left}/201");
        Assert.Contains(lord.Enemies, enemy => enemy is { Kind: EnemyKind.EventRebel, IsHere: true });
        var unclaimed = Made.activityInfoList.Find(info => info.id == 301)!.MissionOf(112)!.rewards;
        Assert.Equivalent(unclaimed, lord.Mails.Single(mail => mail.Text == "{mail.event.left}").Gift, strict: true);
        Skip(TimeSpan.FromDays(7));
        Assert.DoesNotContain(lord.Enemies, enemy => enemy is { Kind: EnemyKind.EventRebel, IsHere: true });
    }

    [Fact]
    public void A_ranking_opens_from_the_store_is_paid_once_and_starts_from_nothing()
    {
        Visit("101_1");
        Press(Skin, "Head/RankBtn");
        Assert.True(Skin.Need("RankPanel/Own/Notice").Visible);
        Push("GetActivityRank", 1, 0, ActivityRank.Places, 5);
        Assert.False(Skin.Need("RankPanel/Own/Notice").Visible);        // the last place is rewarded, too
        Press(Skin, "RankPanel/BackBtn");
        Did("haul", 2_000_000);
        Press(Skin, "Head/RankBtn");
        Assert.Equal("Ada", RowsOf("RankPanel/Places/List/Mask/Content")[0]);
        var places = Skin.Need<Scroll>("RankPanel/Places/List");
        // Scrolls away from the start, to see that a refreshed ranking leaves the player's place
        // in the list alone.
        places.At = Vector2.One;
        OAPanel.GetActivityRank(101);
        RoundTrip();
        Assert.Equal(1, places.At.Y);

        // Two rounds end with a restart between them; Single then demands that the first place was
        // paid only once.
        Skip(TimeSpan.FromDays(7));
        Restart();
        Skip(TimeSpan.FromDays(7));
        Assert.Equivalent(Made.RankRewards(1, 1), lord.Mails.Single(IsForPlace).Gift, strict: true);
        Visit("101_1");
        Press(Skin, "Head/RankBtn");
        Assert.DoesNotContain("Ada", RowsOf("RankPanel/Places/List/Mask/Content"));
    }

    [Fact]
    public void Who_comes_back_weeks_later_is_paid_for_the_place_they_had()
    {
        // EnterAs makes Bea the current lord, so Ada must be kept here to be checked later.
        var ada = lord;
        Did("haul", 2_000_000);
        EnterAs("Bea", rich: false);
        Did("haul", 3_000_000);
        Visit("101_1");
        Press(Skin, "Head/RankBtn");
        Assert.Equal(["Bea", "Ada"], RowsOf("RankPanel/Places/List/Mask/Content")[..2]);

        Skip(TimeSpan.FromDays(7));
        Skip(TimeSpan.FromDays(7));
        Assert.DoesNotContain(ada.Mails, IsForPlace);
        // Stands for Ada's return: until then she has no mail, and settling must pay her for
        // second place, though another round has passed since.
        server.Game.Do(game => game.Events.Settle(ada));
        Assert.Equivalent(Made.RankRewards(1, 1), lord.Mails.Single(IsForPlace).Gift, strict: true);
        Assert.Equivalent(Made.RankRewards(1, 2), ada.Mails.Single(IsForPlace).Gift, strict: true);
    }

    [Fact]
    public void Late_answers_leave_what_was_chosen_last()
    {
        Did("haul", 5_000);
        Visit("101");
        // Holds the answers back while a claim and two changes of page are tapped, so that they
        // arrive after the last choice. The store must stay on show, with no refresh time, and the
        // claim must still bring its 5 badges.
        game.HoldsReplies = true;
        foreach (string button in new[] { $"{Right}/1/GetBtn", $"{Left}/102", $"{Left}/101_1" })
            Tap(Skin.Need(button));
        RoundTrip();
        Assert.Equal(Made.activityStores.Where(offer => offer.id == 1).Select(offer => $"{offer.exProp.PropId}"), RowsOf(Right));
        Assert.Equal((5, false), (Me.CountOf(HarvestBadge), Skin.Need("Head/RefreshTime").Active));
    }

    [Fact]
    public void A_claimed_chapter_of_the_annals_unlocks_the_next()
    {
        isOneSided = true;
        const string chapters = "Chapters/List/Mask/Content";
        server.Game.Do(game => game.Buildings.Grow(lord, 3));
        Reconnect();        // else they would hear of it in the middle
        Did("collect", 5);
        GameMgr.Ask("CSLogic_GetChronicleReward", 2);       // done, but not yet its turn
        Visit("101");
        Press(Skin, "AnnBtn");
        var annals = AnnalsPanel.instance!.skin;
        // Taken before the first claim: chapters 1 and 2 together must add 100, and the repeated
        // request for chapter 2 nothing.
        int rubies = Me.Rubine;
        Take(annals, "Detail/Page/Area/GetBtn");
        Assert.Equal((true, false), (annals.Need($"{chapters}/1/Icon/Done").Active, annals.Need($"{chapters}/2/Lock").Active));
        Assert.True(annals.Need("Detail/Page/Area/Done").Active);
        Press(annals, $"{chapters}/2");
        Take(annals, "Detail/Page/Area/GetBtn");
        GameMgr.Ask("CSLogic_GetChronicleReward", 2);
        Press(annals, $"{chapters}/3");
        Assert.Equal((rubies + 100, false), (Me.Rubine, annals.Need<Button>("Detail/Page/Area/GetBtn").Interactable));
    }
}
