/*
 * Builds a plan of new soldiers for one troop and sends it in one message. Entries come from the
 * page where a kind is chosen or from MaxBtnOnClick, one for each hero, and NeedAddSoldierDic is
 * the state that both share. What is free, the bars and YesBtn all depend on it, so ShowPageInfo
 * has to follow each change. YesBtnOnClick sends the plan without clearing it; HeroAddSoldierBack
 * does that once the server has agreed.
 */
namespace Marrowgate.Client;

/// <summary>Gives soldiers to the heroes of the troop that it is opened with. What is chosen is a plan, until all of it is sent at once.</summary>
public sealed partial class ConscriptPanel : PanelBase<ConscriptPanel>
{
    const float CardScale = 0.8f;

    public int SelectTroopsNum;
    /// <summary>The plan, by the heroes' ids.</summary>
    public readonly Dictionary<int, NeedAddSoldier> NeedAddSoldierDic = [];

    Button YesBtn => skin.Need<Button>("YesBtn");
    /// <summary>
    /// Searched anew at each use, so it follows changes in the player's list.
    /// </summary>
    List<Hero> Heroes => Player.Instance.HeroList.FindAll(hero => hero.TroopsNum == SelectTroopsNum);

    public override void Init(params object[] args)
    {
        base.Init(args);
        // The first argument must be the troop's number as an int; without it the panel can't
        // open.
        SelectTroopsNum = (int)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        skin.Need<Button>("MaxBtn").Clicked += MaxBtnOnClick;
        YesBtn.Clicked += YesBtnOnClick;
        PrepareConfigPage();
        ShowPageInfo();
        Listen("SCLogic_HeroAddSoldierBack", HeroAddSoldierBack);
    }

    static int MostOf(Hero hero) => Function.Instance.RetHeroMaxSolider(hero.HeroLv, hero.AdvLv);

    /// <summary>How many of this kind he has. A hero who changes the kind starts from nothing.</summary>
    static int Led(Hero hero, int T, int Lv) => (hero.SoldierT, hero.SoldierLv) == (T, Lv) ? hero.SoldierCount : 0;

    /// <summary>What the plan gives to the other heroes.</summary>
    public int DicCount(int CurrentHeroId, int T, int Lv) => NeedAddSoldierDic
        .Where(entry => entry.Key != CurrentHeroId && (entry.Value.SoldierT, entry.Value.SoldierLv) == (T, Lv))
        .Sum(entry => entry.Value.NeedAddCount);

    /// <summary>
    /// With 500 in reserve and 200 planned for another hero, 300 are free for this one. His own
    /// entry is left out, since Plan overwrites it. Should the plan exceed the reserve, the result
    /// is 0 and not negative.
    /// </summary>
    int FreeFor(Hero hero, int T, int Lv) => Math.Max(0, Soldiers.InReserve(T, Lv) - DicCount(hero.HeroId, T, Lv));

    /// <summary>The kind that is planned for him, or else the one that he leads.</summary>
    (int T, int Lv) KindOf(Hero hero) =>
        NeedAddSoldierDic.TryGetValue(hero.HeroId, out var plan) ? (plan.SoldierT, plan.SoldierLv) : (hero.SoldierT, hero.SoldierLv);

    /// <summary>
    /// A hero has one entry at most: a second choice replaces the first, even if the kind differs.
    /// </summary>
    void Plan(Hero hero, int T, int Lv, int count) => NeedAddSoldierDic[hero.HeroId] = new() { SoldierT = T, SoldierLv = Lv, NeedAddCount = count };

    public void ShowPageInfo()
    {
        int total = 0;
        foreach (var hero in Heroes)
        {
            // A hero whose post has no line on this screen is passed over, and his soldiers are
            // missing from the total too.
            if (skin.Find($"Line{hero.FightPOSNum}") is not { } row)
                continue;
            row.Need("Post").DestroyRows();
            CloneObj.Instance.CloneHero(row.Need("Post"), hero).Scale = new(CardScale);
            row.Need("SoldierBtn").Active = true;
            // The same rows are used at every redraw, so the click is set again for the hero who
            // stands there now.
            row.Need<Button>("SoldierBtn").Only(() => OpenChangeSoliderPage(hero));
            ShowHeroSolider(row, hero);
            // Counts those he leads now; planned ones come in only after the server's answer.
            total += hero.SoldierCount;
        }
        skin.Need<Text>("Info/Capacity").Content = $"{{部队总数}}:{total:N0}";
        skin.Need<Text>("Info/LoadVal").Content = $"{{负载量}}:{Function.Instance.GetTroopBearLoad(SelectTroopsNum):N0}";
        YesBtn.Interactable = NeedAddSoldierDic.Count > 0;
    }

