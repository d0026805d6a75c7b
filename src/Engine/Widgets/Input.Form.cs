namespace Marrowgate.Engine;

// The fields of one window are a form: the first has the focus, Tab and Enter go on, and Enter in the last one presses the button.
public partial class Input
{
    bool offered;

    /// <summary>The button that Enter presses, where the skin has to say it.</summary>
    public Button? Submits { get; set; }

    /// <summary>It has the focus only because it is the first one: it keeps no Escape to itself and has no editing to finish.</summary>
    internal bool Untouched { get; private set; }

    Node? Window => Node.GetInParents<Arrival>()?.Node;
    Node Form => Window ?? Node.Parent ?? Node;
    List<Input> Fields => [.. Form.GetAll<Input>().Where(other => other is { Running: true, Interactable: true } || ReferenceEquals(other, this))];

    protected override void Hidden()
    {
        EndWord();      // a window that goes by itself takes no words with it
        base.Hidden();
        offered = false;
    }

    protected override void Copied()
    {
        base.Copied();
        (offered, Untouched) = (false, false);
    }

    protected override void Step()
    {
        if (offered)
            return;
        offered = true;
        if (BeginsForm())
            TakeFocus();
    }

    /// <summary>Fields in the rows of a list begin none, and a player who is typing is left alone.</summary>
    bool BeginsForm()
    {
        if (!Interactable || Window is not { } window || window.Holds(Node.GetInParents<Scroll>()?.Node))
            return false;
        bool typing = Stage.Current.Focus is Component { Running: true } focus && window.Holds(focus.Node);
        return !typing && !Stage.Current.IsTyping && ReferenceEquals(Fields[0], this);
    }

    void TakeFocus()
    {
        Stage.Current.Focus = this;
        Untouched = true;
    }

    /// <summary>After the last one comes the first.</summary>
    void GoToField(int step)
    {
        var fields = Fields;
        var next = fields[(fields.IndexOf(this) + step + fields.Count) % fields.Count];
        Stage.Current.Focus = next;
    }

    void Enter()
    {
        Untouched = false;
        if (Submits == null && !ReferenceEquals(Fields[^1], this))
        {
            GoToField(1);
            return;
        }
        var button = Running && !IsAmount ? Submits ?? ButtonBeside() ?? MainButton() : null;
        if (button is not null && (!button.Interactable || Stage.Current.IgnoresEnter(button)))
            return;     // it waits for an answer, and the player types on here should that be a no
        Stage.Current.Focus = null;
        if (button is not null)
            Stage.Current.ClickByKey(button);
    }

    /// <summary>Search or Send at the end of the field's own line. Quiet buttons only help to fill it in.</summary>
    Button? ButtonBeside()
    {
        const float near = 24;
        var (min, max) = Node.RootBounds();
        return Buttons(Form).Find(button => button.Look?.Name is "primary" or "secondary" or "small" && button.Node.RootBounds() is var (from, to)
            && MathF.Abs(from.X - max.X) <= near && from.Y < (min.Y + max.Y) / 2 && to.Y > (min.Y + max.Y) / 2);
    }

    /// <summary>The nearest brass button; none when there are several to choose from.</summary>
    Button? MainButton()
    {
        for (var around = Node.Parent; Form.Holds(around); around = around!.Parent)
            if (Buttons(around!).FindAll(button => button.Look?.Name == "primary") is { Count: > 0 } found)
                return found is [var only] ? only : null;
        return null;
    }

    static List<Button> Buttons(Node below) => [.. below.GetAll<Button>().Where(button => button.Running)];
}
