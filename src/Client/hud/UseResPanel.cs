namespace Marrowgate.Client;

/// <summary>
/// Fills up what is missing from packs of resources, then leads back to where it was missed. Opened with the food, wood, stone
/// and iron that are needed in all, the kind of action that needs them, and that action's building, science or kind of soldiers.
/// </summary>
public sealed class UseResPanel : PanelBase<UseResPanel>
{
    ResourceNeed[] needs = [];
    ResourceNeed shown;
    Asking EventType;
    int EventId;
    Node Content = null!;
    /// <summary>Its row offers as many as fill the store.</summary>
    int usedLast;

    public override void Init(params object[] args)
    {
        base.Init(args);
        (needs, EventType, EventId) = (ResourceNeed.From(args), (Asking)(int)args[4], (int)args[5]);
    }

    public override void OnShowing()
    {
        if (needs.All(need => need.IsMet))
        {
            ClosePanel();
            return;
        }
        Content = skin.Need("PropList/Viewport/Content");
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        foreach (var need in needs)
        {
            Tab(need).Need<Button>("").Clicked += () => OpenPage(need.Page);
            Tab(need).Active = Bar(need).Active = !need.IsMet;
        }
        UpdateResSlider(false);
        OpenOtherResPage();
    }

    Node Tab(ResourceNeed need) => skin.Need($"BtnList/{need.Name}Btn");
    /// <summary>Keeps the place of a tab that is gone: a click may be on its way to the next one.</summary>
    Node Tick(ResourceNeed need) => skin.Need($"BtnList/{need.Name}Done");
    Node Bar(ResourceNeed need) => skin.Need($"Left/ResList/{need.Name}");

    // ---- the stores ----

    public void UpdateResSlider(bool PlayMusic)
    {
        foreach (var need in needs)
        {
            Bar(need).Need<Image>("Slider/Img").Fill = Function.Share(need.Stock, need.Need);
            Bar(need).Need<Text>("ValText").Content = $"{need.Stock:N0}/{need.Need:N0}";
            Bar(need).Need("Done").Active = need.IsMet;
        }
        if (PlayMusic)
            MusicMgr.Instance.PlayOneShot("addspeed", 1);

        // A reward can bring enough of several at once: no page may stay that offers packs for a full bar.
        var filled = Array.FindAll(needs, need => need.IsMet && Tab(need).Active);
        foreach (var need in filled)
            (Tab(need).Active, Tick(need).Active) = (false, true);
        if (filled.Length > 0)
        {
            OpenOtherResPage();
            HoldPurchases();
        }
        else if (PropRow.Find(Content, usedLast) is { } row)
            OfferEnough(row);
    }

    public void OpenOtherResPage()
    {
        int next = Array.FindIndex(needs, need => Tab(need).Active);
        if (next >= 0)
        {
            OpenPage(needs[next].Page);
            return;
        }
        ClosePanel();
        GoBack();
    }

    /// <summary>Nobody has chosen the page that has come, and a click may still be on its way to the one before: it must not buy.</summary>
    void HoldPurchases()
    {
        const float moment = 1;
        var purchases = PropRow.In(Content).Select(row => row.Buy).ToList();
        purchases.ForEach(button => button.TakesPointer = false);
        After(moment, () => purchases.ForEach(button => button.TakesPointer = true));
    }

    void GoBack()
    {
        const int firstTab = 1;
        var panels = PanelMgr.instance;
        switch (EventType)
        {
            case Asking.Build when CityBuildPanel.instance is null:     // else it shows the page that asked
                MainPanel.instance?.OpenBuildMenu(firstTab);
                break;
            case Asking.Upgrade when Player.Instance.BuildList.Find(b => b.BulidId == EventId) is { } build:
                panels.OpenPanel<CityUpLvPanel>("", build);
                break;
            case Asking.Science or Asking.FinishScience:
                panels.OpenPanel<TechInfoPanel>("", EventId);
                break;
            case Asking.Train:
                panels.OpenPanel<TrainPanel>("", EventId);
                TrainPanel.instance?.AddResBack = true;
                break;
            case Asking.Hospital:
                panels.OpenPanel<HospitalPanel>();
                break;
        }
    }

    // ---- the packs ----

    public void OpenPage(int val)
    {
        shown = needs[val is >= 1 and <= 4 ? val - 1 : 0];
        foreach (var need in needs)
            Tab(need).Need("Select").Active = need.Page == val;
        Content.DestroyRows();
        foreach (int id in shown.Packs)
            if (PropRow.Add(Content.Need("Obj"), id, count => GameMgr.UseProp(id, count), () => GameMgr.Ask("CSLogic_BuyAndUseResProp", id)) is { } row
                && IsOutOfReach(row))
                row.Node.Destroy();
        skin.Need<Scroll>("PropList").Offset = default;
    }

    public void UpdatePropCount(Prop p)
    {
        if (PropRow.Find(Content, p.PropId) is not { } row)
            return;
        row.ShowOwned();
        usedLast = p.PropId;
        OfferEnough(row);
        if (IsOutOfReach(row))
            row.Leave();
    }

    void OfferEnough(PropRow row)
    {
        int enough = (int)Math.Min(row.Owned, PacksToFill(row.Info));
        row.OfferMany(enough > 1 ? enough : 0);
    }

    static bool IsOutOfReach(PropRow row) => row.Owned < 1 && row.Info.price < 1;

    long PacksToFill(PropInfo pack) => pack.Amount > 0 ? (shown.Missing + pack.Amount - 1) / pack.Amount : 0;
}
