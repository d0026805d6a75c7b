/*
 * Shows what can be built or bought, and hands a chosen piece to the city for placing. OnShowing
 * reads the limits of the city hall, hooks up the tabs and opens the first page through
 * ChangeSelect. That makes a page's entries once, keeps them in entries and afterwards merely
 * shows or hides them. Building entries depend on the hall's level and on what stands already;
 * decoration entries on how many were bought and placed. Buying and packing up are requests to the
 * server, and UpdateDecInfo rewrites the stock of a decoration.
 */
namespace Marrowgate.Client;

/// <summary>The build menu: two pages of buildings and eight of decorations. The city does the placing.</summary>
public sealed partial class CityBuildPanel : PanelBase<CityBuildPanel>
{
    const int Pages = 10, LastBuildingPage = 2, LastType = 1000;

    /// <summary>The page to open on, and the one that shows.</summary>
    public int OpenType = 1, SelectPageVal = 1;
    Node BtnList = null!, list = null!;
    readonly List<(BuildInfo Info, Node Entry)> entries = [];

    static Player Me => Player.Instance;
    static Build? Hall => Me.BuildOf(BuildTypeEnum.ShiZhengTing);

    /// <summary>
    /// Takes exactly one whole number from 1 to 10; with no argument, with 11 or with anything else
    /// the menu opens on page 1.
    /// </summary>
    public override void Init(params object[] args)
    {
        base.Init(args);
        OpenType = args is [int page and >= 1 and <= Pages] ? page : 1;
    }

    public override void OnShowing()
    {
        // The limits and the unlock levels below read the hall without a check, so nothing may go
        // on without one.
        if (Hall is null)
        {
            Log.Error("未找到主城不能调用！");
            ClosePanel();
            return;
        }
        (BtnList, list) = (skin.Need("BtnList"), skin.Need("BulidList/Mask/Content"));
        foreach (var close in new[] { skin.Need<Button>("CloseBtn"), skin.Need<Button>("CloseBtn2") })
            close.Clicked += () => SlideAway(close);
        // Must come before BinBtn, which makes the first page: with the limits still empty every
        // building on it would count as locked.
        ReadBuildCanBulidNum();
        WatchMeans();
        BinBtn();
        // One buildable type is enough to mark its tab. Decoration pages get no mark.
        foreach (var info in Listed.Where(info => info.type <= LastBuildingPage && CanBuild(info.BT)))
            Tab(info.type).Need("RedTip").Active = true;
    }

    public override void OnClosing() => CityPanel.ShowCanBuild();

    /// <summary>
    /// The panel may not close at once, or the drawer would have no time to slide out. The pressed
    /// button is switched off so that a second tap does not start another closing.
    /// </summary>
    void SlideAway(Button pressed)
    {
        pressed.Interactable = false;
        skin.Need<Drawer>("").IsClose = true;
        After(Drawer.Seconds, OtherClose);
    }

    public void OtherClose() => ClosePanel();

    // ---- pages ----

    Node Tab(int page) => BtnList.Need($"Function{page}Btn");

    void BinBtn()
    {
        // The foreach gives each handler a page of its own. In a plain for loop they would share
        // one variable, and every tab would ask for page 11.
        foreach (int page in Enumerable.Range(1, Pages))
            Tab(page).Need<Button>("").Clicked += () => ChangeSelect(page);
        ChangeSelect(OpenType);
    }

    /// <summary>
    /// The tab that shows cannot be pressed again.
    /// </summary>
    public void ChangeSelect(int tab)
    {
        SelectPageVal = tab;
        for (int page = 1; page <= Pages; page++)
        {
            Tab(page).Need("Select").Active = page == tab;
            Tab(page).Need<Button>("").Interactable = page != tab;
        }
        // Whether a page has been made is judged by its entries, so one with nothing listed is
        // tried again at each visit, which adds nothing.
        if (!entries.Exists(made => made.Info.type == tab))
            ShowPangeInfo(tab);
        foreach (var (info, entry) in entries)
            entry.Active = info.type == tab;
        skin.Need<Scroll>("BulidList").Offset = default;
        if (tab is >= 1 and <= LastBuildingPage)
            Tab(tab).Need("RedTip").Active = false;
    }

