using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <param name="Goal">A deed that <see cref="Tasks"/> counts.</param>
public sealed record PassMission(int Id, bool IsWeekly, string Name, string Goal, int Count, int Experience);

/// <summary>What the adventure pass asks and gives. Who does all its missions is through in about three weeks.</summary>
public static class PassPlan
{
    public const int HallLevel = OpensAt.AdventurePass, Days = 30, Levels = 30, LevelExperience = 100;
    public const int MostExperience = (Levels - 1) * LevelExperience;

    public static readonly PassMission[] Missions =
    [
        new(1, false, "{升级建筑}", "upgrade", 1, 20),
        new(2, false, "{训练新兵}", "train", 200, 20),
        new(3, false, "{击败野外的敌人}", "defeat", 3, 20),
        new(4, false, "{在野外采集}", "gather", 2, 20),
        new(5, false, "{使用道具}", "use", 5, 20),
        new(11, true, "{击败野外的敌人}", "defeat", 25, 100),
        new(12, true, "{训练新兵}", "train", 3000, 100),
        new(13, true, "{在酒馆招募英雄}", "recruit", 10, 100),
        new(14, true, "{在野外采集}", "gather", 15, 100),
    ];

    /// <summary>Five rewards take turns, and grow with every ten levels.</summary>
    public static Prop[] Free(int level) => (level % 5) switch
    {
        1 => [new(1021, Size(level))],
        2 => [new(1204, 2 * Size(level))],
        3 => [new(1028, Size(level))],
        4 => [new(1433, Size(level))],
        _ => [new(1411, Size(level))],
    };

    public static Prop[] Upgraded(int level) =>
    [
        new(PropIds.Rubies, level % 5 == 0 ? 200 : 50),
        (level % 5) switch
        {
            1 => new(1206, Size(level)),
            2 => new(1036, Size(level)),
            3 => new(1418, Size(level)),
            4 => new(1434, Size(level)),
            _ => new(1411, 2 * Size(level)),
        },
    ];

    static int Size(int level) => (level + 9) / 10;
}
