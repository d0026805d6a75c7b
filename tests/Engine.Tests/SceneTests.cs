/*
 * Checks the scene's basic promises: destroyed objects, copies of rows, routines, column layout
 * and drags. Each test builds its own few nodes on a fresh stage and needs no other test. Most
 * results are read straight after the change, without advancing the stage, because callers may
 * rely on them within the same frame.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public class SceneTests
{
    readonly Stage stage = new(new TestHost());

    [Fact]
    public void What_is_destroyed_is_gone_for_everyone_at_once()
    {
        var parent = new Node("List", stage.Root);
        var row = new Node("A", parent);
        var text = row.Add<Text>();
        new Node("B", parent);
        row.Destroy();
        // Compares with the operator on purpose: the variable still holds a reference, and it is
        // the type's own comparison that makes a destroyed object equal null.
        Assert.True(row == null);
        Assert.True(text == null);
        Assert.Single(parent.Children);
        Assert.Null(parent.Find("A"));
        Assert.Equal(0, parent.Need("B").Index);
    }

    [Fact]
    public void A_copy_points_to_its_own_parts_and_leaves_listeners_behind()
    {
        var row = new Node("Line", stage.Root) { Active = false };
        var toggle = row.Add<Toggle>();
        toggle.Mark = new Node("Mark", row);
        int told = 0;
        toggle.Changed += _ => told++;

        var copy = row.Row("7");
        var own = copy.Need<Toggle>("");
        Assert.Same(copy.Find("Mark"), own.Mark);
        // Switching the copy would call the listener if it had been copied along with the toggle,
        // and told would become 1.
        own.On = true;
        Assert.Equal(0, told);
        Assert.False(toggle.On);
        Assert.True(copy.Active);
        Assert.False(row.Active);
    }

    sealed class Steps : Component
    {
        public readonly List<string> Told = [];
        public IEnumerator<Wait> Walk()
        {
            Told.Add("start");
            yield return Wait.Frame;
            Told.Add("frame");
            yield return Wait.Seconds(1);
            Told.Add("second");
            // Thrown after the last entry, so the test also sees that a failing routine counts as
            // ended and that the exception doesn't come out of Advance.
            throw new InvalidOperationException("ends this routine alone");
        }
    }

    [Fact]
    public void A_routine_starts_inside_the_call_and_goes_on_while_hidden()
    {
        var node = new Node("A", stage.Root);
        var steps = node.Add<Steps>();
        var routine = steps.Run(steps.Walk());
        Assert.Equal(["start"], steps.Told);
        node.Active = false;
        stage.Advance();
        Assert.Equal(["start", "frame"], steps.Told);
        stage.Advance(0.9f);
        Assert.True(routine.Running);
        stage.Advance(0.2f);
        Assert.Equal(3, steps.Told.Count);
        Assert.False(routine.Running);
    }

    [Fact]
    public void List_positions_are_right_in_the_frame_of_the_change()
    {
        var list = new Node("List", stage.Root) { Size = new(200, 10) };
        list.Add<Column>().Gap = new(0, 5);
        var rows = Enumerable.Range(0, 3).Select(i => new Node($"{i}", list) { Size = new(200, 40) }).ToList();
        // Three rows of 40 and two gaps of 5 make 130. A hidden row takes its gap with it: 40 + 5
        // + 40 = 85.
        Assert.Equal(130, list.Height);
        Assert.Equal(new Vector2(0, -45), rows[2].Position - rows[1].Position);
        rows[1].Active = false;
        Assert.Equal(85, list.Height);
        rows[0].Height = 60;
        Assert.Equal(105, list.Height);
        // Positions are centres: half of 60, the gap of 5 and half of 40 make 55.
        Assert.Equal(-55, rows[2].Position.Y - rows[0].Position.Y);
    }

    [Fact]
    public void A_press_that_switches_a_list_off_gives_the_drag_to_the_screen()
    {
        var screen = new Node("Canvas", stage.Root) { Size = new(1280, 720) };
        var drags = screen.Add<Drags>();
        var list = new Node("List", screen) { Size = new(400, 400) };
        list.Add<Image>().TakesPointer = true;
        var scroll = list.Add<Scroll>();
        scroll.Content = new Node("Content", list) { Size = new(400, 900) };
        list.Add<SwitchesOff>();

        stage.Press(new Vector2(640, 360));
        // A move of 60 upwards, which the scroll would take if the press hadn't just switched it
        // off.
        stage.Move(new Vector2(640, 420));
        stage.Release();
        stage.Advance();
        Assert.Equal(1, drags.Count);
        Assert.Equal(0, drags.Clicks);
    }

    sealed class SwitchesOff : Component, IPress
    {
        public void OnPress(Pointer p) => Node.Get<Scroll>()!.Enabled = false;
    }

    sealed class Drags : Component, IDrag, IClick
    {
        /// <summary>
        /// Count is of drags begun, not of moves, so one gesture gives 1 however many steps it has.
        /// </summary>
        public int Count, Clicks;
        public void OnDragStart(Pointer p) => Count++;
        public void OnDrag(Pointer p) { }
        public void OnDragEnd(Pointer p) { }
        public void OnClick(Pointer p) => Clicks++;
    }
}
