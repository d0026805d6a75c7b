using System.Numerics;

namespace Marrowgate.Client;

// Maps are grids of diamonds on a flat plane: what is nearer must cover what is farther.
public sealed partial class Function
{
    /// <summary>The grid point that everything on a map is nearer to the further it is in front.</summary>
    static readonly Vector2 Viewer = new(400, -400);

    public Vector2 GetAbsPos(Vector2 xV, Vector2 yV, Vector2 pos) => MathYXY.GetAbsPos(xV, yV, pos);
    public Vector2 GetReadPosByAbsPos(Vector2 xV, Vector2 yV, Vector2 absPos) => MathYXY.GetReadPosByAbsPos(xV, yV, absPos);
    public float V2XMutile(Vector2 a, Vector2 b) => MathYXY.V2XMutile(a, b);
    public int GetMehatunDistance(Vector2Int pos1, Vector2Int pos2) => MapGrid.Steps(pos1, pos2);
    public List<IFiledItem> FindWayA(Vector2Int startPos, Vector2Int endPos, IEnumerable<IFiledItem> bounds) => WaySearch.FindWayA(startPos, endPos, bounds);

    /// <summary>For sorting positions from the farthest to the nearest.</summary>
    public int AbsSlibCompare(Vector2 pos1, Vector2 pos2)
    {
        if (Vector2.Distance(pos1, pos2) <= 0.05f)
            return -1;
        return pos1.Y != pos2.Y ? pos2.Y.CompareTo(pos1.Y) : pos1.X.CompareTo(pos2.X);
    }

    /// <summary>Puts the shown objects of a map layer into their drawing order, hidden ones behind them.</summary>
    public void SortSblibe(Node tf)
    {
        if (IsSorted(tf.Children))
            return;
        var order = tf.Children.Where(c => c.Active).OrderByDescending(Distance).ToList();
        for (int i = 0; i < order.Count; i++)
            if (!ReferenceEquals(tf.Children[i], order[i]))
                order[i].Index = i;
    }

    static float Distance(Node node) => Vector2.Distance(FieldBuildMapMgr.GetAbsPos(node.Position), Viewer);

    /// <summary>Maps ask in every frame; mostly nothing has moved past anything.</summary>
    static bool IsSorted(IReadOnlyList<Node> children)
    {
        float last = float.MaxValue;
        bool hidden = false;
        for (int i = 0; i < children.Count; i++)
        {
            if (!children[i].Active)
            {
                hidden = true;
                continue;
            }
            float distance = Distance(children[i]);
            if (hidden || distance > last)
                return false;
            last = distance;
        }
        return true;
    }

    // ---- marks on battle maps ----

    /// <summary>1 an order to attack, 2 to go, 3 a fight.</summary>
    public Node CreateOneTroopsEffect(int effectType, Node parent, Vector2 localPosition)
    {
        string name = effectType switch { 1 => "RedEffect", 2 => "GreenEffect", 3 => "FightEffect", _ => "" };
        var effect = Skins.Create("NewFieldBuild/" + name, parent) ?? throw new ArgumentException($"there is no effect {effectType}");
        effect.Position = localPosition;
        effect.Active = true;
        return effect;
    }

    public Node CreateOneRedFlag(Node parent, Vector2 localPosition)
    {
        var flag = new Node("redflag", parent) { Position = localPosition };
        var image = flag.Add<Image>();
        image.Sprite = "NewFieldBuild/qizi";
        image.UseNaturalSize();
        return flag;
    }
}
