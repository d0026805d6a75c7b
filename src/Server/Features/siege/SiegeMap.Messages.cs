/*
 * Turns the state and events of a siege's battle into messages for those who watch it. Show makes
 * a player a watcher and sends them the present state; from then on the overrides push marches,
 * fights and losses as the base map reports them, and the siege's own code pushes scores,
 * defenders and occupation. Troop records are built separately for each watcher, because they say
 * whether a troop is the viewer's own, a friend or an enemy.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

// What a siege tells those who watch it.
public sealed partial class SiegeMap
{
    /// <summary>The kinds of fights, which no map tells apart.</summary>
    const int AnyFight = 1;

    /// <summary>The whole map. From now on the player hears all that happens on it.</summary>
    public void Show(Player player)
    {
        Watch(player);
        // A side that already owned the centre when the map was made got no garrison and has no
        // entry in capacities, so 0 is sent for it.
        player.Send("SCLogic_AllTroopsInMap", new SiegeSnapshot(
            Siege.Place, SiegeSnapshot.Fighting, Game.Clock.SecondsTo(Siege.End), InfoOf(Sides[0]), InfoOf(Sides[1]),
            capacities.GetValueOrDefault(Sides[0]), capacities.GetValueOrDefault(Sides[1]),
            RecordsFor(player, Troops), [.. Lords.Select(ScoreOf)]).Write);
        // Occupation and defenders are otherwise pushed when they change, so a newcomer must be
        // given how they stand now. The list of one keeps this from the other watchers.
        SendOccupation([player]);
        Push([player], "SCPart_CFAllDefendTroop", message => message.AddList(defenders, troop => troop.Key.Write(message)));
        foreach (var spot in Spots)
            SendSpot([player], spot);
    }

    /// <summary>All who have troops on the map.</summary>
    public IEnumerable<Player> Lords => Troops.Select(troop => troop.Lord).OfType<Player>().Distinct();

    /// <summary>
    /// No union is found for the system's side, nor for one that has been dissolved. Both then
    /// appear under the garrison's name, with the default union id.
    /// </summary>
    AscInfo InfoOf(CityFightAscription side) => Game.Unions.Find(Siege.UnionOf(side)) is { } union
        ? new() { asc = side, unionId = union.Id, unionName = union.Name, unionFlag = union.Sign }
        : new() { asc = side, unionName = "{系统守军}" };

    SiegeScore ScoreOf(Player lord)
    {
        // Score adds the merit before it pushes the result, and it runs for whoever enters or is
        // called up, so a lord with troops here has one. It also drops merits earned for another
        // union, so the lord's id is enough to find it.
        var merit = Siege.Merits.Find(known => known.Lord == lord.Id)!;
        return new(lord.Id, lord.Name, lord.HeadPicture, lord.HeadFrame, merit.Kills, merit.Defence);
    }

    // ---- troops ----

    List<CityFightTroopsBaseData> RecordsFor(Player player, IEnumerable<BattleTroop> troops)
    {
        // The viewer must have a troop on the map, or First throws. Enter adds the troops before
        // it sends them.
        var side = Troops.First(troop => troop.Player == player).Side;
        // Own is tested before Friend, as a player's own troops are on their side too. To an
        // attacker, other attackers are friends, while defenders and garrisons are enemies: a
        // garrison's side is System, which equals neither player's side.
        return
        [
            .. troops.Select(troop => new CityFightTroopsBaseData
            {
                userid = troop.Key.UserId, troopNum = troop.Key.TroopNum, asc = (int)troop.Side, troopState = StateOf(troop),
                aiKey = troop.Row?.aiKey ?? default, soilderInfo = troop.Summary(), heroDatas = troop.HeroRecords(), troopsName = troop.Name,
                relation = troop.Lord == player ? CityFightTroopsBaseData.Own : troop.Side == side ? CityFightTroopsBaseData.Friend : CityFightTroopsBaseData.Enemy,
                speed = troop.Speed, march = troop.March(),
            }),
        ];
    }

    void SendTroops(List<BattleTroop> come)
    {
        foreach (var watcher in Watchers)
            watcher.Send("SCLogic_CFListTroopsInfo", message => CityFightTroopsBaseData.WriteList(message, RecordsFor(watcher, come)));
    }

    protected override void SendMarch(BattleTroop troop) => Push("SCPart_CityFightTroopsMoveInfo", troop, message =>
    {
        message.AddFloat(troop.Speed);
        message.AddInt(TroopState.Marching);
        troop.March().Write(message);
    });

    protected override void SendStop(BattleTroop troop) => SendPlace("SCPart_CityFightCloseMove", troop);
    protected override void SendState(BattleTroop troop) => SendPlace("SCPart_CityFightTroopsPosState", troop);

    void SendPlace(string name, BattleTroop troop) => Push(name, troop, message =>
    {
        message.AddInt(StateOf(troop));
        message.AddPoint(troop.Place);
    });

    protected override void SendSoldiers(BattleTroop troop) => Push("SCPart_CityFightSoilderInfo", troop, message =>
    {
        troop.Summary().Write(message);
        HeroDataBase.WriteList(message, troop.HeroRecords(), numberFirst: true);
    });

    protected override void SendRemoval(BattleTroop troop) => Push("SCPart_CFRemoveTroops", troop);

    protected override void SendChase(BattleTroop troop, BattleTroop quarry, bool begins)
    {
        if (begins)
            Push("SCPart_CityFightTrackInfo", troop, quarry.Key.Write);
    }

    // ---- fights ----

    static SiegeMeeting RecordOf(Meeting meeting) => new(meeting.Attacker.Key, meeting.AttackerCell, meeting.Defender.Key, meeting.DefenderCell);

    protected override void SendFight(Meeting meeting, FightOutcome fight) => Push("SCPart_CFFightInfo", message =>
    {
        // Here the kind comes before the meeting's id; in SendSpot the id comes first. The order
        // of the writes is the layout of the message.
        message.AddInts(AnyFight, meeting.Id);
        RecordOf(meeting).Write(message);
        message.AddInt((int)fight.Result);
        AddRounds(message, fight);
    });

    protected override void SendSpot(Meeting meeting) => SendSpot(Watchers, meeting);

    void SendSpot(List<Player> hearers, Meeting meeting) => Push(hearers, "SCPart_CFFightBattelInfo", message =>
    {
        message.AddInts(meeting.Id, AnyFight);
        message.AddLong(SecondsOf(meeting));
        RecordOf(meeting).Write(message);
    });

    protected override void SendSpotOver(Meeting meeting) => Push("SCPart_CFFightBattelOver", message => message.AddInt(meeting.Id));

    // ---- the centre ----

    void SendDefender(BattleTroop troop, bool defends) => Push("SCPart_CFDefendTroop", troop, message => message.AddInt(defends ? 1 : 0));

    void SendOccupation(List<Player> hearers)
    {
        // A running claim goes before the owner, so the side shown may not own the centre yet.
        // With a claim since 100 and Time at 130, 30 of the 60 seconds are sent as Running.
        // Without a claim it is 0 and Idle for the system, or the full 60 and Occupied for a side
        // that owns it.
        var (side, seconds, state) =
            claim is { } running ? (running.Side, Time - running.Since, SiegeOccupation.Running)
            : Siege.Owner == CityFightAscription.System ? (Siege.Owner, 0, SiegeOccupation.Idle)
            : (Siege.Owner, SecondsToOccupy, SiegeOccupation.Occupied);
        var union = InfoOf(side);
        Push(hearers, "SCPart_CityFightOccuInfo", new SiegeOccupation(side, union.unionId, union.unionName, union.unionFlag, (float)seconds, state, SecondsToOccupy).Write);
    }
}
