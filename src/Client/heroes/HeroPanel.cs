/*
 * Holds the list page and the formation page and switches between them. OnShowing finds the nodes,
 * builds the list, prepares the other page and only then listens for replies. A hero can have a
 * card in the list, in the row of free heroes and in a place of the chosen troop; all are found by
 * the hero's id as node name. Screens that change heroes call the update methods at the end, which
 * keep those cards in step.
 */
namespace Marrowgate.Client;

/// <summary>The player's heroes on one page, and how they stand in their troops on the other.</summary>
public sealed partial class HeroPanel : PanelBase<HeroPanel>
{
    public const int ListPage = 1, TroopsPage = 2;
    const float ListScale = 0.82f;
    /// <summary>By race; the first shows all.</summary>
    static readonly string[] RaceButtons = ["AllRaceBtn", "HumanBtn", "OrcBtn", "ElfBtn"];

    /// <summary>The place in the library that a hero is being picked for; 0 when none is.</summary>
    public int LibraryPanelTroop;
    /// <summary>
    /// Written by ChangePage alone; nothing here reads it back.
    /// </summary>
    public int SelectPageVal;
    public Node HeroListPage = null!, FormationPage = null!, AttributeInfo = null!, CardList = null!, LeftPage = null!, TopPage = null!;

    /// <summary>
    /// Turns true when the formation page is first shown. Until then UpdatePlaces has nothing to
    /// redraw.
    /// </summary>
    bool IsInitFormation;

    public Node HeroContent => HeroListPage.Need("HeroList/Viewport/Content");
    Node RaceList => LeftPage.Need("RaceList");
    static Player Me => Player.Instance;

    /// <summary>
    /// The order matters. Nodes come first, since the other properties search below them. Sorting
    /// precedes BuildList, which adds cards in list order. PrepareFormation fills Slots, from which
    /// PrepareCardList takes the two heights, and ChangePage needs those heights because it closes
    /// the row.
    /// </summary>
    public override void OnShowing()
    {
        (HeroListPage, FormationPage, AttributeInfo) = (skin.Need("HeroListPage"), skin.Need("FormationPage"), skin.Need("AttributeInfo"));
        (CardList, LeftPage, TopPage) = (skin.Need("CardList"), skin.Need("LeftPage"), skin.Need("TopPage"));
        TopPage.Need<Button>("CloseBtn").Clicked += Close;
        TopPage.Need<Button>("SkillExp/AddSkillExpBtn").Clicked += Opens<HeroConvertExpPanel>();
        LeftPage.Need<Button>("HeroBtn").Clicked += () => ChangePage(ListPage);
        LeftPage.Need<Button>("FormationBtn").Clicked += () => ChangePage(TroopsPage);
        foreach (var (race, button) in RaceButtons.Index())
            RaceList.Need<Button>(button).Clicked += () => ShowRace(race);

        ShowCardCount();
        ShowSkillExp();
        Function.Instance.SortHeroList();
        BuildList();
        PrepareFormation();
        PrepareCardList();
        ChangePage(ListPage);
        ListenToReplies();
        Watch("VIP_Event", _ => ShowCardCount());
        Watch("SkillExp_Event", _ => ShowSkillExp());
    }

    public void OtherClose() => Close();

    /// <summary>
    /// A value other than the two pages leaves both as they are, but still closes the row and is
    /// stored.
    /// </summary>
    public void ChangePage(int PageVal)
    {
        if (PageVal is ListPage or TroopsPage)
            ShowPage(troops: PageVal == TroopsPage);
        CloseCardList();
        SelectPageVal = PageVal;
    }

    void ShowPage(bool troops)
    {
        TopPage.Need<Text>("Title").Content = troops ? "{编队}" : "{英雄}";
        LeftPage.Need("HeroBtn/Img").Active = HeroListPage.Active = RaceList.Active = !troops;
        LeftPage.Need("FormationBtn/Img").Active = FormationPage.Active = AttributeInfo.Active = TroopsList.Active = troops;
        // Only the first visit draws troop 1. Later visits keep the troop last chosen, which the
        // replies have kept up to date.
        if (!troops || IsInitFormation)
            return;
        IsInitFormation = true;
        ShowFormationTroops(1);
    }

    void ShowCardCount() => TopPage.Need<Text>("CardNumber/CardNumberVal").Content = $"{Me.HeroList.Count}{Function.OutOf(Me.MaxHeroCount)}";
    void ShowSkillExp() => TopPage.Need<Text>("SkillExp/SkillExpVal").Content = $"{Me.SkillExp:N0}";

