/*
 * Lists three long background sounds with their loudness and length settings. The first two
 * scatter a few quiet events over eleven seconds of wind, as long as their LongestSeconds. The
 * fight has a method of its own because it needs loops, and both its rhythm and its LoopSeconds
 * come from FightSeconds.
 */
using static Marrowgate.Art.Sound.StruckBody;

namespace Marrowgate.Art.Sound;

/// <summary>Longer sounds that lie under the game: they are softer than the rest because they stay.</summary>
internal static class Surroundings
{
    private const double FightSeconds = 8;

    public static readonly Effect[] All =
    [
        new("EAX1", "morning in the streets, between two pieces of music", s => s
            .Wind(0, 11, 320, 0.14)
            .Bird(1.1, 2350, 0.035)
            .Bird(3.9, 2600, 0.025)
            .Bird(7.6, 2250, 0.03)
            .Ring(2.4, Bell, "F4", 0.16)
            .Strike(5.2, Beam, 247, 0.10)
            .Strike(5.65, Beam, 247, 0.12)
            .Strike(6.1, Beam, 240, 0.08)
            .Ring(7.0, Bell, "C4", 0.12))
        { Loudness = -26, LongestSeconds = 11 },

        new("EAX2", "night wind and the watchman's clapper, between two pieces of music", s => s
            .Wind(0, 11, 230, 0.18)
            .Cricket(0.5, 5, 3900, 0.008)
            .Cricket(4.8, 5.5, 4150, 0.006)
            .Strike(2.6, WoodBlock, 392, 0.18)
            .Strike(3.1, WoodBlock, 392, 0.16)
            .Ring(4.1, Gong, "G3", 0.15)
            .Strike(7.3, Beam, 175, 0.05)
            .Strike(7.9, Beam, 196, 0.04))
        { Loudness = -26, LongestSeconds = 11 },

        new("startfight", "a fight is on, far off; repeats without a seam", Fight)
        { Loudness = -23, LoopSeconds = FightSeconds },
    ];

    private static void Fight(Sketch sketch)
    {
        const double Beat = FightSeconds / 16;
        // The wind lasts 9 s, so its one-second fade-out falls wholly after the loop length of 8
        // s.
        sketch.Wind(0, FightSeconds + 1, 480, 0.5);
        // A beat is 8 / 16 = 0.5 s. Beat 4 sounds at 2 s with the low 98 but at strength 0.3; only
        // beats 0 and 8 get 0.45.
        foreach (int beat in new[] { 0, 3, 4, 7, 8, 11, 12, 14, 15 })
            sketch.Drum(beat * Beat, beat % 4 == 0 ? 98 : 123, beat % 8 == 0 ? 0.45 : 0.3);
        // A separate dice with a fixed seed gives the same 44 blows on each run. A blow draws
        // time, body, frequency and strength in that order, so one more draw would change the
        // blows after it.
        var dice = new Dice(4);
        for (int blow = 0; blow < 44; blow++)
            sketch.Strike(dice.Between(0, FightSeconds), dice.Pick([Blade, Blade, Beam, WoodBlock]), dice.Between(330, 900), dice.Between(0.06, 0.25));
    }
}
