namespace Marrowgate.Tests;

// What one request has caused leaves in another order.
public sealed partial class Habits
{
    /// <summary>They tell of single changes in the player's record.</summary>
    static readonly HashSet<string> values =
    [
        .. new[]
        {
            "UpdatePlayerDate", "GetNewHero", "CostHero", "UpdateHeroDate", "UpdateHeroSkill", "UpdateHeroEquip", "GetNewTroops", "UpdateTroops", "GetNewScience",
            "UpdateScience", "GetNewProp", "CostProp", "GetNewBuild", "UpdateBuild", "UpdateBuildPos", "GetNewDecBuild", "UpdateDecBuild", "GetNewStoreSkill",
            "UpdateStoreSkill", "GetStoreSoldier", "CostStoreSoldier", "UpdateStoreSoldier", "UpdateMailInfo", "UpdateActiveTask", "NextShowTask", "GetTaskAward",
            "UpdateDayilyTaskActiveValue", "UnionIdChange",
        }.Select(name => "SCLogic_" + name),
    ];

    /// <summary>These begin and end the entry, which keeps its order.</summary>
    static readonly string[] entry = ["SCRoleKey", "SCLogic_OpenMainPanel", "SCLogic_GetUserInfoBack"];

    /// <summary>Whole lists, and the halt of a troop, which says in what state it is. They hold what came before them, and nothing of what follows.</summary>
    static bool IsState(string name) =>
        name.EndsWith("DateBack") || name is "SCLogic_DecBuildInfoBack" or "SCLogic_ReturnShowTask" or "SCLogic_DayTaskActiveValue" or "SCLogic_CloseMove";

    static void ReverseValues(List<(string Name, byte[] Frame)> told)
    {
        if (told.Exists(one => entry.Contains(one.Name)))
            return;
        for (int from = 0, to; from < told.Count; from = to + 1)
        {
            to = told.FindIndex(from, one => IsState(one.Name));
            if (to < 0)
                to = told.Count;
            ReverseValues(told, from, to);
        }
    }

    /// <summary>Those of one name stay in their order, and all others stay where they are.</summary>
    static void ReverseValues(List<(string Name, byte[] Frame)> told, int from, int to)
    {
        var turned = new Queue<(string, byte[])>(told[from..to].Where(one => values.Contains(one.Name)).GroupBy(one => one.Name).Reverse().SelectMany(same => same));
        for (int at = from; at < to; at++)
            if (values.Contains(told[at].Name))
                told[at] = turned.Dequeue();
    }
}
