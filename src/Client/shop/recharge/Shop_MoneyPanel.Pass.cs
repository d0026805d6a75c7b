/*
 * Runs the adventure pass on server replies: the buttons only send requests, and the On… handlers
 * change what is shown. OnPass is the full load, which rebuilds both reward tracks and the mission
 * list; OnExperience, OnRewardsClaimed, OnUpgraded and OnMissionClaimed then alter that kept state
 * in place. Level, bought track and adRewards are shared between them, so a handler must update
 * the level or the track before it moves rewards. Each handler reads its message strictly in
 * order, and a skipped or swapped read would shift what follows.
 */
namespace Marrowgate.Client;

// The adventure pass: its level, two tracks of rewards, and the missions of the day and the week.
public sealed partial class Shop_MoneyPanel
{
    const int RewardView = 1, DayView = 2, WeekView = 3;

    /// <summary>
    /// Indexed by view number minus one, so the order must follow the constants above: DayView is 2
    /// and picks the entry at index 1.
    /// </summary>
    static readonly string[] ViewButtons = ["CZDMXRewardBtn", "CZDMXDayBtn", "CZDMXWeekBtn"];

    /// <summary>
    /// CZDMXIsUpgrade is 0 while the second track is locked and 1 once it is bought. passView keeps
    /// the view last turned to, so that OnPass can redraw its missions.
    /// </summary>
    int CZDMXLevel, CZDMXIsUpgrade, passView;
    /// <summary>
    /// Set as soon as the request goes out, so that turning back to the tab doesn't ask again.
    /// </summary>
    bool isGetCZDMXInfo;
    /// <summary>Empty until the pass has arrived, so that an early reply finds nothing to change.</summary>
    List<AdventuresReward> adRewards = [];
    List<AdventuresMission> adMissions = [];

    Node ViewButton(int view) => PageOf(Pass).Need($"Views/{ViewButtons[view - 1]}");
    Node CZDMXRewardPage => PageOf(Pass).Need("CZDMXRewardPage");
    Node CZDMXMissionPage => PageOf(Pass).Need("CZDMXMissionPage");
    Node CZDMXBuyMXUpGradePage => skin.Need("CZDMXBuyMXUpGradePage");

    void BindPass()
    {
        // The loop variable is new in each round, so each handler keeps its own view.
        foreach (int view in (int[])[RewardView, DayView, WeekView])
            ViewButton(view).Need<Button>("").Clicked += () => ChangeCZDMXPage(view);
        var buy = PageOf(Pass).Need("CZDMXBuyLevelBtn");
        buy.Need<Text>("Text").Content = $"{{购买}} {ShopRules.PassExperience} {{经验}}";
        buy.Need<Text>("Price").Content = $"{ShopRules.PassExperiencePrice}";
        buy.Need<Button>("").Clicked += AdventuresCityLordExp;
        CZDMXRewardPage.Need<Button>("CZDMXGetAllBtn").Clicked += AdventuresCityLordReward;
        CZDMXRewardPage.Need<Button>("Upper/UnlockBtn").Clicked += AdventuresUpGrade;
        CZDMXBuyMXUpGradePage.Need<Button>("CloseBtn").Clicked += () => CZDMXBuyMXUpGradePage.Active = false;
    }

    void AdventuresCityLordInfo()
    {
        if (!isGetCZDMXInfo)
            GameMgr.Ask("CSLogic_GetFeatInfo");
        isGetCZDMXInfo = true;
    }

    static void AdventuresCityLordReward() => GameMgr.Ask("CSLogic_FeatRecvReward");
    static void AdventuresCityLordTask(int id) => GameMgr.Ask("CSLogic_FeatRecvTask", id);
    static void AdventuresCityLordExp() => GameMgr.Ask("CSLogic_FeatBuyExp");
    static void AdventuresUpGrade() => GameMgr.Ask("CSLogic_FeatUpGrade");

    /// <summary>
    /// Day and week share one mission page, which is refilled for the view turned to. The button of
    /// the current view is disabled, so it can't be pressed twice.
    /// </summary>
    void ChangeCZDMXPage(int val)
    {
        passView = val;
        for (int view = RewardView; view <= WeekView; view++)
        {
            ViewButton(view).Need<Button>("").Interactable = view != val;
            ViewButton(view).Need("Select").Active = view == val;
        }
        CZDMXRewardPage.Active = val == RewardView;
        CZDMXMissionPage.Active = val != RewardView;
        // The reward view leaves early and keeps its dot, which goes out when rewards are claimed.
        // A mission dot goes out as soon as its view is looked at.
        if (val == RewardView)
            return;
        ViewButton(val).Need("RedTip").Active = false;
        RefreshMission(val);
    }

    // ---- the whole pass ----

