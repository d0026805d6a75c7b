/*
 * Builds the signs of a tree of sciences from word lists, one list to a branch, and adds signs for
 * soldier tiers. Family splits each list and numbers the words from 1, so a name such as
 * science.economy.16 depends on the place of "grain+up" in its string. Paint draws the branch
 * signs and Tier the soldiers, both with a Quiet main symbol and colour kept for the small parts.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Quiet signs for the dark nodes of a tree. The small sign says what grows; pips count the tier of a soldier.</summary>
public static class Sciences
{
    /// <summary>
    /// Append new words at the end of a list: one put in the middle renumbers those after it and so
    /// changes which drawing a name means.
    /// </summary>
    static readonly (string Name, Material Tint, string Symbols)[] Branches =
    [
        ("economy", Grade.Gold, "grain tree blocks pick plough drop house hammer bag coin book gear cart leaf pot grain+up tree+up blocks+up pick+up book+glass"),
        ("military", new(VermilionLight.Mix(Snow, 0.2f), VermilionLight, VermilionMid), "fist shield heart horse+up bag+up wall tower eye plus drum people helmet"),
        ("trade", new(JadeLight.Mix(Snow, 0.2f), JadeLight, JadeMid), "ship cart scales coin+up talk key boot tent scroll chain banner ingot"),
    ];

    static readonly string[] Soldiers = ["sword", "bow", "horse", "siege"];
    static readonly Material Quiet = new(ParchmentLight, ParchmentDark, EarthLight);

    /// <summary>
    /// Range(2, 4) means four values from 2, so tiers run 2 to 5, and the name puts the soldier
    /// before the tier: science.tier.3.2 is the horse with two pips.
    /// </summary>
    public static readonly Thing[] Family =
    [
        .. from branch in Branches
           from symbol in branch.Symbols.Split(' ').Select((name, i) => (Name: name, Number: i + 1))
           select new Thing($"science.{branch.Name}.{symbol.Number}", pen => Paint(pen, branch.Tint, symbol.Name)),
        .. from tier in Enumerable.Range(2, 4) from soldier in Enumerable.Range(1, 4)
           select new Thing($"science.tier.{soldier}.{tier}", pen => Tier(pen, Soldiers[soldier - 1], tier)),
    ];

    static void Paint(ThingPen pen, Material tint, string symbols)
    {
        var parts = symbols.Split('+');
        // A lone symbol is larger and centred; a pair shrinks the first and moves it up and left
        // to make room for the second. The branch tint then shows in the second symbol or, without
        // one, in a bar below.
        pen.Symbol(parts[0], parts.Length == 1 ? 32 : 28, parts.Length == 1 ? 30 : 27, parts.Length == 1 ? 50 : 45, Quiet, 1.5f);
        if (parts.Length > 1)
            pen.Symbol(parts[1], 49, 47, 26, tint, 1.5f);
        else
            pen.Bar("M20,62 H44", 3.5f, tint, 0);
    }

    static void Tier(ThingPen pen, string soldier, int tier)
    {
        pen.Symbol(soldier, 32, 25, 45, Quiet, 1.5f);
        // Pips stand 12.5 apart and centred on 32: two fall at 25.75 and 38.25, five run from 7 to
        // 57. Dividing by 2f keeps the half step that even counts need. Their colour comes from
        // the second branch, so reordering Branches recolours them.
        for (var pip = 0; pip < tier; pip++)
            pen.Solid(ThingPen.Diamond(32 + (pip - (tier - 1) / 2f) * 12.5f, 57, 5.5f, 6), Branches[1].Tint, 1);
    }
}
