/*
 * Carries the state of a siege in messages: troops, sides, scores, the hold on the centre, single
 * fights, and the unions and lords shown before a player joins. SiegeSnapshot is the whole map and
 * nests AscInfo, CityFightTroopsBaseData and SiegeScore, while the other records travel outside
 * it. A Read and its Write have to change together, since values are told apart by position alone.
 * C# evaluates arguments and initializers from left to right, so their order in the text of a Read
 * is the order of the bytes.
 */
using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>A troop of a siege, whole.</summary>
public sealed class CityFightTroopsBaseData
{
    /// <summary>
    /// The values of relation. One that is never set is 0 and so means Own. FightEqualTroopInfo
    /// uses other numbers, with 0 for a foe, so the two can't be exchanged.
    /// </summary>
    public const int Own = 0, Friend = 1, Enemy = -1;
    const int SmallestBytes = 80;

    public ulong userid;
    public int troopNum, asc, troopState;
    /// <summary>Only a garrison has one.</summary>
    public BTAIKey aiKey;
    public CityFightSoilderInfo soilderInfo = new();
    public List<HeroDataBase> heroDatas = [];
    public string troopsName = "";
    /// <summary>What it is to the player who gets the record.</summary>
    public int relation;
    public float speed;
    public BattleMarch march = new(0, default, []);

    public TroopsMoveKey moveKey => new(userid, troopNum);
    /// <summary>
    /// The position has no field of its own but comes from march, so a troop is placed by giving it
    /// another march.
    /// </summary>
    public Vector2 serverPos => march.Pos;
    /// <summary>
    /// Decides on both ends whether aiKey is in the bytes. So asc needs its final value before
    /// Write, and Read has to fill it before asking.
    /// </summary>
    bool IsGarrison => asc == (int)CityFightAscription.System;

    /// <summary>
    /// The methods for a single troop are private, so this layout serves whole lists only.
    /// SmallMapSnapshot sends the same class in another order, without relation and aiKey and with
    /// a point instead of the march, so its bytes can't be read here.
    /// </summary>
    public static List<CityFightTroopsBaseData> ReadList(ProtocolBytes message) => message.GetList(SmallestBytes, Read);

    static CityFightTroopsBaseData Read(ProtocolBytes message)
    {
        var troop = new CityFightTroopsBaseData { userid = message.GetULong(), troopNum = message.GetInt(), asc = message.GetInt(), troopState = message.GetInt() };
        // The named arguments are evaluated as written, id, type, diffcult, which is the order in
        // Write whatever the order of BTAIKey's parameters.
        if (troop.IsGarrison)
            troop.aiKey = new(id: message.GetInt(), type: message.GetInt(), diffcult: message.GetInt());
        troop.soilderInfo = CityFightSoilderInfo.Read(message);
        troop.heroDatas = HeroDataBase.ReadList(message);
        (troop.troopsName, troop.relation, troop.speed) = (message.GetString(), message.GetInt(), message.GetFloat());
        troop.march = BattleMarch.Read(message);
        return troop;
    }

    public static void WriteList(ProtocolBytes message, List<CityFightTroopsBaseData> troops) => message.AddList(troops, troop => troop.Write(message));

    void Write(ProtocolBytes message)
    {
        // Read takes these bytes as a plain ulong and int, userid before troopNum, so the key's
        // own Write has to keep that order and width.
        moveKey.Write(message);
        message.AddInts(asc, troopState);
        if (IsGarrison)
        {
            message.AddInts(aiKey.id, aiKey.type, aiKey.diffcult);
        }
        soilderInfo.Write(message);
        HeroDataBase.WriteList(message, heroDatas);
        message.AddString(troopsName);
        message.AddInt(relation);
        message.AddFloat(speed);
        march.Write(message);
    }
}

/// <summary>One side of a siege.</summary>
public sealed class AscInfo
{
    public CityFightAscription asc;
    public int unionId, unionFlag;
    public string unionName = "";

    /// <summary>
    /// On the wire unionName stands between the two numbers, unlike in the fields above. The cast
    /// lets through a number that CityFightAscription doesn't name.
    /// </summary>
    public static AscInfo Read(ProtocolBytes message) =>
        new() { asc = (CityFightAscription)message.GetInt(), unionId = message.GetInt(), unionName = message.GetString(), unionFlag = message.GetInt() };

    public void Write(ProtocolBytes message)
    {
        message.AddInts((int)asc, unionId);
        message.AddString(unionName);
        message.AddInt(unionFlag);
    }
}

/// <summary>What a lord has earned in a siege.</summary>
public sealed record SiegeScore(ulong UserId, string Name, int Head, int Frame, long Kills, long Defence)
{
    /// <summary>
    /// 8 + 4 + 4 + 4 + 8 + 8 = 36, with an empty Name counted as the 4 bytes of its length.
    /// </summary>
    public const int SmallestBytes = 36;

