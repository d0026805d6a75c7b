namespace Marrowgate.Engine;

/// <summary>A field that opens a list of choices. A press anywhere else closes it.</summary>
public class DropDown : Control, IClick
{
    /// <summary>Above what screens raise, below questions.</summary>
    const int InFront = 50;

    int value = -1;

    public List<string> Options { get; } = [];

    /// <summary>The number of the chosen option; -1: none. A value set from code tells its listeners at once, if it changed.</summary>
    public int Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, -1, Options.Count - 1);
            if (value == this.value)
                return;
            this.value = value;
            if (Caption != null)
                Caption!.Content = value < 0 ? "" : Options[value];
            Changed?.Invoke(value);
        }
    }

    public Text? Caption { get; set; }
    /// <summary>What opens. It holds the hidden template of a choice: a button with a text.</summary>
    public Node? List { get; set; }

    public event Action<int>? Changed;

    public void OnClick(Pointer p)
    {
        if (!Interactable || List == null)
            return;
        if (List!.Active)
            Close();
        else
            Open();
    }

    void Open()
    {
        var template = List!.Children.FirstOrDefault(c => !c.Active) ?? throw new MissingPartException($"{Node.Name}: the list has no template");
        List.DestroyRows();
        for (int i = 0; i < Options.Count; i++)
        {
            int choice = i;
            var row = template.Row($"{i}");
            row.GetAll<Text>().First().Content = Options[i];
            row.Need<Button>("").Clicked += () =>
            {
                Close();
                Value = choice;
            };
        }
        List.Active = true;
        List.Raise(InFront);
        Stage.Current.Pressed += CloseOutside;
    }

    void Close()
    {
        Stage.Current.Pressed -= CloseOutside;
        if (List == null)
            return;
        List!.Lower();
        List.Active = false;
    }

    void CloseOutside(Pointer p)
    {
        if (List == null || !List!.Holds(p.Over) && !Node.Holds(p.Over))
            Close();
    }

    protected override void Hidden()
    {
        base.Hidden();
        Close();
    }
}
