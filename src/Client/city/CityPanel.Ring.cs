using System.Numerics;

namespace Marrowgate.Client;

// The buttons that open around what has been tapped.
public sealed partial class CityPanel
{
    const string Templates = "CityPanel/BtnPrefads/";

    public enum RingType { Placing = 1, AskForHelp = 2, Help = 3, IdleMenu = 5, UpgradingMenu = 6, DecorationMenu = 7, AskForCureHelp = 8 }

    /// <summary>They can't be raised while they are at work, nor work while they are being raised.</summary>
    static readonly BuildTypeEnum[] HideUpBtnInFunList =
        [BuildTypeEnum.XueYuan, BuildTypeEnum.BuBingYing, BuildTypeEnum.BaChang, BuildTypeEnum.MaJiu, BuildTypeEnum.JiXieChang, BuildTypeEnum.YiYuan];

    /// <summary>What shows above a building that wants something; hidden while the building's menu is open.</summary>
    static readonly string[] Bubbles =
        ["HelpBtn", "RequestHelpBtn", "CureBtn", "ScienceBtn", "SoldierBtn1", "SoldierBtn2", "SoldierBtn3", "SoldierBtn4", "PubBtn", "NoticeBtn", "InvestigationBtn", "MakeBtn", "TSPosBtn"];

    /// <summary>By the number of buttons.</summary>
    static readonly Vector2[][] Places =
    [
        [], [new(0, 123)], [new(-55, 123), new(55, 123)], [new(-80, 115), new(0, 137), new(80, 115)],
        [new(-100, 102), new(-40, 139), new(40, 139), new(100, 102)],
    ];

    // ---- taps ----

    void OnTap(Node obj)
    {
        if (HaveCreatBuild)
            return;
        var plot = PlotOf(obj);
        if (plot.Build is { } build && OnClickBuildAndSendRequestHelp(obj, build))
            return;
        if (IsOpenLayout)
            ChangeState(obj, DragState.CanMove, plot.BT);
        else
            BinBtn(obj, MenuOf(plot.Build), plot.Build);
        LastCtrlObj = obj;
    }

    static RingType MenuOf(Build? build) =>
        build is null ? RingType.DecorationMenu : build.UpReMainTime != 0 ? RingType.UpgradingMenu : RingType.IdleMenu;

    /// <summary>Opens buttons on an object. The bubbles about help come unasked, and leave an open menu alone; all others close it.</summary>
    public void BinBtn(Node Obj, RingType type_, Build? build = null)
    {
        if (type_ is not (RingType.Help or RingType.AskForHelp or RingType.AskForCureHelp))
            CloseMenu();
        switch (type_)
        {
            case RingType.Placing:
                var pair = AddRing(Obj, "CreatBtn");
                pair.Need<Button>("YesBtn").Clicked += () => OnYesBtn(Obj, PlotOf(Obj).BT);
                pair.Need<Button>("NoBtn").Clicked += OnNoBtn;
                break;
            case RingType.AskForHelp or RingType.AskForCureHelp:
                AddHelpBtn(Obj, RequestHelpBtn, () => OnClickBuildAndSendRequestHelp(Obj, build!));
                break;
            case RingType.Help:
                AddHelpBtn(Obj, "HelpBtn", () => SendUnionHelp(Obj));
                break;
            default:
                OpenMenu(Obj);
                break;
        }
    }

    void AddHelpBtn(Node obj, string template, Action action)
    {
        if (obj.Find(template) is not null)
            return;
        var button = AddRing(obj, template);
        button.Active = !HasMenu(obj);
        button.Need<Button>("").Clicked += action;
    }

    static Node AddRing(Node obj, string template)
    {
        var ring = AddTemplate(obj, template);
        ring.Position = new(0, 0.55f * obj.Need("Img").Height);
        return ring;
    }

    static Node AddTemplate(Node parent, string template)
    {
        var made = Skins.Create(Templates + template, parent) ?? throw new MissingPartException(Templates + template);
        made.Name = template;
        return made;
    }

    // ---- the menu of a building or decoration ----

    bool HasMenu(Node obj) => obj == LastCtrlObj && Di.Find("MenuBtn") is not null;

    /// <summary>The menu follows its building: with another level, or when an upgrade has begun or ended, its buttons are others.</summary>
    void RenewMenu(Build build, bool UpLv)
    {
        if (LastCtrlObj is not { } obj || !HasMenu(obj) || PlotOf(obj).Build != build)
            return;
        var menu = Di.Need("MenuBtn");
        if (!UpLv && menu.Find("AddSpeedBtn") is null == (build.UpReMainTime == 0))
            return;
        var place = menu.Position;
        CloseMenu();
        OpenMenu(obj, place);
    }

    /// <param name="place">Where it was, if it is renewed: neither it nor the city moves then, wherever the player has panned meanwhile.</param>
    void OpenMenu(Node obj, Vector2? place = null)
    {
        var plot = PlotOf(obj);
        var menu = AddRing(obj, "MenuBtn");
        menu.Need<Text>("Name").Content = plot.Build is { } named ? $"{plot.name} {{等级}}{named.BulidLv}" : plot.name;
        SetOneBtn(obj, false);

        int count = menu.Children.Count;
        if (plot.Build is { } build)
            AddBuildingBtns(obj, menu, build);
        else
            AddDecorationBtns(menu, plot);
        var buttons = menu.Children.Skip(count).ToList();
        for (int i = 0; i < buttons.Count; i++)
            buttons[i].Position = Places[buttons.Count][i];
        menu.MoveTo(Di, keepPlace: true);       // above all buildings
        if (place is { } known)
            menu.Position = known;
        else
            KeepInSight(menu);
        MarkFoot(menu, obj, plot);
    }

