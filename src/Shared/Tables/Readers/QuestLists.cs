/*
 * Fills the main, side and daily quest lists. Quest reads the cells that the three tables share,
 * shifted by where texts and rewards begin, and the readers then add what only their own list has.
 */
namespace Marrowgate.Shared;

using Task = Quests.Task;

public sealed partial class Tables
{
    void ReadMainQuests(TableRow row) => _PlayerMainTaskList.Add(Quest(row, type: 1, texts: 2, rewards: 6));

    void ReadSideQuests(TableRow row)
    {
        var quest = Quest(row, type: 2, texts: 3, rewards: 7);
        quest.num = row.StrictInt(2);
        // The tenth cell may be missing from a row, and the level is then 0.
        quest.FromLevel = row.Count > 9 ? row.Int(9) : 0;
        _PlayerSideTaskList.Add(quest);
    }

    void ReadDaliyQuests(TableRow row)
    {
        var quest = Quest(row, type: 3, texts: 2, rewards: 7);
        quest.ActiveValue = row.StrictInt(6);
        _PlayerDailyTaskList.Add(quest);
    }

    /// <summary>What the three lists share, with the cells at which its texts and its rewards begin.</summary>
    static Task Quest(TableRow row, int type, int texts, int rewards)
    {
        // Splitting gives at least one part, so the panel name exists even for an empty cell.
        // "Shop_3" gives panel "Shop" with argument "3"; "Shop" alone gives a null argument.
        var button = ListCell.Parts(row.Text(rewards + 1));
        return new Task
        {
            type = type,
            smalltype = row.StrictInt(0),
            id = row.StrictInt(1),
            taskName = row.Text(texts),
            des = row.Text(texts + 1),
            Goal = row.Text(texts + 2),
            GoalCount = Lenient.Int(row.Text(texts + 3)),
            PropList = ListCell.Props(row.Text(rewards)),
            SkipPanelName = button[0],
            PanelArg = button.ElementAtOrDefault(1),
        };
    }
}
