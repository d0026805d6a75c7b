using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A troop that walks the server's way by itself, on the field or on a battle map. What is left of the way lies on the ground.</summary>
public abstract class Marcher : Component
{
    static readonly Vector2 DrawLineSize = new(20, 10);

    public readonly List<ArmyMoveBaseWayInfo> ways = [];
    /// <summary>The lines of the pieces that are still ahead, by their place in the way.</summary>
    public readonly Dictionary<int, DrawLineByImg> drawWaysDic = [];
    public int NowWayIndex;
    /// <summary>The length of the way behind it.</summary>
    protected float walked;

    /// <summary>Map units a second.</summary>
    public abstract float MoveSpeed { get; set; }
    public float NowWayLen { get; private set; }
    public float MaxNeedTime => NowWayLen / MoveSpeed;
    protected long SecondsLeft => ways.Count > 0 && MoveSpeed > 0 ? (long)MathF.Ceiling((NowWayLen - walked) / MoveSpeed) : 0;

    protected void SetWay(List<ArmyMoveBaseWayInfo> pieces)
    {
        ways.Clear();
        ways.AddRange(pieces);
        NowWayLen = ways.Sum(way => way.WayLen);
    }

    /// <summary>So far from the start of its way, and never past the end. Returns the place.</summary>
    protected Vector2 WalkTo(float length)
    {
        float rest = walked = Math.Clamp(length, 0, NowWayLen);
        for (NowWayIndex = 0; NowWayIndex < ways.Count - 1 && rest >= ways[NowWayIndex].WayLen; NowWayIndex++)
            rest -= ways[NowWayIndex].WayLen;
        var piece = ways[NowWayIndex];
        return walked < NowWayLen ? piece.StartPos + piece.DirN * rest : piece.EndPos;
    }

    /// <summary>The server has it somewhere else than where it has walked to: it goes on from there, towards the end of the nearest piece.</summary>
    protected void GoOnFrom(Vector2 place)
    {
        if (ways.Count == 0)
            return;
        int nearest = ways.IndexOf(ways.MinBy(way => Vector2.Distance(place, way.NearestTo(place)))!);
        SetWay([new() { StartPos = place, EndPos = ways[nearest].EndPos, IntDir = ways[nearest].IntDir }, .. ways[(nearest + 1)..]]);
        (NowWayIndex, walked) = (0, 0);
    }

    // ---- on the ground ----

    protected void DrawLines(Node layer, int troopNum, Vector2 from)
    {
        DropLines();
        for (int i = NowWayIndex; i < ways.Count; i++)
        {
            var start = i == NowWayIndex ? from : ways[i].StartPos;
            drawWaysDic[i] = DrawLineByImg.Create($"Line_{troopNum}_{i}", layer, start, ways[i].EndPos, DrawLineSize, FieldArmyMgr.NewWay2D);
        }
    }

    /// <summary>After a step that began on that piece and has ended at this place.</summary>
    protected void ShortenLines(int firstPiece, Vector2 to)
    {
        for (int passed = firstPiece; passed < NowWayIndex; passed++)
            if (drawWaysDic.Remove(passed, out var behind))
                behind.Node.Destroy();
        drawWaysDic.GetValueOrDefault(NowWayIndex)?.startPos = to;
    }

    protected void DropLines()
    {
        foreach (var line in drawWaysDic.Values)
            line.Node.Destroy();
        drawWaysDic.Clear();
    }
}
