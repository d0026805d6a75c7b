using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// For the parent of rows that news moves: tells which of them a click is for. The player means what they saw under the pointer when they
/// decided to click. Rows may have moved since, also while the button was down.
/// </summary>
public sealed class RowAim : Component
{
    /// <summary>Seconds from seeing a row to pressing on it.</summary>
    const float Glance = 0.5f;

    readonly record struct Place(Node Row, Vector2 Min, Vector2 Max)
    {
        public bool Holds(Vector2 at) => Vector2.Clamp(at, Min, Max) == at;
    }

    /// <summary>Where the rows stood before each change that the player could see.</summary>
    readonly List<(double Until, List<Place> Rows)> before = [];
    bool isOnShow;

    /// <summary>That of the last press; null for one beside the rows.</summary>
    public Node? Row { get; private set; }

    /// <summary>News is about to move them, or to draw them anew.</summary>
    public void RowsMove()
    {
        before.RemoveAll(seen => !IsRecent(seen.Until));
        if (isOnShow && before.LastOrDefault().Until != Clock.Now)
            before.Add((Clock.Now, Places()));
    }

    /// <summary>
    /// A click on a button of one row is for that of another which has just stood there. When that one has gone, nothing is done to the next;
    /// but a row that is a button itself is only chosen, or leads on, and so may the next.
    /// </summary>
    internal static Button? Meant(Button clicked, Pointer? p)
    {
        if (p is not { Down: true } || clicked.Node.GetInParents<RowAim>() is not { Row: { } aimed } rows)
            return clicked;
        var (row, path) = (clicked.Node, "");
        for (; row.Parent != rows.Node; row = row.Parent!)
            path = $"{row.Name}/{path}";
        if (row.Name == aimed.Name)
            return clicked;
        var meant = rows.Node.Find($"{aimed.Name}/{path}".TrimEnd('/'))?.Get<Button>();
        return meant is { Node.Visible: true } ? meant : row == clicked.Node ? clicked : null;
    }

    protected override void Created() => Stage.Current.Pressed += Press;
    protected override void Destroyed() => Stage.Current.Pressed -= Press;
    protected override void Step() => isOnShow = true;

    protected override void Hidden()
    {
        isOnShow = false;
        before.Clear();
    }

    void Press(Pointer p)
    {
        var seen = before.Find(seen => IsRecent(seen.Until)).Rows ?? Places();
        var at = Stage.Current.ScreenToRoot(p.Position);
        Row = seen.Find(place => place.Holds(at)).Row;
    }

    static bool IsRecent(double time) => time >= Clock.Now - Glance;

    List<Place> Places() => [.. from row in Node.Children where row.Active select PlaceOf(row)];

    static Place PlaceOf(Node row)
    {
        var (min, max) = row.RootBounds();
        return new(row, min, max);
    }
}
