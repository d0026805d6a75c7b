namespace Marrowgate.Engine;

/// <summary>A field that opens a list of choices.</summary>
public class DropDown : Control, IClick
{
    int value = -1;

    public List<string> Options { get; } = [];

    /// <summary>The number of the chosen option; -1: none.</summary>
    public int Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, -1, Options.Count - 1);
            if (value == this.value) return;
            this.value = value;
            if (Caption is { Alive: true }) Caption.Content = value < 0 ? "" : Options[value];
            Changed?.Invoke(value);
        }
    }

    public Text? Caption { get; set; }
    /// <summary>Hidden row of the list that opens; its first text shows the option.</summary>
    public Node? Template { get; set; }

    public event Action<int>? Changed;
    public void Clear() => Changed = null;

    public void OnClick(Pointer p) { }
}
