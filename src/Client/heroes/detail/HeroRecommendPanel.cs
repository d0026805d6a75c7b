/*
 * Lists the recommended troops that contain HerdNumber, one line per troop. ShowAllTroops makes
 * the line, Fill puts a hero into a place of it, and AddSkill hangs three clickable skills beside
 * that hero.
 */
namespace Marrowgate.Client;

/// <summary>Troops in which a hero does well, with three skills for each of their heroes.</summary>
public sealed class HeroRecommendPanel : HeroCompanyPanel
{
    const float WidgetScale = 0.7f;

    protected override void ShowAllTroops()
    {
        foreach (var troop in Data.Instance.TrooopsRecommendList.Where(troop => troop.HeroList.Exists(hero => hero.HeroNumber == HerdNumber)))
        {
            var line = AddLine(troop.Des);
            // Index counts from 0 and the places from 1, so the first hero goes to Hero1.
            foreach (var (at, hero) in troop.HeroList.Index())
                Fill(line.Need($"Hero{at + 1}"), hero);
        }
    }

    static void Fill(Node place, TrooopsRecommendHero hero)
    {
        AddHero(place.Need("HeroPost"), hero.HeroNumber, WidgetScale);
        AddSkill(place, hero.Skill1_Type, hero.Skill1_Num);
        AddSkill(place, hero.Skill2_Type, hero.Skill2_Num);
        AddSkill(place, hero.Skill3_Type, hero.Skill3_Num);
    }

    static void AddSkill(Node place, int type, int number)
    {
        var widget = CloneObj.Instance.CloneSkill(place.Need("Skill"), null, type, number);
        widget.Scale = new(WidgetScale);
        // Type and number are fixed here, so each widget opens its own skill.
        widget.Need<Button>("").Clicked += Opens<SkillInfoPanel>(SkillInfoPanel.Sources, type, number);
    }
}
