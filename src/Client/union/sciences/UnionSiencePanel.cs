/*
 * Draws the union's sciences as three trees, one visible at a time, with a banner that counts down
 * the research under way. OnShowing asks the server, and each answer refills serverInfos, from
 * which ShowSience rebuilds the rows of the visible tree. That rebuild also refills sienceObjsDic,
 * which the scrolling and the red tips need, so they come after it. When the countdown ends, the
 * panel asks the server again, and that answer starts the next round.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The sciences of the union in three trees, and the one under research above them.</summary>
public sealed class UnionSiencePanel : PanelBase<UnionSiencePanel>, ICloseUnionPanel
{
    const float RowStep = 194;

    /// <param name="Type">The first digit of its sciences' ids.</param>
    sealed record Tree(int Type, string Tab, string Lines, Func<List<UnionScienceInfo>> Sciences);

    /// <summary>
    /// The lists sit behind functions, so Data.Instance is read when a tree is drawn and not when
    /// this static array is built. Type 6 goes with unionType3Sciences and type 7 with
    /// unionType2Sciences, so the one number can't be worked out from the other.
    /// </summary>
    static readonly Tree[] Trees =
    [
        new(5, "DevelopBtn", "Tree_dvp", () => Data.Instance.unionType1Sciences),
        new(6, "WarBtn", "Tree_war", () => Data.Instance.unionType3Sciences),
        new(7, "BuildBtn", "Tree_build", () => Data.Instance.unionType2Sciences),
    ];

    public static UnionSiencePanel? Instance => instance;

    /// <summary>Empty until the server has answered. The donation panel has the same list.</summary>
    readonly List<ServerUnionSienceInfo> serverInfos = [];
    /// <summary>
    /// Holds the items of the visible tree alone, by science id; an id from another tree isn't
    /// found here.
    /// </summary>
    readonly Dictionary<int, Node> sienceObjsDic = [];
    Tree shown = Trees[0];
    int MyUnionLv = UnionRanks.Lowest, MainSienceId;
    Node tabs = null!, banner = null!;
    Scroll list = null!;

    static List<int> Ready => GameMgr.Instance.NeedUpLvUnionSiences;

    public override void Init(params object[] args)
    {
        base.Init(args);
        // Without a leading int the rank stays at the lowest.
        if (args is [int rank, ..])
            MyUnionLv = rank;
    }

    public override void OnShowing()
    {
        (tabs, banner, list) = (skin.Need("BackImg/LeftFun"), skin.Need("BackImg/LvUping"), skin.Need<Scroll>("BackImg/SienceList"));
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        foreach (var tree in Trees)
            tabs.Need<Button>(tree.Tab).Clicked += () => TurnTo(tree);
        // The handler is in place before the request goes out, so the answer can't be missed.
        Listen("SCLogic_GetUnionScienceBack", OnReciveServerUnionInfos);
        RequestUnionSienceInfo();
    }

    public void CloseUnionPanel() => ClosePanel();

    static void RequestUnionSienceInfo() => GameMgr.Ask("CSLogic_GetUnionScience");

    void OnReciveServerUnionInfos(ProtocolBytes message)
    {
        // Must be read before the list is cleared. The first answer turns to the tree and scrolls
        // to the main science; later ones redraw without touching the scroll.
        bool isFirst = serverInfos.Count == 0;
        MainSienceId = message.GetInt();
        // Cleared and refilled in place, because a new list would leave the donation panel holding
        // the old one.
        serverInfos.Clear();
        serverInfos.AddRange(message.GetList(20, ServerUnionSienceInfo.Read));
        // A science that the server left out gets a state with nothing but its id, so StateOf
        // finds it and its detail can be opened. The query walks the list in Data, not
        // serverInfos, so adding inside the loop is allowed.
        foreach (var first in Data.Instance.unionScienceInfos.Where(level => level.Lv == 1 && StateOf(level.Id) is null))
            serverInfos.Add(new() { SienceId = first.Id });
        if (isFirst)
            TurnTo(shown);
        else
            ShowSience();       // the tree stays where the player has pushed it
        ShowBtnRedTip();
        UnionDonatePanel.instance?.TreeChanged(MainSienceId);
    }

    ServerUnionSienceInfo? StateOf(int id) => serverInfos.Find(state => state.SienceId == id);

    // ---- the trees ----

    void TurnTo(Tree chosen)
    {
        // Compared before shown is overwritten. A change of tree goes back to the top, and
        // ScrollToMain then moves on only if the main science is in the new tree.
        bool isOther = chosen != shown;
        shown = chosen;
        foreach (var tree in Trees)
            tabs.Need($"{tree.Tab}/FocusImg").Active = list.Content.Need(tree.Lines).Active = tree == shown;
        list.Content.Height = list.Content.Need(shown.Lines).Height;
        ShowSience();
        if (isOther)
            list.Offset = Vector2.Zero;
        ScrollToMain();
    }

    public void SetMainScience(int mainScience)
    {
        MainSienceId = mainScience;
        ShowSience();
        ScrollToMain();
    }

    void ShowSience()
    {
        CheckLvUp();
        var template = list.Content.Need("RowLineContent/RowLine");
        template.Parent!.DestroyRows();
        sienceObjsDic.Clear();
        var sciences = shown.Sciences();
        // Each level is a record of its own, so only those of level 1 are taken, to get one item
        // per science.
        foreach (var inRow in sciences.Where(level => level.Lv == 1).GroupBy(science => science.Row))
        {
            var row = template.Row($"Row{inRow.Key}");
            // Rows are placed relative to that of the first science in the list, which therefore
            // has to be in the top row. If that is row 1, row 3 lies 2 * 194 = 388 below the
            // template.
            row.Position = template.Position - new Vector2(0, (inRow.Key - sciences[0].Row) * RowStep);
            foreach (var science in inRow.OrderBy(science => science.Cow))
                ShowItem(list.Content.Need("SienceItem").Copy(row), science);
        }
        UpdateSienceItemRedTip();
    }

    void ShowItem(Node item, UnionScienceInfo science)
    {
        var (level, levels) = (StateOf(science.Id)?.SienceLv ?? 0, science.GetMaxCount());
        (item.Name, item.Active) = ($"Sience_{science.Id}", true);
        item.Need<Text>("SienceName").Content = science.ScienceName;
        item.Need<Image>("Mask/SienceHead").Sprite = science.Icon;
        // Full brightness needs all required levels. A required science without a state counts as
        // unmet, since comparing null gives false; one with no requirements is bright.
        item.Need("Mask").Alpha = science.LvToNowNeedScience.TrueForAll(need => StateOf(need.id)?.SienceLv >= need.lv) ? 1 : 0.4f;
        var bar = item.Need<Image>("Progress/SienceProgress/SienceHandle");
        (bar.Fill, bar.Sprite) = (Function.Share(level, levels), level < levels ? "bar.jade" : "bar.brass");
        item.Need<Text>("Progress/ProgressText").Content = $"{level} / {levels}";
        item.Need("Suggest").Active = science.Id == MainSienceId;
        item.Need<Button>("BtnMask").Clicked += () => ShowUnionSienceDetail(science.Id);
        sienceObjsDic[science.Id] = item;
    }

    /// <summary>
    /// Centres the row of the main science in the view: a row at -500 in a view 400 high gives 500
    /// - 200 = 300, kept within the room to scroll. That room must not be negative, or Math.Clamp
    /// throws. If the science isn't in the visible tree, the scroll stays.
    /// </summary>
    void ScrollToMain()
    {
        if (sienceObjsDic.GetValueOrDefault(MainSienceId)?.Parent is { } row)
            list.Offset = new(0, Math.Clamp(-row.Position.Y - list.View.Height / 2, 0, list.Room.Y));
    }

    void ShowUnionSienceDetail(int sienceId)
    {
        if (StateOf(sienceId) is { } state)
            PanelMgr.instance.OpenPanel<UnionDonatePanel>("", state, state.GetLvUp()!, serverInfos, MyUnionLv, MainSienceId);
    }

    // ---- the research under way ----

    public void CheckLvUp()
    {
        // The old countdown is stopped first; otherwise two would write to the same banner after a
        // redraw.
        StopRoutine(nameof(LvUpTimeTick));
        var state = serverInfos.Find(state => state.ReMainTime > 0);
        var next = state?.GetLvUp();
        ShowBanner(next is not null);
        if (next is null)
            return;
        banner.Need<Text>("LvUpNameText").Content = next.ScienceName;
        banner.Need<Image>("Mask/LvUpSienceHeadIcon").Sprite = next.Icon;
        Run(LvUpTimeTick(state!, next.NeedTime), nameof(LvUpTimeTick));
    }

    IEnumerator<Wait> LvUpTimeTick(ServerUnionSienceInfo state, int needTime)
    {
        yield return Wait.For(Countdown.Until(state.End, left =>
        {
            banner.Need<Text>("LvUpTimeTickText").Content = Function.Instance.GetTimeTick(left);
            // With 600 seconds needed and 150 left, the bar gets the share of 450 in 600.
            banner.Need<Image>("LvUpProgress/LvUpHandle").Fill = Function.Share(needTime - left, needTime);
        }));
        ShowBanner(false);
        RequestUnionSienceInfo();
    }

    /// <summary>The trees give up their upper edge to it, and keep their lower one.</summary>
    void ShowBanner(bool shows)
    {
        const float room = 90;
        // The heights below change by a step, not to a fixed value, so a repeated call with the
        // same state would take or give the 90 twice.
        if (banner.Active == shows)
            return;
        banner.Active = shows;
        foreach (var part in new[] { list.Node, skin.Need("BackImg/Ground") })
            part.Height += shows ? -room : room;
    }

    // ---- red tips ----

    public void UpdateRedTip()
    {
        ShowBtnRedTip();
        UpdateSienceItemRedTip();
    }

    void ShowBtnRedTip()
    {
        foreach (var tree in Trees)
            tabs.Need($"{tree.Tab}/RedTip").Active = Ready.Exists(id => UnionScienceInfo.GetLv1(id)?.ScienceType == tree.Type);
    }

    void UpdateSienceItemRedTip()
    {
        foreach (var (id, item) in sienceObjsDic)
            item.Need("RedTip").Active = Ready.Contains(id);
    }
}
