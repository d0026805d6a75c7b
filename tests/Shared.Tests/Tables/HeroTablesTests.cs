/*
 * Checks the hero, skill and equipment tables for rules that span several rows, such as rarity,
 * rising strength and the order of ids.
 */
namespace Marrowgate.Shared.Tests;

/// <summary>What the screens of heroes, skills and equipment take for granted.</summary>
public class HeroTablesTests
{
    static readonly Tables All = MadeTables.All;

    static string[] SkillsOf(HeroInfo hero) =>
    [
        $"{hero.CanGetSkillType0}_{hero.CanGetSkillNum0}", $"{hero.CanGetSkillType1}_{hero.CanGetSkillNum1}", $"{hero.CanGetSkillType2}_{hero.CanGetSkillNum2}",
    ];

    [Fact]
    public void Heroes_have_three_skills_of_their_own_rarity_and_every_skill_is_brought_by_somebody()
    {
        var heroes = All.HeroInfoDic.Values.ToLookup(hero => hero.CanBeOwned);
        // Counts distinct skills of the wanted rarity, so a repeated skill fails. Heroes below
        // rarity 3 need skills of rarity 3.
        Assert.All(heroes[true], hero => Assert.Equal(3, SkillsOf(hero).Distinct().Count(key => All.SkillInfoDic[key].Rare == Math.Max(3, hero.rare))));
        Assert.All(heroes[false].SelectMany(SkillsOf), key => Assert.Equal("0_0", key));
        // The first skill is skipped: a skill must stand in the second or third place of some hero
        // who can be owned.
        Assert.Empty(All.SkillInfoDic.Keys.Except(heroes[true].SelectMany(hero => SkillsOf(hero).Skip(1))));
    }

    /// <summary>
    /// The sum of chance and strength must grow, so one may fall if the other gains more.
    /// </summary>
    [Fact]
    public void Every_level_of_a_skill_does_more_than_the_one_before() => Assert.All(All.SkillInfoDic.Values, skill =>
        Assert.All(skill.LvInfo.Zip(skill.LvInfo.Skip(1)), step =>
            Assert.True(step.Second.Does.Chance + step.Second.Does.Strength > step.First.Does.Chance + step.First.Does.Strength, skill.Name)));

    [Fact]
    public void Great_heroes_have_a_bond_that_holds_for_their_line_up() => Assert.All(All.HeroInfoDic.Values.Where(hero => hero.CanBeOwned && hero.rare >= 4), hero =>
    {
        // Takes the first recommended line-up with this hero; having none throws.
        var troop = All.TrooopsRecommendList.First(troop => troop.HeroList.Exists(other => other.HeroNumber == hero.HeroNum));
        Assert.NotNull(TroopEffects.Of(All, [.. troop.HeroList.Select(other => new Hero { HeroNum = other.HeroNumber })]).Fetter);
    });

    [Fact]
    public void Within_a_kind_the_better_piece_has_the_higher_id()
    {
        Assert.Equal(All.EquipInfoDic.Keys.Order(), All.EquipInfoDic.Keys);
        // Ids ascend in the table, so the gains of a kind must not fall in that order; equal gains
        // pass.
        Assert.All(All.EquipInfoDic.Values.GroupBy(piece => piece.type, piece => HeroValues.Parse(piece.effect).Sum), gains => Assert.Equal(gains.Order(), gains));
        Assert.Equal(78, All.EquipInfoDic.Keys.Select(id => All.PropInfoDic[id].icon).Distinct().Count());
    }
}
