/*
 * Lists the open rooms of one ruin and difficulty and lets the player join one. OnShowing binds
 * the buttons and listeners and ends in ShowChoice, which marks the choice and asks the server for
 * its rooms. Choose takes the same path after a tap, and the reply reaches GetFBTeamInfoBack,
 * which refills the list through ShowLine. DefaultFBNum and DefaultDiff hold the choice for the
 * list, the quick join and the window for making a room. Joining runs from a line straight to
 * Join, or through AskPassword if the room is locked.
 */
namespace Marrowgate.Client;

/// <summary>The choice of ruin and difficulty, and the rooms that are open there. A room that is entered closes it.</summary>
public sealed partial class FBTeamPanel : PanelBase<FBTeamPanel>
{
    const int Help = 28, RefreshSeconds = 5;
    const string RuinButtons = "Left/FBList/Mask/Content/FBBtn", DifficultyButtons = "Left/DifList/LvBtn";
    static readonly Colour Color0 = new(255, 255, 255, 255), Color1 = new(90, 62, 43);

    /// <summary>
    /// The ruin comes from Init and the difficulty starts at 1. Choose replaces both together.
    /// </summary>
    public int DefaultFBNum, DefaultDiff = 1;
    /// <summary>The ruin and difficulty whose rooms are on show.</summary>
    (int, int) listed;

    /// <summary>
    /// Range takes a start and a count, so this runs from 1 up to and including
    /// TeamMapKey.Difficulties.
    /// </summary>
    static IEnumerable<int> Difficulties => Enumerable.Range(1, TeamMapKey.Difficulties);
    /// <summary>
    /// Both bounds are included. The filter runs again at each enumeration, so nothing is cached
    /// here.
    /// </summary>
    static IEnumerable<WorldMapLandFace> Ruins => Data.Instance.landFaces.Where(place => place.LandFaceId is >= RoomRules.FirstRuin and <= RoomRules.LastRuin);
    Node Lines => skin.Need("Right/TeamList/Mask/Content");

    public override void Init(params object[] args)
    {
        base.Init(args);
        // The opener must pass the ruin as an int in the first place, as the unboxing throws on
        // any other type. OnShowing relies on it for the first request.
        DefaultFBNum = (int)args[0];
    }

    public override void OnShowing()
    {
        AddPanelEvent();
        BindCreatePane();
        ShowPurse();
        Watch("Gold_Event", _ => ShowPurse());
        Watch("Prop_Event", _ => ShowPurse());
        Listen("SCLogic_GetFBTeamInfoBack", GetFBTeamInfoBack);
        // Comes last because it sends the first request, whose answer needs the listener above.
        ShowChoice();
    }

    void ShowPurse()
    {
        skin.Need<Text>("Top/MyGold/Count").Content = $"x{Player.Instance.Gold:N0}";
        skin.Need<Text>("Top/MyProp/Count").Content = $"x{Player.Instance.CountOf(RoomRules.Ticket):N0}";
    }

    void AddPanelEvent()
    {
        Bind("CloseBtn", Close);
        Bind("Left/TipBtn", Opens<CurrencyIntroducePanel>(Help));
        Bind("RoomPassWord/NoBtn", () => skin.Need("RoomPassWord").Active = false);
        Bind("Right/FindBtn", Find);
        Bind("Right/RefreshBtn", () => Run(RefreshWaitIE()));
        Bind("Right/SpeedJoinBtn", SpeedJoin);
        AddBtnSizeEffct(skin.Need("Right/RefreshBtn"));
        foreach (int difficulty in Difficulties)
            BindDifficulty(DifficultyButtons, difficulty, () => Choose(DefaultFBNum, difficulty));
        foreach (var ruin in Ruins)
        {
            skin.Need<Text>($"{RuinButtons}{ruin.LandFaceId}/Text").Content = ruin.LandFaceName;
            Bind(RuinButtons + ruin.LandFaceId, () => Choose(ruin.LandFaceId, DefaultDiff));
        }
    }

    /// <summary>
    /// Only replaces the earlier click action instead of adding to it, so a path can be bound
    /// again. AskPassword depends on this.
    /// </summary>
    void Bind(string path, Action click) => skin.Need<Button>(path).Only(click);

