/*
 * Lists the sounds for goods that arrive, are used or are worked on. Each entry pairs the name
 * that screens ask for with a recipe, a chain of calls on one Sketch, where the first number of a
 * call says when its sound begins. The chain only fills the sketch; Effect.Render then adds the
 * courtyard, trims the end and levels the result.
 */
using static Marrowgate.Art.Sound.StruckBody;

namespace Marrowgate.Art.Sound;

/// <summary>
/// EffectBook copies this list once, ahead of the others, so on a doubled name the entry here would
/// be the one that Named finds.
/// </summary>
internal static class Goods
{
    /// <summary>
    /// Calls with the same start sound together, and later starts make a rhythm. In "stage" the
    /// wood beats at 0.00 and 0.13 return 0.36 later as 0.36 and 0.49; in "getprop" three plucks
    /// follow 0.08 apart, and the bell joins the last at 0.16. Unless an entry sets LongestSeconds,
    /// its sound is trimmed to 1.5 seconds, ring included, so late starts leave less time to fade
    /// away.
    /// </summary>
    public static readonly Effect[] All =
    [
        new("getstone", "food, wood or stone arrives in the store", s => s
            .Strike(0.00, Stone, 560, 0.8)
            .Strike(0.075, Stone, 465, 0.55)),

        new("getwood", "wood arrives in the store", s => s
            .Strike(0.00, Beam, 232, 0.8)
            .Strike(0.085, Beam, 196, 0.6)),

        new("getiron", "iron arrives in the store", s => s
            .Strike(0.00, Anvil, 523, 0.6)
            .Strike(0.00, Beam, 170, 0.35)
            .Strike(0.09, Anvil, 440, 0.35)),

        new("getgold", "gold arrives, or a tax is raised", s => s
            .Strike(0.00, Coin, 1760, 0.6)
            .Strike(0.055, Coin, 1568, 0.75)
            .Strike(0.135, Coin, 1865, 0.45)
            .Strike(0.19, Coin, 1660, 0.25)),

        new("getrubin", "rubies arrive", s => s
            .Ring(0.00, SmallBell, "A5", 0.55)
            .Ring(0.07, SmallBell, "D6", 0.45)
            .Strike(0.00, Stone, 1100, 0.12)) { Loudness = -13 },

        new("getres", "the league's shop gets new wares", s => s
            .Strike(0.00, Beam, 208, 0.8)
            .Drum(0.00, 110, 0.25, 0.5)
            .Rustle(0.05, 0.24, 900, 0.8)
            .Strike(0.20, Coin, 1568, 0.35)),

        new("getprop", "items were won", s => s
            .Strike(0.00, Beam, 262, 0.4)
            .Pluck(0.00, "F4", 0.6)
            .Pluck(0.08, "A4", 0.6)
            .Pluck(0.16, "D5", 0.75)
            .Ring(0.16, SmallBell, "D5", 0.22)),

        new("useprop", "an item is used up", s => s
            .Rustle(0.00, 0.16, 1100, 0.5)
            .Pluck(0.07, "A4", 0.6, ring: 0.6)),

        new("selectprop", "an ornament or a material is ready", s => s
            .Strike(0.00, WoodBlock, 587, 0.6)
            .Pluck(0.06, "D5", 0.6, ring: 0.8)),

        new("openpack", "the pack or the shop opens", s => s
            .Strike(0.00, Beam, 300, 0.35)
            .Rustle(0.03, 0.30, 850, 0.9, peakAt: 0.3)
            .Strike(0.22, WoodBlock, 440, 0.25)),

        new("recycle", "something is melted down", s => s
            .Whoosh(0.00, 0.45, 700, 260, 0.9, peakAt: 0.3)
            .Strike(0.06, Anvil, 392, 0.3)
            .Pluck(0.18, "D4", 0.5, ring: 0.7)
            .Pluck(0.28, "A3", 0.5, ring: 0.9)),

        new("addspeed", "time is skipped or a bar filled up", s => s
            .Whoosh(0.00, 0.32, 350, 1300, 0.55, peakAt: 0.7)
            .Pluck(0.04, "D4", 0.4, ring: 0.5)
            .Pluck(0.10, "G4", 0.45, ring: 0.5)
            .Pluck(0.16, "C5", 0.5, ring: 0.6)),

        new("getvit", "strength comes back", s => s
            .Flute(0.00, "D4", 0.16, 0.5)
            .Flute(0.15, "A4", 0.38, 0.6)
            .Drum(0.15, 110, 0.25, 0.5)),

        new("stage", "the merchant's coach is in town", s => s
            .Strike(0.00, WoodBlock, 370, 0.5)
            .Strike(0.13, WoodBlock, 330, 0.6)
            .Strike(0.36, WoodBlock, 370, 0.4)
            .Strike(0.49, WoodBlock, 330, 0.5)
            .Ring(0.06, SmallBell, "C6", 0.16)
            .Ring(0.19, SmallBell, "A5", 0.20)
            .Ring(0.44, SmallBell, "C6", 0.14)
            .Ring(0.55, SmallBell, "A5", 0.18)),
    ];
}
