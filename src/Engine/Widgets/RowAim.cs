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
    /// <summary>The same for who doesn't look again on the way.</summary>
    const float Doubt = 1;

    readonly record struct Place(Node Row, Vector2 Min, Vector2 Max)
    {
        public bool Holds(Vector2 at) => Vector2.Clamp(at, Min, Max) == at;
    }

    /// <summary>Where the rows stood before each change that the player could see.</summary>
    readonly List<(double Until, List<Place> Rows)> before = [];
    bool isOnShow;

    /// <summary>That of the last press; null for one beside the rows.</summary>
    public Node? Row { get; private set; }
    /// <summary>The one that stood there a little earlier.</summary>
    Node? earlier;
    /// <summary>How far the player has scrolled them. He sees them move, so all places are those before that.</summary>
    Vector2 scrolled;
    double scrolledAt = double.MinValue;

    internal void Scroll(Vector2 by) => (scrolled, scrolledAt) = (scrolled + by, Clock.Now);

    /// <summary>News is about to move them, or to draw them anew.</summary>
    public void RowsMove()
    {
        before.RemoveAll(seen => !IsRecent(seen.Until, Doubt));
        if (isOnShow && before.LastOrDefault().Until != Clock.Now)
            before.Add((Clock.Now, Places()));
    }

    /// <summary>
    /// A click on a button of one row is for that of another which has just stood there. When that one has gone, nothing is done to the next;
    /// but a row that is a button itself is only chosen, or leads on, and so may the next. What can't be taken back needs a second look.
    /// </summary>
    internal static Button? Meant(Button clicked, Pointer? p)
    {
        if (p is not { Down: true } || clicked.Node.GetInParents<RowAim>() is not { } rows)
            return clicked;
        if (clicked.Costs && rows.earlier is { } other && other.Name != rows.Row?.Name)
            return null;
        if (rows.Row is not { } aimed)
            return clicked;
        var (row, path) = (clicked.Node, "");
        for (; row.Parent != rows.Node; row = row.Parent!)
            path = $"{row.Name}/{path}";
        if (row.Name == aimed.Name)
            return clicked;
        if (clicked.Costs && IsRecent(rows.scrolledAt, Glance))
            return null;        // both have moved them, and he may mean either row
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
        var at = Stage.Current.ScreenToRoot(p.Position) - scrolled;
        (Row, earlier) = (SeenAt(at, Glance), SeenAt(at, Doubt));
    }

    Node? SeenAt(Vector2 at, float within) => (before.Find(seen => IsRecent(seen.Until, within)).Rows ?? Places()).Find(place => place.Holds(at)).Row;

    static bool IsRecent(double time, float within) => time >= Clock.Now - within;

    List<Place> Places() => [.. from row in Node.Children where row.Active select PlaceOf(row)];

    Place PlaceOf(Node row)
    {
        var (min, max) = row.RootBounds();
        return new(row, min - scrolled, max - scrolled);
    }
}
