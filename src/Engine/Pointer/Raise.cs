namespace Marrowgate.Engine;

/// <summary>A subtree that is drawn, and perhaps touched, above all layers.</summary>
sealed record Raise(Node Node, int Order, bool TakesPointer);

public sealed partial class Node
{
    internal Raise? RaisedTo { get; private set; }

    /// <summary>Above all layers, at once; the highest order is in front. Without takesPointer it is touched where it stood.</summary>
    public void Raise(int order, bool takesPointer = true) => Stage.Current.SetRaised(this, RaisedTo = new(this, order, takesPointer));

    public void Lower()
    {
        if (RaisedTo is null)
            return;
        RaisedTo = null;
        Stage.Current.SetRaised(this, null);
    }

    internal Node? DrawnIn { get; private set; }
    /// <summary>Others are drawn in it.</summary>
    internal bool IsLayer { get; private set; }

    /// <summary>For the eye it lies in an object that is drawn later. It keeps its place, and is touched where it stands.</summary>
    public void DrawIn(Node layer)
    {
        (DrawnIn, layer.IsLayer) = (layer, true);
        Changes.Order();
    }

    /// <summary>Off: the pointer passes through it and everything below, as through a card that hangs on the pointer.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>It cuts off what lies below it.</summary>
    internal bool Masks
    {
        get
        {
            foreach (var component in components)
                if ((component.Kind & Component.Kinds.Mask) != 0 && component.Enabled)
                    return true;
            return false;
        }
    }

    /// <summary>The other one is this object or lies below it.</summary>
    public bool Holds(Node? other)
    {
        if (!Alive)
            return false;
        for (; other is not null; other = other.Parent)
            if (ReferenceEquals(other, this))
                return true;
        return false;
    }
}

public sealed partial class Stage
{
    readonly List<Raise> raised = [];

    /// <summary>From back to front.</summary>
    internal IReadOnlyList<Raise> Raised
    {
        get
        {
            raised.RemoveAll(static r => !r.Node.Alive);
            return raised;
        }
    }

    internal void SetRaised(Node node, Raise? to)
    {
        raised.RemoveAll(r => ReferenceEquals(r.Node, node) || !r.Node.Alive);
        if (to is not null)
        {
            int at = raised.FindIndex(r => r.Order > to.Order);
            raised.Insert(at < 0 ? raised.Count : at, to);
        }
        Changes.Order();
    }
}
