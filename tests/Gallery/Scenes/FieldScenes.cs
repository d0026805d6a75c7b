/*
 * Shows the field map at several zooms, with its grid, its resource points and its fights. Open
 * goes to the field, sets the zoom and returns the map, on which the scenes then act. Site finds a
 * place on that map by kind and number, and ShowPoint moves the camera there before opening its
 * pane.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>The field map, what stands on it, and the pane of a resource point.</summary>
sealed class FieldScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("field", () => Open(0.6f)),
        InGame("field-far", () => Open(0.4f), rich: true),
        InGame("field-near", () => Open(1.2f), rich: true),
        InGame("field-grid", () =>
        {
            var map = Open(0.4f);
            map.PlaneCellDraw.Node.Active = true;
            map.fieldsComp.ForEach(build => build.SetFocus(true));
        }),
        InGame("field-point", () => ShowPoint(Open(0.8f), FieldBuildItem.Wood), 1),
        InGame("field-point-gathered", () =>
        {
            var map = Open(0.8f);
            // Depends on the rich player having a stationed troop; with none, Find gives null and
            // the scene fails.
            var troop = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Stationed)!;
            map.ResetTouchArgs();
            map.FocusTroops(troop.TroopsNum);
        }, 1, rich: true),
        InGame("field-sites-fight", () =>
        {
            var map = Open(0.8f);
            // One and the same fight is given to both the fortress and the leader.
            var side = new FightActionInfo { MaxSoilderCount = 12000, roundInfos = [new(1, 0, 900, 8600, 1400)] };
            Site(map, FieldBuildItem.Fortress, 3).ReadyFightAction(side);
            var leader = Site(map, FieldBuildItem.Leader, 1);
            leader.ReadyFightAction(side);
            // The camera goes to a point beside the leader, 200 across and 100 up or down, not to
            // the leader itself.
            map.CameraMoveToPos(leader.Node.Position + new Vector2(200, 100), true);
        }, 1),
    ];

    static NewFieldBuildPanel Open(float zoom)
    {
        var map = MainPanel.instance!.GoToField()!;
        map.MapScroll.Node.Need<MapZoom>("").JumpTo(zoom);
        return map;
    }

    /// <summary>
    /// Kind and number together name a place, as several places can share a kind.
    /// </summary>
    static FieldBuildForComponent Site(NewFieldBuildPanel map, int kind, int number) => map.fieldsComp.Find(build => build.buildItem.FBType == kind && build.buildItem.Num == number)!;

    static void ShowPoint(NewFieldBuildPanel map, int kind)
    {
        var point = Site(map, kind, 1).buildItem;
        // Two different positions of the same point are used: its centre for the camera, its
        // absolute position for asking what stands there.
        map.CameraMoveToPos(point.ItemCellterPos, true);
        map.TryShowInfo(point.AbsPos, true);
    }
}
