/*
 * Holds the hand-written tunes as text: themes of four phrases, and pieces that set sections of
 * those themes between an opening and an ending. Nothing is parsed here; Theme.Phrases hands each
 * text to Phrase.Read, so a malformed tone shows up only when the phrases are read. Sounds renders
 * Dusk into the title bundle and the other two pieces into the music bundle. Static fields are
 * initialised in textual order, so the themes have to stand above the pieces that take them.
 */
namespace Marrowgate.Art.Sound;

public static class Pieces
{
    /// <summary>
    /// Each phrase of the themes fills whole bars of four beats. The first one here is 2 + 2 + 1 +
    /// 0.5 + 0.5 + 2 = 8 beats; the last runs to 12, which makes this theme 36 beats long.
    /// </summary>
    private static readonly Theme Gate = new(
        "0:2 3:2 4:1 ?:0.5 ?:0.5 3:2",
        "2:2 ?:1 ?:1 3:3 r:1",
        "4:1.5 5:0.5 6:2 ?:1 ?:1 3:2",
        "0:2 3:2 2:1 3:0.5 2:0.5 1:1 -1:1 0:4");

    private static readonly Theme Watch = new(
        "1:1 2:1 3:2 4:3 3:1",
        "5:1.5 ?:0.5 ?:1 ?:1 3:3 r:1",
        "1:1 ?:1 ?:1 ?:1 5:2 6:1 5:1",
        "4:1.5 ?:0.5 ?:1 ?:1 2:3 r:1");

    private static readonly Theme Market = new(
        "5:1 4:0.5 3:0.5 4:1 2:1 3:0.5 2:0.5 1:1 3:2",
        "4:1 3:0.5 2:0.5 3:1 1:1 ?:1 ?:0.5 ?:0.5 1:2",
        "2:0.5 3:0.5 4:1 3:0.5 4:0.5 5:1 6:1.5 ?:0.5 4:2",
        "5:1 4:0.5 3:0.5 4:1 2:1 ?:1 ?:1 0:2");

    private static readonly Theme Swallows = new(
        "4:3 3:0.5 2:0.5 3:2 r:2",
        "2:3 ?:0.5 ?:0.5 1:2 r:2",
        "0:1 ?:1 ?:1 ?:1 4:1.5 5:0.5 4:2",
        "3:1 ?:0.5 ?:0.5 ?:1 ?:1 0:3 r:1");

    private static readonly Theme Road = new(
        "3:3 2:1 1:1.5 2:0.5 3:2",
        "3:2 4:1 ?:1 2:3 r:1",
        "5:3 4:1 ?:1 ?:1 3:2",
        "3:3 2:1 ?:1 ?:1 0:2");

    private static readonly Theme Lantern = new(
        "0:1 1:1 2:2 3:4",
        "4:1.5 ?:0.5 ?:2 2:3 r:1",
        "2:1 ?:1 4:2 5:2 ?:1 ?:1",
        "3:1.5 ?:0.5 ?:1 ?:1 0:3 r:1");

    /// <summary>
    /// The name becomes part of the sound's path, here Audio/Login. Each Under figure adds up to
    /// the four beats of one bar, as in 1 + 1 + 2.
    /// </summary>
    public static readonly Piece Dusk = new("Login", 7, Mode.Yu("D4"), 58, "r:4 -5:2 0:2", "0:2 3:2 5:4 r:4",
        new Section(Gate, "z z z z") { Under = "0:2 1:2", Strength = 0.62 },
        new Section(Gate, "f f f f") { Under = "0:1 1:1 2:2", Strength = 0.55, Adornment = 0.3 },
        new Section(Watch, "z f z f") { Under = "0:4", Strength = 0.6, Adornment = 0.15 },
        new Section(Gate, "fz fz fz fz") { Under = "0:2 1:2", Strength = 0.6, Drums = true, Padding = 0.6, SweepsIn = true });

    public static readonly Piece Morning = new("BGM1", 11, Mode.Gong("F4"), 84, "r:4 0:1 3:1 5:2", "5:1 3:1 0:2 r:4",
        new Section(Market, "z z z z") { Under = "0:1 1:1 2:2", Padding = 0.3 },
        new Section(Market, "f f z f") { Under = "0:1 1:1 2:1 1:1", Strength = 0.5, Adornment = 0.3, Padding = 0.35 },
        new Section(Swallows, "f z f z") { Under = "0:2 1:2", Strength = 0.55, Padding = 0.35 },
        new Section(Market, "z z f z") { Lift = -2, Under = "0:1 1:1 2:2", Adornment = 0.3, Padding = 0.3 },
        new Section(Swallows, "f f f f") { Under = "0:1 1:1 2:1 1:1", Strength = 0.5, Adornment = 0.25, Padding = 0.4 },
        new Section(Market, "fz fz fz fz") { Under = "0:1 1:1 2:2", Strength = 0.55, Padding = 0.4, SweepsIn = true });

    public static readonly Piece Evening = new("BGM2", 5, Mode.Shang("G3"), 60, "r:4 0:2 3:2", "3:2 2:2 0:4 r:4",
        new Section(Road, "z z z z") { Strength = 0.5, Padding = 0.55 },
        new Section(Lantern, "f f f f") { Lift = 5, Under = "0:1.5 1:2.5", Strength = 0.42, Padding = 0.5 },
        new Section(Road, "z z z z") { Under = "0:1.5 1:2.5", Strength = 0.5, Adornment = 0.4, Padding = 0.55 },
        new Section(Road, "f f fz fz") { Lift = 5, Under = "0:1.5 1:1 2:1.5", Strength = 0.42, Adornment = 0.2, Padding = 0.55 });
}
