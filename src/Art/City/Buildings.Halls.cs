/*
 * Dresses the city hall in four bought looks. Each method calls CityHall with its grade and a Look
 * of its own, and three of them then add ornaments around it: columns, snowy pines or strings of
 * lanterns. The ornaments stand on a terrace height worked out here from the grade.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>The looks that a lord may buy for his city hall.</summary>
public static partial class Buildings
{
    /// <summary>The free hall's tiles are yellow, too: this one is gilded down to its walls, and has golden columns around it.</summary>
    static void GoldenHall(Solid s, int g)
    {
        var gold = Mix(Brass, BrassLight, 0.6f);
        // The look is fixed at 3 whatever the grade; g goes to CityHall on its own.
        CityHall(s, g, Look.Of(3, gold, BrassLight) with { Timber = Brass, Plaster = Mix(BrassLight, Snow, 0.15f) });
        // Grade 1 gives 0.6 and grade 3 gives 1.1. LanternHall uses the same formula, so change
        // both together.
        float terrace = 0.35f + 0.25f * g, top = terrace + 2.2f;
        foreach (var (x, y) in new[] { (0.55f, 3.6f), (0.55f, 7.2f), (7.4f, 2.2f), (7.4f, 5.6f) })
        {
            s.Bar(new(x, y, terrace), new(x, y, top), 0.15f, Stuffs.Metal(gold), 8);
            s.Ball(new(x, y, top + 0.25f), new(0.32f), Stuffs.Metal(BrassLight), 10);
        }
    }

    static void JadeHall(Solid s, int g) => CityHall(s, g, Look.Of(3, Mix(Jade, JadeLight, 0.25f), Jade) with { Timber = JadeDark });

    /// <summary>Snow on the roofs, warm light behind the windows.</summary>
    static void SnowHall(Solid s, int g)
    {
        CityHall(s, g, Look.Of(2, Mix(Snow, IndigoLight, 0.2f), Indigo) with { Trim = Snow, Timber = Mix(IndigoDark, Wood, 0.4f) });
        foreach (var (x, y, size) in new[] { (0.9f, 6.6f, 1.25f), (6.9f, 0.8f, 1.05f) })
            SnowyPine(s, x, y, size);
    }

    static void SnowyPine(Solid s, float x, float y, float size)
    {
        s.Pine(x, y, size, 3);
        for (var i = 0; i < 4; i++)
        {
            // Each cone of snow is 0.62 high but the next starts 0.48 above it, so they overlap.
            // The radius falls from 0.42 to 0.15; all of this scales with size.
            float z = (0.62f + i * 0.48f) * size, r = (0.42f - i * 0.09f) * size;
            s.Lathe(x, y, t => r * (1 - t), t => z + 0.62f * size * t, 9, 2, Snow);
        }
    }

    static void LanternHall(Solid s, int g)
    {
        CityHall(s, g, Look.Of(3, Mix(Vermilion, VermilionLight, 0.2f), Vermilion));
        float terrace = 0.35f + 0.25f * g;
        for (var i = 0; i < 7; i++)
        {
            // The sine also turns negative, so some lanterns hang higher than the middle height: i
            // = 1 hangs about 0.27 lower, i = 4 as much higher.
            float at = 0.9f + i * 1.03f, sag = 0.28f * MathF.Sin(i / 6f * MathF.PI * 2.4f);
            s.Lantern(at, 0.35f, terrace + 2.0f - sag, 0.2f);
            s.Lantern(7.65f, at, terrace + 2.0f - sag, 0.2f);
        }
        // The cords below run from post to post: 0.35 + 7.3 = 7.65 along x and 0.35 + 7.25 = 7.6
        // along y. They are tied at 2.35, under the posts' tops at 2.6, and sag to 2.0 midway.
        foreach (var (x, y) in new[] { (0.35f, 0.35f), (7.65f, 0.35f), (7.65f, 7.6f) })
            s.Bar(new(x, y, terrace), new(x, y, terrace + 2.6f), 0.06f, Stuffs.Timber(VermilionDark), 5);
        s.Bar(t => new(0.35f + 7.3f * t, 0.35f, terrace + 2.35f - 0.35f * MathF.Sin(t * MathF.PI)), 0.025f, 0.025f, 14, Stuffs.Timber(Wood), 4);
        s.Bar(t => new(7.65f, 0.35f + 7.25f * t, terrace + 2.35f - 0.35f * MathF.Sin(t * MathF.PI)), 0.025f, 0.025f, 14, Stuffs.Timber(Wood), 4);
    }
}
