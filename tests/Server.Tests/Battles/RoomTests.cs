/*
 * Checks the rooms in which lords gather before a ruin, from creation to setting out. The
 * constructor fills the tables, connects Bo beside Ada, arms him and raises both city halls, then
 * empties both message queues. Tests speak through Ask, which sends a request and returns the
 * names of the messages that came back, and look into the server for seats, tickets and readiness.
 * Time is moved with Pass, as invented lords join and set out on their own.
 */
namespace Marrowgate.Server.Tests;

/// <summary>Ada and Bo, both of city hall 11 and with two troops, before the first ruin.</summary>
public sealed class RoomTests : SiegeRun
{
    /// <summary>
    /// Both are entered as ruins in the constructor, yet a room before Sealed is refused.
    /// </summary>
    const int OldCity = 44, Sealed = 47;
    const string Refusal = "SCLogic_ErrorTip", Changed = "SCLogic_RoomInfoBack", Left = "SCLogic_LeaveRoom", SetOut = "SCPart_FBFightStart";

    readonly TestClient bo;

    public RoomTests()
    {
        tables.landFaces.AddRange(new[] { OldCity, Sealed }.Select(id => new WorldMapLandFace { LandFaceId = id, faceType = LandFaceType.Ruins, RegionId = 1 }));
        Enumerable.Range(1, 3).ToList().ForEach(seat => AddRow(new(34, 1, seat)));
        // The middle key goes with the difficulty. Rows for difficulty 2 are missing here and are
        // added by the one test that needs them.
        Enumerable.Range(1, 4).ToList().ForEach(group => AddRow(new(31, 1, group)));
        bo = Play("Bo");
        Arm(Strong, "Bo");
        server.Game.Do(_ => Array.ForEach(["Ada", "Bo"], name => Player(name).Buildings.Find(building => building.Type == Buildings.Hall)!.Level = 11));
        Pass(1);
        // Whatever connecting and arming have sent is read away, so that the first Ask returns
        // nothing older than its request.
        News();
        News(bo);
    }

    /// <summary>
    /// Rooms without a player are passed over. Single throws when no room or more than one has a
    /// player in it, so a test must create the room first.
    /// </summary>
    Room Room => server.Game.Rooms.All.Single(room => room.Played.Count > 0);
    int TicketsOf(string name) => Player(name).CountOf(RoomRules.Ticket);

    /// <summary>The names of all that has come to that client since it last asked.</summary>
    List<string> Ask(TestClient client, string request, params object[] fields)
    {
        client.Send("CSLogic_" + request, [0ul, .. fields]);
        // The last message is dropped because it answers the question News itself asks, not the
        // request.
        return News(client).SkipLast(1).Select(message => message.GetName()).ToList();
    }

    void Meet()
    {
        Ask(game, "CreateFBTeam", OldCity, 1, "Ours", "007");
        Ask(bo, "JoinFBTeam", Room.Id, "007");
    }

    /// <summary>
    /// Refused are a sealed ruin, a difficulty without rows, difficulty 0, a password that is not
    /// all digits and one of 25 digits, too long for a 64-bit number. Each case gets the tip and
    /// also the regular answer, which the client waits for.
    /// </summary>
    [Theory]
    [InlineData(Sealed, 1, "")]
    [InlineData(OldCity, 2, "")]
    [InlineData(OldCity, 0, "")]
    [InlineData(OldCity, 1, "-1")]
    [InlineData(OldCity, 1, "1234567890123456789012345")]
    public void A_room_that_cannot_be_is_refused_and_the_request_answered(int ruin, int difficulty, string password) =>
        Assert.Equal([Refusal, "SCLogic_CreateFBTeamBack"], Ask(game, "CreateFBTeam", ruin, difficulty, "Ours", password));

