namespace Marrowgate.Client;

// What lies beneath: the city, the field, or the city while it is being rearranged.
public sealed partial class MainPanel
{
    /// <summary>The zoom of city and field.</summary>
    public Slider SizeSlider = null!, FieldSize = null!;
    Node CitySizeTran = null!, FieldSizeTran = null!;

    void FindGround()
    {
        (CitySizeTran, FieldSizeTran) = (ResourceTran.Need("CitySizeTran"), ResourceTran.Need("FieldSizeTran"));
        SizeSlider = BindZoom(CitySizeTran, "citySize", () => CityPanel.instance?.Di);
        FieldSize = BindZoom(FieldSizeTran, "fieldSize", () => NewFieldBuildPanel.instance?.skin.Need("MapScroll/Mask/Content"));
        LayoutBtn = ResourceTran.Need<Toggle>("LayoutBtn");
        LayoutBtn.Changed += on =>
        {
            CityPanel.instance?.OnLayoutBtn(on);
            SetIsLayOutModel(on);
        };
    }

    static Slider BindZoom(Node part, string setting, Func<Node?> map)
    {
        var slider = part.Need<Slider>("SizeSlider");
        slider.Value = Settings.Get(setting, slider.Value);
        slider.Changed += zoom =>
        {
            if (map() is not { } open)
                return;
            open.Scale = new(zoom);
            Settings.Set(setting, zoom);
        };
        return slider;
    }

    /// <summary>City or field lies beneath it now.</summary>
    public void BulidChange()
    {
        if (NewGuidanceManager.Running)
            NewGuidanceManager.instance!.StopCityBtn();
        bool city = CityPanel.instance is not null;
        LayoutBtn.On = false;       // before the others: this shows all buttons again
        Show(city, BulidBtn, LayoutBtn.Node, CitySizeTran);
        FieldSizeTran.Active = !city;
        ShowOpened(city, BuildListInfo, OpensAt.WorkList);
        ShowOpened(city, VipBtn, OpensAt.Vip);
        CityBtn.Node.Need<Image>("").Sprite = city ? "CityPanel/2" : "CityPanel/1";
        CityBtn.Node.Need<Text>("Text").Content = city ? "{野外}" : "{城市}";
        BulidBtn.Parent!.Size = new(city ? 568 : 480, 77);
    }

    /// <summary>What opens at a level stays hidden below it.</summary>
    static void ShowOpened(bool shown, Node part, int level)
    {
        if (!shown || Player.Instance.PlayerLv() >= level)
            part.Active = shown;
    }

    /// <summary>
    /// Whether a jump may lead away from here. Battles and rooms are only left by their own way out: the server would hear of no other,
    /// and while the troops fought on nothing would lead back to them. The player is told.
    /// </summary>
    public static bool MayLeave()
    {
        string? hold = BattleMap.IsAnyOpen ? "{请先离开战场}" : RoomInfoPanel.instance is not null ? "{请先离开房间}" : null;
        if (hold is not null)
            GameMgr.Instance.XFTip(hold);
        return hold is null;
    }

    /// <summary>From the city to the field and back; from other maps back to the city.</summary>
    public void OnClickCityFieldBtn()
    {
        if (LeaveBattle() || !MayLeave())
            return;
        ChatPanel.instance?.ClosePanel();
        if (CityPanel.instance is not null)
            GoToField();
        else
            ShowCity();
    }

    void ShowCity()
    {
        CityBtn.Interactable = false;       // until the city stands
        PanelMgr.instance.OpenPanel<CityPanel>();
        NewFieldBuildPanel.instance?.ClosePanel();
        WorldSpacePanel.Instance?.ClosePanle();
        BulidChange();
    }

    /// <summary>A battle has ended unasked: what the player has open stays above the city.</summary>
    public void ComeBackToCity()
    {
        if (CityPanel.instance is null)
            ShowCity();
        PanelMgr.instance.LowerGround();
    }

    /// <summary>Every way to the field map. Null when it didn't open: the city then stays beneath.</summary>
    public NewFieldBuildPanel? GoToField()
    {
        if (!MayLeave())
            return null;
        bool isThere = NewFieldBuildPanel.instance is not null;
        PanelMgr.instance.OpenPanel<NewFieldBuildPanel>();
        if (NewFieldBuildPanel.instance is not { } field)
            return null;
        CityBtn.Interactable = true;        // the city may be left before it stands
        CityPanel.instance?.ClosePanel();
        if (!isThere)
            CloseCovered();
        BulidChange();
        return field;
    }

    /// <summary>Whether the player was on a battle map, which must be left first.</summary>
    static bool LeaveBattle()
    {
        if (TeamFightPanel.instance is not null)
        {
            GameMgr.Ask("CSLogic_FightingLeaveTeam");
            return true;
        }
        if (PFightPanel.instance is not { } battle)
            return false;
        GameMgr.Ask("CSLogic_PFClosed", battle.PMapNum);
        battle.ClosePanel();
        return true;
    }

    /// <summary>The city is being rearranged: what stands over it would be in the way.</summary>
    public void SetIsLayOutModel(bool isLayOut)
    {
        Show(!isLayOut, TaskTrans, skin.Need("ChatTran"), skin.Need("BtnTran"), skin.Need("RightTop"), MailBtn, CityBtn.Node, UseTeamListTran);
        ShowOpened(!isLayOut, WorldBtn, OpensAt.World);
        ShowOpened(!isLayOut, VipBtn, OpensAt.Vip);
        ShowOpened(!isLayOut, BuildListInfo, OpensAt.WorkList);
    }

    public void OpenLayout(bool IsOpen) =>
        Show(!IsOpen, TaskTrans, skin.Need("ChatTran"), skin.Need("BtnTran"), MailBtn, CityBtn.Node, UseTeamListTran);
}
