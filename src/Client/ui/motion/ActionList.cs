/*
 * Runs several actions under one clock, either in turn or together. The list's own Next counts
 * time and fires its callbacks, and only while it is running does it step its members, which
 * therefore start a step behind it. When the list's time is up, OnEnd finishes the members that
 * should reach their goal last.
 */
namespace Marrowgate.Client;

/// <summary>Several actions as one.</summary>
public abstract class ActionList : ActionBase
{
    protected readonly List<ActionBase> actions = [];

    public ActionBase Item(int index) => actions[index];
    public int ActionsCount => actions.Count;
    public override bool BindIsDestry => actions.Exists(a => a.BindIsDestry);

    /// <summary>Nothing joins once it runs.</summary>
    protected void Add(ActionBase? action)
    {
        if (action is not null && doTime == 0)
            actions.Add(action);
    }

    public override void ReadyRun()
    {
        base.ReadyRun();
        // Members keep their own clocks and ended flags; without this, a second run would pass
        // over those that ended in the first.
        actions.ForEach(a => a.ReadyRun());
    }

    protected static float Whole(ActionBase action) => action.WaitTime + action.ActionTime;

    protected static void End(ActionBase? action)
    {
        // Skips a member that ended by itself, so its OnEndCall doesn't come twice.
        if (action is { isEnded: false })
            action.OnEnd();
    }
}

/// <summary>One after another.</summary>
public sealed class ActionsSequence : ActionList
{
    public ActionsSequence(params ActionBase?[] abs) => Array.ForEach(abs, Add);

    public override ActionType actionType => ActionType.Sequence;
    public override float ActionTime => actions.Sum(Whole);

    public ActionsSequence Append(ActionBase? action)
    {
        Add(action);
        return this;
    }

    /// <summary>Each hand-over takes a frame, so the last member is usually still under way.</summary>
    public override void OnEnd()
    {
        base.OnEnd();
        // With one member of 1 second and frames of 0.25, the list ends when that member has
        // counted 0.75. The list's OnEndCall comes before the member's.
        End(actions.LastOrDefault());
    }

    public override void Next(float delTime)
    {
        base.Next(delTime);
        if (isRuning)
            actions.Find(a => !a.isEnded)?.Next(delTime);
    }
}

/// <summary>Side by side.</summary>
public sealed class ActionMeanwhile : ActionList
{
    /// <summary>Those that take longest, as they were when they joined.</summary>
    readonly List<ActionBase> EndActions = [];

    public ActionMeanwhile(params ActionBase?[] abs) => Array.ForEach(abs, a => Append(a));

    public override ActionType actionType => ActionType.Meanwhile;
    public override float ActionTime => EndActions.Count == 0 ? 0 : Whole(EndActions[0]);

    public ActionMeanwhile Append(ActionBase? action)
    {
        // The same test as in Add, or EndActions could take an action that Add refuses.
        if (action is null || doTime != 0)
            return this;
        Add(action);
        // Lengths of 1, 2, 2 and 1.5 leave both 2s in EndActions. Set a delay before joining, as
        // this isn't worked out again.
        if (Whole(action) > ActionTime)
            EndActions.Clear();
        if (EndActions.Count == 0 || Whole(action) == ActionTime)
            EndActions.Add(action);
        return this;
    }

    public override void OnEnd()
    {
        base.OnEnd();
        EndActions.ForEach(End);
    }

    public override void Next(float delTime)
    {
        base.Next(delTime);
        if (!isRuning)
            return;
        foreach (var action in actions)
            if (!action.isEnded)
                action.Next(delTime);
    }
}
