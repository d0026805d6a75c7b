/*
 * Lets the player change what a hero wears. Tapping a slot runs SetHeroEquip, which lists the
 * bag's pieces of that kind; tapping a piece runs Choose, and both use Offer to set what the one
 * button does. The button only sends a request, and UpdateEquipStatus redraws the slot once the
 * hero's list has changed. The chosen slot and piece are kept in eqBtnSelect and chosenPiece,
 * which each redraw of the bag relies on.
 */
namespace Marrowgate.Client;

// The equipment page: eight slots around the portrait, the bag's pieces for the chosen slot, and one piece in detail.
public sealed partial class HeroInfoPanel
{
    const int PutOn = 1, TakeOff = 2;
    const int Helmet = 4, FirstOrnament = 7;
    const float WornScale = 0.8f;

    /// <summary>
    /// Indexed by kind minus one: kind 4 reads entry 3, the helmet.
    /// </summary>
    static readonly string[] SlotTitles = ["{武器}", "{盔甲}", "{裤子}", "{头盔}", "{护手}", "{鞋子}", "{左饰品}", "{右饰品}"];

    /// <summary>None until the page is opened for the first time.</summary>
    Node? eqBtnSelect;
    /// <summary>The piece of the bag that is chosen for the slot; 0 when none is.</summary>
    int chosenPiece;

    Node EquipPage => skin.Need("EquipPage");
    Node EquipBtns => skin.Need("EquipBtns");
    Node EContent => EquipPage.Need("RCont/Viewport/Content");

    static EquipInfo? PieceOf(int id) => Data.Instance.EquipInfoDic.GetValueOrDefault(id);
    /// <summary>
    /// An id outside the equipment table has kind 0, which keeps other props out of the lists.
    /// </summary>
    static int KindOf(int id) => PieceOf(id)?.type ?? 0;
    /// <summary>0 when the hero wears nothing of this kind.</summary>
    int Worn(int kind) => hero.HeroEquipList.Find(id => KindOf(id) == kind);

    void WireEquipment()
    {
        // Each slot's name must be its kind as a number, as it is parsed here and compared with
        // KindOf elsewhere.
        foreach (var slot in EquipBtns.Children)
            slot.Need<Button>("").Clicked += () => SetHeroEquip(int.Parse(slot.Name), slot);
        skin.Need<Button>("InfoPage/EquipBtn").Clicked += () =>
        {
            InitHeroEquip();
            ShowEquipPage(true);
        };
        skin.Need<Button>("EquipPage/EquipBackBtn").Clicked += () =>
        {
            ShowEquipPage(false);
            ShowPageInfo();     // the values follow what is worn
        };
        Watch("Prop_Event", prop => OnBagChanged((Prop)prop[0]));
    }

    void OnBagChanged(Prop piece)
    {
        // A change in the bag matters only while the page is open on a slot of the same kind.
        if (EquipPage.Active && eqBtnSelect?.Name == $"{KindOf(piece.PropId)}")
            InitEquipWithType(KindOf(piece.PropId));
    }

    void ShowEquipPage(bool open)
    {
        EquipPage.Active = EquipBtns.Active = open;
        InfoPage.Active = skin.Need("FetterBtn").Active = skin.Need("RecommendBtn").Active = !open;
        LRChangeBtn(!open);
    }

    void InitHeroEquip()
    {
        foreach (var slot in EquipBtns.Children)
            ShowWorn(slot);
        SetHeroEquip(Helmet, EquipBtns.Need($"{Helmet}"));
        // Has to follow SetHeroEquip, which fills the sheet when a helmet is worn; the page opens
        // with the hint instead.
        ShowPiece(null);
        EquipPage.Need<Text>("Wearer").Content = info.name;
    }

    /// <summary>The hero's list has changed already.</summary>
    public void UpdateEquipStatus(int type, int equipID)
    {
        if (FindGrow && !AllotPointPage.Active)
            ShowHeroPoint();        // the player may be back at the values before the answer is
        if (eqBtnSelect is null || EquipBtns.Find($"{KindOf(equipID)}") is not { } slot)
            return;
        // The slot is redrawn even if the player has moved on to another one, but then the bag and
        // sheet stay with the newer choice.
        ShowWorn(slot);
        if (slot != eqBtnSelect)
            return;
        // Cleared before the bag is listed, so that no piece is marked. The sheet then offers the
        // reverse step: after putting on piece 41, the button takes 41 off.
        chosenPiece = 0;
        InitEquipWithType(KindOf(equipID));
        SetDetileMes(equipID, type == PutOn ? TakeOff : PutOn);
    }

