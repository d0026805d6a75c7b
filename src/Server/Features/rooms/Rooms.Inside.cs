using Marrowgate.Shared;

namespace Marrowgate.Server;

// What the members of a room do, up to the start.
public sealed partial class Rooms
{
    /// <summary>So long a seat is kept for a player who has lost the connection.</summary>
    static readonly TimeSpan SeatIsKept = TimeSpan.FromMinutes(2);

    void RegisterInside(Requests on)
    {
        on.On("CSLogic_FBIsReady", (player, request) => GetReady(player, request.GetIds()));
        on.On("CSLogic_FBNoReady", (player, _) => SetTroops(Holding(player), player, []));
        on.On("CSLogic_LeaveFBTeam", (player, _) => Leave(Of(player), player));
        on.On("CSLogic_KickOutFBTeam", (player, request) => Kick(player, request.GetULong()));
        on.On("CSLogic_FBInvite", (player, request) => Invite(player, (Channel)request.GetInt()));
        on.On("CSLogic_FBTeamStartFight", (player, _) =>
        {
            if (LedBy(player, "{只有房主可以这样做}") is { } room && !Refuses(player, room.Members.TrueForAll(member => member.IsReady) ? null : "{还有人没有准备好}"))
                Start(room);
        });
    }

    /// <summary>The player's room. One who has none is told, and loses the screen of it.</summary>
    Room? Holding(Player player)
    {
        if (Of(player) is { } room)
            return room;
        if (RuinOf(player) is null)
            player.Tip(NoSuchRoom);
        Leave(null, player);
        return null;
    }

    Room? LedBy(Player player, string refusal) => Holding(player) is { } room && !Refuses(player, room.Master == player ? null : refusal) ? room : null;

    static string? WhyNotGo(Player player, Room room, List<int> troops) => BattleMap.WhyNotBring(player, troops) ?? WhyNotPay(player, room.Ruin);

    public void GetReady(Player player, List<int> troops)
    {
        if (Holding(player) is { } room && !Refuses(player, WhyNotGo(player, room, troops)))
            SetTroops(room, player, troops);
    }

    void SetTroops(Room? room, Player player, List<int> troops)
    {
        if (room is null)
            return;
        room.Find(player.Id)!.Troops = troops;
        Tell(room);
    }

    void Invite(Player player, Channel channel)
    {
        if (LedBy(player, "{只有房主可以这样做}") is not { } room
            || Refuses(player, channel is not (Channel.World or Channel.Union) ? "{不能在这个频道发言}" : room.IsFull ? "{房间已满}" : null)
            || Game.Chat.Admitting(player, channel) is not { } circle)
            return;
        room.Invited.Add(circle);
        room.Kicked.Clear();
        room.Arrivals.Add(Game.Clock.Now + InvitedComeAfter);
        Game.Chat.Invite(player, channel, room.Id, $"{room.Ruin.Name} {{房间号}} {room.Id}");
    }

    // ---- ways out ----

    void Kick(Player player, ulong id)
    {
        if (LedBy(player, "{仅房主可以踢人}") is not { } room)
            return;
        var kicked = id == player.Id ? null : room.Find(id)?.Lord;
        if (Refuses(player, kicked is null ? "{这位领主已不在房间里}" : null))
            return;
        room.Kicked.Add(id);
        Leave(room, kicked!);
        kicked!.Tip("{你被请出了房间}");
    }

    /// <summary>The player who has been there longest follows a master. The room ends with its last player.</summary>
    void Leave(Room? room, Player lord)
    {
        lord.Send("SCLogic_LeaveRoom");
        if (room is null)
            return;
        var wasMaster = room.Master == lord;
        room.Members.Remove(room.Find(lord.Id)!);
        if (room.Played is not [var heir, ..])
        {
            rooms.Remove(room);
            return;
        }
        if (wasMaster)
        {
            room.Members.Remove(heir);
            room.Members.Insert(0, heir);
        }
        Tell(room);
    }

    /// <summary>Troops may have left the city, and tickets the bag, since their lord got ready.</summary>
    void Start(Room room)
    {
        var players = room.Played;
        var unfit = players.FindAll(member => Refuses(Game.Lords.Reach(member.Lord.Id)!, WhyNotGo(member.Lord, room, member.Troops)));
        if (unfit.Count > 0)
        {
            unfit.ForEach(member => member.Troops = []);
            Tell(room);
            return;
        }
        rooms.Remove(room);
        players.ForEach(member => Game.Props.Take(member.Lord, RoomRules.Ticket, room.Ruin.Tickets));
        players.ForEach(member => member.Lord.TicketsInRuin = room.Ruin.Tickets);
        Started?.Invoke(room);
        var message = BattleFields.Part("SCPart_FBFightStart", players.ConvertAll(member => member.Lord.Id));
        players.ForEach(member => member.Lord.Send(message));
    }

    // ---- time ----

    /// <summary>They are no longer ready: a start would pass them by while the loading screen is up.</summary>
    public override void Enter(Player player)
    {
        if (Of(player) is not { } room)
            return;
        room.Find(player.Id)!.IsOnline = true;
        SetTroops(room, player, []);
    }

    public override void SettleWorld()
    {
        foreach (var room in rooms.FindAll(room => room.Played.Count > 0))
        {
            room.Played.FindAll(member => member.Lord.Session is null).ForEach(member => Miss(room, member));
            if (rooms.Contains(room))
                LetInventedAct(room);
        }
    }

    /// <summary>Nobody is taken into a ruin while they are away.</summary>
    void Miss(Room room, RoomMember member)
    {
        if (Game.Lords.AwayFor(member.Lord) >= SeatIsKept)
            Leave(room, member.Lord);
        else if (member.IsOnline)
        {
            member.IsOnline = false;
            SetTroops(room, member.Lord, []);
        }
    }
}
