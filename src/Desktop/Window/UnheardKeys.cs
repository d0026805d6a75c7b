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

    readonly List<Taken> taken = [];
    string composed = "";
    /// <summary>By what was put together last. Until then as well, since a number or Enter may be the first key; but Fcitx needs none of this.</summary>
    bool isKorean = Environment.GetEnvironmentVariable("XMODIFIERS") != "@im=fcitx";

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
                if (composed == "")
                    break;
                isKorean = Input.IsKorean(composed);
                Use(composed);
                break;
            case SdlEventKind.Text when taken.Exists(key => key.Before == e.Text):
                Change(key => key with { Ends = true });
                break;
            case SdlEventKind.Text:
                Use("");
                break;
        }
        return e;
    }

    /// <summary>The method has made something of a key. In a slow frame there are several, and letters are what it is there for.</summary>
    void Use(string made)
    {
        if (taken.Count == 0)
            return;
        taken.RemoveAt(Math.Max(0, taken.FindIndex(key => IsLetter(key.Key))));
        Change(key => key with { Before = made });
    }

    void Change(Func<Taken, Taken> change)
    {
        foreach (ref var key in CollectionsMarshal.AsSpan(taken))
            key = change(key);
    }

    static bool IsLetter(SdlEvent key) => key.Text is [var letter] && char.IsAsciiLetter(letter);

    /// <summary>Those of this frame that were meant for the field.</summary>
    public List<SdlEvent> HandedOn()
    {
        List<SdlEvent> keys = [.. taken.Where(IsHandedOn).Select(key => key.Key)];
        taken.Clear();
        return keys;
    }

    /// <summary>A blank with Shift changes between Korean and Latin letters.</summary>
    bool IsHandedOn(Taken key) =>
        isKorean && (key.Before == "" || key.Ends) && !IsLetter(key.Key) && key.Key is not { Text: " ", Modifiers: not 0 };
}
