namespace Marrowgate.Client;

// Equipment from materials.
public sealed partial class SmithyPanel
{
    Button CEBtn => EPage.Need<Button>("RShow/CEBtn");

    public void MakeEquip(int equipID) => GameMgr.Ask("CSLogic_MakeEquip", equipID);

    static bool CheckEquipMake(EquipInfo piece) => piece.make_need.TrueForAll(need => Me.CountOf(need.PropId) >= need.PropCount);

    /// <summary>The tab of a slot has all its recipes, that for all slots only what can be forged now.</summary>
    static bool IsForgedOn(int? slot, EquipInfo piece) => piece.make_need.Count > 0 && (slot is not null || CheckEquipMake(piece));

    void ShowRecipe(EquipInfo piece)
    {
        foreach (var need in piece.make_need)
            AddNeed(need);
        EPage.Need("RShow/Short").Active = !CheckEquipMake(piece);
        AllowForging(piece.make_need.TrueForAll(need => Me.CountOf(need.PropId) > 0));      // of too few, the server tells
    }

    /// <summary>Its count lies on a plate: red can't be read on a picture.</summary>
    void AddNeed(Prop need)
    {
        var widget = AddNamed(ERSNeedCont, need, showCount: true);
        var count = widget.Need<Text>("Count");
        var plate = Attach("CountPlate", widget, 0, -34);
        (plate.Active, plate.Index, count.Node.Position) = (true, count.Node.Index, plate.Position);
        (count.Align, count.VerticalAlign) = (Align.Centre, VerticalAlign.Middle);
        count.Content = HeldOfNeeded(Me.CountOf(need.PropId), need.PropCount, "#FF5858FF");
    }

    void AllowForging(bool allowed)
    {
        CEBtn.Interactable = allowed;
        CEBtn.Node.Need<Text>("Text").Content = allowed ? "{锻造}" : Function.Greyed("{锻造}");
    }

    /// <summary>No piece leaves the list, so none moves under the pointer; the marks tell what there is still enough for.</summary>
    void RefreshForging(EquipInfo shown)
    {
        foreach (var widget in ELSContent.Children)
            widget.Need("CanDo").Active = CheckEquipMake(PieceOf(widget));
        SetRDetail(shown);
    }
}
