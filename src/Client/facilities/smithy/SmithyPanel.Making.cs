/*
 * Runs each group through three states: idle, at work, and done until its batch is collected.
 * BuildMaking opens the rows the smithy allows and fills them with choices; ChooseProduct arms a
 * row's button with an order. The server's list reaches ShowGroup, which starts a countdown or
 * shows the end state, and a finished countdown turns the same button to collecting. Time_Dic
 * holds the running countdowns and waiting the finished groups, both keyed by group number and
 * both kept in step by ShowState. The rows must be built before the server's answer is handled.
 */
namespace Marrowgate.Client;

// Basic materials, made in groups that work side by side. A group's row is named by its number.
public sealed partial class SmithyPanel
{
    const int UsualBatch = 10;
    const string Choices = "Main/Prop/SV/Vport/Content";

    /// <summary>
    /// A key is present while that group counts down; StopTime takes it out.
    /// </summary>
    readonly Dictionary<int, Routine> Time_Dic = [];
    /// <summary>The groups whose batch can be collected.</summary>
    readonly HashSet<int> waiting = [];

    Node CMPage => skin.Need("CMPage");
    Node CMCont => CMPage.Need("Viewport/Content");

    void GetMMaterialStatus() => GameMgr.Ask("CSLogic_GetMakeMaterial");

    public void MakeMaterial(int propID, int groupNum)
    {
        GameMgr.Ask("CSLogic_MakeMaterial", propID, groupNum);
        MusicMgr.Instance.PlayOneShot("selectprop", 1);
    }

    void ShowMaking(bool on) => CMPage.Active = on;

    // ---- what the smithy's level allows ----

    static int UnLockLv(Build smithy) => LevelEffects.Of(smithy, BuildingEffect.SmithyGroups) ?? 0;

    /// <summary>The level that opens a row, counted from 0.</summary>
    static int? SetUnLockTips(int unLock, Build bulid) => LevelEffects.FirstAbove(bulid, BuildingEffect.SmithyGroups, unLock);

    void BuildMaking(Build smithy)
    {
        int batch = LevelEffects.Of(smithy, BuildingEffect.SmithyBatch) ?? UsualBatch;
        foreach (var row in CMCont.Children)
        {
            // Position decides here, not the row's name: with 2 groups allowed, the rows at index
            // 0 and 1 open.
            bool isOpen = row.Index < UnLockLv(smithy);
            (row.Need("Main").Active, row.Need("Lock").Active) = (isOpen, !isOpen);
            row.Need<Text>("Tips").Content = isOpen ? ""
                : SetUnLockTips(row.Index, smithy) is { } needed ? "{解锁条件}：\n{铁匠铺} {等级}" + needed : "{未解锁}";
            if (isOpen)
                AddChoices(row, batch);
        }
    }

    void AddChoices(Node row, int batch)
    {
        for (int id = SmithyRules.FirstBasic; id <= SmithyRules.LastBasic; id++)
        {
            var widget = AddHeld(row.Need(Choices), id);
            widget.Need<Button>("").Only(() => ChooseProduct(row, widget, batch));
        }
        // Comes after the choices are added, because ShowState walks through them to make them
        // clickable.
        RefreshCMPage(row, true);
    }

    void RefreshChoices()
    {
        foreach (var widget in CMCont.Children.SelectMany(row => row.Need(Choices).Children))
            ShowHeld(widget);
    }

    // ---- one group ----

    Node? RowOf(int group) => CMCont.Find($"{group}");
    static Button CreatBtn(Node row) => row.Need<Button>("Main/CreatBtn");
    /// <summary>
    /// Time grows with the batch: a need_time of 30 and a count of 10 give 300 seconds. A material
    /// without a recipe gives 0.
    /// </summary>
    static int SecondsFor(Prop batch) => (RecipeOf(batch.PropId)?.need_time ?? 0) * batch.PropCount;

    void ChooseProduct(Node row, Node widget, int count)
    {
        var batch = new Prop(IdOf(widget), count);
        // The mark is shared by the whole panel and moves here, while a button armed earlier in
        // another row keeps its own batch.
        ShowSelectProp(widget);
        ShowProduct(row, batch);
        row.Need<Text>("Main/State").Content = Function.Instance.RetTime_Val(SecondsFor(batch));
        CreatBtn(row).Interactable = CreatBtn(row).Costs = true;
        // Replaces the collecting action that RefreshCMPage put on the same button.
        CreatBtn(row).Only(() => MakeMaterial(batch.PropId, IdOf(row)));
    }

