namespace Marrowgate.Shared;

/// <summary>What is fought for on the small map.</summary>
public enum SmallMapKind { Stage = 1, Lord = 2 }

/// <summary>The small map as our server has it: open ground, and only its edge stops a troop.</summary>
public static class SmallMapGround
{
    const int HalfWidth = 11, HalfHeight = 14;

    public static List<IFiledItem> FindWay(Vector2Int from, Vector2Int to) =>
        WaySearch.Find(from, to, cell => !MapGrid.IsWithin(cell, HalfWidth, HalfHeight));
}

/// <summary>All that is on the small map. It holds no marches: those follow, each in a message of its own.</summary>
public sealed record SmallMapSnapshot(List<CityFightTroopsBaseData> Troops, long SecondsLeft)
{
    const int SmallestTroopBytes = 64;

    public static SmallMapSnapshot Read(ProtocolBytes message) => new(message.GetList(SmallestTroopBytes, ReadTroop), message.GetLong());

    static CityFightTroopsBaseData ReadTroop(ProtocolBytes message) => new()
    {
        userid = message.GetULong(), troopNum = message.GetInt(), asc = message.GetInt(), troopState = message.GetInt(),
        march = new(0, message.GetPoint(), []), soilderInfo = CityFightSoilderInfo.Read(message), speed = message.GetFloat(),
        troopsName = message.GetString(), heroDatas = HeroDataBase.ReadList(message),
    };

    public void Write(ProtocolBytes message)
    {
        message.AddList(Troops, troop =>
        {
            troop.moveKey.Write(message);
            message.AddInts(troop.asc, troop.troopState);
            message.AddPoint(troop.serverPos);
            troop.soilderInfo.Write(message);
            message.AddFloat(troop.speed);
            message.AddString(troop.troopsName);
            HeroDataBase.WriteList(message, troop.heroDatas);
        });
        message.AddLong(SecondsLeft);
    }
}

/// <summary>A troop's new march on the small map.</summary>
/// <param name="HasFlag">A flag marks its end.</param>
public sealed record SmallMapMarch(CityFightAscription Side, int State, float Speed, BattleMarch March, bool HasFlag)
{
    public static SmallMapMarch Read(ProtocolBytes message) =>
        new((CityFightAscription)message.GetInt(), message.GetInt(), message.GetFloat(), BattleMarch.Read(message), message.GetInt() == 0);

    public void Write(ProtocolBytes message)
    {
        message.AddInts((int)Side, State);
        message.AddFloat(Speed);
        March.Write(message);
        message.AddInt(HasFlag ? 0 : 1);
    }
}
