using System.Text.Json.Serialization;

namespace Marrowgate.Shared;

/// <summary>One side of a fight on the field.</summary>
public sealed class FightActionInfo
{
    public const int Won = 1, Lost = -1, Undecided = 3;

    public ulong FightGandId, UserId;
    public int TroopsNun;
    public string UserName = "";
    public int MaseterHeroNum = 1, SoilderType = 1, MaxSoilderCount = 1, InJuredCount = 1;
    public List<FightRoundInfo> roundInfos = [];
    public int FightResult = Won;

    public TroopsMoveKey moveKey => new(UserId, TroopsNun);

    /// <summary>The whole fight as one round.</summary>
    public FightRoundInfo GetAllInfo() => roundInfos is [.., var last]
        ? last with { RoundNum = 1, CureCount = roundInfos.Sum(round => round.CureCount), DmgCount = roundInfos.Sum(round => round.DmgCount) }
        : default;

    public static FightActionInfo Read(ProtocolBytes message) => new()
    {
        UserId = message.GetULong(), TroopsNun = message.GetInt(), UserName = message.GetString(), MaseterHeroNum = message.GetInt(), SoilderType = message.GetInt(),
        MaxSoilderCount = message.GetInt(), InJuredCount = message.GetInt(), FightResult = message.GetInt(), roundInfos = FightRoundInfo.ReadList(message),
    };

    public void Write(ProtocolBytes message)
    {
        moveKey.Write(message);
        message.AddString(UserName);
        message.AddInts(MaseterHeroNum, SoilderType, MaxSoilderCount, InJuredCount, FightResult);
        FightRoundInfo.WriteList(message, roundInfos);
    }
}

/// <summary>
/// One round of one side: who was healed and lost in it, then the healthy and the lightly wounded after it. A fight that is being shown
/// is saved, and saves have names of their own for these.
/// </summary>
public record struct FightRoundInfo(
    [property: JsonPropertyName("Number")] int RoundNum,
    [property: JsonPropertyName("Healed")] int CureCount,
    [property: JsonPropertyName("Lost")] int DmgCount,
    [property: JsonPropertyName("Left")] int NowSoilderCount,
    [property: JsonPropertyName("Scratched")] int NowMinorInJuries)
{
    const int Bytes = 20;

    public static FightRoundInfo operator +(FightRoundInfo a, FightRoundInfo b) => new(
        Math.Max(a.RoundNum, b.RoundNum),
        a.CureCount + b.CureCount,
        a.DmgCount + b.DmgCount,
        Math.Min(a.NowSoilderCount, b.NowSoilderCount),
        Math.Max(a.NowMinorInJuries, b.NowMinorInJuries));

    public static List<FightRoundInfo> ReadList(ProtocolBytes message) =>
        message.GetList(Bytes, round => new FightRoundInfo(round.GetInt(), round.GetInt(), round.GetInt(), round.GetInt(), round.GetInt()));

    public static void WriteList(ProtocolBytes message, List<FightRoundInfo> rounds) => message.AddList(rounds,
        round => message.AddInts(round.RoundNum, round.CureCount, round.DmgCount, round.NowSoilderCount, round.NowMinorInJuries));
}
