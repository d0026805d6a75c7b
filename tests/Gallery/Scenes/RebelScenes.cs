/*
 * Gallery scenes that show enemies of the field map in their pane, and the map with twenty rebels.
 * OnField opens the field and starts a routine on the map panel that waits for the first rebel.
 * The scene's step then calls Show, or fills the map through TwentyRebels. When is the shared
 * wait: it is run on the map for rebels and on the pane for its data.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>Rebels on the field, and the pane of an enemy.</summary>
sealed class RebelScenes : Scenes
{
    static NewFieldBuildPanel Map => NewFieldBuildPanel.instance!;

    public override IEnumerable<GalleryScene> All =>
    [
        OnField("enemy-rebel", () => Show(Map.GetNearMainCityRebel()!)),
        OnField("enemy-fortress", () => Show(Site(FieldBuildItem.Fortress))),
        OnField("enemy-ten-troops", () => Show(Site(FieldBuildItem.Leader), TenTroops)),
        OnField("enemy-legend", () => Show(Site(FieldBuildItem.Leader), pane => pane.skin.Need<Button>("BgImg/Boss/BossDesBtn").OnClick(null!))),
        OnField("field-twenty-rebels", TwentyRebels, 0.4f),
    ];

    static GalleryScene OnField(string name, Action then, float zoom = 0.8f) => InGame(name, () =>
    {
        // The zoom is set before the step runs, so Show and TwentyRebels work with the final view.
        MainPanel.instance!.GoToField()!.MapScroll.Node.Need<MapZoom>("").JumpTo(zoom);
        Map.Run(When(() => Map.rebelsComps.Count > 0, then));
    }, 1);

    static IEnumerator<Wait> When(Func<bool> happened, Action then)
    {
        // Tested before the first wait, so a condition that already holds costs no frame. There is
        // no time limit: if it never holds, the action does not run.
        while (!happened())
            yield return Wait.Frame;
        then();
    }

    static FieldBuildItem Site(int kind) => Map.fieldsComp.Find(build => build.buildItem.FBType == kind && build.buildItem.Num == 1)!.buildItem;

    static void Show(IAIInfo enemy, Action<NewFieldAiInfoPanel>? then = null)
    {
        // Aims 320 to the right of the cell's centre, not at the centre itself.
        Map.CameraMoveToPos(MapGrid.CentreOf(enemy.AIPos) + new Vector2(320, 0), true);
        PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", enemy);
        var pane = NewFieldAiInfoPanel.instance!;
        // Without a follow-up the routine merely waits for the data and ends.
        pane.Run(When(() => pane.data is not null, () => then?.Invoke(pane)));
    }

    /// <summary>The second one fights, and the first has an empty slot.</summary>
    static void TenTroops(NewFieldAiInfoPanel pane)
    {
        var troops = pane.data!.AiTroopInfos;
        // New troops continue the numbering and take the first troop's slots. This comes before
        // slot 2 of the first is blanked, or the copies would lack it too.
        while (troops.Count < 10)
        {
            troops.Add(new() { TroopNum = troops.Count + 1 });
            troops[0].aiInfos.CopyTo(troops[^1].aiInfos, 0);
        }
        pane.data.MaxSoilderCount = pane.data.SoilderCount;
        (troops[0].aiInfos[2], troops[1].TroopState) = (default, AiTroopInfo.Fighting);
        pane.ShowTroopList();
        pane.ShowHead();
        pane.ShowPage();
    }

    /// <summary>Beside those of the server, in the middle of the view.</summary>
    static void TwentyRebels()
    {
        var first = Map.rebelsComps[0];
        // Offsets reach 3 steps each way, so x spans -1260 to 1260 and y -990 to 990, with the
        // middle first.
        var places = from x in Enumerable.Range(-3, 7)
                     from y in Enumerable.Range(-3, 7)
                     orderby x * x + y * y
                     select Map.GetStdAbsPos(new(x * 420, y * 330));
        // Cells on a field building are dropped before Take, so they do not use up places. Ids
        // start at 1000 and follow the index.
        foreach (var (index, cell) in places.Where(cell => !FieldBuildMapMgr.instance.IsInFieldBuild(cell)).Take(20 - Map.rebelsComps.Count).ToList().Index())
            Map.CreateRebel(new()
            {
                rebelId = 1000 + index, pos = cell, rebelName = first.userName, masterNum = first.MasterHeroNum, maxSoilderCount = 2400,
                soilderType = 1 + index % 4, soilderLv = 1 + index % 5,
            }, Map.rebelsComps.Count);
    }
}
