/*
 * Shows the time left of one work, with a row for each speed-up that suits it. ShowInfo finds the
 * work through FindWork and starts the countdown, or closes the panel when nothing is left to do;
 * ShowProp then adds the rows. Using or buying only sends a request; UpdateInfo has to be called
 * from outside once the player's data has changed, and lockBtn, also called from outside, switches
 * the rows' buttons. PageState decides which kind of work is meant, and the second argument says
 * which one.
 */
namespace Marrowgate.Client;

/// <summary>
/// Shortens one running work with speed-ups, and closes when it is done. Opened with what is sped up and which one: 1 and the
/// seconds that the healing takes in all, 2 and a kind of soldiers, 3 and a <see cref="Science"/>, 4 and a <see cref="Build"/>.
/// </summary>
public sealed class AddSpeedPanel : PanelBase<AddSpeedPanel>
{
    enum Page { Healing = 1, Training, Research, Building }

    /// <summary>A work as it stands just now. Framed: its picture is no sign or building that stands by itself.</summary>
    sealed record Work(string Title, string? Name, string Icon, bool Framed, long Left, int AllTime);

    Page PageState;
    Node Content = null!;
    /// <summary>The last one that was used here; its row offers as many as fit into the time.</summary>
    int UsePropId;
    /// <summary>
    /// Kept up to date by the countdown, so that ShowUseMoreBtn reckons with the time left now and
    /// not at opening.
    /// </summary>
    long NowTime;

    /// <summary>
    /// These four read the same argument in different ways; a cast to the wrong type throws, so
    /// each is used only under its own PageState.
    /// </summary>
    int Time_All_YY => (int)args[1];
    int SoldierType => (int)args[1];
    Science science => (Science)args[1];
    Build bulid => (Build)args[1];

    public override void OnShowing()
    {
        PageState = (Page)(int)args[0];
        Content = skin.Need("List/Viewport/Content");
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        ShowInfo();
        // ShowInfo may already have closed the panel, and then no rows are to be made.
        if (Alive)
            Run(ShowProp());
    }

    public void UpdateInfo()
    {
        ShowInfo();
        if (!Alive)
            return;
        foreach (var row in PropRow.In(Content))
            row.ShowOwned();
        ShowUseMoreBtn();
    }

    /// <summary>
    /// The value goes straight to Interactable: true lets the buttons be pressed, false blocks
    /// them.
    /// </summary>
    public void lockBtn(bool val)
    {
        foreach (var row in PropRow.In(Content))
            foreach (var button in new[] { row.Node.Need("UseBtn"), row.Buy, row.ManyButton })
                button.Need<Button>("").Interactable = val;
    }

    // ---- the work ----

    void ShowInfo()
    {
        if (FindWork() is not { Left: > 0 } work)
        {
            ClosePanel();
            return;
        }
        skin.Need<Text>("Bg/Title").Content = work.Title;
        skin.Need<Text>("Info/Name").Content = work.Name ?? "";
        skin.Need<Image>("Info/Icon").Sprite = work.Icon;
        skin.Need("Info/IconK").Active = work.Framed;
        NowTime = work.Left;
        Run(Time_(work), nameof(Time_));
    }

    /// <summary>
    /// Healing and training are looked up anew among the soldiers, and without a match fall through
    /// to null; research and building read the object they were opened with. For healing the full
    /// time comes from the arguments, the time left from the first wounded batch found.
    /// </summary>
    Work? FindWork()
    {
        var (soldiers, tables) = (Player.Instance.StoreSoldierList, Function.Instance);
        return PageState switch
        {
            Page.Healing when soldiers.Find(s => s.IsHealing()) is { } wounded =>
                new("{医院加速}", "{治疗}", "Prop_/other/cure", true, wounded.ReMainTime, Time_All_YY),
            Page.Training when soldiers.Find(s => s.SoldierT == SoldierType && s.IsInBarracks()) is { } batch =>
                new("{训练加速}", tables.GetSoldierInfo(batch.SoldierT, batch.SoldierLv)?.name,
                    $"Soldier/SoldierImg/{batch.SoldierT}_{batch.SoldierLv}", true, batch.ReMainTime, batch.AllTime),
            Page.Research =>
                new("{研究加速}", tables.GetScienceInfo(science.Num, 1)?.Name, $"TechPanel/{science.Num}", false, science.UpReMainTime, science.AllTime),
            Page.Building =>
                new("{建筑加速}", tables.GetBulidInfo((int)bulid.BulidType)?.name,
                    CityView.IconOf((int)bulid.BulidType), false, bulid.UpReMainTime, bulid.AllTime),
            _ => null,
        };
    }

