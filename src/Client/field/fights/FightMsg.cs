namespace Marrowgate.Client;

/// <summary>What plays one side of a fight on the map.</summary>
public interface IFightAction
{
    void PlayFightAnimation(int Dir);
    void PlayFightWordAction(int dir, FightRoundInfo info);
    void ReadyFightAction(FightActionInfo actionInfo);
    void EndFightAction(int FightResult);
    /// <summary>It stands where it fights.</summary>
    bool ReadyOver { get; }
}

public readonly record struct FightKey(ulong userId, int troopNum);

/// <summary>A fight of one of the player's troops (A) that is played, or waits until its cell is free.</summary>
public sealed class FightMsg
{
    public FightActionInfo Self = null!, Other = null!;
    public Vector2Int FightPos;
    public IFightAction ifA = null!, ifB = null!;
    public int dirA, dirB;
    /// <summary>The rounds that are left are shown as one.</summary>
    public bool isTryEnded;

    public FightKey key => Self is null ? default : new(Self.UserId, Self.TroopsNun);
}

/// <summary>A fight that is being played.</summary>
public sealed class FightingInfo
{
    public Routine? FightingItor;
    public FightMsg? fightMsg;
}

/// <summary>A troop that waits at a cell after an undecided fight.</summary>
public sealed class FightBattleInfo
{
    public Vector2Int pos;
    public int TroopNum;
    public long TickTime;
}
