namespace Marrowgate.Client;

/// <summary>Lets a card be dragged, and the row of cards that it stands in.</summary>
public sealed partial class Drag : Component
{
    /// <summary>A drag is in progress.</summary>
    public bool IsJustDrag;

    /// <summary>How far the row, which is this object's parent, moves inside the view around it.</summary>
    public DragSizeInfo GetSizeInfo()
    {
        float row = Node.Parent!.Width, view = Node.Parent.Parent!.Width;
        return new(
            MaxVal: 0, MinVal: Math.Max(0, row - view),
            MaxX: 0.4f * Math.Min(row, view), MinX: row >= view ? 0.6f * view - row : -0.4f * row);
    }
}
