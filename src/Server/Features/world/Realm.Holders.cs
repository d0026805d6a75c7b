namespace Marrowgate.Server;

public sealed partial class World
{
    /// <summary>The day for which the places have last yielded; null in a world whose places were never given out.</summary>
    public DateTime? YieldDay { get; set; }
}

// What unions hold at first, what they get of it, and what becomes of it when they are gone.
public sealed partial class Realm
{
    /// <summary>One line for each invented union, the strongest first. Every region keeps a town that is free.</summary>
    static readonly int[][] FirstHoldings = [[1, 7, 10, 11, 42, 33], [22, 23, 26, 43, 36], [12, 14, 15, 41], [17, 20, 37], [27, 29, 39]];
    const int FirstToll = 200, FirstPointsForEachMember = 2_000;

    public override void Register(Requests on) => Game.Unions.Dissolved += Release;

    public override void StartWorld()
    {
        if (Game.World.YieldDay is not null)
            return;
        Game.World.YieldDay = Game.Clock.Today;
        var invented = Game.Unions.All.Where(union => Game.InventedLords.Find(union.Master.Lord) is not null);
        foreach (var (union, places) in invented.Zip(FirstHoldings))
        {
            union.Points += union.Members.Count * FirstPointsForEachMember;
            foreach (var place in places)
                Grant(place, union);
        }
    }

    /// <summary>As if the union had held it for a while.</summary>
    public void Grant(int place, Union union)
    {
        SetHolder(place, union.Id);
        if (At(place) is { Toll: > 0 } pass)
            (pass.Toll, pass.TollsTaken) = (FirstToll, FirstToll * place);
    }

    public override void SettleWorld()
    {
        if (Game.Clock.EndedDay(Game.World.YieldDay!.Value, day => Game.World.YieldDay = day) is not { } last)
            return;
        foreach (var union in Game.Unions.All)
            foreach (var yield in HeldBy(union.Id).SelectMany(PlaceRewards.DailyYield))
                union.Store(yield.PropId, (long)yield.PropCount * (Game.Clock.Today - last).Days);
    }

    void Release(Union union)
    {
        foreach (var (place, holding) in Game.World.Holdings)
        {
            if (holding.Holder == union.Id && SiegeAt(place) is null)       // else the siege's end gives it away
                SetHolder(place, Nobody);
            if (holding.Pledges.RemoveAll(pledge => pledge.Union == union.Id) > 0 && holding.Pledges.Count == 0)
                ClearPledges(place);
        }
    }
}
