using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Makes the template of one skin. What every element has stands here, what single ones have in Elements.cs.</summary>
sealed partial class SkinBuilder(string path)
{
    /// <summary>Links between parts, set when all of them exist.</summary>
    readonly List<Action> links = [];

    public Node? Build(Tag tag)
    {
        var screen = new Node("Screen") { Size = Stage.LeastSize };
        Add(tag, screen, light: false);
        foreach (var link in links) link();
        if (screen.Children is not [var root, ..]) return null;
        root.Origin = path;
        return root;
    }

    /// <summary>light: it stands on parchment, so texts are dark.</summary>
    void Add(Tag tag, Node parent, bool light)
    {
        for (int depth = 0; !Elements.ContainsKey(tag.Name) && !Layers.ContainsKey(tag.Name); depth++)
        {
            if (Fragments.Expand(tag) is { } expanded && depth < 8) tag = expanded;
            else
            {
                Tag.Report(tag.Place, $"there is no element <{tag.Name}>; there are {string.Join(", ", Elements.Keys.Concat(Layers.Keys).Concat(Fragments.Names))}");
                return;
            }
        }
        if (Layers.TryGetValue(tag.Name, out var layer)) layer(this, tag, parent, light);
        else AddNode(tag, parent, light);
        tag.ReportUnasked();
    }

    void AddNode(Tag tag, Node parent, bool light)
    {
        var node = new Node(tag.Word("name") ?? tag.Name, parent) { Active = tag.Flag("active") ?? true };
        Place(tag, node, parent);
        if (tag.Word("frame") is { Length: > 0 } frame) light = AddFrame(tag, node, frame, light);
        Elements[tag.Name](this, tag, node, light);
        AddComponents(tag, node);
        foreach (var child in tag.Children) Add(child, node, light);
    }

    /// <summary>A frame behind what the object itself shows. Tells whether it is a light one.</summary>
    static bool AddFrame(Tag tag, Node node, string frame, bool light)
    {
        Attach(node, new Image { Decor = true, Sprite = frame, TakesPointer = tag.Flag("touch") });
        return frame.StartsWith("panel.") ? frame == "panel.parchment" : light;
    }

    static T Attach<T>(Node node, T component) where T : Component => (T)node.Attach(component);

    // ---- places ----

    /// <summary>
    /// box="x y width height" counts from the parent's upper left corner, y down; pin says which sides it keeps its
    /// distance to when the parent is larger. With only size="width height" it stands at the pinned side or in the
    /// middle, moved by shift="x y".
    /// </summary>
    static void Place(Tag tag, Node node, Node parent)
    {
        if (tag.Pair("pivot") is { } pivot) node.Pivot = pivot;
        else if (tag.Name is "Column" or "Grid") node.Pivot = new(0.5f, 1);
        else if (tag.Name is "Row") node.Pivot = new(0, 0.5f);

        var area = AreaOf(tag, parent.Size);
        node.Stretch(area.Min, area.Max, area.AddMin, -area.AddMax);

        if (tag.Pair("scale") is { } scale) node.Scale = scale;
        node.Turn = tag.Number("turn") ?? 0;
        node.Alpha = tag.Number("alpha") ?? 1;
    }

    /// <summary>The points of the parent that the lower left and the upper right corner keep their distance to.</summary>
    static (Vector2 Min, Vector2 Max) Pins(Tag tag, string otherwise)
    {
        Vector2 min = new(0, 1), max = new(0, 1);
        string words = tag.Word("pin") ?? otherwise;
        if (words is "centre" or "center") return (new(0.5f), new(0.5f));
        foreach (string word in words.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (word)
            {
                case "left": (min.X, max.X) = (0, 0); break;
                case "centre" or "center": (min.X, max.X) = (0.5f, 0.5f); break;
                case "right": (min.X, max.X) = (1, 1); break;
                case "wide": (min.X, max.X) = (0, 1); break;
                case "top": (min.Y, max.Y) = (1, 1); break;
                case "middle": (min.Y, max.Y) = (0.5f, 0.5f); break;
                case "bottom": (min.Y, max.Y) = (0, 0); break;
                case "tall": (min.Y, max.Y) = (0, 1); break;
                case "fill": (min, max) = (Vector2.Zero, Vector2.One); break;
                default: tag.Wrong("pin", "made of left, centre, right or wide, and top, middle, bottom or tall; or fill"); break;
            }
        return (min, max);
    }

    static Area AreaOf(Tag tag, Vector2 room)
    {
        var box = tag.Numbers("box", 4);
        var size = tag.Pair("size") ?? new(tag.Number("width") ?? room.X, tag.Number("height") ?? room.Y);
        var (min, max) = Pins(tag, box is not null ? "left top" : size == room ? "fill" : "centre");
        if (box is null)
        {
            var at = (room - size) * new Vector2((min.X + max.X) / 2, 1 - (min.Y + max.Y) / 2) + (tag.Pair("shift") ?? Vector2.Zero);
            box = [at.X, at.Y, size.X, size.Y];
        }
        var lowerLeft = new Vector2(box[0], room.Y - box[1] - box[3]);
        return new(min, max, lowerLeft - room * min, lowerLeft + new Vector2(box[2], box[3]) - room * max);
    }
}
