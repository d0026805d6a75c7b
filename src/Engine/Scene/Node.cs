namespace Marrowgate.Engine;

/// <summary>An object of the scene with its place: what the game calls scene object, transform or rectangle is this one class.</summary>
public sealed partial class Node : Mortal
{
    bool active = true, shown = true, ending;

    public Node(string name = "Node", Node? parent = null)
    {
        Name = name;
        if (parent is not null)
            MoveTo(parent);
    }

    public string Name { get; set; }
    public Node? Parent { get; private set; }
    public NodeList Children { get; private set; } = NodeList.Empty;
    /// <summary>The skin whose root this object is.</summary>
    public string? Origin { get; set; }

    /// <summary>Its own flag; see <see cref="Visible"/> for the whole way up.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !Alive)
                return;
            active = value;
            ParentArrangementChanged();
            Changes.Order();
            UpdateVisible();
        }
    }

    /// <summary>It and all its parents are active.</summary>
    public bool Visible => shown && Alive;

    void UpdateVisible()
    {
        bool now = active && Parent is not { shown: false };
        if (now == shown)
            return;
        shown = now;
        if (!now)
            foreach (var component in components)
                component.TellHidden();
        foreach (var child in Children)
            child.UpdateVisible();
    }

    // ---- look-up ----

    /// <summary>"A/B": hidden ones too, the first match in child order, null when missing.</summary>
    public Node? Find(string path) => Find(path.AsSpan());

    Node? Find(ReadOnlySpan<char> path)
    {
        if (path.IsEmpty)
            return this;
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in Children)
        {
            if (!name.SequenceEqual(child.Name))
                continue;
            if (slash < 0)
                return child;
            if (child.Find(path[(slash + 1)..]) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Like <see cref="Find(string)"/>, but missing is a fault that names skin and path.</summary>
    public Node Need(string path) =>
        Find(path) ?? throw new MissingPartException($"{Where}: \"{path}\" is missing");

    public T Need<T>(string path) where T : Component =>
        Need(path).Get<T>() ?? throw new MissingPartException($"{Where}: \"{path}\" has no {typeof(T).Name}");

    string Where
    {
        get
        {
            string way = Name;
            var node = this;
            while (node.Origin is null && node.Parent is not null)
            {
                node = node.Parent;
                way = node.Name + "/" + way;
            }
            return node.Origin is null ? way : $"{node.Origin} ({way})";
        }
    }

    // ---- the tree ----

    /// <summary>Its place among its siblings; int.MaxValue puts it last.</summary>
    public int Index
    {
        get => Parent is null ? 0 : Parent.Children.IndexOf(this);
        set
        {
            if (Parent is null)
                return;
            int from = Index, to = Math.Clamp(value, 0, Parent.Children.Count - 1);
            if (from == to)
                return;
            Parent.Children = Parent.Children.Moved(from, to);
            Parent.ArrangementChanged();
            Changes.Order();
        }
    }

    /// <summary>Orders all children at once; equal ones keep their order.</summary>
    public void SortChildren<TKey>(Func<Node, TKey> key)
    {
        Node[] sorted = [.. Children.OrderBy(key)];
        if (sorted.SequenceEqual(Children, ReferenceEqualityComparer.Instance))
            return;
        Children = NodeList.Of(sorted);
        ArrangementChanged();
        Changes.Order();
    }

    /// <summary>Puts it last below another parent; keepPlace: it stays where it is on the screen.</summary>
    public void MoveTo(Node parent, bool keepPlace = false)
    {
        if (!Alive || !parent.Alive)
            return;
        for (var up = parent; up is not null; up = up.Parent)
            if (ReferenceEquals(up, this))
                throw new InvalidOperationException($"{Name} can't move into itself");
        if (ReferenceEquals(parent, Parent))
        {
            Index = int.MaxValue;
            return;
        }

        var place = keepPlace ? Scenery : default;
        Parent?.Forget(this);
        Parent = parent;
        parent.Children = parent.Children.With(this);
        parent.ArrangementChanged();
        PlaceChanged();
        if (keepPlace)
            Scenery = place;
        Changes.Order();
        UpdateVisible();
    }

    void Forget(Node child)
    {
        Children = Children.Without(child);
        ArrangementChanged();
    }

    // ---- the end ----

    /// <summary>It leaves its parent at once; whoever still holds it or its components then holds nothing.</summary>
    public void Destroy(float after = 0)
    {
        if (!Alive || ending)
            return;
        if (after > 0)
        {
            Stage.Current.Later(after, () => Destroy());
            return;
        }
        Parent?.Forget(this);
        Parent = null;
        End();
        Changes.Order();
    }

    /// <summary>All active children; hidden templates stay.</summary>
    public void DestroyRows()
    {
        var all = Children;
        Children = NodeList.Of([.. all.Where(c => !c.active)]);
        if (Children.Count == all.Count)
            return;
        ArrangementChanged();
        foreach (var child in all)
            if (child.active)
            {
                child.Parent = null;
                child.End();
            }
        Changes.Order();
    }

    void End()
    {
        if (ending)
            return;
        ending = true;      // its hooks may want to destroy it once more
        foreach (var component in components)
            component.End();
        foreach (var child in Children)
            child.End();
        components = NoComponents;
        Children = NodeList.Empty;
        Alive = false;
    }

    public override string ToString() => Name;
}

/// <summary>Code asked for a part that a skin must have.</summary>
public sealed class MissingPartException(string message) : Exception(message);
