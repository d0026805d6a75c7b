/*
 * Shows one fellow member in a right-hand pane with two faces: the city's place on the map, or the
 * loading of a transport. OpenFriendInfoPL fills the pane and sets showingPlayerInfo, which the
 * handlers bound in FriendCityPLInit read when they fire. A moved slider leads to ChooseAmount,
 * which limits the amount, keeps it in TransCounts and redraws the totals; RequestBeginTransObj
 * sends what TransCounts then holds. FriendCityPLInit has to run first, since the other methods
 * use the nodes it finds.
 */
namespace Marrowgate.Client;

// The pane of a fellow member: their city, and what is to be sent there.
public sealed partial class WorldSpacePanel
{
    /// <summary>
    /// Ordered by prop id: id 1 stands at 0, id 4 at 3. RowOf looks up by id less one, and
    /// ChooseAmount lists the player's stocks in the same order, so these must change together.
    /// </summary>
    static readonly string[] TransItems = ["FoodItem", "WoodItem", "StoneItem", "IronItem"];

    public Node FriendInfoPL = null!;
    /// <summary>Null while the pane is closed.</summary>
    public WorldMapPlayerInfo? showingPlayerInfo;
    Node CanTrans = null!;
    /// <summary>What is chosen of the four resources.</summary>
    readonly Prop[] TransCounts = [new(1, 0), new(2, 0), new(3, 0), new(4, 0)];

    int TransTotal => TransCounts.Sum(chosen => chosen.PropCount);
    static Build? Depot => Me.BuildList.Find(building => building.BulidType == BuildTypeEnum.ShangZhan);

    /// <summary>What the player's depot loads at once, and the share that is lost on the way.</summary>
    static (int Capacity, float Tax) DepotTerms()
    {
        const float usualTax = 0.35f;
        var level = Depot is { } depot ? Data.Instance.BuildInfoDic.Find(row => row.Type == (int)BuildTypeEnum.ShangZhan && row.Lv == depot.BulidLv) : null;
        // Matches only a list of exactly eight entries with an int in second place, which is the
        // capacity; the sixth is the tax. Anything else gives capacity 0, so that no slider can
        // load anything.
        return NumberParse.ToNumberList(level?.effect) is [_, int capacity, _, _, _, var tax, _, _] ? (capacity, Convert.ToSingle(tax)) : (0, usualTax);
    }

    void FriendCityPLInit(Node skinTrans)
    {
        FriendInfoPL = skinTrans.Need("FriendInfoPL");
        CanTrans = FriendInfoPL.Need("CanTrans");
        BindMember("BuildInfoBtn", member => GameMgr.Instance.RequestOtherPlayerCityInfo(member.userId));
        BindMember("CityDetail/Msg/NameLineItem/PlayerInfoBtn", member => GameMgr.Instance.GetOtherPlayerInfo(member.userId));
        BindMember("TitleTranBtn", member => OpenFriendInfoPL(member, false));
        BindMember("PosBtn", member => OpenFriendInfoPL(member, true));
        Bind(CanTrans, "TransBtn", RequestBeginTransObj);
        foreach (var chosen in TransCounts)
            SliderOf(chosen).Changed += share => ChooseAmount(chosen, share);

        // The member is looked up at the click, not at binding, so one binding serves whoever is
        // shown. A click while the pane slides out does nothing, as the field is null by then.
        void BindMember(string button, Action<WorldMapPlayerInfo> click) => Bind(FriendInfoPL, button, () =>
        {
            if (showingPlayerInfo is not null)
                click(showingPlayerInfo);
        });
    }

