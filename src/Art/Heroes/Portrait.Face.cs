/*
 * Paints the face and what is worn on it, from the hero's physique, eyes and mood plus the passing
 * values of Acting. Face lays down skin, light and shade inside one outline, then the features of
 * each side; brows, nose, mouth and worn things are separate steps to be drawn over it. Heights
 * count downwards from the eyes, so a negative y lifts. Places across the face go through OnFace
 * or Wrapped to follow the turn, and Nodding shifts features up or down with the mood.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    /// <summary>
    /// Mood and acting are simply added, without limits, so the thresholds below react to the sum.
    /// </summary>
    float Frown => h.Mood.Frown + h.Acting.Frown;
    float Smile => h.Mood.Smile + h.Acting.Smile;
    bool Fanged => h.Kin is Kin.Wolf or Kin.Tiger or Kin.Bear or Kin.Fox;
    float NoseY => body.Length * 0.38f;
    float MouthY => body.Length * 0.62f;

    /// <summary>
    /// Beasts are amber and humans brown. For the sylvan the hair decides: Lilac has more blue than
    /// green and takes Rarity[2], Moss does not and takes Rarity[1].
    /// </summary>
    Vector3 Iris => h.Beast ? Hex(0xF0B030) : h.Kin == Kin.Sylvan ? Mix(JadeLight, h.Hair.Z > h.Hair.Y ? Rarity[2] : Rarity[1], 0.7f) : Hex(0x84502A);

    SKPath FaceOutline()
    {
        var (chin, low) = (turn * TurnShift, body.Length + h.Mood.Nod * 1.5f);
        // Pairs of x and y, from the crown down the right side, round the chin and up the left.
        // The terms with turn make the two sides unequal, and a nod moves only the chin and jaw.
        return Shape(0, -66, 34, -56, 46, -32, 47 - turn, -14, 46.5f - 3 * turn, 0, body.Cheek, 17, body.Jaw + 3.5f * turn, low * 0.66f,
            chin + body.Chin, low - 3, chin, low, chin - body.Chin - 3, low - 2.5f,
            -body.Jaw + 3 * turn, low * 0.66f, -body.Cheek + turn, 14, -48, -14, -47, -34, -34, -57);
    }

    void Nodding(Action draw) => e.At(0, h.Mood.Nod * NodShift * 0.8f, 0, 1, draw);

    /// <summary>Gold, steel or iron from brow to chin, with slits for the eyes: whoever wears it may be anybody.</summary>
    void WarMask()
    {
        // Uses the same outline as the face, so it fits every physique. The nod is already in that
        // outline, hence only the details below go through Nodding.
        e.Metal(FaceOutline(), h.Stars switch { 5 => Gilt, 4 => Steel, _ => Iron });
        Nodding(() =>
        {
            foreach (string eye in new[] { "M9,-3 Q22,-14 41,-10 Q35,4 22,4 Q13,4 9,-3Z", "M-9,-3 Q-22,-14 -41,-10 Q-35,4 -22,4 Q-13,4 -9,-3Z" })
                b.Fill(Wrapped(eye), Ink);
            foreach (var side in Sides)
                b.Fill(Oval(OnFace(side * 23), -3.5f, 3.2f, 3.2f), Mix(Snow, Brass, 0.4f));
            e.Form(Wrapped("M-44,-24 Q-24,-30 0,-13 Q24,-30 44,-24 Q26,-19 8,-6 L6,20 L0,27 L-6,20 L-8,-6 Q-26,-19 -44,-24Z"), h.Trim);
            b.Outline(Wrapped("M-22,42 Q0,34 22,42 M-14,47 Q0,41 14,47 M-38,18 Q-30,32 -26,46 M38,18 Q30,32 26,46"), 2.2f, Ink, 0.75f);
        });
    }

    void Face()
    {
        var face = FaceOutline();
        // A drop of 11 instead of the usual 3.5 throws the shadow of the head well down onto what
        // lies beneath.
        e.Cast(face, 11);
        b.Fill(face, h.Skin);
        // The clip is set before Nodding, so the features move while the edge of the face stays
        // where it is.
        b.Inside(face, () =>
        {
            b.Soft(Oval(OnFace(e.Sun * 14), -8, 26, 36), Mix(h.Skin, Snow, 0.5f), 0.55f, 10);
            // Shades the side away from the sun. With the sun on the far side the band widens with
            // the turn: 12.5 at a turn of 0.5, against 8 otherwise.
            e.Beyond(face.Moved(e.Sun * (e.Sun == Far ? 9 + 7 * turn : 8), -3), skinShade, 0.62f);
            if (h.Beard is Beard.Stubble)
                b.Soft(Wrapped("M-52,14 Q-30,40 -14,31 H14 Q30,40 52,14 V80 H-52Z"), Mix(h.Hair, IndigoDark, 0.5f), 0.34f, 1.5f);
            Nodding(() =>
            {
                foreach (var side in Sides)
                {
                    b.Soft(Oval(OnFace(side * 22), -6, 14, 7), skinShade, body.Woman ? 0.35f : 0.65f, 3);
                    b.Soft(Oval(OnFace(side * 28), 19, 11, 6), VermilionLight, body.Woman || body == Physique.Stout ? 0.36f : 0.15f, 4);
                    Years(side);
                    Markings(side);
                    // Comes last for its side, so that socket shade, wrinkles and markings do not
                    // cover the eye.
                    Eye(side);
                }
            });
        });
        b.Outline(face, 1.5f, skinLine);
    }

    void Eye(int side)
    {
        const float innerCorner = 10.5f;
        var eyes = h.Eyes;
        // Measures along the eye, 0 at the inner corner and 1 at the outer: for Round these are
        // 10.5 and 34.5 before the turn. Values beyond that range reach past the corners.
        float X(float along) => OnFace(side * (innerCorner + eyes.Width * along));
        var (lash, weight) = (Mix(skinLine, Ink, 0.85f), body.Woman ? 3.4f : 2.6f);
        // Lid and blink multiply: Sleepy, with a lid of 0.55, is 0.45 open, and a blink of 0.5
        // leaves 0.225.
        var open = (1 - h.Mood.Lid) * (1 - h.Acting.Blink);
        // A wink closes the far eye only. Below a tenth the eye is drawn as a single lash line,
        // arched upwards for a broad smile and sagging otherwise.
        if (eyes == Eyes.Shut || open < 0.1f || h.Mood.Wink && side == Far)
        {
            var bow = Smile > 3 ? -5 : 4;
            b.Fill(Stroke(1, weight, 1.2f, X(0), 2, X(0.3f), 1 + bow, X(0.68f), 0.6f + bow, X(1.08f), 1), lash);
            return;
        }
        var (top, low, corner) = (-eyes.Height * open, eyes.Height * (Smile > 3 ? 0.55f : 0.75f) + 1, -eyes.Slant + 1);
        // A frown presses down the inner part of the lid: Round, fully open, has innerTop at -8.3,
        // and a frown of 7 brings it to -5.8.
        var (innerTop, outerTop) = (top * 0.72f + Frown * 0.35f, top * 0.8f - eyes.Slant * 0.35f);
        var white = Shapes.Svg($"M{X(0)},2.5 C{X(0.1f)},{innerTop * 1.4f} {X(0.75f)},{outerTop * 1.45f} {X(1)},{corner} C{X(0.9f)},{low} {X(0.3f)},{low * 1.15f} {X(0)},2.5Z");
        b.Fill(white, Snow);
        b.Inside(white, () =>
        {
            // The pupils slide back against the turn and the nod, unless the gaze is afar. The far
            // iris is narrowed, to 78 percent at a turn of 1.
            Pupil(X(0.47f) + (h.Mood.Afar ? 2.6f : -2.4f * turn), h.Mood.Afar ? -1.5f : -0.4f - h.Mood.Nod, side == Far ? 1 - 0.22f * turn : 1);
            // A dark strip 3 high under the lid, laid over the pupil as well.
            e.Beyond(white.Moved(0, 3), Ink, 0.3f);
        });
        // Its lower edge repeats the upper curve of the white, so both must be changed together or
        // a gap appears. The way back runs higher by weight, which makes the lash thick.
        var lid = Shapes.Svg($"M{X(-0.03f)},3 C{X(0.1f)},{innerTop * 1.4f} {X(0.75f)},{outerTop * 1.45f} {X(1)},{corner + 1} L{X(body.Woman ? 1.2f : 1.1f)},{corner - (body.Woman ? 4 : 1)} "
            + $"C{X(0.8f)},{outerTop * 1.45f - weight} {X(0.08f)},{innerTop * 1.4f - weight} {X(-0.03f)},3Z");
        b.Fill(lid, lash);
        b.Outline(lid, 0.8f, lash);
        b.Fill(Stroke(0.2f, 1.1f, 1, X(0.3f), low * 0.84f, X(0.7f), low * 0.72f, X(1), corner), skinLine, 0.85f);
        // The middle of this crease uses the full height of the eye, so it stays put while the lid
        // sinks.
        b.Fill(Stroke(0.2f, 1, 0.2f, X(0.12f), innerTop - 2.5f, X(0.5f), -eyes.Height - 3.4f, X(0.92f), outerTop - 2), skinLine, 0.55f);
        if (body.Woman && h.Stars >= 4)
            b.Soft(Oval(X(0.85f), outerTop - 2, 7, 3), Crimson, 0.4f, 2);
    }

    void Pupil(float x, float y, float narrowing)
    {
        var (rx, ry) = (h.Eyes.Iris * narrowing * 0.92f, h.Eyes.Iris * 1.06f);
        b.Fill(Oval(x, y, rx, ry), Mix(Iris, Ink, 0.75f));
        b.Canvas.Fill(Oval(x, y, rx - 0.9f, ry - 0.9f), Surface.Down(new(0, y - ry, 0, y + ry), (Iris * 0.35f).Sk(), Iris.Sk(), (Iris * 1.35f).Sk()));
        // Beasts get an upright slit, others a nearly round pupil.
        b.Fill(Oval(x, y, rx * (h.Beast ? 0.24f : 0.46f), ry * (h.Beast ? 0.72f : 0.48f)), Ink);
        b.Fill(Oval(x + e.Sun * rx * 0.42f, y - ry * 0.26f, rx * 0.27f, rx * 0.27f), Vector3.One);
    }

    void Brows() => Nodding(() =>
    {
        foreach (var side in Sides)
        {
            // Smaller values lift the brow, and only the near one follows the smirk.
            var y = -12 - h.Eyes.Height * 0.55f - (h.Eyes == Eyes.Shut ? 3 : 0) - h.Mood.Brow - h.Acting.Brow - (side == Near ? h.Mood.Smirk : 0);
            // The frown tips the stroke: at 4.5 the inner end sinks by 4.5 and the outer end rises
            // by about 2.5.
            var brow = Stroke(body.Brow * 0.8f, body.Brow, body.Brow * 0.15f,
                OnFace(side * 8.5f), y + Frown, OnFace(side * 19), y - 2 + Frown * 0.25f, OnFace(side * 30), y - 3 - Frown * 0.3f, OnFace(side * 39), y + 1 - Frown * 0.55f);
            if (body.Age == Age.Old)
                b.Outline(brow, 1.6f, Easel.InkOf(h.Hair), 0.8f);
            b.Fill(brow, body.Age == Age.Old ? h.Hair : Mix(h.Hair, Ink, 0.5f));
            // The crease between the brows shows at Stern's 4.5 but not at Watchful's 3.5.
            if (Frown > 4 && !body.Woman)
                e.Line($"M{OnFace(side * 4)},{y + 5} l{-side},-8", 1, skinLine, 0.6f);
        }
    });

    void Nose() => Centred(NoseY, () =>
    {
        // The tip moves sideways with the turn, further for a big nose: a Man's 8 at a turn of 0.5
        // gives 3.9. The root cancels NoseY to reach eye level again.
        var (tip, wing, root) = (turn * (3 + body.Nose * 0.6f), body.Nose, -NoseY + 1);
        var shaded = -e.Sun;
        b.Soft(Shapes.Svg($"M{shaded * 3},{root - 4} Q{tip * 0.3f + shaded},-10 {tip + shaded},-1 L{tip - shaded * wing * 0.7f},4 L{tip * 0.5f + shaded * 2},7 L{tip * 0.5f + shaded * (wing + 2)},1Z"), skinShade, body.Woman ? 0.6f : 0.9f, 0.8f);
        // The line of the ridge grows stronger with the turn, from 0.35 to 0.9.
        b.Fill(Stroke(0.2f, 1.3f, 1.2f, 3, root + (body.Woman ? 8 : 0), tip * 0.6f + 3, -9, tip + wing * 0.62f, -1.5f, tip + 1, 3), skinLine, 0.35f + 0.55f * turn);
        b.Fill(Stroke(0.6f, 2, 0.6f, tip * 0.5f - wing * 0.8f, 2, tip * 0.5f - wing * 0.45f, 2, tip * 0.5f - 0.5f, 3.4f), skinLine);
        if (!body.Woman)
            e.Line($"M{tip * 0.4f - wing * 0.8f},-4 q-3,3.5 -0.6,6", 1, skinLine, 0.75f);
        if (h.Beast)
            e.At(tip * 0.8f, 0, 0, wing / 6 + 0.15f, () => e.Flat("M-6,-3 Q0,-5.5 6,-3 Q5,2 0,4 Q-5,2 -6,-3Z", body.Woman ? Mix(skinLine, VermilionLight, 0.55f) : Mix(skinLine, Ink, 0.3f), 0.9f));
        b.Soft(Oval(tip + e.Sun, -3, 1.8f, 1.4f), Snow, 0.7f, 0.6f);
    });

    void Mouth() => Centred(MouthY, () =>
    {
        // The larger value wins, so a laughing mouth does not close between words.
        var open = Math.Max(h.Mood.Open, h.Acting.Talk);
        // Round narrows the mouth by up to 40 percent: a calm Man's half width of 13.85 becomes
        // 8.31.
        var half = ((body.Woman ? 9.5f : 11.5f) + body.Nose * 0.2f + Math.Max(0, Smile) * 0.5f + open * 2) * (1 - 0.4f * h.Acting.Round);
        var (left, right, leftY, rightY) = (-half, half * (1 - 0.25f * turn), -Smile * 0.8f - h.Mood.Smirk, -Smile * 0.8f + h.Mood.Smirk * 0.3f);
        var lip = body.Woman ? Mix(h.Skin, Crimson, body == Physique.Lady ? 0.8f : 0.5f) : Mix(skinShade, Vermilion, 0.15f);
        if (open > 0)
        {
            OpenMouth(Shapes.Svg($"M{left},{leftY} Q0,{Smile * 0.5f - 2} {right},{rightY} C{right * 0.8f},{5 + open * 12} {left * 0.7f},{5 + open * 12} {left},{leftY}Z"), lip);
            return;
        }
        // The middle sinks as the corners rise: a smile of 4 puts it at 1 and the corners at -3.2.
        var middle = Smile * 0.25f;
        e.Flat($"M{left * 0.8f},{leftY * 0.6f} Q-4,{middle - 4.5f} 0,{middle - 2.4f} Q3,{middle - 4.5f} {right * 0.8f},{rightY * 0.6f} Q5,{middle + 6} 0,{middle + 5.6f} Q-6,{middle + 6} {left * 0.8f},{leftY * 0.6f}Z", lip, body.Woman ? 1 : 0.55f);
        b.Soft(Oval(e.Sun * 1.5f, middle + 3, 3, 0.9f), Snow, 0.55f, 0.6f);
        b.Soft(Oval(0, middle + 9, 5.5f, 1.5f), skinShade, 0.8f, 1);
        if (Fanged)
            e.Flat($"M{left * 0.72f},{leftY * 0.5f} l2.2,6 l2.2,-5Z", Snow);
        b.Fill(Stroke(1.5f, 1.6f, 1.2f, left, leftY, left * 0.45f, middle * 0.7f + leftY * 0.15f, 0, middle + 0.4f, right * 0.5f, middle * 0.7f + rightY * 0.15f, right, rightY), skinLine * 0.85f);
    });

    void OpenMouth(SKPath mouth, Vector3 lip)
    {
        var (box, fang) = (mouth.TightBounds, body.Woman ? 7 : 10);
        // The fill covers the inner half of this stroke, and the outer half remains as the lips.
        b.Outline(mouth, 3.4f, lip);
        b.Fill(mouth, Mix(VermilionDark, Ink, 0.6f));
        b.Inside(mouth, () =>
        {
            b.Fill(Oval(0, box.Bottom + 1, box.Width * 0.3f, box.Height * 0.38f), VermilionLight);
            // What lies outside the lowered copy is the row of upper teeth, 4.2 high; it must
            // follow the tongue to stay in front.
            e.Beyond(mouth.Moved(0, 4.2f), Snow, 1);
            if (Fanged)
                e.Flat($"M{box.Left * 0.78f},-2 l2.6,{fang} l3,{-fang}Z M{box.Right * 0.78f},-2 l-2.4,{fang} l-2.6,{-fang}Z", Snow);
        });
        b.Outline(mouth, 1.1f, skinLine);
    }

    void Years(int side)
    {
        if (body.Age == Age.Young)
            return;
        // Strength of the wrinkles; the young have left by now.
        var depth = body.Age == Age.Old ? 0.7f : body.Woman ? 0.25f : 0.4f;
        float X(float x) => OnFace(side * x);
        b.Fill(Stroke(0.4f, 1.5f, 0.3f, X(11), NoseY - 2, X(19), NoseY + 7, X(21), MouthY + 2), skinLine, depth);
        b.Fill(Stroke(0.3f, 1.1f, 0.3f, X(13), 9, X(22), 12.5f, X(32), 9), skinLine, depth * 0.8f);
        // Narrow jaws get hollow cheeks, heavy ones a fold above the chin: Warhorse at 44 is
        // hollow, Brute at 48 is not.
        if (body.Jaw < 45)
            b.Soft(Polygon(X(43), 16, X(29), 25, X(33), 44), skinShade, depth, 1.5f);
        else
            b.Fill(Stroke(0.3f, 1.4f, 0.3f, X(0), body.Length - 7, X(10), body.Length - 8, X(20), body.Length - 13), skinLine, depth);
        if (body.Age == Age.Old)
            e.Line($"M{X(36)},1 L{X(42)},-2 M{X(36)},4 L{X(42)},6 M{X(0)},-29 Q{X(12)},-32 {X(26)},-28 M{X(0)},-35 Q{X(10)},-38 {X(22)},-35", 0.9f, skinLine, 0.55f);
    }

    /// <summary>Scars, and what is worn over the face.</summary>
    void Worn()
    {
        if (h.Marks.HasFlag(Marks.Scar))
        {
            b.Fill(Wrapped("M-32,-26 Q-26,0 -16,30 Q-30,4 -32,-26Z"), Mix(skinShade, VermilionDark, 0.6f));
            b.Outline(Wrapped("M-28,14 l8,-3 M-25,21 l8,-3"), 1.1f, skinLine);
        }
        if (h.Marks.HasFlag(Marks.Patch))
        {
            // The cord goes first, so the patch hides the part that crosses the eye.
            b.Outline(Wrapped("M-48,8 L-24,-6 L38,-40"), 3, Ink);
            e.Form(Wrapped("M-37,-7 Q-26,-14 -12,-10 Q-10,10 -24,12 Q-37,10 -37,-7Z"), Black);
        }
        if (h.Marks.HasFlag(Marks.Mask))
            e.Form(Wrapped("M-48,10 Q-20,20 0,12 Q20,20 47,10 Q44,48 0,72 Q-44,48 -48,10Z"), h.Cloth, () => b.Outline(Wrapped("M-36,28 Q0,44 36,28 M-26,44 Q0,56 26,44"), 1.2f, Ink, 0.5f));
        if (h.Marks.HasFlag(Marks.Spectacles))
            Nodding(() => e.Metal(Sides.Select(side => Oval(OnFace(side * 23), 2, 15 - side * turn * 2, 14).Stroked(2.4f))
                .Aggregate(Shapes.Svg($"M{OnFace(-8)},0 Q{OnFace(0)},-5 {OnFace(9)},0").Stroked(2.4f), (all, glass) => all.Op(glass, SKPathOp.Union)), Gilt));
    }
}
