/*
 * Runs the hooks of components frame by frame. Join takes in those whose class overrides a hook;
 * StartNewcomers starts them and sorts them into the lists that Step and FixedStep run through.
 * Stage.Update calls FixedStep first, then StartNewcomers, then Step, so a newcomer can step in
 * the frame in which it starts, but gets no fixed step before the next one.
 */
using System.Reflection;

namespace Marrowgate.Engine;

/// <summary>The components that have something to do in frames, in the order in which they were added.</summary>
sealed class Steppers
{
    [Flags] enum Hooks { None = 0, Started = 1, Step = 2, FixedStep = 4 }

    static readonly Dictionary<Type, Hooks> Known = [];

    readonly List<Component> newcomers = [], steps = [], fixedSteps = [];

    public void Join(Component component)
    {
        if (HooksOf(component) != Hooks.None)
            newcomers.Add(component);
    }

    /// <summary>Who is hidden waits for the first frame in which it can be seen.</summary>
    public void StartNewcomers()
    {
        // Those that can't start yet move to the front of the same list: if only B of A, B and C
        // starts, A and C end at 0 and 1 and the rest is cut off.
        int waiting = 0;
        for (int i = 0; i < newcomers.Count; i++)       // starting one may bring more
        {
            var component = newcomers[i];
            if (!component.Alive)
                continue;
            if (!component.Start())
            {
                newcomers[waiting++] = component;
                continue;
            }
            var hooks = HooksOf(component);
            if (hooks.HasFlag(Hooks.Step))
                steps.Add(component);
            if (hooks.HasFlag(Hooks.FixedStep))
                fixedSteps.Add(component);
        }
        if (waiting < newcomers.Count)
            newcomers.RemoveRange(waiting, newcomers.Count - waiting);
    }

    public void Step()
    {
        steps.RemoveAll(static c => !c.Alive);
        for (int i = 0; i < steps.Count; i++)
            steps[i].RunStep();
    }

    public void FixedStep()
    {
        fixedSteps.RemoveAll(static c => !c.Alive);
        for (int i = 0; i < fixedSteps.Count; i++)
            fixedSteps[i].RunFixedStep();
    }

    static Hooks HooksOf(Component component)
    {
        var type = component.GetType();
        if (Known.TryGetValue(type, out var hooks))
            return hooks;
        // The flags bear the names of Component's methods; a hook counts when a class below
        // Component overrides it.
        foreach (var hook in new[] { Hooks.Started, Hooks.Step, Hooks.FixedStep })
            if (type.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component))
                hooks |= hook;
        return Known[type] = hooks;
    }
}
