namespace Marrowgate.Content.Rules;

/// <summary>Heroes who belong together have a fetter, and are recommended as a troop with the skills of their own cards.</summary>
public static class Bonds
{
    public static void Write(TableBook book)
    {
        var skills = book.Read("heroes").ToDictionary(hero => hero.Int(0), Heroes.SkillsOf);
        foreach (var (index, bond) in book.Read("bonds").Index())
        {
            var (heroes, gains) = (bond.Ints(0), bond.Ints(1));
            if (heroes.Length != Shared.TroopEffects.Places || !heroes.All(skills.ContainsKey))
                throw bond.Error("a bond needs three heroes that exist");
            book.Add("TroopsEffect", Shared.TroopEffects.ByFetter, bond[2], string.Join('_', heroes), heroes.Length, Gains.Cell(gains), Gains.Words(gains, "%"));
            book.Add("TrooopsRecommend", [index + 1, .. heroes.SelectMany(hero => skills[hero].Prepend($"{hero}")), bond[3]]);
        }
    }
}
