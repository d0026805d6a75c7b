/*
 * Draws two acting portraits, the guide and the rebel master, and the emblems for a won or lost
 * fight. The longer painters first split t into named stretches of progress, then paint from back
 * to front, so the order of the calls decides what covers what. The portraits go through
 * Portrait.Bust with a changed copy of a Cast entry. Both emblems are built on Shield and Band,
 * and Band also serves the master's entrance.
 */
using Marrowgate.Art.Heroes;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>Faces that act, and the two emblems that end a fight.</summary>
public static class People
{
    public static IEnumerable<Figure> All() => [Guide(), RebelMaster(), Emblem("win", Victory), Emblem("fail", Defeat)];

    // ---------- the guide: a young clerk with ledger and brush ----------
    static Figure Guide()
    {
        (float Talk, float Round)[] vowels = [(0, 0), (0.5f, 0.1f), (0.9f, 0), (0.4f, 0.7f), (0.7f, 0.2f), (0.15f, 0), (0.8f, 0.6f), (0.5f, 0)];
        // The 24 steps of clip 0 replay five drawings as three breaths. In the second breath 3 and
        // 4 stand in for 2 and 1 with the same tilt and breath, so the blink causes no jump. The
        // switch has to get the numbers of the list back from t * 5.
        return new Figure("Role", "NewGuidanceManager: 1 while a line is spoken, else 0")
            .Add("0", 7, true, [0, 0, 0, 1, 2, 2, 2, 1, 0, 0, 0, 1, 2, 2, 3, 4, 0, 0, 0, 1, 2, 2, 2, 1], t => (int)MathF.Round(t * 5) switch
            {
                0 => ClerkCel(new(), 0, 0),
                1 => ClerkCel(new(Tilt: 0.4f), 1, 0),
                2 => ClerkCel(new(Tilt: 0.8f), 2, 0),
                3 => ClerkCel(new(Blink: 1, Tilt: 0.8f), 2, 0),
                _ => ClerkCel(new(Blink: 0.5f, Tilt: 0.4f), 1, 0),
            })
            .Endless("1", 9, 8, t =>
            {
                // t must stay under 0.9375, or the index rounds to 8 and leaves the table of
                // eight. Entry 0 has Talk 0, so the loop starts on a quiet mouth.
                int i = (int)MathF.Round(t * 8);
                return ClerkCel(new(Talk: vowels[i].Talk, Round: vowels[i].Round, Brow: 2.5f * Ease.Hump(t), Smile: 0.6f, Tilt: 2.2f * Ease.Wave(t, 0, 1)), 1.5f * MathF.Abs(Ease.Wave(t)), Ease.Hump(t));
            });
    }

    /// <summary>Breath in pixels; gesture lifts the hand with the brush.</summary>
    static Cel ClerkCel(Acting acting, float breath, float gesture) => Stage.Flat(-108, -264, 108, 0, b =>
    {
        b.Canvas.ClipRect(new(-108, -264, 108, 0));
        // The with makes a copy, so Cast.Clerk keeps its own acting; a Gesture already set in
        // acting is replaced here.
        Portrait.Bust(b.Canvas, Cast.Clerk with { Acting = acting with { Gesture = gesture } }, 0, -180 + breath, 0.8f);
    });

