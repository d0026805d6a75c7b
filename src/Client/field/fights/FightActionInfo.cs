namespace Marrowgate.Client;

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
}

/// <summary>One round of one side: who was healed and lost in it, and who is left after it.</summary>
public record struct FightRoundInfo(int RoundNum, int CureCount, int DmgCount, int NowSoilderCount, int NowMinorInJuries)
{
    public static FightRoundInfo operator +(FightRoundInfo a, FightRoundInfo b) => new(
        Math.Max(a.RoundNum, b.RoundNum),
        a.CureCount + b.CureCount,
        a.DmgCount + b.DmgCount,
        Math.Min(a.NowSoilderCount, b.NowSoilderCount),
        Math.Max(a.NowMinorInJuries, b.NowMinorInJuries));
}