    /// <summary>
    /// With isMap it shows where the city lies, without it the loading of a transport. Nothing
    /// opens for the player's own city, nor before MyInfo is known, because the travel time is
    /// counted from there.
    /// </summary>
    public void OpenFriendInfoPL(WorldMapPlayerInfo playerInfo, bool isMap)
    {
        if (MyInfo is null || playerInfo.userId == Me.UserId)
            return;
        OnOpenRightPL(FriendInfoPL);
        showingPlayerInfo = playerInfo;
        RankNames(playerInfo);
        (CanTrans.Active, FriendInfoPL.Need<Button>("PosBtn").Interactable) = (!isMap, !isMap);
        FriendInfoPL.Need("WorldPos").Active = FriendInfoPL.Need("BuildInfoBtn").Active = isMap;
        ShowMember(playerInfo);
        ShowMembersBeside(playerInfo);
        // Reads CanTrans.Active to tell which face is showing, so it has to come after the switch
        // above.
        ShowTitleTranBtn(playerInfo);
        var seconds = TransportInfo.SecondsBetween(Data.Instance.Tables, MyInfo.p.Index, playerInfo.p.Index);
        CanTrans.Need<Text>("TransBtn/TransTimeTick").Content = Function.Instance.GetTimeTick(seconds);
        // Clears what was chosen for the member before. This needs showingPlayerInfo to be set
        // already, since ChooseAmount returns at once without it.
        foreach (var chosen in TransCounts)
            ChooseAmount(chosen, 0);
    }

    void ShowMember(WorldMapPlayerInfo member)
    {
        var (facts, name) = (FriendInfoPL.Need("CityDetail/Msg"), Text.Literal(member.PlayerName));
        var look = Data.Instance.CitySkinDic.GetValueOrDefault(member.MainCityFacade);
        FriendInfoPL.Need<Image>("CityDetail/PlayerCityImg").Sprite = look is null ? CityView.MenuPicture((int)BuildTypeEnum.ShiZhengTing) : "CityPanel/BuildImg/Layout/" + look.icon;
        FriendInfoPL.Need<Text>("Head/PlayerCityNameText").Content = name + "{的城市}";
        facts.Need<Text>("NameLineItem/FriendNameText").Content = name;
        // The player's own union serves here, as the members shown belong to it.
        facts.Need<Text>("UnionLineItem/UnionNameText").Content = LordView.Union(Me.UnionName);
        facts.Need<Text>("RegionLineItem/RegionNameText").Content = Function.Instance.SelectName(member.RegionId);
        var map = FriendInfoPL.Need<Image>("WorldPos/SmallMapImg");
        // The call also cuts the map picture to fit. Near the world's edge the cut stops and the
        // pin leaves the middle: in an image 200 wide, a city 30 from the left edge gets its pin
        // at 30 - 100 = -70.
        map.Node.Need("Pin").Position = GetClampTextur2d(member.p.MapPos, map);
    }

    /// <summary>Where cities stand close together, one tap means several.</summary>
    void ShowMembersBeside(WorldMapPlayerInfo shown)
    {
        var heads = FriendInfoPL.Need("MutileUsers/UsersList/Mask/UserContent");
        heads.DestroyRows();
        // With a single city under the choose box there is nobody to switch to, so the row of
        // heads stays hidden.
        FriendInfoPL.Need("MutileUsers").Active = choosedPlayers.Count > 1;
        foreach (var member in choosedPlayers)
        {
            var head = heads.Need("UserItem").Row();
            Bind(head, "HeadImg", () => OpenFriendInfoPL(member, true)).Need<Image>("").Sprite = LordView.Face(member.HeadNum);
            head.Need<Image>("Border").Sprite = LordView.Frame(member.HeadBorder);
            head.Need("CheckImg").Active = member.userId == shown.userId;
        }
    }

    void ShowTitleTranBtn(WorldMapPlayerInfo member)
    {
        // The button shows only if no entry of transerInfos is still under way (an empty list
        // passes), the player has a depot and the member accepts goods. It can't be pressed while
        // the loading face is already open.
        var button = FriendInfoPL.Need<Button>("TitleTranBtn");
        (button.Node.Active, button.Interactable) = (transerInfos.TrueForAll(transer => transer.IsOver) && Depot is not null && member.AcceptCount > 0, !CanTrans.Active);
    }

