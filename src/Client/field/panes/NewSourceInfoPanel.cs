/*
 * Shows one resource point and keeps it up to date while the panel is open. What the map already
 * knows is drawn at once, then each answer from the server goes through UpDataShow, which also
 * starts the countdown. ReFlashInfo is the panel's way to ask again, called at opening, by OnNews
 * and by Step. They share nowInfo, isBehind and mayAskAt, which decide when the next request is
 * due.
 */
namespace Marrowgate.Client;

/// <summary>A resource point as the server last told it.</summary>
/// <param name="NeadOverTime">Seconds until the gathering ends; below 1 nobody gathers.</param>
public record struct SourceShowInfo(int CanCollectCount, int MaxCollectCount, int HavingCollectCount, int MaxTakeCount, int Lv, long NeadOverTime, int MasterHeroNum);

/// <summary>A resource point: what it holds, and who gathers there.</summary>
public sealed class NewSourceInfoPanel : PanelBase<NewSourceInfoPanel>
{
    const int HelpText = 17, RefreshSeconds = 5;

    public SourceFieldBuildItem? item;
    SourceShowInfo nowInfo;
    /// <summary>The map has heard of the point since it was asked for.</summary>
    bool isBehind;
    /// <summary>
    /// The time on Clock before which Step sends no request. Only visible news and direct calls to
    /// ReFlashInfo go ahead of it.
    /// </summary>
    double mayAskAt;
    Node content = null!, SourceState = null!, HeroState = null!;
    public Button CollectionBtn = null!, TurnBackBtn = null!;

    public override void Init(params object[] args)
    {
        base.Init(args);
        item = args.FirstOrDefault() as SourceFieldBuildItem;
    }

