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

    /// <summary>These ask for something to look at, or come by themselves as time passes.</summary>
    static readonly string[] Harmless = ["Get", "Info", "Over", "End", "Complete", "IsOk", SampleGame.Echo, "HeatBeat"];

    // ---- orders ----

    /// <summary>Who has picked a troop in the strip and then pans the field. Null when they are elsewhere.</summary>
    Target? PickedThenGround()
    {
        const int tries = 20;
        if (game.HoldsReplies || NewFieldBuildPanel.instance is not { } field)
            return null;
        var heads = MainPanel.instance!.skin.Need("UseTeamListTran/UseTeamList/UseTeamContent").GetAll<LongPressCS>().Select(head => head.Node).Where(head => head.Visible);
        if (Target.FirstOf(heads.OrderBy(_ => luck.Next())) is { } head)
            Use(head);
        RoundTrip();
        for (int left = tries; left > 0 && field.Alive; left--)
        {
            var point = ScreenSize * new Vector2(luck.NextSingle(), luck.NextSingle());
            if (Target.Reaches(point, field.MapImg) && !HoldsTroop(point))
                return new(field.MapImg, point);
        }
        return null;
    }

    /// <summary>Only who drags a troop, or the place where it gathers, gives an order. Without a way it is a tap, which may.</summary>
    void Drag(Target from, Target to)
    {
        bool mayOrder = from.At == to.At || HoldsTroop(from.At);
        string? ordered = null;
        void Hear(string request) => ordered ??= Orders.Contains(request) ? request : null;
        var requests = server.Game.Requests;
        requests.Heard += Hear;
        DragFrom(from, to);
        if (!game.HoldsReplies)
            RoundTrip();
        requests.Heard -= Hear;
        if (ordered is not null && !mayOrder)
            Assert.Fail($"A drag from {from.Path} became {ordered}");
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
            Assert.Fail("A battle or a room was left, and the server doesn't know of it");
    }

    // ---- double clicks ----

    /// <summary>The second half, after the server has answered the first. If something else lies there by now, it isn't meant.</summary>
    void ClickOnceMore(Target target)
    {
        if (game.HoldsReplies || !game.Alive || stepsWithoutReplies > 0)
            return;
        RoundTrip();
        if (Target.Under(target.At) is not { } under || under == target.Path)
            return;
        steps.Add($"and once more, which hits {under}");
        string? asked = null;
        void Hear(string request) => asked ??= Harmless.Any(request.Contains) ? null : request;
        var requests = server.Game.Requests;
        requests.Heard += Hear;
        stage.Press(target.At);
        stage.Release();
        Frames(1);
        if (game.Alive)
            RoundTrip();
        requests.Heard -= Hear;
        if (asked is not null)
            Assert.Fail($"A double click on {target.Path} went on to {under}, which asked for {asked}");
    }
}
