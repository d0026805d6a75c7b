/*
 * Checks what a DrawList decides to draw, by painting it on a PaperScreen and comparing pixels.
 * DrawList.Update goes through the stage and returns whether anything looks different; only then
 * is the list painted. Pictures lie on pages that Pages loads in the background, so most
 * comparisons first wait until loading is over, while a few take a single frame without waiting to
 * see what a player would see at once. Pages and Resources are shared by the whole process, which
 * is why they are opened before a test and forgotten after it.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public sealed class DrawListTests : IDisposable
{
    const int Width = 320, Height = 180;        // a quarter of the scene's size
    readonly Stage stage = new(new TestHost { ScreenSize = new(Width, Height) });

    public DrawListTests() => PaperScreen.OpenPictures();
    public void Dispose() => Resources.Forget();

    /// <summary>
    /// Takes place and size in pixels of the small screen and turns them into scene units, four to
    /// a pixel. Code that sets Position directly uses scene units: 40 there is 10 pixels.
    /// </summary>
    Node Picture(Node parent, string sprite, float x, float y, float width, float height, Colour colour)
    {
        var node = new Node(sprite, parent) { Size = new Vector2(width, height) * 4, Position = new Vector2(x, y) * 4 };
        var image = node.Add<Image>();
        (image.Sprite, image.Colour) = (sprite, colour);
        return node;
    }

    /// <summary>
    /// Brings the screen to its final state. An Update may ask for pages that aren't loaded yet, so
    /// this waits and goes round again until none is on its way. With a list that has drawn before,
    /// only changes are painted.
    /// </summary>
    void Draw(DrawList list, PaperScreen screen)
    {
        for (bool again = true; again; again = Pages.Busy)
        {
            Pages.WaitForAll();
            if (list.Update(stage))
                screen.Draw(list);
        }
    }

    [Fact]
    public void What_is_drawn_in_a_later_layer_lies_over_what_came_between_and_under_what_follows()
    {
        PaperScreen Shown(bool moved)
        {
            // Shown runs twice on the same stage, so the patches of the first run must go.
            stage.Root.DestroyRows();
            Node Patch(float x, Colour colour) => Picture(stage.Root, "solid", x, 0, 40, 40, colour);
            // The red label lies between green and blue once it is drawn in the layer; in its own
            // place it would be beneath both. The patches are 40 wide and 10 apart, so a wrong
            // order shows in the pixels.
            var label = Patch(0, new(255, 0, 0));
            Patch(-10, new(0, 255, 0));
            var layer = new Node("Layer", stage.Root);
            Patch(10, new(0, 0, 255));
            if (moved)
                label.MoveTo(layer);
            else
                label.DrawIn(layer);
            var screen = new PaperScreen(Width, Height);
            Draw(new(), screen);
            return screen;
        }
        Assert.Equal(Shown(moved: true).Pixels, Shown(moved: false).Pixels);
    }

    [Fact]
    public void What_is_raised_brings_along_what_it_has_in_a_layer()
    {
        var figure = new Node("Figure", stage.Root);
        Picture(figure, "solid", 0, 0, 40, 40, new(255, 0, 0)).DrawIn(new Node("Layer", stage.Root));
        PaperScreen below = new(Width, Height), above = new(Width, Height);
        // Both pictures come from a new list, so the second shows the raised figure drawn from
        // nothing and not what was left from before.
        Draw(new(), below);
        figure.Raise(1);
        Draw(new(), above);
        Assert.Equal(below.Pixels, above.Pixels);
    }

    /// <summary>A window keeps its picture and is told only what changed: it must always look as if all were drawn anew.</summary>
    [Fact]
    public void A_picture_that_is_kept_up_to_date_equals_one_drawn_anew()
    {
        // The fixed seed repeats the same changes in each run, so a step that is named in a
        // failure can be reached again.
        var dice = new Random(7);
        var nodes = new List<Node>();
        var list = new DrawList();
        var kept = new PaperScreen(Width, Height);
        for (int step = 0; step < 60; step++)
        {
            for (int change = dice.Next(1, 4); change > 0; change--)
                Change(dice, nodes);
            stage.Advance();
            // The kept screen goes through one list for all steps, while the other gets a new list
            // and an empty screen. A change that Update misses, or an area that it leaves
            // unpainted, makes them differ.
            Draw(list, kept);
            var anew = new PaperScreen(Width, Height);
            Draw(new DrawList(), anew);
            Assert.True(kept.Pixels.AsSpan().SequenceEqual(anew.Pixels), $"differs after step {step}");
        }
    }

    /// <summary>
    /// Makes one random change. The root is picked only while there are no nodes, and it leads to
    /// case 0, which adds one. From 30 nodes on the first case no longer holds, and such a throw
    /// changes nothing.
    /// </summary>
    void Change(Random dice, List<Node> nodes)
    {
        // Destroying a node ends those below it too, and they may still be in the list.
        nodes.RemoveAll(node => !node.Alive);
        var node = nodes.Count == 0 ? stage.Root : nodes[dice.Next(nodes.Count)];
        // In steps of 16 scene units, which are 4 pixels, from -640 to 624 across and -384 to 368
        // up, so nodes also get partly or wholly off the screen.
        var place = new Vector2(dice.Next(-40, 40), dice.Next(-24, 24)) * 16;
        switch (node == stage.Root ? 0 : dice.Next(14))
        {
            case 0 or 1 or 2 when nodes.Count < 30:
                // One in three is half transparent. Opaque ones hide what is beneath them and the
                // others must blend with it, so both ways are tried.
                var colour = new Colour((byte)dice.Next(256), (byte)dice.Next(256), (byte)dice.Next(256), dice.Next(3) == 0 ? (byte)128 : (byte)255);
                nodes.Add(Picture(dice.Next(2) == 0 ? stage.Root : node, dice.Next(3) == 0 ? "ring" : "solid", place.X / 8, place.Y / 8, dice.Next(1, 20) * 8, dice.Next(1, 14) * 8, colour));
                if (dice.Next(4) == 0)
                    nodes[^1].Add<Mask>();
                break;
            case 3 or 4:
                node.Position = place;
                break;
            case 5:
                node.Active = !node.Active;
                break;
            case 6:
                node.Index = dice.Next(4);
                break;
            case 7:
                node.Alpha = dice.Next(3) / 2f;
                break;
            case 8:
                node.Size = new(dice.Next(1, 20) * 32, dice.Next(1, 14) * 32);
                break;
            case 9:
                // Gives -1, 0 or 1: mirrored, without any width, or as it was.
                node.Scale = new(dice.Next(3) - 1, 1);
                break;
            case 10 when node.Parent == stage.Root:
                node.Raise(dice.Next(3));
                break;
            case 10:
                node.Lower();
                break;
            // Only one throw in three destroys, so that the scene can grow.
            case 11 when dice.Next(3) == 0:
                node.Destroy();
                break;
            case 12:
                node.Add<Image>().Sprite = "ring";
                break;
            case 13 when node.Get<Image>() is { } image:
                image.Remove();
                break;
        }
    }

    [Fact]
    public void Nothing_is_drawn_and_no_memory_taken_while_nothing_changes()
    {
        Picture(stage.Root, "solid", 0, 0, 100, 100, Colour.White).Add<Text>().Content = "城墙";
        var list = new DrawList();
        Draw(list, new(Width, Height));
        // Everything is loaded and drawn by now. This Update also goes ahead of the measuring, so
        // that what a first quiet call may take doesn't count.
        Assert.False(list.Update(stage));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            Assert.False(list.Update(stage));
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_page_is_let_go_a_while_after_it_was_last_shown_and_comes_back()
    {
        Picture(stage.Root, "solid", 0, 0, 128, 128, Colour.Black);
        var ring = Picture(stage.Root, "ring", 0, 0, 128, 128, Colour.White);
        var (list, screen) = (new DrawList(), new PaperScreen(Width, Height));
        // Lets time pass with frames drawn, and returns the bytes that pages hold afterwards.
        long After(int seconds)
        {
            Pass(seconds, list, screen);
            return Pages.Bytes;
        }
        long both = After(30);
        var first = screen.Pixels.ToArray();
        ring.Active = false;
        Assert.Equal(both, After(5));
        // The ring's page has 128 by 128 points of 4 bytes, 65536 in all. It is still held about 5
        // seconds after it was hidden and gone after about 25.
        Assert.Equal(both - 128 * 128 * 4, After(20));
        ring.Active = true;
        // One frame is enough, as Draw waits for the page to be loaded again.
        Assert.Equal(both, After(0));
        Assert.Equal(first, screen.Pixels);
    }

    /// <summary>
    /// Draws four frames a second and one more: Pass(0) is a single frame and Pass(2) nine, or 2.25
    /// seconds.
    /// </summary>
    void Pass(int seconds, DrawList list, PaperScreen screen)
    {
        for (int i = 0; i <= seconds * 4; i++)
        {
            stage.Advance(0.25f);
            Draw(list, screen);
        }
    }

    [Theory]
    [InlineData(128)]
    [InlineData(64)]
    [InlineData(32)]
    public void A_page_that_was_read_ahead_shows_in_the_first_frame_just_as_it_would_later(int size)
    {
        var (list, screen, late) = (new DrawList(), new PaperScreen(Width, Height), new PaperScreen(Width, Height));
        Pages.ReadAhead(Resources.Pictures(["ring"]), 1);
        Draw(list, screen);
        Pass(2, list, screen);
        var ring = Picture(stage.Root, "ring", 0, 0, size, size, Colour.White);
        // One Update without waiting for pages, unlike Draw: this is the first frame that a player
        // would get.
        list.Update(stage);
        screen.Draw(list);
        var first = screen.Pixels.ToArray();
        // Nothing may be on its way, or the first frame would have shown something that is still
        // to be replaced.
        Assert.False(Pages.Busy);

        ring.Active = false;
        // Long enough for the page to be let go, so that the late picture comes from a page loaded
        // in the usual way.
        Pass(30, list, screen);
        ring.Active = true;
        Draw(new DrawList(), late);
        // Two empty screens would be equal as well, so some white of the ring must be there.
        Assert.Contains(uint.MaxValue, first);
        Assert.Equal(late.Pixels, first);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_picture_that_is_kept_comes_back_at_once_after_a_long_time(bool kept)
    {
        var (list, screen) = (new DrawList(), new PaperScreen(Width, Height));
        // In the second case another picture is kept, so the ring has nothing to show until its
        // page is back.
        Pages.KeepSmall(Resources.Pictures([kept ? "ring" : "solid"]));
        var ring = Picture(stage.Root, "ring", 0, 0, 128, 128, Colour.White);
        Pass(2, list, screen);
        var sharp = screen.Pixels.ToArray();
        ring.Active = false;
        Pass(60, list, screen);

        ring.Active = true;
        // A single frame without waiting. The kept ring has white points in it at once, the other
        // none.
        if (list.Update(stage))
            screen.Draw(list);
        Assert.Equal(kept, screen.Pixels.Contains(uint.MaxValue));
        // Now the page is waited for, and either way the sharp picture must return.
        Pass(0, list, screen);
        Assert.Equal(sharp, screen.Pixels);
    }

    [Fact]
    public void A_zoom_ends_with_the_page_in_the_one_size_that_it_needs()
    {
        var ring = Picture(stage.Root, "ring", 0, 0, 128, 128, Colour.White);
        var (list, screen) = (new DrawList(), new PaperScreen(Width, Height));
        // Shows one frame for each zoom without waiting for pages, as in a real movement, then
        // lets 3 seconds pass so that sizes no longer needed can go.
        long Through(params float[] zooms)
        {
            foreach (float zoom in zooms)
            {
                ring.Scale = new(zoom);
                stage.Advance();
                if (list.Update(stage))
                    screen.Draw(list);
            }
            for (int i = 0; i < 12; i++)
            {
                stage.Advance(0.25f);
                Draw(list, screen);
            }
            return Pages.Bytes;
        }
        long full = Through(1);
        var first = screen.Pixels.ToArray();
        // At 0.2 the ring is 25.6 pixels wide, for which a page of 32 by 32 is enough: 65536 bytes
        // go and 4096 come. The sum leaves no room for a page of 64 from the step at 0.5.
        Assert.Equal(full - 128 * 128 * 4 + 32 * 32 * 4, Through(0.5f, 0.2f));
        Assert.Equal(full, Through(0.5f, 1));
        Assert.Equal(first, screen.Pixels);
    }

    [Fact]
    public void Frames_and_texts_of_a_list_are_two_batches_but_what_overlaps_keeps_its_order()
    {
        Picture(stage.Root, "solid", 0, 0, Width, Height, Colour.Black);
        // The rows are 32 high and 40 apart, so none touches another and their frames can be drawn
        // together before all the texts.
        for (int i = 0; i < 4; i++)
            Picture(stage.Root, "ring", 0, i * 40 - 60, 100, 32, Colour.White).Add<Text>().Content = "12";
        Assert.Equal(3, Batches());             // the ground, the frames, the texts
        // Reaches over the two middle rows with their texts. It has to come after them and can't
        // join the earlier frames, which makes a fourth batch.
        Picture(stage.Root, "ring", 0, 0, 100, 100, Colour.White);
        Assert.Equal(4, Batches());
    }

    /// <summary>
    /// The first Draw gets the pages loaded. After Forget, Update lists the whole scene again,
    /// where it would otherwise find nothing changed.
    /// </summary>
    int Batches()
    {
        var list = new DrawList();
        Draw(list, new(Width, Height));
        list.Forget();
        list.Update(stage);
        return list.Batches.Count;
    }

    [Fact]
    public void What_a_solid_picture_hides_is_not_drawn()
    {
        for (int i = 0; i < 20; i++)
            Picture(stage.Root, "ring", 0, 0, 100, 100, Colour.White);
        Picture(stage.Root, "solid", 0, 0, Width, Height, Colour.White);
        var list = new DrawList();
        Draw(list, new(Width, Height));
        list.Forget();
        list.Update(stage);
        // The white ground comes last and covers the screen, so none of the 20 rings is left in
        // the list.
        Assert.Equal(1, list.QuadCount);
    }

    [Fact]
    public void What_moves_behind_a_solid_picture_draws_nothing_until_it_comes_out()
    {
        var walker = Picture(stage.Root, "ring", 0, 0, 20, 20, Colour.White);
        Picture(stage.Root, "solid", 0, 0, 160, 160, Colour.Black);
        var list = new DrawList();
        Draw(list, new(Width, Height));
        // 10 pixels aside, the walker is still behind the cover, which reaches 80 from the middle.
        // At 400 units, or 100 pixels, its near edge is at 90 and it is out.
        walker.Position = new(40, 0);
        Assert.False(list.Update(stage));
        walker.Position = new(400, 0);
        Assert.True(list.Update(stage));
    }

    [Theory]
    [InlineData("closes")]
    [InlineData("fades")]
    [InlineData("moves")]
    public void A_text_beneath_a_whole_screen_costs_nothing_and_is_right_as_soon_as_it_shows(string how)
    {
        var clock = new Node("Clock", stage.Root) { Size = new(1280, 720) }.Add<Text>();
        (clock.FontSize, clock.Content) = (120, "10:00");
        var cover = Picture(stage.Root, "solid", 0, 0, Width + 16, Height + 16, Colour.Black);
        var (list, kept, anew) = (new DrawList(), new PaperScreen(Width, Height), new PaperScreen(Width, Height));
        Draw(list, kept);

        clock.Content = "9:59";
        // Taken after the new text is set, so only what Update does is measured. Hidden letters
        // must not be laid out yet.
        long before = GC.GetAllocatedBytesForCurrentThread();
        bool draws = list.Update(stage);
        Assert.Equal((false, before), (draws, GC.GetAllocatedBytesForCurrentThread()));

        (cover.Active, cover.Alpha, cover.Position) = (how != "closes", how == "fades" ? 0.5f : 1, new(how == "moves" ? 800 : 0, 0));
        // The changed text has to be laid out now, in whichever way it comes to light. When the
        // cover moves by 200 pixels it frees only a part of the screen.
        Draw(list, kept);
        Draw(new(), anew);
        Assert.True(kept.Pixels.AsSpan().SequenceEqual(anew.Pixels));
    }

    /// <summary>
    /// One step below full alpha already lets the walker through a little, so its movement must be
    /// drawn.
    /// </summary>
    [Theory]
    [InlineData(255, false)]
    [InlineData(254, true)]
    public void Only_an_opaque_shade_hides_what_moves_behind_it(byte alpha, bool draws)
    {
        var walker = Picture(stage.Root, "ring", 0, 0, 20, 20, Colour.White);
        var shade = new Node("Ground", stage.Root).Add<Shade>();
        (shade.Everywhere, shade.Colour) = (true, new(40, 0, 0, alpha));
        var list = new DrawList();
        Draw(list, new(Width, Height));
        walker.Position = new(40, 0);
        Assert.Equal(draws, list.Update(stage));
    }

    [Fact]
    public void A_change_that_looks_the_same_draws_nothing()
    {
        var bar = Picture(stage.Root, "solid", 0, 0, 100, 10, Colour.White).Need<Image>("");
        bar.Fill = 0.5f;
        var list = new DrawList();
        Draw(list, new(Width, Height));
        // Too small a change to alter any colour, whereas the Fill from 0.5 to 0.6 moves the bar's
        // edge by 10 pixels.
        bar.Shine = 0.0001f;
        Assert.False(list.Update(stage));
        bar.Fill = 0.6f;
        Assert.True(list.Update(stage));
    }

    [Fact]
    public void When_the_room_for_letters_is_used_up_it_starts_anew_and_none_is_missing()
    {
        var text = new Node("Text", stage.Root) { Size = new(1280, 720) }.Add<Text>();
        text.FontSize = 240;
        var list = new DrawList();
        var kept = new PaperScreen(Width, Height);
        // Fifteen rounds with 100 new signs each, so no round can use letters of an earlier one
        // and the room fills up. The list must notice when it starts anew, or it would show the
        // wrong signs.
        for (int first = 0x4E00; first < 0x4E00 + 1500; first += 100)
        {
            text.Content = string.Concat(Enumerable.Range(first, 100).Select(rune => (char)rune));
            Draw(list, kept);
        }
        var anew = new PaperScreen(Width, Height);
        Draw(new DrawList(), anew);
        Assert.True(kept.Pixels.AsSpan().SequenceEqual(anew.Pixels));
        // Makes sure that letters were drawn at all, since equal screens could both be empty.
        Assert.Contains(anew.Pixels, pixel => pixel == uint.MaxValue);
    }

    [Fact]
    public void A_broken_picture_is_told_once_and_the_rest_is_drawn()
    {
        Provokes("missing", "\"pictures\"");
        Picture(stage.Root, "solid", 0, 0, 64, 64, Colour.White);
        var screen = new PaperScreen(Width, Height);
        var list = new DrawList();
        // Three nodes for each of the two bad pictures, and still only one message for each.
        for (int i = 0; i < 3; i++)
        {
            Picture(stage.Root, "broken", 0, 0, 64, 64, Colour.White);
            Picture(stage.Root, "missing", 0, 0, 64, 64, Colour.White);
            Draw(list, screen);
        }
        var errors = Logged.Lines;
        // The bad pictures lie over the white one in the middle and must not paint anything on it.
        Assert.Equal(uint.MaxValue, screen[Width / 2, Height / 2]);
        Assert.Equal(2, errors.Count);
        Assert.Contains(errors, error => error.Contains("missing"));
        Assert.Contains(errors, error => error.Contains("\"pictures\""));
    }
}