    /// <summary>
    /// Worked out anew at each use. The order by number also settles ties in SortObj, since OrderBy
    /// keeps equal items as they came.
    /// </summary>
    static IEnumerable<BuildInfo> Listed => Data.Instance.bulidDic.Values.Where(info => info.BT <= LastType && info.type != 0).OrderBy(info => info.BT);

    /// <summary>A page is made when it is first shown.</summary>
    void ShowPangeInfo(int page)
    {
        var listed = Listed.Where(info => info.type == page);
        // SortObj gives buildable ones -1, locked ones the hall level that frees them and full
        // ones the highest int, so the keys may run -1, 4, 7, 2147483647. A locked type that no
        // level frees gets 0 and comes right after the buildable ones.
        if (page <= LastBuildingPage)
            foreach (var info in SortObj(listed))
                ShowBuilding(AddEntry("Line_JJ", info), info);
        else
            foreach (var info in listed)
                ShowDecoration(AddEntry("Line_ZS", info), info);
        // The price labels made just now get their text here.
        ShowMeans();
    }

    /// <summary>
    /// The row is named after the type number, and UpdateDecInfo finds it again by that name.
    /// </summary>
    Node AddEntry(string template, BuildInfo info)
    {
        var entry = list.Need(template).Row($"{info.BT}");
        entry.Need<Text>("Name").Content = $"[{info.name}] <size=14><color=#A8946A>{{占地}}:{info.x}x{info.y}</color></size>";
        entry.Need<Image>("Img").Sprite = CityView.MenuPicture(info.BT);
        entries.Add((info, entry));
        return entry;
    }

    /// <summary>
    /// Without an open city nothing happens and the menu stays. The city is taken hold of before
    /// the menu closes, and placing begins after that.
    /// </summary>
    void StartPlacing(BuildInfo info)
    {
        if (CityPanel.instance is not { } city)
            return;
        ClosePanel();
        city.InitBuild(info);
    }

    // ---- buildings ----

    /// <summary>How many of each type the city hall allows at its level.</summary>
    Dictionary<int, int> BuildUnLockDic = [];

    /// <summary>
    /// The level is capped at the number of rows, so with 25 rows a hall of level 30 uses row 25.
    /// This counts on the rows being numbered from 1 without gaps.
    /// </summary>
    void ReadBuildCanBulidNum()
    {
        var levels = Data.Instance.BuildUnLockInfo;
        BuildUnLockDic = Limits.Allowed(levels.GetValueOrDefault(Math.Min(Hall!.BulidLv, levels.Count)) ?? "");
    }

    static int Built(int type) => Me.BuildList.Count(b => (int)b.BulidType == type);
    /// <summary>
    /// The limit over the whole game, whereas CanBuild asks about the hall's present level. A type
    /// may be neither full nor buildable; then it waits for a higher hall.
    /// </summary>
    public static bool IsFull(int type) => Built(type) >= Function.Instance.MaxBuildCount(type);
    /// <summary>
    /// A type that the limits do not list counts as 0 allowed.
    /// </summary>
    bool CanBuild(int type) => Built(type) < BuildUnLockDic.GetValueOrDefault(type);

    /// <summary>The level of the city hall that allows one more; 0 when none does.</summary>
    static int UnLockLv(int type) => Data.Instance.BuildUnLockInfo
        .FirstOrDefault(level => level.Key > Hall!.BulidLv && level.Value.Split('+').Contains($"{type}_{Built(type) + 1}")).Key;

    /// <summary>What can be built now, then what comes next, then what there is no more of.</summary>
    IEnumerable<BuildInfo> SortObj(IEnumerable<BuildInfo> buildings) =>
        buildings.OrderBy(info => CanBuild(info.BT) ? -1 : IsFull(info.BT) ? int.MaxValue : UnLockLv(info.BT));

