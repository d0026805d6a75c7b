using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Something that is drawn in its object's rectangle.</summary>
public abstract class Graphic : Component
{
    Colour colour = Colour.White;
    bool drawn = true;

    public Colour Colour { get => colour; set => Set(ref colour, value); }

    /// <summary>Catches the pointer, also when it is fully transparent or not drawn; not where a mask cuts it off.</summary>
    public bool TakesPointer { get; set; }

    /// <summary>Switches the drawing off and leaves the rest alone.</summary>
    public bool Drawn { get => drawn; set => Set(ref drawn, value); }

    /// <summary>The size that its content asks for; right as soon as it is read.</summary>
    public virtual Vector2 NaturalSize => Node.Size;

    /// <summary>Grows whenever its own look changes.</summary>
    internal int Revision { get; private set; }

    /// <summary>Whether it lies under a point of the screen; only asked of those that catch.</summary>
    public virtual bool Covers(Vector2 screen) => Node.Contains(screen);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        LookChanged();
    }

    protected void LookChanged()
    {
        Revision++;
        Changes.Picture();
    }
}

/// <summary>What lies below this object is cut off at its rectangle, for the eye and for the pointer.</summary>
public sealed class Mask : Component;
