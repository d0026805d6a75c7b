/*
 * Takes tasks from being shown to being rewarded, with a chain of main tasks and one daily task
 * from the constructor. Some goals look at the present state, such as the hall's level, and others
 * at deeds that are counted as they happen. The first test plays the usual course through client
 * requests, and the second changes progress and the table inside the game before it asks for the
 * award.
 */
namespace Marrowgate.Server.Tests;

public class TaskTests : ServerTests
{
    public TaskTests()
    {
        tables._PlayerMainTaskList.Add(new() { type = 1, smalltype = 1, id = 1, Goal = "level_1", GoalCount = 2, PropList = [new(1, 500), new(1200, 3)] });
        tables._PlayerMainTaskList.Add(new() { type = 1, smalltype = 1, id = 2, Goal = "level_1", GoalCount = 4 });
        tables._PlayerDailyTaskList.Add(new() { type = 3, smalltype = 1, id = 1, Goal = "upgrade", GoalCount = 1, ActiveValue = 10 });
    }

    [Fact]
    public void A_task_is_rewarded_once_and_the_next_one_follows()
    {
        using var game = Play();
        game.Send("CSLogic_RequestActiveTaskInfo", 0ul);
        var shown = game.HearLogic("SCLogic_ReturnShowTask");
        // The hall's level 1 counts towards the goal of 2, hence "(1/2)". The last number is 2
        // here, while the goal is unmet, and 3 in the other test, where it is met.
        Assert.Equal((1, 1, 1, 1, 0, "(1/2)", 2), (shown.GetInt(), shown.GetInt(), shown.GetInt(), shown.GetInt(), shown.GetInt(), shown.GetString(), shown.GetInt()));

        game.Send("CSLogic_GetTaskAward", 0ul, 1, 1, 1, 0);     // too early
        game.Send("CSLogic_UpBuild", 0ul, Player().Buildings[0].Id);
        game.Hear("SCLogic_UpdateBuild");
        server.Game.Skip(TimeSpan.FromMinutes(1));
        game.Hear("SCLogic_UpdateActiveTask");
        var props = Player().CountOf(1200);
        game.Send("CSLogic_GetTaskAward", 0ul, 1, 1, 1, 0);
        game.Send("CSLogic_GetTaskAward", 0ul, 1, 1, 1, 0);
        game.Hear("SCLogic_GetTaskAward");
        var next = game.HearLogic("SCLogic_NextShowTask");
        // The next task starts from the level already reached, so it shows 2 of 4 rather than 0.
        Assert.Equal((1, 1, 2, 0, "(2/4)"), (next.GetInt(), next.GetInt(), next.GetInt(), next.GetInt(), next.GetString()));
        Assert.Equal(props + 3, Player().CountOf(1200));

        // The hall's upgrade has also met this daily goal, so its 10 points can be claimed without
        // further work.
        game.Send("CSLogic_GetTaskAward", 0ul, 3, 1, 1, 0);
        Assert.Equal(10, game.HearLogic("SCLogic_UpdateDayilyTaskActiveValue").GetInt());
        server.Game.Skip(TimeSpan.FromDays(1));
        var day = game.HearLogic("SCLogic_DayTaskActiveValue");
        // The points earned before are gone on the new day.
        Assert.Equal((0, 1), (day.GetInt(), day.GetInt()));
    }

    [Fact]
    public void What_was_done_early_counts_and_a_row_that_is_put_in_takes_nothing_away()
    {
        using var game = Play();
        game.Send("CSLogic_RequestActiveTaskInfo", 0ul);
        game.Hear("SCLogic_ReturnShowTask");
        var player = Player();
        server.Game.Do(inside =>
        {
            // No task asks for training yet, but the deeds are kept. The goal "train" takes in
            // both kinds, 60 + 60 = 120, and the display stops at its 100.
            inside.Tasks.Did(player, "train_1", 60);
            inside.Tasks.Did(player, "train_2", 60);
            // The new row goes in front of the task in progress. That one must still be found by
            // its id, as its position has changed.
            tables._PlayerMainTaskList.Insert(0, new() { type = 1, smalltype = 1, id = 77, Goal = "train", GoalCount = 100 });
            player.Buildings[0].Level = 2;      // nobody tells of a state
        });
        game.Send("CSLogic_GetTaskAward", 0ul, 1, 1, 1, 0);
        game.Hear("SCLogic_GetTaskAward");
        var next = game.HearLogic("SCLogic_NextShowTask");
        // The row that was put in comes up next although it stands before the finished one, so the
        // chain looks for what is undone and not just for the following row.
        Assert.Equal((1, 1, 77, 0, "(100/100)", 3), (next.GetInt(), next.GetInt(), next.GetInt(), next.GetInt(), next.GetString(), next.GetInt()));
    }
}
