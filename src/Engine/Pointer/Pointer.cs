using System.Numerics;

namespace Marrowgate.Engine;

[Flags]
public enum Held { None = 0, Control = 1, Alt = 2, Shift = 4 }

/// <summary>One finger, or the mouse, which is the first. Positions are pixels of the window from its lower left corner.</summary>
public sealed class Pointer
{
    internal Pointer(int id, Orders orders) => (Id, Sight) = (id, new(orders));

    public int Id { get; }
    public Vector2 Position { get; internal set; }
    public Vector2 PressedAt { get; internal set; }
    /// <summary>The keys that were down when it was pressed.</summary>
    public Held Held { get; internal set; }
    /// <summary>Since the event before this one.</summary>
    public Vector2 Moved { get; internal set; }
    public bool Down { get; internal set; }
    /// <summary>It was pressed for the other half of a double click. On a map, which is one object, only the map knows what the first half has changed.</summary>
    public bool IsDoubleClick => Sight.HasGoneOn;
    /// <summary>The object whose drag handlers get this drag; null when there is none.</summary>
    public Node? Dragged { get; internal set; }
    /// <summary>The object of the front-most graphic that catches the pointer.</summary>
    public Node? Over { get; internal set; }

    /// <summary>Called inside a click handler: the screens on the canvas object get this click, too.</summary>
    public void PassOn() => PassesOn = true;

    /// <summary>What was under it when it was pressed.</summary>
    internal Node? Pressed;
    /// <summary>Who was told of the press and has yet to hear of the release.</summary>
    internal Node? Holder;
    /// <summary>It has moved too far for a click, or for choosing once more who is dragged.</summary>
    internal bool Decided;
    internal bool PassesOn;
    /// <summary>What it was pressed on had only just come there: no click will follow.</summary>
    internal bool Deaf;
    internal readonly Sight Sight;
    /// <summary>Objects with hover handlers that it is inside of, outermost last.</summary>
    internal readonly List<Node> Inside = [];
}

// A component takes part in what it implements, while it is enabled. An event starts at the front-most graphic that
// catches the pointer and goes up to the nearest object with a handler for it; all such handlers there get it.

/// <summary>What all of these are: an object with one of them catches the pointer.</summary>
public interface IPointing { bool Enabled { get; } }

public interface IPress : IPointing { void OnPress(Pointer p); }
/// <summary>Told to the object that got the press, also when the press turned into a drag of another object.</summary>
public interface IRelease : IPointing { void OnRelease(Pointer p); }
/// <summary>The mouse's right button has gone down. It neither clicks nor drags.</summary>
public interface IRightPress : IPointing { void OnRightPress(Pointer p); }
public interface IClick : IPointing { void OnClick(Pointer p); }
public interface IDrop : IPointing { void OnDrop(Pointer p); }

public interface IDrag : IPointing
{
    /// <summary>False leaves this drag to an object further up, as a list that only moves the other way does.</summary>
    bool Takes(Pointer p) => true;
    /// <summary>A press that may become a drag.</summary>
    void OnTouch(Pointer p) { }
    void OnDragStart(Pointer p);
    void OnDrag(Pointer p);
    void OnDragEnd(Pointer p);
}

public interface IWheel : IPointing
{
    /// <summary>False leaves it to an object further up.</summary>
    bool Takes(float notches) => true;
    void OnWheel(Pointer p, float notches);
}

/// <summary>The pointer is over the object or anything below it.</summary>
public interface IHover : IPointing
{
    void OnEnter(Pointer p);
    void OnLeave(Pointer p);
}
