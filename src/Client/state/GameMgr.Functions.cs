/*
 * Decides which functions the player can reach and announces new ones. InitFunctionBtn sets the
 * buttons of a screen from the present state, while the two OpenFunction methods react to one
 * event, a new level or a finished building, by showing a button where there is one and queueing a
 * notice. Both put themselves off through Later while the loading screen is open. The notices go
 * into waitingFunctions, which ShowNextNews empties one by one.
 */
namespace Marrowgate.Client;

// Functions open step by step: buttons show from a level on, and a notice says what is new.
public sealed partial class GameMgr
{
    /// <summary>Shows and hides the buttons of the main screen or of the world map.</summary>
    public void InitFunctionBtn(bool WorldPanel)
    {
        // Compares with "at least", so this also shows the buttons of levels that were skipped,
        // which SZTLvUpOpenFunction passes over.
        int level = Me.PlayerLv();
        if (WorldPanel)
        {
            Tell<WorldSpacePanel>(world =>
            {
                world.TanSuoBtn!.Active = level >= OpensAt.Expedition;
                world.JingJiChangBtn!.Active = level >= OpensAt.Arena;
                world.GrupRuinsBtn!.Active = level >= OpensAt.Ruins;
                world.ChanllegeBtn!.Active = level >= OpensAt.Warlords;
            });
            return;
        }
        // The union button depends on a building, not on the player's level: it needs one of this
        // type at level 1 or higher, and without one it is hidden.
        bool union = Me.BuildOf(BuildTypeEnum.LianMengZhongXin) is { BulidLv: >= 1 };
        Tell<MainPanel>(main =>
        {
            main.UnionBtn.Active = union;
            main.BuildListInfo.Active = level >= OpensAt.WorkList;
            main.VipBtn.Active = level >= OpensAt.Vip;
            main.WorldBtn.Active = level >= OpensAt.World;
        });
    }

    /// <summary>The city hall has reached a new level. Only the level itself opens something, not those that were skipped.</summary>
    public void SZTLvUpOpenFunction()
    {
        // When put off, the whole method runs again later, so the level is read then and not now.
        if (Later(SZTLvUpOpenFunction))
            return;
        switch (Me.PlayerLv())
        {
            case OpensAt.WorkList:
                Tell<MainPanel>(main => main.BuildListInfo.Active = true);
                ShowNotice(2);
                break;
            case OpensAt.Vip:
                Tell<MainPanel>(main => main.VipBtn.Active = true);
                ShowNotice(3);
                break;
            case OpensAt.World:
                Tell<MainPanel>(main => main.WorldBtn.Active = true);
                ShowNotice(5);
                break;
            case OpensAt.Expedition:
                Tell<WorldSpacePanel>(world => world.TanSuoBtn!.Active = true);
                ShowNotice(7);
                break;
            case OpensAt.Fortresses:
                ShowNotice(8);
                break;
            case OpensAt.Arena:
                Tell<WorldSpacePanel>(world => world.JingJiChangBtn!.Active = true);
                ShowNotice(9);
                break;
            case OpensAt.Ruins:
                Tell<WorldSpacePanel>(world => world.GrupRuinsBtn!.Active = true);
                ShowNotice(11);
                break;
            case OpensAt.AdventurePass:
                ShowNotice(14);
                break;
            case OpensAt.Warlords:
                Tell<WorldSpacePanel>(world => world.ChanllegeBtn!.Active = true);
                ShowNotice(15);
                break;
        }
    }

    /// <summary>A building of this type has just been finished.</summary>
    public void NewBuildOpenFunction(int BT)
    {
        // The lambda keeps BT for the later run. Without the return the notice would be queued
        // twice.
        if (Later(() => NewBuildOpenFunction(BT)))
            return;
        switch ((BuildTypeEnum)BT)
        {
            case BuildTypeEnum.LianMengZhongXin:
                Tell<MainPanel>(main => main.UnionBtn.Active = true);
                ShowNotice(1);
                break;
            case BuildTypeEnum.ShangZhan:
                ShowNotice(10);
                break;
            case BuildTypeEnum.ShangDian:
                ShowNotice(4);
                break;
            case BuildTypeEnum.YiZhan:
                ShowNotice(6);
                break;
            case BuildTypeEnum.TieJiangPu:
                ShowNotice(13);
                break;
            case BuildTypeEnum.TuShuGuan:
                ShowNotice(12);
                break;
        }
    }

    void ShowNotice(int type)
    {
        // Queued first and then offered: if another panel is open, the player is typing or rewards
        // are waiting, the number stays in the queue and Step tries again.
        waitingFunctions.Enqueue(type);
        ShowNextNews();
    }

    /// <summary>While the loading screen is up, nobody would see it.</summary>
    bool Later(Action open)
    {
        if (!IsOpen<LoadPanel>())
            return false;
        // True tells the caller to stop, because the action has been handed to a routine that will
        // call it.
        Run(WaitLoadPanel(open));
        return true;
    }

    static IEnumerator<Wait> WaitLoadPanel(Action open)
    {
        // Looks again every 0.1 seconds, and waits at least once, since Later has only just found
        // the screen open.
        do
            yield return Wait.Seconds(0.1f);
        while (IsOpen<LoadPanel>());
        open();
    }
}
