/*
 * Lists the sounds of the city and its messages as data; nothing is heard or computed while the
 * list is built. EffectBook joins it with the other lists, and Effect.Render runs a recipe on a
 * fresh Sketch when the sound is wanted.
 */
using static Marrowgate.Art.Sound.StruckBody;

namespace Marrowgate.Art.Sound;

/// <summary>
/// A name must not occur in another list of EffectBook, because Named takes the first match and
/// throws when there is none.
/// </summary>
internal static class City
{
    /// <summary>
    /// The braces after an entry replace the defaults of Effect: "tap" is levelled to -23 instead
    /// of -18 and cut at 0.2 seconds instead of 1.5. No entry sets LoopSeconds, so all of them are
    /// rendered as single sounds with a short fade at the end.
    /// </summary>
    public static readonly Effect[] All =
    [
        new("tap", "a button is pressed", s => s
            .Strike(0.00, WoodBlock, 698, 0.45)) { Loudness = -23, LongestSeconds = 0.2 },

        new("builddown", "a building lands on its ground", s => s
            .Drum(0.00, 78, 0.7, 0.9)
            .Strike(0.00, Beam, 165, 0.7)
            .Strike(0.075, Beam, 233, 0.35)
            .Strike(0.13, Beam, 294, 0.16)
            .Whoosh(0.02, 0.42, 620, 280, 0.8, peakAt: 0.12)),

        new("building", "carpenters give a building its new face", s => s
            .Strike(0.00, Beam, 262, 0.6)
            .Strike(0.15, Beam, 262, 0.7)
            .Strike(0.32, Beam, 220, 0.85)
            .Drum(0.32, 90, 0.25, 0.5)),

        new("endscience", "a city is praised, or a study is done", s => s
            .Pluck(0.00, "A4", 0.5)
            .Pluck(0.09, "D5", 0.6)
            .Ring(0.09, Bell, "D5", 0.4)
            .Ring(0.22, SmallBell, "F5", 0.3)),

        new("startcure", "a hero sits down to study", s => s
            .Rustle(0.00, 0.26, 950, 0.7)
            .Ring(0.16, StoneChime, "D4", 0.6)),

        new("endcure", "a hero's study has borne fruit", s => s
            .Ring(0.00, StoneChime, "D4", 0.55)
            .Ring(0.14, StoneChime, "A4", 0.6)),

        new("pub", "the tavern's door opens", s => s
            .Strike(0.00, Cup, 1047, 0.45)
            .Strike(0.05, Cup, 932, 0.35)
            .Pluck(0.10, "C4", 0.5, ring: 0.9)
            .Pluck(0.13, "F4", 0.5, ring: 0.9)
            .Pluck(0.28, "A4", 0.6, ring: 1)),

        new("openbook", "a scroll is unrolled", s => s
            .Rustle(0.00, 0.34, 1050, 0.9, peakAt: 0.35)
            .Strike(0.29, WoodBlock, 392, 0.16)),

        new("lockhero", "the view leaps across the map", s => s
            .Whoosh(0.00, 0.42, 280, 760, 0.9, peakAt: 0.45)) { Loudness = -14 },

        new("mailtip", "a letter or a battle report has come", s => s
            .Ring(0.00, SmallBell, "A5", 0.4)
            .Ring(0.15, SmallBell, "D5", 0.45)),

        new("playermailtip", "another player writes", s => s
            .Strike(0.00, WoodBlock, 587, 0.5)
            .Ring(0.00, StoneChime, "D5", 0.3)
            .Strike(0.11, WoodBlock, 784, 0.5)
            .Ring(0.11, StoneChime, "G5", 0.35)),
    ];
}
