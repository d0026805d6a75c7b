using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class World
{
    /// <summary>By the number of the place.</summary>
    public Dictionary<int, Holding> Holdings { get; set; } = [];
}

public sealed partial class Game
{
    public Realm Realm => The<Realm>();
}

/// <summary>The cities and passes of the world map: who holds them, and who has pledged to fight for them.</summary>
public sealed partial class Realm(Game game) : Feature(game)
{
    public const int Nobody = 0, LeastToll = 100, MostToll = 2_000;
    /// <summary>From the first pledge on.</summary>
    public static readonly TimeSpan SignUpTime = TimeSpan.FromMinutes(5);

    /// <summary>The siege that runs at a place, if any. Whoever runs sieges puts the answer here.</summary>
    public Func<int, RunningSiege?> SiegeAt { get; set; } = _ => null;

    /// <summary>All that can be held: everything but ruins.</summary>
    public IEnumerable<WorldMapLandFace> Places => Game.Tables.landFaces.Where(place => place.faceType != LandFaceType.Ruins);

    public WorldMapLandFace? Find(int place) => Places.FirstOrDefault(known => known.LandFaceId == place);

    public Holding At(int place)
    {
        if (!Game.World.Holdings.TryGetValue(place, out var holding))
            Game.World.Holdings[place] = holding = new();
        return holding;
    }

    public int HolderOf(int place) => At(place).Holder;

    public IEnumerable<WorldMapLandFace> HeldBy(int union) => Places.Where(place => union != Nobody && HolderOf(place.LandFaceId) == union);

    /// <summary>A new holder of a pass starts with the lowest toll and an empty till.</summary>
    public void SetHolder(int place, int union)
    {
        var holding = At(place);
        if (holding.Holder == union)
            return;
        var takesToll = union != Nobody && Find(place)?.faceType == LandFaceType.CheckPoint;
        (holding.Holder, holding.Toll, holding.TollsTaken) = (union, takesToll ? LeastToll : 0, 0);
    }

    /// <summary>Books points that the union has already paid. The first pledge starts the sign-up's time.</summary>
    public void AddPledge(int place, int union, long points)
    {
        var holding = At(place);
        var pledge = holding.Pledges.Find(earlier => earlier.Union == union);
        if (pledge is null)
            holding.Pledges.Add(pledge = new() { Union = union });
        pledge.Points += points;
        holding.FirstPledgeAt ??= Game.Clock.Now;
    }

    /// <summary>Null while nobody has pledged.</summary>
    public DateTime? SignUpEnd(int place) => At(place).FirstPledgeAt + SignUpTime;

    /// <summary>Opens the place for a new sign-up.</summary>
    public void ClearPledges(int place)
    {
        var holding = At(place);
        (holding.ClosedPledges, holding.Pledges, holding.FirstPledgeAt) = (holding.Pledges, [], null);
    }
}
