/*
 * Shows the sciences as three trees, with a tip above them that counts down the running research.
 * InitPage builds one cell for each science that has a place in a tree, and later messages find
 * their cell through that dictionary. Replies and change events write to or come from the player's
 * science records, from which ShowAccelerateTip picks the one with time left. The detail window
 * works in both directions: OpenDetail opens or redirects it, and it calls Choose to mark its
 * science here.
 */
namespace Marrowgate.Client;

/// <summary>The sciences of the academy in three trees, and the one under research above them. The chosen one opens beside them.</summary>
public sealed class TechPanel : PanelBase<TechPanel>
{
    /// <param name="Digit">The first of its sciences' numbers.</param>
    sealed record Branch(int Digit, string Title, string Button, string List);

    /// <summary>
    /// BtnChange counts these by position from 1, while Digit is the thousands digit of the science
    /// numbers. The two differ for trade, which is third here but has digit 4.
    /// </summary>
    static readonly Branch[] Branches =
    [
        new(1, "{经济} {科技}", "EconomyBtn", "EconomyList"),
        new(2, "{军事} {科技}", "MilitaryBtn", "MilitaryList"),
        new(4, "{贸易} {科技}", "TradeBtn", "TradeList"),
    ];

    sealed record Cell(Node Node, Branch Branch, int Levels);

    /// <summary>
    /// Holds just the sciences that InitPage found both a branch and a node for, so lookups by
    /// number must allow for a miss.
    /// </summary>
    readonly Dictionary<int, Cell> cells = [];
    Node AccelerateTip = null!;
    /// <summary>The science that the tip follows.</summary>
    int researched;

    static List<Science> Sciences => Player.Instance.ScienceList;

    public override void OnShowing()
    {
        const int forTree = 1;
        AccelerateTip = skin.Need("AccelerateTip");
        skin.Need<Button>("").Clicked += CloseDetail;
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        foreach (var (index, branch) in Branches.Index())
            skin.Need<Button>(branch.Button).Clicked += () =>
            {
                CloseDetail();
                BtnChange(index + 1);
            };
        // Both handlers read the field when clicked, so they follow whichever science the tip
        // shows by then.
        AccelerateTip.Need<Button>("HelpBtn").Clicked += () => GameMgr.Ask("CSLogic_ApplyUnionHelp", (int)HelpKind.Research, researched);
        AccelerateTip.Need<Button>("Button").Clicked += () => OpenDetail(researched);
        // The cells must exist before a tree is shown or a change arrives, and the listeners must
        // be in place before the request goes out.
        InitPage();
        BtnChange(1);
        Listen("SCLogic_GetTechInfo1", GetTechInfoBack);
        Watch("TechChangeInfo", TechChange);
        GameMgr.Ask("CSLogic_GetTechInfo", forTree);
        MusicMgr.Instance.PlayOneShot("openbook", 1);
    }

    public override void OnClosing()
    {
        CloseDetail();
        CityPanel.instance?.IsNeedHighlight();
    }

    void GetTechInfoBack(ProtocolBytes proto)
    {
        // The times go into the records first, because the tip finds its science by the time left
        // in them.
        ReadResearch(proto);
        ShowAccelerateTip();
    }

    /// <summary>How both screens' replies end: the science under research, and its times.</summary>
    internal static void ReadResearch(ProtocolBytes proto)
    {
        int num = proto.GetInt();
        // Zero means that no research is running, and no times are read after it.
        if (num == 0)
            return;
        // Read even if the player has no record of the science, in which case they are dropped.
        // The remaining time comes before the total.
        var times = (proto.GetLong(), proto.GetInt());
        if (Sciences.Find(s => s.Num == num) is { } science)
            (science.UpReMainTime, science.AllTime) = times;
        MainPanel.instance?.ShowBuildListCout();
    }

    void TechChange(object[] args)
    {
        ShowAccelerateTip();
        // The event's first argument must be the changed Science. Its cell is redrawn here, while
        // the tip looks through the whole list by itself.
        var science = (Science)args[0];
        if (cells.TryGetValue(science.Num, out var cell))
            ShowLevel(cell, science.Lv);
        AddSpeedPanel.instance?.UpdateInfo();
    }

    // ---- the trees ----

    void InitPage()
    {
        foreach (var levels in Data.Instance.ScienceInfoList.GroupBy(info => info.Num))
        {
            int num = levels.Key;
            // The number gives the place: 1023 has digit 1 for economy and row 2 (1023 / 10 %
            // 100), so its node is EconomyList/Mask/Content/2/1023. A science without branch or
            // node is left out.
            if (Array.Find(Branches, b => b.Digit == num / 1000) is not { } branch || skin.Find($"{branch.List}/Mask/Content/{num / 10 % 100}/{num}") is not { } node)
                continue;
            node.Need<Text>("NameText").Content = levels.First().Name;
            node.Need<Image>("Mask/Img").Sprite = $"TechPanel/{num}";
            node.Need<Button>("").Clicked += () => OpenDetail(num);
            // The table has one row per level, so the number of rows is the highest level.
            cells[num] = new(node, branch, levels.Count());
            ShowLevel(cells[num], Sciences.Find(s => s.Num == num)?.Lv ?? 0);
        }
    }

