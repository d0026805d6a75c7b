using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Marrowgate.Engine;

/// <summary>
/// Room to unpack a page in, handed on from one page to the next. Most pages are only wanted in a smaller size, and the
/// system can take longer to hand out fresh memory than the page takes to unpack.
/// </summary>
sealed class Workbench : IDisposable
{
    /// <summary>Enough for nearly every page. What is never written to takes no memory.</summary>
    const int FileBytes = 4 << 20, PixelBytes = 16 << 20;

    static readonly ConcurrentStack<Workbench> Idle = [];

    SKData file = SKData.Create(FileBytes), pixels = SKData.Create(PixelBytes);

    public static Workbench Take() => Idle.TryPop(out var idle) ? idle : new();

    public void Dispose() => Idle.Push(this);

    /// <summary>Gives the memory back, when there is nothing more to read.</summary>
    public static void PutAway()
    {
        while (Idle.TryPop(out var idle))
        {
            idle.file.Dispose();
            idle.pixels.Dispose();
        }
    }

    public SKCodec OpenPng(Bundle bundle, string entry)
    {
        long bytes = 0;
        bundle.ReadApart(entry, length => Fit(ref file, bytes = length));
        using var png = SKData.Create(file.Data, (int)bytes);        // no copy
        return SKCodec.Create(png) ?? throw new InvalidDataException("it is no picture");
    }

    /// <summary>For so many pixels. They begin at <see cref="Address"/>.</summary>
    public Span<uint> Room(int count) => MemoryMarshal.Cast<byte, uint>(Fit(ref pixels, 4L * count));

    public nint Address => pixels.Data;

    static Span<byte> Fit(ref SKData room, long bytes)
    {
        if (room.Size < bytes)
        {
            var larger = SKData.Create(bytes);
            room.Dispose();
            room = larger;
        }
        return room.Span[..(int)bytes];
    }
}
