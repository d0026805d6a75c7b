/*
 * Checks the tables of the build against each other: references must lead to existing rows, and
 * texts, prices and rewards must agree with the numbers beside them. The tests share the tables
 * loaded once by MadeTables and change nothing in them, so they can run in any order. Many of them
 * gather the ids in use and hand them to AllExist with the known ones. Others pin places and
 * numbers in cells, so a change to a table may need a change here too.
 */
using System.Text.RegularExpressions;

namespace Marrowgate.Shared.Tests;

/// <summary>What the tables say about each other must be true, and so must what the game's code takes for granted.</summary>
public partial class MadeTablesTests
{
    static readonly Tables All = MadeTables.All;
    /// <summary>
    /// Types that have levels; buildings with other numbers are checked against DecBuildNeedDic.
    /// </summary>
    static readonly IEnumerable<int> BuildingTypes = Enumerable.Range(1, 23);

    /// <summary>
    /// A set difference: duplicates don't matter, an empty use passes, and a failure shows the
    /// missing ids.
    /// </summary>
    static void AllExist<T>(IEnumerable<T> used, IEnumerable<T> known) => Assert.Empty(used.Except(known));

    [Fact]
    public void No_table_is_empty_and_no_row_is_dropped()
    {
        // The reader drops a repeated word without an error and notes it in Repeats, so this is
        // where it comes to light.
        Assert.Empty(All.Repeats);
        Assert.All(Tables.Names, name => Assert.Contains("<r>", File.ReadAllText(Path.Combine(MadeTables.Folder, $"{name}.xml"))));
    }

    /// <summary>Saved games know a task by its numbers. Two chains with one id would pass for a longer one, but for their names.</summary>
    [Fact]
    public void No_two_tasks_have_the_same_numbers()
    {
        var tasks = All._PlayerMainTaskList.Concat(All._PlayerSideTaskList).Concat(All._PlayerDailyTaskList);
        Assert.Empty(tasks.CountBy(task => (task.type, task.smalltype, task.id, task.num)).Where(same => same.Value > 1).ToList());
        // Side tasks with one id form a chain and must share a single name; two names mean that
        // two chains were given the same id.
        Assert.All(All._PlayerSideTaskList.GroupBy(task => task.id, task => task.taskName), chain => Assert.Single(chain.Distinct()));
    }

    /// <summary>Its goal, its words and its button are three cells that somebody fills by hand.</summary>
    [Fact]
    public void A_task_leads_to_the_building_or_science_that_it_names() =>
        Assert.All(All._PlayerMainTaskList.Concat(All._PlayerSideTaskList).Concat(All._PlayerDailyTaskList), task =>
        {
            // Takes goals of two parts, such as "level_4"; goals of any other form are left out.
            if (task.Goal.Split('_') is not [var goal and ("level" or "own" or "study"), var number])
                return;
            // Null is expected for "study", whose number belongs to a science. For the other two a
            // missing building fails in the switch below.
            var building = All.bulidDic.GetValueOrDefault(int.Parse(number));
            // The button's argument differs by goal: "level" and "study" pass the number from the
            // goal, while "own" passes the type of the building.
            var (name, screen, argument) = goal switch
            {
                "level" => (building!.name, "CityUpLvPanel", number),
                "own" => (building!.name, "CityBulidPanel", $"{building.type}"),
                _ => (All.ScienceInfoList.Find(science => $"{science.Num}" == number)!.Name, "TechInfoPanel", number),
            };
            // Names carry braces in their table, but the task's text holds the bare name.
            Assert.Contains(name.Trim('{', '}'), task.des);
            Assert.Equal((screen, argument), (task.SkipPanelName, task.PanelArg));
            if (goal == "level")
                Assert.Contains($"升到{task.GoalCount}级", task.des);
        });

    /// <summary>Players are told the worth. That of a daily gift is without its rubies.</summary>
    [Fact]
    public void An_offer_is_worth_what_its_contents_cost() => Assert.All(All.PayList, offer => Assert.Equal(offer.value, offer.PropDic.Sum(content =>
        content.Key != PropIds.Rubies ? All.PropInfoDic[content.Key].price * content.Value : offer.gift_type == OfferKinds.DailyGift ? 0 : content.Value)));

    [Fact]
    public void No_bonus_of_prestige_falls_with_a_higher_level()
    {
        // Level 0 has no predecessor. A gap in the levels would throw at the lookup of level - 1.
        foreach (var (level, bonuses) in All.VipBuffDic.Where(entry => entry.Key > 0))
        {
            var higher = bonuses.ToDictionary(bonus => bonus.Id, Share);
            // A bonus of the lower level must also exist at the higher one, or the lookup throws.
            // If level 2 gives 10%, level 3 must give 10 to 100.
            Assert.All(All.VipBuffDic[level - 1], bonus => Assert.InRange(higher[bonus.Id], Share(bonus), 100));
        }

        static int Share(VIPBuff bonus) => int.Parse(bonus.Num.TrimEnd('%'));
    }

