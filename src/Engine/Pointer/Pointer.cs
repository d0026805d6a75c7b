using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>One finger, or the mouse, which is the first. Positions are pixels of the window from its lower left corner.</summary>
public sealed class Pointer
{
    internal Pointer(int id) => Id = id;

    public int Id { get; }
    public Vector2 Position { get; internal set; }
    public Vector2 PressedAt { get; internal set; }
    /// <summary>Since the event before this one.</summary>
    public Vector2 Moved { get; internal set; }
    public bool Down { get; internal set; }
    /// <summary>The object whose drag handlers get this drag; null when there is none.</summary>
    public Node? Dragged { get; internal set; }
    /// <summary>The object of the front-most graphic that catches the pointer.</summary>
    public Node? Over { get; internal set; }
    /// <summary>Seconds since the press.</summary>
    public float Held => Down ? (float)(Clock.Now - pressTime) : 0;

    internal Node? Pressed;
    internal double pressTime;
    internal bool becameDrag, passesOn;

    /// <summary>Called inside a click handler: the screens on the canvas object get this click, too.</summary>
    public void PassOn() => passesOn = true;
}

// A component takes part in what it implements, while it is enabled. An event starts at the front-most graphic that
// catches the pointer and goes up to the nearest object with a handler for it; all such handlers there get it.

/// <summary>What all of these are, so that an object with one of them catches the pointer.</summary>
public interface IPointing { bool Enabled { get; } }

public interface IPress : IPointing { void OnPress(Pointer p); }
public interface IRelease : IPointing { void OnRelease(Pointer p); }
public interface IClick : IPointing { void OnClick(Pointer p); }
public interface IDrop : IPointing { void OnDrop(Pointer p); }
public interface IWheel : IPointing { void OnWheel(Pointer p, float notches); }

public interface IDrag : IPointing
{
    /// <summary>False leaves this drag to an object further up, as a list that only moves the other way does.</summary>
    bool Takes(Pointer p) => true;
    void OnDragStart(Pointer p);
    void OnDrag(Pointer p);
    void OnDragEnd(Pointer p);
}

public interface IHover : IPointing
{
    void OnEnter(Pointer p);
    void OnLeave(Pointer p);
}

public enum Key { Back, Enter, Tab, Left, Right, Up, Down, Home, End, Delete, Backspace, Copy, Cut, Paste, SelectAll }

/// <summary>Gets keys and typed text while it has the focus.</summary>
public interface ITyping
{
    void OnText(string text);
    void OnKey(Key key, bool shift);
    /// <summary>The focus went elsewhere.</summary>
    void OnFocusLost();
}