    /// <summary>
    /// Serves both the list and the window for making a room, which differ in the path prefix. The
    /// level is compared here, when the button is bound, not at the tap. A button that is too high
    /// stays tappable, but floats up the condition instead of choosing.
    /// </summary>
    void BindDifficulty(string buttons, int difficulty, Action choose)
    {
        bool LvIsOk = Player.Instance.PlayerLv() >= RoomRules.LevelFor(difficulty);
        skin.Need($"{buttons}{difficulty}/Lock").Active = !LvIsOk;
        Bind(buttons + difficulty, LvIsOk ? choose : () => LvXFTips(difficulty));
    }

    static void LvXFTips(int diff) => GameMgr.Instance.XFTip(RoomRules.Condition(diff));

    /// <summary>Floats the reason up, if there is one.</summary>
    static bool Refuses(string? reason)
    {
        if (reason is not null)
            GameMgr.Instance.XFTip(reason);
        return reason is not null;
    }

    // ---- ruin and difficulty ----

    /// <summary>The chosen buttons stay lit, where disabled ones would fade, and a tap on them does nothing.</summary>
    void Choose(int ruin, int difficulty)
    {
        // An unchanged pair ends here, so ShowChoice doesn't send another request for the list
        // already asked for.
        if ((ruin, difficulty) == (DefaultFBNum, DefaultDiff))
            return;
        (DefaultFBNum, DefaultDiff) = (ruin, difficulty);
        ShowChoice();
    }

    void ShowChoice()
    {
        foreach (int other in Difficulties)
            skin.Need($"{DifficultyButtons}{other}/Select").Active = other == DefaultDiff;
        foreach (int other in Ruins.Select(place => place.LandFaceId))
        {
            skin.Need($"{RuinButtons}{other}/SeleteImg").Active = other == DefaultFBNum;
            ListPane.Letter(skin.Need<Text>($"{RuinButtons}{other}/Text"), other == DefaultFBNum ? Color1 : Color0, other == DefaultFBNum);
        }
        SetTitleAndTips();
        SendGetTeamInfo();
    }

    void SetTitleAndTips()
    {
        // If no ruin has this id, the name is null and the title simply begins with the hyphen.
        var yjName = Ruins.FirstOrDefault(ruin => ruin.LandFaceId == DefaultFBNum)?.LandFaceName;
        skin.Need<Text>("Left/TitleImg/Text").Content = $"{yjName}-{RoomRules.NameOf(DefaultDiff)}";
        skin.Need<Text>("Left/TitleImg/TipsText").Content = RoomRules.Condition(DefaultDiff);
        skin.Need<Image>("Left/TitleImg/Icon").Sprite = PictureOf(DefaultFBNum);
    }

    static string PictureOf(int ruin) => $"FBTeamPanel/{ruin}";

    // ---- the list ----

    void SendGetTeamInfo() => GameMgr.Ask("CSLogic_GetFBTeamInfo", DefaultFBNum, DefaultDiff);

    /// <summary>
    /// Asks at once, then keeps the button off for the whole countdown and one second more, whether
    /// or not the reply has come. The button's own text serves as the counter and gets its label
    /// back at the end.
    /// </summary>
    IEnumerator<Wait> RefreshWaitIE()
    {
        var (button, words) = (skin.Need<Button>("Right/RefreshBtn"), skin.Need<Text>("Right/RefreshBtn/Text"));
        button.Interactable = false;
        SendGetTeamInfo();
        yield return Wait.For(Countdown.ToZero(RefreshSeconds, left => words.Content = $"{left}"));
        yield return Wait.Seconds(1);
        (words.Content, button.Interactable) = ("{刷新}", true);
    }

    void Find()
    {
        const int longest = 24;
        var field = skin.Need<Input>("Right/FindRoomInputField");
        Stage.Current.Focus = field;        // the number may be refused
        bool isNumber = int.TryParse(field.Content, out int room);
        // Length is judged first, so 25 characters get the length reason, digits or not. An empty
        // field is asked for a number, and what remains must parse as an int, so 3000000000 is
        // turned away too.
        if (Refuses(field.Content.Length switch { > longest => "{房间号长度错误}", 0 => "{请输入房间号}", _ => isNumber ? null : "{房间号只能是纯数字组合}" }))
            return;
        // Cleared only once the number is accepted. After a refusal the text stays for the player
        // to correct.
        field.Content = "";
        GameMgr.Ask("CSLogic_FindOneTeamInfo", room);
    }

