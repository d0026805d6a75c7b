/*
 * Tests the node tree of a stage: finding by path, destroying, hooks, copying, order among
 * siblings and moving. The tests write their trees as short strings, which Build turns into nodes
 * below the stage's root; Tree turns a node back into such a string, so that shapes are compared
 * as text. xUnit makes a new instance of the class for each case, so no case sees another's stage.
 * Only Hooks.Told is static and outlives a case.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public class TreeTests
{
    readonly Stage stage = new(new TestHost());

    /// <summary>"A(B,C(D))" below the scene's root; "-" before a name hides it.</summary>
    Node Build(string tree)
    {
        var at = stage.Root;
        Node? last = null;
        // "A(B,C(D))" is read as A ( B C ( D ) ). A comma only separates, since a node's place
        // comes from the brackets alone.
        foreach (string part in tree.Replace("(", " ( ").Replace(")", " ) ").Replace(",", " ").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // An opening bracket goes down into the node made last, so it must directly follow a
            // name; a closing one goes back up.
            if (part == "(")
                at = last!;
            else if (part == ")")
                at = at.Parent!;
            else
                last = new Node(part.TrimStart('-'), at) { Active = part[0] != '-' };
        }
        return stage.Root;
    }

    /// <summary>
    /// Hidden nodes are written too, but without their dash.
    /// </summary>
    static string Tree(Node node) => node.Name + (node.Children.Count == 0 ? "" : $"({string.Join(",", node.Children.Select(Tree))})");

    [Theory]
    [InlineData("A(B(C))", "A/B/C", true)]
    [InlineData("-A(-B)", "A/B", true)]                 // hidden ones, too
    [InlineData("A(B),A(C)", "A/C", true)]              // the first one that has the rest of the way
    [InlineData("A(B)", "B", false)]
    [InlineData("A(B)", "A/B/C", false)]
    public void Objects_are_found_by_path(string tree, string path, bool found) => Assert.Equal(found, Build(tree).Find(path) is not null);

    [Fact]
    public void What_is_destroyed_is_gone_for_everyone_at_once()
    {
        var list = Build("List(-Line,1,2,3)").Need("List");
        var row = list.Need("1");
        var text = row.Add<Text>();
        var seen = new List<string>();
        // Destroying inside the loop must neither break it nor skip a neighbour, so all four names
        // are seen. Line stays because it is hidden.
        foreach (var child in list.Children)
        {
            seen.Add(child.Name);
            if (child.Active)
                child.Destroy();
        }
        Assert.Equal(["Line", "1", "2", "3"], seen);
        // Both variables still hold their objects. The == of these types counts a destroyed one as
        // null, which "is null" would not.
        Assert.True(row == null && text == null);
        Assert.Equal("List(Line)", Tree(list));

        list.Need("Line").Row("4");
        list.DestroyRows();
        Assert.Equal("List(Line)", Tree(list));
    }

    sealed class Hooks : Component
    {
        /// <summary>
        /// Shared by all instances, so a test must clear it before it counts on the order.
        /// </summary>
        public static readonly List<string> Told = [];
        protected override void Created() => Told.Add("created");
        protected override void Started() => Told.Add("started");
        protected override void Step() => Told.Add("step");
        protected override void Hidden() => Told.Add("hidden");
        protected override void Destroyed()
        {
            Told.Add("destroyed");
            // The test expects "destroyed" once, so this second call must not run the hook again.
            Node.Destroy();                             // once more, from inside
            throw new InvalidOperationException("is logged and harms nobody");
        }
    }

    [Fact]
    public void Hooks_come_in_order_and_wait_while_the_object_is_hidden()
    {
        Provokes("harms nobody");
        Hooks.Told.Clear();
        var node = Build("-A(B)").Need("A/B");
        node.Add<Hooks>();
        // B itself is active, but its hidden parent is enough to hold back Started and Step.
        stage.Advance();
        Assert.Equal(["created"], Hooks.Told);
        node.Parent!.Active = true;
        stage.Advance();
        node.Parent.Active = false;
        stage.Advance();
        node.Parent.Destroy();
        Assert.Equal(["created", "started", "step", "hidden", "destroyed"], Hooks.Told);
    }

    [Fact]
    public void A_copy_points_to_its_own_parts_and_leaves_listeners_behind()
    {
        var row = Build("-Line(Mark)").Need("Line");
        var toggle = row.Add<Toggle>();
        toggle.Mark = row.Need("Mark");
        int told = 0;
        toggle.Changed += _ => told++;

        var hidden = row.Copy(stage.Root);
        Assert.Equal("Line(Clone)", hidden.Name);
        Assert.False(hidden.Need("Mark").Visible);
        var copy = row.Row("7");
        // Must switch the copy's Mark and not the one that the original toggle was given.
        copy.Need<Toggle>("").On = true;
        Assert.Equal(0, told);
        Assert.True(copy.Need("Mark").Active);
        Assert.False(row.Need("Mark").Active);
        Assert.False(toggle.On);
    }

    [Theory]
    [InlineData(0, "List(3,1,2)")]
    [InlineData(1, "List(1,3,2)")]
    [InlineData(int.MaxValue, "List(1,2,3)")]
    public void Order_among_siblings_can_be_changed(int index, string expected)
    {
        var list = Build("List(1,2,3)").Need("List");
        // 3 is taken out and put in at the index, and the others close up. An index past the end
        // means the last place.
        list.Need("3").Index = index;
        Assert.Equal(expected, Tree(list));
    }

    [Fact]
    public void A_node_that_moves_can_keep_its_place_on_the_screen()
    {
        var root = Build("A,B(C)");
        (root.Need("A").Position, root.Need("A").Scale, root.Need("A").Turn) = (new(100, 50), new(0.5f), 90);
        var node = root.Need("B/C");
        (node.Size, node.Position) = (new(40, 20), new(-30, 10));
        // A corner, unlike the position, also shows whether turn and scale were made up for under
        // A, which is turned and half as large.
        var corner = node.ToScreen(node.Box.Min);
        node.MoveTo(root.Need("A"), keepPlace: true);
        Assert.True(Vector2.Distance(corner, node.ToScreen(node.Box.Min)) < 0.01f);
        var local = node.Position;
        // Without keepPlace the local position stays exactly as it was, so the node may jump on
        // the screen.
        node.MoveTo(root.Need("B"));
        Assert.Equal(local, node.Position);
    }
}
