using System.Numerics;
using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Tests;

// What comes a moment later, without being asked for: own troops behind their map, corrected places, and whole lists.
public sealed partial class Habits
{
    enum Telling { All, WithoutOwn, OwnAlone }

    /// <summary>A beat is a frame of a story, or a part of a second for who plays.</summary>
    const int BeatsToTroops = 2, BeatsToCorrection = 10;
    /// <summary>So far the places of marching troops are off.</summary>
    const int SecondsAstray = 2, CellsAstray = 2;

    /// <summary>What asks for a map, and what leaves it.</summary>
    static readonly Dictionary<string, string> mapRequests = new()
    {
        ["CSLogic_RequestFieldItemsInfo"] = "CSLogic_CloseFieldPanel", ["CSLogic_GetAllCityFightInfo"] = "CSLogic_QuitCityFight",
        ["CSLogic_PFAllMapInfo"] = "CSLogic_PFClosed", ["CSLogic_GetTFAllInfo"] = "CSLogic_FightingLeaveTeam",
    };

    /// <summary>The whole state of what a message with such a word in its name tells a part of.</summary>
    static readonly Dictionary<string, Action<Game, Server.Player>> states = new()
    {
        ["Build"] = Enter<Buildings>, ["Dec"] = Enter<Decorations>, ["Hero"] = Enter<Heroes>, ["Troops"] = Enter<Server.Troops>, ["Prop"] = Enter<Props>,
        ["Skill"] = Enter<Skills>, ["Soldier"] = Enter<Army>, ["Science"] = Enter<Academy>, ["Mail"] = Enter<Mails>, ["Grand"] = Enter<Reports>,
        ["PlayerDate"] = (game, player) => game.Treasury.Gain(player, default(Server.Cost)), ["ResourcePointInfo"] = (_, player) => ResourcePoints.SendAll(player),
    };

    readonly List<(Session Viewer, ProtocolBytes Request, int Beat)> owed = [];
    /// <summary>Who has a map, and asks for it again, gets it whole: else it would say that their troops are gone.</summary>
    readonly HashSet<(Session Viewer, string Request)> known = [];
    readonly HashSet<(Session Hearer, string State)> changed = [];
    Telling telling;
    int beat, answers, corrections, nextCorrection;
    DateTime correctedAt;

    /// <summary>For who plays: there nobody sends echoes.</summary>
    public void Beat() => server.Game.Do(_ => GoOnTelling(SampleGame.Echo));

    void GoOnTelling(string request)
    {
        telling = Telling.All;
        TellChanged();
        owed.RemoveAll(due => mapRequests[due.Request.GetString(0)] == request);
        known.RemoveWhere(map => mapRequests[map.Request] == request);
        if (request != SampleGame.Echo)
            return;
        beat++;
        TellOwed();
        // While the clock of a story stands, its client alone goes on, and a correction would take it back to the start.
        if (!Has(Habit.CorrectsPlaces) || beat < nextCorrection || server.Game.Clock.Now == correctedAt)
            return;
        (nextCorrection, correctedAt) = (beat + BeatsToCorrection, server.Game.Clock.Now);
        corrections++;
        foreach (var player in server.Game.Players.Values.Where(player => player.Session is not null))
            CorrectPlaces(player, corrections % 3 - 1);
    }

    // ---- own troops ----

    void TellOwed()
    {
        (telling, isRepeating) = (Telling.OwnAlone, true);
        foreach (var due in owed.FindAll(due => due.Beat <= beat))
        {
            owed.Remove(due);
            due.Request.ResetOffset();
            if (due.Viewer.Player is not null)
                server.Game.Requests.Answer(due.Viewer, due.Request);
        }
        (telling, isRepeating) = (Telling.All, false);
    }

    void OweOwnTroops(Game game) => Wrap(game, mapRequests.Keys, (session, request) =>
    {
        if (!isRepeating && known.Add((session, request.GetString(0))))
        {
            owed.Add((session, request, beat + BeatsToTroops));
            telling = Telling.WithoutOwn;
        }
        return true;
    });

