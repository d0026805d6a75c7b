using System.Text.RegularExpressions;

namespace Marrowgate.Shared.Tests;

/// <summary>What the tables say about each other must be true, and so must what the game's code takes for granted.</summary>
public partial class MadeTablesTests
{
    static readonly Tables All = MadeTables.All;
    static readonly IEnumerable<int> BuildingTypes = Enumerable.Range(1, 23);

    static void AllExist<T>(IEnumerable<T> used, IEnumerable<T> known) => Assert.Empty(used.Except(known));

    [Fact]
    public void No_table_is_empty_and_no_row_is_dropped()
    {
        Assert.Empty(All.Repeats);
        Assert.All(Tables.Names, name => Assert.Contains("<r>", File.ReadAllText(Path.Combine(MadeTables.Folder, $"{name}.xml"))));
    }

    [Fact]
    public void Every_item_that_is_given_taken_or_worn_exists()
    {
        var props = All._PlayerMainTaskList.Concat(All._PlayerSideTaskList).Concat(All._PlayerDailyTaskList).SelectMany(quest => quest.PropList)
            .Concat(All.VipFreeRewardDic.Values.SelectMany(gift => gift))
            .Concat(All.EquipInfoDic.Values.SelectMany(equipment => equipment.make_need.Concat(equipment.decomposition)))
            .Concat(All.activityInfoList.SelectMany(activity => activity.naMission.Concat(activity.faMission.SelectMany(group => group.missions))).SelectMany(mission => mission.rewards))
            .Concat(All.activityStores.SelectMany(offer => offer.needProp.Append(offer.exProp)))
            .Concat(All.activityRanks.SelectMany(rank => rank.props))
            .Concat(All.smithyPropInfos.SelectMany(recipe => recipe.needProp is { } need ? [need, new Prop(recipe.id, 1)] : new[] { new Prop(recipe.id, 1) }));
        AllExist(props.Select(prop => prop.PropId)
            .Concat(All.PayList.SelectMany(offer => offer.PropDic.Keys))
            .Concat(All.goodsInfos.Select(goods => goods.id))
            .Concat(All.EquipInfoDic.Keys)
            .Concat(All.HeroInfoDic.Keys.Select(hero => 2000 + hero)), All.PropInfoDic.Keys);
        AllExist(All.aiEquipInfoDic.Values.SelectMany(set => set.equipIds), All.EquipInfoDic.Keys);
        Assert.False(All.PropInfoDic.ContainsKey(1000));
    }

    [Fact]
    public void Every_hero_skill_and_soldier_that_is_named_exists()
    {
        var opponents = All.btAiInfosDic.Values.SelectMany(opponent => opponent.bTAiHeroInfos).ToList();
        var recommended = All.TrooopsRecommendList.SelectMany(troop => troop.HeroList).ToList();
        AllExist(opponents.Select(hero => hero.heroNum)
            .Concat(recommended.Select(hero => hero.HeroNumber))
            .Concat(All.TroopsEffectList.Where(effect => effect.Type == 3).SelectMany(effect => effect.ConditionList)), All.HeroInfoDic.Keys);
        AllExist(opponents.SelectMany(hero => hero.skillKeys).Select(skill => $"{skill.skillType}_{skill.skillNum}")
            .Concat(recommended.SelectMany(hero => new[] { $"{hero.Skill1_Type}_{hero.Skill1_Num}", $"{hero.Skill2_Type}_{hero.Skill2_Num}", $"{hero.Skill3_Type}_{hero.Skill3_Num}" }))
            .Concat(All.HeroInfoDic.Values.SelectMany(hero => new[] { $"{hero.CanGetSkillType0}_{hero.CanGetSkillNum0}", $"{hero.CanGetSkillType1}_{hero.CanGetSkillNum1}", $"{hero.CanGetSkillType2}_{hero.CanGetSkillNum2}" })), All.SkillInfoDic.Keys);
        AllExist(opponents.Select(hero => $"{hero.soldType}_1").Append("6_1"), All.SoldierInfoDic.Keys);
        AllExist(opponents.Select(hero => hero.equipNum), All.aiEquipInfoDic.Keys);
        Assert.All(All.HeroInfoDic.Values, hero => Assert.Equal($"{hero.HeroNum}", hero.icon));
        Assert.Equal(60, All.HeroInfoDic.Keys.Count(number => number <= 60));
    }

