/*
 * Builds one hidden widget per piece of equipment when the panel opens, and afterwards only
 * switches widgets on and off to suit the page and the tab. ShowEquipment or a tab leads to
 * ChangeShowValue, which filters the list and chooses its first visible piece; Choose then fills
 * the right side with a recipe or with returns. The state lives in the nodes: toggles give page
 * and slot, and the widget under ERSIcon names the chosen piece. BuildEquipment must therefore run
 * before the page toggles call ShowEquipment.
 */
namespace Marrowgate.Client;

// The page that forging and dismantling share: tabs by slot, the pieces, and beside them the chosen one.
public sealed partial class SmithyPanel
{
    const int FirstEquip = 3000, LastEquip = 3999;
    /// <summary>Each of the two has a tab of its own for all slots.</summary>
    const string AllToForge = "0", AllToDismantle = "7";
    static readonly string[] Slots = ["{武器}", "{衣服}", "{裤子}", "{头盔}", "{护手}", "{鞋子}"];

    readonly List<Toggle> toggles = [];

    Node EPage => skin.Need("EPage");
    Node TBtn => EPage.Need("TitleBtns");
    Node ELSContent => EPage.Need("Main/LCont/Viewport/Content");
    Text ELSText => EPage.Need<Text>("Main/Text");
    Node ERSIcon => EPage.Need("RShow/EProp/Icon");
    Text ERSText => EPage.Need<Text>("RShow/Title/Text");
    Text ERSDesText => EPage.Need<Text>("RShow/Title/SV/V/Text");
    Text MTips => EPage.Need<Text>("RShow/Mid/Tips");
    Node ERSNeedCont => EPage.Need("RShow/SV/V/C");

    /// <summary>
    /// Read from the page toggle at each use, so the shared methods follow whichever of the two
    /// pages is on.
    /// </summary>
    bool Forges => PageToggle("CEBtn").On;
    /// <summary>The kind of equipment whose tab is on; null for all.</summary>
    int? Slot => toggles.Find(tab => tab.On)?.Node.Name is { } name and not (AllToForge or AllToDismantle) ? int.Parse(name) : null;
    /// <summary>
    /// The id is the name of the first widget in the icon holder; after ReSetRightPanel has emptied
    /// it there is no chosen piece.
    /// </summary>
    EquipInfo? ShownPiece => ShownIn(ERSIcon) is { } id ? Function.Instance.GetEquipInfo(id) : null;

    static EquipInfo PieceOf(Node widget) => Function.Instance.GetEquipInfo(IdOf(widget))!;

    void BuildEquipment()
    {
        GetAllEquipInProp();
        toggles.AddRange(TBtn.Children.Select(tab => tab.Need<Toggle>("")));
        foreach (var tab in toggles)
            tab.Changed += on =>
            {
                if (on)
                    ChangeShowValue();
            };
        // The null-forgiving read leans on ReSetRightPanel, which switches this button off
        // whenever it clears the icon.
        CEBtn.Clicked += () => MakeEquip(ShownPiece!.id);
    }

    void GetAllEquipInProp()
    {
        // Sorting by id fixes the order of the list, and with it which visible piece
        // ChangeShowValue picks first.
        foreach (int id in Data.Instance.EquipInfoDic.Keys.Where(id => id is >= FirstEquip and <= LastEquip).Order())
        {
            var widget = GameMgr.Instance.InitPropObj(ELSContent, new(id, 1), ShowCount: false);
            widget.Active = false;
            widget.Need<Button>("").Only(() => Choose(widget));
            Attach("CanDo", widget, 0, -30);
        }
    }

    void ShowEquipment(bool on)
    {
        EPage.Active = on;
        if (!on)
            return;
        TBtn.Need(AllToForge).Active = CEBtn.Node.Active = Forges;
        TBtn.Need(AllToDismantle).Active = REArea.Active = !Forges;
        MTips.Content = Forges ? "{需要材料}" : "{获得材料}";
        // Set silently, as the tabs' Changed handler would call ChangeShowValue too; the call
        // below does it once.
        SetIndexIsOn(Forges ? AllToForge : AllToDismantle);
        ChangeShowValue();
    }

