/*
 * Checks the task list on the main screen and the jumps from a task to its screen. Some tests play
 * against the server with RoundTrip; others set isOneSided and Push messages themselves, to get an
 * exact set of tasks. Rows are named after type, small type, id and number, as in 3_1_902_0, so
 * their names show both content and order. Jump stands in for pressing a row with a given target,
 * and Tips holds what the player was told.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class TaskListTests : HudRun
{
    static string[] Rows => [.. TaskRows.Children.Where(row => row.Visible).Select(row => row.Name)];

    static void Jump(string target)
    {
        // "TrainPanel_2" becomes the panel TrainPanel with the argument 2; without an underscore
        // the argument is null.
        var parts = target.Split('_');
        Hud.JumpTo(new() { SkipPanelName = parts[0], PanelArg = parts.ElementAtOrDefault(1) });
    }

    [Fact]
    public void The_first_task_leads_to_the_hall_pays_and_makes_room_for_the_next()
    {
        RoundTrip();
        string first = Rows[0];
        Press(TaskRows.Need(first));
        Assert.Same(Building(BuildTypeEnum.ShiZhengTing), CityUpLvPanel.instance!.args[0]);
        Press(CityUpLvPanel.instance.skin, "UpLvBtn");
        Panels.CloseOtherPanel();
        Assert.False(Hud.TaskBtn.Need("RedTip").Active);
        Pass(60);
        RoundTrip();
        Assert.True(Hud.TaskBtn.Need("RedTip").Active && TaskRows.Need($"{first}/Tips").Active);

        long wood = Player.Instance.WoodCount;
        // The same row that led to the hall before now pays, because its task is ready.
        Tap(TaskRows.Need(first));
        RoundTrip();
        Assert.True(Player.Instance.WoodCount > wood);
        Assert.Equal(Made._PlayerMainTaskList[1].RowName, Rows[0]);
        // Sorted on both sides, since only the content has to survive the restart, not the order.
        var shown = Rows.Order().ToList();
        Restart();
        RoundTrip();
        Assert.Equal(shown, Rows.Order());
    }

    [Fact]
    public void Ready_rows_come_first_and_the_main_line_first_of_its_kind()
    {
        isOneSided = true;
        RoundTrip();
        // The server's own tasks are taken off first, so that only the pushed ones are compared.
        // The copy is needed because the messages may change the list while it is walked.
        foreach (var task in Player.Instance.PlayerTaskList.Values.ToList())
            Push("GetTaskAward", task.type, task.smalltype, task.id, task.num);
        Player.Instance.PlayerTaskList.Clear();
        Hud.SwitchTaskPanel();
        Hud.SwitchTaskPanel();      // unfolded before the list is there
        // A count of 3, then six fields for each task, ending with its state: 2 is open, 3 is
        // ready.
        Push("ReturnShowTask", 3, 2, 0, 1, 0, "", 2, 2, 0, 2, 0, "", 2, 1, 0, 9, 0, "", 2);
        Assert.Equal(["1_0_9_0", "2_0_1_0", "2_0_2_0"], Rows);
        Push("UpdateActiveTask", 2, 0, 2, 0, 3, "");
        Push("NextShowTask", 2, 0, 3, 0, "", 2, 0);
        // The ready task overtakes the main line. Among the open side tasks the newly arrived 3
        // stands before 1.
        Assert.Equal(["2_0_2_0", "1_0_9_0", "2_0_3_0", "2_0_1_0"], Rows);
        Push("UpdateActiveTask", 1, 0, 9, 0, 3, "");
        Push("UpdateActiveTask", 2, 0, 1, 0, 3, "");
        // Three are ready and the main one leads them; 2_0_3 is still open and falls to the end.
        Assert.Equal(["1_0_9_0", "2_0_1_0", "2_0_2_0", "2_0_3_0"], Rows);
        Tap(Hud.BackUpBtn);
        Assert.Empty(Rows);
        Tap(Hud.BackDownBtn);
        Assert.Equal(4, Rows.Length);
    }

    [Fact]
    public void A_task_of_the_day_leaves_with_its_day()
    {
        isOneSided = true;
        RoundTrip();
        Push("NextShowTask", 3, 1, 901, 0, "1/2", 2, 10);
        Push("NextShowTask", 3, 1, 902, 0, "1/2", 2, 10);
        Assert.Equal(2, Rows.Count(row => row.StartsWith("3_")));
        // The new day's message replaces the old list: 901 is not in it and goes, 902 stays and
        // falls back from 1/2 to 0/2.
        Push("DayTaskActiveValue", 0, 1, 3, 1, 902, 0, "0/2", 2, 10);
        Assert.Equal(["3_1_902_0"], Rows.Where(row => row.StartsWith("3_")));
        Assert.StartsWith("0/2", Shown(TaskRows, "3_1_902_0/TaskText"));
    }

    /// <summary>
    /// The city may open without a window, as for type 23, while a target that is refused leaves
    /// the player in the field. The target CityBulidPanel opens the class spelled CityBuildPanel.
    /// </summary>
    [Theory]
    [InlineData("CityUpLvPanel_3", "CityUpLvPanel", true)]
    [InlineData("CityUpLvPanel_23", null, true)]
    [InlineData("CityUpLvPanel_x", null, false)]
    [InlineData("CityBulidPanel_2", "CityBuildPanel", true)]
    [InlineData("TrainPanel_2", "TrainPanel", true)]
    [InlineData("TrainPanel_3", null, false)]
    [InlineData("TrainPanel_5", null, false)]
    [InlineData("TechInfoPanel_1011", "TechInfoPanel", true)]
    [InlineData("HospitalPanel", "HospitalPanel", true)]
    [InlineData("PubPanel_1", "PubPanel", false)]
    [InlineData("SmithyPanel_1", null, false)]
    [InlineData("UnionPanel", null, false)]
    [InlineData("PackPanel", "PackPanel", false)]
    [InlineData("HeadSelectPanel", "HeadSelectPanel", false)]
    [InlineData("0", null, false)]
    public void From_the_field_a_target_opens_its_screen_and_the_city_if_it_needs_it(string target, string? opens, bool inCity)
    {
        Jump("NewFieldBuildPanel_4");
        Assert.Null(CityPanel.instance);
        Jump(target);
        Assert.Equal((inCity, !inCity), (CityPanel.instance is not null, NewFieldBuildPanel.instance is not null));
        // TechPanel is left out because it may stand beneath TechInfoPanel; SingleOrDefault would
        // throw on two windows.
        var windows = Panels.OfClass<PanelBase>().Where(panel => panel is not (MainPanel or CityPanel or NewFieldBuildPanel or TechPanel));
        Assert.Equal(opens, windows.SingleOrDefault()?.GetType().Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_building_that_a_task_leads_to_is_brought_into_view(bool fromTheField)
    {
        if (fromTheField)
            Jump("NewFieldBuildPanel_4");
        Jump($"CityUpLvPanel_{(int)BuildTypeEnum.NongChang}");
        Until(() => City.IsDrawn);
        // The building's distance from the origin of the city's skin, which must be at most 150.
        Assert.InRange(ObjectOf(BuildTypeEnum.NongChang).To(City.skin, default).Length(), 0, 150);
    }

    [Fact]
    public void A_building_that_is_missing_is_named()
    {
        Jump("LibraryPanel");
        Assert.Equal(["请先建造:图书馆"], Tips);
    }

    /// <summary>
    /// An argument can spoil a good name: PackPanel opens, PackPanel_1 is refused. MainPanel and 0
    /// do nothing and say nothing.
    /// </summary>
    [Theory]
    [InlineData("HeroInfoPanel", 1)]
    [InlineData("LoginPanel", 1)]
    [InlineData("NoSuchPanel", 1)]
    [InlineData("TrainPanel_5", 1)]
    [InlineData("PackPanel_1", 1)]
    [InlineData("CityUpLvPanel_x", 1)]
    [InlineData("MainPanel", 0)]
    [InlineData("0", 0)]
    public void What_can_not_open_by_its_name_alone_is_told(string target, int told)
    {
        Jump(target);
        Assert.Equal(Enumerable.Repeat("这个界面不能从这里打开", told), Tips);
    }

    [Fact]
    public void A_building_that_is_being_upgraded_says_so()
    {
        isOneSided = true;
        Building(BuildTypeEnum.BuBingYing).UpReMainTime = 60;
        Jump("TrainPanel_1");
        Assert.Null(TrainPanel.instance);
        Assert.Contains("建筑正在升级", Assert.Single(Tips));
    }

    [Fact]
    public void The_city_stays_when_the_field_does_not_open()
    {
        Provokes("NewFieldBuildPanel");
        // Only the field's skin is missing; other paths still load. The source is static, so it is
        // put back even if a jump throws.
        Skins.Source = path => path.EndsWith("NewFieldBuildPanel") ? null : Skins.FromBundles(path);
        Skins.Forget();         // the field's was read while the game loaded
        try
        {
            Jump("NewFieldBuildPanel_1");
            Jump("NewFieldBuildPanel");
        }
        finally
        {
            Skins.Source = Skins.FromBundles;
        }
        Assert.NotNull(CityPanel.instance);
        // The failed journey must also unlock the button again.
        Assert.True(Hud.CityBtn.Interactable);
    }
}
