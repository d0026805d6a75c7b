/*
 * Draws the hospital in one of three states, which IntiPanel works out from the player's soldier
 * records: a cure that runs, a choice among the wounded, or nobody to heal. OnShowing binds the
 * widgets and listeners and asks the server for the time. The answer arrives in
 * GetCureSoldierTimeBack, which fills the panel through IntiPanel. Times from the server are
 * written into the healing records, and UpdateClock reads them back from there. The buttons only
 * send requests, and the state changes when a message comes back.
 */
namespace Marrowgate.Client;

/// <summary>Heals wounded soldiers. It shows that there are none, or lets the player choose among them, or shows the cure that runs.</summary>
public sealed partial class HospitalPanel : PanelBase<HospitalPanel>
{
    const int Help = 13, SpeedUpPage = 1;
    /// <summary>Seconds between two looks at the time that is left.</summary>
    const float Glance = 0.1f;

    Node LockTip = null!, LeftPanel = null!, RightPanel = null!, NowHealing = null!, NeedCure = null!, HurtListTrans = null!;
    Node HurtObj = null!, HealingObj = null!;
    Button HealNowBtn = null!, HealingBtn = null!, CureAllBtn = null!;
    Text TitleText = null!, ListNameText = null!, CoutText = null!;

    bool isHealing;
    /// <summary>Seconds left of the cure that runs.</summary>
    long TimeCount;

    /// <summary>A kind that the table lacks has neither name nor price, and is left out.</summary>
    static IEnumerable<StoreSoldier> Known =>
        Player.Instance.StoreSoldierList.Where(soldiers => Function.Instance.GetSoldierInfo(soldiers.SoldierT, soldiers.SoldierLv) is not null);

    /// <summary>
    /// Each read filters the stock anew and returns a new list, so a list kept from before a
    /// message can be out of date.
    /// </summary>
    static List<StoreSoldier> CureSoldierList => [.. Known.Where(soldiers => soldiers.IsWounded())];
    static List<StoreSoldier> CureingSoldierList => [.. Known.Where(soldiers => soldiers.IsHealing())];

    public override void OnShowing()
    {
        FindWidgets();
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        CureAllBtn.Clicked += SliderMax;
        AddBtnSizeEffct(CureAllBtn);
        HealNowBtn.Clicked += OnHealNowBtn;
        HealingBtn.Clicked += OnHealingBtn;
        NowHealing.Need<Button>("SpeedUpBtn").Clicked += () => PanelMgr.instance.OpenPanel<AddSpeedPanel>("", SpeedUpPage, TimeCost);
        WatchStock(ShowTotals);
        WatchRubies();
        Listen("SCLogic_GetCureSoldierTimeBack", GetCureSoldierTimeBack);
        Listen("SCLogic_CureSoldierIsOk", OnCureSoldierIsOk);
        Listen("SCLogic_CureSoldierBack", OnCureSoldierBack);
        Watch("Bonus_Event", _ => AskForTime());
        // Asked only after the listeners above are in place, so that the answer finds its handler.
        AskForTime();
    }

    static void AskForTime() => GameMgr.Ask("CSLogic_GetCureSoldierTime");

    public override void OnClosing() => CityPanel.instance?.IsNeedHighlight();

    void FindWidgets()
    {
        (LeftPanel, RightPanel) = (skin.Need("LeftPanel"), skin.Need("RightPanel"));
        (LockTip, HurtListTrans) = (LeftPanel.Need("LockText"), LeftPanel.Need("HurtListTrans/Mask/Content"));
        (HurtObj, HealingObj) = (HurtListTrans.Need("HurtObj"), HurtListTrans.Need("HealingObj"));
        (NeedCure, NowHealing) = (RightPanel.Need("NeedCure"), RightPanel.Need("NowHealing"));
        (HealNowBtn, CureAllBtn) = (RightPanel.Need<Button>("HealNowBtn"), RightPanel.Need<Button>("CureAllBtn"));
        HealingBtn = NeedCure.Need<Button>("HealingBtn");
        (ListNameText, TitleText) = (LeftPanel.Need<Text>("ListName/Text"), RightPanel.Need<Text>("TitleImg/TitleText"));
        CoutText = RightPanel.Need<Text>("CoutText");
    }

    // ---- what is shown ----

    void IntiPanel()
    {
        // The clock of the former state must stop first, or it would go on drawing time and price
        // over a panel that now shows a choice.
        StopRoutine(nameof(UpdateClock));
        CureDic.Clear();
        CostDic.Clear();
        // Healing records alone are not enough: once their time is 0 the cure no longer counts as
        // running, and the panel turns to the wounded or to the empty state.
        isHealing = CureingSoldierList.Exists(soldiers => soldiers.ReMainTime > 0);
        bool choosing = !isHealing && CureSoldierList.Count > 0;
        // Exactly one of isHealing, choosing and empty holds, and the visibility below rests on
        // that.
        bool empty = !isHealing && !choosing;

        LockTip.Active = RightPanel.Need("BuildImg").Active = empty;
        HealNowBtn.Node.Active = LeftPanel.Need("ListName").Active = RightPanel.Need("TitleImg").Active = !empty;
        NeedCure.Active = CureAllBtn.Node.Active = choosing;
        NowHealing.Active = isHealing;
        ListNameText.Content = isHealing ? "{正在治疗}" : "{选择受伤单位}";
        TitleText.Content = isHealing ? "{正在治疗}" : "{资源需求}";
        IntiLeftPanel();

        // While the player chooses, the batch is empty and CureingCount starts from 0. In a
        // running cure of 30 and 20 soldiers it becomes 50.
        var batch = isHealing ? CureingSoldierList : [];
        batch.ForEach(soldiers => RepeirCost(soldiers.SoldierT, soldiers.SoldierLv, soldiers.SoldierCount));
        CureingCount = batch.Sum(soldiers => soldiers.SoldierCount);
        ShowTotals();
        // A running cure has at least one record, so batch[0] exists. ReadTimeLeft gives all
        // healing records the same time, so the first can speak for the batch.
        if (isHealing)
            Run(UpdateClock(batch[0]), nameof(UpdateClock));
    }

