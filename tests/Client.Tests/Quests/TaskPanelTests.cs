/*
 * Plays the daily tasks by pressing nodes of the open task panel and compares what it shows with
 * the player's data. DoAll credits the work straight on the server, ClaimRows then fetches the
 * rewards of the rows through Claim, and the tests press a box to open it only after rows were
 * claimed. Pages looks its node up anew from TaskPanel.instance at each use, so the helpers need
 * an open panel, but go on working after it was closed and opened again.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A newcomer's day of tasks.</summary>
public sealed class TaskPanelTests : FacilityRun
{
    const string Rows = "DailyList/Content", Boxes = "DailyTop/BoxList";

    static Node Pages => TaskPanel.instance!.skin.Need("PanelandBtnList");
    /// <summary>
    /// The place is an index among the children of the list: boxes stand from 1 on, and the child
    /// at 0 is left out wherever boxes are meant.
    /// </summary>
    static string BoxImage(int place) => Pages.Need(Boxes).Children[place].Need<Image>("BoxBtn/Img").Sprite!;

    /// <summary>
    /// The path starts below Pages. The window of goods has to be there after a second and a round
    /// trip, or the lookup fails. It is closed at the end, so that the next claim starts without
    /// it.
    /// </summary>
    void Claim(string path)
    {
        Press(Pages, path);
        Wait(1);
        RoundTrip();
        var goods = GetPropPanel.instance!.skin.Need("Tran/PropList/Mask/Content").Children;
        Assert.Single(goods.Select(cell => cell.Size).Distinct());
        // Cells are named by the number of their prop. For those below FirstInBag, the picture may
        // reach less than 10 units into the count: with the count's upper edge at 100, a picture
        // that starts at 91 passes and one at 90 fails.
        Assert.All(goods.Where(cell => int.Parse(cell.Name) < PropIds.FirstInBag), cell => Assert.True(cell.Need("PropImg").RootBounds().Min.Y > cell.Need("Count").RootBounds().Max.Y - 10));
        GetPropPanel.instance.Close();
    }

    void DoAll()
    {
        // Boxes are left out, as they are no work to be done but are opened by their own buttons.
        OnServer(game => Made._PlayerDailyTaskList.FindAll(task => !task.IsBox).ForEach(task => game.Tasks.Did(lord, task.Goal, task.GoalCount)));
    }

    void ClaimRows(int count)
    {
        // The first active row is looked up again in each round, which relies on a claimed row
        // giving up that place.
        for (int claimed = 0; claimed < count; claimed++)
            Claim($"{Rows}/{Pages.Need(Rows).Children.First(row => row.Active).Name}/GetBtn");
    }

    [Fact]
    public void A_busy_day_opens_all_boxes_for_good_and_the_next_shuts_them()
    {
        Open<TaskPanel>();
        DoAll();
        ClaimRows(Made._PlayerDailyTaskList.Count(task => !task.IsBox));
        Assert.True(Pages.Need("CompText").Active && Pages.Need("Tabs/DailyTaskBtn/RedTip").Active);
        // Noted after the rows were claimed, so that the 80 rubies below come from the boxes
        // alone.
        int rubies = Me.Rubine;
        for (int place = 1; place <= 5; place++)
            Claim($"{Boxes}/3_2_10{place}_{place}/BoxBtn");
        // Asks for the fifth box once more, past the panel, with the numbers from its name
        // 3_2_105_5. The exact sum below shows that this pays nothing.
        GameMgr.Ask("CSLogic_GetTaskAward", 3, 2, 105, 5);
        RoundTrip();
        Assert.Equal(rubies + 80, Me.Rubine);
        Assert.False(Pages.Need("Tabs/DailyTaskBtn/RedTip").Active);
        Assert.DoesNotContain(Me.PlayerDailyTaskList.Values, task => task.IsBox);

        // The first pass only opens the panel again, the second restarts the client before. The
        // boxes have left the player's list by now, yet the fifth must still look open and show
        // its 3 goods.
        foreach (bool isAnew in new[] { false, true })
        {
            TaskPanel.instance!.Close();
            if (isAnew)
                Restart();
            Open<TaskPanel>();
            Assert.Equal(("TaskPanel/on5", 3), (BoxImage(5), Pages.Need(Boxes).Children[5].Need("Info/Goods/Content").Children.Count));
        }
        TaskPanel.instance!.Close();
        Skip(TimeSpan.FromDays(1));
        Open<TaskPanel>();
        Assert.Equal(("TaskPanel/off5", 0, false), (BoxImage(5), Me.ActiveValue, Pages.Need("CompText").Active));
    }

    [Fact]
    public void What_a_box_holds_is_shown_until_the_player_clicks_elsewhere()
    {
        Open<TaskPanel>();
        Node first = Pages.Need(Boxes).Children[1], second = Pages.Need(Boxes).Children[2];
        bool[] ClickOn(Node part)
        {
            Tap(part);
            return [first.Need("Info").Active, second.Need("Info").Active];
        }
        Assert.Equal([true, false], ClickOn(first.Need("InfoBtn")));
        // No task is done here, so a press on the box itself shows what it holds, just as its
        // InfoBtn does, and shuts the info of the other box.
        Assert.Equal([false, true], ClickOn(second.Need("BoxBtn")));
        Assert.Equal([false, true], ClickOn(second.Need("Info")));
        Assert.Equal([false, false], ClickOn(second.Need("InfoBtn")));
        ClickOn(first.Need("InfoBtn"));
        Assert.Equal([false, false], ClickOn(first.Need("BoxBtn")));
        ClickOn(first.Need("InfoBtn"));
        Assert.Equal([false, false], ClickOn(Pages.Need("DailyTop/ActiveText")));
    }

    [Fact]
    public void Midnight_under_the_open_panel_brings_the_new_day_also_while_a_box_opens()
    {
        // Puts all that a new day must reset into one text: the active rows with their buttons,
        // the goods and the state of each box, the active value, the first box's picture and the
        // red tip. One comparison then finds anything left over from the day before.
        string Day() => string.Join('\n', Pages.Need(Rows).Children.Where(row => row.Active).Select(row => $"{Shown(row, "Info")} {row.Need("GetBtn").Active}")
            .Concat(Pages.Need(Boxes).Children.Skip(1).Select(box => $"{box.Need("Info/Goods/Content").Children.Count} {box.Need<Button>("BoxBtn").Interactable}"))
            .Append($"{Shown(Pages, "DailyTop/ActiveText")} {BoxImage(1)} {Pages.Need("Tabs/DailyTaskBtn/RedTip").Active}"));
        Open<TaskPanel>();
        string morning = Day();
        DoAll();
        ClaimRows(2);
        // There is no wait after this press, so the day changes while the box is still opening.
        Press(Pages, $"{Boxes}/3_2_101_1/BoxBtn");
        Skip(TimeSpan.FromDays(1));
        Wait(1);
        Assert.Equal(morning, Day());
    }

    [Fact]
    public void An_opening_goes_on_behind_the_other_tab_and_holds_the_player_until_then()
    {
        Open<TaskPanel>();
        DoAll();
        ClaimRows(2);
        Press(Pages, $"{Boxes}/3_2_101_1/BoxBtn");
        OnServer(game => game.Tasks.Enter(lord));       // all is told again, and changes nothing
        TaskPanel.instance!.OnMainTaskBtn();
        var main = Made._PlayerMainTaskList[0];
        // The jump is refused while the box opens, so the screen for the upgrade stays away. The
        // same task leads there at the end of the test, when the opening is over.
        TaskPanel.instance.JumpTo(main);
        Assert.Null(CityUpLvPanel.instance);
        Wait(1);
        RoundTrip();
        GetPropPanel.instance!.Close();
        Assert.True(Pages.Need("DailyTop").Active);

        Press(Pages, "Tabs/MainTaskBtn");
        Press(Pages, $"MainTaskList/Main/List/Content/{main.RowName}/GoBtn");
        Assert.Equal((true, false), (CityUpLvPanel.instance is not null, TaskPanel.instance is not null));
    }
}
