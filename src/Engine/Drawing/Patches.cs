namespace Marrowgate.Engine;

/// <summary>A part of the screen that is drawn anew, from the thing that hides everything behind it. -1: from the ground up.</summary>
readonly record struct Patch(PixelBox Box, int From);

/// <summary>
/// Which parts of the screen must be drawn anew. Filling pixels is what costs time without a graphics card, so the screen
/// keeps its picture and only the tiles in which something changed are drawn, and in them only what can be seen.
/// </summary>
sealed class Patches
{
    const int Tile = 16;
    /// <summary>What hides less isn't worth a patch of its own.</summary>
    const int LeastSolid = 6 * Tile;

    const int Unchanged = -2;

    /// <summary>For each tile, places in the drawing order: of the foremost thing that changed in it, and of the foremost that fills it.</summary>
    int[] changed = [], from = [];
    int across, down;
    PixelBox screen, all;

    public readonly List<Patch> Found = [];
    /// <summary>Around all tiles that changed.</summary>
    public PixelBox All => all;

    public void Start(in PixelBox size)
    {
        if (size != screen)
        {
            screen = size;
            (across, down) = ((size.Right + Tile - 1) / Tile, (size.Bottom + Tile - 1) / Tile);
            (changed, from) = (new int[across * down], new int[across * down]);
        }
        Array.Fill(changed, Unchanged);
        all = PixelBox.None;
        Found.Clear();
    }

    /// <summary>place: of what has changed, in the drawing order. Where something solid stands before it, nothing is drawn.</summary>
    public void Change(in PixelBox box, int place = int.MaxValue)
    {
        var part = box.Within(screen);
        if (part.Empty)
            return;
        int left = part.Left / Tile, right = (part.Right + Tile - 1) / Tile, top = part.Top / Tile, bottom = (part.Bottom + Tile - 1) / Tile;
        all = all.With(new(left * Tile, top * Tile, right * Tile, bottom * Tile));
        for (int y = top; y < bottom; y++)
            foreach (ref int foremost in changed.AsSpan(y * across + left, right - left))
                foremost = Math.Max(foremost, place);
    }

    /// <summary>Finds the patches, once all changes are known.</summary>
    public void Divide(List<Drawn> order)
    {
        Array.Fill(from, -1);
        foreach (var drawn in order)
            if (drawn.Solid.Width >= LeastSolid && drawn.Solid.Height >= LeastSolid && drawn.Solid.Meets(all))
                Hide(drawn);
        for (int y = all.Top / Tile; y * Tile < all.Bottom; y++)
            DivideRow(y);
        for (int i = 0; i < Found.Count; i++)
            Found[i] = Found[i] with { Box = Found[i].Box.Within(screen) };
    }

    void Hide(Drawn drawn)
    {
        var solid = drawn.Solid;
        int left = (solid.Left + Tile - 1) / Tile, top = (solid.Top + Tile - 1) / Tile;
        int right = solid.Right == screen.Right ? across : solid.Right / Tile, bottom = solid.Bottom == screen.Bottom ? down : solid.Bottom / Tile;
        for (int y = top; y < bottom; y++)
            if (right > left)
                from.AsSpan(y * across + left, right - left).Fill(drawn.Place);
    }

    bool Differs(int tile) => changed[tile] >= from[tile];

    void DivideRow(int y)
    {
        for (int x = 0; x < across;)
        {
            int at = y * across + x, start = x;
            if (!Differs(at))
            {
                x++;
                continue;
            }
            while (x < across && Differs(y * across + x) && from[y * across + x] == from[at])
                x++;
            Grow(new(start * Tile, y * Tile, x * Tile, (y + 1) * Tile), from[at]);
        }
    }

    /// <summary>Goes on with the patch above when it is as wide.</summary>
    void Grow(in PixelBox row, int first)
    {
        for (int i = Found.Count - 1; i >= 0; i--)
        {
            var (box, from) = Found[i];
            if (box.Bottom != row.Top || box.Left != row.Left || box.Right != row.Right || from != first)
                continue;
            Found[i] = new(box with { Bottom = row.Bottom }, first);
            return;
        }
        Found.Add(new(row, first));
    }
}
