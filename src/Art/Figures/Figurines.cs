/*
 * Gathers the folder's figures and still pictures into named bundles, which hold methods to call
 * instead of finished artwork.
 */
using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Figures;

/// <summary>Everything that moves.</summary>
public static class Figurines
{
    /// <summary>
    /// Arm counts from 0 but soldier bundles from 1: Infantry goes to figures/soldiers-1, Siege to
    /// figures/soldiers-4.
    /// </summary>
    public static readonly Bundle[] Bundles =
    [
        .. Enum.GetValues<Arm>().Select(arm => new Bundle($"figures/soldiers-{(int)arm + 1}", nameof(Figures)) { Figures = () => Soldiers.Of(arm) }),
        new("figures/stills", nameof(Figures)) { Pictures = () => [.. SoldierPictures.All(), .. Rewards.Stills()], Aliases = () => SoldierPictures.Paths },
        new("figures/fights", nameof(Figures)) { Figures = Fights.All },
        new("figures/city", nameof(Figures)) { Figures = CityLife.All },
        new("figures/rewards", nameof(Figures)) { Figures = Rewards.All },
        new("figures/people", nameof(Figures)) { Figures = People.All },
    ];
}
