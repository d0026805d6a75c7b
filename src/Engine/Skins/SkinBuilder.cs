/*
 * Turns the tags of one skin into nodes. Build hands the outer tag to Add, which swaps fragments
 * for what they stand for and passes the result to a layer or to AddNode; AddNode makes the node,
 * places it, attaches its components and calls Add for the children. References between parts wait
 * in links until the whole tree stands, and Build then runs them. The links and the depth belong
 * to one run, so each skin takes a builder of its own, as Skins.Template does.
 */
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Makes the template of one skin. What every element has stands here, what single ones have in Elements.cs.</summary>
sealed partial class SkinBuilder(string path)
{
    /// <summary>Links between parts, set when all of them exist.</summary>
    readonly List<Action> links = [];
    /// <summary>More levels than any screen has: an element that holds itself.</summary>
    const int TooDeep = 64;
    /// <summary>
    /// How many calls of Add are open at the moment; raised and lowered around each element, so
    /// both steps must stay paired.
    /// </summary>
    int depth;

    public Node? Build(Tag tag)
    {
        // Areas are worked out from the size of the parent, so the root needs one too; this node
        // lends it the least size of the stage.
        var screen = new Node("Screen") { Size = Stage.LeastSize };
        Add(tag, screen, new Ground());
        // Not earlier: a component may point to a part that comes later in the file.
        foreach (var link in links)
            link();
        // Empty when the outer element was unknown and only reported. Of several children the
        // first is the skin.
        if (screen.Children is not [var root, ..])
            return null;
        root.Origin = path;
        return root;
    }

    /// <summary>
    /// The ground is this call's own variable: what a frame or an element puts into it reaches the
    /// children, not the siblings.
    /// </summary>
    void Add(Tag tag, Node parent, Ground ground)
    {
        // The root of a fragment may be a fragment again, so this goes on until a built-in name
        // turns up: <A> made of <B> made of <Column> takes two rounds. After eight it gives up, or
        // a fragment with itself as root would go round for ever.
        for (int expansions = 0; !Elements.ContainsKey(tag.Name) && !Layers.ContainsKey(tag.Name); expansions++)
        {
            if (expansions < 8 && Fragments.Expand(tag) is { } expanded)
                tag = expanded;
            else
            {
                Tag.Report(tag.Place, $"there is no element <{tag.Name}>; there are {string.Join(", ", Elements.Keys.Concat(Layers.Keys))} and the files in fragments/");
                return;
            }
        }
        // Catches what the limit above can't: a fragment with itself among its children expands in
        // one round at each level, but the levels never end. 64 may be open at once, the next one
        // is refused.
        if (depth == TooDeep)
        {
            Tag.Report(tag.Place, $"<{tag.Name}> stands in itself");
            return;
        }
        depth++;
        if (Layers.TryGetValue(tag.Name, out var layer))
            layer(this, tag, parent, ref ground);
        else
            AddNode(tag, parent, ground);
        depth--;
        // Last, because an attribute counts as a mistake when nobody has asked for it by now.
        tag.ReportUnasked();
    }

    void AddNode(Tag tag, Node parent, Ground ground)
    {
        var node = new Node(tag.Word("name") ?? tag.Name, parent) { Active = tag.Flag("active") ?? true };
        // Before the children, whose areas are worked out from this node's size.
        Place(tag, node, parent);
        if (tag.Word("frame") is { Length: > 0 } frame)
        {
            Attach(node, new Image { Decor = true, Sprite = frame, TakesPointer = Styles.Current.Catches(frame) });
            // Only panels change the ground for what lies on them; any other frame leaves it as it
            // was.
            if (frame.StartsWith("panel."))
                ground = new(Light: frame == "panel.parchment");
        }
        // The order matters: SetTouch looks at the components, so those of the element and those
        // of with=".." must be there, and the children come after the element had its chance to
        // change the ground.
        Elements[tag.Name](this, tag, node, ref ground);
        AddComponents(tag, node);
        SetTouch(node, tag.Flag("touch"));
        foreach (var child in tag.Children)
            Add(child, node, ground);
    }

    /// <summary>An object catches the pointer with what it draws; one that draws nothing gets something to catch it with.</summary>
    static void SetTouch(Node node, bool? touch)
    {
        bool draws = false, handles = false;
        foreach (var component in node.Parts)
        {
            handles |= component is IPointing;
            if (component is not Graphic graphic)
                continue;
            draws = true;
            graphic.TakesPointer = touch ?? graphic.TakesPointer;
        }
        // With touch="no" nothing is added even if a component handles the pointer; without
        // touch=".." it is the handler that decides. The picture is attached after the loop, so
        // the list doesn't change while it is read.
        if (!draws && (touch ?? handles))
            Attach(node, new Image { Decor = true, TakesPointer = touch });
    }

    static T Attach<T>(Node node, T component) where T : Component => (T)node.Attach(component);

    // ---- places ----

