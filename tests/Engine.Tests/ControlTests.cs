/*
 * Drives sliders, toggles and text fields as a player would, on a stage without a window. Input
 * goes in through Press, Type, Compose and Release on the stage, and an Advance follows before the
 * outcome is checked. What the controls report is collected in one list, so that a test can check
 * the order and the number of reports as well as the final value. Time counts too: clicks close
 * together act as one double or triple click, so tests let a second pass where they must stay
 * apart.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

public class ControlTests
{
    readonly TestHost host = new();
    readonly Stage stage;
    readonly List<string> told = [];

    public ControlTests() => stage = new(host);

    T Add<T>(string name) where T : Component, new()
    {
        var node = new Node(name, stage.Root) { Size = new(200, 40) };
        node.Add<Image>();
        return node.Add<T>();
    }

    /// <summary>
    /// Halves go up, as 2.5 gives 3 where Math.Round alone would give 2. Where the range has no
    /// room the lower end wins, and NaN falls back to it, so that it can't get into later sums.
    /// </summary>
    [Theory]
    [InlineData(0, 10, true, 3.4f, 3)]
    [InlineData(0, 10, true, 2.5f, 3)]
    [InlineData(0, 10, false, 12, 10)]
    [InlineData(2, 1, false, 5, 2)]                 // a range without room
    [InlineData(0, 10, false, float.NaN, 0)]
    public void Sliders_keep_to_their_range(float least, float most, bool whole, float set, float expected)
    {
        var slider = Add<Slider>("S");
        (slider.Least, slider.Most, slider.Whole) = (least, most, whole);
        slider.Value = set;
        Assert.Equal(expected, slider.Value);
    }

    [Fact]
    public void A_value_is_told_at_once_but_only_when_it_changes()
    {
        var slider = Add<Slider>("S");
        slider.Most = 10;
        slider.Changed += v => told.Add($"{v}");
        slider.Value = 8;
        slider.Value = 8;
        // 8 becomes 5 and is told. Widening the range to 7 afterwards leaves the 5 alone, so
        // nothing is told for it.
        slider.Most = 5;                            // pulls it down
        slider.Most = 7;
        Assert.Equal(["8", "5"], told);

        // Places on a node are counted from its middle, so 100 is the right end of a slider 200
        // wide and gives the most, 7. The same press at the left end must do nothing once the
        // slider isn't interactable.
        stage.Press(slider.Node.ToScreen(new(100, 0)));
        stage.Release();
        stage.Advance();
        slider.Interactable = false;
        stage.Press(slider.Node.ToScreen(new(-100, 0)));
        stage.Release();
        stage.Advance();
        Assert.Equal(7, slider.Value);
    }

    [Fact]
    public void In_a_group_off_is_told_before_on()
    {
        var group = stage.Root.Add<ToggleGroup>();
        var toggles = new[] { "a", "b" }.Select(name =>
        {
            var toggle = Add<Toggle>(name);
            toggle.Group = group;
            // Notes whom the group holds as chosen at the moment of the call: "a False b" shows
            // that b is already chosen when a hears that it is off.
            toggle.Changed += on => told.Add($"{name} {on} {group.Chosen?.Node.Name}");
            return toggle;
        }).ToArray();
        Assert.Null(group.Chosen);                  // it may start with none
        toggles[0].On = true;
        toggles[1].On = true;
        toggles[1].On = true;
        toggles[1].On = false;                      // one stays on
        Assert.Equal(["a True a", "a False b", "b True b"], told);

        // Both toggles were made at the same place. Moved away, the first one can be pressed
        // without the second in between.
        toggles[0].Node.Position = new(0, 100);
        foreach (bool usable in new[] { false, true })
        {
            toggles[0].Interactable = usable;
            stage.Press(toggles[0].Node.ToScreen(Vector2.Zero));
            stage.Release();
            stage.Advance();
            Assert.Equal(usable, toggles[0].On);
        }
    }

    // ---- fields ----

    Input Field()
    {
        var input = Add<Input>("I");
        input.Shown = new Node("Text", input.Node) { Size = new(180, 30) }.Add<Text>();
        input.Changed += content => told.Add(content);
        input.Finished += content => told.Add($"done {content}");
        // Gives the new field the focus, which typing and keys need. Fields made one after the
        // other lie on the same spot, and the latest gets the press.
        stage.Press(input.Node.ToScreen(Vector2.Zero));
        stage.Release();
        stage.Advance();
        return input;
    }

    /// <summary>
    /// A word that names a Key is pressed, with Shift if it begins with +, and any other is typed.
    /// TryParse takes numbers for keys as well, so digits can't be typed this way. In the fifth
    /// case two +Left select "bc", Cut leaves "a", and Paste at Home gives "bca".
    /// </summary>
    [Theory]
    [InlineData("abc", "abc")]
    [InlineData("abc Left Left X", "aXbc")]
    [InlineData("abc Home Delete End Backspace", "b")]
    [InlineData("abc SelectAll x", "x")]
    [InlineData("abc +Left +Left Cut Home Paste", "bca")]
    [InlineData("abc SelectAll Copy End Paste", "abcabc")]
    [InlineData("一二 Backspace", "一")]
    [InlineData("a👨‍👩‍👧b Left Backspace", "ab")]   // written as several characters, seen as one
    public void Fields_are_edited_with_keys(string keys, string expected)
    {
        var input = Field();
        foreach (string word in keys.Split(' '))
            if (Enum.TryParse(word.TrimStart('+'), out Key key))
                stage.Press(key, shift: word[0] == '+');
            else
                stage.Type(word);
        stage.Advance();
        Assert.Equal(expected, input.Content);
    }

    /// <summary>
    /// A limit of 0 sets none. The limit counts chars: the thumb needs two, so after "a" only one
    /// of the 2 is left and it is dropped as a whole.
    /// </summary>
    [Theory]
    [InlineData(true, 0, "a1b2", "12")]
    [InlineData(false, 3, "abcdef", "abc")]
    [InlineData(false, 2, "a👍", "a")]              // not half a character
    public void Fields_take_only_what_they_may_hold(bool digits, int limit, string typed, string expected)
    {
        var input = Field();
        (input.DigitsOnly, input.Limit) = (digits, limit);
        stage.Type(typed);
        stage.Advance();
        Assert.Equal(expected, input.Content);
        stage.Press(Key.SelectAll);                 // what is replaced makes room
        stage.Type(typed);
        stage.Advance();
        Assert.Equal(expected, input.Content);
        // Content that is set by code passes the same rules as typed text. It is emptied first, so
        // that the next line really changes something.
        input.Content = "";
        input.Content = typed;
        Assert.Equal(expected, input.Content);
    }

    [Theory]
    [InlineData("red green blue", 5, 1, "red gxreen blue")]
    [InlineData("red green blue", 5, 2, "red x blue")]
    [InlineData("red green blue", 5, 3, "x")]
    [InlineData("it's", 1, 2, "x")]
    [InlineData("快攻云州，守住Bob的城", 1, 2, "x，守住Bob的城")]     // no blanks between Chinese words
    [InlineData("快攻云州，守住Bob的城", 8, 2, "快攻云州，守住x的城")]
    [InlineData("城を守る", 0, 2, "x守る")]
    [InlineData("", 0, 2, "x")]
    public void Quick_clicks_select_a_word_or_all(string content, int on, int clicks, string expected)
    {
        var input = Field();
        input.Content = content;
        // Without this pause the click in Field() could count as the first of the quick ones.
        stage.Advance(1);
        for (; clicks > 0; clicks--)
            Press(input, on);
        stage.Type("x");
        stage.Advance();
        Assert.Equal(expected, input.Content);
    }

    /// <summary>On the left half of a character.</summary>
    void Press(Input input, int character, Held held = Held.None, float slip = 0)
    {
        // One unit right of the caret's place and 5 below its top, which is inside the character.
        var at = input.Shown!.Node.ToScreen(input.Shown.CaretAt(character).Top + new Vector2(1, -5));
        stage.Press(at, held: held);
        stage.Move(at + new Vector2(slip, 0));
        stage.Release();
        // Short enough for the next Press to count as a quick one.
        stage.Advance(0.1f);
    }

    [Fact]
    public void A_password_is_replaced_as_a_whole()
    {
        // Two quick clicks would take only "open" from plain text, and the result would show where
        // a hidden word ends.
        var input = Field();
        (input.Content, input.Password) = ("open barley", true);
        stage.Advance(1);
        Press(input, 2);
        Press(input, 2);
        stage.Type("x");
        stage.Advance();
        Assert.Equal("x", input.Content);
    }

    [Theory]
    [InlineData(1, "5")]
    [InlineData(2, "51")]
    public void A_click_into_an_amount_lets_it_be_typed_anew_and_a_second_one_places_the_caret(int clicks, string expected)
    {
        var input = Field();
        (input.Content, input.IsAmount) = ("1", true);
        // The first click has to come from outside the field, as only that one selects the whole
        // amount.
        stage.Focus = null;
        for (; clicks > 0; clicks--)
        {
            // Keeps the two clicks from becoming a double click, which would select instead of
            // placing the caret.
            stage.Advance(1);
            Press(input, 0);
        }
        stage.Type("5");
        stage.Advance();
        Assert.Equal(expected, input.Content);
    }

    [Fact]
    public void A_click_with_Shift_extends_what_is_selected_and_a_slip_after_a_double_click_loses_nothing()
    {
        var input = Field();
        input.Content = "red green blue";
        stage.Advance(1);
        Press(input, 4);
        Press(input, 9, Held.Shift);
        // "green" begins at 4 and ends before 9. The double click below selects the same word, and
        // the mouse moving by 30 before the release must not shrink it.
        Assert.Equal((4, 9), input.Selection);
        stage.Advance(1);
        Press(input, 5);
        Press(input, 5, slip: 30);
        Assert.Equal((4, 9), input.Selection);
    }

    /// <summary>
    /// A line break becomes one blank, \r\n too, and the one at the end vanishes.
    /// </summary>
    [Fact]
    public void Pasted_lines_stay_apart()
    {
        var input = Field();
        host.Clipboard = "to the\r\nnorth gate\n";
        stage.Press(Key.Paste);
        stage.Advance();
        Assert.Equal("to the north gate", input.Content);
    }

    [Fact]
    public void Letters_that_are_being_put_together_show_but_do_not_count()
    {
        var input = Field();
        stage.Type("我");
        stage.Compose("ni", 2);
        stage.Press(Key.Backspace);                 // belongs to the input method
        stage.Advance();
        // The field shows "ni" but its Content is still without it, and the list below has no
        // report of it either. Typing the finished sign ends the composing, after which Enter
        // belongs to the field again.
        Assert.Equal(("我", "我ni"), (input.Content, input.Shown!.Content));
        stage.Type("你");
        stage.Press(Key.Enter);
        stage.Advance();
        Assert.Equal("我你", input.Shown.Content);
        Assert.Equal(["我", "我你", "done 我你"], told);
        Assert.Null(stage.Focus);
    }

    [Fact]
    public void Tab_goes_to_the_next_field_and_selects_what_is_in_it()
    {
        var (first, last) = (Field(), Field());
        first.Content = "old";
        // The last field made has the focus, so Tab goes round to the first. "old" is selected
        // there and typing replaces it. Shift and Tab lead back.
        stage.Press(Key.Tab);
        stage.Type("new");
        stage.Press(Key.Tab, shift: true);
        stage.Type("last");
        stage.Advance();
        Assert.Equal(("new", "last"), (first.Content, last.Content));
    }

    [Fact]
    public void Escape_leaves_a_field_first()
    {
        // The first Back only takes the focus from the field. With no field left to leave, the
        // second reaches the game as BackPressed.
        Field();
        stage.Press(Key.Back);
        stage.Update(0.02f);
        Assert.False(stage.BackPressed);
        stage.Press(Key.Back);
        stage.Update(0.02f);
        Assert.True(stage.BackPressed);
    }
}