    void SetIndexIsOn(string index) => toggles.ForEach(tab => tab.SetSilently(tab.Node.Name == index));

    // ---- the list ----

    void ChangeShowValue()
    {
        // Tab names count from 1 and the array from 0: tab "3" reads Slots[2], "{裤子}".
        string what = Slot is { } slot ? Slots[slot - 1] : "{装备}";
        ELSText.Content = (!Forges ? "{可分解} " : Slot is null ? "{可锻造} " : "{锻造} ") + what;
        // Must come before the search for a first active widget, which would otherwise find one
        // from the previous tab or page.
        ShowCanCreatEquip();
        EPage.Need<Scroll>("Main/LCont").Offset = default;
        if (ELSContent.Children.FirstOrDefault(widget => widget.Active) is { } first)
            Choose(first);
        else
            ReSetRightPanel();
    }

    void ShowCanCreatEquip()
    {
        var (forges, slot) = (Forges, Slot);
        foreach (var widget in ELSContent.Children)
        {
            var piece = PieceOf(widget);
            widget.Active = (slot is null || piece.type == slot) && (forges ? IsForgedOn(slot, piece) : CanBeDismantled(piece));
            // The tab for all slots goes without the mark, since IsForgedOn already admits there
            // only pieces that pass the same check.
            widget.Need("CanDo").Active = forges && slot is not null && CheckEquipMake(piece);
            widget.Need("Count").Active = !forges;
            ShowHeld(widget);
        }
        bool isEmpty = !ELSContent.Children.Any(widget => widget.Active);
        EPage.Need<Text>("Main/LCont/Viewport/Tips").Content = !isEmpty ? "" : forges ? "{无} {可锻造} {装备}" : "{无} {可分解} {装备}";
        EPage.Need<Text>("Main/Hint").Content = !isEmpty ? "" : forges ? "{smithy.recipes}" : "{英雄身上的装备要先卸下才能分解}";
    }

    void RefreshEquipment()
    {
        // A hidden page needs no refresh, because ShowEquipment rebuilds the list when it opens.
        if (!EPage.Active)
            return;
        // With nothing chosen only the list is renewed, and a piece that appears in it waits for a
        // click.
        if (ShownPiece is not { } piece)
            ShowCanCreatEquip();
        else if (Forges)
            RefreshForging(piece);
        else
            RefreshDismantling(piece);
    }

    // ---- the chosen piece ----

    void Choose(Node widget)
    {
        SetRDetail(PieceOf(widget));
        ShowSelectProp(widget);
    }

    void SetRDetail(EquipInfo piece)
    {
        // Clearing comes first: needs are added row by row and would pile up, and ShownPiece reads
        // the first icon, which must be the new one.
        ReSetRightPanel();
        GameMgr.Instance.InitPropObj(ERSIcon, new(piece.id, 1), ShowCount: false).Need("TimeImg").Active = false;
        (ERSText.Content, ERSDesText.Content) = (Item(piece.id)?.name ?? "", Item(piece.id)?.des ?? "");
        EPage.Need("RShow/Mid").Active = true;
        ShowOwned(piece);
        if (Forges)
            ShowRecipe(piece);
        else
            ShowReturns(piece);
    }

    void ShowOwned(EquipInfo? piece) => EPage.Need<Text>("RShow/Owned").Content = piece is null ? "" : Function.Owned(Me.CountOf(piece.id));

    /// <summary>
    /// Leaves neither action available: forging is switched off and the dismantling count goes to 0
    /// until SetRDetail fills the panel again.
    /// </summary>
    void ReSetRightPanel()
    {
        ERSIcon.DestroyRows();
        ERSNeedCont.DestroyRows();
        ERSText.Content = ERSDesText.Content = "";
        EPage.Need("RShow/Mid").Active = EPage.Need("RShow/Short").Active = false;
        ShowOwned(null);
        AllowForging(false);
        SetDismantleCount(0);
    }
}
