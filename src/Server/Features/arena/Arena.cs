using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A line of a lord's log, with a report for each bout.</summary>
public sealed record ArenaFight(ulong Other, int OthersRating, bool WasChallenger, bool IsWon, int Points, List<Battle> Bouts);

public sealed partial class Player
{
    public DayCount ArenaChallenges { get; set; } = new();
    /// <summary>The oldest first.</summary>
    public List<ArenaFight> ArenaLog { get; set; } = [];
    /// <summary>They were challenged since they last read the log.</summary>
    public bool ArenaLogIsNew { get; set; }
    /// <summary>Whom they were last offered, and nobody else may be challenged.</summary>
    [JsonIgnore] public List<ulong> ArenaRivals { get; set; } = [];
    /// <summary>The day whose challenges the client was last told of.</summary>
    internal DateTime? ArenaShownOn;
}

public sealed partial class Game { public Arena Arena => The<Arena>(); }

/// <summary>Lords challenge each other's teams for points. Nobody loses soldiers.</summary>
public sealed partial class Arena(Game game) : Feature(game)
{
    public const int FromHall = OpensAt.Arena, ChallengesADay = 5;
    const int MostBought = 10, PriceStep = 20, LongestLog = 10;
    /// <summary>What <see cref="Player.ArenaChallenges"/> counts.</summary>
    const int Fought = 1, Bought = 2;
    /// <summary>The places, seen from the player's own, from which each rival is drawn: a bold, an even and a safe choice.</summary>
    static readonly (int From, int To)[] Reaches = [(-30, -11), (-10, -1), (1, 10)];

    ArenaLadder Ladder => Game.ArenaLadder;

    public override void Register(Requests on)
    {
        void On(string name, Action<Player, ProtocolBytes> handler) => on.On(name, (player, request) =>
        {
            if (Refuses(player, player.HallLevel < FromHall ? "{竞技场在市政厅9级开放}" : null))
                return;
            Ladder.Enrol(player);
            handler(player, request);
        });
        On("CSLogic_GetJJCInfo", (player, _) => SendStanding(player));
        On("CSLogic_GetJJCOtherInfo", (player, _) => SendRivals(player, DrawRivals(player)));
        On("CSLogic_AddChallengeCount", (player, _) => BuyChallenge(player));
        On("CSLogic_ChallengeJJCOther", (player, request) => Challenge(player, request.GetULong()));
        On("CSLogic_FindJJCAwardInfo", (player, request) => SendRewards(player, request.GetInt()));
        On("CSLogic_FindJJCLog", (player, _) => SendLog(player));
        On("CSLogic_FindJJCRank", (player, _) => SendRanking(player));
        On("CSLogic_FindJJCTroopInfo", (player, request) => SendTeam(player, request.GetULong()));
        On("CSLogic_GetJJCDefInfo", (player, _) => SendOwnTeam(player));
        On("CSLogic_FindJJCFightReport", (player, request) => ShowReport(player, request.GetULong()));
    }

    public override void Enter(Player player) => player.ArenaShownOn = null;

    /// <summary>A screen that stays open over midnight would else go on refusing challenges.</summary>
    public override void Settle(Player player)
    {
        if (player.ArenaShownOn < Game.Clock.Today)
            SendStanding(player);
    }

    int Today(Player player, int what) => player.ArenaChallenges.Of(what, Game.Clock.Today);
    int ChallengesLeft(Player player) => ChallengesADay + Today(player, Bought) - Today(player, Fought);

    void BuyChallenge(Player player)
    {
        var price = PriceStep * (Today(player, Bought) + 1);
        if (Refuses(player, Today(player, Bought) >= MostBought ? "{今日的挑战次数已买完}" : null)
            || !Game.Questions.Agrees(player, $"{{再买一次挑战吗？}}\n{price} {{红宝石}}") || !Game.Treasury.PayRubine(player, price))
            return;
        player.ArenaChallenges.Add(Bought, 1, Game.Clock.Today);
        SendStanding(player);
    }

