using System.Numerics;
using static Marrowgate.Client.FieldArmyMgr;

namespace Marrowgate.Client;

// The troop on its way, at the end of which a flag stands.
public sealed partial class FieldArmyItem
{
    const float ClosingSpeed = 200;
    /// <summary>Ways begin in the middle of a cell. From this near the figure veers onto a new one, at this speed, instead of jumping.</summary>
    const float VeerReach = 110, VeerSpeed = 60;

    public readonly List<IFiledItem> cells = [];
    public Node WayDrawTrans = null!;
    public float HaveIngMoveTime;
    /// <summary>It has no way left to walk.</summary>
    public bool AlreadyOver = true;
    /// <summary>For the server it has arrived at <see cref="endPos"/>: it hurries over the rest of its way.</summary>
    public bool isReadyClose;
    public Vector2 endPos;

    float _MoveSpeed = 10;
    /// <summary>How far it still is beside its way.</summary>
    Vector2 aside;
    long shownSeconds = -1;
    Routine? MoveCoroutine;
    Node? flag;

    public override float MoveSpeed { get => isReadyClose ? ClosingSpeed : _MoveSpeed; set => _MoveSpeed = value; }

    // ---- a new way ----

    public void UpdateMove(List<ArmyMoveBaseWayInfo> wayInfos, float HaveingMoveTime)
    {
        Vector2? seenAt = ArmyObj is not null && Node.Active ? NowPos : null;
        DropWay();
        (HaveIngMoveTime, NowWayIndex, AlreadyOver) = (HaveingMoveTime, 0, false);
        ArmyObj?.Destroy();
        ArmyObj = null;
        cells.Clear();
        SetWay(wayInfos);
        if (ways.Count > 0)
        {
            MoveState = March;
            ResetMoveTime((long)HaveingMoveTime);
            if (seenAt - NowPos is { } gap && gap.Length() < VeerReach)
                Node.Position += aside = gap;
            MoveCoroutine = Run(MoveArmy());
        }
        UpdateUI();
    }

    /// <summary>Puts it where it is after so many seconds on its way; at the end, when they are more than the way takes.</summary>
    public void ResetMoveTime(long HaveingMoveTime)
    {
        if (ways.Count == 0)
            return;
        Place(WalkTo(HaveingMoveTime * MoveSpeed));
        Turn();
        UpdateWaysDraw();
    }

    // ---- walking ----

    /// <summary>In every frame, and without a halt at the corners: it neither trembles nor falls behind the server.</summary>
    public IEnumerator<Wait> MoveArmy()
    {
        do
        {
            yield return Wait.Frame;
            int before = NowWayIndex;
            HaveIngMoveTime += Clock.Passed;
            Place(WalkTo(walked + MoveSpeed * Clock.Passed));
            Veer();
            ShortenLines(before, troops.Post);
            if (NowWayIndex != before)
                Turn();
            ShowTimeLeft();
        }
        while (walked < NowWayLen);
        Arrive();
    }

    void Veer()
    {
        float gap = aside.Length(), closed = VeerSpeed * Clock.Frame;
        aside = gap > closed && walked < NowWayLen ? aside * (1 - closed / gap) : Vector2.Zero;
        Node.Position += aside;
    }

    void Turn() => SetDirAndState(NowDir = ways[NowWayIndex].IntDir, March);

    /// <summary>Moves the figure and the troop's record.</summary>
    public void Place(Vector2 pos) => troops.Post = Node.Position = pos;

    void ShowTimeLeft()
    {
        long seconds = SecondsLeft;
        TimeTickBack.Active = seconds > 0 && troops.TroopsState is TroopState.Marching or TroopState.Fleeing;
        if (seconds != shownSeconds)
            TimeTickText.Content = Function.Instance.GetTimeTick(shownSeconds = seconds);
    }

    // ---- the end of a way ----

    void Arrive()
    {
        if (isReadyClose && troops.TroopsState is TroopState.Home or TroopState.Stationed)
            Place(endPos);
        Halt();
        SetDirAndState(troops.TroopsState == TroopState.Home ? FieldV2Dirtion.IntDirRightBottom : NowDir, Stand);
        NewFieldBuildPanel.instance?.OnArrive(this);
    }

    /// <summary>It stands where it is.</summary>
    public void EndMoves()
    {
        Halt();
        FieldArmyMgr.Instance.PlayNativeAction(ArmyObj, NowDir, Stand, AsStored);
    }

    /// <summary>The server has put it somewhere else.</summary>
    public void StopMove()
    {
        if (MoveState == March && troops.TroopsState != TroopState.Home)
            UpdateTroopDragon(Stand);
        Halt();
        NewFieldBuildPanel.instance?.ReSetTroopShowHidden();
    }

    /// <summary>Takes it off the map, way and all.</summary>
    public new void Hidden()
    {
        Halt();
        Node.Active = false;
    }

    void Halt()
    {
        DropWay();
        (AlreadyOver, MoveState) = (true, Stand);
        UpdateUI();
    }

    void DropWay()
    {
        MoveCoroutine?.Stop();
        (isReadyClose, aside) = (false, Vector2.Zero);
        SetWay([]);
        UpdateWaysDraw();
    }

    public void SynceMove(Vector2 pos, int wayIndex, int state)
    {
        foreach (var (index, line) in drawWaysDic)
            line.Node.Active &= index >= wayIndex;
        if (wayIndex >= 0 && wayIndex < ways.Count)
            walked = ways.Take(wayIndex).Sum(way => way.WayLen) + Vector2.Distance(ways[wayIndex].StartPos, pos);
        Place(pos);
        troops.TroopsState = state;
    }

    // ---- on the ground ----

    public void UpdateWaysDraw()
    {
        DrawLines(WayDrawTrans, troops.TroopsNum, troops.Post);
        UpdateTargetFlag();
    }

    public void UpdateTargetFlag()
    {
        flag?.Destroy();
        flag = null;
        if (ways.Count == 0)
            return;
        flag = Node.Parent!.Parent!.Need("MoveTarget/TargetFlag").Row($"flag_{troops.TroopsNum}");
        flag.Position = ways[^1].EndPos;
    }

    public void DebugWays() => Note(ways.Select(way => $"{way.StartPos}_{way.EndPos}"), " ", 3);
    public void DebugCells() => Note(cells.Select(cell => $"{cell.AbsPos}"), "_", 5);

    static void Note(IEnumerable<string> items, string between, int inLine) =>
        Log.Note(string.Join('\n', items.Chunk(inLine).Select(line => string.Join(between, line))));
}
