using Marrowgate.Shared;

namespace Marrowgate.Server;

// The invented lords: they keep rooms open, and come into those of players.
public sealed partial class Rooms
{
    const int OpenRooms = 3, OpenRoomNames = 5, LockedRoomName = 6;
    static readonly TimeSpan ComeEvery = TimeSpan.FromSeconds(4), InvitedComeAfter = TimeSpan.FromSeconds(8);
    static readonly TimeSpan ReadyAfter = TimeSpan.FromSeconds(2), StartsAfter = TimeSpan.FromSeconds(3), LongestWait = TimeSpan.FromMinutes(1);

    /// <summary>Each ruin has some open rooms in which no player is yet, and a locked one.</summary>
    void InventRooms(Ruin ruin)
    {
        var waiting = rooms.FindAll(room => room.Ruin == ruin && room.Played.Count == 0);
        for (var open = waiting.Count(room => !room.IsLocked); open < OpenRooms; open++)
            InventRoom(ruin, "");
        if (!waiting.Exists(room => room.IsLocked))
            InventRoom(ruin, $"{Game.Luck.Next(1000, 10_000)}");
    }

    void InventRoom(Ruin ruin, string password)
    {
        var name = password == "" ? lastId % OpenRoomNames + 1 : LockedRoomName;
        var room = Open(ruin, "", password);
        for (var count = Game.Luck.Next(ruin.Seats / 2, ruin.Seats); count > 0; count--)
            SeatInvented(room, Game.Clock.Now).Troops = [1];
        room.Name = Game.Speech.Words($"room.name.{name}");
    }

    /// <summary>They leave a seat for another player, and come into a locked room only when they are invited.</summary>
    void ExpectCompany(Room room)
    {
        if (!room.IsLocked)
            room.Arrivals.AddRange(Enumerable.Range(1, room.Ruin.Seats / 2).Select(turn => Game.Clock.Now + turn * ComeEvery));
    }

    /// <summary>One who waits in no other room, while there is such a one.</summary>
    RoomMember SeatInvented(Room room, DateTime time)
    {
        var seated = rooms.SelectMany(other => other.Members).Select(member => member.Lord).ToHashSet();
        var lord = Game.InventedLords.All
            .Where(lord => lord.HallLevel >= RoomRules.LevelFor(room.Ruin.Difficulty) && lord.Id != InventedLords.Absentee && room.Find(lord.Id) is null)
            .MinBy(lord => (seated.Contains(lord), Game.Luck.Next()))!;
        var troops = room.Ruin.Company.Except(room.Members.Select(member => member.Row)).ToList();
        room.Members.Add(new(lord, time, troops[Game.Luck.Next(troops.Count)]));
        return room.Members[^1];
    }

    void LetInventedAct(Room room)
    {
        var (clock, before) = (Game.Clock, room.Members.Count);
        foreach (var time in room.Arrivals.FindAll(time => clock.IsDue(time, LongestWait)))
        {
            room.Arrivals.Remove(time);
            if (!room.IsFull)
                SeatInvented(room, time);
        }
        var ready = room.Members.FindAll(member => member is { Lord.IsInvented: true, IsReady: false } && clock.IsDue(member.CameAt + ReadyAfter, ReadyAfter));
        ready.ForEach(member => member.Troops = [1]);

        if (ready.Count > 0 || room.Members.Count > before)
            Tell(room);
        else if (room.Master.IsInvented && room.Members.TrueForAll(member => member.IsReady) && clock.IsDue(room.ChangedAt + StartsAfter, StartsAfter))
            Start(room);
    }
}
