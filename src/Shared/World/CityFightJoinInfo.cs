namespace Marrowgate.Shared;

/// <summary>A union that has signed up for a siege, and the points that it has pledged.</summary>
public sealed record UnionJoinData(int unionId, int mapColor, int flagNum, string unionName, long unionAddIntergral);

/// <summary>How the sign-up for the siege of a place stands.</summary>
/// <param name="IsCanJoin">1 while it is open, 0 once it is closed.</param>
/// <param name="endTime">Seconds until it closes.</param>
/// <param name="unionIntergral">The points that the player's union has left.</param>
public sealed record CityFightJoinInfo(int CityNum, int IsCanJoin, long endTime, List<UnionJoinData> unionJoinDatas, long unionIntergral)
{
    public static CityFightJoinInfo Read(ProtocolBytes message) => new(message.GetInt(), message.GetInt(), message.GetLong(),
        message.GetList(24, () => new UnionJoinData(message.GetInt(), message.GetInt(), message.GetInt(), message.GetString(), message.GetLong())), message.GetLong());

    public void Write(ProtocolBytes message)
    {
        message.AddInts(CityNum, IsCanJoin);
        message.AddLong(endTime);
        message.AddList(unionJoinDatas, union =>
        {
            message.AddInts(union.unionId, union.mapColor, union.flagNum);
            message.AddString(union.unionName);
            message.AddLong(union.unionAddIntergral);
        });
        message.AddLong(unionIntergral);
    }
}
