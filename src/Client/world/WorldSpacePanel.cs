/*
 * Sets up the world map and connects it with the server. OnShowing finds the nodes through
 * CompentInit, adds the listeners and then sends the requests; the answers arrive later in the
 * OnRecive methods, which update the shared fields and redraw. OnReciveWorldInfoBack handles the
 * main answer, with the player's city, traders and sieges. The fields marked null! are unusable
 * until the Init methods have run, so CompentInit must stay first.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The map of the world, with its panes. This part is the frame around the map, and what is asked on opening.</summary>
public sealed partial class WorldSpacePanel : PanelBase<WorldSpacePanel>, IChatPanel
{
    public static WorldSpacePanel? Instance => instance;
    /// <summary>The member whose transport pane opens with the map; 0 for none.</summary>
    public static ulong OpenTransUserId { get; set; }

    public Node? TanSuoBtn, JingJiChangBtn, GrupRuinsBtn, ChanllegeBtn, MailBtn;
    /// <summary>Gold flies to it while the map is open.</summary>
    public Node? GoldIcon;
    public Scroll MapScroll = null!;
    /// <summary>Its layers all count in map positions.</summary>
    public Node MapContent = null!;
    Node LeftBottom = null!;
    Text GoldNumText = null!, RuinNumText = null!;
    /// <summary>The sign of the player's union.</summary>
    int myUnionIcon;

    /// <summary>
    /// The chat nodes are found through LeftBottom, so BindLeftBottom has to run before
    /// BindChatStrip.
    /// </summary>
    public Node chatClone => chatParent.Need("Text");
    public Node chatParent => LeftBottom.Need("ChatTran/ChatList/Content");
    public Node chatRedTip => LeftBottom.Need("ChatTran/ChatBtn/Tips");

    /// <summary>Seconds between two questions about the same thing.</summary>
    const float Pause = 5;

    static Player Me => Player.Instance;
    static WorldMapLandFace? LandFace(int id) => Data.Instance.Tables.LandFace(id);

    public override void OnShowing()
    {
        CompentInit(skin);
        LookHome();
        CityPanel.instance?.ClosePanel();
        NewFieldBuildPanel.instance?.ClosePanel();
        BindLeftBottom();
        BindChatStrip(this);
        UpdateGoldNum();
        // The listeners are added before the requests below, so that no answer can arrive without
        // a handler.
        AddNetListener();
        ApplyFilters();
        // With a member's transport to open, the friends' cities are needed even though their
        // filter is off.
        if (OpenTransUserId != 0 && !isFriendCityToggle)
            RequestFriendCityInfo();
        RequestWorldInfo();
        FollowTerritory();
        RequestTranserInfo();
        Run(TraderMoveItor());
        Run(ActionShut());
        GameMgr.Instance.InitFunctionBtn(true);
    }

    /// <summary>
    /// The id is static and outlives the panel; left in place, it would open the same member's pane
    /// the next time.
    /// </summary>
    public override void OnClosing() => OpenTransUserId = 0;

    public void ClosePanle() => ClosePanel();

    void CompentInit(Node skinTrans)
    {
        MapInit(skinTrans);
        TradePLInit(skinTrans);
        FriendCityPLInit(skinTrans);
        CityInfoPLInit(skinTrans);
        CheckPointPLInit(skinTrans);
        CityFightJoinPLInit(skinTrans);
        TraderEventMsgPLInit(skinTrans);
        MyTransHoresInfoPLInit(skinTrans);
        SetTaxValiPLInIt(skinTrans);
        PanesInit(skinTrans);
    }

    void MapInit(Node skinTrans)
    {
        MapScroll = skinTrans.Need<Scroll>("MapScroll");
        MapContent = MapScroll.Content;
        var counters = skinTrans.Need("LeftTop/GoldBg");
        (GoldNumText, RuinNumText, GoldIcon) = (counters.Need<Text>("GoldNumText"), counters.Need<Text>("RuinNumText"), counters.Need("GoldIcon"));
        JingJiChangBtn = Bind(skinTrans, "RightBottom/JingJiChangBtn", Opens<JJCPanel>());
        GrupRuinsBtn = Bind(skinTrans, "RightBottom/GrupRuinsBtn", Opens<FBTeamPanel>(RoomRules.FirstRuin));
        TanSuoBtn = Bind(skinTrans, "RightBottom/TanSuoBtn", Opens<ExpeditionPanel>());
        ChanllegeBtn = Bind(skinTrans, "RightBottom/ChanllegeBtn", Opens<ChallengeFLPanel>());
        BindZoom(skinTrans.Need<Slider>("LeftBottom/Zoom/SizeSlider"));
        ItemsInit();
        InitToggle();
    }

    void BindZoom(Slider slider)
    {
        const string setting = "worldSize";
        var zoom = MapScroll.Node.Need<MapZoom>("");
        // The skin's own slider value is the default when nothing is saved. The Changed handler is
        // added last, so restoring the size does not write it back to the settings.
        slider.Value = Settings.Get(setting, slider.Value);
        zoom.Slider = slider;
        zoom.JumpTo(slider.Value);
        slider.Changed += size =>
        {
            MapContent.Scale = new(size);
            Settings.Set(setting, size);
        };
    }

    void BindLeftBottom()
    {
        LeftBottom = skin.Need("LeftBottom");
        MailBtn = Bind(LeftBottom, "MailBtn", OpenMail);
        // The red tip is copied from the main panel as it stands now; without a main panel it is
        // off.
        MailBtn.Need("RedTip").Active = MainPanel.instance?.MailBtn.Need("RedTip").Active == true;
        Bind(LeftBottom, "CityBtn", () => MainPanel.instance?.OnClickCityFieldBtn());
    }

    void OpenMail()
    {
        MailBtn!.Need("RedTip").Active = false;
        PanelMgr.instance.OpenPanel<MailPanel>();
    }

    /// <summary>
    /// Adds a handler without removing earlier ones, so binding the same button twice runs both
    /// clicks. The node is returned for callers that keep it.
    /// </summary>
    static Node Bind(Node parent, string path, Action click)
    {
        var button = parent.Need<Button>(path);
        button.Clicked += click;
        return button.Node;
    }

    public void UpdateGoldNum()
    {
        GoldNumText.Content = $"{Me.Gold:N0}";
        RuinNumText.Content = $"{Me.CountOf(RoomRules.Ticket):N0}";
        // The trade pane shows the gold too, with the change to come, so it has to follow.
        if (TradePL.Active)
            UpdateTradeGoldsAndWeight();
    }

    // ---- the server ----

    void AddNetListener()
    {
        Listen("SCLogic_GetWorldInfoBack", OnReciveWorldInfoBack);
        Listen("SCLogic_UnionMebWorldInfo", OnReciveUnionMebWorldInfo);
        Listen("SCLogic_GetSysCityInfoBack", OnReciveSysCityInfoBack);
        Listen("SCLogic_CFJoinInfosBack", OnReciveCityFightJoinInfos);
        Listen("SCLogic_TaxValueInfo", OnReciveMaxMinTax);
        Listen("SCLogic_SetTaxValue", OnReciveSetTaxBack);
        Listen("SCLogic_UnionTradeTeamInfo", OnReciveUnionTradeTeamInfo);
        Listen("SCLogic_UpdateTradeTeam", OnReciveUpdateTradeTeam);
        Listen("SCLogic_StartTradeBack", OnReciveTradeInfoBack);
        Listen("SCLogic_GetTradingPostInfo", OnReciveTradingPostInfo);
    }

    static void RequestWorldInfo() => GameMgr.Ask("CSLogic_GetWorldInfo");
    static void RequestWorldMove(int tradeNum, int otherCityId) => GameMgr.Ask("CSLogic_WorldMove", tradeNum, otherCityId);

    /// <summary>
    /// The values must be read in the order in which they were written: cell, union sign, traders,
    /// news, sieges. A read that is moved or left out shifts all that follow. The redrawing comes
    /// after the last read, when every field is up to date.
    /// </summary>
    void OnReciveWorldInfoBack(ProtocolBytes protocol)
    {
        SetMyCity(protocol.GetCell());
        myUnionIcon = protocol.GetInt();
        ReadMyTraders(protocol);
        // The union drops duplicates: 3, 5 kept and 5, 8 received make 3, 5, 8. The list of sieges
        // below is replaced instead, so ended ones disappear.
        TipsCityNumsList = [.. TipsCityNumsList.Union(protocol.GetIds())];      // news last until the player has looked
        OnFightCityNums = protocol.GetIds();
        UpdateFightTips();
        FollowSiege();
        UpdateTips();
        UpdateTraders(true, false);
        FollowTraders();
        LTIconCheck();
        OpenAskedTransport();
    }

    /// <summary>Brings a map position into the middle of the screen, as far as the map reaches.</summary>
    public void LookAt(Vector2 mapPos)
    {
        // The content moves against the position, scaled by the zoom: (400, 300) at scale 2 puts
        // it at (-800, -600). Near an edge that goes too far, so the offset is then held between
        // zero and Room.
        MapContent.Position = -mapPos * MapContent.Scale;
        MapScroll.Offset = Vector2.Clamp(MapScroll.Offset, Vector2.Zero, MapScroll.Room);
    }
}
