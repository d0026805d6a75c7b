using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Places the visible children of its object, one after another in child order, and makes the object as large as they
/// need. Hidden children take no room; a row may set its own size.
/// </summary>
public abstract class Arrangement : Component, IArranger
{
    Vector2 gap;
    (float Left, float Top, float Right, float Bottom) padding;
    Align align;
    bool grows = true;

    public Vector2 Gap { get => gap; set => Set(ref gap, value); }
    public (float Left, float Top, float Right, float Bottom) Padding { get => padding; set => Set(ref padding, value); }
    /// <summary>Where rows stand that are narrower than the list.</summary>
    public Align Align { get => align; set => Set(ref align, value); }
    /// <summary>The object becomes as large as its rows need.</summary>
    public bool Grows { get => grows; set => Set(ref grows, value); }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Node is not null) Node.ArrangementChanged();
    }

    protected override void Created() => Node.Arranger = this;
    protected override void Destroyed() { if (Node.Alive) Node.Arranger = null; }

    void IArranger.Arrange()
    {
        if (Enabled) Arrange(Node, Node.Children);
    }

    private protected abstract void Arrange(Node list, IReadOnlyList<Node> rows);

    private protected float Slack(float room) => align switch { Align.Left => 0, Align.Centre => room / 2, _ => room };
}

/// <summary>Rows below one another.</summary>
public sealed class Column : Arrangement
{
    private protected override void Arrange(Node list, IReadOnlyList<Node> rows)
    {
        float width = list.Raw.X - Padding.Left - Padding.Right, y = Padding.Top;
        bool any = false;
        foreach (var row in rows)
        {
            if (!row.Active) continue;
            var size = row.Fit();
            if (any) y += Gap.Y;
            row.Put(new(Padding.Left + Slack(width - size.X), y), size);
            y += size.Y;
            any = true;
        }
        if (Grows) list.Resize(new(list.Raw.X, y + Padding.Bottom));
    }
}

/// <summary>Things side by side.</summary>
public sealed class Row : Arrangement
{
    private protected override void Arrange(Node list, IReadOnlyList<Node> rows)
    {
        float height = list.Raw.Y - Padding.Top - Padding.Bottom, x = Padding.Left;
        bool any = false;
        foreach (var row in rows)
        {
            if (!row.Active) continue;
            var size = row.Fit();
            if (any) x += Gap.X;
            row.Put(new(x, Padding.Top + Slack(height - size.Y)), size);
            x += size.X;
            any = true;
        }
        if (Grows) list.Resize(new(x + Padding.Right, list.Raw.Y));
    }
}

/// <summary>Cells of one size, as many in a line as there is room for, or as told.</summary>
public sealed class Grid : Arrangement
{
    Vector2 cell = new(100);
    int columns;

    public Vector2 Cell { get => cell; set => Set(ref cell, value); }
    /// <summary>0: as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    private protected override void Arrange(Node list, IReadOnlyList<Node> rows)
    {
        float width = list.Raw.X - Padding.Left - Padding.Right;
        int across = columns > 0 ? columns : Math.Max(1, (int)((width + Gap.X + 0.01f) / (cell.X + Gap.X)));
        int count = 0;
        float left = Padding.Left + Slack(width - across * (cell.X + Gap.X) + Gap.X);
        foreach (var row in rows)
        {
            if (!row.Active) continue;
            row.Put(new(left + count % across * (cell.X + Gap.X), Padding.Top + count / across * (cell.Y + Gap.Y)), cell);
            count++;
        }
        int lines = (count + across - 1) / across;
        if (Grows) list.Resize(new(list.Raw.X, Padding.Top + Math.Max(0, lines * (cell.Y + Gap.Y) - Gap.Y) + Padding.Bottom));
    }
}