    public static SiegeScore Read(ProtocolBytes message) =>
        new(message.GetULong(), message.GetString(), message.GetInt(), message.GetInt(), message.GetLong(), message.GetLong());

    public void Write(ProtocolBytes message)
    {
        message.AddULong(UserId);
        message.AddString(Name);
        message.AddInts(Head, Frame);
        message.AddLong(Kills);
        message.AddLong(Defence);
    }
}

/// <summary>All that is on a siege's map. The capacities are those of the gates' garrisons.</summary>
public sealed record SiegeSnapshot(
    int CityNum, int CountdownType, long SecondsLeft, AscInfo First, AscInfo Second, int BottomCapacity, int UpCapacity,
    List<CityFightTroopsBaseData> Troops, List<SiegeScore> Scores)
{
    /// <summary>The countdown runs to the siege's end.</summary>
    public const int Fighting = 2;

    /// <summary>
    /// The two sides have the same layout, as have the two capacities, so only their place tells
    /// First from Second and bottom from up.
    /// </summary>
    public static SiegeSnapshot Read(ProtocolBytes message) => new(
        message.GetInt(), message.GetInt(), message.GetLong(), AscInfo.Read(message), AscInfo.Read(message), message.GetInt(), message.GetInt(),
        CityFightTroopsBaseData.ReadList(message), message.GetList(SiegeScore.SmallestBytes, SiegeScore.Read));

    public void Write(ProtocolBytes message)
    {
        message.AddInts(CityNum, CountdownType);
        message.AddLong(SecondsLeft);
        First.Write(message);
        Second.Write(message);
        message.AddInts(BottomCapacity, UpCapacity);
        CityFightTroopsBaseData.WriteList(message, Troops);
        message.AddList(Scores, score => score.Write(message));
    }
}

/// <summary>Who stands in a siege's centre, and for how many of the seconds that it takes.</summary>
public sealed record SiegeOccupation(CityFightAscription Side, int UnionId, string Name, int Sign, float Seconds, int State, float SecondsNeeded)
{
    public const int Idle = 0, Running = 1, Occupied = 2;

    public static SiegeOccupation Read(ProtocolBytes message) => new(
        (CityFightAscription)message.GetInt(), message.GetInt(), message.GetString(), message.GetInt(), message.GetFloat(), message.GetInt(), message.GetFloat());

    public void Write(ProtocolBytes message)
    {
        message.AddInts((int)Side, UnionId);
        message.AddString(Name);
        message.AddInt(Sign);
        message.AddFloat(Seconds);
        message.AddInt(State);
        message.AddFloat(SecondsNeeded);
    }
}

/// <summary>The two troops of a fight in a siege, and the cells on which they stand.</summary>
public sealed record SiegeMeeting(TroopsMoveKey Attacker, Vector2Int AttackPos, TroopsMoveKey Other, Vector2Int OtherPos)
{
    /// <summary>
    /// Each key is followed by its own cell. Both halves have the same types, so swapping them on
    /// one end would compile and read without an error, yet turn attacker and opponent round.
    /// </summary>
    public static SiegeMeeting Read(ProtocolBytes message) =>
        new(TroopsMoveKey.Read(message), message.GetCell(), TroopsMoveKey.Read(message), message.GetCell());

    public void Write(ProtocolBytes message)
    {
        Attacker.Write(message);
        message.AddCell(AttackPos);
        Other.Write(message);
        message.AddCell(OtherPos);
    }
}

/// <summary>A union as the room in front of a siege shows it.</summary>
public sealed class JoinCityFightUnionInfo
{
    public int unionId;
    public string unionName = "";
    /// <summary>Its prosperity.</summary>
    public long active;
    public int troopsCount, UnionSign;

    public static JoinCityFightUnionInfo Read(ProtocolBytes message) => new()
    {
        unionId = message.GetInt(), unionName = message.GetString(), active = message.GetLong(), troopsCount = message.GetInt(), UnionSign = message.GetInt(),
    };

    public void Write(ProtocolBytes message)
    {
        message.AddInt(unionId);
        message.AddString(unionName);
        message.AddLong(active);
        message.AddInts(troopsCount, UnionSign);
    }
}

/// <summary>A lord who is on the battlefield already.</summary>
public sealed class JoinCityFightPlayerInfo
{
    /// <summary>
    /// 8 + 4 + 4 + 4 + 8 = 28, with 4 bytes for the length of an empty userName.
    /// </summary>
    public const int SmallestBytes = 28;

    public ulong userId;
    public int headNum, headFrameNum;
    public string userName = "";
    public long troopsScore;

    public static JoinCityFightPlayerInfo Read(ProtocolBytes message) => new()
    {
        userId = message.GetULong(), headNum = message.GetInt(), headFrameNum = message.GetInt(), userName = message.GetString(), troopsScore = message.GetLong(),
    };

    public void Write(ProtocolBytes message)
    {
        message.AddULong(userId);
        message.AddInts(headNum, headFrameNum);
        message.AddString(userName);
        message.AddLong(troopsScore);
    }
}
