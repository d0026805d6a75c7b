using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed class Caravan
{
    public int Number { get; init; }
    /// <summary>Where it rests, or where it goes.</summary>
    public int City { get; set; }
    /// <summary>Null while it rests.</summary>
    public Journey? Journey { get; set; }
    public List<Prop> Goods { get; set; } = [];
    /// <summary>The newest first.</summary>
    public List<string> Events { get; set; } = [];
    /// <summary>It has arrived, and its lord hasn't looked yet.</summary>
    public bool HasNews { get; set; }

    public int CountOf(int goods) => Goods.Find(carried => carried.PropId == goods)?.PropCount ?? 0;

    public void Load(int goods, int count) =>
        Goods = [.. Goods.Where(other => other.PropId != goods).Append(new(goods, CountOf(goods) + count)).Where(left => left.PropCount > 0).OrderBy(left => left.PropId)];
}

public sealed class Journey
{
    /// <summary>A city's cell, or one on the road between <see cref="Behind"/> and the first of the places.</summary>
    public Vector2Int From { get; init; }
    public int Behind { get; init; }
    public List<int> Places { get; init; } = [];
    /// <summary>How many of them it has reached.</summary>
    public int Passed { get; set; }
    public DateTime Since { get; set; }
    /// <summary>World units a second.</summary>
    public float Speed { get; init; }
}
