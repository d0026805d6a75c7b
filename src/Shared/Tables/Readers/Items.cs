/*
 * Reads items, equipment and smithy recipes. Costs and yields are cells of id_count stacks that
 * ListCell.Props parses, but the columns differ in how they say "nothing": some by "0", some by
 * holding fewer than two stacks, and the recipe by lacking a "_".
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    void ReadPropInfoXml(TableRow row) => Add(PropInfoDic, row.Int(0), new PropInfo
    {
        id = row.Int(0),
        icon = row.Text(1),
        name = row.Text(2),
        rare = row.Int(3),
        type = row.Int(4),
        price = row.Int(5),
        use_type = row.Int(6),
        valuedes = row.Text(7),
        des = row.Text(8),
    });

    /// <summary>
    /// A single stack counts for decomposition, where only "0" means none, but not for make_need,
    /// which needs a "+".
    /// </summary>
    void ReadEquipInfoXml(TableRow row) => Add(EquipInfoDic, row.StrictInt(0), new EquipInfo
    {
        id = row.StrictInt(0),
        type = row.StrictInt(1),
        name = row.Text(2),
        rare = row.StrictInt(3),
        power = row.StrictInt(4),
        make_need = PropsIfSeveral(row.Text(5)),
        decomposition = row.Text(6) == "0" ? [] : ListCell.Props(row.Text(6)),
        effect_des = row.Text(7),
        effect = row.Text(8),
        suit_name = SetText(row.Text(9)),
        suit_num = row.StrictInt(10),
        equipment_num = SetText(row.Text(11)),
        set_bonuses_des = SetText(row.Text(12)),
        set_bonuses = SetText(row.Text(13)),
    });

    /// <summary>
    /// Replaces "0" by the Chinese word for "none", so these fields hold text that can be shown.
    /// </summary>
    static string SetText(string cell) => cell == "0" ? "无" : cell;

    void ReadSmithyPropInfoXml(TableRow row)
    {
        var recipe = new SmithyPropInfo { id = row.StrictInt(0), need_time = row.StrictInt(1) };
        // Only the first stack is kept, though all are parsed: "12_5+13_2" needs 5 of item 12.
        if (row.Text(2).Contains('_'))
            recipe.needProp = ListCell.Props(row.Text(2))[0];
        smithyPropInfos.Add(recipe);
    }

    /// <summary>Some columns count as empty unless they hold at least two items.</summary>
    static List<Prop> PropsIfSeveral(string cell) => cell.Contains('+') ? ListCell.Props(cell) : [];
}
