namespace Marrowgate.Client;

/// <summary>A fight in rounds, as all maps play it.</summary>
public sealed class PFFightInfo
{
    public int FightId, fightType;
    /// <summary>1 the attacker has won, 2 the other, 3 neither.</summary>
    public int FightResult;
    public TroopsMoveKey Attacker, Other;
    public Vector2Int AttackPos, OtherPos;
    public List<FightRoundInfo> AttackerInfos = [], OtherInfos = [];
    /// <summary>One of its troops has marched off or gone: what is left is shown at once.</summary>
    public bool isTryEnded;

    public bool Involves(TroopsMoveKey troop) => Attacker == troop || Other == troop;

    /// <summary>As the team dungeon and the small map get it.</summary>
    public static PFFightInfo Read(ProtocolBytes message) => new()
    {
        FightId = message.GetInt(), FightResult = message.GetInt(), Attacker = TroopsMoveKey.Read(message), Other = TroopsMoveKey.Read(message),
        AttackerInfos = FightRoundInfo.ReadList(message), OtherInfos = FightRoundInfo.ReadList(message),
    };

    /// <summary>The rounds from one on, as a single round; all zeros when there is no such round.</summary>
    public static FightRoundInfo GetSurplusInfo(List<FightRoundInfo>? infos, int index)
    {
        if (infos is null || index < 0 || index >= infos.Count)
            return default;
        return infos.Skip(index).Aggregate(new FightRoundInfo { NowSoilderCount = infos[index].NowSoilderCount }, (sum, round) => sum + round);
    }
}