    static void ShowLevel(Cell cell, int level) => ShowLevel(cell.Node.Need<Image>("Slider/Val"), cell.Node.Need<Text>("Slider/Count"), level, cell.Levels);

    internal static void ShowLevel(Image bar, Text count, int level, int levels)
    {
        // At 3 of 10 the bar is jade and the text reads 3/10; from the last level on it is brass.
        bar.Fill = Function.Share(level, levels);
        bar.Sprite = level < levels ? "bar.jade" : "bar.brass";
        count.Content = $"{level}/{levels}";
    }

    /// <summary>1 economy, 2 military, 3 trade.</summary>
    public void BtnChange(int val)
    {
        // A value outside 1 to 3 leaves the present tree as it is.
        if (Branches.ElementAtOrDefault(val - 1) is not { } shown)
            return;
        skin.Need<Text>("Title/Title").Content = shown.Title;
        foreach (var branch in Branches)
        {
            skin.Need<Button>(branch.Button).Interactable = branch != shown;
            skin.Need($"{branch.Button}/Select").Active = skin.Need(branch.List).Active = branch == shown;
        }
    }

    // ---- the chosen science ----

    static void CloseDetail() => TechInfoPanel.instance?.ClosePanel();

    static void OpenDetail(int num)
    {
        // A detail that is already open is turned to the new science instead of opening a second
        // one.
        if (TechInfoPanel.instance is { } detail)
            detail.ShowScience(num);
        else
            PanelMgr.instance.OpenPanel<TechInfoPanel>("", num);
    }

    /// <summary>Marks the science whose detail is open and brings it into view; 0 when none is.</summary>
    public void Choose(int num)
    {
        skin.Need("Nothing").Active = num == 0;
        foreach (var (number, cell) in cells)
            cell.Node.Need("Select").Active = number == num;
        // With 0, or a science that has no cell, the marks are cleared and the tree and its
        // scrolling stay put.
        if (!cells.TryGetValue(num, out var chosen))
            return;
        BtnChange(Array.IndexOf(Branches, chosen.Branch) + 1);
        ScrollTo(skin.Need<Scroll>($"{chosen.Branch.List}/Mask"), chosen.Node.Parent!);
    }

    static void ScrollTo(Scroll tree, Node row)
    {
        const float air = 10;
        // Positions run downwards as negative Y from the row's middle. A row at -300 with height
        // 100 gives top 240 and bottom 360; in a view of 200 the offset is held between 160 and
        // 240, so it moves no further than needed. The row and its margins must fit the view,
        // because Math.Clamp throws when the minimum exceeds the maximum.
        float top = -row.Position.Y - row.Height / 2 - air, bottom = top + row.Height + 2 * air;
        tree.Offset = new(0, Math.Clamp(tree.Offset.Y, bottom - tree.View.Height, top));
    }

    // ---- the research under way ----

    public void ShowAccelerateTip()
    {
        // Callers may come at any time, so the old countdown ends before another science, or none,
        // takes the tip.
        StopRoutine(nameof(Time_));
        var science = Sciences.Find(s => s.UpReMainTime > 0);
        AccelerateTip.Active = science is not null;
        ChangePost(science is not null);
        if (science is null)
            return;
        researched = science.Num;
        // Help can be asked for only by a member of a union and while the record allows it;
        // otherwise the button that opens the detail takes its place.
        bool mayAsk = science.CanHelp == 1 && Player.Instance.UnionId != 0;
        AccelerateTip.Need("HelpBtn").Active = mayAsk;
        AccelerateTip.Need("Button").Active = !mayAsk;
        AccelerateTip.Need<Image>("Box/Image").Sprite = $"TechPanel/{science.Num}";
        // The name is taken from the first level's row, and the level shown is the one being
        // worked on: a record at 4 reads 5.
        AccelerateTip.Need<Text>("Name").Content = $"{{正在研究}}: {Function.Instance.GetScienceInfo(science.Num, 1)?.Name} {{等级}}{science.Lv + 1}";
        Run(Time_(science), nameof(Time_));
    }

    IEnumerator<Wait> Time_(Science science)
    {
        yield return Wait.For(Countdown.From(science.UpReMainTime, left =>
        {
            AccelerateTip.Need<Image>("Slider/Val").Fill = Function.Share(science.AllTime - left, science.AllTime);
            AccelerateTip.Need<Text>("Slider/Text").Content = Function.Instance.RetTime_Val(left);
        }));
        AccelerateTip.Active = false;
    }

    /// <summary>The trees give up their upper edge to the tip, and keep their lower one.</summary>
    void ChangePost(bool IsUP)
    {
        const float atRest = -20, forTip = 90, rims = 24;
        float room = IsUP ? forTip : 0;
        // The lists move together, so the first one's position tells whether there is anything to
        // do.
        if (skin.Need(Branches[0].List).Position.Y == atRest - room)
            return;
        foreach (var list in Branches.Select(branch => skin.Need(branch.List)))
        {
            list.Position = list.Position with { Y = atRest - room };
            // The list moves down by 90 and its mask loses 90, which keeps the lower edge still. A
            // list of height 600 gets a mask of 510 and a ground of 534.
            list.Need("Mask").Height = list.Height - room;
            skin.Need("Ground").Height = list.Height - room + rims;
        }
        Choose(TechInfoPanel.instance?.ScienceNum ?? 0);    // the lower edge may cut it now
    }
}
