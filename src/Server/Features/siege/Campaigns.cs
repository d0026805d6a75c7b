using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Union
{
    /// <summary>When its invented officers next pledge for a place, and when one of its own is next attacked. Null until a player is in it.</summary>
    public DateTime? NextCampaign { get; set; }
    public DateTime? NextThreat { get; set; }
}

/// <summary>How a sign-up becomes a siege, and the pledges by which invented lords see to it that one who plays alone has sieges.</summary>
public sealed class Campaigns(Game game) : Feature(game)
{
    const long OfficersPledge = 1_000, MostOfARival = 300;
    const int PlacesForNextAim = 8;
    static readonly LandFaceType[] aims = [LandFaceType.City, LandFaceType.CheckPoint, LandFaceType.LargeCity, LandFaceType.MainCity];
    static readonly TimeSpan rivalAfter = TimeSpan.FromSeconds(40);
    static readonly TimeSpan firstCampaign = TimeSpan.FromMinutes(10), betweenCampaigns = TimeSpan.FromMinutes(90), betweenThreats = TimeSpan.FromHours(8);

    Realm Realm => Game.Realm;

    public override void SettleWorld()
    {
        foreach (var (place, holding) in Game.World.Holdings.Where(entry => entry.Value.FirstPledgeAt is not null).ToList())
        {
            holding.FirstPledgeAt = Game.Clock.EndOf(holding.FirstPledgeAt!.Value, 0);
            holding.Pledges.RemoveAll(pledge => Game.Unions.Find(pledge.Union) is null);
            if (Game.Clock.Now >= holding.FirstPledgeAt + rivalAfter)
                AddRival(place, holding);
            if (Realm.SignUpEnd(place) is { } end && end <= Game.Clock.Now && Game.Sieges.At(place) is null)
                Close(place, holding, end);
        }
        foreach (var union in Game.Players.Values.Where(player => player.Session != null).Select(Game.Unions.Of).OfType<Union>().Distinct())
            Stir(union);
    }

    /// <summary>Of equal pledges the earlier one counts as the higher. Who doesn't get to fight gets their points back.</summary>
    void Close(int place, Holding holding, DateTime time)
    {
        var bidders = holding.Pledges.Where(pledge => pledge.Union != holding.Holder).OrderByDescending(pledge => pledge.Points).Select(pledge => pledge.Union).ToList();
        var defender = Game.Unions.Find(holding.Holder)?.Id ?? bidders.ElementAtOrDefault(1);
        int[] sides = bidders.Count > 0 && defender != Realm.Nobody ? [bidders[0], defender] : [];
        foreach (var pledge in holding.Pledges.Where(pledge => !sides.Contains(pledge.Union)))
            Game.Unions.Find(pledge.Union)!.Points += pledge.Points;
        Realm.ClearPledges(place);
        if (sides.Length > 0)
            Game.Sieges.Begin(place, sides[0], sides[1], time + Sieges.Duration);
    }

    // ---- invented pledges ----

    bool IsInvented(Union union) => Game.Unions.LordsOf(union).All(lord => lord.IsInvented);

    /// <summary>One that nobody plays in, if there still is one; else any whose invented lords can fight.</summary>
    Union? AnyRival(Func<Union, bool> fits) => Game.Unions.All
        .Where(union => fits(union) && Game.Unions.LordsOf(union).Any(lord => lord.IsInvented))
        .OrderByDescending(IsInvented).ThenBy(_ => Game.Luck.Next()).FirstOrDefault();

    /// <summary>Less than anybody else: it outbids nobody, but a free place has its second side.</summary>
    void AddRival(int place, Holding holding)
    {
        if (holding.Pledges is [var only] && AnyRival(union => union.Id != only.Union && union.Id != holding.Holder) is { } rival)
            Realm.AddPledge(place, rival.Id, Math.Clamp(only.Points / 2, 1, MostOfARival));
    }

    /// <summary>Only while a player of the union is there to take part, and one siege at a time.</summary>
    void Stir(Union union)
    {
        var now = Game.Clock.Now;
        union.NextCampaign = Game.Clock.EndOf(union.NextCampaign ?? now + firstCampaign, (int)betweenCampaigns.TotalSeconds);
        union.NextThreat = Game.Clock.EndOf(union.NextThreat ?? now + betweenThreats, (int)betweenThreats.TotalSeconds);
        if (now < union.NextCampaign && now < union.NextThreat)
            return;
        if (IsBusy(union))
            (union.NextCampaign, union.NextThreat) = (Later(union.NextCampaign.Value), Later(union.NextThreat.Value));
        else if (now >= union.NextThreat)
            Threaten(union);
        else
            Campaign(union);

        DateTime Later(DateTime time) => time > now ? time : now + firstCampaign;
    }

    bool IsBusy(Union union) => Game.Sieges.Of(union.Id).Any()
        || Game.World.Holdings.Values.Any(holding => holding.Pledges.Exists(pledge => pledge.Union == union.Id || holding.Holder == union.Id));

    bool IsQuiet(WorldMapLandFace place) => Game.Sieges.At(place.LandFaceId) is null && Realm.SignUpEnd(place.LandFaceId) is null;

    /// <summary>Where a player leads the union, sieges are theirs to choose. Officers aim higher the more it holds, and go for free places first.</summary>
    void Campaign(Union union)
    {
        union.NextCampaign = Game.Clock.Now + betweenCampaigns;
        var officer = Game.Unions.LordsOf(union).FirstOrDefault(lord => lord.IsInvented && union.RankOf(lord) >= UnionRights.SignUp);
        var aim = aims[Math.Min(Realm.HeldBy(union.Id).Count() / PlacesForNextAim, aims.Length - 1)];
        var target = Realm.Places.Where(place => IsQuiet(place) && Realm.HolderOf(place.LandFaceId) != union.Id)
            .MinBy(place => (place.faceType != aim, place.faceType != LandFaceType.City, Realm.HolderOf(place.LandFaceId) != Realm.Nobody));
        if (officer is null || target is null || Game.Lords.Find(union.Master.Lord) is not { IsInvented: true })
            return;
        var points = Math.Min(union.Points, OfficersPledge);
        union.Points -= points;
        Realm.AddPledge(target.LandFaceId, union.Id, Math.Max(1, points));
        Game.Unions.Log(union, $"{officer.Name} {{报名了争夺战}}: {target.LandFaceName}");
    }

    void Threaten(Union union)
    {
        union.NextThreat = Game.Clock.Now + betweenThreats;
        var target = Realm.HeldBy(union.Id).Where(IsQuiet).MinBy(_ => Game.Luck.Next());
        if (target is null || AnyRival(other => other != union) is not { } rival)
            return;
        Realm.AddPledge(target.LandFaceId, rival.Id, OfficersPledge);
        var warning = $"{target.LandFaceName}: {{即将遭到进攻}}";
        Game.Unions.Log(union, warning);
        Chat.Announce(Game.Unions.Online(union), warning);
    }
}
