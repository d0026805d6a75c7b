/*
 * Checks that a click which comes just after a list has changed goes to the row the player saw, or
 * to nobody, and that clicks which cost something are guarded for longer. Draw rebuilds the rows
 * from a template as the game would on news; tests then let some time pass, click where the second
 * row stands, and look in done for who was hit.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

/// <summary>Three lords A, B and C stand in a list, and the pointer is on its way to the second of them when the list changes.</summary>
public sealed class RowAimTests : SkinRun
{
    static readonly Vector2 Second = new(640, 360), Height = new(0, 50);

    readonly Node rows, template;
    readonly List<string> done = [];

    public RowAimTests()
    {
        var list = new Node("List", stage.Root) { Size = new(300, 150) };
        rows = new Node("Rows", list) { Size = new(300, 250) };
        var scroll = list.Add<Scroll>();
        scroll.Content = rows;
        scroll.Bar = (ScrollBar)list.Add(new ScrollBar { Of = scroll });
        rows.Add<RowAim>();
        template = Picture("Lord", rows, new(300, 50));
        template.Active = false;
        template.Add<Button>();
        Picture("Kick", template, new(40, 40)).Position = new(100, 0);
        // Marks the kick as costly; the rows below differ in timing only through this.
        template.Need("Kick").Add<Button>().Costs = true;
        Draw("ABC");
        stage.Advance(1);
    }

    static Node Picture(string name, Node parent, Vector2 size)
    {
        var node = new Node(name, parent) { Size = size };
        node.Add<Image>();
        return node;
    }

    void Draw(string lords)
    {
        // Must come before the rows are destroyed, while there are still old places to remember.
        rows.Get<RowAim>()!.RowsMove();
        rows.DestroyRows();
        foreach (var (place, lord) in lords.Index())
        {
            var row = template.Row($"{lord}");
            // The first row is at 50, the second at 0, the third at -50, so Second, the middle of
            // the screen, points at the second.
            row.Position = Height * (1 - place);
            row.Need<Button>("").Clicked += () => done.Add($"{lord} is chosen");
            row.Need<Button>("Kick").Clicked += () => done.Add($"{lord} is kicked");
        }
    }

    /// <summary>
    /// With "NABC" A slides under the pointer: at 0.3 seconds the click still means B, at 0.8 it
    /// means A. With "BC" a kick at 0.8 hits nobody and only at 1.2 hits C. Where B has gone, a
    /// choice goes to C at once, but a kick to nobody.
    /// </summary>
    [Theory]
    [InlineData("NABC", 0.3f, false, "B is chosen")]
    [InlineData("NABC", 0.8f, false, "A is chosen")]
    [InlineData("AC", 0.3f, false, "C is chosen")]
    [InlineData("BC", 0.3f, true, "B is kicked")]
    [InlineData("BC", 0.8f, true, null)]
    [InlineData("BC", 1.2f, true, "C is kicked")]
    [InlineData("AC", 0.3f, true, null)]
    public void A_click_is_for_the_row_that_was_seen_there(string lords, float later, bool kicks, string? expected)
    {
        Draw(lords);
        stage.Advance(later);
        Click(Second + (kicks ? new Vector2(100, 0) : default));
        // Null stands for no hit, and a click that counted twice would throw here.
        Assert.Equal(expected, done.SingleOrDefault());
    }

    [Fact]
    public void Who_takes_the_place_of_one_who_has_just_left_is_not_kicked_for_him()
    {
        Draw("A");
        stage.Advance(0.4f);
        Draw("AN");
        stage.Advance(0.4f);
        // N has been there for 0.4 seconds, and B has been gone for 0.8; neither is enough for a
        // kick.
        Click(Second + new Vector2(100, 0));
        Assert.Empty(done);
    }

    /// <summary>There is news before and after.</summary>
    [Theory]
    [InlineData("a notch down", "ABCDE", "C is kicked")]
    [InlineData("a notch down", "NABCDE", null)]
    [InlineData("a click at the bar's head", "ABCDE", "A is kicked")]
    [InlineData("past its end, from where it springs back", "ABCDE", "C is kicked")]
    [InlineData("to its end, which comes back by a row that has gone", "BCDE", "C is kicked")]
    public void What_the_player_scrolls_he_sees_move(string way, string lords, string? expected)
    {
        Draw("ABCDE");
        stage.Move(Second);
        if (way == "a notch down" || way.StartsWith("to its end"))
            stage.Wheel(-1);
        else if (way == "a click at the bar's head")
            Click(Second + new Vector2(145, 70));
        else
        {
            stage.Press(Second);
            stage.Move(Second + new Vector2(0, 100));
            stage.Advance(0.02f);
            stage.Release();
        }
        stage.Advance(0.2f);
        Draw(lords);
        if (way.StartsWith("to its end"))
            rows.Height -= 100;
        stage.Advance(0.2f);
        // Scrolling also presses and clicks; only the last click is to count.
        done.Clear();
        Click(Second + new Vector2(100, 0));
        Assert.Equal(expected, done.SingleOrDefault());
    }
}
