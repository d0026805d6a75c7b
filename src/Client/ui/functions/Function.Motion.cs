using System.Numerics;

namespace Marrowgate.Client;

// Moves that arrive on time, and looks of whole subtrees.
public sealed partial class Function
{
    /// <summary>Starts and ends gently, from 0 to 1.</summary>
    public float Fade(float pesent)
    {
        double p = pesent;
        return (float)(p * p * p * (p * (p * 6 - 15) + 10));
    }

    /// <summary>From rest: the acceleration that covers a way in a time, and the speed on arrival.</summary>
    public void GetAddSpeedMoveInfo(float wayLen, float arriveTime, out float Speed, out float AddSpeed)
    {
        AddSpeed = 2 * wayLen / (arriveTime * arriveTime);
        Speed = AddSpeed * arriveTime;
    }

    public void GetAddSpeedMoveInfoWithStartSpeed(float wayLen, float arriveTime, float startSpeed, out float endSpeed, out float AddSpeed)
    {
        AddSpeed = wayLen == 0 ? 0 : (2 * wayLen - 2 * arriveTime * startSpeed) / (arriveTime * arriveTime);
        endSpeed = AddSpeed * arriveTime + startSpeed;
    }

    /// <summary>
    /// Moves (actionType 1) or scales (2) an object with constant acceleration, so that it arrives exactly on time. To be run
    /// by the caller.
    /// </summary>
    public IEnumerator<Wait> UIActionTo(Node? rect, float StartSpeed, Vector2 End, float ActionTime, int actionType,
        Action<Node>? CompliteCallBack = null, Action<Node>? StartCallBack = null, Action<Node>? UpdateCallBack = null)
    {
        if (rect == null || ActionTime <= 0 || actionType is not (1 or 2))
            yield break;
        Vector2 Value() => actionType == 1 ? rect!.Anchored : rect!.Scale;
        void Set(Vector2 value)
        {
            if (actionType == 1)
                rect!.Anchored = value;
            else
                rect!.Scale = value;
        }

        StartCallBack?.Invoke(rect!);
        var start = Value();
        GetAddSpeedMoveInfoWithStartSpeed(End.X - start.X, ActionTime, StartSpeed, out _, out float addX);
        GetAddSpeedMoveInfoWithStartSpeed(End.Y - start.Y, ActionTime, StartSpeed, out _, out float addY);
        var velocity = Direction(start, End) * StartSpeed;
        for (float time = 0; time < ActionTime && rect != null; time += Clock.Frame)
        {
            UpdateCallBack?.Invoke(rect!);
            var next = Value() + velocity * Clock.Frame;
            bool passed = Vector2.Dot(Direction(start, next), Direction(End, next)) > 0;
            if (passed)
                break;
            Set(next);
            yield return Wait.EndOfFrame;
            velocity += new Vector2(addX, addY) * Clock.Frame;
        }
        if (rect != null)
            Set(End);
        CompliteCallBack?.Invoke(rect!);
    }

    /// <summary>Of length 1, or 0 for the way from a point to itself.</summary>
    internal static Vector2 Direction(Vector2 from, Vector2 to) => from == to ? Vector2.Zero : Vector2.Normalize(to - from);

    // ---- whole subtrees ----

    /// <summary>Of everything that is drawn below an object; what stands under a figure is left alone.</summary>
    public void SetUIGraphicAlpha(Node? tf, float Alpha)
    {
        byte alpha = (byte)(Math.Clamp(Alpha, 0, 1) * 255 + 0.5f);
        ForGraphics(tf, graphic => graphic.Colour = graphic.Colour with { A = alpha });
    }

    public void SetUIGraphicColor(Node? tf, Colour color) => ForGraphics(tf, graphic => graphic.Colour = color);

    static void ForGraphics(Node? tf, Action<Graphic> change)
    {
        if (tf == null)
            return;
        if (tf!.Get<Graphic>() is { } graphic)
            change(graphic);
        if (tf.Get<Figure>() is not null)
            return;
        foreach (var child in tf.Children)
            ForGraphics(child, change);
    }

    /// <summary>Hides what the builds of kind 1 and 2 don't have.</summary>
    public void PlatformShow(Node obj, int _type) => obj.Active = _type is not (1 or 2);
}
