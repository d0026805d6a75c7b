using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// All graphics that can be seen, from back to front. Of a list under a mask only the rows near the mask are looked at, so
/// that long lists cost no more than short ones.
/// </summary>
sealed class DrawOrder
{
    /// <summary>How far a row's parts may stick out of it, in pixels.</summary>
    const int Overhang = 64;

    readonly Dictionary<Graphic, Drawn> known = new(ReferenceEqualityComparer.Instance);
    readonly List<(Node List, int Version, Clip Clip, PixelBox Box)> lists = [];
    /// <summary>Those that wait for the layer in which they are drawn.</summary>
    readonly List<Node> guests = [];
    List<Drawn> last = [];
    Matrix3x2 toPixels;
    PixelBox screen;
    long tree = -1, walk;

    public List<Drawn> All { get; private set; } = [];
    public readonly List<Clip> Clips = [];

    /// <summary>Walks through the scene, if it has changed. What came, went or changed its place among others is told as a change.</summary>
    public void Refresh(Stage stage, in Matrix3x2 map, in PixelBox size, bool newScreen, Patches patches)
    {
        foreach (var clip in Clips)
            clip.Refresh(map, size);
        if (tree == Changes.Tree && !newScreen && !ListsMoved())
            return;
        (tree, toPixels, screen) = (Changes.Tree, map, size);
        walk++;
        Clips.Clear();
        lists.Clear();
        (last, All) = (All, last);
        All.Clear();

        Walk(stage.Root, null);
        foreach (var raised in stage.Raised)
            if (raised.Node.Visible)
                WalkRaised(raised.Node);
        guests.Clear();
        Compare(patches);
    }

    /// <summary>What it has in a layer that stays below comes up with it.</summary>
    void WalkRaised(Node node)
    {
        guests.Clear();
        Walk(node, null, top: true);
        for (int i = 0; i < guests.Count; i++)
            if (!node.Holds(guests[i].DrawnIn))
                Walk(guests[i], null, top: true);
    }

    bool ListsMoved()
    {
        foreach (var (list, version, clip, box) in lists)
            if (VersionOf(list) != version || clip.Box != box)
                return true;
        return false;
    }

    static int VersionOf(Node list)
    {
        _ = list.Shade;     // brings it up to date
        return list.Version;
    }

    void Walk(Node node, Clip? clip, bool top = false)
    {
        if (!node.Active || !top && node.RaisedTo is not null)
            return;
        if (!top && node.DrawnIn is not null)
        {
            guests.Add(node);
            return;
        }
        if (node.IsLayer)
            WalkGuests(node, clip);
        Mask? mask = null;
        foreach (var component in node.Parts)
        {
            if (!component.Enabled)
                continue;
            if (component is Graphic graphic)
                Add(graphic, clip);
            else if (component is Mask found)
                mask = found;
        }
        var children = node.Children;
        if (children.Count == 0)
            return;
        if (mask is not null)
        {
            clip = new(node, clip);
            clip.Refresh(toPixels, screen);
            Clips.Add(clip);
        }
        if (clip is not null && node.Arranger is Arrangement)
            WalkRows(node, clip);
        else
            foreach (var child in children)
                Walk(child, clip);
    }

    void WalkGuests(Node layer, Clip? clip)
    {
        for (int i = 0; i < guests.Count; i++)
            if (ReferenceEquals(guests[i].DrawnIn, layer))
                Walk(guests[i], clip, top: true);
    }

    void WalkRows(Node list, Clip clip)
    {
        lists.Add((list, VersionOf(list), clip, clip.Box));
        foreach (var row in list.Children)
        {
            if (!row.Active)
                continue;
            var (min, max) = row.RootBounds();
            Vector2 a = Vector2.Transform(new(min.X, max.Y), toPixels), b = Vector2.Transform(new(max.X, min.Y), toPixels);
            if (b.X + Overhang > clip.Box.Left && a.X - Overhang < clip.Box.Right && b.Y + Overhang > clip.Box.Top && a.Y - Overhang < clip.Box.Bottom)
                Walk(row, clip);
        }
    }

    void Add(Graphic graphic, Clip? clip)
    {
        if (!known.TryGetValue(graphic, out var drawn))
            known[graphic] = drawn = new(graphic) { Place = -1 };
        (drawn.Clip, drawn.Walk) = (clip, walk);
        All.Add(drawn);
    }

    void Compare(Patches patches)
    {
        foreach (var drawn in last)
        {
            if (drawn.Walk == walk)
                continue;
            patches.Change(drawn.Seen);
            known.Remove(drawn.Graphic);
        }
        // Places still are those of the last walk: whoever stands behind one that he stood in front of has moved.
        int highest = -1;
        for (int i = 0; i < All.Count; i++)
        {
            if (All[i].Place >= 0 && All[i].Place < highest)
                patches.Change(All[i].Seen);
            highest = Math.Max(highest, All[i].Place);
            All[i].Place = i;
        }
        last.Clear();
    }
}
