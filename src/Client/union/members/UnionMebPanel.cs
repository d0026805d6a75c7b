/*
 * Asks for the union's members, shows them as cards in rank groups, and drives one of two menus
 * that float beside the chosen card. MemberGroups keeps the records and cards, while FinishCard
 * adds what depends on the viewer. Choose sets toFunData and funsAroundTrans together; PlaceMenus
 * follows that card as the list scrolls, and Act carries out the tapped button for that member.
 * UnionMebLvSetPanel reports a rank change through DeleteOldMeb and then UpdateMeb.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The members of the own union, who is there, and a menu for the chosen one.</summary>
public sealed class UnionMebPanel : UnionPanelBase<UnionMebPanel>
{
    const string OnlineImg = "UnionPanel/UnionMeb/GreenPoint1", OfflineImg = "UnionPanel/UnionMeb/GreenPoint2";

    MemberGroups groups = null!;
    Node list = null!, menus = null!, highMenu = null!, lowMenu = null!;
    int myUnionLv = UnionRanks.Lowest;
    /// <summary>The chosen member and their card.</summary>
    UnionMebData? toFunData;
    /// <summary>
    /// It may point to a card that is gone once the list has been laid out again, so its users test
    /// Alive first.
    /// </summary>
    Node? funsAroundTrans;

    /// <summary>
    /// This is the list of the groups themselves, so a removal here changes what they show next. It
    /// can't be read before InitComponent has created them.
    /// </summary>
    public List<UnionMebData> unionMebDatas => groups.Members;

    protected override void InitComponent(Node skinTrans)
    {
        base.InitComponent(skinTrans);
        ChangeFocusCreatedFunBtn(UnionMebListFunBtn.Node);
        list = CreatedContent.Need("UnionMebListContent");
        menus = list.Need("PlayerFunsContentMask/PlayerFunsContent");
        (highMenu, lowMenu) = (menus.Need("UnionHighLvFuns"), menus.Need("UnionLowLvFuns"));
        groups = new(list, FinishCard);
        skinTrans.Need<Button>("BackImg/NoticeBtn").Clicked += Opens<UnionJurisdictionPanel>();
    }

    protected override void AddEventListener()
    {
        base.AddEventListener();
        skin.Need<Button>("").Clicked += HideMenus;
        FoldsElsewhere(highMenu);
        FoldsElsewhere(lowMenu);
        groups.Changed += HideMenus;
        list.Need<Scroll>("UnionMebList").Moved += _ => PlaceMenus();
        // The node's name is the key that Act switches on. A button renamed in the skin would do
        // nothing, as Act has no default case.
        foreach (var button in highMenu.Need("FunBtns").Children.Concat(lowMenu.Need("FunBtns").Children))
            button.Need<Button>("").Clicked += () => Act(button.Name);
        Listen("SCLogic_GetUnionMebInfoBack", OnMembers);
        Listen("SCLogic_RemoveMebBack", OnRemoved);
        GameMgr.Ask("CSLogic_GetUnionMebInfo");
    }

    // ---- the list ----

    void OnMembers(ProtocolBytes message)
    {
        // Remembers the member by id, because record and card are looked up afresh after reading.
        // With both menus hidden it is null, and no menu comes back.
        ulong? chosen = highMenu.Active || lowMenu.Active ? toFunData?.userId : null;
        groups.Read(message);
        // Set before the layout because FinishCard compares this rank. If the own record isn't in
        // the answer, the former rank stays.
        myUnionLv = Member(Player.Instance.UserId)?.unionLv ?? myUnionLv;
        groups.LayOut();
        // The menu returns only if the member is still listed and their card can be seen.
        if (chosen is { } id && Member(id) is { } member && groups.CardOf(member) is { Visible: true } card)
            Choose(member, card);
    }

    UnionMebData? Member(ulong id) => unionMebDatas.Find(member => member.userId == id);

    void FinishCard(Node card, UnionMebData member)
    {
        bool online = member.onlineState == 1;
        card.Need<Image>("PlayerMsgs/OnlineState").Sprite = online ? OnlineImg : OfflineImg;
        var away = card.Need<Text>("PlayerMsgs/DmgCountOrOffLineText");
        // One of three things shows: the online mark, the time of absence, or the plain offline
        // mark. For an absent member seen by a rank below SeeAbsence, the first two are off and
        // the third is on.
        away.Node.Active = !online && myUnionLv >= UnionRights.SeeAbsence;
        away.Content = member.offLineTime;
        card.Need("PlayerMsgs/Online").Active = online;
        card.Need("PlayerMsgs/Offline").Active = !online && !away.Node.Active;
        card.Need<Button>("").Clicked += () => Choose(member, card);
    }

    void OnRemoved(ProtocolBytes message)
    {
        int rank = message.GetInt();
        ulong id = message.GetULong();
        // Id and rank must both match, so a record that has another rank by now stays in the list.
        unionMebDatas.RemoveAll(member => member.userId == id && member.unionLv == rank);
        int group = MemberGroups.GroupOf(rank);
        // A group left without members is shown folded.
        groups.ShowPlayers(group, unfolded: groups.In(group).Count > 0);
    }

    /// <summary>A member has another rank now, and leaves the group of the old one.</summary>
    public void DeleteOldMeb(ulong ID, int lv, int newLv)
    {
        if (lv == 0 || ID == 0)
            return;
        // The new rank in the record is what takes the member out of the old group, so it is
        // written before that group is shown again. An unknown id changes no record.
        Member(ID)?.unionLv = newLv;
        groups.ShowPlayers(MemberGroups.GroupOf(lv), unfolded: true);
    }

    /// <summary>They arrive in the group of the new one.</summary>
    public void UpdateMeb(ulong id, int lv)
    {
        // The comparison holds only once DeleteOldMeb has written the rank. For an unknown member
        // nothing is drawn.
        if (Member(id)?.unionLv == lv)
            groups.ShowPlayers(MemberGroups.GroupOf(lv), unfolded: true);
    }

    // ---- the menu ----

    void Choose(UnionMebData member, Node card)
    {
        // Hides while funsAroundTrans still points to the former card. After the assignment below,
        // that card would keep its selection mark.
        HideMenus();
        (toFunData, funsAroundTrans) = (member, card);
        card.Need("Select").Active = true;
        (myUnionLv >= UnionRights.ChangeRanks ? highMenu : lowMenu).Active = true;
        PlaceMenus();
    }

    void HideMenus()
    {
        highMenu.Active = lowMenu.Active = false;
        if (funsAroundTrans is { Alive: true } card)
            card.Need("Select").Active = false;
    }

    /// <summary>Right of the card, or left of it where there is no room; whole as long as anything of the card is seen.</summary>
    void PlaceMenus()
    {
        if (funsAroundTrans is not { Alive: true } card)
            return;
        var room = menus.Parent!;
        var (min, max) = room.Box;
        var half = menus.Size / 2;
        var place = card.Need("PlayerFuns").To(room, Vector2.Zero);
        // Mirrors the place about the card's own X. With the card at 300, the place at 500, half a
        // width of 80 and the edge at 550, 580 is too far, so X becomes 2 * 300 - 500 = 100.
        if (place.X + half.X > max.X)
            place.X = 2 * card.To(room, Vector2.Zero).X - place.X;
        // Once the card has left the room, Y is no longer held and the menu scrolls away with it.
        // The menu must not be taller than the room, since Math.Clamp throws when its lower bound
        // is above the upper.
        if (card.Overlaps(room))
            place.Y = Math.Clamp(place.Y, min.Y + half.Y, max.Y - half.Y);
        menus.Position = place;
    }

    void Act(string button)
    {
        if (toFunData is not { } member)
            return;
        switch (button)
        {
            case "MsgBtn":
                GameMgr.Instance.GetOtherPlayerInfo(member.userId);
                break;
            case "HelpBtn":
                SendGoods(member);
                break;
            case "LvUpDwonBtn":
                // Passes the record itself, whose rank becomes the first selection there.
                PanelMgr.instance.OpenPanel<UnionMebLvSetPanel>("", member);
                break;
            case "RemoveBtn":
                GameMgr.AskAbout("CSLogic_RemoveMeb", member.userId);
                break;
        }
    }

    void SendGoods(UnionMebData member)
    {
        // Both checks come before CloseOtherPanel, so a player without the building, or one who
        // may not leave, stays on this screen.
        if (Player.Instance.BuildOf(BuildTypeEnum.ShangZhan) is null)
        {
            GameMgr.Instance.XFTip("{请先建造一个运输站}");
            return;
        }
        if (!MainPanel.MayLeave())
            return;
        // The union's screens would cover the map, and the map those that have led to the union, such as a ranking.
        PanelMgr.instance.CloseOtherPanel();
        WorldSpacePanel.OpenTransUserId = member.userId;        // a map that was open has forgotten its own
        PanelMgr.instance.OpenPanel<WorldSpacePanel>();
    }
}