    void OnPass(ProtocolBytes proto)
    {
        long seconds = proto.GetLong();
        CZDMXLevel = proto.GetInt();
        int experience = proto.GetInt();
        // Read and dropped, like the string below, only to bring the reader to the next field.
        proto.GetInt();
        int needed = proto.GetInt();
        bool hasRewards = proto.GetInt() == 1;
        proto.GetString();
        // Cleared first, because RefreshCZDMXInfo can light the dots but doesn't put them out.
        ShowRewardDots(false);
        RefreshCZDMXInfo(experience, needed, hasRewards);
        ReadTracks(proto);
        adMissions = proto.GetList(25, AdventuresMission.Read);
        // A mission dot means that at least one mission of that view is done and not yet claimed.
        foreach (int view in (int[])[DayView, WeekView])
            ViewButton(view).Need("RedTip").Active = MissionsOf(view).Any(mission => mission.Status == AdventuresMission.Done);
        RefreshMission(passView);
        // Stands behind the mission list in the message, so it can't be read earlier. Nothing
        // above depends on it: the rewards have taken their states from the message.
        CZDMXIsUpgrade = proto.GetInt();
        RefreshUpGrade();
        Run(Countdown.From(seconds, ShowTimeLeft), nameof(ShowTimeLeft));
    }

    /// <summary>Hundreds of hours say little, so the days stand above them. Today counts as one.</summary>
    void ShowTimeLeft(long seconds)
    {
        // Rounded up, so a started day counts in full: 90,000 seconds are about 1.04 days and show
        // as 2.
        CZDMXRewardPage.Need<Text>("Days").Content = $"{{剩余天数}}:{Math.Ceiling((double)seconds / TimeSpan.SecondsPerDay)}";
        CZDMXRewardPage.Need<Text>("Time").Content = "{重置时间}:" + Function.Instance.RetTime_Val(seconds);
    }

    /// <summary>
    /// With isShowTip false the dots stay as they are; they aren't put out.
    /// </summary>
    void RefreshCZDMXInfo(int nowExp, int maxExp, bool isShowTip)
    {
        PageOf(Pass).Need<Text>("CZDMXLv").Content = $"{{冒险等级}}：{CZDMXLevel}";
        PageOf(Pass).Need<Text>("Bar/CZDMXExp").Content = $"{nowExp:N0}{Function.OutOf(maxExp)}";
        PageOf(Pass).Need<Image>("Bar/CZDMXVal").Fill = Function.Share(nowExp, maxExp);
        if (isShowTip)
            ShowRewardDots(true);
    }

    /// <summary>
    /// The dot on the view's button and the one on the claim button get the same value here, so
    /// they can't disagree.
    /// </summary>
    void ShowRewardDots(bool lit) => ViewButton(RewardView).Need("RedTip").Active = CZDMXRewardPage.Need("CZDMXGetAllBtn/RedTip").Active = lit;

    /// <summary>
    /// The level only rises here: a reply with a lower one than is already known keeps the known
    /// one. Going from 4 to 5 lights the dots and makes the locked rewards of level 5 claimable,
    /// those of the second track only if it is bought.
    /// </summary>
    void OnExperience(ProtocolBytes proto)
    {
        int level = proto.GetInt();
        // Compared before the level is overwritten, else no rise would be seen.
        bool rose = level > CZDMXLevel;
        CZDMXLevel = Math.Max(CZDMXLevel, level);
        // Arguments are evaluated from left to right, so the experience is read before the amount
        // needed.
        RefreshCZDMXInfo(proto.GetInt(), proto.GetInt(), rose);
        // Must follow the new level, which MoveRewards compares with.
        MoveRewards(AdventuresReward.Locked, AdventuresReward.Claimable);
        MusicMgr.Instance.PlayOneShot("getskillexp", 1);
    }

    // ---- rewards ----

    void ReadTracks(ProtocolBytes proto)
    {
        var list = CZDMXRewardPage.Need("List/Content");
        // Asked before the list is emptied. Only the first load scrolls to the reached level; a
        // later one leaves the scrolling alone.
        bool isFirst = adRewards.Count == 0;
        list.DestroyRows();
        adRewards = [];
        var levels = proto.GetList(20, p => (p.GetInt(), p.GetInt(), p.GetInt(), p.GetProps(), p.GetProps()));
        // Each level yields two rewards, one for each track, with a status and goods of their own
        // but in the same row.
        foreach (var (level, free, upper, freeGoods, upperGoods) in levels)
        {
            var row = list.Need("Item").Row($"{level}");
            row.Need<Text>("Text").Content = "{等级}" + level;
            AddReward(new(level, AdventuresReward.Free, row.Need("Normal")), free, freeGoods);
            AddReward(new(level, AdventuresReward.Upgraded, row.Need("Up")), upper, upperGoods);
        }
        if (isFirst)
            ShowReachedLevel(list);
    }

