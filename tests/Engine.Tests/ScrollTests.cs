/*
 * Drives scroll lists on a stage by pointer and wheel and checks where Offset and At end up. The
 * constructor uses Make to put a view of 400 by 300 over content of 400 by 1000, which leaves 700
 * to scroll. Drag and Run then feed input and advance the frames in which the list moves. Tests
 * with nested lists hang a second one from Make into list.Content.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public class ScrollTests
{
    readonly Stage stage = new(new TestHost());
    readonly Scroll list;

    public ScrollTests() => list = Make("List", stage.Root, new(400, 300), new(400, 1000));

    static Scroll Make(string name, Node parent, Vector2 view, Vector2 content)
    {
        var node = new Node(name, parent) { Size = view };
        node.Add<Image>().TakesPointer = true;
        var scroll = node.Add<Scroll>();
        scroll.Content = new Node("Content", node) { Size = content, Pivot = new(0, 1) };
        scroll.At = Vector2.Zero;
        return scroll;
    }

    /// <summary>
    /// Counts each Advance as a sixtieth of a second, so Run(1) goes through about sixty frames.
    /// </summary>
    void Run(float seconds)
    {
        for (float time = 0; time < seconds; time += 1 / 60f)
            stage.Advance();
    }

    /// <summary>
    /// With release set to false the pointer is still down on return, and the test has to release
    /// it.
    /// </summary>
    void Drag(Vector2 by, int steps, bool release = true)
    {
        var at = list.Node.ToScreen(Vector2.Zero);
        stage.Press(at);
        for (int i = 0; i < steps; i++)
        {
            stage.Move(at += by / steps);
            stage.Advance();
        }
        if (release)
            stage.Release();
        stage.Advance();
    }

    [Fact]
    public void It_follows_the_finger_glides_on_and_stops()
    {
        Drag(new(0, 120), 6);
        float left = list.Offset.Y;
        Assert.InRange(left, 100, 160);
        Run(0.3f);
        float later = list.Offset.Y;
        Assert.True(later > left + 20);
        Run(5);
        float end = list.Offset.Y;
        long seen = Changes.Seen;
        Run(1);
        Assert.Equal((end, seen), (list.Offset.Y, Changes.Seen));       // a screen at rest isn't drawn anew
        // 700 is the far end: 1000 of content less 300 of view.
        Assert.InRange(end, later, 700);
    }

    [Fact]
    public void Past_its_end_it_follows_in_part_and_springs_back()
    {
        Drag(new(0, -200), 4, release: false);
        // The finger went 200 past the start, but the list may give way by 150 at most.
        Assert.InRange(list.Offset.Y, -150, -40);
        stage.Release();
        Run(1.5f);
        Assert.Equal(0, list.Offset.Y, 0.01f);

        list.Content.Position += new Vector2(0, 2000);      // code may put it anywhere
        Run(1.5f);
        Assert.Equal(new Vector2(0, 1), list.At);
    }

    [Fact]
    public void The_wheel_moves_the_inner_list_until_its_end_then_the_outer_one()
    {
        var inner = Make("Inner", list.Content, new(200, 200), new(200, 260));
        // The content's pivot is its top left corner, so this is the middle of the 400 by 300
        // view.
        inner.Node.Position = new(200, -150);
        stage.Move(inner.Node.ToScreen(Vector2.Zero));
        stage.Wheel(-1);
        Run(1);
        // The inner list has only 260 - 200 = 60 to go, so the first notch ends there and leaves
        // the outer one alone; the second moves the outer one by a full 70.
        Assert.Equal((60, 0), (MathF.Round(inner.Offset.Y), MathF.Round(list.Offset.Y)));
        stage.Wheel(-1);
        Run(1);
        Assert.Equal((60, 70), (MathF.Round(inner.Offset.Y), MathF.Round(list.Offset.Y)));
    }

    [Fact]
    public void The_wheel_moves_a_row_on_and_back()
    {
        var row = Make("Row", stage.Root, new(400, 300), new(900, 300));
        (row.Horizontal, row.Vertical) = (true, false);
        stage.Move(row.Node.ToScreen(Vector2.Zero));
        foreach (var (notches, place) in new[] { (-2, 140), (1, 70) })
        {
            stage.Wheel(notches);
            Run(1);
            Assert.Equal(place, MathF.Round(row.Offset.X));
        }
    }

    [Theory]
    [InlineData(0, 60, 0, 60)]
    [InlineData(-60, 0, 60, 0)]
    public void A_list_inside_another_hands_over_drags_that_go_the_other_way(float x, float y, float innerMoves, float outerMoves)
    {
        var inner = Make("Inner", list.Content, new(400, 300), new(900, 300));
        (inner.Horizontal, inner.Vertical) = (true, false);
        inner.Node.Position = new(200, -150);
        (inner.Glides, list.Glides) = (false, false);
        // Without gliding, the offset is exactly the way of the pointer: 60 to the left gives an
        // Offset.X of 60.
        Drag(new(x, y), 3);
        Assert.Equal((innerMoves, outerMoves), (inner.Offset.X, list.Offset.Y));
    }

    [Fact]
    public void The_bar_stays_under_the_pointer_and_leads_the_list_to_its_end()
    {
        const int way = -100;
        list.Bar = (ScrollBar)list.Node.Add(new ScrollBar { Of = list });
        stage.Advance();
        var (min, max) = list.Bar.Box;
        var thumb = (min + max) / 2;
        stage.Press(list.Node.ToScreen(thumb));
        for (int step = 1; step <= 5; step++)
        {
            stage.Move(list.Node.ToScreen(thumb + new Vector2(0, way * step / 5)));
            stage.Advance();
        }
        stage.Release();
        stage.Advance();
        // Five moves of -20 each must take the thumb along by 100, to within half a unit.
        Assert.Equal(min.Y + way, list.Bar.Box.Min.Y, 0.5f);
        Assert.InRange(list.At.Y, 0.1f, 0.9f);
    }

    [Fact]
    public void Zoomed_content_scrolls_to_its_ends()
    {
        list.Content.Scale = new(2);
        // Scale counts in the room: 2 * 1000 - 300 = 1700.
        Assert.Equal(1700, list.Room.Y);
        list.At = new(0, 1);
        Assert.Equal(list.Node.ToScreen(list.Node.Box.Min).Y, list.Content.ToScreen(list.Content.Box.Min).Y, 0.01f);
    }
}
