using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The four directions of a map's grid, by their numbers.</summary>
public static class FieldV2Dirtion
{
    public const int IntDirLeftBottom = ArmyMoveBaseWayInfo.LeftBottom, IntDirRightBottom = ArmyMoveBaseWayInfo.RightBottom;
    public const int IntDirLeftUp = ArmyMoveBaseWayInfo.LeftUp, IntDirRightUp = ArmyMoveBaseWayInfo.RightUp;

    public static readonly Vector2 V2DirLeftUp_N = Vector2.Normalize(MapGrid.CellLeftVector), V2DirRightUp_N = Vector2.Normalize(MapGrid.CellRightVector);
    public static readonly Vector2 V2DirLeftBottom_N = -V2DirRightUp_N, V2DirRightBottom_N = -V2DirLeftUp_N;

    public static Vector2 GetDirV2(int dir) => dir switch
    {
        IntDirRightBottom => V2DirRightBottom_N,
        IntDirLeftUp => V2DirLeftUp_N,
        IntDirRightUp => V2DirRightUp_N,
        _ => V2DirLeftBottom_N,
    };

    public static int GetNeagtiveDir(int dir) => dir switch
    {
        IntDirLeftBottom => IntDirRightUp,
        IntDirRightBottom => IntDirLeftUp,
        IntDirLeftUp => IntDirRightBottom,
        _ => IntDirLeftBottom,
    };

    /// <summary>Of the two directions across this one, that which points up.</summary>
    public static int GetUPVerticalDir(int dir) => dir switch
    {
        IntDirLeftBottom or IntDirRightUp => IntDirLeftUp,
        IntDirRightBottom or IntDirLeftUp => IntDirRightUp,
        _ => IntDirLeftBottom,
    };

    /// <summary>Of two that are equally near, the lower number.</summary>
    public static int GetNearDirInt(Vector2 v) => Enumerable.Range(IntDirLeftBottom, 4).MaxBy(dir => Vector2.Dot(GetDirV2(dir), v));

    /// <summary>Where the numbers of one who strikes in this direction fly: up, and a little back.</summary>
    public static Vector2 GetFightWordDir(int fightDir) => Vector2.Normalize(GetDirV2(GetNeagtiveDir(fightDir)) + new Vector2(0, 3));

    /// <summary>The badge of an army: 0 the player's own, 1 a friend's, -1 an enemy's.</summary>
    public static Node CreateArmyUI(Node parent, int relationShip)
    {
        var badge = Skins.Create(FormattableString.Invariant($"NewFieldBuild/SourcePrefb/ArmyUI_{relationShip}"), parent)
            ?? throw new MissingPartException($"There is no badge for the relationship {relationShip}");
        (badge.Name, badge.Index) = ("ArmyUI", 1);
        return badge;
    }
}
