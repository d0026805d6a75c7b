/*
 * Checks who hears of a press, drag, drop, click or hover, and in what order. The constructor
 * builds the same scene for each test, small components write what they are told into the shared
 * list Told, and Drag plays a whole gesture and returns that list as one string. Tests change the
 * scene or hook into Taps first, then compare the string. Drag doesn't empty Told, so a test with
 * several gestures must clear it where old entries would get in the way.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

/// <summary>
/// A screen (the canvas object) with a list that scrolls up and down; in it a card; beside it a shelf to drop things on.
/// Everybody writes down what he is told.
/// </summary>
public class PointerTests
{
    /// <summary>
    /// Static, so that every component can reach it without being handed a list. It relies on the
    /// tests of one class running one after another, and the constructor empties it for each.
    /// </summary>
    static readonly List<string> Told = [];

    abstract class Teller : Component { protected void Tell(string what) => Told.Add($"{Node.Name} {what}"); }

    sealed class Taps : Teller, IPress, IRelease, IClick
    {
        public Action<Pointer>? OnPressed, OnClicked;
        /// <summary>
        /// Writes first and calls the hook afterwards, because a hook may destroy this very object.
        /// </summary>
        public void OnPress(Pointer p) { Tell("press"); OnPressed?.Invoke(p); }
        public void OnRelease(Pointer p) => Tell("release");
        public void OnClick(Pointer p) { Tell("click"); OnClicked?.Invoke(p); }
    }

    sealed class Drags : Teller, IDrag
    {
        public void OnDragStart(Pointer p) => Tell("drag");
        public void OnDrag(Pointer p) { }
        public void OnDragEnd(Pointer p) => Tell("end");
    }

    sealed class Clicks : Teller, IClick { public void OnClick(Pointer p) => Tell("click"); }
    /// <summary>
    /// A drop is expected to come with the dragged object still set, which is why the drop must be
    /// told before the drag ends.
    /// </summary>
    sealed class Drops : Teller, IDrop { public void OnDrop(Pointer p) => Tell($"gets {p.Dragged!.Name}"); }
    sealed class Hovers : Teller, IHover { public void OnEnter(Pointer p) => Tell("in"); public void OnLeave(Pointer p) => Tell("out"); }

    readonly Stage stage = new(new TestHost());
    readonly Node canvas, list, card, shelf;

    public PointerTests()
    {
        Told.Clear();
        canvas = new Node("Canvas", stage.Root) { Size = new(1280, 720) };
        canvas.Add<Drags>();
        canvas.Add<Clicks>();
        list = Picture("List", canvas, new(-300, 0), new(400, 400));
        list.Add<Mask>();
        var content = new Node("Content", list) { Size = new(400, 900) };
        list.Add<Scroll>().Content = content;
        card = Picture("Card", content, Vector2.Zero, new(100, 100));
        card.Add<Taps>();
        shelf = Picture("Shelf", canvas, new(300, 0), new(200, 200));
        shelf.Add<Drops>();
        stage.Advance();                // the list puts its content into place
        // Moves the card to the middle of the list's window, wherever scrolling has put the
        // content: if the content's centre lies 250 below the list's, the card goes 250 above the
        // content's centre.
        card.Position = content.To(list, Vector2.Zero) * -1;
        // Forgets whatever building the scene may have caused, so tests start with an empty list.
        Told.Clear();
    }

    static Node Picture(string name, Node parent, Vector2 at, Vector2 size)
    {
        var node = new Node(name, parent) { Size = size, Position = at };
        node.Add<Image>();
        return node;
    }

    /// <summary>Presses in the middle of an object, moves by steps, releases.</summary>
    string Drag(Node from, params Vector2[] steps)
    {
        // Taken before the press, since a hook may destroy or move the object during the gesture.
        var at = from.ToScreen(Vector2.Zero);
        stage.Advance();
        stage.Advance(1);               // time to see what has changed since the last click
        stage.Press(at);
        foreach (var step in steps)
            stage.Move(at += step);
        stage.Release();
        stage.Advance();
        return string.Join(", ", Told);
    }

    /// <summary>
    /// Y grows upwards. The card's centre is at -300 and the shelf's at 300, so Right and then
    /// ToShelf ends at 320, inside the shelf's 200 to 400.
    /// </summary>
    static readonly Vector2 Down = new(0, -20), Right = new(20, 0), ToShelf = new(600, 0);

    /// <summary>
    /// A move of 3 by 3, about 4.2 long, still ends in a click; the steps of 20 in the other tests
    /// start a drag.
    /// </summary>
    [Fact]
    public void A_tap_is_a_press_that_hardly_moves() => Assert.Equal("Card press, Card release, Card click", Drag(card, new Vector2(3, 3)));

    [Fact]
    public void A_list_takes_drags_its_own_way_and_the_press_is_over()
    {
        float before = list.Get<Scroll>()!.Offset.Y;
        // The scroll takes the drag silently, so the proof is threefold: the card is released
        // without a click, the canvas hears nothing, and the offset grows.
        Assert.Equal("Card press, Card release", Drag(card, -Down, -Down));
        Assert.True(list.Get<Scroll>()!.Offset.Y > before);
    }

    /// <summary>
    /// The first step decides: it goes sideways, which the list doesn't want, and the later step
    /// down doesn't bring the drag back to the list.
    /// </summary>
    [Fact]
    public void Other_drags_go_on_to_the_screen() => Assert.Equal("Card press, Card release, Canvas drag, Canvas end", Drag(card, Right, Down));

    [Fact]
    public void A_press_may_switch_the_list_off_and_the_same_drag_reaches_the_screen()
    {
        // The list must be asked about the drag after the press has been told, not before;
        // otherwise the scroll would still be taken as the one that wants it.
        card.Get<Taps>()!.OnPressed = _ => list.Get<Scroll>()!.Enabled = false;
        Assert.Equal("Card press, Card release, Canvas drag, Canvas end", Drag(card, Down, Down));
    }

    [Fact]
    public void What_is_dragged_is_dropped_before_its_drag_ends()
    {
        card.Add<Drags>();
        // The card is both pressed and dragged, so its release comes after the drag has started.
        // Where the canvas takes the drag, the card is released before.
        Assert.Equal("Card press, Card drag, Card release, Shelf gets Card, Card end", Drag(card, Right, ToShelf));
    }

    [Fact]
    public void A_copy_that_hangs_on_the_pointer_lets_the_drop_through()
    {
        card.Add<Drags>();
        var copy = Picture("Copy", canvas, shelf.Position, new(100, 100));
        copy.Get<Image>()!.TakesPointer = true;
        // The object's own setting wins over that of its image, which the line before has turned
        // on to make the test strict.
        copy.TakesPointer = false;
        Assert.EndsWith("Shelf gets Card, Card end", Drag(card, Right, ToShelf));
    }

    [Fact]
    public void Who_is_destroyed_in_the_middle_hears_no_more()
    {
        card.Get<Taps>()!.OnPressed = _ => card.Destroy();
        // Neither release nor click follows, and the canvas behind doesn't get the click in its
        // place.
        Assert.Equal("Card press", Drag(card));
    }

    [Fact]
    public void A_helper_can_pass_its_click_on_to_the_screens_alone()
    {
        // Stands between card and canvas and would write "List click" if the click were passed on
        // to the next parent.
        list.Add<Taps>();
        card.Get<Taps>()!.OnClicked = p => p.PassOn();
        Assert.Equal("Card press, Card release, Card click, Canvas click", Drag(card));
    }

    public static TheoryData<string, bool> Covers => new()
    {
        { "nothing to do with the pointer", true },
        { "catches", false },
        { "catches, fully transparent", false },
        { "catches, hidden", true },
        { "catches, flat", true },
        { "button", false },
        { "button, can't be used", false },
        { "button, switched off", true },
        { "catches, cut off by a mask", true },
    };

    /// <summary>Something lies over the card: does the tap reach the card?</summary>
    [Theory, MemberData(nameof(Covers))]
    public void The_front_most_that_catches_gets_the_tap(string cover, bool reaches)
    {
        // For the mask case the window is a strip from 295 to 305. The cover, 1280 high around
        // 300, would still reach down over the card at 0, so only the mask keeps it from catching
        // the tap.
        var mask = new Node("Mask", canvas) { Size = new(1280, cover.Contains("mask") ? 10 : 720), Position = new(0, cover.Contains("mask") ? 300 : 0) };
        mask.Add<Mask>();
        var over = Picture("Cover", mask, Vector2.Zero, new(1280, 1280));
        if (cover.StartsWith("catches"))
            over.Get<Image>()!.TakesPointer = true;
        if (cover.Contains("transparent"))
            over.Alpha = 0;
        if (cover.Contains("hidden"))
            over.Active = false;
        if (cover.Contains("flat"))
            over.Scale = new(1, 0);
        if (cover.StartsWith("button"))
            over.Add<Button>();
        if (cover.Contains("can't"))
            over.Get<Button>()!.Interactable = false;
        if (cover.Contains("switched off"))
            over.Get<Button>()!.Enabled = false;
        Drag(card);
        Assert.Equal(reaches, Told.Contains("Card click"));
    }

    [Fact]
    public void What_is_raised_is_touched_before_all_layers()
    {
        Picture("Cover", canvas, Vector2.Zero, new(1280, 720)).Add<Button>();
        card.Raise(1, takesPointer: false);
        // Raised without taking the pointer, the card stays behind the button, which catches the
        // tap and writes nothing.
        Assert.Equal("", Drag(card));
        card.Raise(1);
        Assert.Equal("Card press, Card release, Card click", Drag(card));
        card.Lower();
        Told.Clear();
        Assert.Equal("", Drag(card));
    }

    [Fact]
    public void The_pointer_stays_inside_an_object_while_it_is_over_its_parts()
    {
        shelf.Add<Hovers>();
        Picture("Part", shelf, Vector2.Zero, new(50, 50)).Add<Hovers>();
        // Offsets from the shelf's centre: 80 is on the shelf but beside the part, whose half
        // width is 25; 0 is on both; 300 is outside. "Shelf out" may come only at the last.
        foreach (var at in new Vector2[] { new(80, 0), Vector2.Zero, new(80, 0), new(300, 0) })
        {
            stage.Move(shelf.ToScreen(at));
            stage.Advance();
        }
        Assert.Equal("Shelf in, Part in, Part out, Shelf out", string.Join(", ", Told));

        Told.Clear();
        var window = Picture("Window", canvas, Vector2.Zero, new(1280, 720));
        window.Add<Hovers>();
        stage.Advance();                // opens under a mouse that rests
        Assert.Equal(["Window in"], Told);
    }
}
