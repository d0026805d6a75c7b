/*
 * Turns the state of one small map, and what happens on it, into messages for its watchers. Show
 * sends a player who opens the map the full picture: troops, fights, then marches under way. After
 * that the Send overrides report single changes. All of it goes through Tell, which hands the same
 * body writer to each watcher, so a writer may run more than once and should only write.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

// What the small map tells its one player.
public sealed partial class SmallMap
{
    /// <summary>The whole map. From now on the player hears all that happens on it.</summary>
    public void Show()
    {
        // Tell reaches Watchers only, so this has to come before the first message.
        Watch(Challenger);
        // The seconds left are rounded up: at Time 12.4 the player is told 288, and 0 only once
        // all 300 are over.
        Tell("SCLogic_PFAllInfoBack", new SmallMapSnapshot([.. Troops.Select(RecordOf)], (long)Math.Ceiling(Seconds - Time)).Write);
        Tell("SCLogic_PFAllBattleInfos", message => message.AddList([.. Spots], spot => AddSpot(message, spot)));
        foreach (var troop in Troops.Where(troop => troop.IsMarching))
        {
            SendMarch(troop);
            // Only a marching troop gets this far, so a quarry is not reported for one that stands
            // still.
            if (troop.Quarry is { } quarry)
                SendChase(troop, quarry, begins: true);
        }
    }

    CityFightTroopsBaseData RecordOf(BattleTroop troop) => new()
    {
        userid = troop.Key.UserId, troopNum = troop.Key.TroopNum, asc = (int)troop.Side, troopState = StateOf(troop), march = troop.March(),
        soilderInfo = troop.Summary(), speed = troop.Speed, troopsName = troop.Name, heroDatas = troop.HeroRecords(),
    };

    void Tell(string name, Action<ProtocolBytes> addBody) => Watchers.ForEach(player => player.Send(name, addBody));

    /// <summary>
    /// The body opens with the troop's key; without addRest, as in SendRemoval, the key is all of
    /// it.
    /// </summary>
    void Tell(string name, BattleTroop troop, Action<ProtocolBytes>? addRest = null) => Tell(name, message =>
    {
        troop.Key.Write(message);
        addRest?.Invoke(message);
    });

    void TellPlace(string name, BattleTroop troop) => Tell(name, troop, message =>
    {
        message.AddPoint(troop.Place);
        message.AddInt(StateOf(troop));
    });

    protected override void SendMarch(BattleTroop troop) =>
        Tell("SCLogic_PFTroopMoveInfo", troop, new SmallMapMarch(troop.Side, TroopState.Marching, troop.Speed, troop.March(), HasFlag: troop.Player is not null).Write);

    protected override void SendStop(BattleTroop troop) => TellPlace("SCLogic_PFTroopStopMove", troop);
    protected override void SendState(BattleTroop troop) => TellPlace("SCLogic_PFTroopStatePosInfo", troop);
    protected override void SendSoldiers(BattleTroop troop) => Tell("SCLoguc_AllSoilderInfo", troop, troop.Summary().Write);
    protected override void SendRemoval(BattleTroop troop) => Tell("SCLogic_PFRemoveTroops", troop);

    /// <summary>
    /// Both messages carry the chaser's key and then the quarry's; the name alone tells start from
    /// end.
    /// </summary>
    protected override void SendChase(BattleTroop troop, BattleTroop quarry, bool begins) =>
        Tell(begins ? "SCLogic_PFTrackStart" : "SCLogic_PFTrackOver", troop, quarry.Key.Write);

    protected override void SendFight(Meeting meeting, FightOutcome fight) => Tell("SCLogic_PFFightInfoBack", message => AddFight(message, meeting, fight));
    protected override void SendSpot(Meeting meeting) => Tell("SCLogic_PFFightBattleInfo", message => AddSpot(message, meeting));
    protected override void SendSpotOver(Meeting meeting) => Tell("SCLogic_FightBattleClose", message => message.AddInt(meeting.Id));
}
