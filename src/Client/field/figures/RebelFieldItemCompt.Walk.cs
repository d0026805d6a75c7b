using System.Numerics;
using static Marrowgate.Client.FieldArmyMgr;

namespace Marrowgate.Client;

// They wander over the free cells around their own, and make room on it for whoever attacks them.
public partial class RebelFieldItemCompt
{
    const int WanderSpeed = 10, FightSpeed = 200;
    /// <summary>Seconds before the first step, so that those who appear together don't walk in step.</summary>
    const float LeastPause = 0.1f, LongestPause = 0.6f;

    public readonly List<Vector2Int> CanGoPosList = [];
    /// <summary>The cell that they have last reached, and the one that they walk to or face.</summary>
    public Vector2Int NowPos, NextPos;
    Routine? moveCor;

    /// <summary>Map units a second.</summary>
    public int MoveSpee => isFightIng ? FightSpeed : WanderSpeed;
    public Vector2 nowObjPos => Node.Position;
    public Vector2 NextCellCenterPos => GetDrawWayPosByAbsPos(NextPos);
    public Vector2 NowAbsPos => FieldBuildMapMgr.GetAbsPos(Node.Position);
    public Vector2Int StdAbsPos => FieldBuildMapMgr.StdAbsPos(NowAbsPos);
    bool IsWalledIn => NextPos == NowPos;

    public bool ArmyIsInt(Vector2 absPos) => Vector2.Abs(NowAbsPos - absPos) is { X: < 1, Y: < 1 };
    public bool IsAbsPosInCanGoPoss(Vector2Int cell) => CanGoPosList.Contains(cell);

    /// <summary>Puts them on their cell.</summary>
    public void Init(bool isMove)
    {
        moveCor?.Stop();
        CreateCanGoPosList();
        ReturnToCell();
        SetNextPos();
        TurnDir(isMove ? March : Stand, AsStored);
        UpdateUI();
    }

    void CreateCanGoPosList()
    {
        CanGoPosList.Clear();
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++)
            {
                var cell = new Vector2Int(CreateAbsPos.X + x, CreateAbsPos.Y + y);
                if (cell == CreateAbsPos || !FieldBuildMapMgr.instance.IsInFieldBuild(cell))
                    CanGoPosList.Add(cell);
            }
    }

    List<Vector2Int> FreeBeside(Vector2Int cell) => CanGoPosList.FindAll(free => MapGrid.Steps(free, cell) == 1);

    void ReturnToCell() => Node.Position = GetDrawWayPosByAbsPos(NextPos = NowPos = CreateAbsPos);

    // ---- wandering ----

    public void StartGo()
    {
        Node.Active = true;
        moveCor?.Stop();
        moveCor = Run(moveArmyItor());
    }

    /// <summary>Once nobody fights or waits at their cell. Those who wander already aren't disturbed.</summary>
    public void WanderIfLeftAlone()
    {
        if (!IsLeftAlone || (!isFightIng && moveCor is { Running: true }))
            return;
        isFightIng = readyIsOver = false;
        TurnDir(March, AsStored);
        StartGo();
    }

    IEnumerator<Wait> moveArmyItor()
    {
        yield return Wait.Seconds(float.Lerp(LeastPause, LongestPause, Function.Luck.NextSingle()));
        while (true)
        {
            yield return Wait.Frame;
            if (readyIsOver || IsWalledIn || isFightEqaul || !StepTowards(NextCellCenterPos))
                continue;
            int dir = GetNextDir();
            NowPos = NextPos;
            SetNextPos();
            if (GetNextDir() != dir)
                TurnDir(March, AsStored);
        }
    }

    /// <summary>Whether they are there.</summary>
    bool StepTowards(Vector2 target)
    {
        float left = Vector2.Distance(Node.Position, target), step = MoveSpee * Clock.Frame;
        Node.Position = left <= step ? target : Vector2.Lerp(Node.Position, target, step / left);
        return left <= step;
    }

    void SetNextPos()
    {
        if (FreeBeside(NowPos).Count == 0)
            ReturnToCell();
        if (FreeBeside(NowPos) is { Count: > 0 } free)
            NextPos = free[Function.Luck.Next(free.Count)];
    }

    public int GetNextDir() => (NextPos.X - NowPos.X, NextPos.Y - NowPos.Y) switch
    {
        ( < 0, _) => FieldV2Dirtion.IntDirLeftUp,
        ( > 0, _) => FieldV2Dirtion.IntDirRightBottom,
        (_, > 0) => FieldV2Dirtion.IntDirRightUp,
        _ => FieldV2Dirtion.IntDirLeftBottom,
    };

    void TurnDir(int state, int times) => ArmyObj = FormAnew(ArmyObj, this, Node, GetNextDir(), IsWalledIn ? Stand : state, times, MoveSpee);

    // ---- to the place of a fight ----

    void StepAside()
    {
        moveCor?.Stop();
        if (FreeBeside(CreateAbsPos) is not { Count: > 0 } places)
        {
            readyIsOver = true;
            return;
        }
        NextPos = places.MinBy(place => Vector2.Distance(GetDrawWayPosByAbsPos(place), Node.Position));
        // In that very cell already, they come from the one that they have left.
        if (StdAbsPos != NextPos)
            NowPos = StdAbsPos;
        else if (NowPos == NextPos)
            NowPos = CreateAbsPos;
        TurnDir(March, AsStored);
        moveCor = Run(ToTarget(NextCellCenterPos));
    }

    IEnumerator<Wait> ToTarget(Vector2 target)
    {
        do
            yield return Wait.Frame;
        while (!StepTowards(target));
        (NowPos, NextPos) = (NextPos, CreateAbsPos);
        TurnDir(Stand, AsStored);
        readyIsOver = true;
    }
}
