using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class World
{
    /// <summary>Who is in which union stands here alone.</summary>
    public List<Union> Unions { get; set; } = [];
    public int LastUnionId { get; set; }
}

/// <summary>As with <see cref="Player"/>, a feature keeps its own part of a union beside its code.</summary>
public sealed partial class Union
{
    public int Id { get; init; }
    /// <summary>Name and notice are as they were typed: they may hold braces and tags.</summary>
    public string Name { get; set; } = "";
    public string Notice { get; set; } = UnionRules.DefaultNotice;
    public int Sign { get; set; } = 1;
    public int MapColor { get; set; } = 1;
    public bool NeedsApplication { get; set; }
    /// <summary>In the order in which they came. One of them is the master.</summary>
    public List<UnionMember> Members { get; set; } = [];
    public List<UnionCall> Applications { get; set; } = [];
    public List<UnionCall> Invitations { get; set; } = [];
    /// <summary>The oldest line first.</summary>
    public List<string> Log { get; set; } = [];

    public UnionMember Master => Holder(UnionRanks.Master)!;
    public UnionMember? Holder(int rank) => Members.Find(member => member.Rank == rank);
    public UnionMember? Member(ulong lord) => Members.Find(member => member.Lord == lord);
    /// <summary>0 for one who is no member.</summary>
    public int RankOf(Player lord) => Member(lord.Id)?.Rank ?? 0;
}

/// <summary>What ends when a lord leaves the union.</summary>
public sealed partial class UnionMember
{
    public ulong Lord { get; init; }
    public int Rank { get; set; } = UnionRanks.Lowest;
    public DateTime Since { get; set; }
    /// <summary>What their donations of this week have earned.</summary>
    public int Contribution { get; set; }
}

/// <summary>An application or an invitation that waits for its answer.</summary>
public sealed record UnionCall(ulong Lord, DateTime At)
{
    public DateTime At { get; set; } = At;
    /// <summary>The member who invited them; 0 in an application.</summary>
    public ulong Inviter { get; set; }
}

/// <summary>The red dots of the union's screens.</summary>
[Flags]
public enum UnionTip { Members = 1, Applications = 2, Fights = 4, Science = 8, Gifts = 16, Donations = 32, Territory = 64 }
