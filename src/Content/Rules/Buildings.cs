using System.Globalization;
using Marrowgate.Content.Sources;
using static Marrowgate.Content.Rules.BuildingTypes;
using static Marrowgate.Content.Rules.Curves;

namespace Marrowgate.Content.Rules;

/// <summary>The 25 levels of every building: what they cost, take, need and do, and when the next one may be built.</summary>
public static class Buildings
{
    public static void Write(TableBook book)
    {
        var buildings = book.Read("buildings");
        foreach (var building in buildings)
        {
            var type = building.Int(0);
            var cells = building.Ints(3);
            book.Add("BuildInfo", type, building[1], building[2], cells[0], cells[1], $"{{building.{type}}}");
            for (var level = 1; level <= Levels; level++)
            {
                book.Add("BuildNeed", building[1], type, level, Power(building, level), Needs(building, level),
                    Share(building, 6, level), Share(building, 7, level), Share(building, 8, level), 0,
                    RoundTime(LeastTime(level) + Time(level) * building.Number(5)));
                var lines = BuildingEffects.Of(type, level);
                book.Add("BuildInfoDes", type, level,
                    string.Join('+', lines.Select(line => $"{line.Caption}_{line.Shown}")),
                    string.Join('+', lines.Select(line => $"{(int)line.Effect}_{line.Value.ToString(CultureInfo.InvariantCulture)}")));
            }
        }
        for (var level = 1; level <= Levels; level++)
            book.Add("BuildUnLockInfo", level, Unlocked(buildings, level));
    }

    static int Share(SourceRow building, int cell, int level) => Round(building.Number(cell) * Cost(level));

    static int Power(SourceRow building, int level) => Round(10 * building.Number(5) * Math.Pow(level, 1.8));

    /// <summary>Nothing outgrows the city hall; other types must have the level before. A need of level 0 is none.</summary>
    static string Needs(SourceRow building, int level)
    {
        var needs = building.Ints(9).Select(type => $"{type}_{level - 1}").ToList();
        if (building.Int(0) != Hall)
            needs.Insert(0, $"{Hall}_{level}");
        else if (level > 2)
            needs.Add($"{Partner(level)}_{level - 1}");
        return string.Join('+', needs);
    }

    /// <summary>Each level of the city hall asks for another trade to keep up; none that isn't open by then.</summary>
    static int Partner(int level) => level switch
    {
        3 => Farm,
        4 => Warehouse,
        _ => new[] { Barracks, Academy, Warehouse, Hospital, ArcheryRange, Warehouse, Academy, PostStation }[(level - 5) % 8],
    };

    /// <summary>What a level of the city hall allows anew; a level without anything repeats the hall itself.</summary>
    static string Unlocked(List<SourceRow> buildings, int level)
    {
        var items = from building in buildings
                    from place in building.Ints(4).Select((opens, i) => (Opens: opens, Count: i + 1))
                    where place.Opens == level
                    select $"{building.Int(0)}_{place.Count}";
        return string.Join('+', items.DefaultIfEmpty($"{Hall}_1"));
    }
}
