/*
 * Paints the clips of a figure, trims each cel to its visible pixels and packs the distinct pieces
 * into one bitmap. The constructor does all the work: Add fills _pieces and _known, and Lay then
 * fixes _places, so it must follow the last Add. Clips hold piece numbers, not coordinates; Entry
 * turns them into page coordinates once the caller knows where the block lies.
 */
using System.Runtime.InteropServices;
using Marrowgate.Engine;

namespace Marrowgate.Art.Packing;

/// <summary>All frames of one figure, each cut to what is painted and kept once, laid out on a block that goes onto a page.</summary>
public sealed class Block
{
    readonly record struct Piece(SKBitmap Picture, SKRectI Cut, int FromX, int FromY);

    readonly List<Piece> _pieces = [];
    readonly Dictionary<UInt128, int> _known = [];
    readonly Dictionary<string, (Clip Clip, int[] Frames, int[]? Cloth)> _clips = [];
    readonly float _scale;
    (int Page, int X, int Y)[] _places = [];

    public SKBitmap Picture { get; }

    public Block(Kit.Figure figure)
    {
        _scale = figure.Scale;
        // Clips with an equal Paint share one painting. Only the painting runs in parallel; pieces
        // are added in clip order below, so their numbers do not depend on which thread ends
        // first.
        var painted = figure.Clips.DistinctBy(clip => clip.Paint).AsParallel().Select(clip => (clip.Paint, Cels: clip.PaintAll())).ToDictionary(clip => clip.Paint, clip => clip.Cels);
        foreach (var clip in figure.Clips)
        {
            var cels = painted[clip.Paint];
            // The first cel decides for the whole clip: if it has cloth, each other cel needs it
            // too.
            int[]? cloth = cels[0].Cloth is null ? null : [.. cels.Select(cel => Add(cel.Cloth!, cel.Anchor))];
            _clips.Add(clip.Name, (clip, [.. cels.Select(cel => Add(cel.Body, cel.Anchor))], cloth));
        }
        Picture = Lay();
    }

    /// <summary>The clips, for a block that lies at this place.</summary>
    public FigureEntry Entry(int page, int x, int y)
    {
        int[][] Numbers(int[] frames) => [.. frames.Select(i => new[]
        {
            x + _places[i].X, y + _places[i].Y, _pieces[i].Cut.Width, _pieces[i].Cut.Height, _pieces[i].FromX, _pieces[i].FromY,
        })];
        return new(page, _scale, _clips.ToDictionary(clip => clip.Key, clip => new ClipEntry(
            clip.Value.Clip.Rate, clip.Value.Clip.Loop, clip.Value.Clip.Order, Numbers(clip.Value.Frames), clip.Value.Cloth is { } cloth ? Numbers(cloth) : null)));
    }

    int Add(SKBitmap picture, Vector2 anchor)
    {
        var cut = Painted(picture);
        // Offset of the cut from the rounded anchor: a cut that starts at 40 with the anchor at
        // 64.3 gives -24.
        var (fromX, fromY) = (cut.Left - (int)MathF.Round(anchor.X), cut.Top - (int)MathF.Round(anchor.Y));
        var print = Print(picture, fromX, fromY);
        if (_known.TryGetValue(print, out var at))
            return at;
        _pieces.Add(new(picture, cut, fromX, fromY));
        return _known[print] = _pieces.Count - 1;
    }

    static UInt128 Print(SKBitmap picture, int fromX, int fromY)
    {
        Span<byte> hash = stackalloc byte[32];
        System.Security.Cryptography.SHA256.HashData(picture.GetPixelSpan(), hash);
        // Half of the hash, mixed with the offsets and the width. A piece stores its offsets, so
        // equal pixels with another anchor must stay apart; the width parts bitmaps with equal
        // bytes but another shape.
        return MemoryMarshal.Read<UInt128>(hash) ^ ((UInt128)(uint)fromX << 96) ^ ((UInt128)(uint)fromY << 64) ^ (uint)picture.Width;
    }

    /// <summary>The smallest box around everything that can be seen.</summary>
    static SKRectI Painted(SKBitmap picture)
    {
        var (left, top, right, bottom) = (picture.Width, picture.Height, 0, 0);
        var pixels = picture.GetPixelSpan();
        for (int y = 0, at = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++, at += 4)
                if (pixels[at] + pixels[at + 1] + pixels[at + 2] + pixels[at + 3] > 7)
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        // Right is still 0 only if nothing was visible; one pixel then stands for the empty frame.
        return right == 0 ? new(0, 0, 1, 1) : new(left, top, right, bottom);
    }

    SKBitmap Lay()
    {
        const int gap = 1;
        var boxes = _pieces.Select(piece => (piece.Cut.Width + gap, piece.Cut.Height + gap)).ToArray();
        // Starts from the square root of the area plus six percent, but not below the longest
        // edge, which Layout would refuse. A hundred boxes of 20 x 20 start at 205.
        var side = Math.Max(boxes.Max(box => Math.Max(box.Item1, box.Item2)), (int)Math.Sqrt(boxes.Sum(box => (double)box.Item1 * box.Item2) * 1.06));
        // Widens the square until page 0 holds everything, since a block is one picture; 205
        // becomes 209. The last attempt stays in _places.
        while ((_places = Layout.Of(boxes, side)).Any(place => place.Page > 0))
            side += Math.Max(4, side / 50);
        var width = Enumerable.Range(0, boxes.Length).Max(i => _places[i].X + boxes[i].Item1) - gap;
        var height = Enumerable.Range(0, boxes.Length).Max(i => _places[i].Y + boxes[i].Item2) - gap;
        var block = Pages.Blank(width, height);
        for (var i = 0; i < boxes.Length; i++)
            Copy(_pieces[i], block, _places[i].X, _places[i].Y);
        return block;
    }

    static void Copy(Piece piece, SKBitmap block, int x, int y)
    {
        for (var row = 0; row < piece.Cut.Height; row++)
            piece.Picture.GetPixelSpan().Slice((piece.Cut.Top + row) * piece.Picture.RowBytes + piece.Cut.Left * 4, piece.Cut.Width * 4)
                .CopyTo(block.GetPixelSpan()[((y + row) * block.RowBytes + x * 4)..]);
    }
}