    /// <summary>
    /// A locked entry leaves the blocks UpLvInfo, Need and Create as the template has them; a
    /// buildable one switches from the first to the other two.
    /// </summary>
    void ShowBuilding(Node entry, BuildInfo info)
    {
        entry.Need<Text>("Info").Content = $"{{已建造}}:{Built(info.BT)}/{Function.Instance.MaxBuildCount(info.BT)}";
        entry.Need<Text>("Des").Content = info.Des;
        if (!CanBuild(info.BT))
        {
            RetUnLockLv(entry, info.BT);
            return;
        }
        entry.Need("UpLvInfo").Active = false;
        entry.Need("Need").Active = entry.Need("Create").Active = true;
        var need = Function.Instance.GetBuildNeed(info.BT, 1);
        entry.Need<Text>("Create/CreateBtn/Time_Val").Content = need is null ? "" : $"{need.NeedTime}{{秒}}";
        entry.Need<Button>("Create/CreateBtn").Clicked += () => StartPlacing(info);
        ShowNeedInfo(entry, info);
    }

    void RetUnLockLv(Node entry, int type)
    {
        var block = entry.Need("UpLvInfo");
        bool full = IsFull(type);
        block.Need("MaxImg").Active = full;
        block.Need("LvNeed").Active = block.Need("GotoBtn").Active = !full;
        if (full)
            return;
        // UnLockLv searches the levels above the hall's for the next piece: with 2 of type 5 built
        // it looks for the text 5_3.
        block.Need<Text>("LvNeed/Text").Content = $"{{解锁条件}}:{{市政厅}} {{等级}}{UnLockLv(type)}";
        block.Need<Button>("GotoBtn").Clicked += () =>
        {
            ClosePanel();
            // The hall is looked up at the tap, not when the entry was made.
            if (Hall is { } hall)
                PanelMgr.instance.OpenPanel<CityUpLvPanel>("", hall);
        };
    }

    // ---- decorations ----

    static DecBuild? Owned(int type) => Me.DecBuildList.Find(kind => kind.DecType == type);
    /// <summary>
    /// A cell at its default value stands for a piece that is not placed, so three cells with one
    /// of them default count as 2. A kind the player does not own counts as 0.
    /// </summary>
    static int Placed(DecBuild? kind) => kind?.POSList.Count(cell => cell != default) ?? 0;

    /// <summary>The buttons look at what the player owns when they are tapped: the first piece may just have been bought.</summary>
    void ShowDecoration(Node entry, BuildInfo info)
    {
        var owned = Owned(info.BT);
        ShowStock(entry, info.BT, Placed(owned), owned?.BuyCount ?? 0);
        ShowNeedInfo(entry, info);
        entry.Need<Button>("Place/PlaceBtn").Clicked += () => Place(info);
        entry.Need<Button>("Place/CallBackBtn").Clicked += () => GameMgr.Ask("CSLogic_AKeyPackUpDecBuild", info.BT);
        entry.Need<Button>("Need/BuyBtn").Clicked += () =>
        {
            // The first piece of a kind is asked for only while the city is open; further ones can
            // be bought without it.
            if (Owned(info.BT) is not null || CityPanel.instance is not null)
                GameMgr.Ask("CSLogic_BuyDecBuild", info.BT);
        };
    }

    /// <summary>
    /// Ownership is tested first, because the count needs an owned kind. With 3 bought and 3 placed
    /// the player is told that the stock is used up.
    /// </summary>
    void Place(BuildInfo info)
    {
        if (Owned(info.BT) is not { } owned)
            GameMgr.Instance.XFTip("{请先购买}");
        else if (Placed(owned) >= owned.BuyCount)
            GameMgr.Instance.XFTip("{库存不足}");
        else
            StartPlacing(info);
    }

    /// <summary>
    /// If the page has not been made yet there is no row to change; it will read the player's
    /// figures when it is made.
    /// </summary>
    public void UpdateDecInfo(DecBuild db)
    {
        if (list.Find($"{db.DecType}") is { } entry)
            ShowStock(entry, db.DecType, Placed(db), db.BuyCount);
    }

    /// <summary>
    /// With 5 bought and 2 placed the stock reads 3/5, and both buttons look usable.
    /// </summary>
    static void ShowStock(Node entry, int type, int placed, int bought)
    {
        const float pale = 0.4f;
        entry.Need<Text>("Place/Info").Content = $"{{已布置}}:{placed}/{Function.Instance.MaxBuildCount(type)}\n{{库存数}}:{bought - placed}/{bought}";
        entry.Need<Button>("Place/CallBackBtn").Interactable = placed > 0;
        entry.Need("Place/PlaceBtn").Alpha = placed < bought ? 1 : pale;        // it can still be tapped, and says what is missing
    }
}
