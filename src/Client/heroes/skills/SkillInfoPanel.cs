/*
 * Shows one skill with its facts and levels, and below them a list of heroes whose meaning depends
 * on State. Init reads the mode and the skill from the arguments, and OnShowing then draws the
 * description and lets ShowListInfo choose titles, button and list. Learning lists the player's
 * heroes who have the skill, Researching the cards that count as material, Sources the heroes who
 * bring it, and Reading shows no list. The one button runs Learn or Research, and both lead out of
 * this panel.
 */
namespace Marrowgate.Client;

/// <summary>All about one skill, and the way to learn or research its book.</summary>
public sealed class SkillInfoPanel : PanelBase<SkillInfoPanel>
{
    /// <summary>The first argument; then come the skill's kind and number and, for Learning, the hero's id and his slot.</summary>
    public const int Reading = 0, Learning = 1, Researching = 2, Sources = 3;
    const float SmallHero = 0.75f;

    public int State;

    int Skill_Type, Skill_Num, HeroId, SkillIndex;
    SkillInfo info = null!;

    Node Heroes => skin.Need("List/Mask/Content");
    IEnumerable<HeroInfo> Bringers => Data.Instance.HeroInfoDic.Values.Where(hero => hero.Brings(info));

    public override void Init(params object[] args)
    {
        base.Init(args);
        (State, Skill_Type, Skill_Num) = ((int)args[0], (int)args[1], (int)args[2]);
        // A skill missing from the table still gets a record with its kind and number, so the code
        // below can use info without testing for null.
        info = Function.Instance.GetSkillInfo($"{Skill_Type}_{Skill_Num}") ?? new() { Type = Skill_Type, Id = Skill_Num };
        if (State == Learning)
            (HeroId, SkillIndex) = ((int)args[3], (int)args[4]);
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        ShowPageInfo();
        MusicMgr.Instance.PlayOneShot("openbook", 1);
    }

    void ShowPageInfo()
    {
        CloneObj.Instance.CloneSkill(skin.Need("Skill/Post"), null, info.Type, info.Id);
        SkillDescription.Show(skin.Need("Info"), skin.Need("Info/SkillInfo"), info, effectLabel: "{效果类型} :");
        ShowListInfo();
    }

    void ShowListInfo()
    {
        switch (State)
        {
            case Reading:
                ShowTitles("{技能详情}", "{已学习英雄}");
                // With the list below hidden, the levels get a size of their own here; the other
                // modes keep the skin's.
                skin.Need("Info/SkillInfo").Size = new(726, 414);
                skin.Need("ListTitle").Active = skin.Need("List").Active = false;
                break;
            case Learning:
                ShowTitles("{学习技能}", "{已学习英雄}");
                ShowAction("{学习技能}", Learn);
                ShowKnowers();
                break;
            case Researching:
                ShowTitles("{研究技能}", "{研究素材}");
                ShowAction("{开始研究}", Research);
                ShowMaterial();
                break;
            case Sources:
                ShowTitles("{技能详情}", "{技能来源}");
                ShowSources();
                break;
        }
    }

    void ShowTitles(string window, string list)
    {
        skin.Need<Text>("bg/Text").Content = window;
        skin.Need<Text>("ListTitle/Title").Content = list;
    }

    void ShowAction(string words, Action action)
    {
        skin.Need("Fun").Active = true;
        skin.Need<Text>("Fun/FunBtn/Text").Content = words;
        skin.Need<Button>("Fun/FunBtn").Clicked += action;
    }

    // ---- the heroes below ----

    void ShowKnowers()
    {
        // A hero gets one card for each slot that holds the skill, so one who had it twice would
        // appear twice.
        foreach (var hero in Player.Instance.HeroList)
            foreach (var _ in hero.HeroSkillList.Where(skill => skill.ST == Skill_Type && skill.SNum == Skill_Num))
                CloneObj.Instance.CloneHero(Heroes, hero).Scale = new(SmallHero);
        skin.Need("Nobody").Active = Heroes.Children.Count == 0;
    }

    void ShowMaterial()
    {
        // Some bring the skill, but have too few stars to be material for it.
        foreach (var hero in Bringers.Where(hero => Growth.Research(info, hero) > 0))
            ShowWorth(AddRecord(hero), Growth.ResearchByBringer);
        // The worth is tested first because ShowHeroAnyoneCard already puts a card into the list;
        // a number of stars worth nothing must not leave one behind.
        foreach (int stars in (int[])[5, 4, 3])
            if (Growth.Research(info, stars) is > 0 and var percent && ShowHeroAnyoneCard(stars) is { } anyone)
                ShowWorth(anyone, percent);
    }

    void ShowSources()
    {
        foreach (var widget in Bringers.Select(AddRecord))
        {
            widget.Need("Race").Active = false;
            widget.Scale = new(SmallHero);
        }
        skin.Need("TipText").Active = Heroes.Children.Count == 0;
    }

    /// <summary>
    /// Makes a card from the hero table, not from a hero the player owns, so level and number image
    /// are switched off and the stars come from rare.
    /// </summary>
    Node AddRecord(HeroInfo hero)
    {
        var widget = CloneObj.Instance.CloneHero(Heroes, null, hero);
        widget.Need("Lv").Active = widget.Need("Number/Img").Active = false;
        CloneObj.ShowStars(widget.Need("StarList"), hero.rare, hero.rare);
        return widget;
    }

    /// <summary>Stands for any hero of so many stars; none when the table has no such hero.</summary>
    Node? ShowHeroAnyoneCard(int lv)
    {
        // The first hero with the right stars will do as a base, since picture, name and race are
        // then replaced or hidden.
        if (Data.Instance.HeroInfoDic.Values.FirstOrDefault(hero => hero.rare == lv) is not { } example)
            return null;
        var widget = AddRecord(example);
        widget.Need<Image>("").Sprite = $"Hero/Anyone/{lv}";
        widget.Need("Name").Active = widget.Need("Race").Active = false;
        return widget;
    }

    static void ShowWorth(Node widget, int percent)
    {
        widget.Need("Number").Active = true;
        widget.Need<Text>("Number/Text").Content = $"<color=#5EFF66FF>+{percent}%</color>";
    }

    // ---- the button ----

    void Learn()
    {
        // Nothing waits for the reply here: the panel closes at once and takes the list of books
        // with it, if that is open.
        GameMgr.Ask("CSLogic_UseStoreSkill", info.Type, info.Id, HeroId, SkillIndex);
        Close();
        SkillPanel.instance?.OtherClose();
    }

    void Research()
    {
        // The book is looked up at the click; when the player does not hold it, nothing opens and
        // this panel stays.
        if (Function.Instance.GetStoreSkill(Skill_Type, Skill_Num) is not { } book)
            return;
        PanelMgr.instance.OpenPanel<SkillResearchPanel>("", book);
        Close();
    }
}
