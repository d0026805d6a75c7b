/*
 * Tests input fields: words from an input method, input that a field refuses, and a field of many
 * lines that scrolls with its caret. Form builds a window with fields A and B and a button that
 * notes A's content in sent when it is clicked. Play feeds the stage events written as words and
 * lets a frame pass after each, so a table can list the different orders in which the same
 * syllable may arrive.
 */
using System.Numerics;

namespace Marrowgate.Engine.Tests;

/// <summary>Words on their way from an input method, and texts that are larger than their field.</summary>
public sealed class TypingTests : SkinRun
{
    readonly List<string> sent = [];

    /// <summary>
    /// The kind is put into A's tag as it stands, so it must be written as attributes, such as
    /// limit='1'.
    /// </summary>
    Node Form(string kind = "")
    {
        var form = Make($"""
            <Window size="600 400">
              <Input name="A" box="20 20 200 40" look="field" draft="yes" enter="../Send" {kind}/>
              <Input name="B" box="20 80 200 40" look="field"/>
              <Button name="Send" box="20 300 100 40" look="primary"/>
            </Window>
            """);
        // Reads A at the moment of the click, so a syllable that is kept only later would be
        // missing from sent.
        form.Need<Button>("Send").Clicked += () => sent.Add(Words("A"));
        stage.Advance();
        stage.Advance(1);       // the window is seen before anybody clicks
        return form;

        string Words(string field) => form.Need<Input>(field).Content;
    }

    /// <summary>What windows tell, in the order in which their systems do: (letters that are put together), text, keys and clicks (@).</summary>
    void Play(Node form, string events)
    {
        // Exactly one space must stand between events, since an empty word has no first letter to
        // look at.
        foreach (string word in events.Split(' '))
        {
            // "(ni)" composes "ni" with the caret at 2, behind its letters; "()" composes nothing,
            // which ends the composition. Names of keys are tried before text, and Enum.TryParse
            // takes numbers as well, so digits can't be typed this way.
            if (word[0] == '(')
                stage.Compose(word.Trim('(', ')'), word.Length - 2);
            else if (word == "Away")
                stage.LookAway();
            else if (word == "Other")
                stage.PressOther();
            else if (Enum.TryParse(word, out Key key))
                stage.Press(key);
            else if (word[0] == '@')
                Click(MiddleOf(form.Need(word[1..])));
            else
                stage.Type(word);
            stage.Advance();
        }
    }

    /// <summary>
    /// Expected are A, B and what was sent, with bars between. In "안 (녕) Enter 녕 ()" Enter keeps
    /// and sends the open syllable, so the 녕 that comes afterwards must not be added again. With
    /// (日本) Enter only accepts the word and sends nothing. When the field is left, finished
    /// characters stay but bare spelling goes: (你hao) leaves 你, and (ㄋㄧˇ) leaves nothing.
    /// </summary>
    [Theory]
    [InlineData("안 (녕) () 녕 Enter", "안녕||안녕")]
    [InlineData("안 (녕) Enter 녕 ()", "안녕||안녕")]
    [InlineData("안 (녕) Enter () 녕 ()", "안녕||안녕")]
    [InlineData("안 (녕) ! 녕 ()", "안녕!||")]
    [InlineData("(안) 아 (나) () 나", "아나||")]                          // its last letter begins the next syllable
    [InlineData("안 (녕) @Send 녕", "안녕||안녕")]
    [InlineData("안 (녕) @B 녕", "안녕||")]
    [InlineData("안 (녕) @B (ㅇ) () 녕", "안녕|녕|")]                    // new letters, the same syllable
    [InlineData("안 (녕) @A 녕", "안녕||")]
    [InlineData("안 (녕) Tab 녕", "안녕||")]
    [InlineData("안 (녕) Back 녕 @B 요", "안녕|요|")]
    [InlineData("안 (녕) Away 녕", "안녕||")]
    [InlineData("(안) Backspace (아) Other (안) 안", "안||")]            // Backspace has taken a letter from the syllable
    [InlineData("(ni) Enter ni () Enter", "ni||ni")]
    [InlineData("(にほん) (日本) Enter 日本 ()", "日本||")]
    [InlineData("(你hao) @B 你hao", "你||")]
    [InlineData("(ㄋㄧˇ) @B", "||")]
    [InlineData("(にほんご) @B にほ んご", "にほんご||")]                 // long ones come in pieces
    [InlineData("(p) @B Other p", "|p|")]                               // the player has turned the input method off
    public void Words_are_kept_once_whenever_the_input_method_hands_them_over(string events, string expected)
    {
        var form = Form();
        Play(form, events);
        Assert.Equal(expected, $"{form.Need<Input>("A").Content}|{form.Need<Input>("B").Content}|{string.Concat(sent)}");
    }

