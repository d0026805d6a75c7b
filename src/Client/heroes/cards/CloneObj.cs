namespace Marrowgate.Client;

/// <summary>Makes the three widgets that stand for a hero or a skill on all screens. Who asks for one owns it; it never updates itself.</summary>
public sealed class CloneObj : SingleKeldFile<CloneObj>
{
    const string Hero_TroopsClone = "PrefadsFile/Hero_Troops", Card_CardListClone = "PrefadsFile/Card_Troops", Skill_Clone = "PrefadsFile/Skill";
    const string RaceTypeHuman = "Hero/HeroType/1", RaceTypeOrc = "Hero/HeroType/2", RaceTypeElf = "Hero/HeroType/3";
    /// <summary>A size at which the long ones fit a square, so that those in one row look alike.</summary>
    static readonly (float Least, float Most) EnglishNames = (13, 18);

    /// <summary>The square widget, without a button. It is named by the hero's id or, made from a row of the table, by his number.</summary>
    public Node CloneHero(Node Content, Hero? hero, HeroInfo? heroInfo = null)
    {
        if (InfoOf(hero, heroInfo) is not { } info)
            return Nobody();
        var widget = Portrait(Hero_TroopsClone, Content, hero, info, "Card_2", "Race");
        if (Root.instance.LanguageNum == Languages.English)
            widget.Need<Text>("Name").Fit = EnglishNames;
        return widget;
    }

    /// <summary>The large card, with a button. It is named like the square widget.</summary>
    public Node CloneCard(Node Content, Hero? hero, HeroInfo? heroInfo = null)
    {
        if (InfoOf(hero, heroInfo) is not { } info)
            return Nobody();
        var card = Portrait(Card_CardListClone, Content, hero, info, "Card_1", "Type");
        if (hero is not null)
            ShowMarker(card, hero);
        return card;
    }

    /// <summary>Brings a card up to date with its hero.</summary>
    public static void Refill(Node card, Hero hero)
    {
        ShowState(card, hero, Function.Instance.GetHeroInfo(hero.HeroNum));
        ShowMarker(card, hero);
    }

    /// <summary>The id or number that a widget is named by; 0 for any other object.</summary>
    public static int IdOf(Node widget) => int.TryParse(widget.Name, out int id) ? id : 0;

    /// <summary>Fills a list that holds the template "Star".</summary>
    public static void ShowStars(Node starList, int count, int lit)
    {
        var star = starList.Need("Star");
        star.Active = false;
        starList.DestroyRows();
        for (int i = 0; i < count; i++)
            star.Row().Need<Image>("").Sprite = i < lit ? "Star/star1" : "Star/star";
    }

    static HeroInfo? InfoOf(Hero? hero, HeroInfo? heroInfo) => hero is null ? heroInfo : Function.Instance.GetHeroInfo(hero.HeroNum);

    static Node Nobody()
    {
        Log.Note("数据出错返回空对象");
        return new();
    }

    static Node Portrait(string template, Node parent, Hero? hero, HeroInfo info, string folder, string race)
    {
        var widget = Skins.Create(template, parent)!;
        widget.Name = $"{hero?.HeroId ?? info.HeroNum}";
        widget.Need<Image>("").Sprite = $"Hero/HeroImg/{folder}/{info.icon}";
        widget.Need<Text>("Name").Content = info.name;
        widget.Need<Image>(race).Sprite = info.type switch { 1 => RaceTypeHuman, 2 => RaceTypeOrc, 3 => RaceTypeElf, _ => null };
        ShowState(widget, hero, info);
        return widget;
    }

    static void ShowState(Node widget, Hero? hero, HeroInfo info)
    {
        widget.Need<Text>("Lv/Text").Content = hero is null ? "" : "{等级}" + hero.HeroLv;
        ShowStars(widget.Need("StarList"), info.rare, hero?.AdvLv ?? 0);

        var soldiers = widget.Need("Number");
        soldiers.Active = hero is { SoldierT: not 0, SoldierLv: not 0, SoldierCount: not 0 };
        if (!soldiers.Active)
            return;
        soldiers.Need<Text>("Text").Content = $"{hero!.SoldierCount:N0}";
        soldiers.Need<Image>("Img").Sprite = $"Soldier/Img/{hero.SoldierT}_{hero.SoldierLv}";
    }

    static void ShowMarker(Node card, Hero hero)
    {
        string words = hero.TroopsNum != 0 ? "{已出阵}" : hero.IsStudy == 1 ? "{学习中}" : "";
        card.Need("Troop").Active = words != "";
        card.Need<Text>("Troop/Text").Content = words;
    }

    // ---- skills ----

    /// <summary>A book of the player's or, without one, a skill of the table. It has a button and is named by the skill's key.</summary>
    public Node CloneSkill(Node Content, StoreSkill? Skill, int type_ = 0, int number_ = 0)
    {
        var widget = Skins.Create(Skill_Clone, Content)!;
        widget.Name = $"{Skill?.ST ?? type_}_{Skill?.SNum ?? number_}";
        if (Skill is not null)
            ShowResearch(widget, Skill);
        if (Function.Instance.GetSkillInfo(widget.Name) is not { } info)
            return widget;

        widget.Need<Image>("Img").Sprite = $"SkillImg/{info.Type}";
        widget.Need<Text>("Name").Content = info.Name;
        for (int i = 1; i < info.Rare; i++)
            widget.Need("StartList/Star").Row();
        return widget;
    }

    /// <summary>Brings a widget up to date with its book.</summary>
    public static void ShowResearch(Node widget, StoreSkill book)
    {
        bool done = book.ResearchPro == Growth.Researched;
        widget.Need("UseNum").Active = true;
        widget.Need<Text>("UseNum/Text").Content = done ? $"({book.UseCount}{Function.OutOf(book.MaxUseCount)})" : "{研究中}";
        widget.Need("Progress").Active = !done;
        widget.Need<Image>("Progress").Fill = 1 - book.ResearchPro / (float)Growth.Researched;
        widget.Need<Text>("Progress/Text").Content = $"{book.ResearchPro}%";
    }
}
