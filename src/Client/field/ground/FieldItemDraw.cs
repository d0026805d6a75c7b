/*
 * Lays one quad in a single colour over the cells of each item in a list; the item methods edit
 * the list and call Changed, and Build turns the current list into vertices and triangles.
 */
using static Marrowgate.Client.FieldBuildMapMgr;

namespace Marrowgate.Client;

/// <summary>Colours the cells of things on a map. It stands at the map's origin.</summary>
public sealed class FieldItemDraw : Mesh
{
    Colour _showColor = Colour.FromFloats(0.9f, 0.5f, 0.5f, 0.6f);
    List<IFiledItem> cells = [];

    public Colour showColor { get => _showColor; set => Set(ref _showColor, value); }

    /// <summary>
    /// RemoveItem edits the list in place, so the mesh takes a new list here rather than go on
    /// sharing one.
    /// </summary>
    protected override void Copied() => cells = [.. cells];

    public void AddItem(IFiledItem item)
    {
        if (!cells.Contains(item))
            AddItems([item]);
    }

    public void AddItems(IEnumerable<IFiledItem>? items)
    {
        // Concat reads the old list lazily; UpdateItems copies the result before it replaces that
        // list.
        if (items is not null)
            UpdateItems(cells.Concat(items));
    }

    public void RemoveItem(Vector2Int absPos)
    {
        if (cells.RemoveAll(item => item.AbsPos == absPos) > 0)
            Changed();
    }

    public void RemoveItem(IFiledItem? item)
    {
        if (item is not null && cells.Remove(item))
            Changed();
    }

    public void UpdateItems(IEnumerable<IFiledItem>? items)
    {
        if (items is null)
            return;
        cells = [.. items];
        Changed();
    }

    protected override void Build(List<Vertex> vertices, List<int> triangles)
    {
        foreach (var item in cells)
        {
            // An item of size (2, 3) spans two left vectors and three right ones from its corner.
            var (corner, left, right) = (GetRealPos(item.AbsPos), CellLeftVector * item.ItemSize.X, CellRightVector * item.ItemSize.Y);
            AddQuad(vertices, triangles,
                new(corner, _showColor, new(0, 0)), new(corner + left, _showColor, new(0, 1)),
                new(corner + left + right, _showColor, new(1, 1)), new(corner + right, _showColor, new(1, 0)));
        }
    }
}