    [Fact]
    public void Two_lords_meet_through_a_password_and_set_out_when_both_are_ready()
    {
        Ask(game, "CreateFBTeam", OldCity, 1, "Ours", "007");
        // The password is compared as text: "7" does not open "007".
        Assert.Equal([Refusal, "SCLogic_JoinFBTeamBack"], Ask(bo, "JoinFBTeam", Room.Id, "7"));
        Assert.Equal([Changed, "SCLogic_JoinFBTeamBack"], Ask(bo, "JoinFBTeam", Room.Id, "007"));
        Assert.Equal(Room.Id, server.Game.Chat.RoomOf(Player("Bo")));
        var teams = new List<Room>();
        server.Game.Rooms.Started += teams.Add;

        // The first field is the number of troops, followed by the troops themselves: here two, 1
        // and 2.
        Ask(game, "FBIsReady", 2, 1, 2);
        Assert.Equal([Refusal], Ask(game, "FBTeamStartFight"));
        // Bo has two troops, so naming a third is refused and he is not ready yet.
        Assert.Contains(Refusal, Ask(bo, "FBIsReady", 1, 3));
        Ask(bo, "FBIsReady", 1, 2);
        // Both are ready now, but Bo is not the master and cannot give the start.
        Assert.Equal([Refusal], Ask(bo, "FBTeamStartFight"));
        Assert.Contains(SetOut, Ask(game, "FBTeamStartFight"));

        Assert.Contains(News(bo), message => message.GetName() == SetOut);
        Assert.Equal([[1, 2], [2]], Assert.Single(teams).Members.Select(member => member.Troops));
        // Everybody begins with three tickets and pays one at difficulty 1.
        Assert.Equal((2, 2), (TicketsOf("Ada"), TicketsOf("Bo")));
        Assert.Null(server.Game.Rooms.Of(Player()));
    }

    [Fact]
    public void A_harder_ruin_costs_more_tickets()
    {
        Enumerable.Range(1, 7).ToList().ForEach(group => AddRow(new(31, 2, group)));
        // The hall has to reach the level for difficulty 2 before the room can be created; level
        // 11 from the constructor is replaced.
        server.Game.Do(_ => Player().Buildings.Find(building => building.Type == Buildings.Hall)!.Level = RoomRules.LevelFor(2));
        Ask(game, "CreateFBTeam", OldCity, 2, "Ours", "");
        Ask(game, "FBIsReady", 1, 1);
        Assert.Contains(SetOut, Ask(game, "FBTeamStartFight"));
        // Difficulty 2 costs two: 3 - 2 = 1.
        Assert.Equal(1, TicketsOf("Ada"));
    }

    [Fact]
    public void Who_is_no_longer_fit_holds_up_the_start_and_nobody_pays()
    {
        Meet();
        Ask(game, "FBIsReady", 1, 1);
        Ask(bo, "FBIsReady", 1, 1);
        // Bo loses his soldiers after he has declared himself ready, so his fitness must be
        // checked again at the start.
        Arm(0, "Bo");

        Assert.DoesNotContain(SetOut, Ask(game, "FBTeamStartFight"));
        // Bo alone loses his readiness; Ada need not repeat hers.
        Assert.Equal([true, false], Room.Members.Select(member => member.IsReady));
        Assert.Equal((3, 3), (TicketsOf("Ada"), TicketsOf("Bo")));
    }

    [Fact]
    public void Only_the_master_kicks_a_player_follows_her_and_the_last_one_ends_the_room()
    {
        Meet();
        Assert.Equal([Refusal], Ask(bo, "KickOutFBTeam", Player().Id));
        Ask(game, "KickOutFBTeam", Player("Bo").Id);
        Assert.Contains(News(bo), message => message.GetName() == Left);

        // Bo was sent out before this invitation, so it lets him in again without the password. In
        // the nine seconds an invented lord takes the seat between them.
        Ask(game, "FBInvite", (int)Channel.World);
        Pass(9);
        Assert.Contains(Refusal, Ask(bo, "JoinFBTeam", Room.Id, "008"));      // only the invitation's link needs no password
        Ask(bo, "JoinFBTeam", Room.Id, "");
        Assert.Equal([false, true, false], Room.Members.Select(member => member.Lord.IsInvented));
        Assert.Contains(Left, Ask(game, "LeaveFBTeam"));
        // The lead passes over the invented lord in the second seat to the next player.
        Assert.Equal("Bo", Room.Master.Name);
        Ask(bo, "LeaveFBTeam");
        // The invented lord still sits there, but a room without players is closed.
        Assert.Empty(server.Game.Rooms.All);
    }

