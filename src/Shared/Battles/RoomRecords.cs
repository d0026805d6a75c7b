/*
 * Moves team rooms, their members, the lines of the room list and the groups of a garrison in and
 * out of ProtocolBytes. Each type pairs a Write with a Read that takes the values in the same
 * order, as nothing in the bytes names a field. RoomInfo nests its members by handing GetList
 * their reader and the size of the smallest one. EnemyInfo can also be built from a BTAIInfo row,
 * and is then written like any other.
 */
namespace Marrowgate.Shared;

/// <summary>A room in which a team meets before it fights.</summary>
public sealed class RoomInfo
{
    public int FBID, hardLevel, id;
    public string name = "", passworld = "", fbName = "";
    /// <summary>
    /// Write sends nowPlayer as it stands, not fBPlayers.Count, so code that adds or removes a
    /// member has to keep both in step.
    /// </summary>
    public int nowPlayer, maxPlayer;
    public List<FBPlayerInfo> fBPlayers = [];

    public static RoomInfo Read(ProtocolBytes p) => new()
    {
        FBID = p.GetInt(), hardLevel = p.GetInt(), id = p.GetInt(), name = p.GetString(), passworld = p.GetString(), fbName = p.GetString(),
        nowPlayer = p.GetInt(), maxPlayer = p.GetInt(), fBPlayers = p.GetList(FBPlayerInfo.SmallestBytes, FBPlayerInfo.Read),
    };

    public void Write(ProtocolBytes p)
    {
        p.AddInts(FBID, hardLevel, id);
        p.AddString(name);
        p.AddString(passworld);
        p.AddString(fbName);
        p.AddInts(nowPlayer, maxPlayer);
        p.AddList(fBPlayers, member => member.Write(p));
    }
}

public sealed class FBPlayerInfo
{
    /// <summary>
    /// A member with empty strings and no heroes: 4 + 8 + 4 + 4 + 8 + 8 + 4 + 4 = 44, where an
    /// empty string or list takes 4 bytes for its length. A field added to Write changes the sum.
    /// </summary>
    public const int SmallestBytes = 44;

    public int isMaster;
    public ulong playerID;
    public string playerName = "", unionName = "";
    public int headID, frameID;
    public long power;
    public int onLine;
    /// <summary>
    /// Readiness isn't sent by itself but follows from this list, so emptying the list makes the
    /// player unready on both ends.
    /// </summary>
    public List<int> herosID = [];

    /// <summary>How many heroes are ready; 0: the player is not.</summary>
    public int isReady => herosID.Count;

    public static FBPlayerInfo Read(ProtocolBytes p) => new()
    {
        isMaster = p.GetInt(), playerID = p.GetULong(), playerName = p.GetString(), unionName = p.GetString(), headID = p.GetInt(),
        frameID = p.GetInt(), power = p.GetLong(), onLine = p.GetInt(), herosID = p.GetIds(),
    };

    public void Write(ProtocolBytes p)
    {
        p.AddInt(isMaster);
        p.AddULong(playerID);
        p.AddString(playerName);
        p.AddString(unionName);
        p.AddInts(headID, frameID);
        p.AddLong(power);
        p.AddInt(onLine);
        p.AddIds(herosID);
    }
}

/// <summary>A room as the list shows it, with its master.</summary>
public sealed record RoomLine(
    string PlayerName, string UnionName, int Head, int Frame, long Power, int TeamId, int Cost, string RoomName, bool Lock, string MapName, int Members, int Seats)
{
    /// <summary>
    /// Four empty strings of 4 bytes, seven ints with Lock among them, and one long: 16 + 28 + 8 =
    /// 52.
    /// </summary>
    public const int SmallestBytes = 52;

    public static RoomLine Read(ProtocolBytes p) => new(
        p.GetString(), p.GetString(), p.GetInt(), p.GetInt(), p.GetLong(), p.GetInt(), p.GetInt(), p.GetString(), p.GetInt() != 0, p.GetString(), p.GetInt(), p.GetInt());

    public void Write(ProtocolBytes p)
    {
        p.AddString(PlayerName);
        p.AddString(UnionName);
        p.AddInts(Head, Frame);
        p.AddLong(Power);
        p.AddInts(TeamId, Cost);
        p.AddString(RoomName);
        p.AddInt(Lock ? 1 : 0);
        p.AddString(MapName);
        p.AddInts(Members, Seats);
    }
}

/// <summary>One group of a garrison. Type, difficulty and id name its row of "AiInfo".</summary>
public sealed class EnemyInfo
{
    public const int SmallestBytes = 20;
    const int HeroBytes = 24;

    public int AIType, AIDiff, AIID;
    /// <summary>Its soldiers.</summary>
    public int TroopsNum;
    public List<Hero> Heros = [];

    /// <summary>
    /// Slots whose heroNum is 0 are left out, and each remaining hero gets the row's full soldNum.
    /// Three slots, one of them empty, with a soldNum of 500 give two heroes and a TroopsNum of
    /// 1000; a row without heroes gives 0.
    /// </summary>
    public static EnemyInfo Of(BTAIInfo row)
    {
        List<Hero> heroes =
        [
            .. row.bTAiHeroInfos.Where(hero => hero.heroNum != 0).Select(hero => new Hero
            {
                HeroNum = hero.heroNum, HeroLv = row.heroLv, SoldierCount = row.soldNum, SoldierT = hero.soldType, SoldierLv = row.soldLv, FightPOSNum = hero.Pos,
            }),
        ];
        return new() { AIType = row.aiKey.type, AIDiff = row.aiKey.diffcult, AIID = row.aiKey.id, TroopsNum = heroes.Count * row.soldNum, Heros = heroes };
    }

    public static EnemyInfo Read(ProtocolBytes p) => new()
    {
        AIType = p.GetInt(), AIDiff = p.GetInt(), AIID = p.GetInt(), TroopsNum = p.GetInt(),
        Heros = p.GetList(HeroBytes, () => new Hero
        {
            HeroNum = p.GetInt(), HeroLv = p.GetInt(), SoldierCount = p.GetInt(), SoldierT = p.GetInt(), SoldierLv = p.GetInt(), FightPOSNum = p.GetInt(),
        }),
    };

    public void Write(ProtocolBytes p)
    {
        p.AddInts(AIType, AIDiff, AIID, TroopsNum);
        p.AddList(Heros, hero => p.AddInts(hero.HeroNum, hero.HeroLv, hero.SoldierCount, hero.SoldierT, hero.SoldierLv, hero.FightPOSNum));
    }
}
