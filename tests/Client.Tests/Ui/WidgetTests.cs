/*
 * Drives the pointer widgets on a simulated stage. The constructor places thing, 100 by 100 with
 * an image that takes the pointer, in the middle of a 1280 by 720 canvas, so a press at (640, 360)
 * lands on it. Each test adds its widget, presses, moves and releases, and calls Advance in
 * between to let time pass.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class WidgetTests : ClientRun
{
    readonly Node thing;
    readonly List<string> told = [];

    public WidgetTests()
    {
        thing = new Node("Thing", new Node("Canvas", stage.Root) { Size = new(1280, 720) }) { Size = new(100, 100) };
        thing.Add<Image>().TakesPointer = true;
    }

    /// <summary>
    /// moveTo happens right after the press; its default (0, 0) means no move, so that point cannot
    /// be asked for.
    /// </summary>
    void Hold(float seconds, Vector2 moveTo = default)
    {
        stage.Press(new Vector2(640, 360));
        stage.Advance();
        if (moveTo != default)
            stage.Move(moveTo);
        for (float time = 0; time < seconds; time += 0.01f)
            stage.Advance(0.01f);
        stage.Release();
        stage.Advance();
    }

    [Fact]
    public void A_press_is_a_click_or_held_not_both()
    {
        var press = thing.Add<LongPressCS>();
        press.onClick += () => told.Add("click");
        press.onLongPress += () => told.Add("held");
        Hold(0.5f);
        Hold(1.5f);
        // thing spans 590 to 690 in x, so the pointer leaves it here, and such a press is neither
        // click nor held.
        Hold(1.5f, moveTo: new(900, 360));
        Assert.Equal(["click", "held"], told);
    }

    [Fact]
    public void A_held_button_goes_on_counting()
    {
        var add = thing.Add<AddPoint>();
        add.onClick += () => told.Add("click");
        int count = 0;
        add.onLongPress += () => count++;
        Hold(0.3f);
        Hold(1);
        Assert.Equal(["click"], told);
        Assert.InRange(count, 8, 11);
        Hold(0.1f);
        Assert.InRange(count, 8, 11);
    }

    [Fact]
    public void Pages_snap_and_tell_their_toggles()
    {
        var content = new Node("Content", thing);
        var toggles = new Node("Toggles", stage.Root);
        toggles.Add<ToggleGroup>();
        for (int i = 0; i < 3; i++)
        {
            _ = new Node($"{i}", content) { Size = new(100, 100) };
            new Node($"{i}", toggles).Add<Toggle>().Group = toggles.Get<ToggleGroup>();
        }
        var scroll = thing.Add<Scroll>();
        (scroll.Content, scroll.Horizontal, scroll.Vertical) = (content, true, false);
        var pages = thing.Add<SlidePage>();
        pages.toggleList = toggles;
        stage.Advance();

        // Pages count from 0, so 3 lies beyond the last of three, and the call that follows must
        // still reach page 2, at 1.
        pages.pageTo(3);
        pages.pageTo(2);
        Assert.Equal(1, scroll.At.X, 3);
        stage.Press(new Vector2(600, 360));
        for (int x = 610; x <= 670; x += 10)
        {
            stage.Move(new Vector2(x, 360));
            stage.Advance(1 / 60f);
        }
        stage.Release();
        stage.Advance(1 / 60f);
        // A drag of 70 on a page 100 wide goes back one page. The toggle turns at once, while the
        // list needs further frames to come to rest at 0.5.
        Assert.True(toggles.Children[1].Get<Toggle>()!.On);
        for (int i = 0; i < 60; i++)
            stage.Advance(1 / 60f);
        Assert.Equal(0.5f, scroll.At.X, 3);
    }

    [Theory]
    [InlineData(-60, 10, 60, 0)]
    [InlineData(-10, 60, 0, 60)]
    public void Each_drag_moves_one_of_two_nested_lists(float x, float y, float inside, float outside)
    {
        var column = new Node("Column", thing) { Size = new(100, 400), Pivot = new(0.5f, 1), Position = new(0, 50) };
        var row = new Node("Row", column) { Size = new(100, 400) };
        row.Add<Image>().TakesPointer = true;
        var (outer, inner) = (thing.Add<Scroll>(), row.Add<Scroll>());
        (outer.Content, inner.Content) = (column, new Node("Cards", row) { Size = new(400, 400), Pivot = new(0, 0.5f), Position = new(-50, 0) });
        (inner.Horizontal, inner.Vertical, inner.Glides, outer.Glides) = (true, false, false, false);
        // The inner list gets the node of the outer one, so that a mostly upright drag which
        // starts on the row can move the column.
        row.Add<VHScrollRect>().Rect_ParentObj = thing;
        stage.Advance();

        stage.Press(new Vector2(640, 360));
        for (int step = 1; step <= 10; step++)
        {
            stage.Move(new Vector2(640, 360) + new Vector2(x, y) * step / 10);
            stage.Advance(1 / 60f);
        }
        stage.Release();
        for (int i = 0; i < 60; i++)
            stage.Advance(1 / 60f);
        // Some travel may be lost before the direction is settled: a drag of 60 has to move its
        // list by 42 to 61, the other by 1 at most.
        Assert.InRange(inner.Offset.X, inside * 0.7f, inside + 1);
        Assert.InRange(outer.Offset.Y, outside * 0.7f, outside + 1);
    }
}
