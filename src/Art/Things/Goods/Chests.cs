/*
 * Draws a closed and an open chest for each grade, as chest.3 and chest.3.open for example. Both
 * start with a halo at grade 6 and share Body, but place it differently: the closed chest sets its
 * lid on the body, while the open one paints lid and treasure first so that the body hides their
 * lower parts. Lid, Crest and Bands share fixed heights that have to agree.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

public static class Chests
{
    public static readonly Thing[] Family =
    [
        .. Grade.All.Select(grade => new Thing($"chest.{grade.Number}", pen => Closed(pen, grade))),
        .. Grade.All.Select(grade => new Thing($"chest.{grade.Number}.open", pen => Open(pen, grade))),
    ];

    static void Closed(ThingPen pen, Grade grade)
    {
        if (grade.Number == 6)
            pen.Halo(BrassLight);
        Body(pen, grade);
        pen.Solid(Lid(grade.Number), grade.Body, 3);
        // The lid straps end at 33 and those of the body begin at 34; the bar painted along 33
        // covers the join. The first two lids are lower, so their straps start at 18 and not 12.
        Bands(pen, grade, grade.Number <= 2 ? 18 : 12, 33);
        if (grade.Number >= 5)
            Crest(pen, grade);
        pen.Bar("M5,33 H59", 5, grade.Trim, 1.2f);
        Lock(pen, grade);
    }

    static void Open(ThingPen pen, Grade grade)
    {
        if (grade.Number == 6)
            pen.Halo(BrassLight);
        pen.Solid("M6,30 L11,3 H53 L58,30 Z", grade.Body.Mix(LacquerDark, 0.45f), 2);
        pen.Line("M13,5 H51", grade.Trim.Light, 3.5f);
        pen.Flat("M10,33 L16,13 H48 L54,33 Z", BrassLight.Mix(Snow, 0.5f));
        Packs.Coin(pen, 18, 26, 12);
        Packs.Coin(pen, 33, 21, 12);
        pen.Icon("ruby", 45, 26, 28);
        // Painted after the coins and ruby, so they seem to lie inside: the front begins at 33,
        // and the ruby, centred at 26, is cut off below it.
        Body(pen, grade);
        pen.Bar("M5,36 H59", 6, grade.Trim, 1.2f);
        if (grade.Number >= 4)
            pen.Gem(32, 48, 7, grade.Number == 4 ? Jade : grade.Gem);
    }

    static void Body(ThingPen pen, Grade grade)
    {
        if (grade.Number >= 4)
            pen.Bar("M10,60 H14 M50,60 H54", 7, grade.Trim, 1);
        pen.Solid("M6,33 H58 V59 H6 Z", grade.Body, 2.5f);
        Bands(pen, grade, 34, 59);
    }

    static void Bands(ThingPen pen, Grade grade, int top, int bottom)
    {
        foreach (var x in new[] { 11, 45 })
            pen.Solid($"M{x},{top} H{x + 8} V{bottom} H{x} Z", grade.Trim, 1.2f);
    }

    static string Lid(int grade) => grade switch
    {
        1 => "M6,18 H58 V33 H6 Z",
        2 => "M6,33 V24 Q6,16 14,16 H50 Q58,16 58,24 V33 Z",
        3 or 4 => "M6,33 Q6,9 22,9 H42 Q58,9 58,33 Z",
        _ => "M1,33 Q11,29 16,11 H48 Q53,29 63,33 Z",
    };

    /// <summary>
    /// The bar matches the flat top of the last lid, from 16 to 48 at height 11, so it fits grades
    /// 5 and 6 and must move if that outline does.
    /// </summary>
    static void Crest(ThingPen pen, Grade grade)
    {
        pen.Bar("M16,11 H48", 6, grade.Trim, 1.2f);
        pen.Solid("M32,-1 L40,8 L32,17 L24,8 Z", grade.Gem, 1.5f);
    }

    static void Lock(ThingPen pen, Grade grade)
    {
        // From grade 4 a gem on a disc replaces the lock plate and keyhole, which is why the
        // method returns here.
        if (grade.Number >= 4)
        {
            pen.Disc(32, 38, 10, grade.Trim, 2);
            pen.Gem(32, 38, 5.5f, grade.Number == 4 ? Jade : grade.Gem);
            return;
        }
        pen.Solid("M25,30 H39 V45 H25 Z", grade.Number == 1 ? Lacquer : Brass, 1.5f);
        pen.Dot(32, 37, 3.2f, Ink);
    }
}