    void CloseFriendInfoPL()
    {
        showingPlayerInfo = null;
        SlideOut(FriendInfoPL);
    }

    // ---- loading a transport ----

    Node RowOf(Prop chosen) => CanTrans.Need("TransSource/TransSourceContent/" + TransItems[chosen.PropId - 1]);
    Slider SliderOf(Prop chosen) => RowOf(chosen).Need<Slider>("TransSlider");
    int GetOtherTransSourceCount(int propId) => TransCounts.Where(chosen => chosen.PropId != propId).Sum(chosen => chosen.PropCount);

    /// <summary>
    /// Example: capacity 5,000 and a member who accepts 8,000 and has had 6,000 leave room for
    /// 2,000. With 10,000 wood in stock, a share of 0.75 asks for 1,500; if 1,000 food is chosen
    /// already, the wood is cut to 1,000 and the knob goes back to 1,000 of 2,000.
    /// </summary>
    void ChooseAmount(Prop chosen, float share)
    {
        if (showingPlayerInfo is not { } member)
            return;
        var (capacity, tax) = DepotTerms();
        // Never below 0, even if the member has already had more than the limit.
        var room = Math.Max(0, Math.Min(capacity, member.AcceptCount - member.TransedCount));
        // The smaller number is taken before the cast, so a stock too large for an int is cut down
        // to the room first.
        var most = (int)Math.Min(room, new[] { Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount }[chosen.PropId - 1]);
        // Multiplied as double because float can't hold every whole number above 16,777,216. The
        // outer Max covers the case where the other three already exceed the room, as may happen
        // while an earlier choice is being cleared.
        var amount = Math.Max(0, Math.Min((int)Math.Round((double)most * share), room - GetOtherTransSourceCount(chosen.PropId)));
        // The knob stops where the wagon is full.
        (chosen.PropCount, SliderOf(chosen).Value) = (amount, Function.Share(amount, most));
        RowOf(chosen).Need<Text>("TransMsg/TransNumText").Content = $"{{运输量}}: {amount:N0}";
        RowOf(chosen).Need<Text>("TransMsg/TransGetNumText").Content = $"{{实际获得}}: {TransportInfo.AfterTax(amount, tax):N0}";
        UpdateTransInfo(member);
    }

    void UpdateTransInfo(WorldMapPlayerInfo playerInfo)
    {
        var (capacity, tax) = DepotTerms();
        // Counts the load as if it had arrived, before tax: 6,000 received and 1,000 chosen show
        // as 7,000.
        var (info, received) = (CanTrans.Need("TransInfo"), playerInfo.AcceptCount == 0 ? 0 : playerInfo.TransedCount + TransTotal);
        info.Need<Text>("TransTaxesText").Content = $"{{税率}}: {tax:0%}";
        info.Need<Image>("TransWeightProgress/WeightHandle").Fill = Function.Share(TransTotal, capacity);
        info.Need<Text>("TransWeightProgress/TransWeightText").Content = $"{TransTotal:N0} / {capacity:N0}";
        info.Need<Image>("ReciveWeightProgress/ReciveWeightHandle").Fill = Function.Share(received, playerInfo.AcceptCount);
        info.Need<Text>("ReciveWeightProgress/ReciveWeightText").Content = $"{received:N0} / {playerInfo.AcceptCount:N0}";
        CanTrans.Need<Button>("TransBtn").Interactable = TransTotal > 0;
    }

    void RequestBeginTransObj()
    {
        if (showingPlayerInfo is null)
        {
            GameMgr.Instance.XFTip("{操作频繁,稍后再试}");
            return;
        }
        var request = GameMgr.Request("CSLogic_StartTransport");
        request.AddULong(showingPlayerInfo.userId);
        request.AddInt(1);
        // Resources left at 0 are not sent. The amounts are those before tax; the tax here only
        // serves the display.
        request.AddProps([.. TransCounts.Where(chosen => chosen.PropCount != 0)]);
        NetMgr.srvConn.Send(request);
    }
}
