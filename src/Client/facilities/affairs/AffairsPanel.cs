/*
 * Shows four pages of one panel, one at a time, with ChangeBtn switching between them. OnShowing
 * finds the pages, wires the buttons and fills the soldier page from the player's own data, then
 * sets its listeners and asks the server, whose answers fill in the rest. Bonuses and charms are
 * rebuilt whole from each message: the old rows go first, then one row is cloned for each entry.
 * Every charm row runs its own countdown and removes itself at the end.
 */
namespace Marrowgate.Client;

/// <summary>The daily affairs, on four pages: harvest and taxes, soldiers, bonuses, and the charms that are at work.</summary>
public sealed partial class AffairsPanel : PanelBase<AffairsPanel>
{
    const int Help = 1;

    /// <summary>
    /// In the order of the pages in ChangeBtn, which pairs the two lists by position; a button that
    /// moves here has to move there too.
    /// </summary>
    static readonly string[] PageButtons = ["ResourcesBtn", "SoldierBtn", "TechnologyBtn", "BuffBtn"];

    Node ResourcePage = null!, SoldierPage = null!, TechnologyPage = null!, BuffPage = null!;

    public override void OnShowing()
    {
        (ResourcePage, SoldierPage) = (skin.Need("ResourcePage"), skin.Need("SoldierPage"));
        (TechnologyPage, BuffPage) = (skin.Need("TechnologyPage"), skin.Need("BuffPage"));
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        BuffPage.Need<Button>("UseBuffBtn").Clicked += OpenBag;
        // Index() counts from 0 and ChangeBtn from 1, so TechnologyBtn, at 2, opens page 3. The
        // loop variable is new in each pass, so every handler keeps its own number.
        foreach (var (at, name) in PageButtons.Index())
            skin.Need<Button>($"BtnList/{name}").Clicked += () => ChangeBtn(at + 1);
        BindHarvest();
        BindLevies();
        ShowPageInfo();
        ChangeBtn(1);

        // The listeners stand before the question is sent, so no answer can arrive unheard.
        Listen("SCLogic_GetAffairsResourceInfo", GetAffairsResourceInfoBack);
        Listen("SCLogic_GetAffairsRes", GetAffairsResBack);
        Listen("SCLogic_Taxation", TaxationBack);
        Listen("SCLogic_GetScienceInfo", GetScienceInfoBack);
        AskForAffairs();
    }

    static void AskForAffairs() => GameMgr.Ask("CSLogic_GetAffairsInfo");

    /// <summary>Before the server has answered, dark dots say nothing.</summary>
    public override void OnClosing()
    {
        // The main screen's dot is only put out here, and only when neither the harvest nor the
        // levy still shows one.
        if (taxation is not null && !HarvestDot.Active && !LevyDot.Active)
            MainPanel.instance?.skin.Need("BtnTran/BtnGroup/AffairsBtn/RedTip").Active = false;
    }

    void ChangeBtn(int Val)
    {
        // One comparison sets both the page and the highlight of its button: with Val 2 only index
        // 1 matches, so SoldierPage is shown and the other three are hidden.
        Node[] pages = [ResourcePage, SoldierPage, TechnologyPage, BuffPage];
        foreach (var (at, page) in pages.Index())
            page.Active = skin.Need($"BtnList/{PageButtons[at]}/Select").Active = at + 1 == Val;
    }

    // ---- soldiers ----

    void ShowPageInfo()
    {
        long all = 0;
        for (int kind = 1; kind <= Limits.SoldierKinds; kind++)
        {
            // ShowTier draws the entry and returns its count, so this sum is also what paints the
            // tiers.
            long total = Enumerable.Range(1, Limits.SoldierTiers).Sum(tier => ShowTier(kind, tier));
            SoldierPage.Need<Text>($"Title{kind}/SoldierNum").Content = $"{{储备}} {Function.Instance.RetSoliderName(kind)}:{total:N0}";
            all += total;
        }
        // Without a description of the hall the capacity stays as it was; the totals per kind are
        // written by then.
        if (Function.Instance.GetBuildInfoDes((int)BuildTypeEnum.ShiZhengTing, Player.Instance.PlayerLv()) is not { } hall)
            return;
        // The limit is the second piece between underscores, before any plus sign: "a_5000+b"
        // gives 5000. If that piece is missing or is no number, SoldiersUnsaid is used.
        int limit = int.TryParse(hall.effect.Split('+')[0].Split('_').ElementAtOrDefault(1), out int said) ? said : Limits.SoldiersUnsaid;
        // Red starts at the limit itself, not only above it.
        SoldierPage.Need<Text>("MaxSoldier/MaxText").Content = $"{Function.RedIf(all >= limit, $"{all:N0}")} / {limit:N0}";
        SoldierPage.Need<Image>("MaxSoldier/Bar/Fill").Fill = Function.Share(all, limit);
    }

    /// <summary>Returns how many there are, whatever they are doing.</summary>
    long ShowTier(int kind, int tier)
    {
        const float faded = 0.4f;
        // Several entries may share a kind and tier, so all that match are added up, widened to
        // long before the sum.
        long count = Player.Instance.StoreSoldierList.Where(s => s.SoldierT == kind && s.SoldierLv == tier).Sum(s => (long)s.SoldierCount);
        var entry = SoldierPage.Need($"List/Mask/Content/SoldierT{kind}/Soldier{tier}");
        entry.Need<Image>("Img").Sprite = Soldiers.Picture(kind, tier);
        entry.Need<Text>("Name").Content = Function.Instance.GetSoldierInfo(kind, tier)?.name ?? "";
        entry.Need<Text>("CountText/Text").Content = $"x{Function.ConverToW(count)}";
        entry.Alpha = count > 0 ? 1 : faded;
        return count;
    }

