/*
 * Paints headgear in two passes, so that the head can stand between the back of a hat and its
 * front. Paint calls HatBehind before the hair, neck and face, and HatInFront after the near ear;
 * both run under the same tilt, which keeps the two parts together. Both switch on h.Hat, and a
 * hat with no case in one of them draws nothing in that pass. Front parts mostly go through
 * Wrapped, or through Centred if they sit on the middle line, and so follow the turn and nod. Back
 * parts use plain head coordinates.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Easel;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

// Hats are drawn from the front and then wrapped around the turned head.
public sealed partial class Portrait
{
    /// <summary>
    /// An open curve, highest in the middle at y = -38. Band gives it width by stroking it before
    /// it is wrapped.
    /// </summary>
    const string Forehead = "M-51,-24 Q0,-52 51,-24";

    /// <summary>
    /// The hair is painted straight after this and covers whatever it overlaps. A new hat needs a
    /// case here only if something of it shows behind the head.
    /// </summary>
    void HatBehind()
    {
        switch (h.Hat)
        {
            case Hat.Band or Hat.Scholar or Hat.Wrap:
                e.Form("M-48,-34 Q-74,-46 -88,-30 Q-98,-20 -114,-26 Q-98,-6 -82,-18 Q-68,-30 -48,-22Z", h.Trim);
                e.Form("M-48,-30 Q-72,-16 -74,4 Q-76,18 -92,26 Q-64,28 -62,6 Q-60,-10 -46,-18Z", h.Trim);
                break;
            case Hat.Straw:
                // Nearly as wide as the front brim (96 against 98 to each side) and at the same
                // height, so it fills in the underside seen behind the face.
                e.Form(Brush.Oval(0, -34, 96, 24), ShadeOf(Straw) * 0.8f);
                break;
            case Hat.Hood:
                e.Form("M-10,-94 C-70,-84 -76,0 -70,50 L-84,100 H80 L64,50 C74,0 60,-80 -10,-94Z", ShadeOf(h.Cloth) * 0.55f);
                break;
            case Hat.Helmet:
                Locks(Shapes.Svg("M2,-92 C0,-132 -58,-134 -78,-98 Q-88,-78 -112,-72 Q-96,-64 -82,-72 Q-86,-52 -102,-40 Q-62,-40 -52,-78 Q-40,-106 2,-92Z"), -30, -126, h.Trim);
                Plated(Paired("M-1,-40 H52 Q60,10 76,52 Q50,70 -1,62Z"), metal * 0.8f);
                break;
            case Hat.Official:
                foreach (var side in Sides)
                    e.On(side, () => e.Form("M34,-58 Q70,-62 98,-72 Q112,-62 100,-50 Q68,-48 34,-50Z", Black));
                break;
            case Hat.Winged:
                // The outer feathers come first and the upright one last, so each pair overlaps
                // the one outside it.
                foreach (var degrees in new[] { -42, 42, -21, 21, 0 })
                    e.At(turn * 8, -52, degrees, 1, () => e.Form("M0,0 Q-17,-40 0,-64 Q17,-40 0,0Z", h.Trim, () => e.Line("M0,0 V-58", 1.2f, Gold)));
                break;
        }
    }

    void HatInFront()
    {
        // Band needs arguments and so gets a lambda; the others are passed as plain methods. An
        // unlisted hat gives null, and nothing is drawn.
        Action? hat = h.Hat switch
        {
            Hat.Band => () => Band(h.Trim, 11),
            Hat.Wrap => Wrap,
            Hat.Fur => FurHat,
            Hat.Straw => StrawHat,
            Hat.Hood => Hood,
            Hat.Pot => PotHelmet,
            Hat.Helmet => Helmet,
            Hat.Winged => WingedDiadem,
            Hat.Scholar => ScholarsCap,
            Hat.Official => OfficialsCap,
            Hat.Coronet => Coronet,
            Hat.Beaded => BeadedBoard,
            Hat.Phoenix => PhoenixCrown,
            Hat.Flowers => FlowersAndPins,
            Hat.Wreath => Wreath,
            Hat.Antlers => Antlers,
            Hat.Feathers => Feathers,
            _ => null,
        };
        hat?.Invoke();
    }

    /// <summary>
    /// The stroke is widened first and bent afterwards, so both edges of the band follow the turned
    /// head.
    /// </summary>
    void Band(Vector3 colour, float width) => e.Form(Wrapped(Shapes.Svg(Forehead).Stroked(width)), colour);

    /// <summary>
    /// The lines are bent first and inked afterwards, the other way round from Band, so a seam
    /// keeps its width of 1.5 wherever it runs.
    /// </summary>
    void Seams(string lines, Vector3 cloth) => b.Outline(Wrapped(lines), 1.5f, InkOf(cloth), 0.55f);

    void Wrap()
    {
        e.Form(Wrapped("M-53,-16 C-68,-60 -36,-86 0,-84 C38,-86 64,-60 52,-16 Q30,-32 0,-35 Q-30,-32 -53,-16Z"), h.Trim,
            () => Seams("M-56,-30 Q0,-46 40,-76 M-56,-46 Q-14,-58 14,-84 M-4,-44 Q30,-52 56,-40 M16,-58 Q36,-62 54,-56", h.Trim));
        // The knot is not wrapped: this close to the edge a full turn would move its middle by
        // only about 2 units. The ribbons from HatBehind start beside it.
        e.Form(Ball(-52, -30, 9), h.Trim);
    }

    void FurHat()
    {
        e.Form(Wrapped("M-48,-44 Q-42,-84 -4,-104 Q40,-84 48,-44Z"), h.Cloth, () => b.Outline(Wrapped("M-4,-104 Q-20,-76 -20,-44 M-4,-104 Q18,-76 20,-44"), 2.4f, h.Trim));
        e.Gem(-3, -104, 6, h.Trim);
        // Comes last, to hide the lower edge of the cloth at y = -44.
        e.Fur(Wrapped("M-50,-32 Q0,-58 50,-32"), 19, Pelt);
    }

    void StrawHat() => e.Form(Wrapped("M-98,-34 Q-44,-62 0,-104 Q44,-62 98,-34 Q0,-44 -98,-34Z"), Straw, () =>
    {
        // Fifteen seams fan out from the peak at (0, -104); the outermost end at x = -105 and 105,
        // past the tips of the brim.
        for (var i = -7; i <= 7; i++)
            Seams($"M0,-104 L{i * 15},-30", Straw);
        b.Outline(Wrapped("M-50,-66 Q0,-58 50,-66"), 6, h.Trim);
    });

    void Hood()
    {
        // Must stay an open path. The next statement appends the outer edge and closes it into a
        // ring around the face, and the trim then strokes the opening alone; a Z here would break
        // the ring apart.
        const string opening = "M-12,84 Q-56,48 -47,-6 Q-38,-36 0,-46 Q38,-36 48,-6 Q56,48 12,84";
        e.Form(Wrapped(opening + " L62,76 C78,10 66,-78 -4,-96 C-72,-80 -80,10 -66,76Z"), h.Cloth, () => Seams("M-4,-94 Q-2,-70 0,-48 M-62,40 Q-66,-30 -34,-66 M60,40 Q62,-30 34,-66", h.Cloth));
        e.Form(Wrapped(Shapes.Svg(opening).Stroked(5.5f)), h.Trim);
        if (h.Stars == 5)
            Centred(-44, () => e.Gem(0, 0, 6.5f, JadeLight));
        // Both ears are painted before the hood, which covers them, so the long tips are drawn
        // again on top.
        if (h.Kin == Kin.Sylvan)
            foreach (var side in Sides)
                e.On(side, () => e.Form("M50,-4 Q66,-12 90,-28 Q80,2 51,16Z", h.Skin, () => e.Flat("M54,2 Q68,-5 80,-18 Q70,2 54,10Z", skinShade)));
    }

    void PotHelmet()
    {
        e.Form("M-2,-88 Q-14,-112 -30,-92 Q-34,-80 -42,-74 Q-20,-72 -2,-88Z", h.Trim);
        e.Metal(Wrapped("M-52,-34 C-52,-100 52,-100 52,-34Z"), metal);
        e.Metal(Wrapped("M-74,-14 Q-56,-44 0,-46 Q56,-44 74,-14 Q0,-42 -74,-14Z"), metal);
        Centred(-86, () => e.Gem(0, 0, 5, Brass));
        // Five rivets on a shallow arc: y is -52 at x = 0 and about -45.5 at x = 36 or -36. Each
        // is wrapped, so the row keeps to the turned helmet.
        for (var x = -36; x <= 36; x += 18)
            e.Form(Wrapped(Ball(x, -52 + x * x / 200f, 2.2f)), Brass);
    }

    void Helmet()
    {
        // The cheek plate is mirrored before it is wrapped. Bending must happen in final head
        // coordinates, or the turn would push the two plates in opposite directions.
        foreach (var side in Sides)
            Plated(Wrapped(Shapes.Svg("M42,-28 H55 Q60,8 54,38 L43,46 Q47,10 42,-28Z").Mirrored(side, 1, 0, 0)), metal);
        e.Metal(Wrapped("M-54,-24 C-60,-70 -24,-84 0,-98 C24,-84 60,-70 54,-24 Q20,-40 0,-28 Q-20,-40 -54,-24Z"), metal);
        // Four stars and more get gilt fittings and the extra crest below. At five stars the
        // helmet is gilt as well, since metal then is Gilt.
        var fitting = h.Stars >= 4 ? Gilt : Brass * 0.85f;
        e.Metal(Wrapped(Paired("M-1,-22 Q18,-38 55,-20 L56,-31 Q20,-49 -1,-36Z")), fitting);
        if (h.Stars >= 4)
            e.Metal(Wrapped(Paired("M-1,-34 Q30,-44 44,-98 Q28,-76 18,-72 L20,-64 L8,-60 L-1,-82Z")), fitting);
        Centred(-43, () => e.Gem(0, 0, 6, h.Trim));
    }

    void WingedDiadem()
    {
        e.Metal(Wrapped(Paired("M-1,-32 Q24,-44 50,-22 Q68,-40 76,-70 L62,-60 L62,-76 L46,-42 Q28,-54 14,-52 L-1,-76Z")), metal);
        Centred(-48, () => e.Gem(0, 0, 6, Crimson));
    }

    void ScholarsCap()
    {
        e.Form(Wrapped("M-47,-36 L-42,-88 Q-20,-108 0,-108 Q20,-108 42,-88 L47,-36 Q0,-54 -47,-36Z"), h.Trim,
            () => b.Outline(Wrapped("M-26,-44 L-23,-104 M-9,-46 L-8,-108 M9,-46 L8,-108 M26,-44 L23,-104"), 1.8f, Gilt, 0.8f));
        e.Form(Wrapped(Shapes.Svg("M-48,-33 Q0,-56 48,-33").Stroked(8)), h.Stars == 5 ? Gilt : h.Cloth);
        Centred(-45, () => e.Gem(0, 0, 6, JadeLight));
    }

    void OfficialsCap()
    {
        e.Form("M-34,-60 Q-42,-106 -4,-106 Q36,-106 30,-60Z", Black);
        e.Form(Wrapped("M-52,-22 C-58,-90 58,-90 52,-22 Q0,-52 -52,-22Z"), Black * 1.25f);
        Band(h.Stars == 5 ? Gilt : h.Trim, 4);
        Centred(-52, () => e.Form("M-7,-7 H7 V7 H-7Z", JadeLight));
    }

    /// <summary>
    /// Centred puts the origin at y = -76, so the coordinates inside count from there. The sideways
    /// shift at a full turn is 20 * 34 / 60, about 11 units.
    /// </summary>
    void Coronet() => Centred(-76, () =>
    {
        e.Rod("M-46,-5 L38,-11", 3.6f, Gilt);
        e.At(-7, 0, 0, 1, () =>
        {
            e.Metal(Paired("M-1,4 L18,6 Q20,-12 29,-26 L13,-19 L-1,-38Z"), h.Stars >= 4 ? Gilt : metal);
            e.Gem(0, -9, 5.5f, h.Trim);
        });
    });

    void BeadedBoard()
    {
        e.Form(Wrapped("M-46,-40 L-36,-92 H36 L46,-40 Q0,-58 -46,-40Z"), Black);
        e.Metal(Wrapped(Shapes.Svg("M-46,-39 Q0,-58 46,-39").Stroked(9)), Gilt);
        e.Form("M-68,-88 L-52,-104 H58 L74,-88Z", Black);
        e.Rod("M-68,-87 H74", 4.5f, Gilt);
        // Eight strings, from x = -64 to 69. Only the first and last satisfy the test and get
        // eight beads, down to y = -27.5; the others stop after four at -57.5, which keeps the
        // face clear. The third bead and the sixth are crimson.
        for (var x = -64; x <= 72; x += 19)
            for (var bead = 0; bead < (x is < -50 or > 55 ? 8 : 4); bead++)
                e.Gem(x, -80 + bead * 7.5f, 3, bead % 3 == 2 ? Crimson : JadeLight);
    }

    void PhoenixCrown()
    {
        for (var i = 0; i < 7; i++)
        {
            // Gives -3, 3, -2, 2, -1, 1, 0 for i from 0 to 6, so the feathers are painted from the
            // outside in and the upright one lies on top. Times 23 these are the angles, up to 69
            // degrees, and the size falls from 1 to 0.88 at the outside.
            var feather = (i % 2 * 2 - 1) * (3 - i / 2);
            e.At(turn * 8, -44, feather * 23, 1 - Math.Abs(feather) * 0.04f, () =>
            {
                e.Metal("M-4,-14 Q-18,-50 0,-72 Q18,-50 4,-14Z", Gilt);
                e.Gem(0, -49, 4.4f, feather % 2 == 0 ? Crimson : Azure);
            });
        }
        e.Metal(Wrapped(Paired("M-1,-38 Q16,-56 44,-42 Q28,-68 -1,-68Z")), Gilt);
        Centred(-54, () => e.Gem(0, 0, 6.5f, Crimson));
        foreach (var side in Sides)
        {
            e.Rod($"M{side * 44},-48 Q{side * 56},-66 {side * 66},-60", 3.4f, Gilt);
            Pearls(side * 66, -56, 8);
        }
    }

    /// <summary>
    /// Hangs a string downwards from (x, y), 6.5 apart. The last pearl is larger and crimson; with
    /// a count of 1 it is the only one.
    /// </summary>
    void Pearls(float x, float y, int count)
    {
        for (var i = 0; i < count; i++)
            e.Gem(x, y + i * 6.5f, i == count - 1 ? 4 : 2.6f, i == count - 1 ? Crimson : Snow);
    }

    void FlowersAndPins()
    {
        e.Rod("M28,-72 L66,-86 M34,-64 L70,-66", 2.6f, Gilt);
        // One pearl for each star, just as the big flower below grows by 2 with each star.
        Pearls(69, -61, h.Stars);
        e.Leaf(-46, -48, -110, 0.9f, Jade);
        e.Flower(-20, -70, 10, Snow);
        e.Flower(-40, -54, 9 + h.Stars * 2, h.Trim);
    }

    void Wreath()
    {
        // Nine leaves, lowest at the ends: y is -50 in the middle and -32.4 at i = 4. OnFace
        // spaces them over the turned brow, and the alternating 25 degrees keeps neighbours from
        // lying parallel.
        for (var i = -4; i <= 4; i++)
            e.Leaf(OnFace(i * 11), -50 + i * i * 1.1f, i * 14 + (i % 2 == 0 ? 25 : -25), 0.95f, i % 2 == 0 ? h.Trim : Mix(h.Trim, Gold, 0.5f));
    }

    void Antlers()
    {
        // The factor side in the shift cancels the mirroring done by On, so both antlers move the
        // same way when the head turns.
        foreach (var side in Sides)
            e.On(side, () => e.At(side * turn * 6, 0, 0, 1, () =>
            {
                e.Form("M22,-58 Q28,-80 22,-104 Q32,-96 34,-80 Q48,-90 48,-116 Q57,-102 53,-89 Q66,-90 78,-102 Q72,-80 46,-76 Q34,-70 32,-54Z", h.Stars == 5 ? Gilt : Parchment);
                e.Leaf(30, -56, 70, 0.8f, GrassLight);
            }));
    }

    void Feathers()
    {
        foreach (var (degrees, colour) in new[] { (-52, Snow), (-30, Crimson), (-10, Hide) })
            e.At(-44, -30, degrees, 1, () => e.Form("M0,0 Q-16,-44 0,-78 Q14,-44 0,0Z", colour, () => e.Line("M0,0 V-70 M-10,-66 H10 M-10,-54 H10", 2.4f, Ink, 0.6f)));
        // The band and the gem come after the feathers, to cover their roots at (-44, -30).
        Band(h.Trim, 9);
        e.Gem(-44, -28, 6, JadeLight);
    }
}
