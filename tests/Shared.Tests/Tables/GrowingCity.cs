/*
 * Simulates a city hour by hour from its tables, so that a test can judge whether costs and
 * harvests fit together. Step picks a work through NextWork, waits until it can be paid, takes the
 * cost and queues it. Pass alone moves the clock: it fills the stores and finishes the works that
 * are due. Callers repeat Step and read the hall's level, the hours and the idle time.
 */
using System.Globalization;

namespace Marrowgate.Shared.Tests;

/// <summary>A city that is built by the book: what its tables say about costs, times, needs, harvests and stores.</summary>
public sealed class GrowingCity(Tables tables)
{
    const int HallType = 1, Builders = 2;
    /// <summary>
    /// Same order as the stock and the costs in Step, which are matched by index.
    /// </summary>
    static readonly BuildingEffect[] Harvests = [BuildingEffect.Food, BuildingEffect.Wood, BuildingEffect.Stone];

    /// <summary>
    /// The effect's number stays text in the key, as in the cell; a kind named twice at one level
    /// would throw here.
    /// </summary>
    readonly Dictionary<(int Type, int Level, string Effect), double> effects =
        (from row in tables.BuildInfoDic
         from pair in ListCell.Pairs(row.effect)
         select (Key: (row.Type, row.Lv, pair.First), Value: double.Parse(pair.Second, CultureInfo.InvariantCulture)))
        .ToDictionary(effect => effect.Key, effect => effect.Value);
    /// <summary>
    /// The hall must stay first: Hall and NextWork know it by index 0. Entries are never removed,
    /// so the indices held in works remain valid.
    /// </summary>
    readonly List<(int Type, int Level)> buildings = [(HallType, 1), (2, 1), (3, 1)];
    readonly List<(double End, int Index)> works = [];
    readonly List<double> done = [];
    readonly double[] stock = [5000, 5000, 5000];

    public double Hours { get; private set; }
    /// <summary>Time in which a builder had nothing to do, for want of resources.</summary>
    public double IdleHours { get; private set; }
    public int Hall => buildings[0].Level;

    public int DoneWithin(double hours) => done.Count(end => end <= hours);

    /// <summary>Starts the next work that can be paid, or lets time pass until something changes.</summary>
    public void Step()
    {
        var wish = works.Count < Builders ? NextWork() : null;
        if (wish is not { } work)
        {
            // Without a free builder or a possible step, time jumps to the next finished work.
            Pass(works.Min(busy => busy.End) - Hours);
            return;
        }
        double[] cost = [work.Need.NeedFood, work.Need.NeedWood, work.Need.NeedStone];
        var store = Sum(BuildingEffect.Store);
        Assert.True(cost.Max() <= store, $"Building {work.Need.BT} at level {work.Need.BLv} costs {cost.Max():N0}, but the stores hold {store:N0}.");

        // The scarcest resource sets the wait: 1,000 short at 500 an hour is 2 hours. Without any
        // harvest the division gives infinity, which the next check reports.
        var wait = cost.Select((amount, i) => amount <= stock[i] ? 0 : (amount - stock[i]) / Sum(Harvests[i])).Max();
        Assert.True(double.IsFinite(wait), $"Building {work.Need.BT} at level {work.Need.BLv} can't be paid: nothing makes what it costs.");
        var next = works.Count == 0 ? double.PositiveInfinity : works.Min(busy => busy.End) - Hours;
        IdleHours += Math.Min(wait, next);
        Pass(Math.Min(wait, next));
        // A builder finishes first, so nothing is paid and the next Step chooses anew.
        if (wait > next)
            return;

        for (var i = 0; i < cost.Length; i++)
            stock[i] -= cost[i];
        // A new building stands at level 0 until its work ends, so it already counts against the
        // allowed number.
        if (work.Index == buildings.Count)
            buildings.Add((work.Need.BT, 0));
        works.Add((Hours + work.Need.NeedTime / 3600.0, work.Index));
    }

    void Pass(double hours)
    {
        for (var i = 0; i < stock.Length; i++)
            stock[i] = Math.Min(Sum(BuildingEffect.Store), stock[i] + Sum(Harvests[i]) * hours);
        Hours += hours;
        // The tolerance catches rounding when Hours should land exactly on an end. The copy is
        // needed because the loop removes from works.
        foreach (var work in works.Where(work => work.End <= Hours + 1e-9).ToList())
        {
            works.Remove(work);
            done.Add(work.End);
            buildings[work.Index] = buildings[work.Index] with { Level = buildings[work.Index].Level + 1 };
        }
    }

    (int Index, BuildNeed Need)? NextWork()
    {
        var raised = buildings.Select((building, i) => (Index: i, building.Type, Level: building.Level + 1))
            .Where(step => works.All(work => work.Index != step.Index));
        var added = Allowed().Where(item => item.Value > buildings.Count(building => building.Type == item.Key))
            .Select(item => (Index: buildings.Count, Type: item.Key, Level: 1));
        // Steps without a row, such as those past the last level, drop out. The hall comes first,
        // then the lowest total cost.
        var steps = raised.Concat(added)
            .Select(step => (step.Index, Need: tables.buildneedDic.GetValueOrDefault($"{step.Type}_{step.Level}")!))
            .Where(step => step.Need != null && step.Need.NeedBuildList.All(Has))
            .OrderByDescending(step => step.Index == 0)
            .ThenBy(step => step.Need.NeedWood + step.Need.NeedStone + step.Need.NeedFood);
        // The cast makes "nothing found" null instead of a default tuple.
        return steps.Select(step => ((int, BuildNeed)?)step).FirstOrDefault();
    }

    bool Has(Vector2Int need) => buildings.Any(building => building.Type == need.X && building.Level >= need.Y);

    Dictionary<int, int> Allowed()
    {
        var counts = new Dictionary<int, int>();
        // A type may be listed repeatedly, as in "4_1+5_1+4_2"; the last count wins.
        foreach (var (type, count) in ListCell.Pairs(tables.BuildUnLockInfo[Hall]))
            counts[int.Parse(type)] = int.Parse(count);
        return counts;
    }

    double Sum(BuildingEffect effect) => buildings.Sum(building => effects.GetValueOrDefault((building.Type, building.Level, $"{(int)effect}")));
}
