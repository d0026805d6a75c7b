/*
 * Lists the player's books as cards, filtered by kind, and opens SkillInfoPanel for the one
 * clicked. OnShowing makes the cards once; after that ChangePage only switches them on or off.
 * Cards are found by names of the form kind_number, on which the pages, the new book and
 * ChangSkillInfo rely. State decides where a click on a researched book leads, and whether a new
 * book is scrolled to at the start. SkillResearchPanel calls ChangSkillInfo to refresh one card,
 * and SkillInfoPanel calls OtherClose after asking to learn a book.
 */
namespace Marrowgate.Client;

/// <summary>The player's books of skill.</summary>
public sealed class SkillPanel : PanelBase<SkillPanel>
{
    /// <summary>The first argument. After Choosing come the hero and his slot, after ShowingNew the kind and number of a book.</summary>
    public const int Browsing = 0, Choosing = 1, ShowingNew = 2;
    const int Help = 2;
    const float BookScale = 0.85f;
    /// <summary>By kind of skill; the first shows all.</summary>
    static readonly string[] PageButtons = ["AllSkillBtn", "ZLSKillBtn", "ZSSKillBtn", "BDSKillBtn", "ZJSkillBtn"];

    public int State;
    public Node AllContent = null!;

    /// <summary>
    /// Stays a blank hero unless State is Choosing, as StudySkillIndex stays 0.
    /// </summary>
    Hero StudyHero = new();
    int StudySkillIndex, SkillType, SkillNumber;

    Scroll List => skin.Need<Scroll>("SkillList");

    public override void Init(params object[] args)
    {
        base.Init(args);
        State = (int)args[0];
        if (State == Choosing)
            (StudyHero, StudySkillIndex) = ((Hero)args[1], (int)args[2]);
        if (State == ShowingNew)
            (SkillType, SkillNumber) = ((int)args[1], (int)args[2]);
    }

    public override void OnShowing()
    {
        AllContent = skin.Need("SkillList/Mask/Content");
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        skin.Need<Button>("SkillExp/AddSkillExpBtn").Clicked += Opens<HeroConvertExpPanel>();
        foreach (var (at, button) in PageButtons.Index())
            skin.Need<Button>($"LeftPage/{button}").Clicked += () => ChangePage(at + 1);

        SkillExpChange([]);
        ShowPupil();
        InitAllSkill();
        // The cards must exist before a page is chosen, and ShowNew must come after it, since
        // ShowPage sends the list back to its start.
        ChangePage(1);
        if (State == ShowingNew && AllContent.Find($"{SkillType}_{SkillNumber}") is { } gained)
            ShowNew(gained);
        Watch("SkillExp_Event", SkillExpChange);
        MusicMgr.Instance.PlayOneShot("openbook", 1);
    }

    public void OtherClose() => Close();

    void SkillExpChange(object[] _) => skin.Need<Text>("SkillExp/SkillExpVal").Content = $"{Player.Instance.SkillExp:N0}";

    /// <summary>The hero whom a book is chosen for stands in the place of the picture.</summary>
    void ShowPupil()
    {
        skin.Need("Guide/Books").Active = State != Choosing;
        skin.Need("Guide/Pupil").Active = State == Choosing;
        if (State == Choosing)
            CloneObj.Instance.CloneHero(skin.Need("Guide/Pupil/Post"), StudyHero);
    }

    void InitAllSkill()
    {
        var books = Player.Instance.StoreSkillList;
        // Sorts in place the very list that Player hands out.
        books.Sort((a, b) => OrderOf(a).CompareTo(OrderOf(b)));
        foreach (var book in books)
        {
            var widget = CloneObj.Instance.CloneSkill(AllContent, book);
            widget.Scale = new(BookScale);
            widget.Need<Button>("").Clicked += () =>
            {
                SkillOnClick(Function.Instance.GetStoreSkill(book.ST, book.SNum) ?? book);     // the server may have sent the list anew
                widget.Need("IsNew").Active = false;
            };
        }
    }

    /// <summary>
    /// Tuples compare from left to right: kind first, then the rarer book, since 5 becomes -5 and
    /// so comes before -3, then the number.
    /// </summary>
    static (int, int, int) OrderOf(StoreSkill book) => (book.ST, -Function.Instance.GetSkillRare(book), book.SNum);

    void ShowNew(Node widget)
    {
        widget.Need("IsNew").Active = true;
        // Brings the card to the middle of the view: a position of -900 in a view 600 high gives
        // 600, kept between 0 and Room.Y.
        List.Offset = new(0, Math.Clamp(-widget.Position.Y - List.View.Height / 2, 0, List.Room.Y));
    }

    public void ChangePage(int PageVal)
    {
        foreach (var (at, name) in PageButtons.Index())
        {
            var button = skin.Need<Button>($"LeftPage/{name}");
            button.Interactable = at + 1 != PageVal;
            button.Node.Need("Select").Active = at + 1 == PageVal;
        }
        ShowPage(PageVal);
    }

    void ShowPage(int PageVal)
    {
        // Page 1 shows all; page 3 shows names that begin with "2_". The underscore keeps kind 1
        // from matching a name such as "10_4".
        foreach (var widget in AllContent.Children)
            widget.Active = PageVal == 1 || widget.Name.StartsWith($"{PageVal - 1}_");
        List.At = default;
    }

    void SkillOnClick(StoreSkill skill)
    {
        // Research is tested first, so a book not yet fully researched leads to Researching even
        // while one is being chosen for a hero.
        object[] mode = skill.ResearchPro != Growth.Researched ? [SkillInfoPanel.Researching, skill.ST, skill.SNum]
            : State == Choosing ? [SkillInfoPanel.Learning, skill.ST, skill.SNum, StudyHero.HeroId, StudySkillIndex]
            : [SkillInfoPanel.Reading, skill.ST, skill.SNum];
        PanelMgr.instance.OpenPanel<SkillInfoPanel>("", mode);
    }

    public void ChangSkillInfo(int skill_type, int skill_num)
    {
        if (Function.Instance.GetStoreSkill(skill_type, skill_num) is { } book && AllContent.Find($"{skill_type}_{skill_num}") is { } widget)
            CloneObj.ShowResearch(widget, book);
    }
}
