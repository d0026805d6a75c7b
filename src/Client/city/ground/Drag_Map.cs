using System.Numerics;

namespace Marrowgate.Client;

/// <summary>What becomes of an object: it is being placed or has been, may be moved or is put down, is tapped or let go.</summary>
public enum DragState { Up, Down, CanMove, CanMoveDown, OnSelect, CleanSelect, OnDarg, CleanDarg }

/// <summary>Moves its object over the ground in whole cells. It is switched on while the player may drag the object.</summary>
public sealed class Drag_Map : Component, IDrag
{
    public delegate void CanMoveDown(Node obj, DragState state, int bulidType);

    public MapBulid mapBulid = null!;
    /// <summary>Told when a drag ends where there is room.</summary>
    public CanMoveDown? CanMoveDownOnClick;
    /// <summary>A drag is under way.</summary>
    public bool IsHeld;

    /// <summary>From the pointer to the object.</summary>
    Vector2 offset;

    Node Layer => Node.Parent!;

    public void OnDragStart(Pointer p)
    {
        IsHeld = true;
        offset = Node.Position - Layer.ToLocal(p.PressedAt);
        Node.Index = int.MaxValue;
        if (CityPanel.instance is not { } city)
            return;
        city.IsShowMesh(true);
        city.Is_Drag_Move = true;
        city.ShowBuildFloat(Node, true);
    }

    public void OnDrag(Pointer p)
    {
        Node.Position = offset + Layer.ToLocal(p.Position);
        PostCanMove();
    }

    public void OnDragEnd(Pointer p)
    {
        IsHeld = false;
        CityPanel.instance?.ShowBuildFloat(Node, false);
        if (MeshInfo.Instance.BulidIsCanDown(mapBulid))
            CanMoveDownOnClick?.Invoke(Node, DragState.CanMoveDown, mapBulid.BT);
    }

    /// <summary>Puts it on the nearest grid point and shows whether there is room.</summary>
    public void PostCanMove()
    {
        mapBulid.AbstractPost = MeshInfo.Instance.Snap(Node.Position);
        Node.Position = MeshInfo.Instance.RetPost(mapBulid.AbstractPost);
        ChangeColor(MeshInfo.Instance.BulidIsCanDown(mapBulid));
    }

    public void ChangeColor(bool CanDown)
    {
        Node.Need("CanMove").Active = CanDown;
        Node.Need("NotCanMove").Active = !CanDown;
        if (Node.Find("CreatBtn/YesBtn") is { } yes)
            yes.Need<Button>("").Interactable = CanDown;
    }
}
