using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class World
{
    public List<Siege> Sieges { get; set; } = [];
}

/// <summary>What lasts of a running siege when the server ends. Its battle is a <see cref="SiegeMap"/>.</summary>
public sealed class Siege
{
    public int Place { get; init; }
    /// <summary>The ids of the unions in the lower fortress and in the upper one.</summary>
    public int Attacker { get; init; }
    public int Defender { get; init; }
    public DateTime End { get; set; }
    /// <summary>The side that was the last to stand in the centre for long enough. It gets the place in the end.</summary>
    public CityFightAscription Owner { get; set; } = CityFightAscription.System;
    /// <summary>One for each lord who has been on the map, also after they have left.</summary>
    public List<SiegeMerit> Merits { get; set; } = [];

    public bool Involves(int union) => union == Attacker || union == Defender;
    public CityFightAscription SideOf(int union) => union == Attacker ? CityFightAscription.PlayerBottom : CityFightAscription.PlayerUp;
    public int EnemyOf(int union) => union == Attacker ? Defender : Attacker;

    public int UnionOf(CityFightAscription side) => side switch
    {
        CityFightAscription.PlayerBottom => Attacker,
        CityFightAscription.PlayerUp => Defender,
        _ => Realm.Nobody,
    };
}

public sealed class SiegeMerit
{
    public ulong Lord { get; init; }
    public int Union { get; init; }
    /// <summary>Soldiers felled.</summary>
    public long Kills { get; set; }
    /// <summary>Earned by standing in the centre.</summary>
    public long Defence { get; set; }
}
