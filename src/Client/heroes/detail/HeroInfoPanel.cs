/*
 * Builds the hero screen and keeps it in step with the hero in args[0]. OnShowing wires the
 * buttons, draws the page once and then listens for server replies, whose handlers redraw from the
 * hero. ShowPageInfo redraws and leaves the allot page, while UpdateHero redraws and respects it.
 * Browsing swaps args[0] and draws again, so whatever reads hero follows along.
 */
namespace Marrowgate.Client;

/// <summary>All about one hero: who they are, their values, their skills and what they wear. Opens with the <see cref="Hero"/>.</summary>
public sealed partial class HeroInfoPanel : PanelBase<HeroInfoPanel>
{
    const int HelpText = 4;

    Node TopPage = null!, InfoPage = null!, NameInfo = null!;

    /// <summary>The one who is shown now; browsing replaces them.</summary>
    public Hero hero => (Hero)args[0];
    /// <summary>
    /// Looked up anew at each use, so it can't lag behind after browsing.
    /// </summary>
    HeroInfo info => Function.Instance.GetHeroInfo(hero.HeroNum);
    bool IsSpecialCard => Growth.IsSpecial(hero.HeroNum);

    public override void OnShowing()
    {
        (TopPage, InfoPage, NameInfo) = (skin.Need("TopPage"), skin.Need("InfoPage"), skin.Need("InfoPage/NameInfo"));
        // The three nodes above must be set first, since the wiring and drawing below reach
        // through them.
        WireButtons();
        WirePoints();
        WireEquipment();
        // The argument is ignored; this call fills in the number before the first event comes.
        SkillExpChange([]);
        ShowEquipPage(false);
        ShowPageInfo();
        Greet();

        Listen("SCLogic_HeroLockBack", HeroLockBack);
        Listen("SCLogic_HeroResetPointBack", HeroResetPointBack);
        Listen("SCLogic_HeroAddPointBack", HeroAddPointBack);
        Listen("SCLogic_UseStoreSkillBack", UseStoreSkillBack);
        Watch("SkillExp_Event", SkillExpChange);
    }

