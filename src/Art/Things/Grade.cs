/*
 * Holds the palette of six grades, so that drawings can ask for a part such as Body or Gem without
 * knowing the colours. All lists them by ascending number, and Of looks one up by position.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>
/// What a grade is made of: earth, copper, silver, gold, jade, moonstone. Each stands out on the slot of the same rarity.
/// </summary>
public sealed record Grade(int Number, Material Body, Material Trim, Material Cloth, Material Gem)
{
    /// <summary>
    /// These materials must stay above All, which copies their values while the class is being
    /// initialised.
    /// </summary>
    static readonly Material Clay = new(EarthLight.Mix(ParchmentDark, 0.45f), EarthLight.Mix(WoodDark, 0.12f), EarthDark.Mix(WoodDark, 0.5f));
    static readonly Material Copper = new(BrassLight.Mix(VermilionLight, 0.35f), BrassMid.Mix(VermilionMid, 0.45f), BrassDark.Mix(VermilionDark, 0.5f));
    public static readonly Material Gold = new(BrassLight.Mix(Snow, 0.45f), BrassLight.Mix(BrassMid, 0.3f), BrassMid.Mix(BrassDark, 0.45f));
    static readonly Material Green = new(JadeLight.Mix(Snow, 0.5f), JadeLight, JadeMid.Mix(JadeDark, 0.4f));
    static readonly Material Moon = new(Snow, Snow.Mix(BrassLight, 0.2f), BrassLight.Mix(BrassMid, 0.35f));

    public static readonly Grade[] All =
    [
        new(1, Clay, Wood.Mix(LacquerDark, 0.3f), Earth, Stone),
        new(2, Copper, Wood, Earth.Mix(ParchmentDark, 0.5f), Stone),
        new(3, Steel, Brass, Vermilion, Vermilion),
        new(4, Gold, Vermilion, Vermilion, Vermilion),
        new(5, Green, Gold, Indigo, Vermilion),
        new(6, Moon, Gold, Jade, Jade),
    ];

    /// <summary>
    /// Takes 1 to 6; other numbers throw. It relies on the entry at index n - 1 having Number n.
    /// </summary>
    public static Grade Of(int number) => All[number - 1];
}
