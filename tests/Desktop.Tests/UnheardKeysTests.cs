namespace Marrowgate.Desktop.Tests;

public sealed class UnheardKeysTests
{
    /// <summary>
    /// What IBus makes of keys: +key is pressed, ! heard after all, (put together), and else handed over as text. Keys that follow each
    /// other without any of these have met a slow frame.
    /// </summary>
    [Theory]
    [InlineData("+g (ㅎ) +k (하) +Enter () 하 ()", "하 Enter")]
    [InlineData("+g (ㅎ) +Enter () ㅎ () +Enter ()", "ㅎ Enter Enter")]
    [InlineData("+g (ㅎ) +Back () +Back ()", "Back")]            // the first one takes the letter
    [InlineData("+g +k +1 (ㅎ) (하) () 하 ()", "하 1")]
    [InlineData("+0 +g +k +1 +2 +g () (ㅎ) (하) () 하 () () (ㅎ)", "0 하 1 2")]
    [InlineData("+g +k +s +k +0 (ㅎ) (하) (한) () 하 (나) () 나 ()", "하 나 0")]       // a letter moves on to the next syllable
    [InlineData("+g +Back +Back +0 +g (ㅎ) () () (ㅎ)", "Back 0")]
    [InlineData("+g (한) +Enter () 韓 ()", "韓")]                // it picks a Chinese sign
    [InlineData("+0 () +1 () +Enter ()", "0 1 Enter")]           // nothing has been put together yet
    [InlineData("+g (ㅎ) () ㅎ +a ! +Back ()", "ㅎ Back")]       // back from Latin letters
    [InlineData("+n (你) +Enter 你 () +Enter ! +Back ()", "你")]
    public void Keys_that_a_Korean_method_hands_on_are_told_by_what_follows(string events, string expected)
    {
        const int backspace = 8;
        var keys = new UnheardKeys();
        List<string> typed = [];
        string before = "";
        foreach (string word in events.Split(' '))
        {
            if (word[0] == '+' && before is not ['+', ..])
                EndFrame();
            var e = keys.See(word[0] switch
            {
                '+' => new(SdlEventKind.PlainKey, Text: word[1..], Number: word == "+Back" ? backspace : 0),
                '!' => new(SdlEventKind.KeyDown),
                '(' => new(SdlEventKind.Composing, Text: word.Trim('(', ')')),
                _ => new(SdlEventKind.Text, Text: word),
            });
            HearUnheard();
            if (e.Kind == SdlEventKind.Text)
                typed.Add(e.Text);
            before = word;
        }
        EndFrame();
        Assert.Equal(expected, string.Join(' ', typed));

        void EndFrame()
        {
            keys.EndFrame();
            HearUnheard();
        }

        void HearUnheard()
        {
            while (keys.HandedOn.TryDequeue(out var key))
                typed.Add(key.Text);
        }
    }

    /// <summary>SDL takes it for a new press, which would send the line.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_Enter_that_has_picked_a_word_may_be_held(bool held)
    {
        var keys = new UnheardKeys();
        keys.See(new(SdlEventKind.PlainKey));
        keys.See(new(SdlEventKind.Text, Text: "你"));
        keys.See(new(SdlEventKind.PlainKey, Repeated: held));
        Assert.Equal(held, keys.See(new(SdlEventKind.KeyDown)).Repeated);
    }
}
