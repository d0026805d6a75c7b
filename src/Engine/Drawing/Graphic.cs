using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Something that is drawn in its object's rectangle.</summary>
public abstract class Graphic : Component
{
    Colour colour = Colour.White;
    bool drawn = true;
    Area? area;
    Colour? faded;
    float shine;

    public Colour Colour { get => colour; set => Set(ref colour, value); }
    /// <summary>Shown instead of its own colour, as on a button that can't be used.</summary>
    internal Colour? Faded { get => faded; set => Set(ref faded, value); }
    /// <summary>How much of its own light is added to it, as on a button under the mouse.</summary>
    public float Shine { get => shine; set => Set(ref shine, value); }
    /// <summary>It doesn't sink with its object: it has a picture of its own for that.</summary>
    internal bool Stays { get; init; }

    /// <summary>
    /// Catches the pointer, also when it is fully transparent or not drawn; not where a mask cuts it off. Unless it is
    /// said, it does when its object has something to do with the pointer, such as a button.
    /// </summary>
    public bool? TakesPointer { get; set; }

    /// <summary>Part of the look that a skin gives an object: frame, shadow, caption. Get looks past it for the picture or text that code sets.</summary>
    public bool Decor { get; init; }

    /// <summary>The part of its object's rectangle that it is drawn in; none is all of it.</summary>
    public Area? Area { get => area; set => Set(ref area, value); }

    /// <summary>Where it is drawn, in its object's units. Drawing and layout ask this, never the object's own box.</summary>
    public virtual (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            var (min, max) = area is { } part ? part.In(Node.Box) : Node.Box;
            var sink = Stays ? Vector2.Zero : Node.Sink;
            return (min + sink, max + sink);
        }
    }

    /// <summary>The part of its box that it paints on.</summary>
    internal virtual (Vector2 Min, Vector2 Max) Painted => Box;

    /// <summary>Switches the drawing off and leaves the rest alone.</summary>
    public bool Drawn { get => drawn; set => Set(ref drawn, value); }

    /// <summary>The size that its content asks for; right as soon as it is read.</summary>
    public virtual Vector2 NaturalSize => Node.Size;

    /// <summary>Whether it lies under a point of the screen; only asked of those that catch. What sinks doesn't slip from under the pointer.</summary>
    public virtual bool Covers(Vector2 screen) => Node.Contains(screen, (Box.Min, Box.Max - Node.Sink));

    /// <summary>Tells the brush what it consists of. Called only when something about it has changed.</summary>
    internal virtual void Paint(Brush brush) { }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        LookChanged();
    }

    protected void LookChanged()
    {
        if (Node is not null)
            Node.Look++;
        Changes.Picture();
    }
}

public sealed partial class Node
{
    /// <summary>Grows whenever the look of one of its graphics changes. They share it, since one may follow another: an icon its text.</summary>
    internal int Look;

    /// <summary>The upright rectangle around all that it and its children show, and around another one, in the units of the scene's root.</summary>
    public (Vector2 Min, Vector2 Max)? PaintedBounds((Vector2 Min, Vector2 Max)? around = null)
    {
        if (!Active)
            return around;
        foreach (var component in Parts)
        {
            if (component is not Graphic { Drawn: true, Enabled: true, Painted: var (min, max) } || min.X >= max.X)
                continue;
            Vector2 a = Vector2.Transform(min, World), b = Vector2.Transform(max, World);
            var (low, high) = around ?? (a, a);
            around = (Vector2.Min(low, Vector2.Min(a, b)), Vector2.Max(high, Vector2.Max(a, b)));
        }
        foreach (var child in Children)
            around = child.PaintedBounds(around);
        return around;
    }
}

/// <summary>A part of a rectangle: two points of it, as shares from its lower left corner, and what is added to them.</summary>
public readonly record struct Area(Vector2 Min, Vector2 Max, Vector2 AddMin, Vector2 AddMax)
{
    public (Vector2 Min, Vector2 Max) In((Vector2 Min, Vector2 Max) box)
    {
        var size = box.Max - box.Min;
        return (box.Min + size * Min + AddMin, box.Min + size * Max + AddMax);
    }
}

/// <summary>What lies below this object is cut off at its rectangle, for the eye and for the pointer.</summary>
public sealed class Mask : Component;
