/*
 * Picks one battle at a time, fights it and records the result. Fight() orders the open ways and
 * tries each with Fight(Way) until one gives a battle. That method works out the step from Bouts
 * and passes it to Attack, Duel, Storm, Explore or Besiege, which send the requests; all but Duel
 * then skip the game's time until the outcome is known. They return null when no battle took
 * place, and then nothing is recorded.
 */
namespace Marrowgate.Server.Tests;

public enum Way { Rebels, Fortresses, Leaders, Wastes, Sieges, Arena, Ruins, Lords }

/// <param name="Step">How far up that way's ladder, from 1.</param>
public sealed record Bout(Way Way, int Step, bool IsWon, long Strength, DateTime At);

// Each way to fight is a ladder. The lord climbs until they lose, and tries that step again when the armies have grown.
public sealed partial class SteadyLord
{
    /// <summary>The level of the city hall at which the game first sends a lord there.</summary>
    public static readonly Dictionary<Way, int> Opens = new()
    {
        [Way.Rebels] = 4, [Way.Fortresses] = 5, [Way.Leaders] = 7, [Way.Wastes] = Expedition.FromHall, [Way.Arena] = Arena.FromHall, [Way.Sieges] = 10,
        [Way.Ruins] = RoomRules.LevelFor(1), [Way.Lords] = Warlords.FromHall,
    };

    /// <summary>
    /// After a loss at strength 1000, the step is tried again from 1200.
    /// </summary>
    const double GrowthForAnotherTry = 1.2;

    /// <summary>
    /// Stays in order of time, since the choice of the way that has waited longest goes by the last
    /// index of each.
    /// </summary>
    public List<Bout> Bouts { get; } = [];
    /// <summary>Those in which the lord fights.</summary>
    public List<Way> Ways { get; } = [.. Opens.Keys];

    List<int> Armies => [.. Enumerable.Range(1, me.TroopCount).Where(troop => BattleMap.WhyNotBring(me, [troop]) == null)];
    /// <summary>
    /// The count goes ahead of the numbers: troops 1 and 3 become 2, 1, 3.
    /// </summary>
    object[] Listed(List<int> troops) => [troops.Count, .. troops.Cast<object>()];

    /// <summary>
    /// The cast comes before the products, so they are reckoned as long and don't overflow an int.
    /// A thousand soldiers of level 2 under a hero of level 10 give 1000 * 3 * 40 = 120000.
    /// </summary>
    long Strength => me.Heroes.Sum(hero => (long)hero.SoldierCount * (hero.SoldierLv + 1) * (hero.HeroLv + 30));

    bool AreBedsFree => Army.In(me, SoldierState.Wounded).Concat(Army.In(me, SoldierState.Healing)).Sum(kind => kind.SoldierCount) <= Hospital.FreeBeds(me) / 2;

    /// <summary>
    /// With null no way is preferred, and Fight() goes by waiting time alone. There false sorts
    /// before true, so the task's way leads, and a way never fought has index -1 and comes before
    /// those that were.
    /// </summary>
    Way? WayOfTask => Wanted.Find(quest => quest.type == Shared.Quests.Task.Main)?.Goal switch
    {
        "defeat_rebel" or "heal" => Way.Rebels,
        "defeat_fortress" => Way.Fortresses,
        "defeat_leader" => Way.Leaders,
        "stages" => Way.Wastes,
        "ruin" => Way.Ruins,
        "lords" => Way.Lords,
        _ => null,
    };

    /// <summary>
    /// One fight, if there is any to be had: that of the task, else of the way that has waited longest. The arena wounds nobody and
    /// a siege doesn't wait; all else does, while the hospital is busy.
    /// </summary>
    bool Fight() => Armies.Contains(1) && Ways.Where(way => me.HallLevel >= Opens[way] && (way is Way.Arena or Way.Sieges || AreBedsFree))
        .OrderBy(way => (way != WayOfTask, Bouts.FindLastIndex(bout => bout.Way == way))).Any(Fight);

