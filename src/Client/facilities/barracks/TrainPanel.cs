/*
 * Runs the barracks of one kind: a tier is chosen, a batch ordered, and its time counted down.
 * OnShowing wires everything and asks the server; the first answer stores the times and leads
 * through InitPanel to SelectBtn and ShowView. isTrainIng, isLevelUp and SLv decide what ShowView
 * draws, so they have to be set before it is called. Of the orders, OnTrainBtn closes the panel,
 * while OnNowCompletBtn leaves it open for the server's answer.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// The barracks of one kind of soldiers, with which it is opened. It shows one of three views: training new soldiers, upgrading
/// those in reserve, or the batch that is under way.
/// </summary>
public sealed partial class TrainPanel : PanelBase<TrainPanel>
{
    const int Engines = 4, Help = 16, SpeedsUpTraining = 2;

    /// <summary>The player comes back from filling up resources: the upgrade that waited for them is shown again.</summary>
    public bool AddResBack;

    /// <summary>The upgrade view is on, or the batch under way is an upgrade.</summary>
    bool isLevelUp;
    /// <summary>
    /// Becomes true only in InitPanel, when a batch is found. While it holds, SLv is the batch's
    /// tier, and neither tiers nor costs react.
    /// </summary>
    bool isTrainIng;
    int SType;
    /// <summary>The chosen tier; in an upgrade, the one that the soldiers leave.</summary>
    int SLv = 1;
    /// <summary>Of the batch under way.</summary>
    int TotalTime;
    readonly FinishNow finishNow = new();

    Node LeftPanel = null!, RightPanel = null!, SoldierList = null!, Training = null!, LevelUp = null!, ResAndCount = null!, BtnList = null!;

    public override void Init(params object[] args)
    {
        base.Init(args);
        SType = (int)args[0];
    }

    public override void OnShowing()
    {
        (LeftPanel, RightPanel) = (skin.Need("LeftPanel"), skin.Need("RightPanel"));
        (SoldierList, Training, LevelUp) = (RightPanel.Need("SoldierList"), RightPanel.Need("Training"), RightPanel.Need("LevelUp"));
        (ResAndCount, BtnList) = (RightPanel.Need("ResAndCount"), RightPanel.Need("BtnList"));
        skin.Need<Text>("Bg/Title").Content = "{训练} " + Function.Instance.RetSoliderName(SType);
        if (SType == Engines)
            LeftPanel.Need("SoldierIcon").Position -= new Vector2(0, 64);       // wide and low, they would hover
        // Both binders use the nodes found above, so they can't come earlier.
        BindButtons();
        BindAmount();

        Listen("SCLogic_GetRecruitSoldierTime", GetRecruitSoldierTimeBack);
        Listen("SCLogic_RecruitSoldier", OnTrainBack);
        Listen("SCLogic_UpLvSoldier", OnUpLvSoldierBack);
        Listen("SCLogic_RecruitSoldierIsComplete", RecruitSoldierIsCompleteBack);
        Watch("TechChangeInfo", _ => OnScienceChanged());
        // The factor on the time comes only from the server, so a changed bonus needs a new
        // question; for a changed science a redraw will do.
        Watch("Bonus_Event", _ => AskForTime());
        AskForTime();
    }

    void AskForTime() => GameMgr.Ask("CSLogic_GetRecruitSoldierTime", SType);

    void BindButtons()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        LeftPanel.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        LeftPanel.Need<Button>("LevelUpBtn").Clicked += OnLevelUpBtn;
        LevelUp.Need<Button>("CloseLvUPBtn").Clicked += OnCloseLvUPBtn;
        BtnList.Need<Button>("TrainBtn").Clicked += OnTrainBtn;
        finishNow.Bind(BtnList.Need<Button>("NowCompletBtn"), OnNowCompletBtn);
        BtnList.Need<Button>("SpeedUpBtn").Clicked += Opens<AddSpeedPanel>(SpeedsUpTraining, SType);
        foreach (int tier in Enumerable.Range(1, Limits.SoldierTiers))
            SoldierList.Need<Button>($"T{tier}").Clicked += () =>
            {
                // Another tier would replace the one that the batch under way is shown with.
                if (!isTrainIng)
                    SelectBtn(tier);
            };
    }

    public override void OnClosing() => CityPanel.instance?.IsNeedHighlight();

    // ---- what the player has ----

    bool IsUnlocked(int tier) =>
        tier == 1 || tier <= Limits.SoldierTiers && Player.Instance.ScienceList.Exists(science => science.Num == Limits.ScienceFor(SType, tier) && science.Lv > 0);

    /// <summary>
    /// Tier 1 is open without any science, so there is a last one to find. A gap doesn't matter:
    /// with 1 and 3 open and 2 not, this is 3.
    /// </summary>
    int HighestLv => Enumerable.Range(1, Limits.SoldierTiers).Last(IsUnlocked);

    int Reserve(int tier) => Soldiers.InReserve(SType, tier);

    /// <summary>
    /// Null when nothing of this kind is in the barracks or no time is left. The time is filled in
    /// by GetRecruitSoldierTimeBack, so the answer decides what this finds.
    /// </summary>
    StoreSoldier? Batch => Player.Instance.StoreSoldierList.Find(s => s.SoldierT == SType && s.IsInBarracks() && s.ReMainTime > 0);

    /// <summary>
    /// An unknown tier gives blank values rather than null, so no caller has to test for it.
    /// </summary>
    SoldierInfo InfoOf(int tier) => Function.Instance.GetSoldierInfo(SType, tier) ?? new();
    string SmallPicture(int tier) => Soldiers.Picture(SType, tier);

    // ---- what the server says ----

    void GetRecruitSoldierTimeBack(ProtocolBytes proto)
    {
        int kind = proto.GetInt();
        long left = proto.GetLong();
        int total = proto.GetInt();
        float factor = proto.GetFloat();
        // Searched without asking for time left, unlike Batch: this is where that time is set, and
        // an entry still at zero has to be found. It is stored for whatever kind the answer names,
        // before other kinds are turned away.
        if (Player.Instance.StoreSoldierList.Find(s => s.SoldierT == kind && s.IsInBarracks()) is { } batch)
            (batch.ReMainTime, batch.AllTime) = (left, total);
        if (kind != SType)
            return;     // late, for the barracks that were open before these
        (TotalTime, buffCount) = (total, factor);
        // Starts from scratch on the first answer, as long as RightPanel is off, and when a batch
        // has begun that the panel doesn't show yet.
        if (!RightPanel.Active || !isTrainIng && Batch is not null)
        {
            InitPanel();
            return;
        }
        UpdateTime();       // asked again: what was chosen meanwhile stays
        KeepAmount();
    }

    void OnTrainBack(ProtocolBytes proto) => OnBatchStarted(proto, upgrade: false);
    void OnUpLvSoldierBack(ProtocolBytes proto) => OnBatchStarted(proto, upgrade: true);

    /// <summary>Heard only by a player who was back here before the answer. It doesn't name its kind, and may be another's.</summary>
    void OnBatchStarted(ProtocolBytes proto, bool upgrade)
    {
        // An answer counts only if this kind has a batch and that batch is of the sort the message
        // speaks of.
        if (Batch is not { } batch || batch.IsUpgrading() != upgrade)
            return;
        batch.AllTime = proto.GetInt();
        ClosePanel();
    }

    void RecruitSoldierIsCompleteBack(ProtocolBytes proto)
    {
        if (proto.GetInt() != SType)
            return;
        if (!isTrainIng)        // the chosen ones were finished at once, and the next click buys no more
        {
            // The reserve may differ now, so counts and limit are drawn again while tier and view
            // stay.
            ShowView();
            KeepAmount();
            return;
        }
        finishNow.WorkEnded();
        // The flags fall before SelectBtn, since ShowView and ShowCosts read them. The countdown
        // is stopped as well, or it would write its price over the new one.
        isLevelUp = isTrainIng = false;
        StopRoutine(nameof(TimeIE));
        SelectBtn(SLv);
    }

    /// <summary>A tier that opens meanwhile is the new goal of an upgrade, at another price.</summary>
    void OnScienceChanged()
    {
        // Before the first answer ShowView would switch RightPanel on, and
        // GetRecruitSoldierTimeBack would then take the panel for prepared and skip InitPanel.
        if (!RightPanel.Active)
            return;
        ShowView();
        ShowCosts();
    }

    // ---- the views ----

    void InitPanel()
    {
        var batch = Batch;
        (isTrainIng, isLevelUp) = (batch is not null, batch?.IsUpgrading() == true);
        // Opens on the batch's tier, or else on the highest one that is unlocked.
        SelectBtn(batch?.SoldierLv ?? HighestLv);
        UpdateTime();
        if (!isTrainIng && AddResBack && GameMgr.Instance.UpSoldierLv != 0)
        {
            // The tier has to be chosen before the upgrade view opens, as that view takes SLv for
            // the tier the soldiers leave. A running batch goes before this return.
            SelectBtn(GameMgr.Instance.UpSoldierLv);
            OnLevelUpBtn();
        }
        // The mark serves for one opening, whether or not it was used.
        AddResBack = false;
    }

    void SelectBtn(int num)
    {
        SLv = num;
        ShowView();
        OfferMost();
    }

    void OnLevelUpBtn()
    {
        // A second click would move the chosen amount back to the most.
        if (isLevelUp)
            return;
        isLevelUp = true;
        ShowView();
        OfferMost();
    }

    void OnCloseLvUPBtn()
    {
        isLevelUp = false;
        // Goes through SelectBtn to offer the most again, for the reserve no longer limits the
        // amount.
        SelectBtn(SLv);
    }

    void ShowView()
    {
        // isLevelUp stays true through an upgrade's batch, so the upgrade view also needs
        // isTrainIng to be false. A tier can only count as locked outside both.
        bool upgrading = isLevelUp && !isTrainIng, locked = !isTrainIng && !isLevelUp && !IsUnlocked(SLv);
        RightPanel.Active = true;
        skin.Need("CloseBtn").Active = SoldierList.Active = !upgrading;
        LevelUp.Active = LevelUp.Need("CloseLvUPBtn").Active = upgrading;
        Training.Active = BtnList.Need("SpeedUpBtn").Active = isTrainIng;
        ResAndCount.Active = BtnList.Need("TrainBtn").Active = !isTrainIng && !locked;
        BtnList.Active = !locked;
        RightPanel.Need("Lock").Active = locked;
        // At the top tier SLv + 1 is out of range, which IsUnlocked answers with false, so the
        // button is hidden there.
        LeftPanel.Need("LevelUpBtn").Active = !isTrainIng && !isLevelUp && !locked && IsUnlocked(SLv + 1) && Reserve(SLv) > 0;

        BtnList.Need<Text>("TrainBtn/Text").Content = upgrading ? "{升级}" : "{训练}";
        ResAndCount.Need<Text>("Tag1/Text").Content = upgrading ? "{升级数量}" : "{训练数量}";
        RightPanel.Need<Text>("Lock/Text").Content = $"{{城主大人,请先在学院中研究}}-{Function.RedIf(true, InfoOf(SLv).name)}";
        foreach (var (side, tier) in new[] { ("Left", SLv), ("Right", HighestLv) })
        {
            LevelUp.Need<Text>($"{side}/Name").Content = InfoOf(tier).name;
            LevelUp.Need<Image>($"{side}/Icon").Sprite = SmallPicture(tier);
        }
        // In an upgrade the left side shows what the soldiers become, not what they are.
        LeftPanelSet(upgrading ? HighestLv : SLv);
        ShowSoldierCount();
    }

    void LeftPanelSet(int num)
    {
        var info = InfoOf(num);
        var picture = LeftPanel.Need<Image>("SoldierIcon");
        picture.Sprite = $"Soldier/LIcon/{SType}_T{num}";
        picture.Node.Active = true;
        LeftPanel.Need<Text>("Name").Content = info.name;
        foreach (var (fact, value) in new[]
        {
            ("AtkState", info.attack), ("DefState", info.defense), ("HelState", info.health),
            ("SpdState", info.movement_speed), ("RuinState", info.ruin), ("LoadState", info.load),
        })
            LeftPanel.Need<Text>($"StateGrid/{fact}/Count").Content = $"{value}";
    }

    void ShowSoldierCount()
    {
        for (int tier = 1; tier <= Limits.SoldierTiers; tier++)
        {
            var entry = SoldierList.Need($"T{tier}");
            entry.Need<Image>("Icon").Sprite = SmallPicture(tier);
            entry.Need<Text>("Count").Content = $"{Reserve(tier):N0}";
            // Marks soldiers who could rise: 50 in reserve at tier 2 get a dot while tier 3 is
            // open, those at the highest open tier don't.
            entry.Need("RedTip").Active = Reserve(tier) > 0 && tier < HighestLv;
            entry.Need("Select").Active = tier == SLv;
            entry.Need("Locked").Active = !IsUnlocked(tier);
        }
    }

    // ---- the batch under way ----

    /// <summary>Also when a speed-up has shortened it.</summary>
    public void UpdateTime()
    {
        // The old countdown ends first, or two of them would write to the same texts. It also ends
        // when there is no batch to follow.
        StopRoutine(nameof(TimeIE));
        if (!isTrainIng || Batch is not { } batch)
            return;
        Training.Need<Text>("Count").Content = isLevelUp ? $"{{升级数量}}: {batch.SoldierCount:N0}" : $"{{训练数量}}: {batch.SoldierCount:N0}";
        Training.Need<Image>("CountSlider/Icon/Image").Sprite = SmallPicture(batch.SoldierLv);
        Run(TimeIE(batch), nameof(TimeIE));
    }

    /// <summary>Nothing is sent at zero: the city asks the server whether the batch is done.</summary>
    IEnumerator<Wait> TimeIE(StoreSoldier batch) => Countdown.ToZero(batch.ReMainTime, ShowTimeLeft);

    void ShowTimeLeft(long left)
    {
        // Takes its total from the last answer for this kind: with 900 in all and 300 left, the
        // bar gets 600 of 900.
        Training.Need<Image>("CountSlider/Slider/Fill").Fill = Function.Share(TotalTime - left, TotalTime);
        Training.Need<Text>("CountSlider/Slider/TimeText").Content = $"{{剩余时间}}: {Function.Instance.RetTime_Val(left)}";
        // Only the time has a price here; every amount of goods is zero.
        ShowRubies(Function.Instance.GetNeedRubineNumber((int)left, 0, 0, 0, 0, 0));
    }

    // ---- orders ----

    void OnTrainBtn()
    {
        GameMgr.Ask(isLevelUp ? "CSLogic_UpLvSoldier" : "CSLogic_RecruitSoldier", SType, SLv, SliderValue);
        // Kept outside the panel, which closes now, so that InitPanel can show this upgrade again
        // when AddResBack is set. Zero means that there is none to return to.
        GameMgr.Instance.UpSoldierLv = isLevelUp ? SLv : 0;
        ClosePanel();
    }

    void OnNowCompletBtn()
    {
        // A batch under way is named by its kind alone. One not yet ordered has to bring its tier
        // and amount as well, and in an upgrade that tier is the one they leave.
        if (isTrainIng)
            GameMgr.Ask(isLevelUp ? "CSLogic_CompletLvUpIngSoldier" : "CSLogic_CompletTrainIngSoldier", SType);
        else
            GameMgr.Ask(isLevelUp ? "CSLogic_CompletLvUpSoldier" : "CSLogic_CompletTrainSoldier", SType, SLv, SliderValue);
    }
}
