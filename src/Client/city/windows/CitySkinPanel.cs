/*
 * Lists the skins, shows the chosen one and sends requests to buy or wear it. OnShowing only hooks
 * things up and asks the server; the lists stay unfilled until GetCitySkinInfoBreak has the owned
 * ids. A tap leads through OnClickObj, which sets NowSelectSkin, the highlight and the details,
 * and ends in ShowStates. Buying and wearing change nothing here until the answer comes, which
 * updates the owned list or the player's facade and then calls ShowStates again.
 */
namespace Marrowgate.Client;

/// <summary>Looks of the city hall and of the wall: what they give, buying and wearing them.</summary>
public sealed class CitySkinPanel : PanelBase<CitySkinPanel>
{
    const int HallPage = 1, WallPage = 2, None = -1;
    const string Green = "<color=#008D07FF>";

    public enum SkinState { Worn, ForSale, Owned }

    /// <summary>What the player owns, as the server has said.</summary>
    readonly List<int> CitySkinList = [];
    /// <summary>
    /// Rows of both lists by skin id. ShowAllSkin replaces them, so no row should be held on to
    /// across an answer.
    /// </summary>
    readonly Dictionary<int, Node> entries = [];
    int NowSelectSkin = None;
    Node CityList = null!, WallList = null!;
    Button UseBtn = null!, BuyBtn = null!;

    static Player Me => Player.Instance;

    public override void OnShowing()
    {
        (CityList, WallList) = (skin.Need("Right/CityList"), skin.Need("Right/WallList"));
        (UseBtn, BuyBtn) = (skin.Need<Button>("Right/UseBtn"), skin.Need<Button>("Right/BuyBtn"));
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        skin.Need<Button>("CitySkinBtn").Clicked += () => OnPage(HallPage);
        skin.Need<Button>("WallSkinBtn").Clicked += () => OnPage(WallPage);
        skin.Need<Text>("Left/Name/Text").Content = Text.Literal(Me.PlayerName);
        AddBtnSizeEffct(UseBtn);
        UseBtn.Clicked += () => AskForChosen("CSLogic_ChangeCitySkin");
        BuyBtn.Clicked += () => AskForChosen("CSLogic_BuyCitySkin");
        WatchRubies();
        // The three answers are listened for before the question goes out.
        Listen("SCLogic_GetCitySkinInfo", GetCitySkinInfoBreak);
        Listen("SCLogic_ChangeCitySkin", ChangeCitySkinBack);
        Listen("SCLogic_BuyCitySkin", BuyCitySkinBack);
        GameMgr.Ask("CSLogic_GetCitySkinInfo");
    }

    // ---- the two lists ----

    void GetCitySkinInfoBreak(ProtocolBytes proto)
    {
        // The answer is the full list, so the old ids must go or they would be doubled.
        CitySkinList.Clear();
        CitySkinList.AddRange(proto.GetIds());
        ShowAllSkin();
        // The first answer opens the hall page. A later one keeps the player's choice, and must
        // select it again because its row is new.
        if (NowSelectSkin == None)
            OnPage(HallPage);
        else
            OnClickObj(NowSelectSkin);
    }

    public void ShowAllSkin()
    {
        var (halls, walls) = (CityList.Need("Mask/Content"), WallList.Need("Mask/Content"));
        halls.DestroyRows();
        walls.DestroyRows();
        foreach (var info in Data.Instance.CitySkinDic.Values)
        {
            // Every row is made from the hall list's template, and those of walls are moved over
            // afterwards.
            var entry = entries[info.id] = halls.Need("Obj").Row($"{info.id}");
            if (CitySkinInfo.IsWall(info.id))
                entry.MoveTo(walls);
            entry.Need<Image>("Img").Sprite = CityView.MenuPicture(info.icon);
            entry.Need<Text>("Price").Content = $"{info.price:N0}";
            entry.Need<Button>("").Clicked += () => OnClickObj(info.id);
        }
    }

    public void OnPage(int page)
    {
        bool hall = page == HallPage;
        skin.Need("CitySkinBtn/Select").Active = CityList.Active = hall;
        skin.Need("WallSkinBtn/Select").Active = WallList.Active = !hall;
        // Changing the page also chooses the skin that is worn there.
        OnClickObj(hall ? Me.MainCityFacade : Me.CityWallFacade);
    }

