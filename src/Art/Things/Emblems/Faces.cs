/*
 * Paints the chat faces and two side badges as Things on the 64-unit square. Each row of Moods
 * names a face and picks one word each for eyes, mouth and extra; Family turns the rows into
 * Things whose painting runs only when they are drawn. Face then lays down the head and calls
 * Eyes, Mouth and Extra, each of which switches on its word. Later strokes cover earlier ones, so
 * the order of calls is part of the picture.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Chat faces: a young man with a topknot, from eyes, mouth and one extra.</summary>
public static class Faces
{
    static readonly Material Skin = new(BrassLight.Mix(Snow, 0.5f), BrassLight.Mix(Snow, 0.1f), BrassMid);

    /// <summary>
    /// The words must match the cases in Eyes, Mouth and Extra exactly: a word without a case draws
    /// nothing, and no error tells of it. This field has to stay above Family, which reads it while
    /// the class is being initialised.
    /// </summary>
    static readonly (string Name, string Eyes, string Mouth, string Extra)[] Moods =
    [
        ("smile", "dots", "smile", ""), ("laugh", "arcs", "open", ""), ("tears", "arcs", "open", "tears"), ("wink", "wink", "smile", ""),
        ("love", "hearts", "open", ""), ("shy", "down", "small", "blush"), ("proud", "down", "smirk", ""), ("sly", "side", "smirk", ""),
        ("sad", "dots", "frown", ""), ("cry", "shut", "wail", "streams"), ("angry", "cross", "frown", ""), ("rage", "cross", "teeth", "flame"),
        ("shock", "wide", "round", ""), ("fear", "wide", "wavy", "sweat"), ("sweat", "dots", "flat", "sweat"), ("sleep", "shut", "small", "moon"),
        ("think", "side", "flat", "hand"), ("dizzy", "crosses", "wavy", ""), ("greedy", "coins", "open", ""), ("star", "stars", "open", ""),
        ("cheek", "wink", "tongue", ""), ("silent", "dots", "sealed", ""), ("beaten", "crosses", "frown", "patch"), ("cheer", "arcs", "open", "banner"),
        ("king", "down", "smile", "crown"), ("attack", "cross", "open", "sword"), ("guard", "side", "frown", "shield"), ("toast", "arcs", "tongue", "gourd"),
        ("kiss", "wink", "small", "heart"), ("puzzled", "dots", "wavy", "question"), ("greet", "arcs", "smile", "wave"), ("yield", "shut", "wavy", "truce"),
    ];

    /// <summary>
    /// Names become keys in Catalogue.All, where ToDictionary throws on a duplicate, so each mood's
    /// name must be unique.
    /// </summary>
    public static readonly Thing[] Family =
    [
        .. Moods.Select(mood => new Thing($"face.{mood.Name}", pen => Face(pen, mood.Eyes, mood.Mouth, mood.Extra))),
        new("side.attack", pen => Side(pen, Vermilion, "swords")),
        new("side.defence", pen => Side(pen, Indigo, "shield")),
    ];

    /// <summary>
    /// The gold disc reaches 30 units and the coloured one 25, which leaves a gold rim 5 wide
    /// around the symbol.
    /// </summary>
    static void Side(ThingPen pen, Material color, string symbol)
    {
        pen.Disc(32, 32, 30, Grade.Gold, 2);
        pen.Disc(32, 32, 25, color, 2);
        pen.Symbol(symbol, 32, 32, 34, Porcelain, 1.5f);
    }

    /// <summary>
    /// Works from back to front: the topknot goes first so that head and hair hide its lower part,
    /// and the extra goes last so that it may cover any feature.
    /// </summary>
    static void Face(ThingPen pen, string eyes, string mouth, string extra)
    {
        pen.Disc(32, 7, 8, Lacquer, 2);
        // The words also tint the skin: the flame extra, used by rage, reddens it, and crossed-out
        // eyes, used by dizzy and beaten, turn it greenish. The flame is tested first and would
        // win if a mood had both.
        pen.Disc(32, 36, 27, extra == "flame" ? Skin.Mix(VermilionLight, 0.6f) : eyes == "crosses" ? Skin.Mix(GrassLight, 0.35f) : Skin, 4);
        // The hair is a crescent: the outer curve peaks at y 8, the hairline comes back at y 18,
        // and the band at y 11 lies across it.
        pen.Solid("M7,27 Q9,9 32,8 Q55,9 57,27 Q44,17 32,18 Q20,17 7,27 Z", Lacquer, 2);
        pen.Bar("M25,11 H39", 5, Vermilion, 1);
        Eyes(pen, eyes);
        Mouth(pen, mouth);
        Extra(pen, extra);
    }

    static void Eyes(ThingPen pen, string look)
    {
        // The eyes sit 11 units to either side of the middle line at 32; right means the right of
        // the picture.
        foreach (var (x, right) in new[] { (21, false), (43, true) })
        {
            // A wink is not a shape of its own: it becomes an arc on the right and a dot on the
            // left, so it needs no case below.
            var shape = look == "wink" ? right ? "arcs" : "dots" : look;
            switch (shape)
            {
                case "dots":
                    pen.Dot(x, 34, 4.4f, Ink);
                    // The glint is shifted up and left in both eyes alike, so the light seems to
                    // come from one side.
                    pen.Dot(x - 1.3f, 32.5f, 1.5f, Snow);
                    break;
                case "arcs":
                    // The control point lies above the ends, so the middle of the arc rises to y
                    // 31.5. The shut eye below bends the other way and sags to y 36.
                    pen.Line($"M{x - 6},36 Q{x},27 {x + 6},36", Ink, 4);
                    break;
                case "shut":
                    pen.Line($"M{x - 6},33 Q{x},39 {x + 6},33", Ink, 3.6f);
                    break;
                case "down":
                    pen.Line($"M{x - 6},33 H{x + 6}", Ink, 3.6f);
                    pen.Dot(x, 35.5f, 3.2f, Ink);
                    break;
                case "side":
                    pen.Dot(x, 34, 6.5f, Snow);
                    // Both pupils shift to the same side, so the face glances to the right. The
                    // shift of 2.8 plus the radius of 3.6 makes 6.4, just within the white's 6.5.
                    pen.Dot(x + 2.8f, 34, 3.6f, Ink);
                    pen.Line($"M{x - 7},29 H{x + 7}", Ink, 3);
                    break;
                case "wide":
                    // Each smaller dot covers the one before, which leaves an ink ring 1.4 wide
                    // around the white.
                    pen.Dot(x, 33, 8.2f, Ink);
                    pen.Dot(x, 33, 6.8f, Snow);
                    pen.Dot(x, 33, 2.8f, Ink);
                    break;
                case "cross":
                    pen.Dot(x, 35, 4.2f, Ink);
                    // The brow is mirrored so that both slope down towards the nose: from (50,25)
                    // to (37,31) on the right and from (14,25) to (27,31) on the left.
                    pen.Line(right ? $"M{x + 7},25 L{x - 6},31" : $"M{x - 7},25 L{x + 6},31", Ink, 4);
                    break;
                case "crosses":
                    pen.Line($"M{x - 5},29 L{x + 5},39 M{x + 5},29 L{x - 5},39", Ink, 3.8f);
                    break;
                case "hearts":
                    pen.Symbol("heart", x, 33, 17, Vermilion, 1);
                    break;
                case "coins":
                    pen.Symbol("coin", x, 33, 17, Grade.Gold, 1);
                    break;
                case "stars":
                    pen.Symbol("star", x, 33, 18, Porcelain, 1);
                    break;
            }
        }
    }

    static void Mouth(ThingPen pen, string look)
    {
        switch (look)
        {
            case "smile":
                pen.Line("M21,46 Q32,56 43,46", Ink, 3.8f);
                break;
            case "open":
                // The dark hollow comes first, then the teeth along its upper edge and the tongue
                // along its lower curve; in another order the hollow would hide them.
                pen.Flat("M18,43 H46 Q45,58 32,58 Q19,58 18,43 Z", VermilionDark.Mix(Ink, 0.4f));
                pen.Flat("M21,43 H43 V47 H21 Z", Snow);
                pen.Flat("M24,55 Q32,49 40,55 Q36,58 32,58 Q28,58 24,55 Z", VermilionLight);
                break;
            case "small":
                pen.Line("M28,48 Q32,51 36,48", Ink, 3.6f);
                break;
            case "smirk":
                pen.Line("M22,49 Q34,52 43,43", Ink, 3.8f);
                break;
            case "frown":
                pen.Line("M22,52 Q32,43 42,52", Ink, 3.8f);
                break;
            case "wail":
                pen.Flat("M20,55 Q20,43 32,43 Q44,43 44,55 Q32,51 20,55 Z", Ink);
                break;
            case "teeth":
                pen.Flat("M18,43 H46 V56 H18 Z", Ink);
                // The white box is inset by 2.5 on each side, so the ink beneath remains as a
                // frame. Two upright lines and one level line then split it into six teeth.
                pen.Flat("M20.5,45.5 H43.5 V53.5 H20.5 Z", Snow);
                pen.Line("M28,45 V54 M36,45 V54 M20,49.5 H44", Ink, 1.8f);
                break;
            case "round":
                pen.Dot(32, 51, 6.5f, Ink);
                break;
            case "wavy":
                pen.Line("M19,50 Q23,45 27,50 Q31,55 35,50 Q39,45 45,50", Ink, 3.6f);
                break;
            case "flat":
                pen.Line("M23,49 H41", Ink, 3.8f);
                break;
            case "tongue":
                pen.Line("M20,45 Q32,52 44,45", Ink, 3.8f);
                // Painted after the lip line so that the tongue hangs over it. It ends at y 61,
                // just above the chin at 63.
                pen.Solid("M27,48 H40 V55 Q39,61 33.5,61 Q28,61 27,55 Z", Vermilion.Mix(VermilionLight, 0.6f), 1.5f);
                break;
            case "sealed":
                pen.Solid("M20,43 H44 V54 H20 Z", Parchment, 1.5f);
                pen.Line("M26,46 L38,51 M38,46 L26,51", VermilionMid, 2.5f);
                break;
        }
    }

    static void Extra(ThingPen pen, string extra)
    {
        // Shared by tears, streams and sweat so that their water matches; the streams are flat
        // shapes and take only its Base.
        Material water = new(Snow, Water.Mix(Snow, 0.55f), Water);
        switch (extra)
        {
            case "tears":
                pen.Symbol("drop", 7, 42, 19, water, 1.5f);
                pen.Symbol("drop", 57, 42, 19, water, 1.5f);
                break;
            case "streams":
                // Each stream is 8 wide, so they cover 16 to 24 and 40 to 48, mirrored about 32
                // and running down from beneath the eyes.
                foreach (var x in new[] { 16, 40 })
                    pen.Flat($"M{x},37 H{x + 8} V61 Q{x + 4},64 {x},59 Z", water.Base);
                break;
            case "blush":
                // The fade lets the skin show through, so the cheeks look flushed and not painted
                // over.
                foreach (var x in new[] { 13, 51 })
                    pen.Dot(x, 43, 6, VermilionLight.Fade(0.6f));
                break;
            case "sweat":
                pen.Symbol("drop", 56, 21, 21, water, 1.5f);
                break;
            case "flame":
                pen.Symbol("flame", 53, 12, 25, Vermilion.Mix(BrassLight, 0.3f), 1.5f);
                break;
            case "moon":
                pen.Symbol("moon", 54, 12, 22, Grade.Gold, 1.5f);
                break;
            case "hand":
                // The hands here and in the wave use plain Skin. That matches the face because
                // neither mood that has a hand is tinted in Face.
                pen.Symbol("hand", 45, 56, 22, Skin, 1.5f);
                break;
            case "patch":
                // The patch is written as a level box and tilted by Turned, which keeps its path
                // simple.
                pen.Turned(-25, () => { pen.Solid("M34,12 H54 V20 H34 Z", Parchment, 1.2f); });
                break;
            case "banner":
                pen.Symbol("banner", 54, 44, 27, Vermilion, 1.5f);
                break;
            case "crown":
                pen.Symbol("crown", 32, 12, 34, Grade.Gold, 1.5f);
                break;
            case "sword":
                pen.Symbol("sword", 52, 43, 34, Porcelain, 1.5f);
                break;
            case "shield":
                pen.Symbol("shield", 50, 51, 28, Indigo, 1.5f);
                break;
            case "gourd":
                pen.Symbol("gourd", 54, 48, 30, Vermilion, 1.5f);
                break;
            case "heart":
                pen.Symbol("heart", 52, 51, 23, Vermilion, 1.5f);
                break;
            case "question":
                // The question mark is built from a bent bar ending at (55,18) and a separate dot
                // below it at (55,26).
                pen.Bar("M48,9 Q49,2 55,3 Q62,5 59,11 Q55,14 55,18", 5, Grade.Gold, 1);
                pen.Disc(55, 26, 3, Grade.Gold, 1);
                break;
            case "wave":
                pen.Symbol("hand", 54, 47, 27, Skin, 1.5f);
                break;
            case "truce":
                // The same symbol as the cheer banner, told apart by its pale colour and slightly
                // larger size.
                pen.Symbol("banner", 54, 44, 30, Porcelain, 1.5f);
                break;
        }
    }
}