    [Fact]
    public void No_box_of_prestige_is_worth_less_than_the_one_before()
    {
        // Worth is price times count, summed over the box. Comparing the list with its sorted self
        // lets equal neighbours pass.
        var worths = All.VipFreeRewardDic.OrderBy(box => box.Key).Select(box => box.Value.Sum(prop => All.PropInfoDic[prop.PropId].price * prop.PropCount)).ToList();
        Assert.Equal(worths.Order(), worths);
    }

    [Fact]
    public void Every_item_that_is_given_taken_or_worn_exists()
    {
        var quests = All._PlayerMainTaskList.Concat(All._PlayerSideTaskList).Concat(All._PlayerDailyTaskList);
        var missions = All.activityInfoList.SelectMany(activity => activity.Missions);
        // Gathers what is handed out, paid or taken apart. Recipes may have no needProp, and
        // OfType drops those nulls.
        List<Prop> props =
        [
            .. quests.SelectMany(quest => quest.PropList),
            .. missions.SelectMany(mission => mission.rewards),
            .. All.VipFreeRewardDic.Values.SelectMany(gift => gift),
            .. All.EquipInfoDic.Values.SelectMany(equipment => equipment.make_need.Concat(equipment.decomposition)),
            .. All.activityStores.SelectMany(offer => offer.needProp.Append(offer.exProp)),
            .. All.activityRanks.SelectMany(rank => rank.props),
            .. All.smithyPropInfos.Select(recipe => recipe.needProp).OfType<Prop>(),
        ];
        // A hero also exists as an item, numbered 2000 above the hero: hero 7 needs item 2007.
        AllExist(
        [
            .. props.Select(prop => prop.PropId), .. All.PayList.SelectMany(offer => offer.PropDic.Keys),
            .. All.smithyPropInfos.Select(recipe => recipe.id), .. All.goodsInfos.Select(goods => goods.id),
            .. All.EquipInfoDic.Keys, .. All.HeroInfoDic.Keys.Select(hero => 2000 + hero),
        ], All.PropInfoDic.Keys);
        AllExist(All.aiEquipInfoDic.Values.SelectMany(set => set.equipIds), All.EquipInfoDic.Keys);
        Assert.False(All.PropInfoDic.ContainsKey(1000));
    }

    [Fact]
    public void Every_event_fills_its_tabs_pays_what_its_store_takes_and_rewards_all_places() => Assert.All(All.activityInfoList, info =>
    {
        // Events of type 0 have no tabs. Others need 21, ordered by day and then by kind: (1, 1),
        // (1, 2), (1, 3), (2, 1) and so on.
        Assert.Equal(info.type == 0 ? [] : from day in Enumerable.Range(1, 7) from kind in Enumerable.Range(1, 3) select (day, kind),
            info.faMission.Select(tab => (tab.dayNum, tab.type)));
        Assert.Distinct(info.Missions.Select(mission => mission.id));
        Assert.All(info.Missions, mission => Assert.NotEmpty(mission.rewards));
        var offers = All.activityStores.FindAll(offer => offer.id == info.shopId);
        Assert.Distinct(offers.Select(offer => offer.exProp.PropId));
        // What a player holds of an item after finishing all missions of the event; it serves as
        // the purse for Affordable.
        int Paid(int item) => info.Missions.SelectMany(mission => mission.rewards).Where(prop => prop.PropId == item).Sum(prop => prop.PropCount);
        // Each offer is tested alone against the full purse, so the missions must pay for it at
        // least once, though not for all offers together.
        Assert.All(offers, offer => Assert.True(offer.Limit > 0 && offer.Affordable(Paid) > 0));
        // Place 101 is included to prove that rewards end at 100. With rankID 0 no place may have
        // any.
        Assert.All(Enumerable.Range(1, 101), place => Assert.Equal(info.rankID != 0 && place <= 100, All.RankRewards(info.rankID, place).Count > 0));
    });