    // ---- slots ----

    void ShowWorn(Node slot)
    {
        // "Image" is the mark of the chosen slot and must survive, as must "Add". The list is
        // copied first because destroying changes the children.
        foreach (var old in slot.Children.Where(child => child.Name is not ("Image" or "Add")).ToList())
            old.Destroy();
        if (Worn(int.Parse(slot.Name)) is not (> 0 and var id))
            return;
        var widget = GameMgr.Instance.InitPropObj(slot, new(id, 0), ShowCount: false);
        (widget.Scale, widget.Index) = (new(WornScale), 1);
        widget.Need("TimeImg").Active = false;      // the slot has a caption of its own
        widget.Need<Button>("").Enabled = false;        // so that a tap reaches the slot
    }

    void SetHeroEquip(int type, Node slot)
    {
        // The old slot loses its mark before the field is overwritten. Tapping the same slot again
        // turns the mark off and on.
        eqBtnSelect?.Need("Image").Active = false;
        (eqBtnSelect, chosenPiece) = (slot, 0);
        slot.Need("Image").Active = true;
        if (Worn(type) is > 0 and var id)
            SetDetileMes(id, TakeOff);
        else
            Offer("{穿戴}", null);
        EquipPage.Need<Text>("Title/Text").Content = SlotTitles[type - 1];
        InitEquipWithType(type);
    }

    // ---- the bag's pieces ----

    void InitEquipWithType(int type)
    {
        EContent.DestroyRows();
        // Ornaments, from kind 7 up, are sorted by rarity, other kinds by id, highest first:
        // helmet 45 comes before helmet 41 whatever their rarity.
        var pieces = Player.Instance.PropList.Where(prop => KindOf(prop.PropId) == type)
            .OrderByDescending(prop => type >= FirstOrnament ? PieceOf(prop.PropId)!.rare : prop.PropId).ToList();
        foreach (var piece in pieces)
        {
            var widget = GameMgr.Instance.InitPropObj(EContent, piece, ShowCount: true);
            // Marks the choice again after a redraw, since the widgets are new each time.
            widget.Need("Select").Active = piece.PropId == chosenPiece;
            widget.Need<Button>("").Clicked += () => Choose(widget, piece.PropId);
        }
        var tip = EquipPage.Need<Text>("RCont/Viewport/TipText");
        (tip.Content, tip.Node.Active) = ("{当前没有装备}", pieces.Count == 0);
    }

    void Choose(Node widget, int id)
    {
        chosenPiece = id;
        foreach (var other in EContent.Children)
            other.Need("Select").Active = other == widget;
        SetDetileMes(id, PutOn);
    }

    // ---- one piece ----

    void SetDetileMes(int equipID, int updateType)
    {
        ShowPiece(Function.Instance.GetPropInfo(equipID));
        // Putting on reads as replacing when the kind is already worn: with helmet 41 on, choosing
        // 45 offers to replace, and the request carries PutOn and 45. With no helmet on it offers
        // to wear.
        Offer(updateType != PutOn ? "{卸下}" : Worn(KindOf(equipID)) != 0 ? "{替换}" : "{穿戴}", () => SetEquips(updateType, equipID));
    }

    void ShowPiece(PropInfo? piece)
    {
        var sheet = EquipPage.Need("Mes");
        sheet.Need("Hint").Active = piece is null;
        sheet.Need("Icon").Active = sheet.Need("Box").Active = piece is not null;
        sheet.Need<Text>("TitleText").Content = piece is null ? "" : "{装备名称}：" + piece.name;
        sheet.Need<Text>("Des/Mask/MesText").Content = piece?.des ?? "";
        if (piece is null)
            return;
        sheet.Need<Image>("Icon").Sprite = "Prop/" + piece.icon;
        sheet.Need<Image>("Box").Sprite = $"UIBox/{piece.rare}";
    }

    /// <summary>
    /// A null action leaves the words readable but the button disabled, as for an empty slot with
    /// no piece chosen.
    /// </summary>
    void Offer(string words, Action? action)
    {
        var EOnBtn = EquipPage.Need<Button>("EquipOnBtn");
        EOnBtn.Node.Need<Text>("Text").Content = words;
        EOnBtn.Interactable = action is not null;
        EOnBtn.Only(() => action?.Invoke());
    }

    /// <summary>
    /// Changes nothing on the screen or in the hero's list by itself.
    /// </summary>
    void SetEquips(int updateType, int equipId) => GameMgr.Ask("CSLogic_HeroEquip", hero.HeroId, updateType, equipId);
}
