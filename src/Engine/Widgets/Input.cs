using System.Globalization;
using System.Numerics;
using System.Text;

namespace Marrowgate.Engine;

/// <summary>A field to type into.</summary>
public partial class Input : Control, IDrag, ITyping
{
    const char Dot = '●';

    string content = "";
    int caret, anchor;

    /// <summary>A value set from code tells its listeners at once, if it changed.</summary>
    public string Content { get => content; set => Write(value ?? "", int.MaxValue); }
    public bool DigitsOnly { get => field || IsAmount; set; }
    /// <summary>Of what a button then uses or buys. Enter only ends it: who then clicks on the button would use one more.</summary>
    public bool IsAmount { get; set; }
    /// <summary>Shows a dot for each character.</summary>
    public bool Password
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }
    /// <summary>Enter begins a new line instead of finishing.</summary>
    public bool ManyLines { get; set; }
    /// <summary>A text that is written over a while, such as a notice or what goes to the chat: it is never selected unasked, or one key would erase it.</summary>
    public bool IsDraft { get => field || ManyLines; set; }
    /// <summary>Most characters; 0: no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Where the content is shown, and what stands there while it is empty.</summary>
    public Text? Shown { get; set; }
    public Node? Hint { get; set; }
    /// <summary>Caret and selection.</summary>
    public TypingMarks? Marks { get; set; }

    public event Action<string>? Changed;
    /// <summary>Enter was pressed, or the focus went elsewhere.</summary>
    public event Action<string>? Finished;

    internal override string State => Focused ? "focus" : "normal";
    public bool Focused => ReferenceEquals(Stage.Current?.Focus, this);
    /// <summary>What is selected: from one gap between characters to another.</summary>
    public (int From, int To) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    // ---- content ----

    /// <summary>The player has neither written the content nor made it his own.</summary>
    public bool IsSuggestion { get; private set; }

    /// <summary>Content that typing replaces as a whole, until the player has clicked into it twice or edited it.</summary>
    public void Suggest(string words)
    {
        Content = words;
        (IsSuggestion, anchor) = (true, Focused ? 0 : caret);
        Show();
    }

    void Write(string wanted, int caretAt)
    {
        IsSuggestion = false;
        wanted = Allowed(wanted, beside: 0);
        bool changed = wanted != content;
        content = wanted;
        caret = anchor = Math.Clamp(caretAt, 0, content.Length);
        Show();
        if (changed)
            Changed?.Invoke(content);
    }

    /// <summary>What the field may hold of some words, beside so many characters.</summary>
    string Allowed(string words, int beside)
    {
        if (DigitsOnly)
            words = string.Concat(words.Where(char.IsAsciiDigit));
        words = ManyLines ? words.ReplaceLineEndings("\n") : words.Trim('\n', '\r').ReplaceLineEndings(" ");     // those of several lines stay apart
        return Limit > 0 ? Cut(words, Math.Max(0, Limit - beside)) : words;
    }

    /// <summary>A sign that is written as two characters goes as a whole.</summary>
    static string Cut(string text, int most) =>
        text.Length <= most ? text : text[..(most > 0 && char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)];

    /// <summary>Puts words in the place of what is selected. What the field doesn't take erases nothing.</summary>
    void Put(string words)
    {
        words = Taken(words);
        if (!Interactable || words == "")
        {
            Show();
            return;
        }
        Untouched = false;
        var (from, to) = Selection;
        Write(content[..from] + words + content[to..], from + words.Length);
        Stage.Current.Reworded();
    }

    /// <summary>What typing would add.</summary>
    string Taken(string words) => Allowed(words, content.Length - Selection.To + Selection.From);

    protected override void Created()
    {
        base.Created();
        Show();
    }

    // ---- keys ----

    public void OnText(string text)
    {
        if (IsKorean(composed) && Ascii.IsValid(text))
            EndWord();      // a blank or a digit may come before the syllable that it ends
        (composed, composedCaret) = ("", 0);
        Put(text);
    }

    public void OnKey(Key key, bool shift)
    {
        if (composed != "" && !EndsWord(key))
            return;
        EndWord();
        var (from, to) = Selection;
        switch (key)
        {
            case Key.Back:
                Stage.Current.Focus = null;
                break;
            case Key.Enter when ManyLines:
                Put("\n");
                break;
            case Key.Enter:
                Enter();
                break;
            case Key.Tab:
                GoToField(shift ? -1 : 1);
                break;
            case Key.Backspace:
                Erase(from == to ? Before(caret) : from, to);
                break;
            case Key.Delete:
                Erase(from, from == to ? After(caret) : to);
                break;
            case Key.Left:
                MoveTo(from != to && !shift ? from : Before(caret), shift);
                break;
            case Key.Right:
                MoveTo(from != to && !shift ? to : After(caret), shift);
                break;
            case Key.Up or Key.Down:
                MoveTo(LineAway(key == Key.Up ? 1 : -1), shift);
                break;
            case Key.Home:
                MoveTo(ManyLines ? content[..caret].LastIndexOf('\n') + 1 : 0, shift);
                break;
            case Key.End:
                MoveTo(ManyLines && content.IndexOf('\n', caret) is >= 0 and var end ? end : content.Length, shift);
                break;
            case Key.SelectAll:
                (anchor, caret) = (0, content.Length);
                Show();
                break;
            case Key.Copy or Key.Cut when from < to && !Password:
                Stage.Current.Host.Clipboard = content[from..to];
                if (key == Key.Cut)
                    Erase(from, to);
                break;
            case Key.Paste:
                Put(Stage.Current.Host.Clipboard);
                break;
        }
    }

    void Erase(int from, int to)
    {
        if (!Interactable)
            return;
        Untouched = false;
        Write(content[..from] + content[to..], from);
        Stage.Current.Reworded();
    }

    /// <summary>Characters that are written as several, such as many signs and faces, are passed as one.</summary>
    int After(int at) => at >= content.Length ? content.Length : at + StringInfo.GetNextTextElementLength(content, at);

    int Before(int at)
    {
        int start = 0;
        for (int i = 0; i < at; i = After(i))
            start = i;
        return start;
    }

    int LineAway(int lines)
    {
        if (Shown == null)
            return caret;
        var (top, height) = Shown!.CaretAt(caret);
        return Math.Min(content.Length, Shown.IndexAt(top + new Vector2(0, (lines - 0.5f) * height)));
    }

    void MoveTo(int at, bool selects)
    {
        caret = at;
        if (!selects)
            anchor = at;
        Show();
    }

    // ---- focus ----

    public void OnFocus(bool has)
    {
        EndWord();
        if (!has)
            anchor = caret;
        else if (!IsDraft)
            (anchor, caret) = (0, content.Length);      // a name or an amount is typed anew
        Show();
        ShowState();
        bool edited = !Untouched;
        Untouched = false;
        if (!has && edited)
            Finished?.Invoke(content);
    }
}
