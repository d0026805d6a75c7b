/*
 * Paints twelve ring frames, each by its own method, around an opening of radius 20. Most of the
 * work goes through two helpers: Ring cuts the band, and Around repeats a part that is written
 * once at the top of the circle. Parts painted before Ring are tucked under the band, and parts
 * painted after it lie on top. Family numbers the methods by their place in Frames.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Rings around a round head of 40 units across; the middle stays open.</summary>
public static class HeadFrames
{
    /// <summary>
    /// The position is the name: Plain is frame.0 and Phoenix frame.11. Inserting or moving an
    /// entry renames those after it, so new frames belong at the end. The list must also stay above
    /// Family, which reads it during initialisation.
    /// </summary>
    static readonly Action<ThingPen>[] Frames = [Plain, Studs, Silver, Leaves, Waves, Clouds, Lotus, Blades, Horns, Sun, Wings, Phoenix];

    public static readonly Thing[] Family =
    [
        .. Frames.Select((paint, i) => new Thing($"frame.{i}", paint)),
    ];

    /// <summary>
    /// Subtracts the inner disc from the outer one, so width grows outwards only: a width of 6
    /// covers the radii from 20 to 26.
    /// </summary>
    static void Ring(ThingPen pen, Material material, float width = 5) =>
        pen.Solid(Shapes.Disc(32, 32, 20 + width).Op(Shapes.Disc(32, 32, 20), SKPathOp.Difference), material, 1.5f);

    /// <summary>
    /// Runs the part count times, turned by equal steps from start: a count of 4 with start 45
    /// gives 45, 135, 225 and 315 degrees.
    /// </summary>
    static void Around(ThingPen pen, int count, Action part, float start = 0)
    {
        for (var i = 0; i < count; i++)
            pen.Turned(start + 360f / count * i, part);
    }

    static void Plain(ThingPen pen) => Ring(pen, Wood);

    static void Studs(ThingPen pen)
    {
        Ring(pen, Grade.Of(2).Body);
        Around(pen, 8, () => pen.Disc(32, 9.5f, 2.8f, Grade.Gold, 1));
    }

    static void Silver(ThingPen pen)
    {
        // The spikes sit on the diagonals and go first, so the ring hides their bases. The gems
        // then fall between them, at radius 23, the middle of the band.
        Around(pen, 4, () => pen.Solid("M32,0 L40,10 H24 Z", Steel, 1.5f), 45);
        Ring(pen, Steel, 6);
        Around(pen, 4, () => pen.Gem(32, 9, 4, Indigo));
    }

    static void Leaves(ThingPen pen)
    {
        Ring(pen, Grade.Gold, 4);
        // Seven leaves climb each side, from 38 to 164 degrees, which leaves a gap at the top for
        // the gem. Side both mirrors the leaf and reverses its turn, so the halves match.
        for (var i = 0; i < 7; i++)
            foreach (var side in new[] { 1, -1 })
                pen.Turned(side * (38 + i * 21), () => pen.Solid(Shapes.Svg("M29,11 Q24,1 36,-2 Q41,6 35,12 Z").Mirrored(side, 1, 32, 32), Grass, 1.5f));
        pen.Gem(32, 6, 5, Vermilion);
    }

    static void Waves(ThingPen pen)
    {
        Around(pen, 10, () => pen.Solid("M23,12 Q22,0 35,1 Q43,3 41,10 Q36,6 34,12 Z", new(Water.Mix(Snow, 0.5f), Water.Mix(Snow, 0.15f), Water), 1.5f));
        Ring(pen, Indigo, 4.5f);
    }

    static void Clouds(ThingPen pen)
    {
        Around(pen, 9, () => { pen.Disc(32, 6.5f, 6.5f, Porcelain, 2); pen.Line("M29,7 Q32,3 35,7", IndigoLight, 1.8f); });
        Ring(pen, Steel, 4);
    }

    static void Lotus(ThingPen pen)
    {
        Around(pen, 12, () => pen.Solid("M32,-1 Q41,7 36,14 H28 Q23,7 32,-1 Z", new(Snow, VermilionLight.Mix(Snow, 0.5f), VermilionLight), 1.5f));
        Ring(pen, Jade, 4.5f);
    }

    static void Blades(ThingPen pen)
    {
        Around(pen, 4, () => { pen.Solid("M32,-6 L37,3 V12 H27 V3 Z", Steel, 1.5f); pen.Solid("M22,9 H42 V13 H22 Z", Grade.Gold, 1); }, 45);
        Ring(pen, Vermilion, 6);
        Around(pen, 4, () => pen.Disc(32, 8.5f, 3, Grade.Gold, 1));
    }

    static void Horns(ThingPen pen)
    {
        foreach (var side in new[] { 1, -1 })
            pen.Solid(Shapes.Svg("M19,16 Q-2,14 1,-5 Q10,6 29,8 Z").Mirrored(side, 1, 32, 32), Porcelain, 2.5f);
        Ring(pen, Lacquer.Mix(VermilionDark, 0.35f), 6.5f);
        pen.Gem(32, 8, 6, Vermilion);
        // The stud is written at the bottom, so the five start there and none lands on the gem at
        // the top.
        Around(pen, 5, () => pen.Disc(32, 55.5f, 2.8f, Grade.Gold, 1));
    }

    static void Sun(ThingPen pen)
    {
        Around(pen, 16, () => pen.Solid("M32,-2 L37,12 H27 Z", Grade.Gold, 1.5f));
        Ring(pen, Vermilion, 5.5f);
        pen.Line(Shapes.Disc(32, 32, 22.7f), BrassLight, 1.8f);
    }

    static void Wings(ThingPen pen)
    {
        // Mirroring flips a feather to the other side, so its turn must change sign as well. The
        // feathers overlap, each lying over the one before.
        foreach (var side in new[] { 1, -1 })
            foreach (var (turn, color) in new[] { (34, Jade), (14, Jade), (-8, Jade) })
                pen.Turned(-side * turn, () => pen.Solid(Shapes.Svg("M12,42 Q-8,34 -4,14 Q6,20 18,26 Z").Mirrored(side, 1, 32, 32), new(JadeLight.Mix(Snow, 0.4f), JadeLight, JadeMid), 2));
        Ring(pen, Grade.Gold, 6);
        pen.Gem(32, 8, 6, Vermilion);
        pen.Gem(32, 57, 5, Vermilion);
    }

    static void Phoenix(ThingPen pen)
    {
        Material plume = new(BrassLight, VermilionLight, VermilionMid);
        // Adding 180 swings the plumes to the bottom as a tail. They go from the outer pair
        // inwards, so the middle plume lies on top.
        foreach (var turn in new[] { -46, 46, -23, 23, 0 })
            pen.Turned(180 + turn, () => pen.Solid("M32,-7 Q42,0 37,14 H27 Q22,0 32,-7 Z", plume, 2));
        foreach (var side in new[] { 1, -1 })
            foreach (var turn in new[] { 40, 20, 0 })
                pen.Turned(-side * turn, () => pen.Solid(Shapes.Svg("M14,44 Q-9,32 -5,8 Q6,18 20,24 Z").Mirrored(side, 1, 32, 32), plume, 2));
        Ring(pen, Grade.Gold, 6.5f);
        // Starting half a step in, at 36 degrees, keeps the gems clear of the crown painted next
        // at the top.
        Around(pen, 5, () => pen.Gem(32, 8.8f, 3.6f, Jade), 72 / 2f);
        pen.Solid("M21,9 L25,-4 L32,4 L39,-4 L43,9 Z", Grade.Gold, 2);
        pen.Gem(32, 5, 4.5f, Vermilion);
    }
}
