/*
 * Paints a figure's headgear, with the neck guard, hanging bands and back cloth that belong to it,
 * from fixed coordinates in which x = 0 is the middle and y grows downward. GearBehind supplies
 * the back pieces and Gear picks the front piece, both from Calling, Woman and Other, so their
 * conditions have to stay in step: Helmet, Hood and StrawHat each have a counterpart in
 * GearBehind. Inside a method the order of calls is the stacking order, with later shapes hiding
 * the joins and lower edges of earlier ones. Lamellae, Flower, Fur and Headband are building
 * blocks that the hat methods call.
 */
using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    void GearBehind()
    {
        // Same test as the arm of Gear that calls Helmet, so plume and neck guard appear only with
        // that helmet.
        if (h.Calling == Calling.Commander && !h.Woman)
        {
            // Other selects an upright plume, symmetrical about x = 0, or one that sweeps to the
            // right as far as x = 66.
            using var plume = h.Other
                ? Shape(-5, -90, -19, -100, -15, -113, 0, -121, 15, -113, 19, -100, 5, -90)
                : Shape(2, -88, 10, -110, 34, -119, 58, -106, 66, -76, 52, -88, 40, -86, 26, -94, 12, -84);
            b.Piece(plume, h.Other ? h.Second : Vermilion, 1.8f);
            // Other does not change during the loop, so it runs three times or not at all. The
            // highlight strokes follow the sweeping plume and would miss the upright one.
            for (int i = 0; i < 3 && !h.Other; i++)
                b.Fill(Stroke(0.5f, 2, 0.4f, 8, -92, 24 + i * 5, -114 + i * 7, 54 + i, -100 + i * 6), VermilionLight, 0.7f);
            using var guard = Shape(-50, -40, 50, -40, 60, 10, 58, 46, 40, 56, -40, 56, -58, 46, -60, 10);
            b.Piece(guard, Mix(h.Metal, Lacquer, 0.45f));
            Lamellae(guard, Mix(h.Metal, Lacquer, 0.3f), 9, 11);
        }
        // Other is not tested, so the two bands hang behind WingedHat and ScholarCap alike.
        // Multiplying x by s mirrors one set of points to both sides, a pattern used throughout
        // these methods.
        if (h.Calling == Calling.Scholar && !h.Woman)
            foreach (int s in new[] { -1, 1 })
                b.Fill(Stroke(7, 7, 5, s * 34, -60, s * 56, -30, s * 54, 20, s * 60, 62), Mix(h.Cloth, Ink, 0.35f));
        // Back half of the hood. Hood paints the front half with an opening for the face, so the
        // cloth seen through and below that opening comes from here.
        if (h.Calling == Calling.Wanderer && h.Other)
        {
            using var hood = Shape(-54, -50, 0, -84, 54, -50, 62, 40, 74, 104, -74, 104, -62, 40);
            b.Piece(hood, Mix(h.Second, Ink, 0.5f), 1.8f);
        }
        // Dark underside of the brim that StrawHat completes from the front. It reaches x = ±88,
        // just inside the hat's ±92, so it does not stick out at the sides.
        if (h.Calling == Calling.Wanderer && !h.Other)
        {
            using var under = Oval(0, -38, 88, 22);
            b.Fill(under, Wood * 0.7f);
            b.Outline(under, 1.8f);
        }
    }

    void Gear()
    {
        // Guarded arms must stand before the plain arm for the same Calling; the compiler rejects
        // the reverse order because the guarded arm could never be reached.
        switch (h.Calling)
        {
            case Calling.Commander when !h.Woman:
                Helmet();
                break;
            case Calling.Commander:
                if (h.Other)
                    Feathers();
                else
                    Diadem(true);
                break;
            case Calling.Scholar when !h.Woman:
                if (h.Other)
                    WingedHat();
                else
                    ScholarCap();
                break;
            case Calling.Scholar:
                Pins();
                break;
            case Calling.Blade:
                Headband();
                break;
            case Calling.Rider:
                if (h.Other)
                    Feathers();
                else
                    FurHat();
                break;
            case Calling.Noble:
                if (!h.Other)
                    Crown();
                else if (h.Woman)
                    GoldComb();
                else
                    BeadedBoard();
                break;
            case Calling.Wanderer:
                if (h.Other)
                    Hood();
                else
                    StrawHat();
                break;
            // An Artisan who is not a woman and has Other set gets no headgear at all; every other
            // Artisan gets the wrap.
            case Calling.Artisan:
                if (h.Woman || !h.Other)
                    Wrap();
                break;
            // Any Calling without an arm above lands here, so a newly added one gets a plain
            // diadem or a top pin until it is given its own case.
            default:
                if (h.Woman)
                {
                    Diadem(false);
                }
                else
                    TopPin();
                break;
        }
    }

    void WingedHat()
    {
        var c = Mix(Lacquer, h.Cloth, 0.18f);
        foreach (int s in new[] { -1, 1 })
        {
            // Wings go first because their inner ends, at x = ±40, are tucked under the cap, which
            // reaches x = ±50. The cap likewise covers the lower edge of the tall crown.
            using var wing = Shape(s * 40, -57, s * 66, -63, s * 92, -60, s * 96, -54, s * 90, -49, s * 64, -50, s * 42, -49);
            b.Piece(wing, c, 1.6f);
        }
        using var crown = Shape(-34, -62, -34, -92, -16, -101, 0, -102, 16, -101, 34, -92, 34, -62, 0, -66);
        b.Piece(crown, c, 1.8f);
        using var cap = Shape(-50, -30, -50, -56, -30, -71, 0, -74, 30, -71, 50, -56, 50, -30, 26, -42, 0, -45, -26, -42);
        b.Piece(cap, c * 1.15f, 1.8f);
        using var jade = Shape(-8, -66, 8, -66, 9, -54, 0, -49, -9, -54);
        b.Piece(jade, h.Rarity > 3 ? BrassLight : JadeLight, 1.3f);
    }

    void BeadedBoard()
    {
        using var cap = Shape(-36, -60, -34, -84, 0, -90, 34, -84, 36, -60, 0, -67);
        b.Piece(cap, Lacquer * 1.3f, 1.8f);
        b.Fill(Stroke(3.6f, 3.6f, 3.6f, -46, -70, 46, -70), Ink);
        b.Fill(Stroke(2.2f, 2.2f, 2.2f, -45, -70, 45, -70), BrassLight);
        using var board = Shape(-58, -88, -54, -99, 0, -104, 54, -99, 58, -88, 0, -86);
        b.Piece(board, Mix(Lacquer, h.Cloth, 0.3f), 1.8f);
        b.Outline(Curve(-57, -88, 0, -86, 57, -88), 2.4f, BrassLight);
        for (int i = 0; i < 7; i++)
        {
            // Seven strings stand 17 apart at x = -51, -34, -17, 0, 17, 34 and 51, which keeps
            // them centred under the board.
            float x = -51 + i * 17;
            // Gives 7, 5, 3, 3, 3, 5, 7 beads from left to right. The middle strings end at y =
            // -81 + 2 * 6.4 = -68.2 and the outer ones at -42.6, so the long ones frame the face
            // instead of crossing it.
            int beads = i is 0 or 6 ? 7 : i is 1 or 5 ? 5 : 3;
            for (int k = 0; k < beads; k++)
            {
                // A dark oval 0.7 larger on each side leaves a rim round the bead painted over it.
                // Beads 2 and 5 of a string are red, so a three-bead string ends in red.
                b.Fill(Oval(x, -81 + k * 6.4f, 2.7f, 2.9f), Ink, 0.8f);
                b.Fill(Oval(x, -81 + k * 6.4f, 2, 2.2f), k % 3 == 2 ? VermilionLight : Snow);
            }
        }
    }

    void GoldComb()
    {
        using var comb = Shape(-30, -70, -34, -90, -18, -98, 0, -102, 18, -98, 34, -90, 30, -70, 0, -76);
        b.Piece(comb, Mix(Brass, BrassLight, 0.5f), 1.6f);
        for (int i = -2; i <= 2; i++)
        {
            // The absolute value drops the outer gems along the curve of the comb: y is -88 in the
            // middle and -83 at the ends. In C#, -1 % 2 is -1, which still fails the test for 0,
            // so the colours stay symmetrical: red at -2, 0 and 2, jade at -1 and 1.
            b.Fill(Oval(i * 12, -88 + MathF.Abs(i) * 2.5f, 3.6f, 3.6f), i % 2 == 0 ? Vermilion : JadeLight);
        }
        Flower(30, -58, 12, VermilionLight);
        Flower(42, -43, 7, Mix(VermilionLight, Snow, 0.6f));
        Flower(18, -66, 7, Snow);
        // A single string of drops on the left balances the flowers on the right; only the fifth,
        // at y = -20, is red.
        for (int i = 0; i < 5; i++)
            b.Fill(Oval(-46, -52 + i * 8, 2.2f, 2.8f), i == 4 ? VermilionLight : BrassLight);
        b.Fill(Shape(T(0), -36, T(3), -31, T(0), -26, T(-3), -31), Vermilion);
    }

    void Feathers()
    {
        // Each tuple is a tip position and a colour. All three feathers start from the same root
        // at (30, -44), so moving a tip changes both lean and length.
        foreach (var (x, y, c) in new[] { (38f, -108f, h.Second), (52f, -92f, ParchmentLight), (24f, -116f, h.Cloth) })
        {
            using var feather = Shape(30, -44, x - 12, y + 26, x - 6, y + 6, x + 2, y, x + 4, y + 12, x - 2, y + 30);
            b.Piece(feather, c, 1.4f);
            b.Outline(Curve(31, -46, x - 5, y + 24, x + 1, y + 4), 1, Ink, 0.6f);
        }
        // Has to come last so that the band lies over the root of the feathers. Callers therefore
        // get a headband with the feathers and need not paint one.
        Headband();
    }

    void Hood()
    {
        var c = Mix(h.Second, Lacquer, 0.25f);
        // The points run up the outside and over the top to the right hem, then back along the
        // inner edge. The result is an arch rather than a filled dome, which leaves the face
        // uncovered; the trim below repeats that inner edge.
        using var outer = Shape(-56, 60, -62, 10, -58, -44, -34, -80, 0, -91, 34, -80, 58, -44, 62, 10, 56, 60, 44, 66, 50, 20, 47, -22, 30, -48, 0, -56, -30, -48, -47, -22, -50, 20, -44, 66);
        b.Piece(outer, c, 1.8f);
        b.Outline(Curve(-45, 62, -50, 20, -47, -22, -30, -48, 0, -56, 30, -48, 47, -22, 50, 20, 45, 62), 3.2f, Mix(c, BrassLight, 0.55f));
        foreach (int s in new[] { -1, 1 })
            b.Fill(Stroke(0.6f, 3.4f, 0.6f, s * 56, 30, s * 55, -20, s * 30, -66), Mix(c, Ink, 0.6f), 0.5f);
    }

    void Helmet()
    {
        // Width scales only the x values at the sides of dome, band and flaps. Points near the
        // crown stay fixed, so a wider head gets a wider rim while plume, knob and badge still
        // line up.
        float w = h.Width;
        using var dome = Shape(-50 * w, -22, -52 * w, -46, -36, -76, 0, -90, 36, -76, 52 * w, -46, 50 * w, -22, 24, -33, 0, -36, -24, -33);
        b.Lit(dome, Mix(h.Metal, Snow, 0.5f), Mix(h.Metal, Ink, 0.5f));
        b.Inside(dome, () =>
        {
            // Factors 1.25, 1.1 and 0.2 pull each rib toward the top: for x = 26 it runs from 32.5
            // through 28.6 to 5.2.
            foreach (float x in new[] { -26f, 26f })
                b.Outline(Curve(x * 1.25f, -26, x * 1.1f, -60, x * 0.2f, -92), 1.5f, Mix(h.Metal, Ink, 0.6f), 0.7f);
            b.Soft(Oval(-22, -64, 10, 14), Snow, 0.6f, 5);
        });
        // Drawn after the ribs and highlight so that they do not break the edge line.
        b.Outline(dome, 1.8f);
        using var band = Shape(-52 * w, -20, -51 * w, -32, -26, -42, 0, -46, 26, -42, 51 * w, -32, 52 * w, -20, 26, -31, 0, -35, -26, -31);
        b.Piece(band, h.Rarity >= 4 ? Brass : h.Cloth, 1.5f);
        using var badge = Shape(0, -60, 9, -46, 6, -34, 0, -30, -6, -34, -9, -46);
        b.Piece(badge, BrassLight, 1.5f);
        b.Fill(Oval(0, -43, 3.2f, 4), Vermilion);
        using var knob = Oval(0, -92, 6, 7);
        b.Piece(knob, BrassLight, 1.5f);
        foreach (int s in new[] { -1, 1 })
        {
            // The cheek flaps follow Width like the rim they hang from, and take smaller plates (7
            // by 9) than the neck guard (9 by 11).
            using var flap = Shape(s * 53 * w, -26, s * 58 * w, 2, s * 55 * w, 34, s * 44 * w, 44, s * 43 * w, 20, s * 46 * w, -10);
            b.Piece(flap, Mix(h.Metal, h.Cloth, 0.25f), 1.6f);
            Lamellae(flap, h.Metal, 7, 9);
        }
    }

    /// <summary>Upright plates in rows, laced with cord.</summary>
    void Lamellae(SKPath area, Vector3 metal, float dx, float dy) => b.Inside(area, () =>
    {
        // The grid is laid over the whole bounding box and relies on Inside to trim it to the
        // area. Both dx and dy must be above zero, or the loops never advance.
        var r = area.Bounds;
        for (float y = r.Top; y < r.Bottom; y += dy)
        {
            for (float x = r.Left; x < r.Right; x += dx)
            {
                // With dx = 9 a plate is 8.2 wide, leaving a gap of 0.8 to its neighbour. With dy
                // = 11 its sides end at 7.7 and its point at 10.78, just under the next row, which
                // starts 1 unit early.
                using var plate = Shape(x + 0.4f, y - 1, x + dx - 0.4f, y - 1, x + dx - 0.4f, y + dy * 0.7f, x + dx / 2, y + dy * 0.98f, x + 0.4f, y + dy * 0.7f);
                b.Lit(plate, Mix(metal, Snow, 0.32f), Mix(metal, Ink, 0.45f));
                b.Outline(plate, 0.9f, Mix(metal, Ink, 0.75f));
            }
            // The cord follows the plates of its own row because it covers their top edges and the
            // points of the row above.
            b.Fill(Polygon(r.Left, y - 1, r.Right, y - 1, r.Right, y + 0.9f, r.Left, y + 0.9f), Mix(h.Cloth, Snow, 0.12f), 0.9f);
        }
        // Shades the right half once all rows are done, so plates and cord darken together and the
        // surface looks rounded.
        b.Soft(Shape(r.MidX + r.Width * 0.12f, r.Top - 4, r.Right + 6, r.Top - 4, r.Right + 6, r.Bottom + 6, r.MidX, r.Bottom + 6), Ink, 0.34f, r.Width * 0.12f);
    });

    void Diadem(bool war)
    {
        using var band = Shape(-50, -28, -28, -46, 0, -53, 28, -46, 50, -28, 48, -34, 28, -53, 0, -60, -28, -53, -48, -34);
        // A Metal equal to default, the zero vector, means plain Brass. Metal is only tested here,
        // never used as a colour.
        b.Piece(band, h.Metal == default ? Brass : Mix(Brass, BrassLight, 0.3f), 1.4f);
        using var front = Shape(T(0), -72, T(7), -58, T(14), -60, T(8), -48, T(0), -42, T(-8), -48, T(-14), -60, T(-7), -58);
        b.Piece(front, BrassLight, 1.4f);
        b.Fill(Oval(T(0), -53, 3.4f, 4.6f), war ? Vermilion : Jade);
        // The peaceful form ends with the front piece and a jade stone; only the war form, with
        // its red stone, goes on to the side wings.
        if (!war)
            return;
        foreach (int s in new[] { -1, 1 })
        {
            using var wing = Shape(s * 46, -34, s * 62, -48, s * 72, -74, s * 58, -66, s * 56, -80, s * 47, -62, s * 42, -48);
            b.Piece(wing, Mix(Brass, BrassLight, 0.4f), 1.5f);
            b.Outline(Curve(s * 48, -42, s * 58, -54, s * 66, -68), 1.2f, BrassDark);
        }
    }

    void ScholarCap()
    {
        var c = Mix(h.Cloth, Lacquer, 0.45f);
        using var tall = Shape(-42, -44, -40, -80, -30, -102, 0, -107, 30, -102, 40, -80, 42, -44, 0, -52);
        b.Piece(tall, c, 1.8f);
        b.Outline(Curve(-13, -50, -15, -80, -12, -104), 1.5f, Mix(c, Ink, 0.5f));
        b.Outline(Curve(13, -50, 15, -80, 12, -104), 1.5f, Mix(c, Ink, 0.5f));
        // Covers the lower edge of the tall part, and the jade then sits across the seam between
        // the two.
        using var band = Shape(-48, -32, -46, -46, -24, -54, 0, -57, 24, -54, 46, -46, 48, -32, 24, -43, 0, -46, -24, -43);
        b.Piece(band, Mix(c, ParchmentLight, 0.2f), 1.5f);
        using var jade = Shape(-7, -58, 7, -58, 8, -46, 0, -42, -8, -46);
        b.Piece(jade, JadeLight, 1.3f);
    }

    void Pins()
    {
        foreach (int s in new[] { -1, 1 })
        {
            // A wider dark stroke under a narrower bright one outlines the pin. Crown, TopPin and
            // BeadedBoard do their rods the same way.
            b.Fill(Stroke(2.4f, 2.4f, 2.4f, s * 18, -78, s * 52, -64), Ink);
            b.Fill(Stroke(1.4f, 1.4f, 1.4f, s * 18, -78, s * 52, -64), BrassLight);
            for (int i = 0; i < 3; i++)
                b.Fill(Oval(s * 52, -57 + i * 8, 2.4f, 3), i == 2 ? h.Second : BrassLight);
        }
        Flower(-22, -62, 9, Mix(VermilionLight, Snow, 0.45f));
        Flower(-34, -52, 6.5f, Snow);
    }

    void Flower(float x, float y, float r, Vector3 c)
    {
        for (int i = 0; i < 5; i++)
        {
            // 1.2566 is a fifth of a full turn in radians, and subtracting a quarter turn points
            // the first petal straight up.
            float a = i * 1.2566f - 1.57f;
            // Petals sit 0.62 r out with radius 0.5 r, so the flower reaches 1.12 r: for r = 12
            // that is 13.44, more than r itself. The gold centre goes on last to cover the small
            // gap in the middle.
            using var petal = Oval(x + MathF.Cos(a) * r * 0.62f, y + MathF.Sin(a) * r * 0.62f, r * 0.5f, r * 0.5f);
            b.Fill(petal, c);
            b.Outline(petal, 0.9f, Mix(c, VermilionDark, 0.6f));
        }
        b.Fill(Oval(x, y, r * 0.3f, r * 0.3f), Gold);
    }

    void Headband()
    {
        using var band = Shape(-51, -22, -50, -35, -26, -46, 0, -50, 26, -46, 50, -35, 51, -22, 26, -35, 0, -39, -26, -35);
        b.Piece(band, h.Cloth, 1.5f);
        using var plate = Shape(T(-10), -50, T(10), -50, T(11), -40, T(0), -35, T(-11), -40);
        b.Piece(plate, h.Metal, 1.4f);
    }

    void FurHat()
    {
        using var top = Shape(-40, -46, -38, -76, -14, -96, 0, -99, 14, -96, 38, -76, 40, -46);
        b.Piece(top, h.Cloth, 1.8f);
        b.Outline(Curve(0, -98, 2, -74, 0, -50), 2, BrassLight);
        using var knob = Oval(0, -100, 5.5f, 5.5f);
        b.Piece(knob, VermilionLight, 1.4f);
        // Taking the colour from Number keeps it the same on each drawing; numbers divisible by
        // three get pale fur, the rest brown.
        var fur = h.Number % 3 == 0 ? Mix(Parchment, Snow, 0.5f) : Mix(WoodLight, Earth, 0.35f);
        // Fur goes on last, as its strip along the brow hides the straight lower edge of the hat.
        Fur(fur, 13, -55, -26, -38, -39, 0, -45, 38, -39, 55, -26);
    }

    /// <summary>A thick strip of fur along a line.</summary>
    void Fur(Vector3 c, float half, params float[] xy)
    {
        // The line needs a length of at least 5. Anything shorter makes n zero, and the positions
        // below are divided by n.
        using var line_ = Curve(xy);
        using var measure = new SKPathMeasure(line_);
        // Steps are about 2.5 long and their number is even, so both ends get the same long tuft.
        // A length of 130 gives 52 steps.
        int n = (int)(measure.Length / 5) * 2;
        var one = new List<Vector2>();
        var two = new List<Vector2>();
        for (int i = 0; i <= n; i++)
        {
            measure.GetPositionAndTangent(measure.Length * i / n, out var p, out var d);
            // Width tapers over the first and last three points by 0.55, 0.75 and 0.95, while
            // alternating 1.06 and 0.9 makes the edge ragged. With half = 13 the end is about 7.6
            // wide, point 3 is 11.7 and point 4 is 13.8.
            float end = MathF.Min(1, 0.55f + MathF.Min(i, n - i) * 0.2f), r = half * end * (i % 2 == 0 ? 1.06f : 0.9f);
            // Turning the tangent by a quarter gives the direction across the line; the two lists
            // collect opposite edges.
            one.Add(new(p.X - d.Y * r, p.Y + d.X * r));
            two.Add(new(p.X + d.Y * r, p.Y - d.X * r));
        }
        // The outline must go out along one edge and come back along the other; without the
        // reversal it would cross itself.
        two.Reverse();
        using var strip = Shape([.. one.Concat(two).SelectMany(v => new[] { v.X, v.Y })]);
        b.Piece(strip, c, 1.7f);
        for (int i = 1; i < n; i++)
        {
            measure.GetPositionAndTangent(measure.Length * i / n, out var p, out var d);
            // Scatters hairs across the strip. The factor 1.3 on a value centred on zero means
            // that 1 from Chance.At gives 8.45 for half = 13, still inside the edge.
            float off = (Chance.At(i, 5) - 0.5f) * half * 1.3f;
            float x = p.X - d.Y * off, y = p.Y + d.X * off;
            b.Fill(Stroke(0.3f, 1.8f, 0.2f, x, y - 3, x + 1.5f, y + 4), i % 2 == 0 ? Mix(c, Snow, 0.5f) : Mix(c, Ink, 0.4f), 0.6f);
        }
    }

    void Crown()
    {
        if (h.Woman)
        {
            using var fan = Shape(-44, -46, -54, -74, -40, -78, -34, -98, -18, -92, 0, -114, 18, -92, 34, -98, 40, -78, 54, -74, 44, -46, 22, -54, 0, -58, -22, -54);
            b.Piece(fan, Mix(Brass, BrassLight, 0.45f), 1.8f);
            // Each tuple is a jewel's centre and radius, painted as dark rim, stone and a glint to
            // the upper left. Only the one at x = 0 is red.
            foreach (var (x, y, r) in new[] { (0f, -84f, 6f), (-22, -74, 4.5f), (22, -74, 4.5f), (-40, -66, 3.4f), (40, -66, 3.4f) })
            {
                b.Fill(Oval(x, y, r + 1.2f, r + 1.2f), BrassDark);
                b.Fill(Oval(x, y, r, r), x == 0 ? Vermilion : JadeLight);
                b.Fill(Oval(x - r * 0.3f, y - r * 0.3f, r * 0.3f, r * 0.3f), Snow);
            }
            foreach (int s in new[] { -1, 1 })
                for (int i = 0; i < 6; i++)
                {
                    b.Fill(Oval(s * 55, -60 + i * 9, 3, 3.4f), Ink);
                    b.Fill(Oval(s * 55, -60 + i * 9, 2.2f, 2.6f), i % 3 == 2 ? VermilionLight : BrassLight);
                }
            b.Fill(Oval(T(0), -31, 2.4f, 3.6f), Vermilion);
            // The fan replaces the cup and pin below, so a woman's crown is finished here.
            return;
        }
        using var cup = Shape(-19, -72, -24, -100, -12, -95, 0, -110, 12, -95, 24, -100, 19, -72, 0, -68);
        b.Piece(cup, Mix(Brass, BrassLight, 0.4f), 1.8f);
        b.Fill(Oval(0, -87, 5, 6), Ink);
        b.Fill(Oval(0, -87, 3.8f, 4.8f), h.Rarity == 5 ? Vermilion : JadeLight);
        b.Fill(Stroke(4, 4, 4, -40, -80, 0, -78, 40, -80), Ink);
        b.Fill(Stroke(2.4f, 2.4f, 2.4f, -39, -80, 0, -78, 39, -80), BrassLight);
    }

    void TopPin()
    {
        using var cuff = Shape(-13, -72, -15, -84, 0, -88, 15, -84, 13, -72, 0, -69);
        b.Piece(cuff, h.Metal, 1.5f);
        b.Fill(Stroke(3.6f, 3.6f, 3.6f, -30, -79, 30, -81), Ink);
        b.Fill(Stroke(2, 2, 2, -29, -79, 29, -81), BrassLight);
    }

    void StrawHat()
    {
        using var hat = Shape(-92, -34, -70, -52, -30, -84, 0, -104, 30, -84, 70, -52, 92, -34, 50, -36, 0, -40, -50, -36);
        b.Lit(hat, Mix(BrassLight, Parchment, 0.6f), Mix(Earth, Wood, 0.45f));
        b.Inside(hat, () =>
        {
            // Fifteen straws fan out from the peak. The outermost aim for x = ±98, beyond the
            // brim, so the lines run right to the edge before being trimmed.
            for (int i = -7; i <= 7; i++)
                b.Outline(Curve(0, -104, i * 7, -70, i * 14, -30), 1.1f, Wood, 0.5f);
            // k is roughly the fraction of the way from peak to brim: 0.35 puts a ring's ends at x
            // = ±32.2, y = -80.2, with its middle point 6 lower to suggest roundness.
            foreach (float k in new[] { 0.35f, 0.68f })
                b.Outline(Curve(-92 * k, -104 + 68 * k, 0, -104 + 68 * k + 6, 92 * k, -104 + 68 * k), 1.6f, WoodLight, 0.7f);
        });
        b.Outline(hat, 1.8f);
    }

    void Wrap()
    {
        using var cloth = Shape(-51, -20, -53, -46, -38, -70, 0, -82, 38, -70, 53, -46, 51, -20, 26, -36, 0, -41, -26, -36);
        b.Piece(cloth, Mix(h.Second, Parchment, 0.12f), 1.8f);
        // Each fold is higher and narrower than the last, following the dome: the first spans x =
        // ±50 and the fourth ±38, with its middle at y = -76.
        for (int i = 0; i < 4; i++)
            b.Fill(Stroke(0.5f, 2, 0.5f, -50 + i * 4, -30 - i * 9, 0, -46 - i * 10, 50 - i * 4, -36 - i * 9), Mix(h.Second, Ink, 0.5f), 0.55f);
        using var knot = Shape(36, -60, 52, -76, 60, -66, 50, -56, 64, -46, 52, -42, 40, -48);
        b.Piece(knot, h.Second, 1.5f);
    }
}
