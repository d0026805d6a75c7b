/*
 * Shows the expedition's stages as shields on a scrolling map and keeps them in step with the
 * server. OnShowing builds levelList from the map's children, places the marker and the view,
 * registers the listeners and only then asks for data. GetAllLevelsStatus opens the stages won and
 * the one after them, and moves the view when the number won has changed. A click on a shield goes
 * through Choose, which opens ExpeditionStarPanel for a playable stage. Coins is kept here and
 * read by the shop panel.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A shield on the road.</summary>
public sealed class ExpeditionLevel(Node transform, int levelIndex)
{
    public readonly Node transform = transform;
    /// <summary>
    /// Counted from 1, so the stage with levelIndex 4 stands at levelList[3].
    /// </summary>
    public readonly int levelIndex = levelIndex;
    public bool canPlay;
    /// <summary>The reward for the first victory is still to be won.</summary>
    public bool isFirst = true;
    public int star;

    /// <summary>
    /// The first won marks are lit: with 2 won, those at 0 and 1 are on and the one at 2 is off.
    /// </summary>
    public static void ShowStars(Node stars, int won)
    {
        foreach (var (at, mark) in stars.Children.Index())
            mark.Active = at < won;
    }

    public void SetStatus()
    {
        transform.Need<Image>("").Sprite = canPlay ? "ExpeditionPanel/0" : "ExpeditionPanel/1";
        // A stage that can't be played shows no stars, whatever star holds.
        ShowStars(transform.Need("Star"), canPlay ? star : 0);
    }
}

/// <summary>The road of the expedition through the wastes, with the day's sweep and the ways to its shop and ranking.</summary>
public sealed class ExpeditionPanel : PanelBase<ExpeditionPanel>, IChatPanel
{
    const int Help = 29, RubyPage = 1;
    static readonly Vector2 MarkerAt = new(5.8f, 17.5f);

    public ExpeditionLevel[] levelList = [];
    Node map = null!, select = null!;
    Button sweepBtn = null!;
    /// <summary>How many stages are behind the one that the view has gone to.</summary>
    int? won;

    /// <summary>The same, kept so that the road opens there before the server has answered.</summary>
    static string WonSetting => $"stages{Player.Instance.UserId}";

    public int Coins { get; private set; }
    public Node chatClone => chatParent.Need("Text");
    public Node chatParent => skin.Need("ChatTran/ChatList/Content");
    public Node chatRedTip => skin.Need("ChatTran/ChatBtn/Tips");

    public override void OnShowing()
    {
        (map, select) = (skin.Need("Scroll View/Viewport/Content/Map"), skin.Need("Select").Row("Select"));
        skin.Need<Button>("Title/Left/Close").Clicked += Close;
        skin.Need<Button>("Title/Left/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        skin.Need<Button>("Title/Right/RedGem/BuyBtn").Clicked += Opens<Shop_MoneyPanel>(RubyPage);
        Bind(skin.Need("ChatTran/Btns/ShopBtn"), Opens<ExpeditionShopPanel>());
        Bind(skin.Need("ChatTran/Btns/RankBtn"), Opens<ExpeditionRankingPanel>());
        sweepBtn = Bind(skin.Need("ChatTran/Btns/SweepBtn"), RequestSweepStatus);
        // The next two lines index levelList, so the shields must be read first; the map needs at
        // least one.
        GetAllLevels();
        SetSelectShow(levelList[0].transform, levelList[0].levelIndex);
        // The stored number of stages won is also the index of the next one: 3 won leads to
        // levelList[3], stage 4. The clamp keeps to the last shield when all are won, and to the
        // first when nothing is stored.
        LookAt(levelList[Math.Clamp(Settings.Get(WonSetting, 0), 0, levelList.Length - 1)]);
        ShowRubies();

        Listen("SCLogic_GetAllLevelsStatus", GetAllLevelsStatus);
        Listen("SCLogic_GetECurrNum", GetECurrNum);
        Listen("SCLogic_GetSweepProp", GetSweepProp);
        Watch("Rubine_Event", _ => ShowRubies());
        BindChatStrip(this);
        AskAnew();
    }

    /// <summary>A server tells what has been won only when it is asked.</summary>
    public void AskAnew()
    {
        RequestLevelStatus();
        RequestCurrNum();
    }

    static void RequestLevelStatus() => GameMgr.Ask("CSLogic_GetExpeditionInfo");
    static void RequestCurrNum() => GameMgr.Ask("CSLogic_GetECurrNum");
    static void RequestSweepStatus() => GameMgr.Ask("CSLogic_GetSweepProp");

    Button Bind(Node node, Action click)
    {
        var button = node.Need<Button>("");
        AddBtnSizeEffct(button);
        button.Clicked += click;
        return button;
    }

    void GetAllLevels()
    {
        levelList = [.. map.Children.Select((shield, at) => new ExpeditionLevel(shield, at + 1))];
        foreach (var level in levelList)
            Bind(level.transform, () => Choose(level));
    }

    void Choose(ExpeditionLevel level)
    {
        // The marker moves to a closed stage too; only the stage's panel stays shut.
        SetSelectShow(level.transform, level.levelIndex);
        if (level.canPlay)
            PanelMgr.instance.OpenPanel<ExpeditionStarPanel>("", level.levelIndex, level.star, level.isFirst);
    }

    public void SetSelectShow(Node trans, int levelIndex)
    {
        select.Need<Text>("Text").Content = "{关卡}-" + levelIndex;
        // The marker becomes a child of the shield, so one fixed position fits them all. It is set
        // after the move, together with index and scale.
        select.MoveTo(trans);
        (select.Index, select.Position, select.Scale) = (0, MarkerAt, Vector2.One);
    }

    void GoTo(ExpeditionLevel level)
    {
        SetSelectShow(level.transform, level.levelIndex);
        LookAt(level);
    }

    void LookAt(ExpeditionLevel level)
    {
        const float belowMiddle = 130;      // the road ahead is seen whole, and the one behind not at all
        var road = skin.Need<Scroll>("Scroll View");
        // A shield at Y -400 puts the content at 400 - 130 = 270. The offset that results is then
        // held between 0 and the scroll's room, so that the view can't pass either end of the
        // road.
        road.Content.Position = new(0, -level.transform.Position.Y - belowMiddle);
        road.Offset = road.Offset with { Y = Math.Clamp(road.Offset.Y, 0, road.Room.Y) };
    }

    void GetAllLevelsStatus(ProtocolBytes message)
    {
        // The message begins with the sweep status, and this call takes exactly that one number
        // off it. The count of stages won comes next, then a number and stars for each.
        GetSweepProp(message);
        int passed = message.GetInt();
        // A negative count leaves the road as it is; the sweep button has been updated by then.
        if (passed < 0)
            return;
        foreach (var level in levelList.Take(passed))
        {
            message.GetInt();       // its number: they come in order
            level.canPlay = true;
            level.isFirst = false;
            level.star = message.GetInt();
            level.SetStatus();
        }
        // With 3 won this is levelList[3], playable but with isFirst still true. It is null when
        // every stage has been won.
        var next = levelList.ElementAtOrDefault(passed);
        next?.canPlay = true;
        next?.SetStatus();
        // won is null until the first answer, so that answer does move the view. Later ones, such
        // as after AskAnew, move it only if the count differs.
        if (passed == won)
            return;     // the player may be looking elsewhere
        won = passed;
        Settings.Set(WonSetting, passed);
        // With no stage left to play, the view goes to the last shield and the marker stays where
        // it is.
        if (next is null)
            LookAt(levelList[^1]);
        else
            GoTo(next);
    }

    void GetSweepProp(ProtocolBytes message)
    {
        // 0 means that the sweep can still be had. This also serves as the listener for the
        // sweep's own answer, so it must read no more than this number.
        sweepBtn.Interactable = message.GetInt() == 0;
        sweepBtn.Node.Need<Text>("Text").Content = sweepBtn.Interactable ? "{扫荡}" : "{已扫荡}";
    }

    void GetECurrNum(ProtocolBytes message)
    {
        // Coins has to be set before ShowCoins, which reads it back through this panel's instance.
        Coins = message.GetInt();
        skin.Need<Text>("Title/Right/ExpCoin/Text").Content = $"{Coins:N0}";
        ExpeditionShopPanel.instance?.ShowCoins();
    }

    void ShowRubies() => skin.Need<Text>("Title/Right/RedGem/Text").Content = $"{Player.Instance.Rubine:N0}";
}
