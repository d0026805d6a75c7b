/*
 * Keeps the player's transports, draws them on the map and shows one journey in a pane.
 * OnReciveTradingPostInfo merges the server's list into transerInfos, has UpdateMyTranser redraw
 * the map, then refreshes, closes or opens the pane to match. OpenMyTransHoresInfoPL fills the
 * pane and starts a tick that moves the marker. Cancelling only sends a request; the view changes
 * when the next list arrives.
 */
namespace Marrowgate.Client;

// The transport on the map, and its pane.
public sealed partial class WorldSpacePanel
{
    public readonly List<TranserInfo> transerInfos = [];
    public Node MyTransHoresInfoPL = null!;
    /// <summary>
    /// Closing the pane does not clear this, so it says what is on show only together with IsOpen.
    /// </summary>
    TranserInfo? showIngTranserInfo;
    Button CancelTHBtn = null!;
    Text THTimeTickText = null!;

    void MyTransHoresInfoPLInit(Node skinTrans)
    {
        MyTransHoresInfoPL = skinTrans.Need("MyTransHoresInfoPL");
        (CancelTHBtn, THTimeTickText) = (MyTransHoresInfoPL.Need<Button>("CancelTHBtn"), MyTransHoresInfoPL.Need<Text>("THTransingInfo/THTimeTickText"));
        CancelTHBtn.Clicked += () =>
        {
            RequestCancelTrans();
            // The reply to a cancel is the same message that OnReciveTradingPostInfo handles.
            AwaitReply("SCLogic_GetTradingPostInfo", CancelTHBtn);
        };
    }

    static void RequestTranserInfo() => GameMgr.Ask("CSLogic_GetTradingPostInfo");
    static void RequestCancelTrans() => GameMgr.Ask("CSLogic_QuitTransport");

    void OnReciveTradingPostInfo(ProtocolBytes protocol)
    {
        for (var left = protocol.GetCount(72); left > 0; left--)
        {
            var number = protocol.GetInt();
            // A known transport is updated in place, so showIngTranserInfo and the click handlers
            // on the map keep pointing at live data. One that the message does not mention keeps
            // its last state.
            var transer = transerInfos.Find(known => known.TranserNum == number);
            if (transer is null)
                transerInfos.Add(transer = new() { TranserNum = number });
            transer.Read(protocol);
        }
        UpdateMyTranser();
        // An open pane is refilled while its journey lasts and closed once it is over. Only when
        // it is not open may the member's pane give way to a new journey.
        if (IsOpen(MyTransHoresInfoPL) && showIngTranserInfo is { IsOver: false })
            OpenMyTransHoresInfoPL(showIngTranserInfo);
        else if (IsOpen(MyTransHoresInfoPL))
            CloseRightPL();
        else if (showingPlayerInfo is { } member)
            FollowTransport(member);
    }

    /// <summary>The pane in which a transport was loaded gives way to that of its journey.</summary>
    void FollowTransport(WorldMapPlayerInfo member)
    {
        ShowTitleTranBtn(member);
        // Only a transport still on its way to this member counts; one that is returning does not
        // open the pane.
        if (CanTrans.Active && transerInfos.Find(transer => transer is { IsOver: false, State: TransportInfo.Going } && transer.OtherId == member.userId) is { } sent)
            OpenMyTransHoresInfoPL(sent);
    }

    void UpdateMyTranser()
    {
        foreach (var (at, transer) in transerInfos.Index())
        {
            // Erased before the checks, so that finished or filtered-out transports vanish too and
            // the others are not drawn twice.
            transer.Erase();
            if (transer.IsOver || !isMyTradeToggle)
                continue;
            (transer.tf, transer.draw) = (MapContent.Need("MapTrade/Transer/Item").Row(), DrawWay(at, transer.NowMapPos, transer.MapEndPos));
            Bind(transer.tf, "Bounds", () =>
            {
                SetChooseBox(GetClickPos(), false, false);
                OpenMyTransHoresInfoPL(transer);
            });
            transer.ResetDir(transer.tf);
            transer.Next();
        }
    }

    public void OpenMyTransHoresInfoPL(TranserInfo transer)
    {
        showIngTranserInfo = transer;
        OnOpenRightPL(MyTransHoresInfoPL);
        ShowReceiver(MyTransHoresInfoPL.Need("Detail/OtherPlayerMsg"), transer);
        var (goes, map) = (transer.State == TransportInfo.Going, MyTransHoresInfoPL.Need("MapInfo/SmallMapBorder"));
        // Only a transport on its way out can be called off, not one that is returning.
        CancelTHBtn.Interactable = goes;
        map.Need<Text>("TransHorseStateText").Content = (goes ? "{前往}[" : "{返回}[") + Text.Literal(goes ? transer.OtherName : Me.PlayerName) + "]{的城市}...";
        ShowCargo(transer.takeProps);
        var marker = map.Need("SmallMapImg/TransHores");
        transer.ResetDir(marker);
        // Rounded up, so that the countdown does not end before the journey: 12.3 seconds left
        // count as 13.
        AddOneTimeTick(new(THTimeTickText, (long)MathF.Ceiling(transer.SecondsLeft)) { TickCallBack = Move, TickOverCallBack = Move });

        // The seconds passed in are not used; bar and marker follow the transport's own state,
        // free of the rounding above.
        void Move(long seconds)
        {
            MyTransHoresInfoPL.Need<Image>("THTransingInfo/THTimeProgress/THTimeHandle").Fill = transer.ShareLeft;
            marker.Position = GetClampTextur2d(transer.NowMapPos, map.Need<Image>("SmallMapImg"));
        }
    }

    static void ShowReceiver(Node other, TranserInfo transer)
    {
        other.Need<Image>("OtherPlayerHeadImg").Sprite = LordView.Face(transer.OtherHeadNum);
        other.Need<Image>("OtherPlayerBorderImg").Sprite = LordView.Frame(transer.OtherBorderNum);
        other.Need<Text>("OtherPlayerNameText").Content = "{昵称}:" + Text.Literal(transer.OtherName);
        other.Need<Text>("THUnionNameText").Content = "{联盟}:" + LordView.Union(transer.OtherUnionName);
        other.Need<Text>("THRegionNameText").Content = "{区域}:" + transer.OtherRegionName;
    }

    /// <summary>
    /// The slots are fixed nodes, filled in order, and the spare ones are hidden: 2 props in 4
    /// slots leave the last two off. Props beyond the last slot are not shown. An empty cargo shows
    /// DeliveredText.
    /// </summary>
    void ShowCargo(List<Prop> cargo)
    {
        foreach (var (at, slot) in MyTransHoresInfoPL.Need("THTransingInfo/PropList").Children.Index())
        {
            slot.Active = at < cargo.Count;
            if (!slot.Active)
                continue;
            slot.Need<Image>("Icon").Sprite = "Prop_/32_32/" + Function.Instance.GetPropInfo(cargo[at].PropId)?.icon;
            slot.Need<Text>("Count").Content = $"{cargo[at].PropCount:N0}";
        }
        MyTransHoresInfoPL.Need("THTransingInfo/DeliveredText").Active = cargo.Count == 0;
    }

    /// <summary>
    /// Without removing the tick, Move would go on updating a pane that has been closed.
    /// </summary>
    void CloseMyTransHoresInfoPL()
    {
        SlideOut(MyTransHoresInfoPL);
        RemoveOneTimeTick(THTimeTickText);
    }
}
