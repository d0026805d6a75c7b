/*
 * Draws a room from info and turns the player's taps into requests to the server. Init takes the
 * room, and OnShowing wires the buttons and listeners, draws everything with RefreshPanelInfo and
 * asks for the ruin's garrison and prizes, which SendRelicAiInfo shows. The requests don't touch
 * info themselves, so the panel changes when RefreshPanelInfo runs again on newer data. It closes
 * on the server's word, either that the player has left or that the fight begins.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>One room: who is in it, what waits in the ruin, and the troops that the player takes. Only the server's news change it.</summary>
public sealed class RoomInfoPanel : PanelBase<RoomInfoPanel>, IChatPanel, IGetPlayerGroups
{
    /// <summary>
    /// World and Union are the values that CSLogic_FBInvite carries. MostSeatsShown limits the rows
    /// for free seats, not those for members.
    /// </summary>
    const int World = 1, Union = 2, MostSeatsShown = 20;

    public RoomInfo info = null!;
    /// <summary>
    /// Worked out from info at each RefreshPanelInfo, and false if the player isn't among the
    /// members.
    /// </summary>
    public bool isMaster;
    /// <summary>Null until the server has described the ruin.</summary>
    List<EnemyInfo>? enemyInfos;

    public Node chatClone => chatParent.Need("Text");
    public Node chatParent => skin.Need("ChatTran/ChatList/Content");
    public Node chatRedTip => skin.Need("ChatTran/ChatBtn/Tips");
    public Node heroGroupTrans => skin.Need("Right/Bottom/HeroGroup");
    Node invPage => skin.Need("Left/Up/Invite");

    /// <summary>
    /// An unknown frame id and a frame without an icon both fall back to the plain frame. The
    /// folder is put before either result.
    /// </summary>
    public static string FrameOf(int frame) => "Prop/" + (Data.Instance.PropInfoDic.GetValueOrDefault(frame)?.icon ?? $"m_{PropIds.PlainFrame}");

    public override void Init(params object[] args)
    {
        base.Init(args);
        info = (RoomInfo)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("Up/CloseBtn").Clicked += LeaveTeam;
        skin.Need<Button>("Right/Btns/StartBtn").Clicked += StartFB;
        skin.Need<Button>("Left/Mid/ShowBtn").Clicked += () => PanelMgr.instance.OpenPanel<EnemyInfoPanel>("", [enemyInfos!]);
        skin.Need<Button>("Left/Up/InviteBtn").Clicked += () => invPage.Active = !invPage.Active;
        FoldsElsewhere(invPage, skin.Need("Left/Up/InviteBtn"));
        invPage.Need<Button>("WordBtn").Clicked += () => InvitePlayer(World);
        invPage.Need<Button>("UnionBtn").Clicked += () => InvitePlayer(Union);

        skin.Need<Text>("Up/TitleText").Content = Text.Literal(info.name);
        ShowPurse();
        Watch("Gold_Event", _ => ShowPurse());
        Watch("Prop_Event", _ => ShowPurse());
        skin.Need<Image>("Left/Up/Icon").Sprite = $"FBTeamPanel/{info.FBID}";
        skin.Need<Image>("Right/Icon").Sprite = "Prop_/32_32/" + Function.Instance.GetPropInfo(RoomRules.Ticket)?.icon;
        // One ticket for each level of difficulty, the same price that the window for making a
        // room shows.
        skin.Need<Text>("Right/Icon/Count").Content = $"x{info.hardLevel}";

        Listen("SCLogic_LeaveRoom", LeaveRoomBack);
        Listen("SCPart_FBFightStart", FBFightStartBack);
        Listen("SCLogic_SendRelicAiInfo", SendRelicAiInfo);
        BindChatStrip(this);
        // Must be added before RefreshPanelInfo, which fetches it and counts on its being there.
        Members.Add<RowAim>();
        PlayerHeroGroup.Instance.RegistGHGPanel(this);
        // Undoes the registration when the panel closes, so that PlayerHeroGroup doesn't keep a
        // closed panel on its books.
        UntilClosed(() => PlayerHeroGroup.Instance.RemoveGHGPanel(this));
        RefreshPanelInfo();
        // Follows the Listen calls, so that the handler is in place when the answer comes.
        GetAIInfo();
    }

    Node Members => skin.Need("Right/Groups/Viewport/Content");

    void ShowPurse()
    {
        skin.Need<Text>("Up/Ticket/Count").Content = $"{Player.Instance.CountOf(RoomRules.Ticket):N0}";
        skin.Need<Text>("Up/Coin/Count").Content = $"{Player.Instance.Gold:N0}";
    }

    /// <summary>
    /// The enemy window is opened from here and goes with this one. Nothing happens if it isn't
    /// open.
    /// </summary>
    public override void OnClosing() => EnemyInfoPanel.instance?.Close();

    // ---- the room ----

    public void RefreshPanelInfo()
    {
        // Null if the player isn't in the list. The comparisons below then give false, so such a
        // player counts as neither master nor ready.
        var own = info.fBPlayers.Find(member => member.playerID == Player.Instance.UserId);
        isMaster = own?.isMaster == 1;
        skin.Need<Text>("Left/Up/RoomMes").Content = "{房间号}：" + info.id;
        skin.Need<Text>("Left/Up/RoomPas").Content = "{房间密码}：" + (string.IsNullOrEmpty(info.passworld) ? "{无}" : info.passworld);
        skin.Need<Text>("Left/Up/LevelMes").Content = info.fbName;
        skin.Need<Text>("Left/Up/PNum").Content = "{人数}：" + $"{info.nowPlayer}{Function.OutOf(info.maxPlayer)}";
        skin.Need("Left/Up/InviteBtn").Active = skin.Need("Right/Btns/StartBtn").Active = isMaster;
        // This can only close the page: a player who is no longer master loses it, while a master
        // who had it shut doesn't see it spring open.
        invPage.Active &= isMaster;

        bool isReady = own?.isReady > 0;
        skin.Need("Right/Bottom/ReadyLock").Active = isReady;
        skin.Need<Text>("Right/Btns/ReadyBtn/Text").Content = isReady ? "{取消准备}" : "{准备就绪}";
        // Replaces the action at each redraw, so one tap sends either the ready or the cancel
        // request. Adding handlers would pile both up.
        skin.Need<Button>("Right/Btns/ReadyBtn").Only(isReady ? ReadyCancel : ReadyToPlay);
        // The player's own state comes first, then anyone else's, then the role. With three
        // members of whom one isn't ready, that one is told to choose troops and the other two
        // that somebody isn't ready.
        skin.Need<Text>("Right/Hint").Content =
            !isReady ? "{选好队伍后点击准备就绪}" : info.fBPlayers.Exists(member => member.isReady == 0) ? "{还有人没有准备好}" : isMaster ? "{全员就绪，可以出发}" : "{等待房主出发}";

        // Has to come before DestroyRows, while the old rows still exist.
        Members.Get<RowAim>()!.RowsMove();
        Members.DestroyRows();
        info.fBPlayers.ForEach(member => ShowMember(Members.Need("Player").Row(), member));
        // Fills up with free seats: 3 members in a room for 5 give 2 of them. In a room for 50
        // with 12 members it stops at 20 rows, so 8 are added.
        for (int seat = info.fBPlayers.Count; seat < Math.Min(info.maxPlayer, MostSeatsShown); seat++)
            Members.Need("FreeSeat").Row();
    }

    void ShowMember(Node row, FBPlayerInfo member)
    {
        row.Name = $"{member.playerID}";
        row.Need<Text>("Info/PlayerName").Content = member.playerName;
        row.Need<Text>("Info/UnionName").Content = LordView.UnionInBrackets(member.unionName);
        row.Need<Text>("Info/TroopPower").Content = "{队伍评分}：" + $"{member.power:N0}";
        row.Need<Image>("Info/HeadIcon").Sprite = $"Hero/HeadImg/{member.headID}";
        row.Need<Image>("Info/HeadFrame").Sprite = FrameOf(member.frameID);
        row.Need<Image>("Info/OnLine").Sprite = member.onLine != 0 ? "UnionPanel/UnionMeb/GreenPoint1" : "UnionPanel/UnionMeb/GreenPoint2";
        row.Need("Info/Master").Active = member.isMaster == 1;
        row.Need("Info/Prepare").Active = member.isReady != 0;
        row.Need("Text").Active = member.isReady == 0;
        // Shown to the master alone, and not on the master's own row. As isMaster is read here,
        // RefreshPanelInfo must set it before it draws the rows.
        row.Need("KickBtn").Active = isMaster && member.isMaster != 1;
        row.Need<Button>("KickBtn").Clicked += () => KickOut(member.playerID);
        ShowHeroes(row.Need("Group"), member.herosID);
    }

    /// <summary>The heroes of five troops move closer together.</summary>
    static void ShowHeroes(Node group, List<int> heroes)
    {
        const float apart = 50, room = 250;
        // Heroes stand 50 apart until the row would be wider than 250. Six heroes need exactly 5 ×
        // 50, while eleven get 250 / 10 = 25 each. Max keeps the divisor at 1 or more for a single
        // hero or none.
        float step = MathF.Min(apart, room / Math.Max(1, heroes.Count - 1));
        foreach (var (at, hero) in heroes.Index())
        {
            var item = group.Need("Item").Row();
            item.Need<Image>("Icon").Sprite = Function.SmallHead(hero);
            item.Position += new Vector2(at * step, 0);
        }
    }

    // ---- the ruin ----

    public void GetAIInfo() => GameMgr.Ask("CSLogic_GetRelicAiInfo", info.FBID, info.hardLevel);

    void SendRelicAiInfo(ProtocolBytes proto)
    {
        var prizes = skin.Need("Left/Down/Props/V/C");
        prizes.DestroyRows();
        // The message is read from front to back, prizes first and enemies after, so these two
        // reads can't change places.
        proto.GetProps().ForEach(prop => GameMgr.Instance.InitPropObj(prizes, prop, true));
        enemyInfos = proto.GetList(EnemyInfo.SmallestBytes, EnemyInfo.Read);
        skin.Need<Text>("Left/Mid/Group").Content = "{守军队伍数}：" + enemyInfos.Count;
        skin.Need<Text>("Left/Mid/T/Count").Content = EnemyInfoPanel.SoldiersOf(enemyInfos);
    }

    // ---- requests ----

    void ReadyToPlay()
    {
        // No choice and an empty one both end in the hint, so a ready request carries at least one
        // troop. The count goes before the troops: 4, 7 and 9 are sent as 3, 4, 7, 9.
        if (PlayerHeroGroup.Chosen(this) is { Count: > 0 } troops)
            GameMgr.Ask("CSLogic_FBIsReady", [troops.Count, .. troops]);
        else
            GameMgr.Instance.XFTip("{请先选择出战队伍}");
    }

    static void ReadyCancel() => GameMgr.Ask("CSLogic_FBNoReady");
    static void StartFB() => GameMgr.Ask("CSLogic_FBTeamStartFight");
    /// <summary>
    /// Only asks. The panel stays open until SCLogic_LeaveRoom arrives and LeaveRoomBack closes it.
    /// </summary>
    static void LeaveTeam() => GameMgr.Ask("CSLogic_LeaveFBTeam");

    void KickOut(ulong playerID)
    {
        // Checked again at the tap, with the role that the last RefreshPanelInfo found.
        if (isMaster)
            GameMgr.AskAbout("CSLogic_KickOutFBTeam", playerID);
        else
            GameMgr.Instance.XFTip("{仅房主可以踢人}");
    }

    void InvitePlayer(int type)
    {
        invPage.Active = false;
        GameMgr.Ask("CSLogic_FBInvite", type);
    }

    void LeaveRoomBack(ProtocolBytes proto) => Close();

    void FBFightStartBack(ProtocolBytes proto)
    {
        // The room's id is handed on to the fight before this panel closes and takes the enemy
        // window with it.
        PanelMgr.instance.OpenPanel<TeamFightPanel>("", info.id);
        PanelMgr.instance.OpenPanel<FBLoadPanel>();
        Close();
    }
}
