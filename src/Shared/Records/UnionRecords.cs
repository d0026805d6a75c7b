/*
 * Carries lords and unions to and from messages, where a field is known only by its position, so
 * each Read must mirror its Write in order and width. A lord has three layouts, for members,
 * applicants and candidates, all built from the same face and fame parts; what a layout leaves out
 * keeps its default after reading. A union has a head, which can be read alone, and a full form
 * that adds its leader's id and head images behind it.
 */
namespace Marrowgate.Shared;

/// <summary>One lord as the union's screens see them. Each list carries its own choice of the fields.</summary>
public sealed class UnionMebData
{
    public ulong userId;
    /// <summary>One of <see cref="UnionRanks"/>; 0 where a list has no ranks.</summary>
    public int unionLv;
    public short headBodyNum, headBoderNum;
    public string roleName = "";
    public long BoomValue, Populace, CultureValue;
    /// <summary>1 online, 0 away.</summary>
    public int onlineState;
    public string offLineTime = "";
    /// <summary>The level of the city hall, and its skin.</summary>
    public int PlayerLv = 1, MainCityFacade = 1;

    // ---- a member, of the own union or another ----

    public static UnionMebData ReadMember(ProtocolBytes message)
    {
        // Initialisers run in the order they are written, so the id is taken before the rank;
        // swapping them would misread both.
        var lord = new UnionMebData { userId = message.GetULong(), unionLv = message.GetInt() };
        lord.ReadFace(message);
        lord.ReadFame(message);
        lord.onlineState = message.GetInt();
        // The leave time follows only a state of 0. After a 1 the record is over, and reading a
        // string there would eat into whatever comes next.
        if (lord.onlineState == 0)
            lord.offLineTime = message.GetString();
        return lord;
    }

    public void WriteMember(ProtocolBytes message)
    {
        message.AddULong(userId);
        message.AddInt(unionLv);
        WriteFace(message);
        WriteFame(message);
        message.AddInt(onlineState);
        // Must stay the same test as in ReadMember, or the reader loses its place.
        if (onlineState == 0)
            message.AddString(offLineTime);
    }

    // ---- one who asks to join ----

    public static UnionMebData ReadApplicant(ProtocolBytes message)
    {
        // Rank and online state are not sent here, so both stay 0, and that 0 doesn't mean that
        // the lord is away.
        var lord = new UnionMebData { userId = message.GetULong() };
        lord.ReadFace(message);
        lord.ReadFame(message);
        return lord;
    }

    public void WriteApplicant(ProtocolBytes message)
    {
        message.AddULong(userId);
        WriteFace(message);
        WriteFame(message);
    }

    // ---- one who may be invited ----

    public static UnionMebData ReadCandidate(ProtocolBytes message)
    {
        var lord = new UnionMebData { userId = message.GetULong() };
        // City hall level and skin sit between face and fame, so the applicant's layout can't be
        // reused with them added at the end.
        lord.ReadFace(message);
        (lord.PlayerLv, lord.MainCityFacade) = (message.GetInt(), message.GetInt());
        lord.ReadFame(message);
        return lord;
    }

    public void WriteCandidate(ProtocolBytes message)
    {
        message.AddULong(userId);
        WriteFace(message);
        message.AddInts(PlayerLv, MainCityFacade);
        WriteFame(message);
    }

    // ---- what all three hold ----

    void ReadFace(ProtocolBytes message) => (headBodyNum, headBoderNum, roleName) = (message.GetShort(), message.GetShort(), message.GetString());

    /// <summary>
    /// Both head numbers travel as shorts; widening one means changing ReadFace as well.
    /// </summary>
    void WriteFace(ProtocolBytes message)
    {
        message.AddShort(headBodyNum);
        message.AddShort(headBoderNum);
        message.AddString(roleName);
    }

    /// <summary>
    /// Population comes before culture here, while RankInfo sends culture first. All three are
    /// longs, so a mix-up would raise no error and only show wrong numbers.
    /// </summary>
    void ReadFame(ProtocolBytes message) => (BoomValue, Populace, CultureValue) = (message.GetLong(), message.GetLong(), message.GetLong());

    void WriteFame(ProtocolBytes message)
    {
        message.AddLong(BoomValue);
        message.AddLong(Populace);
        message.AddLong(CultureValue);
    }
}

/// <summary>A union as those outside it see it.</summary>
public sealed class UnionData
{
    public int unionid;
    public int signNum = 1, mapColor = 1;
    public string unionName = "";
    public long unionPower;
    public int unionManorCount;
    public string unionMebCount = "0/0";
    /// <summary>0: anyone may join. 1: by application.</summary>
    public int unionJoinCondition;
    public string unionPublicMsg = "联盟公告";
    /// <summary>Only id, name and head are known.</summary>
    public UnionMebData unionMaster = new();

    public static UnionData Read(ProtocolBytes message)
    {
        // ReadHead has already made the leader with a name; the rest is filled into that same
        // object, as a new one would lose the name.
        var union = ReadHead(message);
        var master = union.unionMaster;
        (master.userId, master.headBodyNum, master.headBoderNum) = (message.GetULong(), message.GetShort(), message.GetShort());
        return union;
    }

    public void Write(ProtocolBytes message)
    {
        WriteHead(message);
        message.AddULong(unionMaster.userId);
        message.AddShort(unionMaster.headBodyNum);
        message.AddShort(unionMaster.headBoderNum);
    }

    /// <summary>The answer for the hall begins the same way.</summary>
    public static UnionData ReadHead(ProtocolBytes message) => new()
    {
        unionid = message.GetInt(), signNum = message.GetInt(), mapColor = message.GetInt(), unionName = message.GetString(),
        unionPower = message.GetLong(), unionMaster = new() { roleName = message.GetString() }, unionManorCount = message.GetInt(),
        unionMebCount = message.GetString(), unionJoinCondition = message.GetInt(), unionPublicMsg = message.GetString(),
    };

    /// <summary>
    /// The leader's name goes between power and manor count, without id or head images, so after
    /// ReadHead alone the leader's userId is 0.
    /// </summary>
    public void WriteHead(ProtocolBytes message)
    {
        message.AddInts(unionid, signNum, mapColor);
        message.AddString(unionName);
        message.AddLong(unionPower);
        message.AddString(unionMaster.roleName);
        message.AddInt(unionManorCount);
        message.AddString(unionMebCount);
        message.AddInt(unionJoinCondition);
        message.AddString(unionPublicMsg);
    }
}
