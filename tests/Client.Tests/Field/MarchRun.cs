/*
 * Opens the field map for a rich lord before a derived test begins, and gives the tests short ways
 * to the first troop, its flag, its lines and its figure. They look things up at each use, so they
 * stay valid when the map is closed and opened again.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A lord on the field map, whose first troop is at home.</summary>
public abstract class MarchRun : HudRun
{
    protected const int First = 1;

    protected MarchRun() : base(rich: true) => OpenField();

    protected static NewFieldBuildPanel Map => NewFieldBuildPanel.instance!;
    protected static FieldArmyItem Army => Map.ArmyOf(First)!;
    protected static Troops Troop => Player.Instance.TroopsList.Find(troop => troop.TroopsNum == First)!;
    protected static Node? Flag => Map.MoveTrans.Find($"MoveTarget/flag_{First}");
    /// <summary>
    /// The underscore after the number keeps the lines of troop 10 out of those of troop 1.
    /// </summary>
    protected static List<DrawLineByImg> Lines => [.. Map.MoveWays.GetAll<DrawLineByImg>().Where(line => line.Node.Name.StartsWith($"Line_{First}_"))];
    /// <summary>Direction and action of the soldiers, who all do the same.</summary>
    protected static string? Clip => Army.ArmyObj!.GetAll<Figure>().Select(soldier => soldier.Clip).Distinct().Single();

    /// <summary>
    /// The round trip lets the server's answers arrive before a test looks at the map.
    /// </summary>
    protected void OpenField()
    {
        MainPanel.instance!.GoToField();
        RoundTrip();
    }

    protected void Play(float seconds) => Wait(seconds, framesASecond: 10);

    protected static void AssertNear(Vector2 expected, Vector2 actual, float within = 0.5f) =>
        Assert.True(Vector2.Distance(expected, actual) <= within, $"{actual} is not at {expected}");
}
