using Marrowgate.Shared;
using static Marrowgate.Shared.PropIds;

namespace Marrowgate.Server;

public sealed partial class World
{
    /// <summary>Of the players who have been to the arena, and of the invented lords who were challenged.</summary>
    public Dictionary<ulong, int> ArenaScores { get; set; } = [];
    /// <summary>The day whose rewards are the next to be paid.</summary>
    public DateTime ArenaDay { get; set; }
}

/// <summary>What the ranks win. Each tier reaches from the one before it down to its last rank.</summary>
public sealed record RankPrizes(string Title, params (int LastRank, Prop[] Goods)[] Tiers)
{
    public const int AllOthers = int.MaxValue;

    public List<Prop> For(int rank) => [.. Tiers.First(tier => rank <= tier.LastRank).Goods.Select(prop => new Prop(prop.PropId, prop.PropCount))];

    public List<(string Ranks, List<Prop> Goods)> Rows() => [.. Tiers.Select((tier, at) =>
    {
        var first = at == 0 ? 1 : Tiers[at - 1].LastRank + 1;
        return (tier.LastRank == first ? $"{first}" : tier.LastRank == AllOthers ? $"{first}+" : $"{first}–{tier.LastRank}", For(first));
    })];
}

public sealed partial class Game { public ArenaLadder ArenaLadder => The<ArenaLadder>(); }

/// <summary>The arena's scores, and what they are worth at the end of each day and week.</summary>
public sealed class ArenaLadder(Game game) : Feature(game)
{
    const int FirstScore = 1000, LeastWon = 8, MostWon = 48;
    /// <summary>Who has stayed away for longer is sent nothing more.</summary>
    static readonly TimeSpan missedAfter = TimeSpan.FromDays(7);

    public static readonly RankPrizes Daily = new("{竞技场每日奖励}",
        Day(1, 150, 5000, 6), Day(3, 120, 4000, 5), Day(10, 90, 3000, 4), Day(30, 60, 2000, 3), Day(100, 40, 1500, 2), Day(RankPrizes.AllOthers, 20, 1000, 1));
    public static readonly RankPrizes Weekly = new("{竞技场每周奖励}",
        Week(1, 800, 5, 10), Week(3, 600, 4, 8), Week(10, 400, 3, 6), Week(30, 250, 2, 4), Week(100, 150, 1, 3), Week(RankPrizes.AllOthers, 80, 1, 1));

    static (int, Prop[]) Day(int lastRank, int rubies, int gold, int journals) => (lastRank, [new(Rubies, rubies), new(Gold, gold), new(Journal, journals)]);
    static (int, Prop[]) Week(int lastRank, int rubies, int summons, int slips) => (lastRank, [new(Rubies, rubies), new(Summons, summons), new(BambooSlips, slips)]);

    /// <summary>What a single challenge brings.</summary>
    public static List<Prop> Purse(bool isWon) => isWon ? [new(Gold, 500), new(Journal, 1)] : [new(Gold, 100)];

    public bool Holds(Player lord) => lord.IsInvented || Game.World.ArenaScores.ContainsKey(lord.Id);
    public void Enrol(Player player) => Game.World.ArenaScores.TryAdd(player.Id, FirstScore);

    /// <summary>Invented lords begin by their halls, the weakest just below a newcomer.</summary>
    public int ScoreOf(Player lord) => Game.World.ArenaScores.TryGetValue(lord.Id, out var score) ? score : 780 + lord.HallLevel * 45 + (int)(lord.Id * 29 % 43);

    public List<Player> Ranked() => [.. Game.Lords.All.Where(Holds).OrderByDescending(ScoreOf).ThenBy(lord => lord.Id)];

    /// <summary>The higher the loser stood above the winner, the more it counts. The loser gives up half of that.</summary>
    public (int Won, int Lost) Move(Player winner, Player loser)
    {
        var won = Math.Clamp(24 + (ScoreOf(loser) - ScoreOf(winner)) / 8, LeastWon, MostWon);
        var lost = Math.Min(won / 2, ScoreOf(loser));
        Game.World.ArenaScores[winner.Id] = ScoreOf(winner) + won;
        Game.World.ArenaScores[loser.Id] = ScoreOf(loser) - lost;
        return (won, lost);
    }

    public override void StartWorld()
    {
        if (Game.World.ArenaDay == default)
            Game.World.ArenaDay = Game.Clock.Today;
    }

    /// <summary>Days on which the server didn't run pay nothing.</summary>
    public override void SettleWorld()
    {
        if (Game.Clock.EndedDay(Game.World.ArenaDay, day => Game.World.ArenaDay = day) is not { } ended)
            return;
        foreach (var (at, lord) in Ranked().Index().Where(entry => !entry.Item.IsInvented && entry.Item.LastSeen > ended - missedAfter))
        {
            Pay(lord, Daily, at + 1);
            if (Game.Clock.Monday > ended)
                Pay(lord, Weekly, at + 1);
        }
    }

    void Pay(Player lord, RankPrizes prizes, int rank) => Game.Mails.Send(Game.Lords.Reach(lord.Id)!, $"{prizes.Title} #{rank}", "{mail.arena}", prizes.For(rank));
}