    public override void OnShowing()
    {
        content = skin.Need("BgImg/Content");
        (SourceState, HeroState) = (content.Need("SourceState"), content.Need("HeroState"));
        (CollectionBtn, TurnBackBtn) = (content.Need<Button>("CollectionBtn"), content.Need<Button>("TurnBackBtn"));
        CollectionBtn.Clicked += OnClickCollectionBtn;
        TurnBackBtn.Clicked += OnClickTurnBackBtn;
        skin.Need<Button>("BgImg/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("BgImg/NoticeBtn").Clicked += OnClickNoticeBtn;
        skin.Need<Button>("BgImg/BackBtn").Clicked += OnClickBackBtn;
        if (item is not null)
        {
            skin.Need<Text>("BgImg/TitleNameText").Content = item.ItemName;
            // Draws the name and level that the map holds, so that the panel is not blank until
            // the answer comes.
            ShowPoint(item);
        }

        Listen("SCLogic_ResourcePointInfo", OnReciveSourceInfo);
        ReFlashInfo();
    }

    public void ReFlashInfo()
    {
        (isBehind, mayAskAt) = (false, Clock.Now + RefreshSeconds);
        // Both fields are reset before the request, so news that arrives while the answer is on
        // its way marks the panel as behind again.
        RequesSourceBuildInfo(item);
    }

    /// <summary>A server may tell the map of the point along with each answer: news without a visible change wait for their turn.</summary>
    public void OnNews(bool isVisible)
    {
        isBehind = true;
        // After a request at second 100, Step may ask again from 105. Hidden news at 102 waits
        // until then; visible news at 102 asks at once and moves the limit to 107.
        if (isVisible)
            ReFlashInfo();
    }

    protected override void Step()
    {
        // While somebody gathers, the amounts change, so it asks every 5 seconds even without
        // news. An idle point is asked about only after news.
        if (Clock.Now >= mayAskAt && (isBehind || nowInfo.NeadOverTime > 0))
            ReFlashInfo();
    }

    public static void RequesSourceBuildInfo(SourceFieldBuildItem? item)
    {
        if (item is not null)
            GameMgr.Ask("CSLogic_RequestFieldBuildInfo", item.AbsPos.X, item.AbsPos.Y);
    }

    public static void RequestCollectLetTroopsBack(SourceFieldBuildItem? item)
    {
        if (item is not null)
            GameMgr.Ask("CSLogic_LetCollectTroopsBack", item.FBType, item.Num);
    }

    void OnReciveSourceInfo(ProtocolBytes proto)
    {
        // The two leading ints are not used, but they have to be read to bring the reader to the
        // amounts.
        proto.GetInt();
        proto.GetInt();
        // The message has the seconds before the level, the record the other way round. Named
        // arguments are evaluated in the order written here, so this order has to follow the
        // message; sorting it like the record would misread the bytes.
        UpDataShow(new(proto.GetInt(), proto.GetInt(), proto.GetInt(), proto.GetInt(), NeadOverTime: proto.GetLong(), Lv: proto.GetInt(), MasterHeroNum: proto.GetInt()));
    }

    public void UpDataShow(SourceShowInfo info)
    {
        // Stored before the countdown starts, as TimeTickItor takes its seconds from here.
        nowInfo = info;
        if (item is null)
            return;
        // The level goes into the map's own item first, because ShowPoint reads it from there.
        item.SourceLv = info.Lv;
        ShowPoint(item);
        ShowAmount(SourceState, "SourceCountText", "Stock/Fill", info.CanCollectCount, info.MaxCollectCount);

        bool isGathered = info.NeadOverTime > 0;
        CollectionBtn.Node.Active = content.Need("Nobody").Active = !isGathered;
        TurnBackBtn.Node.Active = HeroState.Active = isGathered;
        SourceState.Need<Text>("GetSourceInfoText").Content = isGathered ? "{采集中}" : "{空闲中}";
        // Started for an idle point too: its last step then sets the time text to "- -".
        Run(TimeTickItor(), nameof(TimeTickItor));
        if (!isGathered)
            return;
        HeroState.Need<Image>("HeroHeadImg").Sprite = Function.SmallHead(info.MasterHeroNum);
        ShowAmount(HeroState, "CarryCountText", "CarryProgress/CarryHandle", info.HavingCollectCount, info.MaxTakeCount);
    }

    void ShowPoint(SourceFieldBuildItem point)
    {
        content.Need<Text>("SourceNameLVText").Content = point.ItemName + " {等级}" + point.SourceLv;
        SourceState.Need<Image>("HeadImg").Sprite = point.RadioHeadUI;
    }

    static void ShowAmount(Node block, string text, string bar, int amount, int most)
    {
        block.Need<Text>(text).Content = $"{amount:N0}{Function.OutOf(most, " / ")}";
        block.Need<Image>(bar).Fill = Function.Share(amount, most);
    }

    IEnumerator<Wait> TimeTickItor()
    {
        var time = SourceState.Need<Text>("NeadTimeTickText");
        // The field keeps its starting value while the text counts down, so Step goes on asking
        // until the end. Setting it to 0 then stops that. The buttons change only with the next
        // answer.
        yield return Wait.For(Countdown.From(nowInfo.NeadOverTime, left => time.Content = Function.Instance.GetTimeTick(left)));
        (nowInfo.NeadOverTime, time.Content) = (0, "- -");
    }

    public void OnClickCollectionBtn()
    {
        // Without the main panel or a point, nothing is changed and the panel stays open.
        if (MainPanel.instance is not { } main || item is null)
            return;
        NewFieldBuildPanel.instance?.FocusTroops(NewFieldBuildPanel.NoTroop);       // else the next pan is a new order
        main.SetChoosingTroops(item.AbsPos);
        Close();
    }

    /// <summary>It stays on show until the point has been told anew, and by then the troop may be on its way.</summary>
    public void OnClickTurnBackBtn()
    {
        RequestCollectLetTroopsBack(item);
        AwaitReply("SCLogic_ResourcePointInfo", TurnBackBtn);
    }

    public void OnClickNoticeBtn() => Log.Note("打开详情提示页面");
    public void OnClickBackBtn() => Close();
}
