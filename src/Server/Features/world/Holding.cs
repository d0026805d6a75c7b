namespace Marrowgate.Server;

/// <summary>What changes about a city or pass of the world map.</summary>
public sealed class Holding
{
    /// <summary>The id of the union that holds it; 0 for none.</summary>
    public int Holder { get; set; }
    /// <summary>What a caravan of another union pays at this pass.</summary>
    public int Toll { get; set; }
    /// <summary>All that its holder has taken in.</summary>
    public int TollsTaken { get; set; }
    /// <summary>One for each union that has signed up for the next siege, in the order in which they came.</summary>
    public List<Pledge> Pledges { get; set; } = [];
    /// <summary>Those of the last sign-up. They are on show while its siege runs.</summary>
    public List<Pledge> ClosedPledges { get; set; } = [];
    /// <summary>Null while nobody has signed up.</summary>
    public DateTime? FirstPledgeAt { get; set; }
}

public sealed class Pledge
{
    public int Union { get; set; }
    public long Points { get; set; }
}

/// <summary>What the world map and the territory show of a siege.</summary>
/// <param name="Troops">For each union that fights there, by its id, how many troops it has in the battle.</param>
public sealed record RunningSiege(DateTime End, IReadOnlyDictionary<int, int> Troops);
