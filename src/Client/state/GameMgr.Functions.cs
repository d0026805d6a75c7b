namespace Marrowgate.Client;

// Functions open step by step: buttons show from a level on, and a notice says what is new.
public sealed partial class GameMgr
{
    /// <summary>Shows and hides the buttons of the main screen or of the world map.</summary>
    public void InitFunctionBtn(bool WorldPanel)
    {
        int level = Me.PlayerLv();
        if (WorldPanel)
        {
            Tell<WorldSpacePanel>(world =>
            {
                world.TanSuoBtn!.Active = level >= 7;
                world.JingJiChangBtn!.Active = level >= 9;
                world.GrupRuinsBtn!.Active = level >= 11;
                world.ChanllegeBtn!.Active = level >= 16;
            });
            return;
        }
        bool union = Me.BuildList.Find(b => b.BulidType == BuildTypeEnum.LianMengZhongXin) is { BulidLv: >= 1 };
        Tell<MainPanel>(main =>
        {
            main.UnionBtn.Active = union;
            main.BuildListInfo.Active = level >= 3;
            main.VipBtn.Active = level >= 4;
            main.WorldBtn.Active = level >= 6;
        });
    }

    /// <summary>The city hall has reached a new level. Only the level itself opens something, not those that were skipped.</summary>
    public void SZTLvUpOpenFunction()
    {
        if (Later(SZTLvUpOpenFunction))
            return;
        switch (Me.PlayerLv())
        {
            case 3:
                Tell<MainPanel>(main => main.BuildListInfo.Active = true);
                ShowNotice(2);
                break;
            case 4:
                Tell<MainPanel>(main => main.VipBtn.Active = true);
                ShowNotice(3);
                break;
            case 6:
                Tell<MainPanel>(main => main.WorldBtn.Active = true);
                ShowNotice(5);
                break;
            case 7:
                Tell<WorldSpacePanel>(world => world.TanSuoBtn!.Active = true);
                ShowNotice(7);
                break;
            case 8:
                ShowNotice(8);
                break;
            case 9:
                Tell<WorldSpacePanel>(world => world.JingJiChangBtn!.Active = true);
                ShowNotice(9);
                break;
            case 11:
                Tell<WorldSpacePanel>(world => world.GrupRuinsBtn!.Active = true);
                ShowNotice(11);
                break;
            case 13:
                ShowNotice(14);
                break;
            case 16:
                Tell<WorldSpacePanel>(world => world.ChanllegeBtn!.Active = true);
                ShowNotice(15);
                break;
        }
    }

    /// <summary>A building of this type has just been finished.</summary>
    public void NewBuildOpenFunction(int BT)
    {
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

    static void ShowNotice(int type)
    {
        Close<FunctionTipPanel>();
        Open<FunctionTipPanel>(type);
    }

    /// <summary>While the loading screen is up, nobody would see it.</summary>
    bool Later(Action open)
    {
        if (!IsOpen<LoadPanel>())
            return false;
        Run(WaitLoadPanel(open));
        return true;
    }

    static IEnumerator<Wait> WaitLoadPanel(Action open)
    {
        do
            yield return Wait.Seconds(0.1f);
        while (IsOpen<LoadPanel>());
        open();
    }
}