    static void MarkFoot(Node menu, Node obj, MapBulid plot)
    {
        const float around = 1.12f;
        var ground = MeshInfo.Instance;
        var (left, right) = (ground.Way(new(-plot.x, 0)), ground.Way(new(0, plot.y)));
        RingMark.Put(menu, obj, (left + right) / 2, new Vector2(right.X - left.X, left.Y + right.Y) * around);
    }

    /// <summary>At the edge of the screen a menu moves inwards, from under the counters and buttons of the main screen.</summary>
    void KeepInSight(Node menu)
    {
        var view = Di.Parent!;
        var (min, max) = view.Box;
        Vector2 low = menu.To(view, new(-140, 30)), high = menu.To(view, new(140, 175));
        var shift = Vector2.Max(Vector2.Zero, min + new Vector2(8, 96) - low) + Vector2.Min(Vector2.Zero, max - new Vector2(96, 104) - high);
        menu.Position += shift / Di.Scale;
        MakeRoomBesideTasks((low + shift).X, (high + shift).Y);
    }

    /// <summary>A menu that opens beneath the list of tasks takes the city with it.</summary>
    void MakeRoomBesideTasks(float left, float top)
    {
        const float air = 8;
        if (MainPanel.instance?.ShownTasks is not { } tasks || NewGuidanceManager.Running)
            return;
        var view = Di.Parent!;
        float covered = tasks.To(view, tasks.Box.Max).X + air - left;
        if (covered > 0 && top > tasks.To(view, tasks.Box.Min).Y)
            MapCamera.SlideBy(Di, view, new(covered, 0));
    }

    void AddBuildingBtns(Node obj, Node menu, Build build)
    {
        bool upgrading = build.UpReMainTime != 0, works = HideUpBtnInFunList.Contains(build.BulidType);
        bool busy = works && Above(obj, WorkBadge) is not null;

        AddMenuBtn(menu, "InfoBtn", Opens<CityInfoPanel>(build));
        if (upgrading)
            AddMenuBtn(menu, "AddSpeedBtn", Opens<CityUpLvPanel>(build));
        else if (build.BulidLv < Limits.HighestBuildingLevel && !busy)
            AddMenuBtn(menu, "UpLvBtn", Opens<CityUpLvPanel>(build));

        if (build.BulidLv < 1 || works && upgrading)
            return;
        AddFunctionBtn(menu, build.BulidType);
        if (build.BulidType == BuildTypeEnum.ShangDian)
            AddFunctionBtn(menu, "FunctionBtn1", "20_", "{友情点}", Opens<FriendShopPanel>());
    }

    void AddDecorationBtns(Node menu, MapBulid plot)
    {
        if (Facilities.ContainsKey((BuildTypeEnum)plot.BT))
        {
            AddFunctionBtn(menu, (BuildTypeEnum)plot.BT);
            return;
        }
        AddMenuBtn(menu, "CallBackBtn", () => AskToMoveDecoration(plot.BT, plot.Cell, default));
        AddMenuBtn(menu, "CallAllBackBtn", () => GameMgr.Ask("CSLogic_AKeyPackUpDecBuild", plot.BT));
    }

    void AddFunctionBtn(Node menu, BuildTypeEnum type)
    {
        if (Facilities.TryGetValue(type, out var facility))
            AddFunctionBtn(menu, "FunctionBtn", $"{(int)type}", facility.Words, () => OpenPanel(type));
    }

    void AddFunctionBtn(Node menu, string name, string icon, string words, Action action)
    {
        var button = AddMenuBtn(menu, "FunctionBtn", action);
        button.Name = name;
        button.Need<Image>("Icon").Sprite = "CityPanel/BuildImg/BuildIcon/" + icon;
        button.Need<Text>("Text").Content = words;
    }

    Node AddMenuBtn(Node menu, string template, Action action)
    {
        var button = AddTemplate(menu, template);
        button.Need<Button>("").Clicked += () =>
        {
            action();
            CloseMenu();
        };
        return button;
    }

    /// <summary>Also settles what was being moved, unless it is being placed or the player still holds it: a push may close the menu.</summary>
    public void CloseMenu()
    {
        if (Di.Find("MenuBtn") is { } menu)
            menu.Destroy();
        if (LastCtrlObj == null || HaveCreatBuild || LastCtrlObj!.Need<Drag_Map>("").IsHeld)
            return;
        Settle();
        SetOneBtn(LastCtrlObj!, true);
    }

    /// <summary>Shows or hides the bubbles above one object.</summary>
    public void SetOneBtn(Node Obj, bool val)
    {
        foreach (string name in Bubbles)
            if (Obj.Find(name) is { } bubble)
                bubble.Active = val;
    }

    /// <summary>The main screen's button.</summary>
    public void BulidBtnOnClick()
    {
        if (MainPanel.instance is { } main)
            main.LayoutBtn.On = false;
        PanelMgr.instance.OpenPanel<CityBuildPanel>("", 1);
    }
}
