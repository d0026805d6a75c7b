/*
 * Lists the products on the left and shows the chosen one with its input on the right.
 * BuildCombining fills the rows, and a click on a widget leads to SetRMRSInfo. The chosen product
 * is kept in no field: ShowAmounts and OfferMany read it back from the widget in RMProp.
 * RefreshRML brings marks and amounts up to date with the stock.
 */
namespace Marrowgate.Client;

// Better materials from worse ones, and essence from iron.
public sealed partial class SmithyPanel
{
    const int Essence = 1600, LastMaterial = 1630, BestRarity = 5, WorstRarity = 2;
    const string Cells = "SV/V/C";

    Node RMPage => skin.Need("RMPage");
    Node RMLCont => RMPage.Need("LCont/Viewport/Content");
    Node RMProp => RMPage.Need("RShow/Icon");
    Node RMCont => RMPage.Need("RShow/SV/V/C");
    Text RMTitleText => RMPage.Need<Text>("RShow/Title/Text");
    Text RMCountText => RMPage.Need<Text>("RShow/K/Text");
    Button RMBtn => RMPage.Need<Button>("RShow/RMBtn");
    Node RMMBtn => RMPage.Need("RShow/RMMBtn");

    public void CompMaterial(int propID, int propCount) => GameMgr.Ask("CSLogic_MsgSynthesisMaterial", propID, propCount);

    /// <summary>
    /// Iron is counted apart from the other materials.
    /// </summary>
    static long Held(Prop input) => input.PropId == PropIds.Iron ? Me.IronCount : Me.CountOf(input.PropId);

    /// <summary>For how many of a material there is enough.</summary>
    static long Affordable(int propID) => RecipeOf(propID)?.needProp is { PropCount: > 0 } input ? Held(input) / input.PropCount : 0;

    /// <summary>
    /// The division drops the rest: 10 held at 4 each is enough for 2, while 3 held gives 0 and so
    /// false. A product without a recipe also gives 0.
    /// </summary>
    static bool CheckPropCanDo(int propID) => Affordable(propID) > 0;

    void ShowCombining(bool on)
    {
        RMMBtn.Active = false;
        RefreshRML();
        RMPage.Active = on;
    }

    // ---- the rows ----

    /// <summary>A row finds its materials by its label, which isn't translated yet.</summary>
    void BuildCombining()
    {
        AddMaterial(RMLCont.Children[0], Essence);
        // Goes from the best rarity down, so each row receives its better materials first.
        for (int rare = BestRarity; rare >= WorstRarity; rare--)
        {
            var materials = InitObjWithRare(rare);
            foreach (var row in RMLCont.Children.Skip(1))
                if (materials.Find(item => item.name.Contains(row.Need<Text>("Image/Text").Content)) is { } material)
                    AddMaterial(row, material.id);
        }
    }

    /// <summary>
    /// Range takes a start and a count, so the ids run up to and including LastMaterial. Reversed,
    /// they let the highest id win when several names fit a row.
    /// </summary>
    static List<PropInfo> InitObjWithRare(int rare) =>
        [.. Enumerable.Range(SmithyRules.LastBasic + 1, LastMaterial - SmithyRules.LastBasic).Reverse().Select(Item).OfType<PropInfo>().Where(item => item.rare == rare)];

    void AddMaterial(Node row, int id)
    {
        var widget = AddHeld(row.Need(Cells), id);
        Attach("Tips", widget, 45, 45);
        widget.Need<Button>("").Only(() =>
        {
            SetRMRSInfo(id);
            ShowSelectProp(widget);
        });
    }

    void RefreshRML()
    {
        foreach (var widget in RMLCont.Children.SelectMany(row => row.Need(Cells).Children))
        {
            widget.Need("Tips").Active = CheckPropCanDo(IdOf(widget));
            ShowHeld(widget);
        }
        ShowAmounts();
    }

    // ---- the chosen product ----

    void SetRMRSInfo(int propID)
    {
        // An offer for many belongs to the product shown before, and its count needn't fit the new
        // one.
        RMMBtn.Active = false;
        RMProp.DestroyRows();
        RMCont.DestroyRows();
        GameMgr.Instance.InitPropObj(RMProp, new(propID, 0), ShowCount: false);
        RMTitleText.Content = Item(propID)?.name ?? "";
        if (RecipeOf(propID)?.needProp is { } input)
            AddNamed(RMCont, input, showCount: false).Need<Text>("Count").Content = "";
        RMPage.Need("RShow/K").Active = RMBtn.Interactable = true;
        RMBtn.Only(() => CompMaterial(propID, 1));
        ShowAmounts();
    }

    void ShowAmounts()
    {
        if (ShownIn(RMProp) is not { } product)
            return;
        RMPage.Need<Text>("RShow/Owned").Content = Function.Owned(Me.CountOf(product));
        RMCountText.Content = RecipeOf(product)?.needProp is { } input ? HeldOfNeeded(Held(input), input.PropCount, "#d90606") : "";
    }

    /// <summary>Who has made one may want all that can be had.</summary>
    void OfferMany()
    {
        if (ShownIn(RMProp) is not { } product)
            return;
        // The limit is applied before the cast, while the number is still a long. A count of 1
        // hides the offer, since RMBtn already makes one.
        int count = (int)Math.Min(SmithyRules.MostCombined, Affordable(product));
        RMMBtn.Active = count > 1;
        RMMBtn.Need<Text>("Button/Text").Content = $"X{count}";
        RMMBtn.Need<Button>("Button").Only(() => CompMaterial(product, count));
    }
}