    public void OnClickObj(int skinId)
    {
        NowSelectSkin = skinId;
        // An id without a row gives null, which matches no entry and clears the highlight. Details
        // and buttons then stay as they were.
        SetSelectObjHeightLight(entries.GetValueOrDefault(skinId));
        if (entries.ContainsKey(skinId))
            ShowSkinInfo(Data.Instance.CitySkinDic[skinId]);
        ShowStates();
    }

    public void SetSelectObjHeightLight(Node? chosen)
    {
        foreach (var entry in entries.Values)
            entry.Need("Select").Active = ReferenceEquals(entry, chosen);
    }

    // ---- the chosen one ----

    public void ShowSkinInfo(CitySkinInfo info)
    {
        var bonuses = skin.Need("Right/Attribute/List/Mask/Content");
        bonuses.DestroyRows();
        var lines = info.list_BuffStr.FindAll(line => line != "");      // an empty cell of the table is read as one empty text
        foreach (string bonus in lines)
            bonuses.Need("Text").Row().Need<Text>("").Content = WithGreenAmount(bonus);
        skin.Need("Right/Attribute/None").Active = lines.Count == 0;
        skin.Need<Text>("Right/Name").Content = info.name;
        skin.Need<Text>("Left/Story").Content = info.des;
        skin.Need<Image>("Left/Img").Sprite = CityView.MenuPicture(info.icon);
        BuyBtn.Node.Need<Text>("Val").Content = $"{info.price:N0}";
    }

    static string WithGreenAmount(string bonus)
    {
        // Attack +5% splits into a caption and 5%, and the sign is put back inside the green part.
        // A text with neither sign stays in one piece and is returned unchanged.
        char sign = bonus.Contains('-') ? '-' : '+';
        return bonus.Split(sign) is [var caption, var amount, ..] ? $"{caption}{Green} {sign}{amount}</color>" : bonus;
    }

    /// <summary>
    /// Worn is tested before owned, so the skin in use need not be in the owned list. Wall ids are
    /// compared with the wall's facade, others with the hall's.
    /// </summary>
    SkinState StateOf(int id) =>
        id == (CitySkinInfo.IsWall(id) ? Me.CityWallFacade : Me.MainCityFacade) ? SkinState.Worn
        : CitySkinList.Contains(id) ? SkinState.Owned : SkinState.ForSale;

    /// <summary>From what is known, not from the last answer: the player may have chosen another skin while it was on its way.</summary>
    void ShowStates()
    {
        // The three states exclude each other, so one mark shows on each row.
        foreach (var (id, entry) in entries)
            foreach (var (mark, state) in new[] { ("Worn", SkinState.Worn), ("Owned", SkinState.Owned), ("Price", SkinState.ForSale) })
                entry.Need(mark).Active = StateOf(id) == state;
        if (entries.ContainsKey(NowSelectSkin))
            ShowBtnState(StateOf(NowSelectSkin));
    }

    /// <summary>
    /// For a worn skin the use button stays visible but cannot be pressed.
    /// </summary>
    public void ShowBtnState(SkinState state)
    {
        BuyBtn.Node.Active = state == SkinState.ForSale;
        UseBtn.Node.Active = state != SkinState.ForSale;
        UseBtn.Interactable = state == SkinState.Owned;
        UseBtn.Node.Need<Text>("Text").Content = state == SkinState.Worn ? "{使用中}" : "{使用}";
    }

    // ---- buying and wearing ----

    void AskForChosen(string request)
    {
        if (NowSelectSkin == None)
            GameMgr.Instance.XFTip("{请选择一种皮肤}");
        else
            GameMgr.Ask(request, NowSelectSkin);
    }

    /// <summary>
    /// The facade is stored before ShowStates compares against it. With no city open the new look
    /// is just remembered in the player.
    /// </summary>
    void ChangeCitySkinBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        if (CitySkinInfo.IsWall(id))
        {
            Me.CityWallFacade = id;
            CityPanel.instance?.WallSkinChange();
        }
        else
        {
            Me.MainCityFacade = id;
            CityPanel.instance?.ShowMainCitySkin();
        }
        MusicMgr.Instance.PlayOneShot("building", 1);
        ShowStates();
    }

    /// <summary>
    /// The new skin goes from for sale to owned; wearing it takes a request of its own.
    /// </summary>
    void BuyCitySkinBack(ProtocolBytes proto)
    {
        CitySkinList.Add(proto.GetInt());
        MusicMgr.Instance.PlayOneShot("unlockskill", 1);
        ShowStates();
    }
}
