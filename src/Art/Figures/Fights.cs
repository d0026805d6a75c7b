/*
 * Draws the battlefield effects: an arrow volley, a skull for a lost troop, the crossed swords of
 * a running fight and two order markers. A factory method gives a figure its clips, and a clip
 * turns its time t into a cel, so a cel can be drawn without the ones before it. OnField and Flat
 * pass on the same Sharp.Field and must agree. Cloud is public because the rebel master's entrance
 * in People uses it too.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>What flies, flashes and settles around fighting troops; all anchors lie on the ground.</summary>
public static class Fights
{
    static readonly Vector3 Dust = Mix(EarthLight, Parchment, 0.5f);

    public static IEnumerable<Figure> All() => [Volley(), Kill(), Clash(), OwnOrder(), AttackOrder()];

    static Figure OnField(string name, string trigger) => new(name, trigger) { Scale = Sharp.Field };

    static Cel Flat(float left, float top, float right, float bottom, Action<Brush> draw, Action<Brush>? light = null) => Stage.Flat(left, top, right, bottom, draw, light, Sharp.Field);

    // ---------- arrows: one clip for each direction ----------
    static Figure Volley()
    {
        var figure = OnField("jian", "a building or a fortress strikes back");
        // Unit vectors with y pointing down. Their order fixes the clip names: 1 flies down left,
        // 2 down right, 3 up left, 4 up right.
        Vector2[] ways = [new(-0.806f, 0.592f), new(0.806f, 0.592f), new(-0.806f, -0.592f), new(0.806f, -0.592f)];
        for (int i = 0; i < 4; i++)
        {
            // Copied out of the array because the lambda captures it: i is one variable for the
            // whole loop, and ways[i] in a lambda run after the loop would read index 4.
            var way = ways[i];
            figure.Once($"{i + 1}", 15, 10, t => Flat(-120, -130, 120, 100, b => Arrows(b, way, t)));
        }
        return figure;
    }

    static void Arrows(Brush b, Vector2 way, float t)
    {
        var across = new Vector2(-way.Y, way.X);
        for (int i = 0; i < 6; i++)
        {
            // i % 3 is the place in a row of three, i / 3 the row, and both delay the arrow. The
            // first has 0.09 / 0.62 = 0.15 of its flight behind it at t = 0 and lands at t = 0.53;
            // the last lands at 0.75.
            float flight = (t + 0.09f - i % 3 * 0.06f - i / 3 * 0.1f) / 0.62f;
            // Also keeps fall - 0.02 below from going under 0.
            if (flight < 0.02f)
                continue;
            var start = across * ((i % 3 - 1) * 15 + i / 3 * 7) - way * (i / 3 * 12);
            float fall = MathF.Min(1, flight), landed = Ease.Part(flight, 1, 1.35f);
            // The ground point moves 104 along way while the height is a sinking line plus an arc:
            // 34 at s = 0, 17 + 26 = 43 halfway, 0 at the end.
            Vector2 At(float s) => start + way * (104 * s) - new Vector2(0, 34 * (1 - s) + 26 * 4 * s * (1 - s));
            Vector2 p = At(fall), d = p - At(fall - 0.02f);
            // Atan2 with x first and y negated gives turns clockwise from straight up: a step to
            // the right is 0.25.
            b.Faded(1 - landed * 0.7f, () => b.Arrow(p.X, p.Y, 17, MathF.Atan2(d.X, -d.Y) / MathF.Tau, flight < 1 ? 16 : 0));
            if (landed > 0)
                b.Puffs(new[] { -1, 0, 1 }.Select(k => new Vector3(p.X + k * 5 * (0.6f + landed), p.Y + 1 - 3 * landed, (3.6f + 1.5f * landed) * (1 - landed * landed))), Dust);
        }
    }

    // ---------- a troop's end ----------
    /// <summary>Puffs that rush outward, slow down and shrink to nothing.</summary>
    public static void Cloud(Brush b, float t, float reach, int count, float size = 1) =>
        b.Puffs(Enumerable.Range(0, count * 2).OrderBy(i => i % 2).Select(i =>
        {
            float chance = Chance.At(i, 3), life = Ease.Part(t, 0, 0.7f + 0.3f * chance), go = Ease.Out(life);
            // The circle is shared by count * 2 puffs, 12 for a count of 6, and chance shifts a
            // puff within its slot. Odd ones go farther and are smaller by 3. The way is round
            // until Strokes.Flat presses its y.
            var way = Strokes.Toward((i + 0.5f + chance * 0.5f) / count / 2, reach * (0.3f + (0.45f + 0.2f * (i % 2)) * go));
            float r = size * (9 + 6 * chance - 3 * (i % 2)) * (0.7f + 0.45f * Ease.Out(MathF.Min(1, life * 3))) * (1 - Ease.Both(Ease.Part(life, 0.3f, 1)));
            return new Vector3(way.X, way.Y * Strokes.Flat - size * (4 + 12 * go * chance), r);
        }), Dust, 0.92f - 0.4f * Ease.Part(t, 0.5f, 1));

    static Figure Kill() => OnField("kill", "a troop is wiped out").Fleeting("1", 15, 12, t => Flat(-62, -92, 62, 48, b =>
    {
        // The skull lands at t = 0.22; squash takes over there and has until 0.62 to settle,
        // before gone starts at 0.72.
        float drop = Ease.In(Ease.Part(t, 0, 0.22f)), gone = Ease.Part(t, 0.72f, 1), squash = 0.16f * Ease.Ring(Ease.Part(t, 0.22f, 0.62f), 1.5f);
        // The cloud's clock starts at 0.14, before the landing, so the first frame that shows it
        // already has some spread.
        if (t >= 0.22f)
            Cloud(b, Ease.Part(t, 0.14f, 0.9f), 44, 6, 0.8f);
        b.Faded(MathF.Min(1, 0.3f + drop) * (1 - gone), () =>
        {
            b.Canvas.Translate(0, -32 - 12 * gone);
            b.Canvas.Scale((1.8f - 0.8f * drop) * (1 + squash), (1.8f - 0.8f * drop) * (1 - squash));
            Skull(b);
        });
    }, b => b.Glow(0, -30, 46, VermilionLight, t < 0.2f ? 0 : 0.7f * (1 - Ease.Part(t, 0.2f, 0.5f)))));

    static void Skull(Brush b)
    {
        using var seal = Brush.Oval(0, 0, 25, 25);
        b.Piece(seal, Vermilion, 2.2f);
        b.Outline(Brush.Oval(0, 0, 21, 21), 1.4f, BrassLight, 0.9f);
        using var head = Brush.Shape(0, -15, 10, -12, 13.5f, -3, 11, 4, 7, 6, 6.5f, 13, -6.5f, 13, -7, 6, -11, 4, -13.5f, -3, -10, -12);
        b.Lit(head, Snow, Mix(Parchment, Earth, 0.4f));
        b.Outline(head, 1.8f);
        foreach (int s in new[] { -1, 1 })
            b.Fill(Brush.Oval(s * 5.2f, -1.4f, 3.6f, 4), Ink);
        b.Fill(Brush.Polygon(0, 3, 1.8f, 6.4f, -1.8f, 6.4f), Ink);
        foreach (float x in new[] { -2.4f, 2.4f })
            b.Fill(Brush.Polygon(x - 0.6f, 8.6f, x + 0.6f, 8.6f, x + 0.6f, 13, x - 0.6f, 13), Ink);
    }

    // ---------- markers ----------
    /// <summary>The swords part slowly, meet fast, spring back.</summary>
    static Figure Clash() => OnField("FightEffect", "two troops stand on one cell and fight").Endless("newAnimation", 12, 12, t =>
    {
        // Rises to 1, drops through 0 to -0.15 at 0.62, then returns to 0 by 0.9. The pieces meet
        // at their borders and the end equals the start, so the loop has no jump.
        float open = t < 0.5f ? Ease.Both(t / 0.5f) : t < 0.62f ? 1 - Ease.In(Ease.Part(t, 0.5f, 0.62f)) * 1.15f : -0.15f * (1 - Ease.Both(Ease.Part(t, 0.62f, 0.9f)));
        float shock = Ease.Part(t, 0.6f, 0.95f), pulse = t > 0.6f ? 1 + 0.09f * (1 - shock) * (1 - shock) : 1 - 0.03f * open;
        return Flat(-46, -92, 46, 12, b =>
        {
            b.Soft(Brush.Oval(3, 3, 20, 6), Ink, 0.4f, 3);
            b.Placed(0, -42, pulse, () =>
            {
                using var disc = Brush.Oval(0, 0, 28, 28);
                b.Fill(Brush.Polygon(-9, 22, 9, 22, 0, 40), Ink);
                b.Fill(Brush.Polygon(-6, 22, 6, 22, 0, 35), Brass);
                b.Outline(disc, 7, Ink);
                b.Outline(disc, 4, Mix(Brass, BrassLight, 0.5f));
                b.Lit(disc, Vermilion, Mix(VermilionDark, Ink, 0.35f));
                foreach (int s in new[] { -1, 1 })
                    b.Sword(s * (11 + 3 * open), 13, 38, -s * (0.112f - 0.075f * open));
            });
            if (t > 0.6f && shock < 1)
                for (int i = 0; i < 5; i++)
                    b.Placed(0, -48, 1, () => b.Ray(-0.2f + i * 0.1f, 8 + 20 * Ease.Out(shock), 16 + 22 * Ease.Out(shock), 4.5f * (1 - shock), Snow));
        }, b => b.Glow(0, -48, 26, Gold, t > 0.58f ? 0.9f * (1 - shock) * (1 - shock) : 0));
    });

    static Figure OwnOrder() => OnField("GreenEffect", "the player sends a troop to a free or friendly place").Fleeting("1", 15, 10, t => Flat(-80, -66, 80, 62, b =>
    {
        Closing(b, t, JadeLight, JadeDark);
        float fall = Ease.Out(Ease.Part(t, 0, 0.45f)), gone = Ease.Part(t, 0.75f, 1);
        // The arrow's tip is its origin, so this y is the tip's height: 31 above the ground at
        // first, 5 after the fall, with a hop of 3.
        b.Faded((1 - gone) * MathF.Min(1, t * 5), () => b.Placed(0, -26 * (1 - fall) - 5 - 3 * Ease.Hump(Ease.Part(t, 0.45f, 0.75f)), 1, () =>
        {
            using var arrow = Brush.Polygon(-6, -34, 6, -34, 6, -17, 14, -17, 0, 0, -14, -17, -6, -17);
            b.Outline(arrow, 4, JadeDark);
            b.Lit(arrow, Mix(JadeLight, Snow, 0.6f), Jade);
        }));
    }));

    static Figure AttackOrder() => OnField("RedEffect", "the player sends a troop against an enemy").Fleeting("1", 15, 10, t => Flat(-80, -66, 80, 62, b =>
    {
        Closing(b, t, VermilionLight, VermilionDark);
        float gone = Ease.Part(t, 0.75f, 1), fall = Ease.Back(Ease.Part(t, 0.05f, 0.5f));
        b.Faded((1 - gone) * MathF.Min(1, t * 5), () => { foreach (int s in new[] { -1, 1 }) b.Sword(s * (26 - 12 * fall), -20 - 24 * (1 - fall), 42, s * (0.5f + 0.09f * fall), Wood); });
    }));

    /// <summary>A ring on the ground that closes in on its aim; four wedges point at the middle.</summary>
    static void Closing(Brush b, float t, Vector3 c, Vector3 edge)
    {
        // The ring shrinks from 72 to 42, and the white ring below grows to the same 42. Alpha is
        // full at about t = 0.16 and fades from 0.7.
        float close = Ease.Back(Ease.Part(t, 0, 0.6f), 1.3f), r = 72 - 30 * close, alpha = MathF.Min(1, 0.35f + t * 4) * (1 - Ease.Part(t, 0.7f, 1));
        b.Ring(0, 0, r, 6.5f, edge, alpha * 0.8f);
        b.Ring(0, 0, r, 3.6f, c, alpha);
        b.Ring(0, 0, 42 * Ease.Out(Ease.Part(t, 0.45f, 1)), 2.5f * (1 - t), Snow, alpha);
        for (int i = 0; i < 4; i++)
        {
            float turn = 0.125f + i / 4f;
            Vector2 P(float dt, float k)
            {
                var d = Strokes.Toward(turn + dt, r * k);
                return new(d.X, d.Y * Strokes.Flat);
            }
            Vector2 tip = P(0, 0.5f), left = P(-0.042f, 1.2f), notch = P(0, 1.02f), right = P(0.042f, 1.2f);
            using var wedge = Brush.Polygon(tip.X, tip.Y, left.X, left.Y, notch.X, notch.Y, right.X, right.Y);
            b.Outline(wedge, 3, edge, alpha);
            b.Fill(wedge, Mix(c, Snow, 0.35f), alpha);
        }
    }
}
