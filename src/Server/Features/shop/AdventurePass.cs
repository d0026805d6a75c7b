/*
 * Runs each lord's timed pass, in which missions and bought experience raise a level and each
 * level opens rewards on two tracks. Settle drives it by time: it starts or replaces the round and
 * renews the missions of the day and week. Requests pass through the check in Register, so their
 * handlers can count on a round being there. The round in Player.Pass holds only counters and
 * marks, and level, mission states and open rewards are worked out from them when asked.
 * OfferUpgrade merely shows the price of the second track; Sold is what unlocks it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One round of a lord's adventure pass.</summary>
public sealed class PassRound
{
    public DateTime End { get; set; }
    /// <summary>Since the round began.</summary>
    public int Experience { get; set; }
    public bool IsUpgraded { get; set; }
    /// <summary>The level up to which each track has been claimed.</summary>
    public int FreeClaimed { get; set; }
    public int UpgradedClaimed { get; set; }
    public List<MissionRun> Missions { get; set; } = [];

    /// <summary>
    /// A round starts at level 1 with no experience. There is no upper limit here, so experience
    /// must be added through Gain, which caps it.
    /// </summary>
    internal int Level => 1 + Experience / PassPlan.LevelExperience;
    /// <summary>
    /// The marks hold the last level claimed: at level 4 with FreeClaimed 2, levels 3 and 4 are
    /// open. A new round has its marks at 0, so the reward of level 1 is open at once.
    /// </summary>
    internal bool HasRewards => FreeClaimed < Level || IsUpgraded && UpgradedClaimed < Level;
}

/// <summary>A mission in its day or week.</summary>
/// <param name="DeedsBefore">How often its deed had been done when that began.</param>
public sealed record MissionRun(int Id, DateTime Since, int DeedsBefore)
{
    /// <summary>
    /// A positional property of a record can only be set at creation; this declaration takes its
    /// place and adds a setter.
    /// </summary>
    public DateTime Since { get; set; } = Since;
    public bool IsClaimed { get; set; }
}

public sealed partial class Player
{
    /// <summary>Null until the city hall is high enough.</summary>
    public PassRound? Pass { get; set; }
}

public sealed partial class Game { public AdventurePass AdventurePass => The<AdventurePass>(); }

/// <summary>Missions give experience, and each level a reward on a free track and on one that is bought. See <see cref="PassPlan"/>.</summary>
public sealed class AdventurePass(Game game) : Feature(game), IShop
{
    /// <summary>
    /// The first set is the state of a level's reward, the second that of a mission. The number 2
    /// is in both with different meanings, so they must not be mixed.
    /// </summary>
    const int Claimable = 0, Claimed = 1, Locked = 2;
    const int UnderWay = 2, Done = 3, Rewarded = 4;

    static readonly string NotOpen = $"{{需要}} {{市政厅}} {{等级}}{PassPlan.HallLevel}";

    public override void Register(Requests on)
    {
        On("CSLogic_GetFeatInfo", (player, _, _) => SendPage(player));
        On("CSLogic_FeatRecvReward", (player, pass, _) => ClaimRewards(player, pass));
        On("CSLogic_FeatRecvTask", (player, pass, request) => ClaimMission(player, pass, request.GetInt()));
        On("CSLogic_FeatBuyExp", (player, pass, _) => BuyExperience(player, pass));
        On("CSLogic_FeatUpGrade", (player, _, _) => OfferUpgrade(player));

        // Without a pass the player gets the refusal and the handler doesn't run, which is why the
        // handlers take a PassRound that isn't null.
        void On(string name, Action<Player, PassRound, ProtocolBytes> answer) => on.On(name, (player, request) =>
        {
            if (!Refuses(player, player.Pass == null ? NotOpen : null))
                answer(player, player.Pass!, request);
        });
    }

    public static bool HasNews(Player player) =>
        player.Pass is { } pass && (pass.HasRewards || PassPlan.Missions.Any(mission => StateOf(player, mission) == Done));

    // ---- time ----

    public override void Settle(Player player)
    {
        // With no pass the whole assignment is skipped, its right side included, so reading
        // player.Pass.End can't fail.
        player.Pass?.End = Game.Clock.EndOf(player.Pass.End, PassPlan.Days * Days.Seconds);
        // The hall level counts only for the first round; later ones start whenever the last has
        // ended.
        if (player.Pass == null ? player.HallLevel >= PassPlan.HallLevel : player.Pass.End <= Game.Clock.Now)
            StartRound(player);
        if (player.Pass is not { } pass)
            return;
        foreach (var mission in PassPlan.Missions)
        {
            var since = mission.IsWeekly ? Game.Clock.Monday : Game.Clock.Today;
            // A missing run compares as false, so a mission without one is set up here just like
            // one from an earlier day or week.
            if (RunOf(player, mission)?.Since >= since)
                continue;
            // Removing the old run keeps one run for each id, which RunOf relies on. A mission
            // that was done but not claimed is lost with it. The present count of the deed becomes
            // the new zero mark.
            pass.Missions.RemoveAll(run => run.Id == mission.Id);
            pass.Missions.Add(new(mission.Id, since, player.Deeds.GetValueOrDefault(mission.Goal)));
            player.Changed = true;
        }
    }

    /// <summary>What was earned and not claimed comes by mail.</summary>
    void StartRound(Player player)
    {
        // This has to come before the new round is assigned, which drops the old one along with
        // its marks.
        if (player.Pass is { HasRewards: true } last)
            Game.Mails.Send(player, "{城主的冒险}", "{mail.pass}", TakeRewards(last));
        player.Pass = new() { End = Game.Clock.Today.AddDays(PassPlan.Days) };
        player.Changed = true;
        SendTab(player);
    }

    // ---- missions and experience ----

    static MissionRun? RunOf(Player player, PassMission mission) => player.Pass?.Missions.Find(run => run.Id == mission.Id);

    /// <summary>
    /// With 12 deeds before, 20 now and a goal of 5, the difference of 8 is cut to 5. StateOf needs
    /// that cut, as it tests for equality with the goal.
    /// </summary>
    static int ProgressOf(Player player, PassMission mission) =>
        RunOf(player, mission) is { } run ? Math.Min(mission.Count, player.Deeds.GetValueOrDefault(mission.Goal) - run.DeedsBefore) : 0;

    static int StateOf(Player player, PassMission mission) =>
        RunOf(player, mission) is { IsClaimed: true } ? Rewarded : ProgressOf(player, mission) == mission.Count ? Done : UnderWay;

    static void ClaimMission(Player player, PassRound pass, int id)
    {
        var mission = Array.Find(PassPlan.Missions, mission => mission.Id == id);
        // An id that fits no mission is refused as one under way, so mission isn't null below.
        if (Refuses(player, (mission == null ? UnderWay : StateOf(player, mission)) switch { Rewarded => "{已领取}", UnderWay => "{未达成}", _ => null }))
            return;
        // From here StateOf gives Rewarded until Settle replaces the run, so a mission pays once
        // in its day or week.
        RunOf(player, mission!)!.IsClaimed = true;
        player.Send("SCLogic_FeatRecvTask", id);
        Gain(player, pass, mission!.Experience);
    }

    void BuyExperience(Player player, PassRound pass)
    {
        // The level is checked first, so nobody at the top pays for experience that the cap would
        // swallow.
        if (!Refuses(player, pass.Level == PassPlan.Levels ? "{冒险等级已满}" : null) && Game.Treasury.PayRubine(player, ShopRules.PassExperiencePrice))
            Gain(player, pass, ShopRules.PassExperience);
    }

    static void Gain(Player player, PassRound pass, int experience)
    {
        pass.Experience = Math.Min(PassPlan.MostExperience, pass.Experience + experience);
        // Claimed missions are answered with this message too, since it carries the new level and
        // bar.
        player.Send("SCLogic_FeatBuyExp", pass.Level, InBar(pass), PassPlan.LevelExperience);
    }

    /// <summary>
    /// With 100 for a level, 250 experience would be level 3 with 50 in the bar. At the last level
    /// the bar is shown full instead.
    /// </summary>
    static int InBar(PassRound pass) => pass.Level == PassPlan.Levels ? PassPlan.LevelExperience : pass.Experience % PassPlan.LevelExperience;

    // ---- rewards ----

    void ClaimRewards(Player player, PassRound pass)
    {
        if (Refuses(player, pass.HasRewards ? null : "{没有可领取的奖励}"))
            return;
        Game.Props.Give(player, TakeRewards(pass));
        player.Send("SCLogic_FeatRecvReward");
    }

    static List<Prop> TakeRewards(PassRound pass)
    {
        // Without the upgrade this is 0, as is UpgradedClaimed, so that range is empty. Once
        // bought, the track also pays for earlier levels: at level 5 with FreeClaimed 3, the free
        // track gives 4 and 5, the upgraded one 1 to 5.
        var upgradedTo = pass.IsUpgraded ? pass.Level : 0;
        var rewards = Between(pass.FreeClaimed, pass.Level).SelectMany(PassPlan.Free).Concat(Between(pass.UpgradedClaimed, upgradedTo).SelectMany(PassPlan.Upgraded));
        (pass.FreeClaimed, pass.UpgradedClaimed) = (pass.Level, upgradedTo);
        // The query runs only now, after the marks have moved. It still yields the old ranges,
        // because Between was handed plain numbers when the query was built.
        return Prop.Summed(rewards);

        // Range takes a start and a count and throws on a negative count, so claimed must not be
        // above level.
        static IEnumerable<int> Between(int claimed, int level) => Enumerable.Range(claimed + 1, level - claimed);
    }

    // ---- the track that is bought ----

    public string? Refusal(Player player, PayInfo offer) =>
        offer.gift_type != OfferKinds.Pass ? null : player.Pass == null ? NotOpen : player.Pass.IsUpgraded ? "{已购买}" : null;

    public bool IsSoldOut(Player player, PayInfo offer) => offer.gift_type == OfferKinds.Pass && player.Pass is { IsUpgraded: true };

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type != OfferKinds.Pass || player.Pass is not { IsUpgraded: false } pass)
            return;
        // The upgrade belongs to this round alone; the next starts without it.
        pass.IsUpgraded = true;
        player.Send("SCLogic_AdventuresUpGrade");
    }

    void OfferUpgrade(Player player)
    {
        var offer = Game.Tables.Offer(OfferKinds.Pass, 1, 1);
        // A missing offer is itself refused, so offer isn't null below.
        if (Refuses(player, offer == null ? "{该商品已下架}" : Game.Offers.Refusal(player, offer)))
            return;
        var message = player.Message("SCLogic_FeatUpGrade");
        message.AddInt(offer!.Rubies);
        message.AddProps(offer.BesideRubies);
        offer.Key.Write(message);
        message.AddInt(offer.Price);
        player.Send(message);
    }

    // ---- messages ----

    public static void SendTab(Player player) => player.Send("SCLogic_AdventuresCityLordBtn", player.Pass == null ? 0 : 1);

    public void SendPage(Player player)
    {
        if (player.Pass is not { } pass)
            return;
        var message = player.Message("SCLogic_GetFeatInfo");
        message.AddLong(Game.Clock.SecondsTo(pass.End));
        message.AddInts(pass.Level, InBar(pass), 0, PassPlan.LevelExperience, pass.HasRewards ? 1 : 0);
        message.AddString("");
        AddTracks(message, pass);
        message.AddList(PassPlan.Missions, mission =>
        {
            message.AddInts(mission.Id, StateOf(player, mission));
            message.AddString(mission.Name);
            message.AddInts(ProgressOf(player, mission), mission.Count, mission.Experience, mission.IsWeekly ? 2 : 1);
        });
        message.AddInt(pass.IsUpgraded ? 1 : 0);
        player.Send(message);
    }

    static void AddTracks(ProtocolBytes message, PassRound pass)
    {
        message.AddInt(PassPlan.Levels);
        for (var level = 1; level <= PassPlan.Levels; level++)
        {
            // With a mark of 2 at level 4, levels 1 and 2 are Claimed, 3 and 4 Claimable, and the
            // rest Locked. The upgraded track is Locked throughout until it is bought.
            int Status(int claimed) => level <= claimed ? Claimed : level <= pass.Level ? Claimable : Locked;
            message.AddInts(level, Status(pass.FreeClaimed), pass.IsUpgraded ? Status(pass.UpgradedClaimed) : Locked);
            message.AddProps(PassPlan.Free(level));
            message.AddProps(PassPlan.Upgraded(level));
        }
    }
}
