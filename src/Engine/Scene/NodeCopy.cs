namespace Marrowgate.Engine;

public sealed partial class Node
{
    /// <summary>The whole subtree with components and their values. It is called name + "(Clone)" until renamed.</summary>
    public Node Copy(Node parent)
    {
        var copy = CopyAsleep();
        copy.Name = Name + "(Clone)";
        copy.MoveTo(parent);
        copy.Wake();
        return copy;
    }

    internal bool IsRow { get; private set; }

    /// <summary>List rows: copies this hidden template beside itself (last, or at an index) and shows the copy.</summary>
    public Node Row(string? name = null, int index = int.MaxValue)
    {
        if (Parent is null)
            throw new InvalidOperationException($"{Where}: a template needs a parent");
        var row = Copy(Parent);
        if (name is not null)
            row.Name = name;
        if (index != int.MaxValue)
            row.Index = index;
        row.Active = row.IsRow = true;
        return row;
    }

    /// <summary>A copy that belongs to no scene yet; its components wait for <see cref="Wake"/>.</summary>
    internal Node CopyAsleep()
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(copies, visible: true);
        foreach (var (_, made) in copies)
            if (made is Component component)
                component.TakeValues(copies);
        return copy;
    }

    /// <summary>visible: all above it are active.</summary>
    Node CopyTree(Dictionary<object, object> copies, bool visible)
    {
        var copy = new Node(Name) { active = active, shown = active && visible, Origin = Origin };
        copies[this] = copy;
        copy.TakePlace(this);
        if (components.Length > 0)
        {
            copy.components = new Component[components.Length];
            for (int i = 0; i < components.Length; i++)
                copies[components[i]] = copy.components[i] = components[i].Blank(copy);
        }
        if (Children.Count == 0)
            return copy;
        var below = new Node[Children.Count];
        for (int i = 0; i < below.Length; i++)
        {
            below[i] = Children[i].CopyTree(copies, copy.shown);
            below[i].Parent = copy;
        }
        copy.Children = NodeList.Of(below);
        return copy;
    }

    /// <summary>Runs the creation hooks of everything below, from the front of the tree.</summary>
    internal void Wake()
    {
        foreach (var component in components)
            if (component.Alive)
                component.Wake();
        foreach (var child in Children)
            if (child.Alive)
                child.Wake();
    }
}
