using System.Numerics;

namespace Marrowgate.Client;

public enum SimpleActionType { MoveAction = 1 }

/// <summary>Stop holds a running order until it is Running again; any other state ends it without its callback.</summary>
public enum ActionState { Running, Stop, End, Wait }

/// <summary>An order for <see cref="SimpleAction"/>.</summary>
public class BaseActionMsg(SimpleActionType actionType, Node gameTrans)
{
    public delegate void ActionHandle();

    public ActionHandle? OnEndFun;
    public ActionState actionState = ActionState.Wait;
    /// <summary>Seconds before it begins.</summary>
    public float waitTime;

    public SimpleActionType actionType { get; } = actionType;
    public Node gameTrans { get; } = gameTrans;
}

/// <summary>In a straight line from where the object stands now.</summary>
public sealed class MoveAction(Node gameTrans, Vector2 endPos, float time) : BaseActionMsg(SimpleActionType.MoveAction, gameTrans)
{
    public Vector2 startPos { get; } = gameTrans.Position;
    public Vector2 endPos { get; } = endPos;
    public float moveTime { get; } = time;
    public Vector2 speed => (endPos - startPos) / moveTime;
}

/// <summary>Moves objects at a steady speed, and nothing else. Screens use <see cref="ActionMgr"/>.</summary>
public sealed class SimpleAction : SingleKeldFile<SimpleAction>
{
    public static MoveAction MoveTo(Node gameTrans, Vector2 endPos, float moveTime) => new(gameTrans, endPos, moveTime);
    public static MoveAction MoveBy(Node gameTrans, Vector2 speed, float moveTime) => new(gameTrans, gameTrans.Position + speed * moveTime, moveTime);

    public static void RunAction(BaseActionMsg baseAction) => Instance.Run(ActionRun(baseAction));

    static IEnumerator<Wait> ActionRun(BaseActionMsg actionMsg)
    {
        if (actionMsg.waitTime != 0)
            yield return Wait.Seconds(actionMsg.waitTime);
        actionMsg.actionState = ActionState.Running;
        yield return Wait.Frame;
        for (float elapsed = 0; actionMsg is { gameTrans.Alive: true, actionState: ActionState.Running or ActionState.Stop };)
        {
            if (actionMsg is MoveAction { actionState: ActionState.Running } move)
            {
                if (elapsed >= move.moveTime)
                {
                    Arrive(move);
                    yield break;
                }
                move.gameTrans.Position += move.speed * Clock.Frame;
                elapsed += Clock.Frame;
            }
            yield return Wait.Frame;
        }
    }

    static void Arrive(MoveAction move)
    {
        move.actionState = ActionState.End;
        move.gameTrans.Position = move.endPos;
        move.OnEndFun?.Invoke();
    }
}
