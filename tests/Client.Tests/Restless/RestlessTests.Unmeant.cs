using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

// What no step may do that didn't mean it: give orders, lead out of a battle or a room, spend anything.
public sealed partial class RestlessTests
{
    const int ShareOfDoubleClicks = 4;

    static readonly string[] Orders =
    [
        "CSLogic_RequestTroopsMove", "CSLogic_CFRequestTroopsMove", "CSLogic_CFTrakOther", "CSLogic_TFTroopsMoveTo", "CSLogic_TFTrack",
        "CSLogic_PFMoveTo", "CSLogic_PFTrackOther",
    ];

    // ---- orders ----

    /// <summary>Only who drags a troop, or the place where it gathers, gives an order.</summary>
    void Drag(Target from, Action drag)
    {
        bool holdsTroop = HoldsTroop(from.At);
        string? ordered = null;
        void Hear(string request) => ordered ??= Orders.Contains(request) ? request : null;
        var requests = server.Game.Requests;
        requests.Heard += Hear;
        drag();
        if (!game.HoldsReplies)
            RoundTrip();
        requests.Heard -= Hear;
        if (ordered is not null && !holdsTroop)
            Fail($"A drag from {from.Path} became {ordered}");
    }

    static bool HoldsTroop(Vector2 point) =>
        Screens().OfType<BattleMap>().Any(map => map.myTroops.Exists(troop => troop.IsClick(point)))
        || NewFieldBuildPanel.instance is { } field && (field.armyItems.Exists(army => army.Node.Active && army.IsInBround(point))
            || field.BuildAt(MapGrid.CellAt(field.MapImg.ToLocal(point)))?.buildItem is SourceFieldBuildItem);

    // ---- battles and rooms ----

    static bool IsEngaged => BattleMap.IsAnyOpen || RoomInfoPanel.instance is not null;

    void AssertStays(bool wasEngaged, SampleGame since)
    {
        if (!wasEngaged || IsEngaged || game.HoldsReplies || !ReferenceEquals(since, game))
            return;
        bool isStillThere = false;
        server.Game.Do(game => isStillThere = Me.TroopsList.Exists(troop => lord.InBattle(troop.TroopsNum) is not null) || game.Dungeons.Of(lord) is not null || game.Rooms.Of(lord) is not null);
        if (isStillThere)
            Fail("A battle or a room was left, and the server doesn't know of it");
    }

    // ---- what they own ----

    /// <summary>The second half of a double click, after the server has answered the first. If something else lies there by now, it costs nothing.</summary>
    void ClickOnceMore(Target target)
    {
        if (game.HoldsReplies || !game.Alive || stepsWithoutReplies > 0)
            return;
        RoundTrip();
        if (Target.Under(target.At) is not { } under || under == target.Path)
            return;
        steps.Add($"and once more, which hits {under}");
        var before = Belongings();
        stage.Press(target.At);
        stage.Release();
        Frames(1);
        if (!game.Alive)
            return;
        RoundTrip();
        if (Belongings().Zip(before).Any(pair => pair.First < pair.Second))
            Fail($"A double click on {target.Path} has paid for {under}");
    }

    long[] Belongings()
    {
        long[] owned = [];
        server.Game.Do(_ => owned = [lord.Rubine, lord.Gold, lord.Food, lord.Wood, lord.Stone, lord.Iron, lord.Props.Sum(prop => prop.PropCount)]);
        return owned;
    }
}
