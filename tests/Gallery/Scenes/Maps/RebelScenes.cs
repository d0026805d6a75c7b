/*
 * Gallery scenes of the field map: single enemies with their pane, and crowded views with twenty
 * rebels or three fights. OnField goes to the field, sets the zoom and runs a scene's own step
 * once the map holds a rebel. That step either hands an enemy to Show, which centres the map and
 * opens the pane, or adds rebels and fights straight to the client's map. Map reads a static
 * instance, so the steps touch it only when they run, after GoToField.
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
        OnField("enemy-rebel-master", MasterComes, rich: true),
        OnField("enemy-event-rebel", () => Play(Map, When(() => Map.activeRebels.Count > 0, () => Show(Map.activeRebels[0]))), rich: true),
        OnField("enemy-fortress", () => Show(Site(FieldBuildItem.Fortress))),
        OnField("enemy-ten-troops", () => Show(Site(FieldBuildItem.Leader), TenTroops)),
        OnField("enemy-legend", () => Show(Site(FieldBuildItem.Leader), pane => Press(pane.skin, "BgImg/Boss/BossDesBtn"))),
        OnField("field-twenty-rebels", TwentyRebels, 0.4f),
        OnField("field-twenty-rebels-three-fights", () => Map.After(0.1f, ThreeFights), 0.4f, rich: true),
    ];

    static GalleryScene OnField(string name, Action then, float zoom = 0.8f, bool rich = false) => InGame(name, () =>
    {
        MainPanel.instance!.GoToField()!.MapScroll.Node.Need<MapZoom>("").JumpTo(zoom);
        // The step may count on at least one rebel, as TwentyRebels does when it reads
        // rebelsComps[0].
        Play(Map, When(() => Map.rebelsComps.Count > 0, then));
    }, 1, rich);

    /// <summary>
    /// If no site of this kind has Num 1, Find gives null and reading buildItem throws.
    /// </summary>
    static FieldBuildItem Site(int kind) => Map.fieldsComp.Find(build => build.buildItem.FBType == kind && build.buildItem.Num == 1)!.buildItem;

    static void Show(IAIInfo enemy, Action<NewFieldAiInfoPanel>? then = null)
    {
        // The negative, scaled centre brings the enemy's cell to the origin: a centre of (500,
        // 200) at a scale of 0.8 puts the content at (-400, -160).
        Map.Content.Position = -MapGrid.CentreOf(enemy.AIPos) * Map.MapScale;
        PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", enemy);
        var pane = NewFieldAiInfoPanel.instance!;
        // The pane is open before its data is there, and a follow-up such as TenTroops reads that
        // data at once.
        Play(pane, When(() => pane.data is not null, () => then?.Invoke(pane)));
    }

    static void MasterComes()
    {
        Server.Game.Do(game =>
        {
            // The change is made due by the game's own clock before Settle is called, all within
            // one Do.
            Lord.Enemies.First(enemy => enemy.Kind == EnemyKind.RebelMaster).ChangesAt = game.Clock.Now;
            game.Enemies.Settle(Lord);
            game.Enemies.SendBanner(Lord);
        });
        // The client learns of the master later, so the pane waits until superRebels has an entry.
        Play(Map, When(() => Map.superRebels.Count > 0, () => Show(Map.superRebels[0])));
    }

    /// <summary>The second one fights, and the first has an empty slot.</summary>
    static void TenTroops(NewFieldAiInfoPanel pane)
    {
        var troops = pane.data!.AiTroopInfos;
        // Count is read before the new troop is added, so a list of one gets the numbers 2 to 10.
        while (troops.Count < 10)
        {
            troops.Add(new() { TroopNum = troops.Count + 1 });
            // Slots are copied into the new troop's own array, so blanking a slot of the first
            // troop below leaves the copies full.
            troops[0].aiInfos.CopyTo(troops[^1].aiInfos, 0);
        }
        pane.data.MaxSoilderCount = pane.data.SoilderCount;
        (troops[0].aiInfos[2], troops[1].TroopState) = (default, AiTroopInfo.Fighting);
        // The data was changed behind the pane's back, so its parts are drawn again by hand.
        pane.ShowTroopList();
        pane.ShowHead();
        pane.ShowPage();
    }

    /// <summary>Beside those of the server, in the middle of the view.</summary>
    static void TwentyRebels()
    {
        var first = Map.rebelsComps[0];
        // Forty-nine offsets, -3 to 3 each way, ordered from the middle outwards by grid steps.
        var places = from x in Enumerable.Range(-3, 7)
                     from y in Enumerable.Range(-3, 7)
                     orderby x * x + y * y
                     select Map.GetStdAbsPos(new(x * 420, y * 330));
        // Only the shortfall to twenty is made: with 6 rebels there, 14 free cells are taken, and
        // with 20 or more none. Type runs through 1 to 4 and level through 1 to 5, so index 5 has
        // type 2 and level 1.
        foreach (var (index, cell) in places.Where(cell => !FieldBuildMapMgr.instance.IsInFieldBuild(cell)).Take(20 - Map.rebelsComps.Count).ToList().Index())
            Map.CreateRebel(new()
            {
                rebelId = 1000 + index, pos = cell, rebelName = first.userName, masterNum = first.MasterHeroNum, maxSoilderCount = 2400,
                soilderType = 1 + index % 4, soilderLv = 1 + index % 5,
            }, Map.rebelsComps.Count);
    }

    /// <summary>The server knows nothing of them: they last for as long as anybody looks.</summary>
    static void ThreeFights()
    {
        TwentyRebels();
        var lord = Player.Instance;
        // Nearest to the origin of the view, measured on screen, so the fights fall where the
        // picture shows them.
        var nearest = Map.rebelsComps.OrderBy(rebel => Vector2.Distance(Map.MapScroll.View.ToLocal(rebel.Node.ToScreen(default)), default));
        List<FightRoundInfo> rounds = [.. Enumerable.Range(1, 2000).Select(round => new FightRoundInfo(round, 40, 160, 800, 120))];
        // Zip stops at the shorter side, so fewer idle heroes give fewer fights. ToList fixes the
        // pairs before the loop changes TroopsNum, which the filter reads.
        foreach (var (index, (master, rebel)) in lord.HeroList.Where(hero => hero.TroopsNum == 0).Zip(nearest).Take(3).ToList().Index())
        {
            // The numbers 11, 12 and 13 also serve as fight ids below, which keeps the three
            // fights apart.
            var troop = new Troops { TroopsNum = 11 + index, TroopsState = TroopState.Marching };
            (master.TroopsNum, master.FightPOSNum, master.SoldierCount) = (troop.TroopsNum, 1, 900);
            var cell = rebel.CreateAbsPos;
            Map.CreateTroopMove(FieldArmyMgr.GetMoveWays(FieldBuildMapMgr.instance.FindWayA(rebel.NextPos, cell)), troop, 8, 100);
            var ours = new FightActionInfo { FightGandId = (ulong)troop.TroopsNum, UserId = lord.UserId, TroopsNun = troop.TroopsNum, roundInfos = rounds };
            Map.DoOneFight(ours, new() { roundInfos = rounds }, cell);
        }
    }
}
