/*
 * Holds the recipes for the sounds around heroes, skills and recruits. Each entry pairs a name and
 * a description with a function that lays gestures on a Sketch. The Sketch calls hand back the
 * same sketch, so a recipe is one chain, and the first number in each call is its start in
 * seconds. The two five-card effects share their beginning through FanOut and then add their own
 * turn of the cards.
 */
using static Marrowgate.Art.Sound.StruckBody;

namespace Marrowgate.Art.Sound;

internal static class Heroes
{
    /// <summary>
    /// Start times, not the order of calls, decide when a gesture sounds: in "heroadvance" the
    /// pluck, drum and gong at 0.46 form one final blow. The calls still share the sketch's dice,
    /// so swapping them can change the fine detail. Names that differ only by a closing underscore
    /// are separate effects, and the underscored ones do without drum, gong and bell.
    /// </summary>
    public static readonly Effect[] All =
    [
        new("heroinfo", "a hero's page opens", s => s
            .Strike(0.00, Blade, 830, 0.16)
            .Pluck(0.03, "D3", 0.7)
            .Pluck(0.06, "A3", 0.6)
            .Pluck(0.09, "D4", 0.5)),

        new("heroadvance", "a hero rises in rank, or a duel is won", s => s
            .Drum(0.00, 82, 0.7)
            .Pluck(0.00, "D3", 0.6)
            .Pluck(0.11, "A3", 0.6)
            .Pluck(0.22, "D4", 0.65)
            .Pluck(0.33, "G4", 0.7)
            .Pluck(0.46, "A4", 0.85)
            .Drum(0.46, 82, 0.6)
            .Ring(0.46, Gong, "D3", 0.35)
            .Ring(0.48, Bell, "A4", 0.25)),

        new("herogetskill", "a hero learns a skill", s => s
            .Rustle(0.00, 0.18, 1200, 0.4)
            .Pluck(0.10, "G4", 0.6, slideFrom: -2)
            .Pluck(0.30, "C5", 0.7)
            .Pluck(0.30, "C4", 0.4)),

        new("skillup", "a skill grows by a step", s => s
            .Pluck(0.00, "D4", 0.55, ring: 0.8)
            .Pluck(0.08, "G4", 0.6, ring: 0.8)
            .Pluck(0.16, "A4", 0.65, ring: 1)
            .Ring(0.25, SmallBell, "D5", 0.45)),

        new("unlockskill", "something new is open to the player", s => s
            .Strike(0.00, Beam, 330, 0.5)
            .Strike(0.05, Anvil, 740, 0.16)
            .Ring(0.14, Bell, "D5", 0.5)
            .Ring(0.28, Bell, "A5", 0.4)
            .Pluck(0.14, "D4", 0.4)),

        new("forgetskill", "a skill is given up, or a duel is lost", s => s
            .Pluck(0.00, "F3", 0.5, ring: 0.8)
            .Pluck(0.17, "D3", 0.5, ring: 1.1, slideFrom: 1)
            .Drum(0.17, 75, 0.4, 0.6)),

        new("getskillexp", "experience flows in", s => s
            .Ring(0.00, StoneChime, "G4", 0.4)
            .Ring(0.07, StoneChime, "A4", 0.45)
            .Ring(0.14, StoneChime, "D5", 0.6)),

        new("getonehero", "a famous hero's card turns over after 0.23 s", s => s
            .Rustle(0.00, 0.22, 1000, 0.7, peakAt: 0.8)
            .Drum(0.23, 78, 0.7)
            .Ring(0.23, Gong, "D3", 0.45)
            .Pluck(0.23, "D4", 0.7)
            .Pluck(0.31, "A4", 0.7)
            .Pluck(0.39, "D5", 0.75)
            .Ring(0.39, Bell, "D5", 0.25)),

        new("getonehero_", "a hero's card turns over after 0.23 s", s => s
            .Rustle(0.00, 0.22, 1000, 0.6, peakAt: 0.8)
            .Strike(0.23, WoodBlock, 440, 0.35)
            .Pluck(0.23, "G4", 0.6, ring: 1)
            .Pluck(0.31, "C5", 0.6, ring: 1)),

        new("getfivehero", "five cards fan out and turn after 0.73 s, a famous hero among them", s => FanOut(s)
            .Whoosh(0.36, 0.38, 300, 800, 0.5, peakAt: 0.9)
            .Drum(0.73, 78, 0.7)
            .Ring(0.73, Gong, "D3", 0.45)
            .Pluck(0.73, "D4", 0.7)
            .Pluck(0.80, "A4", 0.7)
            .Pluck(0.87, "D5", 0.75)
            .Ring(0.87, Bell, "D5", 0.25)),

        new("getfivehero_", "five cards fan out and turn after 0.73 s", s => FanOut(s)
            .Strike(0.73, WoodBlock, 440, 0.35)
            .Pluck(0.73, "G4", 0.6, ring: 1)
            .Pluck(0.80, "A4", 0.6, ring: 1)
            .Pluck(0.87, "C5", 0.6, ring: 1)),

        new("addsoldier", "recruits join the army", s => s
            .Drum(0.00, 131, 0.6, 0.6)
            .Drum(0.16, 131, 0.45, 0.5)
            .Drum(0.32, 110, 0.75, 0.8)
            .Strike(0.32, Blade, 780, 0.2)
            .Strike(0.33, Beam, 262, 0.5)),

        new("startsoldier", "training begins", s => s
            .Strike(0.00, WoodBlock, 523, 0.5)
            .Strike(0.11, WoodBlock, 523, 0.5)
            .Drum(0.24, 117, 0.75, 0.7)),
    ];

    /// <summary>
    /// Both callers add their turn at 0.73 s. The last rustle ends at 4 * 0.048 + 0.07 = 0.262 s,
    /// so a new card count or spacing must still leave room before that.
    /// </summary>
    private static Sketch FanOut(Sketch sketch)
    {
        // Cards start 0.048 s apart but rustle for 0.07 s, so neighbours overlap by 0.022 s and
        // run into one sweep. The tone climbs by 90 a card, from 900 to 1260.
        for (int card = 0; card < 5; card++)
            sketch.Rustle(card * 0.048, 0.07, 900 + 90 * card, 0.75, peakAt: 0.2);
        return sketch;
    }
}
