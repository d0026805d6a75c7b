/*
 * Runs a lord's city by sending requests through Ask, while every choice is made from the server's
 * own records. Grow calls Build on each pass of its loop and Study once after it; WorkOn calls
 * PlantTree, Forge and Obtain as steps of a task. Nothing is remembered here between calls: each
 * looks afresh at levels, stocks and running work, takes a step, and leaves the rest to later
 * calls.
 */
namespace Marrowgate.Server.Tests;

// Builders, academy and smithy.
public sealed partial class SteadyLord
{
    const int Builders = 2, Tree = 707;

    bool HasBuilder => me.Buildings.Count(building => building.UpgradeEnd != null) < Builders;

    Building? Highest(int type) => me.Buildings.Where(building => building.Type == type).MaxBy(building => building.Level);

    /// <summary>What no task asks for may take a third of the stock.</summary>
    bool CanSpare(long food, long wood, long stone, long iron = 0) => food * 3 <= me.Food && wood * 3 <= me.Wood && stone * 3 <= me.Stone && iron <= me.Iron;

    /// <summary>The tasks come first, and the hall waits for its task. A builder who is left over takes what is lowest.</summary>
    void Build()
    {
        var wanted = Wanted;
        foreach (var quest in wanted.Where(quest => game.Tasks.Count(me, quest.Goal) < quest.GoalCount))
        {
            // The goal level_12 raises the highest building of type 12. The goal own_12 founds one
            // of type 12, unless one stands at level 0, so that a building just begun isn't
            // ordered twice.
            if (quest.Goal.Split('_') is ["level", var raised])
                Raise(Highest(int.Parse(raised)), hurries: quest.type == Shared.Quests.Task.Main);
            else if (quest.Goal.Split('_') is ["own", var built] && int.Parse(built) is var type && HasBuilder && !me.Buildings.Exists(other => other.Type == type && other.Level == 0))
                Ask("CreateNewBuild", [type, .. RoomFor(type)]);
        }
        if (!wanted.Exists(quest => quest.type == Shared.Quests.Task.Main))
            Raise(Highest(Buildings.Hall), hurries: true);
        if (me.Buildings.Where(building => building.UpgradeEnd == null && building.Level < me.HallLevel).MinBy(building => building.Level) is { } lowest
            && NeedOf(lowest) is var need && CanSpare(need.NeedFood, need.NeedWood, need.NeedStone))
            Raise(lowest, hurries: false);
    }

    BuildNeed NeedOf(Building building) => Tables.buildneedDic[$"{building.Type}_{building.Level + 1}"];

    /// <summary>The building, or else the first that it waits for.</summary>
    void Raise(Building? building, bool hurries)
    {
        if (building is null)
            return;
        // In a need, X is a type and Y the level it must have; a type that doesn't stand counts as
        // 0. With a need of (5, 3) and the best of type 5 at level 2, that one is raised instead,
        // and so on down. A building already in upgrade skips this and goes on to help and haste.
        if (building.UpgradeEnd == null && NeedOf(building).NeedBuildList.Where(need => (Highest(need.X)?.Level ?? 0) < need.Y).ToList() is [var missing, ..])
        {
            Raise(Highest(missing.X), hurries);
            return;
        }
        if (building.UpgradeEnd == null && HasBuilder)
            Ask("UpBuild", building.Id);
        if (Helps.Flag(building.Help) == 1)
            Ask("ApplyUnionHelp", (int)HelpKind.Upgrade, building.Id);
        if (hurries)
            Hurry(building);
    }

    void Hurry(Building building)
    {
        // The largest go first and the count is cut to whole props, so none overshoots: of 4000
        // seconds, one prop of 3600 and one of 300 leave 100 to wait.
        foreach (var prop in SpeedUps.For(SpeedUps.ForBuilding).OrderByDescending(SpeedUps.Seconds))
            if ((int)Math.Min(me.CountOf(prop), game.Clock.SecondsTo(building.UpgradeEnd) / SpeedUps.Seconds(prop)) is > 0 and var count)
                Ask("AddSpeedBuild", building.Id, prop, count);
    }

    /// <summary>
    /// Tries x, then y, from 1 upwards and takes the first place that fits. First throws when there
    /// is none.
    /// </summary>
    object[] RoomFor(int type)
    {
        var ground = game.Ground.PlanOf(me);
        return (from x in Enumerable.Range(1, Plot.Ground) from y in Enumerable.Range(1, Plot.Ground) where ground.Fits(type, new(x, y)) select new object[] { x, y }).First();
    }

    void PlantTree()
    {
        Ask("BuyDecBuild", Tree);
        Ask("LayoutBuild", [1, Tree, 0, 0, .. RoomFor(Tree)]);
    }

    // ---- the academy ----

    int LevelOf(int science) => me.Sciences.Find(known => known.Num == science)?.Lv ?? 0;

    /// <summary>What a task asks for, then the way to better soldiers, then what is quickest.</summary>
    void Study()
    {
        if (me.WorkAt(CityWork.Academy) != null || Highest((int)BuildTypeEnum.XueYuan) is not { Level: > 0 } academy)
            return;
        // Holds, for each science, the row one level above what is known, if the academy is high
        // enough for it.
        var next = Tables.ScienceInfoList.Where(info => info.Lv == LevelOf(info.Num) + 1 && info.NeedBuildLv <= academy.Level).ToDictionary(info => info.Num);
        // Follows the first unmet need down until a science can be studied now. Null means that
        // the way ends at one which isn't in next.
        ScienceInfo? Towards(int science) => next.GetValueOrDefault(science) is not { } info ? null
            : info.NeedScienceList.Where(need => LevelOf(need.X) < need.Y).ToList() is [var missing, ..] ? Towards(missing.X) : info;

        var asked = Wanted.Where(quest => quest.Goal.StartsWith("study_")).Select(quest => Towards(int.Parse(quest.Goal["study_".Length..])));
        // Iron need only be in stock, whereas the rest must be there three times over. What a task
        // asks for isn't held to this.
        var others = Tables.SoldierInfoDic.Values.Select(soldier => soldier.Recruit_ScienceNum).Concat(next.Values.OrderBy(info => info.NeedTime).Select(info => info.Num))
            .Select(Towards).Where(info => info != null && CanSpare(info.NeedFood, info.NeedWood, info.NeedStone, info.NeedIron));
        if (asked.Concat(others).FirstOrDefault(info => info != null) is { } chosen)
            Ask("StudyScience", chosen.Num);
    }

    // ---- the smithy ----

    List<EquipInfo> Pieces => [.. Tables.EquipInfoDic.Values.Where(piece => me.CountOf(piece.id) > 0)];

    void Forge(int grade)
    {
        var piece = Tables.EquipInfoDic.Values.First(piece => piece.rare == grade);
        if (piece.make_need.Find(need => me.CountOf(need.PropId) < need.PropCount) is { } lacking)
            Obtain(lacking.PropId);
        else
            Ask("MakeEquip", piece.id);
    }

    /// <summary>
    /// Goes down the chain of recipes to the first step that can be done now. If the input is
    /// short, the input is obtained instead; a material without one is ordered.
    /// </summary>
    void Obtain(int material)
    {
        if (Tables.smithyPropInfos.Single(recipe => recipe.id == material).needProp is not { } input)
        {
            Ask("RecvMakeMaterial", 1);
            Ask("MakeMaterial", material, 1);
        }
        else if (me.CountOf(input.PropId) < input.PropCount)
            Obtain(input.PropId);
        else
            Ask("MsgSynthesisMaterial", material, 1);
    }
}
