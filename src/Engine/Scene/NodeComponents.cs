namespace Marrowgate.Engine;

public sealed partial class Node
{
    static readonly Component[] NoComponents = [];
    Component[] components = NoComponents;      // replaced, never changed

    public IReadOnlyList<Component> Components => components;

    /// <summary>Its creation hook has run when this returns, also on a hidden object.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>For classes that are only known by name.</summary>
    public Component Add(Component component)
    {
        if (!Alive) throw new InvalidOperationException($"{Name} is destroyed");
        Attach(component);
        component.Wake();
        return component;
    }

    Component Attach(Component component)
    {
        component.Node = this;
        components = [.. components, component];
        return component;
    }

    void Wake()
    {
        foreach (var component in components) component.Wake();
        foreach (var child in children) child.Wake();
    }

    internal void Detach(Component component) =>
        components = [.. components.Where(c => !ReferenceEquals(c, component))];

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>From this object upwards.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>On this object and below, hidden ones too, in drawing order.</summary>
    public IEnumerable<T> GetAll<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) yield return found;
        foreach (var child in children)
            foreach (var below in child.GetAll<T>()) yield return below;
    }
}
