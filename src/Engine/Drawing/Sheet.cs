namespace Marrowgate.Engine;

/// <summary>A texture as the engine knows it: pixels that the window takes over, and a place where it keeps its own copy.</summary>
public abstract class Sheet
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>There are pixels; until then nothing on it is drawn.</summary>
    public bool Ready { get; protected set; }

    /// <summary>It can't be read, and nothing on it will ever be drawn.</summary>
    public bool Broken { get; protected set; }

    /// <summary>It goes on beyond its edges.</summary>
    public virtual bool Repeats => false;

    /// <summary>The part that has changed since the window last took it.</summary>
    public PixelBox Fresh { get; protected set; }

    /// <summary>Writes as many rows of the fresh part as there is room for, premultiplied, and tells which. They are no longer fresh.</summary>
    public PixelBox Take(Span<uint> pixels)
    {
        var rows = Fresh with { Bottom = Math.Min(Fresh.Bottom, Fresh.Top + pixels.Length / Fresh.Width) };
        Write(rows, pixels);
        Fresh = rows == Fresh ? PixelBox.None : Fresh with { Top = rows.Bottom };
        return rows;
    }

    protected abstract void Write(PixelBox rows, Span<uint> target);

    /// <summary>The window's own copy. It ends with the sheet.</summary>
    public IDisposable? Texture { get; set; }

    internal virtual void Free()
    {
        Texture?.Dispose();
        Texture = null;
    }
}

/// <summary>What a quad is drawn with; neighbours that share it are drawn at once.</summary>
public readonly record struct Ink(Sheet Sheet, bool Grey = false);
