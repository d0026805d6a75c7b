/*
 * Builds gallery scenes for what shows on the main screen: the task list, the troops, news marks
 * and function notices. Some scenes call the main panel directly, while others let the server send
 * the messages that a client would receive. SetTroops brings the player's troops into given states
 * and redraws them.
 */
namespace Marrowgate.Gallery;

/// <summary>What the main screen says of its own accord: tasks, troops, news, and what has opened.</summary>
sealed class TaskScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("tasks-one-ready", () => Server.Game.Do(game => game.Tasks.Did(Lord, "fill"))),
        InGame("tasks-folded", () => Hud.SwitchTaskPanel(), rich: true),
        InGame("tasks-all-done", () =>
        {
            foreach (var task in Player.Instance.PlayerTaskList.Values)
                Hud.UpdateTaskList(task, isRemove: true);
        }),
        // So that every row of the tables is inspected, with the little room that a ready one has.
        InGame("tasks-every-row", () =>
        {
            // Main and side tasks are added as if just completed: a row with a goal of 5 reads
            // (5/5) and is ready.
            foreach (var row in Player.Instance._PlayerMainTaskList.Concat(Player.Instance._PlayerSideTaskList))
                Hud.UpdateTaskList(new()
                {
                    type = row.type, id = row.id, num = row.num, taskName = row.taskName, des = row.des,
                    Progress = $"({row.GoalCount}/{row.GoalCount})", State = Shared.Quests.Task.Ready,
                }, isRemove: false);
        }),
        InGame("troops-at-work", () =>
        {
            // The troops must exist before one is focused or shown fighting, so this comes first.
            SetTroops(1, 2, 3, 5, 7);
            Hud.FocusTroops(2);
            Hud.ShowFightState(1, 3);
            Hud.ShowFightState(3, 4);
        }, 1, rich: true),
        InGame("troops-choosing", () =>
        {
            SetTroops(5, 1, 3, 1, 6);
            // This follows SetTroops, which may only now have created troop 4 and given its master
            // 100 soldiers. He is left with none while the troops are being chosen.
            Player.Instance.HeroList.Find(hero => hero is { TroopsNum: 4, FightPOSNum: 1 })!.SoldierCount = 0;
            Hud.SetChoosingTroops(new(8, 8));
        }, rich: true),
        InGame("hud-news", () => Server.Game.Do(_ =>
        {
            Lord.Send("SCLogic_RedTip", 1, 1, 1);
            Lord.Send("SCLogic_EventRedTip", 1);
            Lord.Send("SCLogic_TradeTeamRedPoint", 1);
            Lord.Send("SCLogic_RebelMasterInfo", 1, 1);
            // Built by hand so that the second value is written as a long after an int.
            var gift = Lord.Message("SCLogic_LimitGiftBack");
            gift.AddInt(1);
            gift.AddLong(7_195);
            Lord.Send(gift);
        }), rich: true),
        InGame("hud-rebel-entrance", () => Server.Game.Do(_ => Lord.Send("SCLogic_RebelMasterInfo", 0, 1)), 0.9f),
        InGame("function-notice", () => PanelMgr.instance.OpenPanel<FunctionTipPanel>("", 2), 2.2f),
        InGame("function-notice-two", () => PanelMgr.instance.OpenPanel<FunctionTipPanel>("", 4)),
    ];

    static MainPanel Hud => MainPanel.instance!;

    /// <summary>
    /// The first state goes to the first troop in the list, and so on. Missing troops are added, so
    /// the player needs enough heroes without a troop to lead them.
    /// </summary>
    static void SetTroops(params int[] states)
    {
        var me = Player.Instance;
        while (me.TroopsList.Count < states.Length)
        {
            // Count is read before the new troop is in the list: with two troops it gets number 3.
            // After the Add, Count is 3 as well, and the master below takes his troop number from
            // it.
            me.TroopsList.Add(new() { TroopsNum = me.TroopsList.Count + 1 });
            var master = me.HeroList.Find(hero => hero.TroopsNum == 0)!;
            (master.TroopsNum, master.FightPOSNum, master.SoldierCount) = (me.TroopsList.Count, 1, 100);
        }
        // Zip ends with the shorter side, so troops beyond the given states keep the state they
        // had.
        foreach (var (troop, state) in me.TroopsList.Zip(states))
            troop.TroopsState = state;
        Hud.UpdateTroopsShow();
    }
}