    static void ShowProduct(Node row, Prop? batch)
    {
        row.Need("Main/Icon").DestroyRows();
        row.Need<Text>("Main/Name").Content = batch is null ? "{空闲中}" : Item(batch.PropId)?.name ?? "";
        if (batch is not null)
            GameMgr.Instance.InitPropObj(row.Need("Main/Icon"), batch, ShowCount: true);
    }

    /// <summary>value: the group is idle; else its batch waits.</summary>
    void RefreshCMPage(Node row, bool value)
    {
        ShowState(row, value ? MakingState.Idle : MakingState.Done);
        var button = CreatBtn(row);
        (button.Interactable, button.Costs) = (!value, false);
        button.Only(() => GameMgr.Ask("CSLogic_RecvMakeMaterial", IdOf(row)));
        button.Node.Need<Text>("Text").Content = value ? "{制造}" : "{领取}";
        row.Need<Text>("Main/State").Content = value ? "{请选择一种材料}" : "{已完成}";
        // A finished batch keeps its icon and name until it is collected.
        if (value)
            ShowProduct(row, null);
    }

    void ShowState(Node row, MakingState state)
    {
        // Stopping first ensures no old countdown later marks this row done. When the countdown
        // itself leads here, this is its last step.
        StopTime(IdOf(row));
        bool works = state == MakingState.AtWork;
        row.Need("Main/Slider").Active = works;
        CreatBtn(row).Node.Active = row.Need("Main/Name").Active = row.Need("Main/State").Active = !works;
        foreach (var choice in row.Need(Choices).Children)
        {
            choice.Need<Button>("").Interactable = state == MakingState.Idle;
            choice.Need<Image>("PropImg").Grey = state != MakingState.Idle;
            // A mark in this row goes with each change of state, as the button no longer holds
            // that choice.
            if (choice == Select)
                ShowSelectProp(null);
        }

        if (state == MakingState.Done)
            waiting.Add(IdOf(row));
        else
            waiting.Remove(IdOf(row));
        CreatBtn(row).Node.Need("Waits").Active = state == MakingState.Done;
        // The page button's tip depends on all groups, so it goes out only when the last waiting
        // batch is gone.
        skin.Need("LBtns/CMBtn/Tips").Active = waiting.Count > 0;
    }

    IEnumerator<Wait> Time_Add(Node row, Prop prop, long time)
    {
        var slider = row.Need("Main/Slider");
        slider.Need<Text>("TitleText").Content = $"[{Item(prop.PropId)?.name}x{prop.PropCount}] {{制造中}}...";
        // At least 1, so that a missing recipe or a zero time does not divide by zero below.
        float whole = Math.Max(1, SecondsFor(prop));
        yield return Wait.For(Countdown.From(time, left =>
        {
            // With 600 seconds in all and 150 left, the bar is at 0.75.
            slider.Need<Image>("Fill").Fill = (whole - left) / whole;
            slider.Need<Text>("TimeText").Content = Function.Instance.RetTime_Val(left);
        }));
        RefreshCMPage(row, false);
    }

    void StopTime(int group)
    {
        if (Time_Dic.Remove(group, out var countdown))
            countdown.Stop();
    }

    // ---- what the server says ----

    void GetMakeMaterialBack(ProtocolBytes proto)
    {
        // The reads follow the order of the message: group, item, count, seconds left, state.
        // Swapping two of them would shift the values.
        var entries = proto.GetList(24, p => (p.GetInt(), new Prop(p.GetInt(), p.GetInt()), p.GetLong(), (MakingState)p.GetInt()));
        foreach (var (group, batch, seconds, state) in entries)
            if (RowOf(group) is { } row)
                ShowGroup(row, batch, seconds, state);
    }

    void ShowGroup(Node row, Prop batch, long seconds, MakingState state)
    {
        // An idle group skips this, as RefreshCMPage clears its product.
        if (state != MakingState.Idle)
            ShowProduct(row, batch);
        // Neither waiting nor counting down means the row already shows idle; resetting it would
        // drop the choice and disarm the button.
        if (state == MakingState.Idle && !waiting.Contains(IdOf(row)) && !Time_Dic.ContainsKey(IdOf(row)))
            return;     // it was idle before, and the player may have chosen what it is to make
        if (state is MakingState.Idle or MakingState.Done)
        {
            RefreshCMPage(row, state == MakingState.Idle);
            return;
        }
        ShowState(row, MakingState.AtWork);
        // Registered after ShowState, which stops and removes whatever countdown the group has;
        // the other way round it would stop this one.
        Time_Dic[IdOf(row)] = Run(Time_Add(row, batch, seconds));
    }

    void RecvMakeMaterialBack(ProtocolBytes proto)
    {
        if (RowOf(proto.GetInt()) is { } row)
            RefreshCMPage(row, true);
        // Runs even if no row matches, since the other pages count the same materials.
        RefreshHoldings();
    }
}