    void IntiLeftPanel()
    {
        HurtListTrans.DestroyRows();
        foreach (var soldiers in isHealing ? CureingSoldierList : CureSoldierList)
        {
            string kind = Key(soldiers.SoldierT, soldiers.SoldierLv);
            var row = (isHealing ? HealingObj : HurtObj).Row(kind);
            row.Need<Text>("Name").Content = Function.Instance.GetSoldierInfo(soldiers.SoldierT, soldiers.SoldierLv)?.name ?? "";
            row.Need<Image>("Icon").Sprite = Soldiers.Picture(soldiers.SoldierT, soldiers.SoldierLv);
            row.Need<Text>("Count").Content = isHealing ? $"{{治疗数量}}:{soldiers.SoldierCount:N0}" : $"0/{soldiers.SoldierCount:N0}";
            if (row.Find("Slider")?.Get<Slider>() is not { } slider)
                continue;
            // The limit is set before the handler is attached, so this assignment can't count as a
            // choice by the player.
            slider.Most = soldiers.SoldierCount;
            slider.Changed += value => OnSoldierSliderChange(soldiers, row, (int)value);
        }
    }

    /// <summary>It follows the record, which a speed-up may change at any time. The city tells the server when the time is up.</summary>
    IEnumerator<Wait> UpdateClock(StoreSoldier first)
    {
        // Starting from 0, which the loop condition excludes, makes the first pass draw at once.
        // Later passes look every Glance but redraw only when the number of seconds has changed.
        for (long shown = 0; (TimeCount = first.ReMainTime) > 0;)
        {
            if (TimeCount != shown)
                ShowTimeLeft();
            shown = TimeCount;
            yield return Wait.Seconds(Glance);
        }
    }

    void ShowTimeLeft()
    {
        ShowRubies(Function.Instance.GetNeedRubineNumber((int)TimeCount, 0, 0, 0, 0, 0));
        // The bar grows as time runs out: with a TimeCost of 600 and 150 seconds left, it is given
        // 450 of 600.
        NowHealing.Need<Image>("Slider").Fill = Function.Share(TimeCost - TimeCount, TimeCost);
        NowHealing.Need<Text>("Slider/Time").Content = $"{{剩余时间}}: {Function.Instance.RetTime_Val(TimeCount)}";
    }

    // ---- messages ----

    void OnHealingBtn()
    {
        AskFor("CSLogic_CureSoldier");
        Close();
    }

    void OnHealNowBtn()
    {
        // One button, two requests: it completes a cure that runs, or else heals the chosen
        // soldiers at once. With nobody chosen it sends nothing.
        if (isHealing)
            GameMgr.Ask("CSLogic_CureingCompletBack");
        else if (CureDic.Count > 0)
            AskFor("CSLogic_CureNow");
    }

    /// <summary>
    /// The number of kinds goes first, then type, level and count for each. Two kinds, 50 of type 1
    /// level 2 and 20 of type 3 level 1, become 2, 1, 2, 50, 3, 1, 20.
    /// </summary>
    void AskFor(string cure) =>
        GameMgr.Ask(cure, [CureDic.Count, .. CureDic.Values.SelectMany(chosen => new[] { chosen.SoldierT, chosen.SoldierLv, chosen.SoldierCount })]);

    void GetCureSoldierTimeBack(ProtocolBytes proto)
    {
        // The choice and the old capacity are saved first, because IntiPanel clears CureDic and
        // the message overwrites maxCureCapacity.
        var before = ChosenByHand();
        int beds = maxCureCapacity;
        ReadTimeLeft(proto);
        maxCureCapacity = proto.GetInt();
        buffCount = proto.GetFloat();
        // With the capacity unchanged the rows can stay. IntiPanel would destroy them, sliders
        // included.
        if (beds == maxCureCapacity && ShowsTheWounded())
        {
            ShowTotals();       // asked again while the player chooses: he may be holding a slider
            return;
        }
        IntiPanel();
        // IntiPanel has emptied the choice, so it is made again, from the saved one if there was
        // any.
        if (before is null)
            SliderMax();
        else
            ChooseAgain(before);
    }

    void OnCureSoldierBack(ProtocolBytes proto)
    {
        // The time must reach the records before IntiPanel, which decides from them whether a cure
        // runs.
        ReadTimeLeft(proto);
        IntiPanel();
    }

    /// <summary>
    /// Both messages that use this begin with the time, so it must be the first read. The value is
    /// copied into the healing records because isHealing and UpdateClock go by those and not by
    /// TimeCount.
    /// </summary>
    void ReadTimeLeft(ProtocolBytes proto)
    {
        TimeCount = proto.GetLong();
        CureingSoldierList.ForEach(soldiers => soldiers.ReMainTime = TimeCount);
    }

    /// <summary>Nobody is chosen then: the next click pays for no more. But the guide leaves a newcomer only the button that heals.</summary>
    void OnCureSoldierIsOk(ProtocolBytes proto)
    {
        IntiPanel();
        if (NewGuidanceManager.Running)
            SliderMax();
        AddSpeedPanel.instance?.UpdateInfo();
    }
}
