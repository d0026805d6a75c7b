/*
 * Shows one pool at a time and keeps what the server tells of them all. OnShowing wires the
 * buttons, draws the first pool with what is known so far and asks for the rest; OnPubInfoBack
 * stores the answer, redraws and starts two countdowns. Their ticks write FreeCardTime and
 * HalfFareTime and renew the offer, the prices and the half-price button. CurrentPoolNum is shared
 * with the draws, which take price and pool from it.
 */
namespace Marrowgate.Client;

/// <summary>The tavern: three pools to recruit heroes from, one or five at a time.</summary>
public sealed partial class PubPanel : PanelBase<PubPanel>
{
    const int FreePool = 1, GoldPool = 2, FeaturedPool = 3;
    static readonly Colour Color0 = Colour.White, Color1 = new(90, 62, 43);        // dark enough for parchment

    Node CardPool = null!, InfoDes = null!;
    int CurrentPoolNum = FreePool;
    /// <summary>Draws until a hero of at least four stars, and until one of five.</summary>
    int ReMainCount, FiveCardCount;
    /// <summary>
    /// Seconds left until the free draw and the half-price scroll; below 1 means available.
    /// </summary>
    long FreeCardTime, HalfFareTime;
    string CardPoolPDes1 = "", CardPoolPDes2 = "", CardPoolPDes3 = "";
    HeroInfo? Uphf1, Uphf2;
    /// <summary>
    /// Set once the server's answer is stored; until then the offer line of the free and featured
    /// pools stays blank.
    /// </summary>
    bool TimerIsStart;

    bool IsFree => CurrentPoolNum == FreePool && FreeCardTime < 1;

    public override void OnShowing()
    {
        (CardPool, InfoDes) = (skin.Need("CardPool"), skin.Need("CardPool/InfoDes"));
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("CardPool/PoolDesBtn").Clicked += OnPoolDesBtn;
        AddBtnSizeEffct(CardPool.Need("PoolDesBtn"));
        // A foreach variable is new in each round, so each handler keeps its own pool. A for
        // loop's single variable would have reached 4 by the time of a click, and each tab would
        // open the free pool.
        foreach (int pool in new[] { FreePool, GoldPool, FeaturedPool })
            TabOf(pool).Need<Button>("").Clicked += () => OnPoolBtn(pool);
        WireDraws();
        WirePurchase();
        // Comes after both wiring calls, because showing a pool also sets prices on the draw
        // buttons.
        OnPoolBtn(FreePool);
        UpdatePlayerDate();

        // Both handlers are in place before the request goes out, so the answer finds one.
        Listen("SCLogic_PubInfoBack", OnPubInfoBack);
        Listen("SCLogic_GetHeroCardBack", OnGetHeroCardBack);
        GameMgr.Ask("CSLogic_GetPubInfo");
        MusicMgr.Instance.PlayOneShot("pub", 1);
    }

    public override void OnClosing()
    {
        // Skipped while a free draw is available, that is when FreeCardTime is below 1.
        if (FreeCardTime >= 1)
            CityPanel.instance?.DestryPubBtn();
    }

    public void UpdatePlayerDate()
    {
        var (me, top) = (Player.Instance, skin.Need("TopImg"));
        top.Need<Text>("MyRubine/Text").Content = $"{me.Rubine:N0}";
        top.Need<Text>("MyGoild/Text").Content = $"{me.Gold:N0}";
        top.Need<Text>("MyHeroCount/Text").Content = $"{me.HeroList.Count}{Function.OutOf(me.MaxHeroCount, " / ")}";
        top.Need<Text>("MyEXP/Text").Content = $"{me.SkillExp:N0}";
        top.Need<Text>("MyReel/Text").Content = $"{me.CountOf(Scrolls.Prop)}";
    }

    // ---- the pools ----

    Node TabOf(int pool) => CardPool.Need($"CardPoolList/Pool{pool}Btn");

    /// <summary>A task that names no pool leads to the first.</summary>
    public void OnPoolBtn(int PoolNum)
    {
        // Any number other than 2 or 3 falls back to the free pool, so 0 opens pool 1.
        CurrentPoolNum = PoolNum is GoldPool or FeaturedPool ? PoolNum : FreePool;
        CardPool.Need<Image>("Img").Sprite = $"PubPool/{CurrentPoolNum}";
        CardPool.Need<Image>("Img/TextImg").Sprite = $"PubPool/{CurrentPoolNum}_{Root.instance.LanguageNum}";
        for (int pool = FreePool; pool <= FeaturedPool; pool++)
        {
            bool chosen = pool == CurrentPoolNum;
            var label = TabOf(pool).Need<Text>("Text");
            TabOf(pool).Need("SelectImg").Active = chosen;
            (label.Colour, label.Shadow) = chosen ? (Color1, default(Colour?)) : (Color0, Colour.Black);
        }
        ShowPool();
    }

