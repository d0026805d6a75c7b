namespace Marrowgate.Engine;

public sealed partial class Node
{
    static readonly Component[] NoComponents = [];
    Component[] components = NoComponents;      // replaced, never changed

    public IReadOnlyList<Component> Components => components;
    /// <summary>The same, without the cost of going through an interface.</summary>
    internal ReadOnlySpan<Component> Parts => components;

    /// <summary>Its creation hook has run when this returns, also on a hidden object.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>For classes that are only known by name.</summary>
    public Component Add(Component component)
    {
        if (!Alive)
            throw new InvalidOperationException($"{Name} is destroyed");
        Attach(component);
        component.Wake();
        Changes.Order();
        return component;
    }

    /// <summary>Without waking it: what belongs to a template sleeps.</summary>
    internal Component Attach(Component component)
    {
        component.Node = this;
        components = [.. components, component];
        return component;
    }

    /// <summary>The same, but drawn behind another one.</summary>
    internal void AttachBehind(Component component, Component other)
    {
        int at = Array.FindIndex(components, c => ReferenceEquals(c, other));
        component.Node = this;
        components = [.. components[..at], component, .. components[at..]];
    }

    internal void Detach(Component component) =>
        components = [.. components.Where(c => !ReferenceEquals(c, component))];

    /// <summary>The first of its kind, past the frames and captions that a skin has put behind it.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && component is not Graphic { Decor: true })
                return found;
        return null;
    }

    /// <summary>From this object upwards.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>On this object and below, hidden ones and captions too, in drawing order.</summary>
    public IEnumerable<T> GetAll<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                yield return found;
        foreach (var child in Children)
            foreach (var below in child.GetAll<T>())
                yield return below;
    }
}
