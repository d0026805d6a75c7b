using Marrowgate.Shared;

namespace Marrowgate.Server;

// Those whom nobody plays: the garrisons, and the invented lords of both unions.
public sealed partial class SiegeMap
{
    /// <summary>The kinds of "AiInfo".</summary>
    public const int GarrisonKind = 21, LordKind = 22;
    /// <summary>Invented lords beside the player who enters first, and against them. The player's troops make up the difference.</summary>
    const int Companions = 2, Rivals = 3;
    /// <summary>How often each sets out with a fresh troop: the unions' soldiers run out, as the player's do.</summary>
    const int Sorties = 3;
    /// <summary>They leave the player a start, come one by one, and rest after a defeat.</summary>
    const double FirstSeconds = 12, SecondsApart = 15, RestSeconds = 90;
    /// <summary>Cells out from a checkpoint's gate, and along its wall: so far apart that no badge covers another.</summary>
    static readonly Vector2Int[] PassPosts = [new(4, -3), new(4, 3), new(7, 0)];

    sealed class Volunteer(BattleTroop troop, double setsOutAt)
    {
        public BattleTroop Troop { get; } = troop;
        /// <summary>Null while it is out.</summary>
        public double? SetsOutAt { get; set; } = setsOutAt;
        public int SortiesLeft { get; set; } = Sorties;
    }

    readonly List<Volunteer> volunteers = [];
    readonly Dictionary<CityFightAscription, int> capacities = [];

    IEnumerable<BattleTroop> Garrisons => Troops.Where(troop => troop.Side == CityFightAscription.System);

    List<BTAIInfo> Rows(int kind)
    {
        var difficulty = place.faceType switch { LandFaceType.City => 1, LandFaceType.CheckPoint => 2, LandFaceType.LargeCity => 3, _ => 4 };
        return Game.Tables.Garrison(kind, difficulty);
    }

    /// <summary>After a restart they are back, except on the side that owns the centre.</summary>
    void PostGarrisons()
    {
        foreach (var side in Sides.Where(side => side != Siege.Owner))
        {
            foreach (var (at, row) in Rows(GarrisonKind).Index())
                Add(BattleTroop.Of(Game.Tables, row, Troops.Count + 1, CityFightAscription.System, PostOf(side, at)));
            capacities[side] = Rows(GarrisonKind).Sum(Enemies.FullStrength);
        }
    }

    /// <summary>A city's garrison stands in its gate. A checkpoint has one gate for both sides, so there it stands on either side of the road.</summary>
    Vector2Int PostOf(CityFightAscription side, int at)
    {
        if (centre.buildType == CityFightBuildType.City)
            return GateOf(side);
        var (gate, post) = (GateOf(side), PassPosts[at % PassPosts.Length]);
        return new(gate.X + post.X * CityFightMapNativeData.GetToCenterDoorDir(side).X, gate.Y + post.Y);
    }

    /// <summary>From their posts a checkpoint's guards stop whoever steps into the gate, or before it on their side.</summary>
    bool Bars(BattleTroop guard, BattleTroop other) =>
        guard.Side == CityFightAscription.System && centre is { buildType: CityFightBuildType.BigCheckPoint, Doors: [var gate, ..] }
        && (other.Cell == gate.DoorPos || other.Cell == CityFightMapNativeData.Before(gate, layout.GetPosAsc(guard.Cell)));

    List<Player> Volunteers(CityFightAscription side, int most) => Game.Unions.Find(Siege.UnionOf(side)) is { } union
        ? [.. Game.Unions.LordsOf(union).Where(lord => lord.IsInvented && lord.Id != InventedLords.Absentee).Take(most)]
        : [];

    /// <summary>Of both sides, if the player who enters first is on that one.</summary>
    IEnumerable<BattleTroop> Invented(CityFightAscription playersSide)
    {
        var rows = Rows(LordKind);
        return rows.Count == 0 ? [] : Sides
            .SelectMany(side => Volunteers(side, side == playersSide ? Companions : Rivals).Select(lord => (Side: side, Lord: lord)))
            .Select((who, at) => BattleTroop.Of(Game.Tables, rows[at % rows.Count], 1, who.Side, FortressOf(who.Side), who.Lord));
    }

    void CallUpInvented(CityFightAscription playersSide)
    {
        foreach (var side in Invented(playersSide).GroupBy(troop => troop.Side).ToList())
        {
            foreach (var (at, troop) in side.Index())
            {
                volunteers.Add(new(Add(troop), FirstSeconds + at * SecondsApart));
                Score(troop.Lord!, troop.Side);
            }
        }
    }

    void LeadInvented()
    {
        foreach (var volunteer in volunteers.Where(volunteer => volunteer is { Troop.IsHome: true, SortiesLeft: > 0 }))
        {
            volunteer.SetsOutAt ??= Time + RestSeconds;
            if (Time < volunteer.SetsOutAt)
                continue;
            var troop = volunteer.Troop;
            (volunteer.SetsOutAt, volunteer.SortiesLeft) = (null, volunteer.SortiesLeft - 1);
            troop.Heroes.ForEach(hero => (hero.SoldierCount, hero.MinorWoundCount) = (troop.Row!.soldNum, 0));
            SendSoldiers(troop);
            Send(troop, GateOf(troop.Side));
        }
    }
}
