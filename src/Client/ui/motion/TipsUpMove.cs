/*
 * Started sets the height limit and a timer; until the timer sets isMove, FixedStep does nothing,
 * then it lifts the node until it destroys it.
 */
namespace Marrowgate.Client;

/// <summary>A floating tip stands still for a moment, then rises, fades and goes.</summary>
public sealed class TipsUpMove : Component
{
    const float RestTime = 1.2f, LeastSpeed = 0.3f;

    float Speed = 0.5f;
    float DestroyHeight;
    bool isMove;

    /// <summary>It stands still to be read.</summary>
    public bool IsResting => !isMove;

    protected override void Started()
    {
        DestroyHeight = (Stage.Current.Root.Height + Node.Height) * 0.5f;
        After(RestTime, StartMove);
    }

    void StartMove() => isMove = true;

    protected override void FixedStep()
    {
        if (!isMove)
            return;
        float height = Node.Position.Y;
        if (height > DestroyHeight)
        {
            Node.Destroy();
            return;
        }
        // Speed is a share of DestroyHeight per second; it drops from 0.5 to about 0.3 within 0.4
        // seconds.
        if (Speed > LeastSpeed)
            Speed -= 0.5f * Clock.Fixed;
        // Alpha lost per second: slow in the lower half, three times faster above.
        float fading = height <= DestroyHeight * 0.5f ? 0.2f : 0.6f;
        Node.Alpha = Math.Max(0, Node.Alpha - fading * Clock.Fixed);
        Node.Position += new System.Numerics.Vector2(0, DestroyHeight * Clock.Fixed * Speed);
    }
}
