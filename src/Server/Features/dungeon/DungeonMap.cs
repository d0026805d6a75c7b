using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A team's battle in a ruin: from its camp against the monsters, until they, the team or the time are gone.</summary>
public sealed partial class DungeonMap : BattleMap
{
    /// <summary>The last troop is seen to fall before the map closes.</summary>
    const double LingerSeconds = 2;
    const CityFightAscription Team = CityFightAscription.PlayerBottom;

    /// <summary>Of all members who are still there, played or invented.</summary>
    readonly OrderedDictionary<Player, int> scores = [];
    readonly HashSet<Player> hasLostTroop = [];
    double? decidedAt;

    public DungeonMap(Game game, Room room) : base(game)
    {
        (Id, Ruin) = (room.Id, room.Ruin);
        PostMonsters();
        room.Members.ForEach(Admit);
        Run(game.Clock.Now);
    }

    /// <summary>That of the team's room.</summary>
    public int Id { get; }
    public Ruin Ruin { get; }
    public int Seconds => 60 * (8 + 2 * Ruin.Difficulty);
    /// <summary>Also those whose troops are all beaten: they look on, and share the outcome.</summary>
    public List<Player> Members => [.. scores.Keys.Where(lord => !lord.IsInvented)];

    Vector2Int Camp => Ruin.Layout.PlayerCreatePos;
    IEnumerable<BattleTroop> TeamTroops => Troops.Where(troop => troop.Side == Team);

    // ---- members come and go ----

    void Admit(RoomMember member)
    {
        scores[member.Lord] = 0;
        if (member.Row is { } row)
            TakeAlong(Add(BattleTroop.Of(Game.Tables, row, 1, Team, Camp, member.Lord)));
        else
            member.Troops.ForEach(number => Add(BattleTroop.Of(member.Lord, number, Team, Camp)));
    }

    public override void LeadBack(Player player) => player.Send("SCLogic_TFGoAhead", Id);

    public override void Withdraw(Player player)
    {
        base.Withdraw(player);
        scores.Remove(player);
        Push("SCPart_TFPlayerQuit", message => message.AddULong(player.Id));
    }

    // ---- the ground, and fights ----

    protected override List<IFiledItem> FindWay(Vector2Int from, Vector2Int to, CityFightAscription side) => Ruin.Layout.FindWay(from, to);
    public override bool IsInCamp(BattleTroop troop) => troop.Side == Team && troop.Cell == Camp;
    protected override double SpotSeconds => 4;

    protected override void Fought(Meeting meeting, FightOutcome fight)
    {
        var (troop, side) = meeting.Attacker.Side == Team ? (meeting.Attacker, fight.Attacker) : (meeting.Defender, fight.Defender);
        scores[troop.Lord!] += side.Fighters.Sum(fighter => fighter.Killed);
        SendScore(troop.Lord!);
    }

    protected override void Beaten(BattleTroop troop)
    {
        if (troop.Player is { } player)
            hasLostTroop.Add(player);
        base.Beaten(troop);
    }

    protected override void Act()
    {
        LeadMonsters();
        LeadCompanions();
        if (IsWon || !TeamTroops.Any())
            decidedAt ??= Time;
    }

    // ---- the end ----

    public override bool IsOver => Time >= Math.Min(Seconds, decidedAt + LingerSeconds ?? Seconds);
    public bool IsWon => !Monsters.Any();
    public double ShareBeaten => 1 - (double)Monsters.Count() / posts.Count;

    public List<Star> StarsOf(Player player) =>
    [
        new(IsWon, "{击败全部守军}"),
        new(IsWon && decidedAt <= Seconds / 2, "{用时不超过一半}"),
        new(IsWon && !hasLostTroop.Contains(player), "{自己的队伍无一溃败}"),
    ];
}