    [Fact]
    public void A_window_that_goes_by_itself_takes_no_words_with_it()
    {
        var form = Form();
        string draft = "";
        // The field is gone after Destroy, so its content is caught by a listener; the open
        // syllable must have been told by then.
        form.Need<Input>("A").Changed += words => draft = words;
        Play(form, "안 (녕)");
        form.Destroy();
        Assert.Equal("안녕", draft);
    }

    [Theory]
    [InlineData("", "Paste")]
    [InlineData("", "(ni) ()")]         // given up
    [InlineData("digits='yes'", "x")]
    [InlineData("digits='yes'", "(ㅇ) ㅇ")]
    [InlineData("digits='yes'", "(ㅇ) @B")]
    [InlineData("limit='1'", "👍")]     // written as two characters
    public void What_a_field_does_not_take_erases_nothing(string kind, string events)
    {
        var form = Form(kind);
        var field = form.Need<Input>("A");
        field.Content = "5";
        // With everything selected, input that is accepted would replace the 5. Refused input must
        // not delete the selection first.
        Play(form, "SelectAll");
        Play(form, events);
        Assert.Equal("5", field.Content);
    }

    [Fact]
    public void Many_lines_follow_the_caret_and_the_wheel()
    {
        const int lines = 12;
        var field = Make("""<Window size="300 200"><Input name="It" box="20 20 200 100" look="field" lines="yes"/></Window>""").Need<Input>("It");
        // The field's edges on the screen, where y grows upwards: max.Y is its top.
        var (min, max) = (field.Node.ToScreen(field.Node.Box.Min), field.Node.ToScreen(field.Node.Box.Max));
        stage.Advance();
        for (int line = 0; line < lines; line++)
        {
            stage.Type("line");
            AssertSeen();
            stage.Press(Key.Enter);
        }
        AssertSeen();
        // The last Enter left the caret on an empty line below the twelve, so twelve steps up
        // bring it to the very start of the text.
        for (int line = 0; line < lines; line++)
        {
            stage.Press(Key.Up);
            AssertSeen();
        }

        stage.Move((min + max) / 2);
        // The wheel moves the view and not the caret, which is now above the field's top. Typing
        // must bring the view back to it.
        stage.Wheel(-lines);
        stage.Advance();
        Assert.True(field.Caret.Min.Y > max.Y);
        stage.Type("x");
        AssertSeen();
        Assert.StartsWith("xline\n", field.Content);

        // The syllable is still open when the click moves the caret. It must stay behind the x,
        // where it was begun, while y goes to the clicked line in the second half.
        stage.Compose("한", 1);
        stage.Wheel(-lines);
        Click((min + max) / 2);         // on one of the last lines
        stage.Type("y");
        AssertSeen();
        Assert.StartsWith("x한line\n", field.Content);
        Assert.True(field.Content.IndexOf('y') > field.Content.Length / 2);

        void AssertSeen()
        {
            // The view gets a frame to follow before the caret is measured; both its ends must lie
            // within the field, so a caret cut in half fails.
            stage.Advance();
            Assert.InRange(field.Caret.Min.Y, min.Y, max.Y);
            Assert.InRange(field.Caret.Max.Y, min.Y, max.Y);
        }
    }
}
