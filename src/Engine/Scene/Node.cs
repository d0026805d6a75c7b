namespace Marrowgate.Engine;

/// <summary>An object of the scene with its place: what the game calls scene object, transform or rectangle is this one class.</summary>
public sealed partial class Node : Mortal
{
    static readonly Node[] None = [];

    Node[] children = None;     // replaced, never changed: a loop over it survives destruction
    bool active = true;

    public Node(string name = "Node", Node? parent = null)
    {
        Name = name;
        if (parent is not null) MoveTo(parent);
    }

    public string Name { get; set; }
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    /// <summary>The skin that this object came from, for messages about missing parts.</summary>
    public string? Origin { get; set; }

    /// <summary>Its own flag; see <see cref="Visible"/> for the whole way up.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !Alive) return;
            active = value;
            ParentArrangementChanged();
            Changes.Order();
            if (!value) TellHidden();
        }
    }

    public bool Visible
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (!node.active) return false;
            return Alive;
        }
    }

    // ---- look-up ----

    /// <summary>"A/B": hidden ones too, the first match in child order, null when missing.</summary>
    public Node? Find(string path) => Find(path.AsSpan());

    Node? Find(ReadOnlySpan<char> path)
    {
        if (path.IsEmpty) return this;
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (!name.SequenceEqual(child.Name)) continue;
            if (slash < 0) return child;
            return child.Find(path[(slash + 1)..]);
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
        get => Parent is null ? 0 : Array.IndexOf(Parent.children, this);
        set
        {
            if (Parent is null) return;
            var others = Parent.children.Where(c => !ReferenceEquals(c, this)).ToList();
            others.Insert(Math.Clamp(value, 0, others.Count), this);
            if (others.SequenceEqual(Parent.children)) return;
            Parent.children = [.. others];
            Parent.ArrangementChanged();
            Changes.Order();
        }
    }

    /// <summary>Puts it last below another parent; keepPlace: it stays where it is on the screen.</summary>
    public void MoveTo(Node parent, bool keepPlace = false)
    {
        if (!Alive || !parent.Alive) return;
        for (var up = parent; up is not null; up = up.Parent)
            if (ReferenceEquals(up, this)) throw new InvalidOperationException($"{Name} can't move into itself");
        if (ReferenceEquals(parent, Parent)) { Index = int.MaxValue; return; }

        var place = keepPlace ? Scenery : default;
        Parent?.Forget(this);
        Parent = parent;
        parent.children = [.. parent.children, this];
        parent.ArrangementChanged();
        PlaceChanged();
        if (keepPlace) Scenery = place;
        Changes.Order();
    }

    void Forget(Node child)
    {
        children = [.. children.Where(c => !ReferenceEquals(c, child))];
        ArrangementChanged();
    }

    /// <summary>The whole subtree with components and their values. It is called name + "(Clone)" until renamed.</summary>
    public Node Copy(Node parent)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(copies);
        copy.Name = Name + "(Clone)";
        foreach (var (from, to) in copies)
            if (to is Component component) component.TakeValues((Component)from, copies);
        copy.MoveTo(parent);
        copy.Wake();
        return copy;
    }

    Node CopyTree(Dictionary<object, object> copies)
    {
        var copy = new Node(Name) { active = active, Origin = Origin };
        copies[this] = copy;
        copy.TakePlace(this);
        foreach (var component in components) copies[component] = copy.Attach(component.Blank());
        foreach (var child in children)
        {
            var below = child.CopyTree(copies);
            below.Parent = copy;
            copy.children = [.. copy.children, below];
        }
        return copy;
    }

    /// <summary>List rows: copies this hidden template beside itself (last, or at an index) and shows the copy.</summary>
    public Node Row(string? name = null, int index = int.MaxValue)
    {
        if (Parent is null) throw new InvalidOperationException($"{Where}: a template needs a parent");
        var row = Copy(Parent);
        if (name is not null) row.Name = name;
        if (index != int.MaxValue) row.Index = index;
        row.Active = true;
        return row;
    }

    // ---- the end ----

    /// <summary>It leaves its parent at once; whoever still holds it or its components then holds nothing.</summary>
    public void Destroy(float after = 0)
    {
        if (!Alive) return;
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
        foreach (var child in children)
            if (child.active) child.Destroy();
    }

    void End()
    {
        if (!Alive) return;
        foreach (var component in components) component.End();
        foreach (var child in children) child.End();
        components = NoComponents;
        children = None;
        Alive = false;
    }

    void TellHidden()
    {
        foreach (var component in components) component.Hidden();
        foreach (var child in children)
            if (child.active) child.TellHidden();
    }

    public override string ToString() => Name;
}

/// <summary>Code asked for a part that a skin must have.</summary>
public sealed class MissingPartException(string message) : Exception(message);
