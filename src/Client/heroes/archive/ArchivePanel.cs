/*
 * Lists the heroes of a pool as cards and narrows them by stars. OnShowing makes the cards once,
 * best first; after that OnBtn only shows or hides them. The two steps are tied by the card's
 * name, which AddCard ends with the rarity and OnBtn reads back.
 */
namespace Marrowgate.Client;

/// <summary>Whom a pool of the tavern can bring. Opens with its description, its type and, for other heroes than all, their list.</summary>
public sealed class ArchivePanel : PanelBase<ArchivePanel>
{
    public const int UpToFiveStars = 1, UpToFourStars = 2;
    const int AnyStars = 0, FewestStars = 3;
    static readonly (string Button, int Stars)[] Filters = [("BtnList/AllBtn", AnyStars), ("BtnList/Star5", 5), ("BtnList/Star4", 4), ("BtnList/Star3", 3)];

    Node GridTrans = null!;

    string Pubdes => (string)args[0];
    int type => (int)args[1];
    /// <summary>
    /// A third argument that is left out, null or of another type falls back to the whole hero
    /// table.
    /// </summary>
    IEnumerable<HeroInfo> _heroList => args.ElementAtOrDefault(2) as IEnumerable<HeroInfo> ?? Data.Instance.HeroInfoDic.Values;

    public override void OnShowing()
    {
        GridTrans = skin.Need("Grid/ScrollView/Viewport/Content");
        foreach (var (button, stars) in Filters)
            skin.Need<Button>(button).Clicked += () => OnBtn(stars);
        skin.Need("BtnList/Star5").Active = type != UpToFourStars;
        skin.Need<Text>("Des/Text").Content = Pubdes;
        skin.Need<Button>("CloseBtn").Clicked += Close;
        MusicMgr.Instance.PlayOneShot("openbook", 1);

        foreach (var hero in _heroList.Where(IsListed).OrderByDescending(hero => hero.rare).ThenBy(hero => hero.HeroNum))
            AddCard(hero);
        // Must come after the cards are made, since it goes through the grid's children.
        OnBtn(AnyStars);
    }

    /// <summary>
    /// Five stars pass only with UpToFiveStars: a hero of rarity 5 is dropped for type 2, one of
    /// rarity 4 stays, and rarity 2 is out for both.
    /// </summary>
    bool IsListed(HeroInfo hero) => hero is { CanBeOwned: true, rare: >= FewestStars } && (type == UpToFiveStars || hero.rare <= 4);

    void AddCard(HeroInfo hero)
    {
        var card = CloneObj.Instance.CloneHero(GridTrans, null, hero);
        // Replaces the plain number that CloneHero gave. Hero 105 with 4 stars becomes "105_4",
        // which the filter "_4" finds and "_5" doesn't, thanks to the underscore.
        card.Name = $"{hero.HeroNum}_{hero.rare}";
        card.Scale = new(0.75f);
        card.Need("Lv").Active = false;
        card.Need("StarList").Position = new(0, -35.5f);
        card.Need("Name").Position = new(0, -76);
        // Without an owned hero CloneHero leaves all stars unlit, so they are drawn again, lit.
        CloneObj.ShowStars(card.Need("StarList"), hero.rare, hero.rare);
        card.Add<Button>().Clicked += () => OpenInfo(hero);
    }

    public void OnBtn(int v)
    {
        // The button of the current filter can't be pressed; the others can.
        foreach (var (button, stars) in Filters)
            skin.Need<Button>(button).Interactable = stars != v;
        foreach (var card in GridTrans.Children)
            card.Active = v == AnyStars || card.Name.EndsWith($"_{v}");
    }

    public static void OpenInfo(HeroInfo hero) => PanelMgr.instance.OpenPanel<ArchiveInfoPanel>("", hero);
}