    /// <summary>At either end of the ladder the nearest lords fill in.</summary>
    List<ulong> DrawRivals(Player player)
    {
        var ranked = Ladder.Ranked();
        var own = ranked.IndexOf(player);
        var free = ranked.Index().Where(entry => entry.Item != player && ArenaTeam.IsFielded(entry.Item)).ToList();
        List<(int Index, Player Item)> drawn = [];
        foreach (var (from, to) in Reaches)
        {
            var wanted = own + Game.Luck.Next(from, to + 1);
            drawn.Add(free.Except(drawn).MinBy(entry => Math.Abs(entry.Index - wanted)));
        }
        return [.. drawn.OrderBy(entry => entry.Index).Select(entry => entry.Item.Id)];
    }

    /// <summary>The client's buttons are off until it has rivals again, so a refusal sends them, too.</summary>
    void Challenge(Player player, ulong id)
    {
        var rival = player.ArenaRivals.Contains(id) ? Game.Lords.Reach(id) : null;
        var isRefused = Refuses(player,
            ChallengesLeft(player) < 1 ? "{挑战次数} {不足}"
            : !ArenaTeam.IsFielded(player) ? "{请先设置1支队伍}"
            : rival == null || !ArenaTeam.IsFielded(rival) ? "{该对手现在无法挑战}" : null);
        if (!isRefused)
        {
            player.ArenaChallenges.Add(Fought, 1, Game.Clock.Today);
            Conclude(player, Duel(player, rival!, Game.Luck.Next()));
        }
        SendStanding(player);
        SendRivals(player, isRefused ? player.ArenaRivals : DrawRivals(player));
    }

    /// <summary>Only the deciding bout goes to the mail, which a day's challenges would else fill.</summary>
    void Conclude(Player player, ArenaFight fight)
    {
        Game.Reports.Add(player, fight.Bouts[^1]);
        Game.Props.GiveForFight(player, fight.IsWon, [], ArenaLadder.Purse(fight.IsWon));
        Game.Tasks.Did(player, "arena");
    }

    /// <summary>Fights it out, moves the points and writes both logs.</summary>
    public ArenaFight Duel(Player challenger, Player defender, int seed)
    {
        var (attack, defence) = (ArenaTeam.Of(Game, challenger), ArenaTeam.Of(Game, defender));
        var bouts = attack.Against(Game.Tables, defence, seed).ConvertAll(bout =>
            Game.Reports.Write(bout, BattleSide.Of(challenger, bout.Attacker), BattleSide.Of(defender, bout.Defender), default));
        var isWon = bouts[^1].Result == (int)FightResult.AttackerWon;
        var (won, lost) = isWon ? Ladder.Move(challenger, defender) : Ladder.Move(defender, challenger);
        var fight = new ArenaFight(defender.Id, defence.Rating, WasChallenger: true, isWon, isWon ? won : -lost, bouts);
        Log(challenger, fight);
        if (!defender.IsInvented)
            LogDefence(defender, new(challenger.Id, attack.Rating, WasChallenger: false, !isWon, isWon ? -lost : won, bouts));
        return fight;
    }

    void LogDefence(Player defender, ArenaFight fight)
    {
        Log(defender, fight);
        defender.ArenaLogIsNew = true;
        SendStanding(defender);
    }

    static void Log(Player lord, ArenaFight fight) => lord.ArenaLog = [.. lord.ArenaLog.Append(fight).TakeLast(LongestLog)];

    static void ShowReport(Player player, ulong id)
    {
        var battle = player.ArenaLog.SelectMany(fight => fight.Bouts).FirstOrDefault(bout => bout.Id == id);
        if (!Refuses(player, battle == null ? "{该战报已不存在}" : null))
            Reports.Show(player, battle!);
    }
}
