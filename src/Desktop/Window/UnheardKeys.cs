using System.Runtime.InteropServices;
using Marrowgate.Engine;

namespace Marrowgate.Desktop;

/// <summary>
/// The Korean method of IBus takes every key, and hands on blanks, digits, arrows, Enter and whatever else isn't Korean in a way
/// that SDL doesn't hear. Such a key is told by what follows it: nothing, or only the syllable that it has ended.
/// </summary>
sealed class UnheardKeys
{
    /// <summary>Before: what was being put together when it was pressed. Ends: that has come as text since.</summary>
    record struct Taken(SdlEvent Key, string Before, bool Ends);

    const int Backspace = 8;

    readonly List<Taken> taken = [];
    string composed = "";
    /// <summary>By what was put together last. Until then as well, since a number or Enter may be the first key; but Fcitx needs none of this.</summary>
    bool isKorean = Environment.GetEnvironmentVariable("XMODIFIERS") != "@im=fcitx";

    /// <summary>Keys for the field. They come before the event that was seen last.</summary>
    public Queue<SdlEvent> HandedOn { get; } = new();

    /// <summary>Returns the event as it should have come: a key that the method took when it went down is still held when SDL first hears it.</summary>
    public SdlEvent See(SdlEvent e)
    {
        switch (e.Kind)
        {
            case SdlEventKind.PlainKey:
                taken.Add(new(e, composed, false));
                break;
            case SdlEventKind.KeyDown when taken.Count > 0:
                var heard = taken[^1].Key;
                taken.RemoveAt(taken.Count - 1);
                return e with { Repeated = e.Repeated || heard.Repeated };
            case SdlEventKind.Composing:
                composed = e.Text;
                if (composed != "")
                    isKorean = Input.IsKorean(composed);
                if (composed != "" || taken is [var first, ..] && TakesLetter(first))
                    Use(taken.FindIndex(key => IsLetter(key) || TakesLetter(key)));
                break;
            case SdlEventKind.Text when Input.IsKorean(e.Text):
                Change(key => key with { Ends = true });
                break;
            case SdlEventKind.Text:
                Use(0);
                break;
        }
        return e;
    }

    /// <summary>The method has made something of a key. In a slow frame there are several, and it is done with those before it.</summary>
    void Use(int at)
    {
        if (taken.Count == 0)
            return;
        at = Math.Max(0, at);
        HandOn(at);
        taken.RemoveAt(0);
        Change(key => key with { Before = composed, Ends = false });
    }

    void Change(Func<Taken, Taken> change)
    {
        foreach (ref var key in CollectionsMarshal.AsSpan(taken))
            key = change(key);
    }

    void HandOn(int count)
    {
        foreach (var key in taken.Take(count).Where(IsForField))
            HandedOn.Enqueue(key.Key);
        taken.RemoveRange(0, count);
    }

    /// <summary>A blank with Shift changes between Korean and Latin letters.</summary>
    bool IsForField(Taken key) =>
        isKorean && (key.Before == "" || key.Ends) && !IsLetter(key) && key.Key is not { Text: " ", Modifiers: not 0 };

    static bool IsLetter(Taken key) => key.Key.Text is [var letter] && char.IsAsciiLetter(letter);
    static bool TakesLetter(Taken key) => key is { Key.Number: Backspace, Before: not "", Ends: false };

    /// <summary>Nothing follows any more.</summary>
    public void EndFrame() => HandOn(taken.Count);
}