    static void Place(Tag tag, Node node, Node parent)
    {
        // Heights count upwards here: (0.5, 1) is the middle of the upper edge, (0, 0.5) that of
        // the left one.
        if (tag.Pair("pivot") is { } pivot)
            node.Pivot = pivot;
        else if (tag.Name is "Column" or "Grid")
            node.Pivot = new(0.5f, 1);
        else if (tag.Name is "Row")
            node.Pivot = new(0, 0.5f);
        var area = AreaOf(tag, parent.Size);
        // The area measures its upper right corner outwards from the anchor, Stretch takes that
        // distance with the opposite sign.
        node.Stretch(area.Min, area.Max, area.AddMin, -area.AddMax);

        if (tag.Pair("scale") is { } scale)
            node.Scale = scale;
        node.Turn = tag.Number("turn") ?? 0;
        node.Alpha = tag.Number("alpha") ?? 1;
    }

    /// <summary>
    /// box="x y width height" counts from the upper left corner, y down. Or: size="width height", width or height, at the
    /// side that it is pinned to, moved by shift="x y"; what is not said fills the parent but for inset="left top right bottom".
    /// pin says to which sides it keeps its distance when the parent has another size. Or: share="0.5" of the parent, in its middle.
    /// </summary>
    static Area AreaOf(Tag tag, Vector2 room)
    {
        // 0.5 gives anchors at 0.25 and 0.75 with nothing added, so the part grows with its
        // parent. The other attributes for places aren't asked for then.
        if (tag.Number("share") is { } share)
            return new(new((1 - share) / 2), new((1 + share) / 2), Vector2.Zero, Vector2.Zero);
        var inset = tag.Numbers("inset", 4) ?? [0, 0, 0, 0];
        var size = tag.Pair("size");
        // size=".." goes before the other two, and one number in it stands for both.
        float? width = size?.X ?? tag.Number("width"), height = size?.Y ?? tag.Number("height");
        var shift = tag.Pair("shift") ?? Vector2.Zero;
        var box = tag.Numbers("box", 4);
        // Unless pin=".." says otherwise, a side with a given length is centred, one without is
        // stretched, and a box hangs at the upper left.
        var pin = box is null ? (X: width is null ? Pin.Both : Pin.Middle, Y: height is null ? Pin.Both : Pin.Middle) : (X: Pin.Low, Y: Pin.High);
        ReadPins(tag, ref pin);
        if (box is null)
        {
            (float w, float h) = (width ?? room.X - inset[0] - inset[2], height ?? room.Y - inset[1] - inset[3]);
            // In a room 800 wide, width="200" pin="right" with 10 as right inset starts at 800 -
            // 200 - 10 = 590. A stretched side with a given width starts at the left inset.
            float x = pin.X switch { Pin.Middle => (room.X - w) / 2, Pin.High => room.X - w - inset[2], _ => inset[0] };
            float y = pin.Y switch { Pin.Middle => (room.Y - h) / 2, Pin.Low => room.Y - h - inset[3], _ => inset[1] };
            box = [x + shift.X, y + shift.Y, w, h];
        }
        var (minX, maxX) = Points(pin.X);
        var (minY, maxY) = Points(pin.Y);
        Vector2 min = new(minX, minY), max = new(maxX, maxY);
        // Turns y around: in a room 600 high, a box with y 10 and height 50 has its lower edge at
        // 600 - 10 - 50 = 540.
        var lowerLeft = new Vector2(box[0], room.Y - box[1] - box[3]);
        // Both corners become distances from their anchors. The box above, pinned to the top, gets
        // 540 - 600 = -60 and 590 - 600 = -10, and so stays 10 below the upper edge at any height.
        return new(min, max, lowerLeft - room * min, lowerLeft + new Vector2(box[2], box[3]) - room * max);
    }

    /// <summary>Low is left or at the bottom.</summary>
    enum Pin { Low, Middle, High, Both }

    static (float, float) Points(Pin pin) => pin switch { Pin.Low => (0, 0), Pin.Middle => (0.5f, 0.5f), Pin.High => (1, 1), _ => (0, 1) };

    /// <summary>
    /// Changes only the sides that are named, so pin="top" leaves the horizontal default. Of two
    /// words for the same side the later one wins.
    /// </summary>
    static void ReadPins(Tag tag, ref (Pin X, Pin Y) pin)
    {
        string words = tag.Word("pin") ?? "";
        // Alone it means both directions; among other words, as in "centre top", only the
        // horizontal one.
        if (words is "centre" or "center")
            pin = (Pin.Middle, Pin.Middle);
        else if (words is "fill")
            pin = (Pin.Both, Pin.Both);
        else
            foreach (string word in words.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                switch (word)
                {
                    case "left":
                        pin.X = Pin.Low;
                        break;
                    case "centre" or "center":
                        pin.X = Pin.Middle;
                        break;
                    case "right":
                        pin.X = Pin.High;
                        break;
                    case "wide":
                        pin.X = Pin.Both;
                        break;
                    case "top":
                        pin.Y = Pin.High;
                        break;
                    case "middle":
                        pin.Y = Pin.Middle;
                        break;
                    case "bottom":
                        pin.Y = Pin.Low;
                        break;
                    case "tall":
                        pin.Y = Pin.Both;
                        break;
                    default:
                        tag.Wrong("pin", "fill, centre, or made of left, centre, right or wide, and top, middle, bottom or tall");
                        break;
                }
    }
}
