/*
 * Runs the arena panel by request and reply. OnShowing finds the pages, binds the buttons,
 * registers a handler for each reply and only then asks for the player's standing and the rivals.
 * The handlers fill the views when the answers come, and Show keeps one of the four pages active.
 * The number of challenges left is shared between OnStanding, which sets it, and Challenge, which
 * checks it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

/// <summary>The arena: the player's standing, and three rivals to challenge.</summary>
public sealed partial class JJCPanel : PanelBase<JJCPanel>
{
    const int HelpText = 27, RefreshSeconds = 5, DayRewards = 1, WeekRewards = 2;

    /// <summary>
    /// Set in OnShowing and used by the button and reply handlers, so binding and listening must
    /// come after that.
    /// </summary>
    Node MySelfTran = null!, MainPage = null!, AwardPage = null!, LogPage = null!, RankPage = null!, TopTran = null!;
    int ReMChallengeCount;

    /// <summary>What every list of the arena says of a lord.</summary>
    readonly record struct Face(int Head, int Frame, string Name)
    {
        /// <summary>
        /// Arguments are evaluated from left to right, so their order here is the order in the
        /// message.
        /// </summary>
        public static Face Read(ProtocolBytes message) => new(message.GetInt(), message.GetInt(), message.GetString());
    }

    public override void OnShowing()
    {
        // Without a hero in a troop the panel closes before anything is bound or asked.
        if (!Player.Instance.HeroList.Exists(hero => hero.TroopsNum != 0))
        {
            GameMgr.Instance.XFTip("{请先设置1支队伍}");
            Close();
            return;
        }
        (MySelfTran, MainPage, TopTran) = (skin.Need("MySelf"), skin.Need("MainPage"), skin.Need("MainPage/TopTran"));
        (AwardPage, LogPage, RankPage) = (skin.Need("AwardPage"), skin.Need("LogPage"), skin.Need("RankPage"));
        BindButtons();
        // The handlers are registered before the first requests go out, so that no reply arrives
        // unheard.
        Listen("SCLogic_GetJJCInfoBack", OnStanding);
        Listen("SCLogic_GetJJCOtherInfoBack", OnRivals);
        Listen("SCLogic_FindJJCAwardInfoBack", OnRewards);
        Listen("SCLogic_FindJJCLogBack", OnLog);
        Listen("SCLogic_FindJJCRankBack", OnRanking);
        Listen("SCLogic_FindJJCTroopInfoBack", OnTeam);
        Listen("SCLogic_GetJJCDefInfoBack", OnOwnTeam);
        GetOwnInfo();
        GetOtherInfo();
    }

    void BindButtons()
    {
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("BackBtn").Clicked += Close;
        foreach (var page in new[] { AwardPage, LogPage, RankPage })
            page.Need<Button>("BackBtn").Clicked += () => Show(MainPage);
        MainPage.Need<Button>("Count/AddCountBtn").Clicked += () => GameMgr.Ask("CSLogic_AddChallengeCount");
        // The image's own Active flag is the state that each click turns round.
        TopTran.Need<Button>("RankAwardBtn").Clicked += () => ShowRewardChoice(!TopTran.Need("RankAwardBtn/BtnImg").Active);
        TopTran.Need<Button>("RankAwardBtn/DayBtn").Clicked += () => AskRewards(DayRewards);
        TopTran.Need<Button>("RankAwardBtn/WeekBtn").Clicked += () => AskRewards(WeekRewards);
        TopTran.Need<Button>("SetDefBtn").Clicked += () => GameMgr.Ask("CSLogic_GetJJCDefInfo");
        BindPage("LogBtn", "CSLogic_FindJJCLog", "SCLogic_FindJJCLogBack");
        BindPage("RankBtn", "CSLogic_FindJJCRank", "SCLogic_FindJJCRankBack");
        var refresh = TopTran.Need<Button>("RefreshBtn");
        // RefreshTime enables the button again by the clock, whether or not the rivals have
        // arrived.
        refresh.Clicked += () =>
        {
            refresh.Interactable = false;       // until its time is up
            GetOtherInfo();
            Run(RefreshTime());
        };
    }

    void BindPage(string name, string request, string reply)
    {
        var button = TopTran.Need<Button>(name);
        // The page opens only when the reply reaches OnLog or OnRanking, not at the click.
        button.Clicked += () =>
        {
            GameMgr.Ask(request);
            AwaitReply(reply, button);
        };
    }

    void Show(Node shown)
    {
        // Closed on every change of page, so the choice is folded when the main page comes back.
        ShowRewardChoice(false);
        foreach (var page in new[] { MainPage, AwardPage, LogPage, RankPage })
            page.Active = page == shown;
    }

    void ShowRewardChoice(bool shown)
    {
        foreach (var part in new[] { "BtnImg", "DayBtn", "WeekBtn" })
            TopTran.Need($"RankAwardBtn/{part}").Active = shown;
    }

    void AskRewards(int kind)
    {
        GameMgr.Ask("CSLogic_FindJJCAwardInfo", kind);
        ShowRewardChoice(false);
    }

    public void GetOwnInfo() => GameMgr.Ask("CSLogic_GetJJCInfo");
    public void GetOtherInfo() => GameMgr.Ask("CSLogic_GetJJCOtherInfo");

    IEnumerator<Wait> RefreshTime()
    {
        var words = TopTran.Need<Text>("RefreshBtn/Text");
        yield return Wait.For(Countdown.ToZero(RefreshSeconds, left =>
        {
            // With 3 left the text is 3{秒}. The braced word is there for translating, and since
            // each tick writes it anew, each tick calls TranslateText.
            words.Content = $"{left}{{秒}}";
            Function.Instance.TranslateText(words);
        }));
        // The last number stays for one more second before the label and the button come back.
        yield return Wait.Seconds(1);
        words.Content = "{刷新对手}";
        TopTran.Need<Button>("RefreshBtn").Interactable = true;
    }

    // ---- the player and the rivals ----

    static void ShowLord(Node view, Face face, int rating)
    {
        LordView.ShowHead(view.Need("Head"), face.Head, face.Frame);
        view.Need<Text>("PlayerName").Content = Text.Literal(face.Name);
        view.Need<Text>("HeroPower").Content = $"{{队伍评分}}:{rating:N0}";
    }

    static void ShowStanding(Node view, int rank, int score)
    {
        view.Need<Text>("RankText").Content = $"{{排名}}:{rank:N0}";
        view.Need<Text>("ValueText").Content = $"{{积分}}:{score:N0}";
    }

    static void ShowGoods(Node view, List<Prop> goods)
    {
        var content = view.Need("PropList/Viewport/Content");
        content.DestroyRows();
        goods.ForEach(prop => GameMgr.Instance.InitPropObj(content, prop, ShowCount: true));
    }

    void OnStanding(ProtocolBytes message)
    {
        // Each Get call takes the next value, so the order of these lines is fixed: challenges
        // left, the number they are out of, the red tip's flag, rank, score, rating, goods.
        ReMChallengeCount = message.GetInt();
        MainPage.Need<Text>("Count/CountText").Content = $"{ReMChallengeCount}{Function.OutOf(message.GetInt())}";
        TopTran.Need("LogBtn/RedTip").Active = message.GetInt() == 1;
        ShowStanding(MySelfTran, rank: message.GetInt(), score: message.GetInt());
        var me = Player.Instance;
        // Head, frame and name come from the local player; the message brings only the rating.
        ShowLord(MySelfTran, new(me.HeadImgNum, me.HeadBoxNum, me.PlayerName), rating: message.GetInt());
        ShowGoods(MySelfTran, message.GetProps());
    }

    void OnRivals(ProtocolBytes message)
    {
        var rivals = message.GetList(32, p => (Id: p.GetULong(), Face: Face.Read(p), Rank: p.GetInt(), Rating: p.GetInt(), Score: p.GetInt()));
        foreach (var (at, rival) in rivals.Index())
        {
            // Slots count from 1: the first rival goes to Other1, and a rival without a slot is
            // left out.
            if (MainPage.Find($"Other{at + 1}") is not { } slot)
                continue;
            ShowLord(slot, rival.Face, rival.Rating);
            ShowStanding(slot, rival.Rank, rival.Score);
            var button = slot.Need<Button>("ChallengeBtn");
            button.Interactable = true;
            // The slots are reused for each new list, so the button may hold only the newest
            // rival's action; an older one would challenge a lord no longer shown.
            button.Only(() => Challenge(button, rival.Id));
        }
    }

    void Challenge(Button button, ulong rival)
    {
        // The count is the one last sent by the server. A challenge doesn't lower it here; the
        // next OnStanding replaces it.
        if (ReMChallengeCount < 1)
        {
            GameMgr.Instance.XFTip("{挑战次数} {不足}");
            return;
        }
        // The button waits for a list of rivals, the same reply that OnRivals handles.
        AwaitReply("SCLogic_GetJJCOtherInfoBack", button);
        GameMgr.AskAbout("CSLogic_ChallengeJJCOther", rival);
    }

    /// <summary>The team is arranged on copies of the heroes, which leave their places in the field alone.</summary>
    void OnOwnTeam(ProtocolBytes message)
    {
        var heroes = Function.Instance.DeepCopy(Player.Instance.HeroList)!;
        // Every copy is cleared first, so heroes that the message doesn't name belong to no troop.
        heroes.ForEach(hero => hero.TroopsNum = hero.FightPOSNum = hero.SoldierT = 0);
        foreach (var place in message.GetList(16, p => (Hero: p.GetInt(), Troop: p.GetInt(), Position: p.GetInt(), Kind: p.GetInt())))
        {
            // An entry whose hero isn't among the player's is skipped.
            if (heroes.Find(hero => hero.HeroId == place.Hero) is not { } placed)
                continue;
            (placed.TroopsNum, placed.FightPOSNum) = (place.Troop, place.Position);
            ArenaChange.Arm(placed, place.Kind);
        }
        PanelMgr.instance.OpenPanel<TroopsConfigPanel>("", heroes);
    }
}
