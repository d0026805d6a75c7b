using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Union
{
    /// <summary>When its invented members last did their round.</summary>
    public DateTime? LastRound { get; set; }
}

/// <summary>
/// Time in a union: researches end, and every half hour invented members donate and invented officers start research and restock.
/// Rounds that were missed are made up in their order. Nothing is left to luck, so it is the same whether anybody watches.
/// </summary>
public sealed class InventedDonors(Game game) : Feature(game)
{
    /// <summary>Each gives six times a day to a science, and one of them beats a leader three times a day.</summary>
    const int RoundsBetweenDonations = 8, RoundsBetweenLeaders = 16;
    /// <summary>Officers buy so many of what is sold out, when the union has that many times their cost.</summary>
    const int Restocked = 5, Thrift = 4;
    static readonly TimeSpan round = TimeSpan.FromMinutes(30), longestMadeUp = TimeSpan.FromDays(90);

    UnionSciences Sciences => Game.UnionSciences;

    public override void SettleWorld()
    {
        var now = Game.Clock.Now;
        foreach (var union in Game.Unions.All.ToList())
        {
            union.LastRound = Game.Clock.EndOf(union.LastRound ?? now, 0);
            if (union.LastRound < now - longestMadeUp)
                union.LastRound = now - longestMadeUp;
            while (union.LastRound + round is { } at && at <= now)
            {
                union.LastRound = at;
                Sciences.Finish(union, at);
                Play(union, at);
            }
            Sciences.Finish(union, now);
        }
    }

    void Play(Union union, DateTime at)
    {
        var number = at.Ticks / round.Ticks;
        var invented = Game.Unions.LordsOf(union).Where(lord => lord.IsInvented && lord.Id != InventedLords.Absentee).ToList();
        foreach (var (place, _) in invented.Index().Where(member => (number + member.Index) % RoundsBetweenDonations == 0))
            Donate(union, UnionDonations.Resources[(number / RoundsBetweenDonations + place) % UnionDonations.Resources.Length]);
        if (invented.Exists(lord => union.RankOf(lord) >= UnionRights.Research))
            Research(union, at);
        if (invented.Exists(lord => union.RankOf(lord) >= UnionRights.Restock))
            Restock(union);
        if (invented.Count > 0 && number % RoundsBetweenLeaders == 0)
            Game.UnionGifts.ForLeader(union, invented[(int)(number / RoundsBetweenLeaders % invented.Count)], at);
    }

    /// <summary>Once to the warehouse, and once to the main science, or else to the one that is nearest to full.</summary>
    void Donate(Union union, int resource)
    {
        union.Store(resource, UnionRules.DonationOf(resource));
        union.Points += UnionRules.LeastGain;
        var next = Sciences.Open(union, union.MainScience) ?? Game.Tables.unionScienceInfos.Where(level => level.Lv == 1)
            .Select(first => Sciences.Open(union, first.Id)).OfType<UnionScienceInfo>().MinBy(level => level.NeedPoints - union.PointsOf(level.Id));
        if (next == null)
            return;
        union.Store(next.Donate.UnionSourceType, next.Donate.NeadSourceCount);
        union.Points += UnionRules.LeastGain;
        Sciences.AddPoints(union, next, UnionRules.LeastGain);
    }

    void Research(Union union, DateTime at)
    {
        if (Sciences.Ready(union).OrderBy(id => id != union.MainScience).FirstOrDefault(id => Sciences.Obstacle(union, id) == null) is > 0 and var science)
            Sciences.Start(union, science, at);
    }

    void Restock(Union union)
    {
        if (Array.Find(Game.UnionShop.Goods, item => !union.Shop.ContainsKey(item) && union.Points >= Thrift * Game.UnionShop.RestockingCost(item, Restocked)) is > 0 and var wanted)
            Game.UnionShop.Stock(union, wanted, Restocked);
    }
}
