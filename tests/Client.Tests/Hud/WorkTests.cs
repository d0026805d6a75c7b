/*
 * Covers the window that shortens running work and the list that shows what each place is doing.
 * Open gives the lord a chosen stock and opens the speed-up window for one kind of work; Press
 * taps a row and waits for the server, after which tests compare the time shown with props and
 * rubies. Other tests send requests or pushes directly, or change the client's lists, to reach
 * states that the buttons don't offer. Line finds an entry of the work list by number.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Speed-ups and the work list, in a city in which every place is at work.</summary>
public sealed class WorkTests() : HudRun(rich: true)
{
    /// <summary>
    /// Page numbers that the speed-up window takes as its first argument; Open picks the matching
    /// second argument.
    /// </summary>
    const int Healing = 1, Training = 2, Research = 3, Upgrade = 4;

    static Node Rows => AddSpeedPanel.instance!.skin.Need("List/Viewport/Content");
    /// <summary>
    /// The first upgrade still running, looked up at each use. Once that upgrade is over this is
    /// another building, and with none running the index fails.
    /// </summary>
    static Build Rising => Function.Instance.GetBuildIngList()[0];
    /// <summary>
    /// Reads the last eight characters as hours, minutes and seconds, whatever words stand before
    /// them: 00:05:30 gives 330.
    /// </summary>
    static int SecondsShown => (int)TimeSpan.Parse(Shown(AddSpeedPanel.instance!.skin, "Info/Time")[^8..]).TotalSeconds;
    static Node Line(int number) => WorkListPanel.instance!.skin.Need($"WorkList/Mask/Content/LineObj{number}/Team");

    void Open(int page, params Prop[] owned)
    {
        OnServer(game =>
        {
            // Replaces the whole stock, so that the order of the rows and the counts depend on
            // nothing but what the test passes.
            lord.Props = [.. owned];
            game.Props.Enter(lord);
        });
        // Declared as object because the pages want different things: a number, a science or a
        // building.
        object which = page switch
        {
            Healing => 900,
            Training => 1,
            Research => Player.Instance.ScienceList.Find(s => s.UpReMainTime > 0)!,
            _ => Rising,
        };
        Panels.OpenPanel<AddSpeedPanel>("", page, which);
        // Rows for props that aren't owned are listed too, so the count is the same for every
        // page. Waiting for all of them keeps a test from reading a half-filled list.
        Until(() => PropRow.In(Rows).Count() == 23);
    }

    /// <summary>
    /// Waits for the answer and then draws one more frame, so that rows read afterwards show the
    /// new state.
    /// </summary>
    void Press(string button)
    {
        Tap(Rows.Need(button));
        RoundTrip();
        stage.Advance();
    }

    [Theory]
    [InlineData(Healing, SpeedUps.ForHealing)]
    [InlineData(Training, SpeedUps.ForTraining)]
    [InlineData(Research, SpeedUps.ForResearch)]
    [InlineData(Upgrade, SpeedUps.ForBuilding)]
    public void Each_work_is_shortened_by_what_is_owned_and_bought_until_it_is_done(int page, int minute)
    {
        const int week = 1211;
        Open(page, new(week, 1), new(minute, 1));
        // The owned prop made for this work comes first, then the owned one that fits other work
        // too, and only then those for sale.
        Assert.Equal([minute, week, minute + 1], PropRow.In(Rows).Take(3).Select(row => row.PropId));
        var (seconds, rubies) = (SecondsShown, lord.Rubine);

        Press($"{minute}/UseBtn");
        Pass(1);
        Press($"{minute + 1}/BuyAndUseBtn");        // five minutes
        // One minute and five minutes make 360 seconds. The range leaves room for the time that
        // passes by itself during the wait and the round trips.
        Assert.InRange(seconds - SecondsShown, 350, 390);
        Assert.Equal(rubies - Made.PropInfoDic[minute + 1].price, lord.Rubine);

        Press($"{week}/UseBtn");
        Assert.Null(AddSpeedPanel.instance);
        // The bought prop was used at once and never stayed in the store, so nothing is left over.
        Assert.Empty(lord.Props);
    }

    /// <summary>
    /// Two limits apply. Of 9 owned, 8 remain after the first, and the time left allows 3; of 3
    /// owned, 2 remain, so the stock decides.
    /// </summary>
    [Theory]
    [InlineData(9, "x3")]       // 55 minutes are left
    [InlineData(3, "x2")]
    [InlineData(3, "x2", Habit.ReversesValues)]
    public void The_last_used_row_offers_as_many_as_fit(int owned, string offer, Habit habit = Habit.None)
    {
        habits.Add(habit);
        const int quarter = 1216;
        Open(Upgrade, new(quarter, owned), new(1200, 5));
        Press("1200/UseBtn");
        Press($"{quarter}/UseBtn");
        // The offer moves to the row used last. If the row for 1200 kept its own, Single would
        // fail.
        Assert.Equal(quarter, PropRow.In(Rows).Single(row => row.Many.Active).PropId);
        Assert.Equal(offer, Shown(Rows, $"{quarter}/UserTen/NumberBtn/Text"));
        Press($"{quarter}/UserTen/NumberBtn");
        // The number behind the x is what has to be gone: 9 less 1 less 3 leaves 5, and 3 less 1
        // less 2 leaves none.
        Assert.Equal(owned - 1 - int.Parse(offer[1..]), lord.CountOf(quarter));
    }

    [Fact]
    public void A_push_about_something_else_leaves_the_countdown_alone_and_its_end_closes_the_window()
    {
        Open(Healing);
        Pass(200);
        int left = SecondsShown;
        // Shortens an upgrade while the window shows healing. The answer must neither shorten this
        // countdown nor start it over, which would show more than before.
        GameMgr.Ask("CSLogic_BuyAndUseProp", 1200, SpeedUps.BoughtForBuilding, Rising.BulidId);
        RoundTrip();
        Assert.InRange(SecondsShown, left - 20, left);

        // With the server's replies held back, the window can close on the client's own clock
        // alone.
        game.HoldsReplies = true;
        Pass(left + 1);
        Assert.Null(AddSpeedPanel.instance);
    }

    /// <summary>
    /// The requests go past the windows, so the server has to refuse them itself: props for other
    /// work, work that isn't running and a count below zero. The last one is valid but dear, and
    /// must cost nothing until the question is answered.
    /// </summary>
    [Fact]
    public void Speed_ups_for_the_wrong_work_or_for_none_are_refused_and_a_dear_one_asks_first()
    {
        var (things, rubies) = (lord.Props.Sum(prop => prop.PropCount), lord.Rubine);
        GameMgr.Ask("CSLogic_AddSpeedRecruit", Server.CityWork.Hospital, SpeedUps.ForTraining, 1);
        GameMgr.Ask("CSLogic_AddSpeedRecruit", 2, SpeedUps.ForTraining, 1);
        GameMgr.Ask("CSLogic_AddSpeedStudy", -1, SpeedUps.ForResearch, 1);
        GameMgr.Ask("CSLogic_AddSpeedCure", SpeedUps.ForHealing, -1);
        GameMgr.Ask("CSLogic_BuyCureTimeProp", SpeedUps.ForResearch);
        GameMgr.Ask("CSLogic_BuyCureTimeProp", 1211);
        RoundTrip();
        Assert.Equal((things, rubies), (lord.Props.Sum(prop => prop.PropCount), lord.Rubine));

        Answer(yes: true);
        RoundTrip();
        // Paid once, which also shows that none of the refused requests took anything.
        Assert.Equal(rubies - 10_000, lord.Rubine);
    }

    [Fact]
    public void A_third_building_waits_for_a_builder()
    {
        int UnderWay() => lord.Buildings.Count(building => building.UpgradeEnd is not null);
        // The city starts with its builders all taken; the request must leave the number at 2 and
        // give exactly one tip.
        Assert.Equal(Limits.BuildQueues, UnderWay());
        Ask("CSLogic_UpBuild", lord.Buildings.First(building => building.UpgradeEnd is null).Id);
        Assert.Equal((2, 1), (UnderWay(), Tips.Count()));
    }

    [Fact]
    public void Barracks_are_idle_also_when_the_new_soldiers_are_told_before_their_batch_is_over()
    {
        isOneSided = true;
        int Busy() => int.Parse(Shown(Hud.BuildListInfo, "Text").Split(' ')[1]);
        var batch = Player.Instance.StoreSoldierList.Find(soldiers => soldiers.IsInBarracks())!;
        int before = Busy();
        // The new soldiers are told first and the batch is taken away second. In this order too
        // the count of busy places must fall by one and the button for the soldiers appear at the
        // building.
        Push("GetStoreSoldier", 1, batch.SoldierT, batch.SoldierLv, 1, batch.SoldierCount);
        Push("CostStoreSoldier", 1, batch.SoldierT, batch.SoldierLv, batch.SoldierState, batch.SoldierCount);
        Assert.Equal(before - 1, Busy());
        Assert.NotNull(ObjectOf(Limits.Barracks(batch.SoldierT)).Find($"SoldierBtn{batch.SoldierT}"));
    }

    [Fact]
    public void The_work_list_tells_each_state()
    {
        isOneSided = true;
        var me = Player.Instance;
        // Clears three types and puts two back, one at level 0 and one at level 1, both with time
        // left to run. The type that stays away gives the state 未解锁.
        me.BuildList.RemoveAll(b => b.BulidType is BuildTypeEnum.JiXieChang or BuildTypeEnum.TuShuGuan or BuildTypeEnum.TieJiangPu);
        me.BuildList.Add(new() { BulidType = BuildTypeEnum.TuShuGuan, BulidLv = 0, UpReMainTime = 60 });
        me.BuildList.Add(new() { BulidType = BuildTypeEnum.TieJiangPu, BulidLv = 1, UpReMainTime = 60 });
        Building(BuildTypeEnum.XueYuan).UpReMainTime = 60;
        (me.HasIdlePatrol, me.HasIdlePos, me.HasIdleMake) = (0, 0, 1);
        Panels.OpenPanel<WorkListPanel>();

        string[] states = ["升级中", "工作中", "升级中", "空闲中", "工作中", "空闲中", "工作中", "未解锁"];
        Assert.All(states, (state, at) => Assert.Contains(state, Shown(Line(at + 1), "StateText")));
        Tap(Line(1).Need("CheckBtn"));
        Assert.Same(Building(BuildTypeEnum.XueYuan), CityUpLvPanel.instance!.bulid);
        Assert.Null(WorkListPanel.instance);
    }

    [Theory]
    [InlineData(nameof(WorkListPanel))]
    [InlineData(nameof(CityUpLvPanel))]
    public void What_is_missing_is_built_in_the_city_also_from_the_wilds(string screen)
    {
        const int library = 3;
        isOneSided = true;
        EnterAs("Bea", rich: false);
        MainPanel.instance!.GoToField();
        RoundTrip();
        if (screen == nameof(WorkListPanel))
        {
            Panels.OpenPanel<WorkListPanel>();
            Tap(Line(library).Need("GoBtn"));
        }
        else
        {
            // Takes away a building that the hall's next level asks for, so that one row offers
            // the way there.
            Player.Instance.BuildList.RemoveAll(building => building.BulidType == BuildTypeEnum.ChengMen);
            var hall = Open<CityUpLvPanel>(Building(BuildTypeEnum.ShiZhengTing));
            Tap(hall.Need("BulidList/Mask/Content").Children.Single(row => row.Active).Need("GotoBtn"));
        }
        // Exactly these may be open: the window that asked is gone, and the player is back in the
        // city though he came from the field. The names are sorted, hence the alphabetical order.
        Assert.Equal([nameof(CityBuildPanel), nameof(CityPanel), nameof(MainPanel)], Panels.OfClass<PanelBase>().Select(panel => panel.GetType().Name).Order());
    }

    [Theory]
    [InlineData(1, nameof(TechPanel))]
    [InlineData(2, nameof(InvestigationPanel))]
    [InlineData(3, nameof(LibraryPanel))]
    [InlineData(4, nameof(SmithyPanel))]
    public void A_facility_that_stands_leads_to_its_screen(int line, string screen)
    {
        Panels.OpenPanel<WorkListPanel>();
        // An idle place shows GoBtn and a busy one CheckBtn; both have to lead to the same screen.
        Tap(Line(line).Need(Line(line).Need("GoBtn").Active ? "GoBtn" : "CheckBtn"));
        RoundTrip();
        Assert.True(Panels.IsOpen(screen));
    }

    [Fact]
    public void An_idle_builder_leads_to_the_city_hall_and_a_barracks_to_its_soldiers()
    {
        // A new lord has no upgrade running, so that a builder is free.
        EnterAs("Bea", rich: false);
        Panels.OpenPanel<WorkListPanel>();
        Tap(WorkListPanel.instance!.skin.Need("LineObj0/Team2/GoBtn"));
        Assert.Same(Building(BuildTypeEnum.ShiZhengTing), CityUpLvPanel.instance!.bulid);

        Panels.OpenPanel<WorkListPanel>();
        Tap(Line(5).Need("GoBtn"));
        Assert.Equal([1], TrainPanel.instance!.args);
    }
}
