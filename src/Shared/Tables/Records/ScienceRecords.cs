/*
 * Holds the levels of the academy's sciences and of the union's, one record for each level.
 * ScienceInfo is a plain holder whose fields are set from outside, while UnionScienceInfo takes
 * the raw text cells of its row and converts them in its constructor. The small structs at the end
 * compare by value, so a science and level can serve as a dictionary key.
 */
namespace Marrowgate.Shared;

/// <summary>One level of one science of the academy.</summary>
public sealed class ScienceInfo
{
    public string Name = "";
    /// <summary>Four digits: branch, row (two digits), place in the row.</summary>
    public int Num;
    public int Lv;
    public int Power;
    public int NeedBuildLv;
    /// <summary>Required sciences: X the number, Y the level.</summary>
    public List<Vector2Int> NeedScienceList = [];
    public int NeedFood, NeedWood, NeedStone, NeedIron;
    public int NeedTime;
    public string Des = "";
    public string FunDes = "";
    public float FunValue;
}

/// <summary>One level of one union science.</summary>
public sealed class UnionScienceInfo
{
    public string ScienceName;
    public int Id;
    public int ScienceType;
    public int Row;
    public int Cow;
    public int Lv;
    public List<UnionScienceLvUpInfo> LvToNowNeedScience = [];
    public int NeedPoints;
    public int NeedFoodCount, NeedWoodCount, NeedStoneCount, NeedIronCount;
    public int NeedUnionIntegral;
    public int NeedTime;
    public string Describ;
    public string FunName;
    public float FunNum;
    public UnionScienceDonate Donate;

    /// <summary>The fifteen cells of a table row. Digits 1, 2 to 3 and 4 of the id say type, row and place.</summary>
    public UnionScienceInfo(string ScienceName, string id, string lv, string need_technology, string technology_points,
        string food, string wood, string stone, string iron, string UnionIntegral, string time,
        string des, string funName, string funNum, string donate)
    {
        // Checked first because the slices below need four characters. Tables.Read catches the
        // FormatException and adds the table and row number.
        if (id.Length < 4)
            throw new FormatException($"a union science id has four digits, not \"{id}\"");
        this.ScienceName = ScienceName;
        Id = Lenient.Int(id);
        // With id "2031" the type is 2, the row 3 (from "03") and the place 1.
        ScienceType = Lenient.Int(id[..1]);
        Row = Lenient.Int(id[1..3]);
        Cow = Lenient.Int(id[3..4]);
        Lv = Lenient.Int(lv);
        // "0" and an empty cell both mean that nothing is required, and the list stays empty.
        if (need_technology is not ("0" or ""))
            foreach (var (science, level) in ListCell.Pairs(need_technology))
                LvToNowNeedScience.Add(new(Lenient.Int(science), Lenient.Int(level)));
        NeedPoints = Lenient.Int(technology_points);
        NeedFoodCount = Lenient.Int(food);
        NeedWoodCount = Lenient.Int(wood);
        NeedStoneCount = Lenient.Int(stone);
        NeedIronCount = Lenient.Int(iron);
        NeedUnionIntegral = Lenient.Int(UnionIntegral);
        NeedTime = Lenient.Int(time);
        Describ = des;
        FunName = funName;
        FunNum = Lenient.Float(funNum);
        // Without a donation cell, Donate keeps its default, zero for both source and count.
        if (donate == "")
            return;
        var (source, count) = ListCell.Pair(donate);
        Donate = new(Lenient.Int(source), Lenient.Int(count));
    }
}

/// <summary>
/// Key of Tables.unionScienceDic; the level belongs to it because one id has a record for each
/// level.
/// </summary>
public readonly record struct UnionScienceKey(int id, int lv);

public readonly record struct UnionScienceLvUpInfo(int id, int lv);

public readonly record struct UnionScienceDonate(int UnionSourceType, int NeadSourceCount);
