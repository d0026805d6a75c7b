/*
 * Shows the inside of a ruin that the lord explores on the server. OnMap starts the exploration,
 * lets the server's clock run on if the scene asks for it, and opens the map; the scene's own
 * action waits for the snapshot, because the troops it reaches for come from there.
 */
namespace Marrowgate.Gallery;

/// <summary>The inside of a ruin, as the server runs it.</summary>
sealed class DungeonScenes : Scenes
{
    static TeamFightPanel Map => TeamFightPanel.instance!;

    public override IEnumerable<GalleryScene> All =>
    [
        OnMap("dungeon-camp", new(44, 1), 0, () => Map.SetFocusTroops(1)),
        OnMap("dungeon-marches", new(45, 2), 45, () => Map.CameraMoveToPos(Map.myTroops[0].Pos)),
        OnMap("dungeon-fight", new(46, 3), 0, Fight),
    ];

    static void Fight()
    {
        var (own, monster) = (Map.MyTroop(1)!, Map.TroopOf(new(0, 1))!);
        // The lord's troop is set one cell beside the monster, so that the two face each other in
        // the fight that is added next.
        Map.PlaceTroop(own, monster.Pos - MapGrid.CellRightVector, TroopState.Standing);
        Map.CameraMoveToPos(own.Pos);
        Map.AddOneFightData(new() { Attacker = own.moveKey, Other = monster.moveKey, AttackerInfos = Rounds(own, 480), OtherInfos = Rounds(monster, 1260) });

        // Losses add up evenly over eight rounds. With a loss of 480, round 3 leaves the troop
        // 1440 below its count, and the last number is a quarter of that, 360.
        static List<FightRoundInfo> Rounds(CityFightTroops troop, int loss) =>
            [.. Enumerable.Range(1, 8).Select(round => new FightRoundInfo(round, 0, loss, troop.GetSoilderCount() - round * loss, round * loss / 4))];
    }

    /// <param name="seconds">For which the team has been fighting.</param>
    static GalleryScene OnMap(string name, TeamMapKey key, int seconds, Action then) => InGame(name, () =>
    {
        int team = SampleGame.Explore(Server, Lord, key, 1);
        if (seconds > 0)
        {
            // The order goes out before the clock is moved, so the map opens on a march in
            // progress.
            Server.Game.Do(game => game.Dungeons.Of(Lord)!.OrderChase(Lord, 1, new(0, 1)));
            Server.Game.Skip(TimeSpan.FromSeconds(seconds));
        }
        PanelMgr.instance.OpenPanel<TeamFightPanel>("", team);
        Play(Map, When(() => !Map.AwaitsSnapshot, then));
    }, 1.2f, rich: true);
}