    bool Fight(Way way)
    {
        // Strength is taken before the battle, because losses in it would lower the figure that
        // later tries are measured against.
        var (strength, past) = (Strength, Bouts.FindAll(bout => bout.Way == way));
        var today = past.FindAll(bout => bout.At.Date == Now.Date);
        // Without a win this is 0, so the climb begins at step 1.
        var best = past.Where(bout => bout.IsWon).Select(bout => bout.Step).DefaultIfEmpty().Max();
        // A bout above the best won step must have been lost. Say step 4 was won and step 5 lost
        // at strength 1000: at 1100 the lord falls back to step 3, at 1200 they try 5 again. A
        // lord who doesn't grow isn't held back.
        var hasLost = Grows && past.Exists(bout => bout.Step > best && strength < bout.Strength * GrowthForAnotherTry);
        var step = hasLost ? best - 1 : best + 1;
        // A way whose guard fails falls through to null. Wastes, lords and ruins wait for growth
        // after a loss, while the field enemies are fought at the lower step meanwhile.
        var isWon = way switch
        {
            Way.Rebels => Attack(EnemyKind.Rebel, step),
            Way.Fortresses => Attack(EnemyKind.Fortress, step),
            Way.Leaders => Attack(EnemyKind.Leader, step),
            Way.Wastes when !hasLost && step <= Expedition.Stages => Storm("PFTryFight", step, "stages"),
            Way.Lords when !hasLost => Storm("LordStartFight", Tables.landFaces.Where(place => place.faceType == LandFaceType.City).ElementAtOrDefault(step - 1)?.LandFaceId, "lords"),
            Way.Arena when today.Count < Arena.ChallengesADay => Duel(),
            Way.Ruins when !hasLost && today.Count == 0 => Explore(step),
            Way.Sieges when today.Count == 0 || !Grows => Besiege(onlyTowns: best == 0),
            _ => null,
        };
        // On null the false returned here makes Any go on to the next way.
        if (isWon is { } result)
            Bouts.Add(new(way, step, result, strength, Now));
        return isWon != null;
    }

    /// <summary>
    /// Skips game time in steps of 30 seconds, or of 6 when there are orders to give on the way.
    /// After an hour of game time the test fails instead of looping for ever.
    /// </summary>
    void WaitWhile(Func<bool> isBusy, Action? meanwhile = null)
    {
        for (var end = Now.AddHours(1); isBusy(); game.Skip(TimeSpan.FromSeconds(meanwhile is null ? 30 : 6)))
        {
            Assert.True(Now < end, "the troops never come home");
            meanwhile?.Invoke();
        }
    }

    // ---- the field ----

    void CallHome()
    {
        // Goes through a copy, as the requests may change the list.
        foreach (var outing in me.Outings.ToList())
            Ask("RequestTroopMoveBack", outing.Troop);
        WaitWhile(() => me.Outings.Count > 0);
    }

    /// <summary>Each troop goes for another resource, to the place that suits the city.</summary>
    void Gather(bool nearby = false)
    {
        // Whole division: halls 1 to 3 look for level 1, 4 to 6 for level 2, hall 10 for level 4.
        var level = nearby ? 1 : (me.HallLevel + 2) / 3;
        // The nearest level counts first, then the resource. At nine o'clock troop 1 prefers type
        // 3, troop 2 type 4 and troop 3 type 1, so the choice also shifts with the hour.
        foreach (var troop in Armies)
            if (ResourcePoints.All.Where(point => game.ResourcePoints.WhyNotGather(me, troop, point) == null)
                .MinBy(point => (Math.Abs(Field.LevelOf(point) - level), point.FBType != 1 + (troop + Now.Hour) % 4)) is { } chosen)
                Ask("RequestTroopsMove", troop, chosen.AbsPos.X, chosen.AbsPos.Y);
    }

