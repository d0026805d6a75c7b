using System.Globalization;
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A field to type into.</summary>
public partial class Input : Control, IDrag, ITyping
{
    const char Dot = '●';

    string content = "", composed = "";
    int caret, anchor, composedCaret;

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
        if (DigitsOnly)
            wanted = string.Concat(wanted.Where(char.IsAsciiDigit));
        if (!ManyLines && wanted.AsSpan().IndexOfAny('\n', '\r') >= 0)
            wanted = InOneLine(wanted);
        if (Limit > 0)
            wanted = Cut(wanted, Limit);
        bool changed = wanted != content;
        content = wanted;
        caret = anchor = Math.Clamp(caretAt, 0, content.Length);
        Show();
        if (changed)
            Changed?.Invoke(content);
    }

    /// <summary>Words from several lines stay apart.</summary>
    static string InOneLine(string words) => words.Trim('\n', '\r').ReplaceLineEndings(" ");

    /// <summary>A sign that is written as two characters goes as a whole.</summary>
    static string Cut(string text, int most) =>
        text.Length <= most ? text : text[..(most > 0 && char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)];

    /// <summary>Puts words in the place of what is selected; past the limit there is room only for some of them.</summary>
    void Put(string words)
    {
        if (!Interactable)
            return;
        Untouched = false;
        var (from, to) = Selection;
        if (DigitsOnly)
            words = string.Concat(words.Where(char.IsAsciiDigit));
        if (!ManyLines)
            words = InOneLine(words);
        if (Limit > 0)
            words = Cut(words, Math.Max(0, Limit - content.Length + to - from));
        Write(content[..from] + words + content[to..], from + words.Length);
        Stage.Current.Reworded();
    }

    protected override void Created()
    {
        base.Created();
        Show();
    }

    void Show()
    {
        if (Node is null)
            return;
        string text = content.Insert(caret, composed);
        if (Hint != null)
            Hint!.Active = text.Length == 0;
        if (Shown == null)
            return;
        (Shown!.Plain, Shown.Wrap, Shown.Content) = (true, ManyLines, Password ? new string(Dot, text.Length) : text);
        KeepCaretInView();
        if (Marks != null)
            Marks!.Show(Focused && composed.Length == 0 ? Selection : (caret, caret), Focused ? caret + composedCaret : -1, (caret, caret + composed.Length));
    }

    /// <summary>Moves a line that is longer than the field.</summary>
    void KeepCaretInView()
    {
        if (ManyLines || !Focused && slid == 0)
            return;
        var (min, max) = Shown!.Node.Box;
        float at = Shown.CaretAt(caret + composedCaret).Top.X, to = slid;
        if (at > max.X + to)
            to = at - max.X;
        if (at < min.X + to)
            to = at - min.X;
        to = Math.Clamp(to, MathF.Min(0, Shown.CaretAt(0).Top.X - min.X), MathF.Max(0, Shown.CaretAt(int.MaxValue).Top.X - max.X));
        if (to == slid)
            return;
        Shown.Node.Anchored -= new Vector2(to - slid, 0);
        slid = to;
    }

    float slid;

    // ---- keys ----

    public void OnText(string text)
    {
        composed = "";
        composedCaret = 0;
        Put(text);
    }

    public void OnCompose(string text, int at)
    {
        if (!Interactable)
            return;
        if (text.Length > 0 && caret != anchor)
            Put("");
        Untouched &= text.Length == 0;
        (composed, composedCaret) = (text, Math.Clamp(at, 0, text.Length));
        Show();
    }

    public void OnKey(Key key, bool shift)
    {
        if (composed.Length > 0)
            return;        // the input method has the keys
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
                    Put("");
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
        if (!has)
            (composed, composedCaret, anchor) = ("", 0, caret);
        else if (!IsDraft)
            (anchor, caret) = (0, content.Length);      // a name or an amount is typed anew
        Show();
        ShowState();
        bool edited = !Untouched;
        Untouched = false;
        if (!has && edited)
            Finished?.Invoke(content);
    }

    public (Vector2 Min, Vector2 Max) Caret
    {
        get
        {
            if (Shown == null)
                return (Node.ToScreen(Node.Box.Min), Node.ToScreen(Node.Box.Max));
            var (top, height) = Shown!.CaretAt(caret + composedCaret);
            return (Shown.Node.ToScreen(top - new Vector2(0, height)), Shown.Node.ToScreen(top + new Vector2(1, 0)));
        }
    }
}