    List<ProtocolBytes> WithoutOwnTroops(Session session, ProtocolBytes message)
    {
        string name = message.GetString(0);
        if (telling == Telling.All || session.Player is not { } player)
            return [message];
        ulong reader = name.StartsWith("SCLogic") ? ReadHead(message) : 0;
        bool IsTold(ulong lord) => lord == player.Id == (telling == Telling.OwnAlone);
        switch (name)
        {
            case "SCLogic_AllTroopsInMap":
                var siege = SiegeSnapshot.Read(message);
                siege.Troops.RemoveAll(troop => !IsTold(troop.userid));
                return telling == Telling.WithoutOwn ? [Message(name, reader, siege.Write)]
                    : [Message("SCLogic_CFListTroopsInfo", reader, list => CityFightTroopsBaseData.WriteList(list, siege.Troops))];
            case "SCLogic_PFAllInfoBack":
                var small = SmallMapSnapshot.Read(message);
                small.Troops.RemoveAll(troop => !IsTold(troop.userid));
                return [Message(name, reader, small.Write)];
            case "SCLogic_TFAllInfoBack" when telling == Telling.WithoutOwn:       // a later one replaces all troops, so that one is whole
                var dungeon = DungeonSnapshot.Read(message);
                dungeon.Troops.RemoveAll(troop => !IsTold(troop.Data.userid));
                return [Message(name, reader, dungeon.Write)];
            case "SCLogic_MoveTroopsInfoBack" when telling == Telling.WithoutOwn:
                return [];
            case "SCPart_CFFightBattelInfo" when telling == Telling.OwnAlone:       // kept since the first time, also without its troops
                return [];
            default:
                return [message];
        }
    }

    // ---- corrections ----

    /// <param name="astray">1 for ahead, -1 for behind, and 0 for where the troop is.</param>
    void CorrectPlaces(Server.Player player, int astray)
    {
        var game = server.Game;
        foreach (var outing in player.Outings.Where(outing => outing.IsOnItsWay))
        {
            var message = player.Message("SCLogic_TroopsMoveSynce");
            message.AddInt(outing.Troop);
            message.AddLong(Math.Max(0, (long)(game.Clock.Now - outing.Since).TotalSeconds + astray * SecondsAstray));
            message.AddFloat((float)outing.Speed);
            player.SendToField(message);
        }
        foreach (var troop in Marching(game.SmallMaps.Of(player)))
            player.Send("SCLogic_PFTroopStatePosInfo", message =>
            {
                troop.Key.Write(message);
                message.AddPoint(PlaceOf(troop, astray));
                message.AddInt(TroopState.Marching);
            });
        foreach (var troop in Marching(game.Dungeons.Of(player)))
            player.Send(Part("SCPart_TFTroopMoveInfo", player, troop, message =>
                new DungeonMarch(troop.Side, TroopState.Marching, troop.Speed, MarchFrom(troop, astray), HasFlag: troop.Lord is not null).Write(message)));
        var siege = game.Unions.Of(player) is { } union ? game.Sieges.Of(union.Id).Select(siege => game.Sieges.At(siege.Place)).FirstOrDefault(map => map!.Players.Contains(player)) : null;
        foreach (var troop in Marching(siege))
            player.Send(Part("SCPart_CityFightTroopsPosState", player, troop, message =>
            {
                message.AddInt(TroopState.Marching);
                message.AddPoint(PlaceOf(troop, astray));
            }));
    }

    static IEnumerable<BattleTroop> Marching(Server.BattleMap? map) => map?.Troops.Where(troop => troop.IsMarching) ?? [];

    static int StepOf(BattleTroop troop, int astray) => Math.Clamp((int)Math.Round(troop.Done) + astray * CellsAstray, 0, troop.Way.Count - 1);
    static Vector2 PlaceOf(BattleTroop troop, int astray) => astray == 0 ? troop.Place : MapGrid.CentreOf(troop.Way[StepOf(troop, astray)]);

    static BattleMarch MarchFrom(BattleTroop troop, int astray) => astray == 0 ? troop.March()
        : new(0, PlaceOf(troop, astray), MapGrid.GetMoveWays([.. troop.Way.Skip(StepOf(troop, astray)).Select(cell => new WayCell(cell, cell))]));

    static ProtocolBytes Part(string name, Server.Player hearer, BattleTroop troop, Action<ProtocolBytes> write)
    {
        var message = BattleFields.Part(name, [hearer.Id]);
        troop.Key.Write(message);
        write(message);
        return message;
    }

    // ---- whole lists ----

    static void Enter<T>(Game game, Server.Player player) where T : Feature => game.Features.OfType<T>().First().Enter(player);

    /// <summary>Every other time it comes before the reply, else behind all that the request has led to.</summary>
    void TellState(Session session, string name)
    {
        if (isRepeating || server.Game.Request is null || session.Player is null)
            return;
        if (name == reply && answers++ % 2 == 0)
            TellChanged();
        if (!name.EndsWith("Back"))
            changed.UnionWith(states.Keys.Where(name.Contains).Select(state => (session, state)));
    }

    void TellChanged()
    {
        var news = changed.ToList();
        changed.Clear();
        isRepeating = true;
        foreach (var (hearer, state) in news)
            if (hearer.Player is { } player)
                states[state](server.Game, player);
        isRepeating = false;
    }
}
