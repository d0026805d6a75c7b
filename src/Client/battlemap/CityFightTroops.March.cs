using System.Numerics;
using static Marrowgate.Client.FieldArmyMgr;
using State = Marrowgate.Shared.TroopState;

namespace Marrowgate.Client;

/// <summary>The server's word on where a march ends, and in which state. While it is active the troop hurries there.</summary>
public struct MoveEndInfo
{
    public delegate void SmoothCallBack(int endState, Vector2 endPos, TroopsMoveKey key);

    public Vector2 EndPost;
    public int EndState, SmoothScale;
    public bool IsActive;
    public SmoothCallBack? EndCallBack, StartCallBack;
}

public readonly record struct TroopStaterInfo(bool IsSmoothIng)
{
    public bool IsCanFightMove => !IsSmoothIng;
}

// The troop on its way, and how it hurries when the server is ahead of it.
public sealed partial class CityFightTroops
{
    public int NowDir = 1, MoveState = Stand;
    /// <summary>Without the haste of a correction.</summary>
    public float moveSpeed = 1;
    /// <summary>Where it came onto the map.</summary>
    public Vector2 StartPos;
    /// <summary>The troop that it follows: its way is drawn as far as that one has got.</summary>
    public CityFightTroops? TracketTarget;
    public Action<CityFightTroops>? ArriveCallBack;
    public bool IsNeadSmooth;
    public MoveEndInfo SmoothInfo;

    Text? TimeTickText;
    long shownSeconds;
    /// <summary>Where its march has ended before the server said so.</summary>
    Vector2? goal;

    public override float MoveSpeed { get => IsNeadSmooth && SmoothInfo.IsActive ? moveSpeed * SmoothInfo.SmoothScale : moveSpeed; set => moveSpeed = value; }
    public float HaveIngMoveTime => walked / MoveSpeed;
    public TroopStaterInfo StaterInfo => new(SmoothInfo.IsActive);
    /// <summary>It is where the server has it, so a fight can be shown.</summary>
    public bool ReadyOver => !SmoothInfo.IsActive;

    public void OpenSmooth(MoveEndInfo.SmoothCallBack? startCallBack, MoveEndInfo.SmoothCallBack? endCallBack, int TimeScale) =>
        (IsNeadSmooth, SmoothInfo.StartCallBack, SmoothInfo.EndCallBack, SmoothInfo.SmoothScale) = (true, startCallBack, endCallBack, TimeScale);

    // ---- what the server says ----

    /// <summary>A troop that already walks on a piece of the new way goes on from where it is seen.</summary>
    public void UpdateMove(List<ArmyMoveBaseWayInfo> cells, float moveTime, Vector2 ServerNowPos)
    {
        SmoothInfo.IsActive = false;
        int piece = IsNeadSmooth && ways.Count > 0 ? cells.FindIndex(way => way.IntDir == ways[NowWayIndex].IntDir && way.IsInWay(Pos)) : -1;
        SetWay(cells);
        if (piece >= 0)
            Pos = WalkTo(cells.Take(piece).Sum(way => way.WayLen) + Vector2.Distance(cells[piece].StartPos, Pos));
        else if (ways.Count > 0)
            ResetRealPos(moveTime);
        else
            Halt(ServerNowPos);
        UpdateDrawWays();
    }

    /// <summary>Puts it where it is after so many seconds on its way; at the end, when they are more than the way takes.</summary>
    public void ResetRealPos(float moveTime) => Pos = WalkTo(moveTime * MoveSpeed);

    public void UpdateStatePos(int state, float moveTime)
    {
        TroopState = state;
        if (ways.Count > 0)
            ResetRealPos(moveTime);
    }

    public void UpdateSmoothInfo(Vector2 EndPos, int EndState)
    {
        int last = MoveState == March ? ways.FindIndex(way => way.IsInWay(EndPos)) : -1;
        if (last >= 0)
        {
            ways[last].EndPos = EndPos;
            SetWay(ways[..(last + 1)]);
            Pos = WalkTo(walked);
            UpdateDrawWays();
            (SmoothInfo.EndPost, SmoothInfo.EndState, SmoothInfo.IsActive) = (EndPos, EndState, true);
            SmoothInfo.StartCallBack?.Invoke(EndState, EndPos, moveKey);
        }
        else if (!SmoothInfo.IsActive)
        {
            TroopState = EndState;
            Halt(EndPos);
            ArriveCallBack?.Invoke(this);
        }
    }

    /// <summary>It is there at once, and marches on.</summary>
    public void Correct(Vector2 pos)
    {
        Pos = pos;
        if (ways.Count == 0 && goal is { } end && end != pos)
            SetWay([new() { StartPos = pos, EndPos = end, IntDir = FieldV2Dirtion.GetNearDirInt(end - pos) }]);
        GoOnFrom(pos);
        UpdateDrawWays();
    }

    /// <summary>It stands there at once, and has no way any more.</summary>
    public void Halt(Vector2 pos)
    {
        (Pos, SmoothInfo.IsActive, NowWayIndex, walked, goal) = (pos, false, 0, 0, null);
        SetWay([]);
        DropLines();
        ShowTimeLeft();
        SetDirAndState(NowDir, Stand);
    }

    // ---- walking ----

    /// <summary>In every frame, and without a halt at the corners: it neither trembles nor falls behind the server.</summary>
    public void Next(float deltTime)
    {
        if (TryDestroy)
            return;
        if (ways.Count == 0)
        {
            if (MoveState == Strike)
                SetDirAndState(NowDir, Stand);
            return;
        }
        int before = NowWayIndex;
        Pos = WalkTo(walked + MoveSpeed * deltTime);
        if (walked >= NowWayLen)
        {
            Arrive();
            return;
        }
        SetDirAndState(ways[NowWayIndex].IntDir, March);
        ShortenLines(before, Pos);
        PointAtQuarry();
        ShowTimeLeft();
    }

    void Arrive()
    {
        var end = SmoothInfo;
        Halt(Pos);
        if (!end.IsActive)
            goal = Pos;
        else if (TroopState == State.Marching)
            TroopState = end.EndState;
        ArriveCallBack?.Invoke(this);
        if (end.IsActive)
            end.EndCallBack?.Invoke(end.EndState, end.EndPost, moveKey);
    }

    /// <summary>Each direction has a formation of its own; a single soldier only turns.</summary>
    public void SetDirAndState(int dir, int state)
    {
        if (dir == NowDir && state == MoveState)
            return;
        bool formsAnew = dir != NowDir && !IsSimpleMode;
        (NowDir, MoveState) = (dir, state);
        if (formsAnew)
            ReLoadArmyObj();
        else
            FieldArmyMgr.Instance.PlayNativeAction(armyObj, dir, state, AsStored);
    }

    void ShowTimeLeft()
    {
        long seconds = SecondsLeft;
        if (seconds == shownSeconds || TimeTickText is null)
            return;
        TimeTickText.Content = Function.Instance.GetTimeTick(shownSeconds = seconds);
        TimeTickText.Node.Parent!.Active = seconds > 0;
    }

    // ---- on the ground ----

    public void UpdateDrawWays() => DrawLines(Map.WaysSlib.Need("Lines"), TroopNum, Pos);

    void PointAtQuarry()
    {
        if (TracketTarget is { Alive: true } target && drawWaysDic.GetValueOrDefault(ways.Count - 1) is { } last
            && new ArmyMoveBaseWayInfo { StartPos = last.startPos, EndPos = target.Pos }.IsInWay(last.endPos))
            last.endPos = target.Pos;
    }
}
