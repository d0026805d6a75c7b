using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The bounds of a row that is dragged: its x stays between -MinVal and MaxVal.</summary>
public readonly record struct DragSizeInfo(float MaxVal, float MinVal, float MaxX, float MinX);

/// <summary>How one row glides.</summary>
public sealed class DragScrollInfo
{
    /// <summary>Seconds in which a row that has run too far comes back.</summary>
    public const float EndBackTime = 0.7f;

    public Routine? ScrollCor, SizeCheckCor;
    /// <summary>Units per frame on release.</summary>
    public float StartSpeed;
    /// <summary>Seconds in which that falls to 0.</summary>
    public float EndTime = 1.5f;
    public DragSizeInfo SizeInfo;
    public Node Content = null!;
    public Vector2 NativeSize;
    public Drag dg = null!;
    public bool isEnd;

    public float CutSpeed => StartSpeed / EndTime;
    public Vector2 NowSize => Content == null ? Vector2.Zero : Content!.Size;
    public void ResetSizeInfo() { if (dg != null) SizeInfo = dg!.GetSizeInfo(); }

    internal float X { get => Content.Position.X; set => Content.Position = Content.Position with { X = value }; }
    internal float Left => -SizeInfo.MinVal;
    internal float Right => SizeInfo.MaxVal;
    /// <summary>It is gone, or its card has left the row.</summary>
    internal bool IsHeld => Content == null || dg == null || dg!.IsJustDrag;
}

// A row of cards that was flicked glides on, slows down and stops at its bounds; one released beyond them springs back.
public sealed partial class GameMgr
{
    readonly List<DragScrollInfo> ScrollCors = [];

    public void OnScroll(float StartSpeed, float EndTime, DragSizeInfo dragSizeInfo, Drag? drag)
    {
        if (drag == null || drag!.Node.Parent is not { } content || drag.IsJustDrag)
            return;
        var info = ScrollCors.Find(s => s.Content == content);
        bool isNew = info is null;
        if (info is null)
            ScrollCors.Add(info = new() { Content = content, NativeSize = content.Size });

        (info.dg, info.StartSpeed, info.EndTime, info.SizeInfo, info.isEnd) = (drag, StartSpeed, EndTime, dragSizeInfo, false);
        info.ScrollCor?.Stop();
        info.ScrollCor = Run(Glide(info));
        if (isNew)
            info.SizeCheckCor = Run(WatchSize(info));
    }

    /// <summary>A finger went down on any card of the row.</summary>
    public void StopScroll(Drag? drag)
    {
        if (drag != null && ScrollCors.Find(s => s.Content == drag!.Node.Parent) is { } info)
            info.isEnd = true;
    }

    static IEnumerator<Wait> Glide(DragScrollInfo info)
    {
        float speed = info.StartSpeed, slowest = Math.Abs(speed);
        while (slowest > 1 && !info.isEnd && !info.IsHeld && info.X > info.Left && info.X < info.Right)
        {
            info.X = Math.Clamp(info.X + speed, info.Left, info.Right);
            if (info.X == info.Left || info.X == info.Right)
                break;
            yield return Wait.EndOfFrame;
            speed -= info.CutSpeed * Clock.Frame;
            if (Math.Abs(speed) >= slowest)
                break;
            slowest = Math.Abs(speed);
        }
        yield return Wait.For(SpringBack(info, () => info.isEnd));
        info.isEnd = true;
        info.ScrollCor = null;
    }

    static IEnumerator<Wait> SpringBack(DragScrollInfo info, Func<bool> ended)
    {
        if (info.IsHeld)
            yield break;
        float bound = Math.Clamp(info.X, info.Left, info.Right), way = Math.Abs(info.X - bound);
        float speed = 2 * way / (DragScrollInfo.EndBackTime * DragScrollInfo.EndBackTime);
        while (!info.IsHeld && !ended() && info.X != bound)
        {
            float step = Math.Max(0, speed * Clock.Frame);
            info.X = info.X < bound ? Math.Min(bound, info.X + step) : Math.Max(bound, info.X - step);
            speed -= 2 * way / DragScrollInfo.EndBackTime * Clock.Frame;
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>Cards come and go while the row rests: it must not end up beyond its new bounds.</summary>
    IEnumerator<Wait> WatchSize(DragScrollInfo info)
    {
        while (!info.IsHeld)
        {
            if (info.dg.Node.Parent is { } parent)
                info.Content = parent;
            yield return Wait.EndOfFrame;
            if (info.Content == null || info.NowSize == info.NativeSize)
                continue;
            info.ResetSizeInfo();
            yield return Wait.For(SpringBack(info, () => false));
            info.NativeSize = info.NowSize;
        }
        ScrollCors.Remove(info);
    }
}