    void WireButtons()
    {
        skin.Need<Button>("TopPage/CloseBtn").Clicked += Close;
        skin.Need<Button>("TopPage/SkillExp/AddSkillExpBtn").Clicked += Opens<HeroConvertExpPanel>();
        skin.Need<Button>("HeroBtn").Clicked += () => OnClickHero();
        skin.Need<Button>("UpBtn").Clicked += () => ChangeHeroRank(true);
        skin.Need<Button>("DownBtn").Clicked += () => ChangeHeroRank(false);
        // The lambdas read hero when clicked, not when wired, so they open with the one shown
        // after browsing.
        skin.Need<Button>("FetterBtn").Clicked += () => Open<HeroFetterPanel>(hero.HeroNum);
        skin.Need<Button>("RecommendBtn").Clicked += () => Open<HeroRecommendPanel>(hero.HeroNum);
        skin.Need<Button>("InfoPage/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("InfoPage/NameInfo/LockBtn").Clicked += AskForLock;
        skin.Need<Button>("InfoPage/LvInfo/AddExpBtn").Clicked += () => Open<HeroExpPanel>(hero);
        skin.Need<Button>("InfoPage/StarInfo/AdvanceBtn").Clicked += Advance;
        skin.Need<Button>("InfoPage/DecomposeBtn").Clicked += Decompose;
    }

    static void Open<T>(params object[] args) where T : PanelBase, new() => PanelMgr.instance.OpenPanel<T>("", args);

    void SkillExpChange(object[] _) => TopPage.Need<Text>("SkillExp/SkillExpVal").Content = $"{Player.Instance.SkillExp:N0}";

    // ---- the hero ----

    public void ShowPageInfo()
    {
        ShowHero();
        // Draws the four attributes as well, which ShowHero leaves out.
        CloseAllotPointPage();
    }

    /// <summary>After news that may have come for any reason: points that are being allotted stay so, and so does the view of the values.</summary>
    public void UpdateHero()
    {
        ShowHero();
        UpdatePoints();
    }

    void ShowHero()
    {
        ShowPortrait();
        ShowLock();
        InfoPage.Need<Text>("LvInfo/Lv").Content = "{等级}" + hero.HeroLv;
        InfoPage.Need<Text>("LvInfo/Exp").Content = $"{hero.CurrentExp:N0}{Function.OutOf(hero.UpExp)}";
        InfoPage.Need<Image>("LvInfo/LvSlider/Val").Fill = Function.Share(hero.CurrentExp, hero.UpExp);
        CloneObj.ShowStars(InfoPage.Need("StarInfo/StarList"), info.rare, hero.AdvLv);
        ShowSkillInfo();
    }

    void ShowPortrait()
    {
        NameInfo.Need<Image>("Race").Sprite = IsSpecialCard ? null : $"Hero/HeroType/{info.type}";
        NameInfo.Need("Race").Active = !IsSpecialCard;
        NameInfo.Need<Text>("Name").Content = info.name;
        skin.Need<Image>("Backdrop").Sprite = $"hero.backdrop.{info.rare}";
        var portrait = skin.Need<Image>("HeroImg");
        portrait.Sprite = $"Hero/Img/{info.HeroNum}";
        portrait.UseNaturalSize();
    }

    public void ChangeHeroRank(bool isUp)
    {
        var heroes = Player.Instance.HeroList;
        // Matched by HeroId, so it still works if the list holds another object for the same hero.
        int at = heroes.FindIndex(other => other.HeroId == hero.HeroId);
        // An empty list ends here too, since FindIndex then gives -1.
        if (heroes.Count == 1 || at < 0)
            return;
        // Wraps at both ends: of 5 heroes, up from 0 gives (0 + 4) % 5 = 4 and down from 4 gives
        // 0. Adding Count - 1 instead of subtracting 1 avoids a negative remainder. args must
        // change before the drawing below, which reads hero.
        args = [heroes[(at + (isUp ? heroes.Count - 1 : 1)) % heroes.Count]];
        // The new hero starts with their first line.
        HeroMusicIndex = 1;
        ShowPageInfo();
        OnClickHero();
    }

    void LRChangeBtn(bool value) => skin.Need("UpBtn").Active = skin.Need("DownBtn").Active = value;

    // ---- the lock ----

    void AskForLock()
    {
        // Nothing is toggled here: ShowLock reads hero.Lock once the reply is in.
        GameMgr.Ask("CSLogic_HeroLock", hero.HeroId);
        AwaitReply("SCLogic_HeroLockBack", NameInfo.Need<Button>("LockBtn"));
    }

    void HeroLockBack(ProtocolBytes proto) => ShowLock();

    void ShowLock()
    {
        NameInfo.Need("LockBtn/Lock").Active = hero.Lock != 0;
        NameInfo.Need("LockBtn/UnLock").Active = hero.Lock == 0;
    }

    // ---- ways to other screens ----

    void Decompose()
    {
        // The first obstacle found gives the tip. Passing the hero besides the number is what
        // makes DecomposeSkillPanel show its decompose button.
        if (IsSpecialCard)
            GameMgr.Instance.XFTip("{特殊卡牌无法分解}");
        else if (hero.Lock == 1)
            GameMgr.Instance.XFTip("{英雄已上锁}");
        else if (hero.TroopsNum != 0)
            GameMgr.Instance.XFTip("{无法分解在队伍中的英雄}");
        else
            Open<DecomposeSkillPanel>(hero.HeroNum, hero);
    }

    void Advance()
    {
        // The hero's rarity caps the stars: with rare 4, AdvLv 3 opens the panel and AdvLv 4 gets
        // the tip.
        if (IsSpecialCard)
            GameMgr.Instance.XFTip("{特殊卡牌无法进阶}");
        else if (hero.AdvLv < info.rare)
            Open<HeroAdvancePanel>(hero);
        else
            GameMgr.Instance.XFTip("{已达最大进阶等级}");
    }
}
