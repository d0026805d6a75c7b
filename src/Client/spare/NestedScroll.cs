namespace Marrowgate.Client;

/// <summary>Stands on a list inside another that moves the other way, and gives each drag to one of them, by its direction.</summary>
public class HVScrollRect : Component, IDrag
{
    /// <summary>Holds the outer list.</summary>
    public Node Rect_ParentObj = null!;
    /// <summary>The inner list takes sideways drags.</summary>
    public bool V_H;

    Scroll Rect_Parent => Rect_ParentObj.Need<Scroll>("");
    Scroll Rect_Self => Node.Need<Scroll>("");

    public bool Takes(Pointer p) => true;
    public void OnDragStart(Pointer p) => Rect_Parent.OnDragStart(p);

    public void OnDrag(Pointer p)
    {
        bool sideways = Math.Abs(p.Moved.X) > Math.Abs(p.Moved.Y);
        Rect_Self.Enabled = sideways == V_H;
        Rect_Parent.Enabled = sideways != V_H;
        if (Rect_Parent.Enabled)
            Rect_Parent.OnDrag(p);
    }

    public void OnDragEnd(Pointer p)
    {
        Rect_Parent.OnDragEnd(p);
        Rect_Self.Enabled = Rect_Parent.Enabled = true;
    }
}

public sealed class VHScrollRect : HVScrollRect
{
    public VHScrollRect() => V_H = true;
}