    // ---------- the rebel master ----------
    static Figure RebelMaster() => new Figure("PANJUN", "MainPanel: 1 his entrance, then 2 in the banner, then 3")
        .Add("1", 12, false, [0, 1, 2, 3, 4, 5, 5, 6, 7, 8, 7, 8, 9, 9, 9, 9, 9, 10], Entrance)
        .Once("2", 16, 9, t =>
        {
            // The medal shrinks from 1.32 to 1 and lands at t = 0.4. The last factor holds the
            // wobble at 0 until then.
            float fall = Ease.In(Ease.Part(t, 0, 0.4f)), wobble = 0.12f * Ease.Ring(Ease.Part(t, 0.4f, 1), 1.5f) * (t > 0.4f ? 1 : 0);
            return Small(new(Frown: 3), 1.32f - 0.32f * fall, wobble, 0.35f + fall, Ease.Part(t, 0.38f, 0.95f));
        })
        .Add("3", 6, false, [0, 0, 1, 1, 2, 2, 1, 1, 0, 0, 3, 4, 4, 4, 3, 0, 0, 1, 1, 5, 1, 1, 0, 0], t => (int)MathF.Round(t * 5) switch
        {
            0 => Small(new(Frown: 3), 1, 0, 1, 1),
            1 => Small(new(Frown: 3, Tilt: 0.8f), 1.01f, 0, 1, 1),
            2 => Small(new(Frown: 3, Tilt: 1.6f), 1.02f, 0, 1, 1),
            3 => Small(new(Frown: 3, Talk: 0.5f, Tilt: -1), 1.02f, 0, 1, 1),
            4 => Small(new(Frown: 3.5f, Talk: 1, Tilt: -3), 1.04f, 0, 1, 1),
            _ => Small(new(Blink: 1, Frown: 3, Tilt: 0.8f), 1.01f, 0, 1, 1),
        });

    /// <summary>Banners drop, axes cross with a clash, he rises, roars and stands; he leaves as a flash that the banner takes up.</summary>
    static Cel Entrance(float t)
    {
        // Timetable of the scene: banners 0 to 0.3, axes 0.1 to 0.32, the clash from 0.3 just
        // before the axes stop, rise 0.3 to 0.58, away from 0.9. Moving one stretch means checking
        // its neighbours.
        float banners = Ease.Back(Ease.Part(t, 0, 0.3f), 1), axes = Ease.In(Ease.Part(t, 0.1f, 0.32f)), rise = Ease.Back(Ease.Part(t, 0.3f, 0.58f), 1.6f), clash = Ease.Part(t, 0.3f, 0.62f), away = Ease.Part(t, 0.9f, 1);
        // The roar climbs from 0.62, holds between 0.72 and 0.82 and is gone by 0.9, where away
        // begins. Frown, mouth, brow, tilt and shake are scaled by it.
        float roar = Ease.Part(t, 0.62f, 0.72f) * (1 - Ease.Part(t, 0.82f, 0.9f)), shake = roar * 2.5f * Ease.Wave(t * 5);
        return Stage.Flat(-150, -236, 150, 90, b => b.Faded(1 - 0.7f * away, () =>
        {
            foreach (int s in new[] { -1, 1 })
                WarBanner(b, s * 92, -212, 190 * banners);
            // The axes go when the clash ends at 0.62; he has been fully up in front of them since
            // 0.58.
            if (rise <= 0.01f || clash < 1)
                foreach (int s in new[] { -1, 1 })
                    Axe(b, s * (108 - 86 * axes), -112, 150, s * (-0.02f - 0.11f * axes));
            if (clash is > 0 and < 1)
                for (int i = 0; i < 9; i++)
                    b.Placed(0, -140, 1, () => b.Ray(i / 9f + 0.03f, 16 + 40 * Ease.Out(clash), 44 + 66 * Ease.Out(clash), 10 * (1 - clash), i % 2 == 0 ? Snow : Gold));
            if (t > 0.3f)
                Fights.Cloud(b, Ease.Part(t, 0.28f, 0.75f), 118, 11, 1.7f);
            if (rise > 0.01f)
            {
                // The clip at y = 14 hides the part of him that is still below. It is undone
                // before the ribbon, whose tails hang to -26 + 0.86 * 83 = 45.
                b.Canvas.Save();
                b.Canvas.ClipRect(new(-150, -236, 150, 14));
                Master(b, new(Frown: 3 + roar, Talk: roar, Brow: -1.5f * roar, Tilt: -3 * roar), shake, -102 + 150 * (1 - rise), 0.78f);
                b.Canvas.Restore();
                b.Placed(0, -26, 0.86f, () => Band(b, MathF.Min(1.1f, rise * 1.05f), Mix(VermilionDark, Ink, 0.3f), 12));
            }
        }), b => b.Glow(0, -130, 110, VermilionLight, 0.8f * away + (clash > 0 ? 0.6f * (1 - clash) * (1 - clash) : 0)));
    }

