/*
 * Leads the client through the screens around a dungeon: the list of rooms, the room itself, the
 * start, and the result panel. OpenList and MakeRoom bring a test to its starting point, presses
 * then go to nodes by their path, and the checks read the visible rows and compare them with the
 * server's rooms. List and Room reach for the open panel and can be used just while it is there.
 * One test needs no screen: it compares the client's maps with the server's ruins.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>From the list of rooms to the start, and the screen at the end of a fight.</summary>
public sealed class RoomScreenTests() : HudRun(rich: true)
{
    static Node List => FBTeamPanel.instance!.skin;
    static RoomInfoPanel Room => RoomInfoPanel.instance!;
    /// <summary>
    /// Counts the visible rows, since hidden ones may remain in the list's content.
    /// </summary>
    static List<Node> Lines => ActiveIn(List.Need("Right/TeamList/Mask/Content"));
    /// <summary>
    /// Rows without an Info node are not members and are left out.
    /// </summary>
    static List<Node> Members => ActiveIn(Room.skin.Need("Right/Groups/Viewport/Content")).FindAll(row => row.Find("Info") is not null);

    /// <summary>
    /// The added wait lets what a press sets off come through, so tests can check or press again
    /// right after it.
    /// </summary>
    protected override void Press(Node node)
    {
        base.Press(node);
        Wait(0.6f);
    }

    void OpenList()
    {
        Panels.OpenPanel<FBTeamPanel>("", 44);
        RoundTrip();
        Wait(0.5f);
    }

    /// <summary>
    /// The two buttons share a name: the first opens the form, the second, inside it, makes the
    /// room.
    /// </summary>
    void MakeRoom()
    {
        OpenList();
        Press(List, "Right/CreateBtn");
        Press(List, "CreateRoom/CreateBtn");
    }

    [Fact]
    public void In_every_layout_a_way_leads_from_a_safe_start_to_each_group_and_a_ruin_keeps_its_obstacles()
    {
        CityFightMapData.Instance.ReadTeamFightMap();
        var ruins = server.Game.Rooms.Ruins;
        Assert.Equal(9, ruins.Count);
        foreach (var (key, ruin) in ruins)
        {
            var map = Data.Instance.teamMapDatasDic[key];
            // One line of the map's text must give one item; a line lost or read twice would show
            // here.
            Assert.Equal(LoadRes.Load<string>(key.Asset)!.Split('\n').Length, map.mapItemsDic.Count);
            // Obstacles are compared with those of the third difficulty for all difficulties, as
            // they must not depend on it.
            Assert.Equal(ruins[key with { diffcult = 3 }].Layout.Bounds.Select(item => (item.AbsPos, item.ItemSize)), map.Bounds.Select(item => (item.AbsPos, item.ItemSize)));
            Assert.Equal(TeamMapItemType.BoosAI, map.AiItems[^1].type);
            var boss = ruin.Monsters.Last().Row.aiKey;
            // The boss must be the last row of his ruin in the table: if he has id 5, there may be
            // no 6, or monsters would be left without a post on the map.
            Assert.DoesNotContain(boss with { id = boss.id + 1 }, Data.Instance.btAiInfosDic.Keys);
            // The way must exist and be longer than the reach in which the monster looks for
            // troops, so nobody is attacked at the start. No way at all gives a count of 0 and
            // fails as well.
            Assert.All(map.AiItems, post => Assert.True(map.FindWay(map.PlayerCreatePos, post.AbsPos).Count > post.AiCheckSize.X, $"{key}: {post.AbsPos}"));
        }
    }

    [Fact]
    public void A_lord_makes_a_room_looks_at_the_garrison_gets_company_and_sets_out()
    {
        MakeRoom();
        Assert.Null(FBTeamPanel.instance);
        RoundTrip();
        Room.GetAIInfo();
        Press(Room.skin, "Left/Mid/ShowBtn");
        Assert.Equal(5, ActiveIn(Room.skin.Need("Left/Down/Props/V/C")).Count);
        var groups = ActiveIn(EnemyInfoPanel.instance!.skin.Need("List/V/C"));
        Tap(groups[1].Need("Group").Children[2]);
        Assert.NotNull(BattelHeroInfo.instance);
        BattelHeroInfo.instance.Close();
        Press(EnemyInfoPanel.instance.skin, "CloseBtn");

        // Enough time for another lord to join, which the two rows below rely on.
        Pass(7);
        RoundTrip();
        // The first row is the master's own, and he can't send himself away.
        Assert.Equal([false, true], Members.Select(row => row.Need("KickBtn").Active));
        Assert.StartsWith("人数：2/", Shown(Room.skin, "Left/Up/PNum"));
        Press(Room.skin, "Left/Up/InviteBtn");
        Press(Room.skin, "Left/Up/Invite/UnionBtn");
        Assert.Equal(Server.Channel.Union, Assert.Single(server.Game.Rooms.Of(lord)!.Invited).Channel);
        Press(Room.skin, "Right/Bottom/HeroGroup/2");
        // The press takes troop 2 out of the choice; higher numbers are left out of the
        // comparison.
        Assert.Equal([1], PlayerHeroGroup.Chosen(Room).Where(troop => troop <= 3));
        Press(Room.skin, "Right/Btns/ReadyBtn");
        Assert.True(Room.skin.Need("Right/Bottom/ReadyLock").Active);

        // Read just before the start, as making the room must not be confused with setting out,
        // which costs the ticket.
        int tickets = Player.Instance.CountOf(RoomRules.Ticket);
        Press(Room.skin, "Right/Btns/StartBtn");
        Assert.Null(RoomInfoPanel.instance);
        Assert.Equal(tickets - 1, Player.Instance.CountOf(RoomRules.Ticket));
    }

    [Fact]
    public void A_start_leaves_no_other_screen_under_the_map_and_keeps_the_chat_with_its_words_in_front()
    {
        OpenList();
        Press(List, "Right/SpeedJoinBtn");
        Press(Room.skin, "Right/Btns/ReadyBtn");
        Press(Room.skin, "ChatTran/ChatBtn");
        stage.Type("Wait, I still need to");
        // Opens one more screen, so that the start has to clear something away besides the room.
        GameMgr.Instance.RequestAIHeroDetail(31, 1, 1, server.Game.Rooms.Of(lord)!.Ruin.Monsters.First().Row.bTAiHeroInfos[0].heroNum);
        Assert.True(ChatPanel.instance is not null && BattelHeroInfo.instance is not null);
        // The room belongs to someone else, so the start comes with time and not from a press
        // here.
        Pass(4);
        RoundTrip();
        Wait(2);
        // The exact list proves that the room and the hero's pane are gone, and that the chat lies
        // in front of the map.
        Assert.Equal([Hud.skin, TeamFightPanel.instance!.skin, ChatPanel.instance!.skin], Layer(PanelLayer.Panel).Children);
        Assert.Equal("Wait, I still need to", ChatPanel.instance.inputField.Content);
    }

    [Fact]
    public void A_wrong_password_and_a_wrong_number_leave_the_list_usable()
    {
        OpenList();
        Press(List, "Left/DifList/LvBtn3");
        Assert.Equal(1, FBTeamPanel.instance!.DefaultDiff);
        var locked = server.Game.Rooms.All.Single(room => room.IsLocked);
        // The largest int is a number no room has, and with ten digits it also shows that the
        // field cuts nothing off. The locked room comes second because its row is needed after the
        // loop.
        foreach (var (number, found) in new[] { (int.MaxValue, 0), (locked.Id, 1) })
        {
            var field = List.Need<Input>("Right/FindRoomInputField");
            field.Content = $"{number}";
            Assert.Equal($"{number}", field.Content);
            Press(List, "Right/FindBtn");
            Assert.Equal(found, Lines.Count);
        }

        Press(Lines[0], "JoinBtn");
        List.Need<Input>("RoomPassWord/InputField").Content = "123456789012345678901234";
        Press(List, "RoomPassWord/JoinBtn");
        // A refusal must give back the button and put the cursor in the field, so the player can
        // try again without closing anything.
        Assert.True(Lines[0].Need<Button>("JoinBtn").Interactable && List.Need<Input>("RoomPassWord/InputField").Focused);
        List.Need<Input>("RoomPassWord/InputField").Content = locked.Password;
        Press(List, "RoomPassWord/JoinBtn");
        // Whoever joins is not the master and sees no button to send others away.
        Assert.DoesNotContain(Members, row => row.Need("KickBtn").Active);
        Press(Room.skin, "Up/CloseBtn");
        Assert.Null(RoomInfoPanel.instance);
    }

    [Fact]
    public void A_troop_that_has_left_loses_its_mark_and_a_former_master_his_buttons()
    {
        isOneSided = true;
        MakeRoom();
        Pass(7);
        RoundTrip();
        // Changed on the client alone, as if the troop had marched off while the room was open.
        Player.Instance.TroopsList.Find(troop => troop.TroopsNum == 1)!.TroopsState = TroopState.Marching;
        // Two taps, because a mark that merely switches would be off after one of them and on
        // after the other.
        for (int tap = 0; tap < 2; tap++)
        {
            Press(Room.skin, "Right/Bottom/HeroGroup/1");
            Assert.DoesNotContain(1, PlayerHeroGroup.Chosen(Room));
        }

        // Swaps 1 and 0 for both members, so the room passes to the other lord.
        Room.info.fBPlayers.ForEach(member => member.isMaster = 1 - member.isMaster);
        Room.RefreshPanelInfo();
        Assert.DoesNotContain([.. Members.Select(row => row.Need("KickBtn")), Room.skin.Need("Right/Btns/StartBtn"), Room.skin.Need("Left/Up/InviteBtn")], button => button.Active);
    }

    [Theory]
    [InlineData(0, "win")]
    [InlineData(-1, "fail")]
    public void The_result_shows_its_stars_and_takes_no_tap_for_two_seconds(int result, string emblem)
    {
        isOneSided = true;
        // After the result come two stars, each with its state and text: the first is won, the
        // second is not, which gives the true and false checked below.
        Push("FightGetNewProp", result, 2, 1, "{胜利}", 0, "{失败}", 1, 1432, 3);
        var screen = FightRetPanel.instance!.skin;
        Assert.Equal([emblem], screen.Children.Where(child => child.Active && child.Get<Figure>() is not null).Select(child => child.Name));
        Assert.Equal([true, false], ActiveIn(screen.Need("StarList")).Select(row => row.Need("Img").Active));

        // The tap at 1.5 seconds falls within the pause and is ignored; the one at 2.5 seconds
        // closes the screen.
        Wait(1.5f);
        Tap(screen);
        Assert.NotNull(FightRetPanel.instance);
        Wait(1);
        Tap(screen);
        Assert.Null(FightRetPanel.instance);
    }
}
