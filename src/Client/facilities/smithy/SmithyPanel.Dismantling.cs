namespace Marrowgate.Client;

// Materials from equipment.
public sealed partial class SmithyPanel
{
    /// <summary>How many go; 0 while no piece is chosen.</summary>
    int EPageCount;

    Node REArea => EPage.Need("RShow/REArea");
    Text RECount => REArea.Need<Text>("Count/Text");
    int HeldPieces => Me.CountOf(ShownPiece!.id);

    public void DecomposeEquip(int equipID, int equipCount) => GameMgr.Ask("CSLogic_DecomposeEquip", equipID, equipCount);

    static bool CanBeDismantled(EquipInfo piece) => piece.decomposition.Count > 0 && Me.CountOf(piece.id) > 0;

    void BindDismantling()
    {
        REArea.Need<Button>("LessBtn").Clicked += () => SetDismantleCount(Math.Max(1, EPageCount - 1));
        REArea.Need<Button>("AddBtn").Clicked += () => SetDismantleCount(Math.Min(HeldPieces, EPageCount + 1));
        REArea.Need<Button>("MaxBtn").Clicked += () => SetDismantleCount(HeldPieces);
        REArea.Need<Button>("REBtn").Clicked += () => DecomposeEquip(ShownPiece!.id, EPageCount);
    }

    /// <summary>Those of one piece.</summary>
    void ShowReturns(EquipInfo piece)
    {
        foreach (var part in piece.decomposition)
            AddNamed(ERSNeedCont, part, showCount: true);
        SetDismantleCount(1);
    }

    void SetDismantleCount(int count)
    {
        EPageCount = count;
        RECount.Content = $"{count:N0}";
        foreach (var button in REArea.GetAll<Button>())
            button.Interactable = count > 0;
    }

    /// <summary>The count stays, as far as there are so many left. After the last piece nothing is chosen: one more tap would take the next one apart.</summary>
    void RefreshDismantling(EquipInfo shown)
    {
        ShowCanCreatEquip();
        ShowOwned(shown);
        if (CanBeDismantled(shown))
        {
            SetDismantleCount(Math.Min(EPageCount, HeldPieces));
            return;
        }
        ReSetRightPanel();
        ShowSelectProp(null);
    }
}
