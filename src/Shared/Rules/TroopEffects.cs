namespace Marrowgate.Shared;

/// <summary>What the heroes of a troop earn by standing together; null where they earn nothing.</summary>
public readonly record struct TroopEffects(TroopsEffectInfo? Soldier, TroopsEffectInfo? Race, TroopsEffectInfo? Fetter)
{
    /// <summary>The values of <see cref="TroopsEffectInfo.Type"/>.</summary>
    public const int BySoldiers = 1, ByRace = 2, ByFetter = 3;
    public const int Places = 3;

    /// <summary>troop: its heroes, in the order of their owner's list. Of two rows that hold, the earlier counts.</summary>
    public static TroopEffects Of(Tables tables, IEnumerable<Hero> troop)
    {
        var rows = tables.TroopsEffectList;
        var numbers = ByPlace(troop, hero => hero.HeroNum);
        return new(
            Shared(rows, BySoldiers, ByPlace(troop, hero => hero.SoldierT)),
            Shared(rows, ByRace, ByPlace(troop, hero => tables.HeroInfoDic.GetValueOrDefault(hero.HeroNum)?.type ?? 0)),
            rows.Find(row => row.Type == ByFetter && numbers.All(row.ConditionList.Contains)));
    }

    /// <summary>An empty place counts as 0.</summary>
    static int[] ByPlace(IEnumerable<Hero> troop, Func<Hero, int> value) => [.. troop.Select(value).Concat(new int[Places]).Take(Places)];

    /// <summary>The row for the value that most places have, and for exactly as many as have it.</summary>
    static TroopsEffectInfo? Shared(List<TroopsEffectInfo> rows, int type, int[] values)
    {
        var (value, count) = values.CountBy(value => value).MaxBy(group => group.Value);
        return value == 0 ? null : rows.Find(row => row.Type == type && row.ConditionList.FirstOrDefault() == value && row.Number == count);
    }
}