    /// <summary>
    /// Redraws what depends on the chosen pool and on the server's answer; the parts that change by
    /// the second are left to ShowOffer, which the countdowns call alone.
    /// </summary>
    void ShowPool()
    {
        InfoDes.Need<Text>("Text").Content = CurrentPoolNum == GoldPool ? "2~4{星} {英雄}" : "3~5{星} {英雄}";
        InfoDes.Need<Text>("CountInfoText").Content = CurrentPoolNum == GoldPool ? "" : Guarantees(" , ");
        ShowFeatured("UpCardTran1", "Card1", Uphf1);
        ShowFeatured("UpCardTran2", "Card2", Uphf2);
        ShowOffer();
    }

    string Guarantees(string between) => "{必定获得4-5星英雄剩余次数} : " + ReMainCount + between + "{必定获得5星英雄剩余次数} : " + FiveCardCount;

    /// <summary>What changes as time passes.</summary>
    void ShowOffer()
    {
        // The order of the cases matters: the gold text needs no server data, and the check of
        // TimerIsStart keeps the featured line from reading Uphf1 and Uphf2 while they are still
        // unset.
        InfoDes.Need<Text>("FreeInfoText").Content = CurrentPoolNum switch
        {
            GoldPool => "{2星英雄将自动转化为技能经验}",
            _ when !TimerIsStart => "",
            FeaturedPool => $"[{Uphf1!.name}] [{Uphf2!.name}] {{获得概率}} {{提升}}",
            _ => IsFree ? "{可免费进行一次招募}" : "{免费时间}:" + Function.Instance.RetTime_Val(FreeCardTime),
        };
        // Prices are renewed with the text, so the single draw turns free on the tick that ends
        // the wait.
        ShowPrices();
    }

    void ShowFeatured(string place, string name, HeroInfo? hero)
    {
        var stand = CardPool.Need(place);
        stand.Active = CurrentPoolNum == FeaturedPool && hero is not null;
        // The card is cloned once and found again by its name; without this check each visit to
        // the pool would lay another on top.
        if (!stand.Active || stand.Find(name) is not null)
            return;
        var card = CloneObj.Instance.CloneCard(stand, null, hero);
        card.Name = name;
        card.Need("Lv").Active = card.Need("Type").Active = false;
        card.Need("StarList").Position = new(0, -141);
        CloneObj.ShowStars(card.Need("StarList"), hero!.rare, hero.rare);
        card.Need<Button>("").Clicked += Opens<ArchiveInfoPanel>(hero);
    }

    void OnPoolDesBtn()
    {
        string description = CurrentPoolNum switch { FreePool => CardPoolPDes1, GoldPool => CardPoolPDes2, _ => CardPoolPDes3 };
        PanelMgr.instance.OpenPanel<ArchivePanel>("", description, CurrentPoolNum == GoldPool ? ArchivePanel.UpToFourStars : ArchivePanel.UpToFiveStars);
    }

    // ---- what only the server knows ----

    void OnPubInfoBack(ProtocolBytes proto)
    {
        // The order of the reads is that of the message, with the count for five stars at the very
        // end, after the two heroes.
        ReMainCount = proto.GetInt();
        FreeCardTime = proto.GetLong();
        HalfFareTime = proto.GetLong();
        CardPoolPDes1 = proto.GetString();
        CardPoolPDes2 = proto.GetString();
        CardPoolPDes3 = proto.GetString();
        Uphf1 = Function.Instance.GetHeroInfo(proto.GetInt());
        Uphf2 = Function.Instance.GetHeroInfo(proto.GetInt());
        FiveCardCount = proto.GetInt();
        // Set before ShowPool, whose offer line would otherwise stay blank until the first tick.
        TimerIsStart = true;
        ShowPool();
        // Each countdown starts from the stored value and writes what is left back to the same
        // field, where IsFree and ShowHalfPrice read it.
        Run(Timer(FreeCardTime, left => FreeCardTime = left), nameof(FreeCardTime));
        Run(Timer(HalfFareTime, left => HalfFareTime = left), nameof(HalfFareTime));
    }

    IEnumerator<Wait> Timer(long seconds, Action<long> keep) => Countdown.ToZero(seconds, left =>
    {
        // Stored before the redraw, which reads the fields and would otherwise show the previous
        // second.
        keep(left);
        ShowOffer();
        ShowHalfPrice();
    });
}
