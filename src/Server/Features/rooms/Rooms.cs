using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Rooms Rooms => The<Rooms>(); }

/// <summary>The rooms in front of the ruins: the list, and the ways in. They aren't saved, and a room ends when its team sets out.</summary>
public sealed partial class Rooms(Game game) : Feature(game)
{
    const string NoSuchRoom = "{房间不存在或已经出发}";

    readonly List<Room> rooms = [];
    int lastId = 1000;

    /// <summary>
    /// A team sets out. All members are ready, their troops are fit and at home, and the tickets are paid. The players are told right
    /// afterwards, and then ask for the map.
    /// </summary>
    public event Action<Room>? Started;
    /// <summary>Set by whoever runs the dungeons: the ruin that a lord is in, also one whose troops have fallen.</summary>
    public Func<Player, DungeonMap?> RuinOf { get; set; } = _ => null;

    /// <summary>Those that aren't sealed.</summary>
    public IReadOnlyDictionary<TeamMapKey, Ruin> Ruins =>
        field ??= TeamMapKey.Of(Game.Tables.landFaces).ToDictionary(key => key, key => new Ruin(Game.Tables, key));

    public IReadOnlyList<Room> All => rooms;
    public Room? Of(Player lord) => rooms.Find(room => room.Find(lord.Id) != null);

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetFBTeamInfo", (player, request) => SendList(player, Asked(player, request) is { } ruin ? Listed(ruin) : []));
        on.On("CSLogic_FindOneTeamInfo", (player, request) => SendList(player, Numbered(player, request.GetInt()) is { } room ? [room] : []));
        on.On("CSLogic_GetRelicAiInfo", DescribeRuin);
        on.On("CSLogic_CreateFBTeam", (player, request) =>
        {
            Make(player, Asked(player, request), request.GetString(), request.GetString());
            player.Send("SCLogic_CreateFBTeamBack");
        });
        on.On("CSLogic_JoinFBTeam", (player, request) =>
        {
            var id = request.GetInt();
            Join(player, Numbered(player, id), request.GetString());
            player.Send("SCLogic_JoinFBTeamBack", id);
        });
        on.On("CSLogic_SpeedJoinFBTeam", (player, request) =>
        {
            JoinAny(player, Asked(player, request));
            player.Send("SCLogic_SpeedJoinFBTeamBack");
        });
        RegisterInside(on);
        Game.Chat.RoomOf = lord => Of(lord)?.Id ?? RuinOf(lord)?.Id ?? 0;
    }

    // ---- the list ----

    Ruin? Asked(Player player, ProtocolBytes request)
    {
        var ruin = Ruins.GetValueOrDefault(new(request.GetInt(), request.GetInt()));
        return Refuses(player, ruin is null ? "{这座遗迹仍被封印}" : null) ? null : ruin;
    }

    Room? Numbered(Player player, int id)
    {
        var found = rooms.Find(room => room.Id == id);
        return Refuses(player, found is null ? NoSuchRoom : null) ? null : found;
    }

    /// <summary>Those with a free seat first, and among them the players' rooms.</summary>
    public List<Room> Listed(Ruin ruin)
    {
        InventRooms(ruin);
        return [.. rooms.Where(room => room.Ruin == ruin).OrderBy(room => room.IsFull).ThenBy(room => room.Master.IsInvented)];
    }

    void SendList(Player player, List<Room> listed)
    {
        var message = player.Message("SCLogic_GetFBTeamInfoBack");
        message.AddList(listed, room => room.Line(Game).Write(message));
        player.Send(message);
    }

    void DescribeRuin(Player player, ProtocolBytes request)
    {
        if (Asked(player, request) is not { } ruin)
            return;
        var message = player.Message("SCLogic_SendRelicAiInfo");
        message.AddProps(ruin.Treasure);
        message.AddList([.. ruin.Monsters], monsters => EnemyInfo.Of(monsters.Row).Write(message));
        player.Send(message);
    }

    // ---- ways in ----

    /// <summary>Who is in a room or a ruin already may have lost sight of it: whichever they ask for, they come back to theirs.</summary>
    bool LeadsBack(Player player)
    {
        if (Of(player) is { } room)
        {
            player.Tip("{你已经在一个房间里了}");
            player.Send("SCLogic_RoomInfoBack", room.Info(Game).Write);
            return true;
        }
        return BattleMap.LeadsBack(player, RuinOf(player) ?? player.BattleMap);
    }

    string? WhyNotEnter(Player player, Ruin ruin) =>
        player.HallLevel < RoomRules.LevelFor(ruin.Difficulty) ? RoomRules.Condition(ruin.Difficulty)
        : WhyNotPay(player, ruin);

    static string? WhyNotPay(Player player, Ruin ruin) => player.CountOf(RoomRules.Ticket) < ruin.Tickets ? "{遗迹通行证不足，每天会补足3张}" : null;

    Room Open(Ruin ruin, string name, string password)
    {
        rooms.Add(new(++lastId, ruin, name, password));
        return rooms[^1];
    }

    public void Make(Player player, Ruin? ruin, string name, string password)
    {
        if (ruin is null || LeadsBack(player) || Refuses(player, RoomRules.WhyNotName(name) ?? RoomRules.WhyNotPassword(password) ?? WhyNotEnter(player, ruin)))
            return;
        name = Names.Clean(name);
        var room = Open(ruin, (name == "" ? player.Name : name).AsTyped(), password);
        ExpectCompany(room);
        Seat(room, player);
    }

    void Join(Player player, Room? room, string password)
    {
        if (room is null || LeadsBack(player))
            return;
        var followsInvitation = password == "" && !room.Kicked.Contains(player.Id)
            && room.Invited.Any(circle => Game.Chat.CircleOf(player, circle.Channel) == circle);
        var isAdmitted = !room.IsLocked || password == room.Password || followsInvitation;
        // Invented lords follow an invitation within seconds: one gives his seat to a player who was slower.
        var yielding = followsInvitation && room.IsFull ? room.Members.Skip(1).LastOrDefault(member => member.Lord.IsInvented) : null;
        if (Refuses(player, WhyNotEnter(player, room.Ruin) ?? (!isAdmitted ? "{房间密码错误}" : room.IsFull && yielding is null ? "{房间已满}" : null)))
            return;
        if (yielding is not null)
            room.Members.Remove(yielding);
        Seat(room, player);
    }

    void JoinAny(Player player, Ruin? ruin)
    {
        if (ruin is null || LeadsBack(player))
            return;
        var free = Listed(ruin).Find(room => room is { IsLocked: false, IsFull: false });
        if (!Refuses(player, WhyNotEnter(player, ruin) ?? (free is null ? "{暂时没有房间}" : null)))
            Seat(free!, player);
    }

    void Seat(Room room, Player player)
    {
        room.Members.Add(new(player, Game.Clock.Now));
        Tell(room);
    }

    /// <summary>After every change.</summary>
    void Tell(Room room)
    {
        room.ChangedAt = Game.Clock.Now;
        var info = room.Info(Game);
        foreach (var member in room.Played)
            member.Lord.Send("SCLogic_RoomInfoBack", info.Write);
    }
}
