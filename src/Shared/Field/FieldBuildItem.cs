/*
 * Models what stands on the field: its kind, its place in cells and in map units, and the tests
 * for hits and overlap. The kind is fixed at construction and selects the name, the figure and the
 * enemy type, while derived classes choose the picture. An item reaches from its anchor cell
 * towards smaller X and greater Y. IsInIt and ItemIsInt work in cells over the whole size and heed
 * IsActive; IsInBround works in map units on the anchor cell alone and ignores it.
 */
using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>Something that stands on the field. Messages name it by kind and number.</summary>
public class FieldBuildItem(Vector2Int absPos, Vector2Int itemSize, int fbType) : IFiledItem, IBround, IFocus, IAIInfo
{
    public const int City = -1, Obstacle = 0, Farm = 1, Wood = 2, Quarry = 3, Mine = 4, Fortress = 5, Leader = 6;
    public const int Village = 7, Tower = 8, Portal = 9, RebelPoint = 10;
    protected const string Pictures = "NewFieldBuild/FieldBuildItem/", Figures = "NewFieldBuild/SourcePrefb/";

    /// <summary>
    /// Holds the paths that the overrides of itemImgPath can give, save for city skins other than
    /// 1. A new picture there needs an entry here too.
    /// </summary>
    public static IEnumerable<string> SitePictures =>
        new[] { "foods", "woods", "stones", "irons", "barbarnSmall", "barbarnBig", "bx", "Tower", "1" }.Select(name => Pictures + name);

    public int Num = 1;
    public readonly int FBType = fbType;
    /// <summary>The corners of the anchor cell alone: bottom, left, top, right.</summary>
    public readonly List<Vector2> Bround = CornersOf(MapGrid.GetRealPos(absPos));
    /// <summary>The free cells around it.</summary>
    public readonly List<Vector2Int> CanMovetoPos = [];

    /// <summary>
    /// Has no setter, so the corners that Bround computes once from the same position stay true.
    /// </summary>
    public Vector2Int AbsPos { get; } = absPos;
    public Vector2Int ItemSize { get; set; } = itemSize;
    /// <summary>What isn't active takes up no cell.</summary>
    public bool IsActive { get; set; } = true;
    public bool IsFoucs { get; private set; }

    /// <summary>
    /// Two numberings meet here: a Fortress is 5 as a kind but 1 as an enemy, a Leader 6 but 2.
    /// Other kinds give 0.
    /// </summary>
    public int AIType => FBType switch { Fortress => EnemyKind.Fortress, Leader => EnemyKind.Leader, _ => 0 };
    public Vector2Int AIPos => AbsPos;
    public int AiNum => Num;

    public string ItemName => FBType switch
    {
        City => "玩家主城",
        Obstacle => "障碍物",
        Farm => "{农田}",
        Wood => "{木材场}",
        Quarry => "{石矿场}",
        Mine => "{铁矿场}",
        Fortress => "{野蛮人要塞}",
        Leader => "{魔物首领}",
        Village => "野外村庄",
        Tower => "纪念碑",
        Portal => "传送点",
        RebelPoint => "叛军点",
        _ => "未知",
    };

    /// <summary>Empty for what is painted into the ground.</summary>
    public virtual string itemImgPath => "";

    public string itemDragonPath => FBType switch
    {
        Farm => Figures + "foods_db",
        Wood => Figures + "woods_db",
        Quarry => Figures + "stones_db",
        Mine => Figures + "ironores_db",
        Fortress => Figures + "barbarn",
        _ => "",
    };

    public Vector2 realPos => Bround[0];
    public Vector2 ItemCellterPos => MapGrid.GetRealPos(MiddleOf(this));

    static List<Vector2> CornersOf(Vector2 bottom) =>
        [bottom, bottom + MapGrid.CellLeftVector, bottom + MapGrid.CellLeftVector + MapGrid.CellRightVector, bottom + MapGrid.CellRightVector];

    static Vector2 MiddleOf(IFiledItem item) => new(item.AbsPos.X - item.ItemSize.X / 2f, item.AbsPos.Y + item.ItemSize.Y / 2f);

    public void SetFocus(bool isFocus) => IsFoucs = isFocus;

    public bool IsInIt(Vector2Int cell) => IsActive && MapGrid.Covers(AbsPos, ItemSize, cell);

    /// <summary>Whether the two overlap; touching isn't enough.</summary>
    public bool ItemIsInt(IFiledItem other)
    {
        // A 3 by 3 item at (10,4) has its middle at (8.5,5.5), a 2 by 2 one at (7,4) at (6,5).
        // They are 2.5 apart in X, which equals (3 + 2) / 2, so they only touch.
        var apart = Vector2.Abs(MiddleOf(this) - MiddleOf(other));
        return IsActive && apart.X < (ItemSize.X + other.ItemSize.X) / 2f && apart.Y < (ItemSize.Y + other.ItemSize.Y) / 2f;
    }

    /// <summary>
    /// Counts the edges that a ray towards greater X crosses; an odd number means inside. The
    /// half-open range of Y keeps the count right at corners and shuts out level edges, which would
    /// divide by zero.
    /// </summary>
    public bool IsInBround(Vector2 point)
    {
        bool inside = false;
        for (int i = 0; i < Bround.Count; i++)
        {
            var (a, b) = (Bround[i], Bround[(i + 1) % Bround.Count]);
            if (point.Y >= Math.Min(a.Y, b.Y) && point.Y < Math.Max(a.Y, b.Y)
                && a.X + (double)(point.Y - a.Y) * (b.X - a.X) / (b.Y - a.Y) > point.X)
                inside = !inside;
        }
        return inside;
    }

    /// <summary>The middle cell of its lower right edge, where a troop stands that is inside.</summary>
    public Vector2Int GetRightCenterAbsPos() => new(AbsPos.X, AbsPos.Y + (ItemSize.Y + 1) / 2 - 1);
    /// <summary>
    /// The cell used here keeps the anchor's X. An ItemSize.Y of 3 or of 4 adds 1 to its Y, so an
    /// even edge takes the lower of its two middle cells.
    /// </summary>
    public Vector2 GetRightCenterRealPos() => MapGrid.CentreOf(GetRightCenterAbsPos());
    public float DistanceAbsPos(Vector2Int cell) => new Vector2(cell.X - AbsPos.X, cell.Y - AbsPos.Y).Length();
    public Vector2Int GetNearTargetPos(Vector2Int target) => AbsPos;
}