    [Fact]
    public void Sciences_open_the_higher_soldiers_and_need_only_what_exists()
    {
        var levels = All.ScienceInfoList.Select(science => new Vector2Int(science.Num, science.Lv)).ToList();
        AllExist(All.ScienceInfoList.SelectMany(science => science.NeedScienceList), levels);
        AllExist(All.SoldierInfoDic.Values.Where(soldier => soldier.level > 1).Select(soldier => new Vector2Int(soldier.Recruit_ScienceNum, 1)), levels);
        AllExist([new(1071, 1), new(1131, 1)], levels);
        AllExist(All.unionScienceInfos.SelectMany(science => science.LvToNowNeedScience).Select(need => new UnionScienceKey(need.id, need.lv)), All.unionScienceDic.Keys);
    }

    [Fact]
    public void Every_building_has_25_levels_that_show_the_same_lines()
    {
        foreach (var type in BuildingTypes)
        {
            var levels = All.BuildInfoDic.Where(row => row.Type == type).ToList();
            Assert.Equal(Enumerable.Range(1, 25), levels.Select(row => row.Lv));
            Assert.Single(levels.Select(row => string.Join(' ', row.DesDic.Keys)).Distinct());
        }
        AllExist(All.buildneedDic.Values.SelectMany(need => need.NeedBuildList).Select(need => $"{need.X}_{need.Y}"), All.buildneedDic.Keys);
        AllExist(All.bulidDic.Keys.Except(BuildingTypes), All.DecBuildNeedDic.Keys);
    }

    [Fact]
    public void What_buildings_do_stands_where_the_game_looks_for_it()
    {
        List<object> Numbers(int type, int level) => NumberParse.ToNumberList(All.BuildInfoDic.Find(row => row.Type == type && row.Lv == level)!.effect);

        Assert.Equal(["1", "1", "2", "2", "3", "4", "5"], new[] { 1, 4, 5, 10, 11, 17, 22 }.Select(level => All.BuildInfoDic.Find(row => row.Type == 1 && row.Lv == level)!.DesDic["{部队数}"]));
        Assert.Equal((8, 0.35f), (Numbers(12, 1).Count, Numbers(12, 1)[5]));
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(1, 25).Select(level => Numbers(21, level)[1]).Distinct());
        Assert.Equal([81, 82], [Numbers(22, 1)[0], Numbers(22, 1)[2]]);
        Assert.Equal([106, 107], [Numbers(23, 1)[0], Numbers(23, 1)[2]]);
    }

    [Fact]
    public void Roads_of_the_world_lead_both_ways() => Assert.All(All.landFaces, place => Assert.All(place.ConnectionLands,
        id => Assert.Contains(place.LandFaceId, All.landFaces.Find(other => other.LandFaceId == id)?.ConnectionLands ?? [])));

    [Fact]
    public void Help_texts_are_there_for_every_screen_that_asks() => Assert.Equal(Enumerable.Range(1, 34), All.inroduces.Select(text => text.id));

    /// <summary>A picture is the item's own number, a hero, or the name of a thing such as "sword.4".</summary>
    [Fact]
    public void Pictures_of_items_have_names_that_can_be_found() => Assert.All(All.PropInfoDic.Values, prop =>
        Assert.True(prop.icon == $"m_{prop.id}" || prop.icon == $"{prop.id - 2000}" || ThingPattern().IsMatch(prop.icon), $"{prop.id}: {prop.icon}"));

    [GeneratedRegex(@"^[a-z]+(\.[a-z]+)?(\.[1-7])?$")]
    private static partial Regex ThingPattern();
}