    // ---- the list ----

    void BuildList()
    {
        ShowRace(0);
        foreach (var hero in Me.HeroList)
            AddCard(HeroContent, hero, ListScale, OnListCard);
    }

    /// <summary>
    /// The hero is looked up again at the click, so the handler gets the current record, and a card
    /// whose hero is gone does nothing.
    /// </summary>
    static Node AddCard(Node parent, Hero hero, float scale, Action<Hero> tapped)
    {
        var card = CloneObj.Instance.CloneCard(parent, hero);
        card.Scale = new(scale);
        card.Need<Button>("").Clicked += () =>
        {
            if (HeroOf(card) is { } owned)
                tapped(owned);
        };
        return card;
    }

    static Hero? HeroOf(Node card) => Function.Instance.GetHero(CloneObj.IdOf(card));

    /// <summary>
    /// The number is the button's index in RaceButtons and must equal the hero's type: 2 is OrcBtn
    /// and leaves type 2. At 0 all cards show, even one without a known hero, which any other
    /// number hides. The list then scrolls back to its start.
    /// </summary>
    void ShowRace(int race)
    {
        foreach (var (other, button) in RaceButtons.Index())
            RaceList.Need<Button>(button).Interactable = other != race;
        foreach (var card in HeroContent.Children)
            card.Active = race == 0 || HeroOf(card) is { } hero && Function.Instance.GetHeroType(hero.HeroNum) == race;
        HeroListPage.Need<Scroll>("HeroList").At = default;
    }

    /// <summary>
    /// With LibraryPanelTroop at 0 a tap opens the details. Otherwise it picks a hero for that
    /// place, and one who stands in a troop or is studying is refused with a tip while the panel
    /// stays open.
    /// </summary>
    void OnListCard(Hero hero)
    {
        if (LibraryPanelTroop == 0)
            OpenDetail(hero);
        else if (hero.TroopsNum != 0)
            GameMgr.Instance.XFTip("{该英雄已在编队中}");
        else if (hero.IsStudy != 0)
            GameMgr.Instance.XFTip("{英雄正处于学习状态中}");
        else
        {
            LibraryPanel.instance?.CreatHeroToShow(LibraryPanelTroop, hero);
            Close();
        }
    }

    /// <summary>
    /// While the guidance runs, a tap opens nothing.
    /// </summary>
    static void OpenDetail(Hero hero)
    {
        if (!NewGuidanceManager.Running)
            PanelMgr.instance.OpenPanel<HeroInfoPanel>("", hero);
    }

    // ---- for screens that change heroes ----

    /// <summary>Refills his cards on both pages.</summary>
    public void UpdateHeroInfo(Hero hero)
    {
        foreach (var card in CardsOf(hero.HeroId))
            UpdateHeroDate(card, hero);
        // The changed hero may stand in the chosen troop, so its effects are worked out again.
        ShowTroopsEffect();
    }

    /// <summary>Heroes have moved between the places, or left them.</summary>
    public void UpdatePlaces()
    {
        // The first visit to the formation page will draw it from the records anyway.
        if (!IsInitFormation)
            return;
        ShowFormationTroops(SelectTroopsVal);
        ShowHideHero();
        ExchangeHeroPanel.instance?.UpdatePos();
    }

    public void UpdateHeroDate(Node t, Hero hero) => CloneObj.Refill(t, hero);

    /// <summary>Takes his cards off both pages.</summary>
    public void DestroyHero(int HeroId)
    {
        foreach (var card in CardsOf(HeroId))
            card.Destroy();
        ShowCardCount();
        // A hidden background with no hero in the place means that his card has just been
        // destroyed there. The redraw brings the background back; if he stood in no shown place,
        // it is spared.
        if (Slots.Any(slot => !slot.Need("bg").Active && Drop_CardTroops.HeroIn(slot) == 0))
            ShowFormationTroops(SelectTroopsVal);
    }

    /// <summary>
    /// One search per parent: three places, the list and the row. Parents without his card give
    /// null and drop out, so a free hero whose row was never opened yields just his card in the
    /// list.
    /// </summary>
    List<Node> CardsOf(int heroId) => [.. Slots.Append(HeroContent).Append(Candidates).Select(parent => parent.Find($"{heroId}")).OfType<Node>()];
}