    IEnumerator<Wait> Time_(Work work)
    {
        var (bar, text) = (skin.Need<Image>("Info/Slider/Val"), skin.Need<Text>("Info/Time"));
        var countdown = Countdown.From(work.Left, left =>
        {
            NowTime = left;
            // With 100 in all and 25 left, the share is that of 75 in 100, so the bar fills as the
            // work goes on.
            bar.Fill = Function.Share(work.AllTime - left, work.AllTime);
            text.Content = $"{{剩余时间}}:{Function.Instance.RetTime_Val(left)}";
        });
        yield return Wait.For(countdown);
        ClosePanel();
    }

    // ---- the speed-ups ----

    /// <summary>One row a frame, so that the window is there at once.</summary>
    IEnumerator<Wait> ShowProp()
    {
        int own = PageState switch
        {
            Page.Healing => SpeedUps.ForHealing,
            Page.Training => SpeedUps.ForTraining,
            Page.Research => SpeedUps.ForResearch,
            _ => SpeedUps.ForBuilding,
        };
        foreach (int id in PropRow.OwnedFirst(SpeedUps.For(own)))
        {
            yield return Wait.Frame;
            PropRow.Add(Content.Need("Obj"), id, count => OnUseBtn(id, count), () => OnBuyAndUseBtn(id));
        }
    }

    void ShowUseMoreBtn()
    {
        int saved = Function.Instance.GetAddSpeedTime(UsePropId);
        // Rounded down so that the offer does not exceed the time left: 1000 left at 300 each
        // gives 3, or 2 if only 2 are owned. The test of saved also guards the division; the other
        // rows offer 0.
        foreach (var row in PropRow.In(Content))
            row.OfferMany(row.PropId == UsePropId && saved > 0 ? (int)Math.Min(NowTime / saved, row.Owned) : 0);
    }

    void OnUseBtn(int prop, int count)
    {
        // Set before the request, so that the next UpdateInfo offers many of this same prop.
        UsePropId = prop;
        switch (PageState)
        {
            case Page.Healing:
                GameMgr.Ask("CSLogic_AddSpeedCure", prop, count);
                break;
            case Page.Training:
                GameMgr.Ask("CSLogic_AddSpeedRecruit", SoldierType, prop, count);
                break;
            case Page.Research:
                GameMgr.Ask("CSLogic_AddSpeedStudy", science.Num, prop, count);
                break;
            case Page.Building:
                GameMgr.Ask("CSLogic_AddSpeedBuild", bulid.BulidId, prop, count);
                break;
        }
    }

    void OnBuyAndUseBtn(int prop)
    {
        // UsePropId stays as it was, so buying does not move the offer of many. Research and
        // building share one message and are told apart by the number after the prop.
        switch (PageState)
        {
            case Page.Healing:
                GameMgr.Ask("CSLogic_BuyCureTimeProp", prop);
                break;
            case Page.Training:
                GameMgr.Ask("CSLogic_BuyAddSpeedRecruitProp", SoldierType, prop);
                break;
            case Page.Research:
                GameMgr.Ask("CSLogic_BuyAndUseProp", prop, SpeedUps.BoughtForResearch, science.Num);
                break;
            case Page.Building:
                GameMgr.Ask("CSLogic_BuyAndUseProp", prop, SpeedUps.BoughtForBuilding, bulid.BulidId);
                break;
        }
    }
}
