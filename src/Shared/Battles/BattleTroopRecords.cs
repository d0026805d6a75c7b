using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>One hero of a troop on a battle map.</summary>
public sealed class HeroDataBase
{
    const int Bytes = 28;

    public int heroNum, heroId, PosNum, SoilderT, SoilderLv, SoilderCount, AdvLv;

    /// <param name="numberFirst">The siege's news of soldiers has the hero's number before his id; all others have it behind.</param>
    public static List<HeroDataBase> ReadList(ProtocolBytes message, bool numberFirst = false) => message.GetList(Bytes, _ =>
    {
        var (first, second) = (message.GetInt(), message.GetInt());
        return new HeroDataBase
        {
            heroId = numberFirst ? second : first, heroNum = numberFirst ? first : second, PosNum = message.GetInt(),
            SoilderT = message.GetInt(), SoilderLv = message.GetInt(), SoilderCount = message.GetInt(), AdvLv = message.GetInt(),
        };
    });

    public static void WriteList(ProtocolBytes message, List<HeroDataBase> heroes, bool numberFirst = false) => message.AddList(heroes, hero =>
    {
        var (first, second) = numberFirst ? (hero.heroNum, hero.heroId) : (hero.heroId, hero.heroNum);
        message.AddInts(first, second, hero.PosNum, hero.SoilderT, hero.SoilderLv, hero.SoilderCount, hero.AdvLv);
    });
}

/// <summary>A troop's soldiers and who leads them, as all battle maps carry them.</summary>
public sealed class CityFightSoilderInfo
{
    public int MasterHeroNum = 1, SoilderCount = 1000, MinorWoundCount = 100, MaxTroopSoilderCount = 2000, MasterSoilderType = 1, MasterSoilderLv = 1;

    /// <summary>Takes the other's numbers. True when the troop looks different with them.</summary>
    public bool UpdateInfo(CityFightSoilderInfo? other)
    {
        if (other is null)
            return false;
        var looked = (MasterHeroNum, MasterSoilderType, MasterSoilderLv);
        (SoilderCount, MinorWoundCount, MaxTroopSoilderCount) = (other.SoilderCount, other.MinorWoundCount, other.MaxTroopSoilderCount);
        (MasterHeroNum, MasterSoilderType, MasterSoilderLv) = (other.MasterHeroNum, other.MasterSoilderType, other.MasterSoilderLv);
        return looked != (MasterHeroNum, MasterSoilderType, MasterSoilderLv);
    }

    public static CityFightSoilderInfo Read(ProtocolBytes message) => new()
    {
        SoilderCount = message.GetInt(), MinorWoundCount = message.GetInt(), MaxTroopSoilderCount = message.GetInt(),
        MasterHeroNum = message.GetInt(), MasterSoilderType = message.GetInt(), MasterSoilderLv = message.GetInt(),
    };

    public void Write(ProtocolBytes message) =>
        message.AddInts(SoilderCount, MinorWoundCount, MaxTroopSoilderCount, MasterHeroNum, MasterSoilderType, MasterSoilderLv);
}

/// <summary>Where a troop is, and the way that it is on. One that stands has no stretches.</summary>
/// <param name="MoveTime">Whole seconds for which it has been on this way.</param>
public sealed record BattleMarch(long MoveTime, Vector2 Pos, List<ArmyMoveBaseWayInfo> Ways)
{
    const int StretchBytes = 16;

    public static BattleMarch Read(ProtocolBytes message) => new(message.GetLong(), message.GetPoint(), ReadWays(message));

    public void Write(ProtocolBytes message)
    {
        message.AddLong(MoveTime);
        message.AddPoint(Pos);
        WriteWays(message, Ways);
    }

    /// <summary>Battle maps send no directions: a stretch runs along one axis of the grid, so its ends tell.</summary>
    public static List<ArmyMoveBaseWayInfo> ReadWays(ProtocolBytes message) => message.GetList(StretchBytes, _ =>
    {
        var (start, end) = (message.GetPoint(), message.GetPoint());
        var direction = (end.X > start.X, end.Y > start.Y) switch
        {
            (true, true) => ArmyMoveBaseWayInfo.RightUp,
            (true, false) => ArmyMoveBaseWayInfo.RightBottom,
            (false, true) => ArmyMoveBaseWayInfo.LeftUp,
            (false, false) => ArmyMoveBaseWayInfo.LeftBottom,
        };
        return new ArmyMoveBaseWayInfo { StartPos = start, EndPos = end, IntDir = direction };
    });

    public static void WriteWays(ProtocolBytes message, List<ArmyMoveBaseWayInfo> ways) => message.AddList(ways, stretch =>
    {
        message.AddPoint(stretch.StartPos);
        message.AddPoint(stretch.EndPos);
    });
}
