using Marrowgate.Engine;

namespace Marrowgate.Desktop.Tests;

public sealed class PlayerInputTests
{
    const int Control = 0x40, RightAlt = 0x200, ControlKey = 0x400000E0;

    /// <summary>^key is pressed with Control, ~key with AltGr as Windows tells it, (letters) are put together, and all else is typed.</summary>
    [Theory]
    [InlineData("^a ф ^c с", "it", "it")]               // Cyrillic letters come as well
    [InlineData("^a ф ^x ч ^v м ^v м", "itit", "it")]
    [InlineData("^1 1", "it", "")]
    [InlineData("~a ą ~c ć ~x ź", "itąćź", "")]
    [InlineData("(한) ^ 한", "it한", "")]               // the word ends with the key of Control itself
    [InlineData("(한) ^s 한 ()", "it한", "")]
    [InlineData("(한) ^s () 한", "it한", "")]
    public void A_key_with_Control_gives_an_order_and_types_nothing(string events, string expected, string copied)
    {
        var host = new TestHost();
        var stage = new Stage(host);
        Input field = null!;
        stage.Load(root => field = root.Add<Input>());
        field.IsDraft = true;
        field.Content = "it";
        stage.Focus = field;
        field.OnKey(Key.End, false);
        var input = new PlayerInput(stage, () => { });
        int held = 0;
        foreach (string word in events.Split(' '))
        {
            if (word[0] is '^' or '~')
            {
                held = word[0] == '^' ? Control : Control | RightAlt;
                input.Pass(new(SdlEventKind.KeyDown, Number: word.Length > 1 ? word[1] : ControlKey, Modifiers: held));
            }
            else if (word[0] == '(')
                input.Pass(new(SdlEventKind.Composing, Text: word.Trim('(', ')')));
            else
                input.Pass(new(SdlEventKind.Text, Text: word, Modifiers: held));
            stage.Update(0);
        }
        Assert.Equal((expected, copied), (field.Content, host.Clipboard));
    }
}