    /// <summary>
    /// The goods come first, because a lock is copied onto each item they leave in the list. Only
    /// then is the status set, when the reward's row is complete.
    /// </summary>
    void AddReward(AdventuresReward reward, int status, List<Prop> goods)
    {
        var list = reward.Trans.Need("Prop/Content");
        ShowGoods(list, goods);
        foreach (var item in list.Children)
            PageOf(Pass).Need("Lock").Copy(item).Name = "Lock";
        reward.SetStatus(status);
        adRewards.Add(reward);
    }

    /// <summary>Late in a round, the first levels are of no interest.</summary>
    void ShowReachedLevel(Node list)
    {
        const int levelsBefore = 3;
        var scroll = CZDMXRewardPage.Need<Scroll>("List");
        // Leaves three levels in view before the reached one: level 10 scrolls by 10 - 1 - 3 = 6
        // item widths, and levels up to 4 don't scroll. The next line caps this at the room there
        // is to scroll.
        float passed = Math.Max(0, CZDMXLevel - 1 - levelsBefore) * list.Need("Item").Width;
        scroll.Offset = new(MathF.Min(passed, scroll.Room.X), 0);
    }

    /// <summary>Of those that the level has reached, on the tracks that the player has.</summary>
    void MoveRewards(int from, int to)
    {
        // At level 5 without the second track, a free reward of level 5 in the state "from" moves;
        // one of level 6, or any of the second track, stays.
        foreach (var reward in adRewards)
            if (reward.Level <= CZDMXLevel && reward.Status == from && (reward.Type == AdventuresReward.Free || CZDMXIsUpgrade == 1))
                reward.SetStatus(to);
    }

    /// <summary>
    /// The reply's content isn't read. Its arrival alone turns what was claimable into claimed, by
    /// the level and track known here.
    /// </summary>
    void OnRewardsClaimed(ProtocolBytes proto)
    {
        ShowRewardDots(false);
        MoveRewards(AdventuresReward.Claimable, AdventuresReward.Claimed);
    }

    // ---- the track that is bought ----

    void RefreshUpGrade()
    {
        var upper = CZDMXRewardPage.Need("Upper");
        upper.Need("Locked").Active = upper.Need("UnlockBtn").Active = CZDMXIsUpgrade == 0;
        upper.Need("Unlocked").Active = CZDMXIsUpgrade == 1;
    }

    /// <summary>
    /// The message holds the rubies, the other goods, the offer's key and last the price, and the
    /// statements here read in that order. The key is kept by the button's action, so the click
    /// pays for the offer that the dialog shows.
    /// </summary>
    void OnUpgradeOffer(ProtocolBytes proto)
    {
        var dialog = CZDMXBuyMXUpGradePage;
        ShowGoods(dialog.Need("Shelf/Goods/Content"), [new(PropIds.Rubies, proto.GetInt()), .. proto.GetProps()]);
        var key = OfferKey.Read(proto);
        Allow(dialog.Need("CZDMXUpGradeBtn"), "{解锁}\n{￥" + proto.GetInt() + "}", () =>
        {
            dialog.Active = false;
            Pay(key);
        }, costs: true);
        dialog.Active = true;
    }

    void OnUpgraded(ProtocolBytes proto)
    {
        CZDMXIsUpgrade = 1;
        RefreshUpGrade();
        // Sets the second track's rewards up to the current level whatever state they had. Those
        // of higher levels wait for OnExperience.
        foreach (var reward in adRewards.Where(reward => reward.Type == AdventuresReward.Upgraded && reward.Level <= CZDMXLevel))
            reward.SetStatus(AdventuresReward.Claimable);
        ShowRewardDots(true);
    }

    // ---- missions ----

    IEnumerable<AdventuresMission> MissionsOf(int view) => adMissions.Where(mission => mission.Type + 1 == view);

    /// <summary>
    /// Claimed missions are left out and done ones come first, since false sorts before true. The
    /// sort is stable, so within both groups the server's order remains.
    /// </summary>
    void RefreshMission(int view)
    {
        var list = CZDMXMissionPage.Need("List/Content");
        list.DestroyRows();
        var open = MissionsOf(view).Where(mission => mission.Status != AdventuresMission.Claimed);
        foreach (var mission in open.OrderBy(mission => mission.Status != AdventuresMission.Done))
        {
            var row = list.Need("Item").Row($"{mission.ID}");
            mission.SetInfo(row);
            if (mission.Status == AdventuresMission.Done)
                Allow(row.Need("GetBtn"), "{领取}", () => AdventuresCityLordTask(mission.ID));
            else
                Shut(row.Need("GetBtn"), "{未达成}");
        }
    }

    /// <summary>
    /// The mission is marked as well as its row removed, else the next RefreshMission would bring
    /// it back. An unknown id, or a row that isn't in the list, changes nothing.
    /// </summary>
    void OnMissionClaimed(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        adMissions.Find(mission => mission.ID == id)?.Status = AdventuresMission.Claimed;
        CZDMXMissionPage.Find($"List/Content/{id}")?.Destroy();
    }
}
