namespace Marrowgate.Client;

/// <summary>Names a troop on any map.</summary>
public readonly record struct TroopsMoveKey(ulong UserId, int TroopNum)
{
    public bool IsEqualeMovekey(TroopsMoveKey other) => this == other;

    public override string ToString() => $"userId:{UserId}__TroopNum:{TroopNum}";
}
