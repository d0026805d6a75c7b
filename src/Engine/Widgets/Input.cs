namespace Marrowgate.Engine;

/// <summary>A field to type into.</summary>
public class Input : Control, IClick, ITyping
{
    string content = "";

    public string Content { get => content; set => Take(value ?? ""); }
    public bool DigitsOnly { get; set; }
    public bool Password { get; set; }
    /// <summary>Most characters; 0: no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Where the content is shown, and what stands there while it is empty.</summary>
    public Text? Shown { get; set; }
    public Node? Hint { get; set; }

    /// <summary>A value set from code tells its listeners at once, if it changed.</summary>
    public event Action<string>? Changed;
    /// <summary>Enter was pressed, or the focus went elsewhere.</summary>
    public event Action<string>? Finished;
    public void Clear() => (Changed, Finished) = (null, null);

    void Take(string wanted)
    {
        if (DigitsOnly) wanted = string.Concat(wanted.Where(char.IsAsciiDigit));
        if (Limit > 0 && wanted.Length > Limit) wanted = wanted[..Limit];
        if (wanted == content) return;
        content = wanted;
        Show();
        Changed?.Invoke(content);
    }

    void Show()
    {
        if (Shown is { Alive: true }) (Shown.Plain, Shown.Content) = (true, Password ? new string('•', content.Length) : content);
        if (Hint is { Alive: true }) Hint.Active = content.Length == 0;
    }

    public void OnClick(Pointer p) { if (Interactable) Stage.Current.Focus = this; }
    public void OnText(string text) => Content += text;
    public void OnKey(Key key, bool shift)
    {
        if (key == Key.Backspace && content.Length > 0) Content = content[..^1];
        if (key is Key.Enter or Key.Back) Stage.Current.Focus = null;
    }
    public void OnCompose(string text, int caret) { }
    public void OnFocus(bool has) { if (!has) Finished?.Invoke(content); }
    public (System.Numerics.Vector2 Min, System.Numerics.Vector2 Max) Caret => default;
}
