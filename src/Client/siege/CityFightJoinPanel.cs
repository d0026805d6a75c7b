/*
 * Lets the player choose troops and enter a siege. InitHeroGroup fills slots and chooses the
 * troops that can fight, and Step drops those that no longer can. Choices go through
 * SetHeroChooseState, which keeps choosedTroops, the mark on the slot and the join button in
 * agreement. The server's answer about the room replaces the unions, rewards and players as a
 * whole and redraws them; it may itself allow joining, since FightsThere looks among those
 * players.
 */
namespace Marrowgate.Client;

/// <summary>The room in front of a running siege: the two unions, who is in the battle already, and the troops with which the player enters.</summary>
public sealed class CityFightJoinPanel : PanelBase<CityFightJoinPanel>, IChatPanel
{
    const string Unions = "Left/UnionContent/";

    public int CityNum;
    /// <summary>Their numbers, in the order in which they were chosen.</summary>
    public readonly List<int> choosedTroops = [];
    /// <summary>By the numbers of the troops that the player has.</summary>
    readonly Dictionary<int, Node> slots = [];
    List<int> joinRewards = [];
    List<JoinCityFightPlayerInfo> playerInfos = [];
    JoinCityFightUnionInfo myInfo = new(), enmyInfo = new();
    Button JoinBtn = null!;

    public Node chatClone => chatParent.Need("Text");
    public Node chatParent => skin.Need("Bottom/ChatTran/ChatList/Content");
    public Node chatRedTip => skin.Need("Bottom/ChatTran/ChatBtn/Tips");

    public override void Init(params object[] args)
    {
        base.Init(args);
        CityNum = (int)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Text>("Head/TitleText").Content = CityFightPanel.TitleOf(CityNum);
        skin.Need<Button>("Head/BackBtn").Clicked += Close;
        skin.Need<Button>(Unions + "JoinReward/JoinHead/JoinRewardDeatilBtn").Clicked += Opens<CityFightRewardPanel>(CityNum);
        JoinBtn = skin.Need<Button>("Right/RBottom/JoinBtn");
        JoinBtn.Clicked += () => RequestJoinCityFight(choosedTroops);
        BindChatStrip(this);
        Listen("SCLogic_CityFightRoomInfo", OnReciveCityFightRoomInfo);
        InitHeroGroup();
        RequestCityFightRoomInfo();
    }

    // ---- the player's troops ----

    void InitHeroGroup()
    {
        AllowJoining();
        // This sorts the player's own list in place, so other readers of it see the new order too.
        Player.Instance.TroopsList.Sort((one, other) => one.TroopsNum.CompareTo(other.TroopsNum));
        foreach (var troop in Player.Instance.TroopsList)
        {
            // A troop without a slot in the skin is left out of slots and can't be chosen here.
            if (skin.Find($"Right/RBottom/HeroGroup/{troop.TroopsNum}") is not { } slot)
                continue;
            slot.Need<Image>("").Sprite = Function.SmallHead(troop.GetMasterHeroNum());
            slot.Need("Lock").Active = false;
            slot.Need<Button>("").Clicked += () => OnTapTroop(troop.TroopsNum);
            // Must come before SetHeroChooseState, which looks the slot up by number.
            slots[troop.TroopsNum] = slot;
            // Null means that nothing keeps the troop from fighting, so it starts out chosen.
            if (PlayerHeroGroup.WhyNotFight(troop.TroopsNum) is null)
                SetHeroChooseState(troop.TroopsNum);
        }
    }

    /// <summary>A troop may come home or lose its soldiers while the room is open.</summary>
    protected override void Step()
    {
        foreach (var (number, slot) in slots)
        {
            bool isUnfit = PlayerHeroGroup.WhyNotFight(number) is not null;
            slot.Need<Image>("").Grey = isUnfit;
            // The test for a chosen troop is needed because SetHeroChooseState toggles and would
            // otherwise choose the unfit one. A troop that is fit again loses its grey but isn't
            // chosen anew.
            if (isUnfit && choosedTroops.Contains(number))
                SetHeroChooseState(number);
        }
    }

    void OnTapTroop(int number)
    {
        if (PlayerHeroGroup.WhyNotFight(number) is { } reason)
            GameMgr.Instance.XFTip(reason);
        else
            SetHeroChooseState(number);
    }