    /// <summary>The size for the banner of MainPanel.</summary>
    static Cel Small(Acting acting, float size, float wobble, float alpha, float ring) => Stage.Flat(-66, -70, 66, 64, b => b.Faded(alpha, () =>
    {
        // Callers pass 1 for a finished ring, and the test leaves the ring out at both ends. It is
        // painted outside the scaled block, so size and wobble do not change it.
        if (ring is > 0 and < 1)
            b.Ring(0, 0, 42 + 18 * Ease.Out(ring), 6 * (1 - ring), Gold, 1 - ring, 1);
        b.Placed(0, 0, size * 0.92f, () =>
        {
            b.Canvas.Scale(1 + wobble, 1 - wobble);
            using var disc = Brush.Oval(0, 4, 43, 43);
            b.Outline(disc, 8, Ink);
            b.Outline(disc, 5, Mix(Hex(0x7C7F84), Brass, 0.3f));
            b.Lit(disc, VermilionDark, Mix(VermilionDark, Ink, 0.75f));
            b.Canvas.Save();
            // Above y = 4 the window is wider than the medal, and below it follows the disc of
            // radius 43 around (0, 4), down to (0, 47). So the head may stand out over the rim
            // while the shoulders stay inside.
            using var window = Brush.Polygon(-62, -70, 62, -70, 62, 4, 43, 4, 40, 20, 30, 35, 15, 44, 0, 47, -15, 44, -30, 35, -40, 20, -43, 4, -62, 4);
            b.Canvas.ClipPath(window, SKClipOperation.Intersect, true);
            Master(b, acting, 0, 2, 0.44f);
            b.Canvas.Restore();
        });
    }));

    static void Master(Brush b, Acting acting, float x, float y, float scale) =>
        Portrait.Bust(b.Canvas, Cast.RebelMaster with { Acting = acting }, x, y, scale);

    static void WarBanner(Brush b, float x, float top, float length)
    {
        if (length < 4)
            return;
        b.Fill(Brush.Polygon(x - 3, top - 12, x + 3, top - 12, x + 3, 6, x - 3, 6), Ink);
        b.Fill(Brush.Polygon(x - 1.6f, top - 11, x + 1.6f, top - 11, x + 1.6f, 5, x - 1.6f, 5), WoodLight);
        float low = top + length;
        using var cloth = Brush.Polygon(x - 34, top, x + 34, top, x + 36, low - 22, x + 25, low - 34, x + 18, low - 2, x + 6, low - 26, x - 7, low + 4, x - 16, low - 20, x - 28, low - 8, x - 35, low - 30);
        b.Piece(cloth, Mix(VermilionDark, Ink, 0.3f), 2.2f);
        // The sign hangs 52 below the top whatever the length, and the cloth clips it, so the
        // falling cloth uncovers it.
        b.Inside(cloth, () => { b.Ring(x, top + 52, 17, 6, Ink, 0.85f, 1); foreach (int i in new[] { -1, 1 }) b.Fill(Brush.Stroke(1, 6, 1, x + i * 24, top + 30, x, top + 52, x - i * 24, top + 76), Ink, 0.85f); });
        b.Fill(Brush.Polygon(x - 38, top - 4, x + 38, top - 4, x + 38, top + 3, x - 38, top + 3), Ink);
        b.Fill(Brush.Polygon(x - 37, top - 3, x + 37, top - 3, x + 37, top + 1.5f, x - 37, top + 1.5f), BrassDark);
    }

