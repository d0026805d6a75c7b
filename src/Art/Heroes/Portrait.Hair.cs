using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    void Beard()
    {
        if (h.Beard == 0)
            return;
        float x = T(0, 60), y = 41.5f, c = 65 + h.Chin;
        var dark = Mix(hair, Ink, h.Age == 2 ? 0.05f : 0.2f);
        if (h.Beard == 3)
        {
            using var full = Shape(T(-44), 12, T(-36), 30, T(-22), 33, x, 33, T(22), 33, T(36), 30, T(44), 12, T(45), 34, T(34), c - 2, x + 16, c + 18, x, c + 27, x - 16, c + 18, T(-34), c - 2, T(-45), 34);
            b.Lit(full, Mix(hairLight, dark, 0.5f), dark);
            b.Outline(full, 1.3f, Mix(dark, Ink, 0.6f));
            for (int i = -4; i <= 4; i++)
                b.Fill(Stroke(0.4f, 1.5f, 0.3f, x + i * 7.5f, 50, x + i * 6.6f, c + 2, x + i * 3.6f, c + 18 - MathF.Abs(i) * 3), i % 2 == 0 ? hairLight : Mix(dark, Ink, 0.5f), 0.55f);
            using var gap = Shape(T(-13, 58), y - 2, x, y - 4, T(13, 58), y - 2, x + 7, y + 7, x, y + 8.5f, x - 7, y + 7);
            b.Fill(gap, Mix(skin, skinShade, 0.4f));
            Mouth();
        }
        if (h.Beard == 4)
        {
            using var chin = Shape(x - 11, y + 12, x, y + 10, x + 11, y + 12, x + 12, c + 6, x + 7, c + 30, x + 1, c + 46, x - 6, c + 30, x - 12, c + 6);
            b.Lit(chin, Mix(hairLight, dark, 0.4f), dark);
            b.Outline(chin, 1.3f, Mix(dark, Ink, 0.6f));
            for (int i = -2; i <= 2; i++)
                b.Fill(Stroke(0.4f, 1.4f, 0.3f, x + i * 4, y + 14, x + i * 4.4f, c + 8, x + i * 1.5f, c + 36 - MathF.Abs(i) * 7), i % 2 == 0 ? hairLight : Mix(dark, Ink, 0.5f), 0.55f);
        }
        if (h.Beard == 2)
        {
            using var goatee = Shape(x - 7, y + 11, x, y + 9.5f, x + 7, y + 11, x + 7, c - 1, x + 1, c + 11, x - 6, c - 1);
            b.Lit(goatee, Mix(hairLight, dark, 0.6f), dark);
        }
        foreach (int s in new[] { -1, 1 })
        {
            float droop = h.Beard is 3 or 4 ? 13 : h.Beard == 2 ? 5 : 1;
            b.Fill(Stroke(2.2f, h.Beard == 1 ? 3.4f : 4.8f, 0.5f, x + s * 0.6f, 32.6f, x + s * 9, 34, x + s * 17, 37 + droop * 0.4f, x + s * 21, 39 + droop), dark);
        }
    }

    bool Covered => h.Calling is Calling.Commander && !h.Woman || h.Calling is Calling.Rider or Calling.Wanderer && !h.Other;
    bool Shaven => h.Calling == Calling.Artisan && h.Other && !h.Woman;

    void HairBehind()
    {
        if (Shaven)
            return;
        var dark = Mix(hair, Ink, 0.25f);
        if (h.Woman)
        {
            using var back = h.HairStyle % 2 == 0
                ? Shape(0, -74, 46, -56, 57, -10, 58, 40, 66, 92, 40, 110, -40, 110, -66, 92, -58, 40, -57, -10, -46, -56)
                : Shape(0, -74, 46, -56, 55, -14, 51, 16, 36, 40, 20, 62, -20, 62, -36, 40, -51, 16, -55, -14, -46, -56);
            b.Lit(back, Mix(hair, hairLight, 0.25f), dark);
            b.Outline(back, 1.8f);
            if (h.HairStyle % 2 == 0)
                for (int i = -3; i <= 3; i++)
                    if (i != 0)
                        b.Fill(Stroke(0.5f, 2, 0.4f, i * 15, 10, i * 17, 60, i * 18.5f, 104), hairLight, 0.4f);
        }
        else if (h.Calling is Calling.Blade or Calling.Wanderer || h.HairStyle == 2)
        {
            using var back = Shape(0, -72, 50, -46, 55, 0, 56, 44, 46, 74, -46, 74, -56, 44, -55, 0, -50, -46);
            b.Lit(back, Mix(hair, hairLight, 0.2f), dark);
            b.Outline(back, 1.8f);
        }
        if (!Covered)
            Bun();
    }

    void Bun()
    {
        float x = Lean(-70);
        if (h.Woman)
        {
            switch (h.HairStyle)
            {
                case 0:
                    Knot(x, -84, 21, 17);
                    break;
                case 1:
                    Knot(x - 33, -66, 17, 16);
                    Knot(x + 33, -66, 17, 16);
                    break;
                case 2:
                    Loop(x - 15, -86, -1);
                    Loop(x + 15, -86, 1);
                    break;
                default:
                    Knot(x + 6, -82, 24, 14);
                    Knot(x - 12, -90, 13, 11);
                    break;
            }
        }
        else
            Knot(x, -80, 13, 14);
    }

    void Knot(float x, float y, float rx, float ry)
    {
        using var knot = Oval(x, y, rx, ry);
        b.Lit(knot, Mix(hair, hairLight, 0.5f), Mix(hair, Ink, 0.3f));
        b.Outline(knot, 1.8f);
        for (int i = -1; i <= 1; i++)
            b.Fill(Stroke(0.4f, 1.6f, 0.4f, x - rx * 0.7f, y + i * ry * 0.35f + 2, x, y + i * ry * 0.55f - 2, x + rx * 0.7f, y + i * ry * 0.35f + 2), hairLight, 0.55f);
    }

    void Loop(float x, float y, int s)
    {
        using var loop = Curve(x - s * 8, y + 26, x - s * 4, y, x + s * 10, y - 10, x + s * 22, y + 2, x + s * 12, y + 24);
        b.Outline(loop, 14.5f);
        b.Outline(loop, 11, hair);
        b.Outline(loop, 2, hairLight, 0.6f);
    }

    void HairFront()
    {
        if (Shaven)
        {
            b.Soft(Shape(-46, -30, -40, -58, 0, -68, 40, -58, 46, -30, 0, -44), IndigoDark, 0.25f, 5);
            return;
        }
        if (Covered)
        {
            SideLocks();
            return;
        }
        float w = h.Width, part = h.HairStyle switch { 0 => 0, 1 => -14, 2 => 12, _ => 0 };
        float line_ = h.Age == 2 && !h.Woman ? -47 : h.Woman ? -40 : -43;
        using var cap = h.Woman
            ? Shape(-50 * w, 8, -53 * w, -20, -45 * w, -52, -20, -72, 0, -76, 20, -72, 45 * w, -52, 53 * w, -20, 50 * w, 8, 45 * w, -8, 41 * w, -24, T(24), line_ + 6, T(part), line_ - 8, T(-24), line_ + 6, -41 * w, -24, -45 * w, -8)
            : Shape(-49 * w, 2, -52 * w, -22, -44 * w, -52, -20, -71, 0, -75, 20, -71, 44 * w, -52, 52 * w, -22, 49 * w, 2, 46 * w, -16, 43 * w, -33, T(30), line_ - 1, T(15), line_ - 5, T(0), line_ + 1.5f, T(-15), line_ - 5, T(-30), line_ - 1, -43 * w, -33, -46 * w, -16);
        b.Lit(cap, Mix(hair, hairLight, 0.35f), Mix(hair, Ink, 0.3f));
        b.Inside(cap, () =>
        {
            for (int i = -6; i <= 6; i++)
            {
                float x = i * 8.2f;
                b.Fill(Stroke(0.5f, 1.7f, 0.3f, T(part * 0.6f) + x * 0.95f + (i > 0 ? 2 : -2), -37 + MathF.Abs(i) * 4.2f, x * 0.86f, -58 + MathF.Abs(i) * 2.4f, x * 0.3f, -75), i % 2 == 0 ? hairLight : Mix(hair, Ink, 0.55f), 0.5f);
            }
            using var gloss = Curve(-42, -40, -22, -57, 4, -62);
            b.Soft(Stroke(1, 7, 1, -44, -36, -24, -56, 6, -62), hairLight, 0.55f, 2.5f);
        });
        b.Outline(cap, 1.6f);
        if (h.Woman && h.Age < 2)
            Fringe();
        SideLocks();
    }

    void Fringe()
    {
        if (h.HairStyle is 0 or 2)
            return;
        using var fringe = h.HairStyle == 3
            ? Shape(T(-43), -22, T(-38), -44, T(-20), -58, T(0), -61, T(20), -58, T(38), -44, T(43), -22, T(34), -26, T(25), -23.5f, T(14), -26, T(3), -23.5f, T(-8), -26, T(-19), -23.5f, T(-31), -26)
            : Shape(T(-16), -62, T(10), -58, T(32), -42, T(43), -14, T(36), -24, T(22), -33, T(4), -38, T(-14), -42, T(-30), -36, T(-42), -20, T(-36), -44);
        b.Lit(fringe, Mix(hair, hairLight, 0.32f), Mix(hair, Ink, 0.2f));
        b.Outline(fringe, 1.3f);
        b.Inside(fringe, () => { for (int i = -4; i <= 4; i++) b.Fill(Stroke(0.4f, 1.7f, 0.3f, T(i * 4), -62, T(i * 8), -42, T(i * 9.5f), -23), i % 2 == 0 ? hairLight : Mix(hair, Ink, 0.5f), 0.5f); });
    }

    void SideLocks()
    {
        if (!h.Woman && h.Calling is not (Calling.Blade or Calling.Wanderer or Calling.Rider))
            return;
        foreach (int s in new[] { -1, 1 })
        {
            float x = s * 46 * h.Width, length = h.Woman ? 46 + 14 * (h.HairStyle % 2) : 34;
            using var lock_ = Stroke(6, 7, 0.6f, x, -22, x + s * 3, 8, x + s * 0.5f, length * 0.7f, x - s * 3, length + 8);
            b.Lit(lock_, Mix(hair, hairLight, 0.35f), Mix(hair, Ink, 0.25f));
            b.Outline(lock_, 1.2f);
        }
        if (h.Calling != Calling.Blade)
            return;
        b.Fill(Stroke(4, 6, 0.4f, T(6), -54, T(-8), -40, T(-20), -26, T(-24), -14), Mix(hair, hairLight, 0.1f));
        b.Fill(Stroke(3, 5, 0.4f, T(8), -54, T(14), -38, T(27), -27), Mix(hair, Ink, 0.15f));
    }
}
