/*
 * Builds gallery scenes of the field map at several zooms, with its grid, marching armies, fights
 * at sites and the pane of a resource point. Open enters the field through the main panel, sets
 * the zoom and returns the map, on which the scene then acts. Site finds a building by its kind
 * and number.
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
        InGame("field-five-armies", () => FiveArmies(Open(0.4f)), 1, rich: true),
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
            // Needs a game in which a troop is already stationed; without one the lookup gives
            // null and the scene fails.
            var troop = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Stationed)!;
            map.ResetTouchArgs();
            map.FocusTroops(troop.TroopsNum);
        }, 1, rich: true),
        InGame("field-sites-fight", () =>
        {
            var map = Open(0.8f);
            // One side with a single round, used for both the fortress and the leader.
            var side = new FightActionInfo { MaxSoilderCount = 12000, roundInfos = [new(1, 0, 900, 8600, 1400)] };
            Site(map, FieldBuildItem.Fortress, 3).ReadyFightAction(side);
            var leader = Site(map, FieldBuildItem.Leader, 1);
            leader.ReadyFightAction(side);
            // The camera aims beside the leader, 200 across and 100 along the other axis, not at
            // its middle.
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
    /// The kind alone is not enough, as several sites share it. An unknown pair gives null, which
    /// fails at the caller.
    /// </summary>
    static FieldBuildForComponent Site(NewFieldBuildPanel map, int kind, int number) => map.fieldsComp.Find(build => build.buildItem.FBType == kind && build.buildItem.Num == number)!;

    /// <summary>Slow ones, of which the server knows nothing: they are on their way for as long as anybody looks.</summary>
    static void FiveArmies(NewFieldBuildPanel map)
    {
        var (grid, lord) = (FieldBuildMapMgr.instance, Player.Instance);
        // ToList settles the five heroes before the loop writes TroopsNum, the very value that the
        // filter tests. With fewer free heroes, fewer armies march.
        foreach (var (index, master) in lord.HeroList.Where(hero => hero.TroopsNum == 0).Take(5).ToList().Index())
        {
            // Numbers 11 to 15 keep these troops apart from the low numbers used elsewhere.
            var troop = new Troops { TroopsNum = 11 + index, TroopsState = TroopState.Marching };
            (master.TroopsNum, master.FightPOSNum, master.SoldierCount) = (troop.TroopsNum, 1, 900);
            // Takes every second resource point from the seventh on: indexes 6, 8, 10, 12 and 14.
            // Five armies therefore need at least 15 points, and each target needs a cell to move
            // to.
            var target = grid.fbItems.OfType<SourceFieldBuildItem>().ElementAt(6 + 2 * index).CanMovetoPos[0];
            var way = FieldArmyMgr.GetMoveWays(grid.FindWayA(grid.MainCity!.CanMovetoPos[0], target));
            // The last argument differs from army to army, from 50 for the first to 90 for the
            // fifth.
            map.CreateTroopMove(way, troop, 8, 50 + 10 * index);
            map.After(0.5f, () => lord.TroopsList.Add(troop));
        }
    }

    static void ShowPoint(NewFieldBuildPanel map, int kind)
    {
        // Both the camera and the pane use this one item: the camera takes its centre, the pane
        // its cell.
        var point = Site(map, kind, 1).buildItem;
        map.CameraMoveToPos(point.ItemCellterPos, true);
        map.TryShowInfo(point.AbsPos, true);
    }
}
