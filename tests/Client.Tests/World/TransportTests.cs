/*
 * Sends wagons of resources between members of a union and checks that nothing is lost or
 * delivered twice. The first test goes through the screens, from the member list to the wagon on
 * the map, and calls the wagon back. The others send requests directly, to reach a second player
 * and the refusals. Server time is skipped to move a wagon along, and the client is restarted or
 * left out to show that the journey belongs to the server.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The rich lord sends resources to members of their union.</summary>
public sealed class TransportTests() : UnionRun(rich: true)
{
    const int Wood = 2, Iron = 4;

    static WorldSpacePanel Map => WorldSpacePanel.Instance!;
    static Node Loading => Map.FriendInfoPL.Need("CanTrans");
    /// <summary>
    /// There must be exactly one wagon in the client's list. It stays there after its return, but
    /// then has no figure on the map.
    /// </summary>
    static TranserInfo Wagon => Assert.Single(Map.transerInfos);

    /// <summary>
    /// A pane can be pressed only when the answer is in and the sliding has ended, so both are
    /// awaited.
    /// </summary>
    void Rest()
    {
        RoundTrip();
        Until(() => !Map.PanesAreMoving);
    }

    static void Choose(string resource, float share) => Loading.Need<Slider>($"TransSource/TransSourceContent/{resource}Item/TransSlider").Value = share;

    /// <summary>
    /// Goes around the loading pane, whose sliders would not allow the amounts that are to be
    /// refused.
    /// </summary>
    void Send(ulong receiver, int kind, int count)
    {
        GameMgr.AskAbout("CSLogic_StartTransport", receiver, 1, 1, kind, count);
        RoundTrip();
    }

    [Fact]
    public void Wood_is_sent_from_the_member_list_and_called_back_and_nothing_is_lost()
    {
        // Leaves no stone and 100 iron, so that the load can be foretold: all the iron, and wood
        // for the rest.
        server.Game.Do(game => game.Treasury.Take(lord, new(0, 0, lord.Stone, lord.Iron - 100)));
        var wood = lord.Wood;
        Panels.OpenPanel<WorldSpacePanel>();        // one that is open already is no hindrance
        Panels.OpenPanel<PersonalInfoPanel>();      // a ranking leads from here to the union
        OpenUnion();
        TurnTo("UnionMebListFun");
        Tap(ActiveIn(Groups.Need("Item4/ItemContent"))[0]);
        // Several buttons bear this name, and only that of the opened menu is visible.
        Press(Menus.GetAll<Button>().Single(button => button.Node is { Name: "HelpBtn", Visible: true }).Node);
        Rest();
        Assert.Null(PersonalInfoPanel.instance);
        var (member, told) = (Map.showingPlayerInfo!, Shown(Loading, "TransBtn/TransTimeTick"));
        Choose("Iron", 1);
        Assert.EndsWith(": 65", Shown(Loading, "TransSource/TransSourceContent/IronItem/TransMsg/TransGetNumText"));     // of a hundred
        // Asks for all the wood, but the slider gives only what the iron has left free in the
        // wagon.
        Choose("Wood", 1);
        Press(Loading.Need("TransBtn"));
        Rest();
        // The smaller of what the member still takes today and what the sender's best trading
        // building can carry.
        var load = Math.Min(member.AcceptCount, (int)server.Game.Effects.Best(lord, (int)BuildTypeEnum.ShangZhan, BuildingEffect.TransportLoad));
        Assert.Equal([(Wood, load - 100), (Iron, 100)], Wagon.takeProps.Select(line => (line.PropId, line.PropCount)));
        // The time shown before the start has to be the time that the wagon really needs.
        Assert.Equal((wood - load + 100, 0, told), (Player.Instance.WoodCount, Player.Instance.IronCount, Function.Instance.GetTimeTick(Wagon.needTime)));

        var half = Wagon.needTime / 2;
        server.Game.Skip(TimeSpan.FromSeconds(half));
        // Both the wagon and the amount counted for the receiver have to survive the restart.
        Restart();
        Assert.Equal(load, server.Game.Transports.SentTo(member.userId));
        Panels.OpenPanel<WorldSpacePanel>();
        Rest();
        Assert.Equal(half, Wagon.goedTime);
        Map.LookAt(Wagon.NowMapPos);
        Press(Wagon.tf!.Need("Bounds"));
        Rest();
        Press(Map.MyTransHoresInfoPL.Need("CancelTHBtn"));
        // The way back starts where the wagon is and is shorter than the half already driven, not
        // the whole journey again.
        Assert.InRange(Wagon.needTime, half / 2, half - 1);
        // What is called back no longer counts towards the receiver's day.
        Assert.Equal(0, server.Game.Transports.SentTo(member.userId));
        Assert.Equal("返回[Ada]的城市...", Read(Map.MyTransHoresInfoPL, "MapInfo/SmallMapBorder/TransHorseStateText"));

        Tap(Map.MyTransHoresInfoPL.Need("CloseBtn"));
        Tap(Wagon.tf!.Need("Bounds"));      // while the pane still slides out
        Rest();
        Assert.Equal([$"{load - 100:N0}", "100"], Map.MyTransHoresInfoPL.Need("THTransingInfo/PropList").Children.Where(slot => slot.Active).Select(slot => Shown(slot, "Count")));
        var countdown = Shown(Map.MyTransHoresInfoPL, "THTransingInfo/THTimeTickText");
        Wait(1.5f);
        Assert.NotEqual(countdown, Shown(Map.MyTransHoresInfoPL, "THTransingInfo/THTimeTickText"));

        server.Game.Skip(TimeSpan.FromSeconds(Wagon.needTime));
        Rest();
        // Everything is back without tax, and the pane of the wagon has closed together with its
        // journey.
        Assert.Equal((wood, 100, null, false), (Player.Instance.WoodCount, Player.Instance.IronCount, Wagon.tf, Map.MyTransHoresInfoPL.Active));
        Map.OpenFriendInfoPL(member, true);
        Assert.True(Map.FriendInfoPL.Need("TitleTranBtn").Active);

        // Others have sent him nearly all that he takes in today.
        OnServer(game =>
        {
            (game.World.Transported, game.World.TransportedOn) = (new() { [member.userId] = member.AcceptCount - 7 }, game.Clock.Today);
            game.WorldMap.SendMembers(lord);
        });
        // The member is looked up again, since the entry held from before does not know the new
        // amounts. Only 7 are left to accept, however full the slider.
        Map.OpenFriendInfoPL(Map.playerInfos.Find(known => known.userId == member.userId)!, false);
        Choose("Wood", 1);
        Assert.EndsWith(": 7", Shown(Loading, "TransSource/TransSourceContent/WoodItem/TransMsg/TransNumText"));
    }

    /// <summary>
    /// The receiver is a real player, so that the delivery can be read from the mails. One member
    /// has to leave first to make room.
    /// </summary>
    [Fact]
    public void A_fellow_player_gets_what_the_tax_leaves_once()
    {
        Server.Player other = null!;
        server.Game.Do(game =>
        {
            game.Unions.Release(Mine, Mine.Members[^1].Lord);
            game.Unions.Admit(Mine, other = game.Roles.Add(7, "Fellow", 1));
        });
        Send(other.Id, Wood, 100);
        // The second request meets a wagon that is still out and must not send anything.
        Send(other.Id, Wood, 100);
        AssertTold("运输车还没有回城");
        LoadScene();        // the wagon waits neither for its sender nor for a clock that was ahead
        Until(() => lord.Session is null);
        server.Game.Skip(TimeSpan.FromDays(-9));
        // The clock now stands eight days before the sending, and the delivery must have been made
        // all the same.
        server.Game.Skip(TimeSpan.FromDays(1));
        Assert.Contains(other.Mails, mail => mail.Theme == "{盟友送来的资源}");
        Reconnect();
        server.Game.Skip(TimeSpan.FromDays(1));
        // After a further day there is still only one mail from this lord. Of 100 wood it brings
        // 65, the tax being 35.
        var gift = Assert.Single(Assert.Single(other.Mails, mail => mail.Theme == "{盟友送来的资源}" && mail.Text.StartsWith(lord.Name)).Gift);
        Assert.Equal((Wood, 65, null), (gift.PropId, gift.PropCount, lord.Transport));
    }

    /// <summary>
    /// Each refusal has its own tip, and no wagon may be left behind.
    /// </summary>
    [Fact]
    public void What_cannot_be_sent_is_refused()
    {
        isOneSided = true;
        var member = Mine.Members[1].Lord;
        // One less than the 6 iron that a case below tries to send.
        server.Game.Do(_ => lord.Iron = 5);
        (ulong To, int Kind, int Count, string Tip)[] cases =
        [
            (lord.Id, Wood, 1, "只能运输给本联盟的其他成员"), (member, Wood, -1, "请先选择数量"), (member, 6, 1, "请先选择数量"),
            (member, Wood, int.MaxValue, "运输车装不下这么多"), (member, Iron, 6, "资源不足"),
        ];
        // The cases are the lord as receiver, a negative count, a kind that cannot be sent, a load
        // beyond the wagon and more than is owned. The largest int also exceeds the lord's wood,
        // so its tip shows that the load is checked before the stock.
        foreach (var (to, kind, count, tip) in cases)
        {
            Send(to, kind, count);
            AssertTold(tip);
            Assert.Null(lord.Transport);
        }
    }
}
