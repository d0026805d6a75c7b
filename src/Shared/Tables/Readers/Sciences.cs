/*
 * Reads the player's sciences and those of the union. Each union science goes into a dictionary by
 * id and level, into the full list and, for three types, into a list of its own. SortUnionSciences
 * has to run after the rows are read, because the reader appends in table order.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    /// <summary>
    /// "0" means no required science; otherwise each item is a pair, and "3_2+4_1" gives two.
    /// </summary>
    void ReadScienceInfoXml(TableRow row) => ScienceInfoList.Add(new ScienceInfo
    {
        Name = row.Text(0),
        Num = row.Int(1),
        Lv = row.Int(2),
        Power = row.Int(3),
        NeedBuildLv = row.Int(4),
        NeedScienceList = row.Text(5) == "0" ? [] : [.. ListCell.Pairs(row.Text(5))
            .Select(pair => new Vector2Int(Lenient.Int(pair.First), Lenient.Int(pair.Second)))],
        NeedFood = row.Int(6),
        NeedWood = row.Int(7),
        NeedStone = row.Int(8),
        NeedIron = row.Int(9),
        NeedTime = row.Int(10),
        Des = row.Text(11),
        FunDes = row.Text(12),
        FunValue = row.Float(13),
    });

    void ReadUnionScienceInfoXml(TableRow row)
    {
        var science = new UnionScienceInfo(row.Text(0), row.Text(1), row.Text(2), row.Text(3), row.Text(4),
            row.Text(5), row.Text(6), row.Text(7), row.Text(8), row.Text(9), row.Text(10),
            row.Text(11), row.Text(12), row.Text(13), row.Text(14));
        Add(unionScienceDic, new UnionScienceKey(science.Id, science.Lv), science);
        unionScienceInfos.Add(science);
        // The type numbers don't follow the order of the lists: 7 belongs to the second and 6 to
        // the third.
        var group = science.ScienceType switch
        {
            5 => unionType1Sciences,
            7 => unionType2Sciences,
            6 => unionType3Sciences,
            _ => null,
        };
        group?.Add(science);
    }

    void SortUnionSciences()
    {
        // List.Sort isn't stable, so sciences with an equal Row may change places.
        foreach (var group in (List<UnionScienceInfo>[])[unionType1Sciences, unionType2Sciences, unionType3Sciences])
            group.Sort((a, b) => a.Row.CompareTo(b.Row));
    }
}
