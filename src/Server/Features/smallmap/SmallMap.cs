using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One player's troops against a garrison, on open ground.</summary>
public sealed partial class SmallMap : BattleMap
{
    public const int Seconds = 300;
    /// <summary>What the three stars are given for; none of them without the first.</summary>
    public static readonly string[] Conditions = ["{击败全部守军}", "{伤亡不超过一半}", "{两分钟内获胜}"];
    const int SecondsForStar = 120;
    /// <summary>The last troop is seen to fall before the map closes.</summary>
    const double ClosingSeconds = 1;
    const int GuardReach = 2;

    /// <summary>The player's line stands at the lower left, the garrison's at the upper right; each fills from its middle.</summary>
    static readonly Vector2Int[] Starts = [new(0, -4), new(3, -4), new(-3, -4), new(-2, -7), new(-6, -4)];
    static readonly Vector2Int[] Posts = [new(0, 3), new(3, 3), new(-3, 3), new(2, 6), new(-1, 6), new(5, 6), new(-4, 6), new(1, 9), new(-2, 9)];

    readonly int brought;
    int lost;
    double? decidedAt;

    public SmallMap(Game game, Player player, SmallMapKind kind, int number, List<int> troops, List<BTAIInfo> garrison) : base(game)
    {
        (Challenger, Kind, Number) = (player, kind, number);
        foreach (var (at, troop) in troops.Order().Index())
            brought += Add(BattleTroop.Of(player, troop, CityFightAscription.PlayerBottom, Starts[at])).Soldiers;
        foreach (var (at, row) in garrison.Index())
            Add(BattleTroop.Of(game.Tables, row, at + 1, CityFightAscription.System, Posts[at]));
        Run(game.Clock.Now);
    }

    public Player Challenger { get; }
    public SmallMapKind Kind { get; }
    public int Number { get; }

    List<BattleTroop> Garrison => [.. Troops.Where(troop => troop.Player is null)];
    /// <summary>One side has no troop left.</summary>
    public bool IsDecided => Garrison.Count == 0 || Players.Count == 0;

    public override void LeadBack(Player player) => player.Send("SCLogic_PFPanelBack", Number, (int)Kind);
    public override bool IsOver => Time >= Seconds || Time >= decidedAt + ClosingSeconds;

    public SmallMapEnd End()
    {
        var isVictory = Garrison.Count == 0;
        bool[] met = [true, lost * 2 <= brought, (decidedAt ?? Time) <= SecondsForStar];
        return new(isVictory, [.. Conditions.Zip(met, (condition, isMet) => new Star(isVictory && isMet, condition))]);
    }

    protected override List<IFiledItem> FindWay(Vector2Int from, Vector2Int to, CityFightAscription side) => SmallMapGround.FindWay(from, to);

    protected override void Act()
    {
        foreach (var guard in Garrison)
            Guard(guard, cell => Math.Abs(cell.X - guard.Home.X) <= GuardReach && Math.Abs(cell.Y - guard.Home.Y) <= GuardReach);
        if (IsDecided)
            decidedAt ??= Time;
    }

    protected override void Fought(Meeting meeting, FightOutcome fight) =>
        lost += (meeting.Attacker.Player is null ? fight.Defender : fight.Attacker).Fighters.Sum(fighter => fighter.Scratched + fighter.Wounded);
}
