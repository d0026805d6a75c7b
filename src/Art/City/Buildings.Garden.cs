/*
 * Draws the green places of the city: a pavilion, a pond, a group of trees and a flower bed. Each
 * method sets its shapes straight onto the Solid at fixed places on its plot, and the grade g adds
 * to them or changes their colours. The pond's outline is a function of the angle, shared by the
 * water and the stones around it.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

public static partial class Buildings
{
    static void Pavilion(Solid s, int g)
    {
        // Grade 1 is raised to 2 here, so the two lowest grades get the same look.
        var look = Look.Of(Math.Max(2, g), GreenRoof, Jade);
        s.Plinth(new(0.3f, 0.3f, 2.7f, 2.7f), 0.3f);
        s.Stairs(Wall.Front, 1.5f, 0.3f, 0.9f, 0.3f);
        s.Pillars(new(0.65f, 0.65f, 2.35f, 2.35f), 0.3f, 1.35f, 1.7f, Vermilion, 0.1f);
        s.Cylinder(1.5f, 1.5f, 0.3f, 0.65f, 0.32f, 0.32f, ParchmentLight);
        s.Skirt(new(0.15f, 0.15f, 2.85f, 2.85f), 1.6f, new(1.46f, 1.46f, 1.54f, 1.54f), 3, look, 0.5f, 0.6f);
        s.Finial(1.5f, 1.5f, 2.95f, look, 0.9f);
    }

    static void Pond(Solid s, int g)
    {
        // Both waves run a whole number of times round the circle, so the shore closes where u = 1
        // meets u = 0. The radius stays within 1.55 ± 0.34, which keeps the water between 0.11 and
        // 3.89 on both axes.
        Func<float, float> shore = u => 1.55f + 0.22f * MathF.Sin(u * MathF.Tau * 2 + 1) + 0.12f * MathF.Sin(u * MathF.Tau * 3);
        s.Sheet((u, t) => new(2 + shore(u) * t * MathF.Cos(u * MathF.Tau), 2 + shore(u) * t * MathF.Sin(u * MathF.Tau), 0.06f), 30, 4, Stuffs.Water(Water));
        // The stones take their radius from the same shore function, 0.06 further out, and so
        // follow a change of its shape.
        for (int i = 0; i < 15; i++) { float a = i / 15f, r = shore(a) + 0.06f; s.Boulder(2 + r * MathF.Cos(a * MathF.Tau), 2 + r * MathF.Sin(a * MathF.Tau), 0.17f + 0.13f * Chance.At(i, 2), null, i, 0.6f); }
        foreach (var (x, y) in new[] { (1.5f, 1.7f), (1.8f, 1.4f), (2.6f, 2.5f) }) { s.Cylinder(x, y, 0.07f, 0.09f, 0.2f, 0.2f, JadeLight * 0.9f, null, 9); s.Ball(new(x + 0.05f, y, 0.15f), new(0.08f), VermilionLight, 6); }
        s.Tree(3.2f, 3.3f, 1.15f, 6, Mix(GrassLight, Jade, 0.3f));
        // The bridge starts at a height of 0.15, reaches 0.7 at t = 0.5 and comes down again.
        if (g > 1) s.Bar(t => new(0.5f + 3 * t, 2.1f, 0.15f + 0.55f * MathF.Sin(t * MathF.PI)), 0.2f, 0.2f, 12, Stuffs.Timber(Vermilion), 4);
    }

    static void TreeGroup(Solid s, int g)
    {
        s.Tree(1.0f, 1.9f, 1.25f, 1); s.Tree(2.1f, 2.2f, 1.05f, 2, g == 1 ? null : Mix(VermilionLight, Snow, 0.5f)); s.Tree(1.8f, 1.0f, 0.9f, 3);
        s.Bush(0.8f, 0.8f, 0.28f, null, 1); s.Boulder(2.5f, 1.2f, 0.2f);
        if (g > 2) s.Pine(2.6f, 2.7f, 1.1f, 3);
    }

    static void FlowerBed(Solid s, int g)
    {
        s.Box(0.2f, 0.2f, 0, 1.8f, 1.8f, 0.16f, Parchment * 0.9f, Wood);
        Vector3[] flowers = [VermilionLight, Gold, Snow, Mix(VermilionLight, Snow, 0.5f), IndigoLight];
        // Beds side by side are one colour apart in a row and four in a column, out of five, so
        // they never match. With g = 1 the first row takes colours 1, 2, 3 and the second 0, 1, 2.
        for (int i = 0; i < 9; i++) s.Bush(0.5f + i % 3 * 0.5f, 0.5f + i / 3 * 0.5f, 0.25f, flowers[(i + i / 3 + g) % 5], i);
        if (g > 1) s.Jar(1, 1, 0.25f, Jade, 0.15f);
    }
}