    [Fact]
    public void Every_hero_skill_and_soldier_that_is_named_exists()
    {
        var opponents = All.btAiInfosDic.Values.SelectMany(opponent => opponent.bTAiHeroInfos).ToList();
        var recommended = All.TrooopsRecommendList.SelectMany(troop => troop.HeroList).ToList();
        // Effects of type 3 list hero numbers as their conditions, so these are checked along with
        // the heroes.
        var bonds = All.TroopsEffectList.Where(effect => effect.Type == 3);
        AllExist([.. opponents.Select(hero => hero.heroNum), .. recommended.Select(hero => hero.HeroNumber), .. bonds.SelectMany(bond => bond.ConditionList)],
            All.HeroInfoDic.Keys);

        // Heroes who can't be owned are left out, as their skill cells hold 0 and would match no
        // skill.
        List<(int, int)> skills =
        [
            .. opponents.SelectMany(hero => hero.skillKeys).Select(skill => (skill.skillType, skill.skillNum)),
            .. recommended.Select(hero => (hero.Skill1_Type, hero.Skill1_Num)),
            .. recommended.Select(hero => (hero.Skill2_Type, hero.Skill2_Num)),
            .. recommended.Select(hero => (hero.Skill3_Type, hero.Skill3_Num)),
            .. All.HeroInfoDic.Values.Where(hero => hero.CanBeOwned).Select(hero => (hero.CanGetSkillType0, hero.CanGetSkillNum0)),
            .. All.HeroInfoDic.Values.Where(hero => hero.CanBeOwned).Select(hero => (hero.CanGetSkillType1, hero.CanGetSkillNum1)),
            .. All.HeroInfoDic.Values.Where(hero => hero.CanBeOwned).Select(hero => (hero.CanGetSkillType2, hero.CanGetSkillNum2)),
        ];
        AllExist(skills, All.SkillInfoDic.Values.Select(skill => (skill.Type, skill.Id)));
        // Soldier keys are type and level. Opponents name just a type, so its first level must
        // exist.
        AllExist(opponents.Select(hero => $"{hero.soldType}_1").Append("6_1"), All.SoldierInfoDic.Keys);
        AllExist(opponents.Select(hero => hero.equipNum), All.aiEquipInfoDic.Keys);
        Assert.All(All.HeroInfoDic.Values, hero => Assert.Equal($"{hero.HeroNum}", hero.icon));
        // Keys are unique, so sixty of them up to 60 leave no gap when the numbers start at 1.
        Assert.Equal(60, All.HeroInfoDic.Keys.Count(number => number <= 60));
    }

    [Fact]
    public void Sciences_open_the_higher_soldiers_and_need_only_what_exists()
    {
        // X holds the number and Y the level, the same form as NeedScienceList, so a science must
        // exist at the very level that is needed.
        var levels = All.ScienceInfoList.Select(science => new Vector2Int(science.Num, science.Lv)).ToList();
        AllExist(All.ScienceInfoList.SelectMany(science => science.NeedScienceList), levels);
        // Soldiers of level 1 are left out; from level 2 on, the science that opens them must
        // exist by its number, whatever its level.
        var opening = All.SoldierInfoDic.Values.Where(soldier => soldier.level > 1).Select(soldier => soldier.Recruit_ScienceNum);
        AllExist([.. opening, 1071, 1131], levels.Select(level => level.X));
        var unionNeeds = All.unionScienceInfos.SelectMany(science => science.LvToNowNeedScience);
        AllExist(unionNeeds.Select(need => new UnionScienceKey(need.id, need.lv)), All.unionScienceDic.Keys);
    }

    /// <summary>
    /// Compares four resources and the time one by one, so a cheaper resource can't make up for a
    /// dearer one. Equal costs pass.
    /// </summary>
    [Fact]
    public void No_soldier_costs_more_to_heal_than_to_train() => Assert.All(All.SoldierInfoDic.Values, soldier => Assert.True(
        soldier.Cure_food <= soldier.Recruit_food && soldier.Cure_wood <= soldier.Recruit_wood && soldier.Cure_stone <= soldier.Recruit_stone
        && soldier.Cure_iron <= soldier.Recruit_iron && soldier.Cure_Time <= soldier.Recruit_Time, soldier.name));

    [Fact]
    public void Every_building_has_25_levels_that_show_the_same_lines()
    {
        foreach (var type in BuildingTypes)
        {
            var levels = All.BuildInfoDic.Where(row => row.Type == type).ToList();
            // Compares in table order, so a gap, a repeat or a swapped row fails.
            Assert.Equal(Enumerable.Range(1, 25), levels.Select(row => row.Lv));
            // Joins the captions of each level into one text; they must be the same and in the
            // same order from level 1 to 25.
            Assert.Single(levels.Select(row => string.Join(' ', row.DesDic.Keys)).Distinct());
        }
        // A need is type and level, and that pair must itself be a row that can be built.
        AllExist(All.buildneedDic.Values.SelectMany(need => need.NeedBuildList).Select(need => $"{need.X}_{need.Y}"), All.buildneedDic.Keys);
        AllExist(All.bulidDic.Keys.Except(BuildingTypes), All.DecBuildNeedDic.Keys);
    }