    void ShowHeroSolider(Node row, Hero hero)
    {
        int planned = NeedAddSoldierDic.GetValueOrDefault(hero.HeroId)?.NeedAddCount ?? 0;
        bool none = hero.SoldierCount == 0 && planned == 0;
        row.Need("SoldierBtn/AddImg").Active = row.Need("Tips").Active = none;
        row.Need("SoldierBtn/Img").Active = row.Need("Soldier").Active = !none;
        if (none)
            return;

        var (T, Lv) = KindOf(hero);
        // Led compares with the kind shown, so a planned change of kind starts at zero: 300 of one
        // kind and 200 planned of another appear as 0 and +200.
        var (led, most) = (Led(hero, T, Lv), MostOf(hero));
        row.Need<Image>("SoldierBtn/Img").Sprite = Soldiers.Picture(T, Lv);
        row.Need<Text>("Soldier/Have").Content = $"{Function.Instance.GetSoldierInfo(T, Lv)?.name}:{led:N0} / {most:N0}";
        row.Need<Text>("Soldier/Planned").Content = planned > 0 ? $"+{planned:N0}" : "";
        row.Need<Image>("Soldier/Slider/Val").Fill = Function.Share(led, most);
        // The second bar covers both parts: 300 led and 200 planned of 1000 make 500 of 1000.
        // Without a plan it is empty.
        row.Need<Image>("Soldier/Slider/Val1").Fill = planned > 0 ? Function.Share(led + planned, most) : 0;
    }

    /// <summary>Plans for each hero as many as he can get of the kind that he leads. The commander is served first.</summary>
    public void MaxBtnOnClick()
    {
        // The order matters, because each entry lowers what FreeFor leaves to the next: with 500
        // in reserve and a first hero who takes 400, the second gets 100 of that kind.
        foreach (var hero in Heroes.Where(hero => hero.SoldierT > 0).OrderBy(hero => hero.FightPOSNum))
        {
            int count = Math.Min(MostOf(hero) - hero.SoldierCount, FreeFor(hero, hero.SoldierT, hero.SoldierLv));
            // At zero nothing is written, so an entry made for him earlier stays.
            if (count > 0)
                Plan(hero, hero.SoldierT, hero.SoldierLv, count);
        }
        // Kind 0 means that he neither leads soldiers nor has any planned; the first such hero is
        // named. The other tip needs an empty plan and a hero with room left, so a troop that is
        // full gets no tip.
        if (Heroes.Find(hero => KindOf(hero).T == 0) is { } passedOver)
            GameMgr.Instance.XFTip(Function.Instance.GetHeroInfo(passedOver.HeroNum).name + " {还未设置士兵种类}");
        else if (NeedAddSoldierDic.Count == 0 && Heroes.Exists(hero => hero.SoldierCount < MostOf(hero)))
            GameMgr.Instance.XFTip("{储备的士兵不足}");
        ShowPageInfo();
    }

    void YesBtnOnClick()
    {
        if (NeedAddSoldierDic.Count == 0)
            return;
        // Four numbers for each hero, in the order id, kind, tier, amount. The count goes in
        // front, so two heroes make a message of nine numbers.
        var drafts = NeedAddSoldierDic.SelectMany(plan => new[] { plan.Key, plan.Value.SoldierT, plan.Value.SoldierLv, plan.Value.NeedAddCount });
        GameMgr.Ask("CSLogic_HeroAddSoldier", [NeedAddSoldierDic.Count, .. drafts]);
        AwaitReply("SCLogic_HeroAddSoldierBack", YesBtn);
    }

    void HeroAddSoldierBack(ProtocolBytes proto)
    {
        int count = proto.GetInt();
        if (count < 0)      // refused: a tip has said why, and the plan stays
            return;
        for (int i = 0; i < count; i++)
        {
            // The id is read whether or not the hero is found, which keeps the next read in its
            // place.
            if (Function.Instance.GetHero(proto.GetInt()) is { } hero)
                HeroPanel.instance?.UpdateHeroInfo(hero);
        }
        // Cleared before the redraw, or the soldiers just received would be shown as planned once
        // more.
        NeedAddSoldierDic.Clear();
        ShowPageInfo();
        MainPanel.instance?.UpdateTroopsShow();
        NewFieldBuildPanel.instance?.UpdateTroopsData(SelectTroopsNum);
        MusicMgr.Instance.PlayOneShot("addsoldier", 1);
        GameMgr.Instance.XFTip("{征兵成功}");
    }
}
