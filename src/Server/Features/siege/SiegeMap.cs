using Marrowgate.Shared;
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Server;

/// <summary>A siege's battle: two fortresses, the gates of the centre between them, and who holds it.</summary>
public sealed partial class SiegeMap : BattleMap
{
    public const int SecondsToOccupy = 60;
    /// <summary>Each troop in the centre earns its lord so many points so often.</summary>
    const int GuardPoints = 50, GuardSeconds = 5;
    const int HalfWidth = 36, HalfHeight = 49;

    static readonly CityFightAscription[] Sides = [PlayerBottom, PlayerUp];
    /// <summary>Shared by all sieges, so nothing in them is changed.</summary>
    static readonly Dictionary<int, CityFightMapNativeData> Layouts = CityFightMapNativeData.Numbers.ToDictionary(number => number, ReadLayout);

    readonly WorldMapLandFace place;
    readonly CityFightMapNativeData layout;
    readonly CityFightBuild centre;
    /// <summary>The troops in the centre, as the clients know them.</summary>
    readonly List<BattleTroop> defenders = [];
    /// <summary>The side that stands in the centre without owning it yet, and since when.</summary>
    (CityFightAscription Side, double Since)? claim;
    double nextGuardPay;

    public SiegeMap(Game game, Siege siege, WorldMapLandFace place) : base(game)
    {
        (Siege, this.place, layout) = (siege, place, Layouts[CityFightMapNativeData.NumberOf(place.faceType)]);
        centre = layout.Centre!;
        PostGarrisons();
    }

    public Siege Siege { get; }
    /// <summary>Until a player enters, the battle stands still.</summary>
    public bool HasBegun { get; private set; }

    static CityFightMapNativeData ReadLayout(int number) => CityFightMapNativeData.Read(number, LayoutTexts.Of(CityFightMapNativeData.AssetOf(number)));

    // ---- players come and go ----

    public void Enter(Player player, int union, List<int> numbers)
    {
        var side = Siege.SideOf(union);
        if (!HasBegun)
            CallUpInvented(side);
        HasBegun = true;
        Run(Game.Clock.Now);
        SendTroops(numbers.ConvertAll(number => Add(BattleTroop.Of(player, number, side, FortressOf(side)))));
        Score(player, side);
    }

    public override void LeadBack(Player player) => player.Send("SCLogic_GoAheadInCityFight", Siege.Place);

    public override void Withdraw(Player player)
    {
        base.Withdraw(player);
        Push("SCPart_CFPlayerQuit", message => message.AddULong(player.Id));
    }

    /// <summary>Before the battle, those with whom the side's invented lords wait for it.</summary>
    public IEnumerable<BattleTroop> TroopsOf(int union)
    {
        var side = Siege.SideOf(union);
        if (HasBegun)
            return Troops.Where(troop => troop.Side == side);
        var isPlayed = Game.Unions.Find(union) is { } found && Game.Unions.LordsOf(found).Any(lord => !lord.IsInvented);
        return Invented(isPlayed ? side : Sides.First(other => other != side)).Where(troop => troop.Side == side);
    }

    // ---- the ground ----

    Vector2Int FortressOf(CityFightAscription side) => layout.HomeOf(side)!.Doors[0].DoorPos;
    Vector2Int GateOf(CityFightAscription side) => centre.GetDoor(side)!.DoorPos;
    bool StandsInCentre(BattleTroop troop) => !troop.IsMarching && centre.IsInIt(troop.Cell);

    protected override List<IFiledItem> FindWay(Vector2Int from, Vector2Int to, CityFightAscription side) =>
        MapGrid.IsWithin(to, HalfWidth, HalfHeight) ? layout.FindWay(from, to, side) : [];

    protected override bool CanStandOn(Vector2Int cell) => !centre.IsInIt(cell) || centre.Doors.Exists(gate => gate.DoorPos == cell);
    public override bool IsInCamp(BattleTroop troop) => troop.Side != CityFightAscription.System && troop.Cell == troop.Home;
    protected override bool IsSheltered(BattleTroop troop) => IsInCamp(troop) || StandsInCentre(troop);
    protected override bool IsBehindWalls(BattleTroop troop) => StandsInCentre(troop);

    // ---- fights ----

    protected override bool PlaysRounds => false;
    protected override double SpotSeconds => 6;

    /// <summary>Who stands in the centre defends each of its gates that no garrison holds.</summary>
    protected override Vector2Int? Reach(BattleTroop troop, BattleTroop enemy)
    {
        if (Bars(enemy, troop) || Bars(troop, enemy))
            return enemy.Cell;
        if (enemy.Side == CityFightAscription.System || !StandsInCentre(enemy))
            return base.Reach(troop, enemy);
        var gate = GateOf(layout.GetPosAsc(troop.Cell));
        return MapGrid.Steps(troop.Cell, gate) <= 1 && !Garrisons.Any(guard => guard.Cell == gate) ? gate : null;
    }

    protected override void Beaten(BattleTroop troop)
    {
        if (troop.Side == CityFightAscription.System)
            Remove(troop);
        else
            Retreat(troop);
    }

    protected override void Fought(Meeting meeting, FightOutcome fight)
    {
        foreach (var (troop, side) in new[] { (meeting.Attacker, fight.Attacker), (meeting.Defender, fight.Defender) })
            if (troop.Lord is { } lord)
                Score(lord, troop.Side, kills: side.Fighters.Sum(fighter => fighter.Killed));
    }

    /// <summary>Points count for the side that they were earned for: who goes over to the enemy begins anew.</summary>
    void Score(Player lord, CityFightAscription side, long kills = 0, long defence = 0)
    {
        var union = Siege.UnionOf(side);
        Siege.Merits.RemoveAll(known => known.Lord == lord.Id && known.Union != union);
        var merit = Siege.Merits.Find(known => known.Lord == lord.Id);
        if (merit is null)
            Siege.Merits.Add(merit = new() { Lord = lord.Id, Union = union });
        (merit.Kills, merit.Defence) = (merit.Kills + kills, merit.Defence + defence);
        Push("SCPart_CFSumInfo", ScoreOf(lord).Write);
    }

    // ---- the centre ----

    protected override void Act()
    {
        LeadInvented();
        CountDefenders();
        Occupy();
        if (Time < nextGuardPay)
            return;
        nextGuardPay = Time + GuardSeconds;
        foreach (var guards in defenders.GroupBy(troop => (troop.Lord!, troop.Side)))
            Score(guards.Key.Item1, guards.Key.Side, defence: GuardPoints * guards.Count());
    }

    void CountDefenders()
    {
        var inside = Troops.Where(troop => troop.Side != CityFightAscription.System && StandsInCentre(troop)).ToList();
        foreach (var gone in defenders.Except(inside).ToList())
        {
            defenders.Remove(gone);
            SendDefender(gone, defends: false);
        }
        foreach (var come in inside.Except(defenders).ToList())
        {
            defenders.Add(come);
            SendDefender(come, defends: true);
        }
    }

    /// <summary>The time counts for a side that has the centre to itself, and starts anew when it no longer has.</summary>
    void Occupy()
    {
        CityFightAscription? alone = defenders.Select(troop => troop.Side).Distinct().ToList() is [var only] && only != Siege.Owner ? only : null;
        if (alone != claim?.Side)
            claim = alone is { } side ? (side, Time) : null;
        else if (claim is { } running && Time - running.Since >= SecondsToOccupy)
            (Siege.Owner, claim) = (running.Side, null);
        else
            return;
        SendOccupation(Watchers);
    }
}
