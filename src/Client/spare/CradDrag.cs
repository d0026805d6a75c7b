namespace Marrowgate.Client;

/// <summary>For a skin to put on a card that is only lifted, and has no row to move.</summary>
public sealed class CradDrag : Component, IDrag
{
    Node? drag_icon;

    public bool IsHave => drag_icon != null;

    public void OnDragStart(Pointer p) { }

    public void OnDrag(Pointer p)
    {
        if (!IsHave)
        {
            if (FloatingCard.AngleOf(p.Position - p.PressedAt) is > 60 and < 150 || Stage.Find("Canvas") is not { } canvas)
                return;
            drag_icon = FloatingCard.Of(Node, canvas);
        }
        FloatingCard.Follow(drag_icon!, p);
    }

    public void OnDragEnd(Pointer p) => Hidden();

    protected override void Hidden()
    {
        drag_icon?.Destroy();
        drag_icon = null;
    }
}