    void GetFBTeamInfoBack(ProtocolBytes proto)
    {
        ListPane.Refill(Lines.Need("LineObj"), proto.GetList(RoomLine.SmallestBytes, RoomLine.Read), ShowLine);
        // Goes back to the top only if the choice has changed since the last reply. A refresh of
        // the same ruin and difficulty leaves the player where they had scrolled to. The pair
        // starts as (0, 0), so the first reply counts as a change.
        if (listed != (DefaultFBNum, DefaultDiff))
            Lines.Position = Lines.Position with { Y = 0 };
        listed = (DefaultFBNum, DefaultDiff);
    }

    void ShowLine(Node line, RoomLine room)
    {
        // Join finds the line again by this name, so it must stay the bare room number.
        line.Name = $"{room.TeamId}";
        line.Need<Image>("HeadMask/HeadIcon").Sprite = LordView.Face(room.Head);
        line.Need<Image>("HeadFrame").Sprite = RoomInfoPanel.FrameOf(room.Frame);
        line.Need<Text>("PlayerName").Content = room.PlayerName;
        line.Need<Text>("UnionName").Content = LordView.Union(room.UnionName, none: "");
        line.Need<Text>("TroopPower").Content = $"{room.Power:N0}";
        line.Need<Text>("RoomName").Content = Text.Literal(room.RoomName) + "({房间号}:" + room.TeamId + ")";
        line.Need<Text>("CostDes/Text").Content = $"x{room.Cost}";
        line.Need<Text>("MapName").Content = room.MapName;
        line.Need<Text>("PlayerCount").Content = "{人数}" + $"({room.Members}{Function.OutOf(room.Seats, " / ")})";
        line.Need("JoinBtn/Lock").Active = room.Lock;
        // A locked room first opens the password window, an open one is joined at once with an
        // empty password. The handler is added, not replaced, so ShowLine may run only once for a
        // given line.
        line.Need<Button>("JoinBtn").Clicked += room.Lock ? () => AskPassword(room) : () => Join(room.TeamId, "");
    }

    // ---- joining ----

    void AskPassword(RoomLine room)
    {
        var field = skin.Need<Input>("RoomPassWord/InputField");
        field.Content = "";
        skin.Need<Text>("RoomPassWord/RoomName").Content = "{房间名称}:" + Text.Literal(room.RoomName);
        skin.Need("RoomPassWord").Active = true;
        // Bound anew at each opening, because the action holds the room it was opened for. The
        // action of the room asked about before is replaced.
        Bind("RoomPassWord/JoinBtn", () =>
        {
            Stage.Current.Focus = field;        // the password may be refused
            // Empty input is refused before RoomRules is asked, since this window opens only for
            // rooms with a lock.
            if (!Refuses(field.Content == "" ? "{密码只能是纯数字}" : RoomRules.WhyNotPassword(field.Content)))
                Join(room.TeamId, field.Content);
        });
    }

    void Join(int room, string password)
    {
        // With the line gone there is no button to wait on, but the request below is still sent.
        if (Lines.Find($"{room}/JoinBtn") is { } button)        // the list may have been redrawn without that room
            AwaitReply("SCLogic_JoinFBTeamBack", button.Need<Button>(""));
        var request = GameMgr.Request("CSLogic_JoinFBTeam");
        request.AddInt(room);
        request.AddString(password);
        NetMgr.srvConn.Send(request);
    }

    void SpeedJoin()
    {
        AwaitReply("SCLogic_SpeedJoinFBTeamBack", skin.Need<Button>("Right/SpeedJoinBtn"));
        // Names no room, just the ruin and difficulty, so the pick is left to the server.
        GameMgr.Ask("CSLogic_SpeedJoinFBTeam", DefaultFBNum, DefaultDiff);
    }
}
