using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A lord in a room: a player with the troops they have made ready, or an invented lord with the one he brings.</summary>
public sealed class RoomMember(Player lord, DateTime cameAt, BTAIInfo? row = null)
{
    public Player Lord => lord;
    public DateTime CameAt => cameAt;
    /// <summary>An invented lord's troop; null for a player.</summary>
    public BTAIInfo? Row => row;
    /// <summary>The numbers of the troops that go; none until the lord is ready.</summary>
    public List<int> Troops { get; set; } = [];
    public bool IsReady => Troops.Count > 0;
    /// <summary>As the room was last told.</summary>
    public bool IsOnline { get; set; } = true;

    /// <summary>Those who are ready; until then all who could go.</summary>
    public IEnumerable<Hero> Heroes =>
        row != null ? EnemyInfo.Of(row).Heros : IsReady ? Troops.SelectMany(troop => lord.HeroesOf(troop)) : lord.Heroes.Where(hero => hero.TroopsNum != 0);
    public long Power => Heroes.Sum(Fame.PowerOf);
}

/// <summary>Where a team meets before it goes into a ruin.</summary>
public sealed class Room(int id, Ruin ruin, string name, string password)
{
    /// <summary>The team keeps it in the ruin.</summary>
    public int Id => id;
    public Ruin Ruin => ruin;
    public string Name { get; set; } = name;
    public string Password => password;
    /// <summary>The master first.</summary>
    public List<RoomMember> Members { get; } = [];
    /// <summary>Who hears an invitation needs no password: its link carries none.</summary>
    public HashSet<Circle> Invited { get; } = [];
    /// <summary>Those sent out since the last invitation: for them it holds no more.</summary>
    public HashSet<ulong> Kicked { get; } = [];
    /// <summary>When further invented lords come.</summary>
    public List<DateTime> Arrivals { get; } = [];
    public DateTime ChangedAt { get; set; }

    public Player Master => Members[0].Lord;
    public List<RoomMember> Played => Members.FindAll(member => !member.Lord.IsInvented);
    public bool IsFull => Members.Count >= ruin.Seats;
    public bool IsLocked => password != "";

    public RoomMember? Find(ulong lord) => Members.Find(member => member.Lord.Id == lord);

    public RoomLine Line(Game game) => new(
        Master.Name, game.Unions.NameOf(Master.Id), Master.HeadPicture, Master.HeadFrame, Members[0].Power,
        id, ruin.Tickets, Name, IsLocked, ruin.Name, Members.Count, ruin.Seats);

    public RoomInfo Info(Game game) => new()
    {
        FBID = ruin.Key.mapNum, hardLevel = ruin.Difficulty, id = id, name = Name, passworld = password, fbName = ruin.Name,
        nowPlayer = Members.Count, maxPlayer = ruin.Seats,
        fBPlayers = Members.ConvertAll(member => new FBPlayerInfo
        {
            isMaster = member.Lord == Master ? 1 : 0, playerID = member.Lord.Id, playerName = member.Lord.Name, unionName = game.Unions.NameOf(member.Lord.Id),
            headID = member.Lord.HeadPicture, frameID = member.Lord.HeadFrame, power = member.Power, onLine = member.IsOnline ? 1 : 0,
            herosID = member.IsReady ? [.. member.Heroes.Select(hero => hero.HeroNum)] : [],
        }),
    };
}
