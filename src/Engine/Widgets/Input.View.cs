using System.Numerics;

namespace Marrowgate.Engine;

// What a field shows. A text that is larger than the field moves in it, and follows the caret.
public partial class Input : IWheel
{
    const int LinesOfNotch = 3;

    /// <summary>How far the text has moved: to the left, or up when it has many lines.</summary>
    float slid;

    void Show()
    {
        if (Node is null)
            return;
        var (from, to) = Selection;
        string text = Composed == "" ? content : content[..from] + Composed + content[to..];
        if (Hint != null)
            Hint!.Active = text.Length == 0;
        if (Shown == null)
            return;
        (Shown!.Plain, Shown.Wrap, Shown.Content) = (true, ManyLines, Password ? new string(Dot, text.Length) : text);
        if (Focused || slid != 0)
            KeepCaretInView();
        Mark();
    }

    void Mark()
    {
        if (Marks == null)
            return;
        var (from, _) = Selection;
        if (Composed != "")
            Marks!.Show((from, from), CaretShown, (from, from + Composed.Length));
        else
            Marks!.Show(Focused ? Selection : (caret, caret), Focused ? caret : -1, (caret, caret));
    }

    int CaretShown => Composed == "" ? caret : Selection.From + composedCaret;

    void KeepCaretInView()
    {
        var (from, to) = Span(CaretShown);
        Slide(MathF.Min(from, MathF.Max(slid, to - Room)));
    }

    /// <summary>It moves no further than its ends.</summary>
    void Slide(float to)
    {
        if (Shown == null)
            return;
        to = Math.Clamp(to, MathF.Min(0, Span(0).From), MathF.Max(0, Span(int.MaxValue).To - Room));
        Shown.Node.Anchored += ManyLines ? new Vector2(0, to - slid) : new(slid - to, 0);
        slid = to;
    }

    float Room => ManyLines ? Shown!.Node.Height : Shown!.Node.Width;

    /// <summary>Where the gap before a character is, counted from where the field begins: across, or down when there are many lines.</summary>
    (float From, float To) Span(int gap)
    {
        var (min, max) = Shown!.Node.Box;
        var (top, height) = Shown.CaretAt(gap);
        return ManyLines ? (max.Y - top.Y, max.Y - top.Y + height) : (top.X - min.X, top.X - min.X);
    }

    public (Vector2 Min, Vector2 Max) Caret
    {
        get
        {
            if (Shown == null)
                return (Node.ToScreen(Node.Box.Min), Node.ToScreen(Node.Box.Max));
            var (top, height) = Shown!.CaretAt(CaretShown);
            return (Shown.Node.ToScreen(top - new Vector2(0, height)), Shown.Node.ToScreen(top + new Vector2(1, 0)));
        }
    }

    // ---- wheel ----

    public bool Takes(float notches) => ManyLines && Shown != null && (notches > 0 ? slid > 0 : Span(int.MaxValue).To > slid + Room);

    public void OnWheel(Pointer p, float notches)
    {
        Slide(slid - notches * LinesOfNotch * Shown!.CaretAt(0).Height);
        Mark();
    }
}
