/*
 * Tells the watchers of a dungeon how the battle stands. Show makes a player a watcher and sends
 * the full state: troops, scores and running fights. After that the overrides of BattleMap's Send
 * methods pass on one change at a time through Push, and SendScore does so for one lord's score.
 * Both ways build troop states with ShownState and fights with AddSpot, so a snapshot and later
 * changes agree.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

// What a dungeon tells those who watch it.
public sealed partial class DungeonMap
{
    /// <summary>The whole map. From now on the player hears all that happens on it.</summary>
    public void Show(Player player)
    {
        Watch(player);
        // The client gets the time left, in whole seconds rounded up: at difficulty 1 the battle
        // lasts 600 seconds, so 12.3 seconds in it reads 588.
        player.Send("SCLogic_TFAllInfoBack", new DungeonSnapshot(Ruin.Key, (long)Math.Ceiling(Seconds - Time), [.. Troops.Select(RecordOf)]).Write);
        player.Send("SCLogic_AllTeamFbScoreBack", message => message.AddList([.. scores.Keys], lord => ScoreOf(lord).Write(message)));
        player.Send("SCLogic_TFFightBattleInfo", message => message.AddList([.. Spots], spot => AddSpot(message, spot)));
    }

    /// <summary>
    /// The lord must still have an entry in scores, or the lookup throws. Show takes its lords from
    /// the keys, and Fought has just raised the score it sends.
    /// </summary>
    DungeonScore ScoreOf(Player lord) => new(lord.Id, lord.Name, Game.Unions.NameOf(lord.Id), lord.HeadPicture, lord.HeadFrame, scores[lord]);

    void SendScore(Player lord) => Watchers.ForEach(watcher => watcher.Send("SCLogic_UpdateTeamFbScore", message =>
    {
        message.AddULong(lord.Id);
        message.AddInt(scores[lord]);
    }));

    // ---- troops ----

    /// <summary>This map has one state for all who stand, wherever that is.</summary>
    int ShownState(BattleTroop troop) => StateOf(troop) is var state and not TroopState.Afield ? state : TroopState.Standing;

    /// <summary>
    /// A troop without a lord gets an empty union name. The flag marks the team's side.
    /// </summary>
    DungeonTroop RecordOf(BattleTroop troop) => new(
        new()
        {
            userid = troop.Key.UserId, troopNum = troop.Key.TroopNum, asc = (int)troop.Side, troopState = ShownState(troop), troopsName = troop.Name,
            soilderInfo = troop.Summary(), heroDatas = troop.HeroRecords(), speed = troop.Speed, march = troop.March(),
        },
        troop.Lord is { } lord ? Game.Unions.NameOf(lord.Id) : "", HasFlag: troop.Side == Team);

    protected override void SendMarch(BattleTroop troop) =>
        Push("SCPart_TFTroopMoveInfo", troop, new DungeonMarch(troop.Side, TroopState.Marching, troop.Speed, troop.March(), HasFlag: troop.Side == Team).Write);

    protected override void SendStop(BattleTroop troop) => SendPlace("SCPart_TFTroopsStopMove", troop);
    protected override void SendState(BattleTroop troop) => SendPlace("SCPart_TFTroopsStatePos", troop);

    /// <summary>
    /// Stops and changes of state share this body: first the place, then the state as ShownState
    /// gives it.
    /// </summary>
    void SendPlace(string name, BattleTroop troop) => Push(name, troop, message =>
    {
        message.AddPoint(troop.Place);
        message.AddInt(ShownState(troop));
    });

    protected override void SendSoldiers(BattleTroop troop) => Push("SCPart_TFSoilderInfo", troop, troop.Summary().Write);
    protected override void SendRemoval(BattleTroop troop) => Push("SCPart_TFRemoveTroops", troop);

    /// <summary>
    /// The message is about the pursuer; its body names the quarry, both when the chase begins and
    /// when it ends.
    /// </summary>
    protected override void SendChase(BattleTroop troop, BattleTroop quarry, bool begins) =>
        Push(begins ? "SCPart_TFTrackStart" : "SCPart_TFTrackOver", troop, quarry.Key.Write);

    // ---- fights ----

    protected override void SendFight(Meeting meeting, FightOutcome fight) => Push("SCPart_TFFightInfo", message => AddFight(message, meeting, fight));
    protected override void SendSpot(Meeting meeting) => Push("SCPart_TFFightBattleInfo", message => AddSpot(message, meeting));
    protected override void SendSpotOver(Meeting meeting) => Push("SCPart_TFFightBattleOver", message => message.AddInt(meeting.Id));
}
