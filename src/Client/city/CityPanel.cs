namespace Marrowgate.Client;

/// <summary>
/// The player's city: a map that is dragged and zoomed, with everything that stands on it. What belongs to one theme lies
/// in a file of its own.
/// </summary>
public sealed partial class CityPanel : PanelBase<CityPanel>
{
    /// <summary>The map. Its scale is the zoom.</summary>
    public Node Di = null!;
    /// <summary>The object that was touched last: its buttons are open, it is being moved, or it is being placed.</summary>
    public Node? LastCtrlObj;

    CityView view = null!;

    public override void OnShowing()
    {
        Di = skin.Need("Mask/di");
        Di.Need<Button>("").Only(CloseMenu);
        view = new(Di, MeshInfo.Instance) { Tapped = OnTap };
        UntilClosed(MeshInfo.Instance.MapBulidList.Clear);
        KeepPictures();
        DrawLine();
        IsShowMesh(false);
        WallSkinChange();
        MainPanel.instance?.BulidChange();
        ShowCanBuild();

        Watch("MainCityFacade_Event", _ => ShowMainCitySkin());
        Watch("CityWallFacade_Event", _ => WallSkinChange());
        Listen("SCLogic_GetAllBuildUpTimeBack", GetAllBuildUpTimeBack);
        Listen("SCLogic_CityCountDownInfo", CityCountDownInfoBack);
        Listen("SCLogic_NewUnionHelpNeed", NewUnionHelpNeed);
        Listen("SCLogic_CreateNewBuildBack", CreateNewBuildBack);
        Listen("SCLogic_LayoutBuildBack", LayoutBuildBack);
        Listen("SCLogic_HightLightTip", OnHightLightTip);
        Listen("SCLogic_CanHelpCure", OnCanHelpCure);
        GameMgr.Ask("CSLogic_GetAllBuildUpTime");
        Run(NetMgr.srvConn.Expect(() => hasStartedDrawing));
        Di.Scale = new(Settings.Get("citySize", Di.Scale.X));
        skin.Need<MapZoom>("").Slider = MainPanel.instance?.SizeSlider;
    }

    public override void OnClosed() => MainPanel.instance?.BulidChange();

    /// <summary>The red dot on the main screen's build button: another building may be built.</summary>
    public static void ShowCanBuild()
    {
        if (MainPanel.instance is { } main)
            main.BulidBtn.Need("RedTip").Active = Function.Instance.HasNewBuildNeed();
    }

    // ---- the grid on the ground ----

    public void DrawLine() => Di.Need("Mesh").Add<LineImage_>().lines = MeshInfo.Instance.DrawMesh();
    public void IsShowMesh(bool val) => Di.Need("Mesh").Active = val;
}