    static void Axe(Brush b, float x, float y, float length, float turn) => b.Placed(x, y, 1, () =>
    {
        float h = length / 2;
        b.Fill(Brush.Polygon(-5, -h, 5, -h, 5, h, -5, h), Ink);
        b.Fill(Brush.Polygon(-3, -h + 2, 3, -h + 2, 3, h - 2, -3, h - 2), WoodLight);
        foreach (int s in new[] { -1, 1 })
        {
            using var blade = Brush.Shape(s * 4, -h + 8, s * 22, -h - 4, s * 36, -h - 12, s * 40, -h + 18, s * 33, -h + 46, s * 20, -h + 34, s * 4, -h + 28);
            b.Lit(blade, Mix(Hex(0x9AA0A6), Snow, 0.5f), Mix(Hex(0x7C7F84), Ink, 0.4f));
            b.Outline(blade, 2.2f);
        }
    }, turn);

    // ---------- victory and defeat ----------
    /// <summary>The same frames serve all five languages: the panel writes the word on the ribbon.</summary>
    static Figure Emblem(string name, Func<float, Cel> paint)
    {
        var figure = new Figure(name, "FightRetPanel; the word is written on the ribbon").Once("1", 14, 10, paint);
        // The copies differ from clip 1 in Name alone, so a change to the painter reaches the five
        // of them.
        for (int language = 2; language <= 5; language++)
            figure.Clips.Add(figure.Clips[0] with { Name = $"{language}" });
        return figure;
    }

    static Cel Victory(float t)
    {
        // The shield lands at t = 0.26, where flash and bounce start. Swords, ribbon and laurels
        // overlap after that, and the last of them settle at 0.85.
        float slam = Ease.In(Ease.Part(t, 0, 0.26f)), flash = Ease.Part(t, 0.26f, 0.75f), ribbon = Ease.Back(Ease.Part(t, 0.36f, 0.85f), 1.2f), swords = Ease.Back(Ease.Part(t, 0.2f, 0.55f), 1.4f);
        float bounce = 0.14f * Ease.Ring(Ease.Part(t, 0.26f, 0.8f), 1.5f) * (t > 0.26f ? 1 : 0);
        return Stage.Flat(-158, -122, 158, 112, b =>
        {
            if (t > 0.26f)
                for (int i = -5; i <= 5; i++)
                {
                    // Eleven wedges, 0.05 of a turn apart, fan over half a circle. They start at
                    // 52, just past the shield's rim of 50, and grow to 98, or to 88.8 for odd i.
                    Vector2 a = Strokes.Toward(i * 0.05f - 0.011f, 52 + 46 * Ease.Out(flash) * (i % 2 == 0 ? 1 : 0.8f)), c = Strokes.Toward(i * 0.05f + 0.011f, 52 + 46 * Ease.Out(flash) * (i % 2 == 0 ? 1 : 0.8f));
                    b.Fill(Brush.Polygon(0, -18, a.X, a.Y - 18, c.X, c.Y - 18), Gold, 0.5f);
                }
            if (swords > 0)
                foreach (int s in new[] { -1, 1 })
                    b.Sword(s * (64 + 60 * (1 - swords)), 30 + 34 * (1 - swords), 160, -s * 0.118f);
            if (t > 0.4f)
                foreach (int s in new[] { -1, 1 })
                    Laurel(b, s, Ease.Out(Ease.Part(t, 0.4f, 0.85f)));
            b.Faded(0.3f + slam, () => b.Placed(0, -18, 1.9f - 0.9f * slam, () =>
            {
                b.Canvas.Scale(1 + bounce, 1 - bounce);
                Shield(b, Vermilion, VermilionDark, Mix(Brass, BrassLight, 0.5f));
                Star(b, 32);
            }));
            Band(b, ribbon, Vermilion, 0);
        }, b => b.Glow(0, -18, 90, Hex(0xF0A040), t < 0.24f ? 0 : 0.7f * (1 - flash) * (1 - flash)));
    }

