/*
 * Reads what the city needs: buildings, their costs and effects by level, decorations, unlock
 * texts and skins. Most readers turn one row into one entry under its own key. The unlock reader
 * is the exception, since it builds on the entry of the level before and so depends on the order
 * of the rows.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    void ReadBuildInfoXml(TableRow row) => Add(bulidDic, row.Int(0), new BuildInfo
    {
        BT = row.Int(0),
        name = row.Text(1),
        type = row.Int(2),
        x = row.Int(3),
        y = row.Int(4),
        Des = row.Text(5),
    });

    /// <summary>
    /// The key is type and level, so level 5 of type 3 is found under "3_5". A required pair with a
    /// 0 in either half is dropped, which lets "0_0" stand for no requirement; an item without "_"
    /// throws.
    /// </summary>
    void ReadBuildNeedXml(TableRow row) => Add(buildneedDic, $"{row.Int(1)}_{row.Int(2)}", new BuildNeed
    {
        BName = row.Text(0),
        BT = row.Int(1),
        BLv = row.Int(2),
        AddPower = row.Int(3),
        NeedBuildList = [.. ListCell.Pairs(row.Text(4))
            .Select(pair => new Vector2Int(Strict.Int(pair.First), Strict.Int(pair.Second)))
            .Where(need => need.X != 0 && need.Y != 0)],
        NeedFood = row.Int(5),
        NeedWood = row.Int(6),
        NeedStone = row.Int(7),
        NeedProp = row.Text(8),
        NeedTime = row.Int(9),
    });

    void ReadDecBuildNeedXml(TableRow row) => Add(DecBuildNeedDic, row.Int(1), new DecBuildNeed
    {
        DecName = row.Text(0),
        DecType = row.Int(1),
        NeedFood = row.Int(2),
        NeedWood = row.Int(3),
        NeedStone = row.Int(4),
        NeedIron = row.Int(5),
        NeedGem = row.Int(6),
    });

    void ReadBuildInfoDesXml(TableRow row)
    {
        var description = new BuildInfoDes { Type = row.Int(0), Lv = row.Int(1), effect = row.Text(3) };
        // Each item is caption_value, and one without "_" throws before the description is listed.
        foreach (var (caption, value) in ListCell.Pairs(row.Text(2)))
            Add(description.DesDic, caption, value);
        BuildInfoDic.Add(description);
    }

    /// <summary>A row says what its level adds; the entry of a level holds everything up to it.</summary>
    void ReadBuildUnLockInfoXml(TableRow row)
    {
        var (level, text) = (row.Int(0), row.Text(1));
        if (level > 1)
        {
            // Levels must come in ascending order without gaps. If level 1 holds "a" and the row
            // of level 2 says "b", level 2 is stored as "a+b", and level 3 goes on from there.
            if (!BuildUnLockInfo.TryGetValue(level - 1, out var before))
                throw new FormatException($"level {level - 1} is missing");
            text = $"{before}+{text}";
        }
        Add(BuildUnLockInfo, level, text);
    }

    /// <summary>
    /// A part that isn't a number becomes 0 instead of being dropped, so later ids and values keep
    /// their positions.
    /// </summary>
    void ReadCitySkinXml(TableRow row) => Add(CitySkinDic, row.Int(0), new CitySkinInfo
    {
        id = row.Int(0),
        name = row.Text(1),
        icon = row.Int(2),
        list_BuffStr = [.. ListCell.Parts(row.Text(3))],
        list_BuffId = [.. ListCell.Parts(row.Text(4)).Select(Lenient.Int)],
        list_BuffVal = [.. ListCell.Parts(row.Text(5)).Select(Lenient.Float)],
        price = row.Int(6),
        des = row.Text(7),
    });
}
