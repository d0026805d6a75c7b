/*
 * Runs a road of numbered stages that a player must win in order, each fought on the small map.
 * Start checks that the stage is open and hands its garrison to SmallMaps with Ended as the
 * callback, where stars are recorded and rewards given. The length of StageStars is the number of
 * stages passed, and a stage's entry sits at its number less one; access, sweep and ranking follow
 * from that. SweptOn limits the sweep to one a day until Settle clears it.
 */
using Marrowgate.Shared;
using static Marrowgate.Shared.PropIds;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The most stars that they have won at each passed stage, from the first on.</summary>
    public List<int> StageStars { get; set; } = [];
    /// <summary>Null while today's sweep is still to be had.</summary>
    public DateTime? SweptOn { get; set; }
}

public sealed partial class Game { public Expedition Expedition => The<Expedition>(); }

/// <summary>A road of stages, won one after another. The first victory pays once, the day's sweep for all that are passed.</summary>
public sealed class Expedition(Game game) : Feature(game)
{
    public const int Stages = 30, FromHall = OpensAt.Expedition, Coin = 1441;
    /// <summary>Its type in "AiInfo", where the difficulty is the stage.</summary>
    const int Defenders = 41;
    const int StagesToChest = 5, Listed = 50;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetExpeditionInfo", (player, _) => SendProgress(player));
        on.On("CSLogic_GetECurrNum", (player, _) => SendCoins(player));
        on.On("CSLogic_GetSweepProp", (player, _) => Sweep(player));
        on.On("CSLogic_GetLevelInfo", (player, request) => Describe(player, request.GetInt()));
        on.On("CSLogic_PFTryFight", (player, request) => Start(player, request.GetInt(), request.GetIds()));
        on.On("CSLogic_GetERankList", (player, _) => SendRanking(player));
    }

    public override void Settle(Player player)
    {
        if (player.SweptOn is not { } day || day >= Game.Clock.Today)
            return;
        (player.SweptOn, player.Changed) = (null, true);
        SendSweep(player);
    }

    public override int? Reached(Player player, string goal) => goal == "stages" ? player.StageStars.Count : null;

    public static string? WhyNotEnter(Player player) => player.HallLevel < FromHall ? "{市政厅7级后可探索荒原}" : null;
    public static void SendCoins(Player player) => player.Send("SCLogic_GetECurrNum", player.CountOf(Coin));

    /// <summary>
    /// The sweep flag and the count come first, then number and stars for each passed stage: 3 and
    /// 2 stars with no sweep yet give 0, 2, 1, 3, 2, 2.
    /// </summary>
    static void SendProgress(Player player) => player.Send("SCLogic_GetAllLevelsStatus",
        [player.SweptOn is null ? 0 : 1, player.StageStars.Count, .. player.StageStars.SelectMany((stars, at) => new[] { at + 1, stars })]);

    // ---- a stage ----

    static List<Prop> FirstReward(int stage)
    {
        List<Prop> reward = [new(Coin, 100 + 20 * stage), new(Rubies, 20 + 2 * stage), new(Journal, 1 + stage / 3)];
        // Chests count up from ClayChest: stage 5 gives that id, stage 10 the next, stage 30 the
        // fifth after it, so these six ids must stay consecutive.
        return stage % StagesToChest == 0 ? [.. reward, new(ClayChest + stage / StagesToChest - 1, 1)] : reward;
    }

    static List<Prop> SweepReward(int stage) => [new(Coin, 20 + stage), new(Notes, 1 + stage / 10)];

    /// <summary>
    /// Null means that the fight is allowed. With four stages passed, 1 to 5 are open and 6 is
    /// refused; the cap keeps 31 shut at the end of the road.
    /// </summary>
    static string? WhyNotFight(Player player, int stage) =>
        WhyNotEnter(player) ?? (stage < 1 || stage > Math.Min(Stages, player.StageStars.Count + 1) ? "{请先通过前面的关卡}" : null);

    void Describe(Player player, int stage)
    {
        if (Refuses(player, WhyNotFight(player, stage)))
            return;
        var detail = new StageDetail(SmallMap.Conditions, FirstReward(stage), SweepReward(stage), Game.Tables.Garrison(Defenders, stage).ConvertAll(EnemyInfo.Of));
        player.Send("SCLogic_GetLevelsInfo", detail.Write);
    }

    public void Start(Player player, int stage, List<int> troops)
    {
        if (!Refuses(player, WhyNotFight(player, stage)))
            Game.SmallMaps.Start(player, SmallMapKind.Stage, stage, troops, Game.Tables.Garrison(Defenders, stage), end => Ended(player, stage, end));
    }

    void Ended(Player player, int stage, SmallMapEnd end)
    {
        // Must be read before the list grows. The zero added below makes the slot that is written
        // next: winning stage 5 after four passed fills index 4. A replay can only raise the
        // stars.
        var isFirst = end.IsVictory && stage > player.StageStars.Count;
        if (isFirst)
            player.StageStars.Add(0);
        if (end.IsVictory)
        {
            player.StageStars[stage - 1] = Math.Max(player.StageStars[stage - 1], end.StarsEarned);
            Game.Tasks.Did(player, "expedition");
        }
        Game.Props.GiveForFight(player, end.IsVictory, end.Stars, isFirst ? FirstReward(stage) : []);
        SendProgress(player);
        SendCoins(player);
    }

    // ---- the sweep ----

    static void SendSweep(Player player) => player.Send("SCLogic_GetSweepProp", player.SweptOn is null ? 0 : 1);

    void Sweep(Player player)
    {
        if (!Refuses(player, player.StageStars.Count == 0 ? "{通过第一关后才能扫荡}" : player.SweptOn is null ? null : "{今天已经扫荡过了}"))
        {
            player.SweptOn = Game.Clock.Today;
            // With three stages passed, the coins come to 21 + 22 + 23 = 66.
            Game.Props.Give(player, [.. Prop.Summed(Enumerable.Range(1, player.StageStars.Count).SelectMany(SweepReward))]);
            Game.Tasks.Did(player, "sweep");
            SendCoins(player);
        }
        // Sent after a refusal too, so the client gets the current flag either way.
        SendSweep(player);
    }

    // ---- the ranking ----

    /// <summary>An invented lord has come about as far as their hall allows.</summary>
    static (int Stages, int Stars) ProgressOf(Player lord)
    {
        if (!lord.IsInvented)
            return (lord.StageStars.Count, lord.StageStars.Sum());
        // Multiplies before the integer division: nine levels above FromHall give 10 * 7 / 4 = 17,
        // and an Id of 3 takes off 21 % 9 = 3, which leaves 14 stages and 28 stars. The Id sets
        // lords of equal hall level apart, the same way each time.
        var stages = Math.Clamp((lord.HallLevel - FromHall + 1) * 7 / 4 - (int)(lord.Id * 7 % 9), 0, Stages);
        return (stages, 2 * stages);
    }

    /// <summary>The player is always in it: at their place, or after the last.</summary>
    void SendRanking(Player player)
    {
        // More stages rank first, then more stars, then the lower Id.
        var ranked = Game.Lords.All.Where(lord => lord.Id == player.Id || ProgressOf(lord).Stages > 0).OrderByDescending(ProgressOf).ThenBy(lord => lord.Id);
        var message = player.Message("SCLogic_GetRankingList");
        // Places are numbered before the filter, so a player beyond the fiftieth keeps their true
        // rank.
        message.AddList([.. ranked.Index().Where(entry => entry.Index < Listed || entry.Item.Id == player.Id)], entry =>
        {
            var (lord, (stages, stars)) = (entry.Item, ProgressOf(entry.Item));
            new StageRank(lord.HeadPicture, lord.HeadFrame, stages, Game.Unions.NameOf(lord.Id), lord.Name, lord.Id == player.Id, entry.Index + 1, lord.Id, stars).Write(message);
        });
        player.Send(message);
    }
}
