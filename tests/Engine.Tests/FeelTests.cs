/*
 * Builds pieces of skin from markup, drives them with simulated pointer, keys and text, and checks
 * what a player would notice: tint, cursor, movement, alpha, focus and clicks. Make, Click,
 * MiddleOf and the stage come from the base class. Input goes to the stage, and Advance then lets
 * frames run before a result is read. Pass does the same for a span of time and finishes page
 * loads before each frame. The form tests share the list told, which Form fills with the names of
 * clicked buttons; xUnit makes a new instance for each case, so it starts empty.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

/// <summary>What every skin does in the hand without saying so.</summary>
public sealed class FeelTests : SkinRun
{
    [Fact]
    public void Every_control_on_the_sheet_of_widgets_answers_the_pointer()
    {
        ((TestHost)stage.Host).ScreenSize = new(1280, 2400);
        var sheet = Make(Read("Panel/WidgetSheet")!);
        Pass(1);
        // The list is fixed before any input, so a press that changes the sheet can't change which
        // controls are visited. Controls already held down are left out, since the checks below
        // compare against a resting state.
        var controls = sheet.GetAll<Control>().Where(control => control is { Node.Visible: true, Interactable: true, Down: false }).ToList();
        int tried = 0;
        foreach (var control in controls)
        {
            var node = control.Node;
            // Tint and corners are taken before the pointer arrives. Taken later, they would
            // include the hover, and the comparisons after the press and after the release would
            // prove nothing.
            var (tint, boxes) = (node.Shade.Tint, Boxes(node));
            stage.Move(MiddleOf(node));
            stage.Advance();
            // What lies under the pointer may be a child of the control, so its nearest Control is
            // compared. Another control there means this one is covered or clipped, and it is
            // skipped without counting as tried.
            if (!ReferenceEquals(stage.Mouse.Over?.GetInParents<Control>(), control))
                continue;       // cut off by its list
            tried++;
            string which = $"{node.Name} at {MiddleOf(node)}";
            // One lightened part is enough, and it has to be text or an image with a sprite: an
            // image without one would shine unseen.
            Assert.True(node.GetAll<Graphic>().Any(part => part is Text or Image { Sprite: not null } && part.Shine > 0), $"{which} doesn't lighten");
            Assert.Equal(control is Input ? Cursor.Beam : Cursor.Hand, stage.Cursor);

            stage.Press(MiddleOf(node));
            stage.Advance();
            Assert.True(control is Input || node.Shade.Tint.R < tint.R, $"{which} doesn't darken");
            // Sinking shows either as a graphic that has moved or as a face whose sprite name ends
            // in "pressed". Only the first needs the corners taken above. Fields and sliders are
            // exempt.
            Assert.True(control is Input or Slider || !Boxes(node).SequenceEqual(boxes) || control.Look!.Face!.Sprite!.EndsWith("pressed"), $"{which} doesn't sink");

            stage.Release();
            // Releasing alone would leave the pointer on the control and so keep the hover.
            // Pressing at the screen's origin takes it away, so that the state of rest can be
            // compared.
            stage.Press(Vector2.Zero);
            stage.Release();
            stage.Advance();
            Assert.Equal(tint, node.Shade.Tint);
            Assert.All(node.GetAll<Graphic>(), part => Assert.Equal(0, part.Shine));
        }
        // Skipped controls fail nothing by themselves, so without this the test could pass having
        // tried none. The division is whole: of 9 controls at least 5 must be reached, of 10 at
        // least 6.
        Assert.True(tried > controls.Count / 2, $"only {tried} of {controls.Count} could be reached");

        // Corners are in screen coordinates, so a shift of the node or of any parent counts as
        // movement, not only one of the graphic inside its node.
        static List<Vector2> Boxes(Node node) => [.. node.GetAll<Graphic>().Select(part => part.Node.ToScreen(part.Box.Min))];
    }

    [Theory]
    [InlineData("""<Text name="It" size="90 40" text="Link" with="Button"/>""", Cursor.Hand)]
    [InlineData("""<Input name="It" size="90 40" look="field"/>""", Cursor.Beam)]
    [InlineData("""<Button name="It" size="90 40" look="primary" usable="no"/>""", Cursor.Arrow)]
    [InlineData("""<Node name="It" size="2560 1600" with="Button"/>""", Cursor.Arrow)]
    [InlineData("""<Button name="It" size="90 40"><Dim/></Button>""", Cursor.Arrow)]
    public void Only_what_invites_a_click_changes_the_pointer_and_darkens(string control, Cursor expected)
    {
        var it = Make($"<Node>{control}</Node>").Need("It");
        // There is no release before the checks, because the darker tint belongs to a button that
        // is held.
        stage.Press(MiddleOf(it));
        stage.Advance();
        Assert.Equal(expected, stage.Cursor);
        // Only the hand goes with a changed tint. A field shows the beam and yet has to stay
        // white, so the two checks aren't the same.
        Assert.Equal(expected == Cursor.Hand, it.Shade.Tint != Colour.White);
    }

    [Fact]
    public void A_button_that_sinks_is_still_clicked_on_its_upper_edge()
    {
        var button = Make("""<BarButton/>""");
        int clicks = 0;
        button.Need<Button>("").Clicked += () => clicks++;
        // The point lies 6.2 below the top of the button. The press moves the graphics down, so by
        // the release they may have left the pointer, and the click has to count all the same.
        Click(button.ToScreen(new(0, button.Box.Max.Y - 6.2f)));
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData("""<Counter/>""", 0)]
    [InlineData("""<Panel look="hud" size="200 80"/>""", 0)]
    [InlineData("""<Node size="200 80"><Frame sprite="tooltip"/></Node>""", 0)]
    [InlineData("""<Panel look="hud" size="200 80" touch="no"/>""", 1)]
    [InlineData("""<Text size="200 80" text="Words"/>""", 1)]
    public void What_looks_solid_keeps_clicks_from_the_map(string over, int expected)
    {
        // The thing under test comes after the button in the same parent and so lies over it. A
        // count of 0 means it kept the click, 1 that it let it through.
        var map = Make($"""<Node><Button name="Map"/>{over}</Node>""").Need<Button>("Map");
        int clicks = 0;
        map.Clicked += () => clicks++;
        Click(MiddleOf(map.Node));
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void Plus_minus_and_the_groove_of_a_scroll_bar_do_what_they_promise()
    {
        var skin = Make("""<Node><Zoom name="Zoom" least="0" most="8" value="4" pin="top"/><List name="List" size="300 200"><Node height="2000"/></List></Node>""");
        foreach (string sign in new[] { "More", "More", "Less" })
            Click(MiddleOf(skin.Need($"Zoom/{sign}")));
        // From 4, two steps up and one down give 5, so each sign moves the value by one.
        Assert.Equal(5, skin.Need<Slider>("Zoom/SizeSlider").Value);

        var list = skin.Need<Scroll>("List");
        Click(MiddleOf(list.Node));
        Assert.Equal(0, list.At.Y);
        // The list is 300 wide, so 145 right of its middle is 5 inside the right edge, on the
        // groove. The height is still the middle, hence half of the way. The same height without
        // the offset has just been shown to scroll nothing.
        Click(MiddleOf(list.Node) + new Vector2(145, 0));
        Assert.Equal(0.5f, list.At.Y, 0.01f);
    }

    // ---- windows ----

    const string Question = """<Window size="480 236"><Button name="Yes" size="100 10" look="primary"/></Window>""";

    /// <summary>
    /// Counts 60 frames to the second, so Pass(0.5f) runs 30. Loads are finished before every
    /// frame, which keeps an arriving window from being held back by its pictures.
    /// </summary>
    void Pass(float seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Pages.WaitForAll();
            stage.Advance();
        }
    }

    [Fact]
    public void A_window_arrives_in_time_and_then_rests()
    {
        var window = Make(Question);
        // The second round opens the same window again, which has to fade in from the start just
        // as a new one does.
        for (int time = 0; time < 2; time++)
        {
            window.Active = true;
            stage.Advance();
            Assert.InRange(window.Shade.Alpha, 0, 0.1f);
            Pass(8 / 60f);
            Assert.Equal(1, window.Shade.Alpha);

            // Changes.Seen has to stand still for half a second once the window is opaque. An
            // animation that went on setting the same values would be caught here, though nothing
            // would look wrong.
            long seen = Changes.Seen;
            Pass(0.5f);
            Assert.Equal(seen, Changes.Seen);
            window.Active = false;
            Pass(0.1f);
        }
    }

    [Fact]
    public void The_map_does_not_flash_up_between_two_windows()
    {
        var first = Make(Question);
        // The first window must be opaque before it is replaced, or the second would have no
        // finished state to take over.
        Pass(0.2f);
        var second = Make(Question);
        first.Destroy();
        stage.Advance();
        // One frame after the change the second window is already opaque, where one that opens by
        // itself is at 0.1 or less. A fade here would let the map show through.
        Assert.Equal(1, second.Shade.Alpha);
    }

    [Fact]
    public void A_window_waits_for_its_pictures_but_not_for_ever()
    {
        PaperScreen.OpenPictures();
        var window = Make("""<Node with="Arrival"><Column><Image sprite="solid" size="9 9" active="no"/></Column></Node>""");
        // Advance is called directly, not through Pass, because Pass would finish the loads that
        // the window is meant to wait for.
        for (int frame = 0; frame < 10; frame++)
            stage.Advance();        // nothing is drawn, so the page is never taken over
        Assert.InRange(window.Shade.Alpha, 0, 0.01f);
        // Two long steps add 0.4 s, after which the window shows itself although its pictures were
        // never waited for.
        stage.Advance(0.2f);
        stage.Advance(0.2f);
        Assert.Equal(1, window.Shade.Alpha);
        Pages.WaitForAll();
    }

    // ---- forms ----

    readonly List<string> told = [];

    /// <summary>
    /// The markup in beside is put next to field B, and enter becomes attributes of B alone. Each
    /// button, those in beside included, adds its name to told, so told shows both which were
    /// clicked and how often.
    /// </summary>
    Node Form(string beside = "", string enter = "")
    {
        var form = Make($"""
            <Window size="600 400">
              <Input name="A" box="20 20 200 40" look="field"/>
              <Node box="20 80 400 40"><Input name="B" box="0 0 200 40" look="field" {enter}/>{beside}</Node>
              <Button name="Other" box="20 300 100 40" look="secondary"/>
              <Button name="Main" box="200 300 100 40" look="primary"/>
            </Window>
            """, "Form");
        foreach (var button in form.GetAll<Button>())
            button.Clicked += () => told.Add(button.Node.Name);
        // This frame lets the form give its first field the focus. Callers type straight away and
        // rely on it.
        stage.Advance();
        return form;
    }

    [Theory]
    [InlineData("", "", "Main")]
    [InlineData("""<Button name="Code" box="210 0 80 40" look="quiet"/>""", "", "Main")]
    [InlineData("""<Button name="Search" box="210 0 80 40" look="secondary"/>""", "", "Search")]
    [InlineData("", "enter='../../Other'", "Other")]
    [InlineData("", "amount='yes'", null)]      // a click on the button would buy once more
    public void A_form_is_filled_in_and_sent_without_the_mouse(string beside, string enter, string? expected)
    {
        // The path in enter starts at B: up to the node around it, up to the window, then down to
        // Other.
        var form = Form(beside, enter);
        // The first Enter only moves on from A to B; the second, in B, clicks the button. So "1"
        // and "2" end up in different fields.
        foreach (string typed in new[] { "1", "2" })
        {
            stage.Type(typed);
            stage.Press(Key.Enter);
        }
        stage.Advance();
        Assert.Equal(["1", "2"], form.GetAll<Input>().Select(input => input.Content));
        // Joining the names also catches a second click, which would give "MainMain". A null
        // expects no click at all.
        Assert.Equal(expected ?? "", string.Concat(told));
    }

    [Theory]
    [InlineData("城", "城门")]
    [InlineData("", "门")]      // the first word is still being put together
    public void A_form_that_comes_unasked_leaves_the_player_typing(string typed, string expected)
    {
        var form = Form();
        // Typed text and an unfinished composition both count as typing. The composition isn't
        // part of the content, so the last expected value is without it.
        if (typed != "")
            stage.Type(typed);
        else
            stage.Compose("men", 3);
        stage.Advance(1);
        // The new form has an A of its own. Had it taken the focus, the next character would be
        // missing from the first form, which is the one checked.
        Form();
        stage.Type("门");
        stage.Advance();
        Assert.Equal(expected, form.Need<Input>("A").Content);
    }

    [Theory]
    [InlineData("Form", "one two")]
    [InlineData("Other", "one two")]        // can't be used now
    [InlineData("Main", "one")]
    public void A_press_that_does_nothing_leaves_the_player_typing(string on, string expected)
    {
        var form = Form();
        form.Need<Button>("Other").Interactable = false;
        stage.Type("one");
        stage.Advance(1);
        // The form's own origin and the unusable button both leave the focus in A, so " two"
        // follows "one". Main takes the focus away, and the rest of the typing never reaches A.
        Click(on == "Form" ? form.ToScreen(default) : MiddleOf(form.Need(on)));
        stage.Type(" two");
        stage.Advance();
        Assert.Equal(expected, form.Need<Input>("A").Content);
    }

    /// <summary>A name or an amount is typed anew. One key would erase a notice, or what is being written to somebody.</summary>
    [Theory]
    [InlineData("", "x")]
    [InlineData("draft='yes'", "oldx")]
    [InlineData("lines='yes'", "oldx")]
    public void What_gets_the_focus_by_itself_is_selected_unless_it_is_being_written(string kind, string expected)
    {
        var field = Make($"""<Window size="300 200"><Input name="It" size="200 40" look="field" text="old" {kind}/></Window>""").Need<Input>("It");
        stage.Advance();
        stage.Press(Key.Tab);
        // One letter shows whether the text was selected: if so it is replaced and "x" remains, if
        // not the letter is added and gives "oldx".
        stage.Type("x");
        stage.Advance();
        Assert.Equal(expected, field.Content);
    }

    /// <summary>It may have opened a window whose field has the focus already.</summary>
    [Theory]
    [InlineData(0.2f, "", 1)]
    [InlineData(0.2f, "x", 2)]
    [InlineData(0.5f, "", 2)]
    public void The_second_half_of_a_quick_Enter_does_nothing(float after, string typed, int clicks)
    {
        var form = Form();
        // Stands in for a click that opens something with a focused field. With the focus back in
        // the last field, a second Enter would reach Main again if nothing held it off.
        void AskAgain() => stage.Focus = form.GetAll<Input>().Last();
        form.Need<Button>("Main").Clicked += AskAgain;
        AskAgain();
        stage.Press(Key.Enter);
        stage.Advance();
        stage.Advance(after);
        // Typing between the two shows that the second Enter is meant, so it counts even after 0.2
        // s. Without it the pause has to be longer, and 0.5 s is enough.
        if (typed != "")
            stage.Type(typed);
        stage.Press(Key.Enter);
        stage.Advance();
        Assert.Equal(clicks, told.Count);
    }

    [Fact]
    public void Enter_does_not_reach_through_a_question()
    {
        Form();
        Make(Question);
        // Enter is pressed twice because in the form the first would only move from A to B. The
        // question's own button isn't recorded, so any entry in told would come from the form
        // beneath.
        stage.Press(Key.Enter);
        stage.Press(Key.Enter);
        stage.Advance();
        Assert.Empty(told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_field_keeps_Escape_and_finishes_only_when_it_was_used(bool used)
    {
        Form().Need<Input>("A").Finished += told.Add;
        if (used)
            stage.Type("x");
        stage.Press(Key.Back);
        stage.Advance();
        // Escape goes to one side only: a field that was typed in takes it and finishes, an
        // untouched one lets it through as BackPressed and reports nothing.
        Assert.Equal(!used, stage.BackPressed);
        Assert.Equal(used, told.Count == 1);
    }
}
