/*
 * Drives an action from a routine of its own, which waits, checks that the target still exists and
 * then takes one step. RunAction resets the action and hands back the handle that StopAction
 * needs. The factories only build actions; nothing changes until one is run, alone or as a member
 * of a list that is.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Makes and runs actions: one step a frame until they end or their object is gone.</summary>
public sealed class ActionMgr : Component
{
    public static ActionMgr instance = null!;

    protected override void Created() => instance = this;

    public Routine? RunAction(ActionBase? action)
    {
        if (action is null)
            return null;
        // Clears the clock and flags, so a finished action can be run again. Don't run one that is
        // still under way, or two routines would step the same clock.
        action.ReadyRun();
        return Run(RunActionIE(action));
    }

    /// <summary>Leaves everything as it is; nobody is told.</summary>
    public void StopAction(Routine? handle) => handle?.Stop();

    static IEnumerator<Wait> RunActionIE(ActionBase action)
    {
        while (!action.isEnded)
        {
            yield return Wait.EndOfFrame;
            // Checked after the wait, as the target may go during it. OnEnd is not called then.
            if (action.BindIsDestry)
                yield break;
            Step(action);
        }
    }

    static void Step(ActionBase action)
    {
        // Stands in its own method because C# allows no yield inside a try with a catch. After an
        // error the routine goes on; OnStart and OnEnd set their flags before calling back, so a
        // callback that throws there isn't repeated.
        try
        {
            action.Next(Clock.Frame);
            // Lists call Next on their members directly, so this reaches only the UpdateFrameCall
            // of the action given to RunAction.
            if (action.isRuning)
                action.UpdateFrameCall?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error("An action", error);
        }
    }

    public static ActionMove MoveTo(Node? tf, Vector2 endPos, float actionTime) => ActionMove.MoveTo(tf, endPos, actionTime);
    public static ActionMove MoveBy(Node? tf, Vector2 speed, float actionTime) => ActionMove.MoveBy(tf, speed, actionTime);
    public static ActionScale ScaleTo(Node? tf, Vector2 endScale, float actionTime) => ActionScale.ScaleTo(tf, endScale, actionTime);
    public static ActionScale ScaleBy(Node? tf, Vector2 speed, float actionTime) => ActionScale.ScaleBy(tf, speed, actionTime);
    public static ActionRota RotaTo(Node? tf, float endTurn, float actionTime) => ActionRota.RotaTo(tf, endTurn, actionTime);
    public static ActionRota RotaBy(Node? tf, float speed, float actionTime) => ActionRota.RotaBy(tf, speed, actionTime);
    public static ActionSize SizeTo(Node? tf, Vector2 endSize, float actionTime) => ActionSize.SizeTo(tf, endSize, actionTime);
    public static ActionSize SizeBy(Node? tf, Vector2 speed, float actionTime) => ActionSize.SizeBy(tf, speed, actionTime);
    public static ActionColor ColorTo(Graphic? graphic, Colour endColor, float actionTime) => ActionColor.ColorTo(graphic, endColor, actionTime);
    public static ActionsSequence Sequence(params ActionBase?[] abs) => new(abs);
    public static ActionMeanwhile MeanWhile(params ActionBase?[] abs) => new(abs);
}
