using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Places the visible children of its object, one after another in child order, and makes the object as large as they
/// need. Hidden children take no room; a row has its own size, or follows the list where it is stretched.
/// </summary>
public abstract class Arrangement : Component, IArranger
{
    Vector2 gap;
    (float Left, float Top, float Right, float Bottom) padding;
    Align align;
    VerticalAlign verticalAlign = VerticalAlign.Top;
    bool grows = true, scaled;
    float least;

    /// <summary>Between two rows; negative ones overlap.</summary>
    public Vector2 Gap { get => gap; set => Set(ref gap, value); }
    public (float Left, float Top, float Right, float Bottom) Padding { get => padding; set => Set(ref padding, value); }
    /// <summary>Where rows stand when there is more room than they need.</summary>
    public Align Align { get => align; set => Set(ref align, value); }
    public VerticalAlign VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }
    /// <summary>The object becomes as large as its rows need.</summary>
    public bool Grows { get => grows; set => Set(ref grows, value); }
    /// <summary>A column or row that grows is never shorter than this: a few things stand in the middle of their window, and many scroll in it.</summary>
    public float Least { get => least; set => Set(ref least, value); }
    /// <summary>Rows that are scaled take as much room as they are seen to take.</summary>
    public bool Scaled { get => scaled; set => Set(ref scaled, value); }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Node is not null)
            Node.ArrangementChanged();
    }

    protected override void Created() => Node.Arranger = this;
    protected override void Destroyed() => Node.Arranger = null;

    void IArranger.Arrange()
    {
        if (Enabled)
            Arrange(Node, Node.Children);
    }

    private protected abstract void Arrange(Node list, NodeList rows);

    /// <summary>The room that its rows share, without the padding.</summary>
    private protected Vector2 Room => Node.Raw - new Vector2(padding.Left + padding.Right, padding.Top + padding.Bottom);

    /// <summary>How far into free room rows start.</summary>
    private protected float Across(float free) => align switch { Align.Left => 0, Align.Centre => free / 2, _ => free };
    private protected float Down(float free) => verticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Middle => free / 2, _ => free };

    /// <summary>The size of a row and the room that it takes.</summary>
    private protected (Vector2 Own, Vector2 Taken) Measure(Node row, Vector2 room)
    {
        row.GiveRoom(room);
        var own = row.Fit();
        return (own, scaled ? own * Vector2.Abs(row.Scale) : own);
    }

    /// <summary>Puts a row so that what is seen of it starts at a corner.</summary>
    private protected void Put(Node row, Vector2 corner, Vector2 own, Vector2 taken, bool keepWide = false, bool keepHigh = false)
    {
        if (scaled)
            corner += (taken - own) * new Vector2(row.Pivot.X, 1 - row.Pivot.Y);
        row.Put(corner, own, keepWide, keepHigh);
    }
}

/// <summary>Rows below one another.</summary>
public sealed class Column : Arrangement
{
    private protected override void Arrange(Node list, NodeList rows)
    {
        var room = Room;
        float length = -Gap.Y;
        foreach (var row in rows)
            if (row.Active)
                length += Measure(row, room).Taken.Y + Gap.Y;
        length = MathF.Max(0, length);

        float height = Grows ? MathF.Max(length, Least - Padding.Top - Padding.Bottom) : room.Y;
        float y = Padding.Top + Down(height - length);
        foreach (var row in rows)
        {
            if (!row.Active)
                continue;
            var (own, taken) = Measure(row, room);
            Put(row, new(Padding.Left + Across(room.X - taken.X), y), own, taken, keepWide: true);
            y += taken.Y + Gap.Y;
        }
        if (Grows)
            list.Resize(new(list.Raw.X, Padding.Top + height + Padding.Bottom));
    }
}

/// <summary>Things side by side.</summary>
public sealed class Row : Arrangement
{
    private protected override void Arrange(Node list, NodeList rows)
    {
        var room = Room;
        float length = -Gap.X;
        foreach (var row in rows)
            if (row.Active)
                length += Measure(row, room).Taken.X + Gap.X;
        length = MathF.Max(0, length);

        float width = Grows ? MathF.Max(length, Least - Padding.Left - Padding.Right) : room.X;
        float x = Padding.Left + Across(width - length);
        foreach (var row in rows)
        {
            if (!row.Active)
                continue;
            var (own, taken) = Measure(row, room);
            Put(row, new(x, Padding.Top + Down(room.Y - taken.Y)), own, taken, keepHigh: true);
            x += taken.X + Gap.X;
        }
        if (Grows)
            list.Resize(new(Padding.Left + width + Padding.Right, list.Raw.Y));
    }
}

/// <summary>Cells of one size, as many in a line as there is room for, or as told. What is scaled keeps its own size in the middle of its cell.</summary>
public sealed class Grid : Arrangement
{
    Vector2 cell = new(100);
    int columns;

    public Vector2 Cell { get => cell; set => Set(ref cell, value); }
    /// <summary>0: as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    private protected override void Arrange(Node list, NodeList rows)
    {
        var (room, pitch) = (Room, cell + Gap);
        int across = columns > 0 ? columns : Math.Max(1, (int)((room.X + Gap.X + 0.01f) / pitch.X));
        int count = 0;
        foreach (var row in rows)
            if (row.Active)
                count++;
        int lines = (count + across - 1) / across;
        var length = new Vector2(Math.Min(count, across), lines) * pitch - Gap;
        if (count == 0)
            length = Vector2.Zero;

        var start = new Vector2(Padding.Left + Across(room.X - length.X), Padding.Top + (Grows ? 0 : Down(room.Y - length.Y)));
        int at = 0;
        foreach (var row in rows)
        {
            if (!row.Active)
                continue;
            var own = row.Scale == Vector2.One ? cell : row.Fit();
            row.Put(start + new Vector2(at % across, at / across) * pitch + (cell - own) / 2, own);
            at++;
        }
        if (Grows)
            list.Resize(new(list.Raw.X, Padding.Top + length.Y + Padding.Bottom));
    }
}
