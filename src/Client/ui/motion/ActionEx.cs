/*
 * Changes a property by adding Speed times the frame's length to Value in each running step, then
 * puts EndState in place when the time is up. ActionBase keeps the clock and decides when OnStart
 * and OnEnd come; ActionEx hooks into both and into Next. A subclass ties Value to its property,
 * packed into a Vector4. The To factories give EndState and the By factories give Speed, and
 * ResetState works out the other.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// Changes one property of one object evenly: to an end value, whatever the distance when it starts, or by so much a second.
/// </summary>
public abstract class ActionEx<T> : ActionBase where T : Mortal
{
    readonly bool isActionTo;
    readonly float _actionTime;
    Vector4 Speed, EndState;

    /// <summary>goal: the end value, or the change in a second. What the property doesn't need of the four numbers is 0.</summary>
    private protected ActionEx(T? target, Vector4 goal, float actionTime, bool isActionTo)
    {
        (Target, _actionTime, this.isActionTo) = (target!, actionTime, isActionTo);
        if (isActionTo)
            EndState = goal;
        else
            Speed = goal;
        // A list may end a member that never started, so EndState has to be known from here on.
        // Value reads Target, which must be set first.
        ResetState();
    }

    private protected T Target { get; }
    private protected abstract Vector4 Value { get; set; }

    public override float ActionTime => _actionTime;
    public override bool BindIsDestry => Target == null;

    void ResetState()
    {
        if (BindIsDestry)
            return;
        // From 20 to 100 in 2 seconds makes a speed of 40; 40 a second for 2 seconds from 20 makes
        // an end of 100. A time of 0 gives no usable speed, but then the step that starts the
        // action also ends it, and EndState alone counts.
        if (isActionTo)
            Speed = (EndState - Value) / _actionTime;
        else
            EndState = Value + Speed * _actionTime;
    }

    public override void OnStart()
    {
        base.OnStart();
        // Comes after OnStartCall, so a start value set there counts, and a later member of a
        // sequence sets out from where the one before it stopped.
        ResetState();
    }

    public override void OnEnd()
    {
        base.OnEnd();
        // Steps alone stop short: from 0 to 100 in 1 second, frames of 0.25 reach 25, 50 and 75,
        // and this sets 100. OnEndCall has run by now and may have removed the target.
        if (!BindIsDestry)
            Value = EndState;
    }

    public override void Next(float delTime)
    {
        base.Next(delTime);
        // False during the delay and in the step that ends the action, so nothing is added on top
        // of EndState.
        if (isRuning && !BindIsDestry)
            Value += Speed * delTime;
    }

    private protected static Vector4 Wide(Vector2 value) => new(value, 0, 0);
    private protected static Vector2 Narrow(Vector4 value) => new(value.X, value.Y);
}

public sealed class ActionMove(Node? tf, Vector2 goal, float time, bool to) : ActionEx<Node>(tf, Wide(goal), time, to)
{
    public override ActionType actionType => ActionType.Move;
    private protected override Vector4 Value { get => Wide(Target.Position); set => Target.Position = Narrow(value); }

    public static ActionMove MoveTo(Node? tf, Vector2 endPos, float actionTime) => new(tf, endPos, actionTime, true);
    public static ActionMove MoveBy(Node? tf, Vector2 speed, float actionTime) => new(tf, speed, actionTime, false);
}

public sealed class ActionScale(Node? tf, Vector2 goal, float time, bool to) : ActionEx<Node>(tf, Wide(goal), time, to)
{
    public override ActionType actionType => ActionType.Scale;
    private protected override Vector4 Value { get => Wide(Target.Scale); set => Target.Scale = Narrow(value); }

    public static ActionScale ScaleTo(Node? tf, Vector2 endScale, float actionTime) => new(tf, endScale, actionTime, true);
    public static ActionScale ScaleBy(Node? tf, Vector2 speed, float actionTime) => new(tf, speed, actionTime, false);
}

/// <summary>In degrees.</summary>
public sealed class ActionRota(Node? tf, float goal, float time, bool to) : ActionEx<Node>(tf, new(goal, 0, 0, 0), time, to)
{
    public override ActionType actionType => ActionType.Rota;
    private protected override Vector4 Value { get => new(Target.Turn, 0, 0, 0); set => Target.Turn = value.X; }

    /// <summary>
    /// Goes by the plain difference, not the shorter way round: if Turn reads 350, an end of 10
    /// turns it back by 340.
    /// </summary>
    public static ActionRota RotaTo(Node? tf, float endTurn, float actionTime) => new(tf, endTurn, actionTime, true);
    public static ActionRota RotaBy(Node? tf, float speed, float actionTime) => new(tf, speed, actionTime, false);
}

public sealed class ActionSize(Node? tf, Vector2 goal, float time, bool to) : ActionEx<Node>(tf, Wide(goal), time, to)
{
    public override ActionType actionType => ActionType.Size;
    private protected override Vector4 Value { get => Wide(Target.Size); set => Target.Size = Narrow(value); }

    public static ActionSize SizeTo(Node? tf, Vector2 endSize, float actionTime) => new(tf, endSize, actionTime, true);
    public static ActionSize SizeBy(Node? tf, Vector2 speed, float actionTime) => new(tf, speed, actionTime, false);
}

/// <summary>Red, green, blue and alpha, from 0 to 1.</summary>
public sealed class ActionColor(Graphic? graphic, Vector4 goal, float time, bool to) : ActionEx<Graphic>(graphic, goal, time, to)
{
    // A colour holds whole steps only; a slow change would get lost in them.
    Vector4 exact;
    Colour? written;

    public override ActionType actionType => ActionType.Color;
    private protected override Vector4 Value
    {
        // A colour that differs from the last one written was changed elsewhere, or never written
        // here, and is read afresh. Otherwise exact carries the fractions: at 0.001 a frame from
        // 0, the first write rounds to 0, the second, at 0.002, to 1.
        get => Target.Colour == written ? exact : Channels(Target.Colour);
        set
        {
            exact = value;
            // The clamp keeps the casts within a byte, while exact may run past 1. The added half
            // turns cutting off into rounding: 0.5 gives 127.5, then 128.
            var steps = Vector4.Clamp(value, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
            written = Target.Colour = new((byte)steps.X, (byte)steps.Y, (byte)steps.Z, (byte)steps.W);
        }
    }

    static Vector4 Channels(Colour c) => new Vector4(c.R, c.G, c.B, c.A) / 255;

    public static ActionColor ColorTo(Graphic? graphic, Colour endColor, float actionTime) => new(graphic, Channels(endColor), actionTime, true);
    public static ActionColor ColorBy(Graphic? graphic, Vector4 speed, float actionTime) => new(graphic, speed, actionTime, false);
}
