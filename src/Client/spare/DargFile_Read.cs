using System.Numerics;

namespace Marrowgate.Client;

/// <summary>An image that can be dragged about, and shrinks under the pointer.</summary>
public sealed class DargFile_Read : Component, IPress, IDrag, IHover
{
    /// <summary>The area in which it moves.</summary>
    public Node canvas = null!;
    Vector2 offset;

    public void OnPress(Pointer p) => offset = Node.Anchored - canvas.ToLocal(p.Position);
    public void OnDragStart(Pointer p) { }
    public void OnDrag(Pointer p) => Node.Anchored = offset + canvas.ToLocal(p.Position);
    public void OnDragEnd(Pointer p) => offset = Vector2.Zero;
    public void OnEnter(Pointer p) => Node.Scale = new(0.8f);
    public void OnLeave(Pointer p) => Node.Scale = Vector2.One;
}
