/*
 * Carries one side of a fight as plain data: the troop and its rounds, in a list that starts empty
 * rather than null.
 */
namespace Marrowgate.Client;

/// <summary>One side of a fight on the field.</summary>
public sealed class FightActionInfo
{
    public ulong FightGandId, UserId;
    public int TroopsNun;
    public string UserName = "";
    public int MaseterHeroNum, SoilderType, MaxSoilderCount, InJuredCount;
    public List<FightRoundInfo> roundInfos = [];
    public int FightResult;
}

public sealed class FightRoundInfo
{
    public int RoundNum, CureCount, DmgCount, NowSoilderCount, NowMinorInJuries;
}