    [Fact]
    public void An_invented_lord_gives_his_seat_to_a_player_who_follows_the_invitation()
    {
        Ask(game, "CreateFBTeam", OldCity, 1, "Ours", "");
        Ask(game, "FBInvite", (int)Channel.World);
        server.Game.Skip(TimeSpan.FromDays(-1));        // a clock that is set back keeps nobody away
        Pass(9);
        Assert.True(Room.IsFull);
        // The list counts seats of invented lords as free, so a room that is full in fact is still
        // offered to players.
        server.Game.Do(game => Assert.False(game.Rooms.Listed(Room.Ruin)[0].IsFull));
        Assert.Contains(Changed, Ask(bo, "JoinFBTeam", Room.Id, ""));
        // There are three seats: one of the two invented lords has gone and Bo sits last.
        Assert.Equal([false, true, false], Room.Members.Select(member => member.Lord.IsInvented));
    }

    [Fact]
    public void An_invitation_opens_no_locked_room_to_a_lord_who_was_sent_out_of_it()
    {
        Ask(game, "CreateFBTeam", OldCity, 1, "Ours", "77");
        Ask(game, "FBInvite", (int)Channel.World);
        Assert.Contains(Changed, Ask(bo, "JoinFBTeam", Room.Id, ""));
        Ask(game, "KickOutFBTeam", Player("Bo").Id);

        // The same empty password that worked a moment ago fails after he was sent out, because
        // the invitation is older than that.
        Ask(bo, "JoinFBTeam", Room.Id, "");
        Assert.Single(Room.Played);
    }

    [Fact]
    public void A_lost_connection_keeps_the_seat_for_a_while_but_not_the_readiness()
    {
        Meet();
        Ask(bo, "FBIsReady", 1, 1);
        bo.Dispose();
        // The server notices the closed connection a little later, so the test waits for it before
        // it moves the clock.
        Until(() => Player("Bo").Session is null);
        server.Game.Skip(TimeSpan.FromDays(-1));

        Pass(60);
        Assert.Equal((false, false), (Room.Members[1].IsOnline, Room.Members[1].IsReady));
        // After 60 seconds the seat is still kept, after 121 it is free.
        Pass(61);
        Assert.Single(Room.Members);
    }

    [Fact]
    public void An_invented_master_sets_out_by_himself_and_the_next_day_fills_the_tickets_up()
    {
        Ask(game, "SpeedJoinFBTeam", OldCity, 1);
        Pass(30);
        // No player had a room to offer, so she is put into one led by an invented lord, and it
        // needs no password.
        Assert.True(Room is { Master.IsInvented: true, IsLocked: false });
        Ask(game, "FBIsReady", 1, 1);
        // Nobody sends FBTeamStartFight; the invented master starts within four seconds of her
        // being ready.
        Pass(4);
        Assert.Contains(News(), message => message.GetName() == SetOut);
        Assert.Equal(2, TicketsOf("Ada"));

        server.Game.Do(_ => Props.Change(Player("Bo"), RoomRules.Ticket, 4));
        server.Game.Skip(TimeSpan.FromDays(1));
        // The new day raises Ada from 2 to 3 but leaves Bo his 3 + 4 = 7: tickets are filled up to
        // three, neither added on top nor cut.
        Assert.Equal((3, 7), (TicketsOf("Ada"), TicketsOf("Bo")));
    }
}
