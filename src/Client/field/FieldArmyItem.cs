/*
 * Ties a Troops object to a component on the field map; Init stores it, and the speed and nodes
 * are open for other code to set.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>One of the player's troops on the field map.</summary>
public sealed partial class FieldArmyItem : Component
{
    /// <summary>
    /// Null until Init has run.
    /// </summary>
    public Troops troops = null!;
    public float MoveSpeed { get; set; } = 10;
    public Node Btns = null!, BtnsRect = null!, StayRect = null!, BackWayRect = null!;

    public void Init(Troops tp, Node wayDrawTrans) => troops = tp;
    public bool IsInBround(Vector2 point) => false;
    public void OnClickStayBtn() { }
    public void OnClickBackWayBtn() { }
}
