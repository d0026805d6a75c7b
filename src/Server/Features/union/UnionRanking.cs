/*
 * Ranks the members of a union by what they contributed in the week that began at World.UnionWeek.
 * Unions.Contribute adds to the members' counters; Send shows the ranking so far, and SettleWorld,
 * once the week has ended, has Reward mail the prizes and set the counters to 0. Both get their
 * order from Ranked, which works out a value for invented members from the time passed.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class World
{
    /// <summary>When the week began for which the members' contributions count.</summary>
    public DateTime UnionWeek { get; set; }
}

/// <summary>Who has done most for the union this week, and what they get when it ends.</summary>
public sealed class UnionRanking(Game game) : Feature(game)
{
    static readonly TimeSpan week = TimeSpan.FromDays(7);
    /// <summary>
    /// Must stay sorted by LastPlace, as the first tier that fits is taken. Indexes start at 0:
    /// third place is 2, which isn't below 1 but is below 3, so it gets the second tier. Place 31
    /// finds none, and its Rewards are null.
    /// </summary>
    static readonly (int LastPlace, List<Prop> Rewards)[] Tiers =
    [
        (1, [new(SpeedUps.ForAll + 5, 3), new(1019, 10), new(1026, 10)]),
        (3, [new(SpeedUps.ForAll + 5, 2), new(1019, 6), new(1026, 6)]),
        (10, [new(SpeedUps.ForAll + 4, 2), new(1019, 4), new(1026, 4)]),
        (30, [new(SpeedUps.ForAll + 3, 2), new(1019, 2)]),
    ];

    public override void Register(Requests on) => Game.Unions.On("CSLogic_GetUnionRank", UnionRights.Anybody, (player, union, _) => Send(player, union));

    public override void StartWorld()
    {
        // Only a world without a week gets the current one; a stored week stays for SettleWorld to
        // judge.
        if (Game.World.UnionWeek == default)
            Game.World.UnionWeek = Game.Clock.Monday;
    }

    public override void SettleWorld()
    {
        if (Game.Clock.EndedWeek(Game.World.UnionWeek, monday => Game.World.UnionWeek = monday) is not { } ended)
            return;
        foreach (var union in Game.Unions.All.ToList())
            Reward(union, ended);
    }

    /// <summary>Of two who have done the same, the older member stands first.</summary>
    List<(Player Lord, int Value)> Ranked(Union union, DateTime from, DateTime until) =>
        [.. Game.Unions.LordsOf(union).Select(lord => (lord, Value: ValueOf(lord, union.Member(lord.Id)!, from, until))).OrderByDescending(entry => entry.Value)];

    /// <summary>Invented members donate, too, each at a pace of their own.</summary>
    static int ValueOf(Player lord, UnionMember member, DateTime from, DateTime until)
    {
        // Time counts from joining or from the week's start, whichever is later.
        var hours = (until - (member.Since > from ? member.Since : from)).TotalHours;
        // One gain comes every 2 to 24 hours, depending on the id. For id 10, 70 % 23 is 1, so
        // every 3 hours: 50 hours give 16 gains. Joining after the end gives 0 instead of a
        // negative number.
        return member.Contribution + (lord.IsInvented ? UnionRules.LeastGain * Math.Max(0, (int)(hours / (2 + lord.Id * 7 % 23))) : 0);
    }

    /// <summary>Who has done nothing gets nothing, however small the union.</summary>
    void Reward(Union union, DateTime monday)
    {
        // Invented members take up places without getting mail, so a player's prize matches the
        // place shown. The props are copied, which keeps the shared tiers out of the mails.
        foreach (var (at, (lord, value)) in Ranked(union, monday, monday + week).Index())
            if (!lord.IsInvented && value > 0 && Array.Find(Tiers, tier => at < tier.LastPlace).Rewards is { } rewards)
                Game.Mails.Send(Game.Lords.Reach(lord.Id)!, $"{{联盟周排名}} #{at + 1}", "{mail.unionWeek}", rewards.ConvertAll(prop => new Prop(prop.PropId, prop.PropCount)));
        // Only after the ranking has been read, and for members whose lord wasn't found, too.
        union.Members.ForEach(member => member.Contribution = 0);
    }

    void Send(Player player, Union union)
    {
        var message = player.Message("SCLogic_GetUnionRankBack");
        message.AddInt(Tiers.Length);
        foreach (var (at, tier) in Tiers.Index())
        {
            message.AddInt(at + 1);
            message.AddProps(tier.Rewards);
        }
        var ranked = Ranked(union, Game.World.UnionWeek, Game.Clock.Now);
        message.AddInt(ranked.Count);
        foreach (var (lord, value) in ranked)
        {
            message.AddULong(lord.Id);
            message.AddString(lord.Name);
            message.AddInt(value);
        }
        player.Send(message);
    }
}
