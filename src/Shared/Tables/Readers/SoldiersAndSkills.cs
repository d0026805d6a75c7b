/*
 * Reads soldiers, one entry for each type and level, and skills, whose levels are spread over
 * several rows. The skill reader looks the skill up by type and id, creates it at its first row
 * and appends one level for each row.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    /// <summary>
    /// The key is type and level, so level 4 of type 2 is found under "2_4".
    /// </summary>
    void ReadSoldierInfoXml(TableRow row) => Add(SoldierInfoDic, $"{row.Int(1)}_{row.Int(2)}", new SoldierInfo
    {
        name = row.Text(0),
        type = row.Int(1),
        level = row.Int(2),
        attack = row.Int(3),
        defense = row.Int(4),
        ruin = row.Int(5),
        health = row.Int(6),
        movement_speed = row.Int(7),
        load = row.Int(8),
        power = row.Int(9),
        Recruit_ScienceNum = row.Int(10),
        Recruit_food = row.Int(11),
        Recruit_wood = row.Int(12),
        Recruit_stone = row.Int(13),
        Recruit_iron = row.Int(14),
        Recruit_Time = row.Int(15),
        Cure_food = row.Int(16),
        Cure_wood = row.Int(17),
        Cure_stone = row.Int(18),
        Cure_iron = row.Int(19),
        Cure_Time = row.Int(20),
        des = row.Text(21),
    });

    /// <summary>Each row is one level; the first row of a skill describes the skill itself.</summary>
    void ReadSkillInfoXml(TableRow row)
    {
        var level = new SkillLvInfo { lv = row.Int(3), Probability = row.Text(6), des = row.Text(9), Does = SkillActionOf(row) };
        // Made from the text of the cells, not from their numbers, so the rows of one skill must
        // write type and id alike.
        var key = $"{row.Text(0)}_{row.Text(1)}";
        if (!SkillInfoDic.TryGetValue(key, out var skill))
        {
            skill = new SkillInfo
            {
                Type = row.Int(0),
                Id = row.Int(1),
                Name = row.Text(2),
                Target = row.Text(4),
                Soldier = row.Int(5),
                Rare = row.Int(7),
                UseNumber = row.Int(8),
            };
            SkillInfoDic.Add(key, skill);
        }
        // Levels stay in the order of the rows and aren't sorted by lv, so the table has to list
        // them in the order that readers of LvInfo expect.
        skill.LvInfo.Add(level);
    }

    /// <summary>Only the server needs these cells, and a table may come without them.</summary>
    static SkillAction SkillActionOf(TableRow row) =>
        row.Count > 14 ? new((SkillEffect)row.Int(10), row.Int(11), row.Int(12), row.Int(13), row.Int(14)) : default;
}
