/*
 * Writes one line for each bond whose conditions name the hero, using the helpers of
 * HeroCompanyPanel.
 */
namespace Marrowgate.Client;

/// <summary>With whom a hero has a bond, and what it gives.</summary>
public sealed class HeroFetterPanel : HeroCompanyPanel
{
    const float HeroScale = 0.85f;

    protected override void ShowAllTroops()
    {
        foreach (var fetter in Data.Instance.TroopsEffectList.Where(row => row.Type == TroopEffects.ByFetter && row.ConditionList.Contains(HerdNumber)))
        {
            var line = AddLine(fetter.Des);
            line.Need<Text>("Title/Text").Content = fetter.Name;
            // True sorts above false and ties keep their order: for hero 7, the list 3, 7, 9 is
            // shown as 7, 3, 9.
            foreach (int number in fetter.ConditionList.OrderByDescending(number => number == HerdNumber))
                AddHero(line.Need("List/Mask/Content"), number, HeroScale);
        }
    }
}
