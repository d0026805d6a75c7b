/*
 * Turns the state of a team dungeon into message bytes and back: the whole map, one troop's new
 * march, and a member's score. Nothing in the bytes names a field, so each Read must take the
 * fields in the order in which its Write adds them. A snapshot leaves the bytes of each troop to
 * the troop's own record, which in turn uses the shared helpers for soldiers, stretches and
 * heroes.
 */
namespace Marrowgate.Shared;

/// <summary>A troop of a team dungeon, whole. What it is to the player, the client works out.</summary>
/// <param name="HasFlag">A flag marks the end of its march.</param>
public sealed record DungeonTroop(CityFightTroopsBaseData Data, string UnionName, bool HasFlag)
{
    /// <summary>
    /// A troop with empty strings and lists: 68 bytes of fixed fields, and 4 for each of three list
    /// counts and two string lengths.
    /// </summary>
    public const int SmallestBytes = 88;

    public static DungeonTroop Read(ProtocolBytes message)
    {
        var troop = new CityFightTroopsBaseData { userid = message.GetULong(), troopNum = message.GetInt(), asc = message.GetInt(), troopState = message.GetInt() };
        var pos = message.GetPoint();
        troop.speed = message.GetFloat();
        // Read only to get past it, so a troop that is read and written again has no followers.
        message.GetList(sizeof(ulong) + sizeof(int), TroopsMoveKey.Read);       // who follows it
        troop.soilderInfo = CityFightSoilderInfo.Read(message);
        bool hasFlag = message.GetInt() == 0;
        // The position came much earlier, so BattleMarch.Read, which wants time, point and
        // stretches in a row, doesn't fit.
        troop.march = new(message.GetLong(), pos, BattleMarch.ReadWays(message));
        troop.troopsName = message.GetString();
        string union = message.GetString();
        troop.heroDatas = HeroDataBase.ReadList(message);
        return new(troop, union, hasFlag);
    }

    public void Write(ProtocolBytes message)
    {
        Data.moveKey.Write(message);
        message.AddInts(Data.asc, Data.troopState);
        message.AddPoint(Data.serverPos);
        message.AddFloat(Data.speed);
        // The count of an empty list of followers, which Read expects here.
        message.AddInt(0);
        Data.soilderInfo.Write(message);
        // Turned round: 0 means that there is a flag.
        message.AddInt(HasFlag ? 0 : 1);
        message.AddLong(Data.march.MoveTime);
        BattleMarch.WriteWays(message, Data.march.Ways);
        message.AddString(Data.troopsName);
        message.AddString(UnionName);
        HeroDataBase.WriteList(message, Data.heroDatas);
    }
}

/// <summary>All that is on a team dungeon's map.</summary>
public sealed record DungeonSnapshot(TeamMapKey Key, long SecondsLeft, List<DungeonTroop> Troops)
{
    /// <summary>
    /// Arguments are evaluated from left to right, so their order here is the order of the bytes.
    /// </summary>
    public static DungeonSnapshot Read(ProtocolBytes message) =>
        new(new(message.GetInt(), message.GetInt()), message.GetLong(), message.GetList(DungeonTroop.SmallestBytes, DungeonTroop.Read));

    public void Write(ProtocolBytes message)
    {
        message.AddInts(Key.mapNum, Key.diffcult);
        message.AddLong(SecondsLeft);
        message.AddList(Troops, troop => troop.Write(message));
    }
}

/// <summary>A troop's new march in a team dungeon.</summary>
public sealed record DungeonMarch(CityFightAscription Side, int State, float Speed, BattleMarch March, bool HasFlag)
{
    public static DungeonMarch Read(ProtocolBytes message)
    {
        var (side, state, speed) = ((CityFightAscription)message.GetInt(), message.GetInt(), message.GetFloat());
        var (time, pos, hasFlag) = (message.GetLong(), message.GetPoint(), message.GetInt() == 0);
        return new(side, state, speed, new(time, pos, BattleMarch.ReadWays(message)), hasFlag);
    }

    public void Write(ProtocolBytes message)
    {
        message.AddInts((int)Side, State);
        message.AddFloat(Speed);
        message.AddLong(March.MoveTime);
        message.AddPoint(March.Pos);
        // Stands between point and stretches, which is why March.Write can't be used here.
        message.AddInt(HasFlag ? 0 : 1);
        BattleMarch.WriteWays(message, March.Ways);
    }
}

/// <summary>What a member of a team has earned in its dungeon.</summary>
public sealed record DungeonScore(ulong UserId, string Name, string UnionName, int Head, int Frame, int Score)
{
    /// <summary>
    /// 8 for the id, 4 for the length of each empty string, 12 for the three numbers.
    /// </summary>
    public const int SmallestBytes = 28;

    public static DungeonScore Read(ProtocolBytes message) =>
        new(message.GetULong(), message.GetString(), message.GetString(), message.GetInt(), message.GetInt(), message.GetInt());

    public void Write(ProtocolBytes message)
    {
        message.AddULong(UserId);
        message.AddString(Name);
        message.AddString(UnionName);
        message.AddInts(Head, Frame, Score);
    }
}
