namespace Marrowgate.Shared;

using Task = Quests.Task;

public sealed partial class Tables
{
    void ReadMainQuests(TableRow row)
    {
        var quest = new Task
        {
            type = 1,
            smalltype = row.StrictInt(0),
            id = row.StrictInt(1),
            taskName = row.Text(2),
            des = row.Text(3),
            Goal = row.Text(4),
            GoalCount = Lenient.Int(row.Text(5)),
            PropList = ListCell.Props(row.Text(6)),
        };
        SetGoButton(quest, row.Text(7));
        _PlayerMainTaskList.Add(quest);
    }

    void ReadSideQuests(TableRow row)
    {
        var quest = new Task
        {
            type = 2,
            smalltype = row.StrictInt(0),
            id = row.StrictInt(1),
            num = row.StrictInt(2),
            taskName = row.Text(3),
            des = row.Text(4),
            Goal = row.Text(5),
            GoalCount = Lenient.Int(row.Text(6)),
            PropList = ListCell.Props(row.Text(7)),
        };
        SetGoButton(quest, row.Text(8));
        _PlayerSideTaskList.Add(quest);
    }

    void ReadDaliyQuests(TableRow row)
    {
        var quest = new Task
        {
            type = 3,
            smalltype = row.StrictInt(0),
            id = row.StrictInt(1),
            taskName = row.Text(2),
            des = row.Text(3),
            Goal = row.Text(4),
            GoalCount = Lenient.Int(row.Text(5)),
            ActiveValue = row.StrictInt(6),
            PropList = ListCell.Props(row.Text(7)),
        };
        SetGoButton(quest, row.Text(8));
        _PlayerDailyTaskList.Add(quest);
    }

    static void SetGoButton(Task quest, string cell)
    {
        var parts = ListCell.Parts(cell);
        quest.SkipPanelName = parts[0];
        if (parts.Length > 1) quest.PanelArg = parts[1];
    }
}