    static Cel Defeat(float t)
    {
        // The emblem is down at 0.3, the break runs from 0.34 to 0.6, and droop lowers the
        // ribbon's tails and the sword's broken tip from 0.5 to 1.
        float sink = Ease.Both(Ease.Part(t, 0, 0.3f)), crack = Ease.Out(Ease.Part(t, 0.34f, 0.6f)), droop = Ease.Both(Ease.Part(t, 0.5f, 1)), ribbon = Ease.Both(Ease.Part(t, 0.3f, 0.8f));
        return Stage.Flat(-158, -100, 158, 96, b =>
        {
            b.Faded(0.15f + 0.85f * sink, () =>
            {
                b.Canvas.Translate(0, -22 * (1 - sink));
                b.Sword(-56, 30, 118, 0.13f, IndigoDark);
                BrokenSword(b, crack, droop);
                // Smaller than the shield's 50, so this dark disc stays hidden until the halves
                // part, and then fills the gap.
                b.Fill(Brush.Oval(0, -18, 47, 47), Ink);
                if (crack <= 0)
                    b.Placed(0, -18, 1, () => BrokenShield(b));
                else
                    foreach (int s in new[] { -1, 1 })
                        b.Placed(s * 3.5f * crack, -18 + 5 * crack * (s > 0 ? 1 : 0), 1, () =>
                        {
                            // Both shapes contain the same zigzag from (6, -70) to (-2, 70), so
                            // the halves still fit as the crack begins; an edit to one edge must
                            // go into the other.
                            using var half = s < 0 ? Brush.Polygon(-70, -70, 6, -70, -7, -32, 8, -12, -8, 12, 5, 30, -2, 70, -70, 70) : Brush.Polygon(70, -70, 6, -70, -7, -32, 8, -12, -8, 12, 5, 30, -2, 70, 70, 70);
                            b.Inside(half, () => BrokenShield(b));
                            if (crack > 0.05f)
                                b.Inside(Brush.Oval(0, 0, 50, 50), () => b.Outline(half, 2.4f));
                        }, s * 0.012f * crack);
            });
            if (crack is > 0 and < 1)
                for (int i = 0; i < 7; i++)
                {
                    var way = Strokes.Toward(i / 7f + 0.05f, 16 + 46 * crack);
                    b.Placed(way.X, way.Y - 18 + 30 * crack * crack, 1 - 0.5f * crack, () => b.Piece(Brush.Polygon(-4, -3, 4, -5, 5, 4, -2, 5), Hex(0x7C7F84), 1.2f), crack);
                }
            Band(b, ribbon, Mix(Indigo, Earth, 0.18f), 16 * droop);
        });
    }

    static void BrokenShield(Brush b) => Shield(b, Mix(Indigo, Earth, 0.25f), Mix(IndigoDark, Ink, 0.3f), Mix(Hex(0x7C7F84), Wood, 0.3f));

    static void BrokenSword(Brush b, float crack, float droop)
    {
        b.Canvas.Save();
        // The clip keeps the part of the sword below the slanting line from (0, -34) to (160, -6).
        // Before the crack the sword stays whole, a mirror image of the left one.
        using (var stump = Brush.Polygon(0, -34, 160, -6, 160, 90, 0, 90))
        {
            if (crack > 0)
                b.Canvas.ClipPath(stump, SKClipOperation.Intersect, true);
            b.Sword(56, 30, 118, -0.13f, IndigoDark);
        }
        b.Canvas.Restore();
        if (crack <= 0)
            return;
        // The broken tip flies up and left, 44 across and 20 up, while droop brings it 60 down and
        // fades it away.
        b.Faded(1 - droop, () => b.Placed(-34 - 44 * crack, -62 - 20 * crack + 60 * droop, 1, () => b.Piece(Brush.Polygon(-9, 20, 9, 14, 9, -10, 0, -26, -9, -10), Mix(Hex(0x9AA0A6), Snow, 0.3f), 2), -0.13f - 0.3f * crack));
    }

