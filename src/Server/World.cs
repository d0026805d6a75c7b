namespace Marrowgate.Server;

/// <summary>What belongs to all players. As with <see cref="Player"/>, each feature keeps its own part beside its code.</summary>
public sealed partial class World : Document
{
    public const string Kind = "world";

    public ulong LastPlayerId { get; set; } = 100_000;

    internal override Row ToRow() => SaveFormat.Write(this, Kind, 0, 0, "");
}
