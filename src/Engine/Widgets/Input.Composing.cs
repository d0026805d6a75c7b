namespace Marrowgate.Engine;

// Letters that an input method still puts together. They are seen in their place, and count once they are words.
public partial class Input
{
    string composed = "";
    int composedCaret;

    /// <summary>What is selected makes room only once there are words for it.</summary>
    public void OnCompose(string letters, int at)
    {
        if (!Interactable)
            return;
        Untouched &= letters.Length == 0;
        (composed, composedCaret) = (letters, Math.Clamp(at, 0, letters.Length));
        Show();
    }

    /// <summary>Those that the field shows: none that it wouldn't take.</summary>
    string Composed => Taken(composed) == "" ? "" : composed;

    /// <summary>
    /// The player goes on before the input method is done. The words that it holds are kept at once, and the stage sees to it
    /// that they don't come again.
    /// </summary>
    internal void EndWord()
    {
        if (composed == "")
            return;
        string held = composed;
        (composed, composedCaret) = ("", 0);
        Stage.Current.Settle(held);
        Put(WordsIn(held));
    }

    /// <summary>
    /// Korean is written without choosing among words, so its last syllable is always unfinished: a key ends it and does its own
    /// work as well. Only Backspace takes a letter from it. All other input methods have the keys for themselves.
    /// </summary>
    bool EndsWord(Key key) => key != Key.Backspace && IsKorean(composed);

    public static bool IsKorean(string words) => words.All(c => c is (>= '가' and <= '힣') or (>= '\u1100' and <= '\u11FF') or (>= '\u3130' and <= '\u318F'));

    /// <summary>Sounds at the end stand for a word that hasn't been found yet.</summary>
    static string WordsIn(string composed)
    {
        int end = composed.Length;
        while (end > 0 && IsSound(composed[end - 1]))
            end--;
        return composed[..end];
    }

    /// <summary>Latin letters, also wide ones, those of Bopomofo with their tones, and what parts them.</summary>
    static bool IsSound(char c) =>
        c is ' ' or '\'' or '˙' or (>= 'Ａ' and <= 'ｚ') or (>= '\u3100' and <= '\u312F') || c < '\u0370' && char.IsLetter(c);
}