    static void Shield(Brush b, Vector3 light, Vector3 dark, Vector3 metal)
    {
        using var rim = Brush.Oval(0, 0, 50, 50);
        using var field = Brush.Oval(0, 0, 40, 40);
        b.Outline(rim, 4);
        b.Lit(rim, Mix(metal, Snow, 0.3f), Mix(metal, Ink, 0.4f));
        b.Outline(field, 3.4f);
        b.Lit(field, light, dark);
        for (int i = 0; i < 12; i++)
        {
            var p = Strokes.Toward(i / 12f + 1 / 24f, 45);
            b.Fill(Brush.Oval(p.X, p.Y, 2.6f, 2.6f), Ink, 0.7f);
            b.Fill(Brush.Oval(p.X - 0.4f, p.Y - 0.5f, 1.7f, 1.7f), Mix(metal, Snow, 0.6f));
        }
    }

    static void Star(Brush b, float r)
    {
        using var star = Brush.Polygon([.. Enumerable.Range(0, 10).Select(i => Strokes.Toward(i / 10f, i % 2 == 0 ? r : r * 0.52f)).SelectMany(p => new[] { p.X, p.Y })]);
        b.Outline(star, r * 0.22f);
        b.Lit(star, BrassLight, Brass);
        for (int i = 0; i < 5; i++)
        {
            // A facet covers the left half of a point. Its inner corner must use the same 0.52 as
            // the outline above, or the two no longer meet.
            Vector2 tip = Strokes.Toward(i / 5f, r), left = Strokes.Toward(i / 5f - 0.1f, r * 0.52f);
            b.Fill(Brush.Polygon(0, 0, tip.X, tip.Y, left.X, left.Y), i is 0 or 4 or 3 ? Mix(Gold, Snow, 0.6f) : Mix(Brass, BrassLight, 0.6f));
        }
    }

    static void Laurel(Brush b, int side, float grown)
    {
        for (int i = 0; i < 8; i++)
        {
            // Leaves open one after another: leaf 0 while grown goes from 0 to 0.35, leaf 7 from
            // 0.63 to 0.98, so the branch is complete just before 1.
            float size = Ease.Part(grown, i * 0.09f, i * 0.09f + 0.35f);
            if (size <= 0)
                continue;
            var p = Strokes.Toward(side * (0.44f - i * 0.043f), 66);
            b.Placed(p.X, p.Y - 18, size, () => { using var leaf = Brush.Shape(0, 3, 6, -7, 3, -17, 0, -22, -3, -17, -6, -7); b.Piece(leaf, i % 2 == 0 ? Jade : JadeLight, 1.7f); }, side * (0.18f - i * 0.043f) - side * (i % 2 == 0 ? 0.08f : -0.1f));
        }
    }

    /// <summary>A ribbon with split ends; room for one word of 28.</summary>
    static void Band(Brush b, float open, Vector3 c, float droop)
    {
        if (open <= 0.02f)
            return;
        float half = 104 * open;
        foreach (int s in new[] { -1, 1 })
        {
            // The tails start at 0.86 of the half width, under the band painted next. The middle
            // point at 26 between two at 38 cuts the notch.
            using var tail = Brush.Polygon(s * half * 0.86f, 36, s * (half + 38 * open), 38 + droop, s * (half + 26 * open), 54 + droop, s * (half + 38 * open), 71 + droop, s * half * 0.86f, 66);
            b.Piece(tail, c * 0.72f, 2);
        }
        using var band = Brush.Polygon(-half, 26, half, 26, half, 62, -half, 62);
        b.Piece(band, c, 2.2f);
        // Brass lines need both plain Vermilion and no droop. The defeat ribbon starts with droop
        // 0, so without the colour test its lines would change colour as it sinks.
        foreach (float y in new[] { 30.5f, 57.5f })
            b.Fill(Brush.Polygon(-half + 3, y - 0.8f, half - 3, y - 0.8f, half - 3, y + 0.8f, -half + 3, y + 0.8f), droop > 0 || c != Vermilion ? Mix(Parchment, Earth, 0.4f) : BrassLight);
    }
}
