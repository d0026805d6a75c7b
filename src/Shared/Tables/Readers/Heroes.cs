/*
 * Reads the heroes, the texts about them, the troop effects and the recommended line-ups. Heroes
 * and their texts go into two dictionaries under the same hero number, while effects and line-ups
 * are lists in the order of their rows. A line-up is put together from three equal blocks of
 * cells, each read by RecommendedHero.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    /// <summary>
    /// The four growth values keep the order of cells 9 to 12, so code that reads them by index
    /// depends on it.
    /// </summary>
    void ReadHeroInfoXml(TableRow row) => Add(HeroInfoDic, row.Int(0), new HeroInfo
    {
        HeroNum = row.Int(0),
        name = row.Text(1),
        type = row.Int(2),
        rare = row.Int(3),
        state = row.Int(4),
        AttakeCount = row.Int(5),
        DefendCount = row.Int(6),
        DestroyCount = row.Int(7),
        SpeedCount = row.Int(8),
        grow = [row.Float(9), row.Float(10), row.Float(11), row.Float(12)],
        CanGetSkillType0 = row.Int(13), CanGetSkillNum0 = row.Int(14),
        CanGetSkillType1 = row.Int(15), CanGetSkillNum1 = row.Int(16),
        CanGetSkillType2 = row.Int(17), CanGetSkillNum2 = row.Int(18),
        icon = row.Text(19),
    });

    void ReadHeroDes(TableRow row) => Add(HeroDesDic, row.Int(0), new HeroDes
    {
        HeroNum = row.Int(0),
        name = row.Text(1),
        call = row.Text(2),
        click1 = row.Text(3),
        click2 = row.Text(4),
        click3 = row.Text(5),
        file_name = row.Text(6),
        des = row.Text(7),
    });

    /// <summary>
    /// The conditions are split at "_", and a part that isn't a number counts as 0: "1_2_x" gives
    /// 1, 2 and 0.
    /// </summary>
    void ReadTroopsEffectXml(TableRow row) => TroopsEffectList.Add(new TroopsEffectInfo
    {
        Type = row.Int(0),
        Name = row.Text(1),
        ConditionList = [.. ListCell.Parts(row.Text(2)).Select(Lenient.Int)],
        Number = row.Int(3),
        Addtion_des = row.Text(4),
        Des = row.Text(5),
    });

    /// <summary>
    /// A hero takes four cells, hence the starts at 1, 5 and 9 and the description at 13.
    /// </summary>
    void ReadTrooopsRecommendXml(TableRow row) => TrooopsRecommendList.Add(new TrooopsRecommendInfo
    {
        Id = row.StrictInt(0),
        HeroList = [RecommendedHero(row, 1), RecommendedHero(row, 5), RecommendedHero(row, 9)],
        Des = row.Text(13),
    });

    static TrooopsRecommendHero RecommendedHero(TableRow row, int cell)
    {
        // Each skill cell is type_number, so "2_15" means type 2, number 15. A cell without "_"
        // throws, so a line-up can't leave a skill out that way.
        var (type1, num1) = ListCell.Pair(row.Text(cell + 1));
        var (type2, num2) = ListCell.Pair(row.Text(cell + 2));
        var (type3, num3) = ListCell.Pair(row.Text(cell + 3));
        return new TrooopsRecommendHero
        {
            HeroNumber = row.StrictInt(cell),
            Skill1_Type = Strict.Int(type1), Skill1_Num = Strict.Int(num1),
            Skill2_Type = Strict.Int(type2), Skill2_Num = Strict.Int(num2),
            Skill3_Type = Strict.Int(type3), Skill3_Num = Strict.Int(num3),
        };
    }
}
