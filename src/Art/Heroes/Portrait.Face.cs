using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    // The face turns a little: features slide over a ball.
    float T(float x, float depth = 54) => depth * MathF.Sin(MathF.Asin(Math.Clamp(x * h.Width / depth, -1, 1)) + h.Turn);
    float Lean(float y) => h.Turn * (y < -20 ? -14 : 14 + (y + 20) * 0.62f);

    SKPath FacePath()
    {
        float w = h.Width, j = h.Jaw, c = 65 + h.Chin;
        float[] side = [46, -34, 48, -12, 46.5f, 8, 43 * MathF.Sqrt(j), 26, 34 * j, 45, 19 * j, c - 5];
        var points = new List<float> { 0, -66 };
        void Add(float x, float y)
        {
            points.Add(x * w + Lean(y));
            points.Add(y);
        }
        Add(30, -58);
        for (int i = 0; i < side.Length; i += 2)
            Add(side[i], side[i + 1]);
        Add(0, c);
        for (int i = side.Length - 2; i >= 0; i -= 2)
            Add(-side[i], side[i + 1]);
        Add(-30, -58);
        return Shape([.. points]);
    }

    void Neck()
    {
        float w = h.Woman ? 21 : 31;
        using var neck = Shape(-w + 2, 34, w + 2, 34, w + 1, 74, w + 20, 98, 0, 122, -w - 20, 98, -w, 74);
        b.Lit(neck, skin, skinShade);
        b.Outline(neck, 1.4f, line, 0.8f);
        b.Inside(neck, () => { using var shade = Shape(-44, 30, 54, 30, 48, 88, 14, 98, -24, 84); b.Soft(shade, skinShade * 0.72f, 0.7f, 4); });
    }

    void Ears()
    {
        foreach (int s in new[] { -1, 1 })
        {
            if (s * h.Turn > 0 && MathF.Abs(h.Turn) > 0.12f)
                continue;
            float x = s * 47 * h.Width + Lean(5) * 0.3f;
            using var ear = Shape(x - s * 4, -9, x + s * 4, -12, x + s * 8, -4, x + s * 6, 8, x + s * 1, 17, x - s * 4, 12);
            b.Lit(ear, skin, skinShade);
            b.Outline(ear, 1.4f, line);
            using var fold = Curve(x + s * 4, -6, x + s * 1, 2, x + s * 3, 9);
            b.Outline(fold, 1.2f, skinShade * 0.8f, 0.8f);
            if (h.Woman)
            {
                b.Fill(Oval(x + s * 2, 20, 2.6f, 2.6f), BrassLight);
                b.Fill(Oval(x + s * 2, 27, 2.2f, 4), h.Second);
            }
        }
    }

    void Head()
    {
        using var face = FacePath();
        b.Lit(face, Mix(skin, Snow, 0.16f), Mix(skin, skinShade, 0.55f), 0.55f);
        b.Inside(face, () =>
        {
            using var side = Shape(34, -60, 70, -60, 70, 80, 8, 80, 26, 52, 37, 24, 39, -8);
            b.Soft(side, skinShade, 0.62f, 6);
            using var under = Shape(-34, 56, 34, 50, 44, 84, -40, 84);
            b.Soft(under, skinShade, 0.55f, 5);
            using var brow = Shape(T(-38), -12, T(0), -7, T(38), -12, T(36), 1, T(12), -1, T(0), 3, T(-12), -1, T(-36), 1);
            b.Soft(brow, skinShade, h.Woman ? 0.30f : 0.42f, 3.5f);
            foreach (int s in new[] { -1, 1 })
                b.Soft(Oval(T(s * 27), 21, 11, 7), VermilionLight, h.Woman ? 0.30f : 0.17f, 5);
            if (!h.Woman && h.Age < 2)
            {
                using var stubble = Shape(T(-45), 18, T(-30), 30, T(-16), 32, T(0), 31, T(16), 32, T(30), 30, T(45), 18, 40, 60, 0, 78, -40, 60);
                b.Soft(stubble, Mix(IndigoDark, skinShade, 0.5f), 0.24f, 4);
            }
            if (!h.Woman)
                foreach (int s in new[] { -1, 1 })
                {
                    using var hollow = Shape(T(s * 46), 12, T(s * 34), 22, T(s * 25), 36, T(s * 30), 46, T(s * 42), 34);
                    b.Soft(hollow, skinShade, 0.34f, 4);
                }
            b.Soft(Oval(T(-15), -34, 18, 9), Snow, 0.38f, 7);
            b.Soft(Oval(T(-28), 12, 9, 5), Snow, 0.36f, 4);
            b.Soft(Oval(T(-4), 57 + h.Chin * 0.6f, 7, 4), Snow, 0.26f, 3);
            using var hairShade = Shape(-60, -80, 60, -80, 56, -38, 30, -37, 0, -36, -30, -39, -56, -36);
            b.Soft(hairShade, skinShade * 0.8f, 0.55f, 4);
        });
        b.Outline(face, 1.7f, line);
    }

    void Eyes()
    {
        foreach (int s in new[] { -1, 1 })
        {
            float inner = T(s * 11.2f), outer = T(s * 38.2f), mid = T(s * 24.6f), open = h.EyeOpen, tilt = h.EyeTilt;
            float X(float t) => inner + (outer - inner) * t;
            if (h.Acting.Blink > 0.9f)
            {
                ShutEye(s, inner, outer);
                continue;
            }
            using var white = Shape(inner, 2.4f, X(0.28f), -open * 0.72f, X(0.6f), -open * 0.86f, X(0.88f), -open * 0.35f - tilt * 0.5f, outer, -tilt * 0.55f + 0.5f, X(0.74f), open * 0.42f, X(0.4f), open * 0.56f);
            b.Fill(white, Hex(0xF4EBDD));
            b.Inside(white, () =>
            {
                float look = mid + h.Turn * 7, r = h.Woman ? 9.0f : 8.2f;
                b.Fill(Oval(look, -0.8f, r, r * 1.04f), Mix(h.Iris, Ink, 0.55f));
                b.Fill(Oval(look, 0.2f, r * 0.78f, r * 0.82f), Mix(h.Iris, Brass, 0.14f));
                b.Soft(Oval(look, 3.8f, 4.8f, 2.4f), Mix(h.Iris, BrassLight, 0.5f), 0.75f, 1.3f);
                b.Fill(Oval(look, -0.6f, 4.0f, 4.5f), Hex(0x120C0A));
                using var lid = Shape(inner - s * 3, -open - 4, outer + s * 4, -open - 5, outer + s * 4, -open * 0.22f - tilt * 0.4f, X(0.6f), -open * 0.42f, X(0.28f), -open * 0.34f, inner - s * 3, 1);
                b.Soft(lid, Mix(skinShade, Ink, 0.45f), 0.6f, 1.4f);
                b.Fill(Oval(look - 3.0f, -3.6f, 2.3f, 2.3f), Snow);
                b.Fill(Oval(look + 2.8f, 2.6f, 1.0f, 1.0f), Snow, 0.6f);
            });
            float thick = h.Woman ? 3.5f : 2.7f, wing = h.Woman ? 4.6f : 1.8f;
            var lash = Mix(line, Ink, 0.8f);
            b.Fill(Stroke(0.9f, thick, h.Woman ? 1.2f : 1, inner - s * 1, 3.0f, X(0.26f), -open * 0.76f, X(0.6f), -open * 0.92f, X(0.9f), -open * 0.38f - tilt * 0.5f, outer + s * wing, -tilt * 0.7f - (h.Woman ? 2.2f : 0)), lash);
            b.Fill(Stroke(0.3f, 1.1f, 0.6f, X(0.3f), open * 0.58f, X(0.66f), open * 0.54f, outer, -tilt * 0.3f), line, 0.75f);
            b.Fill(Stroke(0.3f, 1.3f, 0.3f, X(0.1f), -open * 0.8f - 1.4f, X(0.45f), -open - 3.6f, X(0.95f), -open * 0.55f - tilt - 2.6f), Mix(line, skinShade, 0.4f), 0.8f);
            if (h.Woman)
                b.Soft(Oval(X(0.72f), -open - 1.5f, 9, 2.6f), Mix(VermilionDark, h.Cloth, 0.3f), 0.30f, 2);
        }
    }

    void ShutEye(int s, float inner, float outer)
    {
        float X(float t) => inner + (outer - inner) * t;
        b.Soft(Brush.Shape(inner, 0, X(0.5f), -7, outer, -1, X(0.5f), 5), Mix(skin, skinShade, 0.4f), 0.8f, 1.6f);
        b.Fill(Stroke(0.8f, h.Woman ? 3.4f : 2.6f, 1, inner, 1.5f, X(0.3f), 4.4f, X(0.65f), 4.6f, outer + s * (h.Woman ? 4 : 1.5f), 0.5f), Mix(line, Ink, 0.7f));
    }

    void Brows()
    {
        var c = h.Age == 2 ? Mix(hair, Ink, 0.12f) : Mix(hair, Ink, 0.35f);
        foreach (int s in new[] { -1, 1 })
        {
            float y = -17f - (h.Woman ? 2.2f : 0) - h.Acting.Brow, a = h.BrowAngle;
            using var brow = Stroke(h.BrowWeight * 0.72f, h.BrowWeight, 0.6f, T(s * 9.5f), y + a, T(s * 21), y - 2.6f + a * 0.1f, T(s * 32), y - 4.2f - a * 0.35f, T(s * 41), y + 1.2f - a * 0.2f);
            b.Fill(brow, c, h.Woman ? 0.86f : 0.95f);
            if (h.Age == 2 && !h.Woman)
                b.Fill(Stroke(2.6f, 2, 0.3f, T(s * 34), y - 3, T(s * 42), y + 2, T(s * 44), y + 11), c);
        }
    }

    void Nose()
    {
        float w = h.NoseWidth, tip = T(0, 66) + h.Turn * 10, root = T(0), base_ = 26;
        float shadeSide = 1;
        using var side = Shape(root + 3.5f * shadeSide, -10, tip + 2.5f, 6, tip + w * 0.95f, 21, tip + w * 0.8f, 27, tip + 1, 28.5f, tip + 3.4f, 18);
        b.Soft(side, skinShade, h.Woman ? 0.42f : 0.6f, 2.2f);
        using var under = Shape(tip - w * 0.8f, base_ + 1, tip, base_ - 0.4f, tip + w * 0.9f, base_ + 1, tip + w * 0.4f, base_ + 5.5f, tip - w * 0.5f, base_ + 5);
        b.Soft(under, skinShade * 0.85f, 0.55f, 1.8f);
        using var ridge = Stroke(1.5f, 3, 3.6f, root - 1.5f, -8, tip - 1.6f, 8, tip - 1.4f, 19);
        b.Soft(ridge, Snow, 0.5f, 1.5f);
        b.Soft(Oval(tip - 1.2f, 20, 2.6f, 2.2f), Snow, 0.55f, 1.1f);
        foreach (int s in new[] { -1, 1 })
        {
            b.Fill(Stroke(0.5f, 1.5f, 0.5f, tip + s * w * 0.72f, 18.5f, tip + s * w * 1.04f, 23, tip + s * w * 0.74f, 26.6f), line, s > 0 ? 0.85f : 0.5f);
            b.Fill(Stroke(0.5f, 2.4f, 0.6f, tip + s * w * 0.2f, 27, tip + s * w * 0.5f, 25.6f, tip + s * w * 0.74f, 26.8f), Mix(line, VermilionDark, 0.25f), 0.9f);
        }
        if (!h.Woman)
            b.Fill(Stroke(0.4f, 1.2f, 0.4f, root + 5, -9, root + 4.2f, -2, tip + 3.6f, 8), line, 0.35f);
    }

    void Mouth()
    {
        float y = 42f + h.Chin * 0.3f, w = h.Woman ? 13.2f : 16.5f, smile = h.Smile, x = T(0, 60);
        float left = T(-w, 58), right = T(w, 58);
        var lip = h.Woman ? Mix(Vermilion, skin, 0.22f) : Mix(skinShade, VermilionDark, 0.18f);
        float full = h.Woman ? 1.12f : 0.95f;
        if (h.Acting.Talk > 0)
        {
            OpenMouth(x, y, w, lip);
            return;
        }
        using var upper = Shape(left, y - smile, x - 4.5f, y - 4.4f * full, x, y - 3.0f * full, x + 4.5f, y - 4.4f * full, right, y - smile, x + 5, y + 0.8f, x, y + 1.2f, x - 5, y + 0.8f);
        using var lower = Shape(left + 1.5f, y - smile + 0.6f, x - 5, y + 0.8f, x, y + 1.2f, x + 5, y + 0.8f, right - 1.5f, y - smile + 0.6f, x + 6, y + 5.6f * full, x, y + 6.8f * full, x - 6, y + 5.6f * full);
        b.Soft(Oval(x + 1, y + 10.8f, 7, 1.9f), skinShade, 0.42f, 1.8f);
        b.Fill(upper, lip * 0.9f, h.Woman ? 0.95f : 0.85f);
        b.Fill(lower, Mix(lip, skinLight, 0.22f), h.Woman ? 0.95f : 0.8f);
        b.Soft(Oval(x - 2, y + 3.6f * full, 4, 1.1f), Snow, h.Woman ? 0.6f : 0.3f, 0.9f);
        b.Fill(Stroke(1.2f, 1.7f, 1.2f, left - 1.2f, y - smile - 0.8f, x - 5, y + 0.9f, x, y + 1.3f, x + 5, y + 0.9f, right + 1.2f, y - smile - 0.8f), Mix(line, VermilionDark, 0.3f));
    }

    /// <summary>Round 1 makes an o, 0 a wide vowel.</summary>
    void OpenMouth(float x, float y, float w, Vector3 lip)
    {
        float half = w * (0.95f - 0.42f * h.Acting.Round), open = 3 + (9 - 4 * h.Acting.Round) * h.Acting.Talk, top = y - 3 - 1.5f * h.Acting.Round, smile = h.Smile * (1 - h.Acting.Round);
        using var outer = Shape(x - half - 2, y - smile, x - half * 0.4f, top - 2.6f, x, top - 1.6f, x + half * 0.4f, top - 2.6f, x + half + 2, y - smile, x + half * 0.55f, y + open * 0.9f, x, y + open + 3, x - half * 0.55f, y + open * 0.9f);
        using var inner = Shape(x - half, y - smile * 0.8f, x, top + 0.8f, x + half, y - smile * 0.8f, x + half * 0.5f, y + open * 0.66f, x, y + open * 0.85f, x - half * 0.5f, y + open * 0.66f);
        b.Fill(outer, lip);
        b.Outline(outer, 1, Mix(line, VermilionDark, 0.3f), 0.7f);
        b.Fill(inner, Mix(VermilionDark, Ink, 0.72f));
        b.Inside(inner, () =>
        {
            b.Fill(Shape(x - half, top - 2, x + half, top - 2, x + half * 0.8f, y + 0.6f, x, y + 1.6f, x - half * 0.8f, y + 0.6f), Hex(0xF4EBDD));
            b.Fill(Oval(x, y + open * 0.98f, half * 0.6f, open * 0.36f), Vermilion, 0.8f);
        });
    }

    void Years()
    {
        float strong = h.Age == 2 ? 0.75f : 0.34f;
        foreach (int s in new[] { -1, 1 })
        {
            b.Fill(Stroke(0.4f, 1.5f, 0.4f, T(s * 12.5f), 24, T(s * 19), 32, T(s * 20), 41), line, strong * 0.8f);
            b.Fill(Stroke(0.3f, 1.1f, 0.3f, T(s * 14), 8.5f, T(s * 22), 11, T(s * 30), 8.5f), line, strong * 0.55f);
            if (h.Age < 2)
                continue;
            b.Fill(Stroke(0.8f, 0.8f, 0.2f, T(s * 39), -1, T(s * 44), -4), line, 0.5f);
            b.Fill(Stroke(0.8f, 0.8f, 0.2f, T(s * 39), 2, T(s * 44), 3), line, 0.5f);
        }
        if (h.Age == 2)
            foreach (float y in new[] { -28f, -33f })
                b.Fill(Stroke(0.3f, 1.1f, 0.3f, T(-20), y + 1, T(0), y - 1, T(20), y + 1), line, 0.4f);
    }
}