    /// <summary>Null, here and below, when there was no fight.</summary>
    bool? Attack(int kind, int level)
    {
        if (me.Enemies.Find(enemy => enemy.IsHere && (enemy.Kind, enemy.Level) == (kind, level)) is not { } enemy || me.Stamina < enemy.Stamina)
            return null;
        // Only troop 1 goes after an enemy that roams. A win is read from the rise of the count,
        // so it is noted before the troops leave.
        var (before, troops) = (me.Deeds.GetValueOrDefault("defeat"), enemy.Roams ? [1] : Armies);
        troops.ForEach(troop => Ask("RequestTroopsMove", troop, enemy.Cell.X, enemy.Cell.Y));
        WaitWhile(() => me.AttackersOf(enemy).Any());
        CallHome();
        return me.Deeds.GetValueOrDefault("defeat") > before;
    }

    // ---- the world ----

    bool? Duel()
    {
        // Comes first, because the challenge names the last of the rivals listed.
        Ask("GetJJCOtherInfo");
        Ask("ChallengeJJCOther", me.ArenaRivals[^1]);
        return me.ArenaLog[^1].IsWon;
    }

    /// <summary>Troops that have nothing to do go after the nearest enemy.</summary>
    void Chase(BattleMap map, string request, int number)
    {
        foreach (var troop in map.Troops.Where(troop => troop.Player == me && troop.Quarry is null).ToList())
            if (map.Troops.Where(other => other.Side != troop.Side).MinBy(other => MapGrid.Steps(other.Cell, troop.Cell)) is { } nearest)
                Ask(request, number, troop.Key.TroopNum, nearest.Key.UserId, nearest.Key.TroopNum);
    }

    bool? Storm(string request, int? place, string goal)
    {
        // Null when the ladder has no place for this step.
        if (place is not { } number)
            return null;
        var before = game.Tasks.Count(me, goal);
        Ask(request, [number, .. Listed(Armies)]);
        var map = game.SmallMaps.Of(me)!;
        WaitWhile(() => game.SmallMaps.Of(me) != null, () => Chase(map, "PFTrackOther", number));
        return game.Tasks.Count(me, goal) > before;
    }

    /// <summary>The last one that is open is visited again and again.</summary>
    bool? Explore(int step)
    {
        // With three ruins open, step 2 takes the second and step 5 the third.
        var ruin = game.Rooms.Ruins.Values.Where(ruin => RoomRules.LevelFor(ruin.Difficulty) <= me.HallLevel).OrderBy(ruin => ruin.Difficulty).Take(step).Last();
        if (me.CountOf(RoomRules.Ticket) < ruin.Tickets)
            return null;
        Ask("SpeedJoinFBTeam", ruin.Key.mapNum, ruin.Difficulty);
        Ask("FBIsReady", Listed(Armies));
        WaitWhile(() => game.Dungeons.Of(me) == null);
        // The map is kept because the lord has none once the dungeon is over, and the result is
        // read from it.
        var map = game.Dungeons.Of(me)!;
        WaitWhile(() => game.Dungeons.Of(me) != null, () => Chase(map, "TFTrack", map.Id));
        return map.IsWon;
    }

    bool? Besiege(bool onlyTowns)
    {
        // Joins only while more than half of the siege is left.
        if (game.Unions.Of(me) is not { } union || game.Sieges.Of(union.Id).FirstOrDefault(siege => siege.End - Now > Sieges.Duration / 2) is not { } siege)
            return null;
        if (onlyTowns && game.Realm.Find(siege.Place)!.faceType != LandFaceType.City)
            return null;
        var troops = Armies;
        Ask("JoinCityFight", [siege.Place, .. Listed(troops)]);
        troops.ForEach(troop => Ask("CFRequestTroopsMove", troop, siege.Place, 0, 0));
        // Who holds the place is settled at the end, so the wait goes by the clock and not by the
        // troops.
        WaitWhile(() => Now < siege.End);
        return game.Realm.HolderOf(siege.Place) == union.Id;
    }
}
