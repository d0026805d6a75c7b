/*
 * Spreads the player's things over four pages and keeps their cells by item id in AllPropObjDic.
 * OnShowing calls BindUsing before the first ShowPage, since filling a page also chooses its first
 * thing and writes to the controls. While the bag is open, ShowStack sends a changed stack on to
 * removal, a new count or a new cell.
 */
namespace Marrowgate.Client;

/// <summary>The bag: four pages of things, and beside them the chosen one.</summary>
public sealed partial class PackPanel : PanelBase<PackPanel>
{
    /// <summary>The numbers are those of <see cref="PropInfo.type"/>, the names those of tabs and lists in the skin.</summary>
    enum Page { Res = 1, Speed, Other, Equip }

    /// <summary>A page gets its cells when it is first shown.</summary>
    readonly HashSet<Page> built = [];
    readonly Dictionary<int, Node> AllPropObjDic = [];

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        foreach (var page in Enum.GetValues<Page>())
            Tab(page).Clicked += () => ShowPage(page);
        BindUsing();
        // Sorts the player's own list in place. InstPage walks it in that order, so a page's cells
        // are made by ascending id.
        Player.Instance.PropList.Sort((a, b) => a.PropId.CompareTo(b.PropId));
        ShowPage(Page.Res);
        BindChoice();
        MusicMgr.Instance.PlayOneShot("openpack", 1);
    }

    // ---- pages ----

    public void OnOtherBtn() => ShowPage(Page.Other);

    Button Tab(Page page) => skin.Need<Button>($"Pages/{page}Btn");
    Node Cells(Page page) => skin.Need($"{page}PropList/Mask/Content");
    /// <summary>
    /// An id that the table lacks gives null, which callers take as belonging to no page.
    /// </summary>
    static Page? PageOf(int id) => (Page?)Function.Instance.GetPropInfo(id)?.type;

    void ShowPage(Page shown)
    {
        foreach (var page in Enum.GetValues<Page>())
            Tab(page).Node.Need("Select").Active = skin.Need($"{page}PropList").Active = page == shown;
        // Add is true only the first time, so returning to a page doesn't make its cells twice.
        if (built.Add(shown))
            InstPage(shown);
    }

    void InstPage(Page page)
    {
        foreach (var prop in Player.Instance.PropList)
        {
            if (PageOf(prop.PropId) is not { } own)
                Log.Note($"There is no item {prop.PropId}");
            else if (own == page)
                InstProp(prop, page);
        }
        DefaultSelectProp(page);
    }

    void InstProp(Prop p, Page page)
    {
        var cell = AllPropObjDic[p.PropId] = GameMgr.Instance.InitPropObj(Cells(page), p, ShowCount: true);
        cell.Need<Button>("").Clicked += () => OnClickPropObj(p.PropId);
        AddBtnSizeEffct(cell);
    }

    void DefaultSelectProp(Page page)
    {
        // Relies on a cell being named after its item id. A page without cells leaves the earlier
        // choice as it is.
        if (Cells(page).Children.FirstOrDefault() is { } first)
            OnClickPropObj(int.Parse(first.Name));
    }

    // ---- what comes and goes while it is open ----

    public void ShowStack(Prop p)
    {
        if (p.PropCount < 1)
            RemoveProp(p.PropId);
        else if (AllPropObjDic.ContainsKey(p.PropId))
            UpdatePropCount(p);
        else
            NewAddProp(p);
    }

    public void UpdatePropCount(Prop p)
    {
        AllPropObjDic.GetValueOrDefault(p.PropId)?.Need<Text>("Count").Content = $"{p.PropCount:N0}";
        // A count of 8 drops to 5 when 5 are left; a count that still fits is kept.
        if (p.PropId == UsePropId && UsePropCount > p.PropCount)
            SetCount(p.PropCount);
        ShowOwned();
    }

    public void NewAddProp(Prop p)
    {
        // A page not yet shown is passed over: InstPage makes its cells from PropList later, and
        // one made now would be made again.
        if (PageOf(p.PropId) is { } page && built.Contains(page) && !AllPropObjDic.ContainsKey(p.PropId))
            InstProp(p, page);
        ShowOwned();
    }

    public void RemoveProp(int PropId)
    {
        // Taken out of the dictionary before another thing is chosen, so OnClickPropObj doesn't
        // reach for the destroyed cell. A thing whose page was never filled has no cell and ends
        // here.
        if (!AllPropObjDic.Remove(PropId, out var cell))
            return;
        cell.Destroy();
        if (PropId == UsePropId)
            DefaultSelectProp(PageOf(PropId)!.Value);
        ShowOwned();
    }
}
