/*
 * Checks that positions and sizes are right whenever they are read, with no frame run in between.
 * Small trees of nodes are built under the root of a stage, changed, and read at once. Corners
 * turns a list into a string for the table in Cases, while the random test changes a tree through
 * Change and has Compare hold it against a fresh copy. Further tests cover nested lists, anchors
 * and pivots, and the size of the canvas. Y points up in the nodes, and only the strings of
 * Corners count it downwards.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public class LayoutTests
{
    readonly Stage stage = new(new TestHost());

    /// <summary>Three rows of 40 x 20; the second one is changed. Where their upper left corners are, from the list's, y down.</summary>
    string Corners(Arrangement list, Action<Node> change)
    {
        var node = new Node("List", stage.Root) { Size = new(200, 100) };
        node.Add(list);
        for (int i = 0; i < 3; i++)
            new Node($"{i}", node) { Size = new(40, 20) };
        _ = node.Size;                                  // was right before, too
        // The change comes after the layout has been read once, so a result that was kept and not
        // renewed would show in the string.
        change(node.Children[1]);
        var corner = new Vector2(node.Box.Min.X, node.Box.Max.Y);
        return string.Join(" ", node.Children.Where(c => c.Active).Select(row =>
        {
            // Position is where the pivot lies. Adding the box's upper left corner, scaled as the
            // row is, leads from there to the visible corner, and taking off the list's own corner
            // makes it relative.
            var at = row.Position + new Vector2(row.Box.Min.X, row.Box.Max.Y) * row.Scale - corner;
            // Subtracting from 0 turns y downwards, so -25 reads 25. A plain minus would make a
            // negative zero of 0, which can print as "-0".
            return $"{at.X:0},{0 - at.Y:0}";
        })) + $" in {node.Width:0}x{node.Height:0}";
    }

    static readonly Action<Node> Nothing = _ => { }, Hide = n => n.Active = false, Grow = n => n.Height = 50, Half = n => n.Scale = new(0.5f);

    /// <summary>
    /// The middle row is the one changed. Where it grows to 50, the column is 20+5+50+5+20 = 100
    /// high. With padding it is 5+60+15 = 80, and x is 200-40 = 160. A half-sized row takes 20 of
    /// the width if Scaled is set; otherwise it keeps 40 and sits in the middle of it, at 40+10 =
    /// 50. Least 180 leaves 60 to spare, so centred rows start at 30. Three grid cells fill the
    /// width exactly: 3*60+2*10 = 200.
    /// </summary>
    static readonly Dictionary<string, (Arrangement List, Action<Node> Change, string Expected)> Cases = new()
    {
        ["column"] = (new Column { Gap = new(5) }, Nothing, "0,0 0,25 0,50 in 200x70"),
        ["column, one hidden"] = (new Column { Gap = new(5) }, Hide, "0,0 0,25 in 200x45"),
        ["column, one grows"] = (new Column { Gap = new(5) }, Grow, "0,0 0,25 0,80 in 200x100"),
        ["column, padding"] = (new Column { Padding = (10, 5, 0, 15), Align = Align.Right }, Nothing, "160,5 160,25 160,45 in 200x80"),
        ["column of a fixed size"] = (new Column { Grows = false, VerticalAlign = VerticalAlign.Middle }, Nothing, "0,20 0,40 0,60 in 200x100"),
        ["row, overlapping"] = (new Row { Gap = new(-10) }, Nothing, "0,0 30,0 60,0 in 100x100"),
        ["row, one scaled"] = (new Row { Scaled = true }, Half, "0,0 40,0 60,0 in 100x100"),
        ["row, one scaled that keeps its room"] = (new Row(), Half, "0,0 50,5 80,0 in 120x100"),
        ["row with room to spare"] = (new Row { Least = 180, Align = Align.Centre }, Nothing, "30,0 70,0 110,0 in 180x100"),
        ["row without"] = (new Row { Least = 100, Align = Align.Centre }, Nothing, "0,0 40,0 80,0 in 120x100"),
        ["grid"] = (new Grid { Cell = new(60, 30), Gap = new(10) }, Nothing, "0,0 70,0 140,0 in 200x30"),
        ["grid in lines of two"] = (new Grid { Cell = new(60, 30), Gap = new(10), Columns = 2 }, Nothing, "0,0 70,0 0,40 in 200x70"),
    };

    /// <summary>
    /// Only names are handed to the test. The arrangements are static objects and each is added to
    /// a node when its case runs, so no two cases may share one.
    /// </summary>
    public static TheoryData<string> Lists => [.. Cases.Keys];

    [Theory, MemberData(nameof(Lists))]
    public void Lists_are_right_in_the_moment_of_a_change(string name)
    {
        var (list, change, expected) = Cases[name];
        Assert.Equal(expected, Corners(list, change));
    }

    [Fact]
    public void A_list_in_a_list_grows_with_its_rows_and_wide_rows_follow_the_list()
    {
        var outer = new Node("Outer", stage.Root) { Size = new(300, 10) };
        outer.Add<Column>();
        var inner = new Node("Inner", outer);
        // Stretched between the left and right edges, so its width follows the outer list while
        // its height comes from its own rows.
        inner.Stretch(new(0, 1), new(1, 1));
        inner.Add<Column>();
        var after = new Node("After", outer) { Size = new(300, 30) };
        new Node("Row", inner) { Size = new(50, 40) };
        // The row of 40 and the node of 30 below it. The second row makes it 40+40+30 = 110, so a
        // change two levels down reaches the outer list.
        Assert.Equal(70, outer.Height);
        new Node("Row", inner) { Size = new(50, 40) };
        Assert.Equal(110, outer.Height);
        // Both pivots are in the middle, so nodes that touch are half of each height apart:
        // (80+30)/2 = 55.
        Assert.Equal((inner.Height + after.Height) / 2, inner.Position.Y - after.Position.Y);
        outer.Width = 400;
        Assert.Equal(400, inner.Width);
    }

    /// <summary>Only what a change touches is computed anew: it must always equal a fresh copy, which computes everything.</summary>
    [Fact]
    public void After_any_changes_all_is_where_a_fresh_copy_has_it()
    {
        for (int seed = 0; seed < 400; seed++)
        {
            // The seed is the number in the failure message, so a failing run can be repeated
            // exactly.
            var dice = new Random(seed);
            var root = new Node("Root", stage.Root) { Size = new(600, 500) };
            var nodes = new List<Node> { root };
            for (int step = 0; step < 80; step++)
            {
                Change(nodes[dice.Next(nodes.Count)], dice, nodes);
                // Dead nodes must go before the next draw. The root is never destroyed and so
                // stays first in the list, which Change relies on to recognise it.
                nodes.RemoveAll(node => !node.Alive);
                // Compares at steps 0, 8, 16 and so on, so several changes pile up in between and
                // their effects on each other are tested too.
                if (step % 8 > 0)
                    continue;
                var copy = root.Copy(stage.Root);
                Compare(root, copy, seed);
                copy.Destroy();
            }
        }
    }

    /// <summary>
    /// Draws one of twelve changes. When the guard of the drawn case fails, nothing happens in this
    /// step. Adding a node has three of the twelve numbers, so the tree tends to grow although
    /// nodes are also destroyed.
    /// </summary>
    static void Change(Node node, Random dice, List<Node> nodes)
    {
        bool isRoot = node == nodes[0];
        switch (dice.Next(12))
        {
            case 0 or 1 or 2:
                nodes.Add(new Node($"{nodes.Count}", node) { Size = new(dice.Next(1, 10) * 10, dice.Next(1, 10) * 10) });
                if (dice.Next(3) == 0)
                    nodes[^1].Stretch(new(0, 1), new(1, 1), default, new(0, -20));
                break;
            case 3 when node.Arranger is null:
                Arrangement list = dice.Next(3) switch { 0 => new Column(), 1 => new Row(), _ => new Grid { Cell = new(30) } };
                (list.Grows, list.Scaled) = (dice.Next(3) > 0, dice.Next(2) == 0);
                node.Add(list);
                break;
            case 4 when node.Arranger is null:
                (node.Add<Text>().GrowsHigh, node.Get<Text>()!.GrowsWide) = (true, dice.Next(2) == 0);
                break;
            case 5 when node.Get<Text>() is { } text:
                text.Content += "升级";
                break;
            // The root stays visible: Compare returns at once on a hidden node, so hiding the root
            // would make the whole comparison pass unseen.
            case 6 when !isRoot:
                node.Active = !node.Active;
                break;
            case 7:
                node.Size += new Vector2(dice.Next(2), dice.Next(2)) * 10;
                break;
            case 8:
                node.Scale = new(dice.Next(1, 3), 1);
                break;
            case 9 when !isRoot:
                node.Index = dice.Next(4);
                break;
            case 10 when !isRoot && dice.Next(3) == 0:
                node.Destroy();
                break;
            // A node isn't moved into one that it holds, since that would close a ring of parents.
            case 11 when !isRoot && nodes[dice.Next(nodes.Count)] is var to && !node.Holds(to):
                node.MoveTo(to);
                break;
        }
    }

    static void Compare(Node node, Node copy, int seed)
    {
        // Hidden nodes are left out together with all that is in them; only what is shown has to
        // agree. The copy's children are paired with the originals by their order.
        if (!node.Active)
            return;
        Assert.True(Vector2.Distance(node.Size, copy.Size) + Vector2.Distance(node.Position, copy.Position) < 0.1f, $"{node} in {node.Parent}, seed {seed}");
        foreach (var (child, same) in node.Children.Zip(copy.Children))
            Compare(child, same, seed);
    }

    [Fact]
    public void Local_and_anchored_position_are_two_views_of_one_place()
    {
        var parent = new Node("P", stage.Root) { Size = new(200, 100), Pivot = new(0, 1) };
        var node = new Node("N", parent) { Size = new(20, 10) };
        // The pivot of the parent is its upper left corner, so local positions count from there,
        // while Anchored counts from the anchor in the middle.
        Assert.Equal(new Vector2(100, -50), node.Position);     // its anchor is the parent's middle
        node.Position = Vector2.Zero;
        Assert.Equal(new Vector2(-100, 50), node.Anchored);
        node.Anchor(new(1, 0), new(1, 0));
        // Moving the anchor to the lower right corner leaves the node where it was. Only the later
        // change of width moves it, by the 100 that the corner moves.
        Assert.Equal(Vector2.Zero, node.Position);
        parent.Width = 300;
        Assert.Equal(new Vector2(100, 0), node.Position);
        node.Pivot = Vector2.Zero;
        // The pivot goes from the middle of a 20 x 10 node to its lower left corner, so Position
        // drops by (10, 5) while the box stays in place.
        Assert.Equal(new Vector2(90, -5), node.Position);
    }

    /// <summary>
    /// The canvas is never smaller than 1280 x 720. The tighter side sets the scale: at 1000 x 1000
    /// that is the width, 1000/1280, and the height becomes 1000/0.78125 = 1280.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(1920, 1080, 1280, 720)]
    [InlineData(1000, 1000, 1280, 1280)]
    [InlineData(2560, 720, 2560, 720)]
    public void The_canvas_grows_in_one_direction(int width, int height, float canvasWidth, float canvasHeight) =>
        Assert.Equal(new Vector2(canvasWidth, canvasHeight), new Stage(new TestHost { ScreenSize = new(width, height) }).Root.Size);
}
