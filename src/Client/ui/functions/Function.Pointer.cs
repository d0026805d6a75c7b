namespace Marrowgate.Client;

// Which of several objects under the pointer lies in front.
public sealed partial class Function
{
    /// <summary>Whether this object is the one that catches the pointer.</summary>
    public bool UIEventIsActive(Pointer eventData, Node ReciveObj) => eventData.Over == ReciveObj;

    /// <summary>Hands an event on to everything that lies under the object that caught it.</summary>
    public void PassEvent<T>(Pointer data, Action<T> function) where T : class
    {
        foreach (var handler in Stage.Current.Root.GetAll<T>().ToList())
            if (handler is Component { Enabled: true } component && component.Node != data.Over && component.Node.Visible
                && component.Node.Contains(data.Position))
                function(handler);
    }

    /// <summary>Sorts what lies side by side from the front to the back, and parents before what they hold.</summary>
    public int CompareToRaycastResultDepth(Node? t1, Node? t2)
    {
        if (t1 == null || t2 == null)
            return 0;
        List<Node> p1 = GetPaths(t1!), p2 = GetPaths(t2!);
        if (!ListContains(p1, p2, out int i1, out int i2))
            return p2[^1].Index.CompareTo(p1[^1].Index);
        if (i1 == 0 || i2 == 0)
            return i1.CompareTo(i2);
        return p2[i2 - 1].Index.CompareTo(p1[i1 - 1].Index);
    }

    /// <summary>The object and all above it.</summary>
    public List<Node> GetPaths(Node tf)
    {
        var way = new List<Node>();
        for (Node? node = tf; node is not null; node = node.Parent)
            way.Add(node);
        return way;
    }

    /// <summary>The first element of one list that the other holds, too.</summary>
    public bool ListContains<T>(List<T>? t1, List<T>? t2, out int index1, out int index2)
    {
        index1 = index2 = -1;
        for (int i = 0; t1 is not null && t2 is not null && i < t1.Count; i++)
        {
            index2 = t2.IndexOf(t1[i]);
            if (index2 < 0)
                continue;
            index1 = i;
            return true;
        }
        return false;
    }
}
