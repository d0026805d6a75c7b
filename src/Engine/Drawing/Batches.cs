namespace Marrowgate.Engine;

/// <summary>Quads that are drawn with one call.</summary>
public readonly record struct Batch(Ink Ink, int First, int Count);

/// <summary>
/// Joins quads of the same ink, also when others lie between them in the drawing order, as long as those don't lie
/// between them on the screen: all frames of a list in one batch, then all its texts.
/// </summary>
sealed class Batches
{
    const int Tile = 32;

    readonly List<(int Batch, int First, int Count)> pieces = [];
    readonly List<Quad> staged = [];
    readonly List<(Ink Ink, int Count)> batches = [];
    readonly Dictionary<Ink, int> latest = [];
    int[] top = [];         // the last batch that draws in a tile
    int across;

    public Quad[] Quads = new Quad[1024];
    public int Count;
    public readonly List<Batch> Found = [];

    public void Start(in PixelBox screen)
    {
        across = screen.Right / Tile + 1;
        int tiles = across * (screen.Bottom / Tile + 1);
        if (top.Length != tiles)
            top = new int[tiles];
        Array.Fill(top, -1);
        pieces.Clear();
        staged.Clear();
        batches.Clear();
        latest.Clear();
        Found.Clear();
        Count = 0;
    }

    /// <summary>Adds what lies inside the part; nothing of it may lie outside the bounds.</summary>
    public void Add(Ink ink, ReadOnlySpan<Quad> quads, in PixelBox part, bool whole)
    {
        int first = staged.Count;
        if (whole)
            staged.AddRange(quads);
        else
            foreach (ref readonly var quad in quads)
                quad.Clip(part, staged);
        int count = staged.Count - first;
        if (count == 0)
            return;
        int batch = Join(ink, part);
        batches[batch] = (ink, batches[batch].Count + count);
        pieces.Add((batch, first, count));
    }

    int Join(Ink ink, in PixelBox part)
    {
        int left = part.Left / Tile, right = (part.Right - 1) / Tile, below = -1;
        int first = part.Top / Tile, last = (part.Bottom - 1) / Tile;
        for (int y = first; y <= last; y++)
            foreach (int batch in top.AsSpan(y * across + left, right - left + 1))
                below = Math.Max(below, batch);
        if (!latest.TryGetValue(ink, out int own) || own < below)
        {
            own = latest[ink] = batches.Count;
            batches.Add((ink, 0));
        }
        for (int y = first; y <= last; y++)
            top.AsSpan(y * across + left, right - left + 1).Fill(own);
        return own;
    }

    /// <summary>Puts the quads of each batch together.</summary>
    public void Finish()
    {
        Span<int> at = batches.Count <= 256 ? stackalloc int[batches.Count] : new int[batches.Count];
        for (int i = 0; i < batches.Count; i++)
        {
            at[i] = Count;
            Found.Add(new(batches[i].Ink, Count, batches[i].Count));
            Count += batches[i].Count;
        }
        if (Quads.Length < Count)
            Quads = new Quad[Count * 2];
        var all = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(staged);
        foreach (var (batch, first, count) in pieces)
        {
            all.Slice(first, count).CopyTo(Quads.AsSpan(at[batch]));
            at[batch] += count;
        }
    }
}
