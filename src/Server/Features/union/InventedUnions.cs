using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Union
{
    /// <summary>When an invented lord last came to ask for a place.</summary>
    public DateTime? KnockedAt { get; set; }
}

public sealed partial class Game { public InventedUnions InventedUnions => The<InventedUnions>(); }

/// <summary>The unions that a new world begins with, and what invented lords do in any: decide, apply, follow invitations.</summary>
public sealed class InventedUnions(Game game) : Feature(game)
{
    /// <summary>No more come by themselves to a union with so many applications, or to an open one with so many members.</summary>
    const int EnoughApplications = 5, EnoughMembers = 20;
    /// <summary>So many stay without a union unless they are invited.</summary>
    const int Loners = 15;
    static readonly TimeSpan deciding = TimeSpan.FromMinutes(1), packing = TimeSpan.FromSeconds(20);
    static readonly TimeSpan firstKnock = TimeSpan.FromMinutes(2), betweenKnocks = TimeSpan.FromMinutes(15);

    /// <summary>Their names stand in <see cref="LordNames"/>, their notices among the texts.</summary>
    static readonly (int Members, bool NeedsApplication, int Sign)[] First = [(30, true, 3), (24, false, 8), (18, false, 14), (12, true, 19), (8, false, 22)];

    public override void StartWorld()
    {
        if (Game.World.LastUnionId > 0)
            return;
        var absentee = Game.InventedLords.Find(InventedLords.Absentee)!;
        var free = Game.InventedLords.All.Where(lord => lord != absentee).Take(First.Sum(union => union.Members) - 1).ToList();
        foreach (var (at, plan) in First.Index())
        {
            // The neighbours stand first in the list, and each goes to another union.
            var isLast = at == First.Length - 1;
            var lords = free.Take(1).Concat(free.TakeLast(plan.Members - (isLast ? 2 : 1))).OrderByDescending(lord => lord.Prosperity).ToList();
            free.RemoveAll(lords.Contains);
            var union = Raise(Game, LordNames.OfUnion(at, Game.Speech.Language), isLast ? [absentee, .. lords] : lords);
            (union.NeedsApplication, union.Sign, union.MapColor, union.Notice) = (plan.NeedsApplication, plan.Sign, at * 3 + 1, Game.Speech.Words(NoticeOf(at)));
        }
    }

    static string NoticeOf(int first) => $"notice.first.{first + 1}";

    /// <summary>The player has chosen another language. What a player wrote stays.</summary>
    public void SpeakAnew()
    {
        for (var at = 0; at < First.Length; at++)
        {
            if (Game.World.Unions.Find(union => LordNames.IsOfUnion(at, union.Name) && Game.InventedLords.Find(union.Master.Lord) != null) is not { } own)
                continue;
            if (LordNames.OfUnion(at, Game.Speech.Language) is var name && !Game.World.Unions.Exists(union => union.Name == name))
                own.Name = name;
            if (Game.Speech.Versions(NoticeOf(at)).Contains(own.Notice))
                own.Notice = Game.Speech.Words(NoticeOf(at));
        }
    }

    public override void SettleWorld()
    {
        foreach (var union in Game.Unions.All.ToList())
        {
            foreach (var invited in Due(union.Invitations, packing).Select(Game.InventedLords.Find).OfType<Player>())
                Game.UnionEntry.AnswerInvitation(union.Id, invited, accepts: true);
            if (Game.InventedLords.Find(union.Master.Lord) == null)
                Knock(union);
            else
                Due(union.Applications, deciding).ForEach(applicant => Game.UnionEntry.Decide(union, applicant, accepts: Game.Unions.HasRoom(union)));
        }
    }

    List<ulong> Due(List<UnionCall> calls, TimeSpan after) => [.. calls.Where(call => call.At + after <= Game.Clock.Now).Select(call => call.Lord)];

    void Knock(Union union)
    {
        var now = Game.Clock.Now;
        if (union.KnockedAt is { } knocked)
            union.KnockedAt = Game.Clock.EndOf(knocked, 0);
        if (now < (union.KnockedAt + betweenKnocks ?? union.Master.Since + firstKnock))
            return;
        union.KnockedAt = now;
        if (union.NeedsApplication ? union.Applications.Count >= EnoughApplications : union.Members.Count >= EnoughMembers)
            return;
        var free = Game.Unions.Unbound(union).Where(lord => lord.IsInvented).ToList();
        if (free.Count > Loners)
            Game.UnionEntry.Apply(free[(int)(now.TimeOfDay.TotalMinutes % free.Count)], union);
    }

    /// <summary>A union with a past: the first lord is its master, the next five hold the titles, and the log tells how it came so.</summary>
    public static Union Raise(Game game, string name, List<Player> lords)
    {
        var union = new Union { Id = ++game.World.LastUnionId, Name = name };
        game.World.Unions.Add(union);
        foreach (var (at, lord) in lords.Index())
        {
            var rank = UnionRanks.Master - at >= UnionRanks.Officer ? UnionRanks.Master - at : at % 3 + 1;
            var time = game.Clock.Now.AddMinutes((at - lords.Count) * 437);
            union.Members.Add(new() { Lord = lord.Id, Rank = rank, Since = time });
            game.Unions.Log(union, lord.Name + (at == 0 ? " {创建了联盟}" : " {加入了联盟}"), time);
            if (rank is > UnionRanks.Lowest and < UnionRanks.Master)
                game.Unions.Log(union, Unions.RankLine(lord.Name, rank), time.AddMinutes(95));
        }
        return union;
    }
}
