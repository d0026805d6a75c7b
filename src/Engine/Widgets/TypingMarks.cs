using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The blinking caret, the ground behind what is selected, and the line under letters that are still being put together.</summary>
public sealed class TypingMarks : Mesh
{
    const float BlinkTime = 0.53f, CaretWidth = 1.5f;
    static readonly Vector2 Edge = new(3);

    (int From, int To) selected, composed;
    int caret = -1;
    double shownAt;
    bool lit;

    public Text Of { get; set; } = null!;
    public Colour Ground { get; set; } = new(0x4F, 0x7A, 0xA8);

    /// <summary>caret: before which character it stands; -1: nowhere.</summary>
    public void Show((int From, int To) selected, int caret, (int From, int To) composed)
    {
        (this.selected, this.caret, this.composed) = (selected, caret, composed);
        (shownAt, lit) = (Clock.Now, true);
        Changed();
    }

    protected override void Step()
    {
        bool now = caret >= 0 && (int)((Clock.Now - shownAt) / BlinkTime) % 2 == 0;
        if (now == lit)
            return;
        lit = now;
        Changed();
    }

    protected internal override void Build(List<Vertex> vertices, List<int> triangles)
    {
        if (caret < 0)
            return;
        for (int i = selected.From; i < selected.To; i++)
            Mark(i, i + 1, 0, 1, Ground);
        for (int i = composed.From; i < composed.To; i++)
            Mark(i, i + 1, 0.92f, 0.97f, Of.Colour);
        if (!lit || selected.From < selected.To)
            return;
        var (top, height) = Of.CaretAt(caret);
        Add(top - new Vector2(0, height * 0.12f), top + new Vector2(CaretWidth, -height * 0.88f), Of.Colour);

        void Mark(int from, int to, float low, float high, Colour colour)
        {
            var (a, line) = Of.CaretAt(from);
            var b = Of.CaretAt(to).Top;
            if (b.Y != a.Y)
                b = new(Of.Box.Max.X, a.Y);     // the last one of a line
            Add(a - new Vector2(0, line * low), b - new Vector2(0, line * high), colour);
        }

        // It lies behind the text, on the field; what the field cuts off is cut off here, too.
        void Add(Vector2 a, Vector2 b, Colour colour)
        {
            var (min, max) = Node.Box;
            a = Vector2.Clamp(Of.Node.To(Node, a), min + Edge, max - Edge);
            b = Vector2.Clamp(Of.Node.To(Node, b), min + Edge, max - Edge);
            AddQuad(vertices, triangles, new(a, colour), new(new(b.X, a.Y), colour), new(b, colour), new(new(a.X, b.Y), colour));
        }
    }
}