    // ---- bonuses ----

    void GetScienceInfoBack(ProtocolBytes proto)
    {
        // A row grows with its bonuses: three of them make 31 * 3 + 60 = 153.
        const int lineHeight = 31, aroundLines = 60;
        var list = TechnologyPage.Need("List/Mask/Content");
        list.DestroyRows();     // who closes and opens the screen quickly hears the answers to both
        for (int groups = proto.GetCount(8); groups > 0; groups--)
        {
            // The reads follow the order of the message, id first and then the list of names and
            // values. Both are done before the row is built, so an unknown id can't shift the
            // groups behind it.
            int id = proto.GetInt();
            var bonuses = proto.GetList(5, p => (Name: p.GetString(), Value: p.GetFloat()));
            var row = list.Need("Line").Row();
            row.Name = $"{id}";
            row.Height = lineHeight * bonuses.Count + aroundLines;
            // An id without a title still gets its row and its bonuses.
            if (Data.Instance.BuffStatisticsDic.TryGetValue(id, out string? title))
                row.Need<Text>("Title/Name").Content = title;
            row.Need<Image>("Title/Img").Sprite = $"AffairsPanel/{id}";
            row.Need<Text>("Title/Val").Content = Percent(bonuses.Sum(bonus => bonus.Value));
            foreach (var (name, value) in bonuses)
            {
                // The line is cloned from the template inside this group's own row, not from a
                // shared one.
                var line = row.Need("List/Line").Row();
                line.Need<Text>("Name").Content = name;
                line.Need<Text>("Val").Content = Percent(value);
            }
        }
    }

    /// <summary>
    /// Takes a share, not a percentage: 0.125 becomes +12.50%.
    /// </summary>
    static string Percent(float share) => $"+{share * 100:N2}%";

    // ---- charms ----

    readonly record struct @bufftime(int PropId, long ReMainTIme, long AllTime);

    Node BuffList => BuffPage.Need("List/Mask/Content");

    internal void GetBuffInfo(ProtocolBytes proto)
    {
        // The routines of the old rows aren't stopped here; each finds its row gone and ends by
        // itself.
        BuffList.DestroyRows();
        // Arguments are evaluated from left to right, so the item's id, the time left and the
        // whole time are read in just that order.
        foreach (var buff in proto.GetList(20, p => new bufftime(p.GetInt(), p.GetLong(), p.GetLong())))
            AddBuff(buff);
        ShowWhetherEmpty();
    }

    void AddBuff(bufftime buff)
    {
        var info = Function.Instance.GetPropInfo(buff.PropId);
        var row = BuffList.Need("Line").Row();
        row.Name = $"{buff.PropId}";
        GameMgr.Instance.InitPropObj(row.Need("PropPos"), new(buff.PropId, 1), ShowCount: false).Need("TimeImg").Active = false;
        row.Need<Text>("Name").Content = info?.name ?? "";
        row.Need<Text>("Des").Content = info?.des ?? "";
        row.Need<Text>("PropCount").Content = Function.Owned(Player.Instance.CountOf(buff.PropId));
        // Uses one more of the same item, straight from the row of the charm that it feeds.
        row.Need<Button>("AddBtn").Clicked += () => GameMgr.UseProp(buff.PropId, 1);
        Run(BuffIE(row, buff));
    }

    /// <summary>Ends with its row, when a new list has taken that away.</summary>
    IEnumerator<Wait> BuffIE(Node row, bufftime buff)
    {
        // The bar fills as time passes: with 600 in all and 150 left, it is given 450 of 600.
        var countdown = Countdown.From(buff.ReMainTIme, left =>
        {
            row.Need<Text>("TimeText").Content = $"{{剩余时间}}:{Function.Instance.RetTime_Val(left)}";
            row.Need<Image>("Slider/Val").Fill = Function.Share(buff.AllTime - left, buff.AllTime);
        });
        // Alive is tested before MoveNext, because the countdown's callback writes into the row's
        // nodes.
        while (row.Alive && countdown.MoveNext())
            yield return countdown.Current;
        if (!row.Alive)
            yield break;
        // ShowWhetherEmpty looks only at active rows, so hiding this one first makes the answer
        // right whether or not Destroy has already taken it out of the list.
        row.Active = false;
        row.Destroy();
        ShowWhetherEmpty();
    }

    /// <summary>
    /// The hint and the button to the bag come and go together. Inactive children don't count as
    /// charms.
    /// </summary>
    void ShowWhetherEmpty() => BuffPage.Need("TipText").Active = BuffPage.Need("UseBuffBtn").Active = !BuffList.Children.Any(row => row.Active);

    void OpenBag()
    {
        // The pack has to be opened before OnOtherBtn can be called on its instance; if there is
        // none, this panel closes all the same.
        PanelMgr.instance.OpenPanel<PackPanel>();
        PackPanel.instance?.OnOtherBtn();
        ClosePanel();
    }
}
