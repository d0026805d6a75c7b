/*
 * Pairs a user id with a troop number as a key compared by value, carried in messages as twelve
 * bytes.
 */
namespace Marrowgate.Shared;

/// <summary>Names a troop on any map.</summary>
public readonly record struct TroopsMoveKey(ulong UserId, int TroopNum)
{
    public bool IsEqualeMovekey(TroopsMoveKey other) => this == other;

    /// <summary>
    /// Arguments evaluate left to right, matching the order in Write.
    /// </summary>
    public static TroopsMoveKey Read(ProtocolBytes message) => new(message.GetULong(), message.GetInt());

    public void Write(ProtocolBytes message)
    {
        message.AddULong(UserId);
        message.AddInt(TroopNum);
    }

    public override string ToString() => $"userId:{UserId}__TroopNum:{TroopNum}";
}