    void SetHeroChooseState(int number)
    {
        // Remove tells whether the number was there, which makes this a toggle: with 1 and 3
        // chosen, a tap on 1 leaves 3, and another gives 3, 1.
        if (!choosedTroops.Remove(number))
            choosedTroops.Add(number);
        slots[number].Need("Select").Active = choosedTroops.Contains(number);
        AllowJoining();
    }

    /// <summary>Whose troops fight there already may go back to them without bringing more.</summary>
    void AllowJoining() => JoinBtn.Interactable = choosedTroops.Count > 0 || FightsThere;

    /// <summary>
    /// False until the room's answer has come, as the list starts empty.
    /// </summary>
    bool FightsThere => playerInfos.Exists(player => player.userId == Player.Instance.UserId);

    /// <summary>
    /// The message carries the count before the numbers: city 7 with troops 1 and 3 is sent as 7,
    /// 2, 1, 3.
    /// </summary>
    void RequestJoinCityFight(List<int> troops)
    {
        // AllowJoining enables the button without a choice just for those who fight there already,
        // so they go straight in.
        if (troops.Count == 0)
            GameMgr.Instance.EnterSiege(CityNum);
        else if (MainPanel.MayLeave())       // a ruin's room would take them away from the siege when its team sets out
            GameMgr.Ask("CSLogic_JoinCityFight", [CityNum, troops.Count, .. troops]);
    }

    // ---- the room ----

    public void RequestCityFightRoomInfo() => GameMgr.Ask("CSLogic_CityFightRoomInfo", CityNum);

    /// <summary>
    /// The other union stands first in the message, then the player's; a tuple is evaluated from
    /// left to right, which keeps the reads in that order.
    /// </summary>
    void OnReciveCityFightRoomInfo(ProtocolBytes protocol)
    {
        (enmyInfo, myInfo) = (JoinCityFightUnionInfo.Read(protocol), JoinCityFightUnionInfo.Read(protocol));
        joinRewards = protocol.GetIds();
        playerInfos = protocol.GetList(JoinCityFightPlayerInfo.SmallestBytes, JoinCityFightPlayerInfo.Read);
        ShowPage();
    }

    void ShowPage()
    {
        // playerInfos has just changed, and with it perhaps FightsThere.
        AllowJoining();
        InitUnionInfo(enmyInfo, skin.Need(Unions + "EnmyUnion"));
        InitUnionInfo(myInfo, skin.Need(Unions + "MyUnion"));

        var PropContent = skin.Need(Unions + "JoinReward/JoinPropList/Mask/PropContent");
        PropContent.DestroyRows();
        // The room doesn't tell amounts, and rubies would show "x1".
        joinRewards.ForEach(id => GameMgr.Instance.InitPropObj(PropContent, new(id, 1), ShowCount: false).Need("Count").Active = false);

        var PlayerContent = skin.Need("Right/PlayerList/Mask/PlayerContent");
        PlayerContent.DestroyRows();
        playerInfos.ForEach(player => ShowPlayer(PlayerContent.Need("Item").Row(), player));
    }

    static void InitUnionInfo(JoinCityFightUnionInfo info, Node unionTrans)
    {
        // Sign 0 keeps the picture that the node already has.
        if (info.UnionSign != 0)
            unionTrans.Need<Image>("UnionBack/UnionSign").Sprite = UnionView.Sign(info.UnionSign);
        unionTrans.Need<Text>("UnionNameItem/NameItemText").Content = "{联盟}: " + LordView.Union(info.unionName);
        unionTrans.Need<Text>("UnionActiveItem/ActiveItemText").Content = "{繁荣度}: " + $"{info.active:N0}";
        unionTrans.Need<Text>("UnionTroopsItem/TroopsItemText").Content = "{参战队伍}: " + $"{info.troopsCount:N0}";
    }

    static void ShowPlayer(Node row, JoinCityFightPlayerInfo player)
    {
        row.Need<Image>("PlayerHead").Sprite = LordView.Face(player.headNum);
        row.Need<Image>("PlayerHead/PlayerBorder").Sprite = LordView.Frame(player.headFrameNum);
        row.Need<Text>("PlayerNameText").Content = Text.Literal(player.userName);
        row.Need<Text>("TroopsScoreText").Content = $"{player.troopsScore:N0}";
        // The list holds those who are in the battle already, so the state is the same for each.
        row.Need<Text>("PlayerStateText").Content = "{已进入战场}";
    }
}