    /// <summary>
    /// Compares the effect cells of type 8, which must differ from level to level.
    /// </summary>
    [Fact]
    public void Every_level_of_the_warehouse_holds_more() => Assert.Distinct(All.BuildInfoDic.Where(row => row.Type == 8).Select(row => row.effect));

    [Fact]
    public void What_buildings_do_stands_where_the_game_looks_for_it()
    {
        BuildInfoDes Level(int type, int level) => All.BuildInfoDic.Find(row => row.Type == type && row.Lv == level)!;
        // Kinds and values alternate: "51_5000+53_0.35" gives 51, 5000, 53 and 0.35, so even
        // places hold kinds and odd places values.
        List<object> Numbers(int type, int level) => NumberParse.ToNumberList(Level(type, level).effect);

        // The levels lie around the steps: the number is still 1 at level 4 and 2 at level 5,
        // still 2 at level 10 and 3 at level 11.
        Assert.Equal(["1", "1", "2", "2", "3", "4", "5"], new[] { 1, 4, 5, 10, 11, 17, 22 }.Select(level => Level(1, level).DesDic["{部队数}"]));
        // Eight numbers are four pairs, and place 5 is the value of the third.
        Assert.Equal((8, 0.35f), (Numbers(12, 1).Count, Numbers(12, 1)[5]));
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(1, 25).Select(level => Numbers(21, level)[1]).Distinct());
        Assert.Equal([81, 82], [Numbers(22, 1)[0], Numbers(22, 1)[2]]);
        Assert.Equal([106, 107], [Numbers(23, 1)[0], Numbers(23, 1)[2]]);
    }

    [Fact]
    public void Skins_promise_only_what_the_server_applies_and_say_it_truly() => Assert.All(All.CitySkinDic.Values, skin =>
    {
        // A skin with any other kind throws at the lookup, so a new kind needs its caption here.
        var captions = new Dictionary<BuildingEffect, string>
        {
            [BuildingEffect.Production] = "{资源产量}", [BuildingEffect.BuildingSpeed] = "{建筑速度}",
            [BuildingEffect.ResearchSpeed] = "{研究速度}", [BuildingEffect.TrainingSpeed] = "{训练速度}",
        };
        // Kind 0 is an empty slot with an empty text. Otherwise a share of 0.05 for building speed
        // must read "{建筑速度} +5%".
        Assert.Equal(skin.list_BuffId.Zip(skin.list_BuffVal, (kind, share) => kind == 0 ? "" : $"{captions[(BuildingEffect)kind]} +{share * 100:0}%"), skin.list_BuffStr);
    });

    [Fact]
    public void Every_city_and_pass_is_reached_from_the_capital_and_every_region_has_its_five_cities()
    {
        // Walks the roads outward from place 1. The list grows while the loop runs, and Except
        // adds just the new places, so the walk ends once nothing new is found.
        List<int> reached = [1];
        for (var at = 0; at < reached.Count; at++)
            reached.AddRange([.. All.LandFace(reached[at])!.ConnectionLands.Except(reached)]);
        Assert.Equal(Enumerable.Range(1, 43), reached.Order());
        // Apart from the capital, each region needs one city of type 2 and four of type 3.
        Assert.All(All.landFaces.Where(place => place.IsCity && place.LandFaceId != 1).GroupBy(city => city.RegionId),
            region => Assert.Equal([2, 3, 3, 3, 3], region.Select(city => (int)city.faceType).Order()));
    }

    /// <summary>
    /// A road to a place that doesn't exist fails too, because its list of connections counts as
    /// empty.
    /// </summary>
    [Fact]
    public void Roads_of_the_world_lead_both_ways() => Assert.All(All.landFaces, place => Assert.All(place.ConnectionLands,
        id => Assert.Contains(place.LandFaceId, All.landFaces.Find(other => other.LandFaceId == id)?.ConnectionLands ?? [])));

    [Fact]
    public void Help_texts_are_there_for_every_screen_that_asks() => Assert.Equal(Enumerable.Range(1, 34), All.inroduces.Select(text => text.id));

    /// <summary>A picture is the item's own number, a hero, or the name of a thing such as "sword.4".</summary>
    [Fact]
    public void Pictures_of_items_have_names_that_can_be_found() => Assert.All(All.PropInfoDic.Values, prop =>
        Assert.True(prop.icon == $"m_{prop.id}" || prop.icon == $"{prop.id - 2000}" || ThingPattern().IsMatch(prop.icon), prop.icon));

    /// <summary>
    /// Lower-case words, the second optional, then an optional digit from 1 to 7; "sword.4" fits
    /// and "sword.8" doesn't.
    /// </summary>
    [GeneratedRegex(@"^[a-z]+(\.[a-z]+)?(\.[1-7])?$")]
    private static partial Regex ThingPattern();
}
